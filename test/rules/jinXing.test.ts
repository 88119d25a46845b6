/*
 * Covers dao-yun, the currency with its own ledger, and the 28 natures that are found by daily
 * actions or bought with it. Natures form seven groups of four, bought in order within a group; a
 * full group strengthens the save at once. The later tests follow these bonuses into a fighter,
 * where they meet physique, patterns, treasures, gems and true intent. Scripted draws show exactly
 * when chance is consulted, and the date decides how many finds a day still allows.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import type { Fighter } from '../../game/core/battle'
import { fighterOf, readyFighter } from '../../game/core/fighter'
import * as jinXing from '../../game/core/jinXing'
import { range, roundTo, sum } from '../../game/core/numbers'
import type { Save } from '../../game/core/save'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveOf } from '../fixtures'
import { type Part, saveWith } from '../host'

// The daily limit and the timing depend on the date, and one test moves the calendar, so each test
// starts from the same day.
beforeEach(() => setDay('20260304'))

/**
 * The part is spread last, so a given xiuWei replaces the level 100 as a whole.
 */
const immortal = (part: Part<Save> = {}) => saveWith({ xiuWei: { acLev: 100 }, ...part })
const booked = (save: Save) => jinXing.getDyLedger(save).list.map(({ n, note }) => [n, note])

test('dao-yun moves in whole amounts, each with a line in its ledger', () => {
  // Both fields are stored damaged: the text 12.7 counts as 12 and the broken ledger as empty.
  // Adding 3 and then 7.9, cut to 7, gives 15 and 22.
  const save = Object.assign(immortal(), { daoYun: '12.7', daoYunLiu: '{broken' })
  assert.equal(jinXing.addDaoYunRaw(save, 3), 15)
  assert.equal(jinXing.addDaoYun(save, 7.9, '丹药'), 22)
  // None of these amounts contains a whole positive number, so the balance stays and, as the
  // ledger below shows, no line is written.
  for (const amount of [0, 0.5, -3, Number.NaN, Infinity, undefined] as number[]) {
    assert.equal(jinXing.addDaoYun(save, amount), 22)
    assert.equal(jinXing.addDaoYunRaw(save, amount), 22)
    assert.equal(jinXing.spendDaoYun(save, amount), false)
  }
  assert.equal(jinXing.spendDaoYun(save, 23, '宝匣'), false)
  // Spending the exact balance is allowed and leaves 0.
  assert.equal(jinXing.spendDaoYun(save, 22, '宝匣'), true)
  assert.equal(save.daoYun, 0)
  assert.deepEqual(booked(save), [
    [-22, '宝匣'],
    [7, '丹药'],
    [3, '道韵'],
  ])
})

test('the bonuses on dao-yun multiply first and round up once', () => {
  const save = immortal({ zhouTian: { owned: range(108) } })
  // In floating point 100 × 1.1 is slightly above 110, and rounding that up directly would give
  // 111.
  assert.equal(jinXing.daoYunGain(save, 100), 110, 'not 111')
  save.lingGen.cur[0] = 350
  save.zhuTian.meritBonus = 1600
  // The product is 206.25, rounded up to 207.
  assert.equal(jinXing.daoYunGain(save, 100), 207, '1.1 × 1.5 × 1.25')
  // 2.0625 becomes 3; rounding up after each factor would have led from 1 to 2, 3 and 4.
  assert.equal(jinXing.daoYunGain(save, 1), 3)
  // The raw variant adds the amount without the bonuses.
  assert.equal(jinXing.addDaoYunRaw(save, 100), 100)
})

test('overflowing cultivation feels steles and the timing', () => {
  // The timing is dated to the day set for the tests. The results fit a factor of 1.5 rounded up:
  // 4.5 to 5 and 1.5 to 2.
  const save = immortal({ tianShi: { date: '20260304', key: 'lingchao' } })
  assert.deepEqual(
    [3, 1, 0, -4].map(n => jinXing.overflowDaoYun(save, n)),
    [5, 2, 0, 0],
  )
})

test('a damaged record of natures is mended', () => {
  // Owned natures are indexes from 0 to 27, so 28 is dropped, 2.5 is cut to 2 and the repeated 7
  // goes. Lit cells run from 1 to 28, so there 28 is valid and 0 is not; they come back sorted.
  // The count is limited to 5.
  const stored = { day: { date: 5, count: 9 }, owned: [7, 2.5, 7, 28, 'x'], lit: [28, 0, 3, 29, 3] }
  assert.deepEqual(jinXing.state(saveOf({ jinXing: stored })), {
    day: { date: '', count: 5 },
    owned: [7, 2],
    lit: [3, 28],
  })
  assert.deepEqual(jinXing.state({} as Save), saveWith().jinXing)
})

