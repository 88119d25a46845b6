// The frame and its blocks, on screens that are made for the occasion.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type * as Kit from '../../game/screen'
import type * as Router from '../../game/ui/router'
import { type StartOptions, startGame } from '../host'
import { middle } from '../host/canvas'

/**
 * Screens are laid out on a width of 750 units; this converts units to pixels on a phone 390 wide.
 */
const U = 390 / 750
const UNSAVED = '进度未能保存，请检查存储空间'

type Options = Omit<Kit.ScreenOptions<unknown>, 'name'>

/** A running game that shows the screen which `make` describes. */
function show(make: (kit: typeof Kit) => Options, start: StartOptions = {}) {
  const game = startGame({ save: {}, host: 'shell', ...start })
  // The modules come from the running game's own realm. An import here would load a second copy
  // with a state of its own, so the types alone are imported above.
  const kit = game.run.realm.__wxRequire('screen.js') as typeof Kit
  kit.Screen({ name: 'trial', title: '标题', ...make(kit) })
  // Kept as a function because some tests leave the screen and come back to it.
  const enter = () => {
    ;(game.run.realm.__wxRequire('ui/router.js') as typeof Router).push('trial')
    game.frames()
  }
  enter()
  return { game, kit, enter }
}

const numbers = (count: number) => Array.from({ length: count }, (_, i) => i)

test('what scrolls takes a tap where it is seen: not under the header, the corner strip or a dialog', () => {
  const taps: number[] = []
  const { game, kit } = show(({ drawn, tappable }) => ({
    gap: 0,
    // Puts the corner strip over the page, which the tap near the bottom edge aims at.
    notice: () => 'treasure',
    blocks: () =>
      numbers(20).map(i =>
        tappable(
          drawn(200, () => {}),
          () => taps.push(i),
        ),
      ),
  }))
  const tapped = (x: number, y: number) => {
    game.tapAt(x, y)
    // Hands over the taps and empties the list, so each assertion sees only its own.
    return taps.splice(0)
  }
  // The header takes 88 units and the margin 24, so the first block begins at 112.
  const top = (88 + 24) * U
  // 500 units into blocks of 200 is the third one, index 2. After a scroll by 600 the same spot
  // lies at 1100, which is index 5.
  assert.deepEqual(tapped(200, top + 500 * U), [2])
  game.scroll(600 * U)
  assert.deepEqual(tapped(200, top + 500 * U), [5])
  assert.deepEqual(tapped(200, 80 * U), [])
  assert.deepEqual(tapped(100, 844 - 90 * U), [])

  kit.ask({ title: '一问' })
  game.frames()
  // Dragged while the dialog is open. The tap after 取消 finds block 5 again, so the page beneath
  // has not moved.
  game.scroll(200)
  assert.deepEqual(tapped(200, 100), [])
  game.tap('取消')
  assert.deepEqual(tapped(200, top + 500 * U), [5], 'a drag over the dialog moves nothing')

  kit.ask({ title: '二问' })
  // Going back takes the dialog along with its screen.
  game.back()
  game.sees('岚道友')
  game.seesNot('二问')
})

test('a button wins over its card, a greyed one answers or not, and a small target is a finger high', () => {
  const taps: string[] = []
  const { game } = show(({ button, buttons, card, link }) => ({
    blocks: () =>
      card({ title: '卡片', right: link('链接', () => taps.push('link')), onTap: () => taps.push('card') }, [
        buttons(
          button('有应', () => taps.push('grey'), { greyed: true }),
          button('无应', null, { greyed: true }),
        ),
      ]),
  }))
  // A greyed button with a handler still answers. One with null lets the tap through to the card,
  // which accounts for the second `card` in the list.
  for (const label of ['卡片', '有应', '无应']) game.tap(label)
  const { left, top, bottom } = game.find('链接')
  // The point lies 30 units above the middle of the link, well outside its letters but within its
  // enlarged target.
  game.tapAt(left + 2, (top + bottom) / 2 - 30 * U)
  assert.deepEqual(taps, ['card', 'grey', 'card', 'link'])
})

