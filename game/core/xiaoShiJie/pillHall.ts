// 丹堂: the alchemy materials that come with each claim. They pass the cave's buildings as a crop would, in one go.
import * as farm from '../../pkgWorld/core/farm'
import { djjOf, MAX_ITEM_TIER, QD_TIAN, QUAN, quanEffect, quanMatAdd, quanQdMaxShen } from '../config'
import { rollSeedQuality } from '../random'
import type { ItemCode, Save } from '../save'
import { qdUp } from '../xianZhi'
import { DAN_XUANPU_MUL, DAN_XUANPU_MUL_STAFF, postIndexOf } from './posts'
import { headsOn } from './staff'

/** Materials of one claim, however many days have waited. */
export function matCount(save: Save): number {
  return headsOn(save, postIndexOf('mat'))
}

/** 0 while the hall is closed. */
export function matBoostMul(save: Save): number {
  const count = matCount(save)
  if (count === 0) return 0
  return count > 1 ? DAN_XUANPU_MUL_STAFF : DAN_XUANPU_MUL
}

/** A building that stands draws even where it can raise nothing. */
function rollMaterial(save: Save, cave: farm.Buildings): ItemCode {
  const matAdd = quanEffect(save, QUAN.zaoHua, quanMatAdd, 0)
  let tier = farm.sownTier(djjOf(save), matAdd)
  let quality = rollSeedQuality()
  const refine = () => {
    if (quality < QD_TIAN) quality++
  }
  // In the last realm 造化 has no realm left to add, and adds a quality.
  if (matAdd > 0 && djjOf(save) >= MAX_ITEM_TIER) quality++
  if (farm.rollBuilding(cave, 'xirang')) refine()
  if (farm.rollBuilding(cave, 'cui', farm.QUAL_UP_RATE + farm.chanceOf(cave, 'cui'))) refine()
  if (farm.rollBuilding(cave, 'xuanpu', farm.chanceOf(cave, 'xuanpu') * matBoostMul(save))) {
    if (tier < MAX_ITEM_TIER) tier++
    else refine()
  }
  return `D${tier}A${qdUp(save, quality, quanQdMaxShen, 'D')}`
}

export function matList(save: Save): ItemCode[] {
  const cave = farm.buffsOf(farm.buildLv(save))
  const codes: ItemCode[] = []
  for (let left = matCount(save); left > 0; left--) {
    const code = rollMaterial(save, cave)
    codes.push(code)
    if (farm.rollBuilding(cave, 'liangyi')) codes.push(code)
  }
  return codes
}
