// 改命: changing what a disciple was born with. Aptitude rises by prayer or, rarely, by itself; an immortal without
// a physique can be given one.
import { salted, saltNext, saltOf } from '../draws'
import { spendDaoYun } from '../jinXing'
import { tongSpUp } from '../pet'
import { next } from '../random'
import { type Done, done, type Refusal, refuse } from '../result'
import type { Disciple, Save } from '../save'
import { type Denied, deny } from './answer'
import { byGen, QD_MAX } from './birth'
import { isActive, TI } from './disciple'
import { rollSp, SP_TIER_MAX, spName, spOf, spTierOf, spTierPick } from './physique'
import { actsToday, countAct } from './raise'
import { findDisc, type State, state } from './state'

/** The chance of one aptitude more: after a crossing or a step beyond the stable zone, and for a prayer. */
export const MING_P_NAT = 0.03
export const MING_P_PRAY = 0.25

/** Dao-yun of a prayer, by the present aptitude. */
export const MING_COST = [50, 100, 200, 400]
export const MING_PER_DAY = 1
export const MING_DESC =
  '资质品阶 +1（成长 / 越限 / 培养倍率 / 成仙点随之升档，封顶者解封成长）；度过死劫与越限成功亦有小概率自然提升'

export const AWAKEN_COST = 300

/** Keeps the second choice of 玄武 apart from the stream of the first. */
const AWAKE_TONG_SALT = 1000

/** One aptitude up, counted for the achievements. */
export function changeFate(d: Disciple, s: State): void {
  d.gen++
  s.mingN++
}

/** Draws only where the aptitude can rise. */
export function tryMing(d: Disciple, s: State): boolean {
  const lucky = isActive(d) && d.gen < QD_MAX && next() < MING_P_NAT
  if (lucky) changeFate(d, s)
  return lucky
}

export function mingLeft(_save: Save, d: Disciple): number {
  return MING_PER_DAY - (actsToday(d).ming ?? 0)
}

type Prayed =
  { ok: true; up: boolean; cost: number } | Denied<'disc' | 'trial' | 'reg' | 'gen' | 'day' | 'daoyun'>

/** 逆天改命, for personal disciples only. An unanswered prayer costs the same. */
export function pray(save: Save, id: string): Prayed {
  const d = findDisc(save, id)
  if (!d || !isActive(d)) return deny('disc')
  if (d.trial) return deny('trial')
  if (d.reg) return deny('reg')
  if (d.gen >= QD_MAX) return deny('gen')
  if (mingLeft(save, d) < 1) return deny('day')
  const cost = byGen(MING_COST, d.gen)
  if (!spendDaoYun(save, cost, '诸天传道 · 逆天改命')) return deny('daoyun')
  countAct(d, 'ming')
  const up = salted(save, saltOf(save, 'ztPray'), next) < MING_P_PRAY
  saltNext(save, 'ztPray')
  if (up) changeFate(d, state(save))
  return { ok: true, up, cost }
}

/** Here the gift of 玄武 is a floor: a physique below that tier is drawn again within it. */
function rollAwakened(save: Save, d: Disciple): number {
  const salt = saltOf(save, 'ztAwake')
  const sp = rollSp(save, d.gen, salt)
  const floor = Math.min(tongSpUp(save), SP_TIER_MAX)
  return spTierOf(sp) < floor ? spTierPick(save, floor, '', salt + AWAKE_TONG_SALT) : sp
}

type Awakened = Done<{ id: number; name: string; cost: number }> | Refusal

/** 觉醒体质, once in an immortal's life. */
export function awakeSp(save: Save, id: string): Awakened {
  const d = findDisc(save, id)
  if (!d) return refuse('未找到该弟子', 'disc')
  if (d.trial) return refuse('该弟子正在六道试炼途中，归来后方可觉醒体质', 'trial')
  if (d.ti !== TI.immortal) return refuse('弟子入成仙名单后方可觉醒体质', 'ti')
  if (spOf(d)) return refuse('该弟子已具体质，不可再觉醒', 'sp')
  if (!spendDaoYun(save, AWAKEN_COST, '诸天传道 · 觉醒体质')) {
    return refuse(`道韵不足（需 ${AWAKEN_COST}）`, 'daoyun')
  }
  d.sp = rollAwakened(save, d)
  saltNext(save, 'ztAwake')
  const name = spName(d.sp)
  return done(`觉醒【${name}】`, { id: d.sp, name, cost: AWAKEN_COST })
}
