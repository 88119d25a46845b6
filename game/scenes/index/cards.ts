// Below the figure: the immortal treasures, what is worn, how far the next level is, how much fortune is left.
import { qualityColors, xianBaoBornTier } from '../../core/config'
import { getJiYuan } from '../../core/economy'
import { daoYunOf } from '../../core/jinXing'
import { range } from '../../core/numbers'
import type { Save } from '../../core/save'
import { isXian, num } from '../../core/unit'
import { type SlotCard, slotVisual } from '../../core/visual'
import * as xianBao from '../../core/xianBao'
import { isDaoZu, needOf, pactCutPct } from '../../core/xiuwei'
import {
  across,
  atLeast,
  type Block,
  type Blocks,
  bar,
  card,
  columns,
  GAP,
  GROUND,
  INK,
  inset,
  line,
  onGround,
  picture,
  RADIUS,
  row,
  SIZE,
  space,
  stack,
  TITLE,
  tappable,
  text,
} from '../../screen'
import * as assets from '../../ui/assets'
import { isLight, THEME } from '../../ui/colors'
import { open, openBag } from './doors'

/** Actions and entries stand in one grid. */
export const BUTTON_H = 76
export const BUTTON_GAP = 16
/** A button that asks for no attention. */
export const OUTLINED = { fill: GROUND.card, color: INK.text, border: THEME.btnDisabledBg }

/**
 * The least height of the whole card, padding included; slotCard takes its padding off before
 * sizing the body.
 */
const SLOT_H = 142
const NAME_PLATE = { radius: RADIUS.tag, fill: 'rgba(255,255,255,0.92)' }

/**
 * Locked is tested before the level, so a locked treasure names the rank it needs whatever its
 * level. At level 3 with two bases it reads 3阶·2道基; a count of 0 is falsy and becomes 无.
 */
function treasureNote({ unlocked, lv, needLv, baseNames }: xianBao.TreasureCard): string {
  if (!unlocked) return `需仙职${needLv}级`
  return lv < 1 ? '点击获得' : `${lv}阶·${baseNames.length || '无'}道基`
}

/** A locked one leads to its screen too, which tells how it opens. */
function treasureCard(treasure: xianBao.TreasureCard): Block {
  const { index, unlocked, lv, name, iconIdx } = treasure
  const words = [
    line(unlocked ? name : '未开启', {
      size: 24,
      bold: true,
      fit: true,
      color: lv >= 1 ? qualityColors.天 : INK.weak,
    }),
    line(treasureNote(treasure), { size: SIZE.small, fit: true, color: INK.weak }),
  ]
  // `index` is the treasure's own slot number, which the other screen takes as its starting slot.
  const onTap = () => open('xianbao', '仙宝', { slot: index })
  return card(
    { fill: unlocked ? GROUND.warm : GROUND.greyed, pad: 8, radius: RADIUS.control, onTap },
    atLeast(across(picture(`/images/qkBMFB${iconIdx}.png`, 72), stack(words, 0), [], GAP.tight), 94),
  )
}

export function xianBaoRow(save: Save): Blocks {
  // A mortal born with a treasure tier sees the row too. Otherwise the result is `false`, which
  // drops the row together with the space below it, so no gap is left.
  const held = isXian(save) || xianBaoBornTier(save) > 0
  return held && [columns(xianBao.info(save).slots.map(treasureCard)), space(GAP.near)]
}

function slotCard({ slot, bg, border, icon, name, color }: SlotCard): Block {
  assets.get(icon) // the share image shows it, also when the column has not
  const label = line(name, { size: SIZE.small, color, align: 'center', fit: true })
  // On a card of its own hue the name would drown.
  const body = stack(
    [picture(icon, 92), isLight(color) ? label : onGround(inset(label, 2, 0), NAME_PLATE)],
    9,
  )
  // Used for the card and for the body's least height, 142 − 2 × 6 = 130, so a change here keeps
  // the outer height.
  const pad = 6
  const onTap = () => openBag({ slot })
  return card({ fill: bg, border, pad, radius: RADIUS.control, onTap }, atLeast(body, SLOT_H - 2 * pad))
}

/**
 * Four slots, numbered 0 to 3. The same number picks the picture and tells the bag which slot was
 * tapped.
 */
export function slots(save: Save): Block {
  return columns(range(4).map(slot => slotCard(slotVisual(save, slot))))
}

/**
 * The highest realm has no next level, so it returns before `need` is printed. Elsewhere a cut
 * above 0 is added in brackets, such as （−20%）.
 */
function progressText(save: Save, need: number): string {
  if (isDaoZu(save)) return '道行: 已至极境'
  const cut = pactCutPct(save)
  return `修为: ${num(save, save.xiuWei.xiuWei)}/${num(save, need)}${cut > 0 ? `（−${cut}%）` : ''}`
}

export function xiuWeiBar(save: Save): Block {
  const need = needOf(save)
  const captions = row(
    text(progressText(save, need), { fit: true }),
    text('服用修为丹 ›', { size: 24, color: INK.gold }),
  )
  // A need of 0 counts as a full bar and avoids dividing by zero. 1500 of 2000 gives 0.75;
  // cultivation stored beyond the need gives more than 1.
  const ratio = need > 0 ? save.xiuWei.xiuWei / need : 1
  return tappable(stack([captions, bar(ratio)], GAP.tight), () => openBag({ pill: 'xiuwei' }))
}

export function fortune(save: Save): Block {
  // For mortals `daoYun` is `false`, so fortune has the row to itself.
  const jiYuan = line(`机缘: ${num(save, getJiYuan(save))}`, { ...TITLE, color: INK.gold, fit: true })
  const daoYun = isXian(save) && text(`道韵: ${daoYunOf(save)}`, { bold: true, color: INK.teal })
  return card({ pad: 8, radius: RADIUS.control }, inset(row(jiYuan, daoYun), GAP.near, 0))
}
