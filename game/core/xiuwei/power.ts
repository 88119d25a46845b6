// 战力: combat power, in which nearly every feature ends. Fights sum it afresh; the save keeps a copy to be shown.
import * as body from '../body'
import { djjOf, getXiuWeiZhanLi, QUAN, quanEffect, quanEquipMul } from '../config'
import * as daowen from '../daowen'
import * as destiny from '../destiny'
import { equipZhanLiCap, equipZhanLiOf, wornOf } from '../items'
import * as jinXing from '../jinXing'
import { sum } from '../numbers'
import type { ItemCode, Save } from '../save'
import * as shengMing from '../shengMing'
import * as xianBao from '../xianBao'
import * as xianTi from '../xianTi'
import * as xianZhen from '../xianZhen'
import * as zhenYi from '../zhenYi'
import * as zhutian from '../zhutian'

function wornPower(save: Save, powerOf: (code: ItemCode) => number): number {
  return Math.round(sum(wornOf(save).map(powerOf)) * quanEffect(save, QUAN.jiuZhuan, quanEquipMul, 1))
}

export function equipZhanLi(save: Save): number {
  return wornPower(save, code => equipZhanLiOf(code, djjOf(save)))
}

/** These bonuses add up before they multiply, so that none dilutes another. */
function poolMul(save: Save): number {
  return sum([
    1,
    shengMing.bonusMul(save) - 1,
    daowen.sumZhanLi(save) / 100,
    jinXing.zlMul(save),
    xianBao.zlMul(save),
    zhutian.meritMul(save) - 1,
    xianTi.bonusOf(save).zl,
  ])
}

/** The pool, the gems and true intent multiply in turn, and each is rounded. */
export function totalZhanLi(save: Save): number {
  const base =
    getXiuWeiZhanLi(save.xiuWei.acLev) + equipZhanLi(save) + body.zhanLiOf(save) + destiny.zhanLiOf(save)
  const factors = [poolMul(save), 1 + xianZhen.wenOf(save).zl, 1 + zhenYi.zlMul(save)]
  return factors.reduce((power, factor) => Math.round(power * factor), base)
}

/** The power that is left when the player is held down to the great perfection of a realm. No bonus counts. */
export function suppressedZhanLi(save: Save, djj: number): number {
  const realm = getXiuWeiZhanLi(Math.min(save.xiuWei.acLev, djj * 10 + 9))
  const worn = wornPower(save, code => equipZhanLiCap(code, djj))
  return realm + worn + (body.zhanLiOf(save, djj) + destiny.zhanLiOf(save, djj))
}

/** The last step of whatever changes combat power. */
export function refreshZhanLi(save: Save): void {
  save.xiuWei.zhanLi = totalZhanLi(save)
}
