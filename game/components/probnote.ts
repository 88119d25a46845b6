// 概率公示: the card that tells a screen's chances and rules, made by core/probnote from the live numbers.
import type * as Notices from '../core/probnote'
import type { Cell, Notice } from '../core/probnote'
import type { Save } from '../core/save'
import { isLight, THEME } from '../ui/colors'
import { clampOffset, inRect, type Rect } from '../ui/hit'
import { button, endScrollView, panel, scrollView } from '../ui/kit'
import { opened } from '../ui/loop'
import type { Runtime } from '../ui/runtime'
import * as text from '../ui/text'

export type { NoticeKey } from '../core/probnote'

/**
 * Gives the late `require` in `open` its type. The imports from this module are types only and
 * load nothing by themselves.
 */
declare function require(path: '../core/probnote'): typeof Notices

/** Distance of the content from the edges of its view. */
const INSET = 16
/**
 * These steps are used both to measure and to draw. A change in how a row or section is drawn must
 * reach `contentHeight` too, or the scroll range no longer fits.
 */
const ROW_H = 26
const NAME_H = 24
const SECTION_GAP = 10
const NOTE_STEP = 17
const NOTE_SIZE = 11
const CELL_SIZE = 12

const TITLE = { size: 16, bold: true, color: THEME.text, align: 'center' } as const
const NAME = { size: 13, bold: true, color: THEME.gold } as const
const NOTE = { size: NOTE_SIZE, color: THEME.textWeak } as const
/** Under the colour of 神, which drowns on paper. */
const NIGHT = { r: 4, fill: THEME.text, border: false } as const

/**
 * Worked out once in `open` and kept until the panel closes, so a change of screen size shows only
 * after the next opening.
 */
interface Panel {
  key: string
  content: Notice
  box: Rect
  view: Rect
  close: Rect
  scroll: number
  contentH: number
}

let open_: Panel | null = null

/**
 * Measuring and drawing both wrap through here, with the same width, so that they arrive at the
 * same number of lines.
 */
const noteLines = (ctx: CanvasRenderingContext2D, note: string, width: number) =>
  text.wrap(ctx, `· ${note}`, width, NOTE_SIZE)

/**
 * `width` is the inner width, without the insets. The header row counts even when it is empty. One
 * section of 3 rows and two notes of one line each: 24 + 26 × 4 + 10 = 138, and 10 + 138 + 44 + 10
 * = 202. `drawPanel` starts 8 below the top, so 12 units stay free at the end.
 */
export function contentHeight(ctx: CanvasRenderingContext2D, content: Notice, width: number): number {
  const sections = content.sections.reduce(
    (sum, section) => sum + NAME_H + ROW_H * (1 + section.rows.length) + SECTION_GAP,
    0,
  )
  const lines = content.notes.reduce((sum, note) => sum + noteLines(ctx, note, width).length, 0)
  return 10 + sections + (content.notes.length > 0 ? 10 + NOTE_STEP * lines : 0) + 10
}

/** False, changing nothing, when there is no notice under the key. */
export function open(G: Runtime, key: string, save: Save, extra?: unknown): boolean {
  // The notices know every rule of the game: they load when the first is opened.
  const content = require('../core/probnote').build(key, save, extra)
  if (!content) return false
  // On a screen of 390 × 844 the box is 366 × 520 at 12,162. The view takes 424 of its height: 40
  // above are for the title and 56 below for the button.
  const w = Math.min(G.screenW - 24, 430)
  const h = Math.min(G.screenH - 170, 520)
  const x = (G.screenW - w) / 2
  const y = (G.screenH - h) / 2
  open_ = {
    key,
    content,
    box: { x, y, w, h },
    view: { x: x + 8, y: y + 40, w: w - 16, h: h - 96 },
    close: { x: x + w - 74, y: y + h - 46, w: 58, h: 34 },
    scroll: 0,
    contentH: contentHeight(G.ctx, content, w - 16 - 2 * INSET),
  }
  opened()
  return true
}

