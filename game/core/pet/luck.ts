// What the levels give: each beast's luck skill (好运), and the gathering (聚灵) of all four.
import { QD_XIAN } from '../config'
import { rollPercent } from '../draws'
import { parseCode } from '../items'
import { sum } from '../numbers'
import type { ItemCode, Save } from '../save'
import { BAND_LEVELS, LC_NAMES, levelOf, levelsOf } from './beasts'

export const SKILL_NAME = LC_NAMES.map(name => `${name}·好运`)

/** Percent on the cultivation of a meditation. */
export const JU_LING_PCT_PER_TIER = 20

/** The luck chance of a beast in percent. */
export function skillOf(save: Save, type: number): number {
  return levelOf(save, type)
}

/** One quality up for the categories A to D. 仙 is as far as it goes. */
export function upgradeQuality(code: ItemCode): ItemCode {
  const item = parseCode(code)
  if (!item || !'ABCD'.includes(item.cat) || item.qd >= QD_XIAN) return code
  return `${item.cat}${item.tier}${item.slot}${item.qd + 1}`
}

/** The luck skill at work on a code; `upFn` raises codes that are no items. Without a bond nothing is drawn. */
export function haoYun(
  save: Save,
  code: ItemCode,
  skillDex: number,
  upFn: (code: ItemCode) => ItemCode = upgradeQuality,
): ItemCode {
  const chance = skillOf(save, skillDex)
  return chance > 0 && rollPercent(chance) ? upFn(code) : code
}

/** The average level, rounded up; a beast without a bond counts as 0. */
function juLingLevel(levels: readonly number[]): number {
  return Math.ceil(sum(levels) / LC_NAMES.length)
}

export function juLingTier(level: number): number {
  return level > 0 ? 1 + Math.floor(level / BAND_LEVELS) : 0
}

interface JuLing {
  /** Also the percent chance that a dropped dao-pattern stone rises one quality. */
  level: number
  tier: number
  pct: number
}

export function juLing(save: Save): JuLing {
  const level = juLingLevel(levelsOf(save))
  const tier = juLingTier(level)
  return { level, tier, pct: tier * JU_LING_PCT_PER_TIER }
}