test('a daily action pays from 真仙境 on, and draws only while a nature can come', () => {
  const mortal = saveWith({ xiuWei: { acLev: 99 } })
  onDraws([], () => jinXing.roll(mortal, 'cult'))
  assert.equal(mortal.daoYun, 0)

  const save = immortal()
  assert.equal(onDraws([0.02], () => jinXing.roll(save, 'duel')).ok, false)
  assert.deepEqual(booked(save), [], 'a duel pays nothing')
  // The second draw picks among the natures still lacking; 0 takes the first, so the indexes rise
  // from 0 to 4 and use up the day's five finds.
  for (const idx of range(5)) {
    const found = onDraws([0.029, 0], () => jinXing.roll(save, 'nvdi'))
    assert.deepEqual(found, { ok: true, idx, name: jinXing.nameOf(idx) })
  }
  // Setting the clock back must not reopen the limit: no draw is supplied, yet the action still
  // pays. The 11 are five times 2 plus 1.
  setDay('20260303')
  onDraws([], () => jinXing.roll(save, 'boss'))
  assert.deepEqual([save.daoYun, booked(save)[0]], [11, [1, '讨伐妖魔']])
  // A later day starts the count anew.
  setDay('20260305')
  assert.equal(onDraws([0, 0], () => jinXing.roll(save, 'cult')).ok, true)
  assert.deepEqual(save.jinXing.day, { date: '20260305', count: 1 })

  // With all 28 owned neither call may draw, but the action keeps its pay of 1.
  const complete = immortal({ jinXing: { owned: range(28) } })
  onDraws([], () => [jinXing.roll(complete, 'cult'), jinXing.grant(complete)])
  assert.equal(complete.daoYun, 1)
})

test('a nature costs by its quadrant and that shrine', () => {
  // The position within a group of four selects the shrine that lowers the price. Without any
  // shrine a group costs 10 + 16 + 22 + 28 = 76, and seven groups 532.
  const prices = (palace: number[], natures: number[]) =>
    natures.map(i => jinXing.inscribeCost(immortal({ xingKong: { palace } }), i))
  assert.deepEqual(prices([2, 1, 3, 0], [0, 1, 2, 3, 28]), [8, 15, 16, 28, 0])
  assert.equal(sum(prices([0, 0, 0, 0], range(28))), 532)
  assert.equal(sum(prices([3, 3, 3, 3], range(28))), 385)
})

test('a group is bought in its order, and acts at once', () => {
  // Nature 20 opens the group 20 to 23. The other three cost 16, 22 and 28, so 75 shrinks to 9,
  // one short of the 10 needed at the end.
  const save = immortal({ daoYun: 75, jinXing: { owned: [20] } })
  const refusals = [28, 20, 22].map(i => jinXing.inscribe(save, i))
  assert.deepEqual(
    refusals.map(refusal => !refusal.ok && refusal.reason),
    ['invalid', 'owned', 'order'],
  )
  assert.equal(jinXing.inscribe(save, 21).msg, '参悟【虚日】，消耗 16 道韵')
  jinXing.inscribe(save, 22)
  // Read just before the last piece, so the ratio shows what completing the group alone adds: 10%.
  const before = save.xiuWei.zhanLi
  jinXing.inscribe(save, 23)
  assert.deepEqual([jinXing.groupCount(save), jinXing.zlMul(save), jinXing.nextNeed(save)], [1, 0.1, 10])
  assert.equal(roundTo(save.xiuWei.zhanLi / before, 6), 1.1)
  assert.deepEqual(booked(save)[0], [-28, '金性 · 定向参悟'])
  assert.equal(jinXing.inscribe(save, 0).msg, '道韵不足（需 10），先积攒道韵再来参悟...')
})

test('the screen is led to the first nature that can be bought, else to the first that is lacking', () => {
  // The result is a screen cell counted from 1, in another order than the nature indexes: nature 4
  // lies at cell 1, so owning it leads on to cell 2.
  const cell = (part: Part<Save>) => jinXing.nextInscribable(immortal(part))
  assert.equal(cell({}), 1)
  assert.equal(cell({ daoYun: 9, jinXing: { owned: [4] } }), 2)
  const firstQuadrant = range(7).map(group => 4 * group)
  const owned = [...firstQuadrant, ...firstQuadrant.map(i => i + 1)].slice(0, -1) // all of two, but 危月
  // 15 is one short of the price of 16, so the screen falls back to the first lacking nature.
  assert.equal(cell({ daoYun: 15, jinXing: { owned } }), 12)
  // 0 means that nothing is left to buy.
  assert.equal(cell({ jinXing: { owned: range(28) } }), 0)
})

