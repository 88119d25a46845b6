/** 成就: what the player has achieved. Counts what no other feature keeps by itself. */
import type { Save, Stats } from './save'

function statsOf(save: Save): Stats {
  save.stats ??= {} as Stats
  return save.stats
}

/** Sets one flag of a list that starts as `size` zeros. */
function mark(stats: Stats, key: 'qdSet' | 'yjPz', size: number, at: number): void {
  if (!Array.isArray(stats[key])) stats[key] = Array(size).fill(0)
  stats[key][at] = 1
}

export function bump(save: Save, key: string, n = 1): void {
  const stats = statsOf(save)
  stats[key] = (Number(stats[key]) || 0) + n
}

/** A quality was found or made. 神 is only known as the best one. */
export function markQd(save: Save, qd: number): void {
  const stats = statsOf(save)
  if (qd >= 0 && qd <= 4) mark(stats, 'qdSet', 5, qd)
  if (qd > (stats.bestQd ?? -1)) stats.bestQd = qd
}

/** An intent of a grade was obtained, 0 黄 to 5 神. */
export function markYjPz(save: Save, pz: number): void {
  if (Number.isInteger(pz) && pz >= 0 && pz <= 5) mark(statsOf(save), 'yjPz', 6, pz)
}
