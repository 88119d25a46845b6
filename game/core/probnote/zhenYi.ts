// 真意感悟 draws nothing: its notice tells the player's own progress, and how layers become a bonus.
import { zhenYiTotalPerRealm } from '../config'
import { range } from '../numbers'
import type { Save } from '../save'
import { type AxisView, info, type ZhenYiInfo } from '../zhenYi'
import { type Notice, pct, type Section, table } from './parts'

/** From 100% on without decimals: the column has no room for them. */
function bonusOf(axis: AxisView): string {
  // A locked axis is answered first, so its percentage is never shown, not even as 0.
  if (!axis.unlocked) return '未解锁'
  // The limit is tested before rounding: 123.4 goes to pct as 123, while 99.6 keeps its decimal.
  return pct(axis.pct >= 100 ? Math.round(axis.pct) : axis.pct)
}

/**
 * Reads `zy` alone, so the four tables describe one state of the player.
 */
function sections(zy: ZhenYiInfo): Section[] {
  const progress = [
    ['当前周目', `第 ${zy.cycle} 世`],
    ['每境次数', `${zy.perRealm} 次`],
    ['已悟次数', `${zy.acts} / ${zy.totalCap}`],
    ['每层基准', pct(zy.perPct)],
    ['下次薪材', `${zy.needTierName}神品`],
    [zy.boostName, `${zy.boostLv} / ${zy.boostMax} 阶`],
  ]
  // Flattens the axes of the groups into one list, group after group. The typed empty array gives
  // concat its element type.
  const axes = ([] as AxisView[])
    .concat(...zy.groups.map(group => group.axes))
    .map(axis => [axis.label.replace('灵根', ''), String(axis.lingVal), String(axis.level), bonusOf(axis)])
  // The anchor is looked up by the group's key, not by its place, so the groups may be reordered
  // freely.
  const anchors = zy.groups.map(({ key, name, total }) => [
    name.replace('真意', ''),
    String(zy.anchors[key]),
    `${total} 轴`,
  ])
  // Starts at level 0, hence boostMax + 1 rows. Each level adds one draw to the first: level 0
  // takes a single draw, level 3 the best of four.
  const blessings = range(zy.boostMax + 1).map(level => [
    level > 0 ? `${level} 阶` : '未悟',
    `${1 + level} 次取大`,
  ])
  return [
    table('本世进度', ['项目', '数值'], progress),
    table('九轴明细（灵根 · 层数 · 加成）', ['轴', '灵根值', '层', '加成'], axes),
    table('组锚点', ['组', '锚点', '轴数'], anchors),
    table('炼气期 · 灵根天眷取大次数', ['阶数', '取大'], blessings),
  ]
}

/**
 * Worked through the bonus formula: 5 layers at 2% with a root of 150 against an anchor of 100
 * give 5 × 2 × 150 / 100 = 15%. For the fuel's realm, 3 acts done at 3 per realm give 4 / 3,
 * rounded up to 2.
 */
function notes({ perPct, anchors, yinCoef, maxName }: ZhenYiInfo): string[] {
  return [
    '真意感悟无随机：满足门禁后必得；拒绝（次数已满 / 薪材不足 / 缺灵根 / 境界未至）一律不改档、不扣件',
    `加成% = 层数 × ${perPct}% × 本轴灵根值 ÷ 该组锚点（五行 / 三才 / 阴阳 = ${anchors.wu} / ${anchors.san} / ${anchors.yin}，随周目提高）；灵根超锚点则每层可超 ${perPct}%（设计内，不封顶）`,
    `阴阳灵根值 = (寰宇 + 宙光) × ${yinCoef}（真仙各半计入 / 金仙起全计）；雷轴「加成%」本身即劫抗百分点（不再折算）`,
    '薪材境界 = (已悟次数 + 1) ÷ 每境次数，向上取整，晚些补悟也不会更贵；每次耗 1 件神品丹药或丹材，候选按境界从低到高排列；灵根天眷以炼气期及以上任一境界的神品为薪皆可',
    `各境进度：炼气期只悟灵根天眷（1 阶两次取大、2 阶三次、3 阶四次，五行其余灵根可为 0）；筑基至金仙，同一境界的各次感悟都加在该境首悟选定的那条轴上；太乙、大罗九轴齐备后，每次令九轴各 +1 层；道祖仅一次${maxName}（不涨层数，五行五条与异 / 仙灵根尽达本周目上限）`,
    `五行真意筑基期起（炼气期五行未开放）；灵根天眷不跨周目保留，新一世从 0 阶重悟；每境次数按周目为 ${zhenYiTotalPerRealm.join(' / ')} 次（三 / 四 / 五周目起），三组共用`,
    '本页为确定性换算，故「概率公示」实际披露的是换算口径与当前数值，不含任何随机权重',
  ]
}

/**
 * `info` is asked once and its answer shared, so the tables and the notes cannot disagree.
 */
export function buildZhenYi(save: Save): Notice {
  const zy = info(save)
  return { title: '真意感悟公示', sections: sections(zy), notes: notes(zy) }
}
