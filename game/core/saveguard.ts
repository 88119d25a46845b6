// The envelope around a stored save: "QV1-" + scrambled text + "-" + signature. It keeps the record from being
// read or edited at a glance and shows any damage. It hides no secret: whoever has the game has the salts.
import { hashStr } from './random'

const VERSION = 'QV1'

// Part of the file format: records and save codes can only be read under the salts that they were made with.
// Chosen once, never to be changed.
const OBF_SALT = 'veyra-keystream'
const SIG_A = 'veyra-record-begins'
const SIG_B = '-record-ends'

// The generator behind the keystream, modulo 2^32.
const LCG_MUL = 1664525
const LCG_ADD = 1013904223

const ENVELOPE = /^QV1-([\w-]+)-([\dA-Fa-f]{8})$/
const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_'
const CODES = Uint8Array.from(ALPHABET, char => char.charCodeAt(0))
const VALUES = new Uint8Array(128) // by character code; all others count as 0
for (let i = 0; i < 64; i++) VALUES[CODES[i]] = i

// Hosts limit the arguments of a call, so a text is put together from slices of this length.
const SLICE = 4096
// Many times faster at the longest steps of a write and of a load, but not every host has one.
const decoder = typeof TextDecoder === 'function' ? new TextDecoder('utf-8', { ignoreBOM: true }) : null

interface Unpacked {
  ok: boolean
  legacy: boolean // plain JSON from before the envelope, unchecked
  json: string // '' when refused
  reason: string // why refused, for diagnosis only
}

// Every tap writes a save. Its working copies stay in these buffers, which only ever grow.
let utf8 = new Uint8Array(0)
let base64 = new Uint8Array(0)

/** The text's UTF-8 bytes, good until the next call. A lone surrogate takes three, so that every text returns. */
function encode(text: string): Uint8Array {
  if (utf8.length < text.length * 3) utf8 = new Uint8Array(text.length * 4)
  const bytes = utf8
  let n = 0
  for (let i = 0; i < text.length; i++) {
    let code = text.charCodeAt(i)
    if (code < 0x80) {
      bytes[n++] = code
      continue
    }
    if (code < 0x800) {
      bytes[n++] = 0xc0 | (code >> 6)
    } else {
      const low = code >= 0xd800 && code < 0xdc00 ? text.charCodeAt(i + 1) : 0
      if (low >= 0xdc00 && low < 0xe000) {
        i++
        code = 0x10000 + ((code - 0xd800) << 10) + (low - 0xdc00)
        bytes[n++] = 0xf0 | (code >> 18)
        bytes[n++] = 0x80 | ((code >> 12) & 63)
      } else {
        bytes[n++] = 0xe0 | (code >> 12)
      }
      bytes[n++] = 0x80 | ((code >> 6) & 63)
    }
    bytes[n++] = 0x80 | (code & 63)
  }
  return bytes.subarray(0, n)
}

export function utf8Bytes(text: string): Uint8Array {
  return encode(text).slice()
}

/** Never fails: damaged bytes give some text, which the signature then refuses. */
export function bytesUtf8(bytes: Uint8Array): string {
  // The host's decoder puts this character in place of all that only the code below reads.
  const plain = decoder?.decode(bytes) ?? '\ufffd'
  if (!plain.includes('\ufffd')) return plain
  let text = ''
  let units: number[] = []
  let i = 0
  const more = () => (i < bytes.length ? bytes[i++] & 63 : 0)
  while (i < bytes.length) {
    const lead = bytes[i++]
    if (lead < 0x80) units.push(lead)
    else if (lead < 0xe0) units.push(((lead & 31) << 6) | more())
    else if (lead < 0xf0) units.push(((lead & 15) << 12) | (more() << 6) | more())
    else {
      const code = (((lead & 7) << 18) | (more() << 12) | (more() << 6) | more()) - 0x10000
      units.push(0xd800 + (code >> 10), 0xdc00 + (code & 1023))
    }
    if (units.length >= SLICE) {
      text += String.fromCharCode(...units)
      units = []
    }
  }
  return text + String.fromCharCode(...units)
}

