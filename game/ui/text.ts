// The only way in which a text reaches the canvas or is measured. It puts the immortal world's words in, and it
// measures each text once: widths and wrapped lines are kept until there are too many of them.
import { isXian, swap } from '../core/unit'
import { THEME } from './colors'
import { get } from './runtime'

export interface TextStyle {
  size?: number
  bold?: boolean
  color?: string | CanvasGradient
  align?: CanvasTextAlign
  baseline?: CanvasTextBaseline
  /** Wraps the text to this width. */
  maxWidth?: number
  lineHeight?: number
  shadow?: boolean
  shadowColor?: string
  shadowBlur?: number
}

const SIZE = 14
const LINE = 1.35
/** Texts remembered for one font; a screen shows some fifty, the longest list some hundreds. */
const KEEP = 1500

interface Font {
  css: string
  widths: Map<string, number>
  /** Results of wrap and ellipsis; a text is nearly always cut to one width only. */
  wrapped: Map<string, { width: number; lines: string[] }>
  cut: Map<string, { width: number; text: string }>
}

const regular = new Map<number, Font>()
const bolds = new Map<number, Font>()

function fontOf(size: number, bold?: boolean): Font {
  const fonts = bold ? bolds : regular
  let found = fonts.get(size)
  if (!found) {
    const css = `${bold ? '700 ' : ''}${size}px sans-serif`
    found = { css, widths: new Map(), wrapped: new Map(), cut: new Map() }
    fonts.set(size, found)
  }
  return found
}

function keep<T>(map: Map<string, T>, key: string, value: T): T {
  if (map.size >= KEEP) map.clear()
  map.set(key, value)
  return value
}

/** The text as it is shown: most players' texts pass without a search for words. */
function shown(str: unknown): string {
  const save = get()?.save
  if (isXian(save)) return swap(save, str)
  return typeof str === 'string' ? str : swap(undefined, str)
}

function widthOf(ctx: CanvasRenderingContext2D, font: Font, text: string): number {
  const known = font.widths.get(text)
  if (known !== undefined) return known
  ctx.font = font.css
  return keep(font.widths, text, ctx.measureText(text).width)
}

export function font(size: number, bold?: boolean): string {
  return fontOf(size, bold).css
}

export function measure(ctx: CanvasRenderingContext2D, str: unknown, size: number, bold?: boolean): number {
  return widthOf(ctx, fontOf(size, bold), shown(str))
}

function breakLines(ctx: CanvasRenderingContext2D, text: string, maxWidth: number, css: string): string[] {
  ctx.font = css
  const lines: string[] = []
  let line = ''
  for (const char of text) {
    if (char === '\n') {
      lines.push(line)
      line = ''
    } else if (line && ctx.measureText(line + char).width > maxWidth) {
      lines.push(line)
      line = char
    } else {
      line += char
    }
  }
  if (line || lines.length === 0) lines.push(line)
  return lines
}

/** The lines of a text at a width; they may break between any two characters. Do not change the list. */
export function wrap(
  ctx: CanvasRenderingContext2D,
  str: unknown,
  maxWidth: number,
  size: number,
  bold?: boolean,
): string[] {
  const { css, wrapped } = fontOf(size, bold)
  const text = shown(str)
  const known = wrapped.get(text)
  if (known?.width === maxWidth) return known.lines
  return keep(wrapped, text, { width: maxWidth, lines: breakLines(ctx, text, maxWidth, css) }).lines
}

function cutTo(ctx: CanvasRenderingContext2D, text: string, maxWidth: number, css: string): string {
  ctx.font = css
  let fits = ''
  for (const char of text) {
    if (ctx.measureText(`${fits}${char}…`).width > maxWidth) break
    fits += char
  }
  return `${fits}…`
}

/** The text, cut with "…" where it is too wide. */
export function ellipsis(
  ctx: CanvasRenderingContext2D,
  str: unknown,
  maxWidth: number,
  size: number,
  bold?: boolean,
): string {
  const font = fontOf(size, bold)
  const text = shown(str)
  if (widthOf(ctx, font, text) <= maxWidth) return text
  const known = font.cut.get(text)
  if (known?.width === maxWidth) return known.text
  return keep(font.cut, text, { width: maxWidth, text: cutTo(ctx, text, maxWidth, font.css) }).text
}

/** Draws a text and returns the number of its lines; `y` is the first line's baseline. */
export function draw(
  ctx: CanvasRenderingContext2D,
  str: unknown,
  x: number,
  y: number,
  style: TextStyle = {},
): number {
  const size = style.size || SIZE
  const { css } = fontOf(size, style.bold)
  const lines = style.maxWidth ? wrap(ctx, str, style.maxWidth, size, style.bold) : null
  ctx.font = css
  ctx.fillStyle = style.color ?? THEME.text
  ctx.textAlign = style.align ?? 'left'
  ctx.textBaseline = style.baseline ?? 'alphabetic'
  if (style.shadow) {
    ctx.shadowColor = style.shadowColor ?? 'rgba(0,0,0,0.35)'
    ctx.shadowBlur = style.shadowBlur ?? 2
  }
  if (lines) {
    const step = style.lineHeight ?? Math.round(size * LINE)
    for (let i = 0; i < lines.length; i++) ctx.fillText(lines[i], x, y + i * step)
  } else {
    ctx.fillText(shown(str), x, y)
  }
  if (style.shadow) {
    ctx.shadowColor = 'transparent'
    ctx.shadowBlur = 0
  }
  return lines ? lines.length : 1
}
