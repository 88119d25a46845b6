// Two pages of one browser share one save.
import assert from 'node:assert/strict'
import { after, test } from 'node:test'
import type { Save } from '../../game/core/save'
import type * as Storage from '../../game/utils/storage'
import { KEY, PREV_KEY } from '../../game/utils/storage'
import { BrowserGame, closeBrowser, type GameWindow, type OpenOptions, openGame, skip } from '../browser'

after(closeBrowser)

type PageWindow = GameWindow & { __wxRequire(path: 'utils/storage'): typeof Storage }

/** The first tab, open for a while: its last record tells of an earlier start, and of what `since` names. */
async function openFirst(since: Partial<Save['realtime']> = {}, options?: OpenOptions): Promise<BrowserGame> {
  // The options come last in the spread, so a caller that passes its own save replaces this one
  // entirely.
  const game = await openGame({ save: { xiuWei: { acLev: 1 } }, ...options })
  // The function runs inside the page and sees nothing of this scope, which is why `since` goes in
  // as an argument.
  await game.page.evaluate(earlier => {
    const page = window as unknown as PageWindow
    const { save } = page.__wxRequire('ui/runtime').get()!
    // The caller's fields are assigned after lastLogin and therefore win over it. Writing through
    // the game's own storage module keeps the stored record in the form that the game reads.
    Object.assign(save.realtime, { lastLogin: 1 }, earlier)
    page.__wxRequire('utils/storage').save(save)
  }, since)
  await game.frame()
  return game
}

async function openBeside({ page }: BrowserGame): Promise<BrowserGame> {
  // The new page comes from the same browser context, and only pages of one context share
  // localStorage.
  const game = new BrowserGame(await page.context().newPage())
  await game.page.goto(page.url())
  await game.frame()
  return game
}

const excuseOf = ({ page }: BrowserGame) => page.getByText('进度已在另一个页面更新')
const recordsOf = ({ page }: BrowserGame) =>
  page.evaluate(keys => keys.map(key => localStorage.getItem(key)), [KEY, PREV_KEY])

/** Reads why the page has stopped, and taps it as it asks. */
async function goOn(game: BrowserGame): Promise<void> {
  await excuseOf(game).waitFor()
  // The wait for the load starts together with the tap. Waiting only afterwards could miss a
  // reload that is already over.
  await Promise.all([game.page.waitForEvent('load'), game.page.touchscreen.tap(195, 100)])
  await game.frame()
}

/** A start on what is stored finds that the day's meditation and insight have both been had. */
async function assertBothKept(game: BrowserGame): Promise<void> {
  // The reload drops what the page holds in memory, so the two counters can come only from the
  // stored record.
  await game.page.reload()
  await game.find('打坐修炼 0/1')
  await game.find('每日悟道 0/1')
  assert.deepEqual(game.errors, [])
}

test('a tab that was left behind says so, and goes on from what the other has played', { skip }, async () => {
  const a = await openFirst()
  const b = await openBeside(a)
  await b.tap('每日悟道')
  await b.page.close()
  await goOn(a)
  await a.tap('打坐修炼')
  await assertBothKept(a)
})

test('a tab that has slept through the other’s play writes over neither copy', { skip }, async () => {
  // This listener is in place before the game adds its own, so stopping the event there keeps the
  // news of the other tab's write from the game, as if the tab had been asleep.
  const before = () => addEventListener('storage', event => event.stopImmediatePropagation())
  const a = await openFirst({}, { before })
  const b = await openBeside(a)
  await b.tap('每日悟道')
  const played = await recordsOf(b)
  await b.page.close()
  await a.tap('打坐修炼')
  // The tap must notice the newer record by itself. Both the current and the previous record are
  // compared, as a write that merely moved one into the other would also lose play.
  assert.deepEqual(await recordsOf(a), played)
  await goOn(a)
  await a.tap('打坐修炼')
  await assertBothKept(a)

  const c = await openBeside(a)
  await c.open('settings')
  await c.tap('分页显示：关')
  // The other page has written, yet this one shows nothing, because its storage events are still
  // held back. Only the visibilitychange sent next makes it look.
  assert.equal(await excuseOf(a).count(), 0)
  await a.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  assert.equal(await excuseOf(a).count(), 1, 'it looks when it wakes')
})

