// 储物戒, as a player uses it.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getGoods } from '../../game/core/items'
import type { Save } from '../../game/core/save'
import type { Params } from '../../game/ui/scene'
import { nameOf } from '../fixtures'
import { type Part, startGame } from '../host'

/**
 * Opens the bag at rank 3 unless the test brings a rank of its own; `params` is what the calling
 * screen hands over.
 */
function ring(save: Part<Save>, params?: Params) {
  const game = startGame({ save: { xiuWei: { acLev: 35 }, ...save } })
  game.open('bag', params)
  return game
}

test('a slot shows its own equipment, which is swapped and taken off', () => {
  // `xxxx` stands for an empty slot, and the bag is a list of code and count. The slot arrives as
  // a string.
  const game = ring(
    { usingEquip: ['xxxx', 'A2B0', 'xxxx', 'xxxx'], equipBag: 'A3A1,1;A3B2,1' },
    { slot: '1' },
  )
  game.sees('仅显示「衣」类装备', '该部位已装备', nameOf('A2B0'))
  game.seesNot(nameOf('A3A1'))
  game.tap(nameOf('A3B2'))
  // Under a message the page is bare, so nothing but the header and the message is left to read.
  assert.deepEqual(game.texts(), ['‹ 返回', '储物戒', '穿戴成功！'])
  // The worn piece goes back into the bag in the same step, so that neither of the two is lost or
  // doubled.
  assert.deepEqual([game.saved().usingEquip[1], game.saved().equipBag], ['A3B2', 'A3A1,1;A2B0,1'])
  game.wait(2300)
  game.tap('卸下')
  game.sees(`已卸下${nameOf('A3B2')}`)
  game.wait(2300)
  game.sees('该部位未装备，点下方同类装备即可穿戴')
  game.tap('丹药')
  game.tap('装备')
  game.sees(nameOf('A3A1'))
  game.seesNot('显示全部')
})

test('a slot that does not exist filters nothing', () => {
  // An empty string and null both turn into 0 when converted to a number, and must not be taken
  // for slot 0.
  for (const slot of [4, -1, '', null]) ring({}, { slot }).sees('背包空空如也...')
  // Slot 0 is a valid filter although it is falsy, hence the other text.
  ring({}, { slot: 0 }).sees('该类装备暂无，先去寻宝吧...')
})

test('the filter of usable pills outlasts a change of tab, the batch mode does not', () => {
  const game = ring({ danYaoBag: 'B3B0,1' }, { pill: 'xiuwei' })
  game.tap('批量服用（可服用丹药）')
  game.tap('器材')
  game.sees('背包空空如也...')
  game.tap('丹药')
  // The button shows its first label again, which means that the batch mode is off, while the
  // filter for 修为丹 still hides B3B0.
  game.sees('暂无可用的修为丹，先去丹器房炼制吧...', '批量服用（可服用丹药）')
  game.tap('显示全部')
  game.tap(nameOf('B3B0'))
  // Outside the batch mode, a tap on this pill tells its note and opens no dialog.
  assert.deepEqual(game.texts().slice(2), [getGoods('B3B0').note])
})

test('a batch brings what its question has promised', () => {
  const game = ring({ danYaoBag: 'B3A1,5' }, { pill: 'xiuwei' })
  game.tap(nameOf('B3A1'))
  game.sees('（持有 ×5）')
  game.tap('服用')
  // The gain of a single pill is measured first and then serves as the yardstick for the promise
  // and for the result of the batch.
  const one = game.saved().xiuWei.xiuWei
  game.wait(2300)
  game.tap('批量服用（可服用丹药）')
  game.tap(nameOf('B3A1'))
  game.sees(`×4（每颗修为+${one}，合计修为+${4 * one}）`)
  game.tap('批量服用')
  assert.deepEqual([game.saved().xiuWei.xiuWei, game.saved().danYaoBag], [5 * one, ''])
})

test('a pill beyond the cap of the day is offered only with 八卦炉, or after midnight', () => {
  // The three pills of the day are already taken, so the very first tap must be refused.
  const full = { xiuWei: { acLev: 100 }, danYaoBag: 'B10A0,20', daoXingDay: { date: '20260304', n: 3 } }
  const game = ring(full, { pill: 'xiuwei' })
  game.tap(nameOf('B10A0'))
  game.sees('道行丹每日限服 3 次，请明日再试...')
  // A whole day passes with the screen open. The count has to follow the date without a new visit.
  game.wait(24 * 3600_000)
  game.tap(nameOf('B10A0'))
  game.sees(/今日剩余 ?3\/3 ?次/)

  const helped = ring({ ...full, tianShenQi: { code: 'E016' } }, { pill: 'xiuwei' })
  helped.tap(nameOf('B10A0'))
  helped.sees(/持先天神器「八卦炉」可再服 ?6 ?次/)
  helped.tap('取消')
  helped.tap('批量服用（可服用丹药）')
  helped.tap(nameOf('B10A0'))
  helped.sees(/八卦炉在手 ?· ?今日共可服 ?6 ?颗/)
  helped.tap('批量服用')
  // The batch takes the 6 that were offered and not the 20 in the bag, so 14 remain.
  assert.equal(helped.saved().danYaoBag, 'B10A0,14')
})

test('the button on a row strips its gems and does not wear it', () => {
  const game = ring({ xiuWei: { acLev: 100 }, equipBag: 'A10A2,2', xianZhen: { gem: { A10A2: ['Y0A2'] } } })
  game.sees('已炼入 1/3：北斗璇玑·地')
  game.tap('剥离')
  game.tap('确认剥离')
  const { equipBag, usingEquip, xianZhen } = game.saved()
  // Stripping costs one of the two pieces and returns the gem. The empty first slot shows that the
  // tap did not also reach the row beneath the button.
  assert.deepEqual([equipBag, usingEquip[0], xianZhen?.gems], ['A10A2,1', 'xxxx', { Y0A2: 1 }])
})
