// What complete groups grant, and how every standing bonus of the player gets into a fight.
import { type Fighter, isHeld, strongest } from '../battle'
import { cycleCapMul, jinXingBonus } from '../config'
import * as daowen from '../daowen'
import { amountOf, wholeFrom } from '../repair'
import type { Save } from '../save'
import * as xianBao from '../xianBao'
import * as xianTi from '../xianTi'
import { wenOf } from '../xianZhen'
import * as zhenYi from '../zhenYi'
import { on } from './natures'

type Buffs = typeof jinXingBonus

/** A bonus of the fighter record that its sources add up to. */
type Pool = 'atkMul' | 'hpMul' | 'dr' | 'eqAtk' | 'eqHp' | 'eqDr'

export function buffs(save: Save): Buffs {
  const moon = on(save, 'yue')
  return {
    atkMul: on(save, 'jin') ? jinXingBonus.atkMul : 0,
    lingGen: on(save, 'mu') ? jinXingBonus.lingGen : 0,
    hpMul: on(save, 'shui') ? jinXingBonus.hpMul : 0,
    yjAdd: on(save, 'huo') ? jinXingBonus.yjAdd : 0,
    drMul: on(save, 'tu') ? jinXingBonus.drMul : 0,
    zlMul: on(save, 'ri') ? jinXingBonus.zlMul : 0,
    keGain: moon ? jinXingBonus.keGain : 0,
    keHalf: moon && jinXingBonus.keHalf,
  }
}

/** The share that the group 日 adds to the total combat power. */
export function zlMul(save: Save): number {
  return on(save, 'ri') ? jinXingBonus.zlMul : 0
}

/** The points that the group 火 adds in an intent duel, for so many intents worn. */
export function yjDuelBonus(save: Save, slots: number): number {
  return on(save, 'huo') ? jinXingBonus.yjAdd * wholeFrom(0, slots) : 0
}

function add(me: Fighter, pool: Pool, ...shares: number[]): void {
  me[pool] = shares.reduce((total, share) => total + share, amountOf(me[pool]))
}

/** Points for the root that will fight. Roots are replaced, never changed: they may be the save's own. */
function addMainRoot(me: Fighter, pts: number): void {
  if (!(pts > 0)) return
  if (isHeld(me.xianLingGen)) me.xianLingGen = { idx: me.xianLingGen.idx, val: me.xianLingGen.val + pts }
  else if (isHeld(me.yiLingGen)) me.yiLingGen = { idx: me.yiLingGen.idx, val: me.yiLingGen.val + pts }
  else {
    const main = strongest(me.lingGen)
    me.lingGen = me.lingGen.map((root, i) => (i === main ? root + pts : root))
  }
}

/** Adds every standing bonus to a fighter record, in place. Nothing is capped here; the fight does that. */
export function decorate<F extends Fighter | null>(save: Save, me: F): F {
  if (!me) return me
  const natures = buffs(save)
  const physique = xianTi.bonusOf(save)
  const gems = wenOf(save)

  me.capMul = cycleCapMul(save)
  add(me, 'atkMul', natures.atkMul, daowen.sumAtk(save) / 100, physique.atk)
  add(me, 'hpMul', natures.hpMul, daowen.sumHp(save) / 100, physique.hp)
  add(me, 'dr', natures.drMul)
  xianBao.decorate(save, me)

  add(me, 'eqAtk', gems.atk, zhenYi.atkMul(save))
  add(me, 'eqHp', gems.hp, zhenYi.hpMul(save))
  add(me, 'eqDr', gems.dr, zhenYi.drMul(save))

  const points = [natures.lingGen, daowen.sumLingGen(save), physique.lg, gems.lg, zhenYi.lingGenPts(save)]
  for (const pts of points) addMainRoot(me, pts)

  me.ke = natures.keGain > 0 || natures.keHalf ? { gain: natures.keGain, half: natures.keHalf } : null
  me.eqFx = gems.fx
  return me
}
