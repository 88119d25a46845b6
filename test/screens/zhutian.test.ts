// 诸天传道, the disciples' screen and its notices, on the simulated phone.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import { build } from '../../game/core/probnote'
import type { Candidate, Disciple, Save } from '../../game/core/save'
import type * as Zhutian from '../../game/scenes/zhutian'
import { FOX, master } from '../disciples'
import { times } from '../fixtures'
import { DAY, type Game, type Part, type StartOptions, saveWith, startOn, TODAY } from '../host'
import { lifeSave } from '../life/saves'

/**
 * High enough for the tests to tap most things without scrolling; those about small phones bring
 * their own display.
 */
const TALL = { width: 390, height: 2400 }

/** On the disciples' screen, as a player of 真仙境 with 1000 仙缘 and these disciples. */
function teach(disciples: Partial<Disciple>[] = [], more: Part<Save> = {}, options: StartOptions = {}): Game {
  // `date` is today, so no settlement for days gone by is due at the start. `more.zhuTian` comes
  // last and may replace the list as well.
  const zhuTian = { date: TODAY, list: master(10, disciples).zhuTian.list, ...more.zhuTian }
  // `zhuTian` has to stand after `...more`. The other way round the part given by a test would
  // replace the merged one, and the disciples would be lost.
  const save = { xiuWei: { acLev: 100 }, jiaoYiJin: 1_000_000, ...more, zhuTian }
  return startOn('zhutian', { save, display: TALL, ...options })
}

/** Taps these in turn, reads the message and takes it away. */
function told(game: Game, taps: (string | RegExp)[], ...message: (string | RegExp)[]): void {
  // With no taps it just reads a message that is already there, as after an answered dialog.
  for (const text of taps) game.tap(text)
  game.sees(...message)
  // 概率公示 stands on the page itself, so its absence shows that the message really covers the page.
  // The tap in the corner then closes it without touching a button.
  game.seesNot('概率公示')
  game.tapAt(1, 1)
}

/**
 * The first disciple must be on the list of the chosen filter, or there is no 弟子0 to tap.
 */
function sheetOf(game: Game, filter = '亲传'): Game {
  for (const text of ['弟子仙录', filter, '弟子0']) game.tap(text)
  return game
}

const roster = (game: Game) => game.saved().zhuTian.list
const weakling = (name: string): Candidate => ({ name, gen: 0, raw: 0, race: FOX, sp: -1 })
const listed = (...names: string[]) => ({ zhuTian: { pool: names.map(weakling) } })

test('candidates are sought, picked and taken in; list and picks outlast a restart', () => {
  let game = teach()
  told(game, ['寻觅有缘人'], '寻得 10 位有缘人')
  told(game, ['确认收录为记名（已选 0 名）'], '请先点选弟子')
  // The tap below falls on the candidate who is last in the pool, which the name in the roster
  // confirms at the end.
  const { name } = game.saved().zhuTian.pool![9]
  game.tap('点选')

  // The restart comes between picking and recruiting, so the pick has to be in what the game
  // stores and not just in the screen.
  game = game.restart()
  game.open('zhutian')
  game.sees('点选有缘人（已选 1 · 记名余 6）')
  told(game, ['确认收录为记名（已选 1 名）'], '已收录 1 名记名弟子')
  assert.deepEqual(
    roster(game).map(d => [d.name, d.reg]),
    [[name, 1]],
  )
  // Recruiting has used up the one search of the day, which is why the next tap is refused.
  game.sees('今日可招收 0/1 次', '已收录 1 名记名弟子')
  told(game, ['寻觅有缘人'], '今日招收次数已用尽')
})

test('昊天塔 is used up by the search, and names whom it has raised while they are listed', () => {
  const game = teach([], { tianShenQi: { code: 'E015' } })
  told(game, ['寻觅有缘人'], '寻得 10 位有缘人')
  const { zhuTian, tianShenQi } = game.saved()
  // The one raised carries `hb` in the pool. The name is looked up there because the search draws
  // its candidates by chance.
  game.sees(`昊天塔已生效：${zhuTian.pool!.find(cand => cand.hb)!.name}`)
  assert.equal(tianShenQi.code, '')
  game.wait(DAY)
  game.seesNot('昊天塔已生效')
})

