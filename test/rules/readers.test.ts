// What the first screens read of features that have no test file of their own.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { bump, markQd, markYjPz } from '../../game/core/achieve'
import { defaultSave } from '../../game/core/data'
import { daoYunOf, getDyLedger } from '../../game/core/jinXing'
import { state as petXing } from '../../game/core/petXing'
import type { Save } from '../../game/core/save'
import { consume, cur, hasKind, upQuality } from '../../game/core/tianShenQi'
import { takeDailyBonus, state as xingKong } from '../../game/core/xingKong'
import { isDaoZu, needOf } from '../../game/core/xiuwei'
import { strongest } from '../../game/pkgPlay/core/spirit'
import { saveOf } from '../fixtures'

test('an authority and a breakthrough pact lower what the next level needs', () => {
  const none = {}
  const tianXing = { xianZhi: { quan: [1] } }
  const twice = { ...tianXing, transcend: { quan: [1] } } // inherited as well: tier 2
  const pact = { xianZhen: { breakCut: 1 } }
  // The cuts multiply: 3600 × 0.8 × 0.8 = 2304 with authority and pact together, while tier 2
  // alone gives 3600 × 0.72 = 2592. A `breakCut` that is not a number is ignored. At level 0 the
  // need is still 1, and at 140 it is 0 because no level follows.
  const cases: [acLev: number, held: object, need: number][] = [
    [29, none, 3600],
    [29, tianXing, 2880],
    [29, twice, 2592],
    [29, pact, 2880],
    [29, { ...tianXing, ...pact }, 2304],
    [29, { xianZhen: { breakCut: true } }, 3600],
    [0, { ...tianXing, ...pact }, 1],
    [140, { ...tianXing, ...pact }, 0],
  ]
  for (const [acLev, held, need] of cases) {
    const save = saveOf(held)
    save.xiuWei.acLev = acLev
    assert.equal(needOf(save), need)
    assert.equal(isDaoZu(save), acLev === 140)
  }
})

test('a starry-sky bonus serves one login and stays for the meditation', () => {
  const save = saveOf({ xingKong: { pos: 12.7, pending: 62.5, palace: [5, -1, 'x'] } })
  assert.deepEqual(takeDailyBonus(save), { on: true, rate: 62.5 })
  // The first call sets `usedDaily` but leaves `pending` in place, so the meditation can still
  // read the rate.
  assert.deepEqual(takeDailyBonus(save), { on: false, rate: 0 })
  // Reading also mends the record: the position loses its fraction, palace levels are held between
  // 0 and 3, and short or missing lists are filled up to four.
  assert.deepEqual(save.xingKong, {
    pos: 12,
    date: '',
    rolls: 0,
    pending: 62.5,
    usedDaily: true,
    palace: [3, 0, 0, 0],
    built: [false, false, false, false],
  })
  // A position outside the round goes back to 0 and not to the nearest end.
  for (const pos of [29, -3, '7', null]) assert.equal(xingKong(saveOf({ xingKong: { pos } })).pos, 0)
  assert.deepEqual(takeDailyBonus(saveOf({ xingKong: { pending: Infinity } })), { on: false, rate: 0 })
})

test('an artifact raises one quality of its kind and is gone', () => {
  const holding = (code: string) => saveOf({ tianShenQi: { date: '', code, slot: 40 } })
  const save = holding('E009')
  // The kind does not match, so both the item and the artifact stay as they are. The next call
  // matches and empties `code`, while `slot` keeps its 40.
  assert.equal(upQuality(save, 'A3A1', 'dan'), 'A3A1')
  assert.equal(upQuality(save, 'A3A1', 'xunbao'), 'A3A2')
  assert.deepEqual(save.tianShenQi, { date: '', code: '', slot: 40 })
  assert.equal(upQuality(save, 'A3A1', 'xunbao'), 'A3A1')

  const full = holding('E009')
  assert.equal(upQuality(full, 'A3A4', 'xunbao'), 'A3A4')
  assert.equal(cur(full), null, 'used up although the item could not rise')
  // The fourth argument replaces the usual way of raising a code.
  assert.equal(
    upQuality(holding('E006'), 'E1A0', 'yijing', code => `${code}+`),
    'E1A0+',
  )

  assert.equal(hasKind(holding('E021'), 'yangliu'), true, 'held since the days when it was offered')
  assert.equal(cur(holding('E001')), null)
  const bare = {} as Save
  // A save without the record must not make `consume` throw.
  consume(bare)
  assert.equal(cur(bare), null)
})

