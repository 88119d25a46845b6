// Everything that the screens show of the treasures.
import { xianBaoIconMax, xianBaoRecastDayMax, xianBaoRecastFrag } from '../config'
import { range, roundTo, sum } from '../numbers'
import type { Save } from '../save'
import { fragOf } from '../xianYu'
import { BASE, baseOf } from './foundations'
import { refineCost, rollRefundOf, rollUsed, upCost } from './growth'
import { iconIdxOf, renameUsed, slotName } from './looks'
import { maxLvOf, needLvOf, recastLeft, refineCapOf, SLOTS, slotLv, state, unlocked } from './record'
import { byBase, pointsOf, resMulOf, resonanceOf, totals } from './totals'

/**
 * The index must name a slot from 0 to SLOTS - 1, since slot.base is read without a check. The
 * level comes out as 0 while the slot is locked, whereas foundations, layers and icon are those of
 * the record.
 */
export function slotInfo(save: Save, index: number) {
  const { slots } = state(save)
  const slot = slots[index]
  // Resonance counts a kind over all treasures, so the multipliers are taken from all slots and
  // then applied to this one's points. With two foundations of atk here and one elsewhere, both
  // treasures get the multiplier for three.
  const resMul = byBase(key => resMulOf(pointsOf(slots, key).length))
  return {
    index,
    unlocked: unlocked(save, index),
    needLv: needLvOf(index),
    lv: slotLv(save, index),
    lvMax: maxLvOf(save),
    name: slotName(save, index),
    bases: [...slot.base],
    baseNames: slot.base.map(key => baseOf(key).name),
    refine: slot.refine,
    refineCap: refineCapOf(save),
    refineCost: refineCost(save, index),
    refineReady: refineCost(save, index) > 0,
    icon: slot.icon,
    iconIdx: iconIdxOf(save, index),
    iconMax: xianBaoIconMax,
    /** Its own percentage points, before any cap. */
    totals: byBase(key => roundTo(sum(pointsOf([slot], key)) * resMul[key], 2)),
    resMul,
    upCost: upCost(save, index),
    renameUsed: renameUsed(save, index),
    rollUsed: rollUsed(save),
    rollRefund: rollRefundOf(save, index),
    rollReady: slot.lv >= 2 && !rollUsed(save),
  }
}

/**
 * For the kinds that have a cap, the totals here are capped treasure by treasure, while those
 * inside slots are not, so the cards can add up to more than the total.
 */
export function info(save: Save) {
  return {
    slots: range(SLOTS).map(index => slotInfo(save, index)),
    baseList: BASE,
    frag: fragOf(save),
    totals: totals(save),
    recastLeft: recastLeft(save),
    recastMax: xianBaoRecastDayMax,
    recastCost: xianBaoRecastFrag,
    resonance: resonanceOf(save),
    /** Paid back for the old prices. */
    refund: state(save).rb,
  }
}

export type TreasureCard = ReturnType<typeof slotInfo>
export type TreasureInfo = ReturnType<typeof info>
