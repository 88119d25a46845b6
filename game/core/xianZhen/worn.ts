// What imbued gems do. They belong to a code of equipment, not to a piece, and act only while that code is worn.
// Two and four worn gems of a series resonate (共鸣), whatever their quality.
import type { Resonance } from '../battle'
import { QUAN, quanEffect, quanLingBaoMul, xianZhenSeries } from '../config'
import { type BagEntry, wornOf } from '../items'
import type { ItemCode, Save } from '../save'
import { fitGems, type Gem, SERIES, type Series, unitValOf } from './gems'

export const GEM_KEEP_MSG = '该装备已炼入先天灵宝，需留 1 件底材（可先剥离取回灵宝）！'

type BySeries = Record<Series, number>

/** All worn gems together. Each share is a factor of its own, outside the capped pools of bonuses. */
interface Wen {
  zl: number // fractions
  atk: number
  hp: number
  dr: number
  lg: number // points on the main root
  cnt: BySeries
  fx: Required<Resonance> | null
}

interface ResonanceInfo {
  on: boolean
  lines: string[]
}

/** In the order of the two tables below. */
const STAGES = [
  { gems: 2, name: '初鸣' },
  { gems: 4, name: '大成' },
]

export const RESONANCE_TEXT: Record<Series, [two: string, four: string]> = {
  A: ['克制伤害增强', '可多打 5 回合'],
  B: ['伤害更稳定', '稳定＋可暴击'],
  C: ['战中回血', '回血更快更多'],
  D: ['开战灵根提升', '克制强·被克轻'],
  E: ['每场免死一次', '免死＋回血'],
}

/** Four gems also do what two do. Where two effects set one field, the later holds. */
const RESONANCE: Record<Series, [two: Resonance, four: Resonance]> = {
  A: [{ coef: 0.015 }, { roundMax: 25 }],
  B: [{ dmgFloor: 0.1 }, { crit: 0.3 }],
  C: [
    { regenEvery: 6, regenPct: 0.06 },
    { regenEvery: 3, regenPct: 0.08 },
  ],
  D: [{ lgMul: 0.1 }, { coef: 0.0175, halfKe: true }],
  E: [{ revive: true }, { reviveHeal: 0.25 }],
}

const PLAIN_FIGHT: Required<Resonance> = {
  coef: 0,
  lgMul: 0,
  halfKe: false,
  roundMax: 20,
  dmgFloor: 0,
  crit: 0,
  regenEvery: 0,
  regenPct: 0,
  revive: false,
  reviveHeal: 0,
}

export function isWorn(save: Save, code: ItemCode): boolean {
  return wornOf(save).includes(code)
}

export function gemsIn(save: Save, equip: ItemCode): Gem[] {
  return fitGems(equip, save.xianZhen?.gem?.[equip]).fitted
}

export function gemsOf(save: Save, equip: ItemCode): ItemCode[] {
  return gemsIn(save, equip).map(gem => gem.code)
}

function gemOf(save: Save, equip: ItemCode): ItemCode | null {
  return gemsOf(save, equip)[0] ?? null
}

/** The pieces of a bag's entry that may be sold or recast: unless one is worn, one stays to carry the gems. */
export function spareCount(save: Save, { code, count }: BagEntry): number {
  return gemOf(save, code) && !isWorn(save, code) ? Math.max(0, count - 1) : count
}

const stagesReached = (count: number) => STAGES.filter(({ gems }) => count >= gems).length

/** Null while nothing resonates. */
export function fxOf(cnt: BySeries): Required<Resonance> | null {
  const effects: Resonance[] = []
  for (const series of SERIES) effects.push(...RESONANCE[series].slice(0, stagesReached(cnt[series])))
  return effects.length > 0 ? Object.assign({ ...PLAIN_FIGHT }, ...effects) : null
}

/** What 九转 makes of the gems' values. */
export function jiuZhuanMul(save: Save): number {
  return quanEffect(save, QUAN.jiuZhuan, quanLingBaoMul, 1)
}

export function wenOf(save: Save): Wen {
  const cnt = { A: 0, B: 0, C: 0, D: 0, E: 0 }
  const val = { ...cnt }
  for (const equip of wornOf(save)) {
    for (const { series, qd } of gemsIn(save, equip)) {
      cnt[series]++
      val[series] += unitValOf(series, qd)
    }
  }
  const mul = jiuZhuanMul(save)
  const [zl, atk, hp, dr] = [val.A, val.B, val.C, val.E].map(percent => (percent / 100) * mul)
  return { zl, atk, hp, dr, lg: Math.round(val.D * mul), cnt, fx: fxOf(cnt) }
}

/** Null while no gem is worn. */
export function resonanceInfo(save: Save): ResonanceInfo | null {
  const { cnt } = wenOf(save)
  if (SERIES.every(series => cnt[series] === 0)) return null
  const lines = SERIES.map((series, si) => {
    const at = stagesReached(cnt[series]) - 1
    const stage = STAGES[at]
    return stage ? `${xianZhenSeries[si]} ×${stage.gems} · ${stage.name} → ${RESONANCE_TEXT[series][at]}` : ''
  }).filter(Boolean)
  if (lines.length > 0) return { on: true, lines }
  return { on: false, lines: ['已穿戴同类不足 2 件，暂未激活（同类 2 件初鸣 / 4 件大成）'] }
}
