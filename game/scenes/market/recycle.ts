// 回收: everything that the market buys back, piece by piece or by category, realm and quality.
import { daoYunOf } from '../../core/jinXing'
import type { Save } from '../../core/save'
import { num } from '../../core/unit'
import {
  type BatchPreview,
  bagList,
  batchOptions,
  batchPreview,
  huiShou,
  huiShouBatch,
  type RecycleRow,
  toggleLock,
  YJ_CAT,
} from '../../pkgPlay/core/market'
import {
  across,
  act,
  ask,
  type Block,
  type Blocks,
  button,
  card,
  chips,
  DANGER,
  empty,
  GAP,
  GOLD,
  INK,
  itemRow,
  list,
  note,
  PLAIN,
  refused,
  text,
} from '../../screen'
import { BRIEF_MS, deal, st, toggleSel } from './state'

const NO_WAY_BACK = '回收后无法撤销，是否继续？'

export function clearSelection(): void {
  // New arrays are put in place; the old ones are not emptied. lock depends on this: it holds on
  // to the old arrays and sets them back.
  Object.assign(st, { selCats: [], selTiers: [], selQds: [] })
}

function askHuiShou(save: Save, { code, name, cat, locked, daoYun, huiShou: price }: RecycleRow): void {
  // Goods with a dao-yun value are paid in dao-yun, the rest in the main currency. bagCard makes
  // the same distinction for its price.
  const gain =
    daoYun > 0
      ? `${daoYun} 道韵（当前道韵 ${daoYunOf(save)}）`
      : `${num(save, price)} 机缘（当前机缘 ${num(save, st.jiYuan)}）`
  ask({
    unless: [locked && '该物品已锁定回收，请先点「解锁」...'],
    title: '回收确认',
    content: `将回收「${name}」×1，可得 ${gain}。${NO_WAY_BACK}`,
    okText: '确认回收',
    // The bonus is the one with which bagList priced the row. Another value here would pay
    // something other than what the question promised.
    onOk: () => deal(() => huiShou(save, code, cat === YJ_CAT, st.bonus), { ms: 2500 }),
  })
}

/** Locking prepares a batch, so the page stays where it is and the chips stay chosen. */
function lock(code: string): void {
  // The arrays are taken out before act, because the market's refresh clears the selection.
  // Putting them back afterwards restores the chips as they were.
  const { selCats, selTiers, selQds } = st
  act(save => toggleLock(save, code), { refresh: 'done', ms: ({ ok }) => (ok ? 2400 : 2200) })
  Object.assign(st, { selCats, selTiers, selQds })
}

function bagCard(save: Save, goods: RecycleRow): Block {
  const { code, name, count, color, locked, daoYun } = goods
  return itemRow({
    name: `${name} ×${count}`,
    color,
    right: daoYun > 0 ? `${daoYun} 道韵` : `${num(save, goods.huiShou)}机缘`,
    rightColor: INK.bad,
    buttons: [
      button(locked ? '解锁' : '锁定', () => lock(code), { ...(locked ? DANGER : PLAIN), small: true }),
      button(locked ? '已锁定' : '回收', null, { ...GOLD, small: true, greyed: locked }),
    ],
    greyed: locked,
    // The button for selling has no action of its own; the question hangs on the row. A locked row
    // keeps it too, and the question then refuses with a hint to unlock first.
    onTap: () => askHuiShou(save, goods),
  })
}

/**
 * A missing quality is told first, since no count means anything without one. The count of 0 then
 * covers a choice that matches nothing.
 */
function onBatchTap({ needQd, kinds, count, gain, lockedKinds }: BatchPreview): void {
  if (refused([needQd && '请先勾选要回收的品质（可多选）'])) return
  if (refused([count === 0 && '没有符合条件的宝物可回收'], BRIEF_MS)) return
  ask({
    title: '批量回收确认',
    content: `将回收 ${kinds} 种共 ${count} 件宝物，可得 ${gain}${lockedKinds > 0 ? '（锁定物品不参与）' : ''}。${NO_WAY_BACK}`,
    okText: '确认回收',
    // The chips are read at the moment of consent, in the order in which batchPreview gets them.
    // Both calls must keep the same arguments, or the sale would differ from the figures in the
    // question.
    onOk: () => deal(save => huiShouBatch(save, st.selTiers, st.selQds, st.selCats, st.bonus)),
  })
}

function previewLine({ needQd, kinds, count, gain, lockedKinds }: BatchPreview): Block {
  if (needQd) return note('请勾选要回收的品质（可多选；全部回收请勾选全部品质）')
  const spared = lockedKinds > 0 ? `（已排除锁定 ${lockedKinds} 种）` : ''
  return note(`将回收 ${kinds} 种共 ${count} 件，可得 ${gain}${spared}`, { color: INK.bad })
}

/**
 * One row of chips for category, realm or quality. The array passed as chosen is the live
 * selection: toggleSel changes it on a tap, and includes compares plain values, so valueIn should
 * return a number or a string and not a new object.
 */
function choice<Option extends { name: string; color?: string }, Value>(
  label: string,
  options: Option[],
  valueIn: (option: Option) => Value,
  chosen: Value[],
): Blocks {
  const each = options.map(option => ({
    label: option.name,
    color: option.color,
    chosen: chosen.includes(valueIn(option)),
    onTap: () => toggleSel(chosen, valueIn(option)),
  }))
  // A row without options gives false and so disappears together with its label.
  return each.length > 0 && across(text(label, { size: 24 }), chips(each, GOLD), [], GAP.apart)
}

function batchPanel(save: Save): Block {
  // Computed at each drawing, so line and button follow the chips. The same object goes to
  // onBatchTap, which therefore asks about the figures on the page.
  const preview = batchPreview(save, st.selTiers, st.selQds, st.selCats, st.bonus)
  return card({ title: '批量回收', color: INK.gold, gap: GAP.apart }, [
    choice('类别', st.opts.cats, ({ cat }) => cat, st.selCats),
    choice('境界', st.opts.tiers, ({ tier }) => tier, st.selTiers),
    choice('品质', st.opts.qds, ({ qd }) => qd, st.selQds),
    previewLine(preview),
    button('批量回收', () => onBatchTap(preview), { greyed: preview.count === 0 }),
  ])
}

/** It walks every bag, so only while the tab is shown. */
export function refreshRecycling(save: Save): void {
  // Needs st.bonus to be set already, as the prices in the rows are made here and not when drawn.
  st.bag = bagList(save, st.bonus)
  st.opts = batchOptions(save)
}

export function recycling(save: Save): Blocks {
  if (st.bag.length === 0) return empty('背包空空如也，先去寻宝吧')
  // Qualities alone do not bring up the panel; there must be a category or a realm to choose.
  const offered = st.opts.cats.length > 0 || st.opts.tiers.length > 0
  return [offered && batchPanel(save), list(st.bag.map(goods => bagCard(save, goods)))]
}
