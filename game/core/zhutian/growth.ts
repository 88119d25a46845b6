// One day in the life of the disciples. Up to a realm that their aptitude decides, the stable zone, they gather
// cultivation and climb layer by layer; beyond it (越限) each day is a chance of a whole realm.
import { djjOf, getNeedXiuwei } from '../config'
import { next } from '../random'
import { strictCount } from '../repair'
import type { Disciple, Save } from '../save'
import { byGen, genName, QD_MAX, raceOf } from './birth'
import { atCrossing, burnWard, crossDeath, deathP, die, immune } from './death'
import { climbLayer, djjOfDisc, effCeil, hasLayersLeft, isActive, isPeak } from './disciple'
import { tryMing } from './fate'
import { spOf } from './physique'
import { youJiaoTier } from './roster'
import type { State } from './state'

// By aptitude: a day's cultivation as a multiple of the layer's need, and the last realm of the stable zone
const K = [4, 5, 6, 7, 8]
const STABLE_TOP = [8, 9, 10, 10, 11]

/** By aptitude: the chance of a step into a realm, as [realm, chance]; FAR_P for any other. */
// biome-ignore format: one aptitude a line
const OVER: readonly (readonly [number, number])[][] = [
  [[9, 0.1], [10, 0.02]],
  [[10, 0.1], [11, 0.02]],
  [[11, 0.24], [12, 0.06]],
  [[11, 0.8], [12, 0.24], [13, 0.06]],
  [[12, 0.9], [13, 0.4], [14, 0.2]],
]
const FAR_P = 0.004

/** 闭关: whoever waits for the player stores so many days, each worth this share of a layer's need. */
const SEAL_MAX = 60
const SEAL_K = 0.5

/** Catching up: the days for one realm, by the realms behind the player. They hold for the pace CHASE_REF_K. */
const CHASE_DAYS = [0, 0, 3, 2, 1]
const CHASE_REF_K = 8

/** 有教无类·广: the factor on all growth, and the steps beyond the stable zone that one day allows. */
export const YJ3_GROW_MUL = 1.5
const YJ3_LOOP_MAX = 16

/** A realm's first layer is a thirtieth of it. */
const FIRST_LAYERS_PER_REALM = 30

export function isStable(d: Disciple): boolean {
  return djjOfDisc(d) <= byGen(STABLE_TOP, d.gen)
}

/** Cultivation is lost on it for good: none counts beyond the stable zone, however far a rise in aptitude widens it. */
export function isSated(d: Disciple): boolean {
  return djjOfDisc(d) > byGen(STABLE_TOP, QD_MAX) && !hasLayersLeft(d)
}

export function sealOf(d: Disciple): number {
  return strictCount(d.seal)
}

export function overP(d: Disciple, target: number): number {
  const chance = byGen(OVER, d.gen).find(([djj]) => djj === target)?.[1] ?? FAR_P
  return Math.min(1, chance * ((raceOf(d).over ?? 1) * (spOf(d)?.over ?? 1)))
}

function realmXiuwei(acLev: number): number {
  return getNeedXiuwei(acLev - (acLev % 10)) * FIRST_LAYERS_PER_REALM
}

/** 0 for one who is close enough behind. */
function chaseDays(save: Save, d: Disciple): number {
  return CHASE_DAYS[Math.min(djjOf(save) - djjOfDisc(d), CHASE_DAYS.length - 1)] ?? 0
}

/** The least that a day brings in the stable zone. Neither race nor physique nor fruit adds to it. */
function chaseGain(d: Disciple, acLev: number, days: number): number {
  return days > 0 ? (realmXiuwei(acLev) * byGen(K, d.gen)) / (CHASE_REF_K * days) : 0
}

/** The least chance of a step beyond it. */
function chaseP(d: Disciple, days: number): number {
  return days > 0 ? Math.min(1, byGen(K, d.gen) / (CHASE_REF_K * days)) : 0
}

/** The terms of one disciple's day. They are fixed in the morning, whatever realm or aptitude the day brings. */
interface Day {
  cap: number // the last realm to enter
  chase: number // days of catching up
  boost: number
  steps: number // beyond the stable zone
  /** Gives fate its chance after a feat. */
  tryFate(feat: string): void
}

function survivesLevel(save: Save, d: Disciple): boolean {
  if (crossDeath(save, d)) die(d, 'jie')
  return isActive(d)
}

function cultivate(save: Save, d: Disciple, day: Day): void {
  const pace = (byGen(K, d.gen) + (spOf(d)?.k ?? 0)) * (raceOf(d).k ?? 1) * day.boost
  d.xw += Math.max(getNeedXiuwei(d.acLev) * pace, chaseGain(d, d.acLev, day.chase))
  while (djjOfDisc(d) < day.cap && climbLayer(d) && survivesLevel(save, d)) {
    if (atCrossing(d)) day.tryFate('渡过死劫')
  }
  if (!isStable(d)) d.xw = 0
}

function stepBeyond(save: Save, d: Disciple, day: Day): void {
  for (let step = 0; step < day.steps && djjOfDisc(d) < day.cap; step++) {
    const target = djjOfDisc(d) + 1
    if (next() >= Math.max(overP(d, target), chaseP(d, day.chase)) * day.boost) return
    d.acLev = target * 10
    d.xw = 0
    if (!survivesLevel(save, d)) return
    day.tryFate('突破境界上限')
  }
}

function stayInSeclusion(d: Disciple): void {
  if (isStable(d) && sealOf(d) < SEAL_MAX) d.seal = sealOf(d) + 1
}

function leaveSeclusion(d: Disciple): void {
  if (sealOf(d) === 0) return
  d.xw += Math.round(getNeedXiuwei(d.acLev) * SEAL_K * sealOf(d))
  d.seal = 0
}

function liveOneDay(save: Save, d: Disciple, day: Day): void {
  leaveSeclusion(d)
  if (isStable(d)) cultivate(save, d, day)
  else stepBeyond(save, d, day)
  if (isActive(d) && !immune(d) && next() < deathP(save, d) && !burnWard(d)) die(d, 'shou')
}

/** Answers with a line for each aptitude that rose. Time stands still for travellers and for those at their peak. */
export function dailyGrow(save: Save, s: State): string[] {
  const news: string[] = []
  const taught =
    youJiaoTier(save) >= 3 ? { boost: YJ3_GROW_MUL, steps: YJ3_LOOP_MAX } : { boost: 1, steps: 1 }
  for (const d of s.list) {
    if (!isActive(d) || d.trial || isPeak(d)) continue
    const cap = effCeil(save, d)
    const tryFate = (feat: string) => {
      if (tryMing(d, s)) news.push(`${d.name}${feat}、气运加身，资质晋为${genName(d.gen)}`)
    }
    if (djjOfDisc(d) >= cap) stayInSeclusion(d)
    else liveOneDay(save, d, { cap, chase: chaseDays(save, d), tryFate, ...taught })
  }
  return news
}
