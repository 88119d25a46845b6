/*
 * Covers how a stored post is mended, how its level limits the authorities held, how the title
 * joins the name, and when Providence raises a quality. The first tests feed malformed records
 * through the readers and compare the result. The last one runs on a fixed seed, so that both the
 * outcome and the use of a random draw can be asserted.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { defaultSave } from '../../game/core/data'
import { mulberry32, next, withSeed } from '../../game/core/random'
import type { Save, XianZhi } from '../../game/core/save'
import { codeUp, displayName, hasQuan, lvOf, qdUp, slotsOf, state } from '../../game/core/xianZhi'
import { saveOf } from '../fixtures'

/**
 * The loose object type lets malformed records past the type check.
 */
const withPost = (xianZhi: object, more: Partial<Save> = {}): Save => saveOf({ xianZhi, ...more })

test('a damaged post is mended', () => {
  const stored = { lv: 14.5, cond: { canying: -2 }, dai: { date: 20240101, count: 3 }, quan: 'x', qrs: 7 }
  const save = withPost(stored)
  const mended: XianZhi = {
    lv: 13,
    cond: { canying: 0 },
    dai: { date: '', count: 1 },
    quan: [],
    qrs: 1,
  }
  assert.deepEqual(state(save), mended)
  // Strict equality compares identity here: mending must not put a new object into the save.
  assert.equal(save.xianZhi, stored, 'whoever holds the record keeps it')
  assert.deepEqual(state({} as Save), defaultSave().xianZhi)
  // Infinity falls to 0, unlike 14.5 above, which is cut to the highest level 13.
  for (const lv of ['x', -2, null, Infinity]) assert.equal(lvOf(withPost({ lv })), 0)
})

test('a post holds as many authorities as its level has slots', () => {
  assert.deepEqual([9, 10, 12.9, 13, 20].map(slotsOf), [0, 1, 3, 4, 4])
  // Repeats and unknown ids go before the list is cut to its slots: 1.5 counts as 1 and 7 is
  // dropped, so level 11 with two slots holds 3 and 1, not 3 twice.
  const quan = [3, 3, 7, 1.5, 2]
  const held = (lv: number) => state(withPost({ lv, quan })).quan
  assert.deepEqual([12, 11, 9].map(held), [[3, 1, 2], [3, 1], []])
  assert.equal(hasQuan(withPost({ lv: 11, quan }), 1), true)
  assert.equal(hasQuan(withPost({ lv: 11, quan }), 2), false)
})

test('a high post joins the name', () => {
  // The title joins from level 9. A 仙 that ends the name and begins the title is written once, a
  // name equal to the title is not doubled, and an empty name becomes 道友.
  const cases: [userName: string, lv: number, shown: string][] = [
    ['太清', 8, '太清'],
    ['太清', 9, '太清天仙'],
    ['太清', 10, '太清仙君'],
    ['太清仙', 10, '太清仙君'],
    ['鸿蒙仙尊', 13, '鸿蒙仙尊'],
    ['', 0, '道友'],
    ['', 12, '道友仙帝'],
  ]
  for (const [userName, lv, shown] of cases) assert.equal(displayName(withPost({ lv }, { userName })), shown)
})

test('Providence raises a random quality at most once, and draws only where it can', () => {
  const seed = 21
  const first = mulberry32(seed)()
  assert.ok(first > 0.33 && first < 0.5, 'the seed serves the test: tier 1 misses, tier 2 hits')

  /** 气运 at a tier: inherited, in a cycle. */
  const blessed = (tier: number, cycle = 1) =>
    withPost({}, { transcend: { cycle, quan: tier ? [4] : [], qTier: [0, 0, 0, tier] } })
  /** The result, and whether it cost a draw. */
  const roll = <T>(fn: () => T): [result: T, drew: boolean] =>
    withSeed(seed, () => {
      const result = fn()
      // If fn drew nothing, this call still yields the first number of the seed; any other number
      // shows that a draw was spent.
      return [result, next() !== first]
    })

  const codes: [save: Save, code: string, up: string, drew: boolean][] = [
    [blessed(0), 'A3A2', 'A3A2', false],
    [blessed(1), 'A3A2', 'A3A2', true],
    [blessed(2), 'A3A2', 'A3A3', true],
    [blessed(2), 'A13A4', 'A13A4', false], // equipment becomes 神 from the second cycle on
    [blessed(2, 2), 'A13A4', 'A13A5', true],
    [blessed(2, 2), 'B13A4', 'B13A4', false], // pills from the third
    [blessed(2, 3), 'B13A4', 'B13A5', true],
    [blessed(2), 'Y0A4', 'Y0A5', true],
    [blessed(2), 'Y0A5', 'Y0A5', false],
    [blessed(2), 'xxxx', 'xxxx', false],
    [blessed(2), '4', '4', false],
  ]
  for (const [save, code, up, drew] of codes) {
    // The flag tells a missed chance from one never taken: tier 1 leaves A3A2 unchanged but spends
    // a draw, tier 0 leaves it unchanged and spends none.
    const rolled = roll(() => codeUp(save, code))
    assert.deepEqual(rolled, [up, drew], code)
  }

  const qualities: [
    qd: number,
    maxQd: number | undefined,
    cat: string | undefined,
    up: number,
    drew: boolean,
  ][] = [
    [3, undefined, undefined, 4, true],
    [4, undefined, undefined, 4, false], // without a category 仙 is the limit
    [4, 5, 'W', 5, true],
    [3, 3, 'W', 3, false],
    [-1, 5, 'W', -1, false],
  ]
  for (const [qd, maxQd, cat, up, drew] of qualities) {
    // This save is in its first cycle, yet category W reaches 5 when maxQd allows it. A quality
    // already at its maximum, or -1, passes through without a draw.
    const rolled = roll(() => qdUp(blessed(3), qd, maxQd, cat))
    assert.deepEqual(rolled, [up, drew], `${qd} ${cat}`)
  }
})
