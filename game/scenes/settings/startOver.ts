// Two ways to give up the save: for the ready-made one of the gift code (觉醒宿慧), or for a new one (转世重修).
import { cycleOf } from '../../core/config'
import { reset } from '../../core/data'
import { find, redeem, WRONG_CODE_MSG } from '../../core/gift'
import { done } from '../../core/result'
import type { Save } from '../../core/save'
import {
  across,
  act,
  ask,
  askHost,
  askInTurn,
  type Block,
  button,
  card,
  DANGER,
  GAP,
  GROUND,
  INK,
  line,
  note,
  RADIUS,
  redraw,
  tell,
  text,
} from '../../screen'
import { BESIDE, section } from './section'

/**
 * Offers the two ways of replacing the present save, by a gift code or by rebirth. The typed code
 * and the last outcome live in `st`: the dialog fills the code, `askRedeem` looks it up and asks,
 * and `redeemCode` spends it and keeps the message for the section to show. Rebirth puts its three
 * questions in turn and resets the save after the last.
 */
const PROMPT = '请输入天道密文'

export const st = {
  /** The gift code as typed. */
  code: '',
  /** What became of the last try to redeem it. */
  result: '',
}

export function clearCode(): void {
  // Changes `st` in place, because it is exported and a new object would leave its holders with
  // the old one.
  Object.assign(st, { code: '', result: '' })
}

function typeCode(): void {
  const dialog = { title: '觉醒宿慧', editable: true, placeholderText: PROMPT, content: st.code }
  askHost(dialog, ({ confirm, content }) => {
    // Cancelling keeps the earlier code; confirming an empty field clears it.
    if (confirm) st.code = content ?? ''
    redraw()
  })
}

function redeemCode(): void {
  // The rule reads `st.code` while `act` runs, so the code may be emptied only afterwards. It is
  // emptied whether or not the redeeming succeeded.
  const { msg } = act(save => redeem(save, st.code), { write: 'always' })
  Object.assign(st, { code: '', result: msg })
}

function askRedeem(): void {
  const gift = find(st.code)
  // An unknown code stops before the question and stays in the field, so that the player can
  // correct it.
  if (!gift) {
    st.result = WRONG_CODE_MSG
    tell('天道密文无效', 2000)
    return
  }
  ask({
    title: gift.name,
    content: `兑换礼包「${gift.name}」将覆盖当前存档（原进度不可恢复），是否继续？`,
    okText: '确定兑换',
    onOk: redeemCode,
  })
}

export function giftCode(save: Save): Block {
  const title = '觉醒宿慧'
  // From the second cycle on, the field and its button are left out altogether.
  if (cycleOf(save) > 1) {
    const why = note('正式超脱（二周目起）后不再提供天道密文兑换；转世重修不受影响。')
    return section({ title, about: '仅限一周目使用' }, why)
  }
  const field = card(
    { fill: GROUND.quiet, pad: GAP.near + 1, radius: RADIUS.control, onTap: typeCode },
    line(st.code || PROMPT, { color: st.code ? INK.text : INK.weak }),
  )
  return section({ title, about: '输入天道密文，覆盖当前存档' }, [
    across([], field, button('兑换', askRedeem, BESIDE), GAP.apart),
    st.result && text(st.result, { size: 24, color: INK.good }),
  ])
}

const REBIRTH = [
  {
    title: '转世重修（1/3）',
    content: '转世重修将清空全部进度（境界/装备/物品/机缘等）并恢复初始状态，且无法恢复。是否继续？',
    okText: '继续',
  },
  {
    title: '转世重修（2/3）',
    content: '再次确认：当前存档的全部数据都将被清空，无法找回。确定继续吗？',
    okText: '继续',
  },
  { title: '转世重修（3/3）', content: '最后确认：确认立即转世重修、清空存档？', okText: '确认转世' },
]

function beReborn(): void {
  const wipe = (save: Save) => {
    // Clears the save that `act` hands in, rather than putting another in its place.
    reset(save)
    return done('已转世重修，重归初始状态')
  }
  act(wipe, { onDone: clearCode, ms: 2500 })
}

export function rebirth(): Block {
  return section({
    title: '转世重修',
    color: INK.bad,
    about: '清空全部进度、恢复初始状态（需三次确认，不可恢复）',
    beside: button('转世重修', () => askInTurn(REBIRTH, beReborn), { ...BESIDE, ...DANGER }),
  })
}
