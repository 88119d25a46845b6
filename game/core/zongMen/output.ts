// 产出: what every day brings. A sect stores fortune, valued when it is stored; a mansion stores days, which become
// dao-yun and virtue when they are claimed.
import { dayDiff, effDay } from '../day'
import { gainJiYuan } from '../economy'
import { clamp } from '../numbers'
import { done, type Result, refuse } from '../result'
import type { Save } from '../save'
import { isXian, num } from '../unit'
import { creditDe, deWord, grantDaoYun } from '../xianYu'
import { BUILD_PER_XIAN, buildLv, mirrorBuildings, pavilionLv } from './buildings'
import { climb, isFounded, realmOf, state, wordsOf } from './record'

/** A day's fortune in the sect's third realm: the least, and what it grows by within the realm. */
const OUT_LOW = 100
const OUT_SPAN = 400

/** Levels of the mansion for each unit of a day's dao-yun and virtue. */
const XIAN_DAOYUN_DIV = 10
const XIAN_DE_DIV = 15

/** Factor on all three. */
const DAILY_OUT_MUL = 10

/** Days that are stored without a treasury. */
const ACCRUE_BASE = 1

export interface XianOutput {
  daoYun: number
  xianDe: number
}

/** `gain` is the fortune credited, or the days that a mansion paid for. */
type OutputClaim = Result<{ gain: number } & Partial<XianOutput>>

export function dailyOutput(lv: number): number {
  return Math.round(climb(lv, OUT_LOW, OUT_SPAN) * 2 ** (realmOf(lv) - 3) * DAILY_OUT_MUL)
}

/** A day of the mansion, before what raises every gain of dao-yun and virtue. */
export function xianDailyOut(save: Save): XianOutput {
  const { lv } = state(save)
  const level = buildLv(save)
  const output = (div: number, per: number) =>
    Math.round(Math.floor(lv / div) * (1 + per * level) * DAILY_OUT_MUL)
  return {
    daoYun: output(XIAN_DAOYUN_DIV, BUILD_PER_XIAN.藏经殿),
    xianDe: output(XIAN_DE_DIV, BUILD_PER_XIAN.聚仙阁),
  }
}

/** The most days that one absence brings, and that a mansion pays at one claim. */
export function accrueDays(lv: number): number {
  return ACCRUE_BASE + pavilionLv(lv)
}

/** Stores the days since the last settlement, one for a new sect. Answers with what it stored. */
export function settle(save: Save): number {
  mirrorBuildings(save)
  if (!isFounded(save)) return 0
  const sect = state(save)
  const day = effDay(sect.lastClaim)
  const days = sect.lastClaim ? clamp(dayDiff(sect.lastClaim, day), 0, accrueDays(sect.lv)) : 1
  const gain = isXian(save) ? days : days * dailyOutput(sect.lv)
  sect.accrue += gain
  sect.lastClaim = day
  return gain
}

function payFortune(save: Save, stored: number): OutputClaim {
  const gain = gainJiYuan(save, stored, '宗门产出')
  return done(`宗门产出 +${num(save, gain)} 机缘`, { gain })
}

function payDays(save: Save, days: number): OutputClaim {
  const out = xianDailyOut(save)
  const daoYun = grantDaoYun(save, out.daoYun * days, '仙府产出')
  const xianDe = creditDe(save, out.xianDe * days)
  const msg = `仙府产出：道韵 +${daoYun} · ${deWord(save)} +${xianDe}（${days} 天）`
  return done(msg, { gain: days, daoYun, xianDe })
}

export function claimDaily(save: Save): OutputClaim {
  settle(save)
  const sect = state(save)
  const stored = sect.accrue
  if (stored <= 0) return refuse(`暂无可领取的${wordsOf(save).term}产出`)
  sect.accrue = 0
  return isXian(save) ? payDays(save, Math.min(stored, accrueDays(sect.lv))) : payFortune(save, stored)
}
