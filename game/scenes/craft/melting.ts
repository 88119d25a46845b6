// 炼丹 and 炼器: one piece of a material, all its pieces, or every material at once.
import { countInBag } from '../../core/items'
import { sum } from '../../core/numbers'
import type { Save } from '../../core/save'
import {
  type CraftMode,
  craftAll,
  craftBatch,
  craftOne,
  materialList,
  type Report,
} from '../../pkgPlay/core/craft'
import { type ActOptions, act, ask, button, empty, GOLD, list, refused } from '../../screen'
import { ACTION, batchMs, followOn, goodsRow, type Mode, nameOf, PROMPT_MS, report, st } from './state'

/** The chosen material's pieces; 0 once the player is told why there are none. */
function piecesChosen(save: Save): number {
  // With nothing chosen pieces is 0 too, so both reasons hold and the order decides: the missing
  // choice is told first. A choice whose pieces are gone is dropped here, so its row is no longer
  // marked.
  const pieces = st.selCode ? countInBag(save, st.selCode) : 0
  if (refused([!st.selCode && '请先选择材料...', pieces === 0 && '材料不足...'], PROMPT_MS)) st.selCode = ''
  return pieces
}

/**
 * The list is kept from before the crafting because a used-up material has no row afterwards, and
 * followOn needs its old place to find a neighbour. While pieces remain the choice stays, ready
 * for the next tap.
 */
function work(save: Save, mode: CraftMode, rule: () => Report, ms: ActOptions<Report>['ms']): void {
  const before = materialList(save, mode)
  act(rule, {
    ms,
    onDone({ line, color }) {
      report(line, color)
      if (materialList(save, mode).length === 0) st.selCode = ''
      else if (countInBag(save, st.selCode) === 0) followOn(before)
    },
  })
}

function craftSingle(save: Save, mode: CraftMode): void {
  if (piecesChosen(save) > 0) work(save, mode, () => craftOne(save, st.selCode, mode), PROMPT_MS)
}

/**
 * Crafting everything is offered only if the other materials add something. With 5 pieces chosen
 * and 12 in all the sentence and the middle button appear; with 5 of 5 the text is empty, and that
 * same empty text leaves the button without a label.
 */
function askBatch(save: Save, mode: CraftMode): void {
  const n = piecesChosen(save)
  if (n === 0) return
  const materials = materialList(save, mode)
  const total = sum(materials.map(({ count }) => count))
  const everything = total > n ? `\n全部炼制：${materials.length} 种材料共 ${total} 件，一次炼完` : ''
  ask({
    title: '批量炼制',
    content: `将消耗「${nameOf(st.selCode)}」×${n}，一并炼制成 ${n} 件，是否继续？${everything}`,
    cancelText: '取消炼制',
    okText: '确定炼制',
    onOk: () => work(save, mode, () => craftBatch(save, st.selCode, mode), batchMs),
    midText: everything && '全部炼制',
    onMid: () => work(save, mode, () => craftAll(save, mode), batchMs),
  })
}

/**
 * Both crafting tabs are built here and differ in mode, label and tip. They share st.selCode, so a
 * code chosen in one list must be cleared before the other is shown.
 */
export function melting(mode: CraftMode, label: string, tip: string): Mode {
  return {
    label,
    tip,
    rows(save) {
      const rows = materialList(save, mode).map(row =>
        goodsRow(row, st.selCode, () => (st.selCode = row.code)),
      )
      return rows.length > 0 ? list(rows) : empty('没有可用材料，先去寻宝吧...')
    },
    // The label is worked out from the choice at each call, so it follows a tap on a row or a move
    // by followOn.
    selLabel: () => `材料：${nameOf(st.selCode, '未选择材料')}`,
    actions: save => [
      button('批量炼制', () => askBatch(save, mode), ACTION),
      button('炼制', () => craftSingle(save, mode), { ...ACTION, ...GOLD }),
    ],
  }
}
