// 设置: the player's services, and the ways in which a save leaves the phone or is replaced.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { giftCode, version } from '../../game/core/config'
import { getJiYuan } from '../../game/core/economy'
import { HISTORY } from '../../game/core/notice'
import type { Save } from '../../game/core/save'
import { checksum, decode, encode, PREFIX } from '../../game/core/savecode'
import { type Game, type StartOptions, saveWith, startOn } from '../host'

/** On a display that shows the whole page. */
function settings(options: StartOptions = {}): Game {
  // A test that passes its own save replaces the one with level 25 as a whole; with host, wx or
  // display alone that level stays, and later checks compare against it.
  return startOn('settings', { save: { xiuWei: { acLev: 25 } }, display: { height: 1700 }, ...options })
}

/**
 * The blank at the end of the label lets it match the button with any count behind it. An empty
 * code stands for a field left empty, which makes the page turn to the clipboard.
 */
function paste(game: Game, code: string): void {
  game.tap('导入存档 ')
  game.answer(code)
}

/**
 * Builds a code straight from part of a save, so a test can offer contents that no export on this
 * page would give, such as version 99.
 */
const ofSave = (part: Parameters<typeof saveWith>[0]) => encode(saveWith(part))

test('a blessing is claimed once, and its amounts follow the world', () => {
  const game = settings()
  game.sees('可领取 4 个礼包', '机缘 +1111~+9999（随机）')
  game.play('领取', '已领取「发布赐福」，获得机缘 10000')
  // Tapping the claimed button again must give nothing; the balance below would show a second
  // payment.
  game.tap('已领取')
  game.sees('可领取 3 个礼包')
  assert.equal(getJiYuan(game.saved()), 10000)
  settings({ save: { xiuWei: { acLev: 100 } } }).sees('仙缘 +500', '仙缘 +1.111~+9.999（随机）')

  // A claimed gift shows the amount stored with it, not what the present level offers. At level
  // 100 amounts are written in 仙缘, a thousand 机缘 each: 4444 becomes 4.444 and 10000 becomes 10.
  const blessings = { bless2: { at: 1, jiYuan: 4444 }, bless4: { at: 1, jiYuan: 10000 } }
  const ascended = settings({ save: { xiuWei: { acLev: 100 }, blessings } })
  // Anchored at both ends, since a loose search for 仙缘 +10 would also be content with a longer
  // number such as 10000.
  ascended.sees(/^仙缘 \+4.444$/, /^仙缘 \+10$/)
  ascended.seesNot('仙缘 +500')
})

test('the layout and the body are switched and stored; the body once a day', () => {
  const game = settings()
  game.play('分页显示：关', '已切换为分页显示')
  game.play('化生为云英', '天人化生，已转为「云英」之身')
  game.sees('分页显示：开', '当前之身：云英（今日已化生）')
  game.play('今日已化生', '受肉身所限')
  assert.deepEqual([game.saved().navTabsOn, game.saved().xingBie], [true, 1])
  // The limit on changing the body goes by the day, so one day on the button offers the way back.
  game.wait(24 * 3600_000)
  game.seesNot('今日已化生')
  game.play('化生为元阳', '已转为「元阳」之身')
})

test('only the shell has a status bar and a file; a switch that fails changes nothing', () => {
  settings().seesNot('界面显示', '导出文件')
  const game = settings({ host: 'shell' })
  game.play('显示导航栏', '已显示顶部导航栏')
  assert.ok(game.phone.statusBar && game.shows('隐藏导航栏'))

  // The host can fail in two ways: by calling success with a status of fail, or by calling fail. A
  // page that went only by which callback came would take the first for a switch that worked.
  const failures: Host['setStatusBarVisible'][] = [
    ({ success }) => success?.({ errMsg: '', status: 'fail' }),
    ({ fail }) => fail?.({ errMsg: '' }),
  ]
  for (const setStatusBarVisible of failures) {
    const failing = settings({ wx: { setStatusBarVisible } })
    failing.play('显示导航栏', '切换失败，请稍后再试')
    failing.seesNot('隐藏导航栏')
  }
})

