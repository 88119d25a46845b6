/*
 * Checks the cycle beyond the highest realm: duels earn karma, karma buys fruits, and a rebirth
 * starts a new life that the fruits furnish. The record in `transcend` links these steps, as it
 * outlasts the rebirth while most of the save is reset. The helpers for duel and rebirth insist on
 * success, so refusals are tested by calling the module directly. Because several limits hold per
 * day or per cycle, the order of calls within a test matters.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { quanTier } from '../../game/core/config'
import { getJiYuan } from '../../game/core/economy'
import type { Save, Transcend } from '../../game/core/save'
import { transcendBad } from '../../game/core/saveCheck'
import * as beyond from '../../game/core/transcend'
import * as xianBao from '../../game/core/xianBao'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveOf } from '../fixtures'
import { type Part, saveWith } from '../host'

const TODAY = '20260304'
beforeEach(() => setDay(TODAY))

const ancestor = (transcend: Partial<Transcend> = {}, more: Part<Save> = {}) =>
  saveWith({ xiuWei: { acLev: 140 }, transcend, ...more })

/** Twenty rounds of even blows. */
function duel(save: Save) {
  // Two draws for each of the twenty rounds, all in the middle of their range.
  const result = onDraws(Array(40).fill(0.5), () => beyond.duel(save))
  assert.ok(result.ok, result.msg)
  return result
}

/**
 * Runs a rebirth with an empty list of draws and insists that it succeeds, so that a missing
 * choice shows up here with its own message.
 */
function reborn(save: Save) {
  const result = onDraws([], () => beyond.reborn(save))
  assert.ok(result.ok, result.msg)
  return result
}

test('a missing or damaged record is mended', () => {
  const mended = (transcend: unknown) => beyond.state(saveOf({ transcend }))
  const round = { cycle: 1, bestDmg: 0, bestTp: 0, day: { date: TODAY, list: [] } }
  const picks = { bodyId: -1, petId: -1, xbPick: [] }
  const owned = { cycle: 1, tp: 0, fruits: [], cards: [], quan: [], qTier: [0, 0, 0, 0] }
  const fresh = { ...owned, ...picks, refundCycle: 0, bonus: 0, tipCycle: 0, round }
  assert.deepEqual([mended(undefined), mended([1])], [fresh, fresh])
  // Each field breaks a different rule: text for a number, a negative balance, unknown and
  // repeated fruits, tiers and a bonus above their limits, and a round left over from cycle 1.
  // That round is dropped with its 500, since the cycle reads as 2.
  const damaged = {
    cycle: '2',
    tp: -5,
    fruits: ['quan3', 'x', 'daoBody2', 'quan3', 'xbBorn1', 'quan1'],
    quan: [4],
    qTier: [7, 1.5],
    bodyId: 8,
    petId: null,
    xbPick: [2, 2, 0],
    bonus: 999,
    round: { cycle: 1, bestTp: 500, day: { date: TODAY, list: [{ dmg: 1, tp: 500 }] } },
    lingGenBoost: 2,
  }
  // `quan` is rebuilt from the fruits in their order, so the stored 4 gives way to 3 and 1. One
  // treasure stays picked, as xbBorn1 allows one.
  assert.deepEqual(mended(damaged), {
    ...fresh,
    cycle: 2,
    fruits: ['quan3', 'daoBody2', 'xbBorn1', 'quan1'],
    quan: [3, 1],
    qTier: [2, 1, 0, 0],
    xbPick: [2],
    bonus: 200,
    round: { ...round, cycle: 2 },
    lingGenBoost: 2,
  })
})

test('the yardstick follows the cycle and the inherited tier of 九转, and every threshold is met exactly', () => {
  assert.equal(beyond.baseOf(), 8.2656e20)
  // 九转 held through the post leaves the yardstick as it is; the inherited fruit is what counts in
  // the next line.
  assert.equal(beyond.baseOf(ancestor({}, { xianZhi: { lv: 13, quan: [3] } })), 8.2656e20)
  assert.equal(beyond.baseOf(ancestor({ cycle: 7, fruits: ['quan3'] })), 1.436e22)
  for (const cycle of [1, 2, 3, 4, 5]) {
    const save = ancestor({ cycle })
    // Damage exactly on a threshold has to reach the tier despite rounding, in all five cycles.
    // The reward falls by 50 a tier, from 500 for the first to 50 for the tenth.
    for (const [below, pct] of [95, 70, 50, 40, 30, 18, 10, 5, 1, 0].entries()) {
      const reached = beyond.tierOf((beyond.baseOf(save) * pct) / 100, save)
      assert.deepEqual(reached, { tier: below + 1, tp: 500 - 50 * below, pct })
    }
  }
})

