// 灵根感悟: reshaping, condensing and swapping roots, and the true intent.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan, getLedger } from '../../game/core/economy'
import { getGoods } from '../../game/core/items'
import { build } from '../../game/core/probnote'
import { sldCapTable } from '../../game/pkgPlay/core/spirit'
import { climbed } from '../climbed'
import { type Game, saveWith, startGame, startOn } from '../host'
import { reborn, visit } from './growth'

/**
 * Enough for fifty acts at 20 机缘. The swap, priced at 0.02 仙缘, costs the same 20, at a thousand 机缘
 * to one 仙缘.
 */
const RICH = { jiaoYiJin: 1000 }

function choosePill(game: Game, name: string): void {
  game.tap('辅助灵丹：')
  game.tap(name)
}

/**
 * Choosing only marks the fuel. Nothing leaves the bag until 感悟 is tapped, so a test has to take
 * that step itself.
 */
function chooseFuel(game: Game, code: string): void {
  game.tap('选择 ›')
  game.play(getGoods(code).name, '已选薪材，点「感悟」确认')
}

test('a reshape waits to be stabilised, and a good one is not thrown away unasked', () => {
  const game = visit('spiritroot', 10, { ...RICH, lingGen: { cur: [0, 0, 0, 0, 0] } })
  game.sees('最强灵根 金灵根：0%', '未得', '炼化虚空灵气 未开启（炼虚期起）')
  game.play('稳固灵根', '请先重塑灵根...')
  game.play('重塑灵根（20机缘）', '重塑完成')
  // The draw is random, so the expected values are read from the save. They wait in max until
  // stabilising moves them to cur.
  const drawn = game.saved().lingGen.max
  game.sees(...drawn.map(val => `→ ${val}%`))
  // A second reshape would overwrite what waits, so it asks first. Cancelling keeps the first
  // draw, and that is what ends up in cur.
  game.tap('重塑灵根（20机缘）')
  game.tap('取消重塑')
  game.tap('稳固灵根')
  game.play('继续稳固', '稳固成功！')
  assert.deepEqual(game.saved().lingGen.cur, drawn)
  game.seesNot('→')
})

test('a pill stays chosen when it is used up, and the refund is written', () => {
  // The bag holds a single pill, so the first use empties it and the second has to fail.
  const game = visit('spiritroot', 30, { ...RICH, danYaoBag: 'B3B4,1' })
  choosePill(game, '异灵丹(金丹)')
  game.tap('凝练异灵根（20机缘）')
  game.sees('90%~100%')
  game.play('服用', '异灵根已凝聚')
  const left = getJiYuan(game.saved())
  // Leaves the page and returns, to show that the choice of pill outlives both the visit and the
  // last pill.
  game.back()
  game.open('spiritroot')
  game.tap('凝练异灵根（20机缘）')
  game.sees('待稳固为')
  game.play('服用', '异灵丹不足')
  // The balance alone would not show whether anything was taken. The newest ledger entry does: the
  // refused act was paid for and then refunded.
  assert.equal(getJiYuan(game.saved()), left)
  assert.equal(getLedger(game.saved()).list[0].note, '重塑灵根退回')
  game.tap('概率')
  game.tap('属性池：风 / 雷 / 冰')
  game.seesNot('关闭')
})

test('a swap takes two picks and a yes, and leaves what waits alone', () => {
  // cur holds the five roots in use and max a result that still waits. The swap exchanges 60 and
  // 10 between the first and third place of cur and must leave max as it is.
  const lingGen = { cur: [60, 10, 10, 10, 10], max: [0, 0, 90, 0, 0] }
  const game = visit('spiritroot', 100, { ...RICH, lingGen, danYaoBag: 'B10B0,1' })
  choosePill(game, '转灵丹(真仙)')
  game.tap('转灵（0.02仙缘）')
  game.tap('木灵根\u300010%')
  game.tap('取消')
  game.tap('转灵（0.02仙缘）')
  game.tap('水灵根\u300010%')
  game.seesNot('木灵根\u300010%')
  game.tap('金灵根\u300060%')
  game.play('转灵', '转灵成功')
  assert.deepEqual(game.saved().lingGen, { ...lingGen, cur: [10, 10, 60, 10, 10] })
})

test('the page can be read on under a question', () => {
  const game = startGame({
    save: { lingGen: { max: [90, 0, 0, 0, 0] } },
    display: { width: 320, height: 568 },
  })
  game.open('spiritroot')
  game.scrollTo('稳固灵根')
  game.tap('稳固灵根')
  // Makes sure that the line is out of view at first; otherwise seeing it after the scroll would
  // prove nothing.
  game.seesNot('当前机缘')
  game.scroll(-400)
  game.sees('继续稳固', '当前机缘')
})

