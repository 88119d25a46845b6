// What a player does on the main screen itself, and what it tells unasked.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import { DAO_LIN_DAILY } from '../../game/core/event'
import type { Save } from '../../game/core/save'
import type * as Picker from '../../game/overlay/shenqi'
import type * as Frame from '../../game/screen'
import { KEY } from '../../game/utils/storage'
import { type Game, type Part, startGame } from '../host'
import { lifeSave } from '../life/saves'

const SMALL = { width: 320, height: 480, safeTop: 20, safeBottom: 0 }
// ---- Actions

test('a new player meditates, seeks insight and breaks through, once a day', () => {
  // Without a save the game opens with its greetings, which have to be passed before the buttons
  // can be reached.
  const game = startGame()
  game.passGreetings()
  game.play('突破', '修为不足，突破失败...')
  game.play('打坐修炼 1/1', '打坐修炼 0/1')
  game.play('每日悟道 1/1', '你体验红尘')
  game.play('每日悟道 0/1', '今日已悟道，请明日再试...')
  const { stats, usedTime } = game.saved()
  // The refused second attempt has added nothing: one insight is counted, and the age is that of a
  // single day.
  assert.deepEqual([stats.wudao, usedTime.daoLin], [1, 8])

  const next = game.restart({ days: 1 })
  next.sees('打坐修炼 1/1', '每日悟道 1/1')
  next.play('突破', '境界提升至炼气期一层')
  assert.equal(next.saved().xiuWei.acLev, 10)
  next.enter('觅仙缘')
  next.sees('寻宝境界')

  startGame({ save: { dongTian: { lv: [5, 5, 5, 5, 0] } } }).play('每日悟道 1/1', '悟道机缘 ×2！')
})

test('from 化神期 on the meditation button only leads to the sky', () => {
  for (const [acLev, place] of [
    [50, '星空'],
    [100, '三界四洲'],
  ] as const) {
    const game = startGame({ save: { xiuWei: { acLev } } })
    // An empty screen takes the place of the real one, so that only the message given by the
    // button is on show after the jump.
    game.run.module<typeof Frame>('screen').Screen({ name: 'xingkong', blocks: () => [] })
    game.enter('打坐修炼 1/1')
    game.sees(`请前往${place}感悟道韵`)
    assert.equal(game.runtime.scene, 'xingkong')
    assert.equal(game.saved().xiuWei.xiuWei, 0)
  }
})

test('the break button is named after what the step brings', () => {
  // The name follows the step ahead, not just the realm: 89 still reads 突破 although the next level
  // is in 渡劫期, and 90 to 99 read 渡劫.
  const labels = { 88: '突破', 89: '突破', 90: '渡劫', 99: '渡劫', 101: '突破', 102: '仙劫' }
  for (const [acLev, label] of Object.entries(labels)) {
    const texts = startGame({ save: { xiuWei: { acLev: Number(acLev) } }, display: { height: 1200 } }).texts()
    // The button is found as the text drawn just before the meditation button. If the order of the
    // two changes, this line has to change with it.
    assert.equal(texts[texts.indexOf('打坐修炼 1/1') - 1], label, acLev)
  }
})

/** A player who has trained far beyond the level's gates. */
function atLevel(acLev: number, xiuWei: number, more: Part<Save> = {}): Game {
  // The offices, pacts and pills of the borrowed save are emptied, as they could alter what a
  // breakthrough costs. `more` comes last and can put any of them back.
  const save = {
    ...lifeSave('真仙境'),
    xianZhi: {},
    xianZhen: {},
    danYaoBag: '',
    xiuWei: { acLev, xiuWei },
    ...more,
  }
  return startGame({ save, display: { height: 1000 } })
}