test('the space around a small target takes no tap from its neighbour, and none while it is out of view', () => {
  const taps: string[] = []
  const { game } = show(({ drawn, tappable }) => {
    const target = (name: string, h: number) =>
      tappable(
        drawn(h, () => {}),
        () => taps.push(name),
      )
    return {
      gap: 0,
      margin: 0,
      // Without gap and margin, the big target covers 0 to 100 and the small one 100 to 120,
      // followed by space that takes no taps itself.
      blocks: () => [target('big', 100), target('small', 20), drawn(20, () => {}), drawn(3000, () => {})],
    }
  })
  // At 95 the tap is near enough for the small target's margin, but it lies on the big one, which
  // wins. At 135 nothing else claims it, so the small one takes it.
  for (const y of [95, 110, 135]) game.tapAt(200, (88 + y) * U)
  assert.deepEqual(taps.splice(0), ['big', 'small', 'small'])

  const ring = show(({ drawn }) => ({
    margin: 0,
    blocks: () => drawn(3000, (pen, x, y, w) => pen.tap(x, y, w, 20, () => taps.push('hidden'))),
  })).game
  ring.scroll(25 * U)
  // The target covers 0 to 20 and is scrolled out by 25. This tap lands at 29, where its enlarged
  // area would reach if it still counted.
  ring.tapAt(200, 92 * U)
  assert.deepEqual(taps, [])
})

test('even rows stand where a stack would put them, and only those in view are made', () => {
  const made: number[] = []
  const topOfLast = (lazily: boolean) => {
    const { game } = show(({ evenRows, inset, stack, text }) => {
      const rowOf = (i: number) => {
        // Recorded for the lazy variant alone, as the plain stack builds all 300 rows beforehand.
        if (lazily) made.push(i)
        return inset(text(`第${i}行`), 0, 20 * (i % 3))
      }
      const items = numbers(300)
      return {
        // `kindOf` groups rows of equal height, here three kinds. Positions can then be worked out
        // from one row of each kind without building the rest.
        blocks: () => (lazily ? evenRows(items, rowOf, { kindOf: i => i % 3 }) : stack(items.map(rowOf))),
      }
    })
    game.scroll(5000 * U)
    return game.find('第58行').top
  }
  assert.equal(topOfLast(true), topOfLast(false))
  // No row may be built twice, and far fewer than 300 may be built at all.
  assert.ok(made.length < 100 && new Set(made).size === made.length, `${made}`)
})

test('no text leaves the page or runs into another, however long', () => {
  const long = '很长的名字与12345678901234567890，'.repeat(3)
  // A narrow and a wide phone. The height of 6000 below brings every block into view at once, so
  // no scrolling is needed.
  for (const width of [320, 430]) {
    const { game } = show(
      k => ({
        title: long.slice(0, 20),
        blocks: () => [
          k.balance(long, long),
          k.heading(long, long),
          k.tabs([long, '短', { label: long, locked: true }], 0, () => {}),
          k.columns([
            k.card({ title: long, right: long }, k.note(long)),
            k.card({}, k.line([long, k.tag('签')])),
          ]),
          k.itemRow({
            name: [long, k.tag(long)],
            right: long,
            note: long,
            ticked: true,
            buttons: [0, 1].map(() => k.button(long, null, { small: true })),
          }),
          k.figures([1, 2, 3].map(() => ({ label: long, value: long }))),
          k.chips([{ label: long }, { label: '短' }]),
          k.cells(numbers(5).map(() => ({ label: long, sub: long }))),
          k.bar(0.5, { left: long, right: long }),
        ],
      }),
      { display: { width, height: 6000 } },
    )
    // The tick is left out of the comparison, as the rule is about texts.
    const seen = game.seen().filter(({ text }) => text !== '✓')
    for (const [i, a] of seen.entries()) {
      assert.ok(a.left >= 0 && a.right <= width, `${a.text} leaves the screen`)
      // Two texts are apart if one ends before the other begins in either direction. The tenth of
      // a pixel absorbs rounding.
      const apart = (b: typeof a) =>
        a.right <= b.left + 0.1 || b.right <= a.left + 0.1 || a.bottom <= b.top || b.bottom <= a.top
      // Compares with the later texts only, so each pair is looked at once.
      assert.equal(seen.slice(i + 1).find(b => !apart(b))?.text, undefined, `runs into ${a.text}`)
    }
  }
})

