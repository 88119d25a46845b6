// What the player does on every screen.
import assert from 'node:assert/strict'
import { djjOf, getXunBaoCost } from '../../game/core/config'
import { getJiYuan } from '../../game/core/economy'
import type { Save } from '../../game/core/save'

/** No honest action goes through so often in a row. */
const ENDLESS = 20_000

/** Taps until the game refuses, or until there is nothing to tap. Answers how often it went through. */
export function repeat(tap: () => { ok: boolean } | false | undefined): number {
  for (let times = 0; times < ENDLESS; times++) {
    const { ok } = tap() || { ok: false }
    if (!ok) return times
  }
  return assert.fail(`never refused: ${tap}`)
}

/** What the player keeps back for the treasure hunt, in pulls at the own realm. */
const RESERVE = 100

/** Whether there is fortune to spare: more than the reserve, or than a multiple of it. */
export function isWellOff(save: Save, reserves = 1): boolean {
  return getJiYuan(save) > reserves * RESERVE * getXunBaoCost(djjOf(save))
}

/** The first of those that score highest. */
export function best<T>(options: readonly T[], score: (option: T) => number): T | undefined {
  const scores = options.map(score)
  return options[scores.indexOf(Math.max(...scores))]
}