test('three duels a day pay only what tier and merit have risen', () => {
  assert.equal(onDraws([], () => beyond.duel(saveWith())).msg, '需晋升道祖境，方可引动超脱之劫...')
  // The tenth tier pays 50, and a merit of 305 adds 30, a tenth rounded down.
  const save = ancestor({}, { zhuTian: { meritBonus: 305 } })
  assert.equal(duel(save).msg, '引动超脱之劫，输出 撼动因果 · 第 10 档 · 天地因果 +80')
  // 3.5 × 10^15 of power, twenty blows, and a root that makes each 4001 times as hard: 34 % of the yardstick.
  save.lingGen.cur[0] = 400000
  // The fifth tier is worth 300, of which 50 has been paid, so the gain is 250. The merit part has
  // not risen and adds nothing.
  const strong = duel(save)
  assert.deepEqual([strong.tier, strong.gain, strong.rounds, strong.left], [5, 250, 20, 1])
  save.lingGen.cur[0] = 0
  // The blow is weak again, so the gain comes from merit alone. The bonus stops at 150 rather than
  // 900, and 150 - 30 = 120.
  save.zhuTian.meritBonus = 9000
  assert.equal(duel(save).gain, 120)
  const { tp, bonus, bestTp, bestDmg, list } = beyond.info(save)
  assert.deepEqual([tp, bonus, bestTp, bestDmg], [450, 150, 300, strong.dmg])
  assert.deepEqual(
    list.map(entry => entry.tp),
    [50, 300, 50],
  )
  // An earlier date does not restore the three duels. The next day does, but it pays nothing,
  // because the best tier and bonus are kept for the whole cycle.
  setDay('20260303')
  assert.equal(onDraws([], () => beyond.duel(save)).msg, '今日三引已毕，请明日再来...')
  setDay('20260305')
  assert.equal(duel(save).gain, 0)
})

test('a row offers its next tier', () => {
  // The post holds 3 and 4, but `q.3` still stands at 0: rows count what was inherited. tianYuan3
  // alone fills its row without the two tiers below it. For `q.4` the next tier costs 300 against
  // 200 in hand, hence the reason `tp`.
  const save = ancestor({ tp: 200, fruits: ['tianYuan3', 'quan4'] }, { xianZhi: { lv: 13, quan: [3, 4] } })
  assert.deepEqual(
    beyond
      .rows(save)
      .map(({ id, tier, cap, mode, cost, reason }) => `${id} ${tier}/${cap} ${mode} ${cost} ${reason}`),
    [
      'g.youJiao 0/3 pick 0 ',
      'g.daoBody 0/3 pick 50 ',
      'g.lingTian 0/3 pick 50 ',
      'g.petBorn 0/3 pick 50 ',
      'g.xbBorn 0/3 pick 100 ',
      'g.tianYuan 3/3 full 0 max',
      'g.tianRen 0/3 pick 0 ',
      'q.1 0/2 pick 200 ',
      'q.2 0/2 pick 200 ',
      'q.3 0/3 pick 200 ',
      'q.4 1/3 up 300 tp',
    ],
  )
  assert.equal(beyond.rows(save)[10].note, '随机品质再高一档 50%（神品范围同前）')
})

test('karma buys tier after tier, at any realm', () => {
  const save = saveWith({ transcend: { tp: 950 } })
  assert.equal(beyond.buy(save, 'tianYuan3').msg, '须先得「天缘加身·中」方可续取')
  assert.equal(beyond.upTier(save, 3).msg, '尚未承继「九转」权柄，无从升档...')
  // A plain 3 and 'q.3' name the same row, and selecting an owned row raises it by one tier. The
  // calls run in order on one balance, which falls from 950 to 50.
  assert.deepEqual(
    ['g.x', 'g.youJiao', 'g.youJiao', 'g.youJiao2', 3, 'q.3', 3, 3, 'q.1'].map(
      id => beyond.select(save, id).msg,
    ),
    [
      '无此道果',
      '已得「有教无类」',
      '「有教无类」升至第 2 档',
      '无此道果',
      '已承继「九转」（第 1 档）',
      '「九转」升至第 2 档',
      '「九转」升至第 3 档',
      '「九转」已至第 3 档（已到上限）',
      '天地因果不足（需 200，现有 50）',
    ],
  )
  assert.equal(beyond.buy(save, 'youJiao').msg, '已得「有教无类·初」道果')
  assert.deepEqual([quanTier(save, 3), beyond.qingLaiExtra(save)], [3, 0])
  // The record returned is the live one, so this moves the save itself to cycle 2. The fruit
  // bought in cycle 1 gives its extra 5 from there on.
  beyond.state(save).cycle = 2
  assert.equal(beyond.qingLaiExtra(save), 5)
})

