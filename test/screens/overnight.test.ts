// A game that is left open while the day turns: the page follows, and nothing of the old day acts on the new one.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import type { Save } from '../../game/core/save'
import { SCREENS } from '../entries'
import { DAY, type Game, LONGEST_MESSAGE, type Part, startGame, startOn, TODAY } from '../host'
import { middle } from '../host/canvas'
import { lifeSave } from '../life/saves'

const TALL = { height: 2400 }

for (const name of ['合体期', '太乙境']) {
  test(`every screen left open shows and stores the morning as one that is entered then (${name})`, () => {
    for (const screen of SCREENS) {
      // Two separate games from the same save: one stays on the screen all night, the other spends
      // it on a page that is not under test and comes back in the morning.
      const [left, entered] = [0, 1].map(() => startOn(screen, { save: lifeSave(name), display: TALL }))
      entered.open('about')
      for (const game of [left, entered]) game.wait(DAY)
      entered.back()
      // Messages of the morning may have come up at different moments; both games wait until the
      // longest has gone, so that only the pages are compared.
      for (const game of [left, entered]) game.wait(LONGEST_MESSAGE)
      assert.deepEqual(left.texts(), entered.texts(), screen)
      assert.deepEqual(left.saved(), entered.saved(), screen)
    }
  })
}

test('the main screen follows the clock both ways; the daily login waits for a start', () => {
  const game = startGame({ save: { xiuWei: { acLev: 35 } } })
  game.play('打坐修炼 1/1', '打坐一个时辰')
  game.play('每日悟道 1/1', '你体验红尘')
  // These fields may change only when the game starts. They are kept as a string because the
  // running save is a live object, and a reference to it would follow any change unnoticed.
  const settledByAStart = ({ usedTime, realtime, seedDay, tianShenQi, tianShi }: Save) =>
    JSON.stringify([usedTime.daoLin, realtime.lastDaily, seedDay, tianShenQi, tianShi])
  const evening = settledByAStart(game.runtime.save)
  game.wait(DAY)
  game.sees('打坐修炼 1/1', '每日悟道 1/1')
  assert.equal(settledByAStart(game.runtime.save), evening)
  // With the clock set back the old day's use counts again, so turning it to and fro wins no
  // second sitting.
  game.wait(-DAY)
  game.sees('打坐修炼 0/1', '每日悟道 0/1')
})

test('a tap that was aimed at yesterday’s price sells nothing', () => {
  const ways: Record<string, (game: Game, touch: (kind: 'start' | 'end') => void) => void> = {
    'before the first frame of the day'(game, touch) {
      // The clock moves without a frame, so the finger meets a page that was still drawn
      // yesterday.
      game.clock.pass(DAY)
      touch('start')
      touch('end')
    },
    'with that frame under the finger'(game, touch) {
      game.clock.pass(DAY)
      touch('start')
      // The page is redrawn with the new price between touch and release.
      game.frames()
      touch('end')
    },
  }
  for (const [way, tap] of Object.entries(ways)) {
    const save = { xiuWei: { acLev: 15 }, lingQi: { week: '20260302', count: 5 } }
    const game = startOn('lingqi', { save })
    // The place is taken before the day turns, since the tap is aimed at the old page.
    const { x, y } = middle(game.find('全卖'))
    tap(game, kind => game.run.touch(kind, x, y))
    game.frames()
    game.sees('今日：周四', '持有灵契：5 张')
    // The new price is read from the page rather than fixed here. The final balance must be five
    // times this number, which also proves that the early tap brought in nothing.
    const [, price] = /今日回收价 (\d+)/.exec(game.find('今日回收价').text)!
    game.play('全卖', `卖出灵契 5 张（单价 ${price}）`)
    assert.equal(getJiYuan(game.saved()), 5 * Number(price), way)
  }
})

test('a question that would spend goes with its day, and its no leads nowhere', () => {
  const breaking = { xiuWei: { acLev: 29, xiuWei: 4000 }, usedTime: { daoLin: 9999 }, danYaoBag: 'B2B2,1' }
  // Each case opens a question, and the answer is a text that is only on the page while that
  // question is open.
  const cases: [screen: string, save: Part<Save>, taps: (string | RegExp)[], answer: string][] = [
    ['index', { ...breaking, jiaoYiJin: 10 ** 6 }, ['突破'], '不用丹药'],
    ['market', { xiuWei: { acLev: 25 }, jiaoYiJin: 10 ** 6 }, ['云游商人', /^购买$/], '确认购买'],
    ['pet', { xiuWei: { acLev: 15 }, qiCaiBag: 'C1A0,3' }, ['缔结灵宠'], '器材\u3000持有 3'],
    ['xianyu', { xiuWei: { acLev: 100 }, xianZhi: { lv: 8 } }, ['自选天时'], '暂不选择'],
  ]
  for (const [screen, save, taps, answer] of cases) {
    // The second game is never asked anything. If a question that lapses overnight had spent or
    // stored something, the two saves would differ.
    const [asked, unasked] = [0, 1].map(() => startOn(screen, { save, display: TALL }))
    for (const text of taps) asked.tap(text)
    asked.sees(answer)
    for (const game of [asked, unasked]) game.wait(DAY)
    asked.seesNot(answer)
    assert.deepEqual(asked.saved(), unasked.saved(), screen)
  }
})

test('a pill that is paid for and an artifact that is won stay on offer', () => {
  const brewing = startOn('market', { save: { xiuWei: { acLev: 100 }, jiaoYiJin: 10 ** 7 }, display: TALL })
  brewing.tap(/^炼丹$/)
  brewing.tap('开始炼制')
  // The pill was brewed and paid for the day before, so unlike an open question it must not lapse.
  brewing.wait(DAY)
  brewing.play(/^服用$/, /^服用太.丹，/)

  // The save starts with an artifact already won and its choice still open. The choice is made a
  // day late, and the artifact comes the day after that.
  const choosing = startGame({ save: { xiuWei: { acLev: 35 }, tianShenQi: { date: TODAY, slot: 100 } } })
  choosing.wait(DAY)
  choosing.tap('昆仑镜')
  choosing.tap('确认选定')
  choosing.wait(DAY)
  choosing.sees('「昆仑镜」降临')
})

test('the greetings of a new life outlast a night, and none comes twice', () => {
  const game = startGame()
  for (const answer of ['我知道了', '知道了']) {
    game.wait(DAY)
    // Anchored, because the second answer is also the end of the first one. Each greeting is left
    // open for a day before it is answered.
    game.tap(new RegExp(`^${answer}$`))
    // Gives the next greeting time to come up before the clock moves on.
    game.frames(2)
  }
  game.seesNot('知道了')
  assert.equal(game.saved().guideShown, 1)
})
