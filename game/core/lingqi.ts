/** 太虚灵契: the weekly trade in contracts, for fortune. The immortal world deals in larger amounts. */
import { djjOf, xianYuOpenDjj } from './config'
import { gainJiYuan, purseGate, spendJiYuan } from './economy'
import { strictAmount } from './repair'
import type { Save, WeekTrade } from './save'
import { isXian, num } from './unit'
import {
  type Bought,
  buyPieces,
  grantPieces,
  type Settlement,
  type Sold,
  sellPieces,
  settleWeek,
  type Trade,
  type TradeInfo,
  tradeInfo,
  tradeRecordOf,
} from './weekTrade'

/** Fortune for one contract: on Monday, and the range of the other days. */
export const MORTAL_PRICES = { buyPrice: 100, min: 50, max: 200 }
export const XIAN_PRICES = { buyPrice: 1000, min: 500, max: 3000 }

/** Contracts a week: it doubles with each major realm from 元婴期 on, and starts anew at 真仙境. */
const BUY_MAX = 100
const BUY_MAX_DOUBLE_DJJ = 4
const XIAN_BUY_MAX = 1000

/** Fortune for each contract that is still held at the ascension. */
export const XIAN_SHENG_SELL = 200

interface ContractInfo extends TradeInfo {
  xian: boolean
}

export function stateOf(save: Save): WeekTrade {
  save.lingQi = tradeRecordOf(save.lingQi, strictAmount)
  return save.lingQi
}

export function buyMax(save: Save): number {
  const djj = djjOf(save)
  if (isXian(save)) return XIAN_BUY_MAX * 2 ** (djj - xianYuOpenDjj)
  return BUY_MAX * 2 ** Math.max(0, djj - BUY_MAX_DOUBLE_DJJ + 1)
}

function contracts(save: Save): Trade {
  return {
    record: stateOf(save),
    terms: { buyMax: buyMax(save), ...(isXian(save) ? XIAN_PRICES : MORTAL_PRICES) },
    spend: cost => spendJiYuan(save, cost, '太虚灵契·买入'),
    saleGate: amount => purseGate(save, amount),
    gain: amount => gainJiYuan(save, amount, '太虚灵契·回收'),
    says: {
      unit: '张',
      howManyToBuy: '请选择要买入的灵契张数...',
      cannotPay: () => '机缘不足，买入灵契失败...',
      bought: (n, cost) => `买入灵契 ${n} 张，消耗 ${num(save, cost)} 机缘`,
      notSellDay: '每周一只可买入，今日不可卖出...',
      nothingHeld: '手中没有灵契，无可卖出...',
      howManyToSell: '请选择要卖出的灵契张数...',
      sold: (n, price, gain) => `卖出灵契 ${n} 张（单价 ${num(save, price)}），回收 ${num(save, gain)} 机缘`,
    },
  }
}

export function settle(save: Save): Settlement {
  return settleWeek(save, contracts(save))
}

export function info(save: Save): ContractInfo {
  return { ...tradeInfo(save, contracts(save)), xian: isXian(save) }
}

export function buy(save: Save, n: number): Bought {
  return buyPieces(save, contracts(save), n)
}

export function sell(save: Save, n: number): Sold {
  return sellPieces(save, contracts(save), n)
}

export function grant(save: Save, n: number): number {
  return grantPieces(stateOf(save), n)
}

/** The ascension buys back whatever is held, also from an earlier week. Answers with the fortune paid. */
export function settleXian(save: Save): number {
  const record = stateOf(save)
  const worth = record.count * XIAN_SHENG_SELL
  record.count = 0
  return worth > 0 ? gainJiYuan(save, worth, '太虚灵契·飞升回收') : 0
}
