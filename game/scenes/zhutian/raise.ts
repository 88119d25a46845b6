// The sheet of one disciple: all that can be done for it today. A greyed button still answers, with its reason.

import { getJiYuan } from '../../core/economy'
import { pctRate } from '../../core/probnote'
import type { RaiseAct, Save, Ticket } from '../../core/save'
import {
  BT_MAX,
  type DiscView,
  GAIN_TIER,
  genName,
  isActive,
  LG_KIND,
  MING_DESC,
  MING_P_PRAY,
  PEAK_ACTS,
  QD_MAX,
  RAISE_ACTIONS,
  RAISE_DESC,
  RAISE_NAME,
  regRaiseOn,
  TI,
  TR_MAX,
  TR_QD_NAMES,
  TRIAL_TKT,
} from '../../core/zhutian'
import {
  atLeast,
  type Block,
  type Blocks,
  type ButtonOptions,
  button,
  buttons,
  card,
  closeSheet,
  DANGER,
  divider,
  FINGER,
  GAP,
  heading,
  INK,
  ink,
  inset,
  note,
  notes,
  openSheet,
  PLAIN,
  PURPLE,
  row,
  type Sheet,
  type Span,
  stack,
  tappable,
  text,
} from '../../screen'
import {
  askAuto,
  askAwake,
  askDismiss,
  askMing,
  askRename,
  askSreg,
  askTkt,
  awakeWhy,
  canPay,
  doRaise,
  FROZEN,
  hasDaoYun,
  TKT_WHY,
} from './raiseFlows'
import { REGISTERED, st, TEAL, ticketCounts, unitWord } from './view'

/**
 * This one test decides three things on the sheet: no raise rows in `actsOf`, the shorter notes in
 * `effectNotes`, and the fixed words in `stateLine`.
 */
const growsAlone = (save: Save, d: DiscView) => !!d.reg && !regRaiseOn(save)

/**
 * An empty list means the sheet has no raise card at all. A disciple at its peak gets the shorter
 * `PEAK_ACTS`, so a position in this list is not one in `RAISE_ACTIONS`; descriptions have to be
 * looked up there by act.
 */
function actsOf(save: Save, d: DiscView): readonly RaiseAct[] {
  if (growsAlone(save, d)) return []
  return d.peak ? PEAK_ACTS : RAISE_ACTIONS
}

/** What a raise is called for this disciple; `full` where it has nothing left to give. */
interface Label {
  /**
   * For most acts the wording changes as the disciple grows, so a label is worked out from the
   * view at each drawing.
   */
  label: string
  full?: boolean
}

/**
 * Layers come before quality. While there is room the row offers another layer at the present
 * quality; with the layers full it offers a rise in quality until `qd` reaches `QD_MAX`, and only
 * then does it count as full.
 */
function layered(name: string, hasRoom: boolean, qd: number): Label {
  if (hasRoom) return { label: `提升${name}（${TR_QD_NAMES[qd]}）` }
  return qd < QD_MAX ? { label: `${name}升品（${TR_QD_NAMES[qd]}）` } : { label: `${name}已满`, full: true }
}

/**
 * The record is keyed by `RaiseAct`, so a new act will not compile until it has a label here.
 */
const LABELS: Record<RaiseAct, (d: DiscView) => Label> = {
  灌输: ({ sated }) => ({ label: '灌输修为', full: !!sated }),
  宝物({ trTotal, trs }) {
    // `trTotal` counts pieces of whatever quality, while `trs[QD_MAX]` counts those of the top
    // one. The act is therefore full only when all `TR_MAX` pieces are of top quality; until then
    // a full set still offers a rise.
    if (trTotal < TR_MAX) return { label: `赠送宝物（${trTotal}/${TR_MAX} 件）` }
    return trs[QD_MAX] < TR_MAX ? { label: '宝物升品' } : { label: '宝物已满', full: true }
  },
  灵根({ lg, lgCap, lgUp, lgAttr }) {
    // Below its cap the root grows. At the cap, a chance `lgUp` above zero offers a higher kind
    // instead, and a chance of zero means there is nothing left to gain.
    if (lg < lgCap) return { label: `提升灵根（${lgAttr}）` }
    return lgUp > 0 ? { label: `灵根升格（${lgAttr}）` } : { label: `灵根已满（${lgAttr}）`, full: true }
  },
  道体: d => layered('道体', d.bt < BT_MAX, d.btQ),
  意境: d => layered('意境', d.yj < d.yjCap, d.yjQ),
  护道符: () => ({ label: '护道符' }),
}

/**
 * The order of the tests decides which status wins. A ward already in place comes first, then an
 * act done today, then one that is full, and only an act still open shows its price.
 */
function statusOf(save: Save, d: DiscView, act: RaiseAct, full?: boolean): Span {
  const ward = act === '护道符'
  if (ward && d.fu) return ink('已加持', INK.gold, true)
  if (d.acts[act]) return ink('今日已培', INK.weak)
  if (full) return ink('已满', INK.weak)
  const price = `${ward ? '未加持 · ' : ''}${unitWord(save)} ${d.cost[act]}`
  // The price is green or red by the same `canPay` that guards the flows, so the colour agrees
  // with their answer at the time of drawing.
  return ink(price, canPay(save, d.cost[act]) ? INK.good : INK.bad, true)
}

