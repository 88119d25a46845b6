// 洞天, the cave: its field, its buildings, and the thirty-three heavens on its second tab.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import { build } from '../../game/core/probnote'
import type { Save } from '../../game/core/save'
import { probExtra, type Slot } from '../../game/pkgWorld/core/farm'
import { DAY, type Game, type Part, saveWith, startOn } from '../host'

/**
 * All five buildings at level 10, which is what founding the heavens requires.
 */
const BUILT = { dongTian: { lv: [10, 10, 10, 10, 10] } }
/** 青龙 and 白虎 in human form, of the best and the least aptitude. */
const BEASTS = { lingChong: { levels: [50, 46, 0, 0] }, petXing: { on: [true, true, false, false] } }

/** On a display that shows the whole page, unless a height is given. */
function inCave(acLev: number, more: Part<Save> = {}, height = 1400): Game {
  // Whatever is passed as more replaces whole parts of the save: an xiuWei in it would also
  // override the level.
  return startOn('star', { save: { xiuWei: { acLev }, ...more }, display: { height } })
}

/**
 * Starts with the heavens already founded, so no test has to pay for them. The beasts are there as
 * possible staff unless more is given; passing an empty object leaves nobody to appoint.
 */
function inHeavens(world: Part<Save['xiaoShiJie']>, more: Part<Save> = BEASTS): Game {
  const game = inCave(100, { ...BUILT, xiaoShiJie: { on: true, ...world }, ...more })
  game.tap('三十三天')
  return game
}

/**
 * The field is kept in the save as JSON text. Each crop counts as planted unless it says
 * otherwise, and what it leaves out is left for the game to fill in.
 */
function growing(...crops: Partial<Slot>[]): Part<Save> {
  return { peiYu: JSON.stringify({ slots: crops.map(crop => ({ planted: true, ...crop })) }) }
}

/** Taps the button at the right of a post's card. */
function tapPost(game: Game, name: string): void {
  // The buttons of the posts share their labels, so the tap goes by place: at the right edge, a
  // little below the top of the post's name.
  game.tapAt(340, game.find(name).top + 25)
}

test('a seed is sown, grown on two days and harvested into the bag', () => {
  const game = inCave(40)
  game.sees('瓶中灵田', '在育 0 株', '今日 1/1 次')
  assert.equal(game.texts().filter(text => text === '空槽位').length, 1)
  game.play('冠材', '播下灵材种子')
  game.sees('今日播种已满（1/1 次），明日再来')
  game.seesNot('一键培育')
  // Two growths are needed and a day allows one, so the harvest has to wait for the next day.
  game.play('元婴期冠材', '培育成功（1/2）')
  game.play('今日已培育', '今日已培育过，明日再来...')

  game.wait(DAY)
  game.play('元婴期冠材', '灵材成熟，收获元婴期冠材')
  // The digit after C4C is left open, since the quality is drawn at random; one piece must be in
  // the bag.
  assert.match(game.saved().qiCaiBag, /^C4C\d,1;?$/)
})

test('a message stands alone on the page, and the next tap only takes it away', () => {
  const game = inCave(40, { jiaoYiJin: 5000 })
  const { top } = game.find('升级 1,000')
  game.tap('升级 1,000')
  game.seesNot('洞天建筑', '概率公示')
  // Aims at the place where the upgrade button was. Had the tap gone through the message, a second
  // 1000 would be gone: 5000 less one upgrade leaves 4000.
  game.tapAt(280, top)
  game.sees('机缘：4000', '概率公示')
})

test('removing a crop asks first, and never grows it', () => {
  const game = inCave(40, growing({ tier: 4, kind: 'A' }, { tier: 4, kind: 'B' }))
  game.tap('移除')
  game.sees('确定移除「元婴期衣材」？')
  game.tap('取消')
  // The button lies on the crop's own card, where a tap can grow the crop. Neither asking nor
  // cancelling may add progress.
  game.seesNot('进度 1')
  game.tap('移除')
  game.play('移除', '已移除该株种植物')
  // Removing empties the slot but keeps it in the list, so both are still there. The other crop
  // stays planted, and water at 0 shows that no tap has grown it.
  const slots: Slot[] = JSON.parse(game.saved().peiYu).slots
  assert.deepEqual(
    slots.map(({ planted, water }) => [planted, water]),
    [
      [true, 0],
      [false, 0],
    ],
  )
})

