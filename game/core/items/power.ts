// 战力: what worn equipment adds to combat power, and how every screen writes combat power.
import { MAX_ITEM_TIER } from '../config'
import type { ItemCode } from '../save'
import { EQUIP_LETTERS, parseCode } from './codes'

/** By quality digit, 黄 to 神; any other digit counts as 仙. */
const QMUL = [0.5, 1, 2, 4, 8, 12]
const QMUL_XIAN = QMUL[4]
const SWORD_MUL = 1.2

/** Each realm's equipment is worth about ten times that of the realm below; tier 0 is worth nothing. */
export function equipZhanLiRaw(tier: number, slotDex: number, qd: number): number {
  let base = 0
  for (let i = 1; i <= Math.min(tier, MAX_ITEM_TIER); i++) base += 100 * 10 ** (i - 1)
  return Math.ceil(base * (slotDex === 0 ? SWORD_MUL : 1) * (QMUL[qd] ?? QMUL_XIAN))
}

/** An item above the holder's realm counts as one of that realm, times `overMul`. */
function valueFor(code: ItemCode, djj: number, overMul: number): number {
  const item = parseCode(code)
  if (item?.cat !== 'A') return 0
  const power = equipZhanLiRaw(Math.min(item.tier, djj), EQUIP_LETTERS.indexOf(item.slot), item.qd)
  return item.tier > djj ? power * overMul : power
}

/** What the item adds for a holder of major realm `djj`. */
export function equipZhanLiOf(code: ItemCode, djj: number): number {
  return valueFor(code, djj, 2)
}

/** The same for a holder whose realm is suppressed: his own items are no longer above it, so none is doubled. */
export function equipZhanLiCap(code: ItemCode, djj: number): number {
  return valueFor(code, djj, 1)
}

const UNITS = [
  { from: 1e20, word: '垓', decimals: 2 },
  { from: 1e16, word: '京', decimals: 2 },
  { from: 1e12, word: '兆', decimals: 2 },
  { from: 1e8, word: '亿', decimals: 1 },
  { from: 1e4, word: '万', decimals: 1 },
]

/** Combat power as the player reads it. Unlike fortune it is never shown in thousands. */
export function fmtZl(zl: number): string {
  if (!Number.isFinite(zl)) return '0'
  const unit = UNITS.find(({ from }) => zl >= from)
  if (!unit) return String(zl)
  const amount = zl / unit.from
  const text = amount < 1e21 ? amount.toFixed(unit.decimals) : amount.toExponential(2).replace('e+', '×10^')
  return text + unit.word
}
