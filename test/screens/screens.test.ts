// The ground under every screen, as a player meets it: the start, touches, messages, and two service screens.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { HISTORY } from '../../game/core/notice'
import type { Save } from '../../game/core/save'
import type * as Loop from '../../game/ui/loop'
import { KEY, PREV_KEY } from '../../game/utils/storage'
import { type Game, LOOK_MS, type Part, startGame, startOn } from '../host'

/**
 * Tests of the start and of touches run on both hosts, which must behave alike.
 */
const HOSTS = ['mini', 'shell'] as const

/** A touch that may move on its way; the finger stays down for `held` ms. */
function drag(game: Game, path: [x: number, y: number][], held = 60): void {
  const { touch } = game.run
  const [[x, y], ...rest] = path
  touch('start', x, y)
  for (const [nextX, nextY] of rest) touch('move', nextX, nextY)
  // The time passes after the moves and before the release, and no frame is drawn until the finger
  // is up. What the touch was is decided by the path and the clock alone.
  game.clock.pass(held)
  const [endX, endY] = path[path.length - 1]
  touch('end', endX, endY)
  game.frames()
}

/** The middle of a text, once it is in sight. */
function spot(game: Game, text: string): [x: number, y: number] {
  game.scrollTo(text)
  const { left, right, top, bottom } = game.find(text)
  return [(left + right) / 2, (top + bottom) / 2]
}

/**
 * Amounts keep the sign they have in the ledger: income is positive and spending negative.
 */
const entry = (n: number, note = '寻宝', t = '20260301') => ({ t, n, note })

test('a first start begins a life and tells nothing; each later day adds to the dao age', () => {
  for (const host of HOSTS) {
    // Ten minutes before midnight, so that the first restart still falls on the same day and the
    // next one, ten minutes later, on the new one.
    const first = startGame({ host, now: '2026-03-04T23:50' })
    first.passGreetings()
    first.sees('岚道友', '蜕凡期', '道龄: 0岁')
    first.seesNot('记录')
    const { realtime, seedDay, seedStamp } = first.saved()
    assert.deepEqual([realtime.lastDaily, seedDay], ['20260304', '20260304'])

    const sameDay = first.restart({ ms: 60_000 })
    sameDay.sees('道龄: 0岁')
    assert.equal(sameDay.saved().seedStamp, seedStamp, 'a restart replays the day')
    const next = sameDay.restart({ ms: 600_000 })
    next.sees('道龄: 16岁')
    // A clock that was set back adds nothing and takes nothing away.
    const turnedBack = next.restart({ days: -1 })
    turnedBack.sees('道龄: 16岁')
    // Several days have gone by, yet one start adds 16 only once: 16 + 16 = 32.
    const later = turnedBack.restart({ days: 6 })
    later.sees('道龄: 32岁')
    assert.equal(later.saved().usedTime.daoLin, 32)
  }
})

test('a damaged record falls back to the copy before, or to a new life, and the player is told once', () => {
  const damaged = 'QV1-AAAA-00000000'
  const before = startGame({ save: { userName: '云栖子', xiuWei: { acLev: 35 }, tianShenQi: { slot: 100 } } })
  const { storage } = before.phone
  // Only the main record is damaged; the copy under PREV_KEY is still good.
  storage.set(KEY, damaged)
  const saved = before.restart()
  saved.sees('云栖子', '检测到记录异常，已回退到上一份完好的进度')
  assert.equal(saved.saved().userName, '云栖子', 'the main record is sound again')
  // Long enough for the message to go by itself. It must not come back with another screen or
  // after a restart.
  saved.wait(1600)
  saved.seesNot('检测到记录异常')
  saved.tap('觅仙缘')
  saved.back()
  saved.seesNot('检测到记录异常')
  saved.sees('暂不选择') // the artifact choice waits for whoever left before it opened
  saved.restart().seesNot('检测到记录异常')

  // With both records damaged there is nothing to fall back to, and a new life is the only way on.
  storage.set(KEY, damaged)
  storage.set(PREV_KEY, damaged)
  const lost = saved.restart()
  lost.sees('岚道友', '记录已损坏，已重新开始')
  lost.wait(1600)
  lost.frames(2)
  lost.passGreetings()
  lost.restart().seesNot('记录已损坏')
})

