// The record of the post, and what other features read of it.
import { quanbing, xianZhiDai, xianZhiMax, xianZhiName, xianZhiTitleFrom } from '../config'
import { dayCountOf, distinctIndexes, recordOf, textOf, wholeFrom, wholeIn } from '../repair'
import type { Save, XianZhi } from '../save'

/** The highest level without a slot. */
const SLOTS_AFTER = 9

/** From this level on the heavenly timing acts twice as strongly. */
const AMP_LV = 7

/** The authorities that a post level has room for. */
export function slotsOf(level: number): number {
  return wholeIn(0, quanbing.length, level - SLOTS_AFTER)
}

/** Of more authorities than the level has room for, the last taken go. */
export function state(save: Save): XianZhi {
  const stored = recordOf(save.xianZhi)
  const cond = recordOf(stored.cond)
  const lv = wholeIn(0, xianZhiMax, stored.lv)
  save.xianZhi = Object.assign(stored, {
    lv,
    cond: Object.assign(cond, { canying: wholeFrom(0, cond.canying) }),
    dai: dayCountOf(stored.dai, xianZhiDai),
    quan: distinctIndexes(stored.quan, 1, quanbing.length).slice(0, slotsOf(lv)),
    qrs: wholeIn(0, 1, stored.qrs),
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

export function tianShiAmp(save: Save): number {
  return lvOf(save) >= AMP_LV ? 2 : 1
}

/** Counts a victory over a tribulation's shadow. */
export function onShadowWin(save: Save): number {
  return ++state(save).cond.canying
}