test('a damaged record of transformed beasts is mended', () => {
  // Each damaged entry is mended by itself: a negative count becomes 0, 1.5 becomes 1, and a date
  // that is not text becomes empty. Dropping bad entries instead would shift the days of the
  // beasts after them.
  const days = [{ date: '20240101', n: -2 }, 'x', { date: 5, n: 1.5 }, {}]
  const save = saveOf({ petXing: { on: 'yes', names: ['小青', 7, '', null], day: days } })
  assert.deepEqual(petXing(save), {
    on: [false, false, false, false],
    names: ['小青', '', '', ''],
    day: [
      { date: '20240101', n: 0 },
      { date: '', n: 0 },
      { date: '', n: 1 },
      { date: '', n: 0 },
    ],
  })
  assert.deepEqual(petXing({} as Save), defaultSave().petXing)
  // A name list of the wrong length is discarded whole, even though its first name is readable.
  assert.deepEqual(petXing(saveOf({ petXing: { names: ['小青', '', ''] } })).names, ['', '', '', ''])
})

test('the counters begin where the save has none', () => {
  const save = saveOf({ stats: undefined })
  bump(save, 'buy', 1000)
  bump(save, 'buy')
  assert.deepEqual(save.stats, { buy: 1001 })
  // `qdSet` has places for 0 to 4, so a 5 counts for the best quality alone. The 1 that follows
  // marks its place but does not lower `bestQd`.
  markQd(save, 5)
  assert.deepEqual(save.stats, { buy: 1001, bestQd: 5 })
  markQd(save, 1)
  assert.deepEqual(save.stats, { buy: 1001, bestQd: 5, qdSet: [0, 1, 0, 0, 0] })

  const fresh = defaultSave()
  // None of these is a valid index, and a write at any of them would damage the list, so the save
  // must stay equal to a new one.
  for (const pz of [7, -1, 1.5, NaN]) markYjPz(fresh, pz)
  assert.deepEqual(fresh, defaultSave())
  // The list is filled with zeros up to the place that is counted.
  markYjPz(fresh, 5)
  assert.deepEqual(fresh.stats.yjPz, [0, 0, 0, 0, 0, 1])
})

test('dao-yun is a whole number, and its ledger a history', () => {
  const amounts: [stored: unknown, owned: number][] = [
    ['12.7', 12],
    [-3, 0],
    ['x', 0],
    [undefined, 0],
  ]
  for (const [daoYun, owned] of amounts) assert.equal(daoYunOf(saveOf({ daoYun })), owned)

  // The ledger is stored as text with the oldest entry first, but is listed newest first. The
  // balance is the sum of the amounts: 30 − 10 = 20.
  const daoYunLiu = '[{"t":"20240101","n":30,"note":"甲"},{"t":"20240102","n":-10,"note":"乙"}]'
  const { list, balance } = getDyLedger(saveOf({ daoYunLiu }))
  assert.deepEqual([list.map(entry => entry.note), balance], [['乙', '甲'], 20])
  assert.equal(getDyLedger(defaultSave()).count, 0)
})

test('the strongest of the five elements is the first of the highest', () => {
  // 50 occurs twice and the earlier place wins, so `dex` is 1. The flag chooses the `max` list
  // instead of `cur`.
  const save = saveOf({ lingGen: { cur: [30, 50, 50, 10, 10], max: [0, 0, 0, 0, 96] } })
  assert.deepEqual(strongest(save, false), { v: 50, dex: 1 })
  assert.deepEqual(strongest(save, true), { v: 96, dex: 4 })
  assert.deepEqual(strongest(defaultSave()), { v: 0, dex: 0 })
  assert.deepEqual(strongest({} as Save), { v: 0, dex: 0 })
})
