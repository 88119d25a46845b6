// 参悟金性 and 周天星炼: choosing and buying natures and stars, and the two notices.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { range } from '../../game/core/numbers'
import { build } from '../../game/core/probnote'
import { climbed } from '../climbed'
import { type Game, saveWith } from '../host'
import { visit } from './growth'

/**
 * The stars come as indices counted from 0, so `[0]` owns the first star of 天罡. The fields named
 * here are spread after `climbed()` and win over it.
 */
function refining(acLev: number, daoYun: number, stars: number[], tab: string): Game {
  const game = visit('jinxing', acLev, { ...climbed(), daoYun, zhouTian: { owned: stars } })
  game.tap(tab)
  return game
}

test('a nature is bought at one tap, and the next is selected', () => {
  // 25 dao-yun less the price of 10 leaves 15, and the next nature, the one already lit, becomes
  // the selection without a tap.
  const game = visit('jinxing', 100, { daoYun: 25, jinXing: { lit: [2] } })
  game.sees('参悟金性', '木组（木）· 青龙 第 1 道', '未点亮', '下一槛 4 道')
  game.tap('参悟 · 耗 10 道韵')
  game.seesNot('已集齐')
  game.told('参悟【角木】，消耗 10 道韵')
  game.sees('金组（金）· 青龙 第 1 道', '已点亮 · 待参悟', '消耗 10 道韵（现有 15）')
  assert.deepEqual([game.saved().jinXing.owned, game.saved().daoYun], [[4], 15])
})

test('the player’s own choice stays through a refusal, and only a purchase writes', () => {
  const game = visit('jinxing', 100, { daoYun: 99 })
  const wrote = game.writes(() => {
    game.tap('虚日')
    game.play('参悟 · 耗 16 道韵', '需先参悟该组象序在前的金性')
    game.tap('金性')
    game.sees('日组（阳）· 玄武 第 2 道')
    game.play('道脉', '需晋金仙境，方可开辟道脉...')
    game.tap('角木')
    game.sees('木组（木）')
    // 角木 is selected at this point. The tap goes to the first text that is exactly its name, and a
    // second tap on a selected nature clears the selection.
    const { left, top } = game.seen().find(({ text }) => text === '角木')!
    game.tapAt(left, top)
    game.sees('点选上方星宿，查看其金性')
    game.back()
    game.open('jinxing')
  })
  assert.ok(!wrote)
  // The selection was cleared before leaving, so this one was made by the screen itself on entry.
  game.sees('木组（木）')
})

test('a zone is bought as far as the balance goes, from its first missing star', () => {
  // Nine stars less the one owned leaves 8, but 60 dao-yun pay for only three of them at 54
  // together. The remaining 6 buy no further star, so the offer for the zone disappears.
  const game = refining(110, 60, [0], '道脉')
  game.tap('天魁')
  game.sees('已入体', '天罡 · 第 1/9 颗')
  game.tap('引入整区 · 3 颗')
  game.sees(/天罡尚余 8 颗未入体，本次自天罡 ?起按序连引 3 颗，共耗 54 道韵（现有 60）。余额不足引满整区/)
  assert.ok(!game.writes(() => game.tap('取消')))
  game.tap('引入整区 · 3 颗')
  game.play('引入 3 颗', '引天罡 3 颗星辰入体，共消耗 54 道韵')
  assert.deepEqual([game.saved().zhouTian.owned, game.saved().daoYun], [[0, 1, 2, 3], 6])
  game.sees('天罡 · 第 5/9 颗')
  game.seesNot('引入整区')
})

test('道脉 ends with the lesser circuit', () => {
  // `range(107)` owns the stars 0 to 106, so exactly one of the 108 is missing. Buying it empties
  // the grid and completes the lesser circuit.
  const game = refining(110, 999, range(107), '道脉')
  game.play('引星入体 · 耗 42 道韵', '引【地狗】入体')
  game.sees('暂无可引星的星辰（上方网格已尽数入体）', '已成「小周天贯通」')
  game.play('周天', '需晋太乙境，方可周行大周天...')
})

test('a mansion points to its next star, and each tab has its notice', () => {
  // All 108 stars of the lesser circuit are owned, and the 10 dao-yun are just enough for the one
  // star bought below.
  const game = refining(120, 10, range(108), '周天')
  game.sees('下一槛 180 颗', '各 +10%', '女宿 · 第 1/12 颗')
  game.tap('角')
  game.sees('此宿星辰已尽数入体')
  game.tap('井')
  game.play('引星入体 · 耗 10 道韵', '引【井一】入体')
  game.sees('1/33')
  game.tap('概率公示')
  game.sees('周天星炼概率公示')
  game.tap('关闭')
  // The screen opens on 参悟金性 again, not on the tab that was left, so the same button now leads to
  // the other notice.
  game.back()
  game.open('jinxing')
  game.sees('已齐 28 道，可进阶金仙境', '暂无可参悟的金性（28 道已尽数参悟）')
  game.tap('概率公示')
  game.sees('金性概率公示')
})

test('the notices round each cost before they add, and add up the milestones', () => {
  // Takes the last cell of each row and joins them, which gives one string per section of the
  // notice.
  const lastCells = (key: string) =>
    build(key, saveWith())!.sections.map(({ rows }) =>
      rows.map(({ cells }) => cells[cells.length - 1].text).join(),
    )
  // The costs of the second line add up to 76, and seven times that is the 532 of the third.
  // Rounding only after adding could give another total.
  assert.deepEqual(lastCells('jinxing'), [
    '6%,6%,2%,4%,3%,3%',
    '10,16,22,28',
    '−10%,−20%,−30%,532 ~ 385 道韵',
  ])
  assert.deepEqual(lastCells('zhouTian'), [
    '40%,40%,20%,45%,40%,30%,60%',
    '10 ~ 42,10 ~ 30,10 ~ 46',
    '+5%,+10%,+20%',
  ])
})
