// 六道试炼: sending a batch of disciples into one of the six realms. For some days they neither grow nor can be
// raised. Trips go by the system day, not the effective one: a clock turned back only brings them home later.
import { djjOf, tongTrialDayMin } from '../config'
import { dayAdd, today } from '../day'
import { sum } from '../numbers'
import { tongTrialDaySub } from '../pet'
import { isRecord, listOf, recordOf } from '../repair'
import type { DateKey, Disciple, Save, TrialRow } from '../save'
import { postOf } from '../xiaoShiJie'
import { type Denied, deny } from './answer'
import { isActive } from './disciple'
import { isOpen, youJiaoTier } from './roster'
import { fitsBand, type TrialRealm, trialCfg, trialChecksPerDay } from './sixRealms'
import { type State, state } from './state'

/** The most disciples in a batch; a realm takes one batch at a time. */
export const TRIAL_PER_DAO = 9
/** Days that 有教无类·盛 saves. */
export const TRIAL_YJ_SUB = 1

export function trialDaysOf(save: Save, realm: Pick<TrialRealm, 'days'>): number {
  const saved = tongTrialDaySub(save) + (youJiaoTier(save) >= 2 ? TRIAL_YJ_SUB : 0)
  return Math.max(realm.days - saved, tongTrialDayMin)
}

/** Whether the disciple serves in the thirty-three heavens. */
function onPost(save: Save, id: string): boolean {
  return postOf(save, id) >= 0
}

/** In the order of dispatch. */
export function membersOf(s: State, row: TrialRow): Disciple[] {
  return row.batch.map(id => s.list.find(d => d.id === id)).filter(d => d !== undefined)
}

/** Disciples on their way. */
export function trialUsed(save: Save): number {
  return sum(Object.values(state(save).trial.rows).map(row => (row && !row.reward ? row.batch.length : 0)))
}

/** For the badge: rewards to claim and travellers with encounters left. Only reads, whatever the save holds. */
export function trialPeek(save: Save): number {
  const { trial, list } = recordOf(save.zhuTian)
  const claims = Object.values(recordOf(recordOf(trial).rows)).filter(row => isRecord(recordOf(row).reward))
  const eager = listOf(list).filter(d => {
    const { dao, cnt } = recordOf(recordOf(d).trial)
    if (typeof dao !== 'number' || !isRecord(cnt)) return false
    const used = cnt.date === today() && typeof cnt.n === 'number' ? cnt.n : 0
    return used < trialChecksPerDay(save)
  })
  return claims.length + eager.length
}

type Unfit =
  | Denied<'band', { name: string; lo: number; hi: number }>
  | Denied<'ti' | 'post' | 'inTrial', { name: string }>

function unfit(save: Save, d: Disciple, realm: TrialRealm): Unfit | null {
  const { name } = d
  if (!fitsBand(d, realm)) return deny('band', { name, lo: realm.lo, hi: realm.hi })
  if (!isActive(d)) return deny('ti', { name })
  if (onPost(save, d.id)) return deny('post', { name })
  return d.trial ? deny('inTrial', { name }) : null
}

export type Dispatched =
  | { ok: true; dao: number; due: DateKey; n: number }
  | Denied<'open' | 'dao' | 'claim' | 'disc' | 'none'>
  | Denied<'unlock', { need: number }>
  | Denied<'busy', { due: DateKey }>
  | Denied<'perDao', { n: number; max: number }>
  | Unfit

export function trialDispatch(save: Save, ids: readonly string[], dao: number): Dispatched {
  const s = state(save)
  const realm = trialCfg(dao)
  if (!isOpen(save)) return deny('open')
  if (!realm) return deny('dao')
  if (djjOf(save) < realm.open) return deny('unlock', { need: realm.open })
  const taken = s.trial.rows[dao]
  if (taken) return taken.reward ? deny('claim') : deny('busy', { due: taken.due })
  const batch = [...new Set(ids)]
  for (const id of batch) {
    const d = s.list.find(d => d.id === id)
    const refusal = d ? unfit(save, d, realm) : deny('disc')
    if (refusal) return refusal
  }
  const n = batch.length
  if (n === 0) return deny('none')
  if (n > TRIAL_PER_DAO) return deny('perDao', { n, max: TRIAL_PER_DAO })

  const day = trialDaysOf(save, realm)
  const due = dayAdd(today(), day)
  const row = { batch, due, reward: null }
  s.trial.rows[dao] = row
  for (const d of membersOf(s, row)) {
    d.trial = { dao, end: due, day, cnt: { date: '', n: 0 }, got: { lv: 0, gen: 0, sp: 0, tkt: 0, res: 0 } }
  }
  return { ok: true, dao, due, n }
}
