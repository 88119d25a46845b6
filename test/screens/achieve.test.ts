// 成就一览, as a player uses it.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import { startOn } from '../host'

test('what was reached is recorded on entry, and each reward is paid once', () => {
  const game = startOn('achieve', { save: { xiuWei: { acLev: 20 } } })
  // Read after the screen has opened, because entering it is what records the achievements.
  const reached = Object.keys(game.saved().achieves).length
  const before = getJiYuan(game.saved())
  game.tap('境界')
  game.sees(`已达成 ${reached} / 217\u3000可领取 ${reached} 项`)
  game.tap('领取奖励')
  game.sees('领取「筑基有道」，获得100机缘', '已领取', `可领取 ${reached - 1} 项`)
  assert.equal(getJiYuan(game.saved()), before + 100)

  // Waits until the message has gone; otherwise the next tap would merely dismiss it.
  game.wait(2300)
  game.tap('一键领取')
  const paid = getJiYuan(game.saved())
  game.wait(2300)
  game.tap('一键领取')
  game.sees('暂无可领取的成就奖励...')
  // The balance is compared as well as the text, so that a second payment could not hide behind
  // the right message.
  assert.equal(getJiYuan(game.saved()), paid)
  assert.ok(Object.values(game.saved().achieves).every(({ got }) => got))
})

test('a claim far down the list leads back to its top; a new visit shows all categories', () => {
  const game = startOn('achieve', { save: { xiuWei: { acLev: 90 } } })
  game.scroll(400)
  // The first entry is out of view, which makes its return after the claim meaningful.
  game.seesNot('炼气入道')
  game.tap('领取奖励')
  game.sees('炼气入道')
  game.wait(2300)
  game.tap('论剑')
  game.sees('斗法累计胜')
  game.seesNot('炼气入道')
  // Leaving and opening again must drop the category 论剑 that was chosen above.
  game.back()
  game.open('achieve')
  game.sees('炼气入道')
})
