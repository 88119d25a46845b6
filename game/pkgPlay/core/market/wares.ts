// What the two stalls have to offer, at prices before any discount.
import { djjOf, MAX_ITEM_TIER, QD_TIAN, QD_XIAN } from '../../../core/config'
import { isWeekend } from '../../../core/day'
import { pickOne, rollInt } from '../../../core/draws'
import { EQUIP_LETTERS } from '../../../core/items'
import { range, roundHalfEven } from '../../../core/numbers'
import { daySeed, mulberry32, rollWeighted } from '../../../core/random'
import type { DateKey, ItemCode, Save } from '../../../core/save'
import { codeUp } from '../../../core/xianZhi'
import { huiShouValue } from './prices'

export interface Ware {
  code: ItemCode
  price: number
  sold?: boolean // only the merchant runs out
}

/** The local stall asks this many times the recycle price. */
export const FIXED_MULT = 2

/** The merchant's goods of a day, the qualities of his base roll and their weights, which add up to 98. */
export const SHOP2_COUNT = 5
export const QD_ORDER = [0, 1, 2, 3]
export const QD_WEIGHT = [68, 20, 8, 2]

const tierOf = (save: Save) => Math.min(djjOf(save), MAX_ITEM_TIER)

/** The further a realm lies below the player's, the finer its equipment on sale: every quality up to 天. */
const qualitiesByGap = (gap: number) => range(Math.min(gap, QD_TIAN) + 1)

/** The one quality in which a realm's pills are sold; -1 for the player's own realm, whose pills are not. */
function pillQdByGap(gap: number): number {
  return gap < 1 ? -1 : Math.min(gap - 1, QD_TIAN)
}

/** The local stall: the player's realm first, then each lower one. The same on every day. */
export function shop1Raw(save: Save): Ware[] {
  const top = tierOf(save)
  const codes: ItemCode[] = []
  for (const gap of range(top)) {
    const tier = top - gap
    for (const slot of EQUIP_LETTERS) codes.push(...qualitiesByGap(gap).map(qd => `A${tier}${slot}${qd}`))
    const pillQd = pillQdByGap(gap)
    if (pillQd >= 0) codes.push(`B${tier}A${pillQd}`, `B${tier}B${pillQd}`)
  }
  return codes.map(code => ({ code, price: huiShouValue(code) * FIXED_MULT }))
}

/** Looks like FNV-1a, but its products lose their lowest bits. An exact `hashStr` would bring other goods. */
function hashNum(text: string): number {
  let hash = 2166136261
  for (let i = 0; i < text.length; i++) hash = ((hash ^ text.charCodeAt(i)) * 16777619) >>> 0
  return hash
}

function upQd(qd: number): number {
  return Math.min(qd + 1, QD_XIAN)
}

/** Equipment, its material, both pills and their material; a weekend and the sect's 巡天阁 raise their quality. */
export function _rollShop2Codes(
  rng: () => number,
  tier: number,
  weekend: boolean,
  qdUpRate: number,
): ItemCode[] {
  const slot = () => pickOne([...EQUIP_LETTERS], rng)
  const goods = [`A${tier}${slot()}`, `C${tier}${slot()}`, `B${tier}A`, `B${tier}B`, `D${tier}A`]
  return goods.map(good => {
    let qd = QD_ORDER[rollWeighted(QD_WEIGHT, rng)]
    if (weekend) qd = upQd(qd)
    if (qdUpRate > 0 && rng() < qdUpRate) qd = upQd(qd)
    return good + qd
  })
}

/**
 * The merchant's goods of a day, at 1.2 to 3 times their recycle price. They come from a generator of their own;
 * only Providence draws from the shared stream.
 */
export function rollShop2(save: Save, day: DateKey, qdUpRate: number): Ware[] {
  const tier = tierOf(save)
  if (tier < 1) return []
  const rng = mulberry32(hashNum(`wbl2${day}_${tier}_${daySeed(save.seedDay, save.seedStamp)}`))
  return _rollShop2Codes(rng, tier, isWeekend(day), qdUpRate).map(rolled => {
    const code = codeUp(save, rolled)
    return { code, price: roundHalfEven(huiShouValue(code) * (1.2 + rollInt(0, 18, rng) / 10)), sold: false }
  })
}
