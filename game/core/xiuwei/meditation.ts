// 打坐: the daily meditation. At the last realm cultivation has no use and turns into dao-yun.
import { afterAction } from '../afterAction'
import { leftToday, usedToday } from '../allowance'
import {
  cultBaseDjjFrom,
  cultBaseRatio,
  cultDamanRatio,
  cultGainTuoFan,
  djjOf,
  getCultMul,
  getNeedXiuwei,
  lingGenOverBonus,
  transcendDjj,
} from '../config'
import { effDay } from '../day'
import { creditDaoYun, overflowDaoYun } from '../jinXing'
import { roundTo } from '../numbers'
import { juLing } from '../pet'
import { next } from '../random'
import { done, type Result, refuse } from '../result'
import type { DayCount, Save } from '../save'
import { num } from '../unit'
import * as xingKong from '../xingKong'
import * as zhenYi from '../zhenYi'
import { gainDaoLin } from './daoLin'
import { atPerfection, isDaoZu } from './levels'

export const CULTIVATE_DAILY = 1
/** Years of 道龄, before bonuses. */
export const DAO_LIN_PER_CULTIVATE = 8
/** The cultivation that makes one dao-yun. */
const CULT_DAOYUN_PER = 1_500_000

interface Meditation {
  gain: number // cultivation; at the last realm, what was converted
  daoYun: number // credited for it there
  daoLin: number
  xingKongRate: number // percent from the starry sky
  lingGenBonus: number // percent from 炼化虚空灵气
  jinXing: string | null // the names of what was found besides
  zhouTian: string | null
}

function dayOf({ realtime }: Save): DayCount {
  return { date: realtime?.cultDate ?? '', count: realtime?.cultCount ?? 0 }
}

export function cultLeft(save: Save): number {
  return leftToday(dayOf(save), CULTIVATE_DAILY)
}

function countMeditation(save: Save): void {
  const day = dayOf(save)
  save.realtime.cultDate = effDay(day.date)
  save.realtime.cultCount = usedToday(day) + 1
}

/** A tenth to all of the raw need. The last realm has none and meditates on the need of the step before it. */
function rollBaseGain(save: Save): number {
  const djj = djjOf(save)
  if (djj === 0) return cultGainTuoFan
  const level = Math.min(save.xiuWei.acLev, transcendDjj * 10 - 1)
  const ratio = djj >= cultBaseDjjFrom ? cultBaseRatio : 1
  const realmMul = getCultMul(djj) * (atPerfection(level) ? cultDamanRatio : 1)
  return Math.ceil(getNeedXiuwei(level) * (0.1 + 0.9 * next()) * ratio * realmMul)
}

/** Credits cultivation as dao-yun, one at least, and tells what arrived. */
function convert(save: Save, cultivation: number, note: string): number {
  const base = overflowDaoYun(save, Math.max(1, Math.round(cultivation / CULT_DAOYUN_PER)))
  return creditDaoYun(save, base, note)
}

/** At the last realm, turns all cultivation that is left into dao-yun and tells how much. */
export function settleDaoZuXiuwei(save: Save): number {
  const left = isDaoZu(save) ? Math.floor(save.xiuWei.xiuWei) : 0
  if (!(left > 0)) return 0
  save.xiuWei.xiuWei = 0
  return convert(save, left, '道祖境 · 余行化韵')
}

function credit(save: Save, gain: number): { daoYun: number; text: string } {
  if (!isDaoZu(save)) {
    save.xiuWei.xiuWei += gain
    return { daoYun: 0, text: `打坐一个时辰，修为+${num(save, gain)}` }
  }
  const daoYun = convert(save, gain, '打坐修炼 · 道祖境')
  const swept = settleDaoZuXiuwei(save)
  return { daoYun, text: `打坐一个时辰，道韵+${daoYun}` + (swept > 0 ? `（余行另化道韵 +${swept}）` : '') }
}

export function cultivate(save: Save): Result<Meditation> {
  if (cultLeft(save) < 1) return refuse(`今日打坐已达 ${CULTIVATE_DAILY} 次上限，请明日再试...`)

  const base = rollBaseGain(save)
  const gathering = djjOf(save) > 0 ? juLing(save).pct : 0
  const sky = xingKong.bonusOf(save)
  const roots = lingGenOverBonus(save)
  const pooled = Math.round(base * (1 + (gathering + sky.rate + roots) / 100))
  const gain = Math.round(pooled * (1 + zhenYi.cultMul(save)))
  const years = Math.round(DAO_LIN_PER_CULTIVATE * (1 + (sky.rate + roots) / 100))

  const { daoYun, text } = credit(save, gain)
  const daoLin = gainDaoLin(save, years)
  countMeditation(save)
  if (sky.on) xingKong.consumeBonus(save)
  const { lines, ...found } = afterAction(save, 'cult')

  const bonuses =
    (sky.on ? `星空道韵加成 ${sky.rate}%，` : '') + (roots > 0 ? `炼化虚空灵气 +${roundTo(roots, 2)}%，` : '')
  const msg = [bonuses + text, ...lines].join('\r\n')
  return done(msg, { gain, daoYun, daoLin, xingKongRate: sky.rate, lingGenBonus: roots, ...found })
}
