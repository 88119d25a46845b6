// 周目: the cycles of the end game. The first life is cycle 1; every transcendence begins the next one.

import type { Save } from '../save'
import { wholeFrom } from './read'

/** Caps of the summed attack and hit-point bonuses in a fight (1 = +100%), before the cycle's factor. */
export const combatAtkCap = 1
export const combatHpCap = 1

/** Points by which every cycle after the first raises the caps of the spirit roots. */
export const lingCapPerCycle = 50

/** The cycle that the player lives in, from 1. A number kept as text counts as damaged. */
export function cycleOf(save?: Save | null): number {
  const cycle = save?.transcend?.cycle
  return typeof cycle === 'number' ? wholeFrom(1, cycle) : 1
}

/**
 * What the cycle makes of the combat caps and of the caps of a treasure's slot: ×1, ×1.5, ×2 ... Unlike `cycleOf`
 * it counts a number kept as text.
 */
export function cycleCapMul(save?: Save | null): number {
  return 1 + 0.5 * (wholeFrom(1, save?.transcend?.cycle) - 1)
}

export function lingCapBonus(save?: Save | null): number {
  return lingCapPerCycle * (cycleOf(save) - 1)
}
