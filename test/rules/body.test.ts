/*
 * Checks how the five tiers of the body are raised, named and counted as power. refined builds a
 * save from a level and the five tier levels; info then tells what each tier needs and what holds
 * it back, while upgrade enforces the same limits and changes the save.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { daoWenMax, info, mainName, upgrade, zhanLiOf } from '../../game/core/body'
import { saveWith } from '../host'

const refined = (acLev: number, tiZhi: number[]) => saveWith({ xiuWei: { acLev }, lianTi: { tiZhi } })

test('a level takes the whole set or nothing, and tells the whole power of its tier', () => {
  const save = Object.assign(refined(20, [1, 0, 0, 0, 0]), {
    equipBag: 'A2A0,2;A2B0,1;A2D0,1',
    danYaoBag: 'B2A0,1',
  })
  assert.equal(upgrade(save, 0).msg, '缺少固元盔(筑基)等法宝丹药，炼体失败……')
  assert.deepEqual(
    info(save)[0].mats.map(mat => mat.have),
    [true, true, false, true, true],
  )
  // Adds the one item that was absent. The upgrade then takes one of each, so a spare A2A0 stays
  // in the bag.
  save.equipBag += ';A2C0,1'
  assert.ok(info(save)[0].canUp)
  // Level 1 of this tier is worth 120, as a later test shows, and the message gives the total at
  // level 2, not the gain of 1200.
  assert.equal(upgrade(save, 0).msg, '炼体成功！筑基灵体，战力+1320')
  assert.deepEqual([save.equipBag, save.danYaoBag, save.xiuWei.zhanLi], ['A2A0,1', '', 3305 + 1320])
})

test('a tier stops at the realm, or at the tier before it', () => {
  assert.equal(upgrade(saveWith(), 0, true).msg, '达到炼气期后开启...')
  // Level 140 is realm 14, which the first tier has reached. A later tier may rise just while the
  // one before it stands higher, so 5 after 5 is blocked and 5 after 15 is not.
  const save = refined(140, [15, 5, 5, 0, 0])
  assert.equal(upgrade(save, 0, true).msg, '灵体不能超过自身境界...')
  assert.equal(upgrade(save, 2, true).msg, '需先提升前一阶体质...')
  assert.deepEqual(
    info(save).map(row => [row.name, row.targetName, row.mats.length, row.limitMsg]),
    [
      ['道祖灵体', '已至上限', 0, ''],
      ['化神王体', '炼虚王体', 5, ''],
      ['化神道体', '炼虚道体', 5, '需先提升化神王体'],
      ['凡体', '炼气圣体', 5, ''],
      ['凡体', '炼气仙体', 5, '需先提升凡体'],
    ],
  )
})

test('at the highest level a tier waits for nothing', () => {
  const save = refined(130, [13, 14, 14, 13, 13])
  assert.deepEqual(
    info(save).map(row => row.limitMsg),
    ['灵体不能超过自身境界', '', '', '', '需先提升大罗圣体'],
  )
  assert.equal(upgrade(save, 2, true).msg, '已至上限...')
})

test('the strongest tier names the body, and suppression caps every level', () => {
  assert.equal(mainName(saveWith()), '凡体')
  const save = refined(90, [3, 2, 2, 2, 2])
  // The last tier at level 2 outweighs the first at level 3.
  assert.equal(mainName(save), '筑基仙体')
  // The second argument caps the level of each tier: 0 leaves no power, 1 counts them all at level
  // 1.
  assert.deepEqual([zhanLiOf(save, 0), zhanLiOf(save, 1)], [0, 120 + 240 + 480 + 960 + 1920])
})

test('the body bears dao patterns by realm and by its two highest tiers', () => {
  const cases = [
    [69, 9, 9, 0],
    [70, 6, 6, 0],
    [70, 8, 0, 3],
    [70, 7, 7, 9],
    [80, 7, 0, 3],
    [80, 8, 0, 9],
    [100, 0, 0, 9],
  ]
  // Unlike the function of this name in config, this one takes a save. From realm 7 on, the fourth
  // tier alone gives 3 until it and the realm both reach 8; a fifth tier of 7 gives 9 at once, and
  // at level 100 the body no longer matters.
  for (const [acLev, sheng, xian, max] of cases)
    assert.equal(daoWenMax(refined(acLev, [9, 9, 9, sheng, xian])), max)
})
