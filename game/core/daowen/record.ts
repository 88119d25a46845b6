// The record of stones and entries, and what the entries add up to.
import { daoWenJieKangCap, daoWenStoneTiers, daoWenVal, QUAN, quanDaoWenMul, quanEffect } from '../config'
import { sum } from '../numbers'
import { amountOf, listOf, paddedList, recordOf, strictCount } from '../repair'
import type { DaoWen, DaoWenEntry, Save } from '../save'

export const STONE_TIERS = daoWenStoneTiers

export const TYPE_JK = 0
export const TYPE_ZL = 1
export const TYPE_LG = 2
export const TYPE_HP = 3
export const TYPE_ATK = 4
export const TYPE_NAME = ['劫抗', '战力', '灵根', '血量', '攻击']

/** These follow today's table; the others keep the value that they were inscribed with. */
const RETUNED = [TYPE_LG, TYPE_HP, TYPE_ATK]

function isEntry(value: unknown): value is DaoWenEntry {
  const { t } = recordOf(value)
  return typeof t === 'number' && t in TYPE_NAME
}

/** Mended in place. */
function entriesOf(value: unknown): DaoWenEntry[] {
  const list = listOf(value)
  const entries = list.every(isEntry) ? list : list.filter(isEntry)
  for (const entry of entries) {
    const tuned = RETUNED.includes(entry.t) ? daoWenVal[entry.q]?.[entry.t] : undefined
    entry.v = tuned ?? amountOf(entry.v)
  }
  return entries
}

/** The counters are a new list after every call. */
export function state(save: Save): DaoWen {
  const stored = recordOf(save.daoWen)
  save.daoWen = Object.assign(stored, {
    stones: paddedList(stored.stones, STONE_TIERS, strictCount),
    benming: entriesOf(stored.benming),
    fati: entriesOf(stored.fati),
    yiJing: entriesOf(stored.yiJing),
  })
  return save.daoWen
}

export { state as ensure }

/** Over all three lists, also the entries beyond a cap that has fallen. */
function sumType(save: Save, type: number): number {
  const { benming, fati, yiJing } = state(save)
  return sum([...benming, ...fati, ...yiJing].map(({ t, v }) => (t === type ? v : 0)))
}

/** 九转 multiplies the total, not the entries. */
function raisedSum(save: Save, type: number): number {
  return Math.round(sumType(save, type) * quanEffect(save, QUAN.jiuZhuan, quanDaoWenMul, 1))
}

/** Percent of combat power. */
export function sumZhanLi(save: Save): number {
  return raisedSum(save, TYPE_ZL)
}

/** Points for the main root. */
export function sumLingGen(save: Save): number {
  return raisedSum(save, TYPE_LG)
}

/** Percent of hit points in a fight. */
export function sumHp(save: Save): number {
  return raisedSum(save, TYPE_HP)
}

/** Percent of attack in a fight. */
export function sumAtk(save: Save): number {
  return raisedSum(save, TYPE_ATK)
}

/** Percent of resistance to tribulations; 九转 does nothing for it. */
export function jieKang(save: Save): number {
  return Math.min(sumType(save, TYPE_JK), daoWenJieKangCap)
}
