// A sheet over the page: a title, a body of blocks that scrolls, buttons that stay.
import type { Save } from '../core/save'
import { THEME } from '../ui/colors'
import type { Rect } from '../ui/hit'
import { opened } from '../ui/loop'
import { get, type Runtime } from '../ui/runtime'
import { type Blocks, type Box, columns, inset, stack } from './layout'
import { DESIGN_W, GAP } from './look'
import { Pane } from './pane'
import { Pen } from './pen'
import { type Layer, stage, windowOf } from './stage'
import { note, text } from './texts'
import type { Text } from './typeset'

export interface Sheet {
  title: Text
  subtitle?: Text
  /** Stays below the title. */
  top?: Blocks
  body: Blocks
  /** One or two; they close the sheet only by calling `closeSheet`. */
  buttons: Blocks
  /** Which taps that hit no target close it: those beside the sheet, or all. Without it, none. */
  closesOn?: 'outside' | 'any'
  /** A question, which a new day takes back. Any other sheet stays, and is made anew. */
  lapses?: boolean
  width?: number
  /** For a sheet of several pages, which must not jump with each; without it, as high as its content. */
  height?: number
}

const WIDTH = 670
/** Of the screen's height. */
const MOST = 0.8
const PAPER = { fill: THEME.bg, radius: 24 }

type Make = (save: Save) => Sheet | null

interface Open {
  make: Make
  pane: Pane
  laid?: { rect: Rect; head: Box; foot: Box; sheet: Sheet }
}

const layers: SheetLayer[] = []

/** Holds one sheet at a time. A sheet with a place of its own among a screen's `layers` has its own. */
export class SheetLayer implements Layer {
  private current: Open | null = null
  private readonly pen = new Pen()

  constructor() {
    layers.push(this)
  }

  /** `make` runs again whenever the screen is laid out; when it answers null the sheet closes. */
  open = (make: Make): void => {
    this.current = { make, pane: new Pane() }
    this.pen.forget()
    stage.visit?.redraw()
    opened()
  }

  hide = (): void => {
    this.current = null
  }

  lapse = (): void => {
    if (this.current?.laid?.sheet.lapses) this.hide()
  }

  isShowing = () => this.current !== null
  handleTouch = (x: number, y: number) => this.pen.at(x, y)?.()
  scrollBy = (dy: number) => this.current?.pane.scrollBy(dy / windowOf().unit)
  scrollToTop = () => this.current?.pane.scrollBy(-Infinity)

  render = (ctx: CanvasRenderingContext2D, G: Runtime): void => {
    if (this.current) this.pen.paint(ctx, G, this.draw)
  }

  layOut(): void {
    this.pen.forget()
    const sheet = this.current?.make(get()!.save)
    if (this.current && sheet) place(sheet, this.current)
    else this.hide()
  }

  private readonly draw = (pen: Pen): void => {
    if (!this.current?.laid) return
    const { rect, head, foot, sheet } = this.current.laid
    const { closesOn } = sheet
    const { x, y, w, h } = rect
    pen.fill(0, 0, DESIGN_W, pen.bottom, THEME.mask)
    if (closesOn) pen.tap(0, 0, DESIGN_W, pen.bottom, this.hide)
    pen.box(x, y, w, h, PAPER)
    if (closesOn === 'outside') pen.tap(x, y, w, h, () => {})
    this.current.pane.draw(pen)
    head.draw(pen, x, y, w, head.h)
    foot.draw(pen, x, y + h - foot.h, w, foot.h)
  }
}

function place(sheet: Sheet, open: Open): void {
  const { width: w = WIDTH, subtitle } = sheet
  const titles = [
    text(sheet.title, { size: 30, bold: true, align: 'center', fit: true }),
    subtitle && note(subtitle, { align: 'center' }),
  ]
  const head = inset(stack([stack(titles, 2), sheet.top]), GAP.page, GAP.apart)(w)
  const body = inset(stack(sheet.body), GAP.page, GAP.tight)(w)
  const foot = inset(columns(sheet.buttons), GAP.page, GAP.apart)(w)
  const screen = windowOf()
  const h = Math.min(sheet.height ?? head.h + body.h + foot.h, screen.h * MOST)
  const rect = { x: (DESIGN_W - w) / 2, y: (screen.top + screen.bottom - h) / 2, w, h }
  open.pane.show(body, { x: rect.x, y: rect.y + head.h, w, h: h - head.h - foot.h })
  open.laid = { rect, head, foot, sheet }
}

export function layOutSheets(): void {
  for (const layer of layers) layer.layOut()
}

/** The sheet that every screen has. */
export const SHEET = new SheetLayer()
export const { open: openSheet, hide: closeSheet } = SHEET
