// 斗法: the one fight of the game. Both sides trade blows in rounds; their main roots (主灵根) decide how much of
// their combat power reaches the blow. Reads no save and changes neither record; callers word the outcome.
import { combatAtkCap, combatHpCap } from './config'
import { next } from './random'

/** The strongest variant or immortal root; `idx` -1 or `val` 0 = none. */
export interface MainRoot {
  idx: number
  val: number // percent
}

/** 克制, from the golden natures of the moon: the player restrains harder and is restrained less. */
interface Restraint {
  gain: number // fraction
  half?: boolean // part of every record; the fight softens restraints whenever there is one
}

/** 共鸣: what the gems of the player's equipment do in a fight. */
export interface Resonance {
  coef?: number // what one point of root advantage is worth, instead of 0.01
  lgMul?: number // fraction added to the main root
  halfKe?: boolean // a restraining element takes a quarter of the main root instead of half
  roundMax?: number
  dmgFloor?: number // raises the weakest blow from 90%
  crit?: number // chance of a double blow
  regenEvery?: number // rounds between two healings
  regenPct?: number // fraction of the full hit points
  revive?: boolean // survives one deadly round
  reviveHeal?: number // fraction of the full hit points, 0 = a single point
}

interface Side {
  zhanLi: number // combat power
  lingGen: readonly number[] // 金木水火土 in percent
  yiLingGen?: MainRoot | null
  xianLingGen?: MainRoot | null
  yjAdd?: number // points of the intents (意境) for a variant or immortal main root
}

/** The player. Bonuses are fractions; a missing or negative one counts as 0. */
export interface Fighter extends Side {
  atkMul?: number // capped, as hpMul
  hpMul?: number
  capMul?: number // factor on both caps
  dr?: number // damage reduction
  eqAtk?: number // uncapped, as eqHp
  eqHp?: number
  eqDr?: number
  ke?: Restraint | null
  eqFx?: Resonance | null
  lingChong?: unknown // callers carry the beasts along; they don't fight
}

export interface Opponent extends Side {
  hp?: number // 0 or missing = as many as zhanLi
}

interface FightRound {
  r: number // from 1
  pDmg: number
  nDmg: number // 0 when the foe fell first
  pHp: number
  nHp: number
}

export interface FightResult {
  win: boolean
  log: FightRound[]
  pHp: number
  nHp: number
  dmg: number // all that the player dealt, the last blow in full
}

/** After so many rounds the side with more hit points wins. */
export const ROUNDS = 20

/** Which element brings forth, and which overcomes, the element 金木水火土 of an index. */
export const BS = [4, 2, 0, 1, 3]
export const BK = [3, 0, 4, 2, 1]

/** Kinds of main roots; a higher one outranks the lower. */
const ELEMENT = 0
const VARIANT = 1
const IMMORTAL = 2

/** Advantage codes by the kinds of side 1 and side 2. Two elements are told apart by their cycle. */
const KIND_CODES = [
  [0, 6, 11],
  [5, 0, 10],
  [9, 8, 7],
]

/** What an advantage code makes of the main roots of side 1 and side 2. */
export const ADVANTAGE = [
  [1, 1], // 0: the same element, or two variant roots
  [1.5, 1], // 1: side 2's element brings forth side 1's
  [0.5, 1], // 2: side 2's element overcomes side 1's
  [1, 1.5], // 3: as 1, the other way round
  [1, 0.5], // 4: as 2, the other way round
  [1.5, 1], // 5: variant root against element
  [1, 1.5], // 6: element against variant root
  [1, 1], // 7: two immortal roots
  [1.5, 1], // 8: immortal against variant root
  [2, 1], // 9: immortal root against element
  [1, 1.5], // 10: variant against immortal root
  [1, 2], // 11: element against immortal root
]

const positive = (value: number | undefined) => (value !== undefined && value > 0 ? value : 0)
export const isHeld = (root?: MainRoot | null): root is MainRoot => !!root && root.idx >= 0 && root.val > 0
const kindOf = (yi?: MainRoot | null, xian?: MainRoot | null) =>
  isHeld(xian) ? IMMORTAL : isHeld(yi) ? VARIANT : ELEMENT

/** The first of the largest values. */
export function strongest(lingGen: readonly number[]): number {
  let best = 0
  for (let i = 1; i < 5; i++) if (lingGen[i] > lingGen[best]) best = i
  return best
}

function elementCode(a: number, b: number): number {
  if (b === BS[a]) return 1
  if (b === BK[a]) return 2
  if (a === BS[b]) return 3
  return a === BK[b] ? 4 : 0
}

/** The main root with its intents. A fighter with plain elements has them in the element already. */
function withIntent(root: number, kind: number, yj: number, mul: boolean): number {
  if (mul) return (root * (yj || 100)) / 100
  return kind === ELEMENT ? root : root + yj
}

/**
 * 五行战力: the attack `zl` of side 1 against side 2 after root advantage, and the advantage's code `kz`.
 * `mul` = intents multiply the main root (tribulations) instead of adding to it.
 */
