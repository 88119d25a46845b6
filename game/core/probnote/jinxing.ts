// 金性 and 周天星炼: how often natures and stars come by chance, and what a chosen one costs.
import {
  jinXingGroups,
  jinXingNeed,
  jinXingPalaceDiscount,
  jinXingRate,
  palaceFullLv,
  zhouTianBonus,
  zhouTianNeedText,
  zhouTianOpenDjj,
  zhouTianOutCap,
  zhouTianRate,
  zhouTianTierName,
} from '../config'
import { natureCost } from '../jinXing'
import { QUADRANTS } from '../mansions'
import { range, sum } from '../numbers'
import { starCost } from '../zhouTian'
import { type Notice, pct, pctRate, type Section, table } from './parts'

/**
 * Builds two sibling notices, for natures and for stars, each with a table of chance drops, a
 * table of costs and a table of discounts or milestones. Both take their drop table from
 * `chances`, which walks this list to fix the row order and the labels. The costs are asked from
 * the same functions of core/jinXing and core/zhouTian that take a position and a level or a zone
 * size. Neither notice depends on the save.
 */
const ACTS: [key: keyof typeof zhouTianRate, label: string][] = [
  ['cult', '打坐'],
  ['wudao', '每日悟道'],
  ['duel', '升仙道台'],
  ['boss', '镇压劫余'],
  ['xianyu', '仙域探索'],
  ['shengming', '生命禁区'],
  ['nvdi', '红尘成仙·无名女帝'],
]

/** A zone of the lesser circuit, and the smallest and the largest mansion. */
const ZONES: [label: string, stars: number][] = [
  ['天罡 / 地煞 · 每区 9', 9],
  ['觜宿 · 2 星', 2],
  ['井宿 · 33 星', 33],
]

/**
 * An activity missing from `rates` gets no row, while one present with a rate of 0 is still shown
 * as 0%. The rates are percent points already.
 */
function chances(name: string, rates: Record<string, number>): Section {
  const rows = ACTS.filter(([key]) => key in rates).map(([key, label]) => [label, pct(rates[key])])
  return table(name, ['玩法', '单次'], rows)
}

/** Of all natures, with every shrine at one level. */
function costOfAll(shrineLv: number): number {
  // Adds one nature's cost per quadrant and multiplies by the number of groups, since the cost
  // depends only on the quadrant and the shrine level.
  return jinXingGroups.length * sum(QUADRANTS.map((_, q) => natureCost(q, shrineLv)))
}

export function buildJinxing(): Notice {
  const costs = QUADRANTS.map(({ short }, q) => [`${short}宿`, `第 ${q + 1} 道`, `${natureCost(q, 0)}`])
  // The discount grows linearly: at 0.05 a level, level 3 would read −15%.
  const discounts = range(palaceFullLv, 1).map(lv => [
    `道场 ${lv} 级`,
    `−${pctRate(jinXingPalaceDiscount * lv)}`,
  ])
  // Gives the total without shrines first, then with all of them at full level.
  const whole = ['全参悟总需', `${costOfAll(0)} ~ ${costOfAll(palaceFullLv)} 道韵`]
  return {
    title: '金性概率公示',
    sections: [
      chances('顿悟掉率（降率后）', jinXingRate),
      table('参悟消耗（道韵）', ['象位', '象序', '消耗'], costs),
      table('象位道场折扣', ['道场', '折扣'], [...discounts, whole]),
    ],
    notes: [
      '点亮：于「域外星空」掷骰后，沿途经过与落点的星宿格永久点亮（计收集成就；参悟无需点亮）',
      '参悟：按象序（青龙 → 朱雀）递进、组内须按序；象位道场每级降低道韵消耗',
      '顿悟：日常打坐 / 每日悟道 / 升仙道台 / 镇压劫余 / 生命禁区皆有机会额外获得一道金性（生命禁区含古族与普通禁区之主）',
      `金性不掉物品、不占背包；累计不消耗，用于真仙境各阶晋升门槛（${Object.values(jinXingNeed).join(' / ')} 道）`,
    ],
  }
}

export function buildZhouTian(): Notice {
  // The range runs from the first star of a zone to its last, so a zone of 9 asks for positions 1
  // and 9.
  const costs = ZONES.map(([label, stars]) => [label, `${starCost(1, stars)} ~ ${starCost(stars, stars)}`])
  const shares = zhouTianBonus.map(bonus => bonus.daoYun)
  // Tiers count from 1, so entry 0 of `zhouTianTierName` is not shown. Each row is cumulative:
  // tier 2 adds shares 0 and 1.
  const milestones = range(shares.length, 1).map(tier => [
    zhouTianTierName[tier],
    `+${pctRate(sum(shares.slice(0, tier)))}`,
  ])
  return {
    title: '周天星炼概率公示',
    sections: [
      chances('感星掉率', zhouTianRate),
      table('引星消耗（道韵）', ['分区', '消耗'], costs),
      table('三档里程碑', ['档位', '产出加成'], milestones),
    ],
    notes: [
      '感星：仙界日常玩法结算时按率掉落一颗尚未入体的星辰；引星：耗道韵定向引星入体，同一分区内须按序递进',
      '境界：「金性」真仙境起、「道脉」金仙境起、「周天」太乙境起（真仙境只能参悟金性）',
      `星辰入体累计不消耗，用于金仙境 / 太乙境各阶晋升门槛（金仙 ${zhouTianNeedText(zhouTianOpenDjj)}、太乙 ${zhouTianNeedText(zhouTianOpenDjj + 1)}）`,
      `三档里程碑产出加成与大道里程碑 / 道域共鸣 / 天赋体质同池，道韵 / 仙德 / 仙宝碎片各轴合计封顶 +${pctRate(zhouTianOutCap)}`,
    ],
  }
}
