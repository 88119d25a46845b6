// The player's living: hunt for treasure, use what is of use, craft the materials, and sell the rest.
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
import { isWellOff, repeat } from './habits'
import { awakenPowers } from './rebirth'
import * as training from './training'

/** Ten-pulls from one visit of the market to the next, and while the hunt does not pay yet. */
const TEN_PULLS = 10
const FEW_TEN_PULLS = 2
/** Even a player who lacks nothing goes out so often, for the day's pills. */
const DAILY_OUTINGS = 2
/** A lock covers every piece of a code. Of more than these the player sells all and finds new ones. */
const MOST_KEPT = { materials: 3, pills: 40 }
/** From this level of 青龙 on, what a hunt finds sells for more than it cost. */
const PAYING_LUCK = 28
const QING_LONG = 0
const [TIAN, XIAN] = [3, 4]

const huntPays = (save: Save) => pet.levelOf(save, QING_LONG) >= PAYING_LUCK

const tenPullPrice = (tier: number) => getXunBaoCost(tier) * xunBao10CostMul

/** Whether a piece can go without leaving the body short. */
const spareIn = (save: Save) => (code: ItemCode) =>
  countInBag(save, code) > Number(training.bodyMaterials(save).includes(code))

/** The realms that hold something which the player lacks, the most pressing first. */
function wantedRealms(save: Save): number[] {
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
  const few = (codes: ItemCode[], most: number) =>
    codes.filter(code => countInBag(save, code) > 0 && countInBag(save, code) <= most)
  const pills = isXian(save) ? [`B${djj}A${XIAN}`, `B${djj}A${TIAN}`, `B${djj}B${TIAN}`] : []
  return [
    ...few(training.bodyMaterials(save), MOST_KEPT.materials),
    ...few([`B${djj}B2`, ...pills], MOST_KEPT.pills),
  ]
}

/** Locks the keepsakes and nothing else, and sells all that is not divine. */
function sellTheRest(save: Save): void {
  const kept = new Set(keepsakes(save))
  for (const code of [...market.lockList(save)]) if (!kept.delete(code)) market.toggleLock(save, code)
  for (const code of kept) market.toggleLock(save, code)
  market.huiShouBatch(save, [], range(XIAN + 1), [...'ABCD'], marketBonus(save))
}

/** Tells whether anything was found. */
function search(save: Save, tier: number, tenPulls: number): boolean {
  let left = tenPulls
  return repeat(() => left-- > 0 && pull(save, tier, true)) > 0
}

/** The pills that a mortal takes are enough for three levels, or for 厚积薄发. */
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

/** The richest realm that the player can go on searching. */
function richestRealm(save: Save): number {
  return range(djjOf(save), 1).findLast(tier => tenPullPrice(tier) * 3 <= getJiYuan(save)) ?? 1
}

/** Where to search next: for what is lacking, else for pills and fortune. 0 = nowhere. */
function nextRealm(save: Save, outing: number): number {
  const [wanted] = wantedRealms(save)
  const richest = richestRealm(save)
  const needsPills = !isXian(save) && save.xiuWei.xiuWei < needOf(save)
  if (!huntPays(save)) return wanted ?? (needsPills ? richest : 0)
  if (wanted) return Math.min(wanted, richest)
  return needsPills || outing < DAILY_OUTINGS || !isWellOff(save, 2) ? richest : 0
}

/** To a realm and back to the market. False when nothing is wanted, or fortune or the day's pulls have run out. */
export function goOut(save: Save, outing: number): boolean {
  const tier = nextRealm(save, outing)
  const found = tier > 0 && search(save, tier, huntPays(save) ? TEN_PULLS : FEW_TEN_PULLS)
  if (found) sortOut(save)
  return found
}

/** What is found at nightfall stays in the bags until tomorrow. */
export function stockUp(save: Save): void {
  search(save, richestRealm(save), FEW_TEN_PULLS)
}

export const takePills = (save: Save) => training.takeDailyPills(save, spareIn(save))

/** A mortal buys what the body lacks, where a stall has it. */
export function goShopping(save: Save): void {
  if (isXian(save)) return
  const bonus = marketBonus(save)
  for (const code of training.bodyMaterials(save)) {
    for (const buy of [market.buyShop2, market.buyShop1]) {
      if (countInBag(save, code) === 0) buy(save, code, bonus)
    }
  }
}