test('造化 raises the crops on entry, once, and grows them all with one tap', () => {
  // The realm is at tier 6, so of the two crops only the first, at tier 4, is raised. That is why
  // the message speaks of one.
  const game = inCave(60, {
    ...BUILT,
    ...growing({ tier: 4 }, { tier: 6 }),
    transcend: { fruits: ['quan2'] },
  })
  game.told('造化权柄：1 株灵材境界随你提升')
  assert.equal(JSON.parse(game.saved().peiYu).slots[0].tier, 6)
  // Each round grows both crops with one tap, from 0 to 3; after the third the button is gone.
  for (const done of [0, 1, 2]) {
    game.sees(`培育 ${done} / 3`)
    game.play('一键培育（2 株各 +1）', '一键培育 2 株')
  }
  game.seesNot('一键培育')
})

test('a building says why it cannot rise, and its grey button takes no tap', () => {
  const cases: [acLev: number, lv: number[], label: string][] = [
    [30, [], '需元婴期'],
    [40, [], '未解锁'],
    [40, [5], '元婴期上限'],
    [50, [10], '已满级'],
  ]
  for (const [acLev, lv, label] of cases) {
    // With plenty of money in hand, the label can only come from the realm or the building's own
    // limit.
    const game = inCave(acLev, { dongTian: { lv }, jiaoYiJin: 1e5 })
    const before = game.texts()
    game.tap(label)
    // Comparing all texts shows more than an unchanged level: the tap must not bring up a message
    // either.
    assert.deepEqual(game.texts(), before)
  }
})

test('the level that completes a stage renames the cave; the next one is too dear', () => {
  // The fourth building goes from 4 to 5 and completes the stage; the fifth, still at 0, does not
  // hold it back. The price of 1000 leaves 500, too little for the next upgrade.
  const game = inCave(50, { dongTian: { lv: [5, 5, 5, 4, 0] }, jiaoYiJin: 1500 })
  game.play('升级 1,000', '生生不息阵 升至 Lv5（四栋均已 Lv5）')
  game.sees('掌中福地', '机缘：500')
  game.play('升级 1,000', '机缘不足 1000...')
  assert.deepEqual(game.saved().dongTian.lv, [5, 5, 5, 5, 0])
})

test('the heavens are founded, show at once and pay their first day; the next visit begins at the field', () => {
  const early = inCave(100)
  early.play('三十三天（未达化界条件）', '需造化洞天（五座满级）方可化界...')

  // The price of 1000 仙缘 is 1,000,000 机缘, so 2000 must be left. The low display makes the button
  // one that has to be scrolled to.
  const game = inCave(100, { ...BUILT, jiaoYiJin: 1_002_000 }, 568)
  game.scrollTo('化界·三十三天（1000 仙缘）')
  game.scroll(100)
  game.tap('化界·三十三天（1000 仙缘）')
  game.play('化界', '三十三天已开辟')
  assert.equal(getJiYuan(game.saved()), 2000)
  game.sees('世界等级 Lv1', '繁荣度 0/30', '积存 1 天（上限 1）')
  game.play('领取', /领取 1 天产出：道韵 \+\d+ · 仙德/)
  assert.ok(game.saved().daoYun > 0)
  game.play('今日已领', '今日已领取，明日再来...')

  game.back()
  // The day passes while the page is closed. Its yield must still be counted on return, although
  // the visit opens on the field and not on the heavens.
  game.wait(DAY)
  game.open('star')
  game.sees('洞天建筑')
  assert.equal(game.saved().xiaoShiJie.accrue, 1)
})

test('staff are appointed best first, refused by a locked post, and recalled', () => {
  const lonely = inHeavens({}, {})
  lonely.play('任命', '尚无可任职的成仙弟子或化形灵宠')

  const game = inHeavens({})
  game.tap('任命')
  game.sees('资质 仙阶 · 真仙境大圆满 · 化形灵宠 · 执事效率 2.00 · 闲置')
  // The order is read from the screen: the better beast has to stand higher.
  assert.ok(game.find('青龙').top < game.find('白虎').top)
  game.play('白虎', '白虎 已任 灵田司农')
  game.sees('执事 1/1 · 任职：白虎', '播种 +2 次/日')
  // The beast already has a post, and its entry must say so. The locked post is refused only once
  // somebody is chosen for it.
  tapPost(game, '巡天卫')
  game.sees('现任 灵田司农')
  game.play('青龙', '需三十三天 Lv6 解锁该岗位...')
  game.tap('撤换')
  game.sees('撤回 白虎 的「灵田司农」任职？')
  game.play('撤回', '已撤回任职')
  assert.deepEqual(game.saved().xiaoShiJie.posts, [])
})

