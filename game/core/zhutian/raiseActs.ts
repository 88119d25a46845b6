// The six ways to raise a disciple: what each costs, what it does, and when it has nothing left to give.
import { getJingJie } from '../config'
import { rollInt } from '../draws'
import { wholePercent } from '../numbers'
import { next, rollWeighted } from '../random'
import type { Disciple, RaiseAct, Save } from '../save'
import { num } from '../unit'
import { qdUp } from '../xianZhi'
import {
  BT_FULL_UP_P,
  BT_MAX,
  BT_UP_P,
  btQOf,
  btUpP,
  LG_POOL,
  lgCapOf,
  lgKindOf,
  lgLabelOf,
  lgUpP,
  qdOf,
  TR_MAX,
  TR_QD_NAMES,
  trsOf,
  trTotal,
  YJ_FULL_UP_P,
  YJ_UP_P,
  yjCapOf,
  yjQOf,
  yjUpP,
} from './attributes'
import { byGen, QD_MAX, raceOf } from './birth'
import { FU_MUL } from './death'
import { layerProgress, pour } from './disciple'
import { isSated } from './growth'
import { spOf } from './physique'

/** A raise counts once, twice or three times: the names, and the odds by aptitude. */
export const GAIN_TIER = ['小成', '大成', '圆满']
/**
 * Each row adds up to 100, so the weights read as percent. The average count climbs from 1.35 in
 * the first row (0.7 + 2 × 0.25 + 3 × 0.05) to 2 in the last.
 */
export const GAIN_W = [
  [70, 25, 5],
  [60, 30, 10],
  [50, 35, 15],
  [40, 38, 22],
  [30, 40, 30],
]

/** The odds of a given treasure's quality. */
export const TR_QD_W = [70, 22, 4.8, 2.4, 0.8]

const LG_STEP = 5

export interface Effect {
  /** How many times it counted. */
  roll: number
  effect: string
}

/** The first draw of every raise that has room to grow. */
function rollGain(d: Disciple): { roll: number; tag: string } {
  // The draw is an index from 0, and a roll counts from 1: index 2 gives roll 3 and the tag 圆满.
  const tier = rollWeighted(byGen(GAIN_W, d.gen))
  return { roll: tier + 1, tag: GAIN_TIER[tier] }
}

/**
 * For outcomes without a gain draw: a raise of something already full, or the ward.
 */
const once = (effect: string): Effect => ({ roll: 1, effect })

function pourCultivation(d: Disciple, save: Save): Effect {
  const { roll, tag } = rollGain(d)
  const { gain, layers } = pour(d, roll)
  const climb = layers > 0 ? `，连破 ${layers} 层至${getJingJie(d.acLev)}` : ''
  // Read after pour, so the percentage belongs to the layer reached and not to the one left.
  const progress = wholePercent(layerProgress(d))
  return { roll, effect: `修为 +${num(save, gain)}${climb}（本境 ${progress}%）· ${tag}` }
}

function trsBrief(counts: number[]): string {
  const held = counts.map((count, qd) => (count > 0 ? `${TR_QD_NAMES[qd]}×${count}` : ''))
  return held.filter(Boolean).join('·') || '无'
}

/**
 * Moves one piece up a quality, so the total stays: [0, 2, 5, 0, 0] becomes [0, 1, 6, 0, 0]. It
 * needs a piece below the top quality. capReached ensures that by refusing the raise once TR_MAX
 * pieces are at the top.
 */
function refineLowestTreasure(trs: number[]): string {
  const qd = trs.findIndex(count => count > 0)
  trs[qd]--
  trs[qd + 1]++
  return `宝物升品 ${TR_QD_NAMES[qd]} → ${TR_QD_NAMES[qd + 1]}`
}

