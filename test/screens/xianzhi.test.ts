// 洪荒仙庭: the roll-call, promotions, and authorities.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Save } from '../../game/core/save'
import { climbed } from '../climbed'
import { type Game, LONGEST_MESSAGE, type Part, startOn } from '../host'

/**
 * Above level 102 the save also gets the collections from `climbed()`. They are spread first, so
 * `more` and the level given here win over them.
 */
function atCourt(acLev: number, more: Part<Save> = {}): Game {
  const collections = acLev > 102 ? climbed() : {}
  return startOn('xianzhi', {
    save: { ...collections, xiuWei: { acLev }, ...more },
    display: { height: 2000 },
  })
}

test('the roll-call brings the virtue for the first post', () => {
  const game = atCourt(100, { xianDe: 10, usedTime: { daoLin: 400 } })
  game.sees('未入仙职', '0 / 13 级', '本级无需附加条件', '每日点卯 0 / 1 · +14 仙德（含日俸 2）')
  // 10 of the 20 needed: the button refuses and nothing is stored.
  assert.ok(!game.writes(() => game.tap('暂不可擢升')))
  game.told('仙德不足（10/20）...')
  // The pattern is anchored because other texts on the page contain the same words.
  game.play(/^每日点卯$/, '点卯已毕，仙德 +14（含道龄日俸 2）')
  game.sees('每日点卯已毕，仙德 +14')
  game.play('今日点卯已毕', '今日点卯已毕，请明日再来...')
  game.play('擢升品级', '仙职晋升至「九品仙」')
  game.sees('仙职晋升至「九品仙」', '附加条件未达成：获得仙印 1 枚')
  // 10 + 14 = 24, and the promotion left it at 24: virtue is a threshold here, not a price.
  assert.deepEqual([game.saved().xianZhi.lv, game.saved().xianDe], [1, 24])
})

test('a new day’s roll-call opens at midnight', () => {
  const game = atCourt(100)
  game.tap(/^每日点卯$/)
  // Waits until the message has gone, so that it cannot be taken for an answer to the next tap.
  game.wait(LONGEST_MESSAGE)
  assert.ok(!game.writes(() => game.tap('今日点卯已毕')))
  game.wait(24 * 60 * 60 * 1000)
  game.sees('每日点卯 0 / 1')
  // The screen was open the whole time; entering it again also removes yesterday's line.
  game.back()
  game.open('xianzhi')
  game.seesNot('每日点卯已毕')
})

test('at the cap of a realm, and in the mortal world, there is no promotion', () => {
  // Level 9 is the most this realm allows, so the button is gone altogether, not merely refused.
  const game = atCourt(110, { xianZhi: { lv: 9 } })
  game.sees('天仙 —— 本境界已达上限（需晋太乙境续升）', '仙职已至本境界上限「天仙」—— 需晋太乙境方可续升')
  game.seesNot('擢升品级', '暂不可擢升')
  const mortal = atCourt(50)
  mortal.sees('需飞升仙界后方可入职仙职')
  mortal.seesNot('品级解锁一览')
})

test('at the highest post, entering folds spare virtue into dao-yun, once', () => {
  const game = atCourt(130, { xianZhi: { lv: 13 }, xianDe: 2500 })
  game.told('仙职圆满：超出品级门槛的仙德已折为道韵 +2000')
  game.sees('仙德（圆满）', '仙职已至「鸿蒙仙尊」（已满级）', '无更上级可擢升')
  // What exceeds 2300 is exchanged at ten for one: 200 spare virtue gives 2000.
  assert.deepEqual([game.saved().xianDe, game.saved().daoYun], [2300, 2000])
  game.back()
  game.open('xianzhi')
  // Nothing is above the threshold any more, so a second visit exchanges and tells nothing.
  game.seesNot('已折为道韵')
})

test('the promotion to the highest post tells both the rise and what became of the spare virtue', () => {
  const game = atCourt(130, { xianZhi: { lv: 12 }, xianDe: 4600 })
  game.tap('擢升品级')
  // Both messages come from one tap: the exchange happens with the promotion and does not wait for
  // the next visit. The spare 2300 gives 23000.
  game.told('仙职晋升至「鸿蒙仙尊」仙职圆满：超出品级门槛的仙德已折为道韵 +23000')
  assert.deepEqual([game.saved().xianDe, game.saved().daoYun], [2300, 23000])
})

test('an authority is taken after a question, and all are surrendered once', () => {
  const game = atCourt(120, { xianZhi: { lv: 10 } })
  // This one needs a higher realm, so no question opens.
  game.tap('须大罗境')
  game.seesNot('再想想')
  game.tap('造化')
  // Declining the question leaves the save as it was.
  assert.ok(!game.writes(() => game.tap('再想想')))
  game.tap('造化')
  game.play('受柄', '受「造化」')
  game.sees('权柄（已受 1 / 柄位 1）', '造化 · 第 1 档')
  assert.deepEqual(game.saved().xianZhi.quan, [2])
  // The only seat is taken, so a further authority is not even asked about.
  game.tap('柄位不足')
  game.seesNot('再想想')

  game.tap('缴回全部权柄 · 重选')
  game.play('缴回', '旧柄已缴回')
  game.tap('九转')
  game.play('受柄', '受「九转」')
  // After the one surrender the button does not return, although an authority is held again.
  game.seesNot('缴回全部权柄 · 重选')
})

test('an inherited authority can be taken again below its highest tier', () => {
  // One inherited authority stands at tier 2, which is full, and one at tier 1.
  const transcend = { cycle: 3, fruits: ['quan1', 'quan3'], quan: [1, 3], qTier: [2, 0, 1, 0] }
  const game = atCourt(120, { xianZhi: { lv: 10 }, transcend })
  // Inherited tiers take up no seat: 0 of 1 is used.
  game.sees('权柄（已受 0 / 柄位 1） · 天人共敕 +50%')
  game.tap('已满档')
  game.seesNot('再想想')
  game.tap(/^可再受$/)
  game.tap('受柄')
  // Taking it again raises the inherited tier from 1 to 2 instead of starting over.
  game.sees('九转 · 第 2 档')
})
