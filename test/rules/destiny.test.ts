/*
 * Runs the rules of the natal treasure on small saves and checks the texts, powers and messages
 * they give. A treasure is one text: a default share, five numbers with one digit per realm, and
 * after the semicolon a share for each realm in turn. The first tests read such texts into rows
 * and sums, the later ones change them through refine and zhuanLing. Shares count in
 * ten-thousandths, and the lists given to onDraws fix the outcome of chance.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getXiuWeiZhanLi } from '../../game/core/config'
import {
  daoWenReady,
  eligibleJJ,
  fromStr,
  jingJieFull,
  MAX_JING_JIE,
  materialsFor,
  maxRefineTier,
  refine,
  rows,
  summary,
  zhanLiOf,
  zhuanLing,
  zhuanLingDans,
} from '../../game/core/destiny'
import { addToBag } from '../../game/core/items'
import { onDraws } from '../draws'
import { saveWith } from '../host'

/** A player of 元婴期 with this treasure and one of the item. */
function owner(benMing: string, code = 'A1A0') {
  const save = saveWith({ xiuWei: { acLev: 40 }, benMing })
  addToBag(save, code, 1)
  return save
}

test('the rows of a natal treasure tell its layers, shares and power', () => {
  // The last digit of each number belongs to the first realm, so 59 means nine layers in 炼气期 and
  // five in 筑基期. They are worth 2160 and 13200, which the share of 5000 halves to 1080 and 6600.
  const natal = fromStr('1000,59,59,59,59,59;5000,5000')
  assert.deepEqual(rows(natal), [
    {
      jj: 1,
      name: '炼气期',
      wxs: [9, 9, 9, 9, 9],
      min: 9,
      max: 9,
      per: 5000,
      perStr: '50.00%',
      chongStr: ['九重', '九重', '九重', '九重', '九重'],
      acZl: 2160,
      zl: 1080,
    },
    {
      jj: 2,
      name: '筑基期',
      wxs: [5, 5, 5, 5, 5],
      min: 5,
      max: 5,
      per: 5000,
      perStr: '50.00%',
      chongStr: ['五重', '五重', '五重', '五重', '五重'],
      acZl: 13200,
      zl: 6600,
    },
  ])
})

test('texts of every kind are read', () => {
  type Sums = [jj: number, xjj: number, zhanLi: number, zhanLiTotal: number]
  // Two full realms of one layer are worth 240 + 2640 = 2880, of which 10% is 288. A listed share
  // that is unreadable or 0 falls back to the default: with x and 1537 the power is 24 + 405.768,
  // cut to 429.
  const cases: [text: string | undefined, shares: string[], sums: Sums][] = [
    [undefined, [], [0, 0, 0, 0]],
    ['', [], [0, 0, 0, 0]],
    ['damaged', [], [0, 0, 0, 0]],
    ['0,1,0,0,0,0', ['0.00%'], [0, 0, 0, 0]],
    ['1000,11,11,11,11,11', ['10.00%', '10.00%'], [2, 1, 288, 2880]],
    ['1000,101,101,101,101,101', ['10.00%'], [1, 1, 24, 240]], // a realm without layers ends the rows
    ['1000,111,101,111,111,111', ['10.00%', '0.00%', '10.00%'], [3, 1, 2688, 26880]], // 筑基期 lacks wood
    ['20000,1,1,1,1,1', ['0.01%'], [1, 1, 0, 240]],
    ['1000,11,11,11,11,11;x,1537', ['10.00%', '15.37%'], [2, 1, 429, 2880]],
    [' +1000x,1,1,1,1,1;0;rest', ['10.00%'], [1, 1, 24, 240]],
  ]
  for (const [text, shares, [jj, xjj, zhanLi, zhanLiTotal]] of cases) {
    // The strict comparison below covers what is left besides the rows, so a field added to the
    // summary has to be added to the expected sums too.
    const { rows: all, ...sums } = summary(fromStr(text))
    const shown = all.map(row => row.perStr)
    assert.deepEqual(shown, shares, text)
    assert.deepEqual(sums, { count: shares.length, jj, xjj, zhanLi, zhanLiTotal }, text)
  }
})

test('each realm is measured by its plainest sword, up to the last one without loss', () => {
  const nines = '9'.repeat(MAX_JING_JIE + 1) // the digit beyond the last realm is not read
  const all = rows(fromStr(`10000,${Array(5).fill(nines).join()}`))
  assert.equal(all.length, MAX_JING_JIE)
  // For jj 2 this is 36 × 660 = 23760, nine layers of 2640.
  for (const { jj, acZl } of all) assert.equal(acZl, 36 * Number('6'.repeat(jj) + '0'))
  // At a full share zl equals acZl. The product 23999999999999760 lies beyond 2^53, but it is a
  // multiple of four and so still exact as a double.
  assert.equal(all[MAX_JING_JIE - 1].zl, 36 * 666666666666660)
})

