// What the axes give. Nothing is stored or capped here: a bonus follows its root up and down.
import { zhenYiPer } from '../config'
import { roundTo } from '../numbers'
import type { Save } from '../save'
import { anchorOf, axisOf, baseOf } from './axes'
import { levelOf } from './record'

/** Percentage points of the fire axis for one intent point. */
const PCT_PER_YJ_POINT = 5

/** The bonus of an axis in percentage points. */
export function pctOf(save: Save, key: string): number {
  const axis = axisOf(key)
  if (!axis) return 0
  const level = levelOf(save, axis)
  return level && (level * zhenYiPer * baseOf(save, axis)) / anchorOf(save, axis.group)
}

// Fractions: 0.1 = +10%
export const atkMul = (save: Save): number => pctOf(save, 'wu0') / 100
export const hpMul = (save: Save): number => pctOf(save, 'wu2') / 100
export const drMul = (save: Save): number => pctOf(save, 'wu4') / 100
export const cultMul = (save: Save): number => pctOf(save, 'san0') / 100
export const zlMul = (save: Save): number => pctOf(save, 'san2') / 100
export const daoYunMul = (save: Save): number => yinPct(save) / 100
export const deMul = daoYunMul
export const fragMul = daoYunMul

// Percentage points
export const lingGenPts = (save: Save): number => pctOf(save, 'wu1')
export const jieKangPp = (save: Save): number => roundTo(pctOf(save, 'san1'), 1)
const yinPct = (save: Save): number => pctOf(save, 'yin0')

/** Intent points for each slotted intent. */
const yjPts = (save: Save): number => pctOf(save, 'wu3') / PCT_PER_YJ_POINT

export function yjBonusOf(save: Save, slots: number): number {
  return slots > 0 ? yjPts(save) * Math.floor(slots) : 0
}
