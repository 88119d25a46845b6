// Blocks that are tapped, and the bar.
import { isLight, THEME } from '../ui/colors'
import { progress } from '../ui/kit'
import {
  atLeast,
  type Block,
  type Blocks,
  type Box,
  columns,
  drawn,
  dressed,
  flow,
  inset,
  type Nothing,
  picture,
  stack,
  tappable,
} from './layout'
import { FINGER, GAP, GREYED, GROUND, INK, RADIUS, SIZE } from './look'
import type { BoxStyle } from './pen'
import { NOTE, row, text } from './texts'
import type { Text, TextStyle } from './typeset'

type Tap = (() => void) | Nothing

/** The block on a rounded ground. */
export function onGround(block: Block, style: BoxStyle): Block {
  return dressed(block, (pen, x, y, w, h) => pen.box(x, y, w, h, style))
}

const centred = (label: Text, style: TextStyle) =>
  text(label, { align: 'center', fit: true, leading: 1.3, ...style })

/** The ground for a label of this colour. */
const groundFor = (color: string | undefined, usual: string) =>
  color && isLight(color) ? GROUND.night : usual

/** A count, or with `true` a dot, on the upper right corner. */
export type Badge = number | string | boolean | undefined

const BADGE = { size: SIZE.small, bold: true, color: INK.white, align: 'center' } as const

function badged(block: Block, badge: Badge): Block {
  if (!badge) return block
  const label = badge === true ? '' : String(badge)
  const h = label ? 30 : 18
  const w = Math.max(h, label.length * 13 + 14)
  const disc = { fill: THEME.danger, border: INK.white, radius: h / 2 }
  return dressed(block, undefined, (pen, x, y, width) => {
    pen.box(x + width - w + 4, y - 6, w, h, disc)
    if (label) pen.text(label, x + width - w / 2 + 4, y + 16, BADGE)
  })
}

export interface ButtonOptions {
  fill?: string
  color?: string
  border?: string
  /** A second line. */
  sub?: Text
  badge?: Badge
  /** Looks as if it could not be tapped. It still answers where it has an `onTap`. */
  greyed?: boolean
  /** Within a row or a card of a grid. */
  small?: boolean
  height?: number
  /** The least width, where it stands beside a text. */
  width?: number
  size?: number
  radius?: number
}

const BUTTON = { height: 80, width: 160, size: SIZE.title }
const SMALL_BUTTON = { height: FINGER, width: 124, size: 24 }

/** Fills the width that it is given. A label that is too long gets smaller. */
export function button(label: Text, onTap: Tap, options: ButtonOptions = {}): Block {
  const usual = options.small ? SMALL_BUTTON : BUTTON
  const { height = usual.height, width = usual.width, size = usual.size, sub, radius } = options
  const { fill = THEME.btnBg, color = THEME.btnText } = options.greyed ? GREYED : options
  const lines = [
    centred(label, { size, color, bold: true }),
    sub && centred(sub, { size: SIZE.small, color }),
  ]
  const face = atLeast(inset(stack(lines, 0), GAP.near, GAP.tight), height, width)
  const border = options.greyed ? undefined : options.border
  return badged(tappable(onGround(face, { fill, border, radius }), onTap), options.badge)
}

/** In one row, of equal width. */
export function buttons(...list: Blocks[]): Block {
  return columns(list)
}

/** A word that takes a tap. */
export function link(label: string, onTap: () => void, color = INK.gold): Block {
  return tappable(text(label, { size: 24, bold: true, color, align: 'right' }), onTap)
}

export interface Tab {
  label: string
  badge?: Badge
  /** Greyed; its tap still reaches `onTab`, which says why. */
  locked?: boolean
}

export interface TabsOptions {
  /** Of the chosen tab. */
  fill?: string
  color?: string
  size?: number
}

const TRACK = 4

/** Fixed in a screen's `top`, or scrolling among its blocks. */
export function tabs(
  list: readonly (string | Tab)[],
  active: number,
  onTab: (index: number) => void,
  { fill = THEME.btnBg, color = INK.white, size = SIZE.body }: TabsOptions = {},
): Block {
  const each = list.map((entry, index) => {
    const { label, badge, locked }: Tab = typeof entry === 'string' ? { label: entry } : entry
    const chosen = index === active
    const style = { size, bold: chosen, color: chosen ? color : locked ? '#B0ACA4' : INK.text }
    const face = atLeast(inset(centred(label, style), GAP.tight, 0), FINGER - 2 * TRACK)
    const tab = chosen ? onGround(face, { fill, radius: RADIUS.control - 2 }) : face
    return badged(
      tappable(tab, () => onTab(index)),
      badge,
    )
  })
  return onGround(inset(columns(each, { gap: TRACK }), TRACK), {
    fill: THEME.divider,
    radius: RADIUS.control + 2,
  })
}

