/**
 * 上古传承: the legacy trials. Every major realm has ten ancients, fought one after the other with the player's power
 * suppressed to that realm and without any bonus. Trying is free; a rank counts once its reward is taken.
 */
import { fight, strongest } from './battle'
import { _levelStr, djjOf, MAX_ITEM_TIER, qualityNames, WuXing } from './config'
import { fighterOf } from './fighter'
import { addToBag, fmtZl, getGoods } from './items'
import { getJson, setJson } from './jsonText'
import { LEGACY_JIBIE, legacyChallenge, legacyRewardQuality, legacyRewards } from './npc'
import { range } from './numbers'
import { listOf, wholeFrom } from './repair'
import { type Done, done, type Result, refuse } from './result'
import type { ItemCode, Save } from './save'
import { suppressedZhanLi } from './xiuwei'

const ANCIENT_ROOTS = WuXing.map(() => 20)

/** A realm and its next ancient; once it is cleared, its last one. */
export interface Trial {
  idx: number // the major realm
  name: string
  level: number // the ranks cleared
  levelStr: string // the ancient's rank, or 已通关
  myZl: string
  dsZl: string
  enough: boolean // the suppressed power reaches the ancient's
  cleared: boolean
}

export interface Reward {
  code: ItemCode
  name: string
  color: string
  note: string
}

/** A won fight. The save knows nothing of it until a reward is taken: to drop it is to give up. */
export interface Victory {
  djj: number
  level: number // the rank that was beaten
  rewards: Reward[]
}

/** The one of an ancient's equal elements that it fights with. */
export function ancientElement(): string {
  return WuXing[strongest(ANCIENT_ROOTS)]
}

/** The ranks cleared, by major realm from 1. A realm that was never begun is a hole. */
function readLevels(save: Save): unknown[] {
  return listOf(getJson(save, 'chuanCheng', null))
}

function levelOf(save: Save, djj: number): number {
  return wholeFrom(0, readLevels(save)[djj - 1])
}

/** The highest realm with a trial, 0 = none yet. */
function maxDjj(save: Save): number {
  return Math.min(djjOf(save), MAX_ITEM_TIER)
}

function trialOf(save: Save, djj: number): Trial {
  const level = levelOf(save, djj)
  const cleared = level >= LEGACY_JIBIE.length
  const { dsZhanLi } = legacyChallenge(djj, level)
  const power = suppressedZhanLi(save, djj)
  return {
    idx: djj,
    name: `上古传承·${_levelStr[djj]}`,
    level,
    levelStr: cleared ? '已通关' : LEGACY_JIBIE[level],
    myZl: fmtZl(power),
    dsZl: fmtZl(dsZhanLi),
    enough: power >= dsZhanLi,
    cleared,
  }
}

/** From 炼气期 to the player's own realm. */
export function trials(save: Save): Trial[] {
  return range(maxDjj(save), 1).map(djj => trialOf(save, djj))
}

function rewardsOf(save: Save, djj: number, level: number): Reward[] {
  return legacyRewards(djj, level).map(code => {
    const { name, color, note } = getGoods(code, save)
    return { code, name, color, note }
  })
}

/** Fights a realm's next ancient, and changes nothing. After a win the message heads the choice of rewards. */
export function challenge(save: Save, djj: number): Result<{ victory: Victory | null }> {
  if (djj < 1 || djj > maxDjj(save)) return refuse('请先选择神念...', 'none')
  const level = levelOf(save, djj)
  if (level >= LEGACY_JIBIE.length) return refuse('该境界传承已通关...', 'max')
  const { name, dsZhanLi } = legacyChallenge(djj, level)
  const zhanLi = suppressedZhanLi(save, djj)
  if (zhanLi < dsZhanLi) return refuse('压制境界后战力不足，请先提升该境界战力...', 'power')

  const ancient = { zhanLi: dsZhanLi, lingGen: ANCIENT_ROOTS }
  if (!fight(fighterOf(save, zhanLi), ancient).win) {
    return done(`不敌${name}，传承之路受阻...`, { victory: null })
  }
  const prize = `${_levelStr[djj]}·${qualityNames[legacyRewardQuality(level)]}传承宝物`
  return done(`挑战成功！战胜上古${LEGACY_JIBIE[level]}，领取${prize}（择一）`, {
    victory: { djj, level, rewards: rewardsOf(save, djj, level) },
  })
}

/** Takes one of a victory's rewards, which clears its rank. */
export function takeReward(save: Save, { djj, level }: Victory, code: ItemCode): Done {
  addToBag(save, code, 1)
  const levels = readLevels(save)
  levels[djj - 1] = level + 1
  setJson(save, 'chuanCheng', levels)
  return done(`获得传承${getGoods(code).name}！`)
}
