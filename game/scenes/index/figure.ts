// The upper half of the main screen: who the player is, and the figure that grows with what is worn.
import { type Block, drawn } from '../../screen'
import { rainbow, THEME } from '../../ui/colors'
import { measure } from '../../ui/text'
import { onNav, open } from './entries'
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

const PET = { size: 156, x: 185, y: 210 }
const BEN_MING = { size: 150, x: 188, y: 50 }

export function hero(): Block {
  return drawn(HERO_H, (pen, x, y, w) => {
    const middle = x + w / 2
    const line = (
      str: string,
      baseline: number,
      size: number,
      color: string | CanvasGradient,
      bold = false,
    ) => pen.text(str, middle, y + baseline, { size, bold, color, align: 'center' })
    line(st.userName, 74, 34, THEME.text, true)
    line(st.jingJie, 146, 48, st.jingjieColor, true)
    line(st.zhanLi, 222, 36, THEME.text)
    const half = st.root.rainbow ? measure(pen.ctx, st.root.text, 28) / 2 : 0
    line(st.root.text, 290, 28, half > 0 ? rainbow(pen.ctx, middle - half, middle + half) : st.root.color)
    line(st.daoLin, 358, 28, THEME.textWeak)
  })
}

export function doll(): Block {
  return drawn(DOLL_H, (pen, left, top, width) => {
    const put = (path: string, x: number, y: number, w: number, h: number, onTap?: () => void) => {
      if (!path) return
      pen.picture(path, left + width / 2 + x, top + y, w, h)
      if (onTap) pen.tap(left + width / 2 + x, top + y, w, h, onTap)
    }
    for (const { part, x, y, w, h, tap, slot } of LAYERS) {
      put(st.doll[part], x, y, w, h, tap ? () => tap === 'slot' && open('bag', { slot }) : undefined)
    }
    put(st.petImg, PET.x, PET.y, PET.size, PET.size, () => onNav('pet'))
    put(st.benMingIcon, BEN_MING.x, BEN_MING.y, BEN_MING.size, BEN_MING.size, () => onNav('destiny'))
  })
}
