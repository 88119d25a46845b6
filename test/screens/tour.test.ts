// The built game of each host, from the main screen through every entry and back, on the last evening of a life.
import assert from 'node:assert/strict'
import { readdirSync } from 'node:fs'
import { after, test } from 'node:test'
import { closeBrowser, type GameWindow, openGame, skip } from '../browser'
import { ENTRIES, SCREENS } from '../entries'
import { startGame } from '../host'
import { lifeSave } from '../life/saves'
import { checkSound, flawsInSight } from '../life/sound'

after(closeBrowser)

test('every screen that is built has its entry', () => {
  // A name that is not plain word characters plus `.ts` gives no match, and the empty array makes
  // flatMap drop it. For example, `index.ts` becomes `index`, while a folder or `a.test.ts` adds
  // nothing.
  const built = readdirSync('game/scenes').flatMap(file => /^(\w+)\.ts$/.exec(file)?.[1] ?? [])
  const screens = built.filter(name => !['all', 'aboutTexts'].includes(name))
  assert.deepEqual(screens.sort(), [...SCREENS].sort())
})

for (const host of ['mini', 'shell'] as const) {
  test(`the ${host} host shows every screen to its end`, () => {
    const game = startGame({ save: lifeSave('圆满'), host })
    // One game runs through all entries, so whatever a screen does to the save is carried on to
    // the sound check after the loop. Each round has to end on the main screen, because the next
    // entry is looked for there.
    for (const [screen, entry] of Object.entries(ENTRIES)) {
      game.scrollTo(entry)
      game.tap(entry)
      assert.equal(game.scene, screen)
      // The check stands before the scroll, so the first round judges the screen as it opens.
      for (let page = 0; page < 8; page++) {
        assert.deepEqual(flawsInSight(game), [])
        game.scroll(600)
      }
      game.wait(5000) // a first message runs out
      game.back()
      assert.equal(game.scene, 'index', `back from ${screen}`)
    }
    checkSound(game.saved(), host)
    assert.deepEqual([...game.phone.missing], [], 'missing pictures')
  })
}

test('a real browser shows every screen', { skip }, async () => {
  const game = await openGame({ save: lifeSave('圆满'), display: { ratio: 1 } })
  // The function runs inside the page and cannot see this module, so it reaches the runtime
  // through `window`. It is called anew for each check because the scene changes with the taps.
  const scene = () =>
    game.page.evaluate(() => (window as unknown as GameWindow).__wxRequire('ui/runtime').get()!.scene)
  for (const [screen, entry] of Object.entries(ENTRIES)) {
    await game.tap(entry)
    assert.equal(await scene(), screen)
    assert.ok((await game.seen()).length > 3, `${screen} is empty`)
    await game.tap('‹ 返回')
    if ((await scene()) === screen) await game.tap('‹ 返回') // the first tap took a message away
    assert.equal(await scene(), 'index', `back from ${screen}`)
  }
  checkSound(await game.saved(), 'the browser')
  assert.deepEqual(game.errors, [])
})
