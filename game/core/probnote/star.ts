// 洞天: the cave farm. Its numbers come from the screen; what is not handed over is left out, never made up.
import type { FarmOdds } from '../../pkgWorld/core/farm'
import { _levelStr, quanHarvestAdd, xianYuOpenDjj } from '../config'
import { range } from '../numbers'
import type { Save } from '../save'
import { num } from '../unit'
import { cell, cells, type Notice, pct, pctRate, QD_NAME, qc, row, type Section, table } from './parts'

/**
 * Builds the notice of the cave farm from the odds the screen hands over, with the save used for
 * formatting costs. `buildStar` unpacks the odds with a default for each part, then adds the
 * building and stage sections only if their data came along. The ripening rule gets a sentence of
 * its own, worded by whether the counts rise evenly from realm to realm. This text is the fallback
 * for an empty list of kinds.
 */
const KINDS = '剑材 / 衣材 / 冠材 / 履材 / 丹材'
/**
 * Matched to the building names by position, with the rate from `perLv` appended directly; that is
 * why the entries end in a space or a plus sign.
 */
const BUILD_EFFECTS = ['播种品质 +1 档 ', '品质提升 +', '双倍收获 ', '保留种子 ', '境界 +1 ']

/**
 * A realm index into `_levelStr` and into `waters`; the note treats this realm and those below it
 * as one group.
 */
const JIN_DAN = 3
/**
 * The last realm before the immortal world, where the first of the two series of counts ends.
 */
const DU_JIE = xianYuOpenDjj - 1

const short = (djj: number) => _levelStr[djj].replace('期', '').replace('境', '')

/** How many grows ripen a crop: as a rule where the realms step evenly, else realm by realm. */
function waterNoteText(waters: number[]): string {
  const lead = '成熟次数按播种时境界（与材料境界同源、升级不跟随）'
  // A list that does not reach every realm would put undefined into the sentence, so a general
  // phrase is used instead.
  if (waters.length < _levelStr.length) return `${lead}，逐境递增`

  // Examines the steps after `first`, whose own count is quoted separately and is not in `listed`.
  // Counts of 10, 12, 14 are even with a step of 2; 10, 12, 15 are not, so they are spelled out
  // realm by realm. A constant series also counts as uneven, because the step must be above 0.
  function world(first: number, last: number): { step: number; even: boolean; listed: string } {
    const later = range(last - first, first + 1)
    const step = waters[first + 1] - waters[first]
    return {
      step,
      even: step > 0 && later.every(djj => waters[djj] - waters[djj - 1] === step),
      listed: later.map(djj => `${short(djj)} ${waters[djj]}`).join(' / '),
    }
  }
  const mortal = world(JIN_DAN, DU_JIE)
  const xian = world(xianYuOpenDjj, _levelStr.length - 1)
  const below = mortal.even
    ? `元婴起每提升一个大境界 +${mortal.step} 次（${short(DU_JIE)} ${waters[DU_JIE]} 次）`
    : `此后逐境为 ${mortal.listed} 次`
  // Both variants begin with 次 since they directly follow the count of the first immortal realm.
  // Unlike the mortal half, the even wording lists the later counts too.
  const above = xian.even
    ? `次，此后每升一个大境界 +${xian.step} 次（${xian.listed}）`
    : `次起，此后逐境为 ${xian.listed} 次`
  return `${lead}：金丹及以下 ${waters[JIN_DAN]} 次成熟，${below}；真仙境起另起一套 —— 真仙 ${waters[xianYuOpenDjj]} ${above}`
}

function buildingTable({ names, perLv }: FarmOdds['builds']): Section {
  const rows = names.map((name, i) => [name, BUILD_EFFECTS[i] + pctRate(perLv[i])])
  return table('洞天建筑（每级加成）', ['建筑', '每级'], rows)
}

/**
 * Expects five buildings: the first four share `cost4`, and the fifth, named from index 4, costs
 * `cost5`.
 */
