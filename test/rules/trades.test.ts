/*
 * Checks three weekly trades that share one pattern: buy on Monday, sell on later days at drawn
 * prices, and lose what is left when a new week begins. Prices are drawn on the first call that
 * needs them, one for each day since Monday not yet priced, so the draws in a call depend on which
 * days were visited before. Most of the tests move the calendar step by step on one save.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { JY_MAX } from '../../game/core/config'
import * as tablets from '../../game/core/daoYunJian'
import { getJiYuan, getLedger } from '../../game/core/economy'
import { getDyLedger } from '../../game/core/jinXing'
import * as lingqi from '../../game/core/lingqi'
import * as relics from '../../game/core/lingqiXian'
import { tongLqPct } from '../../game/core/pet'
import type { Save } from '../../game/core/save'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { type Part, saveWith } from '../host'

/** A week across the turn of a year. */
const [MON, TUE, WED, THU, FRI, SAT, SUN] =
  '20261228 20261229 20261230 20261231 20270101 20270102 20270103'.split(' ')
const NEXT_MON = '20270104'

const trader = (djj: number, more: Part<Save> = {}) =>
  saveWith({ xiuWei: { acLev: djj * 10 }, jiaoYiJin: 20_000, ...more })

test('a week of contracts: bought on Monday, priced day by day, void the Monday after', () => {
  const save = trader(3)
  setDay(MON)
  // Fractions are dropped, so 70.9 buys 70 at 100 each. The next order for 50 is cut to the 30
  // left of the weekly 100.
  assert.equal(onDraws([], () => lingqi.buy(save, 70.9)).msg, '买入灵契 70 张，消耗 7000 机缘')
  assert.equal(lingqi.buy(save, Number.NaN).msg, '请选择要买入的灵契张数...')
  assert.equal(lingqi.buy(save, 50).n, 30)
  assert.equal(lingqi.buy(save, 0).msg, '本周买入额度已用尽（上限 100 张）...')
  assert.equal(lingqi.sell(save, 1).msg, '每周一只可买入，今日不可卖出...')

  setDay(WED)
  // Even a refused purchase fixes the prices of Tuesday and Wednesday, which is why the sale after
  // it draws nothing. A price is 50 plus the whole part of 151 times the draw: 0.999 gives 50 +
  // 150 = 200.
  assert.equal(onDraws([0, 0.999], () => lingqi.buy(save, 1)).msg, '每周一才是买入日，今日不可买入...')
  assert.equal(onDraws([], () => lingqi.sell(save, 40)).msg, '卖出灵契 40 张（单价 200），回收 8000 机缘')
  assert.equal(lingqi.sell(save, -1).msg, '请选择要卖出的灵契张数...')

  setDay(SUN)
  const { prices, weekdayName, price } = onDraws([0.1, 0.2, 0.3, 0.5], () => lingqi.info(save))
  assert.deepEqual(
    prices.map(({ d }) => d),
    [TUE, WED, THU, FRI, SAT, SUN],
  )
  assert.deepEqual([prices.map(({ p }) => p), weekdayName, price], [[50, 200, 65, 80, 95, 125], '周日', 125])

  setDay(NEXT_MON)
  // The 60 contracts left are reported as cleared once and pay nothing: 20000 - 10000 + 8000 =
  // 18000.
  assert.deepEqual([lingqi.info(save).cleared, lingqi.info(save).cleared], [60, 0])
  assert.deepEqual(
    [save.lingQi, getJiYuan(save)],
    [{ week: NEXT_MON, count: 0, bought: 0, days: [] }, 18_000],
  )
})

test('a clock turned back reopens neither a week nor a price', () => {
  const save = trader(3, { lingQi: { week: MON, count: 5, bought: 100 } })
  setDay(FRI)
  onDraws([0.9, 0.9, 0.9, 0], () => lingqi.settle(save))
  // Friday is the last day priced, so any earlier date is read as Friday. Monday does not become a
  // buying day again, and no price is drawn anew.
  for (const day of [TUE, MON, '20261221']) {
    setDay(day)
    const info = onDraws([], () => lingqi.info(save))
    assert.deepEqual([info.day, info.price, info.count, info.isBuyDay], [FRI, 50, 5, false])
  }
  assert.equal(lingqi.sell(save, 99).gain, 250)
  assert.equal(lingqi.sell(save, 1).msg, '手中没有灵契，无可卖出...')
})

test('the allowance grows with the realm, and a purchase is never cut to the purse', () => {
  setDay(MON)
  // The allowance starts over at the tenth realm: 6400 is 200 doubled five times, 16000 is 1000
  // doubled four times.
  assert.deepEqual(
    [0, 3, 4, 9, 10, 14].map(djj => lingqi.buyMax(trader(djj))),
    [100, 100, 200, 6400, 1000, 16000],
  )
  assert.deepEqual(
    [9, 10, 14].map(djj => tablets.info(trader(djj)).buyMax),
    [0, 100, 1600],
  )
  const save = trader(10)
  // At 1000 each, 21 contracts need 21000 against a purse of 20000. The order fails whole instead
  // of shrinking to 20.
  assert.deepEqual(lingqi.buy(save, 21), { ok: false, msg: '机缘不足，买入灵契失败...', n: 0, cost: 21_000 })
  assert.equal(lingqi.buy(save, 20).msg, '买入灵契 20 张，消耗 20 机缘')
})

