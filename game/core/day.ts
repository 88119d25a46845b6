// The calendar that every daily allowance leans on. Hands on through core/economy.
import type { DateKey } from './save'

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
