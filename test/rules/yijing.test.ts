/*
 * These tests check the rules for intents: reading their codes, keeping them in stock and slots,
 * drawing, feeding, refining and letting them fight. An intent is a short text code, and growing
 * it means replacing that code, so stock and slots have to be changed together to stay in
 * agreement. The player helper writes both into a save, the rule under test changes that save, and
 * the assertions read the stock text and the slot record back. Random rules get their numbers from
 * a scripted list, in the order in which they use them. Refusals are compared on the whole save,
 * since a rule must check everything before it takes anything.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan, getLedger } from '../../game/core/economy'
import type { Save } from '../../game/core/save'
import * as yijing from '../../game/core/yijing'
import { onDraws } from '../draws'
import { type Part, saveWith } from '../host'

/**
 * This code marks an empty slot. It is not an intent, and info returns null for it.
 */
const NONE = 'xxxx'

/**
 * Level 30 is the lowest at which intents are open, and 1000 is the exact price of ten draws.
 * Slots not given are filled up to five, because a record with another number of slots is thrown
 * away when it is read. Later fields in more override the defaults.
 */
function player(stock = '', slots: string[] = [], more: Part<Save> = {}): Save {
  const save = saveWith({ xiuWei: { acLev: 30 }, jiaoYiJin: 1000, yiJing: stock, ...more })
  yijing.saveState(save, { baoDi: [0, 0, 0], slots: [0, 1, 2, 3, 4].map(dex => slots[dex] ?? NONE) })
  return save
}

const immortal = (stock: string, slots: string[], daoYun: number) =>
  player(stock, slots, { xiuWei: { acLev: 100 }, daoYun })
/**
 * Empty slots are dropped, so the result shows the order of the worn intents but not their
 * positions.
 */
const slotsOf = (save: Save) => yijing.state(save).slots.filter(code => code !== NONE)
const infos = (...codes: string[]) => codes.map(code => yijing.info(code))

function assertRefused(save: Save, action: () => { ok: boolean; msg: string }, msg: string): void {
  // The text is taken before the action because the action receives the same save object.
  // Comparing all of it catches a payment, a pity counter or a stock change made ahead of a failed
  // check.
  const before = JSON.stringify(save)
  const result = onDraws([], action)
  assert.deepEqual([result.ok, result.msg], [false, msg])
  assert.equal(JSON.stringify(save), before, msg)
}

test('all that an intent is follows from its code', () => {
  const cases: [
    code: string,
    fullName: string,
    need: number,
    rest: number,
    nextJy: number,
    zhi: number,
    lg: number,
  ][] = [
    ['A0A0', '书法[感悟](金)', 2, 0, 2, 1, 1],
    ['A0A61', '书法[天道](金)', 32, 31, 62, 66, 5],
    ['A0A100', '书法[超脱](金)', 0, 0, 0, 106, 6],
    ['C2E8', '冰封[意境](水)', 16, 0, 24, 16, 6],
    ['D4E992', '超脱[超脱](火)', 0, 0, 0, 1088, 36],
    ['D5A450', '刹那[本源](时)', 512, 2, 960, 578, 32],
  ]
  // Experience in the code is the total, and rest is the part gathered since the current rank
  // began. For A0A61 the rank began at 30, so rest is 31 of 32 and the next rank starts at 30 + 32
  // = 62. Once the last rank is reached, need, rest and nextJy are all 0.
  for (const [code, ...expected] of cases) {
    const { fullName, need, rest, nextJy, zhi, lingGen, huiShou } = yijing.info(code)!
    assert.deepEqual([fullName, need, rest, nextJy, zhi, lingGen], expected)
    assert.equal(huiShou, 45 * zhi)
  }
  const looks = infos('B1A0', 'E5A0').map(intent => [
    intent?.pzName,
    intent?.color,
    intent?.wxColor,
    intent?.shenRare,
  ])
  assert.deepEqual(looks, [
    ['玄阶', '#0070DD', '#3CB371', false],
    ['神意', '#5566C8', '#5566C8', true],
  ])
  // A code needs an element letter from A to E, one digit for the grade, a capital letter and a
  // number. Text that breaks this form gives null, while a well-formed code with an unknown grade,
  // as below, still gives an intent with a placeholder name.
  for (const text of ['a0A0', 'F0A0', 'A0A', 'A0AA', 'A10A0', NONE, '']) assert.equal(yijing.info(text), null)
  assert.equal(yijing.info('A7A0')?.name, '未知')
})