/**
 * A text here skips the gift code test and is reported as the reason; false lets it run.
 */
const noCode = giftCode === '' && 'this build accepts no code'

test('the gift code asks before it replaces the save, in the first cycle only', { skip: noCode }, () => {
  const game = settings({ save: { xiuWei: { acLev: 25 }, userName: '青玄' } })
  game.play('兑换', '天道密文无效')
  game.sees('天道密文无效，请核对后重试...')
  game.tap('请输入天道密文')
  // Typed in small letters, the code has to be accepted whatever the case of its spelling in the
  // configuration.
  game.answer(giftCode.toLowerCase())
  game.tap('兑换')
  game.tap('取消')
  assert.equal(game.saved().xiuWei.acLev, 25)
  // Nothing is typed again, so the cancelled question must have left the text in the field.
  game.tap('兑换')
  game.play('确定兑换', '兑换成功')
  game.sees('请输入天道密文', '兑换成功！已获得礼包「觉醒宿慧」')
  // The level comes from the gift and the name from the old save: the replacement keeps who the
  // player is.
  assert.deepEqual([game.saved().xiuWei.acLev, game.saved().userName], [30, '青玄'])

  // A save in its second cycle loses the field altogether, while rebirth stays on offer.
  const later = settings({ save: { transcend: { cycle: 2, cards: [{}] as never } } })
  later.sees('仅限一周目使用', '转世重修')
  later.seesNot('请输入天道密文')
})

test('rebirth needs three times yes', () => {
  const game = settings()
  // Stops at the last of the three questions, where nothing may have been changed yet. The next
  // round has to start again from the first.
  for (const label of ['转世重修', '继续', '继续', '取消']) game.tap(label)
  assert.equal(game.saved().xiuWei.acLev, 25)
  for (const label of ['转世重修', '继续', '继续']) game.tap(label)
  game.play('确认转世', '已转世重修，重归初始状态')
  assert.equal(game.saved().xiuWei.acLev, 0)
})

test('the page scrolls under an open question', () => {
  const game = settings({ display: { height: 568 } })
  game.scroll(2000)
  game.tap('转世重修')
  // Scrolls back up while the question is open; the question and the top of the page must then be
  // in view together.
  game.scroll(-2000)
  game.sees('转世重修（1/3）', '天道赐福')
})

test('three exports a day; a file counts only when it was written', () => {
  const game = settings({ host: 'shell', now: '2026-03-04T07:05' })
  // The first two answers of the host wrote no file, and so the label still reads 3/3 at the third
  // attempt.
  game.phone.exportAnswer = 'need-permission'
  game.play('导出文件 3/3', '请允许存储权限后重新导出')
  game.phone.exportAnswer = 'fail'
  game.play('导出文件 3/3', '导出失败，请改用「导出存档」')
  game.phone.exportAnswer = 'ok'
  game.play('导出文件 3/3', '已导出到「下载/Veyra」')
  const file = game.phone.files[game.phone.files.length - 1]
  assert.equal(file.name, 'veyra_save_20260304_070511.txt', 'two messages and three taps later')
  assert.ok(decode(file.text).ok)

  // One file is out, so the clipboard export starts at 2/3: both ways share the three exports of a
  // day.
  game.play('导出存档 2/3', '存档密钥已复制，请妥善保存')
  assert.ok(decode(game.phone.clipboard).ok)
  game.play('导出存档 1/3', '存档密钥已复制')
  // Emptied so that the refused fourth export can be seen to copy nothing. The restart in between
  // shows that the count is kept in the save and not merely in memory.
  game.phone.clipboard = ''
  const again = game.restart()
  again.open('settings')
  again.play('导出存档 0/3', '导出次数已用完（每日 3 次）')
  assert.equal(game.phone.clipboard, '')
})

