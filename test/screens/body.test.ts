// 道体修炼: the five tiers, divine refinement and the talent physique.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { defaultSave } from '../../game/core/data'
import { getGoods } from '../../game/core/items'
import { build } from '../../game/core/probnote'
import { TIZHI } from '../../game/core/tiZhi'
import { totalZhanLi } from '../../game/core/xiuwei'
import { DAY } from '../host'
import { reborn, visit } from './growth'

// One set here is four pieces of equipment and one pill: the rise takes all four pieces out of the
// bag and counts the first tier up from 0 to 1.
test('a tier rises for a whole set; a greyed button says what is missing', () => {
  const game = visit('body', 20, { equipBag: 'A1A0,1;A1B0,1;A1C0,1;A1D0,1', danYaoBag: 'B1A0,1' })
  game.sees('道体修炼', '当前体质：凡体')
  game.seesNot('概率公示')
  // The button is hit by its position, because the label also stands on later tiers. Once the
  // first tier has risen, the same label answers with the demand for the tier before it.
  const first = game.seen().find(({ text }) => text === '开始炼体')!
  game.tapAt(195, first.top + 5)
  game.sees('炼体成功！', '当前体质：炼气灵体')
  assert.deepEqual([game.saved().lianTi.tiZhi[0], game.saved().equipBag], [1, ''])
  // A tap that comes too soon after a message merely takes that message away, so time must pass
  // before the next button is pressed.
  game.wait(2600)
  game.play('开始炼体', '需先提升前一阶体质...')
  game.tap('玄功九转')
  game.sees('需历第二世方可修炼（当前第 1 世）...')
  game.seesNot('选择薪材', '天赋体质')
})

test('a fuel stays chosen until its last piece is burnt or the tab is left', () => {
  const game = visit('body', 30, {
    ...reborn(2),
    lianTi: { tiZhi: [3] },
    equipBag: 'A3A5,2',
    qiCaiBag: 'C3A5,1',
  })
  const sword = getGoods('A3A5').name
  const choose = (name: string) => {
    game.tap('选择薪材')
    game.play(name, '已选薪材，点「修炼」确认')
  }
  game.tap('玄功九转')
  game.play('修炼', '请先选择一件神品装备或器材为薪...')
  choose(sword)
  // The sword is chosen once but burnt twice. With two pieces in the bag the choice outlives the
  // first burning, and the second empties it, after which the third turn asks for a fuel of 金丹期 or
  // above.
  for (const level of [1, 2]) {
    game.sees(`薪材：${sword}`)
    // The first 修炼 opens a question that shows the power of the piece, the second confirms it. For
    // a material that line of the question is absent.
    game.tap('修炼')
    game.sees('该件战力')
    game.play('修炼', `玄功九转第 ${level} 转功成`)
  }
  game.sees('薪材：未选择（第 3转须金丹期及以上神品装备或器材）')

  choose('剑材')
  // Tapping the tab that is already open keeps the fuel; going to 炼体 and back drops it.
  game.tap('玄功九转')
  game.sees('（器材）')
  game.tap('炼体')
  game.tap('玄功九转')
  game.sees('薪材：未选择')
  choose('剑材')
  game.tap('修炼')
  game.seesNot('该件战力')
  game.play('修炼', '第 3 转功成')
  assert.equal(game.saved().shenLian?.body, 3)
  game.play('已达上限', '已达本世上限')
  game.play('选择薪材', '背包中没有可作薪材的神品装备或器材')
})

test('an immortal awakens a physique with the last dao-yun, and can temper it no further', () => {
  const game = visit('body', 100, { daoYun: 100 })
  game.sees(
    '道体觉醒',
    '凡体（未觉醒）',
    '已集 0 / 7 种（天品 + 仙品）',
    '尚未自斩任何体质',
    '灵根 +0 点',
    '概率公示',
  )
  game.tap('觉醒（道韵 100）')
  // The pattern leaves the name open, since the test does not fix which physique awakens. The
  // price of 100 uses up the whole 道韵, so the tempering that follows must fail.
  game.play('觉醒', /觉醒【.+】/)
  assert.deepEqual([game.saved().daoYun, game.saved().xianTi.lv], [0, 1])
  game.play('淬炼', '道韵不足')
})

