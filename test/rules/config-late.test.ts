/*
 * Checks the late-game tables and formulas of config: limits by cycle, the root blessing, the
 * great daos and the stars. The functions are called with bare saves or plain numbers, including
 * damaged ones, and the expected values sit on both sides of each step. The last two tests compare
 * the tables with one another, so that names, counts and quadrants cannot drift apart unnoticed.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import * as config from '../../game/core/config'
import type { Save } from '../../game/core/save'

/**
 * The cast lets a save hold a single field, so the functions under test must cope without the
 * rest.
 */
const inCycle = (cycle: unknown) => ({ transcend: { cycle } }) as Save
const blessed = (lingGenBoost: unknown) => ({ transcend: { lingGenBoost } }) as Save

test('daily limits grow with the cycle up to their caps', () => {
  // Each cycle after the first adds 2, 1 and 2, until the limits stop at 9, 9 and 14. The row for
  // cycle 12 is there for the second limit, which is still at 4 in cycle 4.
  const cases = [
    { save: null, evolve: 3, cut: 1, extra: 8 },
    { save: inCycle(1), evolve: 3, cut: 1, extra: 8 },
    { save: inCycle(2), evolve: 5, cut: 2, extra: 10 },
    { save: inCycle(3), evolve: 7, cut: 3, extra: 12 },
    { save: inCycle(4), evolve: 9, cut: 4, extra: 14 },
    { save: inCycle(12), evolve: 9, cut: 9, extra: 14 },
  ]
  for (const { save, evolve, cut, extra } of cases) {
    const limits = [
      config.xianTiEvoDayMaxOf(save),
      config.xianTiCutDayMaxOf(save),
      config.daDaoZtExtraCapOf(save),
    ]
    assert.deepEqual(limits, [evolve, cut, extra], JSON.stringify(save))
  }
  assert.equal(config.daDaoZtExtraCapOfCycle(), 8)
  assert.equal(config.daDaoZtExtraCapOfCycle(0), 8)
  // A fraction is cut off: 3.9 counts as cycle 3, hence 8 + 2 × 2 = 12.
  assert.equal(config.daDaoZtExtraCapOfCycle(3.9), 12)
})

test('the root blessing adds draws; a missing or damaged level adds none', () => {
  // Infinity is a number, yet it has to count as damaged, or the draws would have no end.
  for (const save of [null, {} as Save, blessed(undefined), blessed(-1), blessed('x'), blessed(Infinity)]) {
    assert.equal(config.lingGenBoostLv(save), 0)
    assert.equal(config.lingGenBoostOn(save), false)
    assert.equal(config.lingGenBoostRolls(save), 1)
  }
  assert.equal(config.lingGenBoostLv(blessed(2.7)), 2)
  assert.equal(config.lingGenBoostOn(blessed(2.7)), true)
  // The level is cut to 2 and comes on top of the one ordinary draw.
  assert.equal(config.lingGenBoostRolls(blessed(2.7)), 3)

  assert.equal(config.zhenYiBoostDescOf(0), '塑灵丹 / 异 / 仙灵丹两次取大 · 五行其余可为 0（上限不变）')
  // The pattern takes the one character between 丹 and 次, the number of draws, which is the level
  // plus 1. Up to eight it is written in Chinese, from nine on as a digit.
  const rolls = [1, 2, 7, 8].map(lv => /丹(.)次/.exec(config.zhenYiBoostDescOf(lv))?.[1])
  assert.deepEqual(rolls, ['两', '三', '八', '9'])
})

test('great daos: meditations, favour and daily purchases by realm', () => {
  const cases = [
    { djj: 9, ding: 3, favour: 20, caps: { xian: 5, hou: 50 } },
    { djj: 11, ding: 3, favour: 20, caps: { xian: 5, hou: 50 } },
    { djj: 12, ding: 5, favour: 30, caps: { xian: 5, hou: 50 } },
    { djj: 13, ding: 7, favour: 40, caps: { xian: 9, hou: 99 } },
    { djj: 14, ding: 7, favour: 50, caps: { xian: Infinity, hou: Infinity } },
  ]
  // The caps change at realms 13 and 14, while meditations and favour already rise at 12. In the
  // last realm purchases have no limit, so the text below names just the two realms that have one.
  for (const { djj, ding, favour, caps } of cases) {
    assert.equal(config.daDaoDingOf(djj), ding, `meditations at ${djj}`)
    assert.equal(config.getDaDaoQingLaiP(djj), favour, `favour at ${djj}`)
    assert.deepEqual(config.daDaoCanCap(djj), caps, `purchases at ${djj}`)
  }
  assert.equal(config.daDaoCanCapText(), '太乙境 先天 5 / 后天 50 · 大罗境 先天 9 / 后天 99')
})

