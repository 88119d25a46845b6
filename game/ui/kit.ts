// Widgets. Each draws at once and returns the rectangle that a tap on it hits.
import { THEME } from './colors'
import type { Rect } from './hit'
import type { Runtime } from './runtime'
import * as text from './text'

type Ctx = CanvasRenderingContext2D

/** Where a label's baseline stands below the middle of its box, in parts of the text size. */
const MIDDLE = 0.35

/** Traces a rounded rectangle for the caller to fill or stroke. */
export function roundRect(ctx: Ctx, x: number, y: number, w: number, h: number, r: number): void {
  const c = Math.max(0, Math.min(r, w / 2, h / 2))
  ctx.beginPath()
  // One call where the host has it: quicker to make, and quicker to paint.
  if (ctx.roundRect) {
    ctx.roundRect(x, y, w, h, c)
    return
  }
  ctx.moveTo(x + c, y)
  ctx.arcTo(x + w, y, x + w, y + h, c)
  ctx.arcTo(x + w, y + h, x, y + h, c)
  ctx.arcTo(x, y + h, x, y, c)
  ctx.arcTo(x, y, x + w, y, c)
  ctx.closePath()
}

function fillRound(ctx: Ctx, x: number, y: number, w: number, h: number, r: number, fill: string): void {
  roundRect(ctx, x, y, w, h, r)
  ctx.fillStyle = fill
  ctx.fill()
}

export interface PanelStyle {
  r?: number
  fill?: string
  /** A colour, or false for no outline. */
  border?: string | false
}

export function panel(ctx: Ctx, x: number, y: number, w: number, h: number, style: PanelStyle = {}): Rect {
  fillRound(ctx, x, y, w, h, style.r || 10, style.fill ?? THEME.card)
  if (style.border !== false) {
    ctx.strokeStyle = style.border ?? THEME.border
    ctx.lineWidth = 1
    ctx.stroke()
  }
  return { x, y, w, h }
}

export interface ButtonStyle {
  r?: number
  bg?: string
  color?: string
  size?: number
  bold?: boolean
  disabled?: boolean
}

export interface ButtonRect extends Rect {
  disabled: boolean
  label: string
}

export function button(
  ctx: Ctx,
  x: number,
  y: number,
  w: number,
  h: number,
  label: string,
  style: ButtonStyle = {},
): ButtonRect {
  const disabled = !!style.disabled
  const size = style.size || 15
  fillRound(ctx, x, y, w, h, style.r || 8, disabled ? THEME.btnDisabledBg : (style.bg ?? THEME.btnBg))
  text.draw(ctx, label, x + w / 2, y + h / 2 + size * MIDDLE, {
    size,
    bold: style.bold !== false,
    color: disabled ? THEME.btnDisabledText : (style.color ?? THEME.btnText),
    align: 'center',
  })
  return { x, y, w, h, disabled, label }
}

export interface CapsuleStyle {
  size?: number
  padX?: number
  h?: number
  bg?: string
  color?: string
  bold?: boolean
}

/** A pill as wide as its label. */
export function capsule(ctx: Ctx, x: number, y: number, label: string, style: CapsuleStyle = {}): Rect {
  const size = style.size || 12
  const h = style.h || size + 10
  const w = text.measure(ctx, label, size, style.bold) + 2 * (style.padX || 8)
  fillRound(ctx, x, y, w, h, h / 2, style.bg ?? THEME.goldLight)
  text.draw(ctx, label, x + w / 2, y + h / 2 + size * MIDDLE, {
    size,
    bold: style.bold,
    color: style.color ?? '#6B4E00',
    align: 'center',
  })
  return { x, y, w, h }
}

export interface TabsStyle {
  bg?: string
  activeBg?: string
  size?: number
  color?: string
  activeColor?: string
}

export interface TabRect extends Rect {
  index: number
  label: string
}

export function tabs(
  ctx: Ctx,
  x: number,
  y: number,
  w: number,
  h: number,
  items: readonly string[],
  activeIndex: number,
  style: TabsStyle = {},
): TabRect[] {
  const size = style.size || 14
  const labels = items.length > 0 ? items : ['']
  const step = w / labels.length
  return labels.map((label, index) => {
    const active = index === activeIndex
    const tab = { x: x + index * step + 2, y, w: step - 4, h, index, label }
    const fill = active ? (style.activeBg ?? THEME.btnBg) : (style.bg ?? THEME.divider)
    fillRound(ctx, tab.x, y, tab.w, h, 8, fill)
    text.draw(ctx, label, tab.x + tab.w / 2, y + h / 2 + size * MIDDLE, {
      size,
      bold: active,
      color: active ? (style.activeColor ?? '#FFFFFF') : (style.color ?? THEME.text),
      align: 'center',
    })
    return tab
  })
}

export function progress(
  ctx: Ctx,
  x: number,
  y: number,
  w: number,
  h: number,
  ratio: number,
  style: { bg?: string; fill?: string } = {},
): Rect {
  fillRound(ctx, x, y, w, h, h / 2, style.bg ?? '#E9E6DF')
  const filled = Math.min(1, ratio)
  if (filled > 0) fillRound(ctx, x, y, Math.max(h, w * filled), h, h / 2, style.fill ?? THEME.gold)
  return { x, y, w, h }
}

/** Clips to the view until endScrollView. */
export function scrollView(ctx: Ctx, view: Rect): void {
  ctx.save()
  ctx.beginPath()
  ctx.rect(view.x, view.y, view.w, view.h)
  ctx.clip()
}

export function endScrollView(ctx: Ctx): void {
  ctx.restore()
}

export function empty(ctx: Ctx, view: Rect, tip = '暂无数据'): void {
  text.draw(ctx, tip, view.x + view.w / 2, view.y + view.h / 2, {
    size: 14,
    color: THEME.textWeak,
    align: 'center',
  })
}

/**
 * Places a button in the bottom right corner; `stripH` is the height that scrolled content leaves free for it.
 */
export function cornerEntry(G: Runtime, w: number, h: number): { x: number; y: number; stripH: number } {
  const p = (24 * G.screenW) / 750
  const bottom = G.safeBottom || 0
  return { x: G.screenW - p - w, y: G.screenH - bottom - p - h, stripH: bottom + 2 * p + h }
}