function actRow(save: Save, d: DiscView, act: RaiseAct): Block {
  const { label, full } = LABELS[act](d)
  const words = row(ink(label, d.acts[act] ? INK.weak : INK.text), statusOf(save, d, act, full))
  // The row takes a tap whatever its status. `doRaise` runs the rule again and turns a refusal
  // into words, so nothing has to be blocked here.
  return tappable(atLeast(inset(words, 20, 0), FINGER + GAP.near), () => doRaise(save, d, act))
}

/** A button of two lines; greyed where there is a reason against it, which then is its second line. */
function deed(
  label: string,
  sub: string,
  why: string | false,
  onTap: () => void,
  look: ButtonOptions = {},
): Block {
  // `onTap` is passed on even when the button is greyed, so each flow behind it must check its own
  // reasons again. A `why` of false or an empty string leaves the button open with `sub` as its
  // second line.
  return button(label, onTap, { ...look, sub: why || sub, greyed: !!why, height: 88 })
}

function autoButton(save: Save, d: DiscView): Block {
  const unit = unitWord(save)
  // The stock is turned into whole shown units before the subtraction. With a stock of 2500, a
  // `costPer` of 1000 and a price of 5, the player holds 2 units and lacks 3. Rounding up instead
  // would understate what is missing.
  const lacking = d.autoCost - Math.floor(getJiYuan(save) / d.costPer)
  return deed(
    `一键培养（${unit} ${d.autoCost}）`,
    `本次含 ${d.raiseLeft} 项 · 逐项倍率与单次培养相同`,
    !canPay(save, d.autoCost) && `${unit}不足（还需 ${lacking}）`,
    () => askAuto(save, d),
    { fill: INK.good },
  )
}

function mingButton(save: Save, d: DiscView): Block {
  const terms = `道韵 ${d.mingCost} · 成功率 ${pctRate(MING_P_PRAY)} · 失败不返还`
  // A prayer already spent today hides the price. Where only 道韵 is short, the reason is the terms
  // themselves, so the button goes grey but still shows what it would cost.
  const why = d.mingLeft <= 0 ? '今日已祈愿 · 明日再来' : !hasDaoYun(save, d.mingCost) && terms
  return deed(`逆天改命（${d.genName} → ${genName(d.gen + 1)}）`, terms, why, () => askMing(save, d), PURPLE)
}

function awakeButton(save: Save, d: DiscView): Block {
  // A reason in the disciple itself comes before the price, the same order in which `askAwake`
  // refuses.
  const why = awakeWhy(d) || (!hasDaoYun(save, d.awakeCost) && '道韵不足')
  const sub = '随机觉醒一枚体质（档位权重同玩家觉醒）'
  return deed(`觉醒体质（道韵 ${d.awakeCost}）`, sub, why, () => askAwake(save, d), TEAL)
}

function sregButton(save: Save, d: DiscView): Block {
  // `regWhy` is a code, or falsy when the change is allowed, in which case `why` is falsy too and
  // the button stays open.
  const why = d.regWhy && { day: '今日已变换，明日再来', full: '目标身份名额已满', trial: FROZEN }[d.regWhy]
  const onTap = () => askSreg(save, d)
  if (d.reg) return deed('转为亲传弟子', '免费 · 今日即可培养（每名弟子每日一次）', why, onTap, PURPLE)
  // What a registered disciple may still do depends on `regRaiseOn`, so the terms are chosen
  // before the player gives up the other standing.
  const sub = regRaiseOn(save)
    ? '免费 · 仍可培养 · 不可祈愿 · 在门功德减半（每日一次）'
    : '免费 · 仅自然成长 · 上限与亲传相同（每日一次）'
  return deed('转为记名弟子', sub, why, onTap, REGISTERED)
}

function renameButton(d: DiscView): Block {
  // A name changed today is named as the reason first; any other bar to renaming is put down to
  // the frozen state.
  const why = d.renamed ? '该弟子今日已改名，明日再来' : !d.rnameCan && FROZEN
  return deed('弟子改名', '免费 · 每名弟子每日一次', why, () => askRename(d))
}

function tickets(d: DiscView): Blocks {
  // Name, stock and bar all come from `d.tkt`, worked out per disciple, so the same kind can be
  // open for one disciple and barred for another.
  const ticket = (kind: Ticket) => {
    const { name, n, why } = d.tkt[kind]
    return deed(name, `必成 · 持有 ${n}`, why && TKT_WHY[why], () => askTkt(d, kind), TEAL)
  }
  return [
    note(`灵物池（六道奇遇获得）\u3000${ticketCounts(kind => d.tkt[kind].n)}`, { fit: true }),
    buttons(TRIAL_TKT.map(ticket)),
  ]
}

const GROWING_ALONE = [
  '记名弟子仅自然成长（含自然改命 / 闭关蓄势 / 夭折 / 死劫），不可培养与祈愿；功德减半、上限与亲传相同。',
  '收录一律为记名弟子；培养前须转为亲传（免费，每名弟子每日一次；成仙名单弟子不可变换）。',
]