test('the start offers the share card where the host has a share menu', () => {
  const menus: unknown[] = []
  let card: (() => object) | undefined
  startGame({
    wx: {
      // The spread makes an array of the test's own, as strict deepEqual compares prototypes too.
      showShareMenu: options => menus.push([...options.menus]),
      onShareAppMessage: make => {
        card = make
      },
    },
  })
  assert.deepEqual(menus, [['shareAppMessage']])
  // If no card was ever registered, this spreads undefined into an empty object and the comparison
  // fails.
  assert.deepEqual({ ...card?.() }, { title: '栖梧问道录 · 你也来修个仙吧' })
  // A host without these functions must still start the game.
  startGame({ wx: { showShareMenu: undefined, onShareAppMessage: undefined } }).sees('岚道友')
})

test('the picture follows what the host reports in the first 120 frames, and then stands', () => {
  let [ratio, top] = [1, 0]
  // Reads ratio and top afresh at each call, so the test can change what the host reports while
  // the game runs.
  const getWindowInfo = () => ({
    windowWidth: 390,
    windowHeight: 844,
    pixelRatio: ratio,
    safeArea: { left: 0, top, right: 390, bottom: 844, width: 390, height: 844 - top },
  })
  const game = startGame({ save: {}, wx: { getWindowInfo } })
  const place = () => [game.run.screen.width, Math.round(game.find('岚道友').top)]
  const [width, y] = place()
  assert.equal(width, 390)
  ;[ratio, top] = [3, 40]
  game.frames()
  // The width counts in real pixels, 390 × 3 = 1170, while positions count in window units and
  // move by the 40 of the safe area.
  assert.deepEqual(place(), [1170, y + 40])
  game.frames(120)
  ;[ratio, top] = [2, 0]
  // The 120 frames are over, so the new values are ignored and the picture stays as it was.
  game.frames(2)
  assert.deepEqual(place(), [1170, y + 40])
})

test('a touch is a tap, a drag or nothing', () => {
  // Paths are offsets from the middle of the button. The limits are tested from both sides: 399 ms
  // against 400, and 6 units on each axis against 7. A finger that once went too far is no tap,
  // even if it comes back.
  const cases: [path: [x: number, y: number][], held: number, opens: boolean, why: string][] = [
    [[[0, 0]], 399, true, 'just short enough'],
    [[[0, 0]], 400, false, 'held'],
    [
      [
        [0, 0],
        [6, 6],
      ],
      60,
      true,
      'a finger that trembles',
    ],
    [
      [
        [0, 0],
        [-6, -6],
      ],
      60,
      true,
      'a finger that trembles',
    ],
    [
      [
        [0, 0],
        [7, 0],
      ],
      60,
      false,
      'moved aside',
    ],
    [
      [
        [0, 0],
        [0, -7],
      ],
      60,
      false,
      'moved up',
    ],
    [
      [
        [0, 0],
        [0, 7],
        [0, 0],
      ],
      60,
      false,
      'moved and returned',
    ],
  ]
  for (const host of HOSTS) {
    for (const [path, held, opens, why] of cases) {
      // A new game for each case, since a tap that counts leaves the main screen.
      const game = startGame({ save: {}, host })
      const [x, y] = spot(game, '协议与声明')
      drag(
        game,
        path.map(([dx, dy]) => [x + dx, y + dy]),
        held,
      )
      assert.equal(game.shows('‹ 返回'), opens, `${host}: ${why}`)
    }
  }
})

test('two fingers give one tap', () => {
  const game = startGame({ save: {} })
  const { touch } = game.run
  const [x, y] = spot(game, '机缘流水')
  touch('start', x, y)
  // A second finger goes down before the first is lifted. The first release opens the ledger, and
  // the second must find nothing left to do.
  touch('start', x, y)
  touch('end', x, y)
  game.frames()
  game.sees('暂无流水记录')
  // A second tap would go back.
  touch('end', 20, 70)
  game.frames()
  game.sees('暂无流水记录')
})

test('the loop stops and goes on, and a tap still counts once', () => {
  const game = startGame({ save: {}, host: 'shell' })
  // Loaded through the game's own realm, to get the very loop that is running and not a second
  // copy of the module.
  const loop = game.run.realm.__wxRequire('ui/loop.js') as typeof Loop
  loop.stop()
  game.frames(2)
  assert.deepEqual(game.texts(), [])
  // Starting twice must not leave two loops side by side.
  loop.start()
  loop.start()
  game.frames()
  game.enter('协议与声明')
  game.back()
  game.sees('分享道韵')
})

