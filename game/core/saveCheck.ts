/**
 * 天道示警: heaven's warning. Whether play under the game's own rules can have led to this save. One that stands where
 * it cannot have climbed begins anew; values that are too high are cleared. An honest player must never meet it.
 */
import { daDaoNeed, jieSuoOpen, jinXingNeed, zhouTianNeed } from './config'
import * as daDao from './daDao'
import { reset } from './data'
import * as jinXing from './jinXing'
import { strictCount } from './repair'
import type { Save } from './save'
import { clampPet, clampTranscend, clampTrial, clampWealth } from './saveCheck/repairs'
import * as xianTi from './xianTi'
import * as zhouTian from './zhouTian'
import * as zhutian from './zhutian'

export * from './saveCheck/repairs'

/** 渡劫期, the last mortal realm, is always open. */
const FAN_JIE_MAX = 9
const [ZHEN_XIAN, JIN_XIAN, TAI_YI, DA_LUO, DAO_ZU] = [10, 11, 12, 13, 14]
const LAYERS = 10

export const TITLE = '天道示警'
export const MSG = '你行邪修之法，触犯天道，已被打落凡尘。'
const MSG_XIAN = '你行邪修之法，仙界根基未固却身居高位，触犯天道，已被打落凡尘。'
export const MSG_PET = '你行邪修之法，触犯天道，灵宠越级已被打回 1 级。'

/** What was cleared. */
interface Repairs {
  jy: boolean // fortune
  dao: boolean // dao age
  tp: boolean // karma
  fruit: boolean
  trial: boolean // trips or tickets
  pet: boolean
}

interface Verdict extends Repairs {
  /** Reset, for a realm above the highest open one. */
  over: boolean
  /** Reset, for what `conds` tells. */
  breach: boolean
  conds: string[]
  /** The major realm before the check, and the highest open one. */
  from: number
  max: number
  /** Repaired, and not reset. */
  clamped: boolean
}

/** What the gates below a player's place have asked for; 0 = nothing. */
interface Needs {
  jinXing: number
  zhouTian: number
  daDao: number
  daDaoXian: number
  xianTiSac: number
  zhuTianImmortal: number
  xianTiUlt: number
}

/** Needs by the layer that they let a player leave. */
type Gates = Partial<Record<number, number>>

/** Unlike elsewhere a level kept as text counts as 0: no save is thrown away on a doubt. */
function levelOf(save: Save): number {
  return strictCount(save.xiuWei?.acLev)
}

function djjOf(save: Save): number {
  return Math.floor(levelOf(save) / LAYERS)
}

function maxOpenDjj(): number {
  const realms = Object.keys(jieSuoOpen).map(Number)
  return Math.max(FAN_JIE_MAX, ...realms.filter(djj => jieSuoOpen[djj]))
}

function isOver(save: Save): boolean {
  return djjOf(save) > maxOpenDjj()
}

/** The most that a gate below this layer has asked for. */
function maxStairNeed(gates: Gates | undefined, layer: number): number {
  return Math.max(0, ...Object.entries(gates ?? {}).map(([at, need = 0]) => (Number(at) < layer ? need : 0)))
}

export function requiredOf(save: Save): Needs {
  const djj = djjOf(save)
  const passed = (realm: number, gates?: Gates) => maxStairNeed(gates, levelOf(save) - realm * LAYERS)
  // 大罗境 asks for innate daos, the realms beside it for any.
  const daos = daDaoNeed[Math.min(djj, DAO_ZU)] ?? 0
  return {
    jinXing: passed(ZHEN_XIAN, jinXingNeed),
    zhouTian: Math.max(...[JIN_XIAN, TAI_YI].map(realm => passed(realm, zhouTianNeed[realm]))),
    daDao: djj === DA_LUO ? 0 : daos,
    daDaoXian: djj === DA_LUO ? daos : 0,
    xianTiSac: Number(djj >= TAI_YI),
    zhuTianImmortal: Number(djj >= DA_LUO),
    xianTiUlt: Number(djj >= DAO_ZU),
  }
}

/** An immortal disciple can die; the merit that stays behind shows that there was one. */
function immortalsRaised(save: Save): number {
  return zhutian.aidOf(save).immortal || Number(zhutian.state(save).meritBonus > 0)
}

interface Proof {
  of: keyof Needs
  held(save: Save): number
  tell(share: string): string
}

const PROOFS: Proof[] = [
  { of: 'jinXing', held: save => jinXing.count(save), tell: share => `金性未足（${share}）` },
  { of: 'zhouTian', held: save => zhouTian.count(save), tell: share => `周天星辰未足（${share}）` },
  { of: 'daDao', held: save => daDao.count(save), tell: share => `大道未足（${share}）` },
  { of: 'daDaoXian', held: save => daDao.xianCount(save), tell: share => `先天大道未足（${share}）` },
  { of: 'xianTiSac', held: save => xianTi.sacCount(save), tell: share => `道体本源未斩（${share} 次）` },
  { of: 'xianTiUlt', held: save => Number(xianTi.state(save).ult), tell: () => '未觉醒元始道体' },
  { of: 'zhuTianImmortal', held: immortalsRaised, tell: share => `门下无成仙弟子（${share} 名）` },
]

/** What the save lacks for its place, in the player's words. */
function breachOf(save: Save): string[] {
  const required = requiredOf(save)
  const lacks: string[] = []
  for (const { of, held, tell } of PROOFS) {
    const need = required[of]
    const have = need > 0 ? held(save) : 0
    if (have < need) lacks.push(tell(`${have}/${need}`))
  }
  return lacks
}

/** The caller writes the save when anything was found. */
export function check(save: Save): Verdict {
  const place = { from: djjOf(save), max: maxOpenDjj() }
  // Karma outlives a reset, so it is judged first.
  const tp = clampTranscend(save).any
  const trial = clampTrial(save).any
  const over = isOver(save)
  const conds = over ? [] : breachOf(save)
  const found = { over, breach: conds.length > 0, conds, ...place }
  if (over || found.breach) {
    reset(save)
    return {
      ...found,
      clamped: false,
      jy: false,
      dao: false,
      tp: false,
      fruit: false,
      trial: false,
      pet: false,
    }
  }
  const { jy, dao } = clampWealth(save)
  const { pet } = clampPet(save)
  return { ...found, clamped: jy || dao || tp || trial || pet, jy, dao, tp, fruit: tp, trial, pet }
}

function breachMsg({ conds }: Pick<Verdict, 'conds'>): string {
  return conds.length > 0 ? `你行邪修之法，${conds.join('、')}，触犯天道，已被打落凡尘。` : MSG_XIAN
}

function clampMsg(result: Partial<Repairs> & { any?: boolean; clamped?: boolean }): string {
  const parts = [
    result.jy && '机缘',
    result.dao && '道龄',
    (result.tp || result.fruit) && '天地因果与已得道果',
    result.trial && '六道试炼与灵物',
    result.pet && '灵宠等级',
  ].filter(Boolean)
  const last = parts.pop()
  if (!last || !(result.any || result.clamped)) return MSG
  if (result.pet && parts.length === 0) return MSG_PET
  const named = parts.length > 0 ? `${parts.join('、')}与${last}` : last
  return `你行邪修之法，触犯天道，${named}${result.pet ? '已被处置' : '已被抹去'}。`
}

/** What the dialog under TITLE says; '' when the save was sound. */
export function warningOf(verdict: Verdict): string {
  if (verdict.over) return MSG
  if (verdict.breach) return breachMsg(verdict)
  return verdict.clamped ? clampMsg(verdict) : ''
}