test('the stock lists by value, keeps one entry a code, and hides slotted copies from the choice', () => {
  const save = player('B0A0,1;A0A5,2;junk,1;C1B0,1;A0A0,3', ['A0A5', 'C1B0'])
  const listed = (list: yijing.StockedIntent[]) => list.map(({ code, count }) => `${code}×${count}`).join(' ')
  assert.equal(listed(yijing.stock(save)), 'A0A5×2 C1B0×1 B0A0×1 A0A0×3')
  // Worn copies are subtracted from the stock: A0A5 falls from two to one and C1B0 disappears. The
  // feed options count what is left of the grade, 1 + 1 + 3 = 5.
  assert.equal(listed(yijing.freeStock(save)), 'A0A5×1 B0A0×1 A0A0×3')
  assert.deepEqual(yijing.feedOptions(save), [{ pz: 0, name: '黄', color: '#008000', count: 5 }])

  // Asking for more copies than there are takes none, so the single copy is still there for the
  // next call.
  assert.equal(yijing.removeFromStock(save, 'B0A0', 2), false)
  assert.equal(yijing.removeFromStock(save, 'B0A0', 1), true)
  yijing.addToStock(save, 'C1B0', 2)
  // Renaming moves all copies and merges them with an existing entry, 2 + 3 = 5. A code that is
  // not in stock, as on the next call, ends up as one new copy. The unreadable entry junk stays in
  // the text.
  yijing.renameInStock(save, 'A0A0', 'A0A5')
  yijing.renameInStock(save, 'E0A0', 'E0A1')
  assert.equal(save.yiJing, 'A0A5,5;junk,1;C1B0,3;E0A1,1')
})

test('a damaged slot record starts anew, damaged counters keep the slots', () => {
  const read = (yiJingEquip: string) => yijing.state(saveWith({ yiJingEquip }))
  // Four slots instead of five count as damage to the whole record. Single bad entries in a record
  // of five become empty slots, and a pity list of the wrong length becomes zeros.
  for (const text of ['', '{', '7', '{"baoDi":[1,2,3],"slots":["A0A0","xxxx","xxxx","xxxx"]}']) {
    assert.deepEqual(read(text), yijing.defaultState())
  }
  assert.deepEqual(read('{"baoDi":[1,2],"slots":["A0A0",null,3,"xxxx","B0A0"]}'), {
    baoDi: [0, 0, 0],
    slots: ['A0A0', NONE, NONE, NONE, 'B0A0'],
  })
})

/** Numbers that roll the grades 黄 to 仙. */
const ROLLS = [0, 0.8, 0.95, 0.98, 0.995]

test('a draw takes three numbers, pays and tells', () => {
  const save = player()
  // The first number picks the grade, the second the element and the third the name: 0.98 gives
  // grade 3, 0.7 gives D and 0.5 gives C, together D3C0.
  const result = onDraws([ROLLS[3], 0.7, 0.5], () => yijing.ganWu(save))
  assert.ok(result.ok)
  assert.equal(result.msg, '你感悟天地大道，领悟了——涅槃[感悟](火)！')
  assert.equal(result.boBao, '岚道友道友感悟天地大道，悟性逆天，领悟了——涅槃[感悟](火)!')
  assert.deepEqual([save.yiJing, getJiYuan(save), save.stats.yjPz[3]], ['D3C0,1', 900, 1])
  // The counters stand for grades 4, 3 and 2, with limits of 200, 80 and 20. A grade 3 result
  // clears the middle one and advances the other two, which leaves 199, 80 and 19 draws.
  assert.deepEqual(yijing.baoDiLeft(save), [199, 80, 19])
})

