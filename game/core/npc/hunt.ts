// The pool of the demon hunt: five demons for each mortal realm, then three kinds of remnants (劫余) in five layers
// for each immortal one. Saves keep damage and kills by an entry's index, so the order of the pool is a file format.
import { getXiuWeiZhanLi, QD_XIAN, quanDayMulOf, WuXing, xianYuOpenDjj } from '../config'
import { rollInt } from '../draws'
import { clamp, range } from '../numbers'
import { tongMatQdAdd } from '../pet'
import { getSeed, mulberry32, QUALITY_LADDER, rollWeighted } from '../random'
import type { ItemCode, Save } from '../save'
import { keyOf } from '../tianShi'
import { codeUp, lvOf } from '../xianZhi'
import { MAX_DJJ } from './duel'
import { BOSS_NAMES } from './names'
import {
  beasts,
  type Cultivator,
  elementRoot,
  type Foe,
  makeYiJing,
  perfection,
  rollElements,
  rollMaterial,
  rollName,
  variantRoot,
} from './parts'

// Demons
const BOSS_ZL_MUL = 3
const BOSS_ROOT = 60
const BOSS_HP_MUL_BASE = 2
const BOSS_HP_MUL_MAX = 10
const BOSS_TIER_MUL = 3
/** Fortune for each point of an entry's tier: for all of its hit points, and on top for the kill. */
const BOSS_KILL_BASE = 100
const BOSS_KILL_BONUS = 100

/** The kinds of remnants with their variant roots. */
const XIAN_BOSS = [
  { name: '雷劫余烬', yi: 1 },
  { name: '太虚噬兽', yi: 0 },
  { name: '仙域瘴祖', yi: 2 },
]
const XIAN_YI_VAL = 60

// By layer
const XIAN_LAYER_NAME = ['一层', '二层', '三层', '四层', '五层']
const XIAN_LAYER_ZL = [3, 5, 7, 9, 11] // in base powers of the realm
const XIAN_LAYER_HP = [1, 2, 4, 7, 11] // in its own powers
export const XIAN_LAYER_STONE = [1, 1, 1, 2, 3] // dao-pattern stones of a kill
export const XIAN_LAYER_QD = [0, 0.25, 0.25, 0.5, 0.5] // each stone's chance of one quality more
const XIAN_LAYER_FRAG = [2, 3, 4, 6, 9] // treasure fragments of a kill
export const XIAN_LAYER_COST = [1, 1, 1, 2, 2] // of the day's quota
export const XIAN_BOSS_LAYERS = XIAN_LAYER_NAME.length

const XIAN_BOSS_DAILY = 2
/** The post level that brings one suppression more. */
const XIAN_BOSS_LV = 3

/** The index of the first remnant, and the size of the pool. */
export const DEMON_COUNT = BOSS_NAMES.length * WuXing.length
export const BOSS_COUNT = DEMON_COUNT + (MAX_DJJ + 1 - xianYuOpenDjj) * XIAN_BOSS.length * XIAN_BOSS_LAYERS

interface PoolEntry extends Foe, Pick<Cultivator, 'yiJing'> {
  id: string
  djj: number
  tier: number
  hp: number
}

export interface Demon extends PoolEntry {
  xian?: undefined
  wx: number
}

export interface Remnant extends PoolEntry {
  xian: true
  yi: number
  layer: number // 1..5
}

export type Boss = Demon | Remnant

interface BossReward {
  kill: boolean
  ratio: number // of the hit points, taken this week
  base: number
  bonus: number
  gain: number
}

/** What is no layer reads as the first. */
const byLayer = (table: readonly number[]) => (layer: number) => table[Math.floor(layer) - 1] ?? table[0]

const xianLayerZl = byLayer(XIAN_LAYER_ZL)
const xianLayerHp = byLayer(XIAN_LAYER_HP)
export const xianLayerStone = byLayer(XIAN_LAYER_STONE)
export const xianLayerQd = byLayer(XIAN_LAYER_QD)
export const xianLayerFrag = byLayer(XIAN_LAYER_FRAG)
export const xianLayerCost = byLayer(XIAN_LAYER_COST)

