// 天赋体质: talent physiques of the tiers 0 玄, 1 地, 2 天 and 3 仙. Dao-yun awakens one, evolves it to a higher
// tier and refines it layer by layer. Severed at the last layer, it leaves a share of its value for good.

import type { Save } from '../save'
import { cycleOf } from './cycle'

export const xianTiOpenDjj = 10

/** Dao-yun of an awakening, and of the first evolution after it; each further one costs twice the last. */
export const xianTiWakeDaoYun = 100
export const xianTiEvolveBase = 100

/** Dao-yun of a layer, by the physique's tier. */
export const xianTiRefineByTier = [25, 30, 40, 50]
export const xianTiLvMax = 9

// Evolutions and severings a day in the first cycle, and the most that later cycles allow of each
export const xianTiEvolveDayMax = 3
export const xianTiCutDayMax = 1
export const xianTiDayMaxCap = 9

/** Weights of a drawn physique's tier: for the player, and for a disciple by aptitude, 黄 to 仙. */
export const xianTiTierWeight = [50, 30, 15, 5]
export const spTierWByGen = [
  [70, 22, 7, 1],
  [62, 25, 10, 3],
  [50, 30, 15, 5],
  [38, 33, 20, 9],
  [26, 35, 25, 14],
]

/** What a physique raises: combat power, attack, hit points and output in percent, the main root in points. */
export type XianTiAxis = 'zl' | 'atk' | 'hp' | 'lg' | 'out'

// A physique's value: unit × K of its tier × layer. Those of 仙 have a full value instead, by id.
export const xianTiUnit: Record<XianTiAxis, number> = { zl: 1, atk: 1, hp: 1, lg: 1, out: 0.5 }
export const xianTiTierK = [1, 2, 3, 5]
export const xianTiXianVal: Partial<Record<number, number>> = { 13: 36, 14: 15 }

/** The share of its full value that a severed physique leaves, before and after 元始道体 is awakened. */
export const xianTiCutRate = 0.25
export const xianTiUltRate = 0.5

export function xianTiEvoDayMaxOf(save?: Save | null): number {
  return Math.min(xianTiDayMaxCap, xianTiEvolveDayMax + 2 * (cycleOf(save) - 1))
}

export function xianTiCutDayMaxOf(save?: Save | null): number {
  return Math.min(xianTiDayMaxCap, xianTiCutDayMax + (cycleOf(save) - 1))
}