test('all fruits are refunded once in a cycle', () => {
  assert.equal(beyond.refundAll(saveWith()).msg, '需晋升道祖境，方可退换全部道果...')
  assert.equal(beyond.refundAll(ancestor()).msg, '尚未兑取任何道果，无需退换')
  const fruits = ['quan4', 'xbBorn1', 'xbBorn2', 'xbBorn3']
  // The refund of 1550 also covers the raised tiers of `quan4`, and is added to the 7 in hand.
  // Picks that rested on the fruits are cleared with them.
  const save = ancestor({ tp: 7, fruits, qTier: [0, 0, 0, 3], petId: 1, xbPick: [0] })
  assert.equal(beyond.refundAll(save).msg, '已退换全部道果，返还天地因果 1550')
  const { tp, petId, xbPick, quan, refundBack } = beyond.info(save)
  assert.deepEqual([tp, petId, xbPick, quan, refundBack], [1557, -1, [], [], 0])
  // Taken again, the power starts at tier 1, not at the 3 it had before. The new purchase does not
  // earn a second refund in this cycle.
  beyond.select(save, 4)
  assert.equal(quanTier(save, 4), 1)
  assert.equal(beyond.refundAll(save).msg, '本周目已退换过一次，晋至道祖境后方可再退换')
})

test('without fruits a new cycle keeps only the record and the notice', () => {
  assert.equal(beyond.reborn(saveWith()).msg, '需晋升道祖境，方可正式超脱...')
  const life = {
    userName: '太清',
    noticeVer: '9',
    noticeReward: '8',
    jiaoYiJin: 99,
    xianZhi: { lv: 10, quan: [2] },
  }
  const save = ancestor({ lingGenBoost: 3 }, { ...life, zhuTian: { meritBonus: 100 } })
  assert.deepEqual(beyond.entryOf(save), { first: true, xianOnly: true, open: true })
  // This duel earns 50 for the tier and 10 for a merit of 100, the 60 that both the card and the
  // new life show.
  duel(save)
  beyond.markTip(save)
  assert.equal(beyond.needTip(save), false)
  const { msg, card } = reborn(save)
  assert.equal(msg, '已做减求空，第 2 周目启程')
  assert.deepEqual(
    [card.no, card.name, card.realm, card.xianZhi, card.tp, card.tier],
    [1, '太清仙君', '道祖境', { lv: 10, quan: [2] }, 60, 10],
  )
  assert.deepEqual(
    [save.xiuWei, getJiYuan(save), save.noticeVer, save.noticeReward],
    [saveWith().xiuWei, 0, '9', '8'],
  )
  // Karma and the card are carried over, but the bests of the old cycle are not. All three duels
  // are open again on the same day, although one was fought before the rebirth.
  const { tp, bonus, bestTp, dayLeft, cards } = beyond.info(save)
  assert.deepEqual([tp, bonus, bestTp, dayLeft, cards], [60, 0, 0, 3, [card]])
  assert.deepEqual(
    [save.transcend?.lingGenBoost, beyond.needTip(save), transcendBad(save).bad],
    [undefined, true, false],
  )
  assert.deepEqual(beyond.entryOf(save), { first: false, xianOnly: false, open: true })
})

test('a life without a list of worn equipment is sealed with empty slots', () => {
  const save = Object.assign(ancestor(), { usingEquip: undefined })
  assert.deepEqual(reborn(save).card.equip, ['xxxx', 'xxxx', 'xxxx', 'xxxx'])
})

test('a physique picked in an earlier life comes along again', () => {
  const save = ancestor({ fruits: ['daoBody'], bodyId: 13 })
  // There is nothing to choose from in this life, and the rebirth still goes through because the
  // earlier pick of 13 stands.
  assert.deepEqual(beyond.bodyOptions(save), [])
  reborn(save)
  assert.deepEqual([save.xianTi.id, save.xianTi.lv], [13, 9])
})

