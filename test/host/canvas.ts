// A canvas that remembers what a player sees on it: the texts and pictures that nothing has painted over, in
// logical pixels. What a real canvas passes over in silence (a position that is no number, a colour that is none)
// is told as a fault.

export interface Box {
  left: number
  top: number
  right: number
  bottom: number
}

export interface SeenText extends Box {
  text: string
  /** In logical pixels. */
  size: number
  bold: boolean
  /**
   * The fill style as it was set, or the word `gradient`.
   */
  color: string
}

export interface SeenPicture extends Box {
  path: string
}

type Matrix = [a: number, b: number, c: number, d: number, e: number, f: number]

const EVERYWHERE: Box = { left: -Infinity, top: -Infinity, right: Infinity, bottom: Infinity }
/**
 * Inside out on purpose: the first point that `reach` adds sets all four edges through min and
 * max, and until then `holds` finds no point in it.
 */
const NOWHERE: Box = { left: Infinity, top: Infinity, right: -Infinity, bottom: -Infinity }

/**
 * Boxes that lie apart give one whose left is greater than its right, such as 20 and 10, and that
 * holds no point either.
 */
const meet = (a: Box, b: Box): Box => ({
  left: Math.max(a.left, b.left),
  top: Math.max(a.top, b.top),
  right: Math.min(a.right, b.right),
  bottom: Math.min(a.bottom, b.bottom),
})

export const middle = (box: Box) => ({ x: (box.left + box.right) / 2, y: (box.top + box.bottom) / 2 })

const holds = (area: Box, { x, y }: { x: number; y: number }) =>
  x >= area.left && x <= area.right && y >= area.top && y <= area.bottom

/**
 * Keyed by the text alone, since the units do not depend on the font size.
 */
const widths = new Map<string, number>()

/** Width in parts of the text size: Chinese characters take one, all others about half. */
function unitsOf(text: string): number {
  let width = widths.get(text)
  if (width === undefined) {
    width = 0
    // Goes by code points, so a character made of a surrogate pair counts once. `Lv9` comes to
    // 1.65 units and `设置` to 2, which at 10px makes 16.5 and 20.
    for (const char of text) width += char < '\u2014' ? 0.55 : 1
    widths.set(text, width)
  }
  return width
}

/**
 * One sheer stop makes the whole gradient sheer, so a fill with it hides nothing below.
 */
class Gradient {
  private sheer = false
  addColorStop(at: number, color: string): void {
    // Put as a negation so that NaN throws too.
    if (!(at >= 0 && at <= 1)) throw new RangeError(`addColorStop at ${at}`)
    const kind = paintOf(color)
    if (!kind) throw new SyntaxError(`addColorStop with the colour ${color}`)
    if (kind === 'sheer') this.sheer = true
  }
  get paint() {
    return this.sheer ? 'sheer' : 'opaque'
  }
}

/**
 * Undefined is an answer worth keeping here, which is why `paintOf` asks `has` and does not test
 * what `get` returns.
 */
const paints = new Map<unknown, 'opaque' | 'sheer' | undefined>()
/**
 * The lookahead turns away words that a missing value leaves behind when it becomes a string.
 * Other bare words pass as colour names.
 */
