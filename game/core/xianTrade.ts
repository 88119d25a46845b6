/**
 * The weekly trades that only the immortal world (仙) has. Their currencies move raw, without any bonus, so that the
 * spread is exactly what the prices say.
 */
import { djjOf, xianYuOpenDjj } from './config'
import { addDaoYunRaw, daoYunOf, spendDaoYun } from './jinXing'
import { wholeFrom } from './repair'
import type { Save } from './save'
import { isXian } from './unit'
import {
  type Bought,
  buyPieces,
  grantPieces,
  refuseBuy,
  sellPieces,
  settleWeek,
  type Trade,
  type TradeInfo,
  tradeInfo,
  tradeRecordOf,
} from './weekTrade'
import { fragOf } from './xianYu'

interface Currency {
  label: string
  balance(save: Save): number
  spend(save: Save, cost: number, note: string): boolean
  gain(save: Save, amount: number, note: string): void
}

/** Fragments keep no ledger. */
function moveFrag(save: Save, n: number): boolean {
  const after = fragOf(save) + n
  if (after >= 0) save.xianBaoFrag = after
  return after >= 0
}

const CUR: Record<'frag' | 'daoYun', Currency> = {
  frag: {
    label: '仙宝碎片',
    balance: save => fragOf(save),
    spend: (save, cost) => moveFrag(save, -cost),
    gain: moveFrag,
  },
  daoYun: {
    label: '道韵',
    balance: save => daoYunOf(save),
    spend: (save, cost, note) => spendDaoYun(save, cost, note),
    gain: (save, amount, note) => addDaoYunRaw(save, amount, note),
  },
}

export interface XianGoods {
  id: 'daoYunJian' | 'lingQiXian' // the save's field
  name: string // also the note in the ledger
  unit: string
  cur: keyof typeof CUR
  buyPrice: number
  buyMaxBase: number // pieces a week at 真仙境, doubled with each further realm
  sellMin: number
  sellMax: number
}

interface XianTradeInfo extends TradeInfo, Pick<XianGoods, 'id' | 'name' | 'unit'> {
  curLabel: string
  bal: number
}

/** The operations of one trade. Features load in circles, so a module calls this inside its functions only. */
export function make({ id, name, unit, cur, buyPrice, buyMaxBase, sellMin, sellMax }: XianGoods) {
  const { label, balance, spend, gain } = CUR[cur]

  function state(save: Save) {
    save[id] = tradeRecordOf(save[id], count => wholeFrom(0, count))
    return save[id]
  }

  const buyMax = (save: Save) => (isXian(save) ? buyMaxBase * 2 ** (djjOf(save) - xianYuOpenDjj) : 0)

  const trade = (save: Save): Trade => ({
    record: state(save),
    terms: { buyMax: buyMax(save), buyPrice, min: sellMin, max: sellMax },
    spend: cost => spend(save, cost, name),
    gain: amount => gain(save, amount, name),
    says: {
      unit,
      howManyToBuy: `请选择要买入的${name}数量...`,
      cannotPay: cost => `${label}不足（需 ${cost}，现有 ${balance(save)}）...`,
      bought: (n, cost) => `买入${name} ${n} ${unit}，消耗${label} ${cost}`,
      notSellDay: '每周一只可买入，今日不可回收...',
      nothingHeld: `手中没有${name}，无可回收...`,
      howManyToSell: `请选择要回收的${name}数量...`,
      sold: (n, price, gained) =>
        `回收${name} ${n} ${unit}（单价 ${price} ${label}），获得${label} ${gained}`,
    },
  })

  return {
    state,
    info(save: Save): XianTradeInfo {
      return { ...tradeInfo(save, trade(save)), id, name, unit, curLabel: label, bal: balance(save) }
    },
    buy(save: Save, n: number): Bought {
      if (isXian(save)) return buyPieces(save, trade(save), n)
      settleWeek(save, trade(save))
      return refuseBuy(`飞升仙界后方可买入${name}...`)
    },
    sell: (save: Save, n: number) => sellPieces(save, trade(save), n),
    grant: (save: Save, n: number) => grantPieces(state(save), n),
  }
}
