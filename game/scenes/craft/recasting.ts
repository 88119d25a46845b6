// 重铸: an item, then a pill, and with a transfer pill also what the item is to become.
import { countInBag } from '../../core/items'
import type { Save } from '../../core/save'
import {
  pillKindOf,
  recastPills,
  shengLing,
  shengLingPreview,
  workableCount,
  zhuanLing,
  zhuanLingBatch,
  zhuanLingCandidates,
  zhuanLingMax,
  zhuanLingOptions,
} from '../../pkgPlay/core/craft'
import { act, ask, type Blocks, button, empty, GOLD, heading, INK, list, note, refused } from '../../screen'
import {
  ACTION,
  batchMs,
  followOn,
  goodsRow,
  type Mode,
  nameOf,
  PROMPT_MS,
  REFUSAL_MS,
  report,
  st,
} from './state'

/**
 * Functions rather than constants, because the answer changes with every pill the player picks.
 */
const pillKind = () => pillKindOf(st.pillCode)
const transfers = () => pillKind() === 'zhuanling'

/**
 * The target was picked for the former pill, so it goes whenever the pill is set, even to the same
 * one.
 */
function choosePill(code: string): void {
  st.pillCode = code
  st.tarCode = ''
}

/**
 * The comparison has to come before selCode is overwritten. Another item drops the pill and the
 * target; a second tap on the same item keeps the pill and clears the target alone.
 */
function chooseItem(code: string): void {
  choosePill(code === st.selCode ? st.pillCode : '')
  st.selCode = code
}

/** Tells the first choice that is missing. */
function unready(deed: string): boolean {
  const missing = [
    !st.selCode && `请先选择需要${deed}的宝物...`,
    !st.pillCode && '请先选择丹药...',
    transfers() && !st.tarCode && '请先选择转灵结果...',
  ]
  return refused(missing, PROMPT_MS)
}

function recast(save: Save): void {
  // Copied first, because the lines after the act change st while they still have to ask about the
  // item and pill that were used.
  const { selCode, pillCode, tarCode } = st
  const rule = () =>
    transfers() ? zhuanLing(save, selCode, pillCode, tarCode) : shengLing(save, selCode, pillCode)
  const result = act(rule, { write: 'always', ms: REFUSAL_MS })
  // Works on the returned result rather than in onDone, so that a refusal reaches the result line
  // as well, in the warning colour.
  report(result.msg, result.ok ? result.color : INK.bad)
  if (workableCount(save, selCode) === 0) st.selCode = ''
  // The pill stays chosen while any are left in the bag. The target is cleared either way, so a
  // further transfer needs a new one.
  choosePill(countInBag(save, pillCode) > 0 ? pillCode : '')
}

/** Only a spirit raise that would succeed is asked about. */
function askRecast(save: Save): void {
  if (unready('重铸')) return
  const product = shengLingPreview(save, st.selCode, st.pillCode)
  // No product means a transfer or a raise that cannot be done. Both go straight to recast, which
  // carries out the first and reports why the second fails.
  if (!product || 'err' in product) {
    recast(save)
    return
  }
  ask({
    title: '确认升灵',
    content: `将消耗 1 颗「${nameOf(st.pillCode)}」，把「${nameOf(st.selCode)}」升灵为「${product.name}」，是否继续？`,
    cancelText: '取消升灵',
    okText: '确定升灵',
    onOk: () => recast(save),
  })
}

function transferAll(save: Save): void {
  const { selCode, pillCode, tarCode } = st
  // Taken before the batch, as the item may be missing from the list afterwards and followOn looks
  // for its former place.
  const before = zhuanLingCandidates(save, pillKind())
  act(() => zhuanLingBatch(save, selCode, pillCode, tarCode), {
    ms: batchMs,
    onDone({ n, name, color }) {
      report(`批量转灵 ×${n}：${name}`, color)
      if (workableCount(save, selCode) === 0) followOn(before)
      // Comes after followOn, since it checks whether the choice has moved. A pill picked for the
      // former item is dropped, and so is one that has run out; otherwise pill and target remain
      // for another round.
      if (st.selCode !== selCode || countInBag(save, pillCode) === 0) choosePill('')
    },
  })
}

function askTransferAll(save: Save): void {
  if (unready('转灵')) return
  const n = zhuanLingMax(save, st.selCode, st.pillCode)
  if (refused([n === 0 && '宝物或转灵丹不足...'], REFUSAL_MS)) return
  // The same n stands by all three names, because each item takes one pill and becomes one target:
  // 3 items and 3 pills give 3 of the target.
  const [item, pill, target] = [st.selCode, st.pillCode, st.tarCode].map(code => `「${nameOf(code)}」×${n}`)
  ask({
    title: '批量转灵',
    content: `将消耗${item} 与${pill}，一并转灵为${target}，是否继续？`,
    cancelText: '取消转灵',
    okText: '确定转灵',
    onOk: () => transferAll(save),
  })
}

/**
 * The options depend on the item alone, so with no item chosen the list is empty and the note asks
 * for one.
 */
function targets(): Blocks {
  const rows = zhuanLingOptions(st.selCode).map(row =>
    goodsRow(row, st.tarCode, () => (st.tarCode = row.code)),
  )
  return [heading('转灵结果'), rows.length > 0 ? list(rows) : note('请先选择宝物')]
}

/**
 * A missing preview is turned into the same shape as a failed one, so one test covers both. The
 * product is shown as a plain row: no tap, and nothing marked as chosen.
 */
function raised(save: Save): Blocks {
  const product = shengLingPreview(save, st.selCode, st.pillCode) ?? { err: '请先选择宝物' }
  return [heading('升灵结果'), 'err' in product ? note(product.err) : goodsRow(product, '', null)]
}

export const recasting: Mode = {
  label: '重铸',
  tip: '转灵丹改宝物类型（仅限与宝物同境界）；升灵丹：低阶宝物升至该丹境界，或把同境界天品以下宝物提到天品',
  // The two lists lean on each other: the items are fetched for the kind of the chosen pill, the
  // pills for the chosen item. The last part appears once a pill is picked, and its kind decides
  // between choosing a target and seeing the product.
  rows(save) {
    const items = zhuanLingCandidates(save, pillKind())
    const pills = recastPills(save, st.selCode)
    return [
      items.length > 0
        ? list(items.map(row => goodsRow(row, st.selCode, () => chooseItem(row.code))))
        : empty('没有可重铸的宝物，先去寻宝吧...'),
      heading('重铸丹药（转灵丹改类型 / 升灵丹升境界）'),
      pills.length > 0
        ? list(pills.map(row => goodsRow(row, st.pillCode, () => choosePill(row.code))))
        : note('暂无可用丹药'),
      st.pillCode && (transfers() ? targets() : raised(save)),
    ]
  },
  selLabel() {
    const item = `宝物：${nameOf(st.selCode, '未选择宝物')}`
    return transfers() ? item : `${item}\u3000丹：${nameOf(st.pillCode, '未选择丹药')}`
  },
  // The batch exists for transfers alone, so its button comes and goes with the kind of pill.
  actions: save => [
    transfers() && button('批量转灵', () => askTransferAll(save), ACTION),
    button('重铸', () => askRecast(save), { ...ACTION, ...GOLD }),
  ],
}