test('a holder who has gone can be recalled, alone or from among others', () => {
  const kept = { i: 3, id: 'pet0' }
  // d8 and d9 belong to nobody in this save, so they have no name to show and appear as 该执事. pet0
  // is one of the beasts and must keep its post.
  const game = inHeavens({ lv: 5, posts: [{ i: 0, id: 'd8' }, kept, { i: 3, id: 'd9' }] })
  tapPost(game, '灵田司农')
  game.sees('撤回 该执事 的「灵田司农」任职？')
  game.play('撤回', '已撤回任职')
  // This post has two holders, so the page asks which one is meant. With a single holder it went
  // straight to the question.
  game.tap('撤换')
  game.sees('选择要撤回任职的执事。')
  game.tap('该执事')
  assert.deepEqual(game.saved().xiaoShiJie.posts, [kept])
})

test('a refused claim writes nothing; midnight settles the new day and writes it', () => {
  const game = inHeavens({})
  game.play('领取', '领取 1 天产出')
  // Catches a write even where the values would come out the same, which comparing saves could
  // not.
  assert.ok(!game.writes(() => game.tap('今日已领')))
  game.told('今日已领取，明日再来...')
  // Nobody taps here: passing midnight on the open page must by itself add the day's yield and
  // store it.
  assert.ok(game.writes(() => game.wait(DAY)))
  game.play('领取', '领取 1 天产出')
})

test('the page keeps its place between visits and on its own tab; the other tab begins at the top', () => {
  const game = inCave(100, { ...BUILT, xiaoShiJie: { on: true } }, 568)
  const { top } = game.find('造化洞天')
  game.scroll(15)
  game.back()
  game.open('star')
  game.tap('造化洞天')
  // 15 is the distance scrolled before leaving. It is rounded because positions on the page need
  // not be whole numbers.
  assert.equal(Math.round(top - game.find('造化洞天').top), 15)
  game.tap('三十三天')
  assert.equal(game.find('造化洞天').top, top)
})

test('each tab has its own notice', () => {
  const game = inHeavens({})
  game.tap('概率公示')
  game.sees('三十三天概率公示', '+2~+5 / 次', '2.0')
  // The scroll goes to the open notice and not to the page under it; the same holds for the second
  // notice.
  game.scrollTo('1.15')
  game.tap('关闭')
  game.tap('造化洞天')
  game.tap('概率公示')
  game.sees('洞天概率公示', '70%')
  game.scrollTo('播种品质 +1 档 2%')
})

test('the notice tells ripening as a rule only where the realms step evenly', () => {
  const save = saveWith()
  const lead = '成熟次数按播种时境界（与材料境界同源、升级不跟随）'
  // Takes the common opening off the third note, so that only the changing rest is compared. If
  // that opening is reworded, the exact comparisons below fail as well.
  const ripening = (extra: unknown) => build('star', save, extra)!.notes[2].replace(lead, '')
  assert.equal(
    ripening(probExtra(save)),
    '：金丹及以下 1 次成熟，元婴起每提升一个大境界 +1 次（渡劫 7 次）；真仙境起另起一套 —— 真仙 1 次，此后每升一个大境界 +2 次（金仙 3 / 太乙 5 / 大罗 7 / 道祖 9）',
  )
  assert.match(
    ripening({ waters: [1, 1, 1, 1, 2, 3, 4, 5, 6, 9, 1, 1, 1, 1, 1] }),
    /此后逐境为 元婴 2 \/ 化神 3 .+ 渡劫 9 次；.+真仙 1 次起，此后逐境为 金仙 1 \/ 太乙 1 \/ 大罗 1 \/ 道祖 1 次$/,
  )
  // With no table, or one too short to cover the realms, the notice gives no numbers and says only
  // that the count rises.
  for (const extra of [null, { waters: [1, 2] }]) assert.equal(ripening(extra), '，逐境递增')
})
