// What may be done so many times a day. A count belongs to its record's date and is void on a later effective day.
import { effDay } from './day'
import { wholeFrom } from './repair'
import type { DateKey } from './save'

/** A record that counts under `key`. Without a key that is `n` or `count`, whichever the record has. */
type Counted<K extends string> = { date: DateKey } & { [key in K]?: number }
type Usual = 'n' | 'count'

const keyOf = <K extends string>(record: object, key?: K) => key ?? (('n' in record ? 'n' : 'count') as K)

/** Whether what was recorded on that day still counts as today's. */
export function isToday(date: DateKey | undefined): boolean {
  return date === effDay(date)
}

/** Writes nothing. */
export function usedToday<K extends string = Usual>(
  record: Counted<NoInfer<K>> | undefined,
  key?: K,
): number {
  return record && isToday(record.date) ? wholeFrom(0, record[keyOf(record, key)]) : 0
}

/** Writes nothing. */
export function leftToday<K extends string = Usual>(
  record: Counted<NoInfer<K>> | undefined,
  limit: number,
  key?: K,
): number {
  return Math.max(0, limit - usedToday(record, key))
}

/** Counts `n` uses; the count of an earlier day is dropped first. */
export function countToday<K extends string = Usual>(record: Counted<NoInfer<K>>, n = 1, key?: K): void {
  Object.assign(record, { [keyOf(record, key)]: usedToday(record, key) + n, date: effDay(record.date) })
}

/** Brings the record to the effective day, for readers that store the new day. */
export function renewDay<K extends string = Usual>(record: Counted<NoInfer<K>>, key?: K): void {
  countToday(record, 0, key)
}
