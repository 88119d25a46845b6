// 大道启示: the guide, eight tabs to read. Usable as a `Layer`.
import { HEAD_MARK, TABS } from '../../core/guide'
import type { Save } from '../../core/save'
import { type Block, button, chips, GAP, heading, type Sheet, SheetLayer, space, stack } from '../../screen'
import { bullet, READING } from './reading'

/**
 * Shows the guide as a sheet with tabs over the current screen. The chosen tab is kept in `tab`,
 * outside the layer, and `sheet` reads it to mark the chip and pick the paragraphs.
 */
const layer = new SheetLayer()
export const { isShowing, handleTouch, scrollBy, render, hide } = layer

/** Up to five tabs stand side by side. */
const PER_ROW = TABS.length > 5 ? 3 : TABS.length

let tab = 0

function select(index: number): void {
  // Compared before `tab` changes; a tap on the tab already open keeps the reading position.
  if (index !== tab) layer.scrollToTop()
  tab = index
}

function paragraph(item: string, index: number): Block {
  if (!item.startsWith(HEAD_MARK)) return bullet(item)
  // The first heading gets no gap above it.
  return stack([index > 0 && space(GAP.near), heading(item.slice(HEAD_MARK.length))], 0)
}

function sheet(save: Save): Sheet {
  const choices = TABS.map(({ name }, i) => ({ label: name, chosen: i === tab, onTap: () => select(i) }))
  return {
    ...READING,
    title: '大道启示',
    top: chips(choices, { count: PER_ROW, fill: '#8E44AD' }),
    body: TABS[tab].items(save).map(paragraph),
    buttons: button('我知道了', hide),
  }
}

export function open(): void {
  // Each opening starts at the first tab.
  tab = 0
  layer.open(sheet)
}
