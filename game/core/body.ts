/**
 * 炼体: body refining. The five tiers 灵, 王, 道, 圣 and 仙 rise level by level, each as far as the tier before it and
 * the first as far as the player's major realm. Level L stands for realm L and costs a full set of equipment and a
 * cultivation pill of that realm, in the tier's quality.
 */
import { _levelStr, djjOf, xianYuOpenDjj } from './config'
import { countInBag, EQUIP_LETTERS, equipZhanLiRaw, fmtZl, getGoods, removeAllFromBag } from './items'
import { clamp, sum } from './numbers'
import { paddedList, recordOf, wholeFrom } from './repair'
import { done, type Result, refuse } from './result'
import type { ItemCode, Save } from './save'
import * as shenLian from './shenLian'
import { refreshZhanLi } from './xiuwei'

export const TIZHIS = ['灵', '王', '道', '圣', '仙']
/** The quality of each tier's materials. */
const PZ = [0, 1, 2, 3, 4]
export const OPEN_DJJ = 1
const MAX_LV = _levelStr.length - 1

/** The tiers by name, as indexes. */
export const TIER = { ling: 0, wang: 1, dao: 2, sheng: 3, xian: 4 }

interface BodyMaterial {
  code: ItemCode
  name: string
  color: string
  have: boolean
}

export interface BodyRow {
  dex: number
  name: string
  level: number
  cap: number
  zhanLi: number // before divine refinement
  targetName: string
  mats: BodyMaterial[] // of the next level
  canUp: boolean
  limitMsg: string // '' below the cap, and at the highest level
}

export function levelsOf(save: Save): number[] {
  return paddedList(save.lianTi?.tiZhi, TIZHIS.length, level => wholeFrom(0, level))
}

function tierCap(save: Save, dex: number): number {
  return dex === 0 ? djjOf(save) : levelsOf(save)[dex - 1]
}

/** Whether any tier stands below its cap. */
export function bodyCanAdvance(save: Save): boolean {
  return levelsOf(save).some((level, dex) => level < tierCap(save, dex))
}

/** Sword, robe, crown, boots and pill. */
export function materials(dex: number, level: number): ItemCode[] {
  return [...[...EQUIP_LETTERS].map(slot => `A${level}${slot}${PZ[dex]}`), `B${level}A${PZ[dex]}`]
}

/** A tier is worth two of the swords that its level cost. */
function tierZhanLi(dex: number, level: number): number {
  return 2 * equipZhanLiRaw(clamp(level, 0, MAX_LV), 0, PZ[dex])
}

export function tierName(dex: number, level: number): string {
  return level > 0 ? `${_levelStr[Math.min(level, MAX_LV)].slice(0, 2)}${TIZHIS[dex]}体` : '凡体'
}

/** Combat power before divine refinement; for a suppressed player no level counts above `maxDjj`. */
export function zhanLiOfRaw(save: Save, maxDjj = MAX_LV): number {
  return sum(levelsOf(save).map((level, dex) => tierZhanLi(dex, Math.min(level, maxDjj))))
}

export function zhanLiOf(save: Save, maxDjj?: number): number {
  return shenLian.apply(save, 'body', zhanLiOfRaw(save, maxDjj))
}

/** The name of the strongest tier, the first one of equals. */
export function mainName(save: Save): string {
  const levels = levelsOf(save)
  const powers = levels.map((level, dex) => tierZhanLi(dex, level))
  const best = powers.indexOf(Math.max(...powers))
  return tierName(best, levels[best])
}

/** How many dao patterns the body can bear: a mortal from 合体期 on, and as far as the two highest tiers allow. */
export function daoWenMax(save: Save): number {
  const djj = djjOf(save)
  const levels = levelsOf(save)
  if (djj >= xianYuOpenDjj) return 9
  if (djj < 7) return 0
  if (levels[TIER.xian] >= 7 || (djj >= 8 && levels[TIER.sheng] >= 8)) return 9
  return levels[TIER.sheng] >= 7 ? 3 : 0
}

export function daoWenReady(save: Save): boolean {
  return daoWenMax(save) > 0
}

function materialOf(save: Save, code: ItemCode): BodyMaterial {
  const { name, color } = getGoods(code)
  return { code, name, color, have: countInBag(save, code) > 0 }
}

export function info(save: Save): BodyRow[] {
  return levelsOf(save).map((level, dex) => {
    const cap = tierCap(save, dex)
    const atTop = level >= MAX_LV
    const mats = atTop ? [] : materials(dex, level + 1).map(code => materialOf(save, code))
    const limit = dex === 0 ? '灵体不能超过自身境界' : `需先提升${tierName(dex - 1, cap)}`
    return {
      dex,
      name: tierName(dex, level),
      level,
      cap,
      zhanLi: tierZhanLi(dex, level),
      targetName: atTop ? '已至上限' : tierName(dex, level + 1),
      mats,
      canUp: level < cap && mats.every(mat => mat.have),
      limitMsg: level < cap || atTop ? '' : limit,
    }
  })
}

/** Raises a tier by one level. `noMat` waives the materials, as the 太一洗伐丹 does. */
export function upgrade(save: Save, dex: number, noMat = false): Result {
  const tiZhi = levelsOf(save)
  const target = tiZhi[dex] + 1
  if (djjOf(save) < OPEN_DJJ) return refuse('达到炼气期后开启...')
  if (target > tierCap(save, dex)) {
    if (dex === 0) return refuse('灵体不能超过自身境界...')
    return refuse(target > MAX_LV ? '已至上限...' : '需先提升前一阶体质...')
  }
  const price = noMat ? [] : materials(dex, target).map(code => ({ code, count: 1 }))
  const missing = price.find(({ code }) => countInBag(save, code) < 1)
  if (missing) return refuse(`缺少${getGoods(missing.code).name}等法宝丹药，炼体失败……`)

  removeAllFromBag(save, price)
  tiZhi[dex] = target
  Object.assign(save, { lianTi: { ...recordOf(save.lianTi), tiZhi } })
  refreshZhanLi(save)
  return done(`炼体成功！${tierName(dex, target)}，战力+${fmtZl(tierZhanLi(dex, target))}`)
}
