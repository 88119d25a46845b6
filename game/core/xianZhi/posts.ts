// Rising through the posts, and the daily roll-call (点卯) that brings the virtue for it.
import { countToday, leftToday } from '../allowance'
import {
  _levelStr,
  djjOf,
  xianYuOpenDjj,
  xianZhiCapJinXian,
  xianZhiCapZhenXian,
  xianZhiDai,
  xianZhiDaiDe,
  xianZhiDe,
  xianZhiMax,
  xianZhiName,
} from '../config'
import * as daDao from '../daDao'
import * as jinXing from '../jinXing'
import { wholeFrom } from '../repair'
import { done, type Refusal, type Result, refuse } from '../result'
import type { Save } from '../save'
import { isXian } from '../unit'
import { slotLv } from '../xianBao'
import { clearedLayer, creditDe, deCapped, deGain, deOf, deWord, sealOf } from '../xianYu'
import * as zhouTian from '../zhouTian'
import { aidOf } from '../zhutian'
import { type QuanInfo, quanInfo } from './authorities'
import { lvOf, state, tianShiAmp } from './record'

interface Level {
  cond: string // what it asks for beside virtue
  met: (save: Save) => boolean
  unlock: string // applied by the features themselves
}

const treasure = (lv: number) => (save: Save) => slotLv(save, 0) >= lv
const natures = (n: number) => (save: Save) => jinXing.count(save) >= n
const stars = (n: number) => (save: Save) => zhouTian.count(save) >= n
const daos = (n: number) => (save: Save) => daDao.count(save) >= n

/** By level - 1. */
const LEVELS: Level[] = [
  { cond: '', met: () => true, unlock: '仙宝 1 槽' },
  // Entering the next layer takes the seals away.
  { cond: '获得仙印 1 枚', met: save => sealOf(save) >= 1 || clearedLayer(save) >= 1, unlock: '论道次数 +1' },
  { cond: '仙宝①升至 2 阶', met: treasure(2), unlock: '镇压劫余次数 +1' },
  { cond: '参悟 7 道金性', met: natures(7), unlock: '仙宝碎片产出 +2 / 次洞府' },
  { cond: '仙宝①升至 4 阶', met: treasure(4), unlock: '天时「自选」每日 1 次' },
  {
    cond: '青华天「通层」+ 参悟 21 道金性',
    met: save => clearedLayer(save) >= 1 && jinXing.count(save) >= 21,
    unlock: '仙宝 2 槽',
  },
  { cond: '罡星圆满（星辰入体 36）', met: stars(36), unlock: '天时效果 +100%' },
  { cond: '小周天（星辰入体 72）', met: stars(72), unlock: '「第四去向」+ 游历 +1 次' },
  { cond: '小周天（星辰入体 108）', met: stars(108), unlock: '称号 + 仙宝 3 槽' },
  { cond: '参悟大道 25 条', met: daos(25), unlock: '仙君称号 + 获得权柄' },
  { cond: '参悟大道 150 条', met: daos(150), unlock: '仙尊称号 + 获得权柄' },
  { cond: '培养一名成仙弟子', met: save => aidOf(save).immortal >= 1, unlock: '仙帝称号 + 获得权柄' },
  { cond: '须晋大罗境', met: save => djjOf(save) >= 13, unlock: '鸿蒙仙尊称号 + 获得权柄' },
]

export const UNLOCKS = LEVELS.map(level => level.unlock)

/** The highest level of each immortal realm; the realms after these allow all. */
const REALM_CAPS = [xianZhiCapZhenXian, xianZhiCapJinXian, 12]

/** Years of dao age for each point of the stipend. */
const STIPEND_YEARS = 200

const levelName = (lv: number) => xianZhiName[lv - 1] ?? ''
const deNeed = (lv: number) => xianZhiDe[lv - 1] ?? 0

export function nameOf(save: Save): string {
  return levelName(lvOf(save)) || '未入仙职'
}

/** The highest level that the player's realm allows. */
export function maxLvOf(save: Save): number {
  return isXian(save) ? (REALM_CAPS[djjOf(save) - xianYuOpenDjj] ?? xianZhiMax) : 0
}

/** The realm that lifts that cap; '' where there is nothing to lift. */
function capRealmOf(save: Save): string {
  return REALM_CAPS.includes(maxLvOf(save)) ? _levelStr[djjOf(save) + 1] : ''
}

