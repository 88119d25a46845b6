// 排位: the ladder of the duel arena. One count of stars serves both worlds; rank, reward and the strength of the
// opponents follow from its band (大段).
import { renewDay } from '../allowance'
import { djjOf, quanDayMulOf, xianYuOpenDjj } from '../config'
import { getJson, setJson } from '../jsonText'
import { amountOf, recordOf, textOf, wholeFrom } from '../repair'
import type { PaiWei, Save } from '../save'
import { isXian } from '../unit'
import { lvOf } from '../xianZhi'

// Duels a day
export const PAIWEI_DAILY = 10
export const PAIWEI_DAILY_XIAN = 6
/** The post level that brings an immortal one more. */
const PAIWEI_XIAN_LV = 2

/** The first band in which a loss costs stars and a win brings more. */
const STAR_SAFE_DUAN = 2
const STAR_WIN = 1
const STAR_WIN_TOP = 3
const STAR_LOSE_TOP = -2

/** Treasure fragments for a win over the strong foe. */
export const OVER2_FRAG = 3

/** The bands below the top one: the last star, and the stars of one segment. */
const BANDS = [
  { name: '青铜', hi: 9, span: 3 },
  { name: '白银', hi: 18, span: 3 },
  { name: '黄金', hi: 34, span: 4 },
  { name: '铂金', hi: 50, span: 4 },
  { name: '钻石', hi: 75, span: 5 },
  { name: '星耀', hi: 100, span: 5 },
]
/** From the highest segment of a band down. */
const SEGMENTS = 'ⅠⅡⅢⅣⅤ'

/** The band without an end, and its first star. */
export const TOP_DUAN = BANDS.length
export const DADAO_1STAR = 101

/** 道境: what the immortal world calls the bands. */
const XIAN_DUAN_NAMES = ['闻道', '见道', '悟道', '明道', '证道', '合道', '大道']

/** The stars with which a player enters the immortal world. */
const XIAN_JIANG_STAR = 1
/** The bands that a new major realm costs. */
const DROP_PER_REALM = 2

/** 道题: the terms on which an immortal duels. */
export interface DuTi {
  key: string
  name: string
  mul: number // on the reward
  foeHp?: number // factors on the foe
  foeZl?: number
  meAtk?: number // joins the player's attack bonuses
}

export const XIAN_DU_TI: readonly DuTi[] = [
  { key: 'li', name: '力证', mul: 1 },
  { key: 'xian', name: '险证', mul: 1.6, foeHp: 2, foeZl: 0.9 },
  { key: 'ni', name: '逆证', mul: 2.2, foeZl: 1.25, meAtk: 0.15 },
]

interface DuanWei {
  name: string
  seg: string // '' in the top band and in the immortal world
  star: number // the marks within the segment
  text: string
  daDuan: number // the band, 0..6
}

/** 段位: the rank of a count of stars. */
export function duanWei(star: number, xian = false): DuanWei {
  const stars = wholeFrom(0, star)
  if (stars >= DADAO_1STAR) {
    const name = xian ? XIAN_DUAN_NAMES[TOP_DUAN] : '王者'
    const marks = stars - DADAO_1STAR + 1
    return { name, seg: '', star: marks, text: `${name}${marks}★`, daDuan: TOP_DUAN }
  }
  const daDuan = BANDS.findIndex(band => stars <= band.hi)
  const { hi, span } = BANDS[daDuan]
  // No star at all is the first segment without a mark.
  const belowTop = hi - Math.max(stars, 1)
  const marks = stars === 0 ? 0 : span - (belowTop % span)
  const name = xian ? XIAN_DUAN_NAMES[daDuan] : BANDS[daDuan].name
  const seg = xian ? '' : SEGMENTS[Math.floor(belowTop / span)]
  return { name, seg, star: marks, text: `${name}${seg} ${'★'.repeat(marks)}`.trim(), daDuan }
}

const bandOf = (star: number) => duanWei(star).daDuan

/** What a win brings, by the stars before it. */
export function winStar(star: number): number {
  return bandOf(star) >= STAR_SAFE_DUAN ? STAR_WIN_TOP : STAR_WIN
}

/** What a loss brings, by the stars before it: 0 or less. */
export function loseStar(star: number): number {
  return bandOf(star) >= STAR_SAFE_DUAN ? STAR_LOSE_TOP : 0
}

/** To the top of the band `n` further down. */
function dropDuan(star: number, n: number): number {
  const band = Math.max(0, bandOf(star) - n)
  return band < bandOf(star) ? BANDS[band].hi : star
}

export function dailyMax(save: Save): number {
  const duels = isXian(save) ? PAIWEI_DAILY_XIAN + Number(lvOf(save) >= PAIWEI_XIAN_LV) : PAIWEI_DAILY
  return duels * quanDayMulOf(save)
}

export function defaultPaiWei(): PaiWei {
  return { star: 0, date: '', today: 0, w: 0, l: 0, d: 0, last: null }
}

export function savePaiWei(save: Save, record: PaiWei): void {
  setJson(save, 'yiJingPaiWei', record)
}

function readPaiWei(save: Save): PaiWei {
  const { star, date, today, w, l, djj } = recordOf(getJson(save, 'yiJingPaiWei', null))
  if (typeof star !== 'number') return defaultPaiWei()
  return {
    ...defaultPaiWei(),
    star: wholeFrom(0, star),
    date: textOf(date),
    today: wholeFrom(0, today),
    w: wholeFrom(0, w),
    l: wholeFrom(0, l),
    djj: typeof djj === 'number' ? djj : undefined,
  }
}

function starAfterRise(star: number, from: number, to: number): number {
  if (from < xianYuOpenDjj && to >= xianYuOpenDjj) return XIAN_JIANG_STAR
  return star >= DADAO_1STAR ? DADAO_1STAR : dropDuan(star, DROP_PER_REALM * (to - from))
}

/** The stars that count for an immortal's rank. Until its next reading the ladder may still hold a mortal's. */
export function xianStar(save: Save): number {
  const { star, djj = xianYuOpenDjj } = readPaiWei(save)
  return djj < xianYuOpenDjj ? XIAN_JIANG_STAR : star
}

/**
 * The ladder record, settled for today and for all realms gained since the last reading. A copy: whoever changes it
 * writes it back with `savePaiWei`.
 */
export function paiWei(save: Save): PaiWei {
  const record = readPaiWei(save)
  const realm = djjOf(save)
  const settled = record.djj ?? realm
  if (realm > settled) record.star = starAfterRise(record.star, settled, realm)
  record.djj = Math.max(realm, settled)
  renewDay(record, 'today')
  savePaiWei(save, record)
  return record
}

/** A mortal reward doubles with every major realm after 化神期. */
function duelRealmMul(djj: number): number {
  return 2 ** wholeFrom(0, djj - 5)
}

/** The fortune of a mortal duel, by the stars after it. */
export function duelReward(star: number, win: boolean, djj: number): number {
  const base = (20 + 10 * bandOf(star)) * duelRealmMul(djj)
  return win ? base : Math.floor(base / 3)
}

/** What an immortal duel pays, before the bonuses on every gain. */
export function duelRewardXian(win: boolean, mul = 1): { daoYun: number; xianDe: number } {
  const daoYun = Math.round(3 * (amountOf(mul) || 1))
  return win ? { daoYun, xianDe: 2 } : { daoYun: Math.floor(daoYun / 3), xianDe: 0 }
}
