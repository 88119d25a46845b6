// 道场: each quadrant of the mortal ring has a shrine, which adds to the bonus of its seven cells.
import { palaceCount, palaceFullLv } from '../config'
import { spendJiYuan } from '../economy'
import { HOST_NAME, QUADRANTS, quadOf } from '../mansions'
import { type Done, done, type Refusal, refuse } from '../result'
import type { Save } from '../save'
import { num } from '../unit'
import { state } from './record'

export const PALACE_COUNT = palaceCount
export const PALACE_MAX = palaceFullLv

/** Fortune for the next level, by the present one. */
export const PALACE_PRICES = [2500, 5000, 10000]

/** Percentage points by level. */
export const PALACE_ADD = [0, 50, 100, 200]

interface ShrineStep {
  quad: number
  lv: number
  cost: number
}

/** 0 for what is no quadrant. */
export function palaceLevel(save: Save, quad: number): number {
  return state(save).palace[quad] ?? 0
}

/** 0 for a full shrine. */
export function upgradeCost(save: Save, quad: number): number {
  return PALACE_PRICES[palaceLevel(save, quad)] ?? 0
}

/** One level for the shrine of a cell's quadrant, once in a lap. */
export function build(save: Save, pos = state(save).pos): (Done | Refusal) & ShrineStep {
  const sky = state(save)
  const quad = quadOf(pos)
  const lv = palaceLevel(save, quad)
  const refused = (msg: string, cost = 0) => ({ ...refuse(msg), quad, lv, cost })
  if (quad < 0) return refused(`${HOST_NAME}为环游起点，不可在此打造道场...`)
  const { name } = QUADRANTS[quad]
  if (lv >= PALACE_MAX) return refused(`${name}道场已至三级（满级）...`)
  if (sky.built[quad]) return refused('本轮已经打造过...')
  const cost = PALACE_PRICES[lv]
  if (!spendJiYuan(save, cost, '域外星空·打造道场')) {
    return refused(`机缘不足（需 ${num(save, cost)}），无法打造道场...`, cost)
  }
  sky.palace[quad] = lv + 1
  sky.built[quad] = true
  const msg = `${name}道场升至 ${lv + 1} 级，消耗 ${num(save, cost)} 机缘（该象七宿加成 +${PALACE_ADD[lv + 1]}%）`
  return done(msg, { quad, lv: lv + 1, cost })
}
