/*
 * Pins down how goals are measured, reached and paid. `stat` turns a save into plain numbers,
 * `check` records the goals whose number is high enough in `save.achieves` and returns the new
 * ids, and `claim` and `claimAll` pay what is recorded. Reaching and paying are separate steps: a
 * save that merely meets a goal can claim nothing until `check`, or a call such as `bump` that
 * records too, has run.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import {
  bump,
  CATS,
  check,
  claim,
  claimAll,
  claimable,
  DEFS,
  markQd,
  markYjPz,
  rows,
  stat,
} from '../../game/core/achieve'
import { defaultSave } from '../../game/core/data'
import { getJiYuan, getLedger } from '../../game/core/economy'
import type { Save } from '../../game/core/save'
import { onDraws } from '../draws'
import { saveOf } from '../fixtures'

/**
 * `assert.fail` never returns, so the result is a row without undefined, and a mistyped id ends
 * the test under its own name.
 */
const rowOf = (save: Save, id: string) => rows(save).find(row => row.id === id) ?? assert.fail(id)

test('every goal has an id and a name of its own, and watches a number that exists', () => {
  const sizes = CATS.map(cat => DEFS.filter(goal => goal.cat === cat).length)
  // One count for each category, in the order of `CATS`. They add up to 217, so a repeated id or
  // name would show below as a set smaller than that.
  assert.deepEqual(sizes, [16, 25, 14, 11, 14, 57, 39, 16, 19, 6])
  assert.deepEqual(
    [new Set(DEFS.map(goal => goal.id)).size, new Set(DEFS.map(goal => goal.name)).size],
    [217, 217],
  )
  // The bare `{}` has none of the fields, yet each watched metric must still come out finite.
  for (const save of [defaultSave(), {} as Save]) {
    const metrics = onDraws([], () => stat(save))
    for (const { m } of DEFS) assert.ok(Number.isFinite(metrics[m]), m)
    assert.deepEqual(check(save), [], 'a new player has reached nothing')
    // Reading the numbers must not create the record of later lives as a side effect.
    assert.equal(save.transcend, undefined)
  }
})

test('the numbers come from the features’ own records', () => {
  const immortal = { acLev: 100 }
  // Each case gives a few raw fields and the metrics they must yield, damaged entries included.
  // Kills of [2, null, 5] make 7, and the 'x' among the roots is passed over. Some values are
  // capped or gated: a palace at 9 counts as 3, and a small world at level 6 counts as 0 while it
  // is off. Cycle 3 means 2 transcensions done.
  const cases: [fields: object, metrics: object][] = [
    [
      { pvp: '{"w":30}', yiJingPaiWei: '{"w":12,"star":40}' },
      { pvpWin: 30, yjStar: 40, xjDuan: 0 },
    ],
    [{ xiuWei: immortal, yiJingPaiWei: '{"star":40}' }, { xjDuan: 4 }],
    [{ boss: '{"kills":[2,null,5]}' }, { bossKill: 7 }],
    [
      { lingGen: { cur: [60, 'x'] }, yiLingGen: { vals: [0, 130] } },
      { lgMax: 130, hasYlg: 1, hasXlg: 0 },
    ],
    [{ lianTi: { tiZhi: [3, 3, 2, 1, 0] } }, { lt5: 0, ltDao: 2 }],
    [{ lianTi: { tiZhi: [1, 1, 1, 1, 1] } }, { lt5: 5 }],
    [{ benMing: '1000,59,59,49,59,59' }, { bm1: 9, bm2: 4, bm3: 0 }],
    [
      { yiJing: 'A4B992,1;junk,1', stats: { yjPz: [1] } },
      { yj1: 1, yj2: 0, yj5: 1, yjLv: 5, yjShenN: 0 },
    ],
    [
      { yiJingEquip: '{"baoDi":[0,0,0],"slots":["A5A0","B5B1984","C5C0","xxxx","A1A0"]}' },
      { yj2: 1, yj6: 1, yjShenN: 3, yjShenLv: 5, yjShenMaxN: 1, yjSancai: 1, yjShikong: 0 },
    ],
    [{ dongTian: { lv: [12, 5, 6, 7] } }, { dtMax: 10, dt4Min: 5, dtMin: 0 }],
    [{ xingKong: { palace: [1, 9, 2, 2] } }, { palaceMax: 3, palaceMin: 1 }],
    [{ shengMing: { buSiYao: [1, 0, 1], yinJi: true } }, { yaoCount: 2, hasYinJi: 1 }],
    [
      {
        zhuTian: {
          meritBonus: 1500,
          mingN: 2,
          list: [
            { id: 'd1', ti: 2 },
            { id: 'd2', ti: 4 },
          ],
        },
      },
      { ztAscend: 1, ztCount: 2, meritCap: 1, ztMing: 2 },
    ],
    [
      { xiuWei: immortal, xianBao: { rb: 1, slots: [{ lv: 5 }, { lv: 2 }, { lv: 1 }] } },
      { xbMax: 5, xbMin: 1, xbCap: 1 },
    ],
    [
      { xianTi: { id: 0, lv: 4, sac: [13] } },
      { xianTiWake: 1, xianTiOwn: 2, xianTiSac: 1, xianTiTier: 3, xianTiLv: 9 },
    ],
    [{ xianTi: { id: 0, lv: 4 } }, { xianTiOwn: 1, xianTiSac: 0, xianTiLv: 4 }],
    [{ xiaoShiJie: { on: false, lv: 6 } }, { xsjOn: 0, xsjLv: 0 }],
    [
      { transcend: { cycle: 3, fruits: ['quan1', 'tianRen1', 'tianRen2'] } },
      { ctCount: 2, ctCycle: 3, ctFruits: 2 },
    ],
  ]
  for (const [fields, expected] of cases) {
    const metrics = stat(saveOf(fields))
    // Laying the expected values over the actual ones leaves the other metrics equal to
    // themselves, so just the named ones are tested while a failure still shows them all.
    assert.deepEqual(metrics, { ...metrics, ...expected }, JSON.stringify(fields))
  }
})

