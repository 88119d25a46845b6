// The player at work in the field: what realm, authority, artifact, beast and small world make of the field's rules,
// and where the harvest goes.
import {
  djjOf,
  hasQuanbing,
  QUAN,
  quanEffect,
  quanHarvestAdd,
  quanMatAdd,
  quanQdMaxShen,
} from '../../../core/config'
import { effDay } from '../../../core/day'
import { addAllToBag, type BagEntry, getGoods } from '../../../core/items'
import { getJson, setJson } from '../../../core/jsonText'
import { tongPieceAdd, tongRateAdd, tongWaterSub } from '../../../core/pet'
import { rollSeedQuality } from '../../../core/random'
import { done, type Result, refuse } from '../../../core/result'
import type { DateKey, Save } from '../../../core/save'
import { consume, hasKind } from '../../../core/tianShenQi'
import { qdUp } from '../../../core/xianZhi'
import * as xiaoShiJie from '../../../core/xiaoShiJie'
import { buffsOf, buildLv, growPerDay, sowPerDay } from './buildings'
import { categoryOf, KINDS, type Slot, waterNeedEff } from './crops'
import { type GrowBuffs, type Grown, grow } from './growing'
import { canSow, emptyIndex, mendSoil, normalize, remove, type Soil, sow, tierSync } from './soil'

/** 蜕凡期 farms as 炼气期 does. */
export const realmOf = (save: Save) => Math.max(1, djjOf(save))
export const hasZaoHua = (save: Save) => hasQuanbing(save, QUAN.zaoHua)
export const matAddOf = (save: Save) => quanEffect(save, QUAN.zaoHua, quanMatAdd, 0)

/** A copy: an action that changes it writes it back. */
export function soilOf(save: Save): Soil {
  return mendSoil(getJson<unknown>(save, 'peiYu', null), realmOf(save))
}

export function growDayOf(slot?: Slot): DateKey {
  return effDay(slot?.growDay?.date || slot?.lastGrow)
}

/**
 * Before the cave is shown: the slots and crops catch up with their owner's realm, and the small world settles its day.
 * `changed` asks for the save to be written; `msg` is '' unless crops have risen.
 */
export function settle(save: Save): { changed: boolean; msg: string } {
  const soil = soilOf(save)
  const slots = soil.slots.length
  normalize(soil, realmOf(save))
  const raised = tierSync(soil, realmOf(save), hasZaoHua(save))
  const caughtUp = soil.slots.length > slots || raised > 0
  if (caughtUp) setJson(save, 'peiYu', soil)
  const { grew } = xiaoShiJie.settle(save)
  return {
    changed: caughtUp || grew,
    msg: raised > 0 ? `造化权柄：${raised} 株灵材境界随你提升，成熟需更多培育` : '',
  }
}

/** Sows the kind `dex` of `KIND_NAMES`. Seeds cost nothing. */
export function sowKind(save: Save, dex: number): Result {
  const soil = soilOf(save)
  const day = effDay(soil.lastSow)
  const lv = buildLv(save)
  const extra = xiaoShiJie.sowBonus(save)
  const kind = KINDS[dex]
  if (!canSow(soil, day, lv, extra))
    return refuse(`今日播种已满${sowPerDay(lv, extra)}次，明日再来...`, 'day')
  if (!kind) return refuse('材料类型无效...', 'kind')
  const buffs = {
    ...buffsOf(lv),
    zaohua: hasZaoHua(save),
    matAdd: matAddOf(save),
    quanUp: (quality: number) => qdUp(save, quality, quanQdMaxShen, categoryOf(kind)),
  }
  const sown = sow(soil, emptyIndex(soil), realmOf(save), rollSeedQuality(), kind, day, buffs, lv, extra)
  setJson(save, 'peiYu', soil)
  return sown
}

function growBuffs(save: Save): GrowBuffs {
  const lv = buildLv(save)
  const jingping = hasKind(save, 'jingping')
  return {
    ...buffsOf(lv),
    growMax: growPerDay(lv, hasZaoHua(save)),
    zaohua: hasZaoHua(save),
    harvestAdd: quanEffect(save, QUAN.zaoHua, quanHarvestAdd, 0),
    yangliu: jingping || hasKind(save, 'yangliu'),
    jingping,
    rateAdd: tongRateAdd(save),
    pieceAdd: tongPieceAdd(save),
  }
}

/** What had a hand in a grow. */
function remarksOn(grown: Grown, buffs: GrowBuffs): string[] {
  const remarks: string[] = []
  if (grown.yangliu) remarks.push(`${buffs.jingping ? '玉净瓶' : '杨柳枝'}·品质必定提升`)
  else if (grown.hit) remarks.push('品质提升！')
  if (grown.jingping) remarks.push('玉净瓶·必定留种')
  if (grown.mature && grown.tongPiece) remarks.push(`司丹·当日首收 +${buffs.pieceAdd} 件`)
  return remarks
}

const withRemarks = (msg: string, remarks: string[]) => msg + remarks.map(remark => `（${remark}）`).join('')

/** Grows one crop. Its harvest goes into `basket`, so that many crops make one trip to the bags. */
function tend(save: Save, soil: Soil, idx: number, basket: BagEntry[]): Result {
  const slot: Slot | undefined = soil.slots[idx]
  const buffs = growBuffs(save)
  const grown = grow(soil, idx, growDayOf(slot), waterNeedEff(slot?.tier ?? 1, tongWaterSub(save)), buffs)
  if (!grown.ok) return grown
  if (grown.yangliu || grown.jingping) consume(save)
  const remarks = remarksOn(grown, buffs)
  if (!grown.mature) return done(withRemarks(grown.msg, remarks))

  const count = grown.codes.length
  basket.push({ code: grown.code, count })
  const prosperity = xiaoShiJie.gainHarvest(save, grown.tier)
  if (prosperity > 0) remarks.push(`繁荣度 +${prosperity}`)
  return done(
    withRemarks(`灵材成熟，收获${getGoods(grown.code).name}${count > 1 ? ` ×${count}` : ''}`, remarks),
  )
}

/** Refuses with the reason 'empty' or 'day'. */
export function growOne(save: Save, idx: number): Result {
  const soil = soilOf(save)
  const basket: BagEntry[] = []
  const result = tend(save, soil, idx, basket)
  if (!result.ok) return result
  addAllToBag(save, basket)
  setJson(save, 'peiYu', soil)
  return result
}

/** Once for every crop that can, from the top: the artifact and the day's first harvest go to the first that uses them. */
export function growAll(save: Save): Result {
  const soil = soilOf(save)
  const basket: BagEntry[] = []
  const grown = soil.slots.map((_, idx) => tend(save, soil, idx, basket)).filter(result => result.ok).length
  if (grown === 0) return refuse('今日灵田已无可培育的株...', 'day')
  addAllToBag(save, basket)
  setJson(save, 'peiYu', soil)
  return done(`一键培育 ${grown} 株${basket.length > 0 ? `，成熟 ${basket.length} 株` : ''}`)
}

export function removeCrop(save: Save, idx: number): Result {
  const soil = soilOf(save)
  const result = remove(soil, idx)
  if (result.ok) setJson(save, 'peiYu', soil)
  return result
}
