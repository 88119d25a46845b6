// The built game in a real Chromium, on a phone's screen.
import { createServer } from 'node:http'
import { createRequire } from 'node:module'
import { join, resolve } from 'node:path'
import { chromium } from 'playwright-core'
import { findChromium } from './chromium.mjs'
import { serveFiles } from './files.mjs'

/** Window and pixel ratio. */
export const GOOD_PHONE = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 3 }
export const CHEAP_PHONE = { viewport: { width: 360, height: 800 }, deviceScaleFactor: 2 }

const KEY = 'veyra_save_v1'

/** A whole save with some fields of its own. */
function saveWith(part, dist) {
  const { defaultSave } = createRequire(import.meta.url)(resolve(dist, 'minigame/core/data.js'))
  const save = defaultSave()
  for (const [key, value] of Object.entries(part)) {
    save[key] = Array.isArray(value) || typeof value !== 'object' ? value : { ...save[key], ...value }
  }
  return JSON.stringify(save)
}

/** Starts the browser; `open` gives a page that shows the main screen of the build in `dist`. */
export async function startPhone(dist, display) {
  const executablePath = findChromium()
  if (!executablePath) {
    console.error('This needs a Chromium on PATH, or its path in CHROMIUM.')
    process.exit(1)
  }
  const server = createServer(serveFiles(join(dist, 'web')))
  await new Promise(listening => server.listen(0, '127.0.0.1', listening))
  const browser = await chromium.launch({ executablePath, args: ['--disable-background-networking'] })

  /**
   * `part` holds the fields that differ from a new save; `slowdown` slows the processor; `before` runs in the page
   * ahead of the game.
   */
  async function open({ part = {}, slowdown = 1, before } = {}) {
    const context = await browser.newContext({ ...display, hasTouch: true, isMobile: true })
    const page = await context.newPage()
    const devtools = await context.newCDPSession(page)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
    if (before) await page.addInitScript(before)
    await page.addInitScript(([key, save]) => localStorage.setItem(key, save), [KEY, saveWith(part, dist)])
    await page.goto(`http://127.0.0.1:${server.address().port}/`)
    // No question while it starts: each would cost a slowed page time.
    await page.waitForTimeout(400 * slowdown)
    await page.waitForFunction(() => window.__wxRequire?.('ui/runtime.js').get()?.scene === 'index')
    return page
  }

  async function close() {
    await browser.close()
    server.close()
  }

  return { open, close }
}
