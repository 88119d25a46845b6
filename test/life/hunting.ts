// The player's living: hunt for treasure, use what is of use, craft the materials, and sell the rest.
import { bump } from '../../game/core/achieve'
import * as body from '../../game/core/body'
import { djjOf, getXunBaoCost, xunBao10CostMul } from '../../game/core/config'
import * as destiny from '../../game/core/destiny'
import { getJiYuan } from '../../game/core/economy'
import { countInBag } from '../../game/core/items'
import { range } from '../../game/core/numbers'
import * as pet from '../../game/core/pet'
import type { ItemCode, Save } from '../../game/core/save'
import { isXian } from '../../game/core/unit'
import { needOf, thickInfo } from '../../game/core/xiuwei'
import { pull } from '../../game/core/xunBao'
import { marketBonus } from '../../game/core/zongMen'
import * as craft from '../../game/pkgPlay/core/craft'
import * as market from '../../game/pkgPlay/core/market'
import { repeat } from './habits'
import { awakenPowers } from './rebirth'
import * as training from './training'

/** Ten-pulls from one visit of the market to the next. */
const TEN_PULLS = 10
/** From this level of 青龙 on, what a hunt finds sells for more than it cost. */
const PAYING_LUCK = 28
const QING_LONG = 0
const [TIAN, XIAN] = [3, 4]

export const huntPays = (save: Save) => pet.levelOf(save, QING_LONG) >= PAYING_LUCK

const tenPullPrice = (tier: number) => getXunBaoCost(tier) * xunBao10CostMul

/** Whether a piece can go without leaving the body short. */
const spareIn = (save: Save) => (code: ItemCode) =>
  countInBag(save, code) > Number(training.bodyMaterials(save).includes(code))

/** The realms that hold something which the player lacks, the most pressing first. */
export function wantedRealms(save: Save): number[] {
  const djj = djjOf(save)
  const [dragon, ...beasts] = pet.levelsOf(save).map(level => pet.materialReq(level)?.tier ?? Infinity)
  const natal = range(djj, 1).filter(tier => !destiny.jingJieFull(save, tier))
  // Until the hunt pays, only what the gates ask for.
  const tiers = body.levelsOf(save).slice(0, huntPays(save) ? undefined : Math.ceil(djj / 2) + 1)
  const luxuries = huntPays(save) ? [...beasts, ...natal] : []
  const others = [...tiers.map(level => level + 1), ...luxuries].sort((a, b) => a - b)
  return [dragon, ...others].filter(tier => tier <= djj)
}

function useGoods(save: Save): void {
  training.refineBody(save)
  training.feedBeasts(save)
  training.dress(save)
  training.reshapeRoots(save, spareIn(save))
  awakenPowers(save)
}

/** The breakthrough pill, what the body waits for, and the fine pills that an immortal takes at nightfall. */
function keepsakes(save: Save): ItemCode[] {
  const djj = djjOf(save)
  const rare = training.bodyMaterials(save).filter(code => countInBag(save, code) <= 3)
  const pills = isXian(save) ? [`B${djj}A${XIAN}`, `B${djj}A${TIAN}`, `B${djj}B${TIAN}`] : []
  return [...rare, ...[`B${djj}B2`, ...pills].filter(code => countInBag(save, code) <= 40)]
}

export function sellTheRest(save: Save): void {
  const kept = new Set(keepsakes(save).filter(code => countInBag(save, code) > 0))
  for (const code of [...market.lockList(save)]) if (!kept.delete(code)) market.toggleLock(save, code)
  for (const code of kept) market.toggleLock(save, code)
  const sold = market.huiShouBatch(save, [], range(XIAN + 1), [...'ABCD'], marketBonus(save))
  if (sold.ok) bump(save, 'sell', sold.value)
}

/** Tells whether anything was found. */
function search(save: Save, tier: number, tenPulls: number): boolean {
  let left = tenPulls
  return repeat(() => left-- > 0 && pull(save, tier, true)) > 0
}

export function sortOut(save: Save): void {
  useGoods(save)
  craft.craftAll(save, 0)
  craft.craftAll(save, 1)
  useGoods(save)
  training.refineNatal(save)
  const { open, cost } = thickInfo(save)
  training.takeMortalPills(save, open ? cost : needOf(save) * 3, spareIn(save))
  sellTheRest(save)
}

/** One outing to a realm and back to the market. False when the fortune or the day's pulls don't allow it. */
export function hunt(save: Save, tier: number): boolean {
  const affordable = Math.floor(getJiYuan(save) / tenPullPrice(tier))
  const found = search(save, tier, Math.min(huntPays(save) ? TEN_PULLS : 2, affordable))
  if (found) sortOut(save)
  return found
}

/** The richest realm that the player can go on searching. */
export function richestRealm(save: Save): number {
  return range(djjOf(save), 1).findLast(tier => tenPullPrice(tier) * 3 <= getJiYuan(save)) ?? 1
}

/** What is found at nightfall stays in the bags until tomorrow. */
export function stockUp(save: Save): void {
  search(save, richestRealm(save), 2)
}

export const takePills = (save: Save) => training.takeDailyPills(save, spareIn(save))

/** A mortal buys what the body lacks, where a stall has it. */
export function goShopping(save: Save): void {
  if (isXian(save)) return
  const bonus = marketBonus(save)
  for (const code of training.bodyMaterials(save)) {
    for (const buy of [market.buyShop2, market.buyShop1]) {
      if (countInBag(save, code) > 0) break
      const bought = buy(save, code, bonus)
      if (bought.ok) bump(save, 'buy', bought.price)
    }
  }
}
