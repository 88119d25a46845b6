// A whole life and those after it, day by day on the simulated phone: every day begins with a real start of the game.
import { refreshDaily } from '../../game/core/random'
import type { Save } from '../../game/core/save'
import { pack } from '../../game/core/saveguard'
import { isDaoZu, refreshZhanLi } from '../../game/core/xiuwei'
import { KEY } from '../../game/utils/storage'
import { startGame } from '../host'
import { playDay, type Watcher } from './day'
import { beReborn, prepareRebirth } from './rebirth'

export interface Course {
  /** Local time of the very first start. The second of a day's start seeds its luck. */
  from: string
  /** From a day played to the next one, in days: more than 1 to stay away, less than 0 to set the clock back. */
  pause?(day: number): number
  watch?: Watcher
}

export interface Evening {
  /** Days played, from 1. */
  day: number
  /** The phone's time. */
  now: number
  save: Save
  /** What kept the player from the next level. */
  obstacle: string
  /** What went wrong while the game started. */
  faults: string[]
  /** The last one of its cycle: in the morning the player transcends. */
  last: boolean
}

/** Days that the player enjoys at 道祖境. */
const DAYS_AT_THE_TOP = 3

/** Runs `play` while the rules' clock stands at the phone's time. A test's own mock of the clock is left alone. */
export function at<T>(now: number, play: () => T): T {
  const Outer = Date
  globalThis.Date = new Proxy(Outer, {
    construct: (_, args) => Reflect.construct(Outer, args.length > 0 ? args : [now]),
    get: (_, key) => (key === 'now' ? () => now : Reflect.get(Outer, key)),
  })
  try {
    return play()
  } finally {
    globalThis.Date = Outer
  }
}

/** Never ends: the caller stops reading. */
export function* live({ from, pause = () => 1, watch }: Course): Generator<Evening, never> {
  let game = startGame({ now: from, faulty: true })
  let daysAtTheTop = 0
  for (let day = 1; ; day++) {
    const { now } = game.clock
    const save = game.saved()
    const obstacle = at(now, () => {
      // The started game holds these two in memory: the day's random stream, and the power that the main screen shows.
      refreshDaily(save)
      refreshZhanLi(save)
      if (daysAtTheTop === DAYS_AT_THE_TOP) beReborn(save)
      const obstacle = playDay(save, watch)
      daysAtTheTop = isDaoZu(save) ? daysAtTheTop + 1 : 0
      if (daysAtTheTop === DAYS_AT_THE_TOP) prepareRebirth(save)
      return obstacle
    })
    game.phone.storage.set(KEY, pack(JSON.stringify(save)))
    yield { day, now, save, obstacle, faults: game.faults, last: daysAtTheTop === DAYS_AT_THE_TOP }
    game = game.restart({ days: pause(day) })
  }
}
