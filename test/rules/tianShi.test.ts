/*
 * Checks the timing of the day, from the start that draws it to the features that read it. Each
 * test begins on the last day of a year, so that stepping to the next day also crosses the year. A
 * timing chosen the day before takes the place of the draw.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import type { Save, TimingKey } from '../../game/core/save'
import * as tianShi from '../../game/core/tianShi'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveWith } from '../host'

beforeEach(() => setDay('20261231'))

const withPost = (lv: number, acLev = 110) => saveWith({ xiuWei: { acLev }, xianZhi: { lv } })
const start = (save: Save, ...draws: number[]) => onDraws(draws, () => tianShi.roll(save))

test('the mortal world has no timing', () => {
  const save = withPost(5, 99)
  assert.deepEqual([start(save), save.tianShi.date], ['', ''])
  // Even a timing already stored for today has no effect below level 100.
  save.tianShi = { date: '20261231', key: 'lingchao' }
  assert.deepEqual([tianShi.keyOf(save), tianShi.daoYunMul(save)], ['', 1])
  assert.equal(tianShi.pick(save, 'xingyi').msg, '需飞升仙界后方可自选天时...')
})

test('a day is judged once, by a start, and the judgement ends at midnight', () => {
  const save = withPost(0)
  assert.deepEqual([start(save, 0.25), start(save)], ['tianlei', 'tianlei'])
  // Turning the clock back does not bring a second judgement: the timing stands and no draw is
  // taken.
  setDay('20261230')
  assert.deepEqual([start(save), tianShi.keyOf(save)], ['tianlei', 'tianlei'])
  setDay('20270101')
  assert.deepEqual([tianShi.info(save).valid, tianShi.duJieMul(save)], [false, 1])
  assert.equal(start(save, 0.85), 'jieyun')
})

test('each timing favours one feature, twice as much from post level 7', () => {
  const readers = [
    tianShi.daoYunMul,
    tianShi.duJieMul,
    tianShi.starStepAdd,
    tianShi.youliAdd,
    tianShi.jieWeightMul,
  ]
  // Columns follow the order of the readers, with 1 as neutral for a multiplier and 0 for an
  // addition. What doubles is the bonus, not the factor: 1.5 becomes 2, and 0.9 becomes 0.8.
  const cases: [key: TimingKey, plain: number[], doubled: number[]][] = [
    ['lingchao', [1.5, 1, 0, 0, 1], [2, 1, 0, 0, 1]],
    ['tianlei', [1, 0.9, 0, 0, 1], [1, 0.8, 0, 0, 1]],
    ['xingyi', [1, 1, 2, 0, 1], [1, 1, 4, 0, 1]],
    ['xianmen', [1, 1, 0, 1, 1], [1, 1, 0, 2, 1]],
    ['jieyun', [1, 1, 0, 0, 2], [1, 1, 0, 0, 3]],
  ]
  for (const [key, plain, doubled] of cases) {
    const effects = (lv: number) =>
      readers.map(read => read({ ...withPost(lv), tianShi: { date: '20261231', key } }))
    assert.deepEqual([effects(6), effects(7)], [plain, doubled], key)
  }
})

test("tomorrow's timing is chosen once a day, and counts for that day alone", () => {
  assert.equal(tianShi.pick(withPost(4), 'xingyi').msg, '需仙职 5 级方可自选天时...')
  const save = withPost(5)
  assert.equal(tianShi.pick(save, 'rain').msg, '无此天时...')
  assert.equal(tianShi.pick(save, 'xingyi').msg, '已定明日天时「星移日」')
  // The choice made on the 31st still counts as used on the 30th, so an earlier clock gives no
  // extra one.
  setDay('20261230')
  assert.equal(tianShi.pick(save, 'jieyun').msg, '今日已自选天时，请明日再试...')
  setDay('20270101')
  assert.deepEqual([start(save), tianShi.info(save).pickLeft], ['xingyi', 1])
  tianShi.pick(save, 'jieyun')
  // The choice was for the 2nd. Since that day is skipped, it lapses and the 3rd draws afresh.
  setDay('20270103')
  assert.equal(start(save, 0), 'lingchao')
})

test('a timing that does not exist is never applied', () => {
  const save = Object.assign(withPost(5), { tianShi: 7, tianShiPick: { forDay: '20261231', key: 'rain' } })
  assert.equal(start(save, 0), 'lingchao')
  assert.deepEqual(save.tianShiPick, { day: '', forDay: '20261231', key: '' })
})
