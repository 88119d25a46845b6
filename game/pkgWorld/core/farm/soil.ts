// The field and its slots. Nothing here knows the save: whatever depends on the player comes as an argument, and every
// `day` is an effective day.
import { QD_TIAN, QD_XIAN } from '../../../core/config'
import { clamp, range } from '../../../core/numbers'
import { recordOf, textOf, wholeFrom } from '../../../core/repair'
import { done, type Result, refuse } from '../../../core/result'
import type { DateKey } from '../../../core/save'
import { type Buildings, rollBuilding, sowPerDay } from './buildings'
import { emptySlot, kindOf, MAX_TIER, mendSlot, type Slot, waterNeedFor } from './crops'

/** What the save's `peiYu` holds as JSON text. */
export interface Soil {
  lastSow: DateKey
  /** Sowings of that day. */
  sowCount: number
  /** As many as the player fills. */
  slots: Slot[]
  /** The day on which 朱雀 last added to a harvest. */
  tongDay?: DateKey
}

/** The slots that a major realm begins with. */
export function slotsFor(djj: number): number {
  return clamp(djj - 2, 1, 9)
}

function defaultState(djj = 3): Soil {
  return { lastSow: '', sowCount: 0, slots: range(slotsFor(djj)).map(emptySlot) }
}

/** What has no slots is no field. */
export function mendSoil(value: unknown, djj: number): Soil {
  const { lastSow, sowCount, slots, tongDay } = recordOf(value)
  if (!Array.isArray(slots)) return defaultState(djj)
  return {
    lastSow: textOf(lastSow),
    sowCount: wholeFrom(0, sowCount),
    slots: slots.map(mendSlot),
    tongDay: textOf(tongDay) || undefined,
  }
}

/** An overripe crop comes back to one grow before its harvest. */
function holdUnripe(slot: Slot): void {
  slot.water = Math.min(slot.water, waterNeedFor(slot.tier) - 1)
}

/** Adds the slots that the realm is owed; never takes one away. */
export function normalize(state: Soil, djj: number): void {
  state.slots.filter(slot => slot.planted).forEach(holdUnripe)
  while (state.slots.length < slotsFor(djj)) state.slots.push(emptySlot())
}

/** With 造化 the crops rise with their owner. Answers how many did. */
export function tierSync(state: Soil, djj: number, hasQuan: boolean): number {
  const tier = Math.min(djj, MAX_TIER)
  const behind = state.slots.filter(slot => hasQuan && slot.planted && slot.tier < tier)
  for (const slot of behind) {
    slot.tier = tier
    holdUnripe(slot)
  }
  return behind.length
}

/** -1 = every slot is planted. */
export function emptyIndex(state: Soil): number {
  return state.slots.findIndex(slot => !slot.planted)
}

const sownOn = (state: Soil, day: DateKey) => (state.lastSow === day ? state.sowCount : 0)

export function sowLeft(state: Soil, day: DateKey, lv: readonly number[] = [], extra = 0): number {
  return Math.max(0, sowPerDay(lv, extra) - sownOn(state, day))
}

export function canSow(state: Soil, day: DateKey, lv?: readonly number[], extra?: number): boolean {
  return sowLeft(state, day, lv, extra) > 0
}

interface SowBuffs extends Partial<Buildings> {
  /** 造化 is held: the seed rises one quality. */
  zaohua?: boolean
  /** Realms that 造化 adds to the crop. */
  matAdd?: number
  /** The step of 气运. */
  quanUp?: (quality: number) => number
}

export function sownTier(djj: number, matAdd = 0): number {
  return Math.min(Math.max(1, djj) + matAdd, MAX_TIER)
}

function seedQuality(rolled: number, buffs: SowBuffs): number {
  let quality = rolled
  if (rollBuilding(buffs, 'xirang') && quality < QD_TIAN) quality++
  if (buffs.zaohua && quality < QD_XIAN) quality++
  return buffs.quanUp ? buffs.quanUp(quality) : quality
}

/** Into slot `idx`, or into a new one where there is no such slot. */
export function sow(
  state: Soil,
  idx: number,
  djj: number,
  quality: number,
  kind: string,
  day: DateKey,
  buffs: SowBuffs = {},
  lv?: readonly number[],
  extra?: number,
): Result {
  if (!canSow(state, day, lv, extra)) return refuse('今日播种已达上限，明日再来...')
  if (state.slots[idx]?.planted) return refuse('该株已在培育中...')
  state.slots[state.slots[idx] ? idx : state.slots.length] = {
    ...emptySlot(),
    planted: true,
    tier: sownTier(djj, buffs.matAdd),
    quality: seedQuality(quality, buffs),
    kind: kindOf(kind),
  }
  state.sowCount = sownOn(state, day) + 1
  state.lastSow = day
  return done('播下灵材种子，培育成熟可收获')
}

/** The slot goes with its crop, and nothing comes back. */
export function remove(state: Soil, idx: number): Result {
  if (!state.slots[idx]) return refuse('该株不存在...')
  if (!state.slots[idx].planted) return refuse('该槽没有种植物...')
  state.slots.splice(idx, 1)
  return done('已移除该株种植物，剩余灵田自动上移')
}
