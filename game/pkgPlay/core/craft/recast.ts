// 重铸: one item and one pill make one other item, without chance and without fortune. A transfer pill (转灵丹)
// changes the item's type; a spirit-raise pill (升灵丹) lifts it to the pill's realm, or there to 天 quality.
import { _levelStr, djjOf, QD_TIAN, qualityNames, shengXianDan } from '../../../core/config'
import {
  addToBag,
  countInBag,
  EQUIP_LETTERS,
  type Item,
  parseBag,
  parseCode,
  removeAllFromBag,
  sortGoods,
} from '../../../core/items'
import { done, type Refusal, type Result, refuse } from '../../../core/result'
import type { ItemCode, Save } from '../../../core/save'
import { GEM_KEEP_MSG, spareCount } from '../../../core/xianZhen'
import { type CraftRow, type NamedItem, named, rowOf } from './rows'

/** '' = neither. From 真仙境 on the code of a spirit-raise pill is an ascension pill's (升仙丹). */
type PillKind = 'zhuanling' | 'shengling' | ''

const PILL_SLOTS = 'AB'

export function pillKindOf(code: ItemCode): PillKind {
  const pill = parseCode(code)
  if (pill?.cat !== 'B' || pill.slot !== 'B') return ''
  if (pill.qd === 0) return 'zhuanling'
  return pill.qd === QD_TIAN ? 'shengling' : ''
}

function pillOf(code: ItemCode, kind: PillKind): Item | null {
  return pillKindOf(code) === kind ? parseCode(code) : null
}

/** Equipment and pills can be recast. */
function recastable(code: ItemCode): Item | null {
  const item = parseCode(code)
  return item?.cat === 'A' || item?.cat === 'B' ? item : null
}

const codeOf = ({ cat, tier, slot, qd }: Item): ItemCode => `${cat}${tier}${slot}${qd}`

/** The pieces in the bag, less the one that carries the gems. */
export function workableCount(save: Save, code: ItemCode): number {
  return spareCount(save, { code, count: countInBag(save, code) })
}

/** What can be recast. No pill works on its own kind, which is left out once such a pill is chosen. */
export function zhuanLingCandidates(save: Save, pillKind: PillKind = ''): CraftRow[] {
  const entries = [...parseBag(save.equipBag), ...parseBag(save.danYaoBag)]
    .filter(({ code }) => recastable(code) && !(pillKind && pillKindOf(code) === pillKind))
    .map(entry => ({ code: entry.code, count: spareCount(save, entry) }))
  return sortGoods(entries.filter(({ count }) => count > 0)).map(rowOf)
}

/** What a type transfer can make of an item. */
export function zhuanLingOptions(code: ItemCode): NamedItem[] {
  const item = recastable(code)
  if (!item || pillKindOf(code) === 'zhuanling') return []
  const slots = [...(item.cat === 'A' ? EQUIP_LETTERS : PILL_SLOTS)].filter(slot => slot !== item.slot)
  return slots.map(slot => named(codeOf({ ...item, slot })))
}

function pillRows(save: Save, kind: PillKind, serves: (tier: number) => boolean): CraftRow[] {
  const entries = parseBag(save.danYaoBag).filter(({ code }) => {
    const pill = pillOf(code, kind)
    return pill && serves(pill.tier)
  })
  return sortGoods(entries).map(rowOf)
}

export function zhuanLingPills(save: Save, tier?: number): CraftRow[] {
  return pillRows(save, 'zhuanling', pillTier => tier === undefined || pillTier === tier)
}

function shengLingPills(save: Save): CraftRow[] {
  return pillRows(save, 'shengling', tier => !shengXianDan[tier])
}

/** The pills on offer for an item: the transfer pills of its realm, and every spirit-raise pill. '' = no item. */
export function recastPills(save: Save, code: ItemCode): CraftRow[] {
  const item = parseCode(code)
  return sortGoods([...(item ? zhuanLingPills(save, item.tier) : []), ...shengLingPills(save)])
}

function whyNotAtHand(save: Save, code: ItemCode): Refusal | null {
  if (countInBag(save, code) < 1) return refuse('背包中没有该宝物...')
  return workableCount(save, code) < 1 ? refuse(GEM_KEEP_MSG) : null
}

function recast(save: Save, code: ItemCode, pillCode: ItemCode, target: ItemCode, count: number): NamedItem {
  removeAllFromBag(save, [
    { code, count },
    { code: pillCode, count },
  ])
  addToBag(save, target, count)
  return named(target)
}

