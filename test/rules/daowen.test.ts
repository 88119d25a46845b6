/*
 * Checks the stones and inscribed entries kept in the save's daoWen record: mending it, gaining
 * stones, spending them on entries, fusing them and adding up the totals. Stones are six counts
 * indexed by quality 0 to 5, and an entry holds a type t, a value v and a quality q. The stones
 * that are gained or fused are what engraving spends, and the entries then feed the totals. Random
 * steps run on fixed draws.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import * as daowen from '../../game/core/daowen'
import type { Save } from '../../game/core/save'
import { onDraws } from '../draws'
import { saveOf } from '../fixtures'
import { saveWith } from '../host'

const withStones = (acLev: number, stones: number[]) => saveWith({ xiuWei: { acLev }, daoWen: { stones } })

test('an old or damaged record is mended, and some entries follow the table of today', () => {
  // The type 3 entry gets today's 12 in place of its stored 1, while type 1 keeps its value. The
  // null is dropped.
  const entries = [{ t: 3, v: 1, q: 2 }, null, { t: 1, v: 1, q: 2 }]
  // A fraction loses its part after the point, negative and text counts become 0, and missing
  // qualities are filled up to six.
  const old = saveOf({ daoWen: { stones: [1.5, -1, '3', 4, 5], benming: entries, fati: 'x' } })
  assert.deepEqual(daowen.ensure(old), {
    stones: [1, 0, 0, 4, 5, 0],
    benming: [
      { t: 3, v: 12, q: 2 },
      { t: 1, v: 1, q: 2 },
    ],
    fati: [],
    yiJing: [],
  })
  const bare = {} as Save
  // Qualities are clamped, so 9 is stored as 5 and -1 as 0. Without a count one stone is added.
  assert.deepEqual([daowen.addStone(bare, 9, 2), daowen.addStone(bare, -1)], [5, 0])
  assert.deepEqual(bare.daoWen.stones, [1, 0, 0, 0, 0, 2])
})

test('a dropped stone takes its steps in order, each drawing only when it may', () => {
  const plain = saveWith()
  const gathering = saveWith({ lingChong: { levels: [40, 40, 40, 40] } })
  const lucky = saveWith({ lingChong: { levels: [40, 40, 40, 40] }, transcend: { quan: [4] } })
  // The first draw sets the base quality. A bonus of true raises it without a draw, a number is a
  // chance: 0.24 passes 0.25. Pets at 40 give 40%, so 0.39 passes and 0.4 does not. For the plain
  // save two sure raises on 0.95 end at 4; the extra draw of the lucky save can reach 5.
  const drops: [Save, bonus: number | boolean, add: number, draws: number[], quality: number][] = [
    [plain, false, 0, [0.59], 0],
    [plain, true, 0, [0], 1],
    [plain, 0.25, 0, [0.6, 0.24], 2],
    [plain, 0.25, 0, [0.99, 0], 4],
    [plain, true, 1, [0.95], 4],
    [gathering, 0, 1, [0, 0.39], 2],
    [gathering, 0, 0, [0.99, 0], 4],
    [lucky, 0, 0, [0, 0.4, 0.34], 0],
    [lucky, 0, 0, [0.95, 0, 0.32], 5],
  ]
  for (const [save, bonus, add, draws, quality] of drops) {
    assert.equal(
      onDraws(draws, () => daowen.gainStone(save, bonus, add)),
      quality,
    )
  }
  // The first five rows share this save, so their stones add up: one each of 0, 1 and 2, and two
  // of 4.
  assert.deepEqual(plain.daoWen.stones, [1, 1, 1, 0, 2, 0])
})

test('a stone inscribes an entry of its quality, or replaces one by another', () => {
  const save = withStones(100, [1, 0, 1, 0, 0, 3])
  const engrave = (qd: number, target: number, draws: number[]) =>
    onDraws(draws, () => daowen.engrave(save, 'benming', qd, target).msg)
  assert.equal(engrave(1, -1, []), '没有「玄」品道纹玉')
  // The refusal costs nothing: this stone of quality 0 is still there in the final count.
  assert.equal(engrave(0, 0, []), '该道纹不存在')
  assert.equal(engrave(2, -1, [0.5]), '铭刻成功：灵根 +12')
  const before = save.xiuWei.zhanLi
  assert.equal(engrave(5, 0, [0]), '重刻成功：战力 +15%')
  assert.ok(save.xiuWei.zhanLi > before, 'the power on the main screen follows')
  // A replacement that equals the old entry is drawn again. Eleven equal draws end with the same
  // entry after all; below, the third draw brings a different one.
  assert.equal(engrave(5, 0, Array(11).fill(0)), '重刻成功：战力 +15%')
  assert.equal(engrave(5, 0, [0, 0, 0.9]), '重刻成功：攻击 +30%')
  assert.deepEqual(save.daoWen.benming, [{ t: 4, v: 30, q: 5 }])
  assert.deepEqual(save.daoWen.stones, [1, 0, 0, 0, 0, 0])
  assert.equal(daowen.inscribe(save, 'benming', 1, 1).msg, '已达当前上限（1 条）')
})

test('each list has a prerequisite and a cap of its own', () => {
  const save = withStones(70, [1])
  const kinds = ['benming', 'fati', 'yijing'] as const
  assert.deepEqual(
    kinds.map(kind => daowen.engrave(save, kind, 0, -1).msg),
    [
      '铭刻本命前置未达成（需该境界本命五行齐聚九重）',
      '铭刻法体前置未达成（需圣体满级）',
      '铭刻意境前置未达成（需装配「仙品或神意」意境：等级=超脱）',
    ],
  )
  // The cap is worked out apart from the prerequisite: it reads 3 for benming although engraving
  // was just refused.
  assert.deepEqual(
    kinds.map(kind => daowen.maxOf(save, kind)),
    [3, 0, 0],
  )
  save.xiuWei.acLev = 100
  // Two slots count for the cap of 2: qualities 4 and 5 at level 999999. C3 is too low in quality,
  // D4A1 in level, and xxxx is empty.
  save.yiJingEquip = JSON.stringify({
    slots: ['A4A999999', 'B5A999999', 'C3A999999', 'D4A1', 'xxxx'],
    baoDi: [0, 0, 0],
  })
  assert.deepEqual(
    kinds.map(kind => daowen.maxOf(save, kind)),
    [9, 9, 2],
  )
})

test('three stones fuse into one, into a divine one only in the immortal world', () => {
  // Fusing runs upwards and uses what it has just made: 9 become 3, and these become 1, four
  // fusions in all. The message counts stones made, even those consumed on the way.
  const cases: [acLev: number, stones: number[], msg: string, left: number[]][] = [
    [70, [9], '一键合成 4 次 → 得 玄品 ×3 / 地品 ×1', [0, 0, 1, 0, 0, 0]],
    [100, [0, 0, 0, 8, 2], '一键合成 3 次 → 得 仙品 ×2 / 神品 ×1', [0, 0, 0, 2, 1, 1]],
    [90, [0, 0, 0, 8, 2], '一键合成 2 次 → 得 仙品 ×2', [0, 0, 0, 2, 4, 0]],
    [90, [0, 0, 0, 0, 3], '暂无可合成的道纹玉（每档需 3 块、仙→神另需真仙境）', [0, 0, 0, 0, 3, 0]],
    [100, [2, 0, 0, 0, 2, 9], '暂无可合成的道纹玉（每档需 3 块、仙→神需 3 块）', [2, 0, 0, 0, 2, 9]],
  ]
  for (const [acLev, stones, msg, left] of cases) {
    const save = withStones(acLev, stones)
    assert.equal(
      onDraws([], () => daowen.autoFuse(save).msg),
      msg,
    )
    assert.deepEqual(save.daoWen.stones, left)
  }
  assert.equal(daowen.fuse(withStones(70, [3]), 0).msg, '合成成功：3 块「黄」→ 1 块「玄」')
  // The step from 4 to 5 is refused here even with enough stones and rank; fuseShen is the way to
  // it.
  assert.equal(daowen.fuse(withStones(100, [0, 0, 0, 0, 3]), 4).ok, false)
  assert.equal(daowen.fuseShen(withStones(90, [])).msg, '需晋升真仙境方可合成「神品」道纹玉')
  assert.equal(daowen.fuseShen(withStones(100, [])).msg, '需 3 块「仙」品道纹玉方可合成「神品」')
})

test('九转 multiplies the totals, but never the resistance', () => {
  const save = saveWith({ transcend: { quan: [3] } })
  save.daoWen.benming = [
    { t: 1, v: 2, q: 0 },
    { t: 0, v: 10, q: 4 },
  ]
  save.daoWen.yiJing = [
    { t: 1, v: 2, q: 0 },
    { t: 1, v: 2, q: 0 },
    { t: 2, v: 4, q: 0 },
    { t: 3, v: 30, q: 5 },
  ]
  // Types 1, 2 and 3 add up across the lists to 6, 4 and 30. Multiplied by 1.2 and rounded they
  // give 7, 5 and 36, while the 10 of type 0 stays as it is.
  const { sumZhanLi, sumLingGen, sumHp, sumAtk, jieKang } = daowen
  assert.deepEqual(
    [sumZhanLi, sumLingGen, sumHp, sumAtk, jieKang].map(total => total(save)),
    [7, 5, 36, 0, 10],
  )
  // With the entry above this makes five times 10, but the total stops at 40.
  save.daoWen.fati = Array(4).fill({ t: 0, v: 10, q: 4 })
  assert.equal(jieKang(save), 40)
})
