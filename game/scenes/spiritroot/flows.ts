// What the four buttons under the roots do: reshape, condense or swap; choose a pill; stabilise; read the chances.
import { getYiLingRange, XianLingGen, xianLingDjj, xianLingRate, YiLingGen } from '../../core/config'
import { pctRate } from '../../core/probnote'
import type { Result } from '../../core/result'
import type { Save } from '../../core/save'
import { num } from '../../core/unit'
import type { RareView, RootPill, RootRow } from '../../pkgPlay/core/spirit'
import * as spirit from '../../pkgPlay/core/spirit'
import { act, ask, button, card, closeSheet, openSheet, PLAIN, pickFrom, refused, text } from '../../screen'
import { st } from './state'

const MESSAGE_MS = 2500

/** Written after a refusal too, which may have booked the fortune and its refund. */
function run(rule: (save: Save) => Result): void {
  act(rule, { write: 'always', ms: MESSAGE_MS })
}

/**
 * Plain reshaping and condensing both end here. The pill is read from st.sldCode when the rule
 * runs, not handed down from the button.
 */
const doChongSu = () => run(save => spirit.chongSu(save, st.sldCode))

// Condensing a variant or immortal root

function standing({ has, name, val, pend }: RareView): string {
  // Up to two clauses, each closed by its own comma, so that a caller can set its sentence right
  // behind them. Without a held or a pending root the result is '' and the sentence stands alone.
  return (
    (has ? `当前为${name}灵根${val}%，` : '') + (pend.has ? `待稳固为${pend.name}灵根${pend.val}%，` : '')
  )
}

function askCondense(save: Save, { name, tier }: RootPill): void {
  const { lo, hi } = getYiLingRange(tier, save)
  const variant = `${YiLingGen.join('/')} 之一（${lo}%~${hi}%）`
  const held = standing(spirit.yiLingInfo(save))
  // From this tier on the pill may give either kind of root, so the question shows what is held of
  // both, the immortal one first. Below it only the variant roots are at stake.
  const immortal = tier >= xianLingDjj
  const content = immortal
    ? `${standing(spirit.xianLingInfo(save))}${held}服用${name}将以 ${pctRate(xianLingRate)} 概率凝聚仙灵根` +
      `（${XianLingGen.join(' / ')}）、否则随机凝聚异灵根 ${variant}，稳固后生效，是否继续？`
    : `${held}服用${name}将随机凝聚 ${variant}，稳固后取代五行灵根参与斗法，是否继续？`
  ask({ title: immortal ? '仙灵丹' : '异灵丹', content, okText: '服用', onOk: doChongSu })
}

// The swap: two picks and a question

const rootName = ({ label, val }: RootRow) => `${label}\u3000${val}%`

function askSwap(save: Save, pill: RootPill, from: RootRow, to: RootRow): void {
  ask({
    title: '转灵',
    content:
      `消耗 1 颗${pill.name}与 ${num(save, spirit.CHONGSU_COST)} 机缘，把${from.label} ${from.val}% 与${to.label} ${to.val}% ` +
      '的数值互换；已重塑尚未稳固的灵根不受影响，是否继续？',
    okText: '转灵',
    // The first rule to run in the whole swap: the two picks before it only pass their rows along,
    // so leaving at either of them spends nothing.
    onOk: () => run(() => spirit.zhuanLing(save, pill.code, from, to)),
  })
}

function pickPartner(save: Save, pill: RootPill, from: RootRow): void {
  pickFrom({
    title: `请选择与${from.label}互换的灵根`,
    items: spirit.zhuanLingTos(save, from),
    // The note repeats the source, because the first list is no longer what the player sees when
    // choosing the partner.
    row: root => ({ name: rootName(root), note: `与 ${from.label} 互换` }),
    onPick: to => askSwap(save, pill, from, to),
    empty: '同类中没有可与之互换的灵根',
    ms: MESSAGE_MS,
  })
}

function pickSource(save: Save, pill: RootPill): void {
  pickFrom({
    title: '请选择要转出数值的灵根',
    items: spirit.zhuanLingFroms(save),
    row: root => ({ name: rootName(root) }),
    // The source must be settled first, since zhuanLingTos works out the possible partners from
    // it.
    onPick: from => pickPartner(save, pill, from),
    empty: '没有可互换的灵根（同类两条数值须不同）',
    ms: MESSAGE_MS,
  })
}

// The buttons

export function onChongSu(save: Save, pill: RootPill): void {
  // The mode decides before needConfirm is asked: condensing and swapping bring their own
  // question, and only a plain reshaping may run at once.
  if (pill.mode === 'yiling') askCondense(save, pill)
  else if (pill.mode === 'zhuanling') pickSource(save, pill)
  else if (!spirit.needConfirm(save)) doChongSu()
  else {
    const content = spirit.confirmText(save)
    ask({ title: '灵根', content, okText: '继续重塑', cancelText: '取消重塑', onOk: doChongSu })
  }
}

export function onSld(save: Save): void {
  pickFrom({
    title: '我的灵根辅助丹药',
    items: spirit.sldList(save),
    row: ({ code, name, color, note }) => ({ name, color, note, chosen: code === st.sldCode }),
    // The code stored here is what the reshaping, the chances sheet and the labels on the first
    // tab look up, and it marks the chosen row when the list opens again.
    onPick: ({ code }) => (st.sldCode = code),
  })
}

export function onWenGu(save: Save): void {
  // The text doubles as the test. When it is empty there is nothing to stabilise, and the refusal
  // ends the flow before any question is put.
  const content = spirit.wenGuText(save)
  if (refused([!content && '请先重塑灵根...'], MESSAGE_MS)) return
  ask({ title: '灵根', content, okText: '继续稳固', cancelText: '取消稳固', onOk: () => run(spirit.wenGu) })
}

export function showRates(): void {
  // The sheet's content is a function of the save that reads st.sldCode inside, so the chances
  // shown belong to the pill chosen at that time.
  openSheet(save => {
    const { title, lines } = spirit.rateInfo(st.sldCode, save)
    const body = lines.map(line => card({ pad: 16 }, text(line, { size: 24 })))
    return { title, body, buttons: button('关闭', closeSheet, PLAIN), closesOn: 'any' }
  })
}
