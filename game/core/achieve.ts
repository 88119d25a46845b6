/**
 * 成就: achievements. Each watches one number of the save and pays fortune once. It counts as reached from the `check`
 * that records it, and stays so for this life. The statistics count what no other feature keeps by itself.
 */

import { DEFS, type Goal } from './achieve/goals'
import { type Metrics, stat } from './achieve/metrics'
import { QD_TIAN } from './config'
import { gainJiYuan, purseGate } from './economy'
import { isIndex, sum } from './numbers'
import { isRecord } from './repair'
import { done, type Result, refuse } from './result'
import type { Save, Stats } from './save'
import { inMortalUnits, num } from './unit'

export { CATS } from './achieve/goals'
export { DEFS, stat }

export interface GoalRow extends Omit<Goal, 'm'> {
  /** Never above the target. */
  progress: number
  /** Recorded as reached, whatever the progress is now. */
  done: boolean
  /** The reward is claimed. */
  got: boolean
}

function recordsOf(save: Save): Save['achieves'] {
  if (!isRecord(save.achieves)) save.achieves = {}
  return save.achieves
}

function valueFor({ m }: Goal, metrics: Metrics): number {
  return m === 'bestQd' ? Number(metrics.bestQd >= QD_TIAN) : metrics[m]
}

/** Records what has been reached since the last time, and answers with those ids. */
export function check(save: Save): string[] {
  const records = recordsOf(save)
  const metrics = stat(save)
  const reached = DEFS.filter(goal => !records[goal.id] && valueFor(goal, metrics) >= goal.target)
  for (const { id } of reached) records[id] = { at: Date.now(), got: false }
  return reached.map(goal => goal.id)
}

export function rows(save: Save): GoalRow[] {
  const records = recordsOf(save)
  const metrics = stat(save)
  return DEFS.map(goal => {
    const { id, name, cat, m, target, reward } = goal
    const desc = m === 'buy' || m === 'sell' ? inMortalUnits(save, goal.desc) : goal.desc
    const progress = Math.min(valueFor(goal, metrics), target)
    return { id, name, desc, cat, target, reward, progress, done: !!records[id], got: !!records[id]?.got }
  })
}

// ---- Statistics

function statsOf(save: Save): Stats {
  if (!isRecord(save.stats)) Object.assign(save, { stats: {} })
  return save.stats
}

/** Sets one flag of a list that starts as `size` zeros. */
function mark(stats: Stats, key: 'qdSet' | 'yjPz', size: number, at: number): void {
  if (!Array.isArray(stats[key])) stats[key] = Array(size).fill(0)
  stats[key][at] = 1
}

export function bump(save: Save, key: string, n = 1): string[] {
  const stats = statsOf(save)
  stats[key] = (Number(stats[key]) || 0) + n
  return check(save)
}

/** Qualities were found or made. 神 is only known as the best one. */
export function markQd(save: Save, ...qds: number[]): void {
  const stats = statsOf(save)
  for (const qd of qds) {
    if (qd >= 0 && qd <= 4) mark(stats, 'qdSet', 5, qd)
    if (qd > (stats.bestQd ?? -1)) stats.bestQd = qd
  }
  check(save)
}

/** An intent of a grade was obtained, 0 黄 to 5 神. */
export function markYjPz(save: Save, pz: number): void {
  if (!isIndex(pz, 6)) return
  mark(statsOf(save), 'yjPz', 6, pz)
  check(save)
}

// ---- Rewards

function unclaimed(save: Save): Goal[] {
  const records = recordsOf(save)
  return DEFS.filter(({ id }) => records[id] && !records[id].got)
}

export function claimable(save: Save): number {
  return unclaimed(save).length
}

export function claim(save: Save, id: string): Result<{ gain: number }> {
  const record = save.achieves?.[id]
  if (!record) return refuse('该成就尚未达成...')
  if (record.got) return refuse('该成就奖励已领取...')
  const goal = DEFS.find(each => each.id === id)
  if (!goal) return refuse('成就不存在...')
  const full = purseGate(save, goal.reward)
  if (full) return refuse(full)
  record.got = true
  const gain = gainJiYuan(save, goal.reward, `成就·${goal.name}`)
  return done(`领取「${goal.name}」，获得${num(save, gain)}机缘`, { gain })
}

export function claimAll(save: Save): Result<{ gain: number; count: number }> {
  const goals = unclaimed(save)
  const count = goals.length
  if (count === 0) return refuse('暂无可领取的成就奖励...')
  const reward = sum(goals.map(goal => goal.reward))
  const full = purseGate(save, reward)
  if (full) return refuse(full)
  for (const { id } of goals) save.achieves[id].got = true
  const gain = gainJiYuan(save, reward, `成就奖励×${count}`)
  return done(`领取 ${count} 项成就，共获得${num(save, gain)}机缘`, { gain, count })
}