function drawCells(ctx: CanvasRenderingContext2D, cells: Cell[], x: number, y: number, column: number): void {
  cells.forEach((cell, i) => {
    // An empty cell is skipped but keeps its column, because the position comes from the index.
    if (!cell?.text) return
    const color = cell.color || THEME.text
    const middle = x + (i + 0.5) * column
    // Light text gets a dark plate, 10 wider than the words, painted before them.
    if (isLight(color)) {
      const w = text.measure(ctx, cell.text, CELL_SIZE) + 10
      panel(ctx, middle - w / 2, y + 4, w, 19, NIGHT)
    }
    text.draw(ctx, cell.text, middle, y + 18, { size: CELL_SIZE, color, align: 'center' })
  })
}

/** Draws a notice into a view whose clip stands; `scroll` moves it up. */
export function drawPanel(
  ctx: CanvasRenderingContext2D,
  rect: Rect & { scroll?: number },
  content: Notice,
): void {
  const left = rect.x + INSET
  const width = rect.w - 2 * INSET
  let y = rect.y + 8 - (rect.scroll ?? 0)
  for (const { name, head, rows } of content.sections) {
    // The widest row or the header decides the columns, so a header of 2 over rows of 3 gives 3.
    // The floor of 1 keeps the division below from meeting zero.
    const columns = rows.reduce((most, row) => Math.max(most, row.cells.length), Math.max(1, head.length))
    if (name) text.draw(ctx, name, left, y + 16, NAME)
    y += NAME_H
    drawCells(ctx, head, left, y, width / columns)
    y += ROW_H
    for (const row of rows) {
      // The tint has to come before the cells, or it would cover their text.
      if (row.hl) {
        ctx.fillStyle = '#FFF6E0'
        ctx.fillRect(left - 4, y, width + 8, ROW_H)
      }
      drawCells(ctx, row.cells, left, y, width / columns)
      y += ROW_H
    }
    y += SECTION_GAP
  }
  if (content.notes.length > 0) y += 10
  for (const note of content.notes) {
    for (const line of noteLines(ctx, note, width)) {
      text.draw(ctx, line, left, y + 12, NOTE)
      y += NOTE_STEP
    }
  }
}

export function render(ctx: CanvasRenderingContext2D, G: Runtime): void {
  if (!open_) return
  const { box, view, close, content, scroll } = open_
  ctx.fillStyle = THEME.mask
  ctx.fillRect(0, 0, G.screenW, G.screenH)
  panel(ctx, box.x, box.y, box.w, box.h, { r: 12 })
  text.draw(ctx, content.title || '概率公示', box.x + box.w / 2, box.y + 28, TITLE)
  // The clip holds scrolled content inside the view. It must end before the close button is drawn,
  // since that lies below the view.
  scrollView(ctx, view)
  drawPanel(ctx, { ...view, scroll }, content)
  endScrollView(ctx)
  button(ctx, close.x, close.y, close.w, close.h, '关闭', { size: 14, bg: THEME.divider, color: THEME.text })
}

/** True while the panel is open: it takes every tap. */
export function handleTouch(x: number, y: number): boolean {
  if (!open_) return false
  // Only the button closes the panel. The closing tap still returns true, so it isn't passed on to
  // what lies beneath.
  if (inRect(x, y, open_.close)) open_ = null
  return true
}

export function scrollBy(dy: number): void {
  // A positive `dy` moves the content up. The clamp uses the height measured at opening.
  if (open_) open_.scroll = clampOffset(open_.scroll + dy, open_.contentH, open_.view.h)
}

export function isShowing(): boolean {
  return open_ !== null
}

export function currentKey(): string {
  return open_?.key ?? ''
}

/**
 * The scroll offset goes with the panel: the next `open` starts at the top.
 */
export function hide(): void {
  open_ = null
}
