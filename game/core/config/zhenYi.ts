// 真意感悟: true intent. Divine pills and pill materials are burnt to raise nine root axes realm by realm.
// Its first stage is the root blessing (灵根天眷): reshaping a root then keeps the best of several draws.

import type { Save } from '../save'
import { QUAN } from './quan'
import { wholeFrom } from './read'

// What opens it: a cycle, an authority and a major realm
export const zhenYiGateCycle = 3
export const zhenYiGateQuan = QUAN.qiYun
export const zhenYiOpenDjj = 1 // here an act raises the root blessing only
export const zhenYiWuDjj = 2 // from here on also the five elements (五行真意)
export const zhenYiLateDjj = 12 // from here on an act raises all nine axes at once, when all are lit
export const zhenYiDaoZuDjj = 14 // the final realm, where one last act perfects the roots

/** Acts for each major realm, by cycle - `zhenYiGateCycle`; the last entry holds for all later cycles. */
export const zhenYiTotalPerRealm = [1, 2, 3]

/** Percentage points of an axis level when its root is as high as the anchor of its group. */
export const zhenYiPer = 5

/** 阴阳 takes the immortal roots in full from this major realm on, below it only this share of them. */
export const zhenYiYinDjjFull = 11
export const zhenYiYinCoefHalf = 0.5

export const zhenYiBoostName = '灵根天眷'
export const zhenYiMaxName = '灵根极意'
export const zhenYiMaxDesc = '五行五条与异 / 仙灵根值全部达到本周目上限（不涨层数）'

/** Numerals for a number of draws; a number beyond them is shown in digits. */
const _zhenYiRollNum: Partial<Record<number, string>> = {
  2: '两',
  3: '三',
  4: '四',
  5: '五',
  6: '六',
  7: '七',
  8: '八',
}

/** The level of the root blessing, 0 = none. Root reshaping asks for it without knowing true intent. */
export function lingGenBoostLv(save?: Save | null): number {
  return wholeFrom(0, save?.transcend?.lingGenBoost)
}

export function lingGenBoostOn(save?: Save | null): boolean {
  return lingGenBoostLv(save) > 0
}

/** How many draws root reshaping makes, to keep the best. */
export function lingGenBoostRolls(save?: Save | null): number {
  return 1 + lingGenBoostLv(save)
}

/** What a level of the root blessing does; level 0 tells what the first one will do. */
export function zhenYiBoostDescOf(lv: number): string {
  const rolls = lv > 0 ? 1 + lv : 2
  return `塑灵丹 / 异 / 仙灵丹${_zhenYiRollNum[rolls] ?? rolls}次取大 · 五行其余可为 0（上限不变）`
}
