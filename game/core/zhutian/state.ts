// The disciples' record and its repair. Every gain of the immortal world passes here for its merit, so a disciple is
// mended once, when it is first met; and in place, so that whoever holds a disciple or a row may go on with it.
import { parseDay } from '../day'
import {
  amountOf,
  flag,
  isRecord,
  listOf,
  recordOf,
  strictAmount,
  strictCount,
  textOf,
  wholeFrom,
} from '../repair'
import type { Candidate, DateKey, Disciple, Orphan, Save, TrialRow, ZhuTian } from '../save'
import { defaultNameAt, QD_MAX, RACES } from './birth'
import { NO_SP, SP_FX } from './physique'
import { OUTCOMES, TRIAL_DAO, TRIAL_TKT, trialCfg } from './sixRealms'

export type State = Required<ZhuTian>

type Stored = Record<string, unknown>

const isNumber = (value: unknown): value is number => typeof value === 'number'
const isDay = (value: unknown): value is DateKey => textOf(value).length === 8 && parseDay(value) !== null

function countsOf<Key extends string>(value: unknown, keys: readonly Key[]): Record<Key, number> {
  const counts = recordOf(value)
  for (const key of keys) counts[key] = strictCount(counts[key])
  return counts as Record<Key, number>
}

function tripOf(trip: unknown): Stored | null {
  if (!isRecord(trip) || !trialCfg(trip.dao) || !isDay(trip.end)) return null
  const cnt = recordOf(trip.cnt)
  return Object.assign(trip, {
    day: trip.day === 2 || trip.day === 3 ? trip.day : 1,
    cnt: Object.assign(cnt, { date: textOf(cnt.date), n: strictAmount(cnt.n) }),
    got: countsOf(trip.got, OUTCOMES),
  })
}

/** The name, what power is counted from, and what later versions added. Qualities and treasures are mended where they are read. */
function mendDisciple(d: Stored): void {
  const tktDay = recordOf(d.tktDay)
  tktDay.date = textOf(tktDay.date)
  tktDay.n = countsOf(tktDay.n, TRIAL_TKT)
  d.name = textOf(d.name) || defaultNameAt(d.id)
  d.acLev = wholeFrom(0, d.acLev)
  d.xw = amountOf(d.xw)
  d.lg = amountOf(d.lg)
  d.bt = wholeFrom(0, d.bt)
  d.yj = wholeFrom(0, d.yj)
  d.reg = flag(d.reg)
  d.rn = textOf(d.rn)
  d.ceilUp = flag(d.ceilUp)
  d.trial = tripOf(d.trial)
  d.tktDay = tktDay
}

/** Damage comes with a stored record only, and that is read into new objects. */
const mended = new WeakSet<object>()

function rosterOf(value: unknown): Disciple[] {
  const stored = listOf(value)
  const roster = stored.every(isRecord) ? stored : stored.filter(isRecord)
  for (const d of roster) {
    if (mended.has(d)) continue
    mendDisciple(d)
    mended.add(d)
  }
  return roster as unknown[] as Disciple[]
}

const REWARD_COUNTS = ['n', 'total', 'jy', 'stone', 'daolin', 'xy', 'dy', 'frag']

function isReward(reward: unknown): boolean {
  if (!isRecord(reward) || !isNumber(reward.n)) return false
  countsOf(reward, REWARD_COUNTS)
  reward.coef = strictAmount(reward.coef)
  reward.gem = textOf(reward.gem)
  return true
}

function isRow(row: unknown): row is TrialRow {
  if (!isRecord(row) || !Array.isArray(row.batch) || !isDay(row.due)) return false
  row.reward ??= null
  return row.reward === null || isReward(row.reward)
}

/** False for a row with nothing left to keep. One whose reward waits stays, even if nobody of it does. */
function mendRow(row: unknown, key: string, roster: Disciple[]): boolean {
  const realm = TRIAL_DAO.find(({ id }) => String(id) === key)
  if (!realm || !isRow(row)) return false
  const members = row.reward ? roster : roster.filter(d => d.trial?.dao === realm.id)
  row.batch = [...new Set(row.batch)].filter(id => typeof id === 'string' && members.some(d => d.id === id))
  return row.reward !== null || row.batch.length > 0
}

/** The rows decide who is travelling: a trip that no running row backs is over. */
function trialOf(value: unknown, roster: Disciple[]): State['trial'] {
  const trial = recordOf(value)
  const rows = recordOf(trial.rows) as State['trial']['rows']
  for (const key of Object.keys(rows)) if (!mendRow(rows[key], key, roster)) delete rows[key]
  for (const d of roster) {
    const row = d.trial && rows[d.trial.dao]
    if (!row || row.reward || !row.batch.includes(d.id)) d.trial = null
  }
  return Object.assign(trial, { rows })
}

function isCandidate(value: unknown): value is Candidate {
  const { name, gen, race, sp } = recordOf(value)
  return typeof name === 'string' && [gen, race, sp].every(isNumber)
}

function isOrphan(value: unknown): value is Orphan {
  if (!isCandidate(value)) return false
  const { gen, race, sp } = value
  return gen >= 0 && gen <= QD_MAX && race >= 0 && race < RACES.length && sp >= NO_SP && sp < SP_FX.length
}

/** The one who waits at the gate. Only reads, for badges and cards of saves that never had a disciple. */
export function orphanPeek(save: Save): Orphan | null {
  const { orphan } = recordOf(save.zhuTian)
  return isOrphan(orphan) ? orphan : null
}

export function state(save: Save): State {
  const stored = recordOf(save.zhuTian)
  if ('marks' in stored) delete stored.marks
  const roster = rosterOf(stored.list)
  const pool = Array.isArray(stored.pool) && stored.pool.every(isCandidate) ? stored.pool : null
  const orphan = orphanPeek(save)
  if (orphan && typeof orphan.src !== 'string') orphan.src = 'reject'
  const whole: State = Object.assign(stored, {
    date: textOf(stored.date),
    rolls: strictAmount(stored.rolls),
    pity: strictAmount(stored.pity),
    meritBonus: strictAmount(stored.meritBonus),
    mingN: strictAmount(stored.mingN),
    rejN: strictAmount(stored.rejN),
    list: roster,
    trial: trialOf(stored.trial, roster),
    tkt: countsOf(stored.tkt, TRIAL_TKT),
    pool,
    sel: pool && isRecord(stored.sel) ? (stored.sel as State['sel']) : null,
    orphan,
  })
  save.zhuTian = whole
  return whole
}

export function list(save: Save): Disciple[] {
  return state(save).list
}

export function findDisc(save: Save, id: string): Disciple | null {
  return list(save).find(d => d.id === id) ?? null
}
