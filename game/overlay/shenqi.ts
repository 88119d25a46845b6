// The layer of the heavenly artifacts (神器): a notice with one button, or a list of which the player picks one row.
// Other screens use the list as the game's single-choice picker. All lengths are logical pixels.
import { clamp } from '../core/numbers'
import type { ShenQi } from '../core/tianShenQi'
import { THEME } from '../ui/colors'
import { clampOffset, inRect, type Rect } from '../ui/hit'
import { button, endScrollView, panel, scrollView } from '../ui/kit'
import { opened } from '../ui/loop'
import type { Runtime } from '../ui/runtime'
import * as text from '../ui/text'

type Ctx = CanvasRenderingContext2D

interface NoticeOptions {
  title?: string
  subtitle?: string
  /** Each wraps to the panel. In a picker they are hints below the list. */
  lines?: readonly string[]
  /** Runs after the button has closed the layer. */
  onClose?(): void
}

interface PickOption<Code> {
  code: Code
  name: string
  effect?: string
}

interface PickOptions<Code> extends NoticeOptions {
  options: readonly PickOption<Code>[]
  /** Runs after the picker has closed, so it may open a dialog, or the picker again. */
  onPick?(code: Code): void
  /** Outlasts the day, as a notice does: it offers what is already won. */
  stays?: boolean
}

interface Row {
  name: string
  effLines: string[]
  /** While the list is not scrolled. */
  rect: Rect
  pick(): void
}

interface List {
  rows: Row[]
  nameSize: number
  /** The rows are seen, and tapped, only in here. */
  view: Rect
  height: number
  scroll: number
}

interface State {
  title: string
  subtitle: string
  lines: string[][]
  linesTop: number
  rect: Rect
  btn: Rect
  /** Only a picker has one. */
  list?: List
  stays?: boolean
  onClose?(): void
}

const PAD = 16
const HEAD_H = 66
const FOOT_H = 62
/** Above and below the body. */
const AIR = 8
const LINE_SIZE = 13
const LINE_LH = 20
const LINE_GAP = 6
const PICK_ROW_H = 44
const PICK_ROW_GAP = 6
const PICK_EFF_SIZE = 12
const PICK_EFF_LH = 15
const PICK_SEL_SIZE = 13
const ROW_PAD = 14
const SELECT = '选择 ›'

const TITLE = { size: 17, bold: true, align: 'center' } as const
const SUBTITLE = { size: 13, bold: false, color: THEME.gold, align: 'center' } as const
const NAME_SIZE = 15
const NAME_LEAST = 11
const EFFECT = { size: PICK_EFF_SIZE, color: THEME.textWeak }
const SELECT_LOOK = { size: PICK_SEL_SIZE, bold: true, color: THEME.gold, align: 'right' } as const
const THUMB = { r: 2, fill: 'rgba(44,62,80,0.2)', border: false } as const

let current: State | undefined

// Laying out

const widthOn = (G: Runtime) => Math.min(G.screenW - 32, 430)
const heightOf = (lines: string[][]) => lines.reduce((h, pieces) => h + pieces.length * LINE_LH + LINE_GAP, 0)

function wrapped(G: Runtime, lines: readonly string[] = []): string[][] {
  return lines.map(line => text.wrap(G.ctx, line, widthOn(G) - 2 * PAD, LINE_SIZE))
}

/** The panel around a body, in the middle of the safe area and never higher than that allows. */
function frame(G: Runtime, bodyH: number): Pick<State, 'rect' | 'btn'> {
  const room = G.screenH - G.safeTop - G.safeBottom
  const w = widthOn(G)
  const h = Math.min(room - 48, HEAD_H + AIR + bodyH + AIR + FOOT_H)
  const rect = { x: (G.screenW - w) / 2, y: G.safeTop + (room - h) / 2, w, h }
  const btnW = Math.min(180, w - 2 * PAD)
  return { rect, btn: { x: (G.screenW - btnW) / 2, y: rect.y + h - FOOT_H + 10, w: btnW, h: 40 } }
}