test('too many picks recruit nobody and stay picked', () => {
  // There are six places for registered disciples and five are taken, so two picks are one too
  // many.
  const game = teach(times(5, { reg: 1 }), listed('张三', '李四'))
  told(game, ['张三', '李四', '确认收录为记名（已选 2 名）'], '当前仅余 1 个名额')
  // The refusal must cost nothing: the picks and the day's recruiting are both still there.
  game.sees('已选 2 · 记名余 1', '今日可招收 1/1 次')
  assert.equal(roster(game).length, 5)
})

test('a new day takes the list and its picks off the page; those whom it shows then are recruited', () => {
  const game = teach([], listed('张三', '李四'))
  game.tap('李四')
  game.wait(DAY)
  game.seesNot('李四', '全部拒绝')
  // The picked 李四 went with yesterday's list. If the pick had stayed behind, the count below would
  // be 2, or the wrong one would enter.
  told(game, ['寻觅有缘人'], '寻得 10 位有缘人')
  const { name } = game.saved().zhuTian.pool![9]
  told(game, [name, '确认收录为记名（已选 1 名）'], '已收录 1 名')
  assert.deepEqual(
    roster(game).map(d => d.name),
    [name],
  )
})

test('a rejected pool of weaklings leaves a youth at the gate, who waits for a free place', () => {
  const game = teach(times(6, { reg: 1 }), listed('张三', '李四'))
  // The first tap opens a question and the second confirms it, both under the same words.
  told(game, ['全部拒绝（返还 100 道韵）', '全部拒绝'], '「莫欺少年穷」 · 返还 100 道韵')
  assert.equal(game.saved().daoYun, 100)
  game.sees('莫欺少年穷', '仙阶', '张三', '记名弟子已满：请先提拔为亲传或送别')
  // All six places are taken, and the refusal must leave the youth where he is.
  told(game, ['收为记名弟子'], '少年仍在原地等你')

  for (const text of ['弟子仙录', '记名', '弟子0', '转为亲传弟子']) game.tap(text)
  // Turning one registered disciple into a direct one frees a place. It counts as the day's one
  // switch, so the way back is refused until tomorrow.
  told(game, ['变换'], '已转为亲传弟子')
  told(game, ['转为记名弟子'], '今日已变换身份，明日再来')
  told(game, ['关闭', '诸天仙缘', '收为记名弟子'], '「莫欺少年穷」：张三 入山门')
  assert.equal(game.saved().zhuTian.orphan, null)
})

test('each filter lists its own disciples and says how they stand', () => {
  const game = teach([
    { acLev: 90, gen: 4, seal: 3, bt: 2, btQ: 1 },
    { reg: 1 },
    { ti: 1, death: 'shou' },
    { ti: 2, acLev: 100 },
    { ti: 3 },
    { ti: 4, acLev: 100, reg: 1 },
  ])
  game.tap('弟子仙录')
  // Each entry gives the filter, the numbers of its disciples in the order shown, whether the
  // batch button is there, and texts of their cards. 离门 takes in both `ti` 3, sent away, and `ti`
  // 4, a registered disciple who became immortal.
  const pages: [filter: string, who: number[], batch: boolean, ...texts: string[]][] = [
    ['亲传', [0], true, '停驻（待玩家破境）', '闭关蓄势 ×3', '道体 2 重·玄'],
    ['记名', [1], false, '记名弟子 · 仅自然成长'],
    ['成仙', [3], true, '成仙弟子 · 已封顶'],
    ['离门', [5, 4], false, '记名成仙 · 已离山门', '已送别'],
    ['夭折', [2], false, '已夭折 · 寿数耗尽'],
  ]
  for (const [filter, who, batch, ...texts] of pages) {
    game.tap(filter)
    // The digits after 弟子 are collected from top to bottom, so a wrong order fails as well as a
    // wrong member.
    assert.deepEqual(
      game.texts().flatMap(text => /弟子(\d)/.exec(text)?.slice(1).map(Number) ?? []),
      who,
    )
    // The two are disciple 0, a direct one, and disciple 3, an immortal one. The button counts
    // both on either tab.
    assert.equal(game.shows('批量培养 · 2 人'), batch)
    game.sees(...texts)
    // Each card is as high as its own lines need.
    if (game.shows('删除记录')) assert.ok(game.find('删除记录').bottom < game.find(/^弟子自炼气期/).top)
  }
  told(game, ['删除记录', '删除'], '已删除该弟子记录')
  game.sees('暂无「夭折」弟子。')
  assert.equal(roster(game).length, 5)
})

