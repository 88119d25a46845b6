// The three groups of roots as the save holds them: what is in force, and what waits to be stabilised.
import {
  type Root,
  WuXing,
  wuXingVals,
  XianLingGen,
  xianLingOf,
  xianLingVals,
  YiLingGen,
  yiLingOf,
  yiLingVals,
} from '../../../core/config'
import { amountOf, paddedList, recordOf, wholeFrom } from '../../../core/repair'
import type { RootVals, Save } from '../../../core/save'

/** Variant and immortal roots come one at a time, from a pill. */
export type RareGroup = 'yi' | 'xian'
export type Group = 'wu' | RareGroup

export const RARE_GROUPS: RareGroup[] = ['yi', 'xian']
export const GROUPS: Group[] = ['wu', ...RARE_GROUPS]
export const GROUP_NAME: Record<Group, string> = { wu: '五行灵根', yi: '异灵根', xian: '仙灵根' }

const NAMES = { wu: WuXing, yi: YiLingGen, xian: XianLingGen }
const VALS = { wu: wuXingVals, yi: yiLingVals, xian: xianLingVals }
const FIELD = { yi: 'yiLingGen', xian: 'xianLingGen' } as const

/** The value of a root and its place in its group. */
export interface Strongest {
  v: number
  dex: number
}

export interface RootRow {
  group: Group
  dex: number
  name: string
  label: string
  val: number
}

interface MainRoot extends RootRow {
  has: boolean
  kind: Group
}

/** A variant or immortal root that waits to be stabilised. */
interface Pending extends Root {
  has: boolean
  name: string
}

interface RareRow extends RootRow {
  has: boolean
  isMain: boolean // the best of its group
  pend: Pending // the one that waits for this root
}

/** A group of variant or immortal roots, with its best one. */
export interface RareView extends Root {
  group: RareGroup
  has: boolean
  name: string
  list: RareRow[]
  pend: Pending
  note: string
}

export function namesOf(group: Group): string[] {
  return NAMES[group]
}

/** A private copy of the values in force. */
export function valsOf(save: Save, group: Group): number[] {
  return VALS[group](save)
}

export function rootLabel(group: Group, dex: number): string {
  const name = namesOf(group)[dex]
  return name ? name + (group === 'xian' ? '仙灵根' : '灵根') : ''
}

export function rowOf(group: Group, dex: number, val: number): RootRow {
  return { group, dex, name: namesOf(group)[dex], label: rootLabel(group, dex), val }
}

export function rowsOf(save: Save, group: Group): RootRow[] {
  return valsOf(save, group).map((val, dex) => rowOf(group, dex, val))
}

export function normVals(list: unknown, group: Group): number[] {
  return paddedList(list, namesOf(group).length, amountOf)
}

/** The first of the highest elements; metal with 0 when there is none. */
export function maxOf(list: unknown): Strongest {
  const vals = normVals(list, 'wu')
  const v = Math.max(...vals)
  return { v, dex: vals.indexOf(v) }
}

/** The strongest element in force, or the strongest of the reshape that waits to be stabilised. */
export function strongest(save: Save, useNew = false): Strongest {
  return maxOf(useNew ? save.lingGen?.max : save.lingGen?.cur)
}

function bestOf(save: Save, group: RareGroup): Root {
  return group === 'yi' ? yiLingOf(save) : xianLingOf(save)
}

/** The root that fights: an immortal before a variant one before an element, whatever their values. */
export function mainRoot(save: Save): MainRoot {
  const group = xianLingOf(save).val > 0 ? 'xian' : yiLingOf(save).val > 0 ? 'yi' : 'wu'
  const vals = valsOf(save, group)
  const val = Math.max(...vals)
  return { ...rowOf(group, vals.indexOf(val), val), has: val > 0, kind: group }
}

const nonePending = (): Pending => ({ has: false, idx: -1, val: 0, name: '' })

export function pendOf(save: Save, group: RareGroup): Pending {
  const pend = save[FIELD[group]]?.pend
  const idx = wholeFrom(-1, pend?.idx)
  const val = amountOf(pend?.val)
  const name = namesOf(group)[idx]
  return name && val > 0 ? { has: true, idx, val, name } : nonePending()
}

/** What waits for each root of a group, 0 where nothing does. */
export function pendingVals(save: Save, group: Group): number[] {
  if (group === 'wu') return normVals(save.lingGen?.max, group)
  const { idx, val } = pendOf(save, group)
  return namesOf(group).map((_, dex) => (dex === idx ? val : 0))
}

export function dropPend(save: Save, group: RareGroup): void {
  delete save[FIELD[group]]?.pend
}

/** Older saves held a single root for each group, as `idx` and `val`. */
function foldLegacy({ idx, val, ...record }: Record<string, unknown>, group: RareGroup): RootVals {
  const single = namesOf(group).map((_, dex) => (dex === wholeFrom(-1, idx) ? val : 0))
  return { ...record, vals: normVals(Array.isArray(record.vals) ? record.vals : single, group) }
}

/** The record to write into, in today's form. */
export function ensure(save: Save, group: RareGroup): RootVals {
  save[FIELD[group]] = foldLegacy(recordOf(save[FIELD[group]]), group)
  return save[FIELD[group]]
}

export function setElements(save: Save, which: 'cur' | 'max', vals: readonly number[]): void {
  const lists = { ...recordOf(save.lingGen), [which]: vals }
  save.lingGen = { cur: normVals(lists.cur, 'wu'), max: normVals(lists.max, 'wu') }
}

function lingListInfo(save: Save, group: RareGroup, noneNote: string, hasNote: string): RareView {
  const best = bestOf(save, group)
  const pend = pendOf(save, group)
  const has = best.val > 0
  const list = rowsOf(save, group).map(row => ({
    ...row,
    has: row.val > 0,
    isMain: row.dex === best.idx,
    pend: row.dex === pend.idx ? pend : nonePending(),
  }))
  return {
    ...best,
    group,
    has,
    name: namesOf(group)[best.idx] ?? '',
    list,
    pend,
    note: has ? hasNote : noneNote,
  }
}

export function yiLingInfo(save: Save): RareView {
  return lingListInfo(
    save,
    'yi',
    '尚未凝聚异灵根（风 / 雷 / 冰，各条独立，仅可由异灵丹获得）',
    '斗法中取代五行灵根：克制所有五行 ×1.5，异灵根之间无生克',
  )
}

export function xianLingInfo(save: Save): RareView {
  return lingListInfo(
    save,
    'xian',
    '尚未凝聚仙灵根（寰宇 / 宙光，各条独立；真仙境起用仙灵丹有 1/2 概率凝聚）',
    '斗法主灵根（优先于异灵根）：对五行 ×2、对异灵根 ×1.5，仙灵根之间无生克',
  )
}
