/*
 * Plays a dice walk round a ring of 28 cells and a start, with a mortal ring below realm 10 and an
 * immortal one from there on. A roll moves the walker, pays for a completed lap, sets the
 * meditation bonus of the landing cell and then draws a reward or an event. Shrines strengthen
 * that bonus on the mortal ring. The lists of draws follow this sequence exactly: the die first, a
 * lap draw if the start is passed, then the landing.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { JY_MAX } from '../../game/core/config'
import { getJiYuan, getLedger } from '../../game/core/economy'
import type { Save, XingKong } from '../../game/core/save'
import * as sky from '../../game/core/xingKong'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveOf, times } from '../fixtures'
import { type Part, saveWith } from '../host'

const TODAY = '20260304'
beforeEach(() => setDay(TODAY))

/**
 * The realm decides which ring is walked and how many rolls a day has.
 */
const walker = (djj: number, xingKong: Part<XingKong> = {}, more: Part<Save> = {}) =>
  saveWith({ xiuWei: { acLev: djj * 10 }, xingKong, ...more })

/**
 * Aims at the middle of the face's sixth of the range, away from the borders: face 1 is about
 * 0.083 and face 6 about 0.917.
 */
const die = (face: number) => (face - 0.5) / 6
const FORTUNE = [0, 0] // the least amount
/**
 * Draws that pick the event of a landing on the immortal ring, in rising order.
 */
const [CAVE, DEMON, VEIN, UNDERWORLD, HEAVEN] = [0, 0.5, 0.8, 0.92, 0.99]
const evenDraws = (n: number) => times(n, 0.5)

function rolled(save: Save, draws: number[]) {
  const result = onDraws(draws, () => sky.roll(save))
  // Besides checking the roll, this narrows the result type so that the fields of a success can be
  // read below.
  assert.ok(result.ok, result.msg)
  return { ...result, lines: result.msg.split('\r\n') }
}

test('the cells of both rings', () => {
  // Seven cells make a quarter, so 7 and 8 lie on either side of a border. The start 0 belongs to
  // no quarter but has a name and a rate, while -1 and 29 are off the ring.
  const cells = [-1, 0, 7, 8, 21, 28, 29]
  assert.deepEqual(cells.map(sky.quadOf), [-1, -1, 0, 1, 2, 3, -1])
  assert.deepEqual(cells.map(sky.nameOf), ['', '蓝星', '箕', '斗', '参', '轸', ''])
  assert.deepEqual(cells.map(sky.rateOf), [0, 50, 200, 50, 200, 200, 0])
  assert.deepEqual(cells.map(sky.xianNameOf), ['', '渡口', '宝库', '灵山', '白虎岭', '忘川', ''])
  assert.deepEqual(cells.map(sky.xianRateOf), [0, 500, 800, 500, 800, 800, 0])
})

test('a missing or damaged record is mended', () => {
  const mended = (xingKong: unknown) => sky.state(saveOf({ xingKong }))
  const fresh = saveWith().xingKong
  assert.deepEqual(mended(undefined), fresh)
  // A position past the ring returns to the start and is not cut to 28.
  assert.deepEqual(mended({ pos: 29, date: 7, rolls: -1, pending: '50', built: 1 }), fresh)
  // The position loses its fraction but the pending rate keeps it. Shrine levels are held within 0
  // to 3, and a short list is filled up to four.
  const damaged = { pos: 12.7, pending: 62.5, palace: [5, -1, 'x'] }
  assert.deepEqual(mended(damaged), { ...fresh, pos: 12, pending: 62.5, palace: [3, 0, 0, 0] })
})

test('landing on the start pays the great lap reward without a draw', () => {
  // Cell 28 plus 1 is 29, which wraps to 0.
  const save = walker(5, { pos: 28 })
  assert.deepEqual(rolled(save, [die(1), ...FORTUNE]).lines, [
    '掷出 1 点，前进至',
    '· 落点加成 50%（打坐时修为与道龄提升）',
    '· 绕行一圈，恰好回到蓝星！：道龄 +30，机缘 +10000',
    '· 获得 640 机缘',
  ])
  assert.deepEqual([getJiYuan(save), save.usedTime.daoLin], [10640, 30])
  assert.deepEqual(
    getLedger(save).list.map(entry => entry.note),
    ['域外星空·落点', '域外星空·绕星'],
  )
})

