// 鸿蒙悟道: the four methods, the grids of daos, and the notice of chances.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { count, owned } from '../../game/core/daDao'
import { build } from '../../game/core/probnote'
import type { Save } from '../../game/core/save'
import { climbed } from '../climbed'
import { type Game, type Part, saveWith, startOn } from '../host'

const [JIN_XIAN, TAI_YI] = [110, 120]
/** The first eight daos, 天道 to 轮回: enough to have left 金仙境. */
const EIGHT = 'ff'
/**
 * Five meditations fill the day of 太乙境 and exceed the three of 金仙境, so none is left in either
 * realm. The date has to be the day on the test's clock for the count to hold.
 */
const MEDITATED = { daDao: { owned: EIGHT, day: { date: '20260304', count: 5 } } }

function at(acLev: number, daoYun: number, more: Part<Save> = {}): Game {
  // The spread replaces whole top-level fields. A caller that passes daDao must therefore repeat
  // owned, as MEDITATED does, or the eight daos are lost.
  const save = { ...climbed(), xiuWei: { acLev }, daDao: { owned: EIGHT }, daoYun, ...more }
  return startOn('dadao', { save, display: { height: 1600 } })
}

test('below 金仙境 the page only says when it opens', () => {
  const game = at(100, 0)
  game.sees('需入金仙境后方可于鸿蒙悟道', '里程碑 1 / 49 / 300')
  game.seesNot('四法 · 择一而行', '点选可焚韵参道')
})

test('a meditation is told on a bare page, and stays to be read until the next visit', () => {
  const game = at(JIN_XIAN, 0, { daDao: { owned: '' } })
  game.sees('0 / 3000', '产出加成 +0%', '今日入定 0 / 3')
  game.seesNot('里程碑：')
  game.tap('入定悟道')
  game.sees('入定悟道，悟得【')
  // While the message stands, the rest of the page is not drawn, so neither the notice nor the
  // counters can be seen.
  game.seesNot('概率公示', '已领悟')
  game.tapAt(100, 280) // a second, hasty tap only takes the message away
  game.sees('入定悟道，悟得【', '今日入定 1 / 3', '里程碑：初窥门径\u3000产出加成 +2%')
  game.sees(`${count(game.saved())} / 3000`)
  // A refused method leaves the result of the last meditation in place.
  game.play('侧耳闻道', '需入太乙境')
  game.sees('入定悟道，悟得【')
  game.back()
  // Opening the page again writes the save, and the old result is gone from then on.
  assert.ok(game.writes(() => game.open('dadao')))
  game.seesNot('悟得【')
})

test('what cannot be had answers with its first reason, and writes nothing', () => {
  // Several entries fail on more than one count, which fixes the order of the reasons: a dao
  // already owned comes before the realm, the realm before the day's meditations, and those before
  // the price. 叩心问道 with five meditations and no 道韵 thus names the realm in 金仙境 and the used-up
  // day in 太乙境.
  const cases: [acLev: number, daoYun: number, more: Part<Save>, label: string, reason: string][] = [
    [JIN_XIAN, 0, MEDITATED, '叩心问道', '需入太乙境后方可侧耳闻道 / 叩心问道...'],
    [JIN_XIAN, 99, {}, '焚韵参道', '需入太乙境后方可焚韵参道...'],
    [JIN_XIAN, 99, {}, '造化', '需入太乙境后方可焚韵参道...'],
    [JIN_XIAN, 99, {}, '天道', '此道已领悟...'],
    [TAI_YI, 0, MEDITATED, '入定悟道', '今日入定已毕，请明日再来...'],
    [TAI_YI, 0, MEDITATED, '叩心问道', '今日入定已毕，请明日再来...'],
    [TAI_YI, 19, {}, '叩心问道', '道韵不足...'],
    [TAI_YI, 0, {}, '造化', '道韵不足（需'],
    [TAI_YI, 0, {}, '焚韵参道', '道韵不足（先天'],
  ]
  for (const [acLev, daoYun, more, label, reason] of cases) {
    const game = at(acLev, daoYun, more)
    assert.ok(!game.writes(() => game.tap(label)), label)
    game.sees(reason)
  }
})

test('the bell pays for one meditation when none is left', () => {
  const game = at(TAI_YI, 0, { ...MEDITATED, tianShenQi: { code: 'E011' } })
  // The bell lets one 侧耳闻道 through without raising the count, which stays at 5 / 5; the second tap
  // is refused as usual.
  game.play('侧耳闻道', '东皇钟·未耗入定次数')
  game.sees('今日入定 5 / 5')
  game.tap('侧耳闻道')
  game.sees('今日入定已毕')
})

