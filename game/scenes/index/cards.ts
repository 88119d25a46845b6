// The lower half of the main screen: what is worn, how far the next level is, how much fortune is left.
import type { SlotCard } from '../../core/visual'
import {
  type Block,
  bar,
  card,
  columns,
  INK,
  inset,
  line,
  onGround,
  picture,
  row,
  SIZE,
  stack,
  TITLE,
  tappable,
  text,
} from '../../screen'
import { isLight } from '../../ui/colors'
import { open } from './entries'
import { st } from './view'

const TAG = { radius: 6, fill: 'rgba(255,255,255,0.9)' }

function slotCard({ bg, border, icon, name, color }: SlotCard, slot: number): Block {
  const label = line(name, { size: SIZE.small, color, align: 'center' })
  // On a card of its own hue the name would drown.
  const body = [picture(icon, 86), isLight(color) ? label : onGround(inset(label, 4, 0), TAG)]
  return card({ fill: bg, border, pad: 6, gap: 5, radius: 12, onTap: () => open('bag', { slot }) }, body)
}

export function slots(): Block {
  return columns(st.slots.map(slotCard), { gap: 16 })
}

export function xiuWeiBar(): Block {
  const captions = row(st.xiuWeiText, text(st.xiuWeiHint, { size: 24, color: INK.gold }))
  return tappable(stack([captions, bar(st.xiuWeiRatio)], 6), () => open('bag', { pill: 'xiuwei' }))
}

export function fortune(): Block {
  return card({}, row(line(st.jiYuan, TITLE), st.daoYun && text(st.daoYun, { color: INK.teal })))
}