test('mansions are lit once, the start cell never', () => {
  const save = saveWith()
  // Cell 0 is the start cell, the second 27 is a repeat and 29 lies outside the map; each gives
  // false and stores nothing.
  assert.deepEqual(
    [27, 28, 0, 1, 27, 29].map(cell => jinXing.light(save, cell)),
    [true, true, false, true, false, false],
  )
  assert.deepEqual(save.jinXing.lit, [1, 27, 28])
})

test('without any bonus a fighter only gets the caps of its cycle', () => {
  // The third cycle shows in capMul 2, while the shares stay 0 and nothing is drawn.
  const save = immortal({ transcend: { cycle: 3 } })
  const none = { atkMul: 0, hpMul: 0, dr: 0, eqAtk: 0, eqHp: 0, eqDr: 0, ke: null, eqFx: null }
  assert.deepEqual(
    onDraws([], () => readyFighter(save)),
    { ...fighterOf(save), ...none, yjAdd: 0, capMul: 2 },
  )
})

test('groups and physique add up in a fighter, and the roots of the save stay as they are', () => {
  const save = immortal({
    jinXing: { owned: range(28) },
    lingGen: { cur: [40, 55, 55, 10, 0] },
    xianTi: { id: 10, lv: 9 }, // 太阳体: 27% attack
  })
  assert.equal(jinXing.decorate(save, null), null)
  // Attack adds up to 0.15 + 0.27 from the physique + 0.15 from the groups = 0.57. The negative
  // health share counts as none, otherwise 0.2 could not come out.
  const me = jinXing.decorate(save, { ...fighterOf(save), atkMul: 0.15, hpMul: -1 })
  assert.deepEqual([roundTo(me.atkMul, 6), me.hpMul, me.dr], [0.57, 0.2, 0.15])
  assert.deepEqual(me.ke, { gain: 0.1, half: true })
  // The bonus of 20 goes to a single root, the first of the two that tie at 55. The save's own
  // array must stay untouched, or each battle would raise it again.
  assert.deepEqual(me.lingGen, [40, 75, 55, 10, 0])
  assert.deepEqual(save.lingGen.cur, [40, 55, 55, 10, 0])
  assert.deepEqual([jinXing.yjDuelBonus(save, 3), jinXing.yjDuelBonus(immortal(), 3)], [15, 0])

  const roots = ({ yiLingGen, xianLingGen, lingGen }: Fighter) => [
    lingGen[1],
    yiLingGen?.val,
    xianLingGen?.val,
  ]
  // With a root of 120 here the 20 goes there instead and the ordinary root returns to 55; the 150
  // set below then draws it away in turn.
  save.yiLingGen.vals[0] = 120
  assert.deepEqual(roots(jinXing.decorate(save, fighterOf(save))), [55, 140, 0])
  save.xianLingGen.vals[1] = 150
  assert.deepEqual(roots(jinXing.decorate(save, fighterOf(save))), [55, 120, 170])
})

test('patterns and treasures join the capped pools, gems and true intent stand outside them', () => {
  // The values are chosen so that every source leaves a different trace in the sums, which lets a
  // wrong total point to the source that was dropped or counted twice.
  const save = immortal({
    lingGen: { cur: [180, 180, 180, 180, 180] },
    daoWen: {
      benming: [
        { t: 4, v: 30, q: 5 },
        { t: 3, v: 16, q: 3 },
        { t: 2, v: 8, q: 1 },
      ],
    },
    xianZhi: { lv: 1 },
    xianBao: { slots: [{ lv: 3, name: '', base: ['atk', 'hp'], renameDay: '' }] },
    usingEquip: ['A10A4', 'xxxx', 'xxxx', 'xxxx'],
    xianZhen: { gem: { A10A4: ['Y0B0', 'Y0C1', 'Y0D2', 'Y0E0'] } },
    zhenYi: { wu: [1, 1, 2, 0, 3], acts: 7 },
  })
  const me = readyFighter(save)
  // In hundredths, 30 + 2 and 16 + 2 go into atkMul and hpMul, while 2 + 5, 4 + 10 and 1 + 15 land
  // in the separate eq fields.
  const shares = [me.atkMul, me.hpMul, me.eqAtk, me.eqHp, me.eqDr].map(share => roundTo(share!, 6))
  // Patterns 30 and 16 with 2 of the treasure each; gems 2, 4 and 1 with true intent 5, 10 and 15
  assert.deepEqual(shares, [0.32, 0.18, 0.07, 0.14, 0.16])
  // All five roots are equal, and the first alone receives the additions: 180 becomes 199.
  assert.deepEqual(me.lingGen, [180 + 8 + 6 + 5, 180, 180, 180, 180])
})
