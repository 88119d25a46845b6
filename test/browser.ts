// Opens the built page in a real browser on a phone's display: for the tests of what only a real browser shows, for
// `npm run look` and for the bench. Tests that use it pass `{ skip }` and end with `after(closeBrowser)`.
//
//   const game = await openGame({ save: { xiuWei: { acLev: 35 } } })
//   await game.tap('觅仙缘')
//   await game.page.screenshot({ path: 'tmp/treasure.png' })
import assert from 'node:assert/strict'
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core'
import type { Save } from '../game/core/save'
import { pack, unpack } from '../game/core/saveguard'
import type * as Toast from '../game/overlay/toast'
import type * as Assets from '../game/ui/assets'
import type * as Router from '../game/ui/router'
import type * as Runtime from '../game/ui/runtime'
import type { Params } from '../game/ui/scene'
import { KEY } from '../game/utils/storage'
import { LOOK_MS, type Part, STRAY, saveWith } from './host'
import { NOW, replaceDate } from './host/clock'
import { BUILT } from './host/realm'

const ADDRESS = 'http://game.test/'
export const RATIO = 3
const PHONE = { width: 390, height: 844, ratio: RATIO, touch: true }
/** A window on a desk, with a mouse. */
export const DESK = { width: 1920, height: 1000, ratio: 1, touch: false }

/** npm test looks for the browser, and says once when there is none. */
export const skip = !process.env.CHROMIUM

let browser: Promise<Browser> | undefined

export async function closeBrowser(): Promise<void> {
  await (await browser)?.close()
  browser = undefined
}

/** Answers the game's address from the build's folder, and nothing else from anywhere. */
async function serve(context: BrowserContext): Promise<void> {
  await context.route('**', route => {
    const { host, pathname } = new URL(route.request().url())
    const path = join(BUILT, 'web', pathname === '/' ? 'index.html' : pathname)
    if (host !== new URL(ADDRESS).host) return route.abort()
    return existsSync(path) ? route.fulfill({ path }) : route.fulfill({ status: 404 })
  })
}

/**
 * Runs in the page: the machine's time, shifted. It stands still under a finger or a mouse button, for a busy machine
 * may take so long between press and release that the game would see a long press in a tap.
 */
function clockOfPage(shift: number): () => number {
  const { now } = Date
  let pressedAt: number | undefined
  const press = () => (pressedAt = now())
  const release = () => {
    if (pressedAt) shift -= now() - pressedAt
    pressedAt = undefined
  }
  addEventListener('pointerdown', press, true)
  addEventListener('pointerup', release, true)
  addEventListener('pointercancel', release, true)
  return () => (pressedAt ?? now()) + shift
}

/** The pages' clock starts at `NOW` and runs on, over a reload too. Timers and frames stay the browser's own. */
async function setClock(context: BrowserContext): Promise<void> {
  const machineTime = performance.timeOrigin + performance.now() // a test's `Date` does not know it
  const shift = Math.round(Date.parse(NOW) - machineTime)
  await context.addInitScript(`(${replaceDate})((${clockOfPage})(${shift}))`)
}

/** The page's own way to the game's modules. */
export interface GameWindow {
  __wxRequire(path: 'overlay/toast'): typeof Toast
  __wxRequire(path: 'ui/assets'): typeof Assets
  __wxRequire(path: 'ui/router'): typeof Router
  __wxRequire(path: 'ui/runtime'): typeof Runtime
}

export interface Seen {
  text: string
  /** The text's middle and its width, in logical pixels. */
  x: number
  y: number
  width: number
}

/** Runs in the page: draws a frame on a canvas of its own, and notes the texts that no clip hides. */
function textsOfFrame(): Seen[] {
  const game = window as unknown as GameWindow
  const G = game.__wxRequire('ui/runtime').get()!
  const { width, height } = G.ctx.canvas
  const ctx = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
  const texts: Seen[] = []
  const bands = [{ top: 0, bottom: G.screenH }]
  let traced = bands[0]
  const yOf = (y: number) => ctx.getTransform().transformPoint({ x: 0, y }).y
  const { save, restore } = ctx
  ctx.save = () => {
    bands.unshift(bands[0])
    save.call(ctx)
  }
  ctx.restore = () => {
    bands.shift()
    restore.call(ctx)
  }
  ctx.rect = (_x, y, _w, h) => {
    traced = { top: yOf(y), bottom: yOf(y + h) }
  }
  ctx.clip = () => {
    bands[0] = traced
  }
  ctx.fillText = (text, left, baseline) => {
    const matrix = ctx.getTransform()
    const wide = ctx.measureText(text).width
    const aside = ctx.textAlign === 'left' ? wide / 2 : ctx.textAlign === 'right' ? -wide / 2 : 0
    const size = Number(/([\d.]+)px/.exec(ctx.font)?.[1])
    const { x, y } = matrix.transformPoint({ x: left + aside, y: baseline - 0.35 * size })
    if (y > bands[0].top && y < bands[0].bottom) texts.push({ text, x, y, width: wide * matrix.a })
  }
  game.__wxRequire('ui/router').current()!.render(ctx, G)
  return texts
}

