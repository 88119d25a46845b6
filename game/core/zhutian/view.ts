// What the disciples' screen shows: a card for each disciple, and the figures around them.
import { djjOf, getJingJie, getNeedXiuwei } from '../config'
import { roundTo, wholePercent } from '../numbers'
import { tongGenUp, tongRollsAdd, tongSpUp } from '../pet'
import { flag } from '../repair'
import type { Disciple, Save, Ticket } from '../save'
import { isXian } from '../unit'
import * as xiaoShiJie from '../xiaoShiJie'
import {
  btQOf,
  btUpP,
  lgAttrName,
  lgCapOf,
  lgIdxOf,
  lgKindOf,
  lgLabelOf,
  lgUpP,
  trBest,
  trsOf,
  trTotal,
  yjCapOf,
  yjQOf,
  yjUpP,
  zlOf,
} from './attributes'
import { genName, QD_MAX, raceOf } from './birth'
import { poolN, upP, yinLv } from './candidates'
import { DEATH_TXT } from './death'
import { ceilLockOf, djjOfDisc, effCeil, isActive, isPeak, layerProgress, TI } from './disciple'
import { AWAKEN_COST, MING_COST, mingLeft } from './fate'
import { isSated, isStable, sealOf } from './growth'
import { aidOf, meritCapPct, meritMul, meritPct, meritPts } from './merit'
import { spName, spOf, spTierOf } from './physique'
import { actsToday, autoRaisePlan, costMapShow, costUnit } from './raise'
import { rollsLeft, rollsMaxDay } from './recruit'
import {
  capOf,
  capOfReg,
  type FreePlaces,
  freePlaces,
  immortalCount,
  isOpen,
  renameUsed,
  switchWhy,
  usedQinSlots,
  usedRegSlots,
  usedSlots,
} from './roster'
import { fitsBand, type TrialRealm } from './sixRealms'
import { state } from './state'
import { tktBal, tktStateOf } from './tickets'
import { trialCard, trialInfo } from './trialView'

export type DiscView = ReturnType<typeof decay>
export type Info = ReturnType<typeof info>

/** `hold` waits for the player's next realm, `over` is beyond its stable zone, `in` within it. */
export type DiscState = 'dead' | 'ascend' | 'regAsc' | 'left' | 'trial' | 'peak' | 'hold' | 'over' | 'in'

const OUT_OF_SECT: Partial<Record<number, DiscState>> = {
  [TI.dead]: 'dead',
  [TI.immortal]: 'ascend',
  [TI.sentAway]: 'left',
  [TI.departed]: 'regAsc',
}

function stateInSect(save: Save, d: Disciple): DiscState {
  if (d.trial) return 'trial'
  if (isPeak(d)) return 'peak'
  if (djjOfDisc(d) >= effCeil(save, d)) return 'hold'
  return isStable(d) ? 'in' : 'over'
}

export function discState(save: Save, d: Disciple): DiscState {
  return OUT_OF_SECT[d.ti] ?? stateInSect(save, d)
}

/** What all cards share. It is asked once: a roster grows for months, and every question walks it. */
interface Sect {
  free: FreePlaces
  tickets: Record<Ticket, number>
  staff: Set<string>
}

/** Chances are whole percents, and 0 where nothing can rise. */
function attributesView(d: Disciple) {
  return {
    lg: d.lg,
    lgCap: lgCapOf(d),
    lgKind: lgKindOf(d),
    lgIdx: lgIdxOf(d),
    lgAttr: lgAttrName(d),
    lgLabel: lgLabelOf(d),
    lgUp: wholePercent(lgUpP(d)),
    bt: d.bt,
    btQ: btQOf(d),
    btUp: btQOf(d) < QD_MAX ? wholePercent(btUpP(d)) : 0,
    yj: d.yj,
    yjCap: yjCapOf(d),
    yjQ: yjQOf(d),
    yjUp: yjQOf(d) < QD_MAX ? wholePercent(yjUpP(d)) : 0,
    trs: [...trsOf(d)],
    trTotal: trTotal(d),
    trBest: trBest(d),
    fu: flag(d.fu),
  }
}