const COLOR =
  /^(#([0-9a-f]{3}|[0-9a-f]{6}|[0-9a-f]{8})|(rgb|hsl)a?\([\d.,% ]+\)|(?!undefined|null|nan)[a-z]+)$/i

/** Whether a colour hides what lies below; undefined when it is no colour. */
function paintOf(style: unknown): 'opaque' | 'sheer' | undefined {
  // Not remembered in `paints`, because a gradient may still be given stops after it was first
  // used.
  if (style instanceof Gradient) return style.paint as 'opaque' | 'sheer'
  if (!paints.has(style)) {
    const color = String(style)
    // Captures the alpha, as two hex digits or as a decimal: `#00000080` gives `80` and is sheer,
    // `rgba(0, 0, 0, 1.0)` gives `1.0` and is opaque. A colour without an alpha part does not
    // match and counts as opaque.
    const alpha = /^(?:#[0-9a-f]{6}([0-9a-f]{2})|(?:rgb|hsl)a\(.*,\s*([\d.]+)\s*\))$/i.exec(color)
    const sheer = color === 'transparent' || (alpha && !/^(ff|1(\.0*)?)$/i.test(alpha[1] ?? alpha[2]))
    paints.set(style, COLOR.test(color) ? (sheer ? 'sheer' : 'opaque') : undefined)
  }
  return paints.get(style)
}

/**
 * A property listed here is set by `reset`, kept by `save` and put back by `restore`; one that is
 * missing here takes part in none of them.
 */
const INITIAL = {
  font: '10px sans-serif',
  fillStyle: '#000000' as unknown,
  strokeStyle: '#000000' as unknown,
  textAlign: 'start',
  textBaseline: 'alphabetic',
  globalAlpha: 1,
  globalCompositeOperation: 'source-over',
  lineWidth: 1,
  lineCap: 'butt',
  lineJoin: 'miter',
  miterLimit: 10,
  lineDashOffset: 0,
  shadowColor: 'rgba(0, 0, 0, 0)',
  shadowBlur: 0,
  shadowOffsetX: 0,
  shadowOffsetY: 0,
  imageSmoothingEnabled: true,
  imageSmoothingQuality: 'low',
}
type Styles = typeof INITIAL
const STYLES = Object.keys(INITIAL) as (keyof Styles)[]

/**
 * Matrix and clip are kept by reference. That works because the pen replaces both and never
 * changes them in place. The path is left out, as on a real canvas, where `restore` does not bring
 * it back.
 */
interface Saved {
  styles: Styles
  matrix: Matrix
  clip: Box
}

/** The drawing context. It lacks what older web views lack, so that its use is noticed. */
class Pen {
  /**
   * Leads from the caller's coordinates to canvas pixels; `at` then divides by the density.
   */
  private matrix: Matrix = [1, 0, 0, 1, 0, 0]
  private clipped = EVERYWHERE
  /**
   * In logical pixels. Points go through the matrix that holds when they are added, so a later
   * transform does not move them.
   */
  private path = NOWHERE
  /**
   * In the caller's coordinates, before the matrix, for `lineTo` to compare with.
   */
  private last = { x: 0, y: 0 }
  /** The path's outline is its bounding box, give or take rounded corners. */
  private boxy = true
  private stack: Saved[] = []

  constructor(readonly canvas: TestCanvas) {
    this.reset()
  }

  /** What resizing the canvas does. */
  reset(): void {
    Object.assign(this, INITIAL)
    this.matrix = [1, 0, 0, 1, 0, 0]
    this.clipped = EVERYWHERE
    this.stack = []
    this.beginPath()
  }

  /**
   * Saves not yet restored. Drawing that pairs the two leaves this number as it found it.
   */
  get depth(): number {
    return this.stack.length
  }

  /**
   * The styles are plain properties of the pen itself, because drawing code assigns them there;
   * this only gives them their type.
   */
  private get styles(): Styles {
    return this as unknown as Styles
  }

  /**
   * Tells a fault and lets the caller skip the step, as a real canvas ignores such a call. A
   * missing argument fails as well, since undefined is not finite.
   */
  private check(name: string, args: (number | undefined)[]): boolean {
    const fine = args.every(Number.isFinite)
    if (!fine) this.canvas.fault(`${name}(${args.join(', ')})`)
    return fine
  }

  save(): void {
    const styles = {} as Record<string, unknown>
    for (const key of STYLES) styles[key] = this.styles[key]
    this.stack.push({ styles: styles as Styles, matrix: this.matrix, clip: this.clipped })
  }
  restore(): void {
    const saved = this.stack.pop()
    if (!saved) {
      this.canvas.fault('restore() without save()')
      return
    }
    Object.assign(this, saved.styles)
    this.matrix = saved.matrix
    this.clipped = saved.clip
  }

  setTransform(...m: Matrix): void {
    if (this.check('setTransform', m)) this.matrix = m
  }
  resetTransform(): void {
    this.matrix = [1, 0, 0, 1, 0, 0]
  }
  transform(...m: Matrix): void {
    if (!this.check('transform', m)) return
    const [a, b, c, d, e, f] = this.matrix
    // The newest transform acts on a point first: after `translate(10, 0)` and `scale(2, 2)`, x =
    // 3 lands on 16.
    this.matrix = [
      a * m[0] + c * m[1],
      b * m[0] + d * m[1],
      a * m[2] + c * m[3],
      b * m[2] + d * m[3],
      a * m[4] + c * m[5] + e,
      b * m[4] + d * m[5] + f,
    ]
  }
  translate(x: number, y: number): void {
    this.transform(1, 0, 0, 1, x, y)
  }
  scale(x: number, y: number): void {
    this.transform(x, 0, 0, y, 0, 0)
  }
  rotate(angle: number): void {
    const [sin, cos] = [Math.sin(angle), Math.cos(angle)]
    this.transform(cos, sin, -sin, cos, 0, 0)
  }

  private at(x: number, y: number): { x: number; y: number } {
    const [a, b, c, d, e, f] = this.matrix
    const density = this.canvas.density
    return { x: (a * x + c * y + e) / density, y: (b * x + d * y + f) / density }
  }
  private boxOf(x: number, y: number, w: number, h: number): Box {
    // All four corners are needed, since a turn or a negative size may make any of them the
    // outermost.
    const corners = [this.at(x, y), this.at(x + w, y), this.at(x, y + h), this.at(x + w, y + h)]
    return {
      left: Math.min(...corners.map(p => p.x)),
      top: Math.min(...corners.map(p => p.y)),
      right: Math.max(...corners.map(p => p.x)),
      bottom: Math.max(...corners.map(p => p.y)),
    }
  }

  beginPath(): void {
    this.path = NOWHERE
    this.boxy = true
  }
  private reach(x: number, y: number): void {
    const p = this.at(x, y)
    const { left, top, right, bottom } = this.path
    this.path = {
      left: Math.min(left, p.x),
      top: Math.min(top, p.y),
      right: Math.max(right, p.x),
      bottom: Math.max(bottom, p.y),
    }
    this.last = { x, y }
  }
  private trace(name: string, points: number[], boxy: boolean): void {
    // One bad number drops the whole call, and the path stays as it was.
    if (!this.check(name, points)) return
    if (!boxy) this.boxy = false
    for (let i = 0; i < points.length; i += 2) this.reach(points[i], points[i + 1])
  }
  moveTo(x: number, y: number): void {
    this.trace('moveTo', [x, y], true)
  }
  /**
   * A line that is neither level nor upright ends the path's standing as a box until the next
   * `beginPath`.
   */
  lineTo(x: number, y: number): void {
    this.trace('lineTo', [x, y], x === this.last.x || y === this.last.y)
  }
  arcTo(x1: number, y1: number, x2: number, y2: number, r: number): void {
    if (r < 0) throw new RangeError(`arcTo with the radius ${r}`)
    if (this.check('arcTo', [r])) this.trace('arcTo', [x1, y1, x2, y2], true)
  }
  quadraticCurveTo(...points: [number, number, number, number]): void {
    this.trace('quadraticCurveTo', points, false)
  }
  bezierCurveTo(...points: [number, number, number, number, number, number]): void {
    this.trace('bezierCurveTo', points, false)
  }
  arc(x: number, y: number, r: number, from: number, to: number): void {
    this.ellipse(x, y, r, r, 0, from, to)
  }
  ellipse(x: number, y: number, rx: number, ry: number, _turn: number, from: number, to: number): void {
    if (rx < 0 || ry < 0) throw new RangeError(`arc with the radius ${Math.min(rx, ry)}`)
    // The angles are only checked. Even a short arc reaches as far as its full ellipse.
    if (this.check('arc', [from, to])) this.trace('arc', [x - rx, y - ry, x + rx, y + ry], false)
  }
  rect(x: number, y: number, w: number, h: number): void {
    this.trace('rect', [x, y, x + w, y + h], true)
  }
  closePath(): void {}
  setLineDash(_dash: number[]): void {}
  clip(): void {
    // Can only narrow; `restore` or a resize widens it again. A path without points hides all that
    // follows.
    this.clipped = meet(this.clipped, this.path)
  }

  private paint(style: unknown): 'opaque' | 'sheer' {
    const paint = paintOf(style)
    if (!paint) this.canvas.fault(`the colour ${style}`)
    // A faulty colour counts as sheer, so it takes nothing out of sight.
    return paint === 'opaque' && this.styles.globalAlpha === 1 ? 'opaque' : 'sheer'
  }
  private cover(area: Box): void {
    const [, b, c] = this.matrix
    // `paint` comes first so that a bad colour is told even under a turned matrix. There the
    // bounding box is larger than the shape and would hide too much, so nothing is covered.
    if (this.paint(this.styles.fillStyle) === 'opaque' && b === 0 && c === 0) {
      this.canvas.cover(meet(area, this.clipped))
    }
  }
  fill(): void {
    if (this.boxy) this.cover(this.path)
    else this.paint(this.styles.fillStyle)
  }
  fillRect(x: number, y: number, w: number, h: number): void {
    if (this.check('fillRect', [x, y, w, h])) this.cover(this.boxOf(x, y, w, h))
  }
  clearRect(x: number, y: number, w: number, h: number): void {
    if (this.check('clearRect', [x, y, w, h])) this.canvas.cover(this.boxOf(x, y, w, h))
  }
  stroke(): void {
    this.paint(this.styles.strokeStyle)
  }
  strokeRect(x: number, y: number, w: number, h: number): void {
    if (this.check('strokeRect', [x, y, w, h])) this.stroke()
  }

  private gradient(name: string, numbers: number[]): Gradient {
    if (!numbers.every(Number.isFinite)) throw new TypeError(`${name}(${numbers.join(', ')})`)
    return new Gradient()
  }
  createLinearGradient(...line: number[]): Gradient {
    return this.gradient('createLinearGradient', line)
  }
  createRadialGradient(...circles: number[]): Gradient {
    return this.gradient('createRadialGradient', circles)
  }

  private get fontSize(): number {
    const size = /(\d+(?:\.\d+)?)px/.exec(this.styles.font)
    if (!size) this.canvas.fault(`the font ${this.styles.font}`)
    return size ? Number(size[1]) : 10
  }
  measureText(text: string): { width: number } {
    return { width: unitsOf(String(text)) * this.fontSize }
  }
  strokeText(text: string, x: number, y: number): void {
    // Notes no text, so words drawn with an outline and a fill are seen once.
    if (this.check(`strokeText "${text}"`, [x, y])) this.stroke()
  }
  fillText(text: string, x: number, y: number): void {
    if (!this.check(`fillText "${text}"`, [x, y])) return
    if (/\b(undefined|null|NaN|Infinity)\b|\[object/.test(text)) this.canvas.fault(`the text "${text}"`)
    // Called for its check alone; a text in a sheer colour is still seen.
    this.paint(this.styles.fillStyle)
    const { font, fillStyle, textAlign, textBaseline, globalAlpha } = this.styles
    const size = this.fontSize
    const width = unitsOf(text) * size
    const left =
      x - (textAlign === 'center' ? width / 2 : textAlign === 'right' || textAlign === 'end' ? width : 0)
    // The share of the size that lies above `y`. The alphabetic baseline falls to 0.85: at size 20
    // and y = 100 the box runs from 83 to 103.
    const above = { top: 0, hanging: 0, middle: 0.5, bottom: 1, ideographic: 1 }[textBaseline] ?? 0.85
    const box = this.boxOf(left, y - above * size, width, size)
    // The middle decides, as in `cover`, so a text that the clip cuts by less than half still
    // counts.
    if (!text.trim() || globalAlpha === 0 || !holds(this.clipped, middle(box))) return
    // Field by field: a spread costs a long random walk a tenth of its time.
    this.canvas.texts.push({
      left: box.left,
      top: box.top,
      right: box.right,
      bottom: box.bottom,
      text,
      size: Math.round((box.bottom - box.top) * 100) / 100,
      bold: /\b(bold|[6-9]00)\b/.test(font),
      color: fillStyle instanceof Gradient ? 'gradient' : String(fillStyle),
    })
  }

  drawImage(
    image: { path?: string; width: number; height: number; broken?: boolean },
    ...at: number[]
  ): void {
    if (image.broken) throw new Error(`drawImage of ${image.path}, which could not be loaded`)
    if (!this.check('drawImage', at)) return
    // With eight numbers the first four name a part of the source and are passed over. With two,
    // the image's own size is taken.
    const [x, y, w = image.width, h = image.height] = at.length === 8 ? at.slice(4) : at
    const box = this.boxOf(x, y, w, h)
    if (holds(this.clipped, middle(box))) this.canvas.pictures.push({ ...box, path: image.path ?? 'canvas' })
  }
}

export class TestCanvas {
  texts: SeenText[] = []
  pictures: SeenPicture[] = []
  readonly pen: Pen
  private size: { width: number; height: number }

  /** `logicalWidth` is the window's width for the canvas on the screen; a canvas off the screen has none. */
  constructor(
    width: number,
    height: number,
    readonly fault: (what: string) => void,
    private readonly logicalWidth?: number,
  ) {
    this.size = { width, height }
    this.pen = new Pen(this)
  }

  getContext(kind: string): CanvasRenderingContext2D {
    if (kind !== '2d') throw new Error(`getContext('${kind}')`)
    return this.pen as unknown as CanvasRenderingContext2D
  }

  get width(): number {
    return this.size.width
  }
  /**
   * Wipes the canvas and resets the pen even when the value is the same, as a real canvas does.
   */
  set width(width: number) {
    this.resize({ ...this.size, width })
  }
  get height(): number {
    return this.size.height
  }
  set height(height: number) {
    this.resize({ ...this.size, height })
  }
  private resize(size: { width: number; height: number }): void {
    this.size = size
    this.pen.reset()
    this.clear()
  }

  /** Canvas pixels for one logical pixel. */
  get density(): number {
    // A canvas 1170 wide for a window of 390 has the density 3.
    return this.logicalWidth ? this.size.width / this.logicalWidth : 1
  }

  clear(): void {
    // A new array, so that a list taken earlier keeps what it held.
    this.texts = []
    this.pictures = []
  }

  cover(area: Box): void {
    // A text from 100 to 160 outlives an area that ends at 120 but not one that reaches 130, if
    // its height is covered too.
    const open = (box: Box) => !holds(area, middle(box))
    this.texts = this.texts.filter(open)
    this.pictures = this.pictures.filter(open)
  }
}
