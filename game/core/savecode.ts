/**
 * 存档密钥: the save code, which carries a whole save to another device as one line of text: tag, compressed save,
 * checksum, signature. The checksum tells a bad copy, the signature an edited save.
 */
import { countToday, isToday, leftToday } from './allowance'
import { defaultSave, migrate, overwrite, SCHEMA_VERSION } from './data'
import { today } from './day'
import { getJson, setJson } from './jsonText'
import { hashStr, renewDaily, withSeed } from './random'
import { recordOf, textOf, wholeFrom } from './repair'
import { done, type Result, refuse } from './result'
import type { DateKey, Save } from './save'
import { check } from './saveCheck'
import { lzCompress, lzDecompress } from './savecode/lz'
import { b64UrlToBytes, bytesToB64Url, bytesUtf8, hex8, sign, utf8Bytes, verify } from './saveguard'
import { wake } from './wake'
import { refreshZhanLi } from './xiuwei'
import { thinRoster } from './zhutian'

export const PREFIX = 'QKSAVE3'
/** Formats without a signature, which are refused. */
const LEGACY_PREFIX = 'QKSAVE1'
const LEGACY2_PREFIX = 'QKSAVE2'
/** Exports a day, and as many imports. */
export const DAY_LIMIT = 3

/** The body may hold "-" as well: the last two fields are known by their length. */
const SHAPE = new RegExp(`^${PREFIX}-([\\w-]+)-([\\dA-Fa-f]{8})-([\\dA-Fa-f]{8})$`)
/** What chat apps put into a long line. */
const FILLER = /[\s\u200b-\u200d]/g

/** Some forty times a late save's code. Unpacking a longer text would stall the phone. */
const LONGEST = 1_000_000

const FOREIGN = '不是本游戏的存档密钥'
const UNREADABLE = '密钥内容异常，无法解析'

type Decoded = { ok: true; save: Save } | { ok: false; reason: string }

/** The schema version that stands in the dictionary, whatever the game's is: under another no old code would open. */
const DICTIONARY_V = 25

/** What every save repeats costs next to nothing: it stands in the dictionary already. */
const seedBytes = () => utf8Bytes(JSON.stringify({ ...defaultSave(), v: DICTIONARY_V }))

export function checksum(text: string): string {
  return hex8(hashStr(text))
}

export function encode(save: Save): string {
  const json = JSON.stringify(save)
  const body = bytesToB64Url(lzCompress(utf8Bytes(json), seedBytes()))
  return [PREFIX, body, checksum(body), sign(json)].join('-')
}

/** Whether the last UTF-8 sequence has all its bytes. */
function endsWhole(bytes: Uint8Array): boolean {
  let at = 0
  while (at < bytes.length) at += bytes[at] < 0x80 ? 1 : bytes[at] < 0xe0 ? 2 : bytes[at] < 0xf0 ? 3 : 4
  return at === bytes.length
}

const rejected = (reason: string): Decoded => ({ ok: false, reason })

function parse(json: string): Decoded {
  let save: Save | null
  try {
    save = JSON.parse(json)
  } catch {
    return rejected(UNREADABLE)
  }
  if (typeof save?.v !== 'number' || !save.xiuWei) return rejected('不是有效的存档密钥')
  return save.v > SCHEMA_VERSION ? rejected('该密钥来自更新版本，请升级游戏后再导入') : { ok: true, save }
}

/** The save as it was exported: not yet upgraded, its names not yet vetted. `reason` is for the player. */
export function decode(input?: string | null): Decoded {
  if (textOf(input).length > LONGEST) return rejected(FOREIGN)
  const text = textOf(input).replace(FILLER, '')
  if ([LEGACY_PREFIX, LEGACY2_PREFIX].some(tag => text.startsWith(`${tag}-`))) {
    return rejected('旧版密钥已失效，请用新版本重新导出')
  }
  const [, body, sum, signature] = SHAPE.exec(text) ?? []
  if (!body) return rejected(FOREIGN)
  if (checksum(body) !== sum.toUpperCase()) return rejected('密钥损坏或复制不完整，请重新复制')
  const bytes = lzDecompress(b64UrlToBytes(body), seedBytes())
  if (!bytes || !endsWhole(bytes)) return rejected(UNREADABLE)
  const json = bytesUtf8(bytes)
  return verify(json, signature) ? parse(json) : rejected('密钥校验未通过，可能已被修改')
}

/** Replaces the save's content in place. Null, with the save untouched, when the incoming one cannot be started. */
function applyTo(save: Save, incoming: Save): Save | null {
  try {
    // A trial of the start, up to the main screen's check: on a copy, and on a random stream of its own.
    withSeed(1, () => check(wake(JSON.parse(JSON.stringify(incoming)))))
    migrate(incoming)
    thinRoster(incoming)
    refreshZhanLi(incoming)
  } catch {
    return null
  }
  overwrite(save, incoming)
  // This device does not go on with the exporter's random numbers.
  renewDaily(save)
  return save
}

// ---- The day's exports and imports

/** Exports to the clipboard and to a file share one count. */
export type Way = 'out' | 'in'

type Quota = { date: DateKey } & Record<Way, number>

function setQuotaState(save: Save, quota: Quota): void {
  setJson(save, 'saveKeyDay', quota)
}

function quotaState(save: Save): Quota {
  const stored = recordOf(getJson(save, 'saveKeyDay', null))
  const date = textOf(stored.date)
  if (isToday(date)) return { date, out: wholeFrom(0, stored.out), in: wholeFrom(0, stored.in) }
  const fresh = { date: today(), out: 0, in: 0 }
  setQuotaState(save, fresh)
  return fresh
}

export function leftOf(save: Save, way: Way): number {
  return leftToday(quotaState(save), DAY_LIMIT, way)
}

export function usedUpMsg(way: Way): string {
  return `${way === 'in' ? '导入' : '导出'}次数已用完（每日 ${DAY_LIMIT} 次），请明日再试...`
}

/** Counts a code that has been delivered. */
export function consume(save: Save, way: Way): { ok: boolean; left: number; msg: string } {
  const quota = quotaState(save)
  if (quota[way] >= DAY_LIMIT) return { ok: false, left: 0, msg: usedUpMsg(way) }
  countToday(quota, 1, way)
  setQuotaState(save, quota)
  return { ok: true, left: DAY_LIMIT - quota[way], msg: '' }
}

/** A confirmed import. The day's counts stay those of this device, whatever the code holds. */
export function importSave(save: Save, incoming: Save): Result {
  if (leftOf(save, 'in') < 1) return refuse(usedUpMsg('in'), 'day')
  const quota = quotaState(save)
  if (!applyTo(save, incoming)) return refuse(UNREADABLE)
  setQuotaState(save, quota)
  consume(save, 'in')
  return done('导入成功，已覆盖当前存档')
}
