// 流水: the short history that fortune and dao-yun keep of themselves, as JSON text in the save.
import { today } from './day'
import { sum } from './numbers'
import type { DateKey, JsonText } from './save'

/** Older entries fall out. */
const KEEP = 200

interface Entry {
  t: DateKey // the device's own day, which a clock turned back also turns back
  n: number // positive or zero = income
  note: string
}

export interface LedgerEntry extends Entry {
  income: boolean
}

/** The sums cover the entries still held, so `balance` is their net and not what the player owns. */
export interface Ledger {
  list: LedgerEntry[] // newest first
  income: number
  expense: number // as a positive number
  count: number
  balance: number
}

function entries(text: JsonText | undefined): Entry[] {
  if (!text) return []
  try {
    const list = JSON.parse(text)
    return Array.isArray(list) ? list.filter(entry => entry && typeof entry === 'object') : []
  } catch {
    return []
  }
}

/**
 * A batch books hundreds in a row. So the text made last is kept with its lines, and in two parts that only shrink at
 * the front or grow at the end: neither makes the host copy a text.
 */
function opened(text: JsonText | undefined) {
  const lines = entries(text).map(entry => `${JSON.stringify(entry)},`)
  return { text, lines, older: lines.join(''), newer: '' }
}

let last = opened('')

/** The ledger's text with one entry more; an unreadable text starts anew. */
export function book(text: JsonText | undefined, n: number, note: string): JsonText {
  if (text !== last.text) last = opened(text)
  while (last.lines.length >= KEEP) {
    if (!last.older) [last.older, last.newer] = [last.newer, '']
    last.older = last.older.slice(last.lines.shift()!.length)
  }
  const line = JSON.stringify({ t: today(), n, note })
  last.text = `[${last.older}${last.newer}${line}]`
  last.newer += `${line},`
  last.lines.push(`${line},`)
  return last.text
}

export function readLedger(text: JsonText | undefined): Ledger {
  const list = entries(text).map(entry => {
    const n = Number(entry.n) || 0
    return { ...entry, n, income: n >= 0 }
  })
  const total = (income: boolean) =>
    sum(list.filter(entry => entry.income === income).map(({ n }) => Math.abs(n)))
  const [income, expense] = [total(true), total(false)]
  return { list: list.reverse(), income, expense, count: list.length, balance: income - expense }
}
