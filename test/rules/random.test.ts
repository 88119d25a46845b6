/*
 * Checks the source of chance in the game: text is hashed into a seed, the seed drives a shared
 * stream of numbers, and the weighted rolls turn those numbers into finds, products and qualities.
 * `refreshDaily` and `renewDaily` store day and second in the save, so that the stream can be
 * replayed; `withSeed` borrows the stream and gives it back. The roll tests use `onDraws` instead
 * of a seed, so the number and order of draws are part of what they fix.
 */
import assert from 'node:assert/strict'
import { afterEach, test } from 'node:test'
import {
  actionSeed,
  craftQuality,
  daySeed,
  getSeed,
  hashStr,
  mulberry32,
  next,
  refreshDaily,
  renewDaily,
  rollCraft,
  rollQuality,
  rollTiLian,
  rollTreasure,
  rollTreasureMulti,
  rollWeighted,
  setSeed,
  withSeed,
} from '../../game/core/random'
import { onDraws } from '../draws'

/**
 * Months count from 0, so 2 is March. The time is local, and noon is the default.
 */
const at = (day: number, hour = 12) => new Date(2026, 2, day, hour).getTime()
const draws = (n: number) => Array.from({ length: n }, next)

// The stream is shared by the whole module, so a seed left behind would reach the next test; one
// of them expects to start from 0.
afterEach(() => {
  setSeed(0)
})

test('hash and generator give their known numbers', () => {
  assert.equal(hashStr('abc'), 0x1a47e90b)
  assert.equal(hashStr('仙'), 0x5c605514)
  assert.equal(hashStr(''), 2166136261)
  // The second argument is the value to go on from, so a text can be hashed in pieces with the
  // same result.
  assert.equal(hashStr('bc', hashStr('a')), hashStr('abc'))
  assert.equal(mulberry32(1)(), 0.6270739405881613)
})

test('a day seed is the hash of the day and the second', () => {
  // Fractions of a second are cut off. A stamp that is not a positive number counts as 0.
  assert.equal(daySeed('20260305', 1772683200.9), hashStr('20260305|1772683200'))
  for (const stamp of [0, -5, Number.NaN, undefined]) {
    assert.equal(daySeed('20260305', stamp), hashStr('20260305|0'), String(stamp))
  }
  assert.equal(hashStr('乄嵄厑|0'), 0) // a text found for its hash
  // A hash of 0 is replaced by 1, so a day seed is not 0 even for this text.
  assert.equal(daySeed('乄嵄厑'), 1)
})

test('a restart replays the day, whatever the clock says', () => {
  assert.equal(getSeed(), 0)
  const save = { seedDay: '', seedStamp: 0 }
  const seed = refreshDaily(save, at(5))
  assert.deepEqual(save, { seedDay: '20260305', seedStamp: at(5) / 1000 })
  const morning = draws(5)

  // Eight hours later and a day earlier both give the stored seed and start the stream from its
  // beginning. Only a later day replaces the record.
  for (const later of [at(5, 20), at(4)]) {
    assert.equal(refreshDaily(save, later), seed)
    assert.deepEqual(draws(5), morning)
    assert.deepEqual(save, { seedDay: '20260305', seedStamp: at(5) / 1000 })
  }
  assert.notEqual(refreshDaily(save, at(6)), seed)
  assert.deepEqual(save, { seedDay: '20260306', seedStamp: at(6) / 1000 })

  // An unusable stamp is taken anew from the clock, but the stored day stays at the 6th although
  // the clock says the 5th. Text does not count as a stamp, even if it is all digits.
  for (const broken of [undefined, 0, -1, Number.NaN, '1772683200']) {
    const damaged = { seedDay: '20260306', seedStamp: broken as number }
    refreshDaily(damaged, at(5))
    assert.deepEqual(damaged, { seedDay: '20260306', seedStamp: at(5) / 1000 }, String(broken))
  }
  assert.equal(refreshDaily(null, at(5)), hashStr(`20260305|${at(5) / 1000}`))
})

test('a new life gets a new stream within the same second, on the day of the clock', () => {
  const save = { seedDay: '20260309', seedStamp: 1 }
  const first = renewDaily(save, at(5))
  assert.deepEqual(save, { seedDay: '20260305', seedStamp: at(5) / 1000 })
  // The second renewal falls in the same second, so the stamp moves on by one; otherwise the hash
  // and the whole stream would repeat. Unlike `refreshDaily`, a renewal also accepts a clock that
  // is behind the stored day.
  assert.notEqual(renewDaily(save, at(5)), first)
  assert.deepEqual(save, { seedDay: '20260305', seedStamp: at(5) / 1000 + 1 })
  assert.equal(refreshDaily(save, at(5, 13)), getSeed())
})