test('a power keeps to four characters, measured after rounding', () => {
  // The function is taken from the modules of the running game, not imported by the test, so only
  // its type comes from the source.
  const { fmtZl } = teach().run.module<typeof Zhutian>('scenes/zhutian')
  const powers = [9999, 10_000, 150_000, 999_999, 1_234_567, 99_999_999, 1e8, 1e12, 1.5e20]
  // 999,999 is 99.9999万, which one decimal would round to 100.0 and so to five characters; it is
  // cut to 99万 instead. 京 is the largest unit, so 1.5e20 grows past four digits there.
  assert.equal(powers.map(fmtZl).join(' '), '9999 1.00万 15.0万 99万 123万 9999万 1.00亿 1.00兆 15000京')
})

test('one raise is paid at once and once a day; the rest goes in one click', () => {
  const game = sheetOf(teach([{}]))
  const before = getJiYuan(game.saved())
  told(game, ['护道符'], '培养成功', '仙缘 −30')
  game.sees('已加持')
  told(game, ['护道符'], '该弟子今日已培养此项')
  told(game, ['一键培养（仙缘 132）', '全部培养'], '已培养 5 项（仙缘 −132）', '提升意境：')
  // 30 for the single raise and 132 for the other five make 162 仙缘, and 1 仙缘 is 1000 in the save.
  assert.equal(before - getJiYuan(game.saved()), 162_000)
  game.sees('不可培养', '今日已培')
  game.tap('关闭')
  game.sees('今日可培养的弟子已培养完')
})

test('the long message of a one-click raise stays whole on a small phone', () => {
  const game = sheetOf(teach([{}], {}, { display: { width: 320, height: 480 } }))
  game.scrollTo('一键培养')
  // 抵命） is the end of the message, so seeing it proves that the last line is not cut off.
  told(game, ['一键培养', '全部培养'], '已培养 6 项', '抵命）')
})

test('greyed buttons give their reason and ask nothing', () => {
  const game = sheetOf(teach([{ ti: 2, acLev: 100, gen: 1 }], { jiaoYiJin: 0, usedPoint: 1e9 }), '成仙')
  // Taken after the sheet is open, as opening a screen may itself write. From here on not one
  // field may change, whichever button is tapped.
  const before = game.saved()
  const reasons: [string | RegExp, string][] = [
    [/^一键培养/, '仙缘不足（需 162），本次未消耗'],
    ['逆天改命（玄阶 → 地阶）', '道韵不足'],
    ['觉醒体质（道韵 300）', '道韵不足'],
    ['悟道茶', '无灵物'],
    ['送别', '成仙名单弟子留档供奉，不可送别'],
  ]
  for (const [label, reason] of reasons) told(game, [label], reason)
  assert.deepEqual(game.saved(), before)
})

test('prayer, awakening and a ticket are asked for, paid and written', () => {
  // The ticket goes in beside the list that `teach` makes and does not replace it.
  const more = { daoYun: 1000, zhuTian: { tkt: { guan: 1, xi: 0, cui: 0 } } }
  const game = sheetOf(teach([{ ti: 2, acLev: 100 }], more), '成仙')
  // The prayer is left to chance, so either outcome is accepted. The day's prayer is spent in both
  // cases.
  told(game, [/^逆天改命（/, '祈愿'], /资质晋阶成功|天机未至/)
  told(game, [/^逆天改命（/], '今日已祈愿，明日再来')
  told(game, ['觉醒体质（道韵 300）', '觉醒'], '觉醒【')
  told(game, ['觉醒体质（道韵 300）'], '该弟子已具体质，不可再觉醒')
  told(game, ['悟道茶', '服下'], '悟道茶：道行 +')
  const { daoYun, zhuTian } = game.saved()
  // Of the 350 道韵 gone, 300 are the price on the awakening's button. The ticket is used up and
  // counted on the disciple in `ceilUp`.
  assert.deepEqual([daoYun, zhuTian.tkt?.guan, zhuTian.list[0].ceilUp], [650, 0, 1])
})

