// Blocks that are read: title, value and note, in this order of weight.
import { isLight } from '../ui/colors'
import { across, type Block, type Blocks, columns, inset, type Nothing, stack } from './layout'
import { GAP, GROUND, INK, SIZE } from './look'
import { type Span, type Text, type TextStyle, typeset } from './typeset'

export const TITLE: TextStyle = { size: SIZE.title, bold: true }
export const NOTE: TextStyle = { size: SIZE.note, color: INK.weak }

/** A paragraph. */
export function text(content: Text, style: TextStyle = {}): Block {
  return width => typeset(content, style, width)
}

/** One line, cut with "…". For names in long lists; whatever must be read whole is a `text`. */
export function line(content: Text, style: TextStyle = {}): Block {
  return text(content, { lines: 1, ...style })
}

export function note(content: Text, style: TextStyle = {}): Block {
  return text(content, { ...NOTE, ...style })
}

/** Several paragraphs of rules, for the foot of a page. */
export function notes(paragraphs: readonly Text[]): Block {
  return stack(paragraphs.map(paragraph => note(paragraph)))
}

/** A piece of a text in a colour of its own. */
export function ink(content: string, color: string, bold?: boolean): Span {
  return { text: content, color, bold }
}

/** A piece of a text on a ground of its own: `text([name, tag('亲传')])`. */
export function tag(label: string, fill = INK.gold, color = INK.white): Span {
  const colors = isLight(fill) ? { tag: GROUND.night, color: fill } : { tag: fill, color }
  return { text: label, size: SIZE.small, bold: true, ...colors }
}

/** Where a text or any block may stand. */
export type Content = Text | Block

/** A text takes the style; a block has its own. */
export function blockOf(content: Content, style: TextStyle): Block {
  return typeof content === 'function' ? content : text(content, style)
}

/** One thing at the left and one at the right; the left gives way. */
export function row(left: Content, right: Content | Nothing, style: TextStyle = {}): Block {
  return across([], blockOf(left, style), right && blockOf(right, { ...style, align: 'right' }))
}

/** Over a group of cards, with a hint at its right. */
export function heading(title: Text, hint?: Content | Nothing, color = INK.gold): Block {
  return row(text(title, { ...TITLE, color }), hint && blockOf(hint, { ...NOTE, align: 'right' }))
}

export interface Figure {
  label: string
  value: Text
  color?: string
}

/** Label over value, in columns. */
export function figures(list: readonly (Figure | Nothing)[], count?: number): Block {
  const figure = ({ label, value, color }: Figure): Blocks =>
    stack(
      [
        note(label, { align: 'center', fit: true }),
        text(value, { ...TITLE, color, align: 'center', fit: true }),
      ],
      0,
    )
  return columns(
    list.map(each => each && figure(each)),
    { count },
  )
}

/** What an empty or locked page says. */
export function empty(message: string, hint?: string): Block {
  const lines = [text(message, { color: INK.weak, align: 'center' }), hint && note(hint, { align: 'center' })]
  return inset(stack(lines, GAP.tight), GAP.page, 56)
}
