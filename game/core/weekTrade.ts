/**
 * The week of a trade, whatever its goods and currency. Monday sells them at a fixed price, up to an allowance; each
 * other day buys them back at one price of its own, drawn once. What is still held in the next week is void.
 */
import { dayAdd, today, weekdayOf, weekKeyOf } from './day'
import { rollInt } from './draws'
import { range } from './numbers'
import { tongLqMul } from './pet'
import { listOf, recordOf, strictAmount, textOf, wholeFrom } from './repair'
import { done, type Result, refuse } from './result'
import type { DateKey, DayPrice, Save, WeekTrade } from './save'

const WEEK_NAMES = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']
const MONDAY = 1
/** Prices that a record keeps at most. */
const WEEK_MAX = 7

/** What a trade offers this player at this moment. */
interface Terms {
  buyMax: number // pieces a week
  buyPrice: number
  min: number // of a day's price, before the power of 青龙
  max: number
}

export interface Trade {
  record: WeekTrade
  terms: Terms
  /** False, changing nothing, when the player can't pay. */
  spend(cost: number): boolean
  /** For a currency with a cap: why so much cannot be credited, '' = it can. */
  saleGate?(amount: number): string
  gain(amount: number): void
  says: {
    unit: string
    howManyToBuy: string
    cannotPay(cost: number): string
    bought(n: number, cost: number): string
    notSellDay: string
    nothingHeld: string
    howManyToSell: string
    sold(n: number, price: number, gain: number): string
  }
}

export interface Settlement {
  cleared: number // pieces that are void since the last settlement
  price: number // of the day, 0 = none
}

export interface TradeInfo extends Terms, Settlement {
  day: DateKey
  week: DateKey
  weekday: number // 0 = Sunday
  weekdayName: string
  isBuyDay: boolean
  isSellDay: boolean
  count: number
  bought: number
  buyLeft: number // below 0 when an ascension has lowered the allowance
  prices: DayPrice[]
}

export type Bought = Result & { n: number; cost: number }
export type Sold = Result & { n: number; price: number; gain: number }

function isDayPrice(value: unknown): value is DayPrice {
  const { d, p } = recordOf(value)
  return typeof d === 'string' && strictAmount(p) > 0
}

/** A trade's record, mended in place; `countOf` mends its two counts. */
export function tradeRecordOf(value: unknown, countOf: (value: unknown) => number): WeekTrade {
  const stored = recordOf(value)
  if ('voided' in stored && !(countOf(stored.voided) > 0)) delete stored.voided
  return Object.assign(stored, {
    week: textOf(stored.week),
    count: countOf(stored.count),
    bought: countOf(stored.bought),
    days: listOf(stored.days).filter(isDayPrice),
  })
}

/** Never before the record's Monday or its latest price: a clock turned back reopens no week and no price. */
function effDay({ week, days }: WeekTrade, day: DateKey = today()): DateKey {
  const latest = days[days.length - 1]?.d ?? ''
  return [week, latest].reduce((later, other) => (other > later ? other : later), day)
}

/** Moves the record on to the present week. What was still held is void, which a gift may bring about unseen. */
function beginWeek(record: WeekTrade): void {
  const week = weekKeyOf(effDay(record))
  if (!week || week === record.week) return
  if (record.count > 0) record.voided = (record.voided ?? 0) + record.count
  Object.assign(record, { week, count: 0, bought: 0, days: [] })
}

const priceOn = (record: WeekTrade, day: DateKey) => record.days.find(({ d }) => d === day)?.p ?? 0

/** The days from Tuesday up to this one. */
function sellDaysUpTo(day: DateKey): DateKey[] {
  const weekday = weekdayOf(day)
  return weekday < 0 ? [] : range((weekday + 6) % 7, 1).map(n => dayAdd(weekKeyOf(day), n))
}

/** Begins the week, tells what is void, and draws the prices that are lacking, the earliest first. */
export function settleWeek(save: Save, { record, terms }: Trade): Settlement {
  beginWeek(record)
  const cleared = record.voided ?? 0
  delete record.voided
  const day = effDay(record)
  const drawn = sellDaysUpTo(day)
    .filter(d => !priceOn(record, d))
    .map(d => ({ d, p: Math.round(rollInt(terms.min, terms.max) * tongLqMul(save)) }))
  record.days = [...record.days, ...drawn].slice(-WEEK_MAX)
  return { cleared, price: priceOn(record, day) }
}

/** Settles first. */
export function tradeInfo(save: Save, trade: Trade): TradeInfo {
  const settlement = settleWeek(save, trade)
  const { record, terms } = trade
  const day = effDay(record)
  const weekday = weekdayOf(day)
  return {
    ...settlement,
    ...terms,
    day,
    week: record.week,
    weekday,
    weekdayName: WEEK_NAMES[weekday] ?? '',
    isBuyDay: weekday === MONDAY,
    isSellDay: weekday >= 0 && weekday !== MONDAY,
    count: record.count,
    bought: record.bought,
    buyLeft: terms.buyMax - record.bought,
    prices: record.days.map(({ d, p }) => ({ d, p })),
  }
}

export function refuseBuy(msg: string, cost = 0): Bought {
  return { ...refuse(msg), n: 0, cost }
}

/** Cut to the allowance, but never to what the player can pay. The settlement stays, also after a refusal. */
export function buyPieces(save: Save, trade: Trade, wanted: number): Bought {
  const { isBuyDay, buyLeft, buyMax, buyPrice } = tradeInfo(save, trade)
  const { record, says } = trade
  if (!isBuyDay) return refuseBuy('每周一才是买入日，今日不可买入...')
  if (buyLeft <= 0) return refuseBuy(`本周买入额度已用尽（上限 ${buyMax} ${says.unit}）...`)
  if (!(wanted >= 1)) return refuseBuy(says.howManyToBuy)
  const n = Math.min(Math.floor(wanted), buyLeft)
  const cost = n * buyPrice
  if (!trade.spend(cost)) return refuseBuy(says.cannotPay(cost), cost)
  record.bought += n
  record.count += n
  return done(says.bought(n, cost), { n, cost })
}

/** Cut to what is held. The settlement stays, also after a refusal. */
export function sellPieces(save: Save, trade: Trade, wanted: number): Sold {
  const { isSellDay, count, price } = tradeInfo(save, trade)
  const { record, says } = trade
  const refuseSale = (msg: string): Sold => ({ ...refuse(msg), n: 0, price, gain: 0 })
  if (!isSellDay) return refuseSale(says.notSellDay)
  if (count <= 0) return refuseSale(says.nothingHeld)
  if (!(wanted >= 1)) return refuseSale(says.howManyToSell)
  const n = Math.min(Math.floor(wanted), count)
  const gain = n * price
  const full = trade.saleGate?.(gain)
  if (full) return refuseSale(full)
  record.count -= n
  trade.gain(gain)
  return done(says.sold(n, price, gain), { n, price, gain })
}

/**
 * A gift, outside the allowance; answers with the holding. It belongs to the present week, or the next visit would
 * void it with last week's rest. Draws no price.
 */
export function grantPieces(record: WeekTrade, n: number): number {
  const given = wholeFrom(0, n)
  if (given > 0) beginWeek(record)
  record.count += given
  return record.count
}
