// 弟子仙录, the roster: who may keep disciples and how many, their two identities, their names and their leave.
import { countToday, isToday, leftToday } from '../allowance'
import { djjOf, transcendGroupTier, xianYuOpenDjj } from '../config'
import { effDay } from '../day'
import { gainJiYuan } from '../economy'
import { fitsLength, HEAVEN, squeeze } from '../names'
import { dayCountOf, flag } from '../repair'
import { type Done, done, type Result, refuse } from '../result'
import type { Disciple, Save } from '../save'
import { type Denied, deny } from './answer'
import { djjOfDisc, IMMORTAL_DJJ, isActive, moveTo, TI } from './disciple'
import { findDisc, list } from './state'

/** 真仙境: from here on the player teaches, also without a dao fruit. */
export const OPEN_DJJ = xianYuOpenDjj

/** Places of each identity in the mortal world, by spans of the player's major realms. */
export const CAP_FAN_SEG = [
  { n: '蜕凡~筑基', span: 3, cap: 2 },
  { n: '金丹~化神', span: 3, cap: 4 },
  { n: '炼虚~渡劫', span: 4, cap: 6 },
]
/** At 真仙境, and more for each realm above. */
const CAP_BASE = 6
const CAP_STEP = 3

export const RNAME_MIN = 2
export const RNAME_MAX = 6
export const RNAME_FORBID = HEAVEN

const SWITCHES_PER_DAY = 1
const DISMISS_BACK = 10_000

/**
 * 有教无类, Teaching for All, 0 to 3. The first tier opens the feature from birth; the second doubles the places,
 * lifts every aptitude and shortens trials; the third speeds growth and makes registered disciples nearly equals.
 */
export function youJiaoTier(save: Save): number {
  return transcendGroupTier(save, 'youJiao')
}

export function regRaiseOn(save: Save): boolean {
  return youJiaoTier(save) >= 3
}

export function isOpen(save: Save): boolean {
  return youJiaoTier(save) > 0 || djjOf(save) >= OPEN_DJJ
}

/** The player's realms above 真仙境, with which places and candidates grow. */
export function realmsAboveOpen(save: Save): number {
  return Math.max(0, djjOf(save) - OPEN_DJJ)
}

function fanCapOf(djj: number): number {
  let end = 0
  for (const { span, cap } of CAP_FAN_SEG) {
    end += span
    if (djj < end) return cap
  }
  return CAP_FAN_SEG[CAP_FAN_SEG.length - 1].cap
}

/** Places for personal disciples. Immortals take none. */
export function capOf(save: Save): number {
  const djj = djjOf(save)
  const cap = djj < OPEN_DJJ ? fanCapOf(djj) : CAP_BASE + CAP_STEP * realmsAboveOpen(save)
  return youJiaoTier(save) >= 2 ? cap * 2 : cap
}

export function capOfReg(save: Save): number {
  return capOf(save)
}

const inSect = (save: Save) => list(save).filter(d => d.ti === TI.inSect)

export function usedSlots(save: Save): number {
  return inSect(save).length
}

export function usedQinSlots(save: Save): number {
  return inSect(save).filter(d => !d.reg).length
}

export function usedRegSlots(save: Save): number {
  return inSect(save).filter(d => d.reg).length
}

export function immortalsOf(save: Save): Disciple[] {
  return list(save).filter(d => d.ti === TI.immortal)
}

export function immortalCount(save: Save): number {
  return immortalsOf(save).length
}

export interface FreePlaces {
  personal: number
  registered: number
}

/** A roster above its cap keeps everybody and has no place free. */
export function freePlaces(save: Save): FreePlaces {
  return {
    personal: Math.max(0, capOf(save) - usedQinSlots(save)),
    registered: Math.max(0, capOfReg(save) - usedRegSlots(save)),
  }
}

function regLeftOf(_save: Save, d: Disciple): number {
  return leftToday(d.regDay, SWITCHES_PER_DAY, 'count')
}

type SwitchBar = 'trial' | 'day' | 'full'

/** What keeps a disciple in the sect from changing its identity, '' = nothing. */
export function switchWhy(save: Save, d: Disciple, free: FreePlaces): SwitchBar | '' {
  if (d.trial) return 'trial'
  if (regLeftOf(save, d) < 1) return 'day'
  return (d.reg ? free.personal : free.registered) < 1 ? 'full' : ''
}

type Switched = Done<{ reg: number }> | Denied<'disc' | SwitchBar>

/** From registered (记名) to personal (亲传) or back; free, once a day. */
export function switchReg(save: Save, id: string): Switched {
  const d = findDisc(save, id)
  if (d?.ti !== TI.inSect) return deny('disc')
  const why = switchWhy(save, d, freePlaces(save))
  if (why) return deny(why)
  d.reg = flag(!d.reg)
  d.regDay = dayCountOf(d.regDay)
  countToday(d.regDay)
  const registered = regRaiseOn(save) ? '记名弟子（仍可培养，不可祈愿）' : '记名弟子（仅自然成长）'
  return done(`已转为${d.reg ? registered : '亲传弟子（今日即可培养）'}`, { reg: d.reg })
}

export function renameUsed(_save: Save, d: Disciple): boolean {
  return isToday(d.rn)
}

/** For a name that has passed the naming gate. */
export function rename(save: Save, id: string, newName: unknown): Result<{ name: string }> {
  const d = findDisc(save, id)
  const name = squeeze(newName)
  if (!d || !isActive(d)) return refuse('仅「在门」与「成仙名单」弟子可改名...')
  if (d.trial) return refuse('该弟子正在六道试炼途中，归来后方可改名...')
  if (!fitsLength(name, RNAME_MIN, RNAME_MAX)) return refuse(`名字需 ${RNAME_MIN}~${RNAME_MAX} 个字...`)
  if (name.includes(RNAME_FORBID)) return refuse(`名字不可含「${RNAME_FORBID}」...`)
  if (renameUsed(save, d)) return refuse('该弟子今日已改名，请明日再试...')
  d.name = name
  d.rn = effDay(d.rn)
  return done(`弟子已更名为「${name}」`, { name })
}

/** The fortune that sending this disciple away would bring back. */
export function dismissBack(d: Pick<Disciple, 'acLev'>): number {
  return djjOfDisc(d) >= IMMORTAL_DJJ ? DISMISS_BACK : 0
}

/** 送别: frees a place in the sect. A traveller can be sent away too. */
export function dismiss(save: Save, id: string): { ok: boolean; back: number } {
  const d = inSect(save).find(d => d.id === id)
  if (!d) return { ok: false, back: 0 }
  moveTo(d, TI.sentAway)
  const back = dismissBack(d)
  if (back > 0) gainJiYuan(save, back, '送别弟子')
  return { ok: true, back }
}

/** Deletes the record of one who died or was sent away. That of an immortal stands. */
export function removeLeft(save: Save, id: string): { ok: boolean } {
  const roster = list(save)
  const at = roster.findIndex(d => d.id === id && (d.ti === TI.dead || d.ti === TI.sentAway))
  if (at >= 0) roster.splice(at, 1)
  return { ok: at >= 0 }
}