function bossHpMul(djj: number): number {
  return Math.min(BOSS_HP_MUL_MAX, BOSS_HP_MUL_BASE ** Math.ceil(djj / 2))
}

/** A cultivator from a generator of its own: the same for the same seed, and the shared stream stays where it is. */
function makeNpc(seed: number, acLevMin: number, acLevMax: number): Cultivator & { id: string } {
  const rng = mulberry32(seed)
  const name = rollName(rng)
  const acLev = rollInt(acLevMin, acLevMax, rng)
  const zhanLi = Math.round(getXiuWeiZhanLi(acLev) * (0.8 + rng() * 0.6))
  const roots = rollElements(rng)
  const lingChong = beasts(rollInt(0, 5, rng))
  return { id: `npc${seed}`, name, acLev, zhanLi, ...roots, lingChong, yiJing: makeYiJing(acLev, roots.wx) }
}

/** What demons and remnants of a realm share. Only what no rule reads changes with the day's seed. */
function poolEntry(djj: number, place: number, zlMul: number, hpMul: number) {
  const acLev = perfection(djj)
  const { id, lingChong, yiJing } = makeNpc(getSeed() + 3001 + (5 * (djj - 1) + place) * 7919, acLev, acLev)
  const zhanLi = getXiuWeiZhanLi(acLev) * zlMul
  return { id, lingChong, yiJing, djj, acLev, tier: djj * BOSS_TIER_MUL, zhanLi, hp: zhanLi * hpMul }
}

function demon(djj: number, wx: number): Demon {
  const name = BOSS_NAMES[djj - 1][wx]
  return { name, ...poolEntry(djj, wx, BOSS_ZL_MUL, bossHpMul(djj)), ...elementRoot(wx, BOSS_ROOT) }
}

function remnant(djj: number, kind: number, layer: number): Remnant {
  const { name, yi } = XIAN_BOSS[kind]
  return {
    name: `${name}·${XIAN_LAYER_NAME[layer - 1]}`,
    ...poolEntry(djj, 3 * kind + layer, xianLayerZl(layer), xianLayerHp(layer)),
    ...variantRoot(yi, XIAN_YI_VAL),
    xian: true,
    yi,
    layer,
  }
}

export function boss(): Boss[] {
  const pool: Boss[] = []
  for (const djj of range(MAX_DJJ, 1)) {
    if (djj < xianYuOpenDjj) pool.push(...WuXing.map((_, wx) => demon(djj, wx)))
    else {
      for (const kind of range(XIAN_BOSS.length)) {
        pool.push(...range(XIAN_BOSS_LAYERS, 1).map(layer => remnant(djj, kind, layer)))
      }
    }
  }
  return pool
}

/** The fortune of an attack on a demon. A miss pays for the week's whole damage, and at least 1. */
export function bossReward(tier: number, hp: number, totalDmg: number, win: boolean): BossReward {
  const base = BOSS_KILL_BASE * tier
  if (win) {
    const bonus = BOSS_KILL_BONUS * tier
    return { kill: true, ratio: 1, base, bonus, gain: base + bonus }
  }
  const ratio = hp > 0 ? clamp(totalDmg / hp, 0, 1) : 0
  return { kill: false, ratio, base, bonus: 0, gain: Math.max(1, Math.round(base * ratio)) }
}

/** The material of a killed demon. 白虎 raises it as far as 仙; Providence comes last. */
export function bossDrop(djj: number, save: Save): ItemCode {
  const qd = Math.min(QD_XIAN, rollWeighted(QUALITY_LADDER) + tongMatQdAdd(save))
  return codeUp(save, rollMaterial(djj, qd))
}

/** Today's quota of suppressions. 劫云日 brings one more. */
export function xianBossDailyMax(save: Save): number {
  const extra = Number(lvOf(save) >= XIAN_BOSS_LV) + Number(keyOf(save) === 'jieyun')
  return (XIAN_BOSS_DAILY + extra) * quanDayMulOf(save)
}
