// What the workshop asks. Fortune prices follow the recycle price of a 仙 cultivation pill of the player's realm.
import { huiShouValue, withDiscount } from '../../pkgPlay/core/market'
import {
  daoBoxPrice as DAO_BOX_PRICES,
  daoBoxOpenDjj,
  djjOf,
  QD_SHEN,
  QD_XIAN,
  wuTaiPriceMul,
} from '../config'
import { addStone, stoneCount } from '../daowen'
import { getJiYuan, spendJiYuan } from '../economy'
import { daoYunOf, spendDaoYun } from '../jinXing'
import type { Save } from '../save'
import { DENOM } from '../unit'

const BOX_PRICE_MUL = 2

function huiShouDanOf(tier: number): number {
  return huiShouValue(`B${tier}A${QD_XIAN}`)
}

/** Fortune for one gem of 天机宝匣. */
export function boxPrice(save: Save, discount = 0): number {
  return withDiscount(huiShouDanOf(djjOf(save)) * BOX_PRICE_MUL, discount)
}

/** Fortune for one brew. */
export function refinePrice(save: Save, discount = 0): number {
  return withDiscount(huiShouDanOf(djjOf(save)) * wuTaiPriceMul, discount)
}

/** Dao-yun for one gem of 天机道匣, 0 before it opens. */
export function daoBoxPrice(save: Save): number {
  return DAO_BOX_PRICES[djjOf(save) - daoBoxOpenDjj] ?? 0
}

/** Of fusing and converting. */
export interface Cost {
  kind: 'xianYuan' | 'daoYun' | 'stone'
  n: number
}

interface Currency {
  word: string
  held(save: Save): number
  spend(save: Save, n: number, note: string): void
}

const CURRENCIES: Record<Cost['kind'], Currency> = {
  xianYuan: {
    word: '仙缘',
    held: save => getJiYuan(save) / DENOM,
    spend: (save, n, note) => spendJiYuan(save, n * DENOM, note),
  },
  daoYun: {
    word: '道韵',
    held: save => daoYunOf(save),
    spend: (save, n, note) => spendDaoYun(save, n, note),
  },
  stone: {
    word: '块神品道纹玉',
    held: save => stoneCount(save, QD_SHEN),
    spend: (save, n) => addStone(save, QD_SHEN, -n),
  },
}

/** By the quality of the gem that goes in. */
const CONV_COST: Cost[] = [
  { kind: 'xianYuan', n: 50 },
  { kind: 'xianYuan', n: 100 },
  { kind: 'daoYun', n: 200 },
  { kind: 'daoYun', n: 400 },
  { kind: 'stone', n: 4 },
  { kind: 'stone', n: 8 },
]

/** Twice as much; 神 gems are not fused. */
const FUSE_COST: Cost[] = CONV_COST.slice(0, -1).map(({ kind, n }) => ({ kind, n: 2 * n }))

const NO_COST: Cost = { kind: 'stone', n: 0 }

export function fuseCostOf(qd: number): Cost {
  return { ...(FUSE_COST[qd] ?? NO_COST) }
}

export function convCostOf(qd: number): Cost {
  return { ...(CONV_COST[qd] ?? NO_COST) }
}

export function costText({ kind, n }: Cost): string {
  return `${n} ${CURRENCIES[kind].word}`
}

export function timesAffordable(save: Save, { kind, n }: Cost): number {
  return Math.max(0, Math.floor(CURRENCIES[kind].held(save) / n))
}

export function canPayCost(save: Save, { kind, n }: Cost): boolean {
  return CURRENCIES[kind].held(save) >= n
}

/** False, changing nothing, when the player can't pay. */
export function payCost(save: Save, cost: Cost, note: string): boolean {
  if (!canPayCost(save, cost)) return false
  if (cost.n > 0) CURRENCIES[cost.kind].spend(save, cost.n, note)
  return true
}
