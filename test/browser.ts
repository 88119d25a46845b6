// Opens the built page in a real browser, for what only a real browser shows. Tests that use it pass `{ skip }`.
//
//   const game = await openGame({ save: { xiuWei: { acLev: 35 } } })
//   await game.tap(195, 400)                 // logical pixels
//   await game.page.screenshot({ path: 'tmp/index.png' })
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { after } from 'node:test'
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core'
import type { Save } from '../game/core/save'
import { KEY } from '../game/utils/storage'
import { type Part, saveWith } from './host'
import { BUILT } from './host/realm'

const ADDRESS = 'http://game.test/'
const PHONE = { width: 390, height: 844 }
export const RATIO = 3

/** npm test looks for the browser, and says once when there is none. */
export const skip = !process.env.CHROMIUM

let browser: Promise<Browser> | undefined
after(async () => (await browser)?.close())

function launch(): Promise<Browser> {
  browser ??= chromium.launch({
    executablePath: process.env.CHROMIUM,
    args: ['--disable-background-networking'],
  })
  return browser
}

/** Answers the game's address from the build's folder, and nothing else from anywhere. */
async function serve(context: BrowserContext): Promise<void> {
  await context.route('**', route => {
    const { origin, pathname } = new URL(route.request().url())
    const path = join(BUILT, 'web', pathname === '/' ? 'index.html' : pathname)
    if (`${origin}/` !== ADDRESS) return route.abort()
    return existsSync(path) ? route.fulfill({ path }) : route.fulfill({ status: 404 })
  })
}

export interface BrowserGame {
  page: Page
  /** Errors that the page has met. */
  errors: string[]
  tap(x: number, y: number): Promise<void>
}

/** The page on a phone's screen; without a save the game starts for the first time. */
export async function openGame(options: { save?: Part<Save> } = {}): Promise<BrowserGame> {
  const context = await (await launch()).newContext({
    viewport: PHONE,
    deviceScaleFactor: RATIO,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
  })
  await serve(context)
  if (options.save) {
    const now = new Date().toISOString()
    // Runs ahead of every load: a reload must find what the game has written.
    await context.addInitScript(
      ([key, record]) => {
        if (!localStorage.getItem(key)) localStorage.setItem(key, record)
      },
      [KEY, JSON.stringify(saveWith(options.save, now))],
    )
  }
  const page = await context.newPage()
  const errors: string[] = []
  page.on('pageerror', error => errors.push(String(error.stack)))
  page.on('console', message => {
    if (message.type() === 'error') errors.push(`${message.text()} ${message.location().url}`)
  })
  await page.goto(ADDRESS)
  return {
    page,
    errors,
    tap: async (x, y) => {
      await page.touchscreen.tap(x, y)
      // The next frame shows what the tap has changed.
      await page.evaluate(() => new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done))))
    },
  }
}
