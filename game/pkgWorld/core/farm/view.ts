// All that the cave screen and its probability notice show of the farm. Nothing here changes the field.
import { _levelStr, dongTianStageNames, qualityNames } from '../../../core/config'
import { effDay } from '../../../core/day'
import { getJiYuan } from '../../../core/economy'
import { range } from '../../../core/numbers'
import { tongWaterSub } from '../../../core/pet'
import { QUALITY_LADDER, type Weights } from '../../../core/random'
import type { Save } from '../../../core/save'
import { sowBonus } from '../../../core/xiaoShiJie'
import * as cave from './buildings'
import { grownCount, KIND_NAMES, KINDS, MAX_TIER, waterNeedEff, waterNeedFor } from './crops'
import { canGrow, QUAL_UP_RATE } from './growing'
import { emptyIndex, normalize, type Soil, sowLeft, sownTier } from './soil'
import { growDayOf, hasZaoHua, matAddOf, realmOf, soilOf } from './tending'

/** Why a building cannot rise: it is full, at its realm's cap, the locked fifth, or the realm builds nothing yet. */
type BuildingState = 'full' | 'cap' | 'locked' | 'realm' | 'open'

export interface BuildingRow {
  idx: number
  name: string
  lv: number
  cost: number
  state: BuildingState
}

export interface SlotRow {
  idx: number
  planted: boolean
  name: string
  /** The quality's name; as `growText`, '' for an empty slot. */
  qualityText: string
  /** Grows done, of those needed. */
  waterText: string
  /** The same from 0 to 1. */
  ripeness: number
  /** Grows done today, of those allowed. */
  growText: string
  canGrow: boolean
}

export interface FarmInfo {
  djj: number
  jiYuan: number
  stage: number
  stageInfo: string
  xuanpuOpen: boolean
  buildings: BuildingRow[]
  slots: SlotRow[]
  /** -1 = none */
  emptyIdx: number
  /** Grows that a crop sown now would need. */
  need: number
  growMax: number
  sowMax: number
  sowLeft: number
}

function buildingState(levels: number[], idx: number, djj: number): BuildingState {
  if (levels[idx] === cave.BUILD_MAX_LV) return 'full'
  if (idx === cave.XUANPU_INDEX && !cave.xuanpuUnlocked(levels)) return 'locked'
  if (djj < cave.BUILD_OPEN_DJJ) return 'realm'
  return levels[idx] >= cave.maxLvFor(djj) ? 'cap' : 'open'
}

function slotRows(save: Save, soil: Soil, need: number, growMax: number): SlotRow[] {
  return soil.slots.map((slot, idx) => {
    const { planted, tier, water } = slot
    const day = growDayOf(slot)
    const needed = planted ? waterNeedEff(tier, tongWaterSub(save)) : need
    return {
      idx,
      planted,
      name: planted ? _levelStr[tier] + KIND_NAMES[KINDS.indexOf(slot.kind)] : '空槽位',
      qualityText: planted ? qualityNames[slot.quality] : '',
      waterText: `${water} / ${needed}`,
      ripeness: Math.min(1, water / needed),
      growText: planted ? `${grownCount(slot, day)} / ${growMax}` : '',
      canGrow: canGrow(soil, idx, day, growMax),
    }
  })
}

export function info(save: Save): FarmInfo {
  const djj = realmOf(save)
  const levels = cave.buildLv(save)
  const need = waterNeedEff(sownTier(djj, matAddOf(save)), tongWaterSub(save))
  const growMax = cave.growPerDay(levels, hasZaoHua(save))
  const soil = soilOf(save)
  normalize(soil, djj)
  return {
    djj,
    jiYuan: getJiYuan(save),
    stage: cave.stageOf(levels),
    stageInfo: cave.stageInfo(levels),
    xuanpuOpen: cave.xuanpuUnlocked(levels),
    buildings: cave.BUILD_NAMES.map((name, idx) => ({
      idx,
      name,
      lv: levels[idx],
      cost: cave.upgradeCost(idx),
      state: buildingState(levels, idx, djj),
    })),
    slots: slotRows(save, soil, need, growMax),
    emptyIdx: emptyIndex(soil),
    need,
    growMax,
    sowMax: cave.sowPerDay(levels, sowBonus(save)),
    sowLeft: sowLeft(soil, effDay(soil.lastSow), levels, sowBonus(save)),
  }
}

/** The farm's numbers for the probability notice. */
export interface FarmOdds {
  ladder: Weights
  /** Grows that a crop needs: one sown now, and by realm. */
  water: number
  waters: number[]
  growMax: number
  qualRate: number
  kinds: string[]
  sowPerDay: number
  stages: { name: string; lv: number; mul: number }[]
  builds: {
    names: string[]
    lv: number[]
    perLv: number[]
    maxLv: number
    openDjj: number
    halfLv: number
    /** A level of one of the first four, and of the fifth. */
    cost4: number
    cost5: number
  }
}

export function probExtra(save: Save): FarmOdds {
  const { need, growMax, sowMax } = info(save)
  return {
    ladder: QUALITY_LADDER,
    water: need,
    waters: range(MAX_TIER + 1).map(waterNeedFor),
    growMax,
    qualRate: QUAL_UP_RATE,
    kinds: KIND_NAMES,
    sowPerDay: sowMax,
    stages: cave.STAGE_LV.map((lv, stage) => ({
      name: dongTianStageNames[stage],
      lv,
      mul: cave.wuDaoMul([lv, lv, lv, lv]),
    })),
    builds: {
      names: cave.BUILD_NAMES,
      lv: cave.buildLv(save),
      perLv: cave.BUILD_PER_LV,
      maxLv: cave.BUILD_MAX_LV,
      openDjj: cave.BUILD_OPEN_DJJ,
      halfLv: cave.BUILD_HALF_LV,
      cost4: cave.BUILD_LV_COST,
      cost5: cave.XUANPU_LV_COST,
    },
  }
}
