// 体质: disciples share the player's 23 physiques, with effects of their own. One is never lost, it can only rise.
import { spTierWByGen, type XianTiAxis } from '../config'
import { pickOne, salted } from '../draws'
import { range } from '../numbers'
import { wholeFrom } from '../repair'
import type { Recruit, Save } from '../save'
import { TIZHI, type TiZhi, TOTAL } from '../tiZhi'
import { pick } from '../xianTi'
import { byGen } from './birth'

interface Effects {
  zl?: number // factor on power
  over?: number // on the chance of a step beyond the stable zone
  lgCap?: number // on the root's cap
  yj?: number // on the stages of a mood raise
  dao?: number // on an immortal's aid to the great daos
  dr?: number // share taken off the power that a crossing asks for
  k?: number // added to the daily growth factor
  yjCap?: number // added to the mood's cap
  bt?: number // with any value: body layers come in pairs
  immune?: number // with any value: dies neither of age nor at a crossing
}

type Physique = TiZhi & Effects

export const NO_SP = -1
export const SP_TIER_MAX = 3

const SP_IDS = range(TOTAL)

const SP_AXIS_FIELD = { zl: 'zl', atk: 'over', hp: 'dr', lg: 'lgCap', out: 'k' } as const

/** The effect of a physique's axis by its tier, 玄 to 仙. Only two axes reach 仙. */
const SP_TIER = {
  zl: [1.09, 1.18, 1.27, 1.36],
  over: [1.05, 1.1, 1.15],
  dr: [0.03, 0.06, 0.09],
  lgCap: [1.09, 1.18, 1.27],
  k: [0.4, 0.8, 1.2, 1.5],
}

/** What some have besides, by id. */
const SP_SIGN: Partial<Record<number, Effects>> = {
  3: { bt: 1.5 },
  8: { dr: 0.05 },
  10: { yj: 1.3, yjCap: 1 },
  11: { yj: 1.3, yjCap: 1 },
  13: { k: 1.2 },
  14: { immune: 1 },
  15: { dr: 0.06 },
  21: { dao: 1.5 },
}

export const SP_FX: readonly Physique[] = TIZHI.map(({ name, tier, axis }, id) => {
  const field = SP_AXIS_FIELD[axis]
  return { name, tier, axis, [field]: SP_TIER[field][tier], ...SP_SIGN[id] }
})

/** What the probability notice says of each physique. */
export const SP_DESC = [
  ...'战力加成 越限概率 死劫减免 灵根/道体 战力加成 日进系数 死劫减免 灵根上限'.split(' '),
  ...'战力/死劫 死劫减免 越限/意境 灵根/意境 日进系数 战力/日进 免死/日进 越限/死劫'.split(' '),
  ...'越限概率 越限概率 越限概率 死劫减免 死劫减免 灵根/成仙 日进系数'.split(' '),
]

export function spOf(d?: Pick<Recruit, 'sp'> | null): Physique | null {
  return (d && SP_FX[d.sp]) ?? null
}

export function spName(sp: number): string {
  return spOf({ sp })?.name ?? ''
}

/** -1 without a physique. */
export function spTierOf(sp: number): number {
  return spOf({ sp })?.tier ?? -1
}

/** Every draw below takes the caller's stream or, with a salt, one of its own. */
function onStream(save: Save, salt: number | undefined, draw: () => number): number {
  return salt === undefined ? draw() : salted(save, salt, draw)
}

/** A higher aptitude favours the higher tiers. */
export function rollSp(save: Save, gen: number, salt?: number): number {
  return onStream(save, salt, () => pick(SP_IDS, byGen(spTierWByGen, gen)))
}

/** One of a tier, of that axis if the tier has any. */
export function spTierPick(save: Save, tier: number, axis: XianTiAxis | '', salt?: number): number {
  const ofTier = SP_IDS.filter(id => SP_FX[id].tier === tier)
  const ofAxis = ofTier.filter(id => SP_FX[id].axis === axis)
  return onStream(save, salt, () => pickOne(ofAxis.length > 0 ? ofAxis : ofTier))
}

/** The gift of 玄武: so many tiers up, and whoever has no physique rises as if from 玄. Draws only where it can raise. */
export function spTongRaise(save: Save, sp: number, steps: number, salt?: number): number {
  const { tier = 0, axis = '' as const } = spOf({ sp }) ?? {}
  const target = Math.min(tier + wholeFrom(0, steps), SP_TIER_MAX)
  return target > tier ? spTierPick(save, target, axis, salt) : sp
}

/** One tier up; never makes a physique from none. */
export function spUpOne(save: Save, sp: number, salt?: number): number {
  return spOf({ sp }) ? spTongRaise(save, sp, 1, salt) : sp
}
