// The simulated phone. Screens are tested as a player uses them, on the built game:
//
//   const game = startGame({ save: { xiuWei: { acLev: 35 } }, now: '2026-03-01T09:00' })
//   game.enter('机缘流水')                   // an entry of the main screen
//   game.tap('支出')                         // the text drawn last among those that a player sees
//   game.sees('收入', '支出')
//   game.back()
//   assert.equal(game.saved().xiuWei.acLev, 35)
//   const again = game.restart({ days: 1 })  // the same phone, a day later
//
// `startOn('ledger', { save })` goes straight to a screen; `game.play(taps, message)` taps and reads the answer.
// `save` names what differs from the save of a player who has already played today and has seen the notices;
// without it the game starts for the first time. It runs on the mini-game host, module by module, where a test reaches
// them; `host: 'package'` runs the package that ships, `host: 'shell'` the Android shell's build.
// Time, chance and every answer of the phone are the test's own; each step ends with a drawn frame.
// `game.phone` holds the clipboard, the album, exported files and the storage, whose calls a test can spoil.
// An error on the console, a text such as "undefined" or a position that is no number fails the step that made it.
import assert from 'node:assert/strict'
import { version } from '../../game/core/config'
import { defaultSave } from '../../game/core/data'
import { dateStr } from '../../game/core/day'
import type { Save } from '../../game/core/save'
import { unpack } from '../../game/core/saveguard'
import type * as Router from '../../game/ui/router'
import type * as Runtime from '../../game/ui/runtime'
import type { Params } from '../../game/ui/scene'
import { KEY } from '../../game/utils/storage'
import { middle, type SeenText } from './canvas'
import { Clock, NOW } from './clock'
import { type Running, runMini } from './mini'
import { runShell } from './page'
import { type Dialog, type Display, Phone } from './phone'

/** The day of `NOW`, as the save writes it. */
export const TODAY = dateStr(new Date(NOW))
export const DAY = 24 * 60 * 60 * 1000
export const LONGEST_MESSAGE = 5000
/** A drag also strays so many pixels aside: the game would take a very short one for a tap. */
export const STRAY = 12
/** Sooner, the game takes a tap for the second half of a double tap. */
export const LOOK_MS = 300

export type Part<T> = T extends readonly unknown[]
  ? T
  : T extends object
    ? { [K in keyof T]?: Part<T[K]> }
    : T

export interface StartOptions {
  /** Fields that differ from the usual save, or the text of a whole record. */
  save?: Part<Save> | string
  /** Local time. */
  now?: string
  host?: 'mini' | 'package' | 'shell'
  display?: Partial<Display>
  /** Adds to the mini-game host's `wx`, or replaces parts of it. */
  wx?: Partial<Host>
  /** Faults are kept in `faults` and fail nothing: for tests of what the game does after a fault. */
  faulty?: boolean
}

function merge<T extends object>(base: T, part: Part<NoInfer<T>>): T {
  const merged = { ...base } as Record<string, unknown>
  for (const [key, next] of Object.entries(part)) {
    const old = merged[key]
    const deep = old && next && typeof old === 'object' && typeof next === 'object' && !Array.isArray(next)
    merged[key] = deep ? merge(old, next) : next
  }
  return merged as T
}

/** The save of a player who has played today, with the given fields changed. */
export function saveWith(part: Part<Save> = {}, now: string = NOW): Save {
  const day = dateStr(new Date(now))
  const usual: Part<Save> = {
    noticeVer: version,
    noticeReward: version,
    guideShown: 1,
    nameReset: 1,
    yjXianUp: true,
    tianShenQi: { date: day },
    realtime: { lastDaily: day },
  }
  return merge(merge(defaultSave(), usual), part)
}

export function startGame(options: StartOptions = {}): Game {
  const phone = new Phone(options.display)
  const { save, now = NOW } = options
  if (save !== undefined) {
    phone.storage.set(KEY, typeof save === 'string' ? save : JSON.stringify(saveWith(save, now)))
  }
  return new Game(phone, new Date(now).getTime(), options)
}

