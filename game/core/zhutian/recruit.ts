// 诸天仙缘, recruiting: the day's pool is listed, then taken from or rejected whole, and either uses the day's roll.
// Besides, one candidate at a time may wait at the gate. Everybody joins as a registered disciple.
import { saltNext, saltOf } from '../draws'
import { addDaoYunRaw } from '../jinXing'
import { tongRollsAdd } from '../pet'
import { isRecord, strictCount } from '../repair'
import type { Candidate, Orphan, Recruit, Save } from '../save'
import { consume, hasKind } from '../tianShenQi'
import { type Denied, deny } from './answer'
import { HEAVEN_GEN, QD_MAX, randName } from './birth'
import { pool } from './candidates'
import { makeDisc } from './disciple'
import { rollSp, spOf, spUpOne } from './physique'
import { freePlaces, isOpen, youJiaoTier } from './roster'
import { list, type State, state } from './state'

export const ROLLS_PER_DAY = 1
export const REJECT_DAOYUN = 100

/** Keeps the stream of a rejected candidate's physique apart from those of the pools. */
const REJ_SALT = 500

export function rollsMaxDay(save: Save): number {
  return ROLLS_PER_DAY + tongRollsAdd(save)
}

export function rollsLeft(save: Save): number {
  return Math.max(0, rollsMaxDay(save) - state(save).rolls)
}

/** Stores the listed candidates and the picks among them; an empty list clears both. */
export function poolKeep(save: Save, listed: Candidate[] | null, sel?: State['sel']): Candidate[] | null {
  const s = state(save)
  s.pool = listed?.length ? listed : null
  s.sel = (s.pool && sel) ?? null
  return s.pool
}

export interface Boost {
  /** The name of the candidate that 昊天塔 raised. */
  boost?: string
  /** All were 仙 already, and the artifact is kept. */
  holdXian?: true
}

/** 昊天塔 raises the best candidate who can still rise, the first of equals. */
export function boostPool(save: Save, listed: Candidate[] | null): Boost {
  if (!listed?.length || !hasKind(save, 'zhutian')) return {}
  const rising = listed.filter(({ gen }) => gen < QD_MAX)
  if (rising.length === 0) return { holdXian: true }
  const best = rising.reduce((a, b) => (b.gen > a.gen ? b : a))
  consume(save)
  best.gen++
  best.hb = 1
  return { boost: best.name }
}

type Sought = ({ ok: true; pool: Candidate[] } & Boost) | Denied<'listed' | 'used' | 'full'>

/** 寻觅有缘人: lists the day's candidates, with nobody picked. Looking uses no roll. */
export function seek(save: Save): Sought {
  if (state(save).pool?.length) return deny('listed')
  if (rollsLeft(save) <= 0) return deny('used')
  if (freePlaces(save).registered < 1) return deny('full')
  const listed = pool(save)
  const boost = boostPool(save, listed)
  poolKeep(save, listed, {})
  return { ok: true, pool: listed, ...boost }
}

/** Picks a listed candidate, or takes the pick back. */
export function flipPick(save: Save, at: number): void {
  const { pool: listed, sel } = state(save)
  poolKeep(save, listed, { ...sel, [at]: !sel?.[at] })
}

function useRoll(save: Save): void {
  state(save).rolls++
  poolKeep(save, null)
}

function admit(save: Save, recruits: Recruit[]): void {
  list(save).push(...recruits.map(cand => makeDisc(save, { ...cand, reg: 1 })))
}

export type Recruited =
  | { ok: true; picked: number }
  | Denied<'realm' | 'used' | 'none', { picked: number }>
  | Denied<'full' | 'over', { picked: number; regLeft: number }>

