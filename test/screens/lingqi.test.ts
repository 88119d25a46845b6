// 太虚灵契, played on the simulated phone.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import type { Save } from '../../game/core/save'
import { climbed } from '../climbed'
import { DAY, type Game, type Part, startGame } from '../host'

/**
 * A Monday, the day on which contracts are sold. The saves below name their week by the date of
 * its Monday.
 */
const MONDAY = '2026-03-02T09:00'

function enter(game: Game): Game {
  game.open('lingqi')
  return game
}

const visit = (save: Part<Save>, now?: string) => enter(startGame({ save, now }))

test('contracts are bought on Monday and sold at a price that a restart does not change', () => {
  const monday = visit({ xiuWei: { acLev: 15 }, jiaoYiJin: 20000 }, MONDAY)
  monday.sees('开契日 · 可买入', '本周回收价 50~200 机缘/张')
  monday.seesNot('道韵玉简', '最高', '青龙')
  monday.play('买 10 张', '买入灵契 10 张')
  // Ten are bought already, so 买满 takes the other 90 of the weekly 100, and a further try is
  // refused.
  monday.play('买满', '买入灵契 90 张')
  monday.play('买满', '本周买入额度已用尽')

  // Six days on it is Sunday. Monday has no selling price, so six are stored, from Tuesday to
  // Sunday, and the colour marks the present day alone.
  const sunday = enter(monday.restart({ days: 6 }))
  const prices = sunday.saved().lingQi.days.map(({ p }) => p)
  assert.equal(prices.length, 6)
  sunday.sees(`最高 ${Math.max(...prices)} · 最低 ${Math.min(...prices)}`, ...prices.map(String))
  assert.deepEqual([sunday.find('周六').color === '#B7791F', sunday.find('周日').color], [false, '#B7791F'])

  const again = enter(sunday.restart())
  const before = getJiYuan(again.saved())
  again.play('全卖', `卖出灵契 100 张（单价 ${prices[5]}）`)
  // The sale must pay the last stored price, although the game was started anew in between.
  assert.equal(getJiYuan(again.saved()) - before, 100 * prices[5])
  again.play('全卖', '手中没有灵契，无可卖出...')
})

test('a page left open into Monday turns to buying, and tells what is void', () => {
  const game = visit({ xiuWei: { acLev: 15 }, lingQi: { week: '20260302', count: 5 } }, '2026-03-08T23:59')
  // Two minutes from 23:59 on Sunday lead past midnight. The page changes from selling to buying
  // without being opened again.
  game.wait(120_000)
  game.told('上一周未卖出的灵契 5 张 已作废')
  game.seesNot('全卖')
  game.sees('买满', '持有灵契：0 张')
})

test('the immortal world has three trades; what last week left is announced once, and the tab is kept', () => {
  // The Monday one week before `MONDAY`, so whatever is held from it is void on entry.
  const left = (count: number) => ({ week: '20260223', count })
  const save = { ...climbed(), xiuWei: { acLev: 110 }, daoYun: 1500 }
  const game = visit({ ...save, lingQi: left(5), daoYunJian: left(3), lingQiXian: left(2) }, MONDAY)
  game.sees('上一周未卖出的灵契 5 张、未回收的道韵玉简 3 片、未回收的仙宝遗骸 2 个 已作废')
  game.wait(2700)
  game.sees('本周回收价 0.5~3 仙缘/张')
  game.tap('仙宝遗骸')
  game.play('买 1 个', '仙宝碎片不足')
  game.tap('道韵玉简')
  game.play('买 5 片', '买入道韵玉简 5 片')
  game.back()
  // Five slips at 5 each take 25 from the 1500. That they are shown without a tap means that the
  // chosen tab was kept.
  enter(game).sees('道韵：1475', '持有道韵玉简：5 片')
  game.seesNot('已作废')
  game.wait(DAY)
  game.play('全卖', '回收道韵玉简 5 片')
})

test('whoever ascends on a Monday with more contracts than an immortal may buy can buy no more', () => {
  // 3200 contracts are bought already and the immortal limit is 1000. The rest has to stop at 0
  // and not show −2200.
  const game = visit({ xiuWei: { acLev: 100 }, lingQi: { week: '20260302', bought: 3200 } }, MONDAY)
  game.sees('本周还可买 0 张')
  game.play('买满', '本周买入额度已用尽（上限 1000 张）')
})

test('the power of 青龙 is named in the title of the chart', () => {
  const game = visit({ xiuWei: { acLev: 65 }, lingChong: { st: [3, 0, 0, 0] } })
  game.sees('本周回收价 50~200 机缘/张（含青龙 +3%）')
})
