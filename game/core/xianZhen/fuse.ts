// 合成 and 转换: three gems become one of the next quality, or one gem changes its series. Nothing is left to chance.
import { QD_SHEN } from '../config'
import { getGoods } from '../items'
import { done, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { type Gem, gemAt, isSeries, nameOf, parseGem } from './gems'
import { type Cost, canPayCost, convCostOf, costText, fuseCostOf, payCost, timesAffordable } from './prices'
import { addGem, gemCountOf, takeGem } from './record'

export const FUSE_N = 3
/**
 * Caps one batch, its first fusion included: with 300 gems and ample currency, 99 fusions use 297
 * and leave 3.
 */
const BATCH_MAX = 99

interface Change {
  from: ItemCode
  to: ItemCode
  cost: Cost
}

/**
 * Checks nothing itself: callers must first have made sure that `count` gems are there and that
 * the cost is paid.
 */
function change(save: Save, from: Gem, count: number, to: Gem, cost: Cost): Change {
  takeGem(save, from.code, count)
  addGem(save, to.code)
  return { from: from.code, to: to.code, cost }
}

/**
 * Has no upper bound, so callers rule out `QD_SHEN` before they ask for the next quality.
 */
const finer = (gem: Gem) => gemAt(gem.series, gem.qd + 1)

/** How often gems and currency would last. */
export function fuseMaxTimes(save: Save, code: ItemCode): number {
  const gem = parseGem(code)
  if (!gem || gem.qd === QD_SHEN) return 0
  // The scarcer side decides: 10 gems of quality 0 would do for 3 fusions, but 250 仙缘 at 100 each
  // pay for 2, so the answer is 2.
  return Math.min(Math.floor(gemCountOf(save, code) / FUSE_N), timesAffordable(save, fuseCostOf(gem.qd)))
}

export function fuse(save: Save, code: ItemCode): Result<Change> {
  const gem = parseGem(code)
  if (!gem) return refuse('该先天灵宝不可合成...')
  if (gem.qd === QD_SHEN) return refuse('神品先天灵宝已至极境，不可再合...')
  if (gemCountOf(save, code) < FUSE_N) return refuse(`同名同品质 ${FUSE_N} 枚方可合成...`)
  const cost = fuseCostOf(gem.qd)
  // Paying comes after all other checks, because a refusal after it would cost the player currency
  // for nothing.
  if (!payCost(save, cost, '先天灵宝合成')) return refuse(`合成需 ${costText(cost)}，当前不足...`)
  const msg = `已将 ${FUSE_N} 枚『${nameOf(gem)}』合成『${nameOf(finer(gem))}』（耗 ${costText(cost)}）`
  return done(msg, change(save, gem, FUSE_N, finer(gem), cost))
}

/** Fuses one code as often as it can, but not its products. `cost` is that of one fusion. */
export function fuseBatch(save: Save, code: ItemCode): Result<Change & { times: number }> {
  const first = fuse(save, code)
  if (!first.ok) return first
  let times = 1
  // The count is tested before `fuse` runs, so no fusion goes uncounted at the cap. Otherwise the
  // first refusal, for want of gems or currency, ends the loop.
  while (times < BATCH_MAX && fuse(save, code).ok) times++
  const { from, to, cost } = first
  const names = `『${getGoods(from).name}』→『${getGoods(to).name}』`
  return done(`已批量合成 ${times} 次：${names}×${times}（每次耗 ${costText(cost)}）`, {
    from,
    to,
    cost,
    times,
  })
}

export function convert(save: Save, code: ItemCode, series: string): Result<Change> {
  const gem = parseGem(code)
  if (!gem) return refuse('该先天灵宝不可转换...')
  if (!isSeries(series)) return refuse('目标系列不合法...')
  if (series === gem.series) return refuse('目标系列须不同于当前系列...')
  if (gemCountOf(save, code) < 1) return refuse('灵宝库藏中没有该先天灵宝...')
  const cost = convCostOf(gem.qd)
  // Once this has passed, the result of `payCost` below needs no check.
  if (!canPayCost(save, cost)) return refuse(`转换需 ${costText(cost)}，当前不足...`)
  const target = gemAt(series, gem.qd)
  payCost(save, cost, '先天灵宝转换')
  const msg = `已将『${nameOf(gem)}』转换为『${nameOf(target)}』（耗 ${costText(cost)}）`
  return done(msg, change(save, gem, 1, target, cost))
}