test('a goal is reached once it is recorded, and stays so', () => {
  const save = saveOf({ xiuWei: { acLev: 25 } })
  // Progress stops at the goal's 20 although the level is 25, and `done` stays false because
  // nothing has been recorded yet.
  assert.deepEqual(
    [rowOf(save, 'realm2').progress, rowOf(save, 'realm2').done, claimable(save)],
    [20, false, 0],
  )
  // `bump` looks at all goals, not just those of the number it raises, so the two realm goals come
  // along with the purchase.
  assert.deepEqual(bump(save, 'buy', 1000), ['realm1', 'realm2', 'buy1000'])
  assert.deepEqual(check(save), [])
  // Progress follows the present level and falls to 0, while `done` and the three open rewards
  // rest on the record.
  save.xiuWei.acLev = 0
  assert.deepEqual(
    [rowOf(save, 'realm2').progress, rowOf(save, 'realm2').done, claimable(save)],
    [0, true, 3],
  )
})

test('the stars of a mortal earn the mortal ranks at the ascension, and only the first immortal one', () => {
  // The filter lets both `duan` and `xduan` ids through.
  const ranks = (save: Save) => check(save).filter(id => id.includes('duan'))
  // The level is already immortal, but the ranking record still carries realm 9, so its 150 stars
  // count for the mortal ranks. Once it says 10, 19 stars reach the third immortal rank, and ranks
  // recorded before are not returned again.
  const ascended = saveOf({ xiuWei: { acLev: 100 }, yiJingPaiWei: '{"star":150,"djj":9}' })
  assert.deepEqual(ranks(ascended), ['duan1', 'duan2', 'duan3', 'duan4', 'duan5', 'duan6', 'xduan1'])
  ascended.yiJingPaiWei = '{"star":19,"djj":10}'
  assert.deepEqual(ranks(ascended), ['xduan2', 'xduan3'])
})

test('the goals of the market tell an immortal that they count in mortal units', () => {
  const marked = (acLev: number) =>
    rows(saveOf({ xiuWei: { acLev } })).filter(({ desc }) => desc.endsWith('机缘（按凡界单位计）'))
  // Level 99 is the last mortal one and 100 the first immortal one, so the pair tests both sides
  // of the border.
  assert.deepEqual([marked(99).length, marked(100).length], [0, 6])
})

test('every quality up to the best one counts as made', () => {
  const save = defaultSave()
  markQd(save, 2)
  assert.deepEqual(Object.keys(save.achieves), ['qd0', 'qd1', 'qd2'])
  markQd(save, 5)
  // String keys keep their order of insertion, so `slice(3)` leaves what the second call added.
  // Quality 4 counts although it was never marked itself.
  assert.deepEqual(Object.keys(save.achieves).slice(3), ['bestqd', 'qd4'])
})

test('the grade of an intent counts although the intent is gone', () => {
  const save = defaultSave()
  // 7 and -1 lie outside the grades and leave no trace. Grade 5 sets index 5 and reaches `yj6`, as
  // the ids count from 1.
  for (const pz of [7, -1, 5]) markYjPz(save, pz)
  assert.deepEqual([save.stats.yjPz, Object.keys(save.achieves)], [[0, 0, 0, 0, 0, 1], ['yj6']])
})

test('a reward is paid once, singly or with all others', () => {
  // Neither id belongs to a defined goal. `gone` is unpaid, yet it adds nothing to `claimAll`.
  const save = saveOf({ achieves: { gone: { at: 1, got: false }, paid: { at: 1, got: true } } })
  assert.equal(claimAll(save).msg, '暂无可领取的成就奖励...')
  save.xiuWei.acLev = 30
  // Level 30 is enough for `realm1`, but no `check` has run since it was set, so the claim is
  // refused. `paid` shows that the record of payment is looked at before the definition.
  const refusals = ['realm1', 'paid', 'gone'].map(id => claim(save, id).msg)
  assert.deepEqual(refusals, ['该成就尚未达成...', '该成就奖励已领取...', '成就不存在...'])
  check(save)
  assert.deepEqual(claim(save, 'realm2'), { ok: true, gain: 100, msg: '领取「筑基有道」，获得100机缘' })
  assert.equal(claim(save, 'realm2').ok, false)
  save.xiuWei.acLev = 100
  // The two goals are left over from the check at level 30; the jump to 100 adds none. It does
  // change the message, which tells 250 as 0.25 in immortal units, while `gain` stays in mortal
  // ones.
  assert.deepEqual(claimAll(save), { ok: true, gain: 250, count: 2, msg: '领取 2 项成就，共获得0.25机缘' })
  // The newest booking comes first, and `claimAll` makes a single entry for both goals.
  assert.deepEqual(
    getLedger(save).list.map(entry => entry.note),
    ['成就奖励×2', '成就·筑基有道'],
  )
  // 100 and 250 make 350: the refused second claim has paid nothing.
  assert.deepEqual([getJiYuan(save), claimable(save)], [350, 0])
})
