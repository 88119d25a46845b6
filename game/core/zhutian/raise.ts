// 培养: paying for raises, each once a day for each disciple: singly, all of one disciple, or the whole roster.
import { isToday } from '../allowance'
import { effDay } from '../day'
import { salted, saltNext, saltOf } from '../draws'
import { getJiYuan, spendJiYuan } from '../economy'
import { sum } from '../numbers'
import { recordOf, textOf } from '../repair'
import type { Disciple, RaiseAct, Save } from '../save'
import { DENOM, isXian } from '../unit'
import { type Denied, deny } from './answer'
import { djjOfDisc, isActive, isPeak, realmsAboveImmortal } from './disciple'
import { ACTS, byAct, COST_JY, type Effect, PEAK_ACTS, RAISE_ACTIONS, RAISE_NAME } from './raiseActs'
import { regRaiseOn } from './roster'
import { findDisc, list } from './state'

/** Prices are shown in the unit of the player's world, of which one is `per` fortune. */
export function costUnit(save: Save): { xian: 0 | 1; per: number } {
  return isXian(save) ? { xian: 1, per: DENOM } : { xian: 0, per: 1 }
}

const shown = (save: Save, fortune: number) => Math.round(fortune / costUnit(save).per)

/** The immortal world's price, in 仙缘. */
function raiseCost(d: Disciple, act: RaiseAct): number {
  return (ACTS[act]?.cost ?? 0) * (1 + realmsAboveImmortal(d))
}

/** In fortune. */
export function payCost(save: Save, d: Disciple, act: RaiseAct): number {
  return isXian(save) ? raiseCost(d, act) * DENOM : (COST_JY[act] ?? 0) * Math.max(1, djjOfDisc(d))
}

export function showCost(save: Save, d: Disciple, act: RaiseAct): number {
  return shown(save, payCost(save, d, act))
}

export function costMapShow(save: Save, d: Disciple): Record<RaiseAct, number> {
  return byAct(act => showCost(save, d, act))
}

type DayActs = NonNullable<Disciple['raiseDay']>['acts']

/** The raises and prayers of the day. Writes nothing. */
export function actsToday({ raiseDay }: Disciple): DayActs {
  return isToday(raiseDay?.date) ? recordOf(raiseDay?.acts) : {}
}

export function countAct(d: Disciple, act: keyof DayActs): void {
  const acts = actsToday(d)
  d.raiseDay = { date: effDay(textOf(d.raiseDay?.date)), acts: { ...acts, [act]: (acts[act] ?? 0) + 1 } }
}

function availActs(d: Disciple): readonly RaiseAct[] {
  return isPeak(d) ? PEAK_ACTS : RAISE_ACTIONS
}

type DiscBar = 'disc' | 'trial' | 'reg'
type RaiseBar = DiscBar | 'act' | 'peak' | 'day' | 'cap'

/** Why a disciple cannot be raised at all, '' = it can. */
function barOf(save: Save, d: Disciple): DiscBar | '' {
  if (!isActive(d)) return 'disc'
  if (d.trial) return 'trial'
  return d.reg && !regRaiseOn(save) ? 'reg' : ''
}

/** What speaks against a raise, the price aside; '' = nothing. */
function raiseWhy(save: Save, d: Disciple, act: RaiseAct): RaiseBar | '' {
  const barred = barOf(save, d)
  if (barred) return barred
  if (!RAISE_ACTIONS.includes(act)) return 'act'
  if (!availActs(d).includes(act)) return 'peak'
  if (actsToday(d)[act]) return 'day'
  return ACTS[act].capReached(d) ? 'cap' : ''
}

/** `cost` is the price as shown, and `costPer` the fortune in one unit of it. */
type Raised = ({ ok: true; cost: number; costPer: number } & Effect) | Denied<RaiseBar | 'jiyuan'>