test('a disciple is renamed once a day, and its sheet closes when it is sent away', () => {
  const game = sheetOf(teach([{}]))
  game.tap('弟子改名')
  // The dialog must open with the present name in it, ready to be changed.
  assert.equal(game.dialog.content, '弟子0')
  game.answer('青云子')
  told(game, [], '弟子已更名为「青云子」')
  game.sees('青云子 · 黄阶', '该弟子今日已改名，明日再来')
  told(game, ['送别', '送别'], '已送别该弟子')
  game.seesNot('关闭')
  // Sending away keeps the record in the list under its new name and marks it with `ti` 3.
  assert.deepEqual([roster(game)[0].name, roster(game)[0].ti], ['青云子', 3])
})

test('with 有教无类·广 a mortal raises registered disciples, and is told so', () => {
  const transcend = { fruits: ['youJiao', 'youJiao2', 'youJiao3'] }
  // acLev 50 is below the immortal world, so prices are in 机缘 here, and a new disciple can only be
  // a registered one.
  const game = teach([{}], { xiuWei: { acLev: 50 }, transcend, ...listed('张三') })
  told(game, ['张三', '确认收录为记名（已选 1 名）'], '已收录 1 名记名弟子。')
  game.sees('收录一律为记名弟子（亦可培养）', '可培养、不可祈愿')
  game.seesNot('引仙台 Lv', '培养前')
  // The price has to be the same before and after the switch to registered, which shows that the
  // switch takes nothing from the raising.
  sheetOf(game).sees('一键培养（机缘 2025）', '仍可培养')
  game.tap('转为记名弟子')
  game.sees('转为记名后仍可培养、不可祈愿')
  told(game, ['变换'], '已转为记名弟子')
  game.sees('记名弟子 · 可培养', '一键培养（机缘 2025）')
  game.seesNot('逆天改命（黄阶')
})

test('a batch stops at the first disciple who cannot be paid for', () => {
  const rich = getJiYuan(teach().saved())
  // Leaves 400 仙缘. The first disciple costs 162 and leaves 238, while the second needs 648 − 2 ×
  // 162 = 324. The third would cost 162 and could be paid for, yet the batch must not skip ahead
  // to him.
  const game = teach([{}, { ti: 2, acLev: 110, gen: 4 }, {}], { usedPoint: rich - 400_000 })
  const taps = ['弟子仙录', '批量培养 · 3 人（约 仙缘 648）', '全部培养']
  told(game, taps, '已培养 1 人 · 6 项（仙缘 −162）', '仙缘不足，弟子1 及之后未培养')
  // Two are still due, but the one who cannot be paid for comes first, so the second try raises
  // nobody either.
  told(game, ['批量培养 · 2 人', '全部培养'], '暂无可培养的弟子', '仙缘不足，弟子1 及之后未培养')
  game.sees('批量培养 · 2 人')
})

test('nine go on a trial, meet their luck, and are paid when the day has come', () => {
  const game = teach(times(10, { lg: 900 }), { jiaoYiJin: 0 })
  game.tap('六道试炼')
  // This path is locked for a low disciple. Tapping it and then the sending button with nobody
  // chosen must bring no message, which 概率公示 shows by staying in sight.
  game.tap('地狱道')
  game.tap('派遣 · 畜生道')
  game.sees('须 11 境起', '弟子 0~2 境', '请在上方点选弟子', '概率公示')
  // The dot after the number keeps the tap on the rows to choose from, away from other texts that
  // name a disciple.
  for (let i = 0; i < 9; i++) game.tap(`弟子${i} · `)
  told(game, ['弟子9 · '], '每道最多 9 名')
  told(game, ['派遣 · 畜生道', '派遣'], '已派遣 9 名弟子入道，20260305 到期结算')
  game.sees('在途 · 剩 1 日', '该道已有批次（剩 1 日）', '奇遇通过率 85%')
  // Luck may go either way, but the try is counted in both cases, here in `cnt.n`.
  told(game, ['奇遇（今日剩 3 次）'], /奇遇通过|此遇未成/)
  assert.equal(roster(game)[8].trial?.cnt.n, 1)

  game.wait(DAY)
  game.seesNot('奇遇（今日剩')
  game.sees('畜生道 · 结算（存活 9/9）', '存活系数 ×5.2', '该道有未领结算，请先领取')
  told(game, ['领取'], '畜生道：仙缘 280.8 · 玄品道纹玉 47 · 道龄 94')
  // Claiming removes the whole row, so the same batch cannot be paid twice and the path is free
  // again.
  assert.deepEqual(game.saved().zhuTian.trial?.rows, {})
})