/** False without lines; then whatever is open stays. */
export function open(G: Runtime, options: NoticeOptions): boolean {
  const { title = '天降神器', subtitle = '', onClose } = options
  const lines = wrapped(G, options.lines)
  if (lines.length === 0) return false
  const { rect, btn } = frame(G, heightOf(lines))
  current = { title, subtitle, lines, linesTop: rect.y + HEAD_H + AIR, rect, btn, stays: true, onClose }
  opened()
  return true
}

/** The names of a list get smaller together before one is cut: its end may tell the quality and the count. */
function sizeOfNames(ctx: Ctx, options: readonly { name: string }[], width: number): number {
  const widest = Math.max(...options.map(({ name }) => text.measure(ctx, name, NAME_SIZE, true)))
  return clamp(Math.floor((NAME_SIZE * width) / widest), NAME_LEAST, NAME_SIZE)
}

/**
 * False without options; then whatever is open stays. Only a screen that lists this module among its `layers` shows the
 * picker; opened on another it would wait, and lie over the main screen. `pickFrom` of `screen` works on all.
 */
export function openPick<Code>(G: Runtime, pick: PickOptions<Code>): boolean {
  const { title = '天降神器 · 自选', subtitle = '', options, stays, onClose } = pick
  if (options.length === 0) return false
  const w = widthOn(G) - 2 * PAD
  // As far from the label as the label is from the edge.
  const wordsW = w - 3 * ROW_PAD - Math.ceil(text.measure(G.ctx, SELECT, PICK_SEL_SIZE, true))
  const effects = options.map(({ effect }) => text.wrap(G.ctx, effect ?? '', wordsW, PICK_EFF_SIZE))
  const heights = effects.map(pieces => PICK_ROW_H + (pieces.length - 1) * PICK_EFF_LH)
  const height = heights.reduce((sum, h) => sum + h + PICK_ROW_GAP, -PICK_ROW_GAP)
  const lines = wrapped(G, pick.lines)
  const hintH = lines.length > 0 ? heightOf(lines) + 4 : 0

  const { rect, btn } = frame(G, height + hintH)
  const left = rect.h - HEAD_H - FOOT_H - hintH - 2 * AIR
  const view = {
    x: rect.x + PAD,
    y: rect.y + HEAD_H + AIR,
    w,
    h: Math.min(height, Math.max(left, PICK_ROW_H)),
  }
  const nameSize = sizeOfNames(G.ctx, options, wordsW)
  let top = view.y
  const rows = options.map(({ code, name }, i): Row => {
    const place = { x: view.x, y: top, w, h: heights[i] }
    top += place.h + PICK_ROW_GAP
    return {
      name: text.ellipsis(G.ctx, name, wordsW, nameSize, true),
      effLines: effects[i],
      rect: place,
      pick: () => pick.onPick?.(code),
    }
  })
  const list = { rows, nameSize, view, height, scroll: 0 }
  current = { title, subtitle, lines, linesTop: view.y + view.h + AIR, rect, btn, list, stays, onClose }
  opened()
  return true
}

// Drawing

/** A heading that is too long for the panel gets smaller. */
function drawHeading(
  ctx: Ctx,
  words: string,
  rect: Rect,
  y: number,
  look: typeof TITLE | typeof SUBTITLE,
): void {
  const fit = Math.min(1, (rect.w - PAD) / text.measure(ctx, words, look.size, look.bold))
  text.draw(ctx, words, rect.x + rect.w / 2, rect.y + y, { ...look, size: Math.floor(look.size * fit) })
}

function drawRow(ctx: Ctx, { name, effLines, rect: { x, w, h } }: Row, y: number, nameSize: number): void {
  panel(ctx, x + 0.5, y + 0.5, w - 1, h - 1, { r: 8, fill: THEME.rowAlt })
  text.draw(ctx, name, x + ROW_PAD, y + 19, { size: nameSize, bold: true })
  effLines.forEach((line, i) => {
    text.draw(ctx, line, x + ROW_PAD, y + 36 + i * PICK_EFF_LH, EFFECT)
  })
  text.draw(ctx, SELECT, x + w - ROW_PAD, y + h / 2 + 5, SELECT_LOOK)
}

