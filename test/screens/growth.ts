// What the tests of the body, the natal treasure and the spirit roots share.
import type { Save } from '../../game/core/save'
import { type Game, type Part, startGame } from '../host'

/** A later life that has inherited the authority 气运. */
export const reborn = (cycle: number) => ({ transcend: { cycle, fruits: ['quan4'] } })

/** On a display that is high enough for a whole page. */
export function visit(screen: string, acLev: number, save: Part<Save> = {}): Game {
  const game = startGame({ save: { xiuWei: { acLev }, ...save }, display: { height: 1800 } })
  game.open(screen)
  return game
}

/** Taps, reads the message, and lets it run out. */
export function hears(game: Game, target: string | RegExp, message: string | RegExp): void {
  game.tap(target)
  game.sees(message)
  game.wait(2700)
}
