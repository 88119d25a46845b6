// 仙宝伴生: treasures that pass into the next cycle.
import { distinctIndexes } from '../repair'
import type { DateKey, Save } from '../save'
import { normSlot, SLOTS, slotLv, state, type Treasure } from './record'

export interface Heirloom extends Omit<Treasure, 'renameDay'> {
  i: number // the slot that it comes from
  rollDay: DateKey // travels along, so that a new life brings no second reforging that day
}

/** Copies of the treasures in the picked slots, in the order of picking. */
export function inheritOf(save: Save, ids: readonly number[]): Heirloom[] {
  const { slots, rollDay } = state(save)
  return distinctIndexes(ids, 0, SLOTS - 1)
    .filter(i => slotLv(save, i) > 0)
    .map(i => {
      const { lv, name, base, refine, icon, rcCost } = slots[i]
      return { i, lv, name, base: [...base], refine, icon, rcCost, rollDay }
    })
}

/** Fills the slots from the first on, as only those are open in the new life. Answers how many. */
export function writeInherit(save: Save, rows: readonly Heirloom[]): number {
  const heirlooms = rows.filter(row => row.lv >= 1).slice(0, SLOTS)
  if (heirlooms.length === 0) return 0
  // First, while the slots are empty: else the refund for the old prices would pay for the heirlooms.
  const treasures = state(save)
  heirlooms.forEach(({ lv, name, base, refine, icon, rcCost }, at) => {
    treasures.slots[at] = normSlot({ lv, name, base, refine, icon, renameDay: '', rcCost })
  })
  treasures.rollDay = heirlooms[0].rollDay
  return heirlooms.length
}
