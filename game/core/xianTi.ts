/**
 * 天赋体质: the talent physique, raised with dao-yun. It is awakened (觉醒) by chance, evolved (蜕变) to a higher tier
 * and tempered (淬炼) to nine layers. Severed (自斩) then, it leaves its origin (本源) for good and never comes back.
 * All origins of 天 and 仙 awaken 元始道体, the primordial body, which doubles every origin.
 * The caller of an action refreshes the combat power.
 */
import { countToday, leftToday } from './allowance'
import {
  djjOf,
  qualityColors,
  type XianTiAxis,
  xianTiCutDayMaxOf,
  xianTiCutRate,
  xianTiEvoDayMaxOf,
  xianTiEvolveBase,
  xianTiLvMax,
  xianTiOpenDjj,
  xianTiRefineByTier,
  xianTiTierK,
  xianTiTierWeight,
  xianTiUltRate,
  xianTiUnit,
  xianTiWakeDaoYun,
  xianTiXianVal,
} from './config'
import { daoYunOf, spendDaoYun } from './jinXing'
import { range, roundTo, sum } from './numbers'
import { rollWeighted, type Weights } from './random'
import { dayNOf, distinctIndexes, indexOrNone, recordOf, wholeFrom, wholeIn } from './repair'
import { done, type Refusal, type Result, refuse } from './result'
import type { Save, XianTi } from './save'
import { TIZHI, type TiZhi, TOTAL } from './tiZhi'

export { TIZHI }

/**
 * Indexed by tier, from 0 for 玄 to 3 for 仙; TIAN and XIAN below are positions in this list. The
 * names also serve as keys of qualityColors, so a name changed here alone would lose its colour
 * and get the default one.
 */
export const TIER_NAMES = ['玄', '地', '天', '仙']
const TIAN = 2
const XIAN = 3

export const AXIS_NAMES: Record<XianTiAxis, string> = {
  zl: '战力',
  atk: '攻击',
  hp: '血量',
  lg: '灵根',
  out: '产出',
}

/** The origins that the primordial body needs. */
export const NEED_IDS = range(TOTAL).filter(id => TIZHI[id].tier >= TIAN)

/** 凡体: no physique is held. */
const MORTAL_BODY = { id: -1, lv: 0, evoN: 0 }
const MORTAL_COLOR = '#8E8A7C'
const NOT_AWAKENED = '尚未觉醒天赋体质...'

type ByAxis = Record<XianTiAxis, number>

interface Origin extends TiZhi {
  id: number
  value: number // percent, or root points
}

interface Drawn {
  id: number
  name: string
  tier: number
  cost: number
}

export function tierName(tier: number): string {
  return TIER_NAMES[tier] ?? ''
}

export function tierColor(tier: number): string {
  return qualityColors[tierName(tier)] ?? '#2C3E50'
}

export function axisName(axis: XianTiAxis | ''): string {
  return axis && AXIS_NAMES[axis]
}

export function fmtVal(axis: XianTiAxis, value: number): string {
  return roundTo(value, 2) + (axis === 'lg' ? ' 点' : '%')
}

export function bonusText(axis: XianTiAxis, value: number): string {
  return `${axisName(axis)} +${fmtVal(axis, value)}`
}

/** In the whole table, whatever is severed. */
export function countOfTier(tier: number): number {
  // Never 0, because pick divides by it.
  return TIZHI.filter(physique => physique.tier === tier).length || 1
}

/** At the ninth layer. */
function fullVal(id: number): number {
  // The id of the mortal body, -1, finds no row and is worth nothing.
  if (!TIZHI[id]) return 0
  const { tier, axis } = TIZHI[id]
  // 仙 has a value of its own for each id; the lower tiers multiply the unit of the axis by the
  // factor of the tier and the number of layers.
  return tier === XIAN ? (xianTiXianVal[id] ?? 0) : xianTiUnit[axis] * xianTiTierK[tier] * xianTiLvMax
}

