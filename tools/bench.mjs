// The figures that the game promises, measured in a real Chromium whose processor is slowed six times, as on a
// cheap phone. Times move from machine to machine; the goals are ratios within one run wherever that is possible.
import { readdir } from 'node:fs/promises'
import { createServer } from 'node:http'
import { createRequire } from 'node:module'
import { join, resolve } from 'node:path'
import { chromium } from 'playwright-core'
import { buildAll } from './build.mjs'
import { findChromium } from './chromium.mjs'
import { serveFiles } from './files.mjs'

const OUT = 'dist/bench'
const SLOWDOWN = 6
const PHONE = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 3, hasTouch: true, isMobile: true }

const executablePath = findChromium()
if (!executablePath) {
  console.error('The benchmark needs a Chromium on PATH, or its path in CHROMIUM.')
  process.exit(1)
}

await buildAll({ out: OUT })
const server = createServer(serveFiles(join(OUT, 'web')))
await new Promise(resolve => server.listen(0, '127.0.0.1', resolve))
const browser = await chromium.launch({ executablePath, args: ['--disable-background-networking'] })

const require = createRequire(import.meta.url)

/** A whole save with some fields of its own. */
function saveWith(part) {
  const save = require(resolve(OUT, 'minigame/core/data.js')).defaultSave()
  for (const [key, value] of Object.entries(part)) {
    save[key] = Array.isArray(value) || typeof value !== 'object' ? value : { ...save[key], ...value }
  }
  return save
}

/**
 * Opens the game on a slowed processor, with the given fields in its save; `before` runs in the page ahead of the
 * game.
 */
async function open(part, before) {
  const context = await browser.newContext(PHONE)
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  if (before) await page.addInitScript(before)
  await page.addInitScript(
    text => {
      if (text) localStorage.setItem('veyra_save_v1', text)
    },
    part && JSON.stringify(saveWith(part)),
  )
  await page.goto(`http://127.0.0.1:${server.address().port}/`)
  // Asking rarely: every question costs the slowed page time.
  const started = () => window.__wxRequire?.('ui/runtime.js').get()?.scene === 'index'
  await page.waitForFunction(started, null, { polling: 300 })
  return page
}

const wanted = process.argv.slice(2)
const names = (await readdir('tools/bench')).filter(name => name.endsWith('.mjs')).sort()
const rows = []
try {
  for (const name of names) {
    if (wanted.length > 0 && !wanted.some(word => name.includes(word))) continue
    const { measure } = await import(`./${join('bench', name)}`)
    rows.push(...(await measure(open)))
  }
} finally {
  await browser.close()
  server.close()
}

const width = Math.max(...rows.map(row => row.what.length))
for (const { what, value, goal = '' } of rows) {
  console.log(`${what.padEnd(width)}  ${String(value).padStart(12)}  ${goal}`)
}