test('青龙 raises a price as it is drawn, and a hair below the half rounds down', () => {
  setDay(WED)
  const save = trader(3, { lingChong: { levels: [70, 0, 0, 0], st: [13, 0, 0, 0] } })
  assert.equal(tongLqPct(save), 13)
  // The half in 100.5 keeps the draw clear of a rounding edge, giving a base of 150. In floating
  // point 50 × 1.13 and 150 × 1.13 fall just short of 56.5 and 169.5, hence 56 and 169.
  const { prices } = onDraws([0, 100.5 / 151], () => lingqi.info(save))
  assert.deepEqual(
    prices.map(({ p }) => p),
    [56, 169],
  )
})

test('contracts that a full purse cannot be paid for stay in hand', () => {
  setDay(TUE)
  const save = trader(3, {
    jiaoYiJin: JY_MAX - 400,
    lingQi: { week: MON, count: 3, days: [{ d: TUE, p: 200 }] },
  })
  // Three at 200 would bring 600 where 400 fits, so nothing is sold or entered in the ledger. Two
  // fill the purse exactly to its limit.
  assert.equal(lingqi.sell(save, 3).msg, '所得将使机缘超出上限（10000000000），请先花用一些...')
  assert.deepEqual([save.lingQi.count, getLedger(save).count], [3, 0])
  assert.equal(lingqi.sell(save, 2).gain, 400)
  assert.deepEqual([save.lingQi.count, getJiYuan(save)], [1, JY_MAX])
})

test('the ascension buys back what is held, even from an earlier week', () => {
  setDay(NEXT_MON)
  const save = trader(10, { lingQi: { week: MON, count: 30, bought: 30 } })
  // All 30 are paid at 200 although their week is over, and a second call finds none left. The
  // week and the amount bought stay as they were.
  assert.deepEqual(
    onDraws([], () => [lingqi.settleXian(save), lingqi.settleXian(save)]),
    [6000, 0],
  )
  assert.deepEqual([getLedger(save).count, save.lingQi.week, save.lingQi.bought], [1, MON, 30])
})

test("a gift before the week's first visit survives that visit, which tells what last week left", () => {
  setDay(WED)
  const stale = { week: '20261221', count: 9, bought: 9 }
  for (const trade of [lingqi, tablets, relics]) {
    const save = trader(10, { lingQi: stale, daoYunJian: stale, lingQiXian: stale })
    // Half a contract rounds to nothing, so the old 9 remain. A real gift opens the new week,
    // drops them and leaves 2, yet the first visit must still report the 9, and do so once.
    assert.equal(trade.grant(save, 0.5), 9, 'no gift, no new week')
    assert.equal(
      onDraws([], () => trade.grant(save, 2.5)),
      2,
    )
    trade.grant(save, 1)
    const { count, bought, cleared } = onDraws([0, 0], () => trade.info(save))
    assert.deepEqual([count, bought, cleared, trade.info(save).cleared], [3, 0, 9, 0])
    for (const record of [save.lingQi, save.daoYunJian, save.lingQiXian]) assert.ok(!('voided' in record))
  }
})

test('tablets move raw dao-yun, relics raw fragments', () => {
  setDay(MON)
  assert.equal(tablets.buy(trader(9), 1).msg, '飞升仙界后方可买入道韵玉简...')
  const save = trader(10, { daoYun: 500, xianBaoFrag: 15, xianYu: { daoYunBuff: 3 } })
  // The order is cut to the weekly 100, at 5 dao-yun each. The buff of 3 changes neither this cost
  // nor the 40 × 7 = 280 earned later.
  assert.equal(tablets.buy(save, 200).msg, '买入道韵玉简 100 片，消耗道韵 500')
  assert.equal(relics.buy(save, 2).msg, '仙宝碎片不足（需 20，现有 15）...')
  assert.ok(relics.buy(save, 1).ok)
  setDay(TUE)
  assert.equal(
    onDraws([0.5], () => tablets.sell(save, 40)).msg,
    '回收道韵玉简 40 片（单价 7 道韵），获得道韵 280',
  )
  assert.equal(onDraws([0.999], () => relics.sell(save, 5)).gain, 20)
  assert.deepEqual([save.daoYun, save.xianBaoFrag], [280, 25])
  assert.deepEqual(
    getDyLedger(save).list.map(({ n, note }) => note + n),
    ['道韵玉简280', '道韵玉简-500'],
  )
})

test('damaged records are mended: contracts distrust text, the immortal trades read it', () => {
  // A new object for each trade, so that mending one record cannot touch the other.
  const damaged = () => ({ week: 7, count: '3', bought: 3.9, days: [null, { d: TUE }, { d: WED, p: 60 }] })
  const save = Object.assign(trader(10), { lingQi: damaged(), daoYunJian: damaged(), lingQiXian: null })
  assert.deepEqual(lingqi.stateOf(save), { week: '', count: 0, bought: 3.9, days: [{ d: WED, p: 60 }] })
  assert.deepEqual(tablets.state(save), { week: '', count: 3, bought: 3, days: [{ d: WED, p: 60 }] })
  assert.deepEqual(relics.state(save), { week: '', count: 0, bought: 0, days: [] })
})
