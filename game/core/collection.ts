// What golden natures and circuit stars have in common: numbered pieces that come by chance or are bought.
import { countToday, leftToday } from './allowance'
import { pickOne, rollPercent } from './draws'
import { range } from './numbers'
import type { Refusal } from './result'
import type { DayCount } from './save'

export interface Piece {
  idx: number
  name: string
}

export type Found = ({ ok: true } & Piece) | { ok: false }

/** Whether a piece can be bought now, and for how much dao-yun. */
export type Quote = { ok: true; cost: number } | Refusal

/** Those of `count` pieces, numbered from `from` on, that are not owned. */
export function missing(owned: readonly number[], count: number, from = 0): number[] {
  const held = new Set(owned)
  return range(count, from).filter(i => !held.has(i))
}

/** One of the named pieces that is not owned yet; no draw when there is none. */
export function drawMissing(owned: readonly number[], names: readonly string[]): Found {
  const pool = missing(owned, names.length)
  if (pool.length === 0) return { ok: false }
  const idx = pickOne(pool)
  return { ok: true, idx, name: names[idx] }
}

/** The chance of a daily action, for a collection that is not complete. Nothing is drawn once the day is full. */
export function dropByChance(day: DayCount, dayCap: number, percent: number, grant: () => Found): Found {
  if (leftToday(day, dayCap) === 0 || !(percent > 0) || !rollPercent(percent)) return { ok: false }
  countToday(day)
  return grant()
}

/** The first of a realm's gates, given by layer, that asks for more than `count` pieces; 0 = none. */
export function nextGate(needs: Partial<Record<number, number>> | undefined, count: number): number {
  return Object.values(needs ?? {}).find(need => need !== undefined && need > count) ?? 0
}