/**
 * Entries that do not apply come out as false and stay in the list; `effectNotes` filters them.
 * The text about registered disciples can only appear where `regRaiseOn` holds, because otherwise
 * `growsAlone` has already chosen the other notes.
 */
function raiseNotes(save: Save, d: DiscView): (string | false)[] {
  // The test on `chance` comes first, so the name of the next quality is looked up only when a
  // rise is possible. At the top quality `qd + 1` would point past the names.
  const rise = (name: string, qd: number, chance: number) =>
    chance > 0 && `${name} ${TR_QD_NAMES[qd]}→${TR_QD_NAMES[qd + 1]} ${chance}%`
  const rises = [rise('道体', d.btQ, d.btUp), rise('意境', d.yjQ, d.yjUp)].filter(Boolean)
  const limit = d.peak ? '；已封顶（达资质上限），仅可培养战力项' : '；护道符固定、不随机'
  return [
    !!d.reg &&
      '记名弟子持「有教无类·广」亦可培养；在门时功德仍减半，成仙后不离门、同入成仙名单且功德不再减半；逆天改命（祈愿）仍限亲传。',
    `每项每日一次；效果随机 ×1 / ×2 / ×3（${GAIN_TIER.join(' / ')}），资质越高越易出高倍${limit}`,
    ...actsOf(save, d).map(act => `${RAISE_NAME[act]}：${RAISE_DESC[RAISE_ACTIONS.indexOf(act)]}`),
    rises.length > 0 && `本次品质提升：${rises.join('；')}（失败亦消耗当日次数与${unitWord(save)}）`,
    d.lgUp > 0 && `本次属性升格：${d.lgLabel} → ${LG_KIND[d.lgKind + 1]} ${d.lgUp}%`,
  ]
}

/**
 * `raiseNotes` is skipped entirely for a disciple that only grows by itself. The lines on prayer
 * and awakening follow their own flags, the same ones that decide whether those buttons are on the
 * sheet.
 */
function effectNotes(save: Save, d: DiscView): Blocks {
  const effects = [
    ...(growsAlone(save, d) ? GROWING_ALONE : raiseNotes(save, d)),
    d.mingUp && `逆天改命：${MING_DESC}`,
    d.awake && '觉醒体质：成仙名单弟子耗道韵随机觉醒一枚体质（一次性、不可替换）',
    '三灵物（悟道茶 / 换骨泉 / 圣血露）：由六道奇遇获得，服下必定成功、每名弟子每类每日一次；悟道茶解一层境界锁（仅一层）、换骨泉资质 +1、圣血露觉醒或晋一档体质。',
  ]
  // Filtering has to come before the bullet is added, or a false entry would be printed as a word.
  return [heading('操作效果'), notes(effects.filter(Boolean).map(each => `· ${each}`))]
}

/**
 * Growing alone is tested first because `raiseLeft` says nothing useful about a disciple that may
 * not be raised.
 */
function stateLine(save: Save, d: DiscView): Span {
  if (growsAlone(save, d)) return ink('记名弟子 · 仅自然成长', REGISTERED.fill)
  const due = d.raiseLeft > 0
  const state = d.reg ? `记名弟子 · ${due ? '可培养' : '已培养'}` : due ? '可培养' : '不可培养'
  return ink(state, due ? INK.gold : INK.weak)
}

function sheetOf(save: Save, d: DiscView): Sheet {
  // Only a disciple in the sect can change standing or be sent away. The first button is left out
  // for others, while the second stays and goes grey, and `askDismiss` then gives the reason.
  const inSect = d.ti === TI.inSect
  // The divider belongs to the row below it and the first row has none, so lines stand only
  // between rows.
  const rows = actsOf(save, d).map((act, i) => [i > 0 && divider, actRow(save, d, act)])
  return {
    title: `${d.name} · ${d.genName}`,
    subtitle: [d.raceName, d.spName && ` · ${d.spName}`],
    top: text(stateLine(save, d), { bold: true, align: 'center', leading: 1 }),
    body: [
      rows.length > 0 && card({ pad: 0 }, stack(rows, 0)),
      d.autoCost > 0 && autoButton(save, d),
      d.mingUp && mingButton(save, d),
      d.awake && awakeButton(save, d),
      inSect && sregButton(save, d),
      renameButton(d),
      tickets(d),
      effectNotes(save, d),
    ],
    buttons: [
      button('送别', () => askDismiss(d), { ...DANGER, greyed: !inSect }),
      button('关闭', closeSheet, PLAIN),
    ],
  }
}

/** It closes by itself once the disciple is gone: sent away, or taken by a new day. */
export function openRaise(id: string): void {
  // The disciple is found again by id in `st.info` whenever this function runs, so the sheet shows
  // current figures and not those from when it was opened. Returning null is what lets it close.
  // The `!` holds because a found `d` proves that `st.info` was there.
  openSheet(save => {
    const d = st.info?.list.find(each => each.id === id)
    return d && isActive(d) ? sheetOf(save, st.info!.cardOf(d)) : null
  })
}
