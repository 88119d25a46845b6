// 渡劫: the steps that are fought. A win costs what the step costs; a loss costs nothing but the rest of the day.
import { countToday, leftToday, renewDay } from '../allowance'
import {
  duJieName,
  getJingJie,
  palaceFullLv,
  xianJieDaoYun,
  xianJieNames,
  xianJieRewardDaoLin,
  xianJieRewardJiYuan,
} from '../config'
import { gainJiYuan } from '../economy'
import { creditDaoYun } from '../jinXing'
import * as lingqi from '../lingqi'
import { isRecord, wholeIn } from '../repair'
import { type Refusal, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { num } from '../unit'
import * as xingKong from '../xingKong'
import * as zongMen from '../zongMen'
import { _duJieL, type Bout, duJieNeed, fightAvatar, jieKangTotal, xianJieNeed } from './avatar'
import { gainDaoLin } from './daoLin'
import { collectionGate } from './gates'
import { ASCENSION, advance, FIRST_TRIBULATION, isImmortalLevel, isTribulation, type Stake } from './levels'
import { settleDaoZuXiuwei } from './meditation'

/** Losses a day; wins are not counted. */
export const DU_JIE_DAILY = 1

interface Fought extends Bout {
  ok: boolean // won
  msg: string
  acLev?: number // the new level, if there is one
}

/** A thunder or immortal tribulation. */
export interface DuJieResult extends Fought {
  duJie: true
  name: string
  daoYun?: number // credited by a win
}

/** A round of 成仙劫, the ascension. */
export interface XianJieResult extends Fought {
  xian: true
  asc: boolean // the last round is won
  round: number // from 1
  total: number
}

/** What the player is asked before it begins. */
type TribulationAhead =
  { xian: false; name: string } | { xian: true; name: string; round: number; total: number }

const ROUNDS = xianJieNames.length

export function duJieLeft(save: Save): number {
  return leftToday(save.duJie, DU_JIE_DAILY, 'used')
}

/** The rounds of the ascension that are won. They stay won, whatever happens in the next. */
function xianJieRound(save: Save): number {
  return wholeIn(0, ROUNDS, save.duJie?.xian)
}

function nextRound(save: Save): { round: number; total: number; name: string } {
  const round = Math.min(xianJieRound(save) + 1, ROUNDS)
  return { round, total: ROUNDS, name: xianJieNames[round - 1] }
}

/** The fight that a breakthrough would start today. The very first one comes unannounced. */
export function tribulationAhead(save: Save): TribulationAhead | null {
  const { acLev } = save.xiuWei
  if (!isTribulation(acLev) || acLev === FIRST_TRIBULATION || duJieLeft(save) < 1) return null
  return acLev === ASCENSION
    ? { xian: true, ...nextRound(save) }
    : { xian: false, name: duJieName(_duJieL(acLev)) }
}

function endure(save: Save, threshold: number): Bout & { ok: boolean } {
  const bout = fightAvatar(save, threshold)
  if (!bout.win) countToday(save.duJie, 1, 'used')
  return { ok: bout.win, ...bout }
}

function _doDuJie(save: Save, jk: number, stake: Stake): DuJieResult {
  const from = save.xiuWei.acLev
  const name = duJieName(_duJieL(from))
  const fought = { ...endure(save, duJieNeed(from, jk)), duJie: true, name } as const
  if (!fought.win) return { ...fought, msg: `${name}未能渡过，道伤加身...（今日渡劫机会已用尽，需修养道伤）` }

  const pact = advance(save, stake)
  const { acLev, xiuWei: rest } = save.xiuWei
  const swept = settleDaoZuXiuwei(save)
  const reward = isImmortalLevel(from) ? creditDaoYun(save, xianJieDaoYun, '飞升赐道韵') : 0
  const msg =
    `${name}已渡！境界提升至${getJingJie(acLev)}` +
    (reward > 0 ? `（道韵 +${reward}）` : '') +
    (swept > 0 ? `（余行 ${num(save, rest)} 化道韵 +${swept}）` : '') +
    pact
  return { ...fought, acLev, daoYun: reward + swept, msg }
}

/** The starry sky becomes the immortal board: the walk starts anew and every shrine stands. */
function openImmortalSky(save: Save): void {
  const sky = xingKong.state(save)
  Object.assign(sky, { pos: 0, pending: 0, usedDaily: false, palace: sky.palace.map(() => palaceFullLv) })
}

/** 飞升: the player leaves the mortal world, and its affairs are wound up. Answers with the message. */
function ascend(save: Save, stake: Stake): string {
  const pact = advance(save, stake)
  save.duJie.xian = 0
  openImmortalSky(save)
  zongMen.enterXian(save)
  gainJiYuan(save, xianJieRewardJiYuan, '飞升真仙境')
  gainDaoLin(save, xianJieRewardDaoLin)
  const paid = lingqi.settleXian(save)

  const gifts = `（机缘 +${num(save, xianJieRewardJiYuan)}、道龄 +${xianJieRewardDaoLin}）`
  const price = num(save, lingqi.XIAN_SHENG_SELL)
  const buyBack = paid > 0 ? `\r\n未卖出灵契已按 ${price} 机缘 / 张 全部回收（+机缘 ${num(save, paid)}）` : ''
  return `三劫圆满，白日飞升！境界提升至${getJingJie(save.xiuWei.acLev)}${gifts}${pact}${buyBack}`
}

/** Only the last round pays. */
function _doXianJie(save: Save, jk: number, stake: Stake): XianJieResult {
  const { round, total, name } = nextRound(save)
  const title = `成仙劫第 ${round} 轮（${name}）`
  const fought = {
    ...endure(save, xianJieNeed(round - 1, jk)),
    xian: true,
    asc: false,
    round,
    total,
  } as const
  if (!fought.win) return { ...fought, msg: `${title}未能渡过...（今日渡劫机会已用尽）` }
  if (round < total) {
    save.duJie.xian = round
    return { ...fought, msg: `${title}已渡！尚需再渡 ${total - round} 轮` }
  }
  const msg = ascend(save, stake)
  return { ...fought, asc: true, acLev: save.xiuWei.acLev, msg }
}

/** For a player who has the cultivation and has passed `daJieGate`. */
export function tryDuJie(
  save: Save,
  pill?: ItemCode | null,
  thickExtra?: number,
): Refusal | DuJieResult | XianJieResult {
  if (!isRecord(save.duJie)) save.duJie = { date: '', used: 0 }
  renewDay(save.duJie, 'used')
  if (duJieLeft(save) < 1) return refuse('需要修养道伤，请明日再试...')
  const lacking = collectionGate(save)
  if (lacking) return refuse(lacking)
  const fightIt = save.xiuWei.acLev === ASCENSION ? _doXianJie : _doDuJie
  return fightIt(save, jieKangTotal(save), { pill, thickExtra })
}
