// Types, style, and the walls between the folders of game/.
import { spawnSync } from 'node:child_process'
import { readFile } from 'node:fs/promises'
import { dirname, join, relative, sep } from 'node:path'
import { sources } from './modules.mjs'

/**
 * Who may know whom: the first rule that fits a module lists what it may import. A name stands for a module with its
 * rooms, one that ends in a slash for a folder, and `host` for the host interface `wx`.
 */
const WALLS = [
  ['core/config/', ['core/config/', 'core/save']],
  ['core/config', ['core/config/']],
  ['core/secCheck', ['core/', 'host']],
  ['core/', ['core/', 'pkgPlay/core/', 'pkgWorld/core/']],
  ['pkgPlay/core/', ['core/', 'pkgPlay/core/', 'pkgWorld/core/']],
  ['pkgWorld/core/', ['core/', 'pkgPlay/core/', 'pkgWorld/core/']],
  ['utils/', ['core/', 'host']],
  ['ui/runtime', ['ui/', 'core/save', 'host']],
  ['ui/loop', ['ui/', 'host']],
  ['ui/assets', ['host']],
  ['ui/', ['ui/', 'core/unit', 'core/config', 'core/save']],
  ['overlay/', ['ui/', 'overlay/', 'core/']],
  ['components/', ['ui/', 'core/probnote', 'core/save']],
  [
    'screen',
    ['screen/', 'ui/', 'overlay/', 'components/', 'core/day', 'core/save', 'core/secCheck', 'utils/', 'host'],
  ],
  [
    'scenes/',
    [
      'scenes/',
      'screen',
      'ui/',
      'overlay/',
      'components/',
      'core/',
      'pkgPlay/core/',
      'pkgWorld/core/',
      'host',
    ],
  ],
  ['game', ['scenes/', 'screen', 'ui/', 'overlay/', 'core/', 'utils/', 'host']],
  ['wx-shim', ['host/', 'host']],
  ['host/', ['host/', 'host']],
]

const IMPORT = /^\s*(?:import|export)\b[^'"]*?['"](\.[^'"]+)['"]/gm
/** A module that is asked for only when it is needed. */
const LATE_IMPORT = /\brequire\(['"](\.[^'"]+)['"]\)/g
/** A use of the host's object. A bare `wx` is no such use: the rules call an element (五行) so. */
const HOST = /(?<![.\w])wx\??\.\w|\b(?:typeof|in) wx\b|\} = wx\b/

const keyOf = path => relative('game', path).split(sep).join('/').replace(/\.ts$/, '')

function covers(name, key) {
  if (name.endsWith('/')) return key.startsWith(name)
  return key === name || (name !== 'host' && key.startsWith(`${name}/`))
}

/** Every import that a wall forbids, one line each. */
async function breaches() {
  const found = []
  for (const file of await sources('game')) {
    const key = keyOf(file)
    const wall = WALLS.find(([module]) => covers(module, key))
    if (!wall) {
      found.push(`${key}: no wall in tools/check.mjs says what it may know`)
      continue
    }
    const code = (await readFile(file, 'utf8')).replace(/\/\*[\s\S]*?\*\/|\/\/.*/g, '')
    const imports = [...code.matchAll(IMPORT), ...code.matchAll(LATE_IMPORT)]
    const known = imports.map(([, path]) => keyOf(join(dirname(file), path)))
    if (HOST.test(code)) known.push('host')
    for (const other of known) {
      if (!wall[1].some(name => covers(name, other))) found.push(`${key} must not know ${other}`)
    }
  }
  return found
}

function run(what, ...args) {
  const bin = join('node_modules', '.bin', args[0])
  const { status } = spawnSync(bin, args.slice(1), { stdio: 'inherit', shell: process.platform === 'win32' })
  console.log(`${status === 0 ? 'ok    ' : 'FAILED'} ${what}`)
  return status === 0
}

const found = await breaches()
for (const line of found) console.error(line)
console.log(`${found.length === 0 ? 'ok    ' : 'FAILED'} walls between the folders`)
const good = [
  found.length === 0,
  run('types of the game', 'tsc', '-p', '.'),
  run('types of the tests', 'tsc', '-p', 'test'),
  run('style', 'biome', 'check', '.'),
]
process.exit(good.every(Boolean) ? 0 : 1)
