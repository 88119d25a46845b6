// The player's choices among the spirit roots and the true intent.
import { EMPTY } from '../../core/items'

export const st = {
  tab: 0,
  /** The auxiliary pill. It stays chosen from visit to visit, also when the last one is used up. */
  sldCode: EMPTY,
  /** The fuel of the next true intent, for as long as its tab is shown. */
  zyFuel: '',
}
