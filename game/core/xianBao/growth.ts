// What fragments do to a treasure: levels (升阶), recast foundations (重铸), layers (淬炼), and all back (回炉重造).
import { countToday, isToday } from '../allowance'
import {
  xianBaoCapTaiYi,
  xianBaoRecastDayMax,
  xianBaoRecastFrag,
  xianBaoRefinePer,
  xianBaoUpFrag,
} from '../config'
import { effDay } from '../day'
import { done, type Refusal, type Result, refuse } from '../result'
import type { BaseKey, Save } from '../save'
import { fragOf } from '../xianYu'
import { refreshZhanLi } from '../xiuwei'
import { baseOf, validBase } from './foundations'
import { NO_SLOT, NO_TREASURE, slotName } from './looks'
import { layerPrice, spentOn } from './prices'
import {
  LV_MAX,
  maxLvOf,
  needLvOf,
  recastLeft,
  refineCapOf,
  returnFrag,
  slotLv,
  spendFrag,
  state,
  unlocked,
} from './record'

const NO_BASE = '请先选择一种道基...'

function tooFew(save: Save, cost: number): Refusal {
  return refuse(`仙宝碎片不足（需 ${cost}，现有 ${fragOf(save)}）...`)
}

/**
 * The cap itself tells which realm to name: the full level has none after it, the cap of 太乙 points
 * to 大罗境, and a lower one points to 太乙境.
 */
function atLevelCap(cap: number): Refusal {
  if (cap === LV_MAX) return refuse(`该仙宝已至满阶（${cap} 阶）...`)
  const realm = cap === xianBaoCapTaiYi ? '大罗境' : '太乙境'
  return refuse(`该仙宝已至本境界上限（${cap} 阶），需晋${realm}方可续升...`)
}

/** 0 for the first level, which is free, and where none can follow. */
export function upCost(save: Save, i: number): number {
  const lv = slotLv(save, i)
  // The price is looked up by the level already held: going from level 3 to 4 reads entry 3.
  return lv < maxLvOf(save) ? xianBaoUpFrag[lv] : 0
}

/** Obtains the treasure of an empty slot, or adds a level with its foundation. */
export function upgrade(
  save: Save,
  i: number,
  baseKey?: string,
): Result<{ lv: number; cost: number; base?: BaseKey }> {
  const slot = state(save).slots[i]
  if (!slot) return refuse(NO_SLOT)
  if (!unlocked(save, i)) return refuse(`该仙宝槽需仙职 ${needLvOf(i)} 级解锁...`)
  if (slot.lv >= maxLvOf(save)) return atLevelCap(maxLvOf(save))
  // The first level is free and brings no foundation, so any baseKey is ignored and `base` stays
  // one entry shorter than the level: level 4 has three.
  if (slot.lv === 0) {
    slot.lv = 1
    return done(`${slotName(save, i)} 已获得（1 阶）`, { lv: 1, cost: 0 })
  }
  if (!validBase(baseKey)) return refuse(NO_BASE)
  const cost = upCost(save, i)
  // Paying comes after all other checks, so no refusal can follow a payment. The cost is read
  // before the level rises, or it would be that of the next step.
  if (!spendFrag(save, cost)) return tooFew(save, cost)
  slot.lv++
  slot.base.push(baseKey)
  refreshZhanLi(save)
  return done(`升阶至 ${slot.lv} 阶（${baseOf(baseKey).name}）`, { lv: slot.lv, cost, base: baseKey })
}

