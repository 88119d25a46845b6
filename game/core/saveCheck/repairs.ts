// Values that no play can yield. Each repair clears its own area and nothing else, and never makes up a value.
// The records are judged as they are stored, before their features' normalisers could smooth them over.
import {
  DAO_MAX,
  JY_MAX,
  meritPtsCapOfCycle,
  quanbing,
  quanTierMax,
  quanUpCost,
  transcendFruits,
  transcendMeritRate,
  transcendTpTop,
} from '../config'
import { gainJiYuan, getJiYuan } from '../economy'
import { range, sum } from '../numbers'
import { LC_NAMES, MAX_LEVEL, refreshSkills } from '../pet'
import { isRecord, listOf, recordOf, wholeFrom } from '../repair'
import type { Save } from '../save'
import { TRIAL_CAP, TRIAL_DAO, TRIAL_PER_DAO, TRIAL_TKT } from '../zhutian'

/** Tickets may be hoarded up to what this many trips can bring at best. */
const TICKET_TRIPS = 1000

/** Karma by fruit key; there are no other fruits. */
const FRUIT_COST: ReadonlyMap<unknown, number> = new Map(transcendFruits.map(({ k, cost }) => [k, cost]))

const isAbsent = (value: unknown) => value === undefined || value === null

/** A count that is absent is sound as well. */
function isCount(value: unknown, max = Infinity): boolean {
  const count = Number(value ?? 0)
  return Number.isInteger(count) && count >= 0 && count <= max
}

// ---- Karma and dao fruits

const meritKarmaOf = (cycle: number) => Math.round(meritPtsCapOfCycle(cycle) * transcendMeritRate)

/** The karma that so many cycles can earn together. */
export function tpCapOf(cycles: number): number {
  return sum(range(wholeFrom(0, cycles), 1).map(cycle => transcendTpTop + meritKarmaOf(cycle)))
}

/** Every transcendence leaves a past-life card, so a cycle number alone proves nothing. */
function traceCycleOf(record: unknown): number {
  const { cycle, cards } = recordOf(record)
  return Math.min(wholeFrom(1, cycle), listOf(cards).length + 1)
}

export function tpSpentOf(record: unknown): number {
  const { fruits, qTier } = recordOf(record)
  const bought = listOf(fruits).map(key => FRUIT_COST.get(key) ?? 0)
  // An authority's first tier comes with its fruit.
  const raised = quanUpCost.map((costs, i) => sum(costs.slice(0, wholeFrom(1, listOf(qTier)[i]) - 1)))
  return sum(bought) + sum(raised)
}

function karmaFault(tp: unknown, cap: number): string {
  if (!isCount(tp)) return '天地因果数目异常'
  return Number(tp) > cap ? `天地因果超出可达上限（${Number(tp)} > ${cap}）` : ''
}

function fruitsFault(fruits: unknown): string {
  if (isAbsent(fruits)) return ''
  if (!Array.isArray(fruits)) return '已得道果记录格式异常'
  const at = fruits.findIndex((key, i) => !FRUIT_COST.has(key) || fruits.indexOf(key) < i)
  if (at < 0) return ''
  return FRUIT_COST.has(fruits[at]) ? '已得道果记录重复' : '已得道果记录含表外项'
}

function tiersFault(tiers: unknown): string {
  if (isAbsent(tiers)) return ''
  if (!Array.isArray(tiers)) return '权柄档位记录格式异常'
  return quanTierMax.every((max, i) => isCount(tiers[i], max)) ? '' : '权柄档位越界'
}

function faultsOf(record: unknown): string[] {
  if (isAbsent(record)) return []
  if (!isRecord(record)) return ['做减求空记录格式异常']
  const cycles = traceCycleOf(record)
  const cap = tpCapOf(cycles)
  const faults = [
    karmaFault(record.tp, cap),
    fruitsFault(record.fruits),
    tiersFault(record.qTier),
    isCount(record.bonus, meritKarmaOf(cycles)) ? '' : '教化功德入账异常',
  ].filter(fault => fault !== '')
  if (faults.length > 0) return faults
  return wholeFrom(0, record.tp) + tpSpentOf(record) > cap ? ['因果与道果合计超出可达上限'] : []
}

/** Changes nothing. `why` serves diagnosis; the player never reads it. */
export function transcendBad(save?: Save | null): { bad: boolean; why: string[] } {
  const why = faultsOf(save?.transcend)
  return { bad: why.length > 0, why }
}

export function clampTranscend(save: Save): { any: boolean; tp: boolean; fruits: boolean; why: string[] } {
  const { bad, why } = transcendBad(save)
  if (bad) {
    const cleared = { tp: 0, fruits: [], quan: [], bonus: 0 }
    const transcend = isRecord(save.transcend)
      ? Object.assign(save.transcend, cleared, { qTier: quanbing.map(() => 0) })
      : { ...cleared, cycle: 1, cards: [], qTier: [], bodyId: -1, tipCycle: 0, round: null }
    Object.assign(save, { transcend })
  }
  return { any: bad, tp: bad, fruits: bad, why }
}

// ---- The six-realm trial

/** A record that is absent is sound as well. */
function isSound(value: unknown, holds: (record: Record<string, unknown>) => boolean): boolean {
  return isAbsent(value) || (isRecord(value) && holds(value))
}

function isTrip(row: unknown): boolean {
  const { batch, due, reward } = recordOf(row)
  return (
    Array.isArray(batch) &&
    batch.length <= TRIAL_PER_DAO &&
    typeof due === 'string' &&
    /^\d{8}$/.test(due) &&
    isSound(reward, ({ n }) => typeof n === 'number')
  )
}

/** Travellers whose trip is gone come home at the next look at the roster. */
export function clampTrial(save: Save): { any: boolean; trial: boolean; tkt: boolean } {
  const school = recordOf(save.zhuTian)
  const most = TRIAL_CAP.tkt * TRIAL_PER_DAO * TRIAL_DAO.length * TICKET_TRIPS
  const trial = !isSound(school.trial, ({ rows }) =>
    isSound(rows, trips => Object.values(trips).every(isTrip)),
  )
  const tkt = !isSound(school.tkt, pool => TRIAL_TKT.every(key => isCount(pool[key], most)))
  if (trial) school.trial = { rows: {} }
  if (tkt) school.tkt = {}
  return { any: trial || tkt, trial, tkt }
}

// ---- Fortune, dao age and beasts

export function clampWealth(save: Save): { any: boolean; jy: boolean; dao: boolean } {
  const balance = getJiYuan(save)
  const jy = balance > JY_MAX
  if (jy) gainJiYuan(save, -balance, '天道抹除')
  const age = save.usedTime?.daoLin
  const dao = typeof age === 'number' && age > DAO_MAX
  if (dao) save.usedTime.daoLin = 0
  return { any: jy || dao, jy, dao }
}

export function clampPet(save: Save): { any: boolean; pet: boolean; count: number } {
  const levels = listOf(save.lingChong?.levels)
  const over = range(LC_NAMES.length).filter(type => Number(levels[type]) > MAX_LEVEL)
  for (const type of over) levels[type] = 1
  const pet = over.length > 0
  if (pet) refreshSkills(save)
  return { any: pet, pet, count: over.length }
}
