// The stock of intents: a bag text of its own, one entry a code. The moves work on its parsed entries, so that an
// action of many moves reads and writes the text once.
import { moveLocks } from '../../pkgPlay/core/market'
import { type BagEntry, bagToStr, parseBag } from '../items'
import type { Save } from '../save'
import { type IntentCode, type IntentInfo, info, jyCap, makeCode, parseCode, XIAN_PZ } from './codes'
import { saveState, state } from './slots'

export interface StockedIntent extends IntentInfo {
  count: number
}

export function countOf(entries: readonly BagEntry[], code: IntentCode): number {
  return entries.find(entry => entry.code === code)?.count ?? 0
}

/** The copies that no slot holds: only they may be used up. */
export function freeCopies({ code, count }: BagEntry, slots: readonly IntentCode[]): number {
  return count - slots.filter(held => held === code).length
}

function add(entries: BagEntry[], code: IntentCode, count: number): void {
  const entry = entries.find(entry => entry.code === code)
  if (entry) entry.count += count
  else entries.push({ code, count })
}

/** False, changing nothing, when there are fewer. */
export function take(entries: BagEntry[], code: IntentCode, count: number): boolean {
  const at = entries.findIndex(entry => entry.code === code)
  if (at < 0 || entries[at].count < count) return false
  entries[at].count -= count
  if (entries[at].count === 0) entries.splice(at, 1)
  return true
}

/** Every copy takes the new code; where there is none, one comes to be. */
export function rename(entries: BagEntry[], oldCode: IntentCode, newCode: IntentCode): void {
  const count = countOf(entries, oldCode)
  take(entries, oldCode, count)
  add(entries, newCode, count || 1)
}

export function addToStock(save: Save, code: IntentCode, n: number): void {
  const entries = parseBag(save.yiJing)
  add(entries, code, n)
  save.yiJing = bagToStr(entries)
}

/** All of the copies or, when one of them is short, none. */
export function removeAllFromStock(save: Save, copies: readonly BagEntry[]): boolean {
  const entries = parseBag(save.yiJing)
  if (!copies.every(({ code, count }) => take(entries, code, count))) return false
  save.yiJing = bagToStr(entries)
  return true
}

export function removeFromStock(save: Save, code: IntentCode, n: number): boolean {
  return removeAllFromStock(save, [{ code, count: n }])
}

export function renameInStock(save: Save, oldCode: IntentCode, newCode: IntentCode): void {
  const entries = parseBag(save.yiJing)
  rename(entries, oldCode, newCode)
  save.yiJing = bagToStr(entries)
}

/** The most valuable first. An entry that is no intent is not listed, and stays in the text. */
export function stock(save: Save): StockedIntent[] {
  const rows: { intent: StockedIntent; at: number }[] = []
  parseBag(save.yiJing).forEach(({ code, count }, at) => {
    const intent = info(code)
    if (intent) rows.push({ intent: { ...intent, count }, at })
  })
  // Older web views sort unstably.
  return rows.sort((a, b) => b.intent.zhi - a.intent.zhi || a.at - b.at).map(row => row.intent)
}

/** The stock without the copies that sit in slots. */
export function freeStock(save: Save): StockedIntent[] {
  const { slots } = state(save)
  return stock(save)
    .map(intent => ({ ...intent, count: freeCopies(intent, slots) }))
    .filter(intent => intent.count > 0)
}

function atTopIfXian(code: IntentCode): IntentCode {
  const intent = parseCode(code)
  const cap = jyCap(XIAN_PZ)
  return intent?.pz === XIAN_PZ && intent.jy < cap ? makeCode(intent.wx, XIAN_PZ, intent.idx, cap) : code
}

/**
 * Once in a life: every 仙 intent of the stock rises to the top level. Its slot follows, or feeding that slot would
 * make a copy from nothing. Answers how many entries rose.
 */
export function upgradeXianJie(save: Save): number {
  const entries = parseBag(save.yiJing)
  const raised = entries.map(entry => entry.code).filter(code => atTopIfXian(code) !== code)
  if (raised.length === 0) return 0
  const merged: BagEntry[] = []
  for (const { code, count } of entries) add(merged, atTopIfXian(code), count)
  save.yiJing = bagToStr(merged)
  const { baoDi, slots } = state(save)
  if (slots.some(code => raised.includes(code))) {
    saveState(save, { baoDi, slots: slots.map(code => (raised.includes(code) ? atTopIfXian(code) : code)) })
  }
  moveLocks(
    save,
    raised.map(code => [code, atTopIfXian(code)]),
  )
  return raised.length
}
