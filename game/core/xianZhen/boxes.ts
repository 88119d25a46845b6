// The two boxes of gems. 天机宝匣 takes fortune and draws the series; 天机道匣 takes dao-yun, lets the player choose the
// series and gives one quality more. Each opening draws from a stream of its own, so a restart gives no second try.
import { bump } from '../achieve'
import { countToday, leftToday } from '../allowance'
import {
  daoBoxOpenDjj,
  djjOf,
  QD_SHEN,
  QD_XIAN,
  xianYuOpenDjj,
  xianZhenDayQuota,
  xianZhenQdWeight,
  xianZhenSeries,
} from '../config'
import { effDay, isWeekend } from '../day'
import { salted } from '../draws'
import { spendJiYuan } from '../economy'
import { spendDaoYun } from '../jinXing'
import { range } from '../numbers'
import { next, rollWeighted } from '../random'
import { strictAmount } from '../repair'
import { done, type Refusal, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { qdUp } from '../xianZhi'
import { type Gem, gemAt, isSeries, nameOf, SERIES, type Series } from './gems'
import { boxPrice, daoBoxPrice } from './prices'
import { addGem, state } from './record'

/** A ten-pull gives, costs and counts so many gems. */
export const BOX_TEN = 10

const SERIES_WEIGHT = [1, 1, 1, 1, 1]

/** Where a weekend, the mansion and the ten-pull stop raising a gem. */
const QD_MAX = QD_XIAN

/** Each box has a day's count and a salt of its own. */
const SECRET_BOX = { name: '天机宝匣', day: 'box', salt: 'boxSalt', steps: 0 } as const
const DAO_BOX = { name: '天机道匣', day: 'daoBox', salt: 'daoBoxSalt', steps: 1 } as const
type Box = typeof SECRET_BOX | typeof DAO_BOX

/** `price` is all that was paid, in the box's currency. */
export type Opened = Result<{ code: ItemCode; price: number }>
/** `boosted` is the index of the gem that was raised, -1 = none. */
type OpenedTen = Result<{ codes: ItemCode[]; boosted: number; price: number }>

/** Gems in the store, and what they have cost. */
interface Haul {
  ok: true
  gems: Gem[]
  boosted: number
  price: number
}

const byRealm = <T>(save: Save, table: T[]) => table[djjOf(save) - xianYuOpenDjj] ?? table[0]

/** Gems a day from each box. */
function quotaOf(save: Save): number {
  return byRealm(save, xianZhenDayQuota)
}

export const boxMax = quotaOf
export const daoBoxMax = quotaOf

const leftIn = (save: Save, box: Box) => leftToday(state(save)[box.day], quotaOf(save))

export const boxLeft = (save: Save) => leftIn(save, SECRET_BOX)
export const daoBoxLeft = (save: Save) => leftIn(save, DAO_BOX)

export function daoBoxOpen(save: Save): boolean {
  return djjOf(save) >= daoBoxOpenDjj
}

/** For both boxes, by the day of 天机宝匣. */
function weekendOf(save: Save): boolean {
  return isWeekend(effDay(state(save).box.date))
}

const upQd = (qd: number) => (qd < QD_MAX ? qd + 1 : qd)

/** The realm's roll, the box's own step, the weekend, the mansion, Providence last. */
function rollQd(save: Save, box: Box, weekend: boolean, upRate: number): number {
  let qd = rollWeighted(byRealm(save, xianZhenQdWeight)) + box.steps
  if (weekend) qd = upQd(qd)
  if (strictAmount(upRate) > 0 && next() < upRate) qd = upQd(qd)
  return qdUp(save, qd, QD_SHEN, 'Y')
}

/** Raises the first of the best gems that can still rise, and answers with its index. */
function boostBest(gems: Gem[]): number {
  const best = Math.max(...gems.map(({ qd }) => (qd < QD_MAX ? qd : -1)))
  const at = gems.findIndex(({ qd }) => qd === best)
  if (at >= 0) gems[at] = gemAt(gems[at].series, best + 1)
  return at
}

/** Opens a box that has been paid for. */
function unpack(save: Save, box: Box, count: number, upRate: number, seriesOf: () => Series) {
  const record = state(save)
  const weekend = weekendOf(save)
  const gems = salted(save, record[box.salt]++, () =>
    range(count).map(() => gemAt(seriesOf(), rollQd(save, box, weekend, upRate))),
  )
  const boosted = count === BOX_TEN ? boostBest(gems) : -1
  for (const gem of gems) addGem(save, gem.code)
  countToday(record[box.day], count)
  return { gems, boosted }
}

export function overQuotaText(boxName: string, quota: number, count: number): string {
  if (count === BOX_TEN) return `${boxName}今日额度不足十连（每日 ${quota} 抽，需剩余 ${BOX_TEN} 抽）...`
  return `${boxName}今日额度已尽（每日 ${quota} 抽），请明日再试...`
}

const overQuota = (save: Save, box: Box, count: number) =>
  refuse(overQuotaText(box.name, quotaOf(save), count))

/** Of all that the workshop sells, only this box counts for the achievements. */
function buySecret(save: Save, count: number, discount: number, upRate: number): Haul | Refusal {
  if (boxLeft(save) < count) return overQuota(save, SECRET_BOX, count)
  const price = boxPrice(save, discount) * count
  const note = count === BOX_TEN ? '万宝仙坊·天机宝匣·十连' : '万宝仙坊·天机宝匣'
  if (!spendJiYuan(save, price, note)) return refuse('机缘不足，无法开启天机宝匣！')
  const unpacked = unpack(save, SECRET_BOX, count, upRate, () => SERIES[rollWeighted(SERIES_WEIGHT)])
  bump(save, 'buy', price)
  return { ok: true, price, ...unpacked }
}

function buyDao(save: Save, count: number, series: string, upRate: number): Haul | Refusal {
  if (!daoBoxOpen(save)) return refuse('天机道匣金仙境起方可开启...')
  if (!isSeries(series)) return refuse('请先选择先天灵宝的系列...')
  if (daoBoxLeft(save) < count) return overQuota(save, DAO_BOX, count)
  const price = daoBoxPrice(save) * count
  if (!spendDaoYun(save, price, DAO_BOX.name)) {
    return refuse(count === BOX_TEN ? '道韵不足，无法十连开启天机道匣！' : '道韵不足，无法开启天机道匣！')
  }
  return { ok: true, price, ...unpack(save, DAO_BOX, count, upRate, () => series) }
}

function tellOne(box: Box, { gems: [gem], price }: Haul): Opened {
  return done(`开启${box.name}，获得『${nameOf(gem)}』`, { code: gem.code, price })
}

function tellTen({ gems, boosted, price }: Haul, head: string, withoutBoost: string): OpenedTen {
  const tail = boosted < 0 ? withoutBoost : `，最优一枚升至『${nameOf(gems[boosted])}』`
  return done(head + tail, { codes: gems.map(gem => gem.code), boosted, price })
}

/** `discount` and `upRate` are those of the mansion's market bonus. */
export function openBox(save: Save, discount = 0, upRate = 0): Opened {
  const haul = buySecret(save, 1, discount, upRate)
  return haul.ok ? tellOne(SECRET_BOX, haul) : haul
}

export function openBoxTen(save: Save, discount = 0, upRate = 0): OpenedTen {
  const haul = buySecret(save, BOX_TEN, discount, upRate)
  return haul.ok ? tellTen(haul, '十连开启天机宝匣', '（皆为仙品，无加成）') : haul
}

export function openDaoBox(save: Save, series: string, upRate = 0): Opened {
  const haul = buyDao(save, 1, series, upRate)
  return haul.ok ? tellOne(DAO_BOX, haul) : haul
}

export function openDaoBoxTen(save: Save, series: string, upRate = 0): OpenedTen {
  const haul = buyDao(save, BOX_TEN, series, upRate)
  if (!haul.ok) return haul
  const head = `十连开启天机道匣，获得 ${BOX_TEN} 枚『${xianZhenSeries[haul.gems[0].si]}』先天灵宝`
  return tellTen(haul, head, '（最优已至极境，无加成）')
}
