// A frame of the longest lists while they scroll, drawn and painted, against one of the main screen while it does.
import { median, ms } from './shared/figures.mjs'

/** A screen, and the taps that lead to its list. */
const LISTS = [['achieve'], ['ledger'], ['dadao'], ['zhutian', '弟子仙录', '成仙'], ['yijing']]

/** Runs in the page: down the list and up again. Reading a pixel back waits until the last one stands. */
async function frameTimes() {
  const G = window.__wxRequire('ui/runtime.js').get()
  const scene = window.__wxRequire('ui/router.js').current()
  const loop = window.__wxRequire('ui/loop.js')
  const times = []
  loop.stop()
  for (let i = 0; i < 120; i++) {
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    scene.onScroll(i < 60 ? 23 : -23)
    scene.render(G.ctx, G)
    G.ctx.getImageData(0, 0, 1, 1)
    times.push(performance.now() - start)
  }
  loop.start()
  return times
}

export async function measure(open) {
  const game = await open()
  const { page } = game
  const frame = async () => median(await page.evaluate(frameTimes))
  await frame() // the first frames of a run are slow
  const mains = []
  const rows = []
  for (const [name, ...taps] of LISTS) {
    const main = await frame()
    mains.push(main)
    await game.open(name)
    for (const text of taps) await game.tap(text)
    const ratio = (await frame()) / main
    rows.push({ what: `scrolling: ${name} / the main screen`, value: ratio.toFixed(2), goal: 'at most 1.5' })
    await page.evaluate(() => window.__wxRequire('ui/router.js').back())
  }
  await page.context().close()
  return [{ what: 'scrolling: a frame of the main screen', value: ms(median(mains)) }, ...rows]
}
