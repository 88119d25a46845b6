// The only road into and out of the dao-yun balance. Amounts count by their whole part; what is no number is none.
import { lingGenOverDaoYunMul } from '../config'
import { book, type Ledger, readLedger } from '../ledger'
import { ceilGain } from '../numbers'
import { wholeFrom } from '../repair'
import type { Save } from '../save'
import * as xianBao from '../xianBao'
import * as xianYu from '../xianYu'
import * as xiaoShiJie from '../xiaoShiJie'
import * as zhenYi from '../zhenYi'
import { outMul } from '../zhouTian'
import { meritMul } from '../zhutian'

/** What the player owns. */
export function daoYunOf(save?: Save | null): number {
  return wholeFrom(0, save?.daoYun)
}

export function getDyLedger(save?: Save | null): Ledger {
  return readLedger(save?.daoYunLiu)
}

/** Moves the balance and books the line. */
function dyLedger(save: Save, n: number, note?: string): void {
  save.daoYun = daoYunOf(save) + n
  save.daoYunLiu = book(save.daoYunLiu, n, note || '道韵')
}

/** What an income of `n` comes to with all standing bonuses. */
export function daoYunGain(save: Save, n: number): number {
  const base = wholeFrom(0, n)
  if (base === 0) return 0
  const mul =
    outMul(save).daoYun *
    xianBao.daoYunMul(save) *
    lingGenOverDaoYunMul(save) *
    meritMul(save) *
    (1 + zhenYi.daoYunMul(save))
  return ceilGain(base * mul)
}

/** Credits a fixed amount, which no bonus raises. Answers the balance. */
export function addDaoYunRaw(save: Save, n: number, note?: string): number {
  const amount = wholeFrom(0, n)
  if (amount > 0) dyLedger(save, amount, note)
  return daoYunOf(save)
}

/** Credits an income with its bonuses. Answers the gain. */
export function creditDaoYun(save: Save, n: number, note?: string): number {
  const gain = daoYunGain(save, n)
  addDaoYunRaw(save, gain, note)
  return gain
}

/** The same, but answers the balance. */
export function addDaoYun(save: Save, n: number, note?: string): number {
  creditDaoYun(save, n, note)
  return daoYunOf(save)
}

/** False, changing nothing, when the player owns less than that or the price is below 1. */
export function spendDaoYun(save: Save, n: number, note?: string): boolean {
  const cost = wholeFrom(0, n)
  if (cost === 0 || daoYunOf(save) < cost) return false
  dyLedger(save, -cost, note)
  return true
}

/** The income that `n` cultivation turns into at 道祖境. Crediting it adds the standing bonuses on top. */
export function overflowDaoYun(save: Save, n: number): number {
  const base = wholeFrom(0, n)
  if (base === 0) return 0
  const mul = xiaoShiJie.outMul(save).dao * xianYu.daoYunMul(save)
  return Math.max(1, ceilGain(base * mul))
}
