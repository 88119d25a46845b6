// 奇遇: a few times a day a traveller may try its luck. Passing brings one gift; failing may cost the weak their life.
import { countToday, leftToday } from '../allowance'
import { getJingJie } from '../config'
import { dayDiff, today } from '../day'
import { pickOne, salted, saltNext, saltOf } from '../draws'
import { gainJiYuan } from '../economy'
import { addDaoYun } from '../jinXing'
import { roundTo } from '../numbers'
import { next, rollWeighted } from '../random'
import type { Disciple, Save, Trip } from '../save'
import { DENOM, num } from '../unit'
import { type Denied, deny } from './answer'
import { genName, QD_MAX } from './birth'
import { burnWard, crossDeath, die } from './death'
import { ceilLockOf, djjOfDisc, IMMORTAL_DJJ, TI } from './disciple'
import { rollSp, spName, spOf, spUpOne } from './physique'
import {
  OUTCOMES,
  type Outcome,
  powerRatio,
  TRIAL_TKT,
  TRIAL_TKT_NAME,
  type TrialRealm,
  trialCfg,
  trialChecksPerDay,
  trialDaoP,
  trialPassP,
} from './sixRealms'
import { findDisc, state } from './state'

type Gift = Exclude<Outcome, 'res'>

/** The most of each gift on one trip. What goes beyond is paid as a resource. */
export const TRIAL_CAP: Record<Gift, number> = { lv: 2, gen: 1, sp: 1, tkt: 2 }

/** A mortal's resource: fortune for each major realm. An immortal's: one 仙缘 and this much dao-yun. */
const TRIAL_FAN_JY_HALF = 1500
const TRIAL_RES_DY = 2

/** Keeps the stream of a rising physique apart from those of the encounters. */
const TRIAL_SALT_SP = 800

/** Each gives and tells what it gave, or answers '' where the disciple can take no more of it. */
const GIFTS: Record<Gift, (save: Save, d: Disciple) => string> = {
  // Only the realm lock holds here: an encounter may carry a disciple past the player.
  lv(save, d) {
    if (djjOfDisc({ acLev: d.acLev + 1 }) > ceilLockOf(d)) return ''
    d.acLev++
    d.xw = 0
    if (!crossDeath(save, d)) return `境界提升至${getJingJie(d.acLev)}`
    die(d, 'jie')
    return '境界提升 · 破境身陨'
  },
  gen(_save, d) {
    if (d.gen >= QD_MAX) return ''
    d.gen++
    return `资质晋为${genName(d.gen)}`
  },
  sp(save, d) {
    const sp = spOf(d) ? spUpOne(save, d.sp, TRIAL_SALT_SP + saltOf(save, 'ztTrial')) : rollSp(save, d.gen)
    if (sp === d.sp) return ''
    d.sp = sp
    return `体质觉醒【${spName(sp)}】`
  },
  tkt(save) {
    const kind = pickOne(TRIAL_TKT)
    state(save).tkt[kind]++
    return `得【${TRIAL_TKT_NAME[kind]}】×1`
  },
}

function trialRes(save: Save, d: Disciple): string {
  const note = '六道试炼 · 资源'
  if (djjOfDisc(d) >= IMMORTAL_DJJ) {
    gainJiYuan(save, DENOM, note)
    addDaoYun(save, TRIAL_RES_DY, note)
    return `仙缘 1 · 道韵 ${TRIAL_RES_DY}`
  }
  const fortune = TRIAL_FAN_JY_HALF * Math.max(1, djjOfDisc(d))
  gainJiYuan(save, fortune, note)
  return `机缘 ${num(save, fortune)}`
}

/** A resource that only stands in for a gift is not counted. */
function trialGain(save: Save, d: Disciple, { got }: Trip, outcome: Outcome): string {
  if (outcome !== 'res' && got[outcome] >= TRIAL_CAP[outcome]) return trialRes(save, d)
  const text = outcome === 'res' ? trialRes(save, d) : GIFTS[outcome](save, d)
  if (!text) return trialRes(save, d)
  got[outcome]++
  return text
}

interface Ending {
  pass: boolean
  /** The index of what it brought among OUTCOMES, -1 for a failure. */
  kind: number
  text: string
  dead?: boolean
  /** The ward has taken the blow. */
  fu?: boolean
}

function succeed(save: Save, d: Disciple, trip: Trip, realm: TrialRealm): Ending {
  const kind = rollWeighted(OUTCOMES.map(outcome => realm.w[outcome]))
  const text = trialGain(save, d, trip, OUTCOMES[kind])
  return { pass: true, kind, text, dead: d.ti === TI.dead }
}

/** Whoever is strong enough to be out of danger draws nothing. */
function fail(d: Disciple, danger: number): Ending {
  const failed = { pass: false, kind: -1 }
  if (danger === 0 || next() >= danger) return { ...failed, text: '此遇未成（力有未逮，安稳退去）' }
  if (burnWard(d)) return { ...failed, text: '险遭陨落，护道符抵命', fu: true }
  die(d, 'dao')
  return { ...failed, text: '试炼陨落', dead: true }
}

export function trialCheckLeft(save: Save, d?: Disciple | null): number {
  return d?.trial ? leftToday(d.trial.cnt, trialChecksPerDay(save)) : 0
}

interface Encounter extends Ending {
  ok: true
  /** The power ratio as shown, and the chance that it gave. */
  r: number
  p: number
  /** The realm's id and name. */
  dao: number
  name: string
  checkLeft: number
}

type Checked = Encounter | Denied<'idle' | 'dead' | 'due'> | Denied<'day', { left: number }>

export function trialCheck(save: Save, id: string): Checked {
  const d = findDisc(save, id)
  const trip = d?.trial
  const realm = trialCfg(trip?.dao)
  if (!d || !trip || !realm) return deny('idle')
  if (d.ti === TI.dead) return deny('dead')
  if (dayDiff(trip.end, today()) >= 0) return deny('due')
  if (trialCheckLeft(save, d) < 1) return deny('day', { left: 0 })

  const ratio = powerRatio(save, d, realm)
  const p = trialPassP(ratio)
  const ending = salted(save, saltOf(save, 'ztTrial'), () =>
    next() < p ? succeed(save, d, trip, realm) : fail(d, trialDaoP(realm, ratio)),
  )
  saltNext(save, 'ztTrial')
  countToday(trip.cnt)
  const checkLeft = trialCheckLeft(save, d)
  return { ok: true, ...ending, r: roundTo(ratio, 2), p, dao: realm.id, name: realm.n, checkLeft }
}