test('a great dao grows dearer with the daos already owned', () => {
  // A price holds up to one dao short of the next threshold: 1499 still costs as much as 1000.
  // Counts that are negative or not a number fall into the cheapest tier.
  const cases = [
    { owned: Number('x'), xian: 25, hou: 3 },
    { owned: -5, xian: 25, hou: 3 },
    { owned: 0, xian: 25, hou: 3 },
    { owned: 999, xian: 25, hou: 3 },
    { owned: 1000, xian: 100, hou: 12 },
    { owned: 1499, xian: 100, hou: 12 },
    { owned: 1500, xian: 250, hou: 30 },
    { owned: 2000, xian: 750, hou: 90 },
    { owned: 2999, xian: 2000, hou: 240 },
  ]
  for (const { owned, xian, hou } of cases) {
    assert.equal(config.daDaoCanPrice(true, owned), xian, `innate at ${owned}`)
    assert.equal(config.daDaoCanPrice(false, owned), hou, `acquired at ${owned}`)
  }
  // The last range closes at 3000 itself, whereas the others end one below the next threshold.
  assert.deepEqual(
    config.daDaoCanUpTiers.map((_, idx) => config.daDaoCanUpRangeText(idx)),
    ['0~999 条', '1000~1499 条', '1500~1999 条', '2000~2499 条', '2500~3000 条'],
  )
  assert.equal(
    config.daDaoCanUpText(),
    '后天 / 先天 单价 3 / 25 → 12 / 100 → 30 / 250 → 90 / 750 → 240 / 2000 道韵' +
      '（已悟 1000 / 1500 / 2000 / 2500 条起逐档上浮）',
  )
})

test('every dao, star and nature has a name of its own', () => {
  // Each modifier is paired with each root, one list to a modifier; concat below spreads these
  // lists into the names that stand by themselves.
  const joined = config.daDaoModifiers.map(mod => config.daDaoRoots.map(root => `${mod}${root}之道`))
  const acquired = config.daDaoHou.concat(...joined)
  assert.equal(config.daDaoXian.length, config.daDaoXianN)
  assert.equal(acquired.length, config.daDaoHouN)
  // One set for both kinds also catches a name that is innate and acquired at once.
  assert.equal(new Set([...config.daDaoXian, ...acquired]).size, config.daDaoTotal)

  assert.equal(new Set(config.zhouTianGang).size, config.zhouTianGangN)
  assert.equal(new Set([...config.zhouTianGang, ...config.zhouTianSha]).size, config.zhouTianXiaoN)
})

test('the mansions share out all stars, and each carries one golden nature of its quadrant', () => {
  const perQuadrant = [0, 0, 0, 0]
  // q is the quadrant and du the number of stars of a mansion; the four sums make 365.
  for (const { q, du } of config.zhouTianMansions) perQuadrant[q] += du
  assert.deepEqual(perQuadrant, [75, 98, 80, 112])
  assert.equal(75 + 98 + 80 + 112, config.zhouTianTotal)

  const quadrantOf = new Map(config.zhouTianMansions.map(({ name, q }) => [name, q]))
  const mansions = config.jinXingGroups.map(group => group.list.map(nature => nature[0]))
  for (const group of mansions) {
    // A group must name one mansion of each quadrant, in this order. A misspelt name finds no
    // quadrant and fails here.
    assert.deepEqual(
      group.map(name => quadrantOf.get(name)),
      [0, 1, 2, 3],
    )
  }
  // join flattens the nested lists into one text with commas, which works as long as no name
  // contains a comma itself. A mansion used twice would bring the count below 28.
  assert.equal(new Set(mansions.join().split(',')).size, 28)
})