test('a physique and a beast have to be picked before they come along', () => {
  const life = { xianTi: { id: 4, lv: 2, sac: [9, 13, 8] }, lingChong: { levels: [70, 35, 0, 0] } }
  assert.deepEqual(beyond.pickPet(ancestor(), 0), { ok: false, msg: '尚未取得「灵宠伴生」道果' })
  const save = ancestor({ fruits: ['daoBody', 'petBorn'] }, life)
  // The options are the sacrificed physiques and the present one, 4, in an order that follows
  // neither the ids nor the list of sacrifices.
  assert.deepEqual(
    beyond.bodyOptions(save).map(body => body.id),
    [13, 8, 9, 4],
  )
  assert.equal(beyond.reborn(save).msg, '请先选定要继承的天赋体质')
  assert.deepEqual(beyond.pickBody(save, 14), { ok: false, msg: '无此体质' })
  assert.deepEqual(beyond.pickBody(save, 13), { ok: true, bodyId: 13, name: '混沌体' })
  assert.equal(beyond.reborn(save).msg, '请先选定要继承的灵宠')
  assert.deepEqual(beyond.pickPet(save, 1), { ok: true, petId: 1, name: '白虎' })
  reborn(save)
  assert.deepEqual(save.xianTi, { ...saveWith().xianTi, id: 13, lv: 9 })
  // The beast returns at half its level, 35 / 2 rounded down to 17. The unpicked one at 70 is
  // lost.
  assert.deepEqual(save.lingChong.levels, [0, 17, 0, 0])
  assert.deepEqual(save.lingChong.skills, [0, 17, 0, 0])
  assert.equal(save.xiuWei.zhanLi, 7, 'the cached power counts the physique')
})

test('the highest tier of each fruit opens the new life', () => {
  const elements = { lingGen: { cur: [60, 60, 40, 0, 0] } }
  const body = { xianTi: { id: 5, sac: [9, 0], ult: true } }
  // Each case names its fruits, the life that ends, what to read from the new one, and the value
  // expected. With several tiers the highest acts alone. Among equal roots the first is carried
  // over: 60 returns as 30 under lingTian, while under lingTian3 the 9 returns whole.
  const cases: [fruits: string[], life: Part<Save>, read: (save: Save) => unknown, expected: unknown][] = [
    [['tianYuan1', 'tianYuan2', 'tianYuan3'], {}, getJiYuan, 200000],
    [['tianRen1', 'tianRen2'], {}, save => save.usedTime.daoLin, 200],
    [['lingTian'], elements, save => save.lingGen, { cur: [30, 0, 0, 0, 0], max: [30, 0, 0, 0, 0] }],
    [
      ['lingTian2'],
      { ...elements, xianLingGen: { vals: [80, 120] } },
      save => save.xianLingGen.vals,
      [0, 90],
    ],
    [['lingTian3'], { ...elements, yiLingGen: { vals: [0, 9, 9] } }, save => save.yiLingGen.vals, [0, 9, 0]],
    [['daoBody2'], body, ({ xianTi }) => [xianTi.id, xianTi.ult, xianTi.sac], [-1, true, [9]]],
    [['daoBody3'], body, ({ xianTi }) => [xianTi.id, xianTi.ult, xianTi.sac], [-1, true, [9, 0]]],
  ]
  for (const [fruits, life, read, expected] of cases) {
    const save = ancestor({ fruits }, life)
    reborn(save)
    assert.deepEqual(read(save), expected, fruits.join())
  }
})

test('picked treasures come along in the order of picking, and bring no fragments', () => {
  const slots = [9, 2, 3].map(lv => ({ lv, name: '', base: [], renameDay: '', refine: 8 }))
  const save = ancestor({ fruits: ['xbBorn2'] }, { xianZhi: { lv: 13 }, xianBao: { slots, rb: 0 } })
  // Picking 1 again cancels it and frees a place for 0, which had been refused as a third. The
  // order is then 2 before 0, so their levels 3 and 9 fill the first two slots of the new life.
  assert.deepEqual(
    [3, 1, 2, 0, 1, 0].map(i => beyond.pickXianBao(save, i).msg),
    [
      '该仙宝槽尚未开启，或尚无仙宝',
      '已选继承「紫微星璇」',
      '已选继承「混元天罡」',
      '最多继承 2 件（可先取消已选）',
      '已取消继承「紫微星璇」',
      '已选继承「无极仙印」',
    ],
  )
  reborn(save)
  const treasures = xianBao.info(save)
  assert.deepEqual(
    [treasures.slots.map(slot => slot.lv), treasures.frag, save.transcend?.xbPick],
    [[3, 9, 0], 0, []],
  )
})
