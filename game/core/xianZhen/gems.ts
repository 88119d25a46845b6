// 先天灵宝: what gems there are, what one is worth, and how many a piece of equipment holds. A gem's code is Y0, its
// series' letter and its quality.
import {
  type DaoWenVals,
  daoWenVal,
  QD_SHEN,
  QD_XIAN,
  qualityNames,
  shenGemMul,
  xianZhenSeries,
} from '../config'
import { getGoods, parseCode } from '../items'
import { listOf } from '../repair'
import type { ItemCode } from '../save'

export const SERIES = ['A', 'B', 'C', 'D', 'E'] as const
export type Series = (typeof SERIES)[number]

export interface Gem {
  code: ItemCode
  series: Series
  si: number // index of the series
  qd: number
}

export function isSeries(letter: string): letter is Series {
  return SERIES.some(series => series === letter)
}

export function gemAt(series: Series, qd: number): Gem {
  return { code: `Y0${series}${qd}`, series, si: SERIES.indexOf(series), qd }
}

export function parseGem(code: unknown): Gem | null {
  const item = typeof code === 'string' ? parseCode(code) : null
  if (item?.cat !== 'Y' || item.tier !== 0 || item.qd > QD_SHEN || !isSeries(item.slot)) return null
  return gemAt(item.slot, item.qd)
}

export function isGemCode(code: unknown): boolean {
  return parseGem(code) !== null
}

export function isEquipCode(code: ItemCode): boolean {
  return parseCode(code)?.cat === 'A'
}

export const nameOf = (gem: Gem) => getGoods(gem.code).name

export function gemName(si: number, qd: number): string {
  return nameOf(gemAt(SERIES[si], qd))
}

/** Series and quality alone, for a list of several. */
export function gemShortName(code: ItemCode): string {
  const gem = parseGem(code)
  return gem ? `${xianZhenSeries[SERIES.indexOf(gem.series)]}·${qualityNames[gem.qd]}` : ''
}

/** The dao-pattern entry that a series takes its value from. There is none for damage reduction. */
const ENTRY_OF: Record<Series, (entries: DaoWenVals) => number> = {
  A: ([, zhanLi]) => zhanLi,
  B: ([, , , , atk]) => atk,
  C: ([, , , hp]) => hp,
  D: ([, , lingGen]) => lingGen,
  E: ([, zhanLi]) => zhanLi,
}

/** Points for series D, percent for the others. */
export function unitValOf(series: Series, qd: number): number {
  if (qd === QD_SHEN) return unitValOf(series, QD_XIAN) * shenGemMul
  return daoWenVal[qd] ? ENTRY_OF[series](daoWenVal[qd]) / 2 : 0
}

/** One for each quality up to 仙; 0 for what is no equipment. */
export function slotsOfEquip(code: ItemCode): number {
  const item = parseCode(code)
  return item?.cat === 'A' ? Math.min(item.qd, QD_XIAN) + 1 : 0
}

/** Sorts the gems stored for a piece of equipment: one of each series fits while slots are left. */
export function fitGems(equip: ItemCode, stored: unknown): { fitted: Gem[]; spare: Gem[] } {
  const fitted: Gem[] = []
  const spare: Gem[] = []
  for (const code of typeof stored === 'string' ? [stored] : listOf(stored)) {
    const gem = parseGem(code)
    if (!gem) continue
    const fits = fitted.length < slotsOfEquip(equip) && !fitted.some(other => other.series === gem.series)
    if (fits) fitted.push(gem)
    else spare.push(gem)
  }
  return { fitted, spare }
}
