// 万宝商会 and 万宝仙坊, played on the simulated phone.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { build } from '../../game/core/probnote'
import type { Save } from '../../game/core/save'
import { climbed } from '../climbed'
import { nameOf } from '../fixtures'
import { type Game, type Part, type StartOptions, saveWith, startOn } from '../host'

/**
 * Tall enough to draw a whole page at once, so that texts can be checked without scrolling to
 * them.
 */
const TALL = { display: { height: 2400 } }

/**
 * The spread is shallow: a test that passes its own xiuWei replaces the default acLev 25
 * altogether, and options that held a save would replace the merged one. An empty tab leaves the
 * screen on the tab it opens with.
 */
function market(save: Part<Save>, tab = '', options: StartOptions = {}): Game {
  const game = startOn('market', { save: { xiuWei: { acLev: 25 }, ...save }, ...options })
  if (tab) game.tap(tab)
  return game
}

/**
 * The caller's save comes last and wins over both climbed() and acLev 110; the newcomer below uses
 * this to come in at 100. Options are not merged with TALL, so a test that names its own display
 * or clock loses the tall screen.
 */
const workshop = (save: Part<Save>, tab = '', options: StartOptions = TALL) =>
  market({ ...climbed(), xiuWei: { acLev: 110 }, ...save }, tab, options)

test('the local stall sells ten pieces a day, and says so only after the dialog', () => {
  // 320 pays for ten swords at 28 and leaves 40. The eleventh is therefore refused for the limit
  // alone, as the money would still cover it.
  const game = market({ jiaoYiJin: 320 })
  const sword = nameOf('A2A0')
  game.sees('万宝商会', '机缘：320', '今日可购 10/10 次', '回收价 14 机缘')
  game.seesNot('惠泽堂', '→')
  game.tap(sword)
  game.sees(`将花费 28 机缘购买「${sword}」，当前机缘 320。是否继续？`)
  game.tap('取消')
  // All ten purchases must still go through here, which shows that the cancelled dialog cost
  // neither money nor allowance.
  for (let i = 0; i < 10; i++) game.play([sword, '确认购买'], '花费28机缘')
  game.sees('机缘：40', '今日可购 0/10 次')
  game.play([sword, '确认购买'], '今日本地坊市购买已达 10 次上限')
  // The bag holds code and count, and stats.buy adds up what was spent: 10 × 28 = 280.
  assert.deepEqual([game.saved().equipBag, game.saved().stats.buy], ['A2A0,10', 280])
  // One short of the price of 28, and refused at the first tap, before any dialog.
  market({ jiaoYiJin: 27 }).play(sword, '机缘不足，无法购买！')
})

test("the merchant's goods are stored as soon as he shows them, and each is sold once", () => {
  const game = market({ jiaoYiJin: 10000 }, '云游商人')
  // Read before anything is bought: the five goods have to be in the save already, or a restart
  // could draw others.
  const { list } = JSON.parse(game.saved().jiaoYi)
  assert.equal(list.length, 5)
  const name = nameOf(list[0].code)
  game.play([name, '确认购买'], `购买${name}成功`)
  // One sold piece puts these words on the page twice.
  assert.equal(game.texts().filter(text => text === '已售罄').length, 2)
  game.play(name, '该宝物已被买走...')

  // The screen is left and opened anew a day later. It then starts on the local stall, not on the
  // merchant's tab that was open before, and the stored trade state carries the new day.
  game.back()
  game.wait(24 * 3600 * 1000)
  game.open('market')
  game.sees('本地坊市：')
  assert.equal(JSON.parse(game.saved().jiaoYi).date, '20260305')
})

test("the sect's buildings and the weekend show in tips, prices and the notice", () => {
  const save = { zongMen: { name: '青云宗', lv: 20 }, equipBag: 'A2A0,1', jiaoYiJin: 100 }
  const game = market(save, '', { ...TALL, now: '2026-03-07T09:00' })
  game.sees('【惠泽堂】购买价 −10%', '原 28 → 25')
  // The building takes a tenth off: 28 × 0.9 = 25.2, charged as 25, which leaves 75 of the 100.
  game.play([nameOf('A2A0'), '确认购买'], '花费25机缘')
  game.sees('机缘：75')
  game.tap('云游商人')
  game.sees('【宗门建筑】每件货品有 10% 概率品质 +1 档（仙品封顶）；购买价 −10%')
  game.seesNot('周六、周日')
  game.tap('概率公示')
  game.scroll(5000)
  game.sees('当前 Lv 5', '持仙职「气运」时')
})

