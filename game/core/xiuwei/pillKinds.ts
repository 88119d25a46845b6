// 丹药: the six kinds of pill that can be taken, what one yields, and how many of them a day.
import { countToday, isToday, leftToday } from '../allowance'
import {
  daoXingBaguaMul,
  daoXingDaoYunGain,
  daoXingDayMax,
  daoYunDanGain,
  djjOf,
  getDanYaoXiuWeiEff,
  QD_SHEN,
  QUAN,
  quanDanDayBonus,
  quanEffect,
  shengXianDan,
  shengXianDanCapOf,
  shengXianDaoYunGain,
  shengXianDayMax,
  xianDanTier,
} from '../config'
import * as daDao from '../daDao'
import { effDay } from '../day'
import { type Item, isUsablePill, parseCode } from '../items'
import * as jinXing from '../jinXing'
import { dayNOf } from '../repair'
import type { DayN, ItemCode, Save } from '../save'
import { consume, hasKind } from '../tianShenQi'
import { fragGain, lianBaoFrag } from '../xianYu'
import * as zhouTian from '../zhouTian'
import { isDaoZu } from './levels'

/** 道行丹, 道韵丹, 升仙丹 and 太一炼宝丹: each has a daily cap of its own, for all its realms together. */
export type CappedKind = 'daoXing' | 'daoYun' | 'shengXian' | 'lianBao'
/** Those, the cultivation pills of the mortal realms, and the 太一洗伐丹. */
type PillKind = CappedKind | 'xiuWei' | 'xiFa'

export interface Pill extends Item {
  kind: PillKind
}

/** What one pill would bring now: an amount as it is credited, a find for a collection, or levels of the body. */
export interface PillYield {
  of: 'xiuWei' | 'daoYun' | 'frag' | 'find' | 'body'
  amount: number
}

interface PillAllowance {
  max: number
  left: number
  leftAll: number // with what a held 八卦炉 would add
}

const DAY_FIELD = {
  daoXing: 'daoXingDay',
  daoYun: 'daoYunDay',
  shengXian: 'shengXianDay',
  lianBao: 'lianBaoDay',
} as const

function kindOf({ slot, tier, qd }: Item): PillKind | null {
  const immortal = tier >= xianDanTier
  if (slot === 'A') return immortal ? 'daoXing' : 'xiuWei'
  if (qd === 2) return 'daoYun'
  if (qd === 3) return 'shengXian'
  if (qd === QD_SHEN) return immortal ? 'lianBao' : 'xiFa'
  return null
}

/** Null for what cannot be taken: the other pills serve the features that use them up. */
export function pillOf(code: ItemCode): Pill | null {
  const item = isUsablePill(code) ? parseCode(code) : null
  const kind = item && kindOf(item)
  return item && kind && { ...item, kind }
}

export function canUseDanYao(code: ItemCode): boolean {
  return pillOf(code) !== null
}

export function isCapped(kind: PillKind): kind is CappedKind {
  return kind in DAY_FIELD
}

/** Today's record of a kind. A new day gets a new one, which also ends the work of 八卦炉. */
function dayOf(save: Save, kind: CappedKind): DayN & { mul?: number } {
  const stored = dayNOf(save[DAY_FIELD[kind]])
  const day = isToday(stored.date) ? stored : { date: effDay(stored.date), n: 0 }
  save[DAY_FIELD[kind]] = day
  return day
}

export function countPill(save: Save, kind: CappedKind): void {
  countToday(dayOf(save, kind))
}

/** What the caps are multiplied by. The authority 九转 adds to the factor of 八卦炉, it does not multiply it. */
export function capFactor(save: Save, bagua = false): number {
  return (bagua ? daoXingBaguaMul : 1) + quanEffect(save, QUAN.jiuZhuan, quanDanDayBonus, 0)
}

export function baguaFired(save: Save): boolean {
  return dayOf(save, 'daoXing').mul === daoXingBaguaMul
}

/** A held 八卦炉 is used up as soon as the day's 道行丹 are, and raises their cap for the rest of the day. */
export function fireBagua(save: Save): boolean {
  if (pillAllowance(save, 'daoXing').left > 0 || baguaFired(save) || !hasKind(save, 'bagua')) return false
  consume(save)
  dayOf(save, 'daoXing').mul = daoXingBaguaMul
  return true
}

function capOf(save: Save, kind: CappedKind, bagua: boolean): number {
  const base = kind === 'daoXing' || kind === 'daoYun' ? daoXingDayMax(djjOf(save)) : shengXianDayMax
  return base * capFactor(save, bagua)
}

export function pillAllowance(save: Save, kind: CappedKind): PillAllowance {
  const day = dayOf(save, kind)
  const fired = kind === 'daoXing' && baguaFired(save)
  const held = kind === 'daoXing' && hasKind(save, 'bagua')
  const max = capOf(save, kind, fired)
  return { max, left: leftToday(day, max), leftAll: leftToday(day, capOf(save, kind, fired || held)) }
}

/** Whether the collection that the 升仙丹 of a realm adds to is complete. */
export function shengXianOverflow(save: Save, tier: number): boolean {
  switch (shengXianDan[tier]) {
    case 'jinXing':
      return jinXing.count(save) >= jinXing.TOTAL
    case 'zhouTian':
      return zhouTian.count(save) >= (shengXianDanCapOf(tier) ?? zhouTian.TOTAL)
    case 'daDao':
      return daDao.count(save) >= daDao.TOTAL
    default:
      return false
  }
}

/** The dao-yun of a pill that gives some, before what raises every gain of it. */
export function daoYunBaseOf(save: Save, { kind, tier, qd }: Pill): number {
  if (kind === 'daoYun') return daoYunDanGain(tier, save)
  if (kind === 'shengXian') return shengXianDaoYunGain(tier, save)
  return jinXing.overflowDaoYun(save, daoXingDaoYunGain(tier, qd, save))
}

/** For notes and previews. At the last realm dao-yun takes the place of cultivation and of finds. */
export function pillYield(save: Save, pill: Pill): PillYield {
  const { kind, tier, qd } = pill
  const xiuWei = (): PillYield => ({ of: 'xiuWei', amount: getDanYaoXiuWeiEff(save, tier, qd) })
  const daoYun = (): PillYield => ({
    of: 'daoYun',
    amount: jinXing.daoYunGain(save, daoYunBaseOf(save, pill)),
  })
  switch (kind) {
    case 'xiuWei':
      return xiuWei()
    case 'daoXing':
      return isDaoZu(save) ? daoYun() : xiuWei()
    case 'daoYun':
      return daoYun()
    case 'shengXian':
      return isDaoZu(save) || shengXianOverflow(save, tier) ? daoYun() : { of: 'find', amount: 1 }
    case 'lianBao':
      return { of: 'frag', amount: fragGain(save, lianBaoFrag(tier)) }
    case 'xiFa':
      return { of: 'body', amount: 1 }
  }
}
