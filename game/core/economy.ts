/**
 * 机缘 (fortune), the main currency, and the calendar of all daily allowances. The balance is derived: it only ever
 * moves through spendJiYuan and gainJiYuan, and each booking leaves a line in the ledger.
 */
import { book, type Ledger, readLedger } from './ledger'
import type { Save } from './save'

export { dateStr, effDay, today } from './day'

const amount = (value: unknown) => Number(value) || 0

export function getJiYuan(save: Save): number {
  return Math.floor(amount(save.qrJiFen) * 1.2) + amount(save.jiaoYiJin) - amount(save.usedPoint)
}

export function _ledger(save: Save, n: number, note: string): void {
  save.jiYuanLiuShui = book(save.jiYuanLiuShui, n, note)
}

/** False, changing nothing, when the player owns less than that. */
export function spendJiYuan(save: Save, n: number, note: string): boolean {
  if (getJiYuan(save) < n) return false
  save.usedPoint = amount(save.usedPoint) + n
  _ledger(save, -n, note)
  return true
}

/** A negative amount takes fortune away without asking for the balance. */
export function gainJiYuan(save: Save, n: number, note: string): void {
  save.usedPoint = amount(save.usedPoint) - n
  _ledger(save, n, note)
}

export function getLedger(save: Save): Ledger {
  return readLedger(save.jiYuanLiuShui)
}