/** Starts the game and opens a screen, whatever locks its entry. */
export function startOn(scene: string, options: StartOptions): Game {
  const game = startGame(options)
  game.open(scene)
  return game
}

export class Game {
  readonly clock: Clock
  readonly faults: string[] = []
  readonly run: Running

  constructor(
    readonly phone: Phone,
    now: number,
    private readonly options: StartOptions,
  ) {
    this.clock = new Clock(now)
    this.run =
      options.host === 'shell'
        ? runShell(phone, this.clock, this.faults)
        : runMini(phone, this.clock, this.faults, options.wx ?? {}, options.host === 'package')
    this.frames(2)
  }

  // What a player does

  frames(count = 1): void {
    const { screen } = this.run
    for (let i = 0; i < count; i++) {
      screen.clear()
      const { depth } = screen.pen
      this.clock.frame()
      if (screen.pen.depth !== depth) this.faults.push('save() without restore()')
    }
    this.checkFaults()
  }

  /** Lets time pass, as when a toast runs out. */
  wait(ms: number): void {
    this.clock.pass(ms)
    this.frames()
  }

  /** A tap of somebody who has not looked: the finger is down for `held` ms, and back after `pace`, or at once. */
  touchAt(x: number, y: number, pace = 0, held = 60): void {
    const next = this.clock.now + pace
    this.run.touch('start', x, y)
    this.clock.pass(held)
    this.run.touch('end', x, y)
    this.frames()
    this.clock.pass(Math.max(0, next - this.clock.now))
  }

  /** `times` are the taps of one thumb, by default a hasty one; before them the player has looked where to tap. */
  tapAt(x: number, y: number, times = 1, pace?: number, held?: number): void {
    this.clock.pass(LOOK_MS)
    for (let i = 0; i < times; i++) this.touchAt(x, y, pace, held)
  }

  tap(text: string | RegExp, times?: number, pace?: number): void {
    const { x, y } = middle(this.find(text))
    this.tapAt(x, y, times, pace)
  }

  /** Taps each in turn; the last one brings a message, which is read and left to run out. */
  play(taps: string | RegExp | (string | RegExp)[], message: string | RegExp): void {
    for (const text of [taps].flat()) this.tap(text)
    this.told(message)
  }

  /** Drags the screen's middle: a positive distance moves the content up, as to read on. */
  scroll(distance: number): void {
    const { width, height } = this.phone.display
    const reach = height * 0.4
    for (let left = distance; left !== 0; ) {
      const step = Math.max(-reach, Math.min(reach, left))
      const from = height / 2 + step / 2
      this.run.touch('start', width / 2, from)
      this.run.touch('move', width / 2 + STRAY, from - step)
      this.clock.pass(60)
      this.run.touch('end', width / 2 + STRAY, from - step)
      left -= step
    }
    this.frames()
  }

  /** Reads on until the text is in sight. */
  scrollTo(text: string | RegExp): void {
    for (let before = ''; !this.match(text) && before !== this.texts().join('\n'); ) {
      before = this.texts().join('\n')
      this.scroll(200)
    }
    this.find(text)
  }

  /** Closes what a new life is greeted with: the update notice, then the offer of the guide. */
  passGreetings(): void {
    this.tap('我知道了')
    this.frames(2)
    this.tap('知道了')
    this.frames(2)
  }

  /** Scrolls down to an entry of the main screen, and taps it. */
  enter(entry: string): void {
    this.scrollTo(entry)
    this.tap(entry)
  }

  /** Opens a screen, whatever locks its entry. */
  open(scene: string, params?: Params): void {
    assert.ok(
      this.run.module<typeof Router>('ui/router').push(scene, params),
      `there is no screen named ${scene}`,
    )
    this.frames()
  }

  /** The shell's back key; on the mini-game host the capsule at the top. */
  back(): void {
    if (this.run.backKey) this.run.backKey()
    else this.tap('‹ 返回')
    this.frames()
  }

  /** The host's dialog that is open. */
  get dialog(): Dialog {
    const dialog = this.phone.dialogs[this.phone.dialogs.length - 1]
    assert.ok(dialog, `no dialog is open; on the screen: ${this.texts().join(' | ')}`)
    return dialog
  }

