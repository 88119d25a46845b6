// The daos, their names, and which of them the player owns: a bitmap in hexadecimal digits, where dao i is the bit
// of value 2^(i mod 4) in digit i ÷ 4 from the left.
import type { Found } from '../collection'
import {
  daDaoBonus,
  daDaoCanCap,
  daDaoDingOf,
  daDaoHou,
  daDaoHouN,
  daDaoMilestones,
  daDaoModifiers,
  daDaoOpenAdvancedDjj,
  daDaoOpenDjj,
  daDaoRoots,
  daDaoTotal,
  daDaoXian,
  daDaoXianN,
  djjOf,
  type OutBonus,
} from '../config'
import { pickOne } from '../draws'
import { range, sum } from '../numbers'
import { dayCountOf, recordOf, textOf, wholeIn } from '../repair'
import type { DaDao, Save } from '../save'

export const TOTAL = daDaoTotal
export const XIAN = daDaoXianN
export const HOU = daDaoHouN
export const NAMED_HOU = daDaoHou.length
const HEXLEN = Math.ceil(TOTAL / 4)

export const NAMES: readonly string[] = daDaoXian.concat(
  daDaoHou,
  ...daDaoModifiers.map(modifier => daDaoRoots.map(root => `${modifier}${root}之道`)),
)

const DIGITS = '0123456789abcdef'
const BITS_SET = [0, 1, 1, 2, 1, 2, 2, 3, 1, 2, 2, 3, 2, 3, 3, 4]

/** '' for what is no dao. */
export function nameOf(i: number): string {
  return NAMES[i] ?? ''
}

export function isXian(i: number): boolean {
  return i >= 0 && i < XIAN
}

function bitmapOf(value: unknown): string {
  const digits = textOf(value)
    .toLowerCase()
    .replace(/[^0-9a-f]/g, '')
  return digits.padEnd(HEXLEN, '0').slice(0, HEXLEN)
}

export function state(save: Save): DaDao {
  const stored = recordOf(save.daDao)
  const can = recordOf(stored.can)
  const cap = daDaoCanCap(djjOf(save))
  save.daDao = Object.assign(stored, {
    day: dayCountOf(stored.day, daDaoDingOf(djjOf(save))),
    can: Object.assign(can, {
      date: textOf(can.date),
      xian: wholeIn(0, cap.xian, can.xian),
      hou: wholeIn(0, cap.hou, can.hou),
    }),
    owned: bitmapOf(stored.owned),
  })
  return save.daDao
}

export function isOpen(save: Save): boolean {
  return djjOf(save) >= daDaoOpenDjj
}

/** Whether all four methods are open. */
export function isAdvanced(save: Save): boolean {
  return djjOf(save) >= daDaoOpenAdvancedDjj
}

const digitAt = (bitmap: string, at: number) => DIGITS.indexOf(bitmap[at])
const isSet = (bitmap: string, i: number) => (digitAt(bitmap, i >> 2) & (1 << (i & 3))) !== 0

export function owned(save: Save, i: number): boolean {
  return i >= 0 && i < TOTAL && isSet(state(save).owned, i)
}

/** Every immortal gain asks for this, so it goes digit by digit. */
export function count(save: Save): number {
  const bitmap = state(save).owned
  let bits = 0
  for (let at = 0; at < HEXLEN; at++) bits += BITS_SET[digitAt(bitmap, at)]
  return bits
}

export function xianCount(save: Save): number {
  return XIAN - pool(save, true).length
}

export function houCount(save: Save): number {
  return count(save) - xianCount(save)
}

/** The innate, or else the acquired daos that are still missing, in their order. */
export function pool(save: Save, xianOnly: boolean): number[] {
  const bitmap = state(save).owned
  return (xianOnly ? range(XIAN) : range(HOU, XIAN)).filter(i => !isSet(bitmap, i))
}

/** The missing daos of both kinds. */
export function poolOfAll(save: Save): number[] {
  return pool(save, true).concat(pool(save, false))
}

export function learn(save: Save, idxs: readonly number[]): void {
  const record = state(save)
  const digits = range(HEXLEN).map(at => digitAt(record.owned, at))
  for (const i of idxs) digits[i >> 2] |= 1 << (i & 3)
  record.owned = digits.map(digit => DIGITS[digit]).join('')
}

/** Draws and learns `n` of the candidates, or all where they are fewer. Answers them in the order drawn. */
export function learnSome(save: Save, candidates: readonly number[], n: number): number[] {
  const left = [...candidates]
  const idxs = range(Math.min(n, left.length)).map(() => left.splice(left.indexOf(pickOne(left)), 1)[0])
  learn(save, idxs)
  return idxs
}

/** Any missing dao, for a pill: no realm and no allowance is asked. */
export function grantOne(save: Save): Found {
  const [idx] = learnSome(save, poolOfAll(save), 1)
  return idx === undefined ? { ok: false } : { ok: true, idx, name: nameOf(idx) }
}

/** How many milestones so many daos reach. */
export function milestoneOf(n: number): number {
  return daDaoMilestones.filter(at => n >= at).length
}

/** The milestones' part of the income bonuses, before their shared cap. */
export function bonusOf(save: Save): OutBonus {
  const reached = daDaoBonus.slice(0, milestoneOf(count(save)))
  const on = (axis: keyof OutBonus) => sum(reached.map(row => row[axis]))
  return { daoYun: on('daoYun'), xianDe: on('xianDe'), frag: on('frag') }
}
