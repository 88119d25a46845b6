// What the page of the six realms shows.
import { djjOf, getJingJie } from '../config'
import { dayDiff, today } from '../day'
import { roundTo } from '../numbers'
import { flag } from '../repair'
import type { DateKey, Disciple, Save } from '../save'
import { genName } from './birth'
import { TI, TRIAL_MAX_DJJ } from './disciple'
import { trialCheckLeft } from './encounter'
import { spName } from './physique'
import { powerRatio, TRIAL_DAO, type TrialRealm, trialCfg, trialChecksPerDay, trialPassP } from './sixRealms'
import { type State, state } from './state'
import { tktBal } from './tickets'
import { membersOf, TRIAL_PER_DAO, trialDaysOf, trialUsed } from './trial'
import {
  TRIAL_FAN_DAOLIN,
  TRIAL_FAN_JY,
  TRIAL_FAN_STONE,
  TRIAL_GEM_DJJ,
  TRIAL_GEM_N,
  TRIAL_XIAN_DY,
  TRIAL_XIAN_FRAG,
  TRIAL_XIAN_JY,
} from './trialPay'

/**
 * The page's data is built here per realm, and the exported types follow from what the functions
 * return, so a changed field reaches their users by itself. `trialInfo` fetches the state once and
 * hands it to `realmView` for each realm. That picks the full `trialCard` for a batch under way,
 * or the short `memberCard` once `trialSettle` has fixed a reward.
 */
export type TrialCard = NonNullable<ReturnType<typeof trialCard>>
export type RealmView = ReturnType<typeof realmView>
export type TrialInfo = ReturnType<typeof trialInfo>

/**
 * Never negative: a day three ahead gives 3, while today and yesterday both give 0.
 */
const daysUntil = (day: DateKey) => Math.max(0, dayDiff(today(), day))

function memberCard(d: Disciple) {
  return { id: d.id, name: d.name, jj: getJingJie(d.acLev), dead: flag(d.ti === TI.dead) }
}

/** Null for a disciple at home. One who dies on the way keeps its card until the batch is due. */
export function trialCard(save: Save, d: Disciple) {
  const trip = d.trial
  const realm = trialCfg(trip?.dao)
  if (!trip || !realm) return null
  // Kept unrounded for the pass chance; only the displayed `r` is cut to two decimals.
  const ratio = powerRatio(save, d, realm)
  return {
    ...memberCard(d),
    acLev: d.acLev,
    gen: d.gen,
    genName: genName(d.gen),
    sp: d.sp,
    spName: spName(d.sp) || '未觉醒',
    dao: realm.id,
    daoName: realm.n,
    day: trip.day,
    end: trip.end,
    remain: daysUntil(trip.end),
    r: roundTo(ratio, 2),
    p: trialPassP(ratio),
    checkN: Math.floor(trip.cnt.n), // of its last day of encounters, which may be past
    checkMax: trialChecksPerDay(save),
    checkLeft: trialCheckLeft(save, d),
    got: { ...trip.got },
  }
}

/**
 * No row means idle, with an empty `due` and no cards. A due batch without a reward still counts
 * as running, with `remain` 0.
 */
function realmView(save: Save, s: State, realm: TrialRealm) {
  const row = s.trial.rows[realm.id]
  const members = row ? membersOf(s, row) : []
  const view = {
    ...realm,
    days: trialDaysOf(save, realm),
    unlocked: flag(djjOf(save) >= realm.open),
    due: row?.due ?? '',
    remain: row ? daysUntil(row.due) : 0,
    total: members.length,
  }
  // Settling has set each member's `trial` to null, so `trialCard` would give null for them all
  // here. The reward is the row's own object, not a copy, and `trialClaim` pays from it: don't
  // alter it.
  if (row?.reward)
    return { ...view, st: 'claim' as const, cards: members.map(memberCard), reward: row.reward }
  // `total` counts members before this filter, so it can exceed the number of cards.
  const cards = members.map(d => trialCard(save, d)).filter(card => card !== null)
  return { ...view, st: row ? ('running' as const) : ('idle' as const), cards, reward: null }
}

export function trialInfo(save: Save) {
  const s = state(save)
  return {
    perDao: TRIAL_PER_DAO,
    used: trialUsed(save),
    checks: trialChecksPerDay(save),
    rows: TRIAL_DAO.map(realm => realmView(save, s, realm)),
    tkt: tktBal(save),
    // What the page's rules quote
    maxDjj: TRIAL_MAX_DJJ,
    fanJy: TRIAL_FAN_JY,
    fanStone: TRIAL_FAN_STONE,
    fanDaolin: TRIAL_FAN_DAOLIN,
    xianJy: TRIAL_XIAN_JY,
    xianDy: TRIAL_XIAN_DY,
    xianFrag: TRIAL_XIAN_FRAG,
    gemDjj: TRIAL_GEM_DJJ,
    gemN: TRIAL_GEM_N,
  }
}