test('suppression leaves out the higher rows; a full realm is read wherever it stands', () => {
  const save = owner('1000,59,59,59,59,59;5000,5000')
  // 7680 is 1080 + 6600; with the argument 1 only the first row counts.
  assert.deepEqual([zhanLiOf(save), zhanLiOf(save, 1)], [7680, 1080])
  assert.deepEqual(
    [0, 1, 2].map(djj => jingJieFull(save, djj)),
    [false, true, false],
  )
  // Read from the right, the digits fill realms 6 and 8 and leave the others empty. Level 60 is
  // not ready although realm 6 is full, while 80 and 120 are ready in spite of the gaps below.
  const benMing = `1000,${Array(5).fill('90900000').join()}`
  const ready = [60, 70, 80, 120].map(acLev => daoWenReady(saveWith({ xiuWei: { acLev }, benMing })))
  assert.deepEqual(ready, [false, false, true, true])
})

test('a material scatters its layers, and the share rises with the lowest of them', () => {
  // In the second case the lowest element stays at 5, so both draws go to layers and the share
  // keeps its 2000. In the last one the lowest rises from 0 to 1 in 筑基期, and the second draw lifts
  // that share from the default 1000 to 2500.
  const cases: [before: string, code: string, draws: number[], after: string, added: number][] = [
    ['', 'A1A0', [0], '1000,1,0,0,0,0', 1],
    ['1000,5,5,5,5,5;2000', 'D1A1', [0, 0.2], '1000,6,6,5,5,5;2000', 2],
    ['1000,9,9,9,9,8;9900', 'B1A2', [0, 0, 0], '1000,9,9,9,9,9;10000', 1], // three layers are lost
    ['1000,11,11,11,11,1', 'C2A0', [0.8, 0.9999], '1000,11,11,11,11,11;1000,2500', 1],
  ]
  for (const [before, code, draws, after, added] of cases) {
    const save = owner(before, code)
    assert.match(
      onDraws(draws, () => refine(save, code)).msg,
      new RegExp(`期本命法宝增长${added}重五行属性$`),
    )
    // The bag held a single material, so an empty list means that it was spent.
    assert.deepEqual([save.benMing, materialsFor(save, 14)], [after, []])
  }
  // No draws are fixed here, so only the total is checked and not how the layers spread.
  assert.match(refine(owner('', 'A1A5'), 'A1A5').msg, /增长16重/)
})

test('a transfer pill raises the share of its own realm', () => {
  const save = owner('1000,11,11,11,10,11', 'B2B0')
  // Neither added pill may be offered: 炼气期 lacks its fourth element, and B2B1 is not a transfer
  // pill.
  save.danYaoBag += ';B1B0,1;B2B1,1'
  const natal = fromStr(save.benMing)
  assert.deepEqual(zhuanLingDans(save, 0, eligibleJJ(natal)), [{ code: 'B2B0', count: 1 }])
  // The treasure reaches realm 2, so realm 3 is the next to refine, unless the player's own realm
  // is lower.
  assert.deepEqual([maxRefineTier(natal, 4), maxRefineTier(natal, 1)], [3, 1])
  assert.equal(
    onDraws([0.5], () => zhuanLing(save, 'B2B0')).msg,
    '成功提升筑基期本命法宝战力比例（10.00% → 30.00%）',
  )
  // The first realm gets a 0 as placeholder, which reads as the default share.
  assert.deepEqual([save.benMing, save.danYaoBag], ['1000,11,11,11,10,11;0,3000', 'B1B0,1;B2B1,1'])
  assert.equal(save.xiuWei.zhanLi, getXiuWeiZhanLi(save.xiuWei.acLev) + 792) // 660 × 4 × 30%
})

test('a refusal keeps the item and draws nothing', () => {
  // 炼气期 is full in layers and share, while 筑基期 has one element of five. Each refusal below follows
  // from this state, from the owner's realm or from the code itself.
  const treasure = '1000,19,9,9,9,9;10000'
  const cases = [
    [refine, 'xxxx', '请先选择祭炼材料'],
    [refine, 'E001', '祭炼材料境界异常...'],
    [refine, 'A5A0', '本命法宝祭炼不能超过自身境界！'],
    [refine, 'A4A0', '本命法宝需按境界依次祭炼，当前最高可祭炼金丹期...'],
    [refine, 'A1A0', '本命法宝每个境界最高祭炼至九重！'],
    [zhuanLing, 'xxxx', '请先选择一颗转灵丹！'],
    [zhuanLing, 'B1B1', '该物品不是转灵丹...'],
    [zhuanLing, 'B0B0', '转灵丹境界异常...'],
    [zhuanLing, 'B3B0', '本命法宝需按境界依次祭炼，请先连续祭炼至金丹期...'],
    [zhuanLing, 'B2B0', '筑基期五行未齐聚，无法提升该境界战力比例...'],
    [zhuanLing, 'B1B0', '炼气期战力已达到上限，重置战力失败...'],
  ] as const
  for (const [rule, code, msg] of cases) {
    const save = owner(treasure, code)
    assert.equal(onDraws([], () => rule(save, code)).msg, msg)
    // A freshly built owner is the yardstick, so a change anywhere in the save would show, not
    // just a lost item.
    assert.deepEqual(save, owner(treasure, code))
  }
  // This owner holds only the default A1A0, so the material asked for passes the realm checks and
  // fails on the count.
  assert.equal(refine(owner(treasure), 'A2A0').msg, '祭炼材料不足，请重新选择...')
  assert.equal(zhuanLing(owner(treasure), 'B1B0').msg, '转灵丹不足，请重新选择...')
  assert.equal(zhuanLing(owner('', 'B1B0'), 'B1B0').msg, '请先进行本命法宝祭炼!')
})
