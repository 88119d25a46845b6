// How stars are taken in: sensed by chance, bought one by one, or bought zone by zone.
import { leftToday } from '../allowance'
import {
  drawMissing,
  dropByChance,
  type Found,
  missing,
  nextGate,
  type Piece,
  type Quote,
} from '../collection'
import {
  djjOf,
  type OutBonus,
  zhouTianDayCap,
  zhouTianInsBase,
  zhouTianInsStep,
  zhouTianNeed,
  zhouTianOpenDjj,
  zhouTianRate,
  zhouTianTierName,
} from '../config'
import { daoYunOf, spendDaoYun } from '../jinXing'
import { ascending } from '../numbers'
import { done, type Result, refuse } from '../result'
import type { Save } from '../save'
import { bonusOf, count, owned, state, tierOf } from './pool'
import { GANG, MANSION_OFF, MANSIONS, NAMES, PER, TOTAL, XIAO, zoneOf } from './sky'

/** The stars below a cap; all of them where it is none. */
const boundOf = (cap: number) => (cap > 0 && cap <= TOTAL ? cap : TOTAL)

const lacking = (save: Save, stars: number, from = 0) => missing(state(save).owned, stars, from)

function lackingInMansion(save: Save, s: number): number[] {
  return MANSIONS[s] ? lacking(save, MANSIONS[s].du, MANSION_OFF[s]) : []
}

/** Stars owned of a mansion, those of the lesser circuit included. */
export function mansionCount(save: Save, s: number): number {
  return (MANSIONS[s]?.du ?? 0) - lackingInMansion(save, s).length
}

/** -1 when the mansion is complete. */
export function nextInMansion(save: Save, s: number): number {
  return lackingInMansion(save, s)[0] ?? -1
}

function take(save: Save, stars: number[]): void {
  const record = state(save)
  record.owned = [...record.owned, ...stars].sort(ascending)
}

/** Any star below `cap` that the player lacks. */
export function grant(save: Save, cap = TOTAL): Found {
  const found = drawMissing(state(save).owned, NAMES.slice(0, boundOf(cap)))
  if (found.ok) take(save, [found.idx])
  return found
}

/** 感星: from 金仙境 on a daily action may bring a star. */
export function gan(save: Save, act: keyof typeof zhouTianRate): Found {
  if (djjOf(save) < zhouTianOpenDjj || count(save) === TOTAL) return { ok: false }
  return dropByChance(state(save).day, zhouTianDayCap, zhouTianRate[act], () => grant(save))
}

/** Rises from the first star of a zone to its last, by the same nine steps whatever the zone's size. */
export function starCost(k: number, zoneSize: number): number {
  return zhouTianInsBase + zhouTianInsStep * Math.ceil(((k - 1) * PER) / zoneSize)
}

export function inscribeCost(_save: Save, i: number): number {
  const zone = zoneOf(i)
  return zone ? starCost(zone.k, zone.N) : 0
}

const noSuchStar = () => refuse('无此星辰...', 'invalid')

export function canInscribe(save: Save, i: number): Quote {
  const zone = zoneOf(i)
  if (!zone) return noSuchStar()
  if (owned(save, i)) return refuse('这颗星辰已经入体了...', 'owned')
  if (lacking(save, zone.k - 1, zone.start).length > 0) {
    return refuse(`需先引该区在前的星辰入体（${NAMES[zone.start]} 起）...`, 'order')
  }
  const cost = inscribeCost(save, i)
  if (daoYunOf(save) < cost) return refuse(`道韵不足（需 ${cost}），先积攒道韵再来引星...`, 'daoyun')
  return { ok: true, cost }
}

function buy(save: Save, stars: number[]): void {
  for (const i of stars) spendDaoYun(save, inscribeCost(save, i), '周天星炼 · 引星')
  take(save, stars)
}

/** 引星: buys a chosen star. */
export function inscribe(save: Save, i: number): Result<Piece & { cost: number }> {
  const quote = canInscribe(save, i)
  if (!quote.ok) return quote
  buy(save, [i])
  return done(`引【${NAMES[i]}】入体，消耗 ${quote.cost} 道韵`, { idx: i, name: NAMES[i], cost: quote.cost })
}

export interface ZonePlan {
  list: number[] // the stars that the balance pays for, in order
  cost: number
  total: number // stars that the zone still lacks
  zone: number
  label: string
  msg?: string // why the list is empty
  reason?: string
}

/** What buying the zone of star `i` would take in now: its lacking stars in order, as far as the balance goes. */
export function zonePlan(save: Save, i: number): ZonePlan {
  const zone = zoneOf(i)
  if (!zone) return { list: [], cost: 0, total: 0, zone: -1, label: '', ...noSuchStar() }
  const rest = lacking(save, zone.N, zone.start)
  const plan: ZonePlan = { list: [], cost: 0, total: rest.length, zone: zone.zone, label: zone.label }
  for (const star of rest) {
    const cost = plan.cost + inscribeCost(save, star)
    if (cost > daoYunOf(save)) break
    plan.list.push(star)
    plan.cost = cost
  }
  if (plan.list.length > 0) return plan
  if (rest.length === 0) return { ...plan, reason: 'owned', msg: '这一片星辰已经尽数入体了...' }
  const price = inscribeCost(save, rest[0])
  return { ...plan, reason: 'daoyun', msg: `道韵不足（单颗需 ${price}），先积攒道韵再来引星...` }
}

/** 引入整区: carries the plan out, with a line in the ledger for each star. */
export function inscribeZone(save: Save, i: number): Result<ZonePlan & { n: number }> {
  const plan = zonePlan(save, i)
  if (plan.msg) return refuse(plan.msg, plan.reason)
  buy(save, plan.list)
  const n = plan.list.length
  return done(`引${plan.label} ${n} 颗星辰入体，共消耗 ${plan.cost} 道韵`, { ...plan, n })
}

/** The first star below `cap` that can be bought, else the first that is lacking, else -1. */
export function nextInscribable(save: Save, cap = TOTAL): number {
  const stars = lacking(save, boundOf(cap))
  const affordable = stars.filter(i => inscribeCost(save, i) <= daoYunOf(save))
  return affordable.find(i => canInscribe(save, i).ok) ?? stars[0] ?? -1
}

export interface StarsInfo {
  open: boolean
  djj: number
  count: number
  total: number
  gang: number
  xiao: number
  gangCount: number
  xiaoCount: number
  tier: number
  tierName: string // '' before the first milestone
  milestone: OutBonus
  daoYun: number
  dayLeft: number // stars that can still come by chance today
  need: Partial<Record<number, number>> | null // the gates of this realm, by layer
  nextNeed: number // the next of them, 0 = none
}

export function info(save: Save): StarsInfo {
  const { owned: stars, day } = state(save)
  const djj = djjOf(save)
  const tier = tierOf(stars.length)
  return {
    open: djj >= zhouTianOpenDjj,
    djj,
    count: stars.length,
    total: TOTAL,
    gang: GANG,
    xiao: XIAO,
    gangCount: stars.filter(i => i < GANG).length,
    xiaoCount: stars.filter(i => i < XIAO).length,
    tier,
    tierName: zhouTianTierName[tier],
    milestone: bonusOf(save),
    daoYun: daoYunOf(save),
    dayLeft: leftToday(day, zhouTianDayCap),
    need: zhouTianNeed[djj] ?? null,
    nextNeed: nextGate(zhouTianNeed[djj], stars.length),
  }
}
