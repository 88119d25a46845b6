/*
 * Covers what a player spends on disciples: raises paid with fortune, prayers and awakenings paid
 * with daoYun, and tickets. Raises are tried one at a time, as a bundle for one disciple, and as a
 * batch over the roster. owning sets the exact fortune, often one unit short of a price, and aim
 * prepares a feature's own random stream to give a draw in a chosen range. Refusals are compared
 * by reason, with a check in several tests that nothing was spent.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { gainJiYuan, getJiYuan } from '../../game/core/economy'
import type { Disciple, RaiseAct, Save } from '../../game/core/save'
import * as zt from '../../game/core/zhutian'
import { setDay } from '../calendar'
import { aim, disciple, master } from '../disciples'
import { onDraws } from '../draws'
import { has } from '../fixtures'

beforeEach(() => setDay('20260301'))

/**
 * Adds the difference to what the save already holds, so the balance ends at exactly this figure.
 * It returns the same object, changed, which lets a test top up a save it used before.
 */
function owning(fortune: number, save: Save): Save {
  gainJiYuan(save, fortune - getJiYuan(save), '')
  return save
}

// The first draw of a 黄阶 disciple's raise counts once below 0.7, twice below 0.95, else three times.
// The master is an immortal, unless the last column names another realm.
// biome-ignore format: one raise a line
const RAISES: [RaiseAct, Partial<Disciple>, number[], string, Partial<Disciple>, number?][] = [
  ['灌输', {}, [0.8], '修为 +118，连破 2 层至炼气期三层（本境 0%）· 大成', { acLev: 12, xw: 0 }, 9],
  ['灌输', { acLev: 19 }, [0.99], '修为 +2.118（本境 100%）· 圆满', { acLev: 19, xw: 2118 }],
  ['宝物', { race: 9 }, [0.8, 0, 0.8, 0.1, 0.995], '宝物 +4 件（黄×2·玄×1·仙×1）· 大成', { trs: [2, 1, 0, 0, 1] }],
  ['宝物', { trs: [3, 0, 0, 0, 0] }, [0.99, 0.93], '宝物 +1 件（地×1）· 圆满', { trs: [3, 0, 1, 0, 0] }],
  ['宝物', { trs: [1, 0, 2, 1, 0] }, [], '宝物升品 黄 → 玄', { trs: [0, 1, 2, 1, 0] }],
  ['灵根', { race: 6, lg: 70 }, [0.99], '灵根 70% → 120% · 圆满', { lg: 120 }],
  ['灵根', { gen: 1 }, [0, 0.1], '灵根 50% → 55% · 属性未升 · 小成', { lgKind: 0 }],
  ['灵根', { gen: 1, lg: 140 }, [0.09, 0.7], '灵根已满 140% · 升为冰灵根', { lg: 140, lgKind: 1, lgIdx: 2 }],
  ['道体', { sp: 3 }, [0.8, 0.34], '道体 +4 重（共 4 重） · 品质 黄 → 玄 · 大成', { bt: 4, btQ: 1 }],
  ['道体', { bt: 8 }, [0.99, 0.5], '道体 +1 重（共 9 重） · 品质未升 · 圆满', { bt: 9, btQ: 0 }],
  ['道体', { bt: 9, btQ: 3 }, [0.69], '道体满 9 重 · 品质 天 → 仙', { btQ: 4 }],
  ['意境', { sp: 10, yjQ: 4 }, [0.8], '意境 +3 阶（共 3 阶） · 大成', { yj: 3 }],
  ['意境', { sp: 11, yj: 6 }, [0.84], '意境已满阶 · 品质 黄 → 玄', { yj: 6, yjQ: 1 }],
  ['护道符', {}, [], '护道符已加持（下次死劫门槛 −20%、日常夭折抵命）', { fu: 1 }],
]

// A roll of 0.8 counts twice, so 灌输 gives 2 × 59 = 118 and two layers. At 19 the gain stays in xw
// instead, because a raise does not enter the next realm. Three treasures leave room for one, so
// even a triple roll brings one. With all four places full, no draw is made and the lowest
// treasure rises a grade.
test('each raise draws, gives and tells what it should', () => {
  for (const [act, before, draws, text, after, djj = 10] of RAISES) {
    const d = disciple(before)
    // apply returns the text and changes the disciple itself, so both are checked after one call.
    assert.equal(onDraws(draws, () => zt.ACTS[act].apply(d, master(djj))).effect, text)
    has(d, after, text)
  }
})