test('true intent begins with the blessing; its fuel lasts as long as the tab is shown', () => {
  const closed = visit('spiritroot', 10, reborn(2))
  closed.tap('真意感悟')
  closed.sees('真意感悟 · 未开启', '当前第 2 世')

  const game = visit('spiritroot', 10, { ...reborn(4), danYaoBag: 'B1A5,2' })
  game.tap('真意感悟')
  game.play('请先选择薪材', '请先选择一件神品丹药或丹材为薪...')
  chooseFuel(game, 'B1A5')
  // Going to the other tab and back drops the chosen fuel, so it has to be chosen again before the
  // act.
  game.tap('灵根感悟')
  game.tap('真意感悟')
  game.sees('请先选择薪材')
  chooseFuel(game, 'B1A5')
  game.play('感悟（耗 1 件神品丹药或丹材）', '已感悟')
  game.sees('灵根天眷 1 / 2 阶 · 2 次取大', '持有 1')
  // No new choice is made here: the fuel stays chosen as long as some is held. The second act uses
  // the last piece, and the choice then falls back to 未选择.
  game.play('强化灵根天眷', '已感悟')
  game.sees('本世已悟满 2 / 2 次', '未选择')
  assert.deepEqual([game.saved().transcend?.lingGenBoost, game.saved().danYaoBag], [2, ''])
  game.play('选择 ›', '背包中没有炼气期及以上的神品丹药或丹材...')
})

test('a missing root greys the button only when it does block the act', () => {
  const game = visit('spiritroot', 120, { ...climbed(), ...reborn(3), danYaoBag: 'B12A5,2' })
  game.tap('真意感悟')
  chooseFuel(game, 'B12A5')
  // The act must be open at first, although roots are missing. Only after it has been done once do
  // they block the next.
  game.seesNot('需先凝齐')
  game.play('感悟（耗 1 件神品丹药或丹材）', '已感悟')
  game.play('需先凝齐异灵根与仙灵根', '（九轴齐备后方可群体感悟）...')
  // Two pieces less the one successful act leaves one: the blocked button took no fuel.
  assert.equal(game.saved().danYaoBag, 'B12A5,1')
})

test('the notices follow the cycle, the blessing and the roots', () => {
  // Turns a notice into plain lines, one list for each section and one text for each row, with the
  // cells joined by blanks. A check can then pick a row by section and place.
  const rowsOf = (...args: Parameters<typeof build>) =>
    build(...args)!.sections.map(({ rows }) => rows.map(row => row.cells.map(cell => cell.text).join(' ')))
  const second = saveWith({ transcend: { cycle: 2 } })
  const caps = rowsOf('spirit', second, { sldCaps: sldCapTable(second) })[3]
  assert.deepEqual([caps.length, caps[0], caps[11]], [12, '金丹期 170%', '道祖境 390%'])
  assert.deepEqual(
    [null, { boost: 2 }].map(extra => build('spirit', second, extra)!.notes.length),
    [8, 9],
  )

  // With one 悟 each, the bonus follows the root: 7000 gives 125% and 700 a tenth of it, 12.5%. The
  // last axis has neither and is shown as locked.
  const seeker = { xiuWei: { acLev: 30 }, lingGen: { cur: [7000, 700] }, zhenYi: { wu: [1, 1], acts: 3 } }
  const axes = rowsOf('zhenyi', saveWith({ ...seeker, transcend: { cycle: 3 } }))[1]
  assert.deepEqual([axes[0], axes[1], axes[8]], ['金 7000 1 125%', '木 700 1 12.5%', '阴阳 0 0 未解锁'])

  const game = visit('spiritroot', 10)
  game.tap('概率公示')
  game.sees('灵根感悟概率公示', '0.47%')
})

test('all ten roots are in view with the button on a small phone, and a double tap pays once', () => {
  const save = { ...RICH, xiuWei: { acLev: 10 }, lingGen: { cur: [60, 10, 10, 10, 10] } }
  const game = startOn('spiritroot', { save, display: { width: 320, height: 568 } })
  game.sees('斗法按最强灵根')
  game.scroll(200)
  const before = getJiYuan(game.saved())
  game.tap('重塑灵根（20机缘）')
  // The second tap follows at once on the same button; the balance must fall by 20 and not by 40.
  game.tap('重塑灵根（20机缘）')
  assert.equal(getJiYuan(game.saved()), before - 20)
  for (const root of ['金', '木', '水', '火', '土', '风', '雷', '冰', '寰宇', '宙光']) {
    // Compares whole texts, so a root's name inside a longer line does not count as its own label.
    assert.ok(game.texts().includes(root), root)
  }
})
