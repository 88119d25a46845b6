// The nine axes in their three groups, and the roots that they stand on.
import {
  djjOf,
  getYiLingRange,
  sldCapOf,
  wuXingVals,
  xianLingDjj,
  xianLingOf,
  xianLingVals,
  yiLingOf,
  yiLingVals,
  zhenYiWuDjj,
  zhenYiYinCoefHalf,
  zhenYiYinDjjFull,
} from '../config'
import { sum } from '../numbers'
import type { Save } from '../save'

export type GroupKey = 'wu' | 'san' | 'yin'

export interface Axis {
  key: string // as the save's lock holds it
  group: GroupKey
  idx: number // of its level and its root within the group
  label: string
  target: string // what it raises
}

/** At equal levels an earlier group is served first. */
export const GROUPS: { key: GroupKey; name: string }[] = [
  { key: 'wu', name: '五行真意' },
  { key: 'san', name: '三才真意' },
  { key: 'yin', name: '阴阳真意' },
]

export const AXES: Axis[] = [
  { key: 'wu0', group: 'wu', idx: 0, label: '金灵根', target: '攻击' },
  { key: 'wu1', group: 'wu', idx: 1, label: '木灵根', target: '主灵根' },
  { key: 'wu2', group: 'wu', idx: 2, label: '水灵根', target: '血量' },
  { key: 'wu3', group: 'wu', idx: 3, label: '火灵根', target: '意境' },
  { key: 'wu4', group: 'wu', idx: 4, label: '土灵根', target: '减伤' },
  { key: 'san0', group: 'san', idx: 0, label: '风灵根', target: '修为' },
  { key: 'san1', group: 'san', idx: 1, label: '雷灵根', target: '劫抗' },
  { key: 'san2', group: 'san', idx: 2, label: '冰灵根', target: '战力' },
  { key: 'yin0', group: 'yin', idx: 0, label: '阴阳', target: '碎片·道韵·仙德' },
]

export function axisOf(key?: string): Axis | undefined {
  return AXES.find(axis => axis.key === key)
}

export function axesOf(group: GroupKey): Axis[] {
  return AXES.filter(axis => axis.group === group)
}

function hasXian(save: Save): boolean {
  return xianLingOf(save).val > 0
}

export function groupOpen(save: Save, group: GroupKey): boolean {
  if (group === 'wu') return djjOf(save) >= zhenYiWuDjj
  return group === 'san' ? yiLingOf(save).val > 0 : djjOf(save) >= xianLingDjj && hasXian(save)
}

/** Why an axis is closed, '' while it is open. */
export function lockMsgOf(save: Save, key: string): string {
  const group = axisOf(key)?.group
  if (!group || groupOpen(save, group)) return ''
  if (group === 'yin') return hasXian(save) ? '需真仙境后解锁' : '需先凝聚仙灵根'
  return group === 'san' ? '需先凝出异灵根' : '需筑基期后解锁'
}

/** The share of the immortal roots that counts for 阴阳. */
export function yinCoef(save: Save): number {
  return djjOf(save) >= zhenYiYinDjjFull ? 1 : zhenYiYinCoefHalf
}

/** The root of an axis in percent. */
export function baseOf(save: Save, { group, idx }: Axis): number {
  if (group === 'yin') return sum(xianLingVals(save)) * yinCoef(save)
  return (group === 'wu' ? wuXingVals(save) : yiLingVals(save))[idx]
}

/** Whether an act can go to the axis. */
export function canRise(save: Save, axis: Axis): boolean {
  return groupOpen(save, axis.group) && baseOf(save, axis) > 0
}

/**
 * The root at which a level is worth `zhenYiPer`, a yardstick and no cap: the best that the pills of 炼虚期, 渡劫期
 * and 金仙境 bring in this life. 阴阳 is the sum of two roots.
 */
export function anchorOf(save: Save, group: GroupKey): number {
  if (group === 'wu') return sldCapOf(6, save)
  return group === 'san' ? getYiLingRange(9, save).hi : 2 * getYiLingRange(11, save).hi
}