test('a batch spares what is locked, and locking keeps the choice', () => {
  // The last digit of a code is its quality, so 黄 takes in the first two kinds: 3 × 14 + 2 × 2 =
  // 46. A1B1 is of another quality and stays out of the batch.
  const game = market({ equipBag: 'A2A0,3;A1A0,2;A1B1,1' }, '回收')
  game.play('批量回收', '请先勾选要回收的品质（可多选）')
  game.tap('黄')
  game.sees('将回收 2 种共 5 件，可得 46机缘')
  // Every row has the same buttons, so the right one is found by its height: the label must stand
  // within 20 pixels of the row that names the piece. The tap lands just inside its upper left
  // corner.
  const beside = (code: string, label: string) => {
    const { top } = game.find(`${nameOf(code)} ×`)
    const button = game.seen().find(text => text.text === label && Math.abs(text.top - top) < 20)!
    game.tapAt(button.left + 5, button.top + 5)
  }
  beside('A2A0', '锁定')
  game.told('已锁定：不参与回收与批量回收')
  // The ticked quality survives the locking, and only the sum shrinks: without the three A2A0 it
  // is 2 × 2 = 4.
  game.sees('将回收 1 种共 2 件，可得 4机缘（已排除锁定 1 种）')
  game.play('已锁定', '该物品已锁定回收，请先点「解锁」...')
  game.tap('批量回收')
  game.sees('将回收 1 种共 2 件宝物，可得 4机缘（锁定物品不参与）。')
  game.play('确认回收', '批量回收成功')
  // After a batch the ticks are gone, so a second tap cannot sell more by an old choice.
  game.sees('请勾选要回收的品质')
  game.play([`${nameOf('A1B1')} ×1`, '确认回收'], '回收成功，获得4机缘')
  // Only the locked piece is left now, and with nothing to sell the batch button disappears.
  game.seesNot(/^批量回收$/)
  // stats.sell counts the batch and the single sale, 4 + 4.
  assert.deepEqual([game.saved().equipBag, game.saved().stats.sell], ['A2A0,3', 8])
  market({}, '回收').sees('背包空空如也，先去寻宝吧')
})

test('the workshop tells the price of intents in the unit in which it pays', () => {
  // 0.72 = 0.045 × 16, so both the rate and the result are in 仙缘.
  workshop({ yiJing: 'C2E8,1' }, '仙坊回收').sees('回收价 = 0.045 × 意境值', '0.72仙缘')
})

test('in a long list a lock keeps the place and a sale returns to the top', () => {
  // Four slots by five qualities make twenty rows, more than the default screen holds. There are
  // two of each, so a row can be locked or sold in its turn.
  const codes = [...'ABCD'].flatMap(slot => [0, 1, 2, 3, 4].map(qd => `A2${slot}${qd},2`))
  const game = market({ equipBag: codes.join(';') }, '回收')
  game.scroll(5000)
  game.play('锁定', '已锁定：')
  game.sees('解锁')
  // The balance stands at the top of the page. Its absence shows that the list has not jumped, and
  // its return after the sale that it has.
  game.seesNot('机缘：')
  game.play([/^回收$/, '确认回收'], '回收成功')
  game.sees('机缘：')
})

test('the boxes keep their allowances, and the dao box wants a series', () => {
  const game = workshop({ jiaoYiJin: 10 ** 7, daoYun: 10 ** 5 })
  // The save counts in 机缘 and the workshop shows thousands of them: 10 ** 7 becomes 10000.
  game.sees('万宝仙坊', '仙缘：10000')
  game.play([/^开启$/, '确认开启'], '开启天机宝匣，获得')
  game.sees('今日额度 9/10')
  game.play('开匣', '请先选择要开启的先天灵宝系列...')
  game.tap('赤霄焚天·攻击')
  // The chosen series must outlast a visit, since the ten draws below start without choosing
  // again.
  game.back()
  game.open('market')
  game.tap(/^十连$/)
  game.sees('十连开启「天机道匣 · 赤霄焚天·攻击」')
  // The single opening of 天机宝匣 above has not touched this box, whose ten draws are all still
  // there.
  game.play('确认十连', '获得 10 枚『赤霄焚天』')
  // A spent box gives different answers to ten draws and to one.
  game.play(/^十连$/, '天机道匣今日额度不足十连（每日 10 抽，需剩余 10 抽）...')
  game.play('开匣', '天机道匣今日额度已尽')
  assert.equal(game.saved().xianZhen?.daoBox?.n, 10)

  // At acLev 100 instead of 110 the dao box is not on the page at all.
  const newcomer = workshop({ xiuWei: { acLev: 100 } })
  newcomer.seesNot('天机道匣')
  newcomer.play(/^十连$/, '仙缘不足，无法十连开启！')
})

