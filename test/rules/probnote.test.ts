import assert from 'node:assert/strict'
import { test } from 'node:test'
import { defaultSave } from '../../game/core/data'
import { build, pct, pctRate } from '../../game/core/probnote'

test('chances read short and round halves up', () => {
  const points: [number, string][] = [
    [4.8, '4.8%'],
    [25, '25%'],
    [0.465, '0.47%'],
    [0.265, '0.27%'],
    [3 * 0.02 * 100, '6%'],
  ]
  for (const [value, text] of points) assert.equal(pct(value), text)
  assert.deepEqual([0.2, 0.8, 0.125].map(pctRate), ['20%', '80%', '13%'])
})

test('a notice is made anew each time, and only under its own key', () => {
  const save = defaultSave()
  const notice = build('treasure', save)
  notice?.notes.push('mine')
  assert.equal(build('treasure', save)?.notes.length, 5)
  for (const key of ['Treasure', 'constructor', '']) assert.equal(build(key, save), null)
})
