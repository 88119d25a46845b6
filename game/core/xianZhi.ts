/**
 * 仙职: the player's post at the immortal court, level 0 (none) to 13. From 仙君, level 10, on every level brings a
 * slot for an authority (权柄). The fourth authority, 气运, can raise the quality of whatever is found or made by
 * chance once more.
 */
import {
  QUAN,
  quanbing,
  quanEffect,
  quanQdCap,
  quanQdMaxShen,
  quanQdRate,
  xianZhiDai,
  xianZhiMax,
  xianZhiName,
  xianZhiTitleFrom,
} from './config'
import { next } from './random'
import { dayCountOf, listOf, recordOf, textOf, wholeFrom } from './repair'
import type { ItemCode, Save, XianZhi } from './save'

/** The highest level without a slot. */
const SLOTS_AFTER = 9

/** The authorities that a post level has room for. */
export function slotsOf(level: number): number {
  return Math.min(wholeFrom(0, level - SLOTS_AFTER), quanbing.length)
}

/** Those that exist, each once, as many as the level has room for: the last taken go first. */
function quanOf(value: unknown, level: number): number[] {
  const ids = listOf(value).map(id => wholeFrom(0, id))
  return ids
    .filter((id, i) => id >= 1 && id <= quanbing.length && ids.indexOf(id) === i)
    .slice(0, slotsOf(level))
}

export function state(save: Save): XianZhi {
  const stored = recordOf(save.xianZhi)
  const cond = recordOf(stored.cond)
  const lv = Math.min(wholeFrom(0, stored.lv), xianZhiMax)
  save.xianZhi = Object.assign(stored, {
    lv,
    cond: Object.assign(cond, { canying: wholeFrom(0, cond.canying) }),
    dai: dayCountOf(stored.dai, xianZhiDai),
    quan: quanOf(stored.quan, lv),
    qrs: Math.min(wholeFrom(0, stored.qrs), 1),
  })
  return save.xianZhi
}

export function lvOf(save: Save): number {
  return state(save).lv
}

/** Whether an authority was taken in this life. What it does also counts inherited ones: see `quanTier`. */
export function hasQuan(save: Save, id: number): boolean {
  return state(save).quan.includes(id)
}

/** The player's name and, from 天仙 on, the post's: 太清仙 becomes 太清仙君, without a second 仙. */
export function displayName(save: Save): string {
  const name = textOf(save.userName) || '道友'
  const lv = lvOf(save)
  const title = lv >= xianZhiTitleFrom ? xianZhiName[lv - 1] : ''
  let shared = title.length
  while (!name.endsWith(title.slice(0, shared))) shared--
  return name + title.slice(shared)
}

/**
 * The step of 气运, the last one of every quality that chance decides: one chance of one quality more. Draws only
 * where it can raise. `cat` is the category letter; without one, 仙 is the limit.
 */
export function qdUp(save: Save, qd: number, maxQd = quanQdMaxShen, cat?: string): number {
  const whole = Math.floor(qd)
  if (!(whole >= 0)) return qd
  const chance = quanEffect(save, QUAN.qiYun, quanQdRate, 0)
  if (chance === 0 || whole >= Math.min(maxQd, quanQdCap(save, cat))) return whole
  return next() * 100 < chance ? whole + 1 : whole
}

/** The same for a whole item code, whose first letter is the category. */
export function codeUp(save: Save, code: ItemCode, maxQd?: number, cat?: string): ItemCode {
  if (!/.\d$/.test(code)) return code
  return code.slice(0, -1) + qdUp(save, Number(code.slice(-1)), maxQd, cat || code[0])
}
