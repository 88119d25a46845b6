// One field of a late save is lost or garbled: the game starts on that save, and every screen opens.
//
//   DAMAGE=1 npm test -- life/damaged     every field in every way, where the usual run takes a sample
//   DAMAGE=4:3 npm test -- life/damaged   every fourth case from the third on, for runs side by side
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { setImmediate } from 'node:timers/promises'
import { getJson, overwrite, setJson } from '../../game/core/data'
import type { Save } from '../../game/core/save'
import type * as Router from '../../game/ui/router'
import type * as Runtime from '../../game/ui/runtime'
import { ENTRIES } from '../entries'
import { type Game, saveWith, startGame } from '../host'
import { describe } from '../host/realm'
import { lifeSave } from './saves'
import { flawsInSight } from './sound'

const [EVERY, FROM = 1] = (process.env.DAMAGE ?? '61').split(':').map(Number)
const GARBLES = [undefined, null, '乱', -7.5, [null], {}]
/** High enough for the whole of most pages. */
const DISPLAY = { height: 2400 }
/** Without realm or age the copy before the save is the better one, and the start takes that. */
const VITAL = ['xiuWei', 'usedTime']
const TABLES = ['achieves', 'blessings', 'gems', 'gem', 'rows']

const isJsonText = (value: unknown): value is string => typeof value === 'string' && /^[[{]/.test(value)

/** The ways to all fields, those in JSON text too. The first entry of a list or a table stands for the others. */
function pathsIn(value: unknown, name = ''): string[][] {
  if (isJsonText(value)) return pathsIn(JSON.parse(value))
  if (typeof value !== 'object' || !value) return []
  return Object.entries(value)
    .slice(0, Array.isArray(value) || TABLES.includes(name) ? 1 : undefined)
    .flatMap(([key, inner]) => [[key], ...pathsIn(inner, key).map(path => [key, ...path])])
}

/** Long lists only cost time: a few lines of each ledger stay, and one disciple of each fate, the one at home first. */
function shortened(save: Save): Save {
  for (const key of ['jiYuanLiuShui', 'daoYunLiu'] as const)
    setJson(save, key, getJson(save, key, []).slice(0, 3))
  const byFate = new Map(save.zhuTian.list.map(disciple => [disciple.ti, disciple]))
  save.zhuTian.list = [...byFate.values()].sort((a, b) => a.ti - b.ti)
  return save
}

function garbled(value: unknown, [key, ...rest]: string[], garble: unknown): unknown {
  if (key === undefined) return garble
  if (isJsonText(value)) return JSON.stringify(garbled(JSON.parse(value), [key, ...rest], garble))
  const copy = Array.isArray(value) ? [...value] : { ...Object(value) }
  return Object.assign(copy, { [key]: garbled(copy[key], rest, garble) })
}

const heldBy = (game: Game) => game.run.module<typeof Runtime>('ui/runtime').get()!.save
const troubleOf = (game: Game) => [
  ...game.faults.splice(0).map(fault => `${game.scene}: ${fault}`),
  ...flawsInSight(game),
]

/** Screens open ten times faster in a game that has shown them before. */
const running = startGame({ save: {}, display: DISPLAY, faulty: true })
/** Most kinds of damage are mended alike. */
const shown = new Set<string>()

function troubleWith(record: string): string[] {
  const started = startGame({ save: record, display: DISPLAY, faulty: true })
  if (started.runtime.saveLoad !== 'ok') return [`the save is not loaded: ${started.faults}`]
  const trouble = troubleOf(started)
  const woken = JSON.stringify(heldBy(started))
  if (shown.has(woken)) return trouble
  shown.add(woken)
  overwrite(heldBy(running), JSON.parse(woken))
  for (const screen of Object.keys(ENTRIES)) {
    running.run.module<typeof Router>('ui/router').clear()
    try {
      running.open(screen)
    } catch (error) {
      running.faults.push(describe(error))
    }
    trouble.push(...troubleOf(running))
  }
  return trouble
}

/** Later lives hold records that the first one lacks; only those are garbled there. */
const seen = new Set(VITAL)
let count = 0

for (const name of ['圆满', '二周目', '三周目']) {
  test(`the save ${name} with one field damaged`, async t => {
    const save = shortened(saveWith(lifeSave(name)))
    const found: string[] = []
    let tried = 0
    for (const path of pathsIn(save).filter(each => !seen.has(each.join('.')))) {
      seen.add(path.join('.'))
      for (const garble of GARBLES) {
        if (++count % EVERY !== FROM % EVERY) continue
        tried++
        await setImmediate() // lets Node free the games that have run
        const [first] = troubleWith(JSON.stringify(garbled(save, path, garble)))
        if (first) found.push(`${path.join('.')} = ${JSON.stringify(garble)}: ${first}`)
      }
    }
    t.diagnostic(`${tried} cases`)
    assert.deepEqual(found, [])
  })
}
