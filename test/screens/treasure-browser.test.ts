// The treasure hunt in a real browser: real fonts, real pictures, a real reload.
import assert from 'node:assert/strict'
import { after, test } from 'node:test'
import { closeBrowser, type GameWindow, openGame, type Seen, skip } from '../browser'
import { climbed } from '../climbed'

after(closeBrowser)

/** Waited for, not tapped away: on a busy machine it may go by itself before the tap. */
function messageGone({ page }: Awaited<ReturnType<typeof openGame>>) {
  return page.waitForFunction(
    () => !(window as unknown as GameWindow).__wxRequire('overlay/toast').isShowing(),
  )
}

test('ten pulls, the odds, the way back and a restart', { skip }, async () => {
  // A ten-pull at this realm costs 10 × 5 = 50, so 60 leaves the 10 looked for below.
  const game = await openGame({ save: { xiuWei: { acLev: 10 }, jiaoYiJin: 60 } })
  await game.tap('觅仙缘')
  await game.tap('十连寻宝（')
  await game.find('机缘 10')
  assert.equal((await game.seen()).filter(({ text }) => text.includes('寻到了一')).length, 11)
  // Pictures load in their own time, so the test waits until both are reported ready.
  await game.page.waitForFunction(() => {
    const { state } = (window as unknown as GameWindow).__wxRequire('ui/assets')
    return ['jy_bg.jpg', 'jy_scroll.png'].every(name => state(`pkgPlay/images/${name}`) === 'ready')
  })

  // While a message is up, a tap may do no more than take it away, and the odds would not open.
  await messageGone(game)
  await game.tap('概率公示')
  const { y } = await game.find('物品类别')
  await game.scroll(100)
  assert.ok((await game.find('物品类别')).y < y)
  await game.tap('关闭')
  await game.tap('‹ 返回')
  await game.find('机缘: 10')

  const before = await game.saved()
  // The two counters differ: the statistics count the 11 finds, the daily allowance counts the 10
  // pulls paid for.
  assert.deepEqual([before.stats.xunbao, before.xunBaoDay?.n], [11, 10])
  await game.page.reload()
  await game.find('机缘: 10')
  const { lastLogin } = (await game.saved()).realtime
  assert.ok(lastLogin > before.realtime.lastLogin, 'the clock runs on')
  // The login time is the one value allowed to move. It is compared by itself above and then
  // copied into the expectation, so any other change across the reload fails.
  assert.deepEqual(await game.saved(), { ...before, realtime: { ...before.realtime, lastLogin } })
  await game.tap('觅仙缘')
  await game.find('尚无寻宝记录...')
  assert.deepEqual(game.errors, [])
})

test('on the narrowest phone every text keeps its place', { skip }, async () => {
  const game = await openGame({
    save: { ...climbed(), xiuWei: { acLev: 140 }, jiaoYiJin: 9_999_999_999 },
    display: { width: 320, height: 568 },
  })
  const fits = (texts: Seen[], width: number) => {
    for (const each of texts) assert.ok(each.width <= width, `${each.text} is ${each.width} wide`)
  }
  await game.scroll(300)
  fits(await game.seen(), 296)
  await game.tap('觅仙缘')
  await game.tap('十连寻宝（')
  fits(await game.seen(), 296)
  await messageGone(game)
  await game.tap('概率公示')
  // The panel is 248 wide inside: one table has five equal columns, two have two.
  const texts = await game.seen()
  // The screen under the panel is still among the texts, so the list is cut at the panel's title
  // before the narrower limit is applied.
  const panel = texts.slice(texts.findIndex(({ text }) => text === '寻宝概率公示'))
  fits(panel, 248)
  const names = ['品质概率（固定，与境界无关）', '物品类别', '槽位']
  const [first, second, third] = names.map(name => panel.findIndex(({ text }) => text === name) + 1)
  // The quality table has an empty corner, so its two rows of five columns hold 9 texts, each at
  // most 248 / 5 = 49.6 wide. The other two tables have five rows of two, which makes 10 texts of
  // at most 124.
  fits(panel.slice(first, first + 9), 248 / 5)
  fits([...panel.slice(second, second + 10), ...panel.slice(third, third + 10)], 248 / 2)
})
