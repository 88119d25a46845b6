// The bar that every service and feature screen wears: the way back, and the title.
import { THEME } from './colors'
import type { Rect } from './hit'
import { panel } from './kit'
import type { Runtime } from './runtime'
import * as text from './text'

/** In design units, as all lengths below: 750 of them span the screen's width. */
export const HEAD_H = 88

export interface Header {
  /** Larger than the capsule that it belongs to. */
  back: Rect
  /** Bottom edge of the bar, the top safe inset included. */
  height: number
}

export interface HeaderColors {
  color: string
  textColor: string
}

const DARK: HeaderColors = { color: THEME.btnBg, textColor: '#FFFFFF' }

/** The title stays clear of the capsule. */
const TITLE_W = 420

export function drawHeader(
  ctx: CanvasRenderingContext2D,
  G: Runtime,
  U: number,
  title: string,
  colors = DARK,
): Header {
  const top = G.safeTop || 0
  const h = HEAD_H * U
  // The band that the system covers takes the bar's colour, so that a notch does not float on paper.
  ctx.fillStyle = colors.color
  ctx.fillRect(0, 0, G.screenW, top + h)
  const capsule = { x: 24 * U, y: top + (h - 56 * U) / 2, w: 132 * U, h: 56 * U }
  panel(ctx, capsule.x, capsule.y, capsule.w, capsule.h, { r: capsule.h / 2, fill: '#FFFFFF', border: false })
  text.draw(ctx, '‹ 返回', capsule.x + capsule.w / 2, capsule.y + capsule.h * 0.64, {
    size: 28 * U,
    bold: true,
    color: THEME.btnBg,
    align: 'center',
  })
  const fit = Math.min(1, (TITLE_W * U) / text.measure(ctx, title, 32 * U, true))
  text.draw(ctx, title, G.screenW / 2, top + h * 0.62, {
    size: Math.floor(32 * fit) * U,
    bold: true,
    color: colors.textColor,
    align: 'center',
  })
  return { back: { x: 0, y: top, w: 180 * U, h }, height: top + h }
}
