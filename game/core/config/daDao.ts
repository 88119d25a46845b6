// 鸿蒙悟道: the collection of the three thousand great daos, innate (先天) and acquired (后天). 入定悟道, 侧耳闻道
// and 叩心问道 use the day's meditations (入定); 焚韵参道 buys a chosen dao with dao-yun.

import type { Save } from '../save'
import { cycleOf } from './cycle'
import { wholeFrom } from './read'
import { _levelStr } from './realm'
import type { OutBonus } from './zhouTian'

export const daDaoTotal = 3000
export const daDaoXianN = 49
export const daDaoHouN = 2951

/** The major realm that opens 入定悟道, and the one that opens the other methods. */
export const daDaoOpenDjj = 11
export const daDaoOpenAdvancedDjj = 12

/** Daos needed to enter a major realm. For 大罗境 only innate ones count. */
export const daDaoNeed: Partial<Record<number, number>> = { 12: 5, 13: 49, 14: 3000 }

/** Meditations a day, by major realm. */
const daDaoDingByDjj: Partial<Record<number, number>> = { 11: 3, 12: 5, 13: 7 }

export function daDaoDingOf(djj: number): number {
  return daDaoDingByDjj[djj] ?? (djj > 13 ? 7 : 3)
}

/** 入定悟道: the percent chance that it aims at an innate dao. */
export const daDaoWuDaoXianRate = 12

/** 侧耳闻道: how many acquired daos it brings. */
export const daDaoWenDaoMin = 1
export const daDaoWenDaoMax = 3

/** 叩心问道: the dao-yun that an innate dao costs. */
export const daDaoWenXinCost = 20

// Disciples add daos to the first two methods, up to a cap: in the first cycle, for each later one, at most
export const daDaoZtExtraBase = 8
const daDaoZtExtraStep = 2
export const daDaoZtExtraMax = 14

export function daDaoZtExtraCapOfCycle(cycle?: number): number {
  return Math.min(daDaoZtExtraMax, daDaoZtExtraBase + daDaoZtExtraStep * (wholeFrom(1, cycle) - 1))
}

export function daDaoZtExtraCapOf(save?: Save | null): number {
  return daDaoZtExtraCapOfCycle(cycleOf(save))
}

// 大道青睐: a meditation may bring several daos more. Percent chance at 金仙境, and more for each later realm
export const daDaoQingLaiBase = 20
export const daDaoQingLaiStep = 10
/** How many daos it brings. */
export const daDaoQingLaiMin = 5
export const daDaoQingLaiMax = 10
/** From this major realm on, victories may bring it too. */
export const daDaoQingLaiActDjj = 13

export function getDaDaoQingLaiP(djj: number): number {
  return daDaoQingLaiBase + daDaoQingLaiStep * (djj > 11 ? djj - 11 : 0)
}

/** 焚韵参道: the dao-yun of an innate and of an acquired dao. */
export const daDaoCanXianCost = 25
export const daDaoCanHouCost = 3

/** It grows dearer with the daos already owned: from `at` on, both prices are multiplied by `mul`. */
export const daDaoCanUpTiers = [
  { at: 0, mul: 1 },
  { at: 1000, mul: 4 },
  { at: 1500, mul: 10 },
  { at: 2000, mul: 30 },
  { at: 2500, mul: 80 },
]

export function getDaDaoCanMul(owned: number): number {
  return daDaoCanUpTiers.reduce((mul, tier) => (owned >= tier.at ? tier.mul : mul), daDaoCanUpTiers[0].mul)
}

export function daDaoCanPrice(isXian: boolean, owned: number): number {
  return (isXian ? daDaoCanXianCost : daDaoCanHouCost) * getDaDaoCanMul(owned)
}

/** The owned counts of a price tier. */
export function daDaoCanUpRangeText(idx: number): string {
  const next = daDaoCanUpTiers[idx + 1]
  return `${daDaoCanUpTiers[idx].at}~${next ? next.at - 1 : daDaoTotal} 条`
}

export function daDaoCanUpText(): string {
  const prices = daDaoCanUpTiers.map(({ mul }) => `${daDaoCanHouCost * mul} / ${daDaoCanXianCost * mul}`)
  const dearer = daDaoCanUpTiers.slice(1).map(({ at }) => at)
  return `后天 / 先天 单价 ${prices.join(' → ')} 道韵（已悟 ${dearer.join(' / ')} 条起逐档上浮）`
}

/** Daos that 焚韵参道 may buy a day, innate and acquired. */
export interface DaDaoCaps {
  xian: number
  hou: number
}

/** By major realm; 道祖境 has no limit. */
const daDaoCanCapByDjj: Record<number, DaDaoCaps> = {
  12: { xian: 5, hou: 50 },
  13: { xian: 9, hou: 99 },
}

export function daDaoCanCap(djj: number): DaDaoCaps {
  if (djj >= _levelStr.length - 1) return { xian: Infinity, hou: Infinity }
  return daDaoCanCapByDjj[djj] ?? daDaoCanCapByDjj[12]
}

export function daDaoCanCapText(): string {
  return Object.entries(daDaoCanCapByDjj)
    .map(([djj, { xian, hou }]) => `${_levelStr[Number(djj)]} 先天 ${xian} / 后天 ${hou}`)
    .join(' · ')
}

/** Milestones by owned daos, their names by the number reached, and what each adds to those before it. */
export const daDaoMilestones = [1, 49, 300, 1000, 3000]
export const daDaoMilestoneName = ['', '初窥门径', '先天齐备', '百道贯通', '千道大成', '三千圆满']
export const daDaoBonus: OutBonus[] = [
  { daoYun: 0.02, xianDe: 0.02, frag: 0.02 },
  { daoYun: 0.03, xianDe: 0.03, frag: 0.03 },
  { daoYun: 0.04, xianDe: 0.04, frag: 0.04 },
  { daoYun: 0.04, xianDe: 0.04, frag: 0.04 },
  { daoYun: 0.05, xianDe: 0.05, frag: 0.05 },
]
