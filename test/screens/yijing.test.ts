// 元神意境 on the simulated phone, and its notice.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { build } from '../../game/core/probnote'
import type { Save } from '../../game/core/save'
import { type Game, type Part, saveWith, startOn } from '../host'

/** So high that the whole page is in sight. */
const TALL = { height: 4000 }

/**
 * Both `stock` and `slots` hold codes. The stock is a string of `code,count` pairs with semicolons
 * between them, such as `A2A0,1;A0A0,3`.
 */
function among(acLev: number, stock: string, slots: string[] = [], more: Part<Save> = {}): Game {
  // Empty places hold `xxxx`, so one code gives that code and four times `xxxx`. More than five
  // codes would throw, as the array's length would be negative.
  const five = [...slots, ...Array(5 - slots.length).fill('xxxx')]
  const yiJingEquip = JSON.stringify({ baoDi: [0, 0, 0], slots: five })
  return startOn('yijing', {
    save: { xiuWei: { acLev }, yiJing: stock, yiJingEquip, ...more },
    display: TALL,
  })
}

/**
 * The equipment is kept in the save as a string of JSON, so it has to be parsed before a slot can
 * be compared.
 */
const slotsOf = (game: Game): string[] => JSON.parse(game.saved().yiJingEquip).slots

test('below 金丹期 there is only the lock, and the notice', () => {
  const game = among(29, '')
  game.sees('达到金丹期后开启元神意境...')
  game.seesNot('意境十连')
  game.tap('概率公示')
  game.sees('意境感悟概率公示')
})

test('draws are paid and logged, the log keeps twenty and outlives the visit', () => {
  // The balance covers one draw at 100 and two tenfold draws, and falls short of a third.
  const game = among(30, '', [], { jiaoYiJin: 3099 })
  game.sees('尚未领悟任何意境', '暂无秘闻', '库存暂无可用作材料的感悟', '再抽取20次必出地阶意境')
  game.tap('意境感悟')
  game.seesNot('意境十连')
  game.told('你感悟天地大道')
  game.sees('机缘 2999', '道友感悟天地大道')
  for (const _ of [1, 2]) {
    game.play('意境十连', '十连感悟：')
  }
  game.back()
  game.open('yijing')
  // 21 draws were made, so the log has dropped the oldest. That was the single one, and all twenty
  // left carry the mark of a tenfold draw.
  assert.equal(game.texts().filter(text => text.endsWith('（十连）')).length, 20)
  game.seesNot('道友感悟天地大道')

  assert.ok(!game.writes(() => game.tap('意境十连')), "the screen's own check writes nothing")
  game.told('机缘不足，无法十连感悟！')
})

test("a rule's refusal writes the save, and a tap under its message only takes that away", () => {
  const game = among(30, 'A0A0,1', ['A0A0'])
  // The button's place is read while nothing covers it, since the tap has to land on that spot
  // with the message on top.
  const off = game.find('卸下')
  assert.ok(game.writes(() => game.tap('意境感悟')))
  game.sees('机缘不足100')
  game.tapAt(off.left + 5, off.top + 5)
  assert.equal(slotsOf(game)[0], 'A0A0')
  // The one copy held is the one equipped, so nothing is left to feed until it is taken off.
  game.sees('感悟都已装配')
  game.play('卸下', '已卸下1号位意境')
  game.sees('持有1')
})

test('a material is chosen, equipped and fed; its last copy takes the choice with it', () => {
  const game = among(30, 'A2A0,1;A0A0,3')
  game.play('装配', '请先在下方选择一条感悟...')
  game.tap('绝情[感悟](金)')
  game.sees('绝情[感悟](金)（意境值4）')
  game.play('装配', '装配至5号位')
  // The only copy has gone into slot 5, index 4 of the array, and the choice is cleared with it.
  game.sees('未选择感悟', '经验 0/8')

  game.tap('书法[感悟](金)')
  game.play('感悟晋级', '绝情 经验+1')
  game.sees('未选择感悟', '经验 1/8', '持有2', '感悟成功')
  // What follows the third character is the experience: A2A0 fed once is A2A1.
  assert.equal(slotsOf(game)[4], 'A2A1')
})

