// The game's only source of chance. Ordinary draws come from one stream a day, seeded from the day and the
// second of its first start, so a restart replays the day's draws instead of re-rolling them.
import { dateStr, effDay } from './day'
import { bPillImplemented, EMPTY, parseCode } from './items'
import type { DateKey, ItemCode, Save } from './save'

/** Relative weights; rollWeighted answers with an index. */
export type Weights = readonly number[]

/** The fields that the day seed is made of. */
type DaySeeded = Pick<Save, 'seedDay' | 'seedStamp'>

/** Quality 黄 玄 地 天 of seeds and other plain finds. */
export const QUALITY_LADDER: Weights = [70, 20, 8, 2]
/** Quality 黄 玄 地 天 of a treasure hunt (寻宝), the same at every realm. */
export const XUNBAO_QD: Weights = [70, 20, 8, 2]
/** Equipment, pill, forging material, alchemy material: the categories A to D. */
export const TREASURE_CAT: Weights = [40, 30, 15, 15]
/** Slots A to D of equipment and forging materials. */
export const EQUIP_SLOT: Weights = [1, 1, 1, 1]
/** Cultivation pill, other pill: the slots A and B. */
export const PILL_SLOT: Weights = [70, 30]
/** The product's quality against its material's: one up, the same, one down. */
export const CRAFT_QD: Weights = [10, 80, 10]
/** Alchemy's product: the slots A and B. */
export const CRAFT_PILL_SLOT: Weights = [50, 50]

/** Rows by the material's quality, 黄 to 仙; entries by the result's quality. */
const probTable: Record<string, readonly Weights[]> = {
  zhuanling: [
    [85, 13, 2, 0, 0],
    [10, 80, 9, 1, 0],
    [0, 10, 80, 9, 1],
    [0, 0, 10, 80, 10],
    [85, 13, 2, 0, 0],
  ],
  // Extraction: a fifth entry is the chance that the material is destroyed.
  tilian: [
    [44, 1, 0, 0, 55],
    [50, 44, 1, 0, 5],
    [4, 50, 44, 1, 1],
    [1, 4, 50, 45],
    [44, 1, 0, 0, 55],
  ],
}

const FNV_BASIS = 2166136261
const FNV_PRIME = 16777619

/** 32-bit FNV-1a over UTF-16 code units. `from` is the hash of the text before, to go on with it. */
export function hashStr(text: string, from = FNV_BASIS): number {
  let h = from
  for (let i = 0; i < text.length; i++) h = Math.imul(h ^ text.charCodeAt(i), FNV_PRIME)
  return h >>> 0
}

/** A generator of its own with numbers in [0, 1); never touches the shared stream. */
export function mulberry32(seed: number): () => number {
  let a = seed | 0
  return () => {
    a = (a + 0x6d2b79f5) | 0
    let t = Math.imul(a ^ (a >>> 15), a | 1)
    t = (t + Math.imul(t ^ (t >>> 7), t | 61)) ^ t
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296
  }
}

const platform = () => Math.random()

let currentSeed = 0 // 0 = unset
let stream = platform // until the day's seed is known

export function next(): number {
  return stream()
}

export function getSeed(): number {
  return currentSeed
}

/** Starts the shared stream anew; an unusable seed leaves the draws to the platform. */
export function setSeed(seed: number | string): number {
  const value = Number(seed)
  const usable = Number.isFinite(value) && value > 0
  currentSeed = usable ? Math.floor(value) >>> 0 : 0
  stream = usable ? mulberry32(currentSeed) : platform
  return currentSeed
}

const isTime = (ms: unknown): ms is number => typeof ms === 'number' && Number.isFinite(ms) && ms > 0
const timeOf = (nowMs?: number) => (isTime(nowMs) ? nowMs : Date.now())
const second = (ms: number) => Math.floor(ms / 1000)

function todayStr(nowMs?: number): DateKey {
  return dateStr(new Date(timeOf(nowMs)))
}

/** Never 0, which stands for an unset seed. */
export function daySeed(day: DateKey | undefined, stamp?: number): number {
  const seconds = Number(stamp)
  const usable = Number.isFinite(seconds) && seconds > 0
  return hashStr(`${day ?? ''}|${usable ? Math.floor(seconds) : 0}`) || 1
}

