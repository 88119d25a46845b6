// A sheet over the page: a title, a body of blocks that scrolls, buttons that stay. One is open at a time.
import type { Save } from '../core/save'
import { THEME } from '../ui/colors'
import type { Rect } from '../ui/hit'
import { get } from '../ui/runtime'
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
  width?: number
}

const WIDTH = 670
/** Of the screen's height. */
const MOST = 0.8
const PAPER = { fill: THEME.bg, radius: 24 }

interface Open {
  make: (save: Save) => Sheet | null
  pane: Pane
  laid?: { rect: Rect; head: Box; foot: Box; closesOn: Sheet['closesOn'] }
}

let open: Open | null = null
const pen = new Pen()

/** `make` runs again whenever the screen is laid out; when it answers null the sheet closes. */
export function openSheet(make: Open['make']): void {
  open = { make, pane: new Pane() }
  pen.forget()
  stage.visit?.redraw()
}

export function closeSheet(): void {
  open = null
}

export function layOutSheet(): void {
  pen.forget()
  const sheet = open?.make(get()!.save)
  if (!open || !sheet) {
    closeSheet()
    return
  }
  const { width: w = WIDTH, subtitle } = sheet
  const titles = [
    text(sheet.title, { size: 30, bold: true, align: 'center', fit: true }),
    subtitle && note(subtitle, { align: 'center' }),
  ]
  const head = inset(stack([stack(titles, 2), sheet.top]), GAP.page, GAP.apart)(w)
  const body = inset(stack(sheet.body), GAP.page, GAP.tight)(w)
  const foot = inset(columns(sheet.buttons), GAP.page, GAP.apart)(w)
  const screen = windowOf()
  const h = Math.min(head.h + body.h + foot.h, screen.h * MOST)
  const rect = { x: (DESIGN_W - w) / 2, y: (screen.top + screen.bottom - h) / 2, w, h }
  open.pane.show(body, { x: rect.x, y: rect.y + head.h, w, h: h - head.h - foot.h })
  open.laid = { rect, head, foot, closesOn: sheet.closesOn }
}

function draw(): void {
  if (!open?.laid) return
  const { rect, head, foot, closesOn } = open.laid
  const { x, y, w, h } = rect
  pen.fill(0, 0, DESIGN_W, pen.bottom, THEME.mask)
  if (closesOn) pen.tap(0, 0, DESIGN_W, pen.bottom, closeSheet)
  pen.box(x, y, w, h, PAPER)
  if (closesOn === 'outside') pen.tap(x, y, w, h, () => {})
  open.pane.draw(pen)
  head.draw(pen, x, y, w, head.h)
  foot.draw(pen, x, y + h - foot.h, w, foot.h)
}

export const SHEET: Layer = {
  isShowing: () => open !== null,
  handleTouch: (x, y) => pen.at(x, y)?.(),
  render(ctx, G) {
    if (open) pen.paint(ctx, G, draw)
  },
  scrollBy: dy => open?.pane.scrollBy(dy / windowOf().unit),
  hide: closeSheet,
}
