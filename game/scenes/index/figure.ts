// The upper half of the main screen: who the player is, and the figure that grows with what is worn.
import { draw as picture } from '../../ui/assets'
import { rainbow, THEME } from '../../ui/colors'
import type { Page } from '../../ui/screen'
import * as text from '../../ui/text'
import { st } from './view'

// Lengths in design units
const HERO_H = 398
const DOLL_H = 534

/**
 * The figure from back to front: left edge from the screen's middle, top from the block's top, size, and what a tap
 * does. The head takes its tap and does nothing.
 */
const LAYERS = [
  { part: 'putuan', x: -120, y: 327, w: 240, h: 144, tap: '', slot: 0 },
  { part: 'jian', x: -216, y: 63, w: 312, h: 312, tap: 'slot', slot: 0 },
  { part: 'head', x: -60, y: 78, w: 120, h: 120, tap: 'head', slot: 0 },
  { part: 'yi', x: -150, y: 147, w: 300, h: 300, tap: 'slot', slot: 1 },
  { part: 'guan', x: -42, y: 25, w: 84, h: 84, tap: 'slot', slot: 2 },
] as const

const PET = { size: 156, y: 210, right: 34 }
const BEN_MING = { size: 150, y: 50 }

export function drawHero({ ctx, G, U, y }: Page): number {
  const middle = G.screenW / 2
  const line = (str: string, baseline: number, size: number, color: string | CanvasGradient, bold = false) =>
    text.draw(ctx, str, middle, y + baseline * U, { size: size * U, bold, color, align: 'center' })
  line(st.userName, 74, 34, THEME.text, true)
  line(st.jingJie, 146, 48, st.jingjieColor, true)
  line(st.zhanLi, 222, 36, THEME.text)
  const half = st.root.rainbow ? text.measure(ctx, st.root.text, 28 * U) / 2 : 0
  line(st.root.text, 290, 28, half > 0 ? rainbow(ctx, middle - half, middle + half) : st.root.color)
  line(st.daoLin, 358, 28, THEME.textWeak)
  return HERO_H * U
}

export function drawDoll(page: Page): number {
  const { ctx, G, U, y } = page
  for (const layer of LAYERS) {
    const path = st.doll[layer.part]
    if (!path) continue
    const rect = { x: G.screenW / 2 + layer.x * U, y: y + layer.y * U, w: layer.w * U, h: layer.h * U }
    picture(ctx, path, rect.x, rect.y, rect.w, rect.h)
    if (layer.tap) page.hit(layer.tap, rect, layer.slot)
  }
  const size = PET.size * U
  const pet = { x: G.screenW - PET.right * U - size, y: y + PET.y * U, w: size, h: size }
  if (st.petImg) {
    picture(ctx, st.petImg, pet.x, pet.y, size, size)
    page.hit('nav', pet, 0, 'pet')
  }
  if (st.benMingIcon) {
    const w = BEN_MING.size * U
    const treasure = { x: pet.x + (size - w) / 2, y: y + BEN_MING.y * U, w, h: w }
    picture(ctx, st.benMingIcon, treasure.x, treasure.y, w, w)
    page.hit('nav', treasure, 0, 'destiny')
  }
  return DOLL_H * U
}