test('a line breaks neither a number nor before a closing mark; a label gets smaller and a name is cut', () => {
  const label = '一个比按钮稍长一些的名目'
  const { game } = show(({ text, line, button, buttons }) => ({
    blocks: () => [
      text(`${'道'.repeat(25)}+12.5%${'法'.repeat(23)}，终`),
      buttons(button(label, null), button('短', null)),
      line('名'.repeat(40)),
    ],
  }))
  // The number moves to the second line as a whole, and the last 法 goes down with its comma so
  // that no line starts with the mark. A long label keeps its words at a smaller size, while a
  // name loses its end to an ellipsis.
  const lines = ['道'.repeat(25), `+12.5%${'法'.repeat(22)}`, '法，终', label, '短', `${'名'.repeat(26)}…`]
  assert.deepEqual(game.texts().slice(2), lines)
  assert.ok(game.find(label).size < game.find('短').size)
})

test('a dot between two phrases never begins a line, where it would read as a new paragraph', () => {
  const { game } = show(({ text }) => ({ blocks: () => text(`${'道'.repeat(26)}法 · 终`) }))
  // The 法 moves down as well, so that the dot has something before it on its line.
  assert.deepEqual(game.texts().slice(2), ['道'.repeat(26), '法 · 终'])
})

test('a list of two thousand rows is laid out once, and a frame draws those in view', () => {
  let [laid, painted] = [0, 0]
  const { game } = show(({ dressed, itemRow, list }) => ({
    blocks() {
      // Counts how often the blocks are laid out, whereas `painted` grows with each row that is
      // drawn.
      laid++
      return list(numbers(2000).map(i => dressed(itemRow({ name: `第${i}件` }), () => painted++)))
    },
  }))
  // Far more than the list is long; the scroll has to stop at its end.
  game.scroll(1e6)
  game.sees('第1999件')
  // Reset so that the count covers the coming frame and not the drawing done while scrolling.
  painted = 0
  game.frames()
  assert.ok(painted < 25, `${painted} rows drawn`)
  assert.equal(laid, 1)
})

test('a sheet scrolls within four fifths of the screen, and a message takes the tap before it', () => {
  const picked: number[] = []
  const { game, kit } = show(({ button, pickFrom }) => ({
    blocks: () =>
      [0, 50].map(count =>
        button(`选自${count}`, () =>
          pickFrom({
            title: '选择',
            items: numbers(count),
            row: i => ({ name: `第${i}件` }),
            onPick: i => picked.push(i),
            empty: '空无一物',
          }),
        ),
      ),
  }))
  game.tap('选自0')
  // An empty choice is answered by a message and opens no sheet, which is why the next tap on the
  // page works after a wait.
  game.sees('空无一物')
  game.wait(2300)
  game.tap('选自50')
  assert.ok(game.find('取消').bottom - game.find('选择').top < 844 * 0.8)
  game.scrollTo('第49件')
  kit.tell('且慢')
  // The first tap takes away the message alone; the same tap repeated then picks the row and
  // closes the sheet.
  game.tap('第49件')
  assert.deepEqual(picked, [])
  game.tap('第49件')
  assert.deepEqual(picked, [49])
  game.seesNot('取消')
  game.tap('选自50')
  // A tap beside the sheet closes it without picking, so `picked` keeps its single entry.
  game.tapAt(5, 5)
  game.seesNot('取消')
  assert.deepEqual(picked, [49])

  kit.openSheet(() => ({ title: '细看', body: [], buttons: [], closesOn: 'outside' }))
  game.frames()
  // This sheet closes by a tap outside, and a tap on its own title must not count as one.
  game.tap('细看')
  game.sees('细看')
  game.tapAt(5, 5)
  game.seesNot('细看')
})