test('a drag moves the column by what the finger moves, from the moment it counts as one', () => {
  const list = Array.from({ length: 100 }, (_, i) => entry(i + 1))
  const game = startGame({ save: { jiYuanLiuShui: JSON.stringify(list) } })
  game.enter('机缘流水')
  const top = () => Math.round(game.find('+90').top)
  const start = top()
  const { touch } = game.run
  // Finger positions after a touch at 600, each with the way the list has moved by then. The first
  // six units are swallowed: at 592 the finger has gone 8 and the list 2, at 560 it is 40 and 34.
  // On the way back the same six stay off, so 570 gives 24.
  const steps: [y: number, moved: number][] = [
    [598, 0],
    [596, 0],
    [594, 0],
    [592, 2],
    [560, 34],
    [570, 24],
  ]
  touch('start', 200, 600)
  for (const [y, moved] of steps) {
    touch('move', 200, y)
    game.frames()
    assert.equal(top(), start - moved, `at ${y}`)
  }
  touch('end', 200, 570)
  // The release after a drag is not a tap, so the ledger is still open.
  game.sees('机缘流水')
})

test('a tap while a message shows only takes the message away', () => {
  const game = startGame({ save: {} })
  game.scrollTo('协议与声明')
  game.tap('道纹铭刻')
  game.sees('需要晋升合体期...')
  // The first tap only clears the message and the second one opens the page.
  game.enter('协议与声明')
  game.seesNot('需要晋升合体期...', '‹ 返回')
  game.enter('协议与声明')
  game.sees('‹ 返回')
})

test('a hasty thumb answers nothing that it has opened itself', () => {
  const gems = Object.fromEntries(['A10A1', 'A10A2', 'A10A3', 'A10B1', 'A10B2'].map(code => [code, ['Y0A2']]))
  const equipBag = Object.keys(gems).join(',1;')
  const orphan = { src: 'boss', name: '阿青', gen: 4, race: 0, sp: -1 } as const
  // After the screen and its save come the steps: a number scrolls that far and a string is
  // tapped. Each case ends with a tap that puts something new under the finger.
  const cases: [what: string, screen: string, save: Part<Save>, ...steps: (string | number)[]][] = [
    ['a screen', 'index', { xiuWei: { acLev: 35 }, jiaoYiJin: 10 ** 6 }, 483, '觅仙缘'],
    ['a question', 'bag', { xiuWei: { acLev: 100 }, equipBag, xianZhen: { gem: gems } }, '剥离'],
    ['the next question', 'settings', {}, 300, '转世重修', '继续'],
    ['a sheet', 'pet', { xiuWei: { acLev: 15 }, qiCaiBag: 'C1A0,3' }, '缔结灵宠'],
    ['a picker', 'xianyu', { xiuWei: { acLev: 100 }, xianZhi: { lv: 8 } }, 200, '自选天时'],
    ['the next journey', 'xianyu', { xiuWei: { acLev: 100 }, xianZhi: { lv: 8 } }, 200, '洞府'],
    ['what lay under a panel', 'xianyu', { xiuWei: { acLev: 100 } }, '概率公示', '关闭'],
    ['what a message hid', 'boss', { xiuWei: { acLev: 85 } }, '血量', '本次伤害'],
    ['the next roll', 'xingkong', { xiuWei: { acLev: 80 } }, 200, '掷骰环游'],
    ['what has moved up', 'boss', { xiuWei: { acLev: 85 }, zhuTian: { orphan } }, '婉言相谢'],
  ]
  for (const [what, screen, save, ...steps] of cases) {
    // The same steps are played three times, with the last tap given once, twice and three times.
    // The surplus taps must leave both the page and the save as a single one does.
    const [once, ...hasty] = [1, 2, 3].map(times => {
      const game = startOn(screen, { save, display: { height: 667 } })
      const last = steps.length - 1
      steps.forEach((step, i) => {
        if (typeof step === 'number') game.scroll(step)
        else game.tap(step, i === last ? times : 1)
      })
      return game
    })
    for (const game of hasty) {
      assert.deepEqual(game.texts(), once.texts(), what)
      assert.deepEqual(game.saved(), once.saved(), what)
    }
  }
})

