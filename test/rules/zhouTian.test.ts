/*
 * Exercises the zhouTian module: how stars are named and priced, found by chance, granted or
 * bought, and what multipliers they give. Stars are indexes from 0 to 364, and withStars builds a
 * save from a list of them, a balance and a level. Chance is supplied through onDraws and the date
 * through setDay, so outcomes are exact. Purchases change the balance and the list of stars in the
 * save, and several tests chain calls on one save to show both.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { getDyLedger } from '../../game/core/jinXing'
import { range, roundTo, sum } from '../../game/core/numbers'
import type { Save } from '../../game/core/save'
import * as zhouTian from '../../game/core/zhouTian'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveOf } from '../fixtures'
import { saveWith } from '../host'

// The number of stars sensed in a day depends on the date, and one test moves the date on, so it
// is set anew for each test.
beforeEach(() => setDay('20260304'))

const withStars = (owned: number[], daoYun = 0, acLev = 110) =>
  saveWith({ xiuWei: { acLev }, zhouTian: { owned }, daoYun })

test('a damaged record of stars is mended', () => {
  // Duplicates go, 3.7 becomes 3, '8' becomes 8, and -1 and 365 fall outside the indexes. The
  // count is held to the daily limit of 8, and the result is sorted.
  const stored = { day: { count: 12 }, owned: [5, 5, 3.7, -1, 365, '8'] }
  assert.deepEqual(zhouTian.state(saveOf({ zhouTian: stored })), {
    day: { date: '', count: 8 },
    owned: [3, 5, 8],
  })
  assert.equal(zhouTian.count({} as Save), 0)
})

test('stars have their names and prices', () => {
  // The indexes sit on the borders between groups: 35 and 36, 107 and 108, 108 and 109. The name
  // of 365 is empty, which is why the expected text ends in a space.
  assert.equal(
    [0, 35, 36, 107, 108, 109, 118, 120, 272, 285, 364, 365].map(zhouTian.nameOf).join(' '),
    '天魁 天巧 地魁 地狗 牛八 女一 女十 女十二 井二十 井三十三 轸十七 ',
  )
  const prices = (stars: number, from = 0) =>
    range(stars, from).map(i => zhouTian.inscribeCost(saveWith(), i))
  assert.deepEqual([prices(1, 108), prices(2, 242), prices(4, 286)], [[42], [10, 30], [10, 22, 30, 38]])
  // The first 108 stars form twelve zones of nine, priced 10, 14, 18 and so on up to 42. A zone
  // costs 234, and 12 × 234 = 2808.
  assert.equal(sum(prices(108)), 2808)
})

test('milestones and the physique share one capped pool', () => {
  // Rounding to six places keeps floating-point noise out of the comparison.
  const pool = (save: Save) => Object.values(zhouTian.outMul(save)).map(mul => roundTo(mul, 6))
  const cases = { 35: 1, 36: 1.05, 108: 1.1, 365: 1.2 }
  for (const [stars, mul] of Object.entries(cases)) {
    assert.deepEqual(pool(withStars(range(Number(stars)))), [mul, mul, mul])
  }
  // The physique adds 0.15 to the pool. With 108 stars that gives 1.1 + 0.15 = 1.25, but with 365
  // the sum of 1.35 is held at 1.3.
  const gifted = (stars: number) => saveWith({ zhouTian: { owned: range(stars) }, xianTi: { id: 14, lv: 9 } })
  assert.deepEqual(pool(gifted(108)), [1.25, 1.25, 1.25])
  assert.deepEqual(pool(gifted(365)), [1.3, 1.3, 1.3])
})

test('stars are sensed from 金仙境 on, eight a day', () => {
  onDraws([], () => zhouTian.gan(withStars([], 0, 109), 'nvdi'))
  onDraws([], () => zhouTian.gan(withStars(range(365)), 'nvdi'))
  const save = withStars([])
  // The first draw decides whether a star comes, 0.19 yes and 0.2 no, and a miss needs no second
  // draw. The miss does not use up one of the day's eight, since eight more succeed below.
  assert.equal(onDraws([0.2], () => zhouTian.gan(save, 'duel')).ok, false)
  for (const _ of range(8)) onDraws([0.19, 0.999], () => zhouTian.gan(save, 'duel'))
  // A second draw of 0.999 picks the last star still lacking, so they arrive from 364 down to 357.
  assert.deepEqual(save.zhouTian.owned, range(8, 357))
  onDraws([], () => zhouTian.gan(save, 'duel'))
  setDay('20260305')
  assert.equal(zhouTian.info(save).dayLeft, 8)
})

test('a pill of 金仙境 only brings stars of the lesser circuit', () => {
  const save = withStars(range(107))
  // Index 107 is the one star below 108 still lacking, so even the highest draw lands on it. After
  // that there is nothing to draw for.
  assert.deepEqual(
    onDraws([0.999], () => zhouTian.grant(save, 108)),
    { ok: true, idx: 107, name: '地狗' },
  )
  assert.equal(onDraws([], () => zhouTian.grant(save, 108)).ok, false)
})

test('a star is bought after those before it in its zone', () => {
  // The balance of 99 would cover the price of 42, so it is the missing stars 101 to 107 that stop
  // this purchase.
  assert.equal(zhouTian.inscribe(withStars([], 99), 108).msg, '需先引该区在前的星辰入体（地刑 起）...')
  const save = withStars(range(7, 101), 50)
  assert.equal(zhouTian.inscribe(save, 108).msg, '引【牛八】入体，消耗 42 道韵')
  assert.deepEqual(
    [108, 0, 365].map(i => zhouTian.inscribe(save, i).msg),
    ['这颗星辰已经入体了...', '道韵不足（需 10），先积攒道韵再来引星...', '无此星辰...'],
  )
  assert.equal(save.daoYun, 8)
})

test('a zone is bought as far as the balance goes, with a line for each star', () => {
  const save = withStars([], 99)
  // 10 + 14 + 18 + 22 + 26 = 90. The sixth star costs 30, more than the 9 left over, and that is
  // also the price in the refusal below.
  assert.deepEqual(zhouTian.zonePlan(save, 8), { list: range(5), cost: 90, total: 9, zone: 0, label: '天罡' })
  assert.equal(zhouTian.inscribeZone(save, 8).msg, '引天罡 5 颗星辰入体，共消耗 90 道韵')
  assert.deepEqual([save.daoYun, getDyLedger(save).count, save.zhouTian.owned], [9, 5, range(5)])
  assert.deepEqual(zhouTian.inscribeZone(save, 0), {
    ok: false,
    reason: 'daoyun',
    msg: '道韵不足（单颗需 30），先积攒道韵再来引星...',
  })
  assert.equal(zhouTian.inscribeZone(withStars(range(9)), 3).msg, '这一片星辰已经尽数入体了...')
})

test('the zone of 牛八 takes in seven 地煞 at their own prices, although 99 and 100 are lacking', () => {
  const save = withStars([], 999)
  assert.equal(zhouTian.inscribeZone(save, 108).msg, '引牛宿 8 颗星辰入体，共消耗 252 道韵')
  // This zone runs from 101 to 108. The seven 地煞 keep the prices of their place among nine, 18 to
  // 42, together 210, and star 108 adds 42, making 252.
  assert.deepEqual([save.zhouTian.owned, save.daoYun], [range(8, 101), 747])
  assert.deepEqual([zhouTian.mansionCount(save, 8), zhouTian.nextInMansion(save, 8)], [8, -1])
  assert.deepEqual([zhouTian.mansionCount(save, 7), zhouTian.nextInMansion(save, 7)], [0, 75])
})

test('the screen is led to the next star and the next gate', () => {
  assert.equal(zhouTian.nextInscribable(withStars([0, 1]), 108), 2)
  // With a balance of 10 the next star of the first zone, at 18, is out of reach, so the pointer
  // moves to star 9, which opens the next zone at 10. With no balance at all it stays on the first
  // star lacking.
  assert.equal(zhouTian.nextInscribable(withStars([0, 1], 10), 108), 9)
  assert.equal(zhouTian.nextInscribable(withStars(range(108), 99), 108), -1)
  // Star 200 lies beyond the first 108 and so is not part of xiaoCount.
  const { tierName, gangCount, xiaoCount, nextNeed } = zhouTian.info(withStars([...range(40), 200]))
  assert.deepEqual([tierName, gangCount, xiaoCount, nextNeed], ['罡星圆满', 36, 40, 72])
})