test('a screen that is bare under a message keeps its place, and still shows a dialog', () => {
  // While the message shows, the page leaves its blocks out. Its scroll position has to survive
  // that, and with `keepsScroll` a new visit too.
  const { game, kit, enter } = show(({ TOAST, text, focused }) => ({
    bareUnder: [TOAST],
    keepsScroll: true,
    blocks: () => numbers(99).map(i => (i === 70 ? focused(text('要处')) : text(`第${i}行`))),
  }))
  kit.bringIntoView()
  game.frames()
  game.sees('要处')
  const page = game.texts()
  kit.tell('消息')
  game.frames()
  assert.deepEqual(game.texts(), ['‹ 返回', '标题', '消息'])
  kit.ask({ title: '一问' })
  game.frames()
  // The dialog has to be drawn and usable while the page under the message is still bare.
  game.tap('取消')
  game.wait(2300)
  assert.deepEqual(game.texts(), page)
  game.back()
  enter()
  assert.deepEqual(game.texts(), page)
})

test('a message stays for its time, and a long one until it is read', () => {
  const { game, kit } = show(() => ({ blocks: () => [] }))
  // A message stays 50 ms per character, at least 2200 and at most 5000: 79 × 50 = 3950, while 138
  // × 50 = 6900 is cut to 5000. The time asked for wins if it is longer, even beyond that limit.
  const cases: [characters: number, asked: number | undefined, stays: number][] = [
    [4, undefined, 2200],
    [79, undefined, 3950],
    [138, 2500, 5000],
    [4, 5500, 5500],
  ]
  for (const [characters, asked, stays] of cases) {
    kit.tell('言'.repeat(characters), asked)
    // Looks 50 ms before and 50 ms after the expected end.
    game.wait(stays - 50)
    game.sees('言')
    game.wait(100)
    game.seesNot('言')
  }
})

/** A page that is one button; `press` is what it does besides counting. */
function pressable(press: (kit: typeof Kit) => void, bare = false) {
  const presses = { count: 0 }
  const { game, kit } = show(kit => {
    const onTap = () => {
      presses.count++
      press(kit)
    }
    return {
      bareUnder: bare ? [kit.TOAST] : [],
      blocks: () =>
        kit.tappable(
          kit.drawn(1400, () => {}),
          onTap,
        ),
    }
  })
  return { game, kit, presses }
}

test('a steady thumb presses with every tap but those that take a message away', () => {
  const tell = (kit: typeof Kit) => kit.tell('一言')
  // With a message, taps 1, 3 and 5 press while 2 and 4 dismiss it. The page that merely moves
  // shows none, so there three taps give three presses.
  const cases: [what: string, press: typeof tell, y: number, bare: boolean, taps: number][] = [
    ['beside the message', tell, 200, false, 5],
    ['under the message', tell, 380, false, 5],
    ['on a page that is bare under it', tell, 200, true, 5],
    ['on a page that moves', kit => kit.bringIntoView(), 200, false, 3],
  ]
  for (const [what, press, y, bare, taps] of cases) {
    for (const [pace, held] of [
      [250, 60],
      [250, 110],
      [350, 110],
    ]) {
      const { game, presses } = pressable(press, bare)
      game.tapAt(200, y, taps, pace, held)
      assert.equal(presses.count, 3, `${what}, ${held} of ${pace} ms`)
    }
  }

  const { game, presses } = pressable(tell)
  game.tapAt(200, 200)
  for (const type of ['start', 'end', 'start', 'end'] as const) {
    // Passes time without drawing. The first tap here takes the message away, and the second comes
    // before a frame has shown the page, so it must not press.
    game.clock.pass(150)
    game.run.touch(type, 200, 200)
  }
  assert.equal(presses.count, 1, 'no frame has shown the page without its message yet')
})