function giveTreasure(d: Disciple, save: Save): Effect {
  // Both branches change this array in place and assign nothing back to the disciple, so it has to
  // be the stored one and not a copy.
  const trs = trsOf(d)
  const room = TR_MAX - trTotal(d)
  if (room <= 0) return once(refineLowestTreasure(trs))
  const { roll, tag } = rollGain(d)
  // The room cuts the doubled count too: roll 3 with a doubling race makes 6, but with one place
  // left a single piece is given. The tag still names the roll.
  const count = Math.min(room, raceOf(d).tr ? roll * 2 : roll)
  const gift = trs.map(() => 0)
  for (let piece = 0; piece < count; piece++) {
    const qd = qdUp(save, rollWeighted(TR_QD_W), QD_MAX)
    gift[qd]++
    trs[qd]++
  }
  return { roll, effect: `宝物 +${count} 件（${trsBrief(gift)}）· ${tag}` }
}

/** Tries for the next root line, and tells how it went. */
function liftRootLine(d: Disciple): string {
  const chance = lgUpP(d)
  if (chance <= 0) return ''
  if (next() >= chance) return ' · 属性未升'
  // The kind must rise before the next line, which draws the index from the new kind's pool.
  d.lgKind = lgKindOf(d) + 1
  d.lgIdx = rollInt(0, LG_POOL[d.lgKind].length - 1)
  return ` · 升为${lgLabelOf(d)}`
}

function raiseRoot(d: Disciple): Effect {
  const before = d.lg
  if (before >= lgCapOf(d)) return once(`灵根已满 ${before}%${liftRootLine(d)}`)
  const { roll, tag } = rollGain(d)
  // The race adds to the step before the roll multiplies it: without a bonus, roll 3 gives 15
  // points, cut at the cap.
  d.lg = Math.min(lgCapOf(d), before + (LG_STEP + (raceOf(d).lg ?? 0)) * roll)
  return { roll, effect: `灵根 ${before}% → ${d.lg}%${liftRootLine(d)} · ${tag}` }
}

/** Tries for the next quality of body or mood, at the chance from before the growth, and tells how it went. */
function liftQuality(d: Disciple, field: 'btQ' | 'yjQ', chance: number): string {
  const qd = qdOf(d[field])
  // At the top quality it returns before drawing, so the stream does not move.
  if (qd >= QD_MAX) return ''
  if (next() >= chance) return ' · 品质未升'
  d[field] = qd + 1
  return ` · 品质 ${TR_QD_NAMES[qd]} → ${TR_QD_NAMES[qd + 1]}`
}

function raiseBody(d: Disciple): Effect {
  // Taken before d.bt changes: a raise that fills the body still tries at the earlier chance.
  const chance = btUpP(d)
  if (d.bt >= BT_MAX) return once(`道体满 ${BT_MAX} 重${liftQuality(d, 'btQ', chance)}`)
  const { roll, tag } = rollGain(d)
  const added = Math.min(BT_MAX - d.bt, spOf(d)?.bt ? roll * 2 : roll)
  d.bt += added
  return { roll, effect: `道体 +${added} 重（共 ${d.bt} 重）${liftQuality(d, 'btQ', chance)} · ${tag}` }
}

function raiseMood(d: Disciple): Effect {
  const chance = yjUpP(d)
  if (d.yj >= yjCapOf(d)) return once(`意境已满阶${liftQuality(d, 'yjQ', chance)}`)
  const { roll, tag } = rollGain(d)
  // Rounding decides what a factor of 1.3 is worth: roll 1 stays 1, roll 2 becomes 3 and roll 3
  // becomes 4.
  const added = Math.min(yjCapOf(d) - d.yj, Math.round(roll * (spOf(d)?.yj ?? 1)))
  d.yj += added
  return { roll, effect: `意境 +${added} 阶（共 ${d.yj} 阶）${liftQuality(d, 'yjQ', chance)} · ${tag}` }
}

function giveWard(d: Disciple): Effect {
  // Set, not added: wards do not stack, and capReached refuses another while one is held.
  d.fu = 1
  return once('护道符已加持（下次死劫门槛 −20%、日常夭折抵命）')
}

