// The five buildings of the cave, bought level by level, and the stage that the first four make of it.
import { _levelStr, djjOf, dongTianCount, dongTianFullLv } from '../../../core/config'
import { spendJiYuan } from '../../../core/economy'
import { next } from '../../../core/random'
import { paddedList, wholeFrom, wholeIn } from '../../../core/repair'
import { done, type Refusal, type Result, refuse } from '../../../core/result'
import type { Save } from '../../../core/save'
import { num } from '../../../core/unit'

export const BUILD_NAMES = ['九天息壤坛', '鸿蒙淬灵阁', '两仪化生池', '生生不息阵', '太初玄圃台']
/** The chance that each level adds. */
export const BUILD_PER_LV = [0.02, 0.02, 0.02, 0.02, 0.02]
export const BUILD_MAX_LV = dongTianFullLv
export const BUILD_LV_COST = 1000

/** The fifth building opens once the others are full. */
export const XUANPU_INDEX = 4
export const XUANPU_LV_COST = 10000

/** Building begins in one major realm, up to half the levels, and goes on in the next. */
export const BUILD_OPEN_DJJ = 4
export const BUILD_HALF_LV = 5
const BUILD_FULL_DJJ = 5

const STAGE2_LV = 5
/** What each stage asks of all first four buildings. */
export const STAGE_LV = [0, STAGE2_LV, BUILD_MAX_LV]

/** The buildings' levels by what they do. */
export interface Buildings {
  /** A seed's quality rises. */
  xirang: number
  /** A growing crop's quality rises more often. */
  cui: number
  /** A harvest gives one item more. */
  liangyi: number
  /** A harvest keeps the seed. */
  buxi: number
  /** A harvest is of the next realm. */
  xuanpu: number
}

const INDEX: Record<keyof Buildings, number> = {
  xirang: 0,
  cui: 1,
  liangyi: 2,
  buxi: 3,
  xuanpu: XUANPU_INDEX,
}

type Levels = readonly number[]

export function normLv(lv: unknown): number[] {
  return paddedList(lv, dongTianCount, level => wholeIn(0, BUILD_MAX_LV, level))
}

export function buildLv(save: Save): number[] {
  return normLv(save.dongTian?.lv)
}

export function buffsOf(lv: Levels): Buildings {
  const [xirang, cui, liangyi, buxi, xuanpu] = normLv(lv)
  return { xirang, cui, liangyi, buxi, xuanpu }
}

export function chanceOf(buildings: Partial<Buildings>, building: keyof Buildings): number {
  return (buildings[building] ?? 0) * BUILD_PER_LV[INDEX[building]]
}

/** Whether a chance that a building gives comes true. One that was never built draws nothing. */
export function rollBuilding(
  buildings: Partial<Buildings>,
  building: keyof Buildings,
  chance = chanceOf(buildings, building),
): boolean {
  return !!buildings[building] && next() < chance
}

function minLvOf4(lv: Levels): number {
  return Math.min(...normLv(lv).slice(0, XUANPU_INDEX))
}

export function stageOf(lv: Levels): number {
  return STAGE_LV.filter(asked => minLvOf4(lv) >= asked).length - 1
}

export function stageInfo(lv: Levels): string {
  return [`四栋最低 Lv${minLvOf4(lv)}`, `四栋均已 Lv${STAGE2_LV}`, '四栋满级 · 第五座已解锁'][stageOf(lv)]
}

/** On the daily insight. */
export function wuDaoMul(lv: Levels): number {
  return 1 + stageOf(lv)
}

export function sowPerDay(lv: Levels, extra = 0): number {
  return 1 + stageOf(lv) + wholeFrom(0, extra)
}

/** For each crop; more than once only with the authority 造化. */
export function growPerDay(lv: Levels, hasQuan: boolean): number {
  return hasQuan ? 1 + stageOf(lv) : 1
}

export function xuanpuUnlocked(lv: Levels): boolean {
  return minLvOf4(lv) === BUILD_MAX_LV
}

export function upgradeCost(idx: number): number {
  return idx === XUANPU_INDEX ? XUANPU_LV_COST : BUILD_LV_COST
}

export function maxLvFor(djj: number): number {
  return djj >= BUILD_FULL_DJJ ? BUILD_MAX_LV : BUILD_HALF_LV
}

function canUpgrade(
  lv: Levels,
  idx: number,
  djj: number,
): Refusal | { ok: true; cost: number; toLv: number } {
  const name = BUILD_NAMES[idx]
  const level = normLv(lv)[idx]
  const cap = maxLvFor(djj)
  if (!name) return refuse('建筑不存在...')
  if (djj < BUILD_OPEN_DJJ) return refuse(`需晋升${_levelStr[BUILD_OPEN_DJJ]}方可建设洞天...`)
  if (idx === XUANPU_INDEX && !xuanpuUnlocked(lv)) return refuse('前四座建筑满级后解锁...')
  if (level === BUILD_MAX_LV) return refuse(`${name}已满级...`)
  if (level >= cap) return refuse(`${_levelStr[djj]}最高 Lv${cap}，需${_levelStr[BUILD_FULL_DJJ]}...`)
  return { ok: true, cost: upgradeCost(idx), toLv: level + 1 }
}

export function upgrade(save: Save, idx: number): Result {
  const lv = buildLv(save)
  const check = canUpgrade(lv, idx, djjOf(save))
  if (!check.ok) return check
  if (!spendJiYuan(save, check.cost, '洞天建筑')) return refuse(`机缘不足 ${num(save, check.cost)}...`)
  lv[idx] = check.toLv
  save.dongTian = { lv }
  return done(`${BUILD_NAMES[idx]} 升至 Lv${check.toLv}（${stageInfo(lv)}）`)
}