test('一键培养 feeds the ticked grades, after a question that names them', () => {
  const game = among(30, 'A2A0,1;A0A0,4;A1A0,2', ['A2A0'])
  // Both grades are ticked at first, so these taps untick them, and the later two tick them again.
  game.tap('黄')
  game.tap('玄')
  game.play('一键培养', '请先勾选要喂入的意境品质')
  game.tap('玄')
  game.tap('黄')
  game.tap('一键培养')
  game.sees('将消耗 6 条玄/黄感悟（金 6 条）', '预计晋级 1 次。')
  game.tap('取消')
  assert.equal(slotsOf(game)[0], 'A2A0')
  game.tap('一键培养')
  game.play('培养', '喂入 6 条')
  // Four of 黄 give 1 each and two of 玄 give 2 each: 4 + 4 = 8, just the 8 that one rise needs.
  // Only the equipped piece is left in the stock.
  assert.equal(game.saved().yiJing, 'A2A8,1')
  game.tap('一键培养')
  game.sees('暂无可培养')
})

test('only an immortal tempers, re-rolls and nourishes, and sees the domain', () => {
  const mortal = among(90, 'A4A992,1', ['A4A992'])
  mortal.sees('元神意境', '已臻超脱')
  mortal.seesNot('炼神', '道韵', '道域共鸣')

  const game = among(100, 'A4A992,1', ['A4A992'], { daoYun: 9000 })
  game.sees('道韵炼神', '道韵 9000', '每次意境感悟消耗0.1仙缘')
  const codes = ['炼神', '洗炼', '蕴养'].map(action => {
    game.tap(action)
    game.sees('消耗道韵')
    game.tap(`确认${action}`)
    // Long enough for the message of one action to go before the next button is tapped.
    game.wait(3100)
    return slotsOf(game)[0]
  })
  // Tempering may give any kind, at grade 5 with no experience. Re-rolling must change the letter,
  // hence the negative lookahead, and nourishing must keep it and add experience.
  assert.match(codes.join(), /^([A-E])5A0,(?!\1)([A-E])5A0,(?:\2)5A[1-9]/)
  game.sees('炼神成功', '洗炼成功', '晋升至意境！')
})

test('nourishing is refused at the top and without dao-yun; the best domain is starred', () => {
  const game = among(100, 'D5A1984,3;E5A0,1', ['D5A1984', 'D5A1984', 'D5A1984', 'E5A0'])
  game.sees('● 时空共鸣', '★ 三生万物', '○ 三才齐聚', '战斗 +10 点 · 产出 +1.5%')
  game.play('蕴养（已满级）', '该神意已臻超脱，无需再蕴养...')
  // A full slot's button has no price, so the pattern passes over the three at the top and finds
  // the one of E5A0.
  game.tap(/^蕴养（\d+道韵）/)
  game.sees('道韵不足（需 ')
})

test('the notice tells the live tables, and prices in the units of the world', () => {
  const { sections, notes } = build('yijing', saveWith({ xiuWei: { acLev: 100 } }))!
  const table = (at: number) => sections[at].rows.map(row => row.cells.map(cell => cell.text).join(' '))
  assert.deepEqual(table(0), ['黄 70%', '玄 22%', '地 4.8%', '天 2.4%', '仙 0.8%'])
  assert.deepEqual(table(1), ['仙 200 次', '天 80 次', '地 20 次'])
  assert.equal(table(2)[4], '仙 32 96 224 480 992')
  // The dash moves along the diagonal, from the first column for 风 to the fourth for 时: a re-roll
  // does not give the kind it started from.
  assert.deepEqual([table(5)[0], table(5)[3]], ['风 — 45% 45% 5% 5%', '时 10% 10% 10% — 70%'])
  assert.equal(notes[0], '单次消耗 0.1 机缘')
  assert.match(notes.at(-1)!, /气运.*，至仙品封顶/)
})
