// Repairing records that an older game, a hand or a fault has left incomplete: the shapes that features share.
import { listOf, wholeFrom } from './config'
import type { DayCount, DayN } from './save'

export { listOf, wholeFrom }

/** The record that stands there, else a new one. */
export function recordOf(value: unknown): Record<string, unknown> {
  const stands = typeof value === 'object' && value !== null && !Array.isArray(value)
  return stands ? (value as Record<string, unknown>) : {}
}

export function textOf(value: unknown): string {
  return typeof value === 'string' ? value : ''
}

/** A daily allowance, mended in place; no more than `max` uses count. */
export function dayCountOf(value: unknown, max = Infinity): DayCount {
  const day = recordOf(value)
  return Object.assign(day, { date: textOf(day.date), count: Math.min(wholeFrom(0, day.count), max) })
}

/** The same in the features' other spelling. */
export function dayNOf(value: unknown): DayN {
  const day = recordOf(value)
  return Object.assign(day, { date: textOf(day.date), n: wholeFrom(0, day.n) })
}
