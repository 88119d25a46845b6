// 传道法台: what teaching pays. Merit (教化功德) from every disciple is one percentage on income, combat power and
// the great daos; the immortals among them also aid the study of the great daos (大道助力).
import { daDaoZtExtraCapOf, meritPtsCapOf } from '../config'
import { roundTo, sum } from '../numbers'
import type { Disciple, Save } from '../save'
import { byGen, QD_MAX, raceOf } from './birth'
import { djjOfDisc, isActive, realmsAboveImmortal, TI } from './disciple'
import { spOf } from './physique'
import { immortalsOf } from './roster'
import { state } from './state'

/** A disciple's points: a weight by aptitude times a factor by major realm. */
export const meritW = [2, 4, 7, 12, 20]
export const meritDjj = [0.1, 0.1, 0.15, 0.2, 0.3, 0.4, 0.55, 0.7, 1, 1.5, 2, 3, 5.5, 8, 7]
/** What a registered disciple counts for while in the sect. */
const REG_MERIT_W = 0.5
/** Points for a percent. */
export const MERIT_DIV = 60

/** The altar's tiers in percent: these, then one every MERIT_STEP_GAP. */
const MERIT_STEPS = [1, 5, 10, 15, 20]
const MERIT_STEP_GAP = 5

/** Points for the ascension of a disciple of 仙. */
const ASCENSION_MERIT = 50

// An immortal weighs 1 and more for each realm above 真仙境. The weight cuts prices and adds daos to a meditation.
const AID_PER_REALM = 0.5
const AID_CUT_PER_WEIGHT = 5
const AID_CUT_MAX = 50
const AID_WEIGHT_PER_EXTRA = 2
const AID_EXTRA_MAX = 5

function meritOf(_save: Save, d: Disciple): number {
  return byGen(meritW, d.gen) * (meritDjj[djjOfDisc(d)] ?? 0) * (raceOf(d).merit ?? 1)
}

/** Earned once, and kept even when the immortal dies. */
export function ascensionMerit(d: Disciple): number {
  return Math.round(ASCENSION_MERIT * (byGen(meritW, d.gen) / meritW[QD_MAX]) * (raceOf(d).merit ?? 1))
}

export function meritPts(save: Save): number {
  const { meritBonus, list } = state(save)
  const weightOf = (d: Disciple) => (d.reg && d.ti === TI.inSect ? REG_MERIT_W : 1)
  return Math.round(
    list.filter(isActive).reduce((pts, d) => pts + meritOf(save, d) * weightOf(d), meritBonus),
  )
}

/** Every cycle allows more. */
export function meritCapPct(save: Save): number {
  return meritPtsCapOf(save) / MERIT_DIV
}

export function meritPct(save: Save): number {
  return Math.min(meritPts(save) / MERIT_DIV, meritCapPct(save))
}

export function meritMul(save: Save): number {
  return 1 + meritPct(save) / 100
}

export interface MeritTier {
  pct: number
  pts: number
  /** On the last one, this cycle's cap. */
  cap?: true
}

export function meritTiers(save: Save): MeritTier[] {
  const cap = meritCapPct(save)
  const steps = [...MERIT_STEPS]
  while (steps[steps.length - 1] < cap) steps.push(steps[steps.length - 1] + MERIT_STEP_GAP)
  const below = steps.filter(pct => pct < cap).map(pct => ({ pct, pts: pct * MERIT_DIV }))
  return [...below, { pct: roundTo(cap, 1), pts: meritPtsCapOf(save), cap: true }]
}

/** The index of the highest tier reached, -1 below the first. */
export function meritTierOf(save: Save): number {
  const pts = meritPts(save)
  return meritTiers(save).filter(tier => pts >= tier.pts).length - 1
}

interface Aid {
  /** Percentage points off the dao-yun prices of the great daos. */
  cut: number
  /** More daos in a meditation, and the most that merit and aid may add together. */
  extra: number
  extraCap: number
  /** Disciples on the immortal roll now. */
  immortal: number
  weight: number
}

export function aidOf(save: Save): Aid {
  const immortals = immortalsOf(save)
  const weight = sum(immortals.map(d => (1 + AID_PER_REALM * realmsAboveImmortal(d)) * (spOf(d)?.dao ?? 1)))
  return {
    cut: Math.min(AID_CUT_MAX, roundTo(weight * AID_CUT_PER_WEIGHT, 1)),
    extra: Math.min(AID_EXTRA_MAX, Math.floor(weight / AID_WEIGHT_PER_EXTRA)),
    extraCap: daDaoZtExtraCapOf(save),
    immortal: immortals.length,
    weight,
  }
}