test('of up to four quick taps the first presses, and none what a message or a dialog before it has hidden', () => {
  for (const bare of [false, true]) {
    // The last of four taps at 160 ms comes 480 ms after the first and still has to be ignored. In
    // the test above, a third tap after 500 ms presses again.
    for (const pace of [100, 130, 160]) {
      for (const taps of [2, 3, 4]) {
        const what = `${taps} taps, one every ${pace} ms${bare ? ', on a bare page' : ''}`
        const { game, kit, presses } = pressable(({ tell }) => tell('一言'), bare)
        game.tapAt(200, 380, taps, pace)
        assert.equal(presses.count, 1, what)
        game.seesNot('一言')

        kit.ask({ title: '一问', onOk: () => kit.tell('一言') })
        game.frames()
        // The first tap answers the dialog. Those that follow fall where its button was, over the
        // page's own target, and must not count.
        game.tap('确定', taps, pace)
        assert.equal(presses.count, 1, `${what}, after a dialog`)
      }
    }
  }
})

test('a finger that is down when a message ends presses nothing, whenever in a frame it ends', () => {
  let pressed = 0
  let drawing = () => {}
  const { game, kit } = show(({ button }) => ({
    blocks: () => button('一按', () => pressed++),
    over: () => drawing(),
  }))
  const { x, y } = middle(game.find('一按'))
  // The message ends either between two frames or while one is being drawn, when `over` lets the
  // clock run on.
  for (const [before, during] of [
    [200, 0],
    [0, 200],
  ]) {
    kit.tell('一言', 1000)
    game.wait(900)
    // The finger goes down while the message is still there, 100 ms before its end, and is lifted
    // after it.
    game.run.touch('start', x, y)
    drawing = () => game.clock.pass(during)
    game.wait(before)
    drawing = () => {}
    game.seesNot('一言')
    game.run.touch('end', x, y)
    assert.equal(pressed, 0)
  }
  // A fresh tap works as usual, so the ignored finger leaves no block behind.
  game.tap('一按')
  assert.equal(pressed, 1)
})

test('an action writes, refreshes and tells as its screen asks', () => {
  type Case = [
    ok: boolean,
    options: Kit.ActOptions<Kit.Answer>,
    written: boolean,
    refreshed: boolean,
    told: string,
  ]
  // By default a refusal is not written but still refreshes the screen and is told. `say` replaces
  // the rule's message, an empty text silences it, and `panel` takes its place, though never for a
  // refusal.
  const cases: Case[] = [
    [true, {}, true, true, '规则之言'],
    [false, {}, false, true, '规则之言'],
    [false, { write: 'always', refresh: 'done' }, true, false, '规则之言'],
    [true, { say: () => '自己的话' }, true, true, '自己的话'],
    [true, { say: () => '' }, true, true, ''],
    [true, { panel() {} }, true, true, ''],
    [false, { panel: () => assert.fail('a refusal is no result') }, false, true, '规则之言'],
  ]
  for (const [ok, options, written, refreshed, told] of cases) {
    let refreshes = 0
    const { game, kit } = show(() => ({ refresh: () => refreshes++, blocks: () => [] }))
    // Changes the save even when it refuses, which is how the test can tell whether the result was
    // written.
    const rule = (save: { daoYun: number }) => {
      save.daoYun = 7
      return { ok, msg: '规则之言' }
    }
    kit.act(rule, { onDone: (_, save) => save.xianDe++, ...options })
    game.frames()
    const { daoYun, xianDe } = game.saved()
    assert.deepEqual(
      [daoYun === 7, xianDe === 1, refreshes === 2, game.texts()[2] ?? ''],
      [written, ok, refreshed, told],
    )
  }
})

