// What can be raised in a disciple: treasures, body, mood and root; and the power that they add up to.
import { getXiuWeiZhanLi, qualityNames, WuXing, XianLingGen, YiLingGen } from '../config'
import { sum, wholePercent } from '../numbers'
import type { Disciple, Save } from '../save'
import { byGen, hashOf, QD_MAX, raceOf } from './birth'
import { spOf, spTierOf } from './physique'

/** The qualities of treasure, body and mood, 黄 to 仙. */
export const TR_QD_NAMES = qualityNames.slice(0, QD_MAX + 1)

/** A stored index of a table whose last row is `max`; the first row for anything else. */
function indexUpTo(max: number, value: unknown): number {
  return typeof value === 'number' && value >= 0 && value <= max ? Math.floor(value) : 0
}

export function qdOf(value: unknown): number {
  return indexUpTo(QD_MAX, value)
}

// 宝物, treasures

export const TR_MAX = 4
/** Percent of power for a piece, by its quality. */
export const TR_COEF = [5, 6, 8, 10, 13]

/** The record's own counts by quality, mended. Pieces from before there were qualities count as 黄. */
export function trsOf(d: Disciple): number[] {
  if (!Array.isArray(d.trs) || d.trs.length !== TR_QD_NAMES.length) {
    const old = typeof d.tr === 'number' && d.tr > 0 ? Math.min(Math.floor(d.tr), TR_MAX) : 0
    d.trs = [old, 0, 0, 0, 0]
  }
  for (const [qd, count] of d.trs.entries()) if (!Number.isFinite(count) || count < 0) d.trs[qd] = 0
  if (typeof d.tr === 'number') delete d.tr
  return d.trs
}

export function trTotal(d: Disciple): number {
  return sum(trsOf(d))
}

function trCoef(d: Disciple): number {
  return sum(trsOf(d).map((count, qd) => count * TR_COEF[qd]))
}

/** The best quality held, -1 without a piece. */
export function trBest(d: Disciple): number {
  return trsOf(d).reduce((best, count, qd) => (count > 0 ? qd : best), -1)
}

// 道体, the body, and 意境, the mood: so many layers or stages of one quality, which every raise may lift

export const BT_MAX = 9
const YJ_CAP_BASE = 4

/** Percent of power for a layer and for a stage, by quality. */
export const BT_COEF = [3, 3.5, 4, 4.5, 5]
export const YJ_COEF = [10, 12, 13, 15, 16]

/** The chance of a better quality while there is room to grow, and once there is none. */
export const BT_UP_P = 0.3
export const BT_FULL_UP_P = 0.7
export const YJ_UP_P = 0.3
export const YJ_FULL_UP_P = 0.7

/** Points that a physique adds to it: to the body's by its tier, to the mood's by its id (太阳体, 太阴体). */
export const SP_TIER_BT_UP = [5, 10, 15, 25]
export const YJ_UP_SP: Record<number, number> = { 10: 15, 11: 15 }

const withPoints = (chance: number, points = 0) => Math.min(100, wholePercent(chance) + points) / 100

export function btQOf(d: Disciple): number {
  return qdOf(d.btQ)
}

export function yjQOf(d: Disciple): number {
  return qdOf(d.yjQ)
}

export function yjCapOf(d: Disciple): number {
  return YJ_CAP_BASE + (spOf(d)?.yjCap ?? 0) + (raceOf(d).yj ? 1 : 0)
}

function yjBonus(d: Disciple): number {
  return (d.yj * YJ_COEF[yjQOf(d)]) / 100
}

export function btUpP(d: Disciple): number {
  return withPoints(d.bt >= BT_MAX ? BT_FULL_UP_P : BT_UP_P, SP_TIER_BT_UP[spTierOf(d.sp)])
}

export function yjUpP(d: Disciple): number {
  return withPoints(d.yj >= yjCapOf(d) ? YJ_FULL_UP_P : YJ_UP_P, YJ_UP_SP[d.sp])
}

// 灵根, the root: a value in percent, a line that only rises, and an attribute within the line

export const LG_KIND = ['五行', '异灵根', '仙灵根']
const LG_KIND_MAX = LG_KIND.length - 1
export const LG_POOL = [WuXing, YiLingGen, XianLingGen]
/** Factor on power, by line. */
export const LG_ATTR_MUL = [1, 1.1, 1.2]

/** The aptitude from which a line can be left, and the chance that it and each one above it add. */
const LG_UP_MIN_GEN = [1, 3]
const LG_UP_STEP_P = 0.1

/** By aptitude. */
const LG_CAP = [120, 140, 160, 180, 200]

export function lgCapOf(d: Disciple): number {
  return Math.round(byGen(LG_CAP, d.gen) * (spOf(d)?.lgCap ?? 1))
}

export function lgKindOf(d: Pick<Disciple, 'lgKind'>): number {
  return indexUpTo(LG_KIND_MAX, d.lgKind)
}

/** One of `n` attributes, always the same for an id. */
export function lgIdxFromId(id: unknown, n: number): number {
  return n > 0 ? hashOf(id, 0, 31, 2 ** 31) % n : 0
}

/** A record from before there were attributes gets its own here, for good. */
export function lgIdxOf(d: Disciple): number {
  const { length } = LG_POOL[lgKindOf(d)]
  if (d.lgIdx === undefined) d.lgIdx = lgIdxFromId(d.id, length)
  return indexUpTo(length, d.lgIdx) % length
}

export function lgAttrName(d: Disciple): string {
  return LG_POOL[lgKindOf(d)][lgIdxOf(d)]
}

export function lgLabelOf(d: Disciple): string {
  return `${lgAttrName(d)}灵根`
}

function lgAttrMul(d: Disciple): number {
  return LG_ATTR_MUL[lgKindOf(d)]
}

/** The chance that a raise of the root lifts its line. */
export function lgUpP(d: Pick<Disciple, 'gen' | 'lgKind'>): number {
  const from = LG_UP_MIN_GEN[lgKindOf(d)] ?? Infinity
  return d.gen >= from ? (d.gen - from + 1) * LG_UP_STEP_P : 0
}

// 战力, power

/** Factor on power, by aptitude. */
export const GEN_COEF = [1, 1.05, 1.1, 1.2, 1.3]

/** Decides over the disciple's own life and trials; none of it reaches the player's fights. */
export function zlOf(_save: Save, d: Disciple): number {
  const factor =
    (1 + d.lg / 100 + yjBonus(d)) *
    byGen(GEN_COEF, d.gen) *
    (1 + (d.bt * BT_COEF[btQOf(d)]) / 100) *
    (raceOf(d).zl ?? 1) *
    (1 + trCoef(d) / 100) *
    (spOf(d)?.zl ?? 1) *
    lgAttrMul(d)
  return Math.round(getXiuWeiZhanLi(d.acLev) * factor)
}
