// Modules that the page's script does not hold: they are read from the page's folder when they are first asked for.
import { reason } from './answers'
import type { Factory } from './loader'

const sources = new Map<string, string>()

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

export function compile(key: string): Factory {
  const code = `${fetchSource(key)}\n//# sourceURL=${key}`
  return new Function('module', 'exports', 'require', '__filename', '__dirname', code) as Factory
}
