// The lock against recycling. It belongs to a code, not to a piece: it covers every piece, also those yet to come.
import { parseBag, qdOf, qdRank } from '../../../core/items'
import { listOf, textOf } from '../../../core/repair'
import { done, type Result, refuse } from '../../../core/result'
import type { ItemCode, Save } from '../../../core/save'
import { info, TOP_LEVEL } from '../../../core/yijing'

const LOCK_MAX = 200

export function lockList(save: Save): ItemCode[] {
  const codes = listOf(save.marketLock).map(textOf).filter(Boolean)
  save.marketLock = [...new Set(codes)].slice(0, LOCK_MAX)
  return save.marketLock
}

export function isLocked(save: Save, code: ItemCode): boolean {
  return lockList(save).includes(code)
}

export function toggleLock(save: Save, code: ItemCode): Result & { locked: boolean } {
  const list = lockList(save)
  if (list.includes(code)) {
    list.splice(list.indexOf(code), 1)
    return done('已解锁：可正常回收', { locked: false })
  }
  if (list.length >= LOCK_MAX) return { ...refuse(`锁定数量已达上限（${LOCK_MAX} 种）...`), locked: false }
  list.push(code)
  return done('已锁定：不参与回收与批量回收（仍可装备 / 使用）', { locked: true })
}

/** Whether another piece may yet come with that code: a new one, which ends in a quality, or one grown to the top. */
const mayCome = (code: ItemCode) => qdRank(qdOf(code)) > 0 || info(code)?.level === TOP_LEVEL

/**
 * Takes the locks along with intents that have changed their codes. An old code that others have, or may yet have, stays
 * locked too, as far as the list has room.
 */
export function moveLocks(save: Save, changes: readonly (readonly [from: ItemCode, to: ItemCode])[]): void {
  const locks = lockList(save)
  const moved = changes.filter(([from, to]) => from !== to && locks.includes(from))
  if (moved.length === 0) return
  const old = moved.map(([from]) => from)
  const stock = parseBag(save.yiJing).map(({ code }) => code)
  save.marketLock = [
    ...locks.filter(code => !old.includes(code)),
    ...moved.map(([, to]) => to),
    ...old.filter(code => mayCome(code) || stock.includes(code)),
  ]
  lockList(save)
}