test('passing the start draws the dao age, lights the cells on the way and frees the shrines', () => {
  const save = walker(5, { pos: 25, built: [true, false, false, true] })
  // 25 + 6 = 31, less 29, is cell 2. The 0.5 after the die is the lap draw for the dao age, which
  // an exact landing on the start does not take.
  const { pos, lapDaoLin, lapJiYuan, lines } = rolled(save, [die(6), 0.5, ...FORTUNE])
  assert.deepEqual([pos, lapDaoLin, lapJiYuan, lines[0]], [2, 20, 5000, '掷出 6 点，前进至「亢」'])
  // The start itself is not lit, and sets are compared because the order does not matter.
  assert.deepEqual(new Set(save.jinXing.lit), new Set([26, 27, 28, 1, 2]))
  assert.deepEqual(save.xingKong.built, [false, false, false, false])
})

test('the day has one to three rolls by realm, and a clock turned back gives none', () => {
  assert.deepEqual(
    [6, 7, 8, 9, 14].map(djj => sky.rollLeft(walker(djj))),
    [1, 2, 2, 3, 3],
  )
  const save = walker(9, { date: TODAY, rolls: 2 })
  rolled(save, [die(1), ...FORTUNE])
  // The rolls spent stay spent on an earlier date; a later one renews them.
  setDay('20260303')
  assert.equal(onDraws([], () => sky.roll(save)).msg, '今日已掷过 3 次骰子，明天再来环游星空...')
  setDay('20260305')
  assert.equal(sky.rollLeft(save), 3)
})

test('a roll replaces the bonus, which serves one login and one meditation', () => {
  const save = walker(7, { pos: 20, palace: [0, 0, 2, 0] })
  // Cell 21 gives 200, and the second-level shrine of its quarter adds 50 a level: 300.
  assert.equal(rolled(save, [die(1), ...FORTUNE]).pending, 300)
  assert.deepEqual(sky.takeDailyBonus(save), { on: true, rate: 300 })
  rolled(save, [die(1), ...FORTUNE])
  // The next cell lies in a quarter without a shrine, so the new bonus is a bare 50 and nothing of
  // the 300 remains.
  assert.deepEqual(sky.takeDailyBonus(save), { on: true, rate: 50 })
  // Taking the login share leaves the meditation bonus on until consumeBonus ends it.
  assert.deepEqual(sky.bonusOf(save), { on: true, rate: 50 })
  sky.consumeBonus(save)
  assert.deepEqual(sky.bonusOf(save), { on: false, rate: 0 })
})

test('a full shrine doubles fortune and lifts a find as far as 天', () => {
  const save = walker(6, { palace: [3, 2, 0, 0] })
  const reward = (pos: number, draws: number[]) => onDraws(draws, () => sky.rollReward(save, 6, pos))
  assert.equal(reward(1, [0, 0.5]).note, '获得 5120 机缘（道场满级翻倍）')
  assert.equal(reward(8, [0.6, 0, 0.9]).code, 'A6D0')
  // The same draws as on cell 8, whose shrine is at level 2: the full shrine makes the find one
  // quality higher.
  assert.equal(reward(1, [0.6, 0, 0.9]).code, 'A6D1')
  assert.match(reward(1, [0.9, 0.999, 0.8]).note, / ×1（道场满级提升品质）$/)
  assert.deepEqual([save.equipBag, save.danYaoBag], ['A6D0,1;A6D1,1', 'B6B3,1'])
})

test('a shrine takes one level a lap', () => {
  // The calls run in order on one save. Without a position the current cell 8 is meant; its
  // upgrade takes 5000 of the 7000 and leaves too little for the 2500 of cell 15.
  const save = walker(5, { pos: 8, palace: [3, 1, 0, 0] }, { jiaoYiJin: 7000 })
  assert.deepEqual(
    [0, 1, undefined, 9, 15].map(pos => sky.build(save, pos).msg),
    [
      '蓝星为环游起点，不可在此打造道场...',
      '东方青龙道场已至三级（满级）...',
      '北方玄武道场升至 2 级，消耗 5000 机缘（该象七宿加成 +100%）',
      '本轮已经打造过...',
      '机缘不足（需 2500），无法打造道场...',
    ],
  )
  // The cost shown is for the next level and doubles each time: 2500, 5000, 10000. At the start,
  // where nothing can be built, it is 0.
  const { rate, baseRate, palaceCost, palaces, builtAt } = sky.info(save)
  assert.deepEqual([rate, baseRate, palaceCost, palaces, builtAt], [150, 50, 10000, [3, 2, 0, 0], true])
  assert.equal(getJiYuan(save), 2000)
  assert.equal(sky.info(walker(5)).palaceCost, 0)
})