/** What can be done with the disciple today, and at what price as shown. */
function actionsView(save: Save, d: Disciple, sect: Sect) {
  const plan = autoRaisePlan(save, d)
  const unit = costUnit(save)
  const atHand = isActive(d) && !d.trial
  const inSect = d.ti === TI.inSect
  const regWhy = inSect ? switchWhy(save, d, sect.free) : ''
  return {
    acts: isActive(d) ? { ...actsToday(d) } : {},
    raiseLeft: plan.acts.length,
    cost: costMapShow(save, d),
    costPer: unit.per,
    xianUnit: unit.xian,
    autoCost: plan.total,
    autoActs: plan.acts,
    mingUp: flag(d.gen < QD_MAX && !d.reg && !d.trial),
    mingLeft: d.gen < QD_MAX && atHand ? mingLeft(save, d) : 0,
    mingCost: MING_COST[d.gen] ?? 0,
    awake: flag(d.ti === TI.immortal),
    awakeOk: flag(d.ti === TI.immortal && !spOf(d) && !d.trial),
    awakeCost: AWAKEN_COST,
    reg: flag(inSect && d.reg),
    regCan: flag(inSect && !regWhy),
    regWhy,
    renamed: flag(renameUsed(save, d)),
    rnameCan: flag(atHand && !renameUsed(save, d)),
    tkt: tktStateOf(save, d, sect.tickets),
  }
}

/** One disciple's card. */
function decay(save: Save, d: Disciple, sect: Sect) {
  return {
    id: d.id,
    name: d.name,
    gen: d.gen,
    genName: genName(d.gen),
    race: d.race,
    raceName: raceOf(d).n,
    sp: d.sp,
    spName: spName(d.sp),
    spTier: spTierOf(d.sp),
    ti: d.ti,
    state: discState(save, d),
    day: d.d,
    deathTxt: (d.ti === TI.dead && d.death && DEATH_TXT[d.death]) || '',
    acLev: d.acLev,
    jj: getJingJie(d.acLev),
    xw: getNeedXiuwei(d.acLev), // what the layer needs, not what the disciple has
    xp: layerProgress(d),
    zl: zlOf(save, d),
    seal: sealOf(d),
    sated: flag(isSated(d)),
    peak: flag(isPeak(d)),
    ceilUp: flag(d.ceilUp),
    ceilLock: ceilLockOf(d),
    effCeil: effCeil(save, d),
    post: flag(sect.staff.has(d.id)),
    trial: trialCard(save, d),
    ...attributesView(d),
    ...actionsView(save, d, sect),
  }
}

const staffOf = (save: Save) => new Set(xiaoShiJie.state(save).posts.map(({ id }) => id))

/** Those whom a realm of the trial would take. */
export function trialPicks(
  save: Save,
  roster: readonly Disciple[],
  realm: Pick<TrialRealm, 'lo' | 'hi'>,
): Disciple[] {
  const staff = staffOf(save)
  return roster.filter(d => isActive(d) && !d.trial && !staff.has(d.id) && fitsBand(d, realm))
}

function byLevel(roster: Disciple[]): Disciple[] {
  return roster
    .map((d, at) => ({ d, at }))
    .sort((a, b) => b.d.acLev - a.d.acLev || a.at - b.at) // older web views sort unstably
    .map(({ d }) => d)
}

export function info(save: Save) {
  const s = state(save)
  const sect = { free: freePlaces(save), tickets: tktBal(save), staff: staffOf(save) }
  return {
    open: isOpen(save),
    djj: djjOf(save),
    isXian: isXian(save),
    /** Everybody, the highest first, equals in the order of recruitment. */
    list: byLevel(s.list),
    /** A card is much work and a list shows few at a time, so each is made when it comes into view. */
    cardOf: (d: Disciple) => decay(save, d, sect),
    count: s.list.length,
    slots: usedSlots(save),
    qinSlots: usedQinSlots(save),
    cap: capOf(save),
    regSlots: usedRegSlots(save),
    regCap: capOfReg(save),
    immortal: immortalCount(save),
    rollsLeft: rollsLeft(save),
    rollsMax: rollsMaxDay(save),
    pool: s.pool?.length ? s.pool : null,
    sel: s.sel ?? {},
    orphan: s.orphan,
    poolN: poolN(save),
    upP: upP(save),
    yinLv: yinLv(save),
    tong: { gen: tongGenUp(save), spUp: tongSpUp(save), rolls: tongRollsAdd(save) },
    merit: meritPts(save),
    meritPct: meritPct(save),
    meritMul: meritMul(save),
    meritCap: roundTo(meritCapPct(save), 1),
    aid: aidOf(save),
    trial: trialInfo(save),
  }
}
