// Taking and surrendering authorities, and the step of 气运. What the others do is read through `quanTier`.
import {
  djjOf,
  QUAN,
  type Quanbing,
  quanbing,
  quanbing4Djj,
  quanEffect,
  quanFruitTier,
  quanQdCap,
  quanQdMaxShen,
  quanQdRate,
  quanTier,
  quanTierMax,
} from '../config'
import { stepUp } from '../draws'
import { listOf } from '../repair'
import { done, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { isXian } from '../unit'
import { refreshZhanLi } from '../xiuwei'
import { hasQuan, slotsOf, state } from './record'

export interface QuanOption {
  id: number
  name: string
  note: string
  picked: boolean // taken in this life
  inherited: boolean // through a dao fruit, and not taken again
  tier: number // in force
  fruitTier: number
  cap: number // the highest tier
  locked: boolean // by the realm
}

export interface QuanInfo {
  slots: number
  picked: number[] // in the order taken
  left: number
  canPick: boolean
  canReselect: boolean
  opts: QuanOption[]
}

function optionOf(save: Save, { id, name, note }: Quanbing): QuanOption {
  const picked = hasQuan(save, id)
  return {
    id,
    name,
    note,
    picked,
    inherited: !picked && listOf(save.transcend?.quan).includes(id),
    tier: quanTier(save, id),
    fruitTier: quanFruitTier(save, id),
    cap: quanTierMax[id - 1],
    locked: id === QUAN.qiYun && djjOf(save) < quanbing4Djj,
  }
}

function quanOptions(save: Save): QuanOption[] {
  return quanbing.map(authority => optionOf(save, authority))
}

export function quanInfo(save: Save): QuanInfo {
  const { lv, quan, qrs } = state(save)
  const slots = slotsOf(lv)
  return {
    slots,
    picked: [...quan],
    left: slots - quan.length,
    canPick: quan.length < slots,
    canReselect: qrs === 0 && quan.length > 0,
    opts: quanOptions(save),
  }
}

/** 受柄: fills a free slot. */
export function pickQuan(save: Save, id: number): Result<{ quan: number[] }> {
  if (!isXian(save)) return refuse('需飞升仙界后方可受柄...')
  const { opts, slots, canPick } = quanInfo(save)
  const option = opts.find(row => row.id === Math.floor(id))
  if (!option) return refuse('无此权柄...')
  const { name, inherited } = option
  if (option.picked) return refuse('此柄已受，不可重复...')
  if (inherited && option.fruitTier >= option.cap) {
    return refuse(`「${name}」道果承继已至档位上限，再受无增益，不可再受...`)
  }
  const post = state(save)
  if (!canPick) return refuse(`柄位已用尽（仙职 ${post.lv} 级得 ${slots} 位），晋下一品方可再受...`)
  if (option.locked) return refuse(`「${name}」须晋大罗境方可受取...`)
  post.quan.push(option.id)
  refreshZhanLi(save)
  const again = inherited ? '（同名柄本世再 +1 档，仅本世生效、不计入道果）' : ''
  return done(`受「${name}」：${option.note}${again}`, { quan: [...post.quan] })
}

/** 缴回: empties all slots, once in a life. What is inherited stays. */
export function reselectQuan(save: Save): Result {
  const post = state(save)
  if (post.qrs > 0) return refuse('权柄重选之机已用尽，此后不可再改...')
  if (post.quan.length === 0) return refuse('尚未受柄，无需重选...')
  post.quan = []
  post.qrs = 1
  refreshZhanLi(save)
  return done('旧柄已缴回，可重新受取（仅此一次）')
}

/**
 * The step of 气运, the last one of every quality that chance decides: one chance of one quality more. Draws only
 * where it can raise. `cat` is the category letter; without one, 仙 is the limit.
 */
export function qdUp(save: Save, qd: number, maxQd = quanQdMaxShen, cat?: string): number {
  const whole = Math.floor(qd)
  if (!(whole >= 0)) return qd
  return stepUp(whole, quanEffect(save, QUAN.qiYun, quanQdRate, 0), Math.min(maxQd, quanQdCap(save, cat)))
}

/** The same for a whole item code, whose first letter is the category. */
export function codeUp(save: Save, code: ItemCode, maxQd?: number, cat?: string): ItemCode {
  if (!/.\d$/.test(code)) return code
  return code.slice(0, -1) + qdUp(save, Number(code.slice(-1)), maxQd, cat || code[0])
}
