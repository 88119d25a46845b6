// 重塑: drawing new roots. The result waits to be stabilised and pushes out whatever waited before.
import {
  getYiLingRange,
  lingGenBoostOn,
  lingGenBoostRolls,
  type Root,
  WuXing,
  xianLingDjj,
  xianLingRate,
} from '../../../core/config'
import { rollInt } from '../../../core/draws'
import { gainJiYuan, spendJiYuan } from '../../../core/economy'
import { removeFromBag } from '../../../core/items'
import { range } from '../../../core/numbers'
import { next, rollWeighted } from '../../../core/random'
import { type Done, done, type Result, refuse } from '../../../core/result'
import type { ItemCode, Save } from '../../../core/save'
import { BAND_WIDTH, bandFoot, boostedRATE, type RootPill, sldInfo } from './pills'
import {
  dropPend,
  ensure,
  maxOf,
  namesOf,
  RARE_GROUPS,
  type RareGroup,
  rootLabel,
  type Strongest,
  setElements,
} from './roots'

/** Fortune for a reshape, and for a swap. */
export const CHONGSU_COST = 20

/** What the elements add up to without any help. The four others keep a point each of it. */
const PLAIN_TOTAL = 100
const OTHERS = 4

/** The strongest of five new elements, or one variant or immortal root. */
type Reshaped = { best: Strongest } | { yi: Root; xian: boolean }

const highestOf = (rolls: number, draw: () => number) => Math.max(...range(rolls).map(draw))

function dropAllPending(save: Save): void {
  setElements(save, 'max', [])
  for (const group of RARE_GROUPS) dropPend(save, group)
}

/** The band's share of a plain total becomes the same share of a larger one, but stays the strongest. */
function stretch(value: number, total: number, allowZero: boolean): number {
  if (total <= PLAIN_TOTAL) return value
  const least = Math.ceil((allowZero ? total : total + OTHERS) / WuXing.length)
  return Math.max(least, Math.round((value * (total - OTHERS)) / (PLAIN_TOTAL - OTHERS)))
}

/** Four values up to `cap` that add up to `rest`. The last has no choice, and still takes its draw. */
function splitRest(rest: number, cap: number, allowZero: boolean): number[] {
  const min = allowZero ? 0 : 1
  const values: number[] = []
  for (let after = OTHERS - 1, left = rest; after >= 0; after--) {
    const value = rollInt(Math.max(min, left - cap * after), Math.min(cap, left - min * after))
    values.push(value)
    left -= value
  }
  return values
}

function rollElements(save: Save, { mode, scale, cap: total }: RootPill): number[] {
  const allowZero = lingGenBoostOn(save)
  const weights = boostedRATE(scale)
  const band = highestOf(mode === 'suling' ? lingGenBoostRolls(save) : 1, () => rollWeighted(weights))
  const drawn = Math.min(bandFoot(band) + rollInt(0, BAND_WIDTH - 1), PLAIN_TOTAL - OTHERS)
  const main = stretch(drawn, total, allowZero)
  const dex = rollInt(0, WuXing.length - 1)
  const mayTie = allowZero || main === bandFoot(0) // five times 20 is the only way to make 100 of it
  const values = splitRest(total - main, mayTie ? main : main - 1, allowZero)
  values.splice(dex, 0, main)
  return values
}

function reshapeElements(save: Save, pill: RootPill): Done<Reshaped> {
  const values = rollElements(save, pill)
  dropAllPending(save)
  setElements(save, 'max', values)
  const best = maxOf(values)
  return done(`重塑完成，待稳固：${rootLabel('wu', best.dex)}${best.v}%（稳固后生效）`, { best })
}

function rollRoot(save: Save, group: RareGroup, tier: number): Root {
  const { lo, hi } = getYiLingRange(tier, save)
  const idx = rollInt(0, namesOf(group).length - 1)
  return { idx, val: highestOf(lingGenBoostRolls(save), () => rollInt(lo, hi)) }
}

/** A variant root is always drawn first, also when an immortal one then takes its place. */
function condenseRoot(save: Save, { tier }: RootPill): Done<Reshaped> {
  const variant = rollRoot(save, 'yi', tier)
  const xian = tier >= xianLingDjj && next() < xianLingRate
  const group = xian ? 'xian' : 'yi'
  const root = xian ? rollRoot(save, group, tier) : variant
  dropAllPending(save)
  ensure(save, group).pend = { ...root }
  const found = `${rootLabel(group, root.idx)} ${root.val}%（稳固后生效）`
  return done((xian ? '仙灵根已凝聚：' : '异灵根已凝聚：') + found, { yi: root, xian })
}

export function chongSu(save: Save, sldCode: ItemCode): Result<Reshaped> {
  const pill = sldInfo(sldCode, save)
  if (pill.mode === 'zhuanling') return refuse('转灵丹请走「转灵」，选两条同类灵根互换...')
  if (!spendJiYuan(save, CHONGSU_COST, '重塑灵根')) return refuse('机缘不足，重塑灵根失败...')
  if (pill.mode !== 'random' && !removeFromBag(save, sldCode, 1)) {
    gainJiYuan(save, CHONGSU_COST, '重塑灵根退回')
    return refuse(pill.mode === 'yiling' ? '异灵丹不足，重塑灵根失败...' : '塑灵丹不足，重塑灵根失败...')
  }
  return pill.mode === 'yiling' ? condenseRoot(save, pill) : reshapeElements(save, pill)
}