test("prices follow the player's world and the disciple's realm", () => {
  // Once the master is at realm 10, amounts are shown in thousands, so 108000 is displayed as 108.
  // Below that both figures agree.
  const price = (djj: number, acLev: number, act: RaiseAct) =>
    [zt.payCost, zt.showCost].map(cost => cost(master(djj), disciple({ acLev }), act))
  assert.deepEqual(price(13, 120, '灵根'), [108000, 108])
  assert.deepEqual(price(10, 10, '灌输'), [12000, 12])
  assert.deepEqual(price(9, 90, '意境'), [5400, 5400])
  assert.deepEqual(price(3, 10, '护道符'), [375, 375])
})

test('a refused raise costs nothing and moves no salt', () => {
  // The record dated 20260302 lies a day ahead of the current date and still blocks the raise, so
  // turning the clock back does not free the daily limit. The last row has nothing wrong but the
  // fortune of 47999.
  const refusals: [Partial<Disciple>, RaiseAct, string][] = [
    [{ ti: 1 }, '灌输', 'disc'],
    [{ reg: 1 }, '灌输', 'reg'],
    [{ acLev: 100 }, '护道符', 'peak'],
    [{ raiseDay: { date: '20260302', acts: { 道体: 1 } } }, '道体', 'day'],
    [{ fu: 1 }, '护道符', 'cap'],
    [{ lg: 120 }, '灵根', 'cap'],
    [{ trs: [0, 0, 0, 0, 4] }, '宝物', 'cap'],
    [{ bt: 9, btQ: 4 }, '道体', 'cap'],
    [{ yj: 5, yjQ: 4 }, '意境', 'cap'],
    [{}, '意境', 'jiyuan'],
  ]
  for (const [own, act, reason] of refusals) {
    const save = owning(47999, master(11, [own]))
    assert.deepEqual(zt.raise(save, 'd0', act), { ok: false, reason })
    // The counter ztRaise feeds the random stream. Were it to move on a refusal, a player could
    // skip bad rolls at no cost.
    assert.deepEqual([getJiYuan(save), save.stats.ztRaise], [47999, undefined])
  }
})

test('a raise is paid, comes from its own stream, and can be had again the next day', () => {
  const save = owning(100000, master(10, [{ reg: 1 }], ['youJiao3']))
  // A draw of 0.95 or more counts three times, so 50 % rises by 3 × 5 to 65 %. The disciple is
  // registered and can be raised because of the fruit.
  aim(save, 'ztRaise', [0.95, 1])
  // Read before the raise, since a successful raise moves it on by one.
  const salt = Number(save.stats.ztRaise)
  // The empty list shows that the result does not come from the general source of chance.
  const raised = onDraws([], () => zt.raise(save, 'd0', '灵根'))
  assert.deepEqual(raised, { ok: true, cost: 36, costPer: 1000, roll: 3, effect: '灵根 50% → 65% · 圆满' })
  assert.deepEqual([getJiYuan(save), save.stats.ztRaise], [64000, salt + 1])
  assert.match(save.jiYuanLiuShui, /传道·提升灵根/)
  has(zt.raise(save, 'd0', '灵根'), { reason: 'day' })
  setDay('20260302')
  assert.ok(zt.raise(save, 'd0', '灵根').ok)
})

test('one click raises everything or nothing', () => {
  const save = owning(161999, master(10, [{}]))
  const short = { ok: false, reason: 'jiyuan', need: 162, done: 0, list: [], spent: 0 }
  assert.deepEqual(zt.autoRaise(save, 'd0'), short)
  // The refused attempt took nothing, so one more unit on the same save is enough for all six
  // acts.
  const raised = zt.autoRaise(owning(162000, save), 'd0')
  has(raised, { ok: true, done: 6, spent: 162 })
  assert.deepEqual(
    raised.list.map(line => line.name),
    ['灌输修为', '赠送宝物', '提升灵根', '提升道体', '提升意境', '护道符'],
  )
  assert.equal(getJiYuan(save), 0)
  has(zt.autoRaise(save, 'd0'), { reason: 'none' })
})