test('quick taps on a button that opens nothing count, each', () => {
  const game = startOn('settings', { save: {}, display: { height: 1700 } })
  game.tap('点击查看更新公告')
  game.tap('◀', 3)
  // Here nothing new opens under the finger, so none of the three taps may be swallowed as in the
  // test above.
  game.sees(`版本 ${HISTORY[2].v}`)
})

test('a question waits until a slow phone has shown it, and no longer when the clock is set back', () => {
  const game = startOn('settings', { save: {}, display: { height: 1700 } })
  game.tap('转世重修')
  const [x, y] = spot(game, '继续')
  // Two touches without a frame between them. The second question is a full second old by the
  // clock but has never been drawn, so it must not be answered: the page stands at 2/3, not 3/3.
  for (const pause of [LOOK_MS, 1000]) {
    game.clock.pass(pause)
    game.run.touch('start', x, y)
    game.run.touch('end', x, y)
  }
  game.frames()
  game.sees('转世重修（2/3）')
  // The question now seems to have opened an hour in the future. A wait that only compared times
  // would block the button for that hour.
  game.clock.pass(-3_600_000)
  game.tap('继续')
  game.sees('转世重修（3/3）')
})

test('the probability panel covers its screen, and goes with it', () => {
  const game = startGame({ save: { xiuWei: { acLev: 35 } }, host: 'shell', display: { height: 568 } })
  game.enter('觅仙缘')
  game.tap('概率公示')
  game.sees('关闭')
  const before = game.texts()
  // This is where the back button lies on the bare screen.
  game.tapAt(30, 30)
  assert.deepEqual(game.texts(), before, 'the way back lies under the panel')
  // A drag still works, but it is the panel that takes it.
  game.scroll(100)
  assert.notDeepEqual(game.texts(), before)
  game.tap('关闭')
  game.seesNot('关闭')

  game.tap('概率公示')
  game.back()
  // The panel was open when the screen was left, and a new visit has to begin without it.
  game.enter('觅仙缘')
  game.sees('概率公示')
  game.seesNot('关闭')
})

test('the ledger sums up all its entries and shows the chosen ones, newest first', () => {
  const list = [entry(500, '悟道'), entry(-120), entry(0, '悟道'), entry(30.5, '寻宝退回', '20260302')]
  const game = startGame({ save: { jiYuanLiuShui: JSON.stringify(list) } })
  game.enter('机缘流水')
  // 500 + 30.5 = 530.5 of income, less 120, leaves 410.5.
  const totals = '收入 530.5\u3000支出 120\u3000净额 410.5'
  // Picks the amounts out of all texts. The limit on length keeps out the dates, which are digits
  // only as well but eight of them.
  const amounts = () => game.texts().filter(text => /^[+-]?\d+(\.\d+)?$/.test(text) && text.length < 8)

  game.sees(totals, '共 4 条记录（最多保留最近 200 条）', '寻宝退回', '20260302')
  assert.deepEqual(amounts(), ['+30.5', '0', '-120', '+500'])
  // A zero is coloured as income, and the filter below counts it there too.
  assert.deepEqual([game.find('0').color, game.find('-120').color], ['#27AE60', '#C0392B'])
  game.tap('收入')
  game.tap('支出')
  // The filter changes the rows only; the totals still cover all entries.
  game.sees(totals)
  assert.deepEqual(amounts(), ['-120'])
  // Anchored, because the line of totals contains the same word.
  game.tap(/^收入$/)
  assert.deepEqual(amounts(), ['+30.5', '0', '+500'])
  game.seesNot('道韵流水')

  game.back()
  game.enter('机缘流水')
  assert.equal(amounts().length, 4, 'every visit begins with all entries')

  const none = startGame({ save: {} })
  none.enter('机缘流水')
  none.sees('暂无流水记录', '共 0 条记录', '收入 0\u3000支出 0\u3000净额 0')
})

