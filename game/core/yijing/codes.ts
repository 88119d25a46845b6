// An intent's code: element letter, grade digit, name letter, experience, as in D4E992. Everything else about the
// intent follows from it. It looks like an item code and is none: it never goes through core/items.
import { qualityColors, WuXing } from '../config'
import { SHEN_ATTR, SHEN_COLOR, SHEN_NAME, SHEN_RARE, WX_COLORS, YJ_LEVS, YJ_NAMES, YJ_PZS } from './names'

export type IntentCode = string

interface Intent {
  wx: number // element 0..4; of a divine intent its attribute
  pz: number // grade, 0 黄 to 4 仙, 5 = divine
  idx: number // which of the five names
  jy: number // all experience so far
}

export interface IntentInfo extends Intent {
  code: IntentCode
  name: string
  fullName: string // 书法[感悟](金)
  color: string
  wxName: string
  wxColor: string
  pzName: string
  level: number
  levelName: string
  need: number // experience from this level to the next; this and the next two are 0 at the top
  rest: number // how much of that is gathered
  nextJy: number // all experience at which the next level begins
  zhi: number // 意境值, what it is worth as feed
  lingGen: number // root bonus in percentage points
  huiShou: number // recycle price in fortune
  shen: boolean
  shenRare: boolean
}

/** The best grade that a draw can bring. */
export const XIAN_PZ = 4
export const SHEN_PZ = 5
export const TOP_LEVEL = YJ_LEVS.length - 1

/** Root bonus of one level, by grade. */
const LING_GEN_PER_LEVEL = [1, 2, 3, 4, 6, 8]
const FORTUNE_PER_ZHI = 45

const WX_LETTER = 'ABCDE'
const CODE = /^([A-E])(\d)([A-E])(\d+)$/
const GREY = '#808080'

export function makeCode(wx: number, pz: number, idx: number, jy: number): IntentCode {
  return `${WX_LETTER[wx]}${pz}${WX_LETTER[idx]}${jy}`
}

export function parseCode(code?: IntentCode | null): Intent | null {
  const field = code && CODE.exec(code)
  if (!field) return null
  const [, wx, pz, idx, jy] = field
  return { wx: WX_LETTER.indexOf(wx), pz: Number(pz), idx: WX_LETTER.indexOf(idx), jy: Number(jy) }
}

export function isShen(code?: IntentCode | null): boolean {
  return parseCode(code)?.pz === SHEN_PZ
}

export function isOrdinary(intent: Intent): boolean {
  return intent.pz <= XIAN_PZ
}

function nameOf(wx: number, pz: number, idx: number): string {
  return (pz === SHEN_PZ ? SHEN_NAME[wx] : YJ_NAMES[pz]?.[wx]?.[idx]) ?? '未知'
}

/** The experience at which a level begins. Every step costs twice the one before, and twice the grade below. */
export function jyForLevel(pz: number, level: number): number {
  return 2 ** (pz + 1) * (2 ** level - 1)
}

/** The most experience that a grade takes in. */
export function jyCap(pz: number): number {
  return jyForLevel(pz, TOP_LEVEL)
}

export function levelOf(pz: number, jy: number): Pick<IntentInfo, 'level' | 'need' | 'rest'> {
  let level = 0
  while (level < TOP_LEVEL && jy >= jyForLevel(pz, level + 1)) level++
  if (level === TOP_LEVEL) return { level, need: 0, rest: 0 }
  return { level, need: 2 ** (pz + 1 + level), rest: jy - jyForLevel(pz, level) }
}

export function yiJingZhi(pz: number, jy: number): number {
  return 2 ** pz * (levelOf(pz, jy).level + 1) + jy
}

function lingGenAdd(pz: number, jy: number): number {
  return (LING_GEN_PER_LEVEL[pz] ?? LING_GEN_PER_LEVEL[XIAN_PZ]) * (levelOf(pz, jy).level + 1)
}

export function huiShou(pz: number, jy: number): number {
  return FORTUNE_PER_ZHI * yiJingZhi(pz, jy)
}

function looksOf({ wx, pz }: Intent): Pick<IntentInfo, 'wxName' | 'wxColor' | 'pzName' | 'color'> {
  if (pz === SHEN_PZ) {
    return { wxName: SHEN_ATTR[wx], wxColor: SHEN_COLOR[wx], pzName: '神意', color: SHEN_COLOR[wx] }
  }
  const grade = YJ_PZS[pz] ?? '未知'
  return {
    wxName: WuXing[wx],
    wxColor: WX_COLORS[wx],
    pzName: `${grade}阶`,
    color: qualityColors[grade] ?? GREY,
  }
}

export function infoOf({ wx, pz, idx, jy }: Intent, code = makeCode(wx, pz, idx, jy)): IntentInfo {
  const looks = looksOf({ wx, pz, idx, jy })
  const { level, need, rest } = levelOf(pz, jy)
  const name = nameOf(wx, pz, idx)
  const shen = pz === SHEN_PZ
  return {
    code,
    wx,
    pz,
    idx,
    jy,
    name,
    fullName: `${name}[${YJ_LEVS[level]}](${looks.wxName})`,
    ...looks,
    level,
    levelName: YJ_LEVS[level],
    need,
    rest,
    nextJy: level < TOP_LEVEL ? jyForLevel(pz, level + 1) : 0,
    zhi: yiJingZhi(pz, jy),
    lingGen: lingGenAdd(pz, jy),
    huiShou: huiShou(pz, jy),
    shen,
    shenRare: shen && SHEN_RARE[wx],
  }
}

export function info(code?: IntentCode | null): IntentInfo | null {
  const intent = parseCode(code)
  return intent && code ? infoOf(intent, code) : null
}
