// The three trades in one form: the week as it stands, and the words for its goods and its currency.
import type * as daoYunJian from '../../core/daoYunJian'
import { getJiYuan } from '../../core/economy'
import * as lingqi from '../../core/lingqi'
import type { Save } from '../../core/save'
import { num } from '../../core/unit'
import type { Bought, Sold, TradeInfo } from '../../core/weekTrade'

export interface Desk {
  label: string // of its tab
  info: TradeInfo
  name: string
  unit: string
  coin: string
  held: number // of the currency
  amount(n: number): string
  /** What selling is called in a sentence, and on a button. */
  selling: string
  sellVerb: string
  /** Pieces that a button buys or sells. */
  steps: number[]
  buy(save: Save, n: number): Bought
  sell(save: Save, n: number): Sold
  rules: string[]
}

export function contractDesk(save: Save): Desk {
  const info = lingqi.info(save)
  const amount = (n: number) => num(save, n)
  const capRule = info.xian
    ? '（真仙境 1000 张起，每提升一个大境界上限翻倍）'
    : '（金丹及以下 100 张，元婴起每提升一个大境界上限翻倍）'
  return {
    label: '太虚灵契',
    info,
    name: '灵契',
    unit: '张',
    coin: '机缘',
    held: getJiYuan(save),
    amount,
    selling: '卖出',
    sellVerb: '卖',
    steps: [1, 10, 50],
    buy: lingqi.buy,
    sell: lingqi.sell,
    rules: [
      `每周一为开契日：当前境界最多买入 ${info.buyMax} 张${capRule}，单价 ${amount(info.buyPrice)} 机缘；每周一进入时会清空上一周未卖出的灵契。`,
      `飞升（成仙）时，手中未卖出的灵契一律按 ${amount(lingqi.XIAN_SHENG_SELL)} 机缘 / 张 一次性回收。`,
      `每周二到周日可按当日回收价卖出，当日回收价在 ${amount(info.min)}~${amount(info.max)} 机缘之间每日随机一次、当日不变；可分批卖出，也可留到价格更高时再卖。`,
      '回收价每日随机、有赚有亏，请自行判断买入与卖出时机。',
    ],
  }
}

export function xianDesk(save: Save, trade: typeof daoYunJian): Desk {
  const info = trade.info(save)
  const { name, unit, curLabel: coin, buyMax, buyPrice, min, max } = info
  return {
    label: name,
    info,
    name,
    unit,
    coin,
    held: info.bal,
    amount: String,
    selling: '回收',
    sellVerb: '回收',
    steps: [1, 5, 10],
    buy: trade.buy,
    sell: trade.sell,
    rules: [
      `每周一为开契日：当前境界最多买入 ${buyMax} ${unit}${name}（真仙境起，每提升一个大境界上限翻倍），单价 ${buyPrice} ${coin}；每周一进入时会清空上一周未回收的${name}。`,
      `每周二到周日可按当日回收价回收，当日回收价在 ${min}~${max} ${coin}之间每日随机一次、当日不变；可分批回收，也可留到价格更高时再回收。`,
      `${name}为纯交易品，不占储物戒；回收价有高有低，请自行判断买入与回收时机。`,
    ],
  }
}
