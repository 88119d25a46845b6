// 灵宝库藏, its lower half: the gems in store, to be fused or converted without losing one's place in the list.
import { QD_SHEN, xianZhenSeries } from '../../core/config'
import { stoneCount } from '../../core/daowen'
import type { Save } from '../../core/save'
import { num } from '../../core/unit'
import {
  type Cost,
  canPayCost,
  convCostOf,
  convert,
  costText,
  FUSE_N,
  fuse,
  fuseBatch,
  fuseCostOf,
  fuseMaxTimes,
  gemName,
  SERIES,
  type StoredGem,
} from '../../core/xianZhen'
import {
  ask,
  type Block,
  type Blocks,
  bringIntoView,
  button,
  buttons,
  chips,
  divider,
  focused,
  GOLD,
  heading,
  INK,
  itemRow,
  list,
  note,
  PLAIN,
  refused,
} from '../../screen'
import { BRIEF_MS, dealInPlace, st } from './state'

const SHORT_MS = 2400

/** Series D gives points of a root; all others give percent. */
export function gemValue({ series, axis, val }: StoredGem, points = '点'): string {
  return `${axis} +${val}${series === 'D' ? points : '%'}`
}

/**
 * The checks run from the lasting obstacle to the passing one: top quality, too few gems, too
 * little currency. The first that applies is told and ends the attempt. The cost is looked up
 * beforehand, but its text is needed only once the quality is known to be below the top.
 */
function askFuseGem(save: Save, { code, name, count, si, qd }: StoredGem): void {
  const cost = fuseCostOf(qd)
  if (refused([qd >= QD_SHEN && '神品先天灵宝已至极境，不可再合...'], BRIEF_MS)) return
  if (refused([count < FUSE_N && `同名同品质 ${FUSE_N} 枚方可合成，当前 ${count} 枚...`])) return
  if (refused([!canPayCost(save, cost) && `合成需 ${costText(cost)}，当前不足...`], SHORT_MS)) return
  ask({
    title: '合成确认',
    content: `将消耗 ${FUSE_N} 枚「${name}」与 ${costText(cost)}，合成为 1 枚「${gemName(si, qd + 1)}」。是否继续？`,
    okText: '确认合成',
    // Fusing turns FUSE_N gems of quality qd into one of qd + 1 in the same series. The button for
    // a batch appears from two possible fusions on, as with one it would do the same as the plain
    // button.
    onOk: () => dealInPlace(() => fuse(save, code)),
    midText: fuseMaxTimes(save, code) >= 2 ? '批量合成' : undefined,
    onMid: () => dealInPlace(() => fuseBatch(save, code)),
  })
}

function askConvert(save: Save, { code, name, qd }: StoredGem, si: number): void {
  const cost = convCostOf(qd)
  // Set before the check of the cost, so the tapped series is marked as chosen even if the
  // conversion is then refused.
  st.convSeries = SERIES[si]
  if (refused([!canPayCost(save, cost) && `转换需 ${costText(cost)}，当前不足...`], SHORT_MS)) return
  ask({
    title: '转换确认',
    content: `将消耗 1 枚「${name}」与 ${costText(cost)}，转换为 1 枚「${gemName(si, qd)}」。是否继续？`,
    okText: '确认转换',
    onOk: () => dealInPlace(() => convert(save, code, SERIES[si])),
  })
}

/**
 * Tapping the opened gem closes it, tapping another moves the panel there, so at most one is open.
 * The series is forgotten, or the next gem would start with a chip already marked.
 */
function pickConv(code: string): void {
  st.convGem = code === st.convGem ? '' : code
  st.convSeries = ''
  bringIntoView()
}

/**
 * Picks the stock that matches the kind of cost, so that price and holdings can be compared in one
 * line. Stones are counted in the top quality; whatever is neither stone nor dao-yun is taken as
 * the main currency.
 */
function heldOf(save: Save, { kind }: Cost): string {
  if (kind === 'stone') return `${stoneCount(save, QD_SHEN)} 块`
  return kind === 'daoYun' ? `${st.daoYun} 道韵` : `${num(save, st.jiYuan)} 仙缘`
}

function conversion(save: Save, gem: StoredGem): Blocks {
  const cost = convCostOf(gem.qd)
  // The gem's own series becomes false instead of being filtered out beforehand. The index si
  // therefore stays in step with SERIES and xianZhenSeries, and askConvert relies on it for the
  // name and for the target.
  const targets = SERIES.map(
    (series, si) =>
      series !== gem.series && {
        label: xianZhenSeries[si],
        chosen: series === st.convSeries,
        onTap: () => askConvert(save, gem, si),
      },
  )
  const color = canPayCost(save, cost) ? INK.weak : INK.bad
  return [
    divider,
    note(`转换至（耗 ${costText(cost)}，持有 ${heldOf(save, cost)}）`, { color }),
    chips(targets, GOLD),
  ]
}

function gemCard(save: Save, gem: StoredGem): Block {
  const { code, name, count, color, qd } = gem
  const opened = code === st.convGem
  const fuseCost = qd < QD_SHEN ? ` · 合成耗 ${costText(fuseCostOf(qd))}` : ''
  // The button looks disabled when not even one fusion is possible, but it is still given
  // askFuseGem, which can name the reason.
  const greyed = fuseMaxTimes(save, code) < 1
  const shown = itemRow({
    name: `${name} ×${count}`,
    color,
    note: `每枚 ${gemValue(gem)}${fuseCost}`,
    below: [
      buttons(
        button('合成', () => askFuseGem(save, gem), { ...GOLD, small: true, greyed }),
        button(opened ? '收起' : '转换', () => pickConv(code), { ...PLAIN, small: true }),
      ),
      opened && conversion(save, gem),
    ],
  })
  // The opened card is the one marked as focused, which goes with the bringIntoView in pickConv.
  return opened ? focused(shown) : shown
}

export function gemStore(save: Save): Blocks {
  return st.gems.length > 0 && [heading('灵宝库藏'), list(st.gems.map(gem => gemCard(save, gem)))]
}