export interface Condition {
  ok: boolean
  text: string // '' = the level has none
}

function condOf(save: Save, lv: number): Condition {
  const level = LEVELS[lv - 1]
  return level ? { ok: level.met(save), text: level.cond } : { ok: true, text: '' }
}

export function canUp(save: Save): { ok: true; next: number } | Refusal {
  if (!isXian(save)) return refuse('需飞升仙界后方可晋升仙职...')
  const next = lvOf(save) + 1
  const cap = maxLvOf(save)
  if (next > cap) {
    if (cap === xianZhiMax) return refuse(`仙职已至「${levelName(cap)}」...`)
    return refuse(`仙职已至本境界上限「${levelName(cap)}」，需晋${capRealmOf(save)}方可续升...`)
  }
  if (deOf(save) < deNeed(next)) return refuse(`仙德不足（${deOf(save)}/${deNeed(next)}）...`)
  const cond = condOf(save, next)
  return cond.ok ? { ok: true, next } : refuse(`尚未达成晋升条件：${cond.text}...`)
}

/** 擢升: passes every level that is earned. Virtue is compared, never spent. */
export function upgrade(save: Save): Result<{ lv: number; up: number }> {
  const check = canUp(save)
  if (!check.ok) return check
  const post = state(save)
  const from = post.lv
  do post.lv++
  while (canUp(save).ok)
  const up = post.lv - from
  return done(`仙职晋升至「${nameOf(save)}」${up > 1 ? `（连升 ${up} 级）` : ''}`, { lv: post.lv, up })
}

function daiLeft(save: Save): number {
  return leftToday(state(save).dai, xianZhiDai)
}

/** 日俸: the virtue that dao age adds to a roll-call. */
function fengOf(save: Save): number {
  return isXian(save) ? Math.floor(wholeFrom(0, save.usedTime?.daoLin) / STIPEND_YEARS) : 0
}

/** The roll-call. Virtue and stipend are one credit, so that the bonuses round once. */
export function delegate(save: Save): Result<{ de: number; feng: number; word: string }> {
  if (!isXian(save)) return refuse('需飞升仙界后方可点卯...')
  if (daiLeft(save) === 0) return refuse('今日点卯已毕，请明日再来...')
  countToday(state(save).dai)
  const feng = fengOf(save)
  const de = creditDe(save, xianZhiDaiDe + feng)
  const word = deWord(save)
  return done(`点卯已毕，${word} +${de}${feng > 0 ? `（含道龄日俸 ${feng}）` : ''}`, { de, feng, word })
}

export interface PostInfo {
  open: boolean
  lv: number
  lvMax: number
  name: string
  maxLv: number // the realm's cap
  capped: boolean // the level has reached it
  capName: string
  capRealm: string // the realm that lifts it, '' = none
  nextName: string
  de: number
  deCapped: boolean // virtue turns into dao-yun
  deWord: string
  deNeed: number // for the next level
  deCum: number // for this one
  cond: Condition // of the next level
  canUp: boolean
  daiLeft: number
  daiMax: number
  daiGain: number // what the next roll-call credits
  feng: number
  canying: number
  seal: number
  clearedLayer: number
  tianShiAmp: number
  quan: QuanInfo
}

export function info(save: Save): PostInfo {
  const { lv, cond } = state(save)
  const maxLv = maxLvOf(save)
  const capped = lv >= maxLv
  const next = capped ? 0 : lv + 1
  const feng = fengOf(save)
  return {
    open: isXian(save),
    lv,
    lvMax: xianZhiMax,
    name: nameOf(save),
    maxLv,
    capped,
    capName: levelName(maxLv),
    capRealm: capRealmOf(save),
    nextName: levelName(next),
    de: deOf(save),
    deCapped: deCapped(save),
    deWord: deWord(save),
    deNeed: deNeed(next),
    deCum: deNeed(lv),
    cond: condOf(save, next),
    canUp: canUp(save).ok,
    daiLeft: daiLeft(save),
    daiMax: xianZhiDai,
    daiGain: deGain(save, xianZhiDaiDe + feng),
    feng,
    canying: cond.canying,
    seal: sealOf(save),
    clearedLayer: clearedLayer(save),
    tianShiAmp: tianShiAmp(save),
    quan: quanInfo(save),
  }
}
