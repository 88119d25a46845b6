// Nothing is built or paid for: all buildings share one level, which follows from the sect's.
import type { MarketBonus } from '../../pkgPlay/core/market'
import type { Save } from '../save'
import { isXian } from '../unit'
import { BUILD_MAX, BUILDINGS, state } from './record'

/** So many building levels for so many levels of the sect. */
export const BUILD_STEP = 2
export const BUILD_CAP_DIV = 10

/** What one level of a building does. */
export const BUILD_PER: Record<string, number> = { 惠泽堂: 0.02, 巡天阁: 0.02, 聚宝楼: 0.01 }

/** The mansion's halls: more dao-yun, less damage from remnants, more virtue. */
export const BUILD_PER_XIAN: Record<string, number> = { 藏经殿: 0.02, 引雷台: 0.02, 聚仙阁: 0.02 }

/** The treasury, which holds the output of the days away. */
export const PAVILION = '珍宝库'
export const PAVILION_XIAN = '道藏阁'
export const PAVILION_MAX = BUILD_MAX

/** Finer gems from the workshop's boxes, and a higher recycle price. */
export const XIAN_FANG = '仙坊阁'
export const XIAN_FANG_QD_PER = 0.02
export const XIAN_FANG_RECYCLE_PER = 0.01

/** More and finer candidates for disciples. */
export const YIN_XIAN_TAI = '引仙台'
export const YIN_XIAN_TAI_COUNT_PER = 2
export const YIN_XIAN_TAI_UP_PER = 0.02

/** More treasure fragments. */
export const NING_BAO = '凝宝阁'
export const XIAN_FRAG_PER = 0.02

/** The level of the treasury, and of every other building, at a level of the sect. */
export function pavilionLv(lv: number): number {
  return Math.min(BUILD_MAX, Math.floor(lv / BUILD_CAP_DIV) * BUILD_STEP + 1)
}

/** 0 without a sect. */
export function buildLv(save: Save): number {
  const { name, lv } = state(save)
  return name ? pavilionLv(lv) : 0
}

/** The save shows the level too, though no rule reads it there. */
export function mirrorBuildings(save: Save): void {
  const level = buildLv(save)
  state(save).build.lv = BUILDINGS.map(() => level)
}

export function marketBonus(save: Save): MarketBonus {
  const level = buildLv(save)
  const perLevel = isXian(save)
    ? [0, XIAN_FANG_QD_PER, XIAN_FANG_RECYCLE_PER]
    : BUILDINGS.map(name => BUILD_PER[name])
  const [buyDiscount, qdUpRate, recycleGain] = perLevel.map(per => per * level)
  return { buyDiscount, qdUpRate, recycleMul: 1 + recycleGain }
}

const mansionLv = (save: Save) => (isXian(save) ? buildLv(save) : 0)

/** Damage reduction against remnants (劫余), as a fraction. */
export function xianBossDr(save: Save): number {
  return BUILD_PER_XIAN.引雷台 * mansionLv(save)
}

export function xianFragMul(save: Save): number {
  return 1 + XIAN_FRAG_PER * mansionLv(save)
}
