// How the treasure grows: 祭炼 scatters the layers of any item over the row of its realm, and a 转灵丹 raises a row's
// share.
import { _levelStr, djjOf } from '../config'
import { pickOne, rollInt } from '../draws'
import {
  BAG_KEYS,
  type BagEntry,
  countInBag,
  type Item,
  isEmpty,
  parseBag,
  parseCode,
  removeFromBag,
  sortGoods,
} from '../items'
import { clamp, range } from '../numbers'
import { done, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { refreshZhanLi } from '../xiuwei'
import {
  _fullAt,
  _minChong,
  FULL_PER,
  fromStr,
  layersAt,
  MAX_CHONG,
  MAX_JING_JIE,
  type Natal,
  perAt,
  perText,
  rows,
  setDigitAt,
  setPer,
  toStr,
} from './record'

/** The common share from the first refining on. */
const DEFAULT_ZLSC = 1000

/** What a share gains, from and to, in ten-thousandths. */
type Gain = readonly [min: number, max: number]
const REFINE_GAIN: Gain = [500, 1500]
const TRANSFER_GAIN: Gain = [1000, 3000]

/** From 仙 on a better quality brings no more layers. */
const RICHEST_QD = 4

const hasRow = (tier: number) => tier >= 1 && tier <= MAX_JING_JIE

function isTransferPill(item: Item | null): item is Item {
  return item?.cat === 'B' && item.slot === 'B' && item.qd === 0
}

/** The layers that a material brings. */
export function chongShuOf(code: ItemCode): number {
  const item = parseCode(code)
  return item ? 2 ** Math.min(item.qd, RICHEST_QD) : 0
}

/** Realms are refined in order, and none above the owner's. */
export function maxRefineTier(natal: Natal, ownerDjj: number): number {
  return clamp(ownerDjj, 0, rows(natal).length + 1)
}

export function materialsFor(save: Save, maxTier: number): BagEntry[] {
  const held = parseBag(BAG_KEYS.map(key => save[key]).join(';'))
  return sortGoods(held.filter(({ code }) => (parseCode(code)?.tier ?? Infinity) <= maxTier))
}

/** The realms that a transfer pill can raise: the gathered ones. */
export function eligibleJJ(natal: Natal): number[] {
  return rows(natal)
    .filter(row => row.min > 0)
    .map(row => row.jj)
}

/** The transfer pills of the realms `tiers`; without that list, of the realms from `minJj` on. */
export function zhuanLingDans(save: Save, minJj: number, tiers?: readonly number[]): BagEntry[] {
  const pills = parseBag(save.danYaoBag).filter(({ code }) => {
    const item = parseCode(code)
    return isTransferPill(item) && (tiers ? tiers.includes(item.tier) : item.tier >= minJj)
  })
  return sortGoods(pills)
}

function _pickFreeWx(layers: readonly number[]): number {
  return pickOne(range(layers.length).filter(wx => layers[wx] < MAX_CHONG))
}

/** Places layers one by one and tells how many found room. One that hits a full element is drawn again. */
function scatter(layers: number[], count: number): number {
  let placed = 0
  for (; placed < count && _minChong(layers) < MAX_CHONG; placed++) {
    const wx = rollInt(0, layers.length - 1)
    layers[layers[wx] < MAX_CHONG ? wx : _pickFreeWx(layers)]++
  }
  return placed
}

function raisePer(natal: Natal, jj: number, gain: Gain): void {
  setPer(natal, jj, Math.min(FULL_PER, perAt(natal, jj) + rollInt(...gain)))
}

function store(save: Save, natal: Natal): void {
  save.benMing = toStr(natal)
  refreshZhanLi(save)
}

/** 祭炼. The share rises only together with the realm's lowest layer. */
export function refine(save: Save, code: ItemCode): Result<{ added: number; jj: number }> {
  const natal = fromStr(save.benMing)
  const jj = parseCode(code)?.tier ?? 0
  const nextRow = rows(natal).length + 1
  const layers = layersAt(natal, jj)
  const before = _minChong(layers)
  if (isEmpty(code)) return refuse('请先选择祭炼材料')
  if (countInBag(save, code) < 1) return refuse('祭炼材料不足，请重新选择...')
  if (!hasRow(jj)) return refuse('祭炼材料境界异常...')
  if (jj > djjOf(save)) return refuse('本命法宝祭炼不能超过自身境界！')
  if (jj > nextRow) return refuse(`本命法宝需按境界依次祭炼，当前最高可祭炼${_levelStr[nextRow]}...`)
  if (before === MAX_CHONG) return refuse('本命法宝每个境界最高祭炼至九重！')

  removeFromBag(save, code, 1)
  if (natal.zlSc <= 0) natal.zlSc = DEFAULT_ZLSC
  const added = scatter(layers, chongShuOf(code))
  natal.wu = natal.wu.map((str, wx) => setDigitAt(str, jj, layers[wx]))
  if (_minChong(layers) > before) raisePer(natal, jj, REFINE_GAIN)
  store(save, natal)
  return done(`祭炼成功，${_levelStr[jj]}本命法宝增长${added}重五行属性`, { added, jj })
}

/** 转灵: raises the share of the pill's own realm. */
export function zhuanLing(save: Save, code: ItemCode): Result<{ jj: number }> {
  const natal = fromStr(save.benMing)
  const rowCount = rows(natal).length
  const pill = parseCode(code)
  if (rowCount === 0) return refuse('请先进行本命法宝祭炼!')
  if (isEmpty(code)) return refuse('请先选择一颗转灵丹！')
  if (!isTransferPill(pill)) return refuse('该物品不是转灵丹...')
  if (countInBag(save, code) < 1) return refuse('转灵丹不足，请重新选择...')
  const jj = pill.tier
  const realm = _levelStr[jj]
  const before = perAt(natal, jj)
  if (!hasRow(jj)) return refuse('转灵丹境界异常...')
  if (jj > rowCount) return refuse(`本命法宝需按境界依次祭炼，请先连续祭炼至${realm}...`)
  if (!_fullAt(natal, jj)) return refuse(`${realm}五行未齐聚，无法提升该境界战力比例...`)
  if (before >= FULL_PER) return refuse(`${realm}战力已达到上限，重置战力失败...`)

  removeFromBag(save, code, 1)
  raisePer(natal, jj, TRANSFER_GAIN)
  store(save, natal)
  return done(`成功提升${realm}本命法宝战力比例（${perText(before)} → ${perText(perAt(natal, jj))}）`, { jj })
}