/** At start-up, on the migrated save: the same seed for the whole effective day. */
export function refreshDaily(save?: DaySeeded | null, nowMs?: number): number {
  const ms = timeOf(nowMs)
  if (!save) return setSeed(daySeed(todayStr(ms), second(ms)))
  const day = effDay(save.seedDay, todayStr(ms))
  if (save.seedDay !== day || !isTime(save.seedStamp)) {
    save.seedDay = day
    save.seedStamp = second(ms)
  }
  return setSeed(daySeed(save.seedDay, save.seedStamp))
}

/** Back to the save's own day seed. A stream that follows it already goes on: it never gives a second try. */
export function resumeDaily({ seedDay, seedStamp }: DaySeeded): void {
  const seed = daySeed(seedDay, seedStamp)
  if (seed !== currentSeed) setSeed(seed)
}

/** A new life (rebirth, gift, import) gets a fresh stream at once, also within one second. */
export function renewDaily(save?: DaySeeded | null, nowMs?: number): number {
  const ms = timeOf(nowMs)
  const day = todayStr(ms)
  let stamp = second(ms)
  if (daySeed(day, stamp) === currentSeed) stamp++
  if (save) {
    save.seedDay = day
    save.seedStamp = stamp
  }
  return setSeed(daySeed(day, stamp))
}

/**
 * The seed of one counted action. The caller keeps the count in the save and raises it after each use, so a
 * restart neither repeats a result nor rolls it again.
 */
export function actionSeed(save: DaySeeded | null | undefined, count: number): number {
  return daySeed(`${save?.seedDay ?? ''}#${Math.floor(Number(count)) || 0}`, save?.seedStamp)
}

/** Runs `fn` on a stream of its own; afterwards the shared stream goes on where it stood. */
export function withSeed<T>(seed: number, fn: () => T): T {
  const outer = { currentSeed, stream }
  setSeed(seed)
  try {
    return fn()
  } finally {
    currentSeed = outer.currentSeed
    stream = outer.stream
  }
}

/** Always one draw, also over a single weight. */
export function rollWeighted(weights: Weights, rng = next): number {
  let total = 0
  for (const weight of weights) total += weight
  const r = rng() * total
  let sum = 0
  for (let i = 0; i < weights.length; i++) {
    sum += weights[i]
    if (sum > r) return i
  }
  return weights.length - 1
}

export function rollQuality(tier: number, type: string): number {
  const rows = probTable[type]
  return rows ? rollWeighted(rows[Math.min(tier, rows.length - 1)]) : 0
}

/** One find of a treasure hunt at major realm `djj`. */
export function rollTreasure(djj: number): ItemCode {
  const qd = rollWeighted(XUNBAO_QD)
  const cat = 'ABCD'[rollWeighted(TREASURE_CAT)]
  let slot = 'A'
  if (cat === 'A' || cat === 'C') slot = 'ABCD'[rollWeighted(EQUIP_SLOT)]
  else if (cat === 'B') slot = 'AB'[rollWeighted(PILL_SLOT)]
  return `${cat}${Math.max(1, djj)}${slot}${qd}`
}

export function rollTreasureMulti(djj: number, n: number): ItemCode[] {
  const finds: ItemCode[] = []
  for (let i = 0; i < n; i++) finds.push(rollTreasure(djj))
  return finds
}

/** The product's quality; 仙 and 神 materials keep theirs without a draw. `mode` makes no difference. */
export function craftQuality(matQd: number, _mode?: number): number {
  if (matQd >= 4) return Math.min(matQd, 5)
  const base = Math.max(0, matQd)
  const qd = base + 1 - rollWeighted(CRAFT_QD)
  return Math.max(0, qd)
}

/** What a material becomes: a pill by alchemy (`mode` 0), else the equipment of the material's slot. */
export function rollCraft(matCode: ItemCode, mode: number): ItemCode {
  const mat = parseCode(matCode)
  if (!mat) return EMPTY
  const qd = craftQuality(mat.qd, mode)
  if (mode !== 0) return `A${mat.tier}${mat.slot}${qd}`
  const other = rollWeighted(CRAFT_PILL_SLOT) === 1 && bPillImplemented(qd)
  return `B${mat.tier}${other ? 'B' : 'A'}${qd}`
}

export function rollSeedQuality(): number {
  return rollWeighted(QUALITY_LADDER)
}

/** Extraction (提炼): the product's quality 0 to 3, or 4 = the material is destroyed. */
export function rollTiLian(qd: number): number {
  return rollWeighted(probTable.tilian[Math.min(qd, 4)])
}
