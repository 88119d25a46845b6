// 寻宝: the treasure hunt, paid in fortune by the realm that is searched.

import type { Save } from '../save'
import { cycleOf } from './cycle'
import { MAX_ITEM_TIER } from './quality'
import { _xbJy } from './realm'

// A ten-pull costs and counts 10 single pulls and brings 11 items.
export const xunBao10CostMul = 10
export const xunBao10Times = 11

/** Pulls a day in the first cycle. */
export const xunBaoDayMax = 3000

export function xunBaoDayCapOf(save?: Save | null): number {
  return xunBaoDayMax * cycleOf(save)
}

/** Fortune for one pull at a realm. Market and workshop prices build on it too. */
export function getXunBaoCost(jj: number): number {
  return jj >= 10 ? 5000 * 2 ** (jj - 10) : _xbJy[jj]
}

/** The highest realm that can be searched; the lowest is 1. */
export function xunBaoMaxTier(djj: number): number {
  return Math.min(djj, MAX_ITEM_TIER)
}
