// Item codes: category letter, tier (the major realm), slot letter, quality digit, as in A3A3. Nobody else
// reads a code by character position: from realm 10 on the tier has two digits.
import { qualityNames, shengXianDan, xianDanTier } from '../config'
import type { ItemCode } from '../save'

/** Fills an empty equipment slot; never parses. */
export const EMPTY: ItemCode = 'xxxx'

/** Whether a slot or a choice holds nothing. */
export function isEmpty(code?: ItemCode | null): boolean {
  return !code || code === EMPTY
}

/** Sword, robe, crown, boots; an equipment slot's index is the letter's position. */
export const EQUIP_LETTERS = 'ABCD'

export interface Item {
  /** A equipment, B pill, C forging material, D alchemy material, F plant, G book, H 五太丹, Y gem */
  cat: string
  tier: number
  slot: string
  /** 0 黄 to 5 神; 9 = a growing plant */
  qd: number
}

/** What carries a code: the bare text or a row that shows it. */
type Coded = ItemCode | { code: ItemCode }

const CODE = /^([A-Z])(\d+)([A-Z])(\d+)$/

export function parseCode(code?: ItemCode | null): Item | null {
  const field = code && CODE.exec(code)
  return field ? { cat: field[1], tier: Number(field[2]), slot: field[3], qd: Number(field[4]) } : null
}

export function slotOf(code?: ItemCode | null): string {
  return parseCode(code)?.slot ?? ''
}

export function qdOf(code?: ItemCode | null): number {
  return parseCode(code)?.qd ?? -1
}

/** 1 for 黄 to 6 for 神; 0 for a number that is no quality. */
export function qdRank(qd: number): number {
  return qualityNames[qd] ? qd + 1 : 0
}

/** Letters past D rank before A, all alike. */
const catRank = (cat: string) => 'ABCD'.indexOf(cat)

function compare(a: Item | null, b: Item | null): number {
  if (!a || !b) return Number(!a) - Number(!b)
  return (
    b.tier - a.tier ||
    catRank(a.cat) - catRank(b.cat) ||
    qdRank(b.qd) - qdRank(a.qd) ||
    a.slot.charCodeAt(0) - b.slot.charCodeAt(0)
  )
}

/** The one order of item lists: realm, category, quality, slot; what does not parse comes last. */
export function sortGoods<T extends Coded>(list: readonly T[]): T[] {
  const codeOf = (goods: Coded) => (typeof goods === 'string' ? goods : goods.code)
  return list
    .map((goods, at) => ({ goods, at, item: parseCode(codeOf(goods)) }))
    .sort((a, b) => compare(a.item, b.item) || a.at - b.at) // older web views sort unstably
    .map(row => row.goods)
}

/** Any index but 0 to 3 keeps every row. */
export function filterEquipBySlot<T extends { code: ItemCode }>(list: readonly T[], slotDex: number): T[] {
  const slot = EQUIP_LETTERS[slotDex]
  return slot ? list.filter(row => slotOf(row.code) === slot) : list.slice()
}

/** Whether the storage ring offers to take the pill; the others serve the features that use them up. */
export function isUsablePill(code?: ItemCode | null): boolean {
  const item = parseCode(code)
  if (item?.cat !== 'B') return false
  const { tier, slot, qd } = item
  if (slot === 'A') return true
  if (slot !== 'B') return false
  return (qd === 2 && tier >= xianDanTier) || (qd === 3 && !!shengXianDan[tier]) || qd === 5
}

/** Whether a pill other than the cultivation pill exists in that quality. */
export function bPillImplemented(qd: number): boolean {
  return qdRank(qd) > 0
}
