/*
 * Checks the daily artifact: a start of the day adds to a slot, and 100 of the slot buys a choice.
 * The day is fixed once for all tests, and the default record dates from the day before, so that a
 * roll counts as the first of a new day. Expected slots also show that the surplus is carried on.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import * as tianShenQi from '../../game/core/tianShenQi'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveWith } from '../host'

const DAY = '20250305'
setDay(DAY)

const player = (acLev: number, slot: number, code = '', date = '20250304') =>
  saveWith({ xiuWei: { acLev }, tianShenQi: { date, code, slot } })

test('the first start of a day voids the artifact and fills the slot', () => {
  // At level 10 a draw below 0.1 gives 100 and the rest 20, so 0.1 itself just misses. From level
  // 100 the gain is settled without a draw.
  const cases: [acLev: number, draws: number[], gain: number][] = [
    [10, [0.1], 20],
    [10, [0.09], 100],
    [55, [0.5], 60],
    [70, [0.5], 100],
    [100, [], 20],
    [140, [], 100],
  ]
  for (const [acLev, draws, gain] of cases) {
    const save = player(acLev, 90, 'E009')
    onDraws(draws, () => tianShenQi.roll(save))
    assert.deepEqual(save.tianShenQi, { date: DAY, code: '', slot: 90 + gain })
  }
})

test('nothing moves at 蜕凡期, at a second start, or with the clock turned back', () => {
  for (const save of [player(0, 0, '', ''), player(10, 5, 'E009', DAY), player(10, 5, 'E009', '20250306')]) {
    // Copied first, because a roll changes the record in place and would otherwise be compared
    // with itself.
    const before = { ...save.tianShenQi }
    onDraws([], () => tianShenQi.roll(save))
    assert.deepEqual(save.tianShenQi, before)
  }
})

test('a missing record is made when the slot first grows', () => {
  const save = Object.assign(player(100, 0), { tianShenQi: undefined })
  // The return value is what was really added: nothing for zero, negative or NaN, and 20 for 20.9.
  assert.deepEqual(
    [0, -3, Number.NaN].map(n => tianShenQi.addSlot(save, n)),
    [0, 0, 0],
  )
  assert.equal(tianShenQi.state(save).on, false)
  assert.equal(tianShenQi.addSlot(save, 20.9), 20)
  const damaged = Object.assign(player(100, 0), { tianShenQi: 'x' })
  tianShenQi.roll(damaged)
  assert.deepEqual(damaged.tianShenQi, { date: DAY, code: '', slot: 20 })
})

test('a choice costs 100 and keeps to the pool of the world', () => {
  const save = player(100, 250)
  const reasonOf = (code: string) => {
    const verdict = tianShenQi.canChoose(save, code)
    return verdict.ok ? 'ok' : verdict.reason
  }
  assert.equal(tianShenQi.choose(save, 'E012')?.name, '轩辕剑')
  // With this record dated today E016 is refused; moving its date back a day is enough to allow
  // it. The second choice then brings the slot from 150 to 50, too little for a third.
  save.daoXingDay = { date: DAY, n: 3, mul: 3 }
  assert.deepEqual(['E001', 'E009', 'E021', 'E012', 'E016'].map(reasonOf), [
    'code',
    'pool',
    'pool',
    'held',
    'baguaDay',
  ])
  assert.equal(tianShenQi.choose(save, 'E012'), null)
  save.daoXingDay.date = '20250304'
  tianShenQi.choose(save, 'E016')
  const { name, slot, pendingPick } = tianShenQi.state(save)
  assert.deepEqual([name, slot, pendingPick, reasonOf('E011')], ['八卦炉', 50, false, 'slot'])
})

test('女娲石 and 东皇钟 serve once, and only their own kind', () => {
  const stone = player(100, 0, 'E010')
  assert.equal(tianShenQi.dingFree(stone), false)
  // The first use doubles 7 to 14 and spends the effect, so the same call then returns 7
  // unchanged.
  assert.deepEqual(
    [7, 7].map(gain => tianShenQi.applyMul(stone, 'wudao', gain)),
    [14, 7],
  )
  const bell = player(100, 0, 'E011')
  assert.equal(tianShenQi.applyMul(bell, 'wudao', 7), 7)
  assert.deepEqual([tianShenQi.dingFree(bell), tianShenQi.dingFree(bell)], [true, false])
})