function drawList(ctx: Ctx, { rows, nameSize, view, height, scroll }: List): void {
  scrollView(ctx, view)
  for (const row of rows) {
    const y = row.rect.y - scroll
    if (y + row.rect.h > view.y && y < view.y + view.h) drawRow(ctx, row, y, nameSize)
  }
  endScrollView(ctx)
  if (height <= view.h) return
  // That there is more to choose from, and how much.
  const h = Math.max(24, (view.h * view.h) / height)
  panel(ctx, view.x + view.w + 6, view.y + ((view.h - h) * scroll) / (height - view.h), 3, h, THUMB)
}

export function render(ctx: Ctx, G: Runtime): void {
  if (!current) return
  const { title, subtitle, lines, rect, btn, list } = current
  ctx.fillStyle = THEME.mask
  ctx.fillRect(0, 0, G.screenW, G.screenH)
  panel(ctx, rect.x, rect.y, rect.w, rect.h, { r: 12 })
  drawHeading(ctx, title, rect, 30, TITLE)
  if (subtitle) drawHeading(ctx, subtitle, rect, 52, SUBTITLE)
  if (list) drawList(ctx, list)
  let top = current.linesTop
  for (const pieces of lines) {
    for (const piece of pieces) {
      text.draw(ctx, piece, rect.x + PAD, top + 15, { size: LINE_SIZE })
      top += LINE_LH
    }
    top += LINE_GAP
  }
  button(ctx, btn.x, btn.y, btn.w, btn.h, list ? '暂不选择' : '我知道了')
}

// Taps

function rowAt(list: List | undefined, x: number, y: number): Row | undefined {
  return list && inRect(x, y, list.view)
    ? list.rows.find(row => inRect(x, y + list.scroll, row.rect))
    : undefined
}

/** True while it is open: it takes every tap, and only a row or the button answers. */
export function handleTouch(x: number, y: number): boolean {
  if (!current) return false
  const row = rowAt(current.list, x, y)
  if (row) {
    hide()
    row.pick()
  } else if (inRect(x, y, current.btn)) {
    close()
  }
  return true
}

/** True where a list is longer than its window and has taken the step. */
export function scrollBy(dy: number): boolean {
  const list = current?.list
  if (!list || !dy || list.height <= list.view.h) return false
  list.scroll = clampOffset(list.scroll + dy, list.height, list.view.h)
  return true
}

/** As the button does. */
export function close(): void {
  const closed = current
  hide()
  closed?.onClose?.()
}

/** Closes without an answer. */
export function hide(): void {
  current = undefined
}

/** The day has turned. */
export function lapse(): void {
  if (!current?.stays) hide()
}

export function isShowing(): boolean {
  return current !== undefined
}

export function state(): State | undefined {
  return current
}

// What the artifacts say

export function linesFor(entry: ShenQi | null): string[] {
  if (!entry) return []
  return [
    `效果：${entry.effect}`,
    `一次性恩赐 —— 下次「${entry.op}」时生效，随即消失；当天未使用则次日作废。`,
    ...(entry.quality ? ['品质必定 +1，可与灵宠「好运」叠加，上限仙品。'] : []),
  ]
}

export function slotLines(xian: boolean): string[] {
  return [
    xian
      ? '仙界按境界固定攒槽：真仙起逐境递增（真仙 +20 / 金仙 +40 / 太乙 +60 / 大罗 +80 / 道祖 +100）。'
      : '每日首次上线判定时攒槽（按境界，10% 概率改为 +100）；攒够 100% 即可自选一件神器。',
    '槽可超过 100%：累计越高可连选多件。槽未使用不清零、跨天持久。',
  ]
}

export function pickHint(): string[] {
  return [
    '在上方选择一件神器（每次消耗 100% 神器槽，剩余足够可继续自选）。',
    '「暂不选择」将保留神器槽，下次上线或点击左侧图标仍可自选。',
  ]
}
