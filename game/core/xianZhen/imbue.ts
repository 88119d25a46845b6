// 炼入 and 剥离: a gem goes into equipment for nothing, and comes out only at the price of one piece of it.
import { countInBag, EMPTY, getGoods, parseBag, removeFromBag, sortGoods, wornOf } from '../items'
import { done, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { refreshZhanLi, totalZhanLi } from '../xiuwei'
import { isEquipCode, nameOf, parseGem, slotsOfEquip, unitValOf } from './gems'
import { addGem, gemCountOf, state, takeGem } from './record'
import { gemsIn, gemsOf, isWorn, jiuZhuanMul } from './worn'

export interface ImbueRow {
  code: ItemCode
  name: string
  color: string
  count: number
  worn: boolean // and not in the bag as well
  gems: ItemCode[]
  slots: number
  used: number
  imbued: boolean
  full: boolean
  dup: boolean // it holds the series of the gem in question
}

export interface ImbuePreview {
  zone: number // what the gem adds to the gems' factor on combat power; 0 for the series that only act in a fight
  worn: boolean
  total: number // combat power now, and with the gem; both 0 unless the equipment is worn
  next: number
  gain: number
}

export function holdsSeriesOf(save: Save, equip: ItemCode, gemCode?: ItemCode): boolean {
  return gemsIn(save, equip).some(gem => gem.series === parseGem(gemCode)?.series)
}

const isOwned = (save: Save, equip: ItemCode) => isWorn(save, equip) || countInBag(save, equip) > 0

export function imbue(save: Save, gemCode: ItemCode, equip: ItemCode): Result {
  const record = state(save)
  const gem = parseGem(gemCode)
  if (!gem || gemCountOf(save, gemCode) < 1) return refuse('灵宝库藏中没有该先天灵宝...')
  if (!isEquipCode(equip)) return refuse('仅可将先天灵宝炼入于装备...')
  if (!isOwned(save, equip)) return refuse('背包与身上均无该装备...')
  const held = gemsOf(save, equip)
  const slots = slotsOfEquip(equip)
  if (held.length >= slots) return refuse(`该装备已炼入 ${held.length}/${slots} 枚先天灵宝，无空余槽位...`)
  if (holdsSeriesOf(save, equip, gemCode)) return refuse('同一件装备同一系列仅可炼入 1 枚先天灵宝...')
  takeGem(save, gemCode, 1)
  record.gem[equip] = [...held, gemCode]
  refreshZhanLi(save)
  return done(`已将『${nameOf(gem)}』炼入『${getGoods(equip).name}』（${held.length + 1}/${slots} 槽）`)
}

/** Takes all gems back and destroys one piece: the worn one, if there is one. */
export function strip(save: Save, equip: ItemCode): Result {
  const record = state(save)
  const gems = gemsIn(save, equip)
  if (gems.length === 0) return refuse('该装备未炼入先天灵宝...')
  if (!isOwned(save, equip)) return refuse('已无该装备底材，灵宝无法取回...')
  const worn = isWorn(save, equip)
  if (worn) save.usingEquip = wornOf(save).map(code => (code === equip ? EMPTY : code))
  else removeFromBag(save, equip, 1)
  delete record.gem[equip]
  for (const gem of gems) addGem(save, gem.code)
  refreshZhanLi(save)
  const which = nameOf(gems[0]) + (gems.length > 1 ? ' 等' : '')
  const unworn = worn ? '（穿戴中的装备已自动卸下并销毁）' : ''
  return done(`已剥离 ${gems.length} 枚先天灵宝（${which}），底材损毁${unworn}`)
}

/** All equipment in the bag and on the body, each code once. */
export function equipListForImbue(save: Save, gemCode?: ItemCode): ImbueRow[] {
  state(save)
  const owned = parseBag(save.equipBag).map(entry => ({ ...entry, worn: false }))
  for (const code of wornOf(save)) {
    if (!owned.some(entry => entry.code === code)) owned.push({ code, count: 1, worn: true })
  }
  return sortGoods(owned.filter(({ code }) => isEquipCode(code))).map(entry => {
    const { name, color } = getGoods(entry.code)
    const gems = gemsOf(save, entry.code)
    const [slots, used] = [slotsOfEquip(entry.code), gems.length]
    const dup = holdsSeriesOf(save, entry.code, gemCode)
    return { ...entry, name, color, gems, slots, used, imbued: used > 0, full: used >= slots, dup }
  })
}

/** The real total, roundings and all, of a player just like this one but for the gems of one piece. */
function zhanLiWith(save: Save, equip: ItemCode, gems: ItemCode[]): number {
  return totalZhanLi({
    ...save,
    xianZhen: { ...save.xianZhen, gem: { ...save.xianZhen?.gem, [equip]: gems } },
  })
}

export function imbuePreview(save: Save, gemCode: ItemCode, equip: ItemCode): ImbuePreview {
  const nothing = { zone: 0, worn: false, total: 0, next: 0, gain: 0 }
  const gem = parseGem(gemCode)
  if (gem?.series !== 'A') return nothing
  const zone = (unitValOf(gem.series, gem.qd) / 100) * jiuZhuanMul(save)
  const worn = isWorn(save, equip)
  if (!worn || !save.xianZhen?.gem) return { ...nothing, zone, worn }
  const total = totalZhanLi(save)
  const next = Math.max(total, zhanLiWith(save, equip, [...gemsOf(save, equip), gemCode]))
  return { zone, worn, total, next, gain: next - total }
}

/** The combat power that the gems of a worn piece give now. */
export function imbuedGain(save: Save, equip: ItemCode): number {
  if (!isWorn(save, equip) || gemsOf(save, equip).length === 0) return 0
  return Math.max(0, totalZhanLi(save) - zhanLiWith(save, equip, []))
}
