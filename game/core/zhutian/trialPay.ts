// The end of a trial: on its due day a batch comes home and its pay is fixed; it waits until the player claims it.
import { djjOf } from '../config'
import { addStone } from '../daowen'
import { dayDiff, today } from '../day'
import { pickOne, tally } from '../draws'
import { gainJiYuan, purseGate } from '../economy'
import { addDaoYun } from '../jinXing'
import { sum } from '../numbers'
import type { Disciple, ItemCode, Save, TrialReward, TrialRow } from '../save'
import { DENOM } from '../unit'
import { addFrag } from '../xianYu'
import { addGem } from '../xianZhen'
import { gainDaoLin, refreshZhanLi } from '../xiuwei'
import { type Denied, deny } from './answer'
import { djjOfDisc, IMMORTAL_DJJ, realmsAboveImmortal, TI } from './disciple'
import { TRIAL_DAO, type TrialRealm, trialCfg, trialCoef } from './sixRealms'
import { type State, state } from './state'
import { membersOf } from './trial'

// A mortal survivor's pay: fortune for each realm from 蜕凡期 on, one stone for so many of them, years of dao age
export const TRIAL_FAN_JY = 3000
export const TRIAL_FAN_STONE = 3
export const TRIAL_FAN_DAOLIN = 2

// An immortal one's: 仙缘 and dao-yun for each realm from 真仙境 on, treasure fragments
export const TRIAL_XIAN_JY = 30
export const TRIAL_XIAN_DY = 60
export const TRIAL_XIAN_FRAG = 2

/** The two immortal realms add a gem: from this major realm of the player, for so many survivors. */
export const TRIAL_GEM_DJJ = 12
export const TRIAL_GEM_N = 4
const GEMS: readonly ItemCode[] = ['Y0A4', 'Y0B4', 'Y0C4', 'Y0D4', 'Y0E4']

/** 玄品 */
const STONE_QD = 1

type Pay = Partial<Pick<TrialReward, 'jy' | 'stone' | 'daolin' | 'xy' | 'dy' | 'frag'>>

/** By the realm in which it comes home, which need not be the one in which it left. */
function payOf(d: Disciple): Pay {
  if (djjOfDisc(d) >= IMMORTAL_DJJ) {
    const realms = 1 + realmsAboveImmortal(d)
    return { xy: TRIAL_XIAN_JY * realms, dy: TRIAL_XIAN_DY * realms, frag: TRIAL_XIAN_FRAG }
  }
  const realms = 1 + djjOfDisc(d)
  return { jy: TRIAL_FAN_JY * realms, stone: Math.ceil(realms / TRIAL_FAN_STONE), daolin: TRIAL_FAN_DAOLIN }
}

function trialRewardOf(save: Save, row: TrialRow, realm: TrialRealm, members: Disciple[]): TrialReward {
  const pays = members.filter(d => d.ti !== TI.dead).map(payOf)
  const n = pays.length
  const coef = trialCoef(n)
  const earned = (kind: keyof Pay) => Math.round(sum(pays.map(pay => pay[kind] ?? 0)) * coef)
  const withGem = realm.lo >= IMMORTAL_DJJ && djjOf(save) >= TRIAL_GEM_DJJ && n >= TRIAL_GEM_N
  return {
    dao: realm.id,
    n,
    total: row.batch.length,
    coef,
    jy: earned('jy'),
    stone: earned('stone'),
    daolin: earned('daolin'),
    xy: earned('xy'),
    dy: earned('dy'),
    frag: earned('frag'),
    gem: withGem ? pickOne(GEMS) : '',
    wiped: n === 0,
    due: row.due,
  }
}

/** Brings home every batch that is due, and answers whether there was one. */
export function trialSettle(save: Save, s: State = state(save)): boolean {
  let settled = false
  for (const realm of TRIAL_DAO) {
    const row = s.trial.rows[realm.id]
    if (!row || row.reward || dayDiff(row.due, today()) < 0) continue
    const members = membersOf(s, row)
    // The reward first: the repair drops a running row whose disciples no longer travel.
    row.reward = trialRewardOf(save, row, realm, members)
    for (const d of members) d.trial = null
    if (row.reward.wiped) tally(save, 'trialWipe')
    settled = true
  }
  return settled
}

function payOut(save: Save, { jy, xy, stone, daolin, dy, frag, gem }: TrialReward, note: string): void {
  if (jy > 0) gainJiYuan(save, jy, note)
  if (xy > 0) gainJiYuan(save, xy * DENOM, note)
  if (stone > 0) addStone(save, STONE_QD, stone)
  if (daolin > 0) gainDaoLin(save, daolin)
  if (dy > 0) addDaoYun(save, dy, note)
  if (frag > 0) addFrag(save, frag)
  if (gem) {
    addGem(save, gem)
    refreshZhanLi(save)
  }
}

type Claimed =
  { ok: true; reward: TrialReward; name: string } | Denied<'none'> | Denied<'purse', { msg: string }>

/** Pays and frees the realm. A batch of which nobody came home has to be claimed too. */
export function trialClaim(save: Save, dao: number): Claimed {
  const { rows } = state(save).trial
  const reward = rows[dao]?.reward
  const realm = trialCfg(dao)
  if (!reward || !realm) return deny('none')
  const msg = purseGate(save, reward.jy + reward.xy * DENOM)
  if (msg) return deny('purse', { msg })
  payOut(save, reward, `六道试炼 · ${realm.n}`)
  tally(save, 'trialN')
  if (reward.n > 0 && reward.n === reward.total) tally(save, 'trialFull')
  delete rows[dao]
  return { ok: true, reward, name: realm.n }
}
