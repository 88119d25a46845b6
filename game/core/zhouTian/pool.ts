// The record, its milestones, and the pool of income bonuses (产出乘区).
import { type OutBonus, zhouTianBonus, zhouTianDayCap, zhouTianOutCap } from '../config'
import * as daDao from '../daDao'
import { ascending, sum } from '../numbers'
import { dayCountOf, distinctIndexes, recordOf } from '../repair'
import type { Save, ZhouTian } from '../save'
import * as xianTi from '../xianTi'
import { domainOf } from '../yijing'
import { GANG, TOTAL, XIAO } from './sky'

export function state(save: Save): ZhouTian {
  const stored = recordOf(save.zhouTian)
  save.zhouTian = Object.assign(stored, {
    day: dayCountOf(stored.day, zhouTianDayCap),
    owned: distinctIndexes(stored.owned, 0, TOTAL - 1).sort(ascending),
  })
  return save.zhouTian
}

export function count(save: Save): number {
  return state(save).owned.length
}

export function owned(save: Save, i: number): boolean {
  return state(save).owned.includes(i)
}

/** The milestones that so many stars reach, 0 to 3. */
export function tierOf(stars: number): number {
  return [GANG, XIAO, TOTAL].filter(milestone => stars >= milestone).length
}

function byAxis(value: (axis: keyof OutBonus) => number): OutBonus {
  return { daoYun: value('daoYun'), xianDe: value('xianDe'), frag: value('frag') }
}

/** What the milestones add, before the pool's cap. */
export function bonusOf(save: Save): OutBonus {
  const reached = zhouTianBonus.slice(0, tierOf(count(save)))
  return byAxis(axis => sum(reached.map(bonus => bonus[axis])))
}

/** The factors on dao-yun, virtue and fragments: stars, great daos, divine intents and physique under one cap. */
export function outMul(save: Save): OutBonus {
  const stars = bonusOf(save)
  const daos = daDao.bonusOf(save)
  const domain = domainOf(save).addOut / 100
  const physique = xianTi.bonusOf(save).out
  return byAxis(axis => 1 + Math.min(zhouTianOutCap, stars[axis] + daos[axis] + domain + physique))
}
