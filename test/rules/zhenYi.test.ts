/*
 * Plays the zhenYi module over saves built in memory and compares the order of its acts, its
 * refusals and the resulting bonuses with fixed values. seeker supplies known roots and ample
 * fuel, and course repeats zhen until it is refused, so a whole progression reads as one line of
 * text. zhen changes the save it is given, so later assertions in a test build on the calls before
 * them. The last two tests skip the acts and work on stored records directly.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Save, ZhenYi } from '../../game/core/save'
import * as zhenYi from '../../game/core/zhenYi'
import { onDraws } from '../draws'
import { saveWith } from '../host'

const FUEL = 'B14A5'

/**
 * The roots differ in size because the order of acts follows them, and two are equal at 100 to
 * settle ties. The 99 pieces of fuel outlast the longest course here, 14 acts, so a course ends
 * for some other reason than an empty bag.
 */
const seeker = (cycle: number, djj: number) =>
  saveWith({
    xiuWei: { acLev: djj * 10 },
    transcend: { cycle, quan: [4] },
    lingGen: { cur: [140, 280, 100, 100, 50] },
    yiLingGen: { vals: [640, 160, 320] },
    xianLingGen: { vals: [360, 360] },
    danYaoBag: `${FUEL},99`,
  })

/** Acts until one is refused: what each did, and the refusal. */
function course(save: Save): { acts: string; end: string } {
  const acts: string[] = []
  for (;;) {
    const result = onDraws([], () => zhenYi.zhen(save, FUEL))
    if (!result.ok) return { acts: acts.join(' '), end: result.msg }
    // A single act is logged by the axis it hit, while the other phases are logged by their own
    // name.
    acts.push(result.phase === 'spread' ? result.targets[0] : result.phase)
  }
}

test('a whole life: the blessing, nine axes by group and root, all at once, the perfection', () => {
  const save = seeker(3, 14)
  save.yiLingGen.pend = { idx: 0, val: 60 }
  // One boost, nine single acts, three group acts and the last make 14. Within a group the largest
  // root goes first, 280 (wu1) before 140 (wu0), and the equal roots wu2 and wu3 go by index. The
  // group acts lift nine axes from 1 to 4, hence the levelSum of 36 below.
  assert.deepEqual(course(save), {
    acts: 'boost wu1 wu0 wu2 wu3 wu4 san0 san2 san1 yin0 group group group max',
    end: '本世真意已悟满 14 次（每境 1 次，转世后可重悟）...',
  })
  assert.deepEqual(save.zhenYi, {
    wu: [4, 4, 4, 4, 4],
    san: [4, 4, 4],
    yin: [4],
    acts: 14,
    ax: { s: 10, key: 'yin0' },
  })
  // The perfection levels the roots within each list and leaves no pend behind. Fourteen acts
  // leave 99 - 14 = 85 pieces of fuel.
  assert.deepEqual(
    [save.lingGen.cur, save.yiLingGen, save.xianLingGen, save.danYaoBag],
    [[440, 440, 440, 440, 440], { vals: [420, 420, 420] }, { vals: [420, 420] }, `${FUEL},85`],
  )
  const { phase, maxed, levelSum, left, nextKey } = zhenYi.info(save)
  assert.deepEqual([phase, maxed, levelSum, left, nextKey], ['max', true, 36, 0, ''])
})

test('the acts of a realm share their axis, and a kept blessing counts as its acts', () => {
  const save = seeker(5, 3)
  assert.equal(course(save).acts, 'boost boost boost wu1 wu1 wu1 wu0 wu0 wu0')
  assert.equal(save.transcend?.lingGenBoost, 3)
  // The blessing survives in lingGenBoost when the record is gone. Its 3 count against the nine
  // acts of this realm and cycle, so six are left and no boost is repeated.
  delete save.zhenYi
  assert.equal(course(save).acts, 'wu1 wu1 wu1 wu0 wu0 wu0')

  const moved = Object.assign(seeker(4, 2), { transcend: { cycle: 4, quan: [4], lingGenBoost: 2 } })
  zhenYi.zhen(moved, FUEL)
  // Once its root is 0, the axis just begun is not continued, and the choice falls on another
  // root.
  moved.lingGen.cur[1] = 0
  assert.equal(zhenYi.info(moved).nextLabel, '金灵根')
})