export function getWuXingZl(
  zl1: number,
  lg1: readonly number[],
  lg2: readonly number[],
  yi1?: MainRoot | null,
  yi2?: MainRoot | null,
  yj1?: number,
  yj2?: number,
  mul = false,
  ke?: Restraint | null,
  xl1?: MainRoot | null,
  xl2?: MainRoot | null,
  eq?: Pick<Resonance, 'coef' | 'lgMul' | 'halfKe'> | null,
): { zl: number; kz: number } {
  const a = strongest(lg1)
  const b = strongest(lg2)
  const kind1 = kindOf(yi1, xl1)
  const kind2 = kindOf(yi2, xl2)
  const kz = kind1 || kind2 ? KIND_CODES[kind1][kind2] : elementCode(a, b)
  const root1 = [lg1[a], yi1?.val, xl1?.val][kind1]!
  const root2 = [lg2[b], yi2?.val, xl2?.val][kind2]!
  let main1 = withIntent(root1, kind1, positive(yj1), mul) * ADVANTAGE[kz][0]
  let main2 = withIntent(root2, kind2, positive(yj2), mul) * ADVANTAGE[kz][1]

  if (kz === 2 && (ke || eq?.halfKe)) main1 *= 1.5
  if (ke) {
    if (kz === 4 || kz === 5 || kz === 8 || kz === 9) main1 *= 1 + (ke.gain || 0)
    else if (kz === 6 || kz === 10) main2 = (main2 * 5) / 6
    else if (kz === 11) main2 *= 0.75
  }
  main1 *= 1 + positive(eq?.lgMul)

  const delta = (main1 - main2) * (positive(eq?.coef) || 0.01)
  const zl = Math.round(delta >= 0 ? zl1 * (1 + delta) : zl1 / (1 - delta))
  return { zl: zl || 1, kz }
}

function attackOf(me: Side, foe: Side, mul: boolean, ke?: Restraint | null, eq?: Resonance | null): number {
  return getWuXingZl(
    me.zhanLi,
    me.lingGen,
    foe.lingGen,
    me.yiLingGen,
    foe.yiLingGen,
    me.yjAdd,
    foe.yjAdd,
    mul,
    ke,
    me.xianLingGen,
    foe.xianLingGen,
    eq,
  ).zl
}

/**
 * One fight on the current random stream. Draws in every round: the player's blow, its chance to double if
 * there is one, the foe's blow if it still stands; at the end one more if both stand with equal hit points.
 */
export function fight(me: Fighter, foe: Opponent, opts?: { lgMul?: boolean }): FightResult {
  const fx: Resonance = me.eqFx || {}
  const mul = !!opts?.lgMul
  const capMul = positive(me.capMul) || 1
  const atkMul = Math.min(positive(me.atkMul), combatAtkCap * capMul)
  const hpMul = Math.min(positive(me.hpMul), combatHpCap * capMul)
  const pooled = Math.round(attackOf(me, foe, mul, me.ke, fx) * (1 + atkMul))
  const pAtk = Math.round(pooled * (1 + positive(me.eqAtk)))
  const nAtk = attackOf(foe, me, mul)

  const full = Math.round(me.zhanLi * (1 + hpMul) * (1 + positive(me.eqHp)))
  const low = 0.9 + positive(fx.dmgFloor)
  const span = 1.1 - low
  const crit = positive(fx.crit)
  const regenEvery = positive(fx.regenEvery)
  const regen = Math.round(full * positive(fx.regenPct))
  const taken = 1 - Math.min(1, positive(me.dr))
  const eqTaken = 1 - Math.min(1, positive(me.eqDr))
  const rounds = positive(fx.roundMax) || ROUNDS

  const log: FightRound[] = []
  let pHp = full
  let nHp = foe.hp || foe.zhanLi
  let dmg = 0
  let canRevive = !!fx.revive
  for (let r = 1; r <= rounds && (r === 1 || (pHp > 0 && nHp > 0)); r++) {
    if (regenEvery && r % regenEvery === 0) pHp = Math.min(full, pHp + regen)
    let pDmg = Math.round(pAtk * (low + next() * span))
    if (crit && next() < crit) pDmg *= 2
    nHp -= pDmg
    dmg += pDmg
    let nDmg = 0
    if (nHp > 0) {
      nDmg = Math.round(Math.round(Math.round(nAtk * (0.9 + next() * 0.2)) * taken) * eqTaken)
      pHp -= nDmg
      if (pHp <= 0 && canRevive) {
        canRevive = false
        pHp = Math.max(1, Math.round(full * positive(fx.reviveHeal)))
      }
    }
    log.push({ r, pDmg, nDmg, pHp: Math.max(0, pHp), nHp: Math.max(0, nHp) })
  }

  const win = nHp <= 0 || (pHp > 0 && (pHp === nHp ? next() < 0.5 : pHp > nHp))
  return { win, log, pHp: Math.max(0, pHp), nHp: Math.max(0, nHp), dmg }
}
