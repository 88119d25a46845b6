// The market's day, and buying: shop 1 is the local stall, shop 2 the wandering merchant.
import { bump } from '../../../core/achieve'
import { effDay, isWeekend } from '../../../core/day'
import { spendJiYuan } from '../../../core/economy'
import { addToBag, getGoods } from '../../../core/items'
import { getJson, setJson } from '../../../core/jsonText'
import { recordOf, strictAmount, textOf } from '../../../core/repair'
import { done, type Result, refuse } from '../../../core/result'
import type { DateKey, ItemCode, Save } from '../../../core/save'
import { num } from '../../../core/unit'
import { type BonusGiven, huiShouValue, normBonus, withDiscount } from './prices'
import { rollShop2, shop1Raw, type Ware } from './wares'

/** Purchases a day at the local stall, equipment and pills together. */
export const SHOP1_DAILY = 10

interface MarketDay {
  date: DateKey // never moves back
  buys1: number // purchases at the local stall
  list: Ware[] | null // the merchant's goods, null = he has not been asked yet
}

export interface ShopRow {
  code: ItemCode
  name: string
  color: string
  note: string
  price: number // to pay now
  priceBase: number // before the discount
  huiShou: number // what recycling it would fetch
  sold: boolean
}

/** `price` is the fortune paid. */
type Purchase = Result<{ price: number }>

function isWare(value: unknown): value is Ware {
  const { code, price } = recordOf(value)
  return typeof code === 'string' && price === strictAmount(price)
}

function write(save: Save, day: MarketDay): MarketDay {
  setJson(save, 'jiaoYi', day)
  return day
}

/** Begins a new day when one is due. The answer is a copy: a change lasts only once it is written. */
function _state(save: Save): MarketDay {
  const stored = recordOf(getJson(save, 'jiaoYi', null))
  const date = effDay(textOf(stored.date))
  if (stored.date !== date) return write(save, { date, buys1: 0, list: null })
  const list = Array.isArray(stored.list) ? stored.list.filter(isWare) : null
  return { date, buys1: strictAmount(stored.buys1), list }
}

/** Goes by the market's day, so that it agrees with the goods when the clock is turned back. */
export function weekendOf(save: Save): boolean {
  return isWeekend(_state(save).date)
}

function _decorate(wares: readonly Ware[], bonus: BonusGiven | undefined, save: Save): ShopRow[] {
  const { buyDiscount, recycleMul } = normBonus(bonus)
  return wares.map(({ code, price, sold }) => {
    const { name, color, note } = getGoods(code, save)
    return {
      code,
      name,
      color,
      note,
      price: withDiscount(price, buyDiscount),
      priceBase: price,
      huiShou: huiShouValue(code, recycleMul),
      sold: sold === true,
    }
  })
}

function buy(save: Save, ware: Ware | undefined, bonus?: BonusGiven): Purchase {
  if (!ware) return refuse('未找到可以购买的宝物！')
  const [{ code, name, price, sold }] = _decorate([ware], bonus, save)
  if (sold) return refuse('该宝物已被买走...')
  if (!spendJiYuan(save, price, `万宝楼购${name}`)) return refuse('机缘不足，无法购买！')
  addToBag(save, code, 1)
  bump(save, 'buy', price)
  return done(`购买${name}成功，花费${num(save, price)}机缘`, { price })
}

export function shop1List(save: Save, bonus?: BonusGiven): ShopRow[] {
  return _decorate(shop1Raw(save), bonus, save)
}

export function shop1Left(save: Save): number {
  return Math.max(0, SHOP1_DAILY - _state(save).buys1)
}

export function buyShop1(save: Save, code: ItemCode, bonus?: BonusGiven): Purchase {
  const day = _state(save)
  if (day.buys1 >= SHOP1_DAILY) return refuse(`今日本地坊市购买已达 ${SHOP1_DAILY} 次上限，请明日再试...`)
  const ware = shop1Raw(save).find(ware => ware.code === code)
  const purchase = buy(save, ware, bonus)
  if (purchase.ok) write(save, { ...day, buys1: day.buys1 + 1 })
  return purchase
}

/** The merchant unpacks once a day: coming back or restarting never changes his goods. */
function merchantWares(save: Save, bonus?: BonusGiven): Ware[] {
  const day = _state(save)
  if (day.list) return day.list
  const list = rollShop2(save, day.date, normBonus(bonus).qdUpRate)
  write(save, { ...day, list })
  return list
}

export function shop2List(save: Save, bonus?: BonusGiven): ShopRow[] {
  return _decorate(merchantWares(save, bonus), bonus, save)
}

export function buyShop2(save: Save, code: ItemCode, bonus?: BonusGiven): Purchase {
  const list = merchantWares(save, bonus)
  const ware = list.find(ware => ware.code === code)
  const purchase = buy(save, ware, bonus)
  if (ware && purchase.ok) {
    ware.sold = true
    write(save, { ..._state(save), list })
  }
  return purchase
}

/** After a major breakthrough the merchant comes back with goods of the new realm. */
export function refreshShop2(save: Save): true {
  write(save, { ..._state(save), list: null })
  return true
}
