// How the guide puts numbers into words. A line opens with its topic and a colon. In the immortal world 机缘 reads
// 仙缘 and 修为 reads 道行, so every line must hold with either word.
import { _jjWh, _levelStr } from '../config'
import { defaultSave } from '../data'
import { roundTo } from '../numbers'
import type { Save } from '../save'
import { state } from '../transcend'
import { num } from '../unit'

/** A line that begins with it heads a group of lines. */
export const HEAD_MARK = '◆'

export const head = (title: string) => HEAD_MARK + title

export const realm = (djj: number) => _levelStr[djj]

export const percent = (fraction: number) => `${roundTo(fraction * 100, 1)}%`

export const inTurn = (steps: readonly unknown[]) => steps.join(' / ')

export const layers = (list: readonly number[]) => inTurn(list.map(layer => _jjWh[layer]))

export const fortune = (save: Save, amount: number) => `${num(save, amount)} 机缘`

/** A player who has reached a realm and owns nothing: for them the rules tell the plain limits. */
export function newcomer(djj: number, cycle = 1): Save {
  const save = defaultSave()
  save.xiuWei.acLev = 10 * djj
  state(save).cycle = cycle
  return save
}
