// The ancients of the legacy trials: ten ranks in every major realm, and what each of them has to give.
import { _levelStr } from '../config'
import { clamp } from '../numbers'
import type { ItemCode } from '../save'

// By rank
export const LEGACY_JIBIE = ['修士', '天骄', '宗师', '大能', '圣人', '圣王', '大圣', '准帝', '大帝', '天帝']
export const LEGACY_BASE = [120, 180, 245, 315, 390, 470, 555, 645, 740, 840] // power, in units of 10^djj

/** Category and slot letter of the rewards, in the order of item lists: equipment, pills, materials. */
const REWARDS = ['AA', 'AB', 'AC', 'AD', 'BA', 'BB', 'CA', 'CB', 'CC', 'CD', 'DA']

interface LegacyChallenge {
  djj: number
  level: number // the rank, 0..9
  name: string
  dsZhanLi: number // the opponent's power
}

export function legacyChallenge(djj: number, level: number): LegacyChallenge {
  const rank = clamp(level, 0, LEGACY_JIBIE.length - 1)
  const name = `上古${LEGACY_JIBIE[rank]}(${_levelStr[djj]})`
  return { djj, level: rank, name, dsZhanLi: LEGACY_BASE[rank] * 10 ** djj }
}

/** Two ranks to a quality, 黄 to 仙. */
export function legacyRewardQuality(level: number): number {
  return clamp(Math.ceil((level - 1) / 2), 0, 4)
}

/** The winner picks one. */
export function legacyRewards(djj: number, level: number): ItemCode[] {
  const qd = legacyRewardQuality(level)
  return REWARDS.map(([cat, slot]) => `${cat}${djj}${slot}${qd}`)
}
