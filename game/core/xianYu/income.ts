// Virtue, treasure fragments and the dao-yun of the immortal world's features. What is shown comes from the function
// that credits it. Each chain multiplies first and rounds once.
import { gongChiMul, lianBaoFragPer, xianDanTier, xianDeToDaoYun, xianZhiDe, xianZhiMax } from '../config'
import { addDaoYunRaw, creditDaoYun, daoYunGain } from '../jinXing'
import { xianLayerFrag } from '../npc'
import { ceilGain } from '../numbers'
import { amountOf, wholeFrom } from '../repair'
import type { Save } from '../save'
import * as tianShi from '../tianShi'
import * as xianBao from '../xianBao'
import { lvOf } from '../xianZhi'
import * as xiaoShiJie from '../xiaoShiJie'
import * as zhenYi from '../zhenYi'
import { outMul } from '../zhouTian'
import { meritMul } from '../zhutian'
import { xianFragMul } from '../zongMen'
import { BEI_BUFF } from './numbers'
import { layerMul, state } from './record'

const DE_CAP_NOTE = '仙职圆满 · 化德为韵'

export function deOf(save?: Save | null): number {
  return wholeFrom(0, save?.xianDe)
}

/** At the highest post virtue has no more use, and is folded into dao-yun. */
export function deCapped(save: Save): boolean {
  return lvOf(save) >= xianZhiMax
}

/** What a credit of virtue is called. */
export function deWord(save: Save): string {
  return deCapped(save) ? '道韵' : '仙德'
}

function deRawOf(save: Save, n: number): number {
  return ceilGain(
    wholeFrom(0, n) *
      outMul(save).xianDe *
      xianBao.xianDeMul(save) *
      meritMul(save) *
      gongChiMul(save) *
      (1 + zhenYi.deMul(save)),
  )
}

/** Folded virtue has had its own bonuses: none of those on dao-yun counts. */
function deFoldQty(save: Save, virtue: number): number {
  return ceilGain(virtue * xiaoShiJie.outMul(save).de * xianDeToDaoYun)
}

/** What an income of `n` virtue comes to, in the currency of `deWord`. */
export function deGain(save: Save, n: number): number {
  const virtue = deRawOf(save, n)
  return deCapped(save) ? deFoldQty(save, virtue) : virtue
}

/** Credits it. Answers the gain. */
export function creditDe(save: Save, n: number): number {
  const gain = deGain(save, n)
  if (deCapped(save)) addDaoYunRaw(save, gain, DE_CAP_NOTE)
  else if (gain > 0) save.xianDe = deOf(save) + gain
  return gain
}

/** The same, but answers the virtue held. */
export function addDe(save: Save, n: number): number {
  creditDe(save, n)
  return deOf(save)
}

/** Folds what the player holds above the threshold of the highest post. Answers the dao-yun. */
export function settleDeCap(save: Save): number {
  const kept = xianZhiDe[xianZhiMax - 1]
  if (!deCapped(save) || deOf(save) <= kept) return 0
  const folded = deFoldQty(save, deOf(save) - kept)
  save.xianDe = kept
  addDaoYunRaw(save, folded, DE_CAP_NOTE)
  return folded
}

export function fragOf(save?: Save | null): number {
  return wholeFrom(0, save?.xianBaoFrag)
}

/** What an income of `n` fragments comes to. */
export function fragGain(save: Save, n: number): number {
  return ceilGain(
    wholeFrom(0, n) *
      outMul(save).frag *
      xianBao.fragMul(save) *
      meritMul(save) *
      xianFragMul(save) *
      (1 + zhenYi.fragMul(save)),
  )
}

/** Credits it. Answers the gain. */
export function creditFrag(save: Save, n: number): number {
  const gain = fragGain(save, n)
  if (gain > 0) save.xianBaoFrag = fragOf(save) + gain
  return gain
}

/** The same, but answers the fragments held. */
export function addFrag(save: Save, n: number): number {
  creditFrag(save, n)
  return fragOf(save)
}

/** The fragments of one 太一炼宝丹 of a tier, before all bonuses. */
export function lianBaoFrag(tier: number): number {
  const layer = Math.floor(tier) - xianDanTier + 1
  return layer >= 1 ? Math.round(xianLayerFrag(layer) * lianBaoFragPer) : 0
}

/** The percent that so many stele stacks add in the current layer. */
export function stelePct(save: Save, stacks: number): number {
  return Math.round(BEI_BUFF * layerMul(save) * stacks * 100)
}

function daoYunBuffMul(save: Save): number {
  return 1 + BEI_BUFF * layerMul(save) * state(save).daoYunBuff
}

/** What steles and the day's timing make of dao-yun, before the standing bonuses. */
export function daoYunMul(save: Save): number {
  return daoYunBuffMul(save) * tianShi.daoYunMul(save)
}

/** What a grant of `n` × `extraMul` would credit. */
export function daoYunPreview(save: Save, n: number, extraMul = 1): number {
  return daoYunGain(save, Math.round(n * (amountOf(extraMul) || 1) * daoYunMul(save)))
}

/** How the features of the immortal world pay dao-yun. Answers the gain. */
export function grantDaoYun(save: Save, n: number, note: string): number {
  return creditDaoYun(save, Math.round(n * daoYunMul(save)), note)
}
