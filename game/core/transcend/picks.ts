// What the fruits let the player take into the next life: a physique, a beast, treasures, the main root.
import {
  type Root,
  transcendGroupTier,
  WuXing,
  xianBaoBornTier,
  xianBaoSlots,
  xianLingOf,
  yiLingOf,
} from '../config'
import { range } from '../numbers'
import { LC_NAMES, levelOf } from '../pet'
import { amountOf, paddedList } from '../repair'
import { done, type Refusal, type Result, refuse } from '../result'
import type { Save } from '../save'
import { TIZHI } from '../tiZhi'
import { slotLv, slotName } from '../xianBao'
import * as xianTi from '../xianTi'
import { groupVal } from './fruits'
import { state } from './record'

/** The share of a beast's level that is shown before 灵宠伴生 is owned: that of its first tier. */
const FIRST_PET_SHARE = 0.5

export interface BodyOption {
  id: number
  name: string
  tier: number
}

export interface PetOption {
  id: number
  name: string
  level: number
  inherit: number // its level in the next life
}

interface TreasureOption {
  i: number
  name: string
  lv: number
  picked: boolean
}

/** An immortal root, a variant root or one of the five elements. */
export interface MainLing extends Root {
  kind: 'xian' | 'yi' | 'wu'
}

/** The held physique and the severed ones, the highest tier first. */
export function bodyOptions(save: Save): BodyOption[] {
  const { id: held, sac } = xianTi.state(save)
  return (held < 0 ? sac : [held, ...sac])
    .map(id => ({ id, name: TIZHI[id].name, tier: TIZHI[id].tier }))
    .sort((a, b) => b.tier - a.tier || a.id - b.id)
}

export function pickBody(save: Save, id: number): { ok: true; bodyId: number; name: string } | Refusal {
  const record = state(save)
  const tier = transcendGroupTier(save, 'daoBody')
  if (tier === 0) return refuse('尚未取得「道体天成」道果')
  if (tier > 1) return refuse('已承元始道体，不再另择体质')
  const body = bodyOptions(save).find(option => option.id === Math.floor(id))
  if (!body) return refuse('无此体质')
  record.bodyId = body.id
  return { ok: true, bodyId: body.id, name: body.name }
}

export function petOptions(save: Save): PetOption[] {
  const share = groupVal(save, 'petBorn', 'pet', FIRST_PET_SHARE)
  return LC_NAMES.map((name, id) => {
    const level = levelOf(save, id)
    return { id, name, level, inherit: Math.floor(level * share) }
  })
}

export function pickPet(save: Save, id: number): { ok: true; petId: number; name: string } | Refusal {
  const record = state(save)
  if (transcendGroupTier(save, 'petBorn') === 0) return refuse('尚未取得「灵宠伴生」道果')
  const pet = petOptions(save)[Math.floor(id)]
  if (!pet) return refuse('无此灵宠')
  record.petId = pet.id
  return { ok: true, petId: pet.id, name: pet.name }
}

export function xianBaoOptions(save: Save): TreasureOption[] {
  const { xbPick } = state(save)
  if (xianBaoBornTier(save) === 0) return []
  return range(xianBaoSlots)
    .map(i => ({ i, name: slotName(save, i), lv: slotLv(save, i), picked: xbPick.includes(i) }))
    .filter(option => option.lv > 0)
}

function toggleTreasure(save: Save, i: number): Result {
  const record = state(save)
  const most = xianBaoBornTier(save)
  if (most === 0) return refuse('尚未取得「仙宝伴生」道果', 'fruit')
  const treasure = xianBaoOptions(save).find(option => option.i === i)
  if (!treasure) return refuse('该仙宝槽尚未开启，或尚无仙宝', 'slot')
  if (treasure.picked) {
    record.xbPick = record.xbPick.filter(other => other !== i)
    return done(`已取消继承「${treasure.name}」`)
  }
  if (record.xbPick.length >= most) return refuse(`最多继承 ${most} 件（可先取消已选）`, 'max')
  record.xbPick.push(i)
  return done(`已选继承「${treasure.name}」`)
}

/** Picks a treasure, or drops a picked one. */
export function pickXianBao(save: Save, i: number): Result & { pick: number[] } {
  return { ...toggleTreasure(save, Math.floor(i)), pick: [...state(save).xbPick] }
}

/** The strongest root of the highest kind. */
export function mainRoot({ xian, yi, cur }: { xian: Root; yi: Root; cur: unknown }): MainLing {
  if (xian.idx >= 0 && xian.val > 0) return { kind: 'xian', ...xian }
  if (yi.idx >= 0 && yi.val > 0) return { kind: 'yi', ...yi }
  const elements = paddedList(cur, WuXing.length, amountOf)
  const val = Math.max(...elements)
  return { kind: 'wu', idx: elements.indexOf(val), val }
}

/** As it is stored: no intent or bonus counts. */
export function mainLingOf(save: Save): MainLing {
  return mainRoot({ xian: xianLingOf(save), yi: yiLingOf(save), cur: save.lingGen?.cur })
}

/** What 灵根天成 leaves of a root in the next life. */
export function inheritedRoot(save: Save, val: number): number {
  return Math.round(val * groupVal(save, 'lingTian', 'ling'))
}
