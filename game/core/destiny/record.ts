// The save holds the treasure as text: the common share and five element strings, then the shares of single realms.
// An element string has a digit for each realm and is read from the right, as in `1000,59,59,59,59,59;5000,5000`.
import { _levelStr, WuXing } from '../config'
import { equipZhanLiRaw } from '../items'
import { sum } from '../numbers'
import { textOf } from '../repair'

/** The highest realm with a row. */
export const MAX_JING_JIE = _levelStr.length - 1
export const MAX_CHONG = 9
/** A whole share: shares are kept in ten-thousandths. */
export const FULL_PER = 10000

/** A layer in a word. */
const WX_CH = ['', '一重', '二重', '三重', '四重', '五重', '六重', '七重', '八重', '九重']

export interface Natal {
  zlSc: number // the share of every gathered realm that has none of its own
  wu: string[] // the element strings, 金木水火土
  pers: number[] // the realms' own shares, from 炼气期 on
}

export interface NatalRow {
  jj: number // major realm
  name: string
  wxs: number[] // the layers of the five elements
  min: number
  max: number
  per: number // share in ten-thousandths
  perStr: string
  chongStr: string[]
  acZl: number // combat power at a whole share
  zl: number
}

export interface NatalSummary {
  rows: NatalRow[]
  count: number
  jj: number // the highest gathered realm, 0 = none
  xjj: number // its lowest layer
  zhanLi: number
  zhanLiTotal: number // at whole shares
}

const intOf = (text: string) => parseInt(text, 10) || 0

export function fromStr(text?: string): Natal {
  const [head, shares] = textOf(text).split(';')
  const [common, ...wu] = head.split(',')
  const zlSc = intOf(common)
  return {
    zlSc: zlSc > FULL_PER ? 1 : zlSc, // no refining leads past a whole share: such a text earns next to nothing
    wu: WuXing.map((_, i) => wu[i] ?? ''),
    pers: shares ? shares.split(',').map(intOf) : [],
  }
}

export function toStr({ zlSc, wu, pers }: Natal): string {
  const head = [zlSc, ...wu].join(',')
  return pers.length > 0 ? `${head};${pers.join(',')}` : head
}

/** The layer that an element string holds for a realm. */
function digitAt(str: string, i: number): number {
  return Number(str.charAt(str.length - i)) || 0
}

/** The string with another layer for a realm; it grows to the left as far as it must. */
export function setDigitAt(str: string, i: number, val: number): string {
  const padded = str.padStart(i, '0')
  const at = padded.length - i
  return padded.slice(0, at) + val + padded.slice(at + 1)
}

/** The layers of the five elements in a realm. */
export function layersAt(natal: Natal, i: number): number[] {
  return natal.wu.map(str => digitAt(str, i))
}

/** A realm's overall layer is its lowest. */
export function _minChong(layers: readonly number[]): number {
  return Math.min(MAX_CHONG, ...layers)
}

/** Whether a realm is gathered: every element has a layer there. Only then the row has combat power. */
export function _fullAt(natal: Natal, i: number): boolean {
  return layersAt(natal, i).every(layer => layer > 0)
}

/** The share of a realm that has none of its own. */
function _basePer(natal: Natal, i: number): number {
  return _fullAt(natal, i) ? Math.max(0, natal.zlSc) : 0
}

export function perAt(natal: Natal, i: number): number {
  const own = natal.pers[i - 1]
  return own > 0 ? own : _basePer(natal, i)
}

/** Lower realms without an entry get the share that they fall back on now. */
export function setPer(natal: Natal, i: number, val: number): void {
  while (natal.pers.length < i) natal.pers.push(_basePer(natal, natal.pers.length + 1))
  natal.pers[i - 1] = val
}

export function perText(per: number): string {
  return `${(per / 100).toFixed(2)}%`
}

/** The realm's plainest sword, by which a row's combat power is measured. */
function baseZhanLi(i: number): number {
  return equipZhanLiRaw(i, 0, 0)
}

function rowAt(natal: Natal, jj: number, wxs: number[]): NatalRow {
  const min = _minChong(wxs)
  const per = perAt(natal, jj)
  const acZl = baseZhanLi(jj) * 4 * min
  return {
    jj,
    name: _levelStr[jj],
    wxs,
    min,
    max: Math.max(...wxs),
    per,
    perStr: perText(per),
    chongStr: wxs.map(layer => WX_CH[layer]),
    acZl,
    zl: Math.floor((acZl * per) / FULL_PER),
  }
}

/** The rows from 炼气期 up to the first realm without any layer. */
export function rows(natal: Natal): NatalRow[] {
  const list: NatalRow[] = []
  for (let jj = 1; jj <= MAX_JING_JIE; jj++) {
    const wxs = layersAt(natal, jj)
    if (wxs.every(layer => layer === 0)) break
    list.push(rowAt(natal, jj, wxs))
  }
  return list
}

export function summary(natal: Natal): NatalSummary {
  const all = rows(natal)
  const gathered = all.filter(row => row.min > 0)
  const top = gathered[gathered.length - 1]
  return {
    rows: all,
    count: all.length,
    jj: top?.jj ?? 0,
    xjj: top?.min ?? 0,
    zhanLi: sum(gathered.map(row => row.zl)),
    zhanLiTotal: sum(gathered.map(row => row.acZl)),
  }
}
