// 超脱: at the last realm a duel against the player's own measure brings karma (因果), which buys dao fruits.

import type { Save } from '../save'
import { cycleOf } from './cycle'
import { wholeFrom } from './read'

/** The last major realm, 道祖境. */
export const transcendDjj = 14

// The duel (超脱之劫)
export const transcendDayMax = 3 // a day
export const transcendFoeZlDiv = 30 // the foe's combat power is the player's, divided by this
export const transcendWallMul = 4 // and hit points of this multiple of the yardstick, which no fight breaks

// The yardstick (标尺) that its damage is measured by
export const transcendBase = 9.84e20 // first cycle
export const transcendSuitBase = [3.45e21, 9.08e21, 1.177e22, 1.436e22] // later, by complete gem suites - 1
export const transcendTierMul = [0.84, 1, 1.18, 1.38] // by the fruit tier of 九转

// Karma by tier of damage
export const transcendTiers = [95, 70, 50, 40, 30, 18, 10, 5, 1, 0] // tier 1 to 10, from this percent of the yardstick on
export const transcendTpTop = 500 // at tier 1
export const transcendTpStep = 50 // less for every tier below

// The merit of teaching (传道功德) adds to it. Its points are capped by cycle.
export const transcendMeritRate = 0.1 // karma for a point
export const meritPtsBase = 1500
export const meritPtsStep = 500
export const meritPtsMax = 3000

/** How many complete gem suites the yardstick of this cycle assumes. */
export function transcendSuitesOf(save?: Save | null): number {
  return Math.min(Math.max(cycleOf(save) - 1, 1), transcendSuitBase.length)
}

export function meritPtsCapOfCycle(cycle: number): number {
  return Math.min(meritPtsBase + meritPtsStep * (wholeFrom(1, cycle) - 1), meritPtsMax)
}

export function meritPtsCapOf(save?: Save | null): number {
  return meritPtsCapOfCycle(cycleOf(save))
}

/** The karma that merit can add in this cycle. */
export function transcendMeritCapOf(save?: Save | null): number {
  return Math.round(meritPtsCapOf(save) * transcendMeritRate)
}
