// The map of the stars: their names, the mansions that share them out, and the zones within which they are bought.
import {
  zhouTianGang,
  zhouTianGangN,
  zhouTianMansions,
  zhouTianSha,
  zhouTianTotal,
  zhouTianXiaoN,
} from '../config'
import { isIndex, range, sum } from '../numbers'

export const TOTAL = zhouTianTotal
export const GANG = zhouTianGangN
export const XIAO = zhouTianXiaoN
export const MANSIONS = zhouTianMansions

/** Stars in a zone of the lesser circuit. */
export const PER = 9

/** The first star of each mansion. */
export const MANSION_OFF = MANSIONS.map((_, s) => sum(MANSIONS.slice(0, s).map(mansion => mansion.du)))

const DIGITS = ['', ...'一二三四五六七八九']

/** 1 to 99 in words. */
function cnNum(n: number): string {
  const tens = Math.floor(n / 10)
  return (tens > 1 ? DIGITS[tens] : '') + (tens > 0 ? '十' : '') + DIGITS[n % 10]
}

/** -1 for what is no star. */
export function mansionOf(i: number): number {
  return isIndex(i, TOTAL) ? MANSIONS.findIndex(({ du }, s) => i < MANSION_OFF[s] + du) : -1
}

function nameByMansion(i: number): string {
  const s = mansionOf(i)
  return MANSIONS[s].name + cnNum(i - MANSION_OFF[s] + 1)
}

export const NAMES = [...zhouTianGang, ...zhouTianSha, ...range(TOTAL - XIAO, XIAO).map(nameByMansion)]

export function nameOf(i: number): string {
  return NAMES[i] ?? ''
}

/** Where a star stands: it is the `k`-th of the `N` stars of its zone. */
interface Zone {
  zone: number
  k: number
  N: number
  start: number // the zone's first star
  label: string
}

/**
 * The lesser circuit is cut into nines; after it a zone is a mansion. So the zone of 牛八, the first star beyond,
 * reaches back over seven 地煞. Null for what is no star.
 */
export function zoneOf(i: number): Zone | null {
  if (!isIndex(i, TOTAL)) return null
  if (i < XIAO) {
    const zone = Math.floor(i / PER)
    return { zone, k: (i % PER) + 1, N: PER, start: zone * PER, label: i < GANG ? '天罡' : '地煞' }
  }
  const s = mansionOf(i)
  const [{ name, du }, start] = [MANSIONS[s], MANSION_OFF[s]]
  return { zone: XIAO / PER + s, k: i - start + 1, N: du, start, label: `${name}宿` }
}
