// A player who taps whatever there is, on a phone that does what it likes: days pass under open dialogs, the host's
// dialogs get odd answers, the game is ended at any moment. The same seed gives the same walk.
import assert from 'node:assert/strict'
import { getJiYuan } from '../../game/core/economy'
import { mulberry32 } from '../../game/core/random'
import type { Save } from '../../game/core/save'
import { TITLE as CHEAT_WARNING } from '../../game/core/saveCheck'
import type * as Router from '../../game/ui/router'
import { KEY } from '../../game/utils/storage'
import { ENTRIES } from '../entries'
import { type Game, type StartOptions, startGame } from '../host'
import { middle } from '../host/canvas'
import { at } from './life'
import { checkNoCheat, checkSound, flawsInSight } from './sound'

const HOUR = 60 * 60 * 1000
/** A button's text is no longer. */
const LABEL = 12
/** What lies over a screen is drawn last, and its buttons last of all. */
const ON_TOP = 4

// biome-ignore format: by kind
const ODD_TEXTS = [
  '', ' ', '\n', '青云', '  清风 明月  ', '道'.repeat(300), 'W'.repeat(40), '😀👨‍👩‍👧', '\ud83d', 'a,1;b,2', '"\\', 'a{[',
  '0', '-1', '1e999', '__proto__', 'constructor', '$&$1', '<b>', '\u0000\u202e',
]

function holdingsOf(save: Save) {
  const { xiuWei, usedTime, daoYun, equipBag, danYaoBag, qiCaiBag, danCaiBag } = save
  const bags = [equipBag, danYaoBag, qiCaiBag, danCaiBag]
  return { level: xiuWei.acLev, age: usedTime.daoLin, fortune: getJiYuan(save), daoYun, bags }
}

export class Tapper {
  steps = 0
  readonly visited = new Set<string>()
  /** Texts that no player should see. They end no walk, so that one walk tells them all. */
  readonly flaws = new Set<string>()
  game: Game
  private readonly chance: () => number
  private readonly trail: string[] = []
  private checked?: string

  constructor(seed: number, options: StartOptions) {
    this.chance = mulberry32(seed)
    this.game = startGame(options)
  }

  /** Goes to a screen by its entry, as far as the save and what lies over the main screen allow, and taps about. */
  visit(screen: string, steps: number): void {
    this.step(() => this.walkTo(screen))
    const reached = this.game.scene
    for (let i = 1; i < steps; i++) {
      const strayed = reached !== 'index' && this.game.scene === 'index'
      this.step(() => (strayed ? this.walkTo(screen) : this.anything()))
    }
    at(this.game.clock.now, () => checkNoCheat(this.game.saved(), this.story))
  }

  /** The first start may begin a new day, or what the taps have opened; the one after it finds nothing left to do. */
  restartTwice(): void {
    const held = this.game.saved()
    const first = this.game.restart()
    const before = first.saved()
    if (before.realtime.lastDaily === held.realtime.lastDaily) {
      assert.deepEqual(holdingsOf(before), holdingsOf(held), `${this.story}: a restart gives or takes`)
    }
    this.game = first.restart()
    const after = this.game.saved()
    if (after.realtime.lastDaily === before.realtime.lastDaily) {
      assert.deepEqual(
        after,
        { ...before, realtime: after.realtime },
        `${this.story}: a restart changes the save`,
      )
    }
  }

  private get story(): string {
    return `step ${this.steps}, after ${this.trail.join(' → ')}`
  }

  private step(move: () => void): void {
    this.steps++
    try {
      move()
    } catch (error) {
      assert.fail(`${this.story}\n${error}`)
    }
    const { game } = this
    this.visited.add(game.scene)
    for (const flaw of flawsInSight(game)) this.flaws.add(flaw)
    if (game.texts().includes(CHEAT_WARNING)) assert.fail(`${this.story}: taken for a cheat`)
    const record = game.phone.storage.get(KEY)
    if (record !== this.checked) checkSound(game.saved(), this.story)
    this.checked = record
  }

  private does(what: string): void {
    if (this.trail.push(`${this.game.scene}: ${what}`) > 8) this.trail.shift()
  }

  private oneOf<T>(list: readonly T[]): T {
    return list[Math.floor(this.chance() * list.length)]
  }

  private anything(): void {
    const lot = this.chance()
    // Now and then the host's dialog stays open while everything else goes on.
    if (this.game.phone.dialogs.length > 0 && this.chance() < 0.7) this.answer()
    else if (lot < 0.76) this.tapText()
    else if (lot < 0.81) this.tapAnywhere()
    else if (lot < 0.94) this.drag()
    else if (lot < 0.97) this.wait(this.chance() * 6000)
    else if (lot < 0.988) this.wait(this.oneOf([3, 15, 24, 24, 24, 24 * 7, 24 * 40]) * HOUR)
    else if (lot < 0.998) this.backKey()
    else this.restart()
  }

  private walkTo(screen: string): void {
    const { game } = this
    this.does(`the way to ${screen}`)
    const router = game.run.module<typeof Router>('ui/router')
    while (router.back());
    game.wait(6000)
    for (const closing of ['暂不选择', '我知道了', '知道了'])
      if (game.texts().includes(closing)) game.tap(closing)
    const entry = ENTRIES[screen]
    if (!entry) return
    const inSight = () => game.texts().some(text => entry.test(text))
    for (const distance of [-2000, 400, 400, 400]) if (!inSight()) game.scroll(distance)
    if (inSight()) game.tap(entry)
  }

  private tapText(): void {
    const seen = this.game.seen()
    const labels = seen.filter(({ text }) => text.length <= LABEL)
    const target = this.oneOf(this.oneOf([seen, labels, labels, labels.slice(-ON_TOP)]))
    if (!target) return
    this.does(target.text)
    this.game.tapAt(middle(target).x, middle(target).y)
  }

  private tapAnywhere(): void {
    const { width, height } = this.game.phone.display
    const [x, y] = [width, height].map(side => Math.round(this.chance() * side))
    this.does(`a tap at ${x}, ${y}`)
    this.game.tapAt(x, y)
  }

  private drag(): void {
    const distance = Math.round((this.chance() - 0.4) * 1200)
    this.does(`a drag by ${distance}`)
    this.game.scroll(distance)
  }

  private wait(ms: number): void {
    this.does(`${Math.round(ms / 1000)} s pass`)
    this.game.wait(ms)
  }

  private answer(): void {
    const { clipboard } = this.game.phone
    const reply = this.oneOf([false, true, clipboard, clipboard.slice(0, -9), ...ODD_TEXTS])
    this.does(`${this.game.dialog.title} is answered with ${JSON.stringify(reply).slice(0, 20)}`)
    this.game.answer(reply)
  }

  private backKey(): void {
    this.does('the back key')
    this.game.run.backKey?.()
    this.game.frames()
  }

  private restart(): void {
    const days = this.oneOf([0, 1, 1, 9])
    this.does(`a restart ${days} days later`)
    this.game = this.game.restart({ days })
  }
}
