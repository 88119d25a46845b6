/*
 * Plays the trials of the legacy rules on small saves, first as a list, then as challenges with
 * scripted draws. A won challenge returns a victory that offers rewards to choose from; handing
 * that victory and one reward code to takeReward is what changes the save and moves the trial on.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { challenge, takeReward, trials } from '../../game/core/legacy'
import { onDraws } from '../draws'
import { saveWith } from '../host'

const player = (acLev: number, root: number, chuanCheng = '') =>
  saveWith({ xiuWei: { acLev }, lingGen: { cur: [root, 0, 0, 0, 0] }, chuanCheng })

test('every realm reached has a trial, fought with the power of that realm', () => {
  assert.deepEqual(
    [0, 140].map(acLev => trials(player(acLev, 0, '{"0":3}')).length),
    [0, 14],
  )
  // Level 20 has reached two realms, so two trials are listed. The first stored rank belongs to
  // idx 1: 10 there reads as cleared, and the absent second one counts as 0.
  assert.deepEqual(trials(player(20, 0, '[10]')), [
    {
      idx: 1,
      name: '上古传承·炼气期',
      level: 10,
      levelStr: '已通关',
      myZl: '1205',
      dsZl: '8400',
      enough: false,
      cleared: true,
    },
    {
      idx: 2,
      name: '上古传承·筑基期',
      level: 0,
      levelStr: '修士',
      myZl: '3305',
      dsZl: '1.2万',
      enough: false,
      cleared: false,
    },
  ])
})

test('a challenge is refused without a draw', () => {
  const save = player(20, 100, '[10]')
  // With two realms reached, -1 and 3 name no trial; 1 is cleared already and 2 fails on power.
  assert.deepEqual(
    [-1, 3, 1, 2].map(djj => onDraws([], () => challenge(save, djj)).msg),
    [
      '请先选择神念...',
      '请先选择神念...',
      '该境界传承已通关...',
      '压制境界后战力不足，请先提升该境界战力...',
    ],
  )
})

test('enough power can still lose, and no standing bonus helps', () => {
  const save = player(100, 0)
  save.jinXing.owned = [...Array(28).keys()]
  const result = onDraws([0.5, 0.5], () => challenge(save, 1))
  assert.deepEqual(result, { ok: true, msg: '不敌上古修士(炼气期)，传承之路受阻...', victory: null })
})

test('a rank is cleared by taking its reward, not by winning', () => {
  const save = player(39, 100)
  const result = onDraws([0.5], () => challenge(save, 3))
  assert.ok(result.ok && result.victory)
  assert.equal(result.msg, '挑战成功！战胜上古修士，领取金丹期·黄传承宝物（择一）')
  assert.deepEqual([save.chuanCheng, save.equipBag], ['', ''])

  assert.equal(takeReward(save, result.victory, result.victory.rewards[0].code).msg, '获得传承金光剑(金丹)！')
  assert.deepEqual(
    [save.chuanCheng, save.equipBag, trials(save)[2].levelStr],
    ['[null,null,1]', 'A3A0,1', '天骄'],
  )
})