export interface Chip {
  label: string
  onTap?: Tap
  chosen?: boolean
  /** Of the label while it is not chosen. */
  color?: string
  greyed?: boolean
}

export interface ChipsOptions {
  /** Of equal width, so many in a row; without it they wrap like words. */
  count?: number
  /** Of a chosen chip. */
  fill?: string
  color?: string
  size?: number
  height?: number
}

/** Whether one or many can be chosen is the screen's affair: each chip says whether it is. */
export function chips(list: readonly (Chip | Nothing)[], options: ChipsOptions = {}): Block {
  const { count, size = 24, height = FINGER - GAP.near } = options
  const lit = {
    fill: options.fill ?? THEME.goldLight,
    color: options.color ?? (options.fill ? INK.white : INK.onGold),
  }
  const chip = ({ label, onTap, chosen, color, greyed }: Chip) => {
    const look = chosen ? lit : greyed ? GREYED : { fill: groundFor(color, THEME.divider), color }
    const words = centred(label, { size, bold: chosen, color: look.color })
    const face = atLeast(inset(words, count ? GAP.tight : GAP.apart, 0), height, FINGER)
    return tappable(onGround(face, { fill: look.fill, radius: height / 2 }), onTap)
  }
  const all = list.map(each => each && chip(each))
  return count ? columns(all, { count }) : flow(all)
}

export interface Cell {
  label?: Text
  /** A second line. */
  sub?: Text
  picture?: string
  fill?: string
  color?: string
  subColor?: string
  border?: string
  dashed?: boolean
  bold?: boolean
  /** Outlined in gold. */
  chosen?: boolean
  badge?: Badge
  onTap?: Tap
}

export interface CellsOptions {
  count?: number
  size?: number
  height?: number
  pictureSize?: number
  gap?: number
}

/** Parts the gold outline of a chosen cell from its ground, which may be gold too. */
const innerRing: Box['draw'] = (pen, x, y, w, h) =>
  pen.box(x + 4, y + 4, w - 8, h - 8, { border: INK.white, thick: 1.5, radius: RADIUS.control - 6 })

/** A grid of small things of one kind: elements, stars, icons. */
export function cells(list: readonly (Cell | Nothing)[], options: CellsOptions = {}): Block {
  const { count, size = 24, height = FINGER, pictureSize = 96, gap = 8 } = options
  const cell = ({ label, sub, color, bold, ...rest }: Cell) => {
    const lines = [
      rest.picture && picture(rest.picture, pictureSize),
      label && centred(label, { size, color, bold }),
      sub && centred(sub, { size: SIZE.small, color: rest.subColor ?? color ?? INK.weak }),
    ]
    const outline = rest.chosen
      ? { border: THEME.gold, thick: 2 }
      : { border: rest.border, dashed: rest.dashed }
    const style = {
      fill: rest.fill ?? groundFor(color, GROUND.quiet),
      radius: RADIUS.control - 2,
      ...outline,
    }
    const face = atLeast(inset(stack(lines, 2), 4, 8), height)
    const marked = rest.chosen ? dressed(face, innerRing) : face
    return badged(tappable(onGround(marked, style), rest.onTap), rest.badge)
  }
  return columns(
    list.map(each => each && cell(each)),
    { count, gap },
  )
}

export interface BarOptions {
  /** Captions above it. */
  left?: Text
  right?: Text
  color?: string
  /** In so many steps, of which the ratio lights the whole ones. */
  segments?: number
  height?: number
}

const TROUGH = '#E9E6DF'

/** `ratio` runs from 0 to 1. */
export function bar(
  ratio: number,
  { left, right, color = THEME.gold, segments, height = 14 }: BarOptions = {},
): Block {
  const whole: Box['draw'] = (pen, x, y, w, h) => progress(pen.ctx, x, y, w, h, ratio, { fill: color })
  const step = (i: number) => {
    const style = { fill: i < Math.floor(ratio * segments! + 1e-9) ? color : TROUGH, radius: height / 2 }
    return drawn(height, (pen, x, y, w, h) => pen.box(x, y, w, h, style))
  }
  const steps = Array.from({ length: segments ?? 0 }, (_, i) => step(i))
  const captions = (left || right) && row(text(left ?? '', { size: SIZE.note }), right, NOTE)
  return stack([captions, segments ? columns(steps, { gap: GAP.tight }) : drawn(height, whole)], GAP.tight)
}