test('missing roots are passed over early, and block the late stage', () => {
  // In the late stage the three roots that are present no longer get acts of their own. One
  // missing yi root is enough to block, while a xian list of [9, 0] passes as complete. The last
  // row has both groups but lacks two of the five basic roots.
  const cases: [yi: number[], xian: number[], block: string][] = [
    [[0, 0, 0], [0, 0], '需先凝齐异灵根与仙灵根'],
    [[0, 9, 9], [9, 0], '需先凝齐异灵根'],
    [[9, 9, 9], [0, 0], '需先凝聚仙灵根'],
    [[9, 9, 9], [9, 0], '需先感悟全部九轴真意'],
  ]
  for (const [yi, xian, block] of cases) {
    const save = Object.assign(seeker(3, 12), { yiLingGen: { vals: yi }, xianLingGen: { vals: xian } })
    save.lingGen.cur = [30, 30, 20, 0, 0]
    assert.deepEqual(course(save), { acts: 'boost', end: `${block}（九轴齐备后方可群体感悟）...` })
  }
  const save = Object.assign(seeker(3, 6), { yiLingGen: { vals: [0, 0, 0] } })
  save.lingGen.cur = [0, 0, 0, 0, 0]
  assert.deepEqual(course(save), { acts: 'boost', end: '暂无可悟的真意（灵根未凝或境界未至）...' })
  save.lingGen.cur = [30, 30, 20, 0, 0]
  // Six acts are allowed and the boost took one. The present roots take turns, equal ones by
  // index, and the two roots at 0 are skipped.
  assert.equal(course(save).acts, 'wu0 wu1 wu2 wu0 wu1')
  assert.deepEqual(
    zhenYi.info(save).groups.map(({ groupLock, axes }) => [groupLock, axes[0].lockMsg]),
    [
      [false, ''],
      [true, '需先凝出异灵根'],
      [true, '需真仙境后解锁'],
    ],
  )
})

test('the gate, then the fuel, cheapest first; a refusal changes nothing', () => {
  // Each save fails a single condition: too low a cycle, no quan, or realm 0.
  const gates = [seeker(2, 5), { ...seeker(3, 5), transcend: { cycle: 3 } }, seeker(3, 0)]
  assert.deepEqual(
    gates.map(save => zhenYi.gate(save).reason),
    ['cycle', 'quan', 'realm'],
  )
  const save = seeker(3, 5)
  assert.equal(zhenYi.zhen(save, FUEL).msg, '已感悟')
  // Seven kinds are in the two bags, but four qualify for the next act. D1A5 is left out because
  // its realm is too low, as its refusal below confirms.
  Object.assign(save, { danYaoBag: 'B3B5,1;B3A5,1;B2A5,1;B3A4,1;H3A5,1', danCaiBag: 'D1A5,1;D2A5,1' })
  assert.deepEqual(
    zhenYi.candidates(save).map(fuel => fuel.code),
    ['B2A5', 'D2A5', 'B3A5', 'B3B5'],
  )
  // Comparing the whole save as text would reveal a change in any stored field, not just in the
  // bags.
  const before = JSON.stringify(save)
  assert.deepEqual(
    ['', 'H3A5', 'D1A5', 'D3A5'].map(code => zhenYi.zhen(save, code).msg),
    [
      '请先选择一件神品丹药或丹材为薪...',
      '薪材须为神品丹药或丹材，此件不合...',
      '该次所需薪材境界不足（需筑基期及以上）...',
      '背包中已无此件，请重新选择...',
    ],
  )
  assert.equal(JSON.stringify(save), before)
  assert.equal(zhenYi.zhen(save, 'D2A5').msg, '悟得木灵根真意 1 层，主灵根+5%')
})

test('a bonus is the level times the root against its anchor', () => {
  const save = seeker(3, 10)
  // For instance, wu[1] has level 2 on the root of 280, and at 5 a level lingGenPts comes to 10.
  // The level of 0 at wu[2] goes with the 0 of hpMul.
  save.zhenYi = { wu: [1, 2, 0, 7, 0], san: [1, 2, 1], yin: [1], acts: 9 }
  const { atkMul, lingGenPts, hpMul, cultMul, jieKangPp, zlMul, deMul } = zhenYi
  assert.deepEqual(
    [atkMul, lingGenPts, hpMul, cultMul, jieKangPp, zlMul, deMul].map(outlet => outlet(save)),
    [0.025, 10, 0, 0.1, 5, 0.05, 0.025],
  )
  assert.equal(zhenYi.yjBonusOf(save, 4), 10)
  // The same levels give twice the deMul one realm higher, so this bonus must be worked out from
  // the current realm and not kept.
  save.xiuWei.acLev = 110
  assert.equal(deMul(save), 0.05)
})

test('older and damaged records are read within the cap', () => {
  const read = (stored: unknown) => zhenYi.state({ ...seeker(3, 10), zhenYi: stored as ZhenYi })
  // Fractions are cut, text counts as 0 and absent groups are filled in. The missing acts are
  // rebuilt from the levels, 2 + 1 = 3.
  assert.deepEqual(read({ wu: [2, 1.5, 'x'] }), { wu: [2, 1, 0, 0, 0], san: [0, 0, 0], yin: [0], acts: 3 })
  // Both the level of 50 and the 99 acts come down to 10, and the surplus second entry is dropped.
  assert.deepEqual(read({ yin: [50, 1], acts: 99 }), {
    wu: [0, 0, 0, 0, 0],
    san: [0, 0, 0],
    yin: [10],
    acts: 10,
  })
  assert.equal(read('damaged').acts, 0)
})
