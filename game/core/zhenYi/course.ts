// What the next act will do. All of it follows from the save.
import { djjOf, lingGenBoostLv, zhenYiLateDjj } from '../config'
import type { Save } from '../save'
import { AXES, type Axis, axisOf, baseOf, canRise } from './axes'
import { actsOf, daoZuMode, levelOf, perRealmOf, slotOf, totalCapOf } from './record'

/** The blessing, one axis, all axes, none because a root is missing, the perfection. */
export type Phase = 'boost' | 'spread' | 'group' | 'block' | 'max'

export function lateMode(save: Save): boolean {
  return djjOf(save) >= zhenYiLateDjj
}

/** Whether all nine axes are lit, and those that cannot be as things stand. */
export function groupReadyOf(save: Save): { ready: boolean; blocked: Axis[] } {
  const unlit = AXES.filter(axis => levelOf(save, axis) === 0)
  return { ready: unlit.length === 0, blocked: unlit.filter(axis => !canRise(save, axis)) }
}

/** What stands in the way of the late stage, '' when nothing does. */
export function blockMsgOf(save: Save): string {
  const { blocked } = groupReadyOf(save)
  if (!lateMode(save) || blocked.length === 0) return ''
  const san = blocked.some(({ group }) => group === 'san')
  const yin = blocked.some(({ group }) => group === 'yin')
  if (san) return yin ? '需先凝齐异灵根与仙灵根' : '需先凝齐异灵根'
  return yin ? '需先凝聚仙灵根' : '需先感悟全部九轴真意'
}

function boostStageOf(save: Save): boolean {
  const level = lingGenBoostLv(save)
  return level === 0 || (slotOf(save) === 1 && level < perRealmOf(save))
}

export function maxStageOf(save: Save): boolean {
  return daoZuMode(save) && actsOf(save) >= totalCapOf(save) - 1 && groupReadyOf(save).ready
}

export function phaseOf(save: Save): Phase {
  if (boostStageOf(save)) return 'boost'
  if (maxStageOf(save)) return 'max'
  if (blockMsgOf(save)) return 'block'
  return lateMode(save) && groupReadyOf(save).ready ? 'group' : 'spread'
}

/** The lowest level; among equals the earliest group, and within it the highest root. */
function pickAxisOf(save: Save): Axis | undefined {
  const beats = (axis: Axis, best: Axis) => {
    const lead = levelOf(save, best) - levelOf(save, axis)
    return lead > 0 || (lead === 0 && axis.group === best.group && baseOf(save, axis) > baseOf(save, best))
  }
  const open = AXES.filter(axis => canRise(save, axis))
  return open.reduce((best, axis) => (beats(axis, best) ? axis : best), open[0])
}

/** All acts of a realm go to the axis that its first act chose, as long as that axis has its root. */
function realmAxisOf(save: Save): Axis | undefined {
  const lock = save.zhenYi?.ax
  const locked = lock?.s === slotOf(save) ? axisOf(lock.key) : undefined
  return locked && canRise(save, locked) ? locked : pickAxisOf(save)
}

/** The axes that the next act raises. */
export function targetsOf(save: Save): Axis[] {
  const phase = phaseOf(save)
  if (phase === 'group') return AXES
  const axis = phase === 'spread' && realmAxisOf(save)
  return axis ? [axis] : []
}
