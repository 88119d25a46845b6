// The module system that the mini-game host has and a page lacks. A module's key is its file's path below the
// game's root folder, ending included. The page's one script registers every module under its key; a module that
// it does not hold is read from the page's folder when it is first asked for.
import { reason } from './answers'

type Require = (request: string) => unknown
type Factory = (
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
const sources = new Map<string, string>()

/** What the entry script sees as its own `module`: it runs as a plain script of the page. */
export const root = { exports: {} }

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

function fetchSource(key: string): string {
  const known = sources.get(key)
  if (known) return known
  const request = new XMLHttpRequest()
  try {
    request.open('GET', key, false)
    request.send()
  } catch (failure) {
    throw new Error(`wx-shim: 模块读取失败 ${key}（${reason(failure)}）`)
  }
  // A local file answers with status 0.
  if (request.status !== 0 && request.status !== 200) {
    throw new Error(`wx-shim: 模块读取失败 ${key}（HTTP ${request.status}）`)
  }
  const source = request.responseText
  if (!source) throw new Error(`wx-shim: 模块内容为空 ${key}`)
  sources.set(key, source)
  return source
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

function compile(key: string): Factory {
  const code = `${fetchSource(key)}\n//# sourceURL=${key}`
  return new Function('module', 'exports', 'require', '__filename', '__dirname', code) as Factory
}

/** A module runs once, at its first request; a request from within that run gets the exports made so far. */
export function load(request: string, fromDir = ''): unknown {
  const key = keyOf(request, fromDir)
  if (!records.get(key)?.factory) defineModule(key, compile(key))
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
