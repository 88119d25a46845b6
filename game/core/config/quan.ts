// 权柄: the four authorities. One is held through a slot of this life's immortal post, or inherited from earlier
// lives through a dao fruit, whose tier karma can raise. Taking an inherited authority again adds a tier for this
// life. 天人共敕, the Joint Decree, rewards inherited authorities whatever their tier.

import type { Save } from '../save'
import { cycleOf } from './cycle'
import { listOf, wholeFrom } from './read'

/** The ids of the authorities as saves hold them; never renumbered. */
export const QUAN = { tianXing: 1, zaoHua: 2, jiuZhuan: 3, qiYun: 4 }

export interface Quanbing {
  id: number
  name: string
  note: string // all tiers in one line
  tn: string[] // the effect of each tier
}

/** In the order of their ids, on which every table by `id - 1` relies. */
export const quanbing: Quanbing[] = [
  {
    id: QUAN.tianXing,
    name: '天刑',
    note: '突破道行 ×0.8 / ×0.72；雷劫 / 仙劫门槛 ×0.9 / ×0.85；凡界道龄 ×0.7 / ×0.5；论剑 / 讨伐 / 生命禁区每日次数 ×2 / ×3（凡界两项次世起生效）',
    tn: [
      '突破道行 ×0.8；雷劫 / 仙劫门槛 ×0.9；凡界道龄 ×0.7；论剑 / 讨伐 / 禁区次数 ×2（凡界两项次世起）',
      '突破道行 ×0.72；雷劫 / 仙劫门槛 ×0.85；凡界道龄 ×0.5；次数 ×3',
    ],
  },
  {
    id: QUAN.zaoHua,
    name: '造化',
    note: '丹堂灵材与洞天作物初始大境界 +1 / +2（道祖境改品质 +1）；洞天灵田成熟多收 1 / 2 件、播种品质 +1、日培次数 +1（均不随档位）',
    tn: [
      '丹堂灵材与洞天作物初始大境界 +1（道祖境改品质 +1）；灵田多收 1 件、播种品质 +1、日培次数 +1',
      '初始大境界 +2；灵田多收 2 件（品质与次数不随档位）',
    ],
  },
  {
    id: QUAN.jiuZhuan,
    name: '九转',
    note: '装备战力 / 丹效 / 先天灵宝 / 道纹词条 ×1.2 / ×1.4 / ×1.6；丹药日服上限 ×2 / ×3 / ×4（与八卦炉加算）',
    tn: [
      '装备战力 / 丹效 / 灵宝 / 道纹词条 ×1.2；丹药日服上限 ×2',
      '装备战力 / 丹效 / 灵宝 / 道纹词条 ×1.4；丹药日服上限 ×3',
      '装备战力 / 丹效 / 灵宝 / 道纹词条 ×1.6；丹药日服上限 ×4',
    ],
  },
  {
    id: QUAN.qiYun,
    name: '气运',
    note: '随机品质再高一档的概率 33% / 50% / 65%；灵宝 / 道纹玉可至神品，装备 / 器材次世起、丹药 / 丹材三周目起可至神品（意境封仙品）',
    tn: [
      '随机品质再高一档 33%；灵宝 / 道纹玉可至神品，装备 / 器材次世起、丹药 / 丹材三周目起',
      '随机品质再高一档 50%（神品范围同前）',
      '随机品质再高一档 65%（神品范围同前）',
    ],
  },
]

/** The highest tier of each authority, and the karma that raises an inherited one to tier 2 and 3; by id - 1. */
export const quanTierMax = [2, 2, 3, 3]
export const quanUpCost = [[200], [200], [200, 300], [300, 400]]

/** 气运 can be taken in this life from 大罗境 on. */
export const quanbing4Djj = 13

// What an authority does, by tier - 1: read these through `quanEffect`.