test('pity overrules the roll, the best grade first; raises reset 天 and 仙 only', () => {
  const cases: [
    before: number[],
    rolled: number,
    help: string,
    grade: number,
    after: number[],
    omens: string,
  ][] = [
    [[199, 0, 0], 0, '', 4, [0, 1, 1], ''],
    [[0, 0, 19], 3, '', 2, [1, 1, 0], ''],
    [[0, 79, 19], 0, '', 3, [1, 0, 20], ''],
    [[5, 5, 5], 1, 'beast', 2, [6, 6, 6], '玄武·好运显灵，'],
    [[5, 5, 5], 2, 'zither', 3, [6, 0, 0], '伏羲琴显灵，'],
    [[5, 5, 5], 4, 'beast zither', 4, [0, 6, 6], ''],
    [[5, 5, 5], 0, 'beast zither tail providence', 4, [0, 0, 6], '玄武·好运显灵，伏羲琴显灵，'],
  ]
  // The helps lift the result by one grade each, so the last row climbs from 0 to 4 with four of
  // them. Pity is decided from the top: with 79 and 19 both due, grade 3 wins and the lower
  // counter goes on to 20.
  for (const [baoDi, rolled, help, grade, after, omens] of cases) {
    const save = player()
    const draws = [ROLLS[rolled], 0, 0]
    yijing.saveState(save, { ...yijing.defaultState(), baoDi })
    if (help.includes('beast')) {
      save.lingChong.levels[3] = 1
      // The beast and, further down, providence each roll for their effect and need one more
      // number. The zither and the tail position take none, so nothing is added for them.
      draws.push(0)
    }
    if (help.includes('zither')) save.tianShenQi.code = 'E006'
    if (help.includes('providence')) {
      save.transcend = { quan: [4], qTier: [0, 0, 0, 1] }
      draws.push(0)
    }
    const { msg } = onDraws(draws, () => yijing.ganWu(save, { tail: help.includes('tail') }))
    assert.deepEqual(
      [save.yiJing, yijing.state(save).baoDi, msg.split('你')[0]],
      [`A${grade}A0,1`, after, omens],
    )
    // The zither is spent even when the draw was already grade 4 and it had nothing to raise.
    assert.equal(save.tianShenQi.code, '')
  }
})

test('ten draws are paid one by one, or not at all, and the last one is raised', () => {
  const save = player()
  // Ten draws use thirty numbers. The final roll of grade 1 is raised to 2, which is why the
  // summary shows two 地阶 and no 玄阶.
  const draws = [4, 0, 0, 2, 0, 0, 0, 0, 0, 1].flatMap(grade => [ROLLS[grade], 0, 0])
  const { msg } = onDraws(draws, () => yijing.ganWuTen(save))
  assert.equal(msg, '十连感悟：仙阶 1 · 地阶 2 · 黄阶 7（末条已再升一档）')
  assert.deepEqual([getJiYuan(save), getLedger(save).list.length], [0, 10])

  const poor = player('', [], { jiaoYiJin: 999 })
  assertRefused(poor, () => yijing.ganWuTen(poor), '机缘不足1000，无法十连感悟天地...')
  // Immortals see prices in thousandths, so the same 100 appears as 0.1 in the message.
  const broke = player('', [], { jiaoYiJin: 99, xiuWei: { acLev: 100 } })
  assertRefused(broke, () => yijing.ganWu(broke), '机缘不足0.1，无法感悟天地...')
  const young = player('', [], { xiuWei: { acLev: 29 } })
  assertRefused(young, () => yijing.ganWu(young), '达到金丹期后开启元神意境...')
})

test('an ordinary intent takes one slot, a divine one as many as it has copies', () => {
  const save = player('A0A0,2;A5A0,2', ['A5A0', 'A5A0', 'A0A0'])
  const refusals: [dex: number, code: string, msg: string][] = [
    [5, 'A0A0', '槽位不存在...'],
    [0, NONE, '请先选择一条意境...'],
    [0, 'B0A0', '尚未领悟该意境...'],
    [0, 'A0A0', '该意境已装配在3号位，不能重复装配...'],
    [3, 'A5A0', '库存仅 2 条该神意，已全部装配（一条神意一号位）...'],
  ]
  for (const [dex, code, msg] of refusals) assertRefused(save, () => yijing.equip(save, dex, code), msg)
  // Putting an intent into the slot that already holds it is accepted; the ban on duplicates
  // concerns other slots. Removing one divine copy then frees it for slot 4.
  assert.equal(yijing.equip(save, 2, 'A0A0').msg, '已将书法[感悟](金)装配至3号位')
  assert.equal(yijing.unequip(save, 0).msg, '已卸下1号位意境')
  assert.ok(yijing.equip(save, 4, 'A5A0').ok)
  assert.deepEqual(yijing.state(save).slots, [NONE, 'A5A0', 'A0A0', NONE, 'A5A0'])
})

