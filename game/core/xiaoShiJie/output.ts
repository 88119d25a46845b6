// What the small world yields. Its bonuses are a pool of their own; the gain chains of the immortal world come on top.
import { isToday } from '../allowance'
import { today } from '../day'
import { addAllToBag, getGoods } from '../items'
import { addDaoYun, daoYunGain } from '../jinXing'
import { sum } from '../numbers'
import { done, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { addDe, addFrag, deCapped, deGain, deWord, fragGain } from '../xianYu'
import { accrueCap } from './growth'
import { matList } from './pillHall'
import { type Output, POSTS, postIndexOf } from './posts'
import { notFounded, state } from './record'
import { effOf, entityById, kappaOf, staffOf, unlocked } from './staff'

export type Outputs = Record<Output, number>

/** Of each bonus. */
export const OUT_CAP = 0.5
/** The part of its rate that an unlocked post gives with nobody on it. */
export const BASE_ALWAYS = 0.5

// A day's output by world level
const BASE_DAO = [2, 3, 4, 5, 6, 7, 8, 9, 10, 12]
const BASE_DE = [1, 1, 2, 2, 3, 3, 4, 4, 5, 6]
const BASE_FRAG = [0, 0, 0, 1, 1, 1, 1, 2, 2, 2]

export function baseOf(save: Save): Outputs {
  const at = state(save).lv - 1
  return { dao: BASE_DAO[at], de: BASE_DE[at], frag: BASE_FRAG[at] }
}

function bonusOf(save: Save, kind: Output | 'all'): number {
  const i = postIndexOf(kind)
  if (!state(save).on || !unlocked(save, i)) return 0
  const kappas = staffOf(save, i).map(id => kappaOf(effOf(entityById(save, id))))
  return POSTS[i].rate * (BASE_ALWAYS + sum(kappas))
}

/** The factors on the three outputs, from 1. */
export function outMul(save: Save): Outputs {
  const all = bonusOf(save, 'all')
  const factor = (output: Output) => 1 + Math.min((1 + all) * (1 + bonusOf(save, output)) - 1, OUT_CAP)
  return { dao: factor('dao'), de: factor('de'), frag: factor('frag') }
}

/** 0 or 1. */
export function claimLeft(save: Save): number {
  const { on, lastClaim } = state(save)
  return on && !isToday(lastClaim) ? 1 : 0
}

/** The output that waits, before the gain chains. */
function rawOutput(save: Save, days: number): Outputs {
  const base = baseOf(save)
  const mul = outMul(save)
  return {
    dao: Math.round(base.dao * days * mul.dao),
    // Virtue that is folded into dao-yun gets this world's factor in the fold.
    de: Math.round(base.de * days * (deCapped(save) ? 1 : mul.de)),
    frag: Math.round(base.frag * days * mul.frag),
  }
}

/** The days that wait, and what they bring after the gain chains. */
interface Yield extends Outputs {
  days: number
  /** What virtue is paid as. */
  deWord: string
}

export function yieldOf(save: Save): Yield {
  const { on, accrue } = state(save)
  const days = on ? Math.min(accrue, accrueCap(save)) : 0
  const { dao, de, frag } = rawOutput(save, days)
  return {
    days,
    dao: daoYunGain(save, dao),
    de: deGain(save, de),
    deWord: deWord(save),
    frag: fragGain(save, frag),
  }
}

function claimText({ days, dao, de, deWord: word, frag }: Yield, mats: ItemCode[]): string {
  const goods = [...new Set(mats)].map(
    code => `${getGoods(code).name} ×${mats.filter(mat => mat === code).length}`,
  )
  const parts = [`道韵 +${dao}`, `${word} +${de}`, frag > 0 ? `碎片 +${frag}` : '', goods.join('、')]
  return `领取 ${days} 天产出：${parts.filter(Boolean).join(' · ')}`
}

export function claim(save: Save): Result<Yield & { mats: ItemCode[] }> {
  const world = state(save)
  if (!world.on) return notFounded()
  if (claimLeft(save) === 0) return refuse('今日已领取，明日再来...')
  const gains = yieldOf(save)
  if (gains.days === 0) return refuse('暂无可领取的产出，明日再来...')
  const { dao, de, frag } = rawOutput(save, gains.days)
  addDaoYun(save, dao, '三十三天')
  addDe(save, de)
  addFrag(save, frag)
  const mats = matList(save)
  addAllToBag(
    save,
    mats.map(code => ({ code, count: 1 })),
  )
  world.accrue = 0
  world.lastClaim = today()
  return done(claimText(gains, mats), { ...gains, mats })
}