test('no cultivation is sold to whom it can never serve', () => {
  // The levels sit on either side of the limits. At 129 there is neither a layer left to climb
  // within the realm nor a stable zone ahead to carry the surplus into.
  const cases: [Partial<Disciple>, sold: boolean][] = [
    [{ gen: 4, acLev: 129 }, false],
    [{ gen: 3, acLev: 129 }, false], // the stable zone ends below for every aptitude
    [{ gen: 4, acLev: 128 }, true], // a layer to climb
    [{ gen: 4, acLev: 119 }, true], // the stable zone, where the day goes on from it
    [{ gen: 3, acLev: 119 }, true], // a rise in aptitude would widen the stable zone
  ]
  for (const [own, sold] of cases) {
    const save = owning(
      1e7,
      master(14, [
        { ti: 2, ...own },
        { ti: 2, ceilUp: 1, ...own },
      ]),
    )
    // The plan has to be read before the raise, which uses up the day's 灌输.
    assert.equal(zt.autoRaisePlan(save, zt.list(save)[0]).acts.includes('灌输'), sold)
    assert.equal(zt.raise(save, 'd0', '灌输').ok, sold)
    zt.state(save).tkt.guan = 2
    // 悟道茶 also raises the ceiling, once.
    const drunk = ['d0', 'd1'].map(id => zt.useTkt(save, id, 'guan'))
    assert.deepEqual([drunk.map(({ ok }) => ok), zt.tktBal(save).guan], [[true, sold], sold ? 0 : 1])
  }
  const above = master(14, [{ ti: 2, gen: 4, acLev: 140, ceilUp: 1 }])
  zt.state(above).tkt.guan = 1
  has(zt.useTkt(above, 'd0', 'guan'), { reason: 'max' })
})

test('a batch stops at the first disciple it cannot pay for, even before a cheaper one', () => {
  // The prices are 162, 324 and 162, and the registered disciple is passed over. After the first,
  // 238 are left: too little for d2, yet enough for d3, who goes without because the order is
  // kept.
  const save = owning(400000, master(13, [{}, { reg: 1 }, { acLev: 110, gen: 4, ti: 2 }, {}]))
  has(zt.autoRaiseAllPlan(save), { ids: ['d0', 'd2', 'd3'], n: 3, total: 648, totalJy: 648000 })
  assert.deepEqual(zt.autoRaiseAll(save), {
    ok: true,
    count: 1,
    acts: 6,
    spent: 162,
    total: 3,
    stopped: '弟子2',
  })
  assert.equal(getJiYuan(save), 238000)
})

test('a prayer costs the same whether it is heard or not', () => {
  const save = master(10, [{ gen: 1 }, { gen: 1 }, { reg: 1 }, { gen: 4 }, {}], ['youJiao3'])
  save.daoYun = 249
  // For this aptitude a prayer is heard below 0.25, so the two ranges lie directly on either side
  // of the limit.
  aim(save, 'ztPray', [0.24, 0.25])
  assert.deepEqual(zt.pray(save, 'd0'), { ok: true, up: true, cost: 100 })
  aim(save, 'ztPray', [0.25, 0.26])
  assert.deepEqual(zt.pray(save, 'd1'), { ok: true, up: false, cost: 100 })
  // After two prayers 49 are left, one less than the 50 asked of d4. The fruit that lets a
  // registered disciple be raised does not let it be prayed for.
  for (const [id, reason] of Object.entries({ d1: 'day', d2: 'reg', d3: 'gen', d4: 'daoyun' })) {
    assert.deepEqual(zt.pray(save, id), { ok: false, reason })
  }
  assert.deepEqual([save.daoYun, save.zhuTian.mingN, zt.list(save)[0].gen], [49, 1, 2])
})

test('an immortal awakens a physique once, with the tortoise at least one of 天', () => {
  const save = master(12, [{ ti: 2 }, { ti: 2 }, { ti: 2 }, {}])
  // Enough for two awakenings at 300 and one unit short of a third.
  save.daoYun = 899
  aim(save, 'ztAwake', [0, 0.07])
  assert.deepEqual(zt.awakeSp(save, 'd0'), {
    ok: true,
    msg: '觉醒【梵天战体】',
    id: 0,
    name: '梵天战体',
    cost: 300,
  })
  save.lingChong.st = [0, 0, 0, 8]
  // The same range of draws as before gave a physique below 天, so the difference comes from the
  // tortoise.
  aim(save, 'ztAwake', [0, 0.07])
  zt.awakeSp(save, 'd1')
  assert.equal(zt.spTierOf(zt.list(save)[1].sp), 2)
  // A physique already held is reported before the balance of 299 is looked at.
  has(zt.awakeSp(save, 'd0'), { reason: 'sp' })
  has(zt.awakeSp(save, 'd2'), { reason: 'daoyun', msg: '道韵不足（需 300）' })
  has(zt.awakeSp(save, 'd3'), { reason: 'ti' })
})
