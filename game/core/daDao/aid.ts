// What the disciples (诸天传道) do for the collection: their merit and the immortal ones' aid cut prices and add daos.
import { daDaoZtExtraCapOf } from '../config'
import type { Save } from '../save'
import { aidOf, meritPct } from '../zhutian'

/** In percentage points. */
export const CUT_MAX = 60
const MERIT_PER_EXTRA = 5

/** The cut of dao-yun prices in percentage points, with its fraction. */
export function ztRed(save: Save): number {
  return Math.min(CUT_MAX, meritPct(save) + aidOf(save).cut)
}

export function cutPrice(price: number, red: number): number {
  return Math.max(1, Math.round(price * (1 - red / 100)))
}

/** The daos that 入定悟道 and 侧耳闻道 bring besides their own. */
export function ztExtra(save: Save): number {
  return Math.min(daDaoZtExtraCapOf(save), Math.floor(meritPct(save) / MERIT_PER_EXTRA) + aidOf(save).extra)
}
