import { mock } from 'node:test'
import { parseDay } from '../game/core/day'
import type { DateKey } from '../game/core/save'

/** Stops the clock of the rules at noon of a day, for the rest of the file or until the next call. */
export function setDay(day: DateKey): void {
  const { y, m, d } = parseDay(day)!
  mock.timers.reset()
  mock.timers.enable({ apis: ['Date'], now: new Date(y, m - 1, d, 12) })
}