test('a reward that has lost its other figures is claimed for the one that is left', () => {
  const reward = { n: 9, jy: 3_000_000 }
  // The cast to `object` lets the test leave out figures that the type of a reward asks for.
  const rows = { 1: { batch: [], due: TODAY, reward } } as object
  const game = teach([], { jiaoYiJin: 0, zhuTian: { trial: { rows } } })
  game.tap('六道试炼')
  // The 9 comes from `n` in the reward and the 0 from the length of the empty batch.
  game.sees('畜生道 · 结算（存活 9/0）')
  told(game, ['领取'], '畜生道：仙缘 3000')
  assert.equal(getJiYuan(game.saved()), 3_000_000)
})

test('a traveller is frozen, also on the day of its switch', () => {
  const game = sheetOf(teach([{ reg: 1 }]), '记名')
  // The switch comes first because on that day the sheet has two things to say, and the journey
  // has to win over the switch.
  told(game, ['转为亲传弟子', '变换'], '已转为亲传弟子')
  told(game, ['关闭', '六道试炼', '弟子0 · ', '派遣 · 畜生道', '派遣'], '已派遣 1 名')
  game.tap('诸天仙缘')
  game.sees('已派遣 1 名')
  sheetOf(game).sees('六道试炼中（剩 1 日）', '不可培养')
  game.seesNot('今日已变换')
  told(game, ['护道符'], '培养失败')
  told(game, ['转为记名弟子'], '在途冻结')
  told(game, ['悟道茶'], '在途冻结')
})

test('a batch in which all have fallen is claimed for nothing', () => {
  const game = teach([{}])
  told(game, ['六道试炼', '弟子0 · ', '派遣 · 畜生道', '派遣'], '已派遣 1 名')
  const save = game.saved()
  // The fall is written into the saved game, as chance would not bring it about reliably, and a
  // second game is started from that.
  Object.assign(save.zhuTian.list[0], { ti: 1, death: 'dao' })
  const later = startOn('zhutian', { save, display: TALL })
  later.tap('六道试炼')
  later.sees('已陨落 · 不参与结算')
  later.wait(DAY)
  later.open('zhutian')
  later.tap('六道试炼')
  later.sees('存活 0/1', '存活系数 ×0.0')
  told(later, ['领取'], '畜生道：全灭 · 此道无所得')
  // The claim has to go through, so that the path is freed, and yet leave the balance as it was.
  assert.equal(getJiYuan(later.saved()), getJiYuan(save))
})

test('whoever is sent away after being picked for a trial holds nobody up', () => {
  const game = teach([{}, {}])
  for (const text of ['六道试炼', '弟子0 · ', '弟子1 · ']) game.tap(text)
  game.sees('已选 2 名')
  // 弟子0 is sent away from his sheet while still ticked on the other tab. His tick must go, or the
  // sending would be refused on his account.
  told(sheetOf(game), ['送别', '送别'], '已送别该弟子')
  game.tap('六道试炼')
  game.sees('已选 1 名')
  told(game, ['派遣 · 畜生道', '派遣'], '已派遣 1 名')
})

test('a new day takes back the ticks for a trial: a disciple may have outgrown its list', () => {
  const game = teach([{}])
  for (const text of ['六道试炼', '弟子0 · ']) game.tap(text)
  game.sees('已选 1 名')
  game.wait(DAY)
  game.seesNot('已选 1 名')
})

