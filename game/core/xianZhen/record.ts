// The workshop's record and its gem store (灵宝库藏). Only `state` creates the record; what the rest of the game
// reads all the time leaves a mortal's save without it.
import {
  MAX_ITEM_TIER,
  QD_XIAN,
  qualityColors,
  qualityNames,
  wuTaiSlots,
  xianYuOpenDjj,
  xianZhenSeriesAxis,
} from '../config'
import { parseCode } from '../items'
import { dayNOf, recordOf, strictAmount, textOf, wholeFrom } from '../repair'
import type { ItemCode, Save, XianZhen } from '../save'
import { fitGems, type Gem, isEquipCode, isGemCode, nameOf, parseGem, unitValOf } from './gems'

type Store = XianZhen['gems']

export interface StoredGem extends Gem {
  count: number
  name: string
  qdName: string
  color: string
  axis: string // what it raises
  val: number // by how much
}

/** A five-primordial pill: H, the realm of its brewing, its kind's letter and the quality 仙. */
export function isWuTaiCode(code: ItemCode): boolean {
  const pill = parseCode(code)
  if (pill?.cat !== 'H' || pill.qd !== QD_XIAN) return false
  return wuTaiSlots.includes(pill.slot) && pill.tier >= xianYuOpenDjj && pill.tier <= MAX_ITEM_TIER
}

function putInto(store: Store, code: ItemCode): void {
  store[code] = (store[code] ?? 0) + 1
}

function storeOf(value: unknown): Store {
  const store: Store = {}
  for (const [code, stored] of Object.entries(recordOf(value))) {
    const count = strictAmount(stored)
    if (isGemCode(code) && count > 0 && Number.isInteger(count)) store[code] = count
  }
  return store
}

/** A gem that doesn't fit its equipment is never lost: it goes back into the store. */
function imbuedOf(value: unknown, store: Store): XianZhen['gem'] {
  const imbued: XianZhen['gem'] = {}
  for (const [equip, stored] of Object.entries(recordOf(value))) {
    if (!isEquipCode(equip)) continue
    const { fitted, spare } = fitGems(equip, stored)
    if (fitted.length > 0) imbued[equip] = fitted.map(gem => gem.code)
    for (const gem of spare) putInto(store, gem.code)
  }
  return imbued
}

export function state(save: Save): XianZhen {
  const stored = recordOf(save.xianZhen)
  const pend = textOf(stored.pend)
  const gems = storeOf(stored.gems)
  if (stored.breakCut !== 1) delete stored.breakCut
  const record = Object.assign(stored, {
    box: dayNOf(stored.box),
    boxSalt: strictAmount(stored.boxSalt),
    daoBox: dayNOf(stored.daoBox),
    daoBoxSalt: strictAmount(stored.daoBoxSalt),
    refine: dayNOf(stored.refine),
    refineSalt: strictAmount(stored.refineSalt),
    takeSalt: strictAmount(stored.takeSalt),
    pend: isWuTaiCode(pend) ? pend : '',
    gems,
    gem: imbuedOf(stored.gem, gems),
  })
  save.xianZhen = record
  return record
}

export function gemCountOf(save: Save, code: ItemCode): number {
  return Math.floor(strictAmount(save.xianZhen?.gems?.[code]))
}

/** By series, the finest first. */
export function gemList(save: Save): StoredGem[] {
  const rows: StoredGem[] = []
  for (const [code, count] of Object.entries(state(save).gems)) {
    const gem = parseGem(code)!
    const qdName = qualityNames[gem.qd]
    const [axis, val] = [xianZhenSeriesAxis[gem.si], unitValOf(gem.series, gem.qd)]
    rows.push({ ...gem, count, name: nameOf(gem), qdName, color: qualityColors[qdName], axis, val })
  }
  return rows.sort((a, b) => a.si - b.si || b.qd - a.qd)
}

export function addGem(save: Save, code: ItemCode): void {
  putInto(state(save).gems, code)
}

/** False, changing nothing, unless the store holds that many. */
export function takeGem(save: Save, code: ItemCode, n: number): boolean {
  const store = save.xianZhen?.gems
  const taken = wholeFrom(0, n)
  const left = gemCountOf(save, code) - taken
  if (!store || !isGemCode(code) || taken < 1 || left < 0) return false
  if (left > 0) store[code] = left
  else delete store[code]
  return true
}