function raiseDisciple(save: Save, d: Disciple, act: RaiseAct): Raised {
  const why = raiseWhy(save, d, act)
  if (why) return deny(why)
  const price = payCost(save, d, act)
  if (!spendJiYuan(save, price, `传道·${RAISE_NAME[act]}`)) return deny('jiyuan')
  const effect = salted(save, saltOf(save, 'ztRaise'), () => ACTS[act].apply(d, save))
  saltNext(save, 'ztRaise')
  countAct(d, act)
  return { ok: true, cost: shown(save, price), costPer: costUnit(save).per, ...effect }
}

export function raise(save: Save, id: string, act: RaiseAct): Raised {
  const d = findDisc(save, id)
  return d ? raiseDisciple(save, d, act) : deny('disc')
}

interface RaisePlan {
  acts: RaiseAct[]
  /** The price as shown, and in fortune. */
  total: number
  totalJy: number
}

/** All that can still be raised in a disciple today. Every refresh asks this of the whole roster. */
export function autoRaisePlan(save: Save, d?: Disciple | null): RaisePlan {
  if (!d || barOf(save, d)) return { acts: [], total: 0, totalJy: 0 }
  const done = actsToday(d)
  const acts = availActs(d).filter(act => !done[act] && !ACTS[act].capReached(d))
  const totalJy = sum(acts.map(act => payCost(save, d, act)))
  return { acts, total: shown(save, totalJy), totalJy }
}

interface Tally {
  done: number
  list: ({ act: RaiseAct; name: string } & Effect)[]
  /** As shown. */
  spent: number
}

type AutoRaised = Tally & ({ ok: true } | Denied<'disc' | 'none'> | Denied<'jiyuan', { need: number }>)

const nothingRaised = (): Tally => ({ done: 0, list: [], spent: 0 })

function raiseWhole(save: Save, d: Disciple, { acts, total, totalJy }: RaisePlan): AutoRaised {
  const tally = nothingRaised()
  if (acts.length === 0) return deny('none', tally)
  if (getJiYuan(save) < totalJy) return deny('jiyuan', { ...tally, need: total })
  for (const act of acts) {
    const raised = raiseDisciple(save, d, act)
    if (!raised.ok) break
    tally.done++
    tally.list.push({ act, name: RAISE_NAME[act], effect: raised.effect, roll: raised.roll })
    tally.spent += raised.cost
  }
  return { ok: true, ...tally }
}

/** 一键培养: the whole plan of one disciple or, when it cannot be paid, nothing. */
export function autoRaise(save: Save, id: string): AutoRaised {
  const d = findDisc(save, id)
  return d ? raiseWhole(save, d, autoRaisePlan(save, d)) : deny('disc', nothingRaised())
}

/** In the order of recruitment. */
function dueToday(save: Save): { d: Disciple; plan: RaisePlan }[] {
  return list(save)
    .map(d => ({ d, plan: autoRaisePlan(save, d) }))
    .filter(({ plan }) => plan.acts.length > 0)
}

export interface BatchPlan {
  ids: string[]
  names: string[]
  n: number
  /** The price as shown, and in fortune. */
  total: number
  totalJy: number
}

export function autoRaiseAllPlan(save: Save): BatchPlan {
  const due = dueToday(save)
  const totalJy = sum(due.map(({ plan }) => plan.totalJy))
  const [ids, names] = [due.map(({ d }) => d.id), due.map(({ d }) => d.name)]
  return { ids, names, n: due.length, total: shown(save, totalJy), totalJy }
}

interface BatchRaised {
  ok: boolean
  /** Disciples raised, of `total` who were due. */
  count: number
  total: number
  acts: number
  /** As shown. */
  spent: number
  /** The name of the first who could not be paid for, '' when all were. */
  stopped: string
}

/** 批量培养: one disciple after the other until the fortune runs out; a cheaper one further on is not tried. */
export function autoRaiseAll(save: Save): BatchRaised {
  const due = dueToday(save)
  const run = { count: 0, acts: 0, spent: 0, total: due.length, stopped: '' }
  for (const { d, plan } of due) {
    const raised = raiseWhole(save, d, plan)
    if (!raised.ok) {
      run.stopped = d.name
      break
    }
    run.count++
    run.acts += raised.done
    run.spent += raised.spent
  }
  return { ok: run.count > 0, ...run }
}
