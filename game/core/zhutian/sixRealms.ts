// 六道: the six realms of the trial, the odds of an encounter in them, and the kinds of ticket that they yield.
import { djjOf, getXiuWeiZhanLi } from '../config'
import { wholeIn } from '../repair'
import type { Disciple, Save, Ticket, Trip } from '../save'
import { zlOf } from './attributes'
import { djjOfDisc, TRIAL_MAX_DJJ } from './disciple'

/** What a passed encounter brings: a layer, an aptitude, a physique, a ticket or a resource. */
export type Outcome = keyof Trip['got']
export const OUTCOMES: readonly Outcome[] = ['lv', 'gen', 'sp', 'tkt', 'res']

export interface TrialRealm {
  id: number
  n: string
  lo: number // the disciples' major realms that it takes, both ends included
  hi: number
  open: number // the player's major realm that opens it
  days: number
  coef: number // difficulty: the multiple of a level's base power that it asks for
  daoMul: number // factor on the chance to fall
  w: Record<Outcome, number> // in percent
}

function odds(lv: number, gen: number, sp: number, tkt: number, res: number): Record<Outcome, number> {
  return { lv, gen, sp, tkt, res }
}

export const TRIAL_DAO: readonly TrialRealm[] = [
  {
    id: 1,
    n: '畜生道',
    lo: 0,
    hi: 2,
    open: 0,
    days: 1,
    coef: 1.15,
    daoMul: 0.75,
    w: odds(15, 10, 15, 25, 35),
  },
  { id: 2, n: '人道', lo: 3, hi: 5, open: 4, days: 1, coef: 1.35, daoMul: 1, w: odds(25, 10, 25, 25, 15) },
  {
    id: 3,
    n: '饿鬼道',
    lo: 6,
    hi: 7,
    open: 7,
    days: 2,
    coef: 1.55,
    daoMul: 1.1,
    w: odds(30, 10, 15, 25, 20),
  },
  { id: 4, n: '修罗道', lo: 8, hi: 9, open: 9, days: 2, coef: 1.76, daoMul: 1.2, w: odds(35, 10, 5, 25, 25) },
  {
    id: 5,
    n: '地狱道',
    lo: 10,
    hi: 11,
    open: 11,
    days: 3,
    coef: 1.96,
    daoMul: 1.45,
    w: odds(25, 20, 15, 20, 20),
  },
  {
    id: 6,
    n: '天道',
    lo: 12,
    hi: 14,
    open: 13,
    days: 3,
    coef: 2.16,
    daoMul: 1.6,
    w: odds(30, 10, 15, 25, 20),
  },
]

/** 灵物, the tickets. */
export const TRIAL_TKT: readonly Ticket[] = ['guan', 'xi', 'cui']
export const TRIAL_TKT_NAME: Record<Ticket, string> = { guan: '悟道茶', xi: '换骨泉', cui: '圣血露' }

/** Encounters of a traveller in a day, by the player's major realm. */
export const TRIAL_CHECKS = [1, 1, 1, 2, 2, 2, 3, 3, 3, 3, 3, 3, 3, 3, 3]

/** The chance to pass below each power ratio, and from the last one on. */
export const TRIAL_P_R = [0.8, 1, 1.2, 1.5, 2]
export const TRIAL_P_V = [0.05, 0.2, 0.4, 0.6, 0.75, 0.85]

// The chance to fall after a failure: fixed below the ratio 1, then sinking to nothing at the gate
const TRIAL_DAO_LOW = 0.26
const TRIAL_DAO_P_MID = 0.5
const TRIAL_DAO_MAX_MID = 0.232
export const TRIAL_DAO_GATE = 2

/** Factor on a batch's pay, from one survivor on. */
const TRIAL_COEF = [1, 1.6, 2.2, 2.8, 3.4, 4, 4.6, 5.2]
export const TRIAL_COEF_MAX_N = TRIAL_COEF.length

export function trialCfg(dao: unknown): TrialRealm | null {
  return TRIAL_DAO.find(realm => realm.id === dao) ?? null
}

export function fitsBand(d: Pick<Disciple, 'acLev'>, { lo, hi }: Pick<TrialRealm, 'lo' | 'hi'>): boolean {
  return djjOfDisc(d) >= lo && djjOfDisc(d) <= hi
}

export function trialChecksPerDay(save: Save): number {
  return TRIAL_CHECKS[Math.min(djjOf(save), TRIAL_MAX_DJJ)]
}

/** The disciple's own level cancels out: what counts is how well it was raised. */
export function powerRatio(save: Save, d: Disciple, realm: TrialRealm): number {
  return zlOf(save, d) / (getXiuWeiZhanLi(d.acLev) * realm.coef) || 0
}

export function trialPassP(ratio: number): number {
  const band = TRIAL_P_R.findIndex(below => ratio < below)
  return TRIAL_P_V[band < 0 ? TRIAL_P_R.length : band]
}

export function trialDaoP(realm: Pick<TrialRealm, 'daoMul'>, ratio: number): number {
  if (!(ratio < TRIAL_DAO_GATE)) return 0
  if (ratio < 1) return TRIAL_DAO_LOW
  return Math.min(TRIAL_DAO_P_MID * (TRIAL_DAO_GATE - ratio) * realm.daoMul, TRIAL_DAO_MAX_MID)
}

export function trialCoef(survivors: number): number {
  return TRIAL_COEF[wholeIn(0, TRIAL_COEF_MAX_N, survivors) - 1] ?? 0
}
