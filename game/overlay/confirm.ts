// The game's own dialog: a title, a message, one to three buttons. It leaves through a button, or with its day.
import { THEME } from '../ui/colors'
import { inRect, type Rect } from '../ui/hit'
import { button, panel } from '../ui/kit'
import { opened } from '../ui/loop'
import type { Runtime } from '../ui/runtime'
import * as text from '../ui/text'

export interface ConfirmOptions {
  title?: string
  content?: string
  /** One full-width button only. */
  single?: boolean
  okText?: string
  cancelText?: string
  /** Adds a third, middle button. */
  midText?: string
  /** Outlasts the day, as one with a single button does: it neither spends nor sells. */
  stays?: boolean
  onOk?: () => void
  onCancel?: () => void
  onMid?: () => void
}

interface Choice {
  rect: Rect
  label: string
  bg?: string
  color?: string
  run?: () => void
}

interface Dialog {
  panel: Rect
  title: string[]
  content: string[]
  cancel?: Choice
  mid?: Choice
  ok: Choice
  stays?: boolean
}

const TITLE = { size: 16, bold: true, color: THEME.text, align: 'center' } as const
const CONTENT = { size: 15, color: THEME.textWeak, align: 'center' } as const
const TITLE_STEP = 22
const CONTENT_STEP = 21
const TOP = 30
const GAP = 14
const FOOT = 52
const BUTTON_H = 40

let dialog: Dialog | null = null

function buttons(options: ConfirmOptions, { x, y, w, h }: Rect): Pick<Dialog, 'cancel' | 'mid' | 'ok'> {
  const top = y + h - FOOT
  const at = (left: number, width: number): Rect => ({ x: x + left, y: top, w: width, h: BUTTON_H })
  const ok = { label: options.okText ?? (options.single ? '我知道了' : '确定'), run: options.onOk }
  if (options.single) return { ok: { ...ok, rect: at(20, w - 40) } }
  const cancel = {
    label: options.cancelText ?? '取消',
    run: options.onCancel,
    bg: THEME.divider,
    color: THEME.text,
  }
  if (!options.midText) {
    const width = (w - 52) / 2
    return { cancel: { ...cancel, rect: at(20, width) }, ok: { ...ok, rect: at(32 + width, width) } }
  }
  const width = (w - 56) / 3
  return {
    cancel: { ...cancel, rect: at(20, width) },
    mid: { label: options.midText, run: options.onMid, bg: '#B7791F', rect: at(28 + width, width) },
    ok: { ...ok, rect: at(36 + 2 * width, width) },
  }
}

/** Opens the dialog; one that is open goes, and its callbacks never run. */
export function show(G: Runtime, options: ConfirmOptions): void {
  const width = Math.min(G.screenW - 120, 240)
  const title = text.wrap(G.ctx, options.title ?? '提示', width, TITLE.size, true)
  const content = text.wrap(G.ctx, options.content ?? '', width, CONTENT.size)
  const w = width + 60
  const h = TOP + TITLE_STEP * title.length + GAP + CONTENT_STEP * content.length + GAP + FOOT
  const box = { x: (G.screenW - w) / 2, y: (G.screenH - h) / 2, w, h }
  dialog = { panel: box, title, content, stays: options.single || options.stays, ...buttons(options, box) }
  opened()
}

function drawChoice(ctx: CanvasRenderingContext2D, choice: Choice | undefined): void {
  if (!choice) return
  const { x, y, w, h } = choice.rect
  button(ctx, x, y, w, h, choice.label, { bg: choice.bg, color: choice.color })
}

export function render(ctx: CanvasRenderingContext2D, G: Runtime): void {
  if (!dialog) return
  const { x, y, w, h } = dialog.panel
  ctx.fillStyle = THEME.mask
  ctx.fillRect(0, 0, G.screenW, G.screenH)
  panel(ctx, x, y, w, h, { r: 12 })
  const middle = x + w / 2
  dialog.title.forEach((line, i) => {
    text.draw(ctx, line, middle, y + TOP + i * TITLE_STEP, TITLE)
  })
  const contentTop = y + TOP + TITLE_STEP * dialog.title.length + GAP
  dialog.content.forEach((line, i) => {
    text.draw(ctx, line, middle, contentTop + i * CONTENT_STEP, CONTENT)
  })
  drawChoice(ctx, dialog.cancel)
  drawChoice(ctx, dialog.mid)
  drawChoice(ctx, dialog.ok)
}

/** True while a dialog is open: it takes every tap. */
export function handleTouch(x: number, y: number): boolean {
  if (!dialog) return false
  const { ok, mid, cancel } = dialog
  const chosen = [ok, mid, cancel].find(choice => inRect(x, y, choice?.rect))
  if (chosen) {
    // Closed first, so that the callback may open the next dialog.
    dialog = null
    chosen.run?.()
  }
  return true
}

export function rects(): { cancel?: Rect; mid?: Rect; ok: Rect } | undefined {
  if (!dialog) return undefined
  const { cancel, mid, ok } = dialog
  return { cancel: cancel?.rect, ...(mid ? { mid: mid.rect } : {}), ok: ok.rect }
}

export function isShowing(): boolean {
  return dialog !== null
}

/** Closes without an answer. */
export function hide(): void {
  dialog = null
}

/** The day has turned. Not even `onCancel` runs: a no may go on to spend, as on the way to a breakthrough. */
export function lapse(): void {
  if (!dialog?.stays) hide()
}
