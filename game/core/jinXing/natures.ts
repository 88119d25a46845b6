// The collection. Each nature sits on a mansion cell of the starry sky, and a group has one in every quadrant.
import {
  drawMissing,
  dropByChance,
  type Found,
  missing,
  nextGate,
  type Piece,
  type Quote,
} from '../collection'
import {
  type DailyAct,
  jinXingDayCap,
  jinXingGroups,
  jinXingInsBase,
  jinXingInsStep,
  jinXingNeed,
  jinXingPalaceDiscount,
  jinXingRate,
} from '../config'
import { gainDaoYun } from '../economy'
import { MANSIONS } from '../mansions'
import { ascending, isIndex, range } from '../numbers'
import { dayCountOf, distinctIndexes, recordOf } from '../repair'
import { done, type Result, refuse } from '../result'
import type { JinXing, Save } from '../save'
import { isXian } from '../unit'
import { palaceLevel } from '../xingKong'
import { refreshZhanLi } from '../xiuwei'
import { daoYunOf, spendDaoYun } from './daoYun'

const NAMES = ([] as string[]).concat(...jinXingGroups.map(group => group.list))
export const TOTAL = NAMES.length
const PER_GROUP = TOTAL / jinXingGroups.length

/** The cell of each nature, whose name begins with that of its mansion. */
const STAR_OF = NAMES.map(name => MANSIONS.indexOf(name[0]) + 1)

export function state(save: Save): JinXing {
  const stored = recordOf(save.jinXing)
  save.jinXing = Object.assign(stored, {
    day: dayCountOf(stored.day, jinXingDayCap),
    owned: distinctIndexes(stored.owned, 0, TOTAL - 1),
    lit: distinctIndexes(stored.lit, 1, MANSIONS.length).sort(ascending),
  })
  return save.jinXing
}

export function nameOf(i: number): string {
  return NAMES[i] ?? ''
}

/** The cell of a nature, 0 for what is none. */
export function starOf(i: number): number {
  return STAR_OF[i] ?? 0
}

/** The nature on a cell, -1 where there is none. */
export function idxAt(cell: number): number {
  return STAR_OF.indexOf(cell)
}

/** 象序: the place of a nature in its group, 1 青龙 to 4 朱雀; 0 for what is none. */
export function kOf(i: number): number {
  return isIndex(i, TOTAL) ? (i % PER_GROUP) + 1 : 0
}

/** The index of a nature's group. */
export function groupOf(i: number): number {
  return Math.floor(i / PER_GROUP)
}

export function count(save: Save): number {
  return state(save).owned.length
}

export function owned(save: Save, i: number): boolean {
  return state(save).owned.includes(i)
}

function groupDone(save: Save, group: number): boolean {
  return state(save).owned.filter(i => groupOf(i) === group).length === PER_GROUP
}

export function groupCount(save: Save): number {
  return jinXingGroups.filter((_, group) => groupDone(save, group)).length
}

/** Whether the group with that key is complete. */
export function on(save: Save, key: string): boolean {
  const group = jinXingGroups.findIndex(row => row.key === key)
  return groupDone(save, group)
}

/** How many natures the next gate of 真仙境 asks for; 0 once all are owned. */
export function nextNeed(save: Save): number {
  return nextGate(jinXingNeed, count(save))
}

export function litAt(save: Save, cell: number): boolean {
  return state(save).lit.includes(cell)
}

export function litCount(save: Save): number {
  return state(save).lit.length
}

/** Lights a mansion that the dice walk touches, for good. True when it was dark. */
export function light(save: Save, cell: number): boolean {
  const mansion = Math.floor(cell)
  if (idxAt(mansion) < 0 || litAt(save, mansion)) return false
  const record = state(save)
  record.lit = [...record.lit, mansion].sort(ascending)
  return true
}

function take(save: Save, i: number): void {
  state(save).owned.push(i)
  refreshZhanLi(save)
}

/** Any nature that the player lacks. */
export function grant(save: Save): Found {
  const found = drawMissing(state(save).owned, NAMES)
  if (found.ok) take(save, found.idx)
  return found
}

/** 顿悟: in the immortal world a daily action pays its dao-yun and may bring a nature. */
export function roll(save: Save, act: DailyAct): Found {
  if (!isXian(save)) return { ok: false }
  gainDaoYun(save, act)
  if (count(save) === TOTAL) return { ok: false }
  return dropByChance(state(save).day, jinXingDayCap, jinXingRate[act], () => grant(save))
}

/** Dearer from quadrant to quadrant, cheaper with the shrine of its own. */
export function natureCost(quadrant: number, shrineLv: number): number {
  return Math.ceil((jinXingInsBase + jinXingInsStep * quadrant) * (1 - jinXingPalaceDiscount * shrineLv))
}

export function inscribeCost(save: Save, i: number): number {
  if (!isIndex(i, TOTAL)) return 0
  const quadrant = kOf(i) - 1
  return natureCost(quadrant, palaceLevel(save, quadrant))
}

export function canInscribe(save: Save, i: number): Quote {
  if (!isIndex(i, TOTAL)) return refuse('无此金性...', 'invalid')
  if (owned(save, i)) return refuse('这道金性已经参悟过了...', 'owned')
  const before = kOf(i) - 1
  if (missing(state(save).owned, before, i - before).length > 0) {
    return refuse('需先参悟该组象序在前的金性（青龙 → 朱雀）...', 'order')
  }
  const cost = inscribeCost(save, i)
  if (daoYunOf(save) < cost) return refuse(`道韵不足（需 ${cost}），先积攒道韵再来参悟...`, 'daoyun')
  return { ok: true, cost }
}

/** 参悟: buys a chosen nature. */
export function inscribe(save: Save, i: number): Result<Piece & { cost: number }> {
  const quote = canInscribe(save, i)
  if (!quote.ok) return quote
  const { cost } = quote
  spendDaoYun(save, cost, '金性 · 定向参悟')
  take(save, i)
  return done(`参悟【${NAMES[i]}】，消耗 ${cost} 道韵`, { idx: i, name: NAMES[i], cost })
}

/** The first cell whose nature can be bought, else the first whose nature is lacking, else 0. */
export function nextInscribable(save: Save): number {
  const cells = range(MANSIONS.length, 1).filter(cell => !owned(save, idxAt(cell)))
  return cells.find(cell => canInscribe(save, idxAt(cell)).ok) ?? cells[0] ?? 0
}
