// The module system of both hosts: a page has none, and the mini-game host's own promises nothing for modules that ask
// for each other in a circle. The game's one script registers every module under its key: its file's path below the
// game's root folder, ending included.
import { reason } from './answers'

type Require = (request: string) => unknown
export type Factory = (
  module: { exports: unknown },
  exports: unknown,
  require: Require,
  filename: string,
  dirname: string,
) => void

interface ModuleRecord {
  factory?: Factory
  module: { exports: unknown }
  /** Its code has started to run. */
  loaded: boolean
}

const records = new Map<string, ModuleRecord>()

/** What the entry script sees as its own `module`: it runs as a plain script. */
export const root = { exports: {} }

/** Gets the code of a module that no script has registered. */
let find = (key: string): Factory => {
  throw new Error(`wx-shim: 模块读取失败 ${key}`)
}

export function findOthers(how: typeof find): void {
  find = how
}

const slashes = (path: string) => path.replace(/\\/g, '/')
const dirOf = (key: string) => key.slice(0, Math.max(0, key.lastIndexOf('/')))

function resolvePath(request: string, fromDir: string): string {
  const path = slashes(request)
  const folders = path.startsWith('/') ? [] : fromDir.split('/')
  const parts: string[] = []
  for (const part of [...folders, ...path.split('/')]) {
    if (part === '..') parts.pop()
    else if (part && part !== '.') parts.push(part)
  }
  const key = parts.join('/')
  return key.includes('.') ? key : `${key}.js`
}

/** By folder and request. A start makes a thousand requests, and the modules of a folder mostly make the same. */
const keys = new Map<string, string>()

function keyOf(request: string, fromDir: string): string {
  const asked = `${fromDir}:${request}`
  const key = keys.get(asked) ?? resolvePath(request, fromDir)
  keys.set(asked, key)
  return key
}

function recordOf(key: string): ModuleRecord {
  let record = records.get(key)
  if (!record) {
    record = { module: { exports: {} }, loaded: false }
    records.set(key, record)
  }
  return record
}

/** Registers a module's code ahead of its first use; returns its key. */
export function defineModule(path: string, factory: Factory): string {
  const key = slashes(path)
    .replace(/^(\.\/)+/, '')
    .replace(/^\/+/, '')
  recordOf(key).factory = factory
  return key
}

/** A module runs once, at its first request; a request from within that run gets the exports made so far. */
export function load(request: string, fromDir = ''): unknown {
  const key = keyOf(request, fromDir)
  if (!records.get(key)?.factory) defineModule(key, find(key))
  const record = recordOf(key)
  const { module, factory } = record
  if (record.loaded) return module.exports
  record.loaded = true
  const dir = dirOf(key)
  try {
    factory?.(module, module.exports, path => load(path, dir), key, dir)
  } catch (failure) {
    // The next request runs the code again.
    record.loaded = false
    const error = new Error(`wx-shim: 模块执行失败 ${key} —— ${reason(failure)}`)
    throw Object.assign(error, { cause: failure })
  }
  return module.exports
}
