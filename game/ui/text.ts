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
  size: number
  bold: boolean
  css: string
  widths: Map<string, number>
  /** Widths of single characters, by code point. */
  chars: Map<number, number>
  /** Results of wrap and ellipsis; a text is nearly always cut to one width only. */
  wrapped: Map<string, { width: number; lines: string[] }>
  cut: Map<string, { width: number; text: string }>
}

/** Some thirty at most: a walk along them is quicker than a table keyed by broken numbers. */
const fonts: Font[] = []

function fontOf(size: number, bold = false): Font {
  for (const font of fonts) if (font.size === size && font.bold === bold) return font
  const css = `${bold ? '700 ' : ''}${size}px sans-serif`
  const font = { size, bold, css, widths: new Map(), chars: new Map(), wrapped: new Map(), cut: new Map() }
  fonts.push(font)
  return font
}

function keep<T>(map: Map<string, T>, key: string, value: T): T {
  if (map.size >= KEEP) map.clear()
  map.set(key, value)
  return value
}

/** The text as it is shown: most players' texts pass without a search for words. */
export function shown(str: unknown): string {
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

/** All Chinese characters are as wide as this one. */
const HAN = 0x6c38

/** The width of a shown text as the sum of its characters': a list of thousands is set without asking the canvas. */
export function advance(ctx: CanvasRenderingContext2D, text: string, size: number, bold?: boolean): number {
  const { chars, css } = fontOf(size, bold)
  let width = 0
  for (let i = 0; i < text.length; i++) {
    const point = text.codePointAt(i)!
    if (point > 0xffff) i++
    const key = point >= 0x4e00 && point <= 0x9fff ? HAN : point
    let wide = chars.get(key)
    if (wide === undefined) {
      ctx.font = css
      wide = ctx.measureText(String.fromCodePoint(key)).width
      chars.set(key, wide)
    }
    width += wide
  }
  return width
}

const OPENING = /[（「【〔《([“]*/.source
const NUMBER = /[A-Za-z\d+×−-][A-Za-z\d./~]*(?:,\d{3})*[万亿兆京垓]?/.source
/** A dot or a dash between two phrases is one of these: at the head of a line it would read as a new paragraph's. */
const CLOSING = /[，。、；：！？）」】〕》”…)\]%.,!?]*(?: ?[·—]+)?/.source
/** What a number counts. Of most things the first character will do, as in 枚 and 次. */
const UNIT = / ?(?:[机仙]缘|修为|道[行韵]|仙德|因果|小时|周目|回合|号位|[一-龥])/.source
/** What no line break parts: a character, a Latin word or a number with its unit, and the marks around them. */
const WORD = new RegExp(`${OPENING}(?:${NUMBER}(?:${UNIT})?|.)${CLOSING}`, 'gu')
const CHARACTER = new RegExp(`^\\S${CLOSING}$`, 'u')

interface Line {
  text: string
  w: number
}

/**
 * Breaks a shown text into lines, for blocks, dialogs, messages and notices alike. Where `taken` of the first line is
 * filled already, that line may stay empty.
 */
export function breakLines(
  ctx: CanvasRenderingContext2D,
  text: string,
  width: number,
  { size, bold }: { size: number; bold?: boolean },
  taken = 0,
): Line[] {
  const lines: Line[] = [{ text: '', w: 0 }]

  function newLine(): void {
    lines.push({ text: '', w: 0 })
    taken = 0
  }

  function add(piece: string, w: number): void {
    const line = lines[lines.length - 1]
    line.text += piece
    line.w += w
    taken += w
  }

  /** Behind what stands, or on a new line; a word that is longer than any line breaks anywhere. */
  function put(word: string): void {
    const w = advance(ctx, word, size, bold)
    if (taken > 0 && taken + w > width) {
      newLine()
      if (word.trim()) put(word)
    } else if (w > width && Array.from(word).length > 1) {
      for (const char of word) put(char)
    } else {
      add(word, w)
    }
  }

  /** A last word of one character takes the word before it along: alone on its line it would look lost. */
  function wordsOf(paragraph: string): string[] {
    const words = paragraph.match(WORD) ?? []
    let from = words.length - 1
    if (from < 1 || !CHARACTER.test(words[from])) return words
    while (from > 0 && !words[--from].trim());
    const end = words.slice(from).join('')
    return advance(ctx, end, size, bold) > width ? words : [...words.slice(0, from), end]
  }

  text.split(/\r?\n/).forEach((paragraph, i) => {
    if (i > 0) newLine()
    const w = advance(ctx, paragraph, size, bold)
    if (taken + w <= width) add(paragraph, w)
    else for (const word of wordsOf(paragraph)) put(word)
  })
  return lines
}

/** The lines of a text at a width; a line break at its end begins no new one. Do not change the list. */
export function wrap(
  ctx: CanvasRenderingContext2D,
  str: unknown,
  maxWidth: number,
  size: number,
  bold?: boolean,
): string[] {
  const { wrapped } = fontOf(size, bold)
  const text = shown(str)
  const known = wrapped.get(text)
  if (known?.width === maxWidth) return known.lines
  const lines = breakLines(ctx, text.replace(/\r?\n$/, ''), maxWidth, { size, bold }).map(line => line.text)
  return keep(wrapped, text, { width: maxWidth, lines }).lines
}

/** Widths grow with every character, so halving finds the place. */
function cutTo(ctx: CanvasRenderingContext2D, text: string, maxWidth: number, css: string): string {
  ctx.font = css
  const chars = Array.from(text)
  const cutAt = (end: number) => `${chars.slice(0, end).join('')}…`
  let low = 0
  let high = chars.length - 1
  while (low < high) {
    const middle = (low + high + 1) >> 1
    if (ctx.measureText(cutAt(middle)).width <= maxWidth) low = middle
    else high = middle - 1
  }
  return cutAt(low)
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

/** Draws one line that `shown` has given; `y` is its baseline. */
export function drawShown(
  ctx: CanvasRenderingContext2D,
  line: string,
  x: number,
  y: number,
  style: TextStyle,
): void {
  ctx.font = font(style.size || SIZE, style.bold)
  ctx.fillStyle = style.color ?? THEME.text
  ctx.textAlign = style.align ?? 'left'
  ctx.textBaseline = style.baseline ?? 'alphabetic'
  ctx.fillText(line, x, y)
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
  const lines = style.maxWidth ? wrap(ctx, str, style.maxWidth, size, style.bold) : [shown(str)]
  const step = style.lineHeight ?? Math.round(size * LINE)
  if (style.shadow) {
    ctx.shadowColor = style.shadowColor ?? 'rgba(0,0,0,0.35)'
    ctx.shadowBlur = style.shadowBlur ?? 2
  }
  for (let i = 0; i < lines.length; i++) drawShown(ctx, lines[i], x, y + i * step, style)
  if (style.shadow) {
    ctx.shadowColor = 'transparent'
    ctx.shadowBlur = 0
  }
  return lines.length
}