  /** Answers the open dialog: a text is typed and confirmed, false cancels. */
  answer(reply: string | boolean): void {
    const { dialog } = this
    this.phone.dialogs.pop()
    dialog.answer(reply !== false, typeof reply === 'string' ? reply : dialog.content)
    this.frames()
  }

  // What a player sees

  /** The name of the screen on top. */
  get scene(): string {
    return this.runtime.scene
  }

  /** The texts in sight with their places, in the order of drawing. */
  seen(): SeenText[] {
    const { width, height } = this.phone.display
    return this.run.screen.texts.filter(text => {
      const { x, y } = middle(text)
      return x >= 0 && x <= width && y >= 0 && y <= height
    })
  }

  texts(): string[] {
    return this.seen().map(({ text }) => text)
  }

  /** Texts as they read: the lines of a wrapped text are joined. */
  private paragraphs(): string[] {
    const read: string[] = []
    let above: SeenText | undefined
    for (const line of this.seen()) {
      const goesOn =
        above &&
        line.size === above.size &&
        line.color === above.color &&
        line.top > above.top + above.size / 2 &&
        line.top < above.top + above.size * 2.5
      if (goesOn) read[read.length - 1] += line.text
      else read.push(line.text)
      above = line
    }
    return read
  }

  shows(text: string | RegExp): boolean {
    const holds = (seen: string) => (typeof text === 'string' ? seen.includes(text) : text.test(seen))
    return this.texts().some(holds) || this.paragraphs().some(holds)
  }

  sees(...texts: (string | RegExp)[]): void {
    for (const text of texts) assert.ok(this.shows(text), this.miss(text))
  }

  /** Reads a message, and lets it run out. */
  told(message: string | RegExp): void {
    this.sees(message)
    this.wait(LONGEST_MESSAGE)
  }

  seesNot(...texts: (string | RegExp)[]): void {
    for (const text of texts) assert.ok(!this.shows(text), `${text} is in sight: ${this.texts().join(' | ')}`)
  }

  /** The text drawn last that reads so, else the last one that holds the words. */
  find(text: string | RegExp): SeenText {
    const found = this.match(text)
    assert.ok(found, this.miss(text))
    return found
  }

  private match(text: string | RegExp): SeenText | undefined {
    const seen = this.seen().reverse()
    if (typeof text !== 'string') return seen.find(each => text.test(each.text))
    return seen.find(each => each.text === text) ?? seen.find(each => each.text.includes(text))
  }

  private miss(text: string | RegExp): string {
    return `${text} is not in sight: ${this.texts().join(' | ')}`
  }

  // What is left behind

  /** The running game's own state: a change of its `save` goes past every check. */
  get runtime(): Runtime.Runtime {
    return this.run.module<typeof Runtime>('ui/runtime').get()!
  }

  /** The save as it stands in storage. */
  saved(key: string = KEY): Save {
    const record = unpack(this.phone.storage.get(key))
    assert.ok(record.ok, `no sound record under ${key}: ${record.reason}`)
    return JSON.parse(record.json)
  }

  /** Whether the steps write the save, changed or not. */
  writes(steps: () => void): boolean {
    const { storage } = this.phone
    const before = storage.get(KEY)
    storage.delete(KEY)
    steps()
    const written = storage.has(KEY)
    if (!written && before) storage.set(KEY, before)
    return written
  }

  /** Closes the game and starts it again on the same phone. */
  restart(later: { days?: number; ms?: number } & Pick<StartOptions, 'host' | 'wx' | 'faulty'> = {}): Game {
    const { days = 0, ms = 1000, ...options } = later
    this.phone.dialogs = []
    return new Game(this.phone, this.clock.now + days * DAY + ms, { ...this.options, ...options })
  }

  private checkFaults(): void {
    if (this.options.faulty || this.faults.length === 0) return
    assert.fail(`The game is at fault:\n${this.faults.splice(0).join('\n')}`)
  }
}
