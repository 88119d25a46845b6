// Rule modules use each other in circles. One that reads another's constant while both still load gets `undefined`,
// and ships it as a silent NaN; whether it does depends on which of them is asked for first.
import assert from 'node:assert/strict'
import { readdirSync, readFileSync } from 'node:fs'
import { join, posix } from 'node:path'
import { test } from 'node:test'
import { BUILT } from '../host/realm'

const ROOT = join(BUILT, 'game')

type Exports = Record<string, unknown>
type Body = (module: { exports: Exports }, exports: Exports, require: (path: string) => Exports) => void

const keys = (readdirSync(ROOT, { recursive: true }) as string[])
  .map(path => path.replaceAll('\\', '/'))
  .filter(key => /(^|\/)core\/.*\.js$/.test(key))
const bodies = new Map(
  keys.map(key => [
    key,
    new Function('module', 'exports', 'require', readFileSync(join(ROOT, key), 'utf8')) as Body,
  ]),
)

/** Loads a module before all others; tells every value that was read from a module that had not finished. */
function earlyReads(first: string): string[] {
  const reads: string[] = []
  const modules = new Map<string, { exports: Exports; ready: boolean }>()
  function load(key: string, by: string): Exports {
    const known = modules.get(key)
    if (known?.ready) return known.exports
    if (known) {
      return new Proxy(known.exports, {
        get(exports, name: string) {
          if (!known.ready && name !== '__esModule') reads.push(`${by} reads ${name} of ${key}`)
          return exports[name]
        },
      })
    }
    const module = { exports: {}, ready: false }
    modules.set(key, module)
    bodies.get(key)!(module, module.exports, path => load(`${posix.join(posix.dirname(key), path)}.js`, key))
    module.ready = true
    return module.exports
  }
  load(first, '')
  return reads
}

test('every rule module can be the first to load', () => {
  assert.ok(keys.includes('core/xiuwei.js') && keys.includes('pkgPlay/core/spirit.js'))
  assert.deepEqual([...new Set(keys.flatMap(earlyReads))], [])
})