test('feeding uses one copy up and grows every copy of the target', () => {
  const cases: [stock: string, material: string, after: string, msg: string][] = [
    ['A0A60,1;A0B0,1', 'A0B0', 'A0A61,1', '经验+1'],
    ['A0A0,3;A1C0,2', 'A1C0', 'A1C0,1;A0A2,3', '经验+2，晋升至意境！灵根增幅2%'],
    ['A0A0,2', 'A0A0', 'A0A1,1', '经验+1'],
    [
      'A0A61,1;A2A0,1',
      'A2A0',
      'A0A62,1',
      '经验+1（已达该阶上限，材料意境值 4 中 3 点无法吸收），晋升至超脱！灵根增幅6%',
    ],
  ]
  for (const [stock, material, after, msg] of cases) {
    // The first code in the stock text goes into slot 0 as the target. When target and material
    // are the same code, one of the two copies is used up and the other one grows.
    const save = player(stock, [stock.split(',')[0]])
    assert.equal(yijing.jinJi(save, 0, material).msg, `感悟成功，书法 ${msg}`)
    assert.equal(save.yiJing, after)
    // The slot must name a code that is still in stock after the growth. The comma closes the
    // code, so A0A6 could not pass by matching the start of A0A61.
    assert.ok(after.includes(`${slotsOf(save)[0]},`))
  }
})

test('feeding is refused without a change', () => {
  // The final refusal depends on the neighbouring slot: A0A0 plus one point would become A0A1,
  // which is already worn in slot 2. Slot 2 of the list, holding A0B62, is at the cap of its
  // grade.
  const save = player('A0A0,1;A0A1,1;A0B62,1;A5A0,2;A0C0,1;B0A0,1', ['A0A0', 'A0A1', 'A0B62', 'A5A0'])
  const refusals: [dex: number, material: string, msg: string][] = [
    [4, 'A0C0', '请先在该号位装配意境...'],
    [0, '', '请先选择用于消耗的感悟！'],
    [0, 'junk', '意境编码无效...'],
    [0, 'B0A0', '只能消耗相同五行属性的感悟...'],
    [0, 'A5A0', '只能消耗相同五行属性的感悟...'],
    [3, 'A0C0', '只能消耗相同五行属性的感悟...'],
    [0, 'A0D0', '库存中没有该感悟...'],
    [0, 'A0A1', '库存中没有该感悟...'], // its only copy sits in a slot
    [0, 'A0A0', '不能消耗自身：库存仅剩这条正在晋级的意境...'],
    [2, 'A0C0', '该意境已达超脱，无法继续感悟...'],
    [0, 'A0C0', '晋级后与2号位意境相同，无法晋级...'],
  ]
  for (const [dex, material, msg] of refusals)
    assertRefused(save, () => yijing.jinJi(save, dex, material), msg)
})

test('one click feeds the best target with the cheapest copies, as its preview says', () => {
  const save = player('A0A0,1;A1A123,1;A1C0,1;A0B0,2;A2A0,1;B0A0,1;D0A0,1;D0B0,600', [
    'A0A0',
    'A1A123',
    'B0A0',
    'D0A0',
  ])
  const before = JSON.stringify(save)
  const preview = yijing.previewAutoFeed(save)
  assert.equal(JSON.stringify(save), before)
  assert.deepEqual(yijing.autoFeed(save), preview)
  // For 金, one A0B0 brings A1A123 to its cap of 124; the second A0B0 and the A1C0, worth 1 and 2,
  // then bring A0A0 to A0A3. For 火, 62 of the 600 copies fill D0A0. That makes 3 + 62 = 65. B0A0
  // has no spare copy to eat, and A2A0 is above the default grades.
  assert.equal(preview.msg, '一键培养：喂入 65 条黄/玄感悟，晋级 7 次，涉及 2 种五行')
  assert.deepEqual(preview.groups, [
    { wx: 0, wxName: '金', targetName: '书法[意境](金)', fed: 3 },
    { wx: 3, wxName: '火', targetName: '星火[超脱](火)', fed: 62 },
  ])
  assert.deepEqual(slotsOf(save), ['A0A3', 'A1A124', 'B0A0', 'D0A62'])
  // Now nothing is left to feed; and where the best would equal another slot's intent, its element is done with
  for (const idle of [save, player('A1A123,1;A1A124,1;A0A0,1;A0B0,3', ['A1A123', 'A1A124', 'A0A0'])]) {
    const msg = '暂无可培养：需先装配未超脱的意境，且库存有同五行所选品质的感悟...'
    assertRefused(idle, () => yijing.autoFeed(idle), msg)
  }
  assertRefused(save, () => yijing.autoFeed(save, []), '请先勾选要喂入的意境品质...')
  // One click stops at 500 copies, even though 900 are there and the target could still grow.
  assert.equal(yijing.autoFeed(player('A4A0,1;A0A0,900', ['A4A0'])).fed, 500)
})

