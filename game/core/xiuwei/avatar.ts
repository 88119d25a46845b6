// 雷劫化身: the lightning avatar of a tribulation, how strong it is, and the fight against it.
import { type Fighter, type FightResult, fight, type Opponent } from '../battle'
import {
  cycleCapMul,
  dongTianCount,
  dongTianFullLv,
  duJieRatio,
  getDuJieTier,
  getXiuWeiZhanLi,
  jieKangCapTotal,
  jieKangDongTianBonus,
  jieKangPalaceBonus,
  palaceCount,
  palaceFullLv,
  QUAN,
  quanEffect,
  quanTribMul,
  wuXingVals,
  xianJieMul,
  xianJieRealmMulOf,
  xianLingOf,
  yiLingOf,
} from '../config'
import { jieKang } from '../daowen'
import { clamp, sum } from '../numbers'
import { amountOf, paddedList } from '../repair'
import type { Save } from '../save'
import { duJieMul } from '../tianShi'
import { sideAdd, slotDuel, slotInfos } from '../yijing'
import { jieKangPp } from '../zhenYi'
import { ASCENSION, FIRST_TRIBULATION, isImmortalLevel } from './levels'
import { totalZhanLi } from './power'

/** 劫抗 in percent, by its sources. Every point takes one off the thresholds. */
interface JieKangParts {
  daowen: number
  dongTian: number
  palace: number
  zhenYi: number
  total: number // capped
}

interface FightBrief {
  rounds: number
  pDmg: number // dealt
  nDmg: number // taken
  myHp: number
  foeHp: number
  foeMax: number
}

export interface Bout {
  win: boolean
  need: number // the threshold that the avatar was built from
  fight: FightBrief
}

/** The avatar stands a little above its threshold. */
const AVATAR_MUL = 1.05

/** Here intents multiply the main root, in percent. Fewer points than these would weaken whoever wears them. */
const LEAST_INTENT = 100

function allFull(levels: unknown, count: number, full: number): boolean {
  return paddedList(levels, count, amountOf).every(level => level >= full)
}

export function jieKangParts(save: Save): JieKangParts {
  const parts = {
    daowen: jieKang(save),
    dongTian: allFull(save.dongTian?.lv, dongTianCount, dongTianFullLv) ? jieKangDongTianBonus : 0,
    palace: allFull(save.xingKong?.palace, palaceCount, palaceFullLv) ? jieKangPalaceBonus : 0,
    zhenYi: jieKangPp(save),
  }
  return { ...parts, total: Math.min(sum(Object.values(parts)), jieKangCapTotal) }
}

export function jieKangTotal(save: Save): number {
  return jieKangParts(save).total
}

/** The class of a level's tribulation, 1 to 10. */
export function _duJieL(acLev: number): number {
  return clamp(isImmortalLevel(acLev) ? (acLev % 10) + 1 : acLev - FIRST_TRIBULATION + 1, 1, 10)
}

export function duJieNeed(acLev: number, jk = 0): number {
  const plain = Math.round(getXiuWeiZhanLi(acLev + 1) * duJieRatio[getDuJieTier(_duJieL(acLev))])
  return Math.round(Math.round(plain * xianJieRealmMulOf(Math.floor(acLev / 10))) * (1 - jk / 100))
}

/** The rounds of the ascension, from 0, build on the last tribulation before it. */
export function xianJieNeed(round: number, jk = 0): number {
  return Math.round(duJieNeed(ASCENSION - 1) * (xianJieMul[round] ?? xianJieMul[0]) * (1 - jk / 100))
}

function duJieFoe(need: number): Opponent & { name: string; hp: number } {
  const zhanLi = Math.round(need * AVATAR_MUL)
  const thunder = { idx: 1, val: 150 }
  return {
    name: '雷劫化身',
    zhanLi,
    hp: zhanLi,
    lingGen: [10, 10, 10, 10, 10],
    yiLingGen: thunder,
    yjAdd: 120,
  }
}

/** Against heaven only combat power, roots and intents count: none of the bonuses of other fights. */
function _duJieMe(save: Save): Fighter {
  return {
    capMul: cycleCapMul(save),
    zhanLi: totalZhanLi(save),
    lingGen: wuXingVals(save),
    yiLingGen: yiLingOf(save),
    xianLingGen: xianLingOf(save),
    yjAdd: Math.max(LEAST_INTENT, slotDuel(slotInfos(save), []).bonus + sideAdd(save)),
  }
}

function _fightBrief({ log, pHp, nHp }: FightResult, foeMax: number): FightBrief {
  return {
    rounds: log.length,
    pDmg: sum(log.map(round => round.pDmg)),
    nDmg: sum(log.map(round => round.nDmg)),
    myHp: pHp,
    foeHp: nHp,
    foeMax,
  }
}

/** One fight at a threshold, which the day of thunder and the authority 天刑 lower first. */
export function fightAvatar(save: Save, threshold: number): Bout {
  const timed = Math.round(threshold * duJieMul(save))
  const need = Math.round(timed * quanEffect(save, QUAN.tianXing, quanTribMul, 1))
  const foe = duJieFoe(need)
  const result = fight(_duJieMe(save), foe, { lgMul: true })
  return { win: result.win, need, fight: _fightBrief(result, foe.hp) }
}
