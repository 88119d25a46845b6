// The display in design units, and the screen that stands on it: what actions and sheets need of the frame.
import { get, type Runtime } from '../ui/runtime'
import { DESIGN_W } from './look'

/** Lies over a screen. While it shows, it takes every tap and every scroll; points are display pixels. */
export interface Layer {
  isShowing(): boolean
  handleTouch(x: number, y: number): unknown
  render(ctx: CanvasRenderingContext2D, G: Runtime): void
  scrollBy?(dy: number): unknown
  hide(): void
  /** The day has turned: a question of the old day is taken back, unanswered. */
  lapse?(): void
}

/** `top` and `bottom` bound what the system leaves uncovered; `unit` is one design unit in display pixels. */
export function windowOf(): { unit: number; h: number; top: number; bottom: number } {
  const { screenW, screenH, safeTop, safeBottom } = get()!
  const unit = screenW / DESIGN_W
  return { unit, h: screenH / unit, top: safeTop / unit, bottom: (screenH - safeBottom) / unit }
}

/** One stay on a screen, from entering it to leaving it. */
export interface Visit {
  refresh(): void
  redraw(): void
  scrollToTop(): void
  bringIntoView(): void
  closeLayers(): void
}

export const stage: { visit?: Visit } = {}
