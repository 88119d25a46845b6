// Where the parts of a page stand: the fixed top and foot, the corner button, and the column between them.
import * as probnote from '../components/probnote'
import type { Save } from '../core/save'
import { THEME } from '../ui/colors'
import { HEAD_H } from '../ui/header'
import type { Rect } from '../ui/hit'
import { get } from '../ui/runtime'
import { button } from './controls'
import { type Block, type Blocks, type Box, inset, type Nothing, space, stack } from './layout'
import { DESIGN_W, GAP, INK, RADIUS } from './look'
import type { Pane } from './pane'
import { windowOf } from './stage'

/** The key of a probability notice; with what its builder needs, or a label where it is not one of chances. */
type Notice = probnote.NoticeKey | { key: probnote.NoticeKey; extra?: unknown; label?: string }

/** Its functions run after every refresh and every tap, never for a frame. They only read. */
export interface PageOptions {
  /** A screen without one has no header. */
  title?: string | ((save: Save) => string)
  /** Stays below the header. */
  top?(save: Save): Blocks
  /** The column. */
  blocks(save: Save): Blocks
  /** Stays at the foot. */
  bottom?(save: Save): Blocks
  /** Gives the screen its corner button. */
  notice?(save: Save): Notice | Nothing
  /** At the page's sides, and between its blocks. */
  margin?: number
  gap?: number
  /** The column lies on a panel of this colour. */
  panel?: string
}

const CORNER = { h: 48, size: 24, aside: 26 }

export interface Placed extends Rect {
  box: Box
}

/** The corner button. A screen that wants it elsewhere than in the corner places it among its own blocks. */
export function noticeButton(notice: Notice): Block {
  const {
    key,
    extra,
    label = '概率公示',
  }: Exclude<Notice, string> = typeof notice === 'string' ? { key: notice } : notice
  const look = {
    fill: THEME.goldLight,
    color: INK.onGold,
    size: CORNER.size,
    height: CORNER.h,
    radius: CORNER.h / 2,
  }
  const width = label.length * CORNER.size + 2 * CORNER.aside
  return button(label, () => probnote.open(get()!, key, get()!.save, extra), { ...look, width })
}

/** What stands still, each at its place, and the column in what they leave. */
export function layOutPage(options: PageOptions, pane: Pane, save: Save): Placed[] {
  const { margin = GAP.page, gap = GAP.apart } = options
  const screen = windowOf()
  const fixed: Placed[] = []
  const w = DESIGN_W - 2 * margin
  let top = options.title ? screen.top + HEAD_H : 0
  let lead = margin + (options.title ? 0 : screen.top)
  let bottom = screen.h
  let tail = margin + screen.h - screen.bottom

  const head = stack(options.top?.(save), gap)(w)
  if (head.h > 0) {
    fixed.push({ box: head, x: margin, y: top + lead, w, h: head.h })
    top += lead + head.h + gap - GAP.tight
    lead = GAP.tight // room for a badge or an outline
  }
  const standAtFoot = (box: Box, width: number, above: number) => {
    bottom -= tail + box.h
    fixed.push({ box, x: DESIGN_W - margin - width, y: bottom, w: width, h: box.h })
    bottom -= above
    tail = 0
  }
  const notice = options.notice?.(save)
  const corner = notice && noticeButton(notice)(DESIGN_W)
  if (corner) standAtFoot(corner, corner.w, GAP.page)
  const foot = stack(options.bottom?.(save))(w)
  if (foot.h > 0) standAtFoot(foot, w, GAP.near)

  const blocks = stack(options.blocks(save), gap)
  const view = { x: 0, y: top, w: DESIGN_W, h: bottom - top }
  if (options.panel) {
    const ground = { fill: options.panel, border: THEME.border, radius: RADIUS.card }
    const box: Box = { w, h: view.h - lead, draw: (pen, ...place) => pen.box(...place, ground) }
    fixed.push({ box, x: margin, y: top + lead, w, h: box.h })
    const inner = { x: margin, y: top + lead + GAP.near, w, h: box.h - 2 * GAP.near }
    pane.show(inset(blocks, 20, GAP.tight)(w), inner)
  } else {
    pane.show(stack([space(lead), inset(blocks, margin, 0), space(tail || GAP.near)], 0)(DESIGN_W), view)
  }
  return fixed
}
