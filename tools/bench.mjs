// The figures that the game promises, measured in a real Chromium whose processor is slowed six times, as on a
// cheap phone. Times move from machine to machine; the goals are ratios within one run wherever that is possible.
import { readdir } from 'node:fs/promises'
import { createServer } from 'node:http'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { buildAll } from './build.mjs'
import { findChromium } from './chromium.mjs'
import { serveFiles } from './files.mjs'

const SLOWDOWN = 6
const PHONE = { viewport: { width: 390, height: 844 }, deviceScaleFactor: 3, hasTouch: true, isMobile: true }

const executablePath = findChromium()
if (!executablePath) {
  console.error('The benchmark needs a Chromium on PATH, or its path in CHROMIUM.')
  process.exit(1)
}

await buildAll()
const server = createServer(serveFiles('dist/web'))
await new Promise(resolve => server.listen(0, '127.0.0.1', resolve))
const browser = await chromium.launch({ executablePath, args: ['--disable-background-networking'] })

/** Opens the game on a save, on a slowed processor; `before` runs in the page ahead of the game. */
async function open(save, before) {
  const context = await browser.newContext(PHONE)
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  if (before) await page.addInitScript(before)
  await page.addInitScript(text => {
    if (text) localStorage.setItem('veyra_save_v1', text)
  }, save && JSON.stringify(save))
  await page.goto(`http://127.0.0.1:${server.address().port}/`)
  await page.waitForFunction(() => window.__wxRequire?.('ui/runtime.js').get()?.scene === 'index')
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
