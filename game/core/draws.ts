// The kinds of draw that features share. `rng` is the shared stream unless a feature brings a generator of its own.
import { actionSeed, next, withSeed } from './random'
import { recordOf, wholeFrom } from './repair'
import type { Save } from './save'

/** One draw, also from a list of one. */
export function pickOne<T>(list: readonly T[], rng = next): T {
  return list[Math.floor(rng() * list.length)]
}

/** One draw; both ends can come. */
export function rollInt(min: number, max: number, rng = next): number {
  return min + Math.floor(rng() * (max - min + 1))
}

/** One draw, also at 0 and 100. */
export function rollPercent(percent: number, rng = next): boolean {
  return rng() * 100 < percent
}

/** One quality more by a chance in percent. Draws only where it can raise. */
export function stepUp(qd: number, percent: number, cap: number): number {
  return percent > 0 && qd < cap && rollPercent(percent) ? qd + 1 : qd
}

/** Runs `draw` on the stream of one counted action, which a restart cannot roll again. */
export function salted<T>(save: Save, salt: number, draw: () => T): T {
  return withSeed(actionSeed(save, salt), draw)
}

/** The salt of the next action of a kind, counted in the statistics under `key`. */
export function saltOf(save: Save, key: string): number {
  return wholeFrom(0, save.stats?.[key])
}

/** Moves on, once the action has taken place. */
export function saltNext(save: Save, key: string): void {
  tally(save, key)
}

/** Counts one more in the statistics. Unlike `bump` of the achievements, it judges no goal. */
export function tally(save: Save, key: string): void {
  Object.assign(save, { stats: Object.assign(recordOf(save.stats), { [key]: saltOf(save, key) + 1 }) })
}