test('pill and accumulation are asked for in turn, and each answer leads on', () => {
  // The normal way takes 3600 and leaves 16400, accumulation takes 18000 and leaves 2000. It also
  // stands in for missing years, even at 24, where the pill's halved limit of 25 is not met. In
  // the last row nothing is taken, as 49 years without the pill fall short.
  const cases: [years: number, pill: string, thick: string, bag: string, left: number][] = [
    [50, '使用丹药', '厚积薄发', '', 2000],
    [50, '不用丹药', '按常规突破', 'B2B2,1', 16400],
    [49, '使用丹药', '按常规突破', '', 16400],
    [49, '不用丹药', '厚积薄发', 'B2B2,1', 2000],
    [24, '使用丹药', '厚积薄发', '', 2000],
    [49, '不用丹药', '按常规突破', 'B2B2,1', 20000],
  ]
  for (const [years, pill, thick, bag, left] of cases) {
    // One day's gain is left out here because the start of the game adds it, so the player stands
    // at exactly `years` when the button is tapped.
    const game = atLevel(29, 20000, { danYaoBag: 'B2B2,1', usedTime: { daoLin: years - DAO_LIN_DAILY } })
    game.tap('突破')
    game.sees('是否使用', /使用后本次突破不消耗机缘，且道龄门槛由 50 年减半为 25 年。/)
    game.tap(pill)
    // Five times the required 3600 is 18000, which is 14400 more than the normal price.
    game.sees(
      '是否厚积薄发',
      /所需修为 3600，当前已积 ?20000（达 5 倍）。厚积薄发：改扣 18000 修为（多扣 ?14400）/,
    )
    game.tap(thick)
    // An untouched 20000 marks the refused case, so the expected message can be read from the
    // expected rest.
    game.sees(left < 20000 ? '境界提升至金丹期一层' : '你的道龄不足50年')
    const { danYaoBag, xiuWei } = game.saved()
    assert.deepEqual([danYaoBag, xiuWei.xiuWei], [bag, left])
  }
})

test('a tribulation can be put off; a lost one is told blow by blow, and spends the day', () => {
  const game = startGame({ save: { xiuWei: { acLev: 98, xiuWei: 1e7 }, lianTi: { tiZhi: [9, 9, 9, 9, 9] } } })
  const before = game.saved()
  game.tap('渡劫')
  game.sees('引动紫霄重劫', /当前战力 [\d.]+[亿兆]，当前劫抗 [\d.]+%。/)
  game.tap('暂缓')
  // Putting it off must leave the whole save as it was, including the attempt of the day.
  assert.deepEqual(game.saved(), before)

  game.tap('渡劫')
  game.tap('引动雷劫')
  game.wait(3800)
  game.sees(/交锋 \d+ 回合：你造成 .+你力竭道伤（化身尚余 /)
  // The lost attempt is stored, so starting again does not give another one on the same day.
  const again = game.restart()
  again.tap('渡劫')
  again.sees('需要修养道伤，请明日再试...')
})

test('the ascension is fought round by round, and takes the pill with the last', () => {
  const game = atLevel(99, 2e7, { danYaoBag: 'B9B2,1', duJie: { date: '', used: 0, xian: 0 } })
  for (const round of [1, 2, 3]) {
    // Checked before each round: the pill is chosen three times but must still be in the bag until
    // the last round is won.
    assert.match(game.saved().danYaoBag, /B9B2/)
    game.tap('渡劫')
    game.sees('渡劫成功后才消耗丹药')
    game.tap('使用丹药')
    game.sees(`引动成仙劫 · 第 ${round}/3 轮`)
    game.play(`引动第${round}轮`, '雷劫化身已然溃散')
  }
  game.sees('真仙境一层', '道韵: ')
  assert.equal(game.saved().danYaoBag, '')
})

// ---- Artifacts

test('a full slot offers an artifact at the start, and behind its icon whenever the player likes', () => {
  const game = startGame({ save: { xiuWei: { acLev: 35 }, tianShenQi: { slot: 230 } } })
  game.sees('神器槽 230%（可连选 2 件，每次消耗 100%）')
  // A tap beside the panel does not close it, or the button tapped next would be gone.
  game.tapAt(5, 5)
  game.tap('暂不选择')
  game.enter('觅仙缘')
  game.back()
  // Once declined, the offer does not come back by itself on the return from another screen. The
  // icon 神 still opens it.
  game.seesNot('暂不选择')

  game.tap('神')
  game.tap('女娲石')
  game.tap('再想想')
  game.tap('昆仑镜')
  game.sees('选定「昆仑镜」？')
  game.tap('确认选定')
  game.sees('「昆仑镜」降临', '品质必定 +1')
  const { code, slot } = game.saved().tianShenQi
  // 230 less the 100 for one choice leaves 130.
  assert.deepEqual([code, slot], ['E009', 130])
  game.restart().sees('「昆仑镜」降临')

  const poor = startGame({ save: { xiuWei: { acLev: 35 }, tianShenQi: { slot: 40 } } })
  poor.tap('神')
  poor.sees('当前神器槽 40%')
  poor.tap('我知道了')
  poor.enter('觅仙缘')
  // The slot fills while another screen is open. Coming back must not bring up the offer, which
  // opens by itself only at the start.
  poor.runtime.save.tianShenQi.slot = 100
  poor.back()
  poor.seesNot('暂不选择')
})

