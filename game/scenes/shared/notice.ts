// 更新公告: what this version brings, and behind two arrows what the earlier ones brought. Usable as a `Layer`.
import { HISTORY, ITEMS, rewardStone, VERSION, WELFARE_PREFIX, welfareLine } from '../../core/notice'
import type { Save } from '../../core/save'
import { num } from '../../core/unit'
import {
  across,
  type Block,
  button,
  INK,
  note,
  PLAIN,
  type Sheet,
  SheetLayer,
  SIZE,
  stack,
  text,
} from '../../screen'
import { bullet, READING } from './reading'

interface NoticeOptions {
  /** Fortune and years of dao age that were given with this showing. */
  reward?: number
  rewardDaolin?: number
  /** Runs when the player has closed the notice, and may open the next overlay. */
  onClose?(): void
}

const layer = new SheetLayer()
export const { isShowing, handleTouch, scrollBy, render, hide } = layer

let options: NoticeOptions = {}
/** 0 is this version; the higher, the older. */
let page = 0

function pageItems(save: Save): readonly string[] {
  if (page > 0) return HISTORY[page - 1].items
  return ITEMS.map(item => (item.startsWith(WELFARE_PREFIX) ? welfareLine(save) : item))
}

const pageVersion = () => (page > 0 ? HISTORY[page - 1].v : VERSION)

function switchPage(to: number): void {
  page = to
  layer.scrollToTop()
}

function arrow(label: string, to: number): Block {
  const leads = to >= 0 && to <= HISTORY.length
  const look = leads ? PLAIN : { fill: 'transparent', color: '#CCCCCC' }
  return button(label, leads && (() => switchPage(to)), { ...look, small: true, width: 84 })
}

function welfare(save: Save): Block | false {
  const { reward = 0, rewardDaolin = 0 } = options
  const given = [
    `${num(save, reward)} 机缘`,
    rewardDaolin > 0 && `${rewardDaolin} 道龄`,
    rewardStone() > 0 && `${rewardStone()} 块神品道纹玉`,
  ]
  const statement = page === 0 ? `已随本公告赠送 ${given.filter(Boolean).join('、')}` : ''
  // Older pages keep the line empty, so that the arrows stay under the finger.
  return reward > 0 && text(statement, { bold: true, color: INK.gold, align: 'center', fit: true })
}

function sheet(save: Save): Sheet {
  const middle = stack(
    [note(`版本 ${pageVersion()}`, { size: SIZE.body, align: 'center' }), welfare(save)],
    0,
  )
  return {
    ...READING,
    title: '更新公告',
    top: across(arrow('◀', page + 1), middle, arrow('▶', page - 1)),
    body: pageItems(save).map(bullet),
    buttons: button('我知道了', close),
  }
}

export function open(given: NoticeOptions = {}): void {
  options = given
  page = 0
  layer.open(sheet)
}

function close(): void {
  hide()
  options.onClose?.()
}
