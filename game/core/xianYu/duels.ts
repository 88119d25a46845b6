// The foes of the exploration. They are cut to the player's own power, so roots and bonuses decide.
import { type Fighter, fight, type Opponent } from '../battle'
import { WuXing, YiLingGen } from '../config'
import { readyFighter } from '../fighter'
import { rollElements } from '../npc'
import type { Save } from '../save'
import { FOE_MUL, MIRROR_FOE_MUL, TRIAL_FOE_MUL, TRIAL_HP_MUL, TRIAL_LG, TRIAL_YJ } from './numbers'
import { currentLayer } from './record'

export interface Duel {
  win: boolean
  foeName: string
}

function strangerOf(me: Fighter): Opponent {
  return { zhanLi: Math.round(me.zhanLi * FOE_MUL), lingGen: rollElements().lingGen }
}

/** The player's roots and intents, but none of the other bonuses. */
function mirrorOf({ zhanLi, lingGen, yiLingGen, xianLingGen, yjAdd }: Fighter): Opponent {
  return { zhanLi: Math.round(zhanLi * MIRROR_FOE_MUL), lingGen, yiLingGen, xianLingGen, yjAdd }
}

function trialFoeOf(me: Fighter): Opponent {
  const zhanLi = Math.round(me.zhanLi * TRIAL_FOE_MUL)
  return {
    zhanLi,
    hp: zhanLi * TRIAL_HP_MUL,
    lingGen: WuXing.map(() => 0),
    yiLingGen: { idx: YiLingGen.indexOf('雷'), val: TRIAL_LG },
    yjAdd: TRIAL_YJ,
  }
}

function beats(save: Save, foeOf: (me: Fighter) => Opponent): boolean {
  const me = readyFighter(save)
  return fight(me, foeOf(me)).win
}

export function doDuel(save: Save, foeName: string): Duel {
  return { win: beats(save, currentLayer(save).mechanic === 'mirror' ? mirrorOf : strangerOf), foeName }
}

export function passesTrial(save: Save): boolean {
  return beats(save, trialFoeOf)
}
