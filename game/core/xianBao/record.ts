// The record of the treasures, what opens a slot, how far a realm lets a treasure grow, and the fragments.
import { isToday, leftToday } from '../allowance'
import {
  djjOf,
  xianBaoBornTier,
  xianBaoCapBase,
  xianBaoCapTaiYi,
  xianBaoIconMax,
  xianBaoMax,
  xianBaoRecastDayMax,
  xianBaoRefineCapBase,
  xianBaoRefineCapTaiYi,
  xianBaoRefineMax,
  xianBaoRefineTierMax,
  xianBaoSlots,
  xianYuOpenDjj,
} from '../config'
import { dayCountOf, indexOrNone, listOf, paddedList, recordOf, textOf, wholeFrom, wholeIn } from '../repair'
import type { DayCount, Save, XianBao, XianBaoSlot } from '../save'
import { fragOf } from '../xianYu'
import { lvOf } from '../xianZhi'
import { validBase } from './foundations'
import { refundOfSlots } from './prices'

export const SLOTS = xianBaoSlots
export const LV_MAX = xianBaoMax

/** The icon that follows the level. */
export const ICON_AUTO = -1

/** The post level that opens each slot. */
const NEED_LV = [1, 6, 9]

const TAI_YI = xianYuOpenDjj + 2

const REFINE_ABS_CAP = xianBaoRefineMax * (xianBaoRefineTierMax + 1)

export type Treasure = Required<XianBaoSlot>

interface Treasures extends Required<XianBao> {
  slots: Treasure[]
  recastDay: DayCount
}

/** Levels and layers above the realm's caps stay: they came from an earlier life. */
export function normSlot(value: unknown): Treasure {
  const stored = recordOf(value)
  const lv = wholeIn(0, LV_MAX, stored.lv)
  const base = listOf(stored.base).filter(validBase)
  // Earlier versions counted reforgings in each slot.
  if ('roll' in stored) delete stored.roll
  if ('rollDay' in stored) delete stored.rollDay
  return Object.assign(stored, {
    lv,
    name: textOf(stored.name),
    base: paddedList(base, Math.max(0, lv - 1), (_, at) => base[at] ?? 'atk'),
    refine: wholeIn(0, REFINE_ABS_CAP, stored.refine),
    icon: indexOrNone(stored.icon, 1, xianBaoIconMax),
    renameDay: textOf(stored.renameDay),
    rcCost: wholeFrom(0, stored.rcCost),
  })
}

/** When one recast a day was allowed, the record was just the day of the last. */
function recastDayOf(value: unknown): DayCount {
  const day = dayCountOf(typeof value === 'string' ? { date: value, count: 1 } : value, xianBaoRecastDayMax)
  return isToday(day.date) ? day : { date: '', count: 0 }
}

/** Pays what the old prices took too much, unless the record tells that this was done. */
function settleRefund(save: Save, paid: unknown, slots: Treasure[]): number {
  if (typeof paid === 'number' && Number.isFinite(paid)) return paid
  const refund = refundOfSlots(slots)
  if (refund > 0) returnFrag(save, refund)
  return refund
}

export function state(save: Save): Treasures {
  const stored = recordOf(save.xianBao)
  const slots = paddedList(stored.slots, SLOTS, normSlot)
  const treasures = Object.assign(stored, {
    slots,
    recastDay: recastDayOf(stored.recastDay),
    rollDay: textOf(stored.rollDay),
    rb: settleRefund(save, stored.rb, slots),
  })
  save.xianBao = treasures
  return treasures
}

export function needLvOf(i: number): number {
  return NEED_LV[i]
}

/** By the immortal post or, from birth on, by the fruit 仙宝伴生. */
export function unlocked(save: Save, i: number): boolean {
  return i in NEED_LV && (xianBaoBornTier(save) > i || lvOf(save) >= needLvOf(i))
}

/** 0 while the slot is locked. */
export function slotLv(save: Save, i: number): number {
  const { slots } = state(save)
  return unlocked(save, i) ? slots[i].lv : 0
}

function byRealm(save: Save, belowTaiYi: number, atTaiYi: number, above: number): number {
  const djj = djjOf(save)
  if (djj === TAI_YI) return atTaiYi
  return djj < TAI_YI ? belowTaiYi : above
}

export function maxLvOf(save: Save): number {
  return byRealm(save, xianBaoCapBase, xianBaoCapTaiYi, LV_MAX)
}

export function refineCapOf(save: Save): number {
  const step = byRealm(save, xianBaoRefineCapBase, xianBaoRefineCapTaiYi, xianBaoRefineMax)
  return Math.min(step * (xianBaoBornTier(save) + 1), REFINE_ABS_CAP)
}

/** For all treasures together. */
export function recastLeft(save: Save): number {
  return leftToday(state(save).recastDay, xianBaoRecastDayMax)
}

/** False, changing nothing, when the player owns less than that. */
export function spendFrag(save: Save, n: number): boolean {
  const cost = Math.floor(n)
  if (!(cost > 0) || fragOf(save) < cost) return false
  save.xianBaoFrag = fragOf(save) - cost
  return true
}

/** A refund is no income: no bonus multiplies it. */
export function returnFrag(save: Save, n: number): void {
  save.xianBaoFrag = fragOf(save) + n
}
