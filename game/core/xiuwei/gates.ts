// What a step asks for besides cultivation. A gate answers with what is lacking, '' when it is passed, and uses up
// nothing that it counts.
import * as body from '../body'
import {
  daDaoNeed,
  djjOf,
  getXiuWeiZhanLi,
  jieSuoOpen,
  jinXingNeed,
  tribulationRatio,
  wuXingVals,
  xianYuOpenDjj,
  xianZhiName,
  yiLingVals,
  zhouTianNeed,
} from '../config'
import * as daDao from '../daDao'
import { jingJieFull } from '../destiny'
import * as jinXing from '../jinXing'
import { allAtLeast, BAND_LEVELS } from '../pet'
import type { Save } from '../save'
import { hasYinJi } from '../shengMing'
import * as xianTi from '../xianTi'
import * as xianZhi from '../xianZhi'
import * as zhouTian from '../zhouTian'
import * as zhutian from '../zhutian'
import { daoLinShortMsg } from './daoLin'
import { ASCENSION, atPerfection, FIRST_TRIBULATION, isImmortalLevel } from './levels'

type Tier = keyof typeof body.TIER

// Major realms
const ZHU_JI = 2
const HE_TI = 7
const JIN_XIAN = 11
const TAI_YI = 12
const DA_LUO = 13

/** The body tier that must stand as high as the realm that is left. */
export const BODY_TIER: Partial<Record<number, Tier>> = {
  2: 'ling',
  3: 'wang',
  4: 'wang',
  5: 'dao',
  6: 'dao',
  7: 'sheng',
}
/** No tribulation asks for a higher 仙体. */
export const XIAN_BODY_MAX = 9
/** The 圣体 that the first tribulation asks for, and the percent of every element that the ascension does. */
export const FIRST_THUNDER_BODY = 8
export const ASCENSION_ROOTS = 100

/** `why` ends the sentence. */
function bodyGate(save: Save, tier: Tier, level: number, why: string): string {
  const dex = body.TIER[tier]
  return body.levelsOf(save)[dex] >= level ? '' : `你的炼体不足，需${body.TIZHIS[dex]}体达 ${level} 重${why}`
}

/** The percent that the best root must have to leave a mortal realm. */
export const rootNeedOf = (djj: number) => 15 + 5 * djj

function rootGate(save: Save, djj: number): string {
  const need = rootNeedOf(djj)
  const best = Math.max(...wuXingVals(save), ...yiLingVals(save))
  return best >= need ? '' : `你的灵根不足${need}%，无法聚集足够的灵气突破！`
}

/** The major breakthroughs of the mortal world that are not fought. */
export function majorGate(save: Save, usePill: boolean, useThick: boolean): string {
  const djj = djjOf(save)
  const tier = BODY_TIER[djj]
  const unsealed = djj === HE_TI && !hasYinJi(save)
  return (
    daoLinShortMsg(save, djj, usePill, useThick) ||
    rootGate(save, djj) ||
    (tier && bodyGate(save, tier, djj, '，无法承载突破时的修为暴涨！')) ||
    (unsealed ? '未凝聚天心印记，无法突破至大乘期！需集齐七大生命禁区的天心碎片。' : '')
  )
}

/** Whether such a breakthrough calls down lightning, which combat power withstands without a fight. */
export function drawsLightning(acLev: number): boolean {
  return atPerfection(acLev) && acLev >= ZHU_JI * 10 && acLev < FIRST_TRIBULATION
}

/** The combat power for that. */
export function tribulationNeed(acLev: number): number {
  const ratio = tribulationRatio[Math.min(Math.floor(acLev / 10), tribulationRatio.length - 1)]
  return Math.round(getXiuWeiZhanLi(acLev + 1) * ratio)
}

function elementsGate(save: Save): string {
  const lowest = Math.min(...wuXingVals(save))
  if (lowest >= ASCENSION_ROOTS) return ''
  return `你的五行灵根尚未皆至 ${ASCENSION_ROOTS}%（当前最低 ${lowest}%），无法飞升真仙境！`
}

function thunderBodyGate(save: Save, acLev: number): string {
  if (acLev === FIRST_TRIBULATION) return bodyGate(save, 'sheng', FIRST_THUNDER_BODY, '方可承载渡劫天雷！')
  return bodyGate(save, 'xian', Math.min(acLev - FIRST_TRIBULATION + 1, XIAN_BODY_MAX), '方可承载雷劫！')
}

/** An immortal leaves a realm only with body, natal treasure, beasts and post at their height. */
function immortalGate(save: Save, djj: number): string {
  const weakBody = bodyGate(save, 'xian', XIAN_BODY_MAX, '方可承载仙劫！')
  if (weakBody) return weakBody
  if (!jingJieFull(save, djj)) return '你的本命法宝未至圆满，需该境界五行皆九重方可承载仙劫！'
  const beasts = djj * BAND_LEVELS
  if (!allAtLeast(save, beasts)) return `你的灵宠尚未达本境界圆满（${beasts} 级），无法助你渡过仙劫！`
  const post = xianZhi.maxLvOf(save)
  if (xianZhi.lvOf(save) >= post) return ''
  return `你的仙职未至本境界上限「${xianZhiName[post - 1]}」，需先擢升仙职方可承载仙劫！`
}

/** The steps that are fought: what the player must be before the day's attempt is even asked for. */
export function daJieGate(save: Save, usePill: boolean, useThick: boolean): string {
  const { acLev } = save.xiuWei
  const djj = djjOf(save)
  if (isImmortalLevel(acLev)) return atPerfection(acLev) ? immortalGate(save, djj) : ''
  return (
    (atPerfection(acLev) && (daoLinShortMsg(save, djj, usePill, useThick) || rootGate(save, djj))) ||
    (acLev === ASCENSION && elementsGate(save)) ||
    thunderBodyGate(save, acLev)
  )
}

function countGate(what: string, unit: string, have: number, need = 0): string {
  return have >= need ? '' : `${what}不足（${have}/${need} ${unit}），无法突破...`
}

function daoGate(save: Save, djj: number): string {
  const need = daDaoNeed[djj + 1]
  if (djj === TAI_YI) return countGate('你领悟的先天大道', '条', daDao.xianCount(save), need)
  return countGate('你领悟的大道', '条', daDao.count(save), need)
}

/** The one deed that each of the higher realms asks for. */
function deedGate(save: Save, djj: number): string {
  if (djj === JIN_XIAN && xianTi.info(save).sacCount < 1) return '你尚未自斩过道体本源，无法突破...'
  if (djj === TAI_YI && zhutian.aidOf(save).immortal < 1) return '你门下尚无弟子成仙，无法突破...'
  return djj === DA_LUO && !xianTi.info(save).ult ? '你尚未觉醒元始道体，无法突破...' : ''
}

/** The steps that are fought: what the player must have collected and done. */
export function collectionGate(save: Save): string {
  const djj = djjOf(save)
  const layer = save.xiuWei.acLev % 10
  const major = atPerfection(save.xiuWei.acLev)
  if (major && djj + 1 >= xianYuOpenDjj && !jieSuoOpen[djj + 1]) return '你还有尘缘未了，无法突破...'
  if (djj < xianYuOpenDjj) return ''
  if (djj === xianYuOpenDjj) return countGate('你凝得的金性', '道', jinXing.count(save), jinXingNeed[layer])
  return (
    countGate('你炼入的星辰', '颗', zhouTian.count(save), zhouTianNeed[djj]?.[layer]) ||
    (major ? daoGate(save, djj) || deedGate(save, djj) : '')
  )
}
