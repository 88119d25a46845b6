// What things are worth. The arithmetic keeps its order: a product a hair below a half is no tie, and rounds down.
import { getXunBaoCost } from '../../../core/config'
import { parseCode } from '../../../core/items'
import { roundHalfEven } from '../../../core/numbers'
import { recordOf, strictAmount } from '../../../core/repair'
import type { ItemCode } from '../../../core/save'

/** What the sect's buildings do for the market. The market never asks the sect: its callers hand this in. */
export interface MarketBonus {
  buyDiscount: number // fraction taken off a purchase
  qdUpRate: number // chance of one quality more for a generated good
  recycleMul: number // factor on the recycle price of items
}

/** What is left out counts as no bonus. */
export type BonusGiven = Partial<MarketBonus> | null

export function normBonus(bonus?: BonusGiven): MarketBonus {
  const { buyDiscount, qdUpRate, recycleMul } = recordOf(bonus)
  return {
    buyDiscount: Math.min(strictAmount(buyDiscount), 1),
    qdUpRate: Math.min(strictAmount(qdUpRate), 1),
    recycleMul: strictAmount(recycleMul) || 1,
  }
}

/** The fortune that one piece fetches: 45 % of a treasure hunt at its realm, doubled with each quality. */
export function huiShouValue(code: ItemCode, mul = 1): number {
  const item = parseCode(code)
  if (!item) return 0
  if (item.cat === 'F') return 1
  return roundHalfEven((getXunBaoCost(item.tier) / 2) * 2 ** item.qd * 0.9 * (strictAmount(mul) || 1))
}

export function withDiscount(price: number, discount: number): number {
  return discount > 0 ? roundHalfEven(price * (1 - discount)) : price
}