/** One of the ids, each with its even share of its tier's weight; -1, without a draw, where none has any. */
export function pick(ids: readonly number[], byTier: Weights = xianTiTierWeight): number {
  // The divisor counts the whole table, so severing thins out a tier instead of passing its weight
  // to the ids that remain. If a tier weighs 10 and has 5 ids, each weighs 2; with 2 of them gone
  // the tier weighs 6.
  const weights = ids.map(id => TIZHI[id].tier).map(tier => byTier[tier] / countOfTier(tier))
  return sum(weights) > 0 ? ids[rollWeighted(weights)] : -1
}

/**
 * Repairs the record, writes it back to the save and hands it out to be changed in place. refine
 * and cut call it again through their helpers before they write to the body they hold, so both
 * calls must yield the same object.
 */
export function state(save: Save): XianTi {
  const stored = recordOf(save.xianTi)
  const sac = distinctIndexes(stored.sac, 0, TOTAL - 1)
  const id = indexOrNone(stored.id, 0, TOTAL - 1)
  // An id that is already severed cannot be held: such a record falls back to the mortal body
  // without layers.
  const held = id >= 0 && !sac.includes(id)
  save.xianTi = Object.assign(stored, {
    id: held ? id : -1,
    lv: held ? wholeIn(0, xianTiLvMax, stored.lv) : 0,
    sac,
    evoN: wholeFrom(0, stored.evoN),
    ult: Boolean(stored.ult),
    cutDay: dayNOf(stored.cutDay),
    evoDay: dayNOf(stored.evoDay),
  })
  return save.xianTi
}

/** Only actions wait for the realm: an inherited physique works from birth on. */
export function isOpen(save: Save): boolean {
  return djjOf(save) >= xianTiOpenDjj
}

function heldOf(save: Save): TiZhi | undefined {
  return TIZHI[state(save).id]
}

function curVal(save: Save): number {
  const { id, lv } = state(save)
  // Grows evenly with the layers: at 3 of 9 it is a third of the full value.
  return fullVal(id) * (lv / xianTiLvMax)
}

/**
 * Applied whenever origins are read and not stored with them, so the primordial body also raises
 * those that were severed before it.
 */
export function sacRate(save: Save): number {
  return state(save).ult ? xianTiUltRate : xianTiCutRate
}

function originsOf(save: Save): Origin[] {
  const rate = sacRate(save)
  return state(save).sac.map(id => ({ id, ...TIZHI[id], value: fullVal(id) * rate }))
}

function byAxis(parts: { axis: XianTiAxis; value: number }[]): ByAxis {
  const total = { zl: 0, atk: 0, hp: 0, lg: 0, out: 0 }
  for (const { axis, value } of parts) total[axis] += value
  return total
}

/** The physique and all origins: `lg` in root points, the others as fractions. */
export function bonusOf(save: Save): ByAxis {
  const held = heldOf(save)
  const own = held ? [{ axis: held.axis, value: curVal(save) }] : []
  const { zl, atk, hp, lg, out } = byAxis([...own, ...originsOf(save)])
  // The parts are summed in percent and divided once: 30 and 15 on atk give 0.45. Root points are
  // an amount, not a share, and stay undivided.
  return { zl: zl / 100, atk: atk / 100, hp: hp / 100, lg, out: out / 100 }
}

/**
 * Origins alone, without the held physique, and in percent where bonusOf gives fractions.
 */
export function sourceList(save: Save) {
  const list = originsOf(save)
  const { ult } = state(save)
  return { list, total: byAxis(list), rate: sacRate(save), ult, count: list.length, need: NEED_IDS.length }
}

/** The ids that can still come. */
export function pool(save: Save): number[] {
  const { sac } = state(save)
  // The held id is still among them: wake cannot draw it, as it refuses while one is held, and
  // canEvolve filters it out by tier.
  return range(TOTAL).filter(id => !sac.includes(id))
}

function tooPoor(cost: number, deed: string): Refusal {
  return refuse(`道韵不足（需 ${cost}），先积攒道韵再来${deed}...`, 'daoyun')
}

