// What the player has won in the zones, and the three allowances of fights.
import { countToday, leftToday } from '../allowance'
import { _levelStr, djjOf, quanDayMulOf } from '../config'
import { clamp, range, sum } from '../numbers'
import { flag, listOf, paddedList, recordOf, strictCount, textOf } from '../repair'
import type { DayCount, Save, ShengMing } from '../save'
import { AREAS, HD_DJJ, NV_DI_DJJ, OPEN_DJJ } from './zones'

/** Shares of combat power. */
export const YAO_BONUS_PER = 0.05
export const YINJI_BONUS = 0.25

/** Fragments that one zone's count holds. */
const PIAN_MAX = 99

// Fights a day in the realm that opens them; every later realm adds to them, up to a cap
const DAILY_MAX = 3
const NV_DI_MAX = 1
const HD_MAX_BASE = 1
export const FIGHTS_PER_REALM = 2
const FIGHTS_CAP = 9

/** Before 天刑, which multiplies after the cap. */
function fightsAt(djj: number, first: number, fromDjj: number): number {
  return clamp(first + FIGHTS_PER_REALM * (djj - fromDjj), first, FIGHTS_CAP)
}

/** 炼虚 3 / 合体 5 / 大乘 7 / 渡劫及以上 9 */
function fightsByRealm(first: number, fromDjj: number): string {
  const at = (djj: number) => fightsAt(djj, first, fromDjj)
  const realms = range(_levelStr.length - fromDjj, fromDjj)
  const rises = realms.filter(djj => djj === fromDjj || at(djj) > at(djj - 1))
  const andAbove = (i: number) => (i === rises.length - 1 ? '及以上' : '')
  return rises.map((djj, i) => `${_levelStr[djj].slice(0, 2)}${andAbove(i)} ${at(djj)}`).join(' / ')
}

export const dailyByRealm = () => fightsByRealm(DAILY_MAX, OPEN_DJJ)
export const nvDiByRealm = () => fightsByRealm(NV_DI_MAX, NV_DI_DJJ)

/** Clans and zone lords share this one. */
export function dailyMaxOf(save: Save): number {
  return fightsAt(djjOf(save), DAILY_MAX, OPEN_DJJ) * quanDayMulOf(save)
}

export function nvDiMaxOf(save: Save): number {
  return fightsAt(djjOf(save), NV_DI_MAX, NV_DI_DJJ) * quanDayMulOf(save)
}

/** What a major realm alone allows against the heavenly emperor. */
export function hdMaxAt(djj: number): number {
  return djj < HD_DJJ ? 0 : fightsAt(djj, HD_MAX_BASE, HD_DJJ)
}

export function hdMaxOf(save: Save): number {
  return hdMaxAt(djjOf(save)) * quanDayMulOf(save)
}

/** A list of any other length starts anew. */
function byZone(value: unknown, mend: (entry: unknown) => number): number[] {
  return paddedList(listOf(value).length === AREAS.length ? value : [], AREAS.length, mend)
}

function counterOf(value: unknown, max: number): DayCount {
  const { date, count } = recordOf(value)
  return { date: textOf(date), count: Math.min(strictCount(count), max) }
}

/** Lists and counters are new after every call. */
export function state(save: Save): Required<ShengMing> {
  const stored = recordOf(save.shengMing)
  const record = Object.assign(stored, {
    pian: byZone(stored.pian, count => Math.min(strictCount(count), PIAN_MAX)),
    buSiYao: byZone(stored.buSiYao, flag),
    tianXin: byZone(stored.tianXin, flag),
    yinJi: !!stored.yinJi,
    daily: counterOf(stored.daily, dailyMaxOf(save)),
    nvDi: counterOf(stored.nvDi, nvDiMaxOf(save)),
    huangDi: counterOf(stored.huangDi, hdMaxOf(save)),
  })
  save.shengMing = record
  return record
}

export const left = (save: Save) => leftToday(state(save).daily, dailyMaxOf(save))
export const nvDiLeft = (save: Save) => leftToday(state(save).nvDi, nvDiMaxOf(save))
export const hdLeft = (save: Save) => leftToday(state(save).huangDi, hdMaxOf(save))

function take(counter: DayCount, max: number): boolean {
  const open = leftToday(counter, max) > 0
  if (open) countToday(counter)
  return open
}

// These count one fight; false when the day has none left.
export const consume = (save: Save) => take(state(save).daily, dailyMaxOf(save))
export const consumeNvDi = (save: Save) => take(state(save).nvDi, nvDiMaxOf(save))
export const consumeHd = (save: Save) => take(state(save).huangDi, hdMaxOf(save))

export function yaoCount(save: Save): number {
  return sum(state(save).buSiYao)
}

/** 0 again once they are joined to the seal. */
export function tianXinCount(save: Save): number {
  return sum(state(save).tianXin)
}

export function hasYinJi(save: Save): boolean {
  return state(save).yinJi
}

/** Whether a zone's lord still holds its heart-of-heaven fragment. */
export function firstWinOpen(save: Save, q: number): boolean {
  const { tianXin, yinJi } = state(save)
  return !yinJi && !tianXin[q]
}

/** What lies above 1 is added to the other shares of combat power. */
export function bonusMul(save: Save): number {
  return 1 + YAO_BONUS_PER * yaoCount(save) + (hasYinJi(save) ? YINJI_BONUS : 0)
}

export function bonusPct(save: Save): number {
  return Math.round((bonusMul(save) - 1) * 100)
}
