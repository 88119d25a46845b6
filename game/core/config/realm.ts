// 境界: the ladder of realms. A level (`acLev`) is 10 × major realm (`djj`, 0 to 14) + layer (`xjj`, 0 to 9).

import type { Save } from '../save'
import { qualityColors } from './quality'
import { wholeFrom } from './read'

interface Realm {
  name: string
  level: number // foot of the realm on the ladder from which the cultivation needs follow
  jiYuan: number // fortune base of tolls, hunts and pills
  daoLin: number // dao age in years that a mortal asks for before entering
}

const REALMS: Realm[] = [
  { name: '蜕凡期', level: 0, jiYuan: 0, daoLin: 0 },
  { name: '炼气期', level: 1, jiYuan: 5, daoLin: 0 },
  { name: '筑基期', level: 50, jiYuan: 30, daoLin: 15 },
  { name: '金丹期', level: 300, jiYuan: 100, daoLin: 50 },
  { name: '元婴期', level: 1000, jiYuan: 300, daoLin: 100 },
  { name: '化神期', level: 3000, jiYuan: 700, daoLin: 300 },
  { name: '炼虚期', level: 10000, jiYuan: 1200, daoLin: 600 },
  { name: '合体期', level: 30000, jiYuan: 1800, daoLin: 800 },
  { name: '大乘期', level: 100000, jiYuan: 2400, daoLin: 1000 },
  { name: '渡劫期', level: 300000, jiYuan: 3000, daoLin: 1200 },
  { name: '真仙境', level: 1000000, jiYuan: 4000, daoLin: 1400 },
  { name: '金仙境', level: 3000000, jiYuan: 5000, daoLin: 1600 },
  { name: '太乙境', level: 10000000, jiYuan: 6000, daoLin: 1800 },
  { name: '大罗境', level: 30000000, jiYuan: 7000, daoLin: 2000 },
  { name: '道祖境', level: 100000000, jiYuan: 8000, daoLin: 2200 },
]

export const _levelStr = REALMS.map(realm => realm.name)
const _level = [...REALMS.map(realm => realm.level), 300000000]
export const _xbJy = REALMS.map(realm => realm.jiYuan)
export const _daoLinMin = REALMS.map(realm => realm.daoLin)

/** The most years of dao age: gains end here, and a save that holds more has been tampered with. */
export const DAO_MAX = 1_000_000

const LAST = REALMS.length - 1

/** The layers of a major realm. */
export const _jjWh = ['一层', '二层', '三层', '四层', '五层', '六层', '七层', '八层', '九层', '大圆满']

/** Cultivation for each step of `_level`. */
const yearSc = 36

/** 厚积: a mortal major breakthrough paid with a multiple of its need asks for less dao age. */
export const thickXiuweiMul = 5
export const thickDaoLinMul = 0.8

/** The qualities that lend the mortal realms their colours, and the colours of the immortal realms. */
const jingJieQuality = ['黄', '黄', '黄', '玄', '玄', '地', '地', '天', '天', '仙']
const xianJieColors = ['#0E7490', '#B07D00', '#7B2FBE', '#1F7A6B', '#B03060']

/** Meditation: the multiplier of the first major realms, those after them have 1. */
const cultMul = [1, 50, 20, 3]
/** What a meditation gives at 蜕凡期, before bonuses. */
export const cultGainTuoFan = 100
/** Factor on the multiplier at 大圆满. */
export const cultDamanRatio = 1 / 3
/** From this major realm on, meditation works on a part of the need. Its dao age stays whole. */
export const cultBaseDjjFrom = 5
export const cultBaseRatio = 1 / 10

/** The player's major realm, 0 where the record is missing. */
export function djjOf(save?: Save | null): number {
  return Math.floor(wholeFrom(0, save?.xiuWei?.acLev) / 10)
}

export function getJingJie(acLev: number): string {
  const djj = Math.floor(acLev / 10)
  if (djj >= LAST) return _levelStr[LAST]
  return djj === 0 ? _levelStr[0] : _levelStr[djj] + _jjWh[acLev % 10]
}

export function getJingJieColor(djj: number): string {
  const color = djj >= 10 ? xianJieColors[djj - 10] : qualityColors[jingJieQuality[djj]]
  return color || '#2C3E50'
}

/** The layer's part of its realm's cultivation, as a divisor: all ten parts make up the whole. */
function _getXjjBiLi(xjj: number): number {
  if (xjj <= 2) return 30
  if (xjj <= 5) return 15
  return xjj <= 8 ? 10 : 2.5
}

/** Cultivation needed to leave a level; the last realm has no step to take. */
export function getNeedXiuwei(acLev: number): number {
  const djj = Math.floor(acLev / 10)
  if (djj >= LAST) return 0
  if (djj === 0) return 1
  return Math.ceil(((_level[djj + 1] - _level[djj]) * yearSc) / _getXjjBiLi(acLev % 10))
}

/** The step in combat power from layer j to the next, in units of 10^djj. */
function getXiaoZhanLi(j: number): number {
  if (j <= 2) return 5
  return j <= 5 ? 10 : 15
}

/** Base combat power of a level. Past 2^53 the order of the additions decides the last digits. */
export function getXiuWeiZhanLi(acLev: number): number {
  const beyond = acLev >= (LAST + 1) * 10
  const djj = beyond ? LAST : Math.floor(acLev / 10)
  const xjj = beyond ? 0 : acLev % 10
  let power = 5
  for (let i = 1; i <= djj; i++) power += 300 * 10 ** (i - 1)
  for (let j = 0; j < xjj; j++) power += getXiaoZhanLi(j) * 10 ** djj
  return power
}

export function getCultMul(djj: number): number {
  return cultMul[djj] || 1
}

/** Fortune asked at the gate layers of a mortal realm, 0 at every other layer. */
export function getCardCost(djj: number, xjj: number): number {
  const base = _xbJy[djj]
  if (xjj === 2) return Math.floor(base / 2)
  if (xjj === 5) return base
  if (xjj === 8) return 2 * base
  return xjj === 9 ? 10 * base : 0
}
