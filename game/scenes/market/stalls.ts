// 本地坊市 and 云游商人: a card for each good, and a tap anywhere on it buys.
import { sortGoods } from '../../core/items'
import type { Save } from '../../core/save'
import { num } from '../../core/unit'
import { buyShop1, buyShop2, type ShopRow, shop1Left, shop1List, shop2List } from '../../pkgPlay/core/market'
import {
  ask,
  type Block,
  button,
  GOLD,
  GROUND,
  INK,
  itemRow,
  list,
  note,
  refused,
  row,
  stack,
  store,
} from '../../screen'
import { BRIEF_MS, deal, st } from './state'

type Buy = typeof buyShop1

export function refreshStalls(save: Save): void {
  const before = save.jiaoYi
  st.shop1 = sortGoods(shop1List(save, st.bonus))
  st.shop2 = sortGoods(shop2List(save, st.bonus))
  st.shop1Left = shop1Left(save)
  // The merchant has just unpacked: a restart must not make him unpack anything else.
  if (save.jiaoYi !== before) store()
}

/** The local stall's allowance is left to the rule, which speaks after the dialog. */
function onBuy(save: Save, { code, name, price, sold }: ShopRow, buy: Buy): void {
  if (refused([sold && '该宝物已被买走...', st.jiYuan < price && '机缘不足，无法购买！'], BRIEF_MS)) return
  ask({
    title: '购买确认',
    content: `将花费 ${num(save, price)} 机缘购买「${name}」，当前机缘 ${num(save, st.jiYuan)}。是否继续？`,
    okText: '确认购买',
    onOk: () => deal(() => buy(save, code, st.bonus), { ms: 2500 }),
  })
}

function shopCard(save: Save, good: ShopRow, buy: Buy): Block {
  const { name, color, price, priceBase, sold } = good
  const before = priceBase > price ? `原 ${num(save, priceBase)} → ` : ''
  const notes = stack([good.note && note(good.note), note(`回收价 ${num(save, good.huiShou)} 机缘`)], 0)
  return itemRow({
    name,
    color,
    right: sold ? '已售罄' : before + num(save, price),
    rightColor: INK.bad,
    below: row(notes, button(sold ? '已售罄' : '购买', null, { ...GOLD, small: true, greyed: sold })),
    fill: sold ? GROUND.greyed : undefined,
    onTap: () => onBuy(save, good, buy),
  })
}

export const localStall = (save: Save) => list(st.shop1.map(good => shopCard(save, good, buyShop1)))
export const merchant = (save: Save) => list(st.shop2.map(good => shopCard(save, good, buyShop2)))
