// 薪材: the divine items that divine refinement and true intent burn, one piece for each step.
import { _levelStr, QD_SHEN } from './config'
import { type BagEntry, type BagKey, type Item, isEmpty, parseBag, parseCode, removeFromBag } from './items'
import { type Refusal, refuse } from './result'
import type { ItemCode, Save } from './save'

/** A category that serves as fuel. */
export interface FuelBag {
  bag: BagKey
  cat: string
  name: string
}

export interface Fuel extends BagEntry {
  fuel: string // the name of its category
}

/** Whether a step may be taken; `reason` and `msg` are empty when it may. */
export interface Verdict {
  ok: boolean
  reason: string
  msg: string
}

export const allowed = (): Verdict => ({ ok: true, reason: '', msg: '' })
export const barred = (reason: string, msg: string): Verdict => ({ ok: false, reason, msg })

function burns(item: Item | null, bags: readonly FuelBag[]): item is Item {
  return item?.qd === QD_SHEN && bags.some(({ cat }) => cat === item.cat)
}

/** 神品装备、器材或丹药 */
export function phraseOf(bags: readonly FuelBag[]): string {
  const names = bags.map(({ name }) => name)
  return `神品${names.slice(0, -1).join('、')}或${names[names.length - 1]}`
}

/** What the bags hold from realm `minTier` on, in their own order. Before the first realm nothing burns. */
export function fuelsIn(save: Save, bags: readonly FuelBag[], minTier: number): Fuel[] {
  const fuels: Fuel[] = []
  if (minTier < 1) return fuels
  for (const source of bags) {
    for (const entry of parseBag(save[source.bag])) {
      const item = parseCode(entry.code)
      if (burns(item, [source]) && item.tier >= minTier) fuels.push({ ...entry, fuel: source.name })
    }
  }
  return fuels
}

/** Takes one piece out of its bag, or tells why not. `step` is the feature's word for what the piece pays. */
export function burn(
  save: Save,
  code: ItemCode,
  bags: readonly FuelBag[],
  minTier: number,
  step: string,
): Refusal | null {
  const item = parseCode(code)
  if (isEmpty(code)) return refuse(`请先选择一件${phraseOf(bags)}为薪...`)
  if (!burns(item, bags)) return refuse(`薪材须为${phraseOf(bags)}，此件不合...`)
  if (item.tier < minTier) return refuse(`${step}所需薪材境界不足（需${_levelStr[minTier]}及以上）...`)
  return removeFromBag(save, code, 1) ? null : refuse('背包中已无此件，请重新选择...')
}