/** Replaces one foundation; `idx` 0 is that of level 2. */
export function recast(save: Save, i: number, idx: number, baseKey?: string): Result {
  const treasures = state(save)
  const slot = treasures.slots[i]
  if (!slot) return refuse(NO_SLOT)
  if (slotLv(save, i) < 2) return refuse('该仙宝尚无可重铸的道基...')
  const at = Math.floor(idx)
  // A negative, too large or NaN index finds no entry and ends here; 1.7 is floored to 1, the
  // foundation of level 3.
  if (!slot.base[at]) return refuse('该阶道基不存在...')
  if (!validBase(baseKey)) return refuse(NO_BASE)
  // Refused before anything is paid or counted, so choosing the same foundation costs neither
  // fragments nor one of the day's recasts.
  if (slot.base[at] === baseKey) return refuse('道基未改变...')
  if (recastLeft(save) < 1) return refuse(`今日已重铸 ${xianBaoRecastDayMax} 次，请明日再试...`)
  if (!spendFrag(save, xianBaoRecastFrag)) return tooFew(save, xianBaoRecastFrag)
  slot.base[at] = baseKey
  // Summed up on the slot so that rollRefundOf can give it back; rollback sets it to 0 again.
  slot.rcCost += xianBaoRecastFrag
  // Counted before the message is built, since recastLeft is asked again there and has to leave
  // this recast out.
  countToday(treasures.recastDay)
  refreshZhanLi(save)
  return done(`已重铸为「${baseOf(baseKey).name}」（今日剩余 ${recastLeft(save)} 次）`)
}

/** 0 where no layer can follow now. */
export function refineCost(save: Save, i: number): number {
  const slot = state(save).slots[i]
  // Layers wait for the level cap. When a new realm raises that cap, a treasure with layers costs
  // 0 here again until its level has caught up.
  return slot && slot.lv >= maxLvOf(save) && slot.refine < refineCapOf(save) ? layerPrice(slot.refine) : 0
}

export function refine(save: Save, i: number): Result<{ refine: number; cost: number }> {
  const slot = state(save).slots[i]
  if (!slot) return refuse(NO_SLOT)
  if (slotLv(save, i) < 1) return refuse(NO_TREASURE)
  if (slot.lv < maxLvOf(save)) return refuse('升至本境界上限后方可淬炼...')
  if (slot.refine >= refineCapOf(save)) return refuse(`淬炼已至上限（${refineCapOf(save)} 层）...`)
  // The checks above cover each case in which refineCost answers 0, so what is paid here is a real
  // layer price.
  const cost = refineCost(save, i)
  if (!spendFrag(save, cost)) return tooFew(save, cost)
  slot.refine++
  refreshZhanLi(save)
  return done(`淬炼至 ${slot.refine} 层（道基每条 +${xianBaoRefinePer}）`, { refine: slot.refine, cost })
}

/** At today's prices, also for what an earlier life paid. */
export function rollRefundOf(save: Save, i: number): number {
  const slot = state(save).slots[i]
  // A recast changes neither the level nor the layers nor the number of foundations, so its cost
  // can only come from rcCost.
  return slot && slot.lv > 0 ? spentOn(slot) + slot.rcCost : 0
}

/** One reforging a day serves all treasures. */
export function rollUsed(save: Save): boolean {
  return isToday(state(save).rollDay)
}

/** Back to level 1 for all fragments spent. Name and icon stay. */
export function rollback(save: Save, i: number): Result<{ refund: number }> {
  const treasures = state(save)
  const slot = treasures.slots[i]
  if (!slot) return refuse(NO_SLOT)
  if (slotLv(save, i) < 1) return refuse(NO_TREASURE)
  if (rollUsed(save)) return refuse('今日已回炉重造（三件共用每日 1 次），请明日再试...')
  // Refused before rollDay is set, so trying it on a treasure of level 1 doesn't use up the day
  // for the other two.
  if (slot.lv < 2) return refuse('1 阶仙宝尚无碎片消耗可返还...')
  // Has to be read before the slot is reset below, while its levels, layers and recast costs are
  // still there to count.
  const refund = rollRefundOf(save, i)
  returnFrag(save, refund)
  Object.assign(slot, { lv: 1, base: [], refine: 0, rcCost: 0 })
  treasures.rollDay = effDay(treasures.rollDay)
  refreshZhanLi(save)
  return done(`回炉重造：退回 1 阶，返还仙宝碎片 ${refund}（三件共用每日 1 次，明日可再回炉）`, { refund })
}
