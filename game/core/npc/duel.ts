// The candidates of the duel arena. One takes 15 draws, 16 with an immortal's name.
import { transcendDjj, xianYuOpenDjj } from '../config'
import { pickOne, rollInt } from '../draws'
import { clamp, range } from '../numbers'
import { next } from '../random'
import { DADAO_1STAR, duanWei, TOP_DUAN } from '../yijing'
import { XIAN_HOU, XIAN_PRE, XIAN_TI } from './names'
import {
  beasts,
  type Cultivator,
  makeYiJing,
  rollElements,
  rollLevel,
  rollName,
  rollPower,
  yardstick,
} from './parts'

/** The part of the yardstick that an opponent has in the lowest band; in the top band it has all of it. */
const DUEL_FACTOR_MIN = 0.25
export const MAX_DJJ = transcendDjj

/** The stars within the top band over which its special foes grow. */
const RAMP_STARS = 9
const BODY_TIERS = 5

export interface DuelFoe extends Cultivator {
  lianTi: { tiZhi: number[] }
  over?: true // 越境: of the next realm
  over2?: true // 超境: the strong foe of the ascension platform
  sub?: true // 强敌: its second strong foe
}

/** Whether the next major realm may be fought. Nobody reaches from the mortal into the immortal world. */
export function overOpen(djj: number): boolean {
  return djj < MAX_DJJ && djj + 1 !== xianYuOpenDjj
}

const ramp = (star: number) => clamp((star - DADAO_1STAR) / RAMP_STARS, 0, 1)

function over2MulOf(star: number): number {
  return 2 + ramp(star)
}

function subMulOf(star: number): number {
  return 1.2 + 0.3 * ramp(star)
}

function duelName(xian: boolean): string {
  return xian ? `${pickOne(XIAN_PRE)}${pickOne(XIAN_TI)}·${pickOne(XIAN_HOU)}` : rollName()
}

/** No tier stands above the one before it, nor the first above the realm. */
function rollBody(djj: number): number[] {
  let level = djj
  return range(BODY_TIERS).map(() => {
    level = rollInt(0, level)
    return level
  })
}

function duellist(djj: number, power: number, xian: boolean): DuelFoe {
  const acLev = rollLevel(djj)
  const roots = rollElements()
  const tiZhi = rollBody(djj)
  const name = duelName(xian)
  const zhanLi = rollPower(power)
  return {
    name,
    acLev,
    zhanLi,
    ...roots,
    lianTi: { tiZhi },
    lingChong: beasts(),
    yiJing: makeYiJing(acLev, roots.wx),
  }
}

export function duelOpponents(djj: number, star: number, n: number, xian: boolean): DuelFoe[] {
  const factor = DUEL_FACTOR_MIN + ((1 - DUEL_FACTOR_MIN) * duanWei(star).daDuan) / TOP_DUAN
  return range(n).map(() => duellist(djj, yardstick(djj) * factor, xian))
}

export function duelOverOpponent(djj: number, xian: boolean): DuelFoe {
  return { ...duellist(djj + 1, yardstick(djj + 1) * DUEL_FACTOR_MIN, xian), over: true }
}

/** Of the next realm where there is one, but measured by the player's own. */
export function duelOver2Opponent(djj: number, xian: boolean, star = DADAO_1STAR): DuelFoe {
  return { ...duellist(overOpen(djj) ? djj + 1 : djj, yardstick(djj) * over2MulOf(star), xian), over2: true }
}

/** Makes a candidate the second strong foe, in place: even at its weakest stronger than any ordinary one. */
export function duelSubBoost<T extends DuelFoe | undefined>(foe: T, djj: number, star: number): T {
  if (!foe) return foe
  foe.zhanLi = Math.round(yardstick(djj) * subMulOf(star) * (0.95 + next() * 0.15))
  foe.sub = true
  return foe
}
