// What becomes of the fragments: elixirs, the seal, and alchemy material once every elixir is made.
import * as achieve from '../achieve'
import { qualityNames } from '../config'
import { addToBag, getGoods } from '../items'
import { clamp, sum } from '../numbers'
import { done, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { refreshZhanLi } from '../xiuwei'
import { bonusPct, hasYinJi, state, tianXinCount, yaoCount } from './record'
import { AREAS } from './zones'

export const FRAC_PER_YAO = 7
export const TIANXIN_N = AREAS.length

/** The realm of the materials that surplus fragments become. */
export const PIAN_TIER = 6
export const PIAN_ONE_N = 1
export const PIAN_ANY_N = 3

/** One fragment, any three, or one of every zone. */
export type ExchangeMode = 'one' | 'any' | 'all'

/**
 * The quality of the material, used both as the last digit of its item code and as the index into
 * `qualityNames`: mode `any` gives `D6A3`.
 */
const EXCHANGE_QD: Record<ExchangeMode, number> = { one: 2, any: 3, all: 4 }

/**
 * Runs after the record is changed, so that the new elixir or seal is already there to be counted.
 */
function growStronger(save: Save): void {
  refreshZhanLi(save)
  achieve.check(save)
}

export function craftYao(save: Save, q: number): Result {
  // These are the very lists now held in the save, so writing to them is enough; the next call of
  // `state` replaces them, and a write to the old ones would then be lost.
  const { pian, buSiYao } = state(save)
  if (!AREAS[q]) return refuse('无效的禁区...')
  if (buSiYao[q]) return refuse('该禁区不死药已炼成...')
  if (pian[q] < FRAC_PER_YAO) return refuse(`碎片不足（需 ${FRAC_PER_YAO} 片）...`)
  pian[q] -= FRAC_PER_YAO
  buSiYao[q] = 1
  growStronger(save)
  return done(
    `炼成「${AREAS[q].yaoName}」！不死药 ${yaoCount(save)}/${AREAS.length}（战力 +${bonusPct(save)}%）`,
  )
}

export function craftYinJi(save: Save): Result {
  const held = tianXinCount(save)
  if (hasYinJi(save)) return refuse('天心印记已凝聚...')
  if (held < TIANXIN_N) return refuse(`天心碎片不足（${held}/${TIANXIN_N}）...`)
  // Fetched only after the checks, since each of them calls `state` and so replaces the lists.
  const record = state(save)
  // Spending the fragments does not let the lords give them again: `firstWinOpen` is false once
  // `yinJi` is set.
  record.tianXin.fill(0)
  record.yinJi = true
  growStronger(save)
  return done(`七大天心碎片归一，天心印记成！战力 +${bonusPct(save)}%，可冲击大乘期`)
}

export function canExchangePian(save: Save): boolean {
  return yaoCount(save) === AREAS.length
}

function pianTotal(save: Save): number {
  return sum(state(save).pian)
}

/** Which exchanges the fragments are enough for. */
export function exchangeState(save: Save): Record<ExchangeMode, boolean> {
  const total = pianTotal(save)
  // A large total does not help `all`: a single zone at 0 rules it out.
  return { one: total >= PIAN_ONE_N, any: total >= PIAN_ANY_N, all: !state(save).pian.includes(0) }
}

/** Empties each zone before it touches the next. */
function without(pian: number[], n: number): number[] {
  // Taking 3 from [2, 0, 5] takes 2, 0 and 1, which leaves [0, 0, 4]. If fewer than `n` are held,
  // it empties everything without complaint, so the caller checks the total first.
  return pian.map((held, q) => held - clamp(n - sum(pian.slice(0, q)), 0, held))
}

/** Puts the material into the bag. */
export function exchangePian(save: Save, mode: ExchangeMode): Result<{ code: ItemCode }> {
  const n = mode === 'one' ? PIAN_ONE_N : PIAN_ANY_N
  if (!canExchangePian(save)) return refuse('七大不死药尚未全部炼成...')
  if (!exchangeState(save)[mode]) {
    return refuse(mode === 'all' ? '需七种碎片各 1 片，当前不足...' : `溢出碎片不足 ${n} 片...`)
  }
  const record = state(save)
  // No count falls below 0, as `exchangeState` has just found enough for this mode.
  record.pian = mode === 'all' ? record.pian.map(held => held - 1) : without(record.pian, n)
  const qd = EXCHANGE_QD[mode]
  const code = `D${PIAN_TIER}A${qd}`
  addToBag(save, code, 1)
  return done(`碎片入炉，得${qualityNames[qd]}品丹材「${getGoods(code).name}」`, { code })
}
