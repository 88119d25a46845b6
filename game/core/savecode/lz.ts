// LZ77 whose history begins with a dictionary. A flag byte tells eight tokens apart, from its lowest bit on:
// 1 = a byte as it is, 0 = two bytes with the distance (12 bits) and the length (4 bits) of a repetition.

const LZ_WINDOW = 4096
const LZ_MIN = 3
const LZ_MAX = 18
/** Earlier places that are tried for a repetition, the nearest first. */
const LZ_CHAIN = 32
const LZ_HASH_BITS = 15
const NONE = -1

/** Finds repetitions among the places that it has been given, through chains of equal three-byte hashes. */
function matcher(history: Uint8Array) {
  const heads = new Int32Array(1 << LZ_HASH_BITS).fill(NONE)
  const links = new Int32Array(history.length)
  const hasHash = (at: number) => at + LZ_MIN <= history.length
  const hash = (at: number) =>
    ((history[at] << 10) ^ (history[at + 1] << 5) ^ history[at + 2]) & (heads.length - 1)
  return {
    insert(from: number, to: number): void {
      for (let at = from; at < to && hasHash(at); at++) {
        links[at] = heads[hash(at)]
        heads[hash(at)] = at
      }
    },
    longestAt(at: number): { distance: number; length: number } {
      let best = { distance: 0, length: 0 }
      const most = Math.min(LZ_MAX, history.length - at)
      let from = hasHash(at) ? heads[hash(at)] : NONE
      for (let tried = 0; tried < LZ_CHAIN && from !== NONE && at - from <= LZ_WINDOW; tried++) {
        let length = 0
        while (length < most && history[from + length] === history[at + length]) length++
        if (length === most) return { distance: at - from, length }
        if (length > best.length) best = { distance: at - from, length }
        from = links[from]
      }
      return best
    },
  }
}

export function lzCompress(data: Uint8Array, dictionary: Uint8Array): number[] {
  const history = new Uint8Array(dictionary.length + data.length)
  history.set(dictionary)
  history.set(data, dictionary.length)
  const { insert, longestAt } = matcher(history)
  insert(0, dictionary.length)

  const stream: number[] = []
  let flagsAt = 0
  for (let at = dictionary.length, token = 0; at < history.length; token++) {
    if (token % 8 === 0) flagsAt = stream.push(0) - 1
    const { distance, length } = longestAt(at)
    if (length >= LZ_MIN) {
      const packed = ((distance - 1) << 4) | (length - LZ_MIN)
      stream.push(packed >> 8, packed & 255)
    } else {
      stream[flagsAt] |= 1 << (token % 8)
      stream.push(history[at])
    }
    const next = at + (length >= LZ_MIN ? length : 1)
    insert(at, next)
    at = next
  }
  return stream
}

/** Null when the stream ends inside a token or points before its history. */
export function lzDecompress(stream: Uint8Array, dictionary: Uint8Array): Uint8Array | null {
  const history = Array.from(dictionary)
  let flags = 0
  for (let at = 0, token = 0; at < stream.length; token++) {
    if (token % 8 === 0) flags = stream[at++]
    const literal = flags & (1 << (token % 8))
    if (at + (literal ? 1 : 2) > stream.length) return null
    if (literal) {
      history.push(stream[at++])
      continue
    }
    const packed = (stream[at++] << 8) | stream[at++]
    const distance = (packed >> 4) + 1
    if (distance > history.length) return null
    // Byte by byte: a repetition may run into what it writes.
    for (let left = (packed & 15) + LZ_MIN; left > 0; left--) history.push(history[history.length - distance])
  }
  return Uint8Array.from(history.slice(dictionary.length))
}
