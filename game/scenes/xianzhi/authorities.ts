// 权柄: the four authorities, to be taken one by one and surrendered once.
import { gongChiPct, gongChiPer } from '../../core/config'
import type { Result } from '../../core/result'
import type { Save } from '../../core/save'
import { pickQuan, type QuanInfo, type QuanOption, reselectQuan } from '../../core/xianZhi'
import { act, ask, type Block, button, heading, INK, itemRow, list, note, PLAIN, WARM } from '../../screen'
import { st } from './state'

/**
 * Lists the authorities with their standing and lets the player take one or give all back.
 * authorities passes canPick down as the free slot, statusOf turns each option into a word and a
 * permission, and only a permitted row can be tapped. Both confirmations end in decree, which runs
 * the core rule.
 */
const EXPLANATION =
  '仙职每升一品得一柄位（十级起），四柄自选、终可全得；缴回重选仅一次。承自道果的同名柄可再受：仅本世 +1 档，承继档已达上限者不可再受，道果升档只认承继档位。' +
  `标题处「天人共敕」按已承继道果的柄项数计（每项仙德与宗门／仙府事务经验 +${gongChiPer}%），只认承继、不计本世受柄。`

/**
 * Keeps the message that act returns without asking whether the rule succeeded, so a refusal can
 * land in st.result too.
 */
function decree(rule: (save: Save) => Result): void {
  st.result = act(rule, { write: 'always', ms: 2400 }).msg
}

function askToTake({ id, name, note: effect }: QuanOption): void {
  ask({
    title: `受柄 · ${name}`,
    content: `${effect}。受柄后不可逐柄反悔（整体缴回重选仅一次），是否受此柄？`,
    okText: '受柄',
    cancelText: '再想想',
    onOk: () => decree(save => pickQuan(save, id)),
  })
}

function askToSurrender(): void {
  ask({
    title: '缴回全部权柄',
    content: '缴回全部已受之柄，此后重新逐个受取；此机全工程仅此一次。是否缴回？',
    okText: '缴回',
    cancelText: '再想想',
    onOk: () => decree(reselectQuan),
  })
}

/**
 * The first match decides: taken, then locked, then not inherited. What remains is inherited and
 * depends on its tier: 2 of cap 3 can be taken again if a slot is free, 3 of 3 is full. Without
 * takeable the row cannot be tapped.
 */
function statusOf(option: QuanOption, slotFree: boolean): { status: string; takeable?: boolean } {
  if (option.picked) return { status: '已受' }
  if (option.locked) return { status: '须大罗境' }
  if (!option.inherited) return { status: slotFree ? '可受' : '柄位不足', takeable: slotFree }
  return option.fruitTier >= option.cap ? { status: '已满档' } : { status: '可再受', takeable: slotFree }
}

/**
 * An inherited authority is coloured as held even when it was not taken in this life. Spreading a
 * false or undefined takeable adds nothing, so such a row gets neither the warm look nor a
 * handler.
 */
function authority(option: QuanOption, slotFree: boolean): Block {
  const { status, takeable } = statusOf(option, slotFree)
  const held = option.picked || option.inherited
  return itemRow({
    name: option.tier > 0 ? `${option.name} · 第 ${option.tier} 档` : option.name,
    color: held ? INK.good : takeable ? INK.purple : INK.weak,
    right: status,
    rightColor: held ? INK.good : INK.weak,
    note: option.note,
    ...(takeable && { ...WARM, onTap: () => askToTake(option) }),
  })
}

/**
 * canPick applies to the whole list, so one free slot makes each eligible row tappable. The shared
 * bonus is named only above zero.
 */
export function authorities(save: Save, { picked, slots, opts, canPick, canReselect }: QuanInfo): Block {
  const pct = gongChiPct(save)
  return list([
    heading(`权柄（已受 ${picked.length} / 柄位 ${slots}）${pct > 0 ? ` · 天人共敕 +${pct}%` : ''}`),
    opts.map(option => authority(option, canPick)),
    note(EXPLANATION),
    canReselect && button('缴回全部权柄 · 重选（仅此一次）', askToSurrender, PLAIN),
  ])
}
