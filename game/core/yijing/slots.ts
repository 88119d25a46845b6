// The five slots (号位). A slotted intent stays counted in the stock. An ordinary one sits in one slot at most, a
// divine one in as many as there are copies of it.
import { djjOf } from '../config'
import { EMPTY, isEmpty, parseBag } from '../items'
import { getJson, setJson } from '../jsonText'
import { listOf, recordOf, textOf, wholeFrom } from '../repair'
import { done, type Result, refuse } from '../result'
import type { Save, YiJingEquip } from '../save'
import { type IntentCode, type IntentInfo, info } from './codes'

export const SLOT_COUNT = 5
/** 金丹期 */
export const OPEN_DJJ = 3

export function isOpen(save: Save): boolean {
  return djjOf(save) >= OPEN_DJJ
}

export function defaultState(): YiJingEquip {
  return { baoDi: [0, 0, 0], slots: Array(SLOT_COUNT).fill(EMPTY) }
}

/** A copy: whoever changes it writes it back with `saveState`. */
export function state(save: Save): YiJingEquip {
  const stored = recordOf(getJson(save, 'yiJingEquip', null))
  const [baoDi, slots] = [listOf(stored.baoDi), listOf(stored.slots)]
  const fresh = defaultState()
  if (slots.length !== SLOT_COUNT) return fresh
  return {
    baoDi: baoDi.length === fresh.baoDi.length ? baoDi.map(count => wholeFrom(0, count)) : fresh.baoDi,
    slots: slots.map(code => textOf(code) || EMPTY),
  }
}

export function saveState(save: Save, record: YiJingEquip): void {
  setJson(save, 'yiJingEquip', record)
}

/** In slot order, null = empty. */
export function slotInfos(save: Save): (IntentInfo | null)[] {
  return state(save).slots.map(code => info(code))
}

function setSlot(save: Save, dex: number, code: IntentCode): void {
  const record = state(save)
  record.slots = record.slots.map((held, at) => (at === dex ? code : held))
  saveState(save, record)
}

export function equip(save: Save, slotDex: number, code?: IntentCode): Result {
  const { slots } = state(save)
  if (!slots[slotDex]) return refuse('槽位不存在...')
  if (isEmpty(code)) return refuse('请先选择一条意境...')
  const intent = info(code)
  const entry = parseBag(save.yiJing).find(entry => entry.code === code)
  if (!intent || !entry) return refuse('尚未领悟该意境...')
  const others = slots.map((_, dex) => dex).filter(dex => dex !== slotDex && slots[dex] === code)
  if (!intent.shen && others.length > 0) {
    return refuse(`该意境已装配在${others[0] + 1}号位，不能重复装配...`)
  }
  if (others.length >= entry.count) {
    return refuse(`库存仅 ${entry.count} 条该神意，已全部装配（一条神意一号位）...`)
  }
  setSlot(save, slotDex, intent.code)
  return done(`已将${intent.fullName}装配至${slotDex + 1}号位`)
}

export function unequip(save: Save, slotDex: number): Result {
  setSlot(save, slotDex, EMPTY)
  return done(`已卸下${slotDex + 1}号位意境`)
}

/** Puts a new code into one slot that holds the old one: slot `dex` if it does, else the first. */
export function _rewriteSlot(save: Save, dex: number, oldCode: IntentCode, newCode: IntentCode): void {
  const { slots } = state(save)
  const at = slots[dex] === oldCode ? dex : slots.indexOf(oldCode)
  if (at >= 0) setSlot(save, at, newCode)
}