test('the last origin leads to the primordial body, and the combat power follows', () => {
  // Six origins are given and the seventh is the physique in use, id 13. It stands one level short
  // of 9, so the same save shows the refusal first and, after one tempering, the severing.
  const game = visit('body', 100, { daoYun: 50, xianTi: { id: 13, lv: 8, sac: [8, 9, 10, 11, 12, 14] } })
  game.play('蜕变', '已至仙品，无法再蜕变...')
  game.play('自斩本源', '需淬炼至九重方可自斩本源...')
  game.play('淬炼', '淬炼至 9 重')
  game.play('已满九重', '已淬炼至九重...')
  game.tap('自斩本源')
  game.play('自斩本源', '自斩【混沌体】本源')
  game.tap('觉醒元始道体')
  game.play('觉醒', '觉醒元始道体！')
  game.sees('已自斩 7 种', '凡体（可再觉醒低阶体质）', '尚可继续觉醒', '本源系数 50%')
  // The stored combat power must equal a fresh calculation, or one of the steps above has changed
  // the physique without updating it.
  assert.equal(game.saved().xiuWei.zhanLi, totalZhanLi(game.saved()))

  // The indices of TIZHI serve as ids, so every physique counts as severed and none is left to
  // awaken.
  const last = visit('body', 100, { xianTi: { id: -1, sac: TIZHI.map((_, id) => id), ult: true } })
  last.sees('本源 ×2（50%）', '已无可觉醒之体')
  last.seesNot('尚可继续觉醒')
})

test('the greyed 蜕变 never evolves, also just after midnight', () => {
  const game = visit('body', 100, {
    daoYun: 900,
    xianTi: { id: 0, lv: 1, evoDay: { date: '20260304', n: 3 } },
  })
  game.play('蜕变', '本日蜕变次数已用尽，需静候一日...')
  game.clock.pass(DAY)
  // The page was drawn before midnight and still shows 3/3. This tap may neither spend 道韵 nor open
  // the question, whose 取消 would be visible; the next tap does open it, and confirming costs 100.
  game.tap('蜕变')
  game.sees('梵天战体', '道韵 900', '今日 3/3')
  game.seesNot('取消')
  game.tap('蜕变')
  game.play('蜕变', /蜕变【.+】/)
  assert.equal(game.saved().daoYun, 800)
})

test('a refused level or tempering is written, the screen’s own checks are not', () => {
  const game = visit('body', 100, { ...reborn(2), xianTi: { id: 13, lv: 1 } })
  // Tells whether the save was written during the tap, while play also demands the message. Both
  // kinds of refusal look alike to the player and differ in the write alone.
  const writes = (target: string, message: string) => game.writes(() => game.play(target, message))
  assert.ok(!writes('修炼', '请先选择一件'))
  assert.ok(!writes('蜕变', '已至仙品，无法再蜕变...'))
  assert.ok(writes('淬炼', '道韵不足'))
  game.tap('炼体')
  assert.ok(writes('开始炼体', '需先提升前一阶体质...'))
})

test('an inherited physique shows from birth on', () => {
  visit('body', 0, { xianTi: { id: 8, lv: 9 } }).sees(
    '达到炼气期后开启...',
    '荒古圣体 · 战力 +27%（9 / 9 层 · 满）',
  )
  const game = visit('body', 10, { xianTi: { id: -1, sac: [8, 13], ult: true } })
  // The inherited physique is listed under 玄功九转, not under the tab that the visit starts on.
  game.seesNot('天赋体质（继承）')
  game.tap('玄功九转')
  game.sees('元始道体 · 本源 2 种（50% 生效）', '战力 +31.5%')
})

test('the notice gives the chances of evolving among the higher tiers', () => {
  const { sections, notes } = build('xianTi', defaultSave())!
  // The first section is skipped. In the rows of evolving, a dash marks the starting tier and
  // those below it, and the chances add up to 100%, as in 60 + 30 + 10.
  const [, evolving, effects] = sections.map(({ rows }) =>
    rows.map(row => row.cells.map(cell => cell.text).join(' ')),
  )
  assert.deepEqual(evolving, ['自玄品 — 60% 30% 10%', '自地品 — — 75% 25%', '自天品 — — — 100%'])
  assert.deepEqual([effects[4], effects[22], notes.length], ['雷灵体 玄品 攻击', '先天圣体道胎 仙品 产出', 6])
})
