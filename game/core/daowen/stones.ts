// Stones: how they drop, and how they fuse. Fusing draws nothing and costs nothing but the stones.
import {
  _levelStr,
  daoWenShenDjj,
  daoWenShenFuseN,
  daoWenStoneWeight,
  djjOf,
  QD_SHEN,
  QD_XIAN,
  qualityNames,
} from '../config'
import { clamp, range } from '../numbers'
import { juLing } from '../pet'
import { next, rollWeighted } from '../random'
import { wholeFrom } from '../repair'
import { done, type Result, refuse } from '../result'
import type { Save } from '../save'
import { qdUp } from '../xianZhi'
import { STONE_TIERS, state } from './record'

/** Stones that fuse into one of the next quality, up to 仙. */
export const FUSE_N = 3

export function stoneCount(save: Save, qd: number): number {
  return state(save).stones[qd] ?? 0
}

/** Adds one stone unless `n` says otherwise; whoever takes stones away has counted them first. Answers the quality. */
export function addStone(save: Save, qd: number, n?: number): number {
  const quality = clamp(qd, 0, QD_SHEN)
  state(save).stones[quality] += n || 1
  return quality
}

/** A dropped stone's own quality, one more with the chance `p`. A step that is certain, or has no chance, draws nothing. */
function rollStoneQd(p: number): number {
  const rolled = rollWeighted(daoWenStoneWeight)
  const stepped = p >= 1 || (p > 0 && next() < p)
  return Math.min(rolled + (stepped ? 1 : 0), QD_XIAN)
}

/**
 * Drops one stone and answers its quality. After the roll come `bonus` (the chance of a step, or whether it is taken),
 * `add` sure steps and the beasts' gathering, all up to 仙; only 气运, last, can make it 神.
 */
export function gainStone(save: Save, bonus: number | boolean = 0, add = 0): number {
  const rolled = rollStoneQd(Number(bonus)) + wholeFrom(0, add)
  const { level } = juLing(save)
  const gathered = level > 0 && next() < level / 100
  return addStone(save, qdUp(save, Math.min(rolled + (gathered ? 1 : 0), QD_XIAN), QD_SHEN, 'W'))
}

/** How many of each quality a list holds, from 黄 up; qualities that it lacks are left out. */
export function tally(qualities: readonly number[]): { name: string; n: number }[] {
  return qualityNames
    .map((name, qd) => ({ name, n: qualities.filter(quality => quality === qd).length }))
    .filter(({ n }) => n > 0)
}

interface Fusion {
  from: number
  to: number
}

function melt(save: Save, from: number, n: number): Result<Fusion> {
  addStone(save, from, -n)
  const to = addStone(save, from + 1)
  return done(`合成成功：${n} 块「${qualityNames[from]}」→ 1 块「${qualityNames[to]}」`, { from, to })
}

export function canFuse(save: Save, qd: number): boolean {
  return qd < QD_XIAN && stoneCount(save, qd) >= FUSE_N
}

export function fuse(save: Save, qd: number): Result<Fusion> {
  if (!canFuse(save, qd)) return refuse(`需 ${FUSE_N} 块「${qualityNames[qd]}」品道纹玉方可合成`)
  return melt(save, qd, FUSE_N)
}

function shenFuseOpen(save: Save): boolean {
  return djjOf(save) >= daoWenShenDjj
}

export function canFuseShen(save: Save): boolean {
  return shenFuseOpen(save) && stoneCount(save, QD_XIAN) >= daoWenShenFuseN
}

export function fuseShen(save: Save): Result<Fusion> {
  if (!shenFuseOpen(save)) return refuse(`需晋升${_levelStr[daoWenShenDjj]}方可合成「神品」道纹玉`, 'djj')
  if (!canFuseShen(save)) return refuse(`需 ${daoWenShenFuseN} 块「仙」品道纹玉方可合成「神品」`, 'num')
  return melt(save, QD_XIAN, daoWenShenFuseN)
}

export function canFuseAny(save: Save): boolean {
  return range(STONE_TIERS).some(qd => canFuse(save, qd)) || canFuseShen(save)
}

/** Fuses once at every quality from 黄 up, round after round, until nothing is left to fuse. */
export function autoFuse(save: Save): Result<{ done: number; list: Fusion[] }> {
  const list: Fusion[] = []
  while (canFuseAny(save)) {
    for (const from of range(QD_SHEN)) {
      const fused = from === QD_XIAN ? fuseShen(save) : fuse(save, from)
      if (fused.ok) list.push({ from, to: fused.to })
    }
  }
  if (list.length === 0) {
    const divine = shenFuseOpen(save) ? `需 ${daoWenShenFuseN} 块` : `另需${_levelStr[daoWenShenDjj]}`
    return refuse(`暂无可合成的道纹玉（每档需 ${FUSE_N} 块、仙→神${divine}）`)
  }
  const made = tally(list.map(({ to }) => to)).map(({ name, n }) => `${name}品 ×${n}`)
  return done(`一键合成 ${list.length} 次 → 得 ${made.join(' / ')}`, { done: list.length, list })
}