/** Takes in the candidates at these indexes of the pool, all or none. */
export function recruit(save: Save, idxs: readonly number[]): Recruited {
  const stored = state(save).pool
  if (!isOpen(save)) return deny('realm', { picked: 0 })
  if (rollsLeft(save) <= 0) return deny('used', { picked: 0 })
  const regLeft = freePlaces(save).registered
  if (regLeft < 1) return deny('full', { picked: 0, regLeft })
  const listed = stored?.length ? stored : pool(save)
  const chosen = [...new Set(idxs)].map(at => listed[at]).filter(Boolean)
  if (chosen.length > regLeft) return deny('over', { picked: 0, regLeft })
  if (chosen.length === 0) return deny('none', { picked: 0 })
  admit(save, chosen)
  useRoll(save)
  return { ok: true, picked: chosen.length }
}

const bornGen = ({ raw, gen }: Candidate) => Math.floor(typeof raw === 'number' ? raw : gen)

/** 莫欺少年穷: the weakest of a pool of weaklings turns out to be 仙, and waits at the gate. */
function callBackWeakest(save: Save, rejected: Candidate[]): Orphan {
  const weakest = rejected.reduce((a, b) => (bornGen(b) < bornGen(a) ? b : a))
  const salt = REJ_SALT + saltOf(save, 'ztReject')
  const sp = spOf(weakest) ? spUpOne(save, weakest.sp, salt) : rollSp(save, QD_MAX, salt)
  saltNext(save, 'ztReject')
  const s = state(save)
  s.rejN++
  s.orphan = { src: 'reject', name: weakest.name || randName(), gen: QD_MAX, race: weakest.race, sp }
  return s.orphan
}

export type Rejected =
  | ({ ok: true; rejected: number; daoYun: number } & ({ event: false } | { event: true; cand: Orphan }))
  | Denied<'realm' | 'pending' | 'used' | 'none'>

/** Sends the whole listed pool home, for a little dao-yun. */
export function rejectAll(save: Save): Rejected {
  const { pool: listed, orphan } = state(save)
  if (!isOpen(save)) return deny('realm')
  if (orphan) return deny('pending')
  if (rollsLeft(save) <= 0) return deny('used')
  if (!listed?.length) return deny('none')
  useRoll(save)
  addDaoYunRaw(save, REJECT_DAOYUN, '诸天传道 · 全部拒绝')
  const paid = { ok: true, rejected: listed.length, daoYun: REJECT_DAOYUN } as const
  if (listed.some(cand => bornGen(cand) >= HEAVEN_GEN)) return { ...paid, event: false }
  return { ...paid, event: true, cand: callBackWeakest(save, listed) }
}

export function orphanOf(save: Save): Orphan | null {
  return state(save).orphan
}

/** There is one place and no queue: the caller sees to it that nobody waits yet. */
export function orphanSet(save: Save, orphan?: Orphan | null): Orphan | null {
  const s = state(save)
  s.orphan = orphan ?? null
  return s.orphan
}

export function orphanDrop(save: Save): { ok: boolean } {
  const waited = orphanOf(save) !== null
  orphanSet(save, null)
  return { ok: waited }
}

type Welcomed = { ok: true; name: string } | Denied<'none' | 'realm' | 'full'>

/** Takes in the one who waits; that needs no roll. */
export function recruitOrphan(save: Save): Welcomed {
  const orphan = orphanOf(save)
  if (!orphan) return deny('none')
  if (!isOpen(save)) return deny('realm')
  if (freePlaces(save).registered < 1) return deny('full')
  admit(save, [orphan])
  orphanSet(save, null)
  return { ok: true, name: orphan.name }
}

/** Once, when 有教无类·盛 is bought: everybody already known gains the aptitude that later ones are born with. */
export function boostYouJiao2(save: Save): number {
  if (youJiaoTier(save) < 2 || !isRecord(save.zhuTian)) return 0
  const s = state(save)
  const known: Recruit[] = [...s.list, ...(s.pool ?? []), ...(s.orphan ? [s.orphan] : [])]
  const rising = known.filter(({ gen }) => strictCount(gen) < QD_MAX)
  for (const one of rising) one.gen = strictCount(one.gen) + 1
  return rising.length
}
