// The player's choices on the page of the immortal treasures. None outlives a visit.
import type { BaseKey } from '../../core/save'

export const NO_ROW = -1

export const atEntry = () => ({
  slot: 0,
  /** The foundation that the next level adds, or that a recast puts in. */
  pendingBase: 'atk' as BaseKey,
  /** Which of the treasure's foundations a recast replaces. */
  recastIdx: NO_ROW,
  /** What the last success brought; it stays when the slot changes. */
  result: '',
})

export const st = atEntry()