/** Runs ahead of the game: as on a slow phone, the first frames after a prompt take 80 ms each. */
function slowAfterPrompt(): void {
  const { prompt } = window
  // The counter falls once in each slow frame, so ten frames of 80 ms hold the page up for at
  // least 800 ms in all.
  let frames = 10
  const dawdle = () => {
    const end = performance.now() + 80
    while (performance.now() < end);
    if (--frames > 0) requestAnimationFrame(dawdle)
  }
  window.prompt = (...shown) => {
    // The first slow frame is requested before the prompt opens. The prompt blocks the page, so
    // the frame runs as soon as the prompt has closed, ahead of frames requested later.
    requestAnimationFrame(dawdle)
    return prompt(...shown)
  }
}

test('a prompt that stood open through the other’s play writes over neither copy', { skip }, async () => {
  const a = await openFirst({}, { before: slowAfterPrompt })
  const b = await openBeside(a)
  const asked = a.page.waitForEvent('dialog')
  // Awaiting the tap here would hang the test: it ends only when the prompt is answered, which
  // happens further down.
  const tapped = a.tap((await a.saved()).userName) // ends with the prompt
  const prompt = await asked
  await b.tap('每日悟道')
  const played = await recordsOf(b)
  await prompt.accept('青云')
  await tapped
  // The records prove something only once the game has taken the answer in, so the test waits
  // until the new name stands in memory.
  await a.page.waitForFunction(
    () => (window as unknown as PageWindow).__wxRequire('ui/runtime').get()!.save.userName === '青云',
  )
  assert.deepEqual(await recordsOf(a), played)
  await goOn(a)
  await a.tap('打坐修炼')
  await assertBothKept(a)
})

test('opening a second tab stops neither, and the two take turns only when tapped', { skip }, async () => {
  const a = await openFirst()
  let loads = 0
  // Both counters are attached after their page has loaded, so they count reloads alone. The one
  // expected load is that of b in goOn.
  a.page.on('load', () => loads++)
  const b = await openBeside(a)
  b.page.on('load', () => loads++)
  assert.deepEqual([await excuseOf(a).count(), await excuseOf(b).count()], [0, 0])
  await a.tap('每日悟道')
  await goOn(b)
  // The pause gives a the time to react to b's reload. If starting counted as playing, the pages
  // would keep stopping each other.
  await b.page.waitForTimeout(500)
  assert.deepEqual([loads, await excuseOf(a).count(), await excuseOf(b).count()], [1, 0, 0])
  await b.tap('打坐修炼')
  await goOn(a)
  await assertBothKept(a)
})

test('the new day that a second tab has settled is kept, and paid once', { skip }, async () => {
  const a = await openFirst({ lastDaily: '20200101' })
  // The amount is read before the second tab opens. That tab settles the day and adds 16; when the
  // first goes on, a second payment would make it 32.
  const { daoLin } = (await a.saved()).usedTime
  await (await openBeside(a)).page.close()
  await goOn(a)
  assert.equal((await a.saved()).usedTime.daoLin, daoLin + 16)
})

test('a record that was damaged or cleared from outside stops no page', { skip }, async () => {
  const a = await openFirst()
  const b = await openBeside(a)
  // Each change is made in b, because a browser sends storage events only to the other pages, here
  // to a.
  await b.page.evaluate(key => localStorage.setItem(key, 'QV1-cut'), KEY)
  await a.tap('每日悟道')
  await b.page.evaluate(() => localStorage.clear())
  await a.page.waitForFunction(
    () => !(window as unknown as PageWindow).__wxRequire('overlay/toast').isShowing(),
  )
  await a.tap('打坐修炼')
  // The storage was emptied between the two taps, so finding both after a reload shows that a
  // wrote its whole state again from memory.
  await assertBothKept(a)
})