test('a brewed pill waits in the furnace through a restart, and one is all for a day', () => {
  const first = workshop({ jiaoYiJin: 10 ** 7 })
  first.tap(/^炼丹$/)
  first.tap('开始炼制')
  // Which pill comes out is left to chance, so only the common beginning of the names is checked.
  first.sees('丹成 · 太')
  // The restart comes before the pill is taken, so it can only come back from the save.
  const game = first.restart()
  game.open('market')
  game.sees('炉中有丹 · 太')
  game.play(['服用 · ', /^服用$/], /^服用太.丹，/)
  assert.equal(game.saved().xianZhen?.pend, '')
  // Taking the pill empties the furnace but does not give back the day's brewing.
  game.play(/^炼丹$/, '五太炼丹每日限炼 1 次')
})

test('spare stones and whole qualities of gems become fragments', () => {
  const game = workshop({
    daoWen: { stones: [0, 0, 0, 0, 0, 7] },
    xianZhen: { gems: { Y0A0: 3, Y0B0: 1, Y0C4: 1, Y0C2: 1 } },
  })
  // Only seven stones are there, so ten are refused; all seven then give 35 fragments, five
  // apiece.
  game.play('回收 10', '存量不足，无法回收该数量...')
  game.play(['全部', '确认回收'], '仙宝碎片 +35')
  game.play('回收所选', '请先勾选要回收的先天灵宝品质...')
  game.tap('仙品 ×1 枚')
  game.tap('黄品 ×4 枚')
  // The four of 黄 are three Y0A0 and one Y0B0: a quality gathers every series.
  game.sees('已选 5 枚 · 合计 85 片（现有碎片 35）')
  // 仙 was ticked first, yet the message lists the lower quality first. The 85 pieces join the 35
  // already held and make 120, while the unticked Y0C2 stays.
  game.play(['回收所选', '确认回收'], '（黄×4、仙×1）')
  game.sees('请勾选要回收的品质（现有碎片 120）')
  assert.deepEqual(game.saved().xianZhen?.gems, { Y0C2: 1 })
})

test('gems go into equipment, one of a series, and come out at the price of the piece', () => {
  const gems = { Y0A2: 2, Y0C1: 1 }
  const game = workshop({ usingEquip: ['A11A1', 'xxxx', 'xxxx', 'xxxx'], xianZhen: { gems } }, '灵宝库藏')
  game.play('选择灵宝 ▾', '请先选择装备...')
  for (const tap of ['选择装备 ▾', nameOf('A11A1'), '选择灵宝 ▾', `${nameOf('Y0A2')} ×2`]) game.tap(tap)
  game.sees('炼入后战力 +')
  game.play([/^炼入$/, '确认炼入'], '，战力 +')
  game.sees('当前共鸣', '已炼入：北斗璇玑·地')
  game.tap('选择灵宝 ▾')
  // A second Y0A2 is still held, but its series already sits in this piece. Only Y0C1 may be
  // chosen.
  assert.equal(game.texts().filter(text => text === '选择 ›').length, 1)
  game.tap('选择 ›')
  game.sees('不增战力数值')
  game.play([/^炼入$/, '确认炼入'], '（2/2 槽）')
  game.play('选择灵宝 ▾', '该装备槽位已满')
  // The worn piece is the only one of its kind here and both its slots are full, so the picker has
  // nothing to offer.
  game.play('更换装备 ▾', '没有尚有空余槽位的 A 类装备...')
  game.tap(/^剥离$/)
  game.sees('穿戴中的装备将自动卸下并销毁')
  game.play('确认剥离', '已剥离 2 枚')
  game.sees('装备：未选择')
  // Both gems return, the series used twice included, while the piece is destroyed and its slot
  // reads 'xxxx', the mark of an empty one.
  assert.deepEqual([game.saved().xianZhen?.gems, game.saved().usingEquip[0]], [gems, 'xxxx'])
})

