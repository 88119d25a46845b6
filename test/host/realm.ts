// Runs built scripts in a world of their own, where the clock, chance and the console belong to the test.
import { readFileSync } from 'node:fs'
import { join, posix } from 'node:path'
import { type Context, createContext, Script } from 'node:vm'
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

const keys = new Map<string, string>()

/** A start makes a thousand requests. */
function keyOf(dir: string, request: string): string {
  const path = `${dir}/${request}`
  const key = keys.get(path) ?? posix.join(path).replace(/(\.js)?$/, '.js')
  keys.set(path, key)
  return key
}

type Load = (request: string) => unknown
type Factory = (module: { exports: unknown }, exports: unknown, load: Load) => void

/** Runs the game's script with a module system that hands out every module, by its key. */
export function runModules(realm: Context): Load {
  const factories = new Map<string, Factory>()
  const loaded = new Map<string, { exports: unknown }>()
  const load = (key: string): unknown => {
    const known = loaded.get(key)
    if (known) return known.exports
    const module = { exports: {} }
    loaded.set(key, module)
    factories.get(key)!(module, module.exports, loadFrom(posix.dirname(key)))
    return module.exports
  }
  const loadFrom = (dir: string): Load => {
    return request => load(keyOf(dir, request))
  }
  Object.assign(realm, {
    __wxDefineModule: (key: string, factory: Factory) => factories.set(key, factory),
    module: {},
    exports: {},
    require: loadFrom('.'),
  })
  runScript(realm, 'web/game.js')
  return loadFrom('.')
}
