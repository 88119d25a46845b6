// 超脱之劫: a duel against a wall of hit points. Its damage, as a share of the cycle's yardstick, gives a tier.
// Damages reach 10^23, so they stay plain doubles throughout.
import { type Fighter, fight, type Opponent } from '../battle'
import {
  cycleOf,
  QUAN,
  quanFruitTier,
  transcendBase,
  transcendDayMax,
  transcendFoeZlDiv,
  transcendMeritCapOf,
  transcendMeritRate,
  transcendSuitBase,
  transcendSuitesOf,
  transcendTierMul,
  transcendTiers,
  transcendTpStep,
  transcendTpTop,
  transcendWallMul,
} from '../config'
import { readyFighter } from '../fighter'
import { amountOf } from '../repair'
import { done, type Result, refuse } from '../result'
import type { Save } from '../save'
import { totalZhanLi } from '../xiuwei'
import { meritPts } from '../zhutian'
import { atLastRealm, state } from './record'

/** Lifts a share that binary fractions leave just below its whole number. */
const DUST = 1e-9

interface KarmaTier {
  tier: number // 1 is the best
  tp: number // its karma
  pct: number // the damage's share of the yardstick
}

interface KarmaDuel extends KarmaTier {
  dmg: number
  gain: number // the karma paid
  rounds: number
  win: boolean
  left: number
}

/** 当世标尺. Of 九转 only the inherited tier raises it. */
export function baseOf(save?: Save): number {
  const base = cycleOf(save) === 1 ? transcendBase : transcendSuitBase[transcendSuitesOf(save) - 1]
  return Math.round(base * transcendTierMul[quanFruitTier(save, QUAN.jiuZhuan)])
}

function pctOf(dmg: number, save?: Save): number {
  return Math.floor((amountOf(dmg) * 100) / baseOf(save) + DUST)
}

export function karmaOfTier(tier: number): number {
  return transcendTpTop - transcendTpStep * (tier - 1)
}

export function tierOf(dmg: number, save?: Save): KarmaTier {
  const pct = pctOf(dmg, save)
  const tier = transcendTiers.findIndex(from => pct >= from) + 1
  return { tier, tp: karmaOfTier(tier), pct }
}

/** The karma that teaching merit is worth at the moment. */
export function meritBonusOf(save: Save): number {
  return Math.min(transcendMeritCapOf(save), Math.floor(meritPts(save) * transcendMeritRate))
}

export function dayLeft(save: Save): number {
  return transcendDayMax - state(save).round.day.list.length
}

export function meOf(save: Save): Fighter {
  return readyFighter(save)
}

/** Too weak to win and too tough to fall: every duel runs all its rounds. */
export function foeOf(
  save: Save,
  myZl = totalZhanLi(save),
): Opponent & { name: string; acLev: number; hp: number } {
  return {
    name: '超脱之劫 · 因果化身',
    acLev: 149,
    zhanLi: Math.max(1, Math.round(myZl / transcendFoeZlDiv)),
    hp: Math.round(baseOf(save) * transcendWallMul),
    lingGen: [0, 0, 0, 0, 0],
  }
}

/** Pays what tier and merit have risen above their best of this cycle, so that no karma is paid twice. */
function payKarma(save: Save, dmg: number, tp: number): number {
  const merit = meritBonusOf(save)
  const record = state(save)
  const { round } = record
  const gain = Math.max(0, tp - round.bestTp) + Math.max(0, merit - record.bonus)
  record.tp += gain
  record.bonus = Math.max(record.bonus, merit)
  round.bestTp = Math.max(round.bestTp, tp)
  round.bestDmg = Math.max(round.bestDmg, dmg)
  round.day.list.push({ dmg, tp })
  return gain
}

export function duel(save: Save): Result<KarmaDuel> {
  const left = dayLeft(save)
  if (!atLastRealm(save)) return refuse('需晋升道祖境，方可引动超脱之劫...', 'realm')
  if (left < 1) return refuse('今日三引已毕，请明日再来...', 'day')
  const me = meOf(save)
  const { dmg, win, log } = fight(me, foeOf(save, me.zhanLi))
  const reached = tierOf(dmg, save)
  const gain = payKarma(save, dmg, reached.tp)
  const msg = `引动超脱之劫，输出 ${dmg > 0 ? '撼动因果' : '未能撼动'} · 第 ${reached.tier} 档 · 天地因果 +${gain}`
  return done(msg, { ...reached, dmg, gain, rounds: log.length, win, left: left - 1 })
}
