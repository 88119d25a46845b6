// 有缘人: how candidates are drawn. A day's pool follows from the day's seed and the rolls used, so that neither
// a second look nor a restart brings other faces.
import { salted } from '../draws'
import { range } from '../numbers'
import { tongGenUp, tongSpUp } from '../pet'
import { next, rollWeighted } from '../random'
import type { Candidate, Recruit, Save } from '../save'
import { isXian } from '../unit'
import { buildLv, YIN_XIAN_TAI_COUNT_PER, YIN_XIAN_TAI_UP_PER } from '../zongMen'
import { HEAVEN_GEN, QD_MAX, RACES, randName, rollRace } from './birth'
import { NO_SP, rollSp, spTongRaise } from './physique'
import { realmsAboveOpen, youJiaoTier } from './roster'
import { state } from './state'

/** The odds of the aptitudes, 黄 to 仙. */
export const BASE = [0.65, 0.25, 0.075, 0.02, 0.005]
/** The chance of a physique below 仙, who always have one. */
export const SP_RATE = 0.2
/** The chance that a hidden event brings somebody of 仙 and not of 天. */
const GIFT_XIAN_P = 0.05

// Candidates in a pool: at first, and for each realm of the player above 真仙境
const POOL_BASE = 10
const POOL_STEP = 10

// The chance of one aptitude more: for each such realm, and at most
export const UP_STEP = 0.1
export const UP_CAP = 0.6

/** 地阶: no pool is without one. */
const SURE_GEN = 2

/** The level of 引仙台, which only the immortal mansion has. */
export function yinLv(save: Save): number {
  return isXian(save) ? buildLv(save) : 0
}

export function poolN(save: Save): number {
  return POOL_BASE + POOL_STEP * realmsAboveOpen(save) + YIN_XIAN_TAI_COUNT_PER * yinLv(save)
}

export function upP(save: Save): number {
  return Math.min(UP_CAP, UP_STEP * realmsAboveOpen(save) + YIN_XIAN_TAI_UP_PER * yinLv(save))
}

const liftIf = (lifted: boolean, gen: number) => (lifted ? Math.min(gen + 1, QD_MAX) : gen)

/** 有教无类·盛 adds an aptitude to everybody who comes. */
const youJiaoGenAdd = (save: Save, gen: number) => liftIf(youJiaoTier(save) >= 2, gen)

/** Two draws, also when the first is 仙 already. */
function rollGen(save: Save): number {
  const gen = rollWeighted(BASE)
  return liftIf(next() < upP(save), gen)
}

function rollBornSp(save: Save, gen: number): number {
  const sp = gen === QD_MAX || next() < SP_RATE ? rollSp(save, gen) : NO_SP
  return spTongRaise(save, sp, tongSpUp(save))
}

function rollOne(save: Save): Candidate {
  const race = rollRace()
  const raw = liftIf(RACES[race].rare, rollGen(save))
  const taught = youJiaoGenAdd(save, raw)
  const gen = taught < HEAVEN_GEN ? Math.min(taught + tongGenUp(save), HEAVEN_GEN) : taught
  return { gen, raw, race, sp: rollBornSp(save, gen), name: randName() }
}

/** The candidates of the present roll. Stores nothing. */
export function pool(save: Save): Candidate[] {
  const found = salted(save, state(save).rolls, () => range(poolN(save)).map(() => rollOne(save)))
  if (found.every(({ gen }) => gen < SURE_GEN)) found[0].gen = SURE_GEN
  return found
}

/** Whom a hidden event brings: never less than 天阶. The caller chooses the salt and moves it on. */
export function giftCand(save: Save, salt: number): Recruit {
  return salted(save, salt, () => {
    const race = rollRace()
    const gifted = next() < GIFT_XIAN_P
    const gen = youJiaoGenAdd(save, liftIf(gifted || RACES[race].rare, HEAVEN_GEN))
    return { gen, race, sp: rollBornSp(save, gen), name: randName() }
  })
}
