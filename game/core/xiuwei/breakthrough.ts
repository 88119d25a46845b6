// 突破: one step up the ladder. What costs nothing is asked first, and a refused step pays nothing.
import { refreshShop2 } from '../../pkgPlay/core/market'
import * as achieve from '../achieve'
import { djjOf, getCardCost, getJingJie, xianYuOpenDjj } from '../config'
import { getJiYuan, spendJiYuan } from '../economy'
import { type Done, done, type Refusal, refuse } from '../result'
import type { Save } from '../save'
import { num } from '../unit'
import { breakPillOffer, thickInfo } from './daoLin'
import { daJieGate, drawsLightning, majorGate, tribulationNeed } from './gates'
import { advance, atPerfection, isDaoZu, isImmortalLevel, isTribulation, needOf, type Stake } from './levels'
import { type DuJieResult, tryDuJie, type XianJieResult } from './tribulation'

/** A step without a fight; `tribulation` = combat power had to withstand its lightning. */
type PlainStep = Done<{ tribulation: boolean }>

export type BreakResult = Refusal | PlainStep | DuJieResult | XianJieResult

function thickObstacle(save: Save): string {
  const { open, has, cost, cur } = thickInfo(save)
  if (!open) return '「厚积薄发」只用于凡界大境界突破（且需先积满所需修为的五倍）...'
  return has ? '' : `修为不足以厚积薄发：需积满 ${num(save, cost)}（当前 ${num(save, cur)}）...`
}

function obstacle(save: Save, withPill: boolean, thick: boolean): string {
  const { acLev, xiuWei } = save.xiuWei
  if (isDaoZu(save)) return '你已证道道祖，此方世界再无敌手...'
  const thin = thick && thickObstacle(save)
  if (thin) return thin
  const short = needOf(save) - xiuWei
  if (short > 0) return `修为不足，突破失败...\r\n还差${num(save, short)}点修为`
  if (isTribulation(acLev)) return daJieGate(save, withPill, thick)
  return atPerfection(acLev) ? majorGate(save, withPill, thick) : ''
}

/** Mortals pay a toll at the gate layers; the breakthrough pill pays it for them. */
function plainStep(save: Save, stake: Stake): Refusal | PlainStep {
  const { acLev, zhanLi } = save.xiuWei
  const toll = stake.pill || isImmortalLevel(acLev) ? 0 : getCardCost(djjOf(save), acLev % 10)
  const tribulation = drawsLightning(acLev)
  if (toll > 0 && getJiYuan(save) < toll) return refuse(`当前机缘不足${num(save, toll)},无法突破...`)
  if (tribulation && zhanLi < tribulationNeed(acLev)) return refuse('渡劫失败，雷劫加身，你未能渡过此劫...')

  if (toll > 0) spendJiYuan(save, toll, '突破')
  const pact = advance(save, stake)
  const risen = `境界提升至${getJingJie(save.xiuWei.acLev)}${pact}`
  return done((tribulation ? '渡劫成功！' : '突破成功！') + risen, { tribulation })
}

/** A pill that the step does not take or the player does not hold is passed over; 厚积薄发 out of place is refused. */
export function tryBreakthrough(save: Save, usePill?: boolean, useThick?: boolean): BreakResult {
  const pill = usePill === true ? breakPillOffer(save)?.code : undefined
  const thick = useThick === true
  const lacking = obstacle(save, !!pill, thick)
  if (lacking) return refuse(lacking)
  const thickExtra = thick ? thickInfo(save).extra : 0
  if (isTribulation(save.xiuWei.acLev)) return tryDuJie(save, pill, thickExtra)
  return plainStep(save, { pill, thickExtra })
}

/** The break button: the step, new goods at the wandering merchant for a new mortal realm, and the achievements. */
export function doBreak(save: Save, usePill?: boolean, useThick?: boolean): BreakResult {
  const from = djjOf(save)
  const result = tryBreakthrough(save, usePill, useThick)
  if (!result.ok) return result
  if (djjOf(save) > from && djjOf(save) < xianYuOpenDjj) refreshShop2(save)
  if ('duJie' in result || ('tribulation' in result && result.tribulation)) achieve.bump(save, 'dujie')
  else achieve.check(save)
  return result
}