// 天刑, factors on
export const quanBreakMul = [0.8, 0.72] // the cultivation that the next level needs
export const quanTribMul = [0.9, 0.85] // the thresholds of tribulations
export const quanDaoLinMul = [0.7, 0.5] // the dao age that a mortal major realm asks for
export const quanDayMul = [2, 3] // the day's duels, hunts and forbidden-zone fights
// 造化, added to
export const quanMatAdd = [1, 2] // the realm of pill-hall materials and of sown crops
export const quanHarvestAdd = [1, 2] // the items of a mature harvest
// 九转, factors on
export const quanEquipMul = [1.2, 1.4, 1.6] // the combat power of equipment
export const quanDanMul = [1.2, 1.4, 1.6] // the yield of pills
export const quanLingBaoMul = [1.2, 1.4, 1.6] // what the gems of worn equipment add up to
export const quanDaoWenMul = [1.2, 1.4, 1.6] // dao-pattern entries, resistance aside
export const quanDanDayBonus = [1, 2, 3] // added to the multiplier of the daily pill limits
// 气运
export const quanQdRate = [33, 50, 65] // percent chance that a random quality rises by one

/** The quality at which the step of 气运 ends: 仙, or 神 where the category's cycle is reached. */
const quanQdMax = 4
export const quanQdMaxShen = 5

/** The first cycle in which 气运 lifts a category to 神. Categories that are missing here stay at 仙. */
const quanShenCat: Partial<Record<string, number>> = {
  A: 2, // equipment
  C: 2, // forging materials
  Y: 1, // gems
  W: 1, // dao-pattern stones
  B: 3, // pills
  D: 3, // alchemy materials
}

/** Percent of the Joint Decree for each inherited authority. */
export const gongChiPer = 25

const tierMaxOf = (id: number) => quanTierMax[id - 1] || 1

function takenNow(save: Save | null | undefined, id: number): boolean {
  return listOf(save?.xianZhi?.quan).includes(id)
}

/** The derived list of ids can lag behind the fruits, so that either of them counts. */
function inherited(save: Save | null | undefined, id: number): boolean {
  const past = save?.transcend
  return listOf(past?.quan).includes(id) || listOf(past?.fruits).includes('quan' + id)
}

/** The inherited tier alone, 0 = not inherited. */
export function quanFruitTier(save: Save | null | undefined, id: number): number {
  if (!inherited(save, id)) return 0
  return Math.min(wholeFrom(1, listOf(save?.transcend?.qTier)[id - 1]), tierMaxOf(id))
}

/** The tier in force, 0 = not held. */
export function quanTier(save: Save | null | undefined, id: number): number {
  return Math.min(quanFruitTier(save, id) + (takenNow(save, id) ? 1 : 0), tierMaxOf(id))
}

export function hasQuanbing(save: Save | null | undefined, id: number): boolean {
  return quanTier(save, id) > 0
}

/** What an effect table gives at the tier in force, or `without` when the authority isn't held. */
export function quanEffect(
  save: Save | null | undefined,
  id: number,
  byTier: number[],
  without: number,
): number {
  const tier = Math.min(quanTier(save, id), byTier.length)
  return tier > 0 ? byTier[tier - 1] : without
}

export function quanDayMulOf(save?: Save | null): number {
  return quanEffect(save, QUAN.tianXing, quanDayMul, 1)
}

/** The highest quality that the step of 气运 reaches for items of a category letter. */
export function quanQdCap(save?: Save | null, cat?: string): number {
  const from = cat ? quanShenCat[cat] : undefined
  return from && cycleOf(save) >= from ? quanQdMaxShen : quanQdMax
}

export function gongChiCount(save?: Save | null): number {
  return quanbing.filter(({ id }) => quanFruitTier(save, id) > 0).length
}

export function gongChiPct(save?: Save | null): number {
  return gongChiCount(save) * gongChiPer
}

/** ×1 to ×2 on virtue and on the experience of sect tasks. */
export function gongChiMul(save?: Save | null): number {
  return 1 + gongChiPct(save) / 100
}