test('from the immortal world on the ledger has two sources, and fortune another name and measure', () => {
  const game = startGame({
    save: {
      xiuWei: { acLev: 100 },
      jiYuanLiuShui: JSON.stringify([entry(1500), entry(-20)]),
      daoYunLiu: JSON.stringify([entry(3, '打坐修炼'), entry(-1500, '天工')]),
    },
  })
  game.enter('仙缘流水')
  // Fortune is stored in the smaller unit and shown in thousands: 1500 becomes 1.5 and -20 becomes
  // -0.02. The 道韵 entries below are shown as they are stored.
  game.sees('+1.5', '-0.02', '收入 1.5\u3000支出 0.02\u3000净额 1.48')
  game.seesNot('机缘')
  game.tap(/^支出$/)
  game.tap('道韵流水')
  // +3 is on the page although only spending was chosen before: changing the source clears the
  // filter. Leaving the screen clears both.
  game.sees('+3', '-1500', '打坐修炼', '收入 3\u3000支出 1500\u3000净额 -1497')
  game.tap(/^支出$/)
  game.seesNot('+3')
  game.back()
  game.enter('仙缘流水')
  game.sees('+1.5', '-0.02')
})

test('a long ledger scrolls to its end and no further; its rows take no taps', () => {
  const list = Array.from({ length: 200 }, (_, i) => entry(i + 1, '一段很长很长的说明'.repeat(4)))
  // Index 198 is the last but one and therefore the second row from the top, as the newest come
  // first.
  list[198].n = 12345678901
  const game = startGame({ save: { jiYuanLiuShui: JSON.stringify(list) } })
  game.enter('机缘流水')
  game.sees('+200', /…$/)
  game.seesNot(/^\+1$/)
  const notes = game.seen().filter(({ text }) => text.endsWith('…'))
  assert.ok(notes[1].right < game.find('+12345678901').left, 'a long amount stands clear of its note')
  // Only the row with the long amount gives up room; the notes above and below it keep the same
  // right edge.
  assert.equal(Math.round(notes[0].right), Math.round(notes[2].right))
  // At about 39.5 pixels a row the list is some 7,900 long, so this goes well beyond its end.
  game.scroll(200 * 50)
  // The last row, 76 design units high, ends 24 above the gesture bar's 34 pixels.
  const { top, bottom } = game.find('+1')
  // The middle of the row is 24 + 38 = 62 design units above the bar, or 32.24 pixels at 390 for
  // 750 units. That puts it at about 777.8.
  assert.ok(Math.abs((top + bottom) / 2 - (844 - 34 - ((24 + 38) * 390) / 750)) < 0.5)
  const before = game.texts()
  game.scroll(300)
  game.tap('+1')
  assert.deepEqual(game.texts(), before)
  // A new choice also brings the list back to its top.
  game.tap(/^收入$/)
  game.sees('+200')
})

test('the agreement scrolls to its footer, and every tab and visit begins at its top', () => {
  const footer = '本游戏为单机娱乐产品，不涉及真实货币交易。'
  // Pixels for one design unit, as the layout is 750 units wide and this screen 320 pixels.
  const U = 320 / 750
  const game = startGame({ save: {}, display: { width: 320, height: 400, safeTop: 20, safeBottom: 0 } })
  game.enter('协议与声明')
  const first = game.texts()
  game.sees('用户协议', '隐私政策', '无诱导分享声明', /^一、/)
  game.seesNot(footer)
  game.scroll(3000)
  const { top, size } = game.find(footer)
  assert.ok(Math.abs(top + 0.85 * size - (400 - 24 * U)) < 0.5)
  // Even a tap on the tab that is already open returns to its top.
  game.tap('用户协议')
  assert.deepEqual(game.texts(), first, 'the chosen tab again')

  game.scroll(3000)
  game.tap('隐私政策')
  game.sees('个人信息处理者')
  game.back()
  game.enter('协议与声明')
  // The visit before ended on the second tab, and this one starts on the first again.
  assert.deepEqual(game.texts(), first)

  // Beside the capsule, still on the bar.
  game.tapAt(175 * U, 20 + 5 * U)
  // That tap still belonged to the way back, so the main screen is here. The next one lies a
  // little further right and lower, and leaves the agreement open.
  game.sees('机缘流水')
  game.enter('协议与声明')
  game.tapAt(185 * U, 20 + 44 * U)
  game.sees('用户协议')
})

test('an agreement that fits does not move', () => {
  const game = startGame({ save: {}, display: { width: 320, height: 1600 } })
  game.enter('协议与声明')
  game.tap('无诱导分享声明')
  const top = game.find(/^一、/).top
  game.scroll(200)
  assert.equal(game.find(/^一、/).top, top)
})