const lastWith = (seen: Seen[], text: string | RegExp) =>
  typeof text === 'string'
    ? (seen.findLast(each => each.text === text) ?? seen.findLast(each => each.text.includes(text)))
    : seen.findLast(each => text.test(each.text))

export class BrowserGame {
  /** Errors that the page has met. */
  readonly errors: string[] = []

  constructor(readonly page: Page) {
    page.on('pageerror', error => this.errors.push(String(error.stack)))
    page.on('console', message => {
      if (message.type() === 'error') this.errors.push(`${message.text()} ${message.location().url}`)
    })
  }

  /** Until a frame has shown what has changed. */
  async frame(): Promise<void> {
    await this.page.evaluate(
      () => new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done))),
    )
  }

  /** The texts in sight, in the order of drawing. */
  seen(): Promise<Seen[]> {
    return this.page.evaluate(textsOfFrame)
  }

  /** The text drawn last that reads so, else the last one that holds the words. */
  async find(text: string | RegExp): Promise<Seen> {
    const seen = await this.seen()
    return (
      lastWith(seen, text) ??
      assert.fail(`${text} is not in sight: ${seen.map(each => each.text).join(' | ')}`)
    )
  }

  /** In logical pixels. */
  async tapAt(x: number, y: number): Promise<void> {
    await this.page.waitForTimeout(LOOK_MS)
    await this.page.touchscreen.tap(x, y)
    await this.frame()
  }

  /** Reads on until the text is in sight. */
  async scrollTo(text: string | RegExp): Promise<void> {
    for (let before = ''; ; await this.scroll(200)) {
      const seen = await this.seen()
      if (lastWith(seen, text) || before === JSON.stringify(seen)) break
      before = JSON.stringify(seen)
    }
  }

  async tap(text: string | RegExp): Promise<void> {
    await this.scrollTo(text)
    const { x, y } = await this.find(text)
    await this.tapAt(x, y)
  }

  /** A positive distance moves the content up, as to read on. */
  async scroll(distance: number): Promise<void> {
    const { mouse } = this.page
    const { width, height } = this.page.viewportSize()!
    for (let left = distance; left !== 0; ) {
      const step = Math.max(-height * 0.8, Math.min(height * 0.8, left))
      await mouse.move(width / 2, (height + step) / 2)
      await mouse.down()
      await mouse.move(width / 2 + STRAY, (height - step) / 2)
      await mouse.up()
      left -= step
    }
    await this.frame()
  }

  /** Opens a screen, whatever locks its entry. */
  async open(scene: string, params: Params = {}): Promise<void> {
    const shown = await this.page.evaluate(
      ([name, given]) => (window as unknown as GameWindow).__wxRequire('ui/router').push(name, given),
      [scene, params] as const,
    )
    assert.ok(shown, `there is no screen named ${scene}`)
    await this.frame()
  }

  /** The save as it stands in storage. */
  async saved(): Promise<Save> {
    const record = unpack((await this.page.evaluate(key => localStorage.getItem(key), KEY)) ?? '')
    assert.ok(record.ok, 'no sound record is stored')
    return JSON.parse(record.json)
  }
}

export interface OpenOptions {
  /** Fields that differ from the usual save; without it the game starts for the first time. */
  save?: Part<Save>
  display?: Partial<typeof PHONE>
  /** Serves the page over https, where a browser allows it more. */
  secure?: boolean
  /** Slows the processor so many times. */
  slowdown?: number
  /** Runs in the page ahead of the game. */
  before?: () => void
  /** A server of the built page. Without it the test answers the page's requests itself, which takes longer. */
  address?: string
}

/** As the game would have left it. */
function storageWith(save: Part<Save>, address: string) {
  const record = { name: KEY, value: pack(JSON.stringify(saveWith(save))) }
  return { cookies: [], origins: [{ origin: new URL(address).origin, localStorage: [record] }] }
}

export async function openGame(options: OpenOptions = {}): Promise<BrowserGame> {
  const { width, height, ratio, touch } = { ...PHONE, ...options.display }
  const { save, address = options.secure ? ADDRESS.replace('http', 'https') : ADDRESS } = options
  browser ??= chromium.launch({
    executablePath: process.env.CHROMIUM,
    args: ['--disable-background-networking'],
  })
  const context = await (await browser).newContext({
    viewport: { width, height },
    deviceScaleFactor: ratio,
    hasTouch: touch,
    isMobile: touch,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    storageState: save && storageWith(save, address),
  })
  await setClock(context)
  if (!options.address) await serve(context)
  if (options.before) await context.addInitScript(options.before)
  const game = new BrowserGame(await context.newPage())
  if (options.slowdown) {
    const devtools = await context.newCDPSession(game.page)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: options.slowdown })
  }
  await game.page.goto(address)
  return game
}