function buildingNotes(save: Save, { names, halfLv, maxLv, cost4, cost5 }: FarmOdds['builds']): string[] {
  return [
    `前四座建筑元婴期起可建（元婴最高 Lv${halfLv}、化神期起升满 ${maxLv} 级；每级 ${num(save, cost4)} 机缘）；` +
      `第五座「${names[4]}」需前四座全部满级后解锁（每级 ${num(save, cost5)} 机缘）`,
    '第五座：收获时概率令该件材料境界 +1（更高一层境界的灵材，封顶道祖境）；道祖境已是最高境界，则概率令品质 +1（封顶仙品）',
  ]
}

function stageTable(stages: FarmOdds['stages']): Section {
  const rows = stages.map(({ name, mul }) => [name, `×${mul}`])
  return table('洞天福地三阶段（每日悟道）', ['阶段', '悟道加成'], rows)
}

/**
 * Needs at least three stages in ascending order, which `buildStar` checks beforehand. The
 * thresholds come from the second and third stage; the first is described as falling short of the
 * second.
 */
function stageNotes(stages: FarmOdds['stages']): string[] {
  const [first, second, third] = stages.map(({ name, mul }) => `${name}（×${mul}）`)
  const [, half, full] = stages.map(({ lv }) => lv)
  return [
    `三阶段只看前四座建筑的最低等级：均未达 Lv${half} → ${first}；均达 Lv${half} → ${second}；均满 Lv${full} → ${third}；第五座等级不影响阶段`,
    '该加成只作用于每日悟道机缘（打坐修为不受影响）',
  ]
}

/**
 * A single stage is enough for the stage table, but its notes wait for three. The largest harvest
 * in the notes is the doubled crop of 2 plus the highest entry of `quanHarvestAdd`, so 3 there
 * would give 5.
 */
export function buildStar(save: Save, extra?: unknown): Notice {
  const odds = (extra ?? {}) as Partial<FarmOdds>
  const { ladder = [], kinds = [], waters = [], stages = [] } = odds
  // An empty list of names counts as no buildings, which drops both the table and its notes.
  const builds = odds.builds?.names.length ? odds.builds : null
  const { qualRate = 0, sowPerDay = 1, growMax = 1, water = 0 } = odds
  return {
    title: '洞天概率公示',
    sections: [
      {
        name: '种子品质概率',
        head: cells('品质', '概率'),
        rows: ladder.map((weight, qd) => row([cell(QD_NAME[qd], qc(qd)), cell(pct(weight), qc(qd))])),
      },
      {
        name: `培育（每株每日 ${growMax} 次 · 每次进度 +1）`,
        head: cells('结果', '概率'),
        rows: [
          row([cell('品质提升 1 档', qc(1)), cell(pctRate(qualRate))]),
          row(cells('品质不变', pctRate(1 - qualRate))),
        ],
      },
      table('可选材料类型（播种时选择）', ['可选类型'], [[kinds.join(' / ') || KINDS]]),
      ...(builds ? [buildingTable(builds)] : []),
      ...(stages.length > 0 ? [stageTable(stages)] : []),
    ],
    notes: [
      `播种不消耗机缘（当前每日 ${sowPerDay} 次，随洞天阶段提升）；材料境界与成熟次数按播种时境界（持「造化」者在育作物随你境界同步）`,
      `每株每日可培育 ${growMax} 次（瓶中灵田 1 / 掌中福地 2 / 造化洞天 3，多次培育须持仙职「造化」，否则恒为 1 次）；` +
        `每次培育进度 +1，同时有 ${pctRate(qualRate)} 概率提升品质；按当前境界播种，培育 ${water} 次成熟`,
      waterNoteText(waters),
      '株数无上限：无空槽时播种会自动新增一株',
      '持仙职「造化」：播种境界 +1（二档 +2，封顶道祖境），播种品质必定 +1 档（与九天息壤坛叠加，封顶仙品），培育与收获的品质可达仙品；' +
        `在育作物随你的大境界提升（成熟次数随之增加）；每次成熟额外收获 ${quanHarvestAdd.join(' / ')} 件（按档位，与两仪化生池的双倍收获叠加，一次至多 ${2 + Math.max(...quanHarvestAdd)} 件）`,
      '收获产出该槽播种时所选的类型（器材四类 / 丹材）',
      ...(builds ? buildingNotes(save, builds) : []),
      ...(stages.length >= 3 ? stageNotes(stages) : []),
    ],
  }
}
