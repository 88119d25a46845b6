// What follows every daily action in the immortal world: its dao-yun, the chance of a golden nature, then of a star.
import type { DailyAct } from './config'
import { roll } from './jinXing'
import type { Save } from './save'
import { gan } from './zhouTian'

interface Aftermath {
  jinXing: string | null // the golden nature that came
  zhouTian: string | null // the star that came
  lines: string[] // for the end of the action's message, one for each
}

/** The star's chance alone, which is all that follows a journey of the exploration. */
export function senseStar(save: Save, act: DailyAct | 'xianyu'): Omit<Aftermath, 'jinXing'> {
  const star = gan(save, act)
  return star.ok
    ? { zhouTian: star.name, lines: [`感得【${star.name}】入体`] }
    : { zhouTian: null, lines: [] }
}

/** Once for each action, won or lost. In the mortal world it does nothing and draws nothing. */
export function afterAction(save: Save, act: DailyAct): Aftermath {
  const nature = roll(save, act)
  const { zhouTian, lines } = senseStar(save, act)
  if (!nature.ok) return { jinXing: null, zhouTian, lines }
  return { jinXing: nature.name, zhouTian, lines: [`悟得【${nature.name}】金性`, ...lines] }
}
