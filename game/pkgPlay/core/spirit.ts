/** 灵根: the player's spirit roots, in percent. */
import { WuXing } from '../../core/config'
import { listOf } from '../../core/repair'
import type { Save } from '../../core/save'

/** The value of a five-element root and its place in 金木水火土. */
export interface Strongest {
  v: number
  dex: number
}

/** The first of the highest; metal with 0 when there is none. */
export function maxOf(list: readonly unknown[]): Strongest {
  let best = { v: 0, dex: 0 }
  for (let dex = 0; dex < WuXing.length; dex++) {
    const v = Number(list[dex])
    if (v > best.v && v < Infinity) best = { v, dex }
  }
  return best
}

/** The strongest element in force, or the strongest of the reshape that waits to be stabilised. */
export function strongest(save: Save, useNew = false): Strongest {
  return maxOf(listOf(useNew ? save.lingGen?.max : save.lingGen?.cur))
}
