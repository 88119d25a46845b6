// A window onto a box that may be higher than it: a screen's column, a sheet's body.
import { THEME } from '../ui/colors'
import { clampOffset, type Rect } from '../ui/hit'
import type { Box } from './layout'
import { GAP } from './look'
import type { Pen } from './pen'

const THUMB = { w: 5, least: 48, style: { fill: 'rgba(44,62,80,0.16)', radius: 3 } }

export class Pane {
  scroll = 0
  view: Rect = { x: 0, y: 0, w: 0, h: 0 }
  private box?: Box

  /** The offset stays, as far as the new content allows. */
  show(box: Box, view: Rect): void {
    this.box = box
    this.view = view
    this.scrollBy(0)
  }

  /** Shows nothing, and keeps its offset for what comes next. */
  clear(): void {
    this.box = undefined
  }

  scrollBy(distance: number): void {
    this.scroll = clampOffset(this.scroll + distance, this.box?.h ?? 0, this.view.h)
  }

  /** Scrolls no further than it takes to show the focused block. */
  showFocus(): void {
    const focus = this.box?.focus
    if (!focus) return
    const least = focus.y + focus.h + GAP.page - this.view.h
    this.scrollBy(Math.min(Math.max(this.scroll, least), focus.y - GAP.page) - this.scroll)
  }

  draw(pen: Pen): void {
    const { box, view, scroll } = this
    if (!box) return
    pen.within(view, () => box.draw(pen, view.x, view.y - scroll, view.w, box.h))
    if (box.h <= view.h + GAP.page) return
    const hidden = box.h - view.h
    if (scroll > GAP.tight) pen.rule(view.x, view.y, view.w, THEME.border)
    if (scroll < hidden - GAP.near) pen.rule(view.x, view.y + view.h, view.w, THEME.border)
    // That there is more to read, and how much.
    const track = view.h - 2 * GAP.tight
    const h = Math.max(THUMB.least, (track * view.h) / box.h)
    const y = view.y + GAP.tight + ((track - h) * scroll) / hidden
    pen.box(view.x + view.w - THUMB.w - 4, y, THUMB.w, h, THUMB.style)
  }
}
