// How the small world grows: by a day's prosperity at each day's first visit, and by every harvest of the cave farm.
import { countToday, usedToday } from '../allowance'
import { hasQuanbing, QUAN, xianYuOpenDjj } from '../config'
import type { Save, XiaoShiJie } from '../save'
import { postIndexOf } from './posts'
import { LV_MAX, state } from './record'
import { headsOn, sumE } from './staff'

export const EXP_BASE = 30
export const EXP_RATIO = 1.45

/** Prosperity of a day, and of each unit of its staff's efficiency. */
export const DAILY_EXP = 10
export const EXP_PER_E = 2

/** Prosperity of a mortal crop, and of an immortal one by every two realms. */
export const HARVEST_EXP = 2
const HARVEST_EXP_XIAN = [3, 4, 5]

export const ZAOHUA_EXP_MUL = 2

const ACCRUE_BASE = 1
const ACCRUE_LEVELS = 3

/** From this level to the next; 0 where there is none. */
export function expNeed(lv: number): number {
  return lv >= 1 && lv < LV_MAX ? Math.round(EXP_BASE * EXP_RATIO ** (lv - 1)) : 0
}

/** The days of output that can wait to be claimed. */
export function accrueCap(save: Save): number {
  return ACCRUE_BASE + Math.floor(state(save).lv / ACCRUE_LEVELS)
}

export function expMul(save: Save): number {
  return hasQuanbing(save, QUAN.zaoHua) ? ZAOHUA_EXP_MUL : 1
}

function dailyExp(save: Save): number {
  return Math.round(DAILY_EXP + EXP_PER_E * sumE(save)) * expMul(save)
}

export function harvestExp(tier: number): number {
  const step = Math.floor((tier - xianYuOpenDjj) / 2)
  return step >= 0 ? HARVEST_EXP_XIAN[Math.min(step, HARVEST_EXP_XIAN.length - 1)] : HARVEST_EXP
}

function prosper(world: XiaoShiJie, gain: number): void {
  world.exp += gain
  while (world.lv < LV_MAX && world.exp >= expNeed(world.lv)) {
    world.exp -= expNeed(world.lv)
    world.lv++
  }
  if (world.lv === LV_MAX) world.exp = 0
}

/** One day for each day's first visit, however long the player was away. `ok` = the world is founded. */
export function settle(save: Save): { ok: boolean; grew: boolean } {
  const world = state(save)
  if (!world.on || usedToday(world.day) > 0) return { ok: world.on, grew: false }
  countToday(world.day)
  world.accrue = Math.min(world.accrue + 1, accrueCap(save)) // the cap from before a new level
  prosper(world, dailyExp(save))
  return { ok: true, grew: true }
}

/** Answers the prosperity that a harvest of that realm has brought. */
export function gainHarvest(save: Save, tier: number): number {
  const world = state(save)
  if (!world.on || world.lv === LV_MAX) return 0
  const gain = harvestExp(tier) * expMul(save)
  prosper(world, gain)
  return gain
}

/** Sowings that the cave farm gets on top each day. */
export function sowBonus(save: Save): number {
  return headsOn(save, postIndexOf('sow'))
}
