// Cards, and the kinds of card that many screens show.
import { THEME } from '../ui/colors'
import { onGround } from './controls'
import {
  across,
  atLeast,
  type Block,
  type Blocks,
  dressed,
  inset,
  type Nothing,
  picture,
  stack,
  tappable,
} from './layout'
import { GAP, GREYED, GROUND, INK, RADIUS, SIZE, WARM } from './look'
import type { BoxStyle } from './pen'
import { blockOf, type Content, NOTE, row, TITLE, text } from './texts'
import type { Text } from './typeset'

export interface CardLook {
  fill?: string
  border?: string
  chosen?: boolean
  greyed?: boolean
  /** The whole card takes the tap, but for the buttons on it. */
  onTap?: (() => void) | Nothing
}

export interface CardOptions extends CardLook {
  title?: Text
  /** Of the title. */
  color?: string
  /** At the right of the title: a text, a `tag`, a `link`, a small button. */
  right?: Content | Nothing
  /** A mark of this colour along the left edge: the rank of what the card shows. */
  stripe?: string
  /** Around the content, and between its blocks. */
  pad?: number
  gap?: number
  radius?: number
}

function groundOf({ fill, border, chosen, greyed, radius = RADIUS.card }: CardOptions): BoxStyle {
  if (chosen) return { fill: fill ?? GROUND.warm, border: border ?? THEME.gold, thick: 1.5, radius }
  return { fill: fill ?? (greyed ? GROUND.greyed : GROUND.card), border: border ?? THEME.border, radius }
}

function striped(block: Block, fill?: string): Block {
  if (!fill) return block
  return dressed(block, (pen, x, y, _w, h) =>
    pen.box(x, y + GAP.apart, 7, h - 2 * GAP.apart, { fill, radius: 3 }),
  )
}

/** As high as its content. In `columns` the cards of a row are equally high. */
export function card(options: CardOptions, body: Blocks = []): Block {
  const { title, right, pad = 20, gap = GAP.near } = options
  const color = options.greyed ? GREYED.color : options.color
  const head =
    title && row(text(title, { ...TITLE, color }), right && blockOf(right, { ...NOTE, align: 'right' }))
  const content = inset(stack([head, body], gap), pad, options.pad ?? GAP.apart)
  return tappable(onGround(striped(content, options.stripe), groundOf(options)), options.onTap)
}

/** What the player has to spend on this screen. */
export function balance(held: Text, right?: Content | Nothing, look: CardLook = {}): Block {
  const aside = right && blockOf(right, { size: 24, color: INK.weak, align: 'right' })
  return card(look, row(text(held, { ...TITLE, color: INK.gold, fit: true }), aside))
}

/** What the last action brought; nothing while there is no message. */
export function resultPanel(message: Text | Nothing): Blocks {
  const words = message && text(message, { size: 24, color: INK.onGold })
  return words && card(WARM, words)
}

const TICK = 36

function tick(on: boolean): Block {
  const style = on ? { fill: THEME.gold } : { fill: GROUND.card, border: THEME.btnDisabledBg }
  const mark = text(on ? '✓' : '', { size: 24, bold: true, color: INK.white, align: 'center', leading: 1 })
  return onGround(atLeast(mark, TICK, TICK), { ...style, radius: RADIUS.tag })
}

export interface Item extends CardLook {
  /** With its tags, where it has some. */
  name: Text
  /** Its quality's. */
  color?: string
  /** Count or price, at the right of the name. */
  right?: Content | Nothing
  rightColor?: string
  note?: Content | Nothing
  picture?: string
  /** Up to two small ones. */
  buttons?: Blocks
  /** With a box to tick, empty at false. */
  ticked?: boolean
  /** Under the row, over its whole width: what it shows when opened, a long line. */
  below?: Blocks
}

/** One thing of a list. */
export function itemRow(item: Item): Block {
  const [color, rightColor] = item.greyed ? [GREYED.color, GREYED.color] : [item.color, item.rightColor]
  const amount =
    item.right && blockOf(item.right, { size: 24, bold: true, color: rightColor, align: 'right' })
  const words = [
    row(text(item.name, { size: SIZE.body, bold: true, color }), amount),
    item.note && blockOf(item.note, NOTE),
  ]
  const before = [item.ticked !== undefined && tick(item.ticked), item.picture && picture(item.picture, 72)]
  const { fill, border, greyed, onTap, chosen = item.ticked } = item
  return card({ fill, border, greyed, onTap, chosen }, [
    across(before, stack(words, 2), item.buttons),
    item.below,
  ])
}

/** Rows that belong together stand closer than cards do. */
export function list(rows: Blocks): Block {
  return stack(rows, GAP.near)
}