test('a counted action has a seed of its own and leaves the shared stream where it was', () => {
  const save = { seedDay: '20260305', seedStamp: 77 }
  // The count is cut to a whole number, and NaN becomes 0. The `#` keeps this text apart from that
  // of the day seed, which has no count.
  assert.equal(actionSeed(save, 3.5), hashStr('20260305#3|77'))
  assert.equal(actionSeed(save, Number.NaN), hashStr('20260305#0|77'))
  assert.equal(actionSeed(null, 3), hashStr('#3|0'))

  setSeed(42)
  const undisturbed = draws(4)
  setSeed('42')
  const seen = [next()]
  // The call with seed 8 sits between two draws of seed 7. Those two must still be consecutive, so
  // each level restores the position in the stream as well as the seed.
  const inner = withSeed(7, () => [next(), withSeed(8, next), next()])
  assert.deepEqual(
    [inner[0], inner[2]],
    withSeed(7, () => draws(2)),
  )
  seen.push(next())
  assert.throws(
    () =>
      withSeed(9, () => {
        // The action reseeds the stream and then throws; the outer seed and position must come
        // back even so.
        refreshDaily(null, at(5))
        throw new Error('the action failed')
      }),
    /the action failed/,
  )
  assert.equal(getSeed(), 42)
  assert.deepEqual([...seen, ...draws(2)], undisturbed)
})

test('a weighted roll takes one draw; a value on a boundary belongs to the later entry', () => {
  // The draw is scaled by the sum of the weights: 0.7 × 100 = 70 is no longer below the first
  // weight of 70, so entry 1 wins. An entry of weight 0 is passed over even at draw 0; if all
  // weights are 0 the last entry is taken, and an empty list gives -1.
  const cases: [number[], number, number][] = [
    [[70, 20, 8, 2], 0.699, 0],
    [[70, 20, 8, 2], 0.7, 1],
    [[70, 20, 8, 2], 0.999, 3],
    [[0, 5], 0, 1],
    [[0, 0], 0.5, 1],
    [[5], 0.5, 0],
    [[], 0.5, -1],
  ]
  for (const [weights, draw, index] of cases) {
    assert.equal(
      onDraws([draw], () => rollWeighted(weights)),
      index,
      `${weights} at ${draw}`,
    )
  }
})

test('treasures and products are rolled in their fixed order of draws', () => {
  const finds: [number, number[], string][] = [
    [12, [0, 0, 0.99], 'A12D0'],
    [0, [0.99, 0.5, 0.7], 'B1B3'],
    [3, [0.75, 0.71, 0.5], 'C3C1'],
    [5, [0.9, 0.85], 'D5A2'],
  ]
  for (const [djj, numbers, code] of finds)
    assert.equal(
      onDraws(numbers, () => rollTreasure(djj)),
      code,
    )
  // A find whose code starts with D takes two draws, the others here take three, so these five
  // numbers split into 3 + 2.
  assert.deepEqual(
    onDraws([0, 0, 0, 0.9, 0.85], () => rollTreasureMulti(1, 2)),
    ['A1A0', 'D1A2'],
  )
  assert.deepEqual(
    onDraws([], () => rollTreasureMulti(1, 0)),
    [],
  )

  const alchemy = 0
  const forging = 1
  // In forging, 0.09 raises the quality by one, 0.1 keeps it and 0.9 lowers it. Quality 0 cannot
  // fall, and A4 is settled without a draw. In alchemy a second draw chooses between A and B,
  // except for quality 5, which goes to B at once. A code that does not parse comes back
  // unchanged.
  const products: [string, number, number[], string][] = [
    ['C3B2', forging, [0.09], 'A3B3'],
    ['C3B2', forging, [0.1], 'A3B2'],
    ['C3B2', forging, [0.9], 'A3B1'],
    ['C10B3', forging, [0.09], 'A10B4'],
    ['C2A0', forging, [0.95], 'A2A0'],
    ['C2A4', forging, [], 'A2A4'],
    ['D3A2', alchemy, [0.5, 0.49], 'B3A2'],
    ['D3A2', alchemy, [0.5, 0.5], 'B3B2'],
    ['D3A5', alchemy, [0.5], 'B3B5'],
    ['xxxx', alchemy, [], 'xxxx'],
  ]
  for (const [material, mode, numbers, code] of products) {
    assert.equal(
      onDraws(numbers, () => rollCraft(material, mode)),
      code,
      `${material} ${mode} ${numbers}`,
    )
  }
  assert.equal(
    onDraws([], () => craftQuality(9)),
    5,
  )
})

test('extraction destroys every material now and then, but never one of 天 quality', () => {
  // 0.999 lies at the far end of the roll, where 4 is the outcome; for quality 3 the result stays
  // at 3.
  assert.deepEqual(
    [0, 1, 2, 3, 4, 9].map(qd => onDraws([0.999], () => rollTiLian(qd))),
    [4, 4, 4, 3, 4, 4],
  )
  assert.equal(
    onDraws([0.85], () => rollQuality(9, 'zhuanling')),
    1,
  )
  assert.equal(
    onDraws([], () => rollQuality(0, 'none')),
    0,
  )
})
