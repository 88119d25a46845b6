// A treasure's name and picture: those of its level, until the player chooses.
import { isToday } from '../allowance'
import { xianBaoForbidName, xianBaoIconMax, xianBaoNameMax, xianBaoNameMin, xianBaoNames } from '../config'
import { effDay } from '../day'
import { fitsLength, squeeze } from '../names'
import { done, type Result, refuse } from '../result'
import type { Save } from '../save'
import { ICON_AUTO, slotLv, state, unlocked } from './record'

export const NO_SLOT = '无此仙宝槽...'
export const NO_TREASURE = '该仙宝尚未获得...'

/**
 * The lock is tested before the record is read, so an index that has no slot ends as 未开启 instead
 * of failing. An open slot without a chosen name shows the name of its level, the first in the
 * list being that of level 1.
 */
export function slotName(save: Save, i: number): string {
  if (!unlocked(save, i)) return '未开启'
  const { lv, name } = state(save).slots[i]
  return lv === 0 ? '未获得' : name || xianBaoNames[lv - 1]
}

export function renameUsed(save: Save, i: number): boolean {
  return isToday(state(save).slots[i]?.renameDay)
}

/** Once a day for each treasure. The caller has put the name through the naming gate. */
export function rename(save: Save, i: number, newName: string): Result<{ name: string }> {
  const slot = state(save).slots[i]
  if (!slot) return refuse(NO_SLOT)
  if (slotLv(save, i) < 1) return refuse(NO_TREASURE)
  // Squeezed first, so that the length limits and the forbidden word are tested on the very text
  // that is stored.
  const name = squeeze(newName)
  if (!fitsLength(name, xianBaoNameMin, xianBaoNameMax)) {
    return refuse(`名称需 ${xianBaoNameMin}~${xianBaoNameMax} 个字...`)
  }
  if (name.includes(xianBaoForbidName)) return refuse(`名称不可含「${xianBaoForbidName}」...`)
  if (renameUsed(save, i)) return refuse('今日已改名，请明日再试...')
  // Name and day are written together once every check has passed, so a refused name does not use
  // up the day.
  slot.name = name
  slot.renameDay = effDay(slot.renameDay)
  return done(`仙宝已更名为「${name}」`, { name })
}

/** The picture to show; 0 is that of a slot without a treasure. */
export function iconIdxOf(save: Save, i: number): number {
  const slot = state(save).slots[i]
  if (!slot || slot.lv === 0) return 0
  // The automatic picture follows the level until the pictures run out: with 8 of them, say, level
  // 5 shows 5 and level 9 shows 8.
  return slot.icon === ICON_AUTO ? Math.min(slot.lv, xianBaoIconMax) : slot.icon
}

export function setIcon(save: Save, i: number, chosen: number): Result<{ icon: number }> {
  const slot = state(save).slots[i]
  if (!slot) return refuse(NO_SLOT)
  if (!unlocked(save, i)) return refuse('该仙宝槽尚未开启...')
  if (slot.lv === 0) return refuse('获得仙宝后方可自选图标...')
  const icon = Math.floor(chosen)
  const auto = icon === ICON_AUTO
  // A negated range, so that NaN, which fails both comparisons, is refused too. By now 3.7 has
  // become 3, and 0.5 has become 0, which is refused.
  if (!auto && !(icon >= 1 && icon <= xianBaoIconMax)) return refuse('图标无效...')
  if (icon === slot.icon) return done(auto ? '图标已设为随阶位' : '图标未改变', { icon })
  slot.icon = icon
  return done(auto ? '图标已设为「随阶位」' : `图标已设为第 ${icon} 式`, { icon })
}
