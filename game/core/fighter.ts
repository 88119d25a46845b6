// The player's side of a fight. A record serves one fight: decorating it a second time would add every bonus again.
import type { Fighter } from './battle'
import { xianLingOf, yiLingOf } from './config'
import { decorate } from './jinXing'
import type { Save } from './save'
import { totalZhanLi } from './xiuwei'
import { pvpLingGen } from './yijing'

/** Power and roots alone, without intents or standing bonuses. `lingGen` is the save's own list: never change it. */
export function fighterOf(save: Save, zhanLi = totalZhanLi(save)): Fighter {
  return {
    zhanLi,
    lingGen: save.lingGen.cur,
    yiLingGen: yiLingOf(save),
    xianLingGen: xianLingOf(save),
    lingChong: save.lingChong,
  }
}

/** Ready for a foe who has no intents: with the points of the player's own, and decorated. Draws nothing. */
export function readyFighter(save: Save): Fighter {
  const { lingGen, yjAdd } = pvpLingGen(save)
  return decorate(save, { ...fighterOf(save), lingGen, yjAdd })
}
