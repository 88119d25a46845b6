// Runs built scripts in a world of their own, where the clock, chance and the console belong to the test.
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { type Context, createContext, Script } from 'node:vm'
import type * as Loader from '../../game/host/loader'
import { fresh } from '../fixtures'
import { type Clock, replaceDate } from './clock'

/** The build that the tests were compiled with. */
export const BUILT = join(__dirname, '../..')

// In such a world every look at a global name is slow, and game rules look at Math all the time: each script gets
// these as names of its own.
const NAMES =
  'Math,JSON,Date,Object,Array,String,Number,Boolean,Map,Set,RegExp,Error,NaN,Infinity,isNaN,isFinite,parseInt,parseFloat'
const OPEN = `{const {${NAMES}}=globalThis;{`

const SETTINGS = new Script(`(now, random) => {
  (${replaceDate})(now)
  Math.random = random
}`)

/** The same numbers at the same time of day: a test that fails once fails always. */
function chance(seed: number): () => number {
  let state = seed % 2147483647 || 1
  return () => {
    state = (state * 48271) % 2147483647
    return state / 2147483647
  }
}

export function createRealm(clock: Clock, faults: string[], globals: object): Context {
  const { setTimeout, clearTimeout, requestAnimationFrame } = clock
  const tell = (...what: unknown[]) => faults.push(what.map(describe).join(' '))
  const realm = createContext({
    setTimeout,
    clearTimeout,
    requestAnimationFrame,
    console: { ...console, error: tell, warn: tell },
    ...globals,
  })
  SETTINGS.runInContext(realm)(() => clock.now, chance(clock.now))
  return realm
}

export function describe(what: unknown): string {
  return String((what as Error | undefined)?.stack ?? what)
}

const scripts = new Map<string, Script>()

/** Compiled once for all starts. */
function scriptOf(path: string, before: string, after: string): Script {
  let script = scripts.get(path)
  if (!script) {
    const code = before + readFileSync(path, 'utf8') + after
    script = new Script(code, { filename: path, columnOffset: -before.length })
    scripts.set(path, script)
  }
  return script
}

/** Runs a file below the build's folder as a plain script of a page. */
export function runScript(realm: Context, file: string): void {
  scriptOf(join(BUILT, file), OPEN, '\n}}').runInContext(realm)
}

/** Runs the game's script with a loader of its own, which then hands out every module. */
export function runModules(realm: Context): (key: string) => unknown {
  const { defineModule, load, root } = fresh<typeof Loader>('game/host/loader')
  const require = (key: string) => load(key)
  Object.assign(realm, { __wxDefineModule: defineModule, require, module: root, exports: root.exports })
  runScript(realm, 'web/game.js')
  return require
}
