// Equipment in the ring: what is worn, what could be, and the gems (先天灵宝) set into it.
import { type BagEntry, fmtZl, type Goods, getGoods, isEmpty, wornOf } from '../../core/items'
import type { ItemCode, Save } from '../../core/save'
import { equipIcon } from '../../core/visual'
import { gemShortName, gemsOf, imbuedGain, resonanceInfo, slotsOfEquip, strip } from '../../core/xianZhen'
import { equip, unequip } from '../../core/xiuwei'
import {
  across,
  act,
  ask,
  type Block,
  type Blocks,
  button,
  card,
  GAP,
  INK,
  itemRow,
  note,
  PLAIN,
  picture,
  stack,
  TITLE,
  text,
} from '../../screen'

export interface Worn {
  slot: number
  code: ItemCode
  /** The combat power that its gems add. Finding it sums the whole power twice. */
  gemGain: number
}

/**
 * Null stands for an empty slot, and `wornCard` draws its greyed card from that. The gain is
 * worked out only when something is worn.
 */
export function wornIn(save: Save, slot: number): Worn | null {
  const code = wornOf(save)[slot]
  return isEmpty(code) ? null : { slot, code, gemGain: imbuedGain(save, code) }
}

/**
 * Gives false when no gem is set, so that the line drops out of the stack. With two gems in three
 * places it begins 已炼入 2/3.
 */
function gemLine(code: ItemCode, gems: ItemCode[]): Blocks {
  const words = `已炼入 ${gems.length}/${slotsOfEquip(code)}：${gems.map(gemShortName).join('、')}`
  return gems.length > 0 && note(words, { color: INK.purple })
}

function askStrip(code: ItemCode, gems: ItemCode[]): void {
  const names = gems.map(gem => getGoods(gem).name)
  // Up to two gems are named in full; three are shortened to the first name followed by 等 3 枚.
  const brief = names.length > 2 ? `${names[0]} 等 ${names.length} 枚` : names.join('、')
  ask({
    title: '剥离确认',
    content:
      `将一次剥离「${getGoods(code).name}」上的【${brief}】并全部取回灵宝库藏；代价为底材损毁 —— 销毁该装备 ×1` +
      '（若为最后一件，对应装备槽一并清空；穿戴中的同名装备将自动卸下并销毁）。是否继续？',
    okText: '确认剥离',
    // Stripping destroys the equipment, so nothing happens before this confirmation.
    onOk: () => act(save => strip(save, code), { write: 'always', ms: 2600 }),
  })
}

export function equipmentRow(save: Save, { code, name, color, count, note: about }: BagEntry & Goods): Block {
  const gems = gemsOf(save, code)
  // False without gems, which leaves only the count on the right of the row.
  const stripping =
    gems.length > 0 &&
    button('剥离', () => askStrip(code, gems), { ...PLAIN, small: true, height: 48, width: 96 })
  return itemRow({
    name,
    color,
    picture: equipIcon(code),
    right: across(stripping, text(`×${count}`, { size: 24, bold: true })),
    note: stack([gemLine(code, gems), note(about)], 2),
    // A tap on the row puts the piece on at once, without a question, unlike 剥离, which has its own
    // button and asks first.
    onTap: () => act(() => equip(save, code), { write: 'always' }),
  })
}

export function resonance(save: Save): Blocks {
  const found = resonanceInfo(save)
  if (!found) return null
  // A resonance that is found but not on still gets its card, in the weak colour; only when none
  // is found does the card fall away.
  const color = found.on ? INK.good : INK.weak
  return card({ title: '当前共鸣', gap: GAP.tight }, note(found.lines.join('\n'), { color }))
}

export function wornCard(save: Save, worn: Worn | null): Block {
  if (!worn) return card({ greyed: true }, note('该部位未装备，点下方同类装备即可穿戴', { align: 'center' }))
  // `gemGain` was taken when the screen last refreshed, while the name, the power and the gems are
  // looked up again at each drawing. Whatever changes the gems must therefore be followed by a
  // refresh, or the gain shown is the old one.
  const { slot, code, gemGain } = worn
  const { name, color, zhanli } = getGoods(code)
  const lines = [
    note('该部位已装备'),
    text(name, { ...TITLE, color }),
    gemLine(code, gemsOf(save, code)),
    text(`战力 ${fmtZl(zhanli)}`),
    gemGain > 0 && note(`灵宝加成 +${fmtZl(gemGain)}（计入总战力）`, { color: INK.good }),
  ]
  // `unequip` goes by slot and not by code, which is why `Worn` carries the slot along.
  const takeOff = button('卸下', () => act(save => unequip(save, slot)), { small: true })
  return card({ chosen: true }, across(picture(equipIcon(code), 104), stack(lines, 2), takeOff))
}
