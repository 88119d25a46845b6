/*
 * Follows a physique from its awakening through refining and evolving to the severing that turns
 * it into a lasting bonus. The severed ids gather in sac, which shrinks the pool for later draws
 * and, once the right ones are there, allows the final awakening. Random picks are fed through
 * onDraws, and limits per day are checked by moving the calendar.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { range } from '../../game/core/numbers'
import type { Result } from '../../game/core/result'
import type { Save, XianTi } from '../../game/core/save'
import * as body from '../../game/core/xianTi'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveOf } from '../fixtures'
import { type Part, saveWith } from '../host'

const TODAY = '20260304'
beforeEach(() => setDay(TODAY))

const SEVEN = [8, 9, 10, 11, 12, 13, 14]

const immortal = (xianTi: Part<XianTi>, daoYun = 0, more: Part<Save> = {}) =>
  saveWith({ xiuWei: { acLev: 100 }, xianTi, daoYun, ...more })

test('a missing or damaged record is mended', () => {
  const mended = (xianTi: unknown) => body.state(saveOf({ xianTi }))
  const fresh = saveWith().xianTi
  assert.deepEqual(mended(null), fresh)
  // Id 9 is already among the severed ones once '9' is read as a number, so the record cannot hold
  // it as its current physique as well, and its level goes too. Repeated and out-of-range ids are
  // dropped.
  assert.deepEqual(mended({ id: 9, lv: 4, sac: [8, 8, '9', 30, -1] }), { ...fresh, sac: [8, 9] })
  assert.deepEqual(mended({ id: 3.5, lv: 12, ult: 1, evoDay: 7 }), { ...fresh, id: 3, lv: 9, ult: true })
  const { name, tier, color, curText } = body.info(saveWith())
  assert.deepEqual([name, tier, color, curText], ['凡体', -1, '#8E8A7C', ''])
})

test('a physique weighs its share of the whole tier, however few are left', () => {
  // One 玄 physique weighs 5 and one 仙 physique 2.5.
  assert.equal(
    onDraws([0.66], () => body.pick([0, 13])),
    0,
  )
  // The weights add up to 7.5 and the first takes 5 of them, so the border lies at 0.667, between
  // the two draws tried here.
  assert.equal(
    onDraws([0.67], () => body.pick([0, 13])),
    13,
  )
  // A tier weight of 0 leaves nothing to choose from; -1 comes back and no draw is needed.
  assert.equal(
    onDraws([], () => body.pick([0], [0, 1, 1, 1])),
    -1,
  )
})

test('from the awakening to the severed origin', () => {
  // The dao-yun is spent to the last unit: 100 to awaken, eight refinings at 25, then 100, 200 and
  // 400 for the evolutions. Level 9 survives evolving, which is why the severing below is allowed
  // at once.
  const save = immortal({}, 100 + 200 + 700)
  assert.equal(onDraws([0], () => body.wake(save)).msg, '觉醒【梵天战体】，消耗 100 道韵')
  for (const lv of range(8, 2)) assert.equal(body.refine(save).msg, `淬炼至 ${lv} 重，消耗 25 道韵`)
  assert.deepEqual(
    range(3).map(() => onDraws([0], () => body.evolve(save)).msg),
    ['蜕变【人王体】，消耗 100 道韵', '蜕变【荒古圣体】，消耗 200 道韵', '蜕变【混沌体】，消耗 400 道韵'],
  )
  assert.deepEqual([save.daoYun, body.bonusOf(save).zl, body.evoLeft(save)], [0, 0.36, 0])
  // A quarter of the physique's 36% stays for good, hence 9%. Severing also resets level and
  // evolution cost and leaves 22 of the 23 physiques in the pool.
  assert.equal(body.cut(save).msg, '自斩【混沌体】本源，永久得 战力 +9%')
  const { id, lv, evoCost, cutLeft, sacCount, poolLeft } = body.info(save)
  assert.deepEqual([id, lv, evoCost, cutLeft, sacCount, poolLeft], [-1, 0, 100, 0, 1, 22])
  setDay('20260303')
  assert.equal(body.evoLeft(save), 0)
  setDay('20260305')
  assert.deepEqual([body.evoLeft(save), body.cutLeft(save)], [3, 1])
})

test('a refusal changes nothing and draws nothing', () => {
  const spent = { date: TODAY, n: 3 }
  // The rows also fix the order of the checks: a physique at the top tier answers 'max' even when
  // the day is used up, and 'day' comes before 'daoyun'. A second cycle allows more than three
  // evolutions, so that row gets as far as the price. Ids 13 and 14 form the top tier, and with
  // both severed id 8 has nowhere to go.
  const cases: [(save: Save) => Result, Save, string][] = [
    [body.wake, saveWith({ daoYun: 100 }), 'realm'],
    [body.wake, immortal({ id: 0 }, 100), 'have'],
    [body.wake, immortal({}, 99), 'daoyun'],
    [body.wake, immortal({ sac: range(23) }, 100), 'empty'],
    [body.evolve, immortal({}), 'none'],
    [body.evolve, immortal({ id: 13, evoDay: spent }), 'max'],
    [body.evolve, immortal({ id: 0, evoDay: spent }), 'day'],
    [body.evolve, immortal({ id: 0, evoDay: spent }, 0, { transcend: { cycle: 2 } }), 'daoyun'],
    [body.evolve, immortal({ id: 8, sac: [13, 14] }), 'empty'],
    [body.refine, saveWith({ xianTi: { id: 0 }, daoYun: 100 }), 'realm'],
    [body.refine, immortal({ id: 0, lv: 9 }), 'max'],
    [body.refine, immortal({ id: 13, lv: 1 }, 49), 'daoyun'],
    [body.cut, immortal({ id: 4, lv: 9 }), 'tier'],
    [body.cut, immortal({ id: 8, lv: 8 }), 'lv'],
    [body.cut, immortal({ id: 8, lv: 9, cutDay: spent }), 'day'],
    [body.ult, immortal({ sac: SEVEN, ult: true }), 'ult'],
    [body.ult, immortal({ sac: [0, ...SEVEN.slice(1)] }), 'need'],
  ]
  for (const [action, save, reason] of cases) {
    const before = JSON.stringify(save)
    const result = onDraws([], () => action(save))
    // An action that wrongly succeeds yields true here, which matches no reason and fails the row.
    assert.equal(result.ok || result.reason, reason)
    assert.equal(JSON.stringify(save), before)
  }
})

test('the primordial body doubles every origin and lets any tier be severed', () => {
  const save = immortal({ id: 0, lv: 9, sac: SEVEN })
  assert.deepEqual(body.sourceList(save).total, { zl: 15.75, atk: 6.75, hp: 6.75, lg: 6.75, out: 7.125 })
  assert.equal(body.fmtVal('out', 7.125), '7.13%')
  assert.equal(body.ult(save).msg, '觉醒元始道体！本源之力尽皆翻倍（50%）')
  // Percentages from the list become fractions and double, 15.75 to 0.315, while lg stays in
  // points, 6.75 to 13.5. Physique 0 adds nothing any more, since the awakening dropped it.
  assert.deepEqual(body.bonusOf(save), { zl: 0.315, atk: 0.135, hp: 0.135, lg: 13.5, out: 0.1425 })
  assert.ok(body.pool(save).includes(0), 'the dropped physique can come again')
  assert.equal(body.cut(immortal({ id: 7, lv: 9, ult: true })).msg, '自斩【九幽体】本源，永久得 灵根 +9 点')
  const all = saveWith({ xianTi: { sac: range(23), ult: true } })
  assert.deepEqual(
    body.bonusOf(all),
    { zl: 0.45, atk: 0.36, hp: 0.36, lg: 36, out: 0.2325 },
    'also for a mortal',
  )
})
