// What the tests of the body, the natal treasure, the spirit roots and the golden natures share.
import type { Save } from '../../game/core/save'
import { type Game, type Part, startOn } from '../host'

/** A later life that has inherited the authority 气运. */
export const reborn = (cycle: number) => ({ transcend: { cycle, fruits: ['quan4'] } })

/** On a display that is high enough for a whole page. */
export function visit(screen: string, acLev: number, save: Part<Save> = {}): Game {
  return startOn(screen, { save: { xiuWei: { acLev }, ...save }, display: { height: 1800 } })
}