test('on a narrow phone the picker still shows the quality and the count of a gem', () => {
  const save = { equipBag: 'A11A1,1', xianZhen: { gems: { Y0A2: 120 } } }
  const game = workshop(save, '灵宝库藏', { display: { width: 320, height: 568 } })
  for (const tap of ['选择装备 ▾', '选择 ›', '选择灵宝 ▾']) game.tap(tap)
  // No text may be cut short at this width. The tap below also needs name and count in one piece.
  game.seesNot('…')
  game.tap(`${nameOf('Y0A2')} ×120`)
  game.sees('更换灵宝 ▾')
})

test("a purchase after midnight counts for the new day's allowance", () => {
  // Yesterday's state with the allowance used up and no goods drawn for the merchant.
  const spent = JSON.stringify({ date: '20260304', buys1: 10, list: null })
  const game = market({ jiaoYiJin: 100, jiaoYi: spent }, '', { now: '2026-03-04T23:59' })
  game.sees('今日可购 0/10 次')
  game.wait(120_000)
  game.play([nameOf('A2A0'), '确认购买'], '花费28机缘')
  // Nine, not ten: the allowance is renewed first and the purchase then counted against the new
  // day. The merchant's five goods are drawn along with it.
  game.sees('今日可购 9/10 次')
  const { date, list } = JSON.parse(game.saved().jiaoYi)
  assert.deepEqual([date, list.length], ['20260305', 5])
})

test('gems are fused and converted where they stand in the list', () => {
  const save = { jiaoYiJin: 200_000, xianZhen: { gems: { Y0A0: 7 } } }
  const game = workshop(save, '灵宝库藏', { display: { width: 320, height: 480 } })
  game.scroll(2000)
  // Three gems make one of the next quality, so seven give two and leave one over.
  game.play([/^合成$/, '批量合成'], '已批量合成 2 次')
  game.seesNot('仙缘：')
  assert.deepEqual(game.saved().xianZhen?.gems, { Y0A0: 1, Y0A1: 2 })
  game.tap(/^转换$/)
  // The 200 that were held are gone, so each of the two fusions cost 100.
  game.sees('持有 0 仙缘')
  game.play(/^琉璃不动$/, '仙缘，当前不足...')

  const divine = workshop(
    { daoWen: { stones: [0, 0, 0, 0, 0, 8] }, xianZhen: { gems: { Y0A5: 3 } } },
    '灵宝库藏',
  )
  // Three of them would be enough to fuse, but there is no quality above this one.
  divine.play(/^合成$/, '神品先天灵宝已至极境')
  // The conversion changes the series and keeps the quality, and it uses up all eight stones.
  divine.play([/^转换$/, /^琉璃不动$/, '确认转换'], '（耗 8 块神品道纹玉）')
  divine.seesNot('收起')
  assert.deepEqual(divine.saved().xianZhen?.gems, { Y0A5: 2, Y0E5: 1 })
})

test('each world has its own notice, with the building last where there is one', () => {
  // Flattens each table to one string, name first and then its rows, so that a whole table can be
  // compared at once.
  const tables = (extra: unknown) =>
    build('market', saveWith(), extra)!.sections.map(({ name, rows }) =>
      [name, ...rows.map(({ cells }) => cells.map(({ text }) => text).join(' '))].join('|'),
    )
  assert.deepEqual([tables(null).length, tables(null)[0]], [3, '云游商人货品品质概率'])
  // The building's table comes sixth and last. At 0.02 a level and three levels it must read 2%,
  // 4% and 6%.
  const [, , dao, , pills, building] = tables({ xian: true, buildName: '仙坊阁', qdUpPer: 0.02, buildMax: 3 })
  assert.equal(dao, '天机道匣 · 神品概率（基础）|金仙 0%|太乙 1%|大罗 2%|道祖 3%')
  assert.match(pills, /太易丹 10% 破境之契 −20%\|.*神器槽 \+20 起\|.*仙德 \+2 起\|太极丹 25% 道韵 ×4~20$/)
  assert.equal(building, '仙坊阁·品质升档（每级 +2%）|Lv 1 2%|Lv 2 4%|Lv 3 6%')
})
