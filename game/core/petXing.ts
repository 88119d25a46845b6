/**
 * 化形: in the immortal world a spirit beast can take human form. It then has a portrait and a name of its own, and
 * can serve in the thirty-three heavens.
 */
import { LC_NAMES } from './pet'
import { dayNOf, listOf, recordOf, textOf } from './repair'
import type { PetXing, Save } from './save'

/** One entry for each beast, mended in place; a list that is too short starts anew. */
function byBeast<T>(value: unknown, repair: (entry: unknown) => T): T[] {
  const stored = listOf(value)
  const list = stored.length < LC_NAMES.length ? [] : stored
  for (let type = 0; type < LC_NAMES.length; type++) list[type] = repair(list[type])
  return list as T[]
}

export function state(save: Save): PetXing {
  const stored = recordOf(save.petXing)
  save.petXing = Object.assign(stored, {
    on: byBeast(stored.on, Boolean),
    names: byBeast(stored.names, textOf),
    day: byBeast(stored.day, dayNOf),
  })
  return save.petXing
}

/** The portrait of the beast's human form. */
export function imgPath(type: number): string {
  return `/images/lcx_${'abcd'[type]}.png`
}
