// The sect's record and its ladder of levels. Ten levels make a realm of the sect's own.
import { djjOf, xianYuOpenDjj } from '../config'
import { paddedList, recordOf, strictAmount, textOf, wholeIn } from '../repair'
import type { Save, SectTask, ZongMen } from '../save'
import { isXian } from '../unit'

export const TASK_HOURS = [1, 2, 4, 8, 16]

/** They give a discount, finer goods of the merchant and a higher recycle price, in this order. */
export const BUILDINGS = ['惠泽堂', '巡天阁', '聚宝楼']
export const BUILD_MAX = 10

const LV_PER_REALM = 10
/** The mansion's highest level at 真仙境: a sect that had grown past it is brought down. */
const XIAN_LV_BASE = 60

/** Experience for an hour's task in the sect's second realm. */
const RATE_BASE = 16
/** Hours of tasks from one level to the next: the least, and what it grows by within a realm. */
const LEVEL_H_MIN = 2
const LEVEL_H_SPAN = 4

export function lvMax(save: Save): number {
  const djj = djjOf(save)
  return isXian(save) ? XIAN_LV_BASE + LV_PER_REALM * (djj - xianYuOpenDjj) : Math.max(1, LV_PER_REALM * djj)
}

export function realmOf(lv: number): number {
  return Math.ceil(lv / LV_PER_REALM)
}

/** The place of a level within its realm, 1 to 10. */
function kOf(lv: number): number {
  return lv - LV_PER_REALM * (realmOf(lv) - 1)
}

/** From `low` at the first level of a realm evenly up to `low + span` at its last. */
export function climb(lv: number, low: number, span: number): number {
  return low + (span * (kOf(lv) - 1)) / (LV_PER_REALM - 1)
}

/** Experience for an hour's task in a realm of the sect. */
export function rate(realm: number): number {
  return RATE_BASE * 2 ** (realm - 2)
}

/** Experience from this level to the next. */
export function levelExp(lv: number): number {
  return Math.round(rate(realmOf(lv)) * climb(lv, LEVEL_H_MIN, LEVEL_H_SPAN))
}

function isTask(value: unknown): value is SectTask {
  const { startTs, hours } = recordOf(value)
  return Number.isFinite(startTs) && TASK_HOURS.some(offered => offered === hours)
}

export function state(save: Save): ZongMen {
  const stored = recordOf(save.zongMen)
  const builtLv = (lv: unknown) => wholeIn(0, BUILD_MAX, strictAmount(lv))
  save.zongMen = Object.assign(stored, {
    name: textOf(stored.name),
    lv: wholeIn(1, lvMax(save), strictAmount(stored.lv)),
    exp: strictAmount(stored.exp),
    task: isTask(stored.task) ? stored.task : null,
    lastClaim: textOf(stored.lastClaim),
    accrue: strictAmount(stored.accrue),
    build: { lv: paddedList(recordOf(stored.build).lv, BUILDINGS.length, builtLv) },
    xianInit: stored.xianInit === true,
  })
  return save.zongMen
}

export function isFounded(save: Save): boolean {
  return state(save).name !== ''
}

/** What the place is called in the player's world, and its founding. */
export function wordsOf(save: Save): { term: string; founding: string } {
  return isXian(save) ? { term: '仙府', founding: '开辟仙府' } : { term: '宗门', founding: '开宗立派' }
}