test('the peaceful events grow with the realm, and 星移日 lengthens the walk', () => {
  // The day's key adds 2 to the face, so a die of 1 walks 3 cells.
  const save = walker(14, {}, { tianShi: { date: TODAY, key: 'xingyi' } })
  assert.deepEqual(rolled(save, [die(1), CAVE, 0.5, 0.5, 0]).lines, [
    '掷出 3 点（星移日 +2），游历至「水帘洞」',
    '· 落点打坐加成 600%（打坐时修为与道龄提升）',
    '· 游历【仙人洞府】：',
    '  道韵玉简 ×416 片',
    '  仙缘 +32',
  ])
  // One 仙缘 in the text is 1000 of the stored fortune.
  assert.deepEqual([save.daoYunJian.count, getJiYuan(save)], [416, 32000])
  assert.deepEqual(rolled(save, [die(1), VEIN]).event?.lines, ['神器槽 +100%'])
  assert.equal(save.tianShenQi.slot, 100)
})

test('at the limit of fortune a roll tells what was credited', () => {
  // There is room for 10500: the lap takes 10000, so the cave can credit just 500, told as 0.5.
  const save = walker(10, { pos: 28 }, { jiaoYiJin: JY_MAX - 10500 })
  const { lines } = rolled(save, [die(1), CAVE, 0, 0, 0])
  assert.deepEqual([lines[2], lines[5]], ['· 绕行一周，恰好回到渡口！：道龄 +30，机缘 +10', '  仙缘 +0.5'])
})

test('a demon drops a better material the more it is hurt', () => {
  // Its root is 360 in the same element, its power 0.9 and its hit points 2.7 times the player's.
  const cases: [root: number, blows: number, outcome: RegExp, bag: string][] = [
    [400, 3, /^战胜【/, 'D10A4,1'],
    [360, 4, /伤害 74%/, 'D10A3,1'],
    [350, 4, /伤害 67%/, 'D10A2,1'],
    [330, 2, /伤害 28%/, 'D10A1,1'],
  ]
  for (const [root, blows, outcome, bag] of cases) {
    const save = walker(10, {}, { lingGen: { cur: [0, 0, root, 0, 0] } })
    // The even draws must match the length of the fight, so that the closing 0 reaches the draw
    // for the material.
    const { event } = rolled(save, [die(1), DEMON, ...evenDraws(2 + blows), 0])
    assert.match(event!.lines[0], outcome)
    // Losing to a demon does not move the walker, who stays on cell 1.
    assert.deepEqual([event!.lines.length, save.danCaiBag, save.xingKong.pos], [2, bag, 1])
  }
})

test('the underworld sends back to the ferry with the highest bonus, also after a defeat', () => {
  const save = walker(10, { palace: [3, 3, 3, 3] })
  const { lines, pos, name } = rolled(save, [die(2), UNDERWORLD, ...evenDraws(4), 0])
  assert.deepEqual(lines.slice(0, 2), [
    '掷出 2 点，游历至「傲来国」',
    '· 落点打坐加成 1000%（打坐时修为与道龄提升）',
  ])
  assert.equal(lines[5], '· 传送入地府，位置回到「渡口」（下次由此起行）')
  // Being sent back to the start is not a lap and pays no fortune.
  assert.deepEqual([pos, name, getJiYuan(save)], [0, '渡口', 0])
  const { rate, pending, palaces } = sky.info(save)
  // The rate is that of the ferry, while the pending bonus of 1000 from the landing is kept.
  // Shrines raised before read as 0 on this ring.
  assert.deepEqual([rate, pending, palaces], [500, 1000, [0, 0, 0, 0]])
})

test('a kill in the underworld or in heaven pays materials first, then its spoils', () => {
  const hero = (pos: number) => walker(11, { pos }, { xianLingGen: { vals: [3000, 0] } })
  const below = hero(0)
  // The draws after the three of the fight decide the materials and then the spoils.
  const { battle } = rolled(below, [die(1), UNDERWORLD, ...evenDraws(3), 0, 0, 0.25]).event!
  assert.deepEqual(battle!.res, ['仙缘 +25', `道韵 +${below.daoYun} · 仙德 +40 · 仙宝碎片 +10`])
  assert.ok(below.daoYun > 80, 'the line tells the amount after its bonuses')
  assert.match(battle!.matText, /^[^、]+ ×2$/)

  const above = hero(27)
  // 27 + 3 passes the start, so a lap draw stands between the die and the event; at 0 it gives the
  // least dao age, 10.
  const { lines, event } = rolled(above, [die(3), 0, HEAVEN, ...evenDraws(3), 0, 0.9, 0, 0, 0.5])
  assert.equal(lines[2], '· 绕行一周：道龄 +10，机缘 +5')
  assert.deepEqual(event!.battle!.mats, ['D11A4', 'C11A4', 'D11A4'])
  assert.deepEqual(event!.battle!.res, ['神品道纹玉 ×1', '仙缘 +60 · 仙宝碎片 +20'])
  // Quality 5 is the 神 stone, and 65000 is the lap's 5 仙缘 and the 60 of the kill.
  assert.deepEqual([above.daoWen.stones[5], above.xianBaoFrag, getJiYuan(above)], [1, 20, 65000])
})
