// 丹药: what pills give. Below 真仙境 they give cultivation and help breakthroughs; from there on they are
// 道行丹 (dao attainment), 道韵丹 (dao-yun), 升仙丹 (a nature, star or great dao) and 太一炼宝丹 (treasure fragments).

import type { Save } from '../save'
import { QUAN, quanDanMul, quanEffect } from './quan'
import { wholeFrom } from './read'
import { _xbJy } from './realm'
import { lingGenOverBonus } from './roots'

/** The pill tier, and major realm, from which pills take their immortal meaning. */
export const xianDanTier = 10

// By quality digit, 黄 to 神
const danQdMul = [1, 2, 4, 8, 16, 24] // yield of a cultivation pill
const danDaoZheMul = [0.25, 0.5, 1, 2, 4, 6] // dao-yun of a 道行丹 at the last realm

/** Treasure fragments of a 太一炼宝丹, as a factor on what a remnant of its realm leaves. */
export const lianBaoFragPer = 1.5

/** What a 升仙丹 brings: 金性, a circuit star or a great dao. */
type ShengXian = 'jinXing' | 'zhouTian' | 'daDao'

/** By pill tier; other tiers have no 升仙丹. */
export const shengXianDan: Partial<Record<number, ShengXian>> = {
  10: 'jinXing',
  11: 'zhouTian',
  12: 'zhouTian',
  13: 'daDao',
  14: 'daDao',
}

const shengXianDanName: Record<ShengXian, string> = {
  jinXing: '金性',
  zhouTian: '星辰入体',
  daDao: '大道',
}

/** The star pills by tier: they light only the first `cap` of the 365 stars. */
const shengXianDanZhouTian: Partial<Record<number, { cap: number; name: string }>> = {
  11: { cap: 108, name: '小周天星辰' },
  12: { cap: 365, name: '大周天星辰' },
}

/** 升仙丹 a day, all tiers together; 太一炼宝丹 have a count of their own with the same limit. */
export const shengXianDayMax = 3

// 道行丹 a day: at 真仙境, more with each further realm, and at most
const daoXingDayBase = 3
const daoXingDayPer = 2
const daoXingDayCap = 9
/** The artifact 八卦炉 multiplies that limit once a day. */
export const daoXingBaguaMul = 3

const qualityOf = (qd: number) => Math.min(wholeFrom(0, qd), danQdMul.length - 1)

function withJiuZhuan(amount: number, save?: Save | null): number {
  return Math.round(amount * quanEffect(save, QUAN.jiuZhuan, quanDanMul, 1))
}

/** Cultivation of a pill by tier and quality, before the player's own bonuses. */
export function getDanYaoXiuWei(tier: number, qd: number): number {
  const base = _xbJy[Math.min(tier, xianDanTier)]
  const amount = Math.ceil(((base * 36) / 5) * danQdMul[qualityOf(qd)])
  return tier >= xianDanTier ? amount * 2 ** (tier - xianDanTier) : amount
}

/** Cultivation that the player gets from it. */
export function getDanYaoXiuWeiEff(save: Save | null | undefined, tier: number, qd: number): number {
  const bonus = tier >= xianDanTier ? lingGenOverBonus(save) : 0
  return withJiuZhuan(Math.round(getDanYaoXiuWei(tier, qd) * (1 + bonus / 100)), save)
}

/** Dao-yun of a 道韵丹, before what raises every dao-yun gain. */
export function daoYunDanGain(tier: number, save?: Save | null): number {
  return withJiuZhuan(20 * (wholeFrom(xianDanTier - 1, tier) - (xianDanTier - 1)), save)
}

/** Dao-yun of a 道行丹 at the last realm, where cultivation has no use. */
export function daoXingDaoYunGain(tier: number, qd: number, save?: Save | null): number {
  return Math.round(daoYunDanGain(tier, save) * danDaoZheMul[qualityOf(qd)])
}

/** Dao-yun of a 升仙丹 that has nothing left to bring. */
export function shengXianDaoYunGain(tier: number, save?: Save | null): number {
  return 2 * daoYunDanGain(tier, save)
}

/** What a 升仙丹 brings in the player's words, '' where the tier has none. */
export function shengXianDanNameOf(tier: number): string {
  const kind = shengXianDan[tier]
  return shengXianDanZhouTian[tier]?.name ?? (kind ? shengXianDanName[kind] : '')
}

export function shengXianDanCapOf(tier: number): number | undefined {
  return shengXianDanZhouTian[tier]?.cap
}

/** 道行丹 a day, and 道韵丹 a day, at a major realm. */
export function daoXingDayMax(djj: number): number {
  const above = wholeFrom(xianDanTier, djj) - xianDanTier
  return Math.min(daoXingDayBase + daoXingDayPer * above, daoXingDayCap)
}
