/**
 * 域外星空: a daily dice walk on a ring of a start cell and the 28 lunar mansions. The cell that it ends on leaves a
 * bonus for the next meditation, and once before that for a daily login.
 */
import { palaceCount, palaceFullLv } from './config'
import { listOf, recordOf, textOf } from './repair'
import type { Save, XingKong } from './save'

export const CELLS = 29

const amountOf = (value: unknown) => (typeof value === 'number' && value > 0 && value < Infinity ? value : 0)

/** One entry for each quadrant's shrine. */
function byPalace<T>(value: unknown, repair: (entry: unknown) => T): T[] {
  const list = listOf(value)
  return Array.from({ length: palaceCount }, (_, quad) => repair(list[quad]))
}

export function state(save: Save): XingKong {
  const stored = recordOf(save.xingKong)
  const pos = Math.floor(amountOf(stored.pos))
  save.xingKong = Object.assign(stored, {
    pos: pos < CELLS ? pos : 0,
    date: textOf(stored.date),
    rolls: Math.floor(amountOf(stored.rolls)),
    pending: amountOf(stored.pending),
    usedDaily: Boolean(stored.usedDaily),
    palace: byPalace(stored.palace, lv => Math.min(Math.floor(amountOf(lv)), palaceFullLv)),
    built: byPalace(stored.built, Boolean),
  })
  return save.xingKong
}

/** The bonus in percent for a daily login, once. It stays for the meditation. */
export function takeDailyBonus(save: Save): { on: boolean; rate: number } {
  const sky = state(save)
  if (sky.pending === 0 || sky.usedDaily) return { on: false, rate: 0 }
  sky.usedDaily = true
  return { on: true, rate: sky.pending }
}
