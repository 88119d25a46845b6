// 焚韵参道: buying chosen daos with dao-yun, so many of each kind a day, dearer the more the player owns.
import { usedToday } from '../allowance'
import { type DaDaoCaps, daDaoCanCap, daDaoCanPrice, djjOf } from '../config'
import { effDay } from '../day'
import { daoYunOf, spendDaoYun } from '../jinXing'
import { sum } from '../numbers'
import { done, type Refusal, type Result, refuse } from '../result'
import type { Save } from '../save'
import { cutPrice, ztRed } from './aid'
import { count, isAdvanced, isXian, learn, nameOf, owned, pool, state, XIAN } from './collection'

type Kind = keyof DaDaoCaps

/**
 * The order matters: planOf fills the plan in this order, so innate daos get the dao-yun first and
 * acquired daos take what remains.
 */
const KINDS: Kind[] = ['xian', 'hou']
const KIND_NAME: Record<Kind, string> = { xian: '先天', hou: '后天' }

export const STUDY_CLOSED = '需入太乙境后方可焚韵参道...'

/** All that today's allowances and the player's dao-yun can buy: the innate daos first, each kind in its order. */
interface StudyPlan extends Record<Kind, number[]> {
  /**
   * Tells a plan from a Refusal, so callers test `ok` before they read the lists.
   */
  ok: true
  prices: Record<Kind, number[]>
  /** Of one dao before the first is bought; the plan's own can be higher. */
  costXian: number
  costHou: number
  total: number
  n: number
}

/**
 * The stored counts belong to the day in `can.date`, so they are read through usedToday and not
 * directly.
 */
function canUsed(save: Save): DaDaoCaps {
  const { can } = state(save)
  return { xian: usedToday(can, 'xian'), hou: usedToday(can, 'hou') }
}

/** Infinite at 道祖境. */
export function canLeft(save: Save): DaDaoCaps {
  const cap = daDaoCanCap(djjOf(save))
  const used = canUsed(save)
  return { xian: cap.xian - used.xian, hou: cap.hou - used.hou }
}

/**
 * Only the kind of dao `i` affects the price, so any index of that kind gives the same answer.
 * `nOwned` counts both kinds and is passed in so that planOf can price daos not yet bought. With
 * `red` at 25, a list price of 100 becomes 75.
 */
export function canCostAt(nOwned: number, i: number, red: number): number {
  return cutPrice(daDaoCanPrice(isXian(i), nOwned), red)
}

export function canCost(save: Save, i: number): number {
  return canCostAt(count(save), i, ztRed(save))
}

/**
 * Checks nothing itself: callers must have made sure of allowance, ownership and dao-yun, because
 * the result of spendDaoYun is not looked at here.
 */
function buy(save: Save, idxs: number[], prices: number[]): void {
  for (const price of prices) spendDaoYun(save, price, '三千大道 · 参道')
  const { can } = state(save)
  // Today's counts are taken before the new date is written; afterwards, counts of an earlier day
  // would pass for today's.
  const { xian, hou } = canUsed(save)
  const innate = idxs.filter(isXian).length
  Object.assign(can, { date: effDay(can.date), xian: xian + innate, hou: hou + idxs.length - innate })
  learn(save, idxs)
}

/**
 * Only checks and quotes, spending nothing. An index without a name is refused before ownership
 * and kind are asked, since isXian would class a bad index as acquired.
 */
export function canCanDao(save: Save, i: number): { ok: true; cost: number } | Refusal {
  if (!isAdvanced(save)) return refuse(STUDY_CLOSED, 'realm')
  if (!nameOf(i)) return refuse('无此大道...', 'invalid')
  if (owned(save, i)) return refuse('此道已经领悟了...', 'owned')
  const kind = isXian(i) ? 'xian' : 'hou'
  if (canLeft(save)[kind] < 1) {
    return refuse(`今日${KIND_NAME[kind]}参道已达上限（${daDaoCanCap(djjOf(save))[kind]} 条）...`, 'cap')
  }
  const cost = canCost(save, i)
  return daoYunOf(save) < cost ? refuse(`道韵不足（需 ${cost}）...`, 'daoyun') : { ok: true, cost }
}

