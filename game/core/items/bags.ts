// The four bags of the save: `code,count;code,count`, in the order in which the codes first came in.
import { paddedList, textOf } from '../repair'
import type { BagText, ItemCode, Save } from '../save'
import { EMPTY, EQUIP_LETTERS } from './codes'

export interface BagEntry {
  code: ItemCode
  count: number
}

export const BAG_KEYS = ['equipBag', 'danYaoBag', 'qiCaiBag', 'danCaiBag'] as const
export type BagKey = (typeof BAG_KEYS)[number]

const BAG_OF: Partial<Record<string, BagKey>> = {
  A: 'equipBag',
  B: 'danYaoBag',
  C: 'qiCaiBag',
  E: 'equipBag',
  H: 'danYaoBag',
}

/** The four slots of worn equipment, whose pieces lie in no bag; what is no code reads as an empty slot. */
export function wornOf(save: Save): ItemCode[] {
  return paddedList(save.usingEquip, EQUIP_LETTERS.length, code => textOf(code) || EMPTY)
}

export function bagKeyFor(code: ItemCode): BagKey {
  return BAG_OF[code.charAt(0)] ?? 'danCaiBag'
}

/** Damaged pieces (no code, no count above 0) are left out, and so vanish with the next write. */
export function parseBag(text?: BagText | null): BagEntry[] {
  const list: BagEntry[] = []
  for (const piece of textOf(text).split(';')) {
    const comma = piece.indexOf(',')
    const count = comma > 0 ? parseInt(piece.slice(comma + 1), 10) : 0
    if (count > 0) list.push({ code: piece.slice(0, comma), count })
  }
  return list
}

export function bagToStr(list: readonly BagEntry[]): BagText {
  return list.map(entry => `${entry.code},${entry.count}`).join(';')
}

export function countInBag(save: Save, code: ItemCode): number {
  return parseBag(save[bagKeyFor(code)]).find(entry => entry.code === code)?.count ?? 0
}

interface OpenBag {
  list: BagEntry[]
  /** By code. A hand-made text may hold a code twice: only the first entry counts until it is used up. */
  first: Map<ItemCode, BagEntry>
}

function openBag(text: BagText): OpenBag {
  const list = parseBag(text)
  const first = new Map<ItemCode, BagEntry>()
  for (const entry of list) if (!first.has(entry.code)) first.set(entry.code, entry)
  return { list, first }
}

/** The bags that one action touches: each is read at its first use and written once, by `write`. */
function openBags(save: Save) {
  const open = new Map<BagKey, OpenBag>()
  const bagOf = (code: ItemCode): OpenBag => {
    const key = bagKeyFor(code)
    const bag = open.get(key) ?? openBag(save[key])
    open.set(key, bag)
    return bag
  }
  return {
    count: (code: ItemCode) => bagOf(code).first.get(code)?.count ?? 0,
    add(code: ItemCode, n: number): void {
      const { list, first } = bagOf(code)
      const entry = first.get(code)
      if (entry) {
        entry.count += n
        return
      }
      const added = { code, count: n }
      list.push(added)
      first.set(code, added)
    },
    remove(code: ItemCode, n: number): boolean {
      const { list, first } = bagOf(code)
      const entry = first.get(code)
      if (!entry || entry.count < n) return false
      entry.count -= n
      if (entry.count > 0) return true
      const next = list.find(other => other.code === code && other.count > 0)
      if (next) first.set(code, next)
      else first.delete(code)
      return true
    },
    write(): void {
      open.forEach((bag, key) => {
        save[key] = bagToStr(bag.list.filter(entry => entry.count > 0))
      })
    },
  }
}

/** Many pieces in one go: a batch reads and writes each bag once, however many pieces it makes. */
export function addAllToBag(save: Save, goods: readonly BagEntry[]): void {
  const bags = openBags(save)
  for (const { code, count } of goods) bags.add(code, count)
  bags.write()
}

/** All of the pieces or, when one of them is short, none. */
export function removeAllFromBag(save: Save, goods: readonly BagEntry[]): boolean {
  const bags = openBags(save)
  if (!goods.every(({ code, count }) => bags.remove(code, count))) return false
  bags.write()
  return true
}

/** As many of the pieces as there are. Answers with the rows that gave any, each with the count taken. */
export function takeFromBags<T extends BagEntry>(save: Save, goods: readonly T[]): T[] {
  const bags = openBags(save)
  const taken: T[] = []
  for (const row of goods) {
    const count = Math.min(row.count, bags.count(row.code))
    if (bags.remove(row.code, count)) taken.push({ ...row, count })
  }
  bags.write()
  return taken
}

export function addToBag(save: Save, code: ItemCode, n: number): void {
  addAllToBag(save, [{ code, count: n }])
}

export function removeFromBag(save: Save, code: ItemCode, n: number): boolean {
  return removeAllFromBag(save, [{ code, count: n }])
}
