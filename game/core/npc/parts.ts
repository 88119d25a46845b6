// What opponents are made of. Every function draws in the order in which it is written, and so do its callers.
import type { Opponent } from '../battle'
import { WuXing, XianLingGen, YiLingGen } from '../config'
import { pickOne, rollInt } from '../draws'
import { range } from '../numbers'
import { EQUIP_SLOT, next, rollWeighted } from '../random'
import type { ItemCode, LingChong } from '../save'
import { type IntentInfo, info, jyForLevel, makeCode, SLOT_COUNT, TOP_LEVEL, XIAN_PZ } from '../yijing'
import { LEGACY_BASE } from './legacy'
import { MING, XING } from './names'

export interface Foe extends Opponent {
  name: string
  acLev: number
  wxName: string // the main root in a word
  lingChong: LingChong // beasts don't fight
}

/** An opponent with an element for a main root, and with intents. */
export interface Cultivator extends Foe {
  wx: number
  yiJing: (IntentInfo | null)[]
}

/** The realm levels that one grade of an opponent's intents lasts. */
const LEVELS_PER_GRADE = 15
const MAT_SLOTS = 'ABCD'

/** The power by which opponents of a major realm are measured: that of its best ancient. */
export function yardstick(djj: number): number {
  return LEGACY_BASE[LEGACY_BASE.length - 1] * 10 ** djj
}

/** The level 大圆满 of a major realm. */
export function perfection(djj: number): number {
  return 10 * djj + 9
}

export function rollLevel(djj: number): number {
  return rollInt(10 * djj, perfection(djj))
}

/** Within a tenth of the given power. */
export function rollPower(power: number): number {
  return Math.round(power * (0.9 + next() * 0.2))
}

export function rollName(rng = next): string {
  return pickOne(XING, rng) + pickOne(MING, rng)
}

export function beasts(firstLevel = 0): LingChong {
  return { levels: [firstLevel, 0, 0, 0], skills: [firstLevel, 0, 0, 0] }
}

/** One intent of each element, from the main one on; grade and level rise with the realm level. */
export function makeYiJing(acLev: number, main: number): Cultivator['yiJing'] {
  const pz = Math.min(XIAN_PZ, Math.floor(acLev / LEVELS_PER_GRADE))
  const level = Math.floor(((acLev % LEVELS_PER_GRADE) * (TOP_LEVEL + 1)) / LEVELS_PER_GRADE)
  const jy = jyForLevel(pz, level)
  return range(SLOT_COUNT).map(slot => info(makeCode((main + slot) % WuXing.length, pz, slot, jy)))
}

/** One strong element among four weak ones, in six draws. */
export function rollElements(rng = next): Pick<Cultivator, 'lingGen' | 'wx' | 'wxName'> {
  const wx = rollInt(0, WuXing.length - 1, rng)
  const main = rollInt(20, 59, rng)
  return { lingGen: WuXing.map((_, at) => (at === wx ? main : rollInt(0, 14, rng))), wx, wxName: WuXing[wx] }
}

export type Roots = Pick<Foe, 'lingGen' | 'yiLingGen' | 'xianLingGen' | 'wxName'>

const plainElements = () => WuXing.map(() => 10)

export function elementRoot(wx: number, val: number): Roots & { wx: number } {
  return { lingGen: plainElements().fill(val, wx, wx + 1), wx, wxName: WuXing[wx] }
}

export function variantRoot(idx: number, val: number): Roots {
  return { lingGen: plainElements(), yiLingGen: { idx, val }, wxName: YiLingGen[idx] }
}

export function rollVariantRoot(val: number): Roots {
  return variantRoot(rollInt(0, YiLingGen.length - 1), val)
}

export function rollImmortalRoot(val: number): Roots {
  const idx = rollInt(0, XianLingGen.length - 1)
  return { lingGen: plainElements(), xianLingGen: { idx, val }, wxName: XianLingGen[idx] }
}

/** What the beaten leave behind: an alchemy material or, as often, a forging material of any slot. */
export function rollMaterial(tier: number, qd: number): ItemCode {
  return next() < 0.5 ? `D${tier}A${qd}` : `C${tier}${MAT_SLOTS[rollWeighted(EQUIP_SLOT)]}${qd}`
}