/** Pays for one of the candidates, which takes the place of the held physique. */
function drawPhysique(save: Save, candidates: number[], cost: number, deed: string): Result<Drawn> {
  // The answer of the payment is not looked at, because both callers have compared the balance
  // with the cost. They have also refused an empty list, for which pick would answer -1.
  spendDaoYun(save, cost, `天赋体质 · ${deed}`)
  const id = pick(candidates)
  state(save).id = id
  const { name, tier } = TIZHI[id]
  return done(`${deed}【${name}】，消耗 ${cost} 道韵`, { id, name, tier, cost })
}

export function wake(save: Save): Result<Drawn> {
  const candidates = pool(save)
  if (!isOpen(save)) return refuse('需晋升真仙境后方可觉醒天赋体质...', 'realm')
  if (heldOf(save)) return refuse('已觉醒天赋体质，需先自斩本源方可再觉醒...', 'have')
  if (daoYunOf(save) < xianTiWakeDaoYun) return tooPoor(xianTiWakeDaoYun, '觉醒')
  if (candidates.length === 0) return refuse('已无可用体质...', 'empty')
  const result = drawPhysique(save, candidates, xianTiWakeDaoYun, '觉醒')
  // After the draw, because state sets the layers to 0 as long as the id is -1: a 1 written
  // earlier would be lost at the next call. The price of evolving starts afresh.
  Object.assign(state(save), { lv: 1, evoN: 0 })
  return result
}

function evolveCost(save: Save): number {
  // Doubles with each evolution of the physique: the base price, then 2, 4 and 8 times that.
  return xianTiEvolveBase * 2 ** state(save).evoN
}

export function evoLeft(save: Save): number {
  return leftToday(state(save).evoDay, xianTiEvoDayMaxOf(save))
}

export function canEvolve(save: Save): { ok: true; candidates: number[] } | Refusal {
  const held = heldOf(save)
  if (!isOpen(save)) return refuse('需晋升真仙境后方可蜕变...', 'realm')
  if (!held) return refuse(NOT_AWAKENED, 'none')
  if (held.tier === XIAN) return refuse('已至仙品，无法再蜕变...', 'max')
  if (evoLeft(save) < 1) return refuse('本日蜕变次数已用尽，需静候一日...', 'day')
  // Strictly higher, but not just the next tier: 玄 may leap straight to 仙, as the weights decide.
  const candidates = pool(save).filter(id => TIZHI[id].tier > held.tier)
  if (candidates.length === 0) return refuse('已无更高档位的体质可供蜕变...', 'empty')
  const cost = evolveCost(save)
  return daoYunOf(save) < cost ? tooPoor(cost, '蜕变') : { ok: true, candidates }
}

/** The layers stay. */
export function evolve(save: Save): Result<Drawn> {
  const check = canEvolve(save)
  if (!check.ok) return check
  // Read before evoN goes up, otherwise the player would be charged double the price that
  // canEvolve has checked.
  const cost = evolveCost(save)
  const body = state(save)
  body.evoN++
  countToday(body.evoDay)
  return drawPhysique(save, check.candidates, cost, '蜕变')
}

function refineCost(save: Save): number {
  // Without a physique this is the price of tier 0, which info still shows; refine refuses before
  // it gets here.
  return xianTiRefineByTier[heldOf(save)?.tier ?? 0]
}

export function refine(save: Save): Result<{ lv: number; cost: number }> {
  const body = state(save)
  if (!isOpen(save)) return refuse('需晋升真仙境后方可淬炼...', 'realm')
  if (!heldOf(save)) return refuse(NOT_AWAKENED, 'none')
  if (body.lv >= xianTiLvMax) return refuse('已淬炼至九重...', 'max')
  const cost = refineCost(save)
  if (!spendDaoYun(save, cost, '天赋体质 · 淬炼')) return tooPoor(cost, '淬炼')
  body.lv++
  return done(`淬炼至 ${body.lv} 重，消耗 ${cost} 道韵`, { lv: body.lv, cost })
}

export function cutLeft(save: Save): number {
  return leftToday(state(save).cutDay, xianTiCutDayMaxOf(save))
}