test('the one-time raise of 仙 intents takes their slots along', () => {
  const save = player('A4B10,1;A4B20,1;C3A5,2', ['C3A5', 'A4B20'])
  assert.equal(yijing.upgradeXianJie(save), 2)
  // Both codes are raised to 992, the cap of this grade, and so become the same code. Their copies
  // merge into one entry with a count of two.
  assert.equal(save.yiJing, 'A4B992,2;C3A5,2')
  assert.deepEqual(slotsOf(save), ['C3A5', 'A4B992'])
  const fresh = saveWith()
  assert.equal(yijing.upgradeXianJie(fresh), 0)
  assert.deepEqual(fresh, saveWith())
})

test('tempering and re-rolling change one copy and one slot', () => {
  const save = immortal('D4C992,2;D5A450,2', ['D5A450', 'D5A450', 'D4C992'], 260)
  assert.equal(
    onDraws([0.97], () => yijing.lianShen(save, 'D4C992', 2)).msg,
    '炼神成功，得神意「须弥」（空）',
  )
  // For element 3 the weights are 10, 10, 10, 0 and 70, so 0.25 falls into the third share and
  // gives C. The present element has weight 0 and cannot come up again. Experience stays at 450,
  // while tempering starts the divine intent at 0.
  assert.equal(
    onDraws([0.25], () => yijing.xiLian(save, 'D5A450', 1)).msg,
    '洗炼成功，属性转为「冰」（琉璃）',
  )
  assert.equal(save.yiJing, 'D4C992,1;D5A450,1;E5A0,1;C5A450,1')
  // Costs of 200 and 60 use up the 260 exactly. Slot 0 keeps D5A450, because the change applies to
  // the slot that was passed and to one copy in stock.
  assert.deepEqual([slotsOf(save), save.daoYun], [['D5A450', 'C5A450', 'E5A0'], 0])
  assert.deepEqual(yijing.xiLianWeights(1), [45, 0, 45, 5, 5])
  assert.deepEqual(yijing.xiLianWeights(3), [10, 10, 10, 0, 70])
})

test('nourishing does as many steps as are wanted, affordable and of use', () => {
  const cases: [jy: number, daoYun: number, wanted: number, paid: number, msg: string][] = [
    [0, 100, Number.NaN, 10, '蕴养 1 次，扶摇 经验+50'],
    [0, 35, 5, 30, '蕴养 3 次，扶摇 经验+150，晋升至意境！'],
    [1960, 100, 3, 10, '蕴养 1 次，扶摇 经验+24，晋升至超脱！'],
  ]
  // A wanted count that is not a number is treated as one step. With 35 dao-yun, three of five
  // steps at 10 are affordable. From 1960 a single step reaches the cap of 1984, so two wanted
  // steps are dropped and just 24 of 50 points are gained.
  for (const [jy, daoYun, wanted, paid, msg] of cases) {
    const save = immortal(`A5A${jy},1`, [`A5A${jy}`], daoYun)
    assert.equal(onDraws([], () => yijing.yunYang(save, `A5A${jy}`, wanted, 0)).msg, msg)
    assert.deepEqual([save.daoYun, save.yiJing], [daoYun - paid, `${slotsOf(save)[0]},1`])
  }
  // The quote is the price of reaching the next rank. From 450 the next rank lies at 960: 510
  // points need eleven steps of 50, which cost 110.
  const quotes = [0, 100, 200, 450, 1000, 1984].map(jy => yijing.yunYangInfo(5, jy).cost)
  assert.deepEqual(quotes, [20, 20, 50, 110, 200, 0])
  assert.equal(yijing.yunYangInfo(4, 0).max, true)
})

