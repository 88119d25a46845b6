// The lower half of the main screen: what is worn, how far the next level is, how much fortune is left.
import { draw as picture } from '../../ui/assets'
import { isLight, THEME } from '../../ui/colors'
import { panel, progress } from '../../ui/kit'
import type { Page } from '../../ui/screen'
import * as text from '../../ui/text'
import { st } from './view'

/** Side and top margin of the screen, in design units. */
export const PAD = 30

const GAP = 16
const SLOT_H = 132
const ICON = 80
const TAG = { r: 6, fill: 'rgba(255,255,255,0.9)', border: false } as const

export function drawSlots(page: Page): number {
  const { ctx, G, U, y } = page
  const w = (G.screenW - 2 * PAD * U - 3 * GAP * U) / 4
  st.slots.forEach((card, slot) => {
    const rect = { x: PAD * U + slot * (w + GAP * U), y, w, h: SLOT_H * U }
    panel(ctx, rect.x, y, w, rect.h, { r: 12 * U, fill: card.bg, border: card.border })
    picture(ctx, card.icon, rect.x + (w - ICON * U) / 2, y + 10 * U, ICON * U, ICON * U)
    // On a card of its own hue the name would drown.
    if (!isLight(card.color)) panel(ctx, rect.x + 5 * U, y + 97 * U, w - 10 * U, 30 * U, TAG)
    const name = text.ellipsis(ctx, card.name, w - 20 * U, 20 * U)
    text.draw(ctx, name, rect.x + w / 2, y + 119 * U, { size: 20 * U, color: card.color, align: 'center' })
    page.hit('slot', rect, slot)
  })
  return (SLOT_H + 10) * U
}

export function drawBar(page: Page): number {
  const { ctx, G, U, y } = page
  const rect = { x: PAD * U, y, w: G.screenW - 2 * PAD * U, h: 60 * U }
  text.draw(ctx, st.xiuWeiText, rect.x, y + 26 * U, { size: 26 * U, color: THEME.text })
  const style = { size: 24 * U, color: THEME.gold, align: 'right' } as const
  text.draw(ctx, st.xiuWeiHint, rect.x + rect.w, y + 26 * U, style)
  page.hit('xiuwei', rect)
  progress(ctx, rect.x, y + 40 * U, rect.w, 14 * U, st.xiuWeiRatio)
  return rect.h
}

export function drawJiYuan({ ctx, G, U, y }: Page): number {
  const w = G.screenW - 2 * PAD * U
  const inner = 20 * U
  panel(ctx, PAD * U, y + 14 * U, w, 56 * U, { r: 12 * U })
  const base = y + 51 * U
  let left = w - 2 * inner
  if (st.daoYun) {
    const style = { size: 26 * U, color: THEME.tong, align: 'right' } as const
    text.draw(ctx, st.daoYun, PAD * U + w - inner, base, style)
    left -= text.measure(ctx, st.daoYun, style.size) + 16 * U
  }
  const fortune = text.ellipsis(ctx, st.jiYuan, left, 28 * U, true)
  text.draw(ctx, fortune, PAD * U + inner, base, { size: 28 * U, bold: true, color: THEME.text })
  return 70 * U
}