export function fenYunCanDao(save: Save, idx: number): Result<{ idx: number; name: string; cost: number }> {
  const check = canCanDao(save, idx)
  if (!check.ok) return check
  const { cost } = check
  buy(save, [idx], [cost])
  const name = nameOf(idx)
  return done(`焚韵参道，领悟【${name}】（消耗 ${cost} 道韵）`, { idx, name, cost })
}

const poolOf = (save: Save, kind: Kind) => pool(save, kind === 'xian')

/**
 * Simulates buying one by one without touching dao-yun or the collection.
 */
function planOf(save: Save): StudyPlan {
  const left = canLeft(save)
  const before = count(save)
  const red = ztRed(save)
  const plan: StudyPlan = {
    ok: true,
    xian: [],
    hou: [],
    prices: { xian: [], hou: [] },
    costXian: canCostAt(before, 0, red),
    costHou: canCostAt(before, XIAN, red),
    total: 0,
    n: 0,
  }
  for (const kind of KINDS) {
    // An infinite allowance works here too, as slice then takes the whole pool.
    for (const i of poolOf(save, kind).slice(0, left[kind])) {
      // Each planned dao raises the price basis for the next, across both kinds: with 100 owned
      // and two innate daos planned, the first acquired one is priced at 102 owned.
      const price = canCostAt(before + plan.n, i, red)
      // Ends this kind only; acquired daos are still tried when the next innate one is too dear.
      if (plan.total + price > daoYunOf(save)) break
      plan[kind].push(i)
      plan.prices[kind].push(price)
      plan.total += price
      plan.n++
    }
  }
  return plan
}

/**
 * Expects an empty plan and at least one free slot, as canBatchPlan ensures.
 */
function whyEmpty(save: Save, { costXian, costHou }: StudyPlan): Refusal {
  const lacking = KINDS.filter(kind => poolOf(save, kind).length > 0)
  if (lacking.length === 0) return refuse('三千大道已尽数领悟...', 'all')
  // A missing dao with a free slot was still not planned, so only its price can have stopped it.
  if (lacking.some(kind => canLeft(save)[kind] > 0)) {
    return refuse(`道韵不足（先天 ${costXian} / 后天 ${costHou} 道韵 / 条）...`, 'daoyun')
  }
  // One kind is left here: the free slot belongs to the kind that is complete, so the other has
  // used up its allowance.
  const [kind] = lacking
  const rest = `${KIND_NAME[kind]} ${poolOf(save, kind).length} 条`
  return refuse(`今日参道名额已用尽（尚余 ${rest} 未悟，明日再来）...`, 'cap')
}

/** Only reads, so that what a dialog shows is what will be bought. */
export function canBatchPlan(save: Save): StudyPlan | Refusal {
  if (!isAdvanced(save)) return refuse(STUDY_CLOSED, 'realm')
  if (sum(Object.values(canLeft(save))) < 1) {
    const { xian, hou } = daDaoCanCap(djjOf(save))
    return refuse(`今日参道已达上限（先天 ${xian} / 后天 ${hou} 条）...`, 'cap')
  }
  const plan = planOf(save)
  return plan.n > 0 ? plan : whyEmpty(save, plan)
}

export function fenYunCanDaoBatch(
  save: Save,
): Result<{ done: number; xianN: number; houN: number; cost: number }> {
  const plan = canBatchPlan(save)
  if (!plan.ok) return plan
  const { xian, hou, prices, total, n } = plan
  // Both lists run innate first, the order in which planOf computed the rising prices.
  buy(save, [...xian, ...hou], [...prices.xian, ...prices.hou])
  const msg = `焚韵参道 ${n} 条（先天 ${xian.length} · 后天 ${hou.length}），耗 ${total} 道韵`
  return done(msg, { done: n, xianN: xian.length, houN: hou.length, cost: total })
}
