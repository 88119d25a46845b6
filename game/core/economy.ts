/**
 * 机缘 (fortune), the main currency, and 悟道, the daily insight that pays it. The balance is derived: it only ever
 * moves through spendJiYuan and gainJiYuan, and each booking leaves a line in the ledger.
 */
import { buildLv, wuDaoMul } from '../pkgWorld/core/farm'
import { bump } from './achieve'
import { afterAction } from './afterAction'
import { isToday } from './allowance'
import { type DailyAct, daoYunGain, djjOf, JY_MAX, lingGenOverBonus } from './config'
import { effDay } from './day'
import { rollInt } from './draws'
import { creditDaoYun } from './jinXing'
import { book, type Ledger, readLedger } from './ledger'
import { roundTo } from './numbers'
import { next } from './random'
import { amountOf } from './repair'
import { done, type Result, refuse } from './result'
import type { Save } from './save'
import { applyMul } from './tianShenQi'
import { num } from './unit'

export { effDay, today } from './day'

/** Insights a day. */
export const WUDAO_DAILY = 1

/** An insight at 蜕凡期 pays one to three times this; every major realm doubles it. */
const WUDAO_BASE = 10

const VERSES = [
  '哀吾生之须臾，羡长江之无穷',
  '识盈虚之有数，觉宇宙之无穷',
  '挟飞仙以遨游，抱明月而长终',
  '飘飘乎如遗世独立，羽化而登仙',
]

/** What the dao-yun ledger calls each daily action. */
const DY_SRC: Record<DailyAct, string> = {
  cult: '打坐修炼',
  wudao: '每日悟道',
  duel: '论剑斗法',
  boss: '讨伐妖魔',
  shengming: '生命禁区',
  nvdi: '无名女帝',
}

const term = (value: unknown) => (Number.isFinite(Number(value)) ? Number(value) : 0)

export function getJiYuan(save: Save): number {
  return Math.floor(term(save.qrJiFen) * 1.2) + term(save.jiaoYiJin) - term(save.usedPoint)
}

/** Moves the balance and books the line. */
function _ledger(save: Save, n: number, note: string): void {
  save.usedPoint = term(save.usedPoint) - n
  save.jiYuanLiuShui = book(save.jiYuanLiuShui, n, note)
}

/** False, changing nothing, when the player owns less than that or the price is no number. */
export function spendJiYuan(save: Save, n: number, note: string): boolean {
  if (!Number.isFinite(n) || getJiYuan(save) < n) return false
  _ledger(save, -n, note)
  return true
}

const roomOf = (save: Save) => Math.max(0, Math.floor(JY_MAX - getJiYuan(save)))

/**
 * Why so much may not be cashed in, '' = it may. What play brings is cut at `JY_MAX`, but goods that are sold and
 * rewards that wait to be claimed are paid in full, or kept.
 */
export function purseGate(save: Save, amount: number): string {
  return amount > roomOf(save) ? `所得将使机缘超出上限（${num(save, JY_MAX)}），请先花用一些...` : ''
}

/**
 * Answers what was credited, which ends where the balance reaches `JY_MAX`. A negative amount takes fortune away
 * without asking for the balance; what is no number is not booked.
 */
export function gainJiYuan(save: Save, n: number, note: string): number {
  if (!Number.isFinite(n)) return 0
  const credited = Math.min(n, roomOf(save))
  _ledger(save, credited, note)
  return credited
}

export function getLedger(save: Save): Ledger {
  return readLedger(save.jiYuanLiuShui)
}

/** Pays the dao-yun of a daily action and answers what it came to. */
export function gainDaoYun(save: Save, act: DailyAct): number {
  return creditDaoYun(save, daoYunGain[act], DY_SRC[act])
}

interface Insight {
  gain: number
  lingGenBonus: number // percent, from refining the void's qi
  yiJingDex: number // the verse
  jinXing: string | null
  zhouTian: string | null
}

export function wuDaoLeft(save: Save): number {
  return isToday(save.qianDao) ? 0 : WUDAO_DAILY
}

/** The daily insight. `mul` is what the stage of the cave makes of it. */
export function wuDao(save: Save, mul = 1): Result<Insight> {
  if (wuDaoLeft(save) === 0) return refuse('今日已悟道，请明日再试...')
  save.qianDao = effDay(save.qianDao)

  const cave = amountOf(mul) || 1
  const lingGenBonus = lingGenOverBonus(save)
  const rolled = Math.round(WUDAO_BASE * 2 ** djjOf(save) * (1 + 2 * next()) * cave)
  const refined = Math.round(rolled * (1 + lingGenBonus / 100))
  const blessed = applyMul(save, 'wudao', refined)
  const gain = gainJiYuan(save, blessed, '悟道')
  const yiJingDex = rollInt(0, VERSES.length - 1)
  const { lines, ...found } = afterAction(save, 'wudao')

  const boons = [
    cave > 1 ? `洞天福地加成，悟道机缘 ×${cave}！\r\n` : '',
    lingGenBonus > 0 ? `炼化虚空灵气 +${roundTo(lingGenBonus, 2)}%，` : '',
    blessed !== refined ? '天降神器·女娲石显灵，机缘大增！\r\n' : '',
  ]
  const told = [
    '你体验红尘，悟道天地，触发意境',
    VERSES[yiJingDex],
    `最终获得${num(save, gain)}机缘！`,
    ...lines,
  ]
  return done(boons.join('') + told.join('\r\n'), { gain, lingGenBonus, yiJingDex, ...found })
}

/** The insight as the player takes it: in their own cave, and counted for the achievements. */
export function seekInsight(save: Save): Result<Insight> {
  const result = wuDao(save, wuDaoMul(buildLv(save)))
  if (result.ok) bump(save, 'wudao')
  return result
}
