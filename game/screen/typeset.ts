// Sets a text into lines, once: pieces in colours of their own, tags among them, cut or made smaller where asked.
import { isLight, rainbow } from '../ui/colors'
import { get } from '../ui/runtime'
import { advance, breakLines, drawShown, shown } from '../ui/text'
import type { Box, Nothing } from './layout'
import { GROUND, INK, RADIUS, SIZE } from './look'
import type { Pen } from './pen'

export interface Span {
  text: string
  color?: string
  bold?: boolean
  size?: number
  /** The colours of the immortal roots, in place of `color`. */
  rainbow?: boolean
  /** Stands in one piece on a ground of this colour. */
  tag?: string
}

export type Text = string | Span | readonly (string | Span | Nothing)[]

export interface TextStyle {
  size?: number
  color?: string
  bold?: boolean
  align?: 'left' | 'center' | 'right'
  /** From line to line, in text sizes. */
  leading?: number
  /** No more lines than these: the last one ends in "…". */
  lines?: number
  /** Gets smaller to stay on one line, and wraps only where it could no longer be read. */
  fit?: boolean
}

const LEADING = 1.45
const SMALLEST = 18
/** Where the baseline stands below the middle of its line, in text sizes. */
const MIDDLE = 0.36
/** Between a text and the edge of its ground, and before a tag. */
const INSET = 8

/** A piece of one line in one look. */
interface Run {
  text: string
  x: number
  /** With the margins of its ground. */
  w: number
  look: Look
  painted?: { x: number; style: { size: number; bold: boolean; color: CanvasGradient } }
}

interface Look {
  size: number
  bold: boolean
  color: string
  rainbow: boolean
  ground?: string
}

const widthOf = (text: string, { size, bold }: Look) => advance(get()!.ctx, text, size, bold)
const marginOf = (look: Look) => (look.ground ? INSET : 0)
const endOf = (line: Run[]) => (line.length > 0 ? line[line.length - 1].x + line[line.length - 1].w : 0)

function spansOf(text: Text): Span[] {
  const pieces: readonly (string | Span | Nothing)[] = Array.isArray(text) ? text : [text]
  const spans: Span[] = []
  for (const piece of pieces) if (piece) spans.push(typeof piece === 'string' ? { text: piece } : piece)
  return spans
}

function lookOf(span: Span, style: TextStyle, scale: number): Look {
  const color = span.color ?? style.color ?? INK.text
  return {
    size: Math.floor((span.size ?? style.size ?? SIZE.body) * scale),
    bold: span.bold ?? style.bold ?? false,
    color,
    rainbow: span.rainbow ?? false,
    ground: span.tag ?? (isLight(color) ? GROUND.night : undefined),
  }
}

function setLines(spans: Span[], style: TextStyle, width: number, scale: number): Run[][] {
  const lines: Run[][] = [[]]
  let x = 0 // of the next run

  function newLine(): void {
    lines.push([])
    x = 0
  }

  for (const span of spans) {
    const look = lookOf(span, style, scale)
    const text = shown(span.text)
    const margins = 2 * marginOf(look)
    const last = lines[lines.length - 1]
    x = last.length > 0 ? endOf(last) + marginOf(look) : 0
    if (span.tag && x > 0 && x + widthOf(text, look) + margins > width) newLine()
    breakLines(get()!.ctx, text, width - margins, look, x).forEach((piece, i) => {
      if (i > 0) newLine()
      if (piece.text) lines[lines.length - 1].push({ text: piece.text, x, w: piece.w + margins, look })
    })
  }
  return lines
}

/** Ends the line in "…" within the width. */
function cutShort(line: Run[], width: number): void {
  const run = line[line.length - 1]
  if (!run) return
  const chars = Array.from(run.text)
  do {
    run.text = `${chars.join('')}…`
    run.w = widthOf(run.text, run.look) + 2 * marginOf(run.look)
  } while (run.x + run.w > width && chars.pop())
  if (run.x + run.w > width && line.length > 1) {
    line.pop()
    cutShort(line, width)
  }
}

/** How much smaller the text must get to stand on one line. */
function scaleToFit(spans: Span[], style: TextStyle, width: number): number {
  const widest = Math.max(...setLines(spans, style, Infinity, 1).map(endOf))
  return widest <= width ? 1 : Math.max(width / widest, Math.min(1, SMALLEST / (style.size ?? SIZE.body)))
}

function drawRun(pen: Pen, run: Run, x: number, middle: number): void {
  const { look } = run
  if (look.ground) {
    const h = look.size * 1.4
    pen.box(x, middle - h / 2, run.w, h, { fill: look.ground, radius: RADIUS.tag })
  }
  if (look.rainbow && run.painted?.x !== x) {
    run.painted = { x, style: { size: look.size, bold: look.bold, color: rainbow(pen.ctx, x, x + run.w) } }
  }
  drawShown(pen.ctx, run.text, x + marginOf(look), middle + look.size * MIDDLE, run.painted?.style ?? look)
}

/** The text at a width. In a place that is higher than it needs it stands in the middle. */
export function typeset(text: Text, style: TextStyle, width: number): Box {
  const spans = spansOf(text)
  const scale = style.fit ? scaleToFit(spans, style, width) : 1
  // Widths are sums of fractions: a text that was measured to fit must not break over the last bit.
  const lines = setLines(spans, style, width + 0.01, scale)
  if (style.lines && lines.length > style.lines) {
    lines.length = style.lines
    cutShort(lines[style.lines - 1], width)
  }
  const size = Math.max(style.size ?? SIZE.body, ...spans.map(span => span.size ?? 0))
  const step = Math.round(size * (lines.length > 1 ? scale : 1) * (style.leading ?? LEADING))
  const aside = { left: 0, center: 0.5, right: 1 }[style.align ?? 'left']
  const height = lines.length * step
  return {
    w: Math.max(...lines.map(endOf)),
    h: height,
    draw(pen, x, y, w, h) {
      let top = y + (h - height) / 2
      for (const line of lines) {
        if (top + step > pen.top && top < pen.bottom) {
          const left = x + (w - endOf(line)) * aside
          for (const run of line) drawRun(pen, run, left + run.x, top + step / 2)
        }
        top += step
      }
    },
  }
}