test('on a small phone the picker scrolls to its last artifact; one that cannot be chosen says why', () => {
  const save = { xiuWei: { acLev: 100 }, tianShenQi: { slot: 100 }, daoXingDay: { date: '20260304', mul: 3 } }
  const game = startGame({ save, display: SMALL })
  game.seesNot('玉净瓶')
  game.scroll(2000)
  game.sees('玉净瓶')
  game.scroll(-60)
  game.tap('八卦炉')
  game.sees('八卦炉今日加成已生效，明日再来...')
  game.seesNot('确认选定')
})

test('the picker keeps long texts within its panel, and closes before it answers', () => {
  const game = startGame({ save: {}, display: SMALL })
  const picker = game.run.module<typeof Picker>('overlay/shenqi')
  const title = '一个长得放不进这块面板里去的选择标题文字'
  const picks: unknown[] = []
  const options = [{ code: 7, name: '名'.repeat(30), effect: '效'.repeat(30) }]
  // The callback notes the code and whether the picker is still up. The final `[7, false]` shows
  // that it had closed before it answered, so the callback is free to open something else.
  picker.openPick(game.runtime, { title, options, onPick: code => picks.push(code, picker.isShowing()) })
  assert.equal(picker.openPick(game.runtime, { options: [] }), false)
  game.frames()
  assert.ok(game.find(title).left > 16)
  // The name must be cut with an ellipsis and the effect must break, so that both end at least 8
  // short of the button to their right.
  for (const words of ['名…', /^效{9}/]) assert.ok(game.find(words).right < game.find('选择 ›').left - 8)
  game.tap('名…')
  assert.deepEqual(picks, [7, false])
})

// ---- What opens by itself

const UNTOLD = { noticeVer: '', noticeReward: '', guideShown: 0 }
/**
 * In the order in which they have to appear; the test below compares by index.
 */
const POPUPS = ['检测到记录异常', '天道示警', '更新公告', '「昆仑镜」降临', '初入修途']

test('the word about the record, warning, notice, artifact and guide come one after the other', () => {
  const save = { ...UNTOLD, xiuWei: { acLev: 35 }, tianShenQi: { code: 'E009' } }
  const first = startGame({ save: { ...save, noticeVer: undefined } })
  const { storage } = first.phone
  // The copy before the last is that of a player who has raised a beast beyond all bounds.
  storage.set(
    `${KEY}_prev`,
    JSON.stringify({ ...first.saved(), ...UNTOLD, lingChong: { levels: [9999, 0, 0, 0] } }),
  )
  // The main record can no longer be read, so the next start has to fall back on the copy stored
  // above.
  storage.set(KEY, 'QV1-AAAA-00000000')
  const game = first.restart()
  // At each step exactly one of the five may show. The answer closes it, and the two frames give
  // the next one time to open.
  for (const [i, answer] of ['检测到', '我知道了', '我知道了', '我知道了', '知道了'].entries()) {
    assert.deepEqual(
      POPUPS.filter(popup => game.shows(popup)),
      [POPUPS[i]],
    )
    game.tap(answer)
    game.frames(2)
  }
  // The impossible level 9999 has been set back to 1, so the warning has nothing left to report at
  // the next start.
  assert.equal(game.saved().lingChong.levels[0], 1)
  game.restart().seesNot('天道示警', '更新公告', '初入修途')
})