const gotOne = ({ code, name }: NamedItem) => `获得一${code.startsWith('A') ? '件' : '颗'}${name}`

function whyNoTransfer(save: Save, code: ItemCode, pillCode: ItemCode, tarCode: ItemCode): Refusal | null {
  const item = recastable(code)
  if (!item) return refuse('未选择需要转灵的装备或丹药，转灵失败！')
  const missing = whyNotAtHand(save, code)
  if (missing) return missing
  if (pillKindOf(code) === 'zhuanling') return refuse('转灵丹不可用于转灵转灵丹...')
  const pill = pillOf(pillCode, 'zhuanling')
  if (!pill) return refuse('未选择转灵丹，转灵失败！')
  const realm = _levelStr[item.tier] ?? ''
  if (pill.tier !== item.tier) return refuse(`当前装备丹药为${realm}，请选择${realm}的转灵丹！`)
  if (countInBag(save, pillCode) < 1) return refuse('转灵丹不足，请重新选择...')
  return zhuanLingOptions(code).some(option => option.code === tarCode) ? null : refuse('请选择转灵结果...')
}

/** 转灵: one piece becomes `tarCode`, one of its options. */
export function zhuanLing(
  save: Save,
  code: ItemCode,
  pillCode: ItemCode,
  tarCode: ItemCode,
): Result<NamedItem> {
  const refusal = whyNoTransfer(save, code, pillCode, tarCode)
  if (refusal) return refusal
  const product = recast(save, code, pillCode, tarCode, 1)
  return done(`${gotOne(product)}！`, product)
}

/** How many pieces a batch transfer would take. */
export function zhuanLingMax(save: Save, code: ItemCode, pillCode: ItemCode): number {
  return Math.min(workableCount(save, code), countInBag(save, pillCode))
}

/** 批量转灵: as many pieces as there are pills for. */
export function zhuanLingBatch(
  save: Save,
  code: ItemCode,
  pillCode: ItemCode,
  tarCode: ItemCode,
): Result<NamedItem & { n: number }> {
  const refusal = whyNoTransfer(save, code, pillCode, tarCode)
  if (refusal) return refusal
  const n = zhuanLingMax(save, code, pillCode)
  const product = recast(save, code, pillCode, tarCode, n)
  return done(`批量转灵 ${n} 件，获得 ${product.name}`, { ...product, n })
}

/** The product of a spirit raise, or why there is none. */
type RaiseTarget = NamedItem | { err: string }

function shengLingTarget(save: Save, item: Item, pill: Item): RaiseTarget {
  if (shengXianDan[pill.tier]) return { err: '升仙丹不可用于升灵...' }
  if (pill.tier > djjOf(save)) return { err: '升灵丹境界高于自身境界，无法使用...' }
  if (pillKindOf(codeOf(item)) === 'shengling') return { err: '升灵丹不可用于提升升灵丹...' }
  if (item.tier > pill.tier) return { err: '原宝物境界高于升灵丹，无法升灵...' }
  if (item.tier < pill.tier) return named(codeOf({ ...item, tier: pill.tier }))
  if (item.qd < QD_TIAN) return named(codeOf({ ...item, qd: QD_TIAN }))
  return { err: `原宝物已是${qualityNames[item.qd] ?? ''}品，无法再升灵...` }
}

/** Null unless the two are an item and a spirit-raise pill. */
export function shengLingPreview(save: Save, code: ItemCode, pillCode: ItemCode): RaiseTarget | null {
  const [item, pill] = [recastable(code), pillOf(pillCode, 'shengling')]
  return item && pill && shengLingTarget(save, item, pill)
}

/** 升灵 */
export function shengLing(save: Save, code: ItemCode, pillCode: ItemCode): Result<NamedItem> {
  if (!recastable(code)) return refuse('未选择需要重铸的装备或丹药，重铸失败！')
  const missing = whyNotAtHand(save, code)
  if (missing) return missing
  const target = shengLingPreview(save, code, pillCode)
  if (!target) return refuse('未选择升灵丹，重铸失败！')
  if ('err' in target) return refuse(target.err)
  if (countInBag(save, pillCode) < 1) return refuse('升灵丹不足，请重新选择...')
  const product = recast(save, code, pillCode, target.code, 1)
  return done(`重铸成功！${gotOne(product)}`, product)
}