function asciiText(codes: Uint8Array): string {
  if (decoder) return decoder.decode(codes)
  let text = ''
  for (let i = 0; i < codes.length; i += SLICE) {
    text += String.fromCharCode.apply(null, Array.from(codes.subarray(i, i + SLICE)))
  }
  return text
}

/** Base64 in the alphabet for URLs, without fill characters. */
export function bytesToB64Url(bytes: ArrayLike<number>): string {
  const length = Math.ceil((bytes.length * 4) / 3)
  if (base64.length < length + 3) base64 = new Uint8Array((length + 3) * 2)
  const codes = base64
  for (let i = 0, n = 0; i < bytes.length; i += 3) {
    const group = (bytes[i] << 16) | (bytes[i + 1] << 8) | bytes[i + 2]
    codes[n++] = CODES[group >> 18]
    codes[n++] = CODES[(group >> 12) & 63]
    codes[n++] = CODES[(group >> 6) & 63]
    codes[n++] = CODES[group & 63]
  }
  return asciiText(codes.subarray(0, length))
}

export function b64UrlToBytes(text: string): Uint8Array {
  const bytes = new Uint8Array(Math.floor((text.length * 3) / 4))
  for (let i = 0, n = 0; n < bytes.length; i += 4) {
    const group =
      (VALUES[text.charCodeAt(i)] << 18) |
      (VALUES[text.charCodeAt(i + 1)] << 12) |
      (VALUES[text.charCodeAt(i + 2)] << 6) |
      VALUES[text.charCodeAt(i + 3)]
    bytes[n++] = group >> 16
    bytes[n++] = group >> 8
    bytes[n++] = group
  }
  return bytes
}

let keystream = new Uint8Array(0)

/** The same for every record, so it is made once, with room for a record that grows. */
function keysFor(length: number): Uint8Array {
  if (keystream.length < length) {
    keystream = new Uint8Array(length + 10000)
    let state = hashStr(OBF_SALT)
    for (let i = 0; i < keystream.length; i++) {
      state = (Math.imul(state, LCG_MUL) + LCG_ADD) | 0
      keystream[i] = state >>> 24
    }
  }
  return keystream
}

/** Scrambles bytes in place; the second time it turns them back. */
function obfuscate(bytes: Uint8Array): Uint8Array {
  const keys = keysFor(bytes.length)
  for (let i = 0; i < bytes.length; i++) bytes[i] ^= keys[i]
  return bytes
}

/** A hash as 8 upper-case hexadecimal digits. */
export function hex8(hash: number): string {
  return hash.toString(16).toUpperCase().padStart(8, '0')
}

/** Over the plain JSON text. */
export function sign(jsonStr?: string | null): string {
  return hex8(hashStr(SIG_B, hashStr(jsonStr ?? '', hashStr(SIG_A))))
}

export function verify(jsonStr?: string | null, sig?: string | null): boolean {
  return typeof sig === 'string' && sign(jsonStr) === sig.toUpperCase()
}

export function pack(jsonStr: string): string {
  return `${VERSION}-${bytesToB64Url(obfuscate(encode(jsonStr)))}-${sign(jsonStr)}`
}

const refuse = (reason: string): Unpacked => ({ ok: false, legacy: false, json: '', reason })

export function unpack(raw: unknown): Unpacked {
  if (typeof raw !== 'string' || !raw) return refuse('记录为空')
  if (!raw.startsWith(`${VERSION}-`)) {
    return raw[0] === '{' ? { ok: true, legacy: true, json: raw, reason: '' } : refuse('记录格式无法识别')
  }
  const [, body, sig] = ENVELOPE.exec(raw) ?? []
  if (!body) return refuse('记录封套损坏')
  const json = bytesUtf8(obfuscate(b64UrlToBytes(body)))
  return verify(json, sig)
    ? { ok: true, legacy: false, json, reason: '' }
    : refuse('记录校验未通过（可能已被修改）')
}