test('where the clipboard fails the code is shown to be copied by hand, and counts once', () => {
  const game = settings({ wx: { setClipboardData: ({ fail }) => fail?.({ errMsg: '' }) } })
  game.tap('导出存档 3/3')
  assert.ok(decode(game.dialog.content).ok)
  // Closing the dialog with no does not undo the export. The code has been shown and could be
  // copied, so it counts, and only once.
  game.answer(false)
  game.sees('导出存档 2/3')
})

test('an export that arrives after the player has left is counted all the same', () => {
  // Holds the host's answer back until the test calls it, here after the page has been left. The
  // count is read from the save, as no page is there to show it.
  let deliver = () => {}
  const setClipboardData: Host['setClipboardData'] = ({ success }) => {
    deliver = () => success?.({ errMsg: '' })
  }
  const game = settings({ wx: { setClipboardData } })
  game.tap('导出存档 3/3')
  game.back()
  deliver()
  assert.equal(JSON.parse(game.saved().saveKeyDay!).out, 1)
})

test('an import takes the clipboard for an empty field, asks first, and keeps the counts of this phone', () => {
  const game = settings()
  paste(game, '')
  game.sees('未读取到剪贴板内容，请手动粘贴密钥')
  // Lets the message run out, so that the next tap reaches the page beneath it.
  game.wait(3000)
  // Spends one export before the import, to give this phone a count of its own. The imported save
  // must not wipe it: afterwards the export still stands at 2/3. The import stands there too,
  // since the cancelled one did not count.
  game.play('导出存档 3/3', '已复制')
  game.phone.clipboard = ofSave({ userName: '远客', xiuWei: { acLev: 41 }, transcend: { cycle: 2 } })
  paste(game, '')
  game.sees('道号：远客。境界：第 2 周目 · 元婴期二层。将覆盖当前进度')
  game.tap('取消')
  assert.equal(game.saved().xiuWei.acLev, 25)
  paste(game, '')
  game.play('确定导入', '导入成功，已覆盖当前存档')
  game.sees('导出存档 2/3', '导入存档 2/3')
  assert.deepEqual([game.saved().xiuWei.acLev, game.saved().userName], [41, '远客'])
})

test('a double tap on the host’s own button does not confirm an import that nobody has read', () => {
  const game = settings()
  const code = ofSave({ xiuWei: { acLev: 41 } })
  // Two taps in a row may open the host's dialog only once; a second dialog would be left waiting
  // for an answer.
  game.tap('导入存档 ', 2)
  assert.equal(game.phone.dialogs.length, 1)
  game.answer(code)
  const { left, top } = game.find('确定导入')
  // Lands on the button at the very moment the question appears and must be ignored. The same tap
  // a little later, through play, does confirm.
  game.touchAt(left, top)
  game.sees('确认导入存档')
  game.play('确定导入', '导入成功')

  game.tap('导入存档 ')
  game.answer(false)
  // The same guard holds when the dialog is dismissed: a tap that comes straight after it must not
  // reach the button underneath, whose label stays as it was.
  const beneath = game.find('化生为云英')
  game.touchAt(beneath.left, beneath.top)
  game.sees('化生为云英')
  game.play('化生为云英', '云英')
})

test('a finger that is down when the clipboard answers confirms no import', () => {
  let deliver = () => {}
  const getClipboardData: Host['getClipboardData'] = ({ success }) => {
    deliver = () => success?.({ errMsg: '', data: ofSave({ xiuWei: { acLev: 41 } }) })
  }
  const game = settings({ wx: { getClipboardData } })
  paste(game, '')
  game.wait(1000)
  // The finger goes down before there is a question and comes up on its confirm button. A release
  // alone must not count as a tap, because the press belonged to what was there before.
  game.run.touch('start', 260, 460)
  deliver()
  game.frames()
  const { left, top } = game.find('确定导入')
  game.run.touch('end', left, top)
  game.frames()
  game.sees('确认导入存档')
  game.play('确定导入', '导入成功')
})

