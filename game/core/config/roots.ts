// 灵根: the spirit roots: five elements, variant roots (异灵根) and immortal roots (仙灵根), in percent.

import type { Save } from '../save'
import { lingCapBonus } from './cycle'
import { listOf } from './read'
import { djjOf } from './realm'

// The names stand in the order of the save's root lists.
export const WuXing = ['金', '木', '水', '火', '土']
export const YiLingGen = ['风', '雷', '冰']
export const XianLingGen = ['寰宇', '宙光']

/** From this pill tier on a variant-root pill brings an immortal root instead, with this chance. */
export const xianLingDjj = 10
export const xianLingRate = 1 / 2

/** The lowest realm of a reshaping pill (塑灵丹) that lifts the sum of the five elements above 100. */
export const SLD_CAP_TIER_MIN = 3

// 炼化虚空灵气: what roots have above 100 raises gains
export const lingGenOverDjj = 6 // from this major realm on
export const lingGenOverDaoYunDjj = 10 // from this one on dao-yun too

/** A root of one kind: its index in the name table and its percentage; `{ idx: -1, val: 0 }` = none. */
export interface Root {
  idx: number
  val: number
}

/** One stored root; whatever isn't a positive number counts as not held. */
function rootVal(stored: unknown): number {
  const val = Number(stored)
  return val > 0 && val < Infinity ? val : 0
}

function strongest(vals: number[]): Root {
  const val = Math.max(...vals)
  return val > 0 ? { idx: vals.indexOf(val), val } : { idx: -1, val: 0 }
}

/** The five elements in force. */
export function wuXingVals(save?: Save | null): number[] {
  const vals = listOf(save?.lingGen?.cur)
  return WuXing.map((_, i) => rootVal(vals[i]))
}

export function yiLingVals(save?: Save | null): number[] {
  const vals = listOf(save?.yiLingGen?.vals)
  return YiLingGen.map((_, i) => rootVal(vals[i]))
}

export function xianLingVals(save?: Save | null): number[] {
  const vals = listOf(save?.xianLingGen?.vals)
  return XianLingGen.map((_, i) => rootVal(vals[i]))
}

/** The strongest variant root, the first one of equals. */
export function yiLingOf(save?: Save | null): Root {
  return strongest(yiLingVals(save))
}

/** The strongest immortal root, the first one of equals. */
export function xianLingOf(save?: Save | null): Root {
  return strongest(xianLingVals(save))
}

/** The values, both ends included, that a variant-root or immortal-root pill of a realm can bring. */
export function getYiLingRange(tier: number, save?: Save | null): { lo: number; hi: number } {
  const lo = 50 + 20 * (Math.max(tier, 1) - 1) + lingCapBonus(save)
  return { lo, hi: lo + 10 }
}

/** How much the five elements may add up to in one reshape with a pill of a realm (0 = without a pill). */
export function sldCapOf(tier?: number, save?: Save | null): number {
  const base = tier && tier >= SLD_CAP_TIER_MIN ? 100 + (tier - 2) * 20 : 100
  return base + lingCapBonus(save)
}

/** The root of the three-realm opponents of a major realm. */
export function xianLingCapOf(djj: number, save?: Save | null): number {
  return sldCapOf(djj, save)
}

/** 炼化虚空灵气 in percentage points, with its fractions. Each root counts with what it has above 100. */
export function lingGenOverBonus(save?: Save | null): number {
  if (!save || djjOf(save) < lingGenOverDjj) return 0
  const roots = [...listOf(save.lingGen?.cur).map(rootVal), ...yiLingVals(save), ...xianLingVals(save)]
  return roots.reduce((sum, val) => sum + Math.max(0, val - 100), 0) / 5
}

/** What 炼化虚空灵气 makes of every dao-yun gain. */
export function lingGenOverDaoYunMul(save?: Save | null): number {
  return djjOf(save) < lingGenOverDaoYunDjj ? 1 : 1 + lingGenOverBonus(save) / 100
}
