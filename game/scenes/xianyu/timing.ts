// 天时: today's heavenly timing, and the choice of tomorrow's.
import { pick, TIAN_SHI, type TimingInfo } from '../../core/tianShi'
import * as shenqi from '../../overlay/shenqi'
import { act, type Block, button, card, GOLD, INK, refused, row, text } from '../../screen'
import { get } from '../../ui/runtime'

/**
 * Shows today's timing beside a button for choosing tomorrow's. The button stays tappable when
 * greyed, and askTianShiPick then tells why no choice is possible. Otherwise it opens the picker,
 * whose answer goes to the core's pick.
 */
const PICK_MS = 2400

/**
 * The post level is checked before the day's use, so a player below it hears about the level. A
 * choice already made is named in the second refusal.
 */
function askTianShiPick({ pickOk, pickLv, pickLeft, pickedName }: TimingInfo): void {
  const tomorrow = pickedName && `（明日「${pickedName}」）`
  if (refused([!pickOk && `需仙职 ${pickLv} 级（五品仙）方可自选天时...`])) return
  if (refused([pickLeft === 0 && `今日已自选天时${tomorrow}，请明日再试...`], PICK_MS)) return
  shenqi.openPick(get()!, {
    title: '天时 · 自选明日',
    subtitle: `每日 1 次（仙职 ${pickLv} 级解锁）`,
    lines: ['选定后不影响今日；明日启动时即按此天时结算。'],
    options: TIAN_SHI.map(({ key, name, desc }) => ({ code: key, name, effect: desc })),
    onPick: key => act(save => pick(save, key), { write: 'always', ms: PICK_MS }),
  })
}

export function timing(today: TimingInfo): Block {
  const { valid, name, desc, pickOk, pickLeft } = today
  const words = valid
    ? text(`今日天时 · ${name}：${desc}`, { bold: true, color: INK.teal, fit: true })
    : text('今日天时 · 未显（仙界每日一「天时」）', { color: INK.weak, fit: true })
  // The label tests in the same order as the refusals: a missing post level hides whether a choice
  // is left.
  const label = !pickOk ? '需五品仙' : pickLeft > 0 ? '自选天时' : '明日已定'
  const look = { ...GOLD, small: true, greyed: !pickOk || pickLeft === 0 }
  return card(
    {},
    row(
      words,
      button(label, () => askTianShiPick(today), look),
    ),
  )
}