test('the divine actions refuse before they take anything', () => {
  const stock = 'A4A991,1;A4A992,1;A5A0,1;A5A1984,1'
  // The three players separate the reasons: one has the dao-yun but not the realm, one has the
  // realm but falls short of even a 10 dao-yun step, and the third lacks neither, so its refusals
  // come from the intent itself.
  const [mortal, poor, rich] = [
    player(stock, [], { daoYun: 999 }),
    immortal(stock, [], 9),
    immortal(stock, ['B5A0'], 999),
  ]
  assertRefused(rich, () => yijing.lianShen(rich, 'A4A991'), '仅「仙阶·超脱」意境可炼神...')
  assertRefused(mortal, () => yijing.lianShen(mortal, 'A4A992'), '飞升真仙境后方可炼神...')
  assertRefused(poor, () => yijing.lianShen(poor, 'A4A992'), '道韵不足（需 200）...')
  assertRefused(rich, () => yijing.xiLian(rich, 'A4A992'), '仅神意可洗炼...')
  assertRefused(poor, () => yijing.xiLian(poor, 'A5A0'), '道韵不足（需 60）...')
  assertRefused(poor, () => yijing.yunYang(poor, 'A5A0', 1), '道韵不足（每次需 10）...')
  assertRefused(rich, () => yijing.yunYang(rich, 'A5A1984', 1), '该神意已臻超脱，无需再蕴养...')
  assertRefused(rich, () => yijing.xiLian(rich, 'B5A0', 0), '尚未领悟该意境...') // slotted, but not in the stock
})

test('of the resonances that hold only the best counts', () => {
  const cases: [attributes: string, hits: string, eff: string, lg: number, out: number][] = [
    ['', '', '', 0, 0],
    ['ABC', 'sancai', 'sancai', 8, 1],
    ['DDDE', 'shikong sansheng', 'sansheng', 10, 1.5],
    ['CCCCC', 'sansheng guiyi', 'guiyi', 15, 2],
    ['ABCDE', 'sancai shikong daoyan', 'daoyan', 20, 3],
  ]
  for (const [attributes, ...expected] of cases) {
    // The extra E4A0 is not divine and must not count towards a resonance. With five attributes it
    // is a sixth entry, which the player helper leaves out.
    const { hits, eff, addLg, addOut } = yijing.domainOf(
      player('', [...attributes].map(letter => `${letter}5A0`).concat('E4A0')),
    )
    const held = yijing.DOMAIN_ROWS.filter(row => hits[row.k]).map(row => row.k)
    assert.deepEqual([held.join(' '), eff, addLg, addOut], expected)
  }
})

test('slots meet one by one, each side with its own factor', () => {
  const duel = yijing.slotDuel(
    infos('A4A992', 'A4B992', 'D5A1984', 'A5A0', NONE),
    infos('D4A992', 'E4A992', 'A4A992', 'E5A0'),
  )
  // An intent of grade 4 at its cap is worth 36. In the first round mine is halved to 18 while the
  // foe's stays whole; in the second mine is worth half as much again, 54. An empty slot against a
  // missing one gives 0:0, and two wins against two losses make a draw overall.
  assert.deepEqual(
    duel.rounds.map(round => `${round.myVal}:${round.foeVal}${round.result}`),
    ['18:36负', '54:36胜', '96:36胜', '8:12负', '0:0平'],
  )
  assert.deepEqual([duel.overall, duel.bonus, duel.rounds[4].myName], ['平', 84, '无'])
})

test('won slots and the side points go to a copy of the strongest element', () => {
  const save = player('', ['D5A0', 'E5A0', 'A0A0'], {
    lingGen: { cur: [10, 30, 30, 0, 0] },
    xiuWei: { acLev: 100 },
  })
  const { lingGen, yjAdd } = yijing.pvpLingGen(save)
  // Elements 1 and 2 are tied at 30, and the first of them receives the 27 points. The save still
  // shows 30, so a fight does not raise the player's own roots.
  assert.deepEqual([lingGen, yjAdd, save.lingGen.cur[1]], [[10, 57, 30, 0, 0], 27, 30])
  save.jinXing.owned = [...Array(28).keys()]
  assert.equal(yijing.sideAdd(save), 10 + 3 * 5)
})
