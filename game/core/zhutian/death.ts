// 殒落: how disciples die. Any day may be the last (夭折), and from 真仙境 on every new realm asks for power (死劫).
import { getXiuWeiZhanLi } from '../config'
import { clamp } from '../numbers'
import type { Disciple, Save } from '../save'
import { GEN_COEF, zlOf } from './attributes'
import { byGen, raceOf } from './birth'
import { djjOfDisc, IMMORTAL_DJJ, moveTo, TI } from './disciple'
import { spOf } from './physique'

/** The multiple of a realm's base power that its crossing asks for, and what a ward leaves of that. */
const CROSS_MUL = 2.7
export const FU_MUL = 0.8

/** The daily chance to die at just the power that level and aptitude promise, and its bounds. */
const DEATH_P = 0.015
const DEATH_P_MIN = 0.005
const DEATH_P_MAX = 0.06

type Cause = NonNullable<Disciple['death']>

export const DEATH_TXT: Record<Cause, string> = { jie: '渡劫身陨', shou: '寿数耗尽', dao: '试炼陨落' }

export const FALL_DESC = [
  `弟子会因夭折或死劫而殒落：夭折每日按「战力 ÷ 应有战力」判定，战力越高越不易；真仙境起，跨入新大境界须「战力 ≥ 该境界基础战力 × ${CROSS_MUL}」，不足者殒落离门。`,
  `护道符可令下次跨界死劫门槛 × ${FU_MUL}（即 −20%），日常夭折时亦可抵命、护一次即消耗；特殊体质「先天圣体道胎」免疫夭折与死劫。`,
]

export function immune(d: Disciple): boolean {
  return !!spOf(d)?.immune
}

export function die(d: Disciple, cause: Cause): void {
  moveTo(d, TI.dead)
  d.death = cause
}

/** False when there is none to burn. */
export function burnWard(d: Disciple): boolean {
  const held = !!d.fu
  d.fu = 0
  return held
}

export function deathP(save: Save, d: Disciple): number {
  const promised = getXiuWeiZhanLi(d.acLev) * byGen(GEN_COEF, d.gen)
  const chance = DEATH_P * (2 - zlOf(save, d) / promised) * (raceOf(d).death ?? 1)
  return clamp(chance, DEATH_P_MIN, DEATH_P_MAX)
}

/** Whether the level just reached is the first of an immortal realm. */
export function atCrossing(d: Disciple): boolean {
  return d.acLev % 10 === 0 && djjOfDisc(d) >= IMMORTAL_DJJ
}

/** Whether the level just reached kills. The ward burns when power falls short, also where it cannot save. */
export function crossDeath(save: Save, d: Disciple): boolean {
  if (!atCrossing(d) || immune(d)) return false
  const need = getXiuWeiZhanLi(d.acLev) * CROSS_MUL * (1 - (spOf(d)?.dr ?? 0))
  const power = zlOf(save, d)
  if (power >= need) return false
  return power < (burnWard(d) ? need * FU_MUL : need)
}
