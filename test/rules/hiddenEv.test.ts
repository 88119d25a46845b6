/*
 * Tests the chance events in which a candidate for disciple turns up. Arming a source checks the
 * source, the lock, a waiting candidate and the rest period, then rolls with a seed derived from
 * the save; a hit leaves a candidate that is accepted or declined through its card. The roll
 * counter in the save's stats moves the seed forward, so the tests can work out the outcome
 * beforehand. Readers must cope with absent or damaged records.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import * as hiddenEv from '../../game/core/hiddenEv'
import { roundTo } from '../../game/core/numbers'
import { actionSeed, mulberry32 } from '../../game/core/random'
import { giftCand } from '../../game/core/zhutian'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveWith } from '../host'

/**
 * The fixed seed day and stamp make the seeded rolls repeatable.
 */
const immortal = () => saveWith({ xiuWei: { acLev: 100 }, seedDay: '20250305', seedStamp: 1 })
/** So many that the chance reaches 1. */
const SURE = { attempts: 10 }

test('the chance grows with the hours of a task and with the quota spent', () => {
  const cases: [
    src: string,
    xian: boolean,
    hours: number | undefined,
    attempts: number | undefined,
    p: number,
  ][] = [
    ['duel', false, 8, undefined, 0.04],
    ['duel', true, undefined, 0, 0.05],
    ['boss', true, undefined, 2.9, 0.3],
    ['boss', true, undefined, 15, 1],
    ['task', false, undefined, undefined, 0.03],
    ['task', false, 4, undefined, 0.1147],
    ['task', true, 40, undefined, 0.3857],
    ['toString', true, 1, 1, 0],
  ]
  // The row toString names a property that plain objects inherit; it must count as an unknown
  // source with chance 0. The boss row with 15 attempts shows the cap at 1.
  for (const [src, xian, hours, attempts, p] of cases) {
    assert.equal(roundTo(hiddenEv.hitP(src, xian, hours, attempts), 4), p)
  }
})

test('where nobody takes disciples, nothing is rolled and no reader leaves a trace', () => {
  const save = Object.assign(saveWith({ xiuWei: { acLev: 90 } }), { zhuTian: undefined })
  const before = JSON.stringify(save)
  assert.deepEqual(hiddenEv.arm(save, 'boss', SURE), { ok: false, fired: false, reason: 'locked' })
  // This save is locked as well, yet the answer is src: the source is checked before the lock.
  assert.deepEqual(hiddenEv.arm(save, 'reject'), { ok: false, fired: false, reason: 'src' })
  assert.deepEqual(
    [hiddenEv.card(save), hiddenEv.pendingN(save), hiddenEv.cdLeft(save, 'boss')],
    [null, 0, 0],
  )
  assert.equal(JSON.stringify(save), before)
})

test('every roll has a seed of its own and leaves the stream of the day alone', () => {
  const save = immortal()
  let misses = 0
  // Works out how many rolls miss before the first hit. Roll n uses seed offset 600000 + 2n and
  // the candidate the odd offset after it, so the two never share a seed; 0.05 is the chance of a
  // duel at this level.
  while (mulberry32(actionSeed(save, 600_000 + 2 * misses))() >= 0.05) misses++
  // Without a miss the loop below would check nothing.
  assert.ok(misses > 0)
  for (let i = 0; i < misses; i++) {
    assert.deepEqual(
      onDraws([], () => hiddenEv.arm(save, 'duel')),
      { ok: true, fired: false },
    )
  }
  // A miss creates no record, though it does advance the counter, as the final count of misses + 1
  // shows.
  assert.equal(save.hiddenEv, undefined)
  // Computed before the hit, from the same state of the save that arm will see.
  const cand = giftCand(save, 600_001 + 2 * misses)
  assert.deepEqual(
    onDraws([], () => hiddenEv.arm(save, 'duel')),
    { ok: true, fired: true, cand, title: '闻道而来' },
  )
  assert.equal(save.stats.hidEv, misses + 1)
})

test('one candidate waits at a time, and a source rests for seven days', () => {
  setDay('20250227')
  const save = immortal()
  assert.ok(hiddenEv.arm(save, 'boss', SURE).fired)
  assert.deepEqual(hiddenEv.arm(save, 'duel'), { ok: false, fired: false, reason: 'pending' })
  assert.deepEqual([hiddenEv.pendingN(save), hiddenEv.cardFrom(save, 'duel')], [1, null])
  const { title, okText, cand } = hiddenEv.cardFrom(save, 'boss')!
  assert.deepEqual([title, okText], ['劫灰余种', '收入门下'])
  assert.ok(hiddenEv.accept(save).ok)
  // Accepting moves the candidate into the list of disciples, so nothing is left to decline.
  assert.deepEqual([save.zhuTian.list[0].name, hiddenEv.decline(save).ok], [cand.name, false])

  // The rest is counted from 27 February: six days have passed on 5 March, which leaves 1. A clock
  // set back a week still gives 7, not 14.
  for (const [day, left] of [
    ['20250227', 7],
    ['20250220', 7],
    ['20250305', 1],
  ] as const) {
    setDay(day)
    assert.deepEqual(hiddenEv.arm(save, 'boss', SURE), { ok: false, fired: false, reason: 'cd', left })
  }
  // The rest belongs to one source, so a task is free meanwhile.
  assert.equal(hiddenEv.cdLeft(save, 'task'), 0)
  setDay('20250306')
  assert.ok(hiddenEv.arm(save, 'boss', SURE).fired)
  // The counter is 2 because the refused attempts, pending or resting, never rolled.
  assert.deepEqual([hiddenEv.decline(save).ok, hiddenEv.pendingN(save), save.stats.hidEv], [true, 0, 2])
})

test('a candidate of no known source shows as the overlooked youth; stray days are dropped', () => {
  const save = immortal()
  Object.assign(save.zhuTian, { orphan: { src: 'old', name: '阿青', gen: 4, race: 0, sp: -1 } })
  const { src, title, noText } = hiddenEv.card(save)!
  assert.deepEqual([src, title, noText], ['reject', '莫欺少年穷', '就此别过'])
  save.hiddenEv = { day: { task: 'never' } }
  assert.equal(hiddenEv.cdLeft(save, 'task'), 0)
  // Just duel survives: the day of boss is not a text, and old is not a known source.
  Object.assign(save, { hiddenEv: { day: { duel: '20250101', boss: 3, old: '20250101' } } })
  assert.deepEqual(hiddenEv.state(save), { day: { duel: '20250101' } })
})