test('while the storage keeps nothing, every message says so', () => {
  const { game, enter } = show(({ act, button, store }) => ({
    entered: store,
    blocks: () => button('修炼', () => act(save => ({ ok: ++save.daoYun > 0, msg: '有成' }))),
  }))
  const { storage } = game.phone
  const { write } = storage
  // The write neither fails nor throws; it just keeps nothing. The game has to notice that by
  // itself.
  storage.write = () => {}
  game.tap('修炼')
  assert.deepEqual(game.texts().slice(-2), ['有成', UNSAVED])
  game.wait(2300)
  game.back()
  enter()
  // Entering stores through `entered`, so the warning comes without any action by the player.
  game.sees(UNSAVED)
  game.wait(2300)
  storage.write = write
  game.tap('修炼')
  game.seesNot(UNSAVED)
  // The first gain was never stored but stayed in memory, so the next good write carries both.
  assert.equal(game.saved().daoYun, 2)
})

test('a failed write is told at the start, and after a dialog that has covered the warning', () => {
  startGame({ save: {}, wx: { setStorageSync() {} } }).sees(UNSAVED)

  const { game, kit } = show(() => ({ blocks: () => [] }))
  game.phone.storage.write = () => {}
  kit.act(save => ({ ok: ++save.daoYun > 0 }))
  kit.ask({ title: '所得', single: true })
  // Longer than any of the usual messages stay. The warning must not run out unseen behind the
  // dialog.
  game.wait(5000)
  game.tap('我知道了')
  game.sees(UNSAVED)
})

test('chained questions act after the last yes only, and a guard asks nothing', () => {
  let acted = 0
  const { game, kit } = show(({ askInTurn, button }) => ({
    blocks: () =>
      button('转世', () =>
        askInTurn([{ title: '一问' }, { title: '二问' }, { title: '三问' }], () => acted++),
      ),
  }))
  for (const label of ['转世', '确定', '确定', '取消']) game.tap(label)
  assert.equal(acted, 0)
  for (const label of ['转世', '确定', '确定', '确定']) game.tap(label)
  assert.equal(acted, 1)
  // Guards are taken in order. `false` and an answer that is ok let the question pass, and the
  // first objection is told in its place, so the last one goes unheard.
  kit.ask({ title: '四问', unless: [false, { ok: true }, { ok: false, msg: '不可' }, '也不可'] })
  game.frames()
  assert.equal(game.texts().at(-1), '不可')
})

test('a name passes the gate; a strike is written, and a late answer is only told on another screen', () => {
  let hooks = 0
  const { game } = show(({ askName, button }) => ({
    blocks: () =>
      button('改名', () =>
        askName({
          dialog: { title: '道号' },
          rule: (save, userName) => ({ ok: Boolean(Object.assign(save, { userName })), msg: '已改名' }),
          onDone: () => hooks++,
        }),
      ),
  }))
  const name = (typed: string | false) => {
    // Lets the previous message disappear, which would otherwise take the tap meant for the
    // button.
    game.wait(3000)
    game.tap('改名')
    game.answer(typed)
  }
  // A dialog that is given up neither changes the name nor runs the hook.
  name(false)
  name('青云子')
  game.sees('已改名')
  name('傻逼')
  // The refused name leaves the old one in place, but the strike is in the stored save, so a
  // restart does not clear it.
  assert.deepEqual([game.saved().userName, game.saved().secPen?.n, hooks], ['青云子', 1, 1])

  game.wait(3000)
  game.tap('改名')
  game.back()
  game.answer('白云子')
  game.sees('已改名')
  // The late name is still saved and told. `onDone` is skipped, since the screen it belongs to is
  // no longer shown.
  assert.deepEqual([game.saved().userName, hooks], ['白云子', 1])
})
