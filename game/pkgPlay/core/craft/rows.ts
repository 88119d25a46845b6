// Items as the crafting room lists them.
import { type BagEntry, getGoods } from '../../../core/items'
import type { ItemCode } from '../../../core/save'

export interface NamedItem {
  code: ItemCode
  name: string
  color: string // of its quality
}

export interface CraftRow extends NamedItem {
  count: number
}

export function named(code: ItemCode): NamedItem {
  const { name, color } = getGoods(code)
  return { code, name, color }
}

export function rowOf({ code, count }: BagEntry): CraftRow {
  return { ...named(code), count }
}
