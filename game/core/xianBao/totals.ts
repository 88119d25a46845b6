// From foundations to bonuses. Layers add to every foundation, resonance (共鸣) multiplies a kind, and only then is
// each treasure's share capped.
import type { Fighter } from '../battle'
import { cycleCapMul, xianBaoOutCap, xianBaoRefinePer, xianBaoResonance, xianBaoZlCap } from '../config'
import { roundTo, sum } from '../numbers'
import { amountOf } from '../repair'
import type { BaseKey, Save } from '../save'
import { BASE, baseOf } from './foundations'
import { state, type Treasure } from './record'

export type ByBase = Record<BaseKey, number>

interface ResonanceRow {
  key: BaseKey
  name: string
  n: number // foundations of the kind in all treasures
  tier: number
  tierName: string
  mul: number
}

/** What one treasure adds at most, as a fraction. Attack and hit points are capped by the fight. */
const SLOT_CAP: Partial<ByBase> = {
  zl: xianBaoZlCap,
  dy: xianBaoOutCap,
  de: xianBaoOutCap,
  fr: xianBaoOutCap,
}

export function byBase(of: (key: BaseKey) => number): ByBase {
  return { atk: of('atk'), hp: of('hp'), zl: of('zl'), dy: of('dy'), de: of('de'), fr: of('fr') }
}

/** The percentage points of each foundation of a kind. */
export function pointsOf(slots: Treasure[], key: BaseKey): number[] {
  const points: number[] = []
  for (const { base, refine } of slots) {
    for (const held of base) if (held === key) points.push(baseOf(key).per + xianBaoRefinePer * refine)
  }
  return points
}

const stepsReached = (n: number) => xianBaoResonance.filter(step => n >= step.n)

export function resMulOf(n: number): number {
  return stepsReached(n).pop()?.mul ?? 1
}

export function resonanceOf(save: Save): ResonanceRow[] {
  const { slots } = state(save)
  return BASE.map(({ key, name }) => {
    const n = pointsOf(slots, key).length
    const steps = stepsReached(n)
    return { key, name, n, tier: steps.length, tierName: steps.pop()?.name ?? '', mul: resMulOf(n) }
  })
}

function totalOf(save: Save, key: BaseKey): number {
  const { slots } = state(save)
  const points = pointsOf(slots, key)
  const mul = resMulOf(points.length)
  const slotCap = SLOT_CAP[key]
  if (slotCap === undefined) return roundTo(sum(points) * mul, 2)
  const cap = slotCap * (cycleCapMul(save) * 100)
  return roundTo(sum(slots.map(slot => Math.min(sum(pointsOf([slot], key)) * mul, cap))), 2)
}

/** In percentage points. */
export function totals(save: Save): ByBase {
  return byBase(key => totalOf(save, key))
}

// Fractions that join a pool
const atkMul = (save: Save) => totalOf(save, 'atk') / 100
const hpMul = (save: Save) => totalOf(save, 'hp') / 100
export const zlMul = (save: Save) => totalOf(save, 'zl') / 100

// Factors on income
export const daoYunMul = (save: Save) => 1 + totalOf(save, 'dy') / 100
export const xianDeMul = (save: Save) => 1 + totalOf(save, 'de') / 100
export const fragMul = (save: Save) => 1 + totalOf(save, 'fr') / 100

/** Adds the treasures to the fighter's pools of attack and hit points. */
export function decorate<T extends Fighter>(save: Save, me: T): T {
  me.atkMul = amountOf(me.atkMul) + atkMul(save)
  me.hpMul = amountOf(me.hpMul) + hpMul(save)
  return me
}
