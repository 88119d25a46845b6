// From opening the page to the first frame of the main screen: in a browser that has nothing cached, and from a
// real server, because the tests' own way of answering requests would count against the game.
import { once } from 'node:events'
import { createServer } from 'node:http'
import { DIST } from '../build.mjs'
import { serveFiles } from '../files.mjs'
import { median, ms } from './shared/figures.mjs'

/** Runs ahead of the game. A frame stands when the one after it begins. */
function noteFirstFrame() {
  const { fillText } = CanvasRenderingContext2D.prototype
  let drawn = false
  CanvasRenderingContext2D.prototype.fillText = function (...args) {
    if (!drawn) requestAnimationFrame(() => (window.firstFrame = performance.now()))
    drawn = true
    fillText.apply(this, args)
  }
}

export async function measure(open) {
  const server = createServer(serveFiles(`${DIST}/bench/web`))
    .listen(0, '127.0.0.1')
    .unref()
  await once(server, 'listening')
  const address = `http://127.0.0.1:${server.address().port}/`
  const times = []
  for (let i = 0; i < 5; i++) {
    const { page } = await open({ address, before: noteFirstFrame })
    await page.waitForFunction(() => window.firstFrame)
    times.push(await page.evaluate(() => window.firstFrame))
    await page.context().close()
  }
  return [
    { what: 'start: first frame after opening the page', value: ms(median(times)), goal: 'below 1000 ms' },
  ]
}
