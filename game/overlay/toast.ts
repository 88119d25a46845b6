// A short message in the middle of the screen; gone after a time, or at the next tap, which does nothing else.
import type { Rect } from '../ui/hit'
import { panel } from '../ui/kit'
import type { Runtime } from '../ui/runtime'
import * as text from '../ui/text'

export interface ToastOptions {
  title?: string
  /** Milliseconds. */
  duration?: number
  /** A short text above the message. */
  icon?: string
  /** Top of the box as a part of the screen's height. */
  y?: number
  /** Stays until hidden. */
  persist?: boolean
}

interface Toast {
  box: Rect
  lines: string[]
  icon?: string
  persist: boolean
  end: number
}

const DURATION = 1500
const LINE_STEP = 21
const MESSAGE = { size: 15, color: '#FFFFFF', align: 'center' } as const
const ICON = { ...MESSAGE, size: 18 }
const BOX = { r: 12, fill: 'rgba(0,0,0,0.78)', border: false } as const

let toast: Toast | null = null

export function show(G: Runtime, options: ToastOptions): void {
  if (!options.title) return
  const width = Math.min(G.screenW - 80, 260)
  const lines = text.wrap(G.ctx, options.title, width, MESSAGE.size)
  const w = width + 36
  const h = LINE_STEP * lines.length + (options.icon ? 60 : 34)
  // A long message moves up as far as it must to be read to its end.
  const y = Math.min(G.screenH * (options.y ?? 0.42), G.screenH - G.safeBottom - h)
  toast = {
    box: { x: (G.screenW - w) / 2, y, w, h },
    lines,
    icon: options.icon,
    persist: !!options.persist,
    end: Date.now() + (options.duration || DURATION),
  }
}

/** Whether a message still shows whose time is over. */
export function isOver(): boolean {
  return toast !== null && !toast.persist && Date.now() > toast.end
}

export function render(ctx: CanvasRenderingContext2D, G: Runtime): void {
  if (isOver()) hide()
  if (!toast) return
  const { x, y, w, h } = toast.box
  panel(ctx, x, y, w, h, BOX)
  const middle = G.screenW / 2
  let baseline = y + 26
  if (toast.icon) {
    text.draw(ctx, toast.icon, middle, baseline, ICON)
    baseline += 26
  }
  for (const line of toast.lines) {
    text.draw(ctx, line, middle, baseline, MESSAGE)
    baseline += LINE_STEP
  }
}

export function isShowing(): boolean {
  return toast !== null
}

export function hide(): void {
  toast = null
}
