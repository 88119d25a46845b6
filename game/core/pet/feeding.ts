// A level costs one item from the bags: of the realm of the beast's band, and better with each step within it.
import { _levelStr, djjOf, qualityNames } from '../config'
import { BAG_KEYS, type BagEntry, parseBag, parseCode, removeFromBag, sortGoods } from '../items'
import { done, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { jinJi, LC_NAMES, levelsOf, MAX_LEVEL, petName, refreshSkills } from './beasts'

/** Any equipment, pill or material of one realm and quality. */
export interface Fodder {
  tier: number
  qd: number
}

const FEED_CATS = 'ABCD'

/** By the step within the band; the fifth, which is step 0, asks for 天 like the fourth. */
const STEP_QD = [3, 0, 1, 2, 3]

export function fodderName({ tier, qd }: Fodder): string {
  return `${_levelStr[tier]}${qualityNames[qd]}品材料`
}

/** What the bags hold of it; worn equipment lies in no bag. */
export function fodderHeld(save: Save, { tier, qd }: Fodder): BagEntry[] {
  const fits = ({ code }: BagEntry) => {
    const item = parseCode(code)
    return item?.tier === tier && item.qd === qd && FEED_CATS.includes(item.cat)
  }
  return sortGoods(parseBag(BAG_KEYS.map(bag => save[bag]).join(';')).filter(fits))
}

/** To a player who holds none. */
export function fodderLack(fodder: Fodder): string {
  return `缺少${fodderName(fodder)}，请先备齐...`
}

/** What a beast eats to leave a level, null at the last one. Bonding costs as much as the first step. */
export function materialReq(level: number): Fodder | null {
  if (level >= MAX_LEVEL) return null
  const { dex, ys } = jinJi(Math.max(level, 1))
  return { tier: dex, qd: STEP_QD[ys] }
}

export function candidates(save: Save, level: number): BagEntry[] {
  const fodder = materialReq(level)
  return fodder ? fodderHeld(save, fodder) : []
}

/** Feeds the chosen item. The last item of its owner's realm carries a beast one level into the band above. */
export function upgrade(save: Save, type: number, code?: ItemCode): Result {
  const levels = levelsOf(save)
  const level = levels[type]
  const fodder = materialReq(level)
  if (!fodder) return refuse(`${LC_NAMES[type]}已达到最高等级...`)
  const held = fodderHeld(save, fodder)
  if (held.length === 0) return refuse(fodderLack(fodder))
  if (fodder.tier > djjOf(save)) return refuse(`灵宠修为不能超过主人境界，需达到${_levelStr[fodder.tier]}...`)
  const chosen = held.find(item => item.code === code)
  if (!chosen || !removeFromBag(save, chosen.code, 1)) return refuse('请选择要喂养的物品...')
  levels[type]++
  save.lingChong = { ...save.lingChong, levels }
  refreshSkills(save)
  return done(`${level === 0 ? '缔结' : '晋级'}成功！${LC_NAMES[type]} → ${petName(type, level + 1)}`)
}