interface Act {
  name: string
  desc: string
  /**
   * Multiplied by one more for each realm above the immortal one: 12 becomes 36 at two realms
   * above.
   */
  cost: number // in 仙缘, for a player of the immortal world
  costJy: number // in fortune, for a mortal one
  atPeak: boolean // still of use to a disciple who grows no more
  capReached(d: Disciple): boolean
  apply(d: Disciple, save: Save): Effect
}

/**
 * The order of the keys matters: a disciple's whole plan is paid and applied in it.
 */
export const ACTS: Record<RaiseAct, Act> = {
  灌输: {
    name: '灌输修为',
    desc: '修为 + 本境所需（可当场连破至九层，随倍率）',
    cost: 12,
    costJy: 150,
    atPeak: false,
    capReached: d => isSated(d),
    apply: pourCultivation,
  },
  宝物: {
    name: '赠送宝物',
    desc: `宝物：未满 ${TR_MAX} 件时按品质随机赠送（器物成精 +2 件）；满 ${TR_MAX} 件后每日令最低品质一件 +1 档（仙品封顶）`,
    cost: 18,
    costJy: 225,
    atPeak: true,
    // A full store is not the end, since refining goes on until TR_MAX pieces have the top
    // quality.
    capReached: d => trsOf(d)[QD_MAX] >= TR_MAX,
    apply: giveTreasure,
  },
  灵根: {
    name: '提升灵根',
    desc: '灵根 +5% 起（上限随资质）；培养时有机会升为异灵根 / 仙灵根（战力另加 10% / 20%）',
    cost: 36,
    costJy: 450,
    atPeak: true,
    // A full root can still be raised while its line has a chance to rise.
    capReached: d => d.lg >= lgCapOf(d) && lgUpP(d) === 0,
    apply: raiseRoot,
  },
  道体: {
    name: '提升道体',
    desc: `道体 +1 重（上限 ${BT_MAX} 重）；${wholePercent(BT_UP_P)}% 升品，满重后 ${wholePercent(BT_FULL_UP_P)}%（仙品封顶）`,
    cost: 18,
    costJy: 225,
    atPeak: true,
    capReached: d => d.bt >= BT_MAX && btQOf(d) === QD_MAX,
    apply: raiseBody,
  },
  意境: {
    name: '提升意境',
    desc: `意境 +1 阶（上限随体质 / 种族）；${wholePercent(YJ_UP_P)}% 升品，满阶后 ${wholePercent(YJ_FULL_UP_P)}%（仙品封顶）`,
    cost: 48,
    costJy: 600,
    atPeak: true,
    capReached: d => d.yj >= yjCapOf(d) && yjQOf(d) === QD_MAX,
    apply: raiseMood,
  },
  护道符: {
    name: '护道符',
    desc: `下次跨界死劫门槛 ×${FU_MUL}，日常夭折时抵命（固定、不随机、护一次即消耗）`,
    cost: 30,
    costJy: 375,
    atPeak: false,
    capReached: d => !!d.fu,
    apply: giveWard,
  },
}

/** Every list of raises keeps this order. */
export const RAISE_ACTIONS = Object.keys(ACTS) as readonly RaiseAct[]
export const PEAK_ACTS: readonly RaiseAct[] = RAISE_ACTIONS.filter(act => ACTS[act].atPeak)

/**
 * Runs while the module loads, for the tables below, so RAISE_ACTIONS must be defined before them.
 */
export function byAct<T>(valueFor: (act: RaiseAct) => T): Record<RaiseAct, T> {
  return Object.assign({}, ...RAISE_ACTIONS.map(act => ({ [act]: valueFor(act) })))
}

export const RAISE_NAME = byAct(act => ACTS[act].name)
export const RAISE_DESC = RAISE_ACTIONS.map(act => ACTS[act].desc)
/**
 * A base price, which payCost multiplies by the disciple's realm, at least 1: 灌输 at realm 4 costs
 * 600.
 */
export const COST_JY = byAct(act => ACTS[act].costJy)
