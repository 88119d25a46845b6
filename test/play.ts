import type { Game } from './host'

/** Longer than any message stays. */
const READING_MS = 3300

/** Taps each in turn; the last one brings a message, which is read and left to run out. */
export function play(game: Game, taps: (string | RegExp)[], told: string | RegExp): void {
  for (const tap of taps) game.tap(tap)
  game.sees(told)
  game.wait(READING_MS)
}