test('a code that is pasted past midnight is offered all the same', () => {
  const game = settings()
  game.tap('导入存档 ')
  // The clock moves on without a frame being drawn, so the first frame after the answer already
  // belongs to the next day. The change of day must not swallow the question.
  game.clock.pass(24 * 3600_000) // the host's dialog holds the frames
  game.answer(ofSave({ xiuWei: { acLev: 41 } }))
  game.play('确定导入', '导入成功')
})

test('an imported name is vetted, and cut so that the buttons stay in reach', () => {
  const names = [
    ['傻逼', '道号：岚道友。'],
    ['', '道号：未命名道友。'],
    ['山\n'.repeat(400), '道号：山山山山山山山山…。'],
  ]
  for (const [userName, shown] of names) {
    const game = settings({ display: { width: 320, height: 568 } })
    game.scrollTo('导入存档 ')
    paste(game, ofSave({ userName }))
    game.sees(shown, '确定导入', '取消')
  }
})

test('a damaged, cut, foreign or enormous code is refused at once, and the save stays as it was', () => {
  const code = ofSave({ xiuWei: { acLev: 41 } })
  // The forged body of twenty million characters is there for time: working through it before
  // refusing would stall the page.
  const [middle, forged] = [code.length >> 1, 'A'.repeat(20_000_000)]
  const codes = [
    [
      code.slice(0, middle) + (code[middle] === 'x' ? 'y' : 'x') + code.slice(middle + 1),
      '密钥损坏或复制不完整',
    ],
    [code.slice(0, 20) + code.slice(40), '密钥损坏或复制不完整'],
    [code.slice(0, middle), '不是本游戏的存档密钥'],
    [`${code.slice(0, -8)}00000000`, '密钥校验未通过'],
    ['道友，你的密钥呢？', '不是本游戏的存档密钥'],
    [code.replace(PREFIX, 'QKSAVE2'), '旧版密钥已失效'],
    [ofSave({ v: 99 }), '该密钥来自更新版本'],
    [`${PREFIX}-${forged}-${checksum(forged)}-00000000`, '不是本游戏的存档密钥'],
  ]
  const game = settings()
  game.play('分页显示：关', '已切换')
  const before = game.saved()
  for (const [text, reason] of codes) {
    paste(game, text)
    game.sees(reason, '导入存档 3/3')
    game.wait(3000)
  }
  // Well formed as a code and therefore offered, but its contents are unfit. That is found only on
  // confirming, later than for the codes above.
  paste(game, encode({ v: 25, xiuWei: {} } as Save))
  game.play('确定导入', '密钥内容异常')
  // Whatever had changed in memory would be written now.
  game.play('分页显示：开', '已切换')
  // The switch writes the whole save. As navTabsOn is the only difference, neither the refused
  // codes nor the failed import left anything behind in memory.
  assert.deepEqual(game.saved(), { ...before, navTabsOn: false })
})

test('the update notice is only read here: it turns back to the oldest version, and gives nothing', () => {
  // The list runs from the newest version to the oldest, so its last entry is where turning back
  // must end.
  const [oldest] = HISTORY.slice(-1)
  const game = settings({ save: { xiuWei: { acLev: 100 } } })
  game.tap('点击查看更新公告')
  game.sees('本次更新公告随附 20 仙缘')
  game.seesNot('已随本公告赠送')
  // There is nothing newer than the version shown first, so this tap must not turn the page.
  game.tap('▶')
  assert.ok(game.texts().includes(`版本 ${version}`))
  for (let i = 0; i < 10; i++) game.tap('◀')
  // A tap near the edge of the display must not close the notice; only 我知道了 does that.
  game.tapAt(5, 900)
  game.sees(`版本 ${oldest.v}`, oldest.items[0].split('：')[0])
  game.tap('我知道了')
  game.seesNot(`版本 ${oldest.v}`)
  // The notice speaks of 20 仙缘 that came with the update, but reading it here must pay nothing.
  assert.equal(getJiYuan(game.saved()), 0)
})