export function canCut(save: Save): { ok: true } | Refusal {
  const body = state(save)
  const held = heldOf(save)
  if (!isOpen(save)) return refuse('需晋升真仙境后方可自斩本源...', 'realm')
  if (!held) return refuse(NOT_AWAKENED, 'none')
  // Before the primordial body, only 天 and 仙 can be severed; after it, 玄 and 地 can be as well.
  if (held.tier < TIAN && !body.ult) return refuse('仅天品及以上体质可自斩本源...', 'tier')
  if (body.lv < xianTiLvMax) return refuse('需淬炼至九重方可自斩本源...', 'lv')
  if (cutLeft(save) < 1) return refuse('本日本源已固，需静候一日...', 'day')
  return { ok: true }
}

export function cut(save: Save): Result<Origin> {
  const check = canCut(save)
  if (!check.ok) return check
  const body = state(save)
  // Taken before MORTAL_BODY overwrites the id. The full value applies, as canCut has asked for
  // the last layer.
  const origin = { id: body.id, ...TIZHI[body.id], value: fullVal(body.id) * sacRate(save) }
  body.sac.push(origin.id)
  countToday(body.cutDay)
  Object.assign(body, MORTAL_BODY)
  return done(`自斩【${origin.name}】本源，永久得 ${bonusText(origin.axis, origin.value)}`, origin)
}

/** The origins of 天 and 仙 alone. */
export function sacCount(save: Save): number {
  // Severed 玄 and 地 are left out, or they would make up for a missing origin in ultReady.
  return state(save).sac.filter(id => NEED_IDS.includes(id)).length
}

function ultReady(save: Save): boolean {
  return sacCount(save) === NEED_IDS.length
}

function canUlt(save: Save): { ok: true } | Refusal {
  const body = state(save)
  if (!isOpen(save)) return refuse('需晋升真仙境...', 'realm')
  if (body.ult) return refuse('已觉醒元始道体...', 'ult')
  if (ultReady(save)) return { ok: true }
  return refuse(`尚未集齐全部天品与仙品本源（${sacCount(save)}/${NEED_IDS.length}）...`, 'need')
}

/** A physique that is held goes without leaving an origin, and can come again. */
export function ult(save: Save): Result {
  const check = canUlt(save)
  if (!check.ok) return check
  // With every 天 and 仙 severed by now, a physique that is given up here is of 玄 or 地.
  Object.assign(state(save), MORTAL_BODY, { ult: true })
  return done(`觉醒元始道体！本源之力尽皆翻倍（${xianTiUltRate * 100}%）`)
}

/**
 * Answers for the mortal body as well, with tier -1 and a name and colour of its own. Prices and
 * counts are given whatever the realm, while canCutFlag takes in all the conditions of canCut.
 */
export function info(save: Save) {
  const body = state(save)
  const held = heldOf(save)
  const tier = held?.tier ?? -1
  const axis: XianTiAxis | '' = held?.axis ?? ''
  return {
    open: isOpen(save),
    djj: djjOf(save),
    id: body.id,
    name: held?.name ?? '凡体',
    tier,
    tierName: tierName(tier),
    axis,
    axisName: axisName(axis),
    color: held ? tierColor(tier) : MORTAL_COLOR,
    lv: body.lv,
    lvMax: xianTiLvMax,
    curVal: curVal(save),
    curText: held ? bonusText(held.axis, curVal(save)) : '',
    wakeCost: xianTiWakeDaoYun,
    evoCost: evolveCost(save),
    evoLeft: evoLeft(save),
    evoMax: xianTiEvoDayMaxOf(save),
    refineCost: refineCost(save),
    cutLeft: cutLeft(save),
    cutMax: xianTiCutDayMaxOf(save),
    canCutFlag: canCut(save).ok,
    ultReady: ultReady(save),
    ult: body.ult,
    sacCount: sacCount(save),
    needAll: NEED_IDS.length,
    poolLeft: pool(save).length,
    daoYun: daoYunOf(save),
  }
}

export type PhysiqueInfo = ReturnType<typeof info>
export type Origins = ReturnType<typeof sourceList>
