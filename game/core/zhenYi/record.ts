// The acts and levels of this life. Reading never writes: only an act stores a record, and then a whole new one.
import {
  cycleOf,
  djjOf,
  lingGenBoostLv,
  zhenYiDaoZuDjj,
  zhenYiGateCycle,
  zhenYiTotalPerRealm,
} from '../config'
import { clamp, sum } from '../numbers'
import { listOf, wholeFrom } from '../repair'
import type { Save, ZhenYi } from '../save'
import { AXES, type Axis, axesOf, type GroupKey } from './axes'

type Levels = Record<GroupKey, number[]>

export function perRealmOf(save: Save): number {
  return zhenYiTotalPerRealm[clamp(cycleOf(save) - zhenYiGateCycle, 0, zhenYiTotalPerRealm.length - 1)]
}

export function daoZuMode(save: Save): boolean {
  return djjOf(save) >= zhenYiDaoZuDjj
}

/** The acts that the realms reached allow. The last realm has a single one. */
export function totalCapOf(save: Save): number {
  return daoZuMode(save) ? (djjOf(save) - 1) * perRealmOf(save) + 1 : djjOf(save) * perRealmOf(save)
}

function storedLevel(save: Save, { group, idx }: Axis): number {
  return wholeFrom(0, listOf(save.zhenYi?.[group])[idx])
}

/** Older records counted no acts, there each level was one. A blessing kept over a rebirth counts as its acts. */
export function actsOf(save: Save): number {
  const counted = wholeFrom(-1, save.zhenYi?.acts ?? -1)
  const acts = counted >= 0 ? counted : sum(AXES.map(axis => storedLevel(save, axis)))
  return clamp(acts, Math.min(lingGenBoostLv(save), perRealmOf(save)), totalCapOf(save))
}

/** No axis stands higher than acts were done. */
export function levelOf(save: Save, axis: Axis): number {
  const level = storedLevel(save, axis)
  return level && Math.min(level, actsOf(save))
}

function levelsOf(save: Save): Levels {
  const of = (group: GroupKey) => axesOf(group).map(axis => levelOf(save, axis))
  return { wu: of('wu'), san: of('san'), yin: of('yin') }
}

export function levelSumOf(save: Save): number {
  return sum(AXES.map(axis => levelOf(save, axis)))
}

/** A private copy. */
export function state(save: Save): ZhenYi {
  return { ...levelsOf(save), acts: actsOf(save) }
}

/** The realm that the next act belongs to, however late it is made up: that of its fuel and of its axis lock. */
export function slotOf(save: Save): number {
  return Math.min(Math.ceil((actsOf(save) + 1) / perRealmOf(save)), djjOf(save))
}
