// Blocks as a picture of their own, off the screen.
import { THEME } from '../ui/colors'
import { get } from '../ui/runtime'
import type { Block } from './layout'
import { DESIGN_W } from './look'
import { Pen } from './pen'

/** Pixels of the picture for one logical pixel. */
const DENSITY = 2

/** As wide as the screen and as high as the block. Pictures that have not loaded yet are missing from it. */
export function photograph(block: Block): HostCanvas {
  const G = get()!
  const box = block(DESIGN_W)
  const screenH = (box.h * G.screenW) / DESIGN_W
  const canvas = wx.createCanvas()
  canvas.width = Math.round(G.screenW * DENSITY)
  canvas.height = Math.round(screenH * DENSITY)
  const ctx = canvas.getContext('2d')
  ctx.fillStyle = THEME.bg
  ctx.fillRect(0, 0, canvas.width, canvas.height)
  ctx.scale(DENSITY, DENSITY)
  new Pen().paint(ctx, { ...G, screenH }, pen => box.draw(pen, 0, 0, DESIGN_W, box.h))
  return canvas
}
