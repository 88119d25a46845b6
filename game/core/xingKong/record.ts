// The record of the walk: the day's rolls, and the bonus that waits for a meditation.
import { leftToday } from '../allowance'
import { djjOf, palaceCount, palaceFullLv } from '../config'
import { CELLS } from '../mansions'
import { paddedList, recordOf, strictAmount, strictCount, textOf } from '../repair'
import type { Save, XingKong } from '../save'

/** 化神期: from here on the player meditates in the starry sky. */
export const OPEN_DJJ = 5
/** The major realms that each bring one more roll a day. */
const MORE_ROLLS_FROM = [7, 9]

/** In percent. */
interface SkyBonus {
  on: boolean
  rate: number
}

export function state(save: Save): XingKong {
  const stored = recordOf(save.xingKong)
  const pos = strictCount(stored.pos)
  save.xingKong = Object.assign(stored, {
    pos: pos < CELLS ? pos : 0,
    date: textOf(stored.date),
    rolls: strictCount(stored.rolls),
    pending: strictAmount(stored.pending),
    usedDaily: Boolean(stored.usedDaily),
    palace: paddedList(stored.palace, palaceCount, lv => Math.min(strictCount(lv), palaceFullLv)),
    built: paddedList(stored.built, palaceCount, Boolean),
  })
  return save.xingKong
}

export function rollMaxOf(save: Save): number {
  return 1 + MORE_ROLLS_FROM.filter(djj => djjOf(save) >= djj).length
}

export function rollLeft(save: Save): number {
  return leftToday(state(save), rollMaxOf(save), 'rolls')
}

export function canRoll(save: Save): boolean {
  return rollLeft(save) > 0
}

/** The bonus for the next meditation. */
export function bonusOf(save: Save): SkyBonus {
  const { pending } = state(save)
  return { on: pending > 0, rate: pending }
}

/** Takes the place of the bonus that waits, also of a better one. */
export function leaveBonus(save: Save, rate: number): void {
  Object.assign(state(save), { pending: rate, usedDaily: false })
}

export function consumeBonus(save: Save): void {
  leaveBonus(save, 0)
}

/** The bonus for a daily login, once. It stays for the meditation. */
export function takeDailyBonus(save: Save): SkyBonus {
  const sky = state(save)
  if (sky.pending === 0 || sky.usedDaily) return { on: false, rate: 0 }
  sky.usedDaily = true
  return { on: true, rate: sky.pending }
}
