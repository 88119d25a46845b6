// One grow of one crop, up to its harvest. Draws: the quality's roll, always; at the harvest 太初玄圃台, 两仪化生池 and
// 生生不息阵, in this order.
import { QD_TIAN, QD_XIAN } from '../../../core/config'
import { next } from '../../../core/random'
import { done, type Result, refuse } from '../../../core/result'
import type { DateKey, ItemCode } from '../../../core/save'
import { type Buildings, chanceOf, rollBuilding } from './buildings'
import { grownCount, harvestCode, MAX_TIER, type Slot } from './crops'
import type { Soil } from './soil'

/** The chance that a grow raises the crop's quality, before buildings and beasts. */
export const QUAL_UP_RATE = 0.2

export interface GrowBuffs extends Partial<Buildings> {
  /** Grows a day. */
  growMax?: number
  /** 造化 is held: the quality can grow to 仙. */
  zaohua?: boolean
  /** Items that 造化 adds to every harvest. */
  harvestAdd?: number
  /** An artifact makes the rise certain, up to 仙. */
  yangliu?: boolean
  /** An artifact keeps the seed. */
  jingping?: boolean
  /** From 朱雀: more chance of a rise, and items on the day's first harvest. */
  rateAdd?: number
  pieceAdd?: number
}

interface Harvest {
  code: ItemCode
  /** The code once for every item. */
  codes: ItemCode[]
  tier: number
  /** 太初玄圃台 hit. */
  xuanpu: boolean
  /** 朱雀 added to it. */
  tongPiece: boolean
  /** The seed stays. */
  buxi: boolean
}

export type Grown = {
  /** The quality rose. */
  hit: boolean
  /** The artifact did its work. */
  yangliu: boolean
  jingping: boolean
} & ({ mature: false } | ({ mature: true } & Harvest))

export function canGrow(state: Soil, idx: number, day: DateKey, max = 1): boolean {
  const slot = state.slots[idx]
  return !!slot?.planted && grownCount(slot, day) < max
}

function rises({ quality }: Slot, buffs: GrowBuffs): boolean {
  const roll = next()
  if (quality >= (buffs.yangliu || buffs.zaohua ? QD_XIAN : QD_TIAN)) return false
  return buffs.yangliu || roll < QUAL_UP_RATE + chanceOf(buffs, 'cui') + (buffs.rateAdd ?? 0)
}

/** The next realm; beyond the last one, the next quality. */
function lifted(slot: Slot): Slot {
  if (slot.tier < MAX_TIER) return { ...slot, tier: slot.tier + 1 }
  return slot.quality < QD_XIAN ? { ...slot, quality: slot.quality + 1 } : slot
}

function reap(state: Soil, slot: Slot, day: DateKey, buffs: GrowBuffs): Harvest {
  const { harvestAdd = 0, pieceAdd = 0 } = buffs
  const xuanpu = rollBuilding(buffs, 'xuanpu')
  const twin = rollBuilding(buffs, 'liangyi')
  const buxi = rollBuilding(buffs, 'buxi') || !!buffs.jingping
  // Each crop has an effective day of its own, which may lie before the last bonus when the clock was turned back.
  const tongPiece = pieceAdd > 0 && (state.tongDay ?? '') < day
  if (tongPiece) state.tongDay = day
  const item = xuanpu ? lifted(slot) : slot
  const code = harvestCode(item)
  const count = 1 + (twin ? 1 : 0) + harvestAdd + (tongPiece ? pieceAdd : 0)
  return { code, codes: Array(count).fill(code), tier: item.tier, xuanpu, tongPiece, buxi }
}

/** `need` is the number of grows that ripens this crop. */
export function grow(
  state: Soil,
  idx: number,
  day: DateKey,
  need: number,
  buffs: GrowBuffs = {},
): Result<Grown> {
  const { growMax = 1 } = buffs
  const slot = state.slots[idx]
  if (!slot?.planted) return refuse('该槽尚未培育...', 'empty')
  const used = grownCount(slot, day)
  if (used >= growMax) {
    return refuse(
      growMax > 1 ? `今日该株已培育 ${used} / ${growMax} 次，明日再来...` : '今日已培育过，明日再来...',
      'day',
    )
  }
  const hit = rises(slot, buffs)
  if (hit) slot.quality++
  slot.water++
  slot.lastGrow = day
  slot.growDay = { date: day, n: used + 1 }
  const rise = { hit, yangliu: hit && !!buffs.yangliu }
  if (slot.water < need) {
    return done<Grown>(`培育成功（${slot.water}/${need}）`, { ...rise, jingping: false, mature: false })
  }

  const harvest = reap(state, slot, day, buffs)
  // A seed that stays has had all its grows for the day.
  state.slots[idx] = harvest.buxi
    ? { ...slot, water: 0, growDay: { date: day, n: growMax } }
    : { ...slot, planted: false, water: 0, lastGrow: '', growDay: { date: '', n: 0 } }
  return done<Grown>('灵材成熟', { ...rise, ...harvest, jingping: !!buffs.jingping, mature: true })
}
