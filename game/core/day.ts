// The calendar that every daily allowance and weekly trade leans on: local days as `YYYYMMDD`.
import type { DateKey } from './save'

const DAY_MS = 86_400_000

const two = (n: number) => String(n).padStart(2, '0')

export function dateStr(d: Date): DateKey {
  return `${d.getFullYear()}${two(d.getMonth() + 1)}${two(d.getDate())}`
}

export function today(): DateKey {
  return dateStr(new Date())
}

/** The later of today and the recorded day: a clock turned back never gives an allowance a second time. */
export function effDay(recorded: DateKey | undefined, now: DateKey = ''): DateKey {
  const day = now || today()
  return recorded && day < recorded ? recorded : day
}

/** Null for what is no day key. Months and days beyond their range are left to roll over. */
export function parseDay(day: unknown): { y: number; m: number; d: number } | null {
  const digits = typeof day === 'string' ? /^(\d{4})(\d\d)(\d\d)/.exec(day) : null
  if (!digits) return null
  const [y, m, d] = digits.slice(1).map(Number)
  return y && m && d ? { y, m, d } : null
}

function dateOf(day: unknown, daysLater = 0): Date | null {
  const parts = parseDay(day)
  return parts && new Date(parts.y, parts.m - 1, parts.d + daysLater)
}

/** The day `n` days later; today for an unreadable key. */
export function dayAdd(day: DateKey, n: number): DateKey {
  return dateStr(dateOf(day, n) ?? new Date())
}

/** Signed whole days, whatever summer time does; 0 when a key is unreadable. */
export function dayDiff(from: DateKey, to: DateKey): number {
  const [a, b] = [dateOf(from), dateOf(to)]
  return a && b ? Math.round((b.getTime() - a.getTime()) / DAY_MS) : 0
}

/** 0 = Sunday to 6 = Saturday, -1 for an unreadable key. */
export function weekdayOf(day: DateKey): number {
  return dateOf(day)?.getDay() ?? -1
}

export function isWeekend(day: DateKey): boolean {
  return [6, 0].includes(weekdayOf(day))
}

/** The Monday on or before the day, '' for an unreadable key. */
export function weekKeyOf(day: DateKey): DateKey {
  const weekday = weekdayOf(day)
  return weekday < 0 ? '' : dayAdd(day, -((weekday + 6) % 7))
}
