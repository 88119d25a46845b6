// Repairing records that an older game, a hand or a fault has left incomplete: the shapes that features share.
import { listOf, wholeFrom } from './config'
import type { DayCount, DayN } from './save'

export { listOf, wholeFrom }

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

/** The record that stands there, else a new one. */
export function recordOf(value: unknown): Record<string, unknown> {
  return isRecord(value) ? value : {}
}

export function textOf(value: unknown): string {
  return typeof value === 'string' ? value : ''
}

/** Records and views say yes and no as 1 and 0. */
export function flag(value: unknown): 0 | 1 {
  return value ? 1 : 0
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

/** The whole part of a value, held within its bounds; `min` for what is no number. */
export function wholeIn(min: number, max: number, value: unknown): number {
  return Math.min(wholeFrom(min, value), max)
}

/** A whole count from 0 on, where even a number kept as text counts as damaged. */
export function strictCount(value: unknown): number {
  return typeof value === 'number' ? wholeFrom(0, value) : 0
}

/** A finite amount from 0 on, its fraction kept. */
export function amountOf(value: unknown): number {
  const amount = Number(value)
  return amount > 0 && amount < Infinity ? amount : 0
}

/** The same, where even a number kept as text counts as damaged. */
export function strictAmount(value: unknown): number {
  return typeof value === 'number' ? amountOf(value) : 0
}

/** A new list of exactly `length` mended entries: a shorter one is padded, a longer one cut. */
export function paddedList<T>(value: unknown, length: number, mend: (entry: unknown, at: number) => T): T[] {
  const list = listOf(value)
  return Array.from({ length }, (_, at) => mend(list[at], at))
}

/** The same, but a list that is too short starts anew. */
export function wholeList<T>(value: unknown, length: number, mend: (entry: unknown, at: number) => T): T[] {
  return paddedList(listOf(value).length < length ? [] : value, length, mend)
}

/** The whole numbers from `min` to `max` that the list holds, each once, in its order. */
export function distinctIndexes(value: unknown, min: number, max: number): number[] {
  return [...new Set(listOf(value).map(entry => indexOrNone(entry, min, max)))].filter(index => index >= 0)
}

/** The whole part of a value from `min` to `max`; -1, which stands for "none", for anything else. */
export function indexOrNone(value: unknown, min: number, max: number): number {
  const index = Math.floor(Number(value ?? Number.NaN))
  return index >= min && index <= max ? index : -1
}
