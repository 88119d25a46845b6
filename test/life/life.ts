// A whole life and those after it, day by day on the simulated phone: every day begins with a real start of the game.
import { refreshDaily } from '../../game/core/random'
import type { Save } from '../../game/core/save'
import { pack } from '../../game/core/saveguard'
import { isDaoZu } from '../../game/core/xiuwei'
import { KEY } from '../../game/utils/storage'
import { startGame } from '../host'
import { playDay } from './day'
import { beReborn, prepareRebirth } from './rebirth'

export interface Evening {
  /** Days played, from 1. */
  day: number
  save: Save
  /** What kept the player from the next level. */
  obstacle: string
  /** What went wrong while the game started. */
  faults: string[]
  /** The last one of its cycle: in the morning the player transcends. */
  last: boolean
}

export interface Habits {
  /** Local time of the very first start. Its second seeds every day's luck. */
  from: string
  /** From a day played to the next one, in days: more to stay away, less to set the clock back. */
  pause?(day: number): number
}

/** Days that the player enjoys at 道祖境. */
const DAYS_AT_THE_TOP = 3

/** Runs `play` while the rules' clock stands at the phone's time. */
function at<T>(now: number, play: () => T): T {
  const Real = Date
  globalThis.Date = new Proxy(Real, {
    construct: (_, args: [number] | []) =>
      args.length > 0 ? new Real(...(args as [number])) : new Real(now),
    get: (_, key) => (key === 'now' ? () => now : Reflect.get(Real, key)),
  })
  try {
    return play()
  } finally {
    globalThis.Date = Real
  }
}

/** Never ends: the caller stops reading. */
export function* live({ from, pause = () => 1 }: Habits): Generator<Evening, never> {
  let game = startGame({ now: from, faulty: true })
  let daysAtTheTop = 0
  for (let day = 1; ; day++) {
    const save = game.saved()
    const obstacle = at(game.clock.now, () => {
      refreshDaily(save)
      if (daysAtTheTop === DAYS_AT_THE_TOP) beReborn(save)
      const obstacle = playDay(save)
      daysAtTheTop = isDaoZu(save) ? daysAtTheTop + 1 : 0
      if (daysAtTheTop === DAYS_AT_THE_TOP) prepareRebirth(save)
      return obstacle
    })
    game.phone.storage.set(KEY, pack(JSON.stringify(save)))
    yield { day, save, obstacle, faults: game.faults, last: daysAtTheTop === DAYS_AT_THE_TOP }
    game = game.restart({ days: pause(day) })
  }
}
