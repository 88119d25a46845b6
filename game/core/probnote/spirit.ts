// 灵根感悟: the chances of a reshape, and what the three auxiliary pills do.
import { _levelStr, getYiLingRange, MAX_ITEM_TIER, sldCapOf, XianLingGen, YiLingGen } from '../config'
import { range } from '../numbers'
import type { Weights } from '../random'
import type { Save } from '../save'
import { num } from '../unit'
import { type Notice, pct, type Section, table } from './parts'

/** The roots' own numbers, which live in a feature package. */
export interface SpiritExtra {
  /** Of the bands 20+% to 90+%. */
  rate: Weights
  /**
   * Passed through `num` with the save before it is shown.
   */
  cost: number
  /**
   * Caps on the sum of the five roots by pill realm, in percent points.
   */
  sldCaps: { name: string; cap: number }[]
  /** The level of the root blessing. */
  boost: number
}

/**
 * Without the screen's numbers the band table has no rows, the cap table disappears and the
 * blessing note is left out.
 */
const NONE: SpiritExtra = { rate: [], cost: 0, sldCaps: [], boost: 0 }

const VARIANTS = YiLingGen.join(' / ')
const IMMORTALS = XianLingGen.join(' / ')

/**
 * The save is needed because the caps and value ranges are read for the player's current state.
 */
function sections(save: Save, { rate, sldCaps }: SpiritExtra): Section[] {
  // Position decides the band: weight 0 is 20+% and weight 7 is 90+%.
  const bands = rate.map((weight, band) => [`${20 + 10 * band}+%`, pct(weight)])
  // Keeps only pills whose cap exceeds the player's ordinary cap, since the others would raise
  // nothing. With an ordinary cap of 100, a pill at 100 is dropped and one at 110 stays.
  const caps = sldCaps.filter(({ cap }) => cap > sldCapOf(0, save)).map(({ name, cap }) => [name, `${cap}%`])
  // Starts at realm 1, so realm 0 has no row.
  const values = range(MAX_ITEM_TIER, 1).map(tier => {
    const { lo, hi } = getYiLingRange(tier, save)
    return [_levelStr[tier], `${lo}%~${hi}%`]
  })
  const transfer = [
    ['效果', '同类两条互换数值'],
    ['分组', '五行 / 异 / 仙'],
    ['条件', '须自身同境界丹'],
    ['待稳固', '不受影响'],
  ]
  const reshaping = [
    ['效果', '极品灵根概率提升'],
    ['作用档位', '50+% ~ 90+%'],
    ['境界限制', '不限境界'],
  ]
  // These rows go below the realm rows of the same table, although they name the possible roots
  // and not a range.
  const pools = [
    ['异灵根属性池', VARIANTS],
    ['仙灵根属性池', IMMORTALS],
  ]
  // The cap table is added only when a row survived the filter, so no bare heading is drawn.
  return [
    table('灵根重塑档位概率（不使用辅助灵丹）', ['档位', '概率'], bands),
    table('转灵丹（黄品）', ['项目', '规则'], transfer),
    table('塑灵丹（玄品）', ['项目', '规则'], reshaping),
    ...(caps.length > 0 ? [table('塑灵丹·灵根总和临时上限（本次）', ['丹境界', '总和上限'], caps)] : []),
    table('异灵丹 / 仙灵丹（仙品）', ['丹境界', '数值范围'], [...values, ...pools]),
  ]
}

function notes(save: Save, { cost, boost }: SpiritExtra): string[] {
  // A blessing of level 2 means three draws, the usual one and two more, with the best one kept.
  // The text is composed in any case but joins the notes only when `boost` is above 0.
  const blessing = `【练气感悟】已永久解锁至 ${boost} 阶：塑灵丹档位抽取 ${1 + boost} 次取最高档、异 / 仙灵丹数值 ${1 + boost} 次取大、五行其余灵根可为 0；权重表、数值区间与灵根上限均不变`
  return [
    `单次消耗 ${num(save, cost)} 机缘（可选择辅助灵丹）；三类辅助灵丹共用同一入口`,
    '重塑 5 行数值：最高行按所选「档位」递进、其余四行拆分，五行总和固定',
    `转灵丹互换同类两条灵根已稳固的数值，不掷随机；三类丹中唯有它须与自身大境界相同。五行、异灵根（${VARIANTS}）、仙灵根（${IMMORTALS}）各自成组，不可跨组互换；尚未获得的那条也可换入数值`,
    '塑灵丹不限境界，放大 50+% ~ 90+% 各档的权重；金丹期及以上的丹还会抬高本次重塑的五行总和上限（仅限本次，不存档；稳固后超过 100% 的数值逐条保留）',
    '异灵丹与仙灵丹（后者自真仙境起）按丹的境界凝出数值，先入待稳固；稳固时只覆盖那一条灵根，与五行分开储存',
    '灵根上限（重塑的五行总和、异 / 仙灵根的数值范围）随周目提高；本页表格与说明均已按当前周目换算，首世即为基础值',
    '斗法主灵根按「仙灵根 > 异灵根 > 五行最强」取用，异 / 仙灵根各条同时持有则取同类最高值；同类之间不相克',
    '炼化虚空灵气（炼虚期起）：五行、异、仙各条灵根超过 100% 的部分求和 ÷ 5，即为打坐的修为与道龄、每日悟道的机缘、仙界道行丹所得修为的加成；真仙境起亦增道韵',
    ...(boost > 0 ? [blessing] : []),
  ]
}

/**
 * Merges the screen's numbers over `NONE` once, so both halves of the notice work from the same
 * values.
 */
export function buildSpirit(save: Save, extra?: unknown): Notice {
  const roots = { ...NONE, ...(extra as Partial<SpiritExtra>) }
  return { title: '灵根感悟概率公示', sections: sections(save, roots), notes: notes(save, roots) }
}
