// Every number and text that the tab and the probability notice show.
import {
  _levelStr,
  cycleOf,
  lingGenBoostLv,
  lingGenBoostRolls,
  zhenYiBoostDescOf,
  zhenYiBoostName,
  zhenYiMaxDesc,
  zhenYiMaxName,
  zhenYiPer,
} from '../config'
import type { Fuel } from '../fuel'
import { roundTo } from '../numbers'
import type { Save } from '../save'
import { candidates, fuelPhrase, gate, maxedOf, maxHiOf, maxWuOf } from './act'
import {
  type Axis,
  anchorOf,
  axesOf,
  baseOf,
  GROUPS,
  type GroupKey,
  groupOpen,
  lockMsgOf,
  yinCoef,
} from './axes'
import { blockMsgOf, groupReadyOf, lateMode, maxStageOf, type Phase, phaseOf, targetsOf } from './course'
import { pctOf } from './outlets'
import { actsOf, levelOf, levelSumOf, perRealmOf, slotOf, totalCapOf } from './record'

export interface AxisView {
  key: string
  label: string
  target: string
  level: number
  /**
   * Tells only that the group is open. An open axis whose root is 0 still cannot be raised.
   */
  unlocked: boolean
  lockMsg: string
  lingVal: number // its root
  lingTxt: string
  pct: number
  next: boolean // the next act goes here
}

export interface GroupView {
  key: GroupKey
  name: string
  total: number // axes
  unlocked: number
  groupLock: boolean // closed for want of a root
  axes: AxisView[]
}

export interface ZhenYiInfo {
  open: boolean
  msg: string // why it is closed
  cycle: number
  perRealm: number
  /**
   * Percentage points that one level gives when the root equals its group's anchor.
   */
  perPct: number
  totalCap: number
  acts: number
  levelSum: number
  /**
   * Below the last realm, realm 4 with 3 acts a realm has a cap of 12, so 10 acts leave 2.
   */
  left: number
  full: boolean
  late: boolean
  phase: Phase
  blockMsg: string
  /**
   * Not the same as the phase of that name, which also occurs before the late stage. This flag
   * ignores the phase and can be true while a blessing is still due.
   */
  spread: boolean // late, and still lighting axes
  nextKey: string // '' unless the next act raises a single axis
  nextLabel: string
  boostLv: number
  boostMax: number
  boostRolls: number
  boostFull: boolean
  boostName: string
  boostDesc: string
  maxName: string
  maxDesc: string
  maxed: boolean
  /**
   * Stays true after the last act, and unlike `phase` it does not give way to a blessing that is
   * due.
   */
  maxStage: boolean
  maxWu: number
  maxHi: number
  anchors: Record<GroupKey, number>
  yinCoef: number
  /**
   * The realm of the next act, which may lag behind the player's: with 4 acts done at 3 a realm it
   * is ceil(5 / 3) = 2, even for a player in realm 6.
   */
  needTierName: string
  fuelPhrase: string
  fuels: Fuel[]
  hasFuel: boolean
  groups: GroupView[]
}

/**
 * The `next` mark compares object identity. It works because `targetsOf` and `axesOf` both hand
 * out the entries of `AXES` themselves; a copied axis would never match.
 */
function axisView(save: Save, axis: Axis, next?: Axis): AxisView {
  const { key, group, label, target } = axis
  // Rounded for display only: `pctOf` reads the exact root again.
  const lingVal = roundTo(baseOf(save, axis), 1)
  return {
    key,
    label,
    target,
    level: levelOf(save, axis),
    unlocked: groupOpen(save, group),
    lockMsg: lockMsgOf(save, key),
    lingVal,
    lingTxt: `${group === 'yin' ? '寰宇+宙光' : '灵根'} ${lingVal}`,
    pct: roundTo(pctOf(save, key), 1),
    next: axis === next,
  }
}

function groupViews(save: Save, next?: Axis): GroupView[] {
  return GROUPS.map(({ key, name }) => {
    const open = groupOpen(save, key)
    const axes = axesOf(key).map(axis => axisView(save, axis, next))
    const total = axes.length
    // A group opens as a whole, so `unlocked` is 0 or `total`. A closed 'san' shows 0 of 3 with
    // the lock, a closed 'wu' 0 of 5 without it, since realm alone opens that group.
    return { key, name, total, unlocked: open ? total : 0, groupLock: !open && key !== 'wu', axes }
  })
}

/**
 * Fills in every field even when the gate is closed; then `fuels` is empty and `hasFuel` false,
 * whatever the bags hold.
 */
export function info(save: Save): ZhenYiInfo {
  const { ok, msg } = gate(save)
  const perRealm = perRealmOf(save)
  const totalCap = totalCapOf(save)
  const acts = actsOf(save)
  const late = lateMode(save)
  const phase = phaseOf(save)
  const blockMsg = blockMsgOf(save)
  // A group act raises all nine axes, so none is marked as next.
  const next = phase === 'spread' ? targetsOf(save)[0] : undefined
  const boostLv = lingGenBoostLv(save)
  const fuels = candidates(save)
  return {
    open: ok,
    msg,
    cycle: cycleOf(save),
    perRealm,
    perPct: zhenYiPer,
    totalCap,
    acts,
    levelSum: levelSumOf(save),
    left: totalCap - acts,
    full: acts >= totalCap,
    late,
    phase,
    blockMsg,
    spread: late && !groupReadyOf(save).ready && !blockMsg,
    nextKey: next?.key ?? '',
    nextLabel: next?.label ?? '',
    boostLv,
    boostMax: perRealm,
    boostRolls: lingGenBoostRolls(save),
    boostFull: boostLv >= perRealm,
    boostName: zhenYiBoostName,
    boostDesc: zhenYiBoostDescOf(boostLv),
    maxName: zhenYiMaxName,
    maxDesc: zhenYiMaxDesc,
    maxed: maxedOf(save),
    maxStage: maxStageOf(save),
    maxWu: maxWuOf(save),
    maxHi: maxHiOf(save),
    anchors: { wu: anchorOf(save, 'wu'), san: anchorOf(save, 'san'), yin: anchorOf(save, 'yin') },
    yinCoef: yinCoef(save),
    needTierName: _levelStr[slotOf(save)],
    fuelPhrase: fuelPhrase(),
    fuels,
    hasFuel: fuels.length > 0,
    groups: groupViews(save, next),
  }
}
