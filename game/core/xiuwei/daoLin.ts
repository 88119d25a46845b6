// 道龄: the dao age, what a mortal needs of it for the next major realm, and the two ways of lowering that: the realm's
// breakthrough pill and 厚积薄发, paying several times the cultivation.
import {
  _daoLinMin,
  DAO_MAX,
  djjOf,
  QUAN,
  quanDaoLinMul,
  quanEffect,
  thickDaoLinMul,
  thickXiuweiMul,
  xianDanTier,
} from '../config'
import { countInBag, getGoods } from '../items'
import { clamp } from '../numbers'
import { amountOf } from '../repair'
import type { ItemCode, Save } from '../save'
import { num } from '../unit'
import { atPerfection, needOf } from './levels'

interface ThickInfo {
  open: boolean // the step allows it
  need: number
  cost: number
  extra: number // of the cost, beyond the need
  cur: number
  has: boolean // open, and the player can pay
  daoLinBase: number
  daoLinCut: number
}

interface PillOffer {
  code: ItemCode
  name: string
  base: number // the dao age asked without it
  half: number
}

const breakPillOf = (djj: number): ItemCode => `B${djj}B2`
const halved = (years: number, withPill = true) => (withPill ? Math.ceil(years / 2) : years)

/** Answers the years credited, which end where the dao age reaches `DAO_MAX`. */
export function gainDaoLin(save: Save, years: number): number {
  const age = amountOf(save.usedTime.daoLin)
  const credited = clamp(DAO_MAX - age, 0, years)
  save.usedTime.daoLin = age + credited
  return credited
}

function atMortalPerfection(save: Save): boolean {
  return atPerfection(save.xiuWei.acLev) && djjOf(save) < xianDanTier
}

/** The dao age for leaving a mortal realm. A pill halves this. */
export function daoLinNeedOf(save: Save, djj: number, useThick?: boolean): number {
  const years = Math.ceil((_daoLinMin[djj + 1] ?? 0) * quanEffect(save, QUAN.tianXing, quanDaoLinMul, 1))
  return useThick === true ? Math.ceil(years * thickDaoLinMul) : years
}

export function thickInfo(save: Save): ThickInfo {
  const open = atMortalPerfection(save)
  const need = needOf(save)
  const cost = need * thickXiuweiMul
  const cur = save.xiuWei.xiuWei
  const daoLinBase = daoLinNeedOf(save, djjOf(save))
  const daoLinCut = daoLinNeedOf(save, djjOf(save), open)
  return { open, need, cost, extra: cost - need, cur, has: open && cur >= cost, daoLinBase, daoLinCut }
}

/** The breakthrough pill, if the step takes one and the player holds it. */
export function breakPillOffer(save: Save): PillOffer | null {
  const code = breakPillOf(djjOf(save))
  if (!atMortalPerfection(save) || countInBag(save, code) < 1) return null
  const base = daoLinNeedOf(save, djjOf(save))
  return { code, name: getGoods(code).name, base, half: halved(base) }
}

function pillHint(save: Save, djj: number, years: number): string {
  const code = breakPillOf(djj)
  const lacking = countInBag(save, code) > 0 ? '' : '，暂无此丹'
  return `（${getGoods(code).name}可减半为 ${halved(years)} 年${lacking}）`
}

function thickHint(save: Save, djj: number, usePill: boolean): string {
  const { open, cost, cur, has } = thickInfo(save)
  if (!open) return ''
  const years = halved(daoLinNeedOf(save, djj, true), usePill)
  const lacking = has ? '' : `，现 ${num(save, cur)}`
  return `（厚积薄发：积满 ${num(save, cost)} 修为可再减两成至 ${years} 年${lacking}）`
}

/** Why the player is too young, with the help that is still unused; '' when the age will do. */
export function daoLinShortMsg(save: Save, djj: number, usePill: boolean, useThick: boolean): string {
  const years = halved(daoLinNeedOf(save, djj, useThick), usePill)
  if (save.usedTime.daoLin >= years) return ''
  return (
    `你的道龄不足${years}年，无法领悟足够的天地感悟突破！` +
    (usePill ? '' : pillHint(save, djj, years)) +
    (useThick ? '' : thickHint(save, djj, usePill))
  )
}
