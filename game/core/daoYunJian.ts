/** 道韵玉简: the weekly trade in dao-yun tablets, for dao-yun. */
import type { Save } from './save'
import { make, type XianGoods } from './xianTrade'

/**
 * The buy price of 5 lies between `sellMin` and `sellMax`, so a resale can lose or gain.
 */
const TABLETS: XianGoods = {
  id: 'daoYunJian',
  name: '道韵玉简',
  unit: '片',
  cur: 'daoYun',
  buyPrice: 5,
  buyMaxBase: 100,
  sellMin: 3,
  sellMax: 10,
}

/**
 * The trade is made anew from TABLETS on each call, so this module keeps no state of its own.
 */
export const state = (save: Save) => make(TABLETS).state(save)
export const info = (save: Save) => make(TABLETS).info(save)
export const buy = (save: Save, n: number) => make(TABLETS).buy(save, n)
export const sell = (save: Save, n: number) => make(TABLETS).sell(save, n)
export const grant = (save: Save, n: number) => make(TABLETS).grant(save, n)
