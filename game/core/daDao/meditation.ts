// 入定: the three methods that share the day's meditations. The bell 东皇钟 pays for one in their place, also while
// some are left, and makes the favour certain.
import { countToday, leftToday } from '../allowance'
import {
  daDaoDingOf,
  daDaoWenDaoMax,
  daDaoWenDaoMin,
  daDaoWenXinCost,
  daDaoWuDaoXianRate,
  djjOf,
} from '../config'
import { rollInt, rollPercent } from '../draws'
import { spendDaoYun } from '../jinXing'
import { type Done, done, type Result, refuse } from '../result'
import type { Save } from '../save'
import { dingFree, hasKind } from '../tianShenQi'
import { cutPrice, ztExtra, ztRed } from './aid'
import { count, isAdvanced, isOpen, learnSome, nameOf, pool, state, TOTAL } from './collection'
import { type Favour, favourText, qingLai } from './favour'

const NONE_LEFT = '今日入定已毕，请明日再来...'

interface Meditation {
  /** The first dao. */
  idx: number
  name: string
  /** All of them, the favour's aside. */
  idxs: number[]
  names: string[]
  qingLai?: Favour
}

export function dingLeft(save: Save): number {
  return leftToday(state(save).day, daDaoDingOf(djjOf(save)))
}

export function holdsBell(save: Save): boolean {
  return hasKind(save, 'dading')
}

const canMeditate = (save: Save) => dingLeft(save) > 0 || holdsBell(save)

/** Counts the meditation that brought these daos, and rolls its favour. */
function conclude(save: Save, deed: string, idxs: number[]): Done<Meditation> {
  const bell = dingFree(save)
  if (!bell) countToday(state(save).day)
  const names = idxs.map(nameOf)
  const learnt = { idx: idxs[0], name: names[0], idxs, names }
  const msg = `${deed}【${names.join('、')}】${bell ? '（东皇钟·未耗入定次数）' : ''}`
  const favour = qingLai(save, bell)
  if (!favour) return done(msg, learnt)
  return done(`${msg}；${favourText(favour)}`, { ...learnt, qingLai: favour })
}

/** 入定悟道: aims at one kind by chance, and takes the other where that runs out. */
export function ruDingWuDao(save: Save): Result<Meditation> {
  if (!isOpen(save)) return refuse('需入金仙境后方可于鸿蒙悟道...', 'realm')
  if (count(save) >= TOTAL) return refuse('三千大道已尽悟...', 'full')
  if (!canMeditate(save)) return refuse(NONE_LEFT, 'ding')
  const innate = rollPercent(daDaoWuDaoXianRate)
  const n = 1 + ztExtra(save)
  const aimed = learnSome(save, pool(save, innate), n)
  const others = learnSome(save, pool(save, !innate), n - aimed.length)
  return conclude(save, '入定悟道，悟得', [...aimed, ...others])
}

/** 侧耳闻道: a few acquired daos. */
export function ceErWenDao(save: Save): Result<Meditation> {
  const candidates = pool(save, false)
  if (!isAdvanced(save)) return refuse('需入太乙境后方可侧耳闻道...', 'realm')
  if (candidates.length === 0) return refuse('后天大道已尽悟...', 'full')
  if (!canMeditate(save)) return refuse(NONE_LEFT, 'ding')
  const n = rollInt(daDaoWenDaoMin, daDaoWenDaoMax) + ztExtra(save)
  return conclude(save, '侧耳闻道，闻得', learnSome(save, candidates, n))
}

/** 叩心问道: one innate dao, for dao-yun. */
export function kouXinWenDao(save: Save): Result<Meditation> {
  const candidates = pool(save, true)
  if (!isAdvanced(save)) return refuse('需入太乙境后方可叩心问道...', 'realm')
  if (candidates.length === 0) return refuse('先天大道已尽悟...', 'full')
  if (!canMeditate(save)) return refuse(NONE_LEFT, 'ding')
  const cost = cutPrice(daDaoWenXinCost, ztRed(save))
  if (!spendDaoYun(save, cost, '三千大道 · 入定')) return refuse(`道韵不足（需 ${cost}）...`, 'daoyun')
  return conclude(save, '叩心问道，悟得', learnSome(save, candidates, 1))
}
