/*
 * Starts a game from each named save and checks that it stands in the expected life and realm,
 * with its daily allowances whole. The code file beside each save must decode to the same
 * cultivation record.
 */
import assert from 'node:assert/strict'
import { readFileSync } from 'node:fs'
import { test } from 'node:test'
import { _levelStr, cycleOf, djjOf } from '../../game/core/config'
import { wuDaoLeft } from '../../game/core/economy'
import { decode } from '../../game/core/savecode'
import * as tianShenQi from '../../game/core/tianShenQi'
import { cultLeft } from '../../game/core/xiuwei'
import { startGame } from '../host'
import { at } from './life'
import { lifeSave, SAVE_NAMES, saveCodeFile } from './saves'

/**
 * Names that are no realm of the first life. Any other falls back to `1 ${name}`, so 筑基期 must read
 * "1 筑基期".
 */
const LATER: Record<string, string> = { 圆满: '1 道祖境', 二周目: '2 金仙境', 三周目: '3 合体期' }

for (const name of SAVE_NAMES) {
  test(`the save ${name} starts into a fresh day, and its code can be read`, () => {
    const game = startGame({ save: lifeSave(name) })
    const save = game.saved()
    assert.equal(`${cycleOf(save)} ${_levelStr[djjOf(save)]}`, LATER[name] ?? `1 ${name}`)
    at(game.clock.now, () => assert.deepEqual([cultLeft(save), wuDaoLeft(save)], [1, 1]))
    const { on, pendingPick } = tianShenQi.state(save)
    assert.ok(!on && !pendingPick, 'an artifact lies over the main screen')

    const read = decode(readFileSync(saveCodeFile(name), 'utf8'))
    assert.ok(read.ok)
    // `lifeSave` parses its file anew, so the comparison is with a copy that the started game has
    // not touched.
    assert.deepEqual(read.save.xiuWei, lifeSave(name).xiuWei)
  })
}

test('an unknown name is told with the known ones', () => {
  // 太乙 is only part of the key 太乙境, and names must match whole.
  assert.throws(() => lifeSave('太乙'), /太乙境 大罗境/)
})