test('raising that was offered yesterday is not done at today’s price', () => {
  for (const taps of [['批量培养'], ['弟子0', '一键培养']]) {
    const game = teach([{}, {}])
    for (const text of ['弟子仙录', '亲传', ...taps]) game.tap(text)
    game.sees('全部培养')
    // Moves the clock alone, so the question from yesterday is still open and the tap is the first
    // thing to meet the new day. `wait` would give the screen time to close it beforehand.
    game.clock.pass(DAY)
    game.tap('全部培养')
    game.seesNot('全部培养')
    // Nothing is spent: the whole balance that `teach` gives is still there.
    assert.equal(getJiYuan(game.saved()), 1_000_000)
  }
})

test('the sheet closes when the next settlement takes its disciple away', () => {
  const game = sheetOf(teach([{}]))
  told(game, ['转为记名弟子', '变换'], '已转为记名弟子')
  game.wait(DAY)
  // An ordinary day must leave the sheet open, although the disciple is now registered and no
  // longer on the list behind it. So the later closing is due to the settlement.
  game.sees('关闭')
  // Level 100 makes a registered disciple immortal at the next settlement, and he then leaves the
  // sect.
  game.runtime.save.zhuTian.list[0].acLev = 100
  game.wait(DAY)
  game.seesNot('关闭')
  game.sees('暂无「亲传」弟子。')
})

test('the altar marks the tier reached and counts the aid of the immortals', () => {
  const game = teach([100, 100, 120].map(acLev => ({ ti: 2, acLev, gen: 4 })))
  game.tap('传道法台')
  game.sees('成仙名单 3 名', '−20%（与功德合计封顶 −60%）', '+2 条（与功德合计封顶 +8）')
  game.sees('当前 +3.2%（190 点）', '+1%（当前）', /3000 ?点封顶/)
})

test('a visit begins on the first tab, and the notice goes by the tab', () => {
  // Runs inside the other host and with a sheet open, so that going back and coming again has
  // something to forget.
  const game = sheetOf(teach([{}], {}, { host: 'shell' }))
  game.back()
  game.open('zhutian')
  game.seesNot('关闭')
  game.tap('概率公示')
  game.sees('资质基础分布（单名候选）')
  for (const text of ['关闭', '六道试炼', '概率公示']) game.tap(text)
  game.sees('六道 · 境界段与历时')
  game.seesNot('资质基础分布')
})

test('every page stands on the saves of a whole life', () => {
  // Three stages of a played-through life, whose lists hold far more combinations than the small
  // ones made by hand above.
  for (const name of ['真仙境', '圆满', '二周目']) {
    const game = startOn('zhutian', { save: lifeSave(name), display: TALL })
    game.wait(3000)
    for (const text of ['六道试炼', '传道法台', '弟子仙录', '夭折', '成仙', '离门']) game.tap(text)
    game.sees('教化功德')
  }
})

test('the notices show base values, worked out from the rules', () => {
  const save = saveWith({ xiuWei: { acLev: 140 }, transcend: { fruits: ['youJiao', 'youJiao2'] } })
  const [disciples, trial] = [build('zhutian', save)!, build('zhutian', save, { trial: true })!]
  // Pairs of sections and notes for each of the two notices; the option `trial` chooses the
  // second. Whoever adds a table or a note has to change these numbers.
  assert.deepEqual(
    [disciples, trial].map(({ sections, notes }) => [sections.length, notes.length]),
    [
      [13, 14],
      [6, 9],
    ],
  )
  // The set keeps each value once, in the order of its first row, so a long column shrinks to its
  // steps.
  const column = ({ sections }: typeof trial, section: number, at: number) =>
    [...new Set(sections[section].rows.map(row => row.cells[at].text))].join(' ')
  assert.equal(column(disciples, 0, 1), '10 人 20 人 30 人 40 人 50 人 每级 +2 人')
  assert.equal(column(disciples, 7, 2), '— 10% 20%')
  assert.equal(column(disciples, 9, 1), '0.5%~1.4% 0.7%~1.2% 0.3%~1% 0.1%~1.4%')
  assert.equal(column(disciples, 12, 1), '2 名 4 名 6 名 9 名 12 名 15 名 18 名')
  assert.equal(column(trial, 2, 1), '26% 23.2% 18.75%~23.2% 0%~23.2% 不掷')
  assert.match(trial.notes[8], /，至仙品封顶/)
})