test('the welfare is paid once and shows at once, however often the notice is left open', () => {
  // The first start pays the gift and is left with the notice unanswered. The second shows the
  // notice again, but without the gift line and with 1000, not 2000.
  const game = startGame({ save: UNTOLD }).restart()
  assert.equal(getJiYuan(game.saved()), 1000)
  game.sees('更新公告')
  game.seesNot('已随本公告赠送')

  const fresh = startGame({ save: UNTOLD })
  fresh.sees('已随本公告赠送 1000 机缘')
  fresh.tap('我知道了')
  fresh.sees('机缘: 1000')
  fresh.frames(2)
  fresh.tap('查看大道启示')
  fresh.sees('起步建议')
  assert.equal(fresh.saved().guideShown, 1)
})

test('a save that became impossible behind another screen is caught on the way back', () => {
  const game = startGame({ save: { xiuWei: { acLev: 35 } } })
  game.enter('觅仙缘')
  // The level is changed in the running game, past any check made at the start, so it is the
  // return to the main screen that has to notice it.
  game.runtime.save.xiuWei.acLev = 130
  game.back()
  game.sees('天道示警', '已被打落凡尘')
  assert.equal(game.saved().xiuWei.acLev, 0)
})

// ---- The name, and the picture

test('a tap on the name changes it, three times a day', () => {
  const game = startGame({ save: { userName: '太清', xianZhi: { lv: 10 } } })
  // What is typed and what is kept: blanks are taken out, and a longer name is cut after eight
  // characters.
  const names = [
    ['上 清', '上清'],
    ['一二三四五六七八九十', '一二三四五六七八'],
    ['玉清', '玉清'],
  ]
  for (const [i, [typed, kept]] of names.entries()) {
    game.tap('仙君')
    assert.deepEqual(
      [game.dialog.title, game.dialog.content],
      [`修改道号（今日剩余 ${3 - i}/3 次）`, game.saved().userName],
    )
    game.answer(typed)
    game.sees(`${kept}仙君`, `改名成功，道号已改为「${kept}」`)
    game.wait(2300)
  }
  game.tap('仙君')
  game.sees('今日改名已达 3 次上限，请明日再试')
  // The fourth tap only gives the message; no dialog is opened whose answer would then have to be
  // refused.
  assert.deepEqual(game.phone.dialogs, [])
})

for (const host of ['mini', 'shell'] as const) {
  test(`the share image holds the figure and what it wears, and nothing to tap (${host})`, () => {
    const save = { userName: '云栖子', xiuWei: { acLev: 100 } }
    const game = startGame({ save, host, display: { width: 375, height: 500 } })
    game.scrollTo('分享道韵')
    // Put on while the figure is out of view.
    game.tap('仙缘流水')
    // The new sword has never been drawn when the image is asked for, so the image cannot count on
    // pictures already shown on the screen.
    game.runtime.save.usingEquip[0] = 'A5A3'
    game.back()
    game.tap('分享道韵')
    game.sees('已保存到相册')
    const [{ width, height, texts, pictures }] = game.phone.album
    // The image has a size of its own, which does not follow the low display of 375 by 500.
    assert.deepEqual([width, height], [750, 1134])
    assert.deepEqual([texts[0], texts[1], texts.at(-1)], ['云栖子', '真仙境一层', '无'])
    assert.ok(!texts.some(text => /^神$|未开启|道行/.test(text)))
    // A sword is made of two pictures, one behind the figure and one in front, and both must be in
    // the image.
    assert.equal(pictures.filter(path => /jian_[ab]5/.test(path)).length, 2)
  })
}

test('a refused album leads to the permission where the host has a page for it', () => {
  // Starts a game whose album refuses, and asks for the image at once. `wx` can take functions
  // away from the host.
  const share = (wx: Partial<Host> = {}, refusal = 'auth deny') => {
    const game = startGame({ save: {}, wx })
    game.phone.albumRefusal = refusal
    game.enter('分享道韵')
    return game
  }
  const game = share()
  assert.equal(game.dialog.title, '需要相册权限')
  game.answer(true)
  game.tap('分享道韵')
  game.sees('已保存到相册')
  assert.equal(share({}, 'authorize no response').dialog.title, '需要相册权限')
  // Without `openSetting` there is no page to send the player to, so the plain failure is told
  // instead.
  share({ openSetting: undefined }).sees('保存失败，请稍后重试')
})
