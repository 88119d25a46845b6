// Wearing equipment, of any realm. A worn piece lies in no bag.
import { addToBag, EMPTY, EQUIP_LETTERS, getGoods, isEmpty, parseCode, removeFromBag, wornOf } from '../items'
import { done, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { refreshZhanLi } from './power'

/** What the slot held goes back into the bag. */
function putOn(save: Save, slotDex: number, code: ItemCode): void {
  const worn = wornOf(save)
  // The old piece must reach the bag before its slot is overwritten, or its code would be lost.
  if (!isEmpty(worn[slotDex])) addToBag(save, worn[slotDex], 1)
  worn[slotDex] = code
  save.usingEquip = worn
  refreshZhanLi(save)
}

export function equip(save: Save, code: ItemCode): Result {
  const item = parseCode(code)
  // Other categories, unreadable codes and unknown slot letters all end as -1, so one check
  // refuses them.
  const slotDex = item?.cat === 'A' ? EQUIP_LETTERS.indexOf(item.slot) : -1
  if (slotDex < 0) return refuse('该物品不可穿戴...')
  // Removal comes last of the checks, so a refusal leaves the worn list as it was.
  if (!removeFromBag(save, code, 1)) return refuse('背包中没有该装备...')
  putOn(save, slotDex, code)
  return done('穿戴成功！')
}

export function unequip(save: Save, slotDex: number): Result {
  const code = wornOf(save)[slotDex]
  if (code === undefined) return refuse('槽位不存在...')
  if (isEmpty(code)) return refuse('该部位没有已装备的物品...')
  // Wearing `EMPTY` sends the piece back to the bag by the same path.
  putOn(save, slotDex, EMPTY)
  return done(`已卸下${getGoods(code).name}`)
}
