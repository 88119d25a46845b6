// What the three tabs share: the player's choices, the result line, and the look of a row.
import { getGoods } from '../../core/items'
import type { Save } from '../../core/save'
import type { NamedItem } from '../../pkgPlay/core/craft'
import { type Block, type Blocks, itemRow, type Nothing } from '../../screen'

export const st = {
  mode: 0,
  /** The material, or the item to recast. */
  selCode: '',
  pillCode: '',
  /** What a transfer pill is to make of the item. */
  tarCode: '',
  lastResult: '',
  resultColor: '',
}

export interface Mode {
  label: string
  tip: string
  rows(save: Save): Blocks
  /** What is chosen, in words. */
  selLabel(): string
  /** Never greyed: what is missing is told at the tap. */
  actions(save: Save): Blocks
}

export const PROMPT_MS = 2000
export const REFUSAL_MS = 2500
export const batchMs = ({ ok }: { ok: boolean }) => (ok ? 3000 : REFUSAL_MS)

export const ACTION = { height: 72, size: 26, width: 140 }

export const nameOf = (code: string, without = '') => (code ? getGoods(code).name : without)

export function report(line: string, color: string): void {
  st.lastResult = line
  st.resultColor = color
}

export function goodsRow(
  goods: NamedItem & { count?: number },
  chosen: string,
  onTap: (() => void) | Nothing,
): Block {
  const { code, name, color, count } = goods
  return itemRow({ name, color, right: count && `×${count}`, chosen: code === chosen, onTap })
}

/** When the chosen row is used up, the choice moves on in the list as it stood: down, or up from its end. */
export function followOn(before: readonly NamedItem[]): void {
  const at = before.findIndex(({ code }) => code === st.selCode)
  st.selCode = (before[at + 1] ?? before[at - 1])?.code ?? ''
}
