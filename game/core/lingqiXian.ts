/** 仙宝遗骸: the weekly trade in treasure relics, for treasure fragments. */
import type { Save } from './save'
import { make, type XianGoods } from './xianTrade'

/**
 * Binds one fixed goods record to the shared trade logic: each export builds the trade anew from
 * this record and passes its arguments on, so this module keeps nothing between calls.
 */
const RELICS: XianGoods = {
  id: 'lingQiXian',
  name: '仙宝遗骸',
  unit: '个',
  cur: 'frag',
  buyPrice: 10,
  buyMaxBase: 10,
  sellMin: 5,
  sellMax: 20,
}

export const state = (save: Save) => make(RELICS).state(save)
export const info = (save: Save) => make(RELICS).info(save)
export const buy = (save: Save, n: number) => make(RELICS).buy(save, n)
export const sell = (save: Save, n: number) => make(RELICS).sell(save, n)
export const grant = (save: Save, n: number) => make(RELICS).grant(save, n)
