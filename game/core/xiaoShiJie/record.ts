// The small world's record, and its founding (化界).
import { BUILD_MAX_LV, buildLv } from '../../pkgWorld/core/farm'
import { _levelStr, djjOf, xianYuOpenDjj } from '../config'
import { today } from '../day'
import { spendJiYuan } from '../economy'
import { dayCountOf, listOf, recordOf, textOf, wholeFrom, wholeIn } from '../repair'
import { done, type Refusal, type Result, refuse } from '../result'
import type { Save, XiaoShiJie } from '../save'
import { DENOM } from '../unit'
import { capOfLv } from './posts'

const OPEN_DJJ = xianYuOpenDjj
/** In 仙缘. */
export const COST_XIAN = 1000
export const LV_MAX = 10

/** More waiting days than any level keeps. */
const ACCRUE_LIMIT = 10

/** Each holder once, and as many as a post seats: the first appointed stay. */
function postsOf(value: unknown, lv: number): XiaoShiJie['posts'] {
  const kept: XiaoShiJie['posts'] = []
  for (const entry of listOf(value).map(recordOf)) {
    const i = Math.floor(Number(entry.i))
    const id = textOf(entry.id)
    const seated = kept.filter(other => other.i === i).length
    if (id && seated < capOfLv(lv, i) && !kept.some(other => other.id === id)) kept.push({ i, id })
  }
  return kept
}

export function state(save: Save): XiaoShiJie {
  const stored = recordOf(save.xiaoShiJie)
  const lv = wholeIn(1, LV_MAX, stored.lv)
  save.xiaoShiJie = Object.assign(stored, {
    on: !!stored.on,
    lv,
    exp: lv < LV_MAX ? wholeFrom(0, stored.exp) : 0,
    posts: postsOf(stored.posts, lv),
    lastClaim: textOf(stored.lastClaim),
    accrue: wholeIn(0, ACCRUE_LIMIT, stored.accrue),
    day: dayCountOf(stored.day),
  })
  return save.xiaoShiJie
}

export const notFounded = (): Refusal => refuse('尚未开辟三十三天...')

export function isOpen(save: Save): boolean {
  return djjOf(save) >= OPEN_DJJ
}

function dongTianFull(save: Save): boolean {
  return buildLv(save).every(level => level === BUILD_MAX_LV)
}

/** Does not ask for the price yet. */
export function canStart(save: Save): Refusal | { ok: true; cost: number } {
  if (state(save).on) return refuse('三十三天已开辟...')
  if (!isOpen(save)) return refuse(`需晋升${_levelStr[OPEN_DJJ]}方可化界...`)
  if (!dongTianFull(save)) return refuse('需造化洞天（五座满级）方可化界...')
  return { ok: true, cost: COST_XIAN }
}

/** The day of the founding counts as settled, and its output can be claimed at once. */
export function start(save: Save): Result {
  const check = canStart(save)
  if (!check.ok) return check
  if (!spendJiYuan(save, COST_XIAN * DENOM, '化界·三十三天')) return refuse(`仙缘不足 ${COST_XIAN}...`)
  save.xiaoShiJie = {
    on: true,
    lv: 1,
    exp: 0,
    posts: [],
    lastClaim: '',
    accrue: 1,
    day: { date: today(), count: 1 },
  }
  return done('三十三天已开辟，自此自成一方天地')
}
