// The pictures and colours of what the player wears: four slot cards and a paper doll. Draws nothing.
import { cartColorLevels } from './config'
import { fromStr, summary } from './destiny'
import { EQUIP_LETTERS, getGoods, isEmpty, parseCode, qdOf, slotOf, wornOf } from './items'
import { clamp } from './numbers'
import type { ItemCode, Save } from './save'

/** Picture names of sword, robe, crown and boots: `_a` the slot's icon, `_b` the doll's layer (boots have none). */
const SLOT_PREFIX = ['jian', 'yi', 'guan', 'xie']
const DEFAULT_BORDER = { bg: '#F5F5F5', border: '#D9D9D9' }
/** Items of higher realms look like those of this one. */
const MAX_VISUAL_TIER = 6

export interface SlotCard {
  slot: number
  code: ItemCode
  icon: string
  name: string
  color: string
  bg: string
  border: string
}

/** Picture paths; '' = nothing worn there. */
interface PaperDoll {
  head: string
  putuan: string
  jian: string
  yi: string
  guan: string
}

export function visualTier(code?: ItemCode): number {
  return clamp(parseCode(code)?.tier ?? 1, 1, MAX_VISUAL_TIER)
}

/** Of the slot that the piece is worn in. */
export function equipIcon(code: ItemCode, slotDex = EQUIP_LETTERS.indexOf(slotOf(code))): string {
  return SLOT_PREFIX[slotDex] ? `/images/${SLOT_PREFIX[slotDex]}_a${visualTier(code)}.png` : ''
}

/** The natal treasure has a picture once a realm is gathered. */
export function benMingPicture(save: Save): string {
  const { jj } = summary(fromStr(save.benMing))
  return jj > 0 ? `/images/qkBMFB${Math.min(jj, MAX_VISUAL_TIER)}.png` : ''
}

/** An empty slot shows the icon of the first tier. */
export function slotVisual(save: Save, slotDex: number): SlotCard {
  const code = wornOf(save)[slotDex]
  const icon = equipIcon(code, slotDex)
  if (isEmpty(code)) return { slot: slotDex, code, icon, name: '无', color: '#999999', ...DEFAULT_BORDER }
  const { name, color } = getGoods(code)
  return { slot: slotDex, code, icon, name, color, ...(cartColorLevels[qdOf(code)] ?? DEFAULT_BORDER) }
}

export function paperDoll(save: Save): PaperDoll {
  const [jian, yi, guan] = wornOf(save)
  const layer = (slotDex: number, code?: ItemCode) =>
    `/images/${SLOT_PREFIX[slotDex]}_b${visualTier(code)}.png`
  return {
    head: `/images/head${save.xingBie === 1 ? 1 : 0}.png`,
    putuan: '/images/putuan.png',
    jian: isEmpty(jian) ? '' : layer(0, jian),
    yi: layer(1, yi), // with no robe worn the doll wears the plainest one
    guan: isEmpty(guan) ? '' : layer(2, guan),
  }
}
