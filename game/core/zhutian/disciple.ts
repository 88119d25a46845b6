// One disciple's record: its beginning, its standing, and how far up the ladder of realms it can get.
import { djjOf, getNeedXiuwei, transcendDjj, WuXing, xianYuOpenDjj } from '../config'
import { today } from '../day'
import { clamp } from '../numbers'
import { flag } from '../repair'
import type { Disciple, Recruit, Save } from '../save'
import { lgIdxFromId } from './attributes'
import { byGen } from './birth'

/** The values of `ti`. Whoever leaves the sect stays in the roster as a record. */
export const TI = { inSect: 0, dead: 1, immortal: 2, sentAway: 3, departed: 4 } as const

/** 真仙境: the realm in which a disciple outgrows the sect. */
export const IMMORTAL_DJJ = xianYuOpenDjj
/** 道祖境 */
export const TRIAL_MAX_DJJ = transcendDjj

/** The last realm of each aptitude; without 悟道茶 nobody passes DEV_MAX. */
const SOFT_TOP = [10, 11, 12, 13, 14]
const DEV_MAX = 13

/** 炼气期一层 */
const START_AC = 10
const START_LG = 50
const LAST_LAYER = 9

/** Keeps apart the ids of one millisecond. */
let sequence = 0

export function makeDisc(_save: Save, cand: Recruit & { reg?: number }): Disciple {
  const now = Date.now()
  const id = `d${now.toString(36)}_${++sequence}`
  return {
    id,
    name: cand.name,
    gen: cand.gen,
    race: cand.race,
    sp: cand.sp,
    reg: flag(cand.reg),
    ti: TI.inSect,
    acLev: START_AC,
    xw: 0,
    lg: START_LG,
    lgKind: 0,
    lgIdx: lgIdxFromId(id, WuXing.length),
    bt: 0,
    btQ: 0,
    yj: 0,
    yjQ: 0,
    trs: [0, 0, 0, 0, 0],
    fu: 0,
    raiseDay: { date: '', acts: {} },
    rn: '',
    t: now,
    d: '',
  }
}

/** In the sect or on the immortal roll: those who grow, can be raised and earn merit. */
export function isActive(d: Pick<Disciple, 'ti'>): boolean {
  return d.ti === TI.inSect || d.ti === TI.immortal
}

export function moveTo(d: Disciple, ti: number): void {
  d.ti = ti
  d.d = today()
}

export function djjOfDisc(d: Pick<Disciple, 'acLev'>): number {
  return Math.floor(d.acLev / 10) || 0
}

/** Realms above 真仙境, on which prices, pay and aid grow. */
export function realmsAboveImmortal(d: Disciple): number {
  return Math.max(0, djjOfDisc(d) - IMMORTAL_DJJ)
}

function ceilingOf(gen: number): number {
  return Math.min(byGen(SOFT_TOP, gen), DEV_MAX)
}

/** The realm lock: the last realm that this disciple can reach, wherever the player stands. */
export function ceilLockOf(d: Disciple): number {
  return Math.min(ceilingOf(d.gen) + flag(d.ceilUp), TRIAL_MAX_DJJ)
}

/** The last realm that it can grow into today: no disciple draws level with its master. */
export function effCeil(save: Save, d: Disciple): number {
  return Math.min(ceilLockOf(d), djjOf(save) - 1)
}

export function isPeak(d?: Disciple | null): boolean {
  return !!d && djjOfDisc(d) >= ceilLockOf(d)
}

/** How much of its layer the disciple has behind it, 0 to 1. */
export function layerProgress(d: Disciple): number {
  const need = getNeedXiuwei(d.acLev)
  return need > 0 ? clamp(d.xw / need, 0, 1) : 1
}

/** Spends cultivation on the next level, if there is enough of it. */
export function climbLayer(d: Disciple): boolean {
  const need = getNeedXiuwei(d.acLev)
  const enough = need > 0 && d.xw >= need
  if (enough) {
    d.xw -= need
    d.acLev++
  }
  return enough
}

/** Whether cultivation alone can take it to another layer of its realm. */
export function hasLayersLeft(d: Disciple): boolean {
  return d.acLev % 10 < LAST_LAYER && getNeedXiuwei(d.acLev) > 0
}

/** Gives `times` the need of its layer. That never carries into the next realm: a crossing is the day's to make. */
export function pour(d: Disciple, times: number): { gain: number; layers: number } {
  const gain = getNeedXiuwei(d.acLev) * times
  d.xw += gain
  let layers = 0
  while (hasLayersLeft(d) && climbLayer(d)) layers++
  return { gain, layers }
}
