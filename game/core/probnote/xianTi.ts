// 天赋体质: the tiers that awakening and evolving draw, and what each physique raises.
import {
  xianTiCutDayMax,
  xianTiCutRate,
  xianTiDayMaxCap,
  xianTiEvolveDayMax,
  xianTiTierWeight,
  xianTiUltRate,
} from '../config'
import { sum } from '../numbers'
import { axisName, TIER_NAMES, TIZHI, tierColor } from '../xianTi'
import { cell, cells, type Notice, pct, pctRate, type Row, row, tierOrder } from './parts'

/**
 * Spreads the chance over the tiers strictly above `from` by dividing each weight by their sum.
 * Were the weights 50, 30, 15 and 5, `from` = 1 would give above = 20 and a row of —, —, 75 and
 * 25. The top tier has nothing above it, so the caller slices it off.
 */
function evolvingFrom(name: string, from: number): Row {
  const above = sum(xianTiTierWeight.slice(from + 1))
  const chances = xianTiTierWeight.map((weight, tier) =>
    tier > from ? cell(pct((weight / above) * 100), tierColor(tier)) : cell('—'),
  )
  return row([cell(`自${name}品`), ...chances])
}

/**
 * `id` is an index into TIZHI, as tierOrder hands it out, and not a place in the table.
 */
function effectOf(id: number): Row {
  const { name, tier, axis } = TIZHI[id]
  return row([
    cell(name, tierColor(tier)),
    cell(`${TIER_NAMES[tier]}品`, tierColor(tier)),
    cell(axisName(axis)),
  ])
}

/**
 * Takes no save, so the figures are the same for each player. The awakening weights are printed
 * without normalising, so xianTiTierWeight has to add up to 100 for that table to show true
 * chances.
 */
export function buildXianTi(): Notice {
  const awakening = TIER_NAMES.map((name, tier) =>
    row([name, pct(xianTiTierWeight[tier])].map(text => cell(text, tierColor(tier)))),
  )
  return {
    title: '天赋体质概率公示',
    sections: [
      { name: '觉醒档位概率', head: cells('体质档位', '概率'), rows: awakening },
      {
        name: '蜕变（严格升档）',
        head: cells('当前', ...TIER_NAMES),
        rows: TIER_NAMES.slice(0, -1).map(evolvingFrom),
      },
      {
        name: '体质效果',
        head: cells('体质', '档位', '加成'),
        rows: tierOrder(TIZHI, TIER_NAMES.length).map(effectOf),
      },
    ],
    notes: [
      '觉醒：以道韵觉醒一种体质（档内等概率）；随「自斩本源」推进池收缩、按剩余体质重归一化',
      `蜕变：从严格高于当前档位的体质中随机换一种（不含当前与已自斩者）；消耗逐次翻倍，每次觉醒后重新计起；首世每日 ${xianTiEvolveDayMax} 次，每多一世 +2 次，至多 ${xianTiDayMaxCap} 次`,
      '体质效果数值随淬炼层数递增',
      '淬炼：确定性提升层数（不掷随机数），故不入本公示',
      `自斩本源：天品及以上淬至九重方可自斩；首世每日 ${xianTiCutDayMax} 次，每多一世 +1 次，至多 ${xianTiDayMaxCap} 次；永久保留其 ${pctRate(xianTiCutRate)} 本源加成，该体质此后不再出现`,
      `集齐全部天品与仙品本源后觉醒元始道体，本源效果翻倍为 ${pctRate(xianTiUltRate)}`,
    ],
  }
}