test('the pages run from the named daos to the last modifier, and a tap buys the dao that it names', () => {
  const game = at(TAI_YI, 10)
  // On the first page this tap changes nothing.
  game.tap('‹ 上一页')
  game.sees('1 / 51', '后天 · 具名', '剑道', '卜筮之道')
  game.tap('下一页 ›')
  game.sees('2 / 51', '后天 · 「青」字', '青木之道', '青印之道')
  game.seesNot('赤木之道')
  // From page 2, 49 taps reach page 51; the fiftieth shows that the last page holds.
  for (let taps = 0; taps < 50; taps++) game.tap('下一页 ›')
  game.sees('51 / 51', '妖木之道')
  game.play('妖印之道', /焚韵参道，领悟【妖印之道】（消耗 3 ?道韵）/)
  // Ids start at 0, so 2999 is the last of the 3000 daos. The price of 3 leaves 7 of the 10.
  assert.deepEqual([owned(game.saved(), 2999), game.saved().daoYun], [true, 7])
  game.play('妖印之道', '此道已领悟...')
  game.back()
  game.open('dadao')
  game.sees('后天 · 具名')
})

test('the daos that lie hidden under the strip of the notice take no tap', () => {
  // With no dao owned, a tap that gets through answers with the realm, which tells a hit from a
  // miss.
  const save = { ...climbed(), xiuWei: { acLev: JIN_XIAN }, daDao: { owned: '' } }
  const game = startOn('dadao', { save, display: { width: 320, height: 480 } })
  const { top } = game.find('概率公示')
  // A hit would put its message in place of the page, and 概率公示 would vanish with it.
  for (const y of [top, top + 8]) game.tapAt(30, y)
  game.sees('概率公示')
  game.tapAt(30, top - 40)
  game.sees('需入太乙境后方可焚韵参道...')
})

test('the batch names its price before it buys', () => {
  const game = at(TAI_YI, 58) // the immortal disciple cuts 25 to 24
  game.tap('焚韵参道')
  // Two of the 先天 at 24 make 48. The remaining 10 cannot pay a third but do pay three of the 后天 at
  // 3, so 48 + 9 = 57 and 1 is left.
  game.sees('按序参道 5 条（先天 2 · 后天 3），共耗 57 道韵。')
  assert.ok(!game.writes(() => game.tap('取消')))
  game.tap('焚韵参道')
  game.play('参道', '焚韵参道 5 条')
  game.sees('13 / 3000', '10 / 49', '3 / 2951')
  assert.equal(game.saved().daoYun, 1)
})

test('a batch that midnight has made dearer must be asked for again', () => {
  // The day's limits are 5 and 50, so before midnight a single 后天 dao remains. Afterwards both
  // limits are full again and the batch would grow to 5 × 24 + 50 × 3 = 270. The question
  // confirmed late must not buy at that price unseen.
  const game = at(TAI_YI, 1000, { daDao: { owned: EIGHT, can: { date: '20260304', xian: 5, hou: 49 } } })
  game.tap('焚韵参道')
  game.sees('按序参道 1 条')
  game.clock.pass(24 * 60 * 60 * 1000)
  game.tap('参道')
  assert.equal(game.saved().daoYun, 1000)
  game.tap('焚韵参道')
  game.sees('按序参道 55 条（先天 5 · 后天 50），共耗 270 道韵。')
  game.tap('参道')
  assert.equal(game.saved().daoYun, 730)
})

test('the notice lists each realm and tier, and sums the milestones', () => {
  const game = at(JIN_XIAN, 0)
  game.tap('概率公示')
  game.sees('鸿蒙悟道概率公示')
  const { sections, notes } = build('daDao', saveWith())!
  const tables = sections.map(({ rows }) => rows.map(row => row.cells.map(cell => cell.text).join(' ')))
  // The multiplier applies to both base prices, as in 25 × 4 = 100 and 3 × 4 = 12. The milestone
  // rows give the total reached so far, not the step: +5% at 49 daos already contains the +2% of
  // the first.
  assert.deepEqual(tables.slice(1), [
    ['金仙境 3 次', '太乙境 5 次', '大罗境 7 次', '道祖境 7 次'],
    ['太乙境 5 / 50 条/天', '大罗境 9 / 99 条/天'],
    [
      '0~999 条 25 / 3（×1）',
      '1000~1499 条 100 / 12（×4）',
      '1500~1999 条 250 / 30（×10）',
      '2000~2499 条 750 / 90（×30）',
      '2500~3000 条 2000 / 240（×80）',
    ],
    ['金仙境 20%', '太乙境 30%', '大罗境 40%', '道祖境 50%'],
    ['1 条 +2%', '49 条 +5%', '300 条 +9%', '1000 条 +13%', '3000 条 +18%'],
  ])
  assert.equal(notes.length, 11)
})
