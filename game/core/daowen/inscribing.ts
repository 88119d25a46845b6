// The three lists of entries: what opens them, how many they hold, and how a stone becomes an entry.
import * as body from '../body'
import {
  daoWenMax,
  daoWenTypeWeight,
  daoWenTypeWeightShen,
  daoWenVal,
  djjOf,
  QD_SHEN,
  qualityNames,
} from '../config'
import * as destiny from '../destiny'
import { rollWeighted } from '../random'
import { done, type Refusal, type Result, refuse } from '../result'
import type { DaoWenEntry, Save } from '../save'
import { refreshZhanLi } from '../xiuwei'
import { slotInfos, TOP_LEVEL, XIAN_PZ } from '../yijing'
import { state, TYPE_LG, TYPE_NAME } from './record'
import { addStone, stoneCount } from './stones'

export const KIND_BENMING = 'benming'
export const KIND_FATI = 'fati'
export const KIND_YIJING = 'yijing'
export type Kind = typeof KIND_BENMING | typeof KIND_FATI | typeof KIND_YIJING

/** How often a new entry is rolled again while it equals the one that it replaces. */
const REROLL_MAX = 10

interface Bearer {
  field: 'benming' | 'fati' | 'yiJing'
  name: string
  /** Its prerequisite in words. */
  asks: string
  max: (save: Save) => number
  ready: (save: Save) => boolean
}

/** One entry for every slotted intent of grade 仙 or 神 at the level 超脱. */
function intentMax(save: Save): number {
  return slotInfos(save).filter(intent => intent && intent.pz >= XIAN_PZ && intent.level === TOP_LEVEL).length
}

const BEARERS: Record<Kind, Bearer> = {
  benming: {
    field: 'benming',
    name: '铭刻本命',
    asks: '需该境界本命五行齐聚九重',
    max: save => daoWenMax(djjOf(save)),
    ready: save => destiny.daoWenReady(save),
  },
  fati: {
    field: 'fati',
    name: '铭刻法体',
    asks: '需圣体满级',
    max: save => body.daoWenMax(save),
    ready: save => body.daoWenReady(save),
  },
  yijing: {
    field: 'yiJing',
    name: '铭刻意境',
    asks: '需装配「仙品或神意」意境：等级=超脱',
    max: intentMax,
    ready: save => intentMax(save) > 0,
  },
}

/** The save's own list, no copy. */
function listOf(save: Save, kind: Kind): DaoWenEntry[] {
  return state(save)[BEARERS[kind].field]
}

function count(save: Save, kind: Kind): number {
  return listOf(save, kind).length
}

/** The natal treasure has its cap even while it is not ready. */
export function maxOf(save: Save, kind: Kind): number {
  return BEARERS[kind].max(save)
}

export interface TabInfo {
  name: string
  ready: boolean
  max: number
  list: DaoWenEntry[]
}

export function tabInfo(save: Save, kind: Kind): TabInfo {
  const { name, ready, max } = BEARERS[kind]
  return { name, ready: ready(save), max: max(save), list: listOf(save, kind) }
}

export function entryText({ t, v }: DaoWenEntry): string {
  return `${TYPE_NAME[t]} +${v}${t === TYPE_LG ? '' : '%'}`
}

function rollType(qd: number): number {
  return rollWeighted(qd >= QD_SHEN ? daoWenTypeWeightShen : daoWenTypeWeight)
}

function rollEntry(qd: number): DaoWenEntry {
  const t = rollType(qd)
  return { t, v: daoWenVal[qd][t], q: qd }
}

function rollEntryAvoid(qd: number, old: DaoWenEntry): DaoWenEntry {
  let entry = rollEntry(qd)
  for (let again = 0; again < REROLL_MAX && entry.t === old.t && entry.v === old.v; again++)
    entry = rollEntry(qd)
  return entry
}

type Inscribed = Result<{ entry: DaoWenEntry }>

const noStone = (qd: number): Refusal => refuse(`没有「${qualityNames[qd]}」品道纹玉`)

export function inscribe(save: Save, kind: Kind, qd: number, max: number): Inscribed {
  if (count(save, kind) >= max) return refuse(`已达当前上限（${max} 条）`)
  if (stoneCount(save, qd) < 1) return noStone(qd)
  addStone(save, qd, -1)
  const entry = rollEntry(qd)
  listOf(save, kind).push(entry)
  return done(`铭刻成功：${entryText(entry)}`, { entry })
}

/** With a stone of any quality, whatever the list's cap. */
function requench(save: Save, kind: Kind, idx: number, qd: number): Inscribed {
  const old = listOf(save, kind)[idx]
  if (!old) return refuse('该道纹不存在')
  if (stoneCount(save, qd) < 1) return noStone(qd)
  addStone(save, qd, -1)
  const entry = rollEntryAvoid(qd, old)
  listOf(save, kind)[idx] = entry
  return done(`重刻成功：${entryText(entry)}`, { entry })
}

/**
 * The player's action: spends a stone on the entry `target`, or on a new one where that is -1. A list that is not
 * ready refuses both, with the reason 'ready'.
 */
export function engrave(save: Save, kind: Kind, qd: number, target: number): Inscribed {
  const { name, asks, ready, max } = BEARERS[kind]
  if (!ready(save)) return refuse(`${name}前置未达成（${asks}）`, 'ready')
  const result = target < 0 ? inscribe(save, kind, qd, max(save)) : requench(save, kind, target, qd)
  if (result.ok) refreshZhanLi(save)
  return result
}
