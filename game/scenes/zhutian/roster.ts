// 弟子仙录: everybody who ever was a disciple, a card each, under five filters.
import { pctRate } from '../../core/probnote'
import type { Disciple, Save } from '../../core/save'
import {
  autoRaiseAll,
  autoRaiseAllPlan,
  type BatchPlan,
  type DiscState,
  type DiscView,
  discState,
  type Info,
  isActive,
  regRaiseOn,
  removeLeft,
  sealOf,
  TI,
  TR_MAX,
  TR_QD_NAMES,
} from '../../core/zhutian'
import {
  across,
  act,
  ask,
  type Block,
  type Blocks,
  bar,
  button,
  card,
  cells,
  chips,
  DANGER,
  empty,
  evenRows,
  GAP,
  INK,
  ink,
  note,
  PURPLE,
  row,
  SIZE,
  type Span,
  scrollToTop,
  tag,
  text,
} from '../../screen'
import { THEME, WU_XING_COLORS, YI_LING_COLOR } from '../../ui/colors'
import { genColor, introduction } from '../shared/discipleCard'
import { openRaise } from './raise'
import { attempt, REGISTERED, st, TEAL, unitWord } from './view'

/**
 * `lists` works on the plain record, so choosing who is shown needs no full view of each disciple.
 * A filter without `batch` has no button for raising everybody.
 */
interface Filter {
  label: string
  lists(d: Disciple): boolean
  /** Whether the button that raises everybody stands over the list. */
  batch?(save: Save): boolean
}

/**
 * `st.filter` is a position in this array, so reordering it changes what a remembered choice
 * means. The first two divide the disciples in the sect by `reg`; the last gathers two ways of
 * having left.
 */
const FILTERS: Filter[] = [
  { label: '亲传', lists: d => d.ti === TI.inSect && !d.reg, batch: () => true },
  { label: '记名', lists: d => d.ti === TI.inSect && !!d.reg, batch: regRaiseOn },
  { label: '夭折', lists: d => d.ti === TI.dead },
  { label: '成仙', lists: d => d.ti === TI.immortal, batch: () => true },
  { label: '离门', lists: d => d.ti === TI.sentAway || d.ti === TI.departed },
]

/**
 * Every state needs a colour. `discCard` overrides the lookup with `trial` for a disciple on a
 * trial, whatever its own state says.
 */
const STATE_COLOR: Record<DiscState, string> = {
  in: INK.good,
  hold: INK.bad,
  over: INK.gold,
  peak: INK.purple,
  ascend: INK.purple,
  trial: INK.teal,
  regAsc: INK.weak,
  dead: INK.weak,
  left: INK.weak,
}

/**
 * States missing here have no words of their own, and `stateText` falls back to an empty string
 * for them.
 */
const STATE_TEXT: Partial<Record<DiscState, string>> = {
  hold: '停驻（待玩家破境）',
  over: '越限突破中',
  peak: '已封顶',
  regAsc: '记名成仙 · 已离山门',
  left: '已送别',
}

/**
 * The position is the number of steps of ten thousand, and the empty first entry stands for a
 * plain number.
 */
const POWER_UNITS = ['', '万', '亿', '兆', '京']

/** A disciple's power with a number of four characters at most, for a quarter of its card: 1.00万, 15.0万, 123万. */
export function fmtZl(zl: number): string {
  // It counts the thresholds reached: 1230000 passes only 1e4, giving step 1 and 万, while 1e8
  // passes two and gives 亿.
  const step = POWER_UNITS.slice(1).filter((_, i) => zl >= 1e4 ** (i + 1)).length
  if (step === 0) return String(zl)
  const m = zl / 1e4 ** step
  // The longest form that fits in four characters wins. 10000 gives 1.00, and 150000 gives 15.00,
  // which is too long, so 15.0. For 1230000 both forms are too long and the whole part 123 is
  // used. Rounding is measured too: 99.96 would become 100.0, so it falls through to 99.
  const mantissa = [m.toFixed(2), m.toFixed(1)].find(form => form.length <= 4) ?? Math.floor(m)
  return `${mantissa}${POWER_UNITS[step]}`
}

/**
 * The order matters. Death comes before everything, a trial hides the ordinary state, and the
 * words for immortals, with a post ahead of a peak, replace the table of states.
 */
function stateText(d: DiscView): string {
  if (d.ti === TI.dead) return d.deathTxt ? `已夭折 · ${d.deathTxt}` : '已夭折'
  if (d.trial) return `六道试炼中（剩 ${d.trial.remain} 日）`
  if (d.ti !== TI.immortal) return STATE_TEXT[d.state] ?? ''
  if (d.post) return '成仙弟子 · 任职中'
  return d.peak ? '成仙弟子 · 已封顶' : '成仙弟子'
}

/**
 * Kind 1 has one colour of its own and kind 2 asks for the rainbow; otherwise the colour follows
 * the element in `lgIdx`.
 */
function rootOf({ lgLabel, lg, lgKind, lgIdx }: DiscView): Span {
  const color = lgKind === 1 ? YI_LING_COLOR : WU_XING_COLORS[lgIdx]
  return { text: `${lgLabel} ${lg}%`, color, rainbow: lgKind === 2 }
}

function attributes(d: DiscView): Block {
  // At level zero there is nothing whose quality could be named, so the suffix is dropped.
  const quality = (level: number, qd: number) => (level > 0 ? `·${TR_QD_NAMES[qd]}` : '')
  return cells(
    [
      { label: `战力 ${fmtZl(d.zl)}`, color: INK.gold, bold: true },
      { label: rootOf(d) },
      { label: `道体 ${d.bt} 重${quality(d.bt, d.btQ)}`, color: INK.good },
      { label: `意境 ${d.yj} 阶${quality(d.yj, d.yjQ)}`, color: INK.purple },
    ].map(cell => ({ ...cell, fill: THEME.bg })),
    { size: SIZE.note, height: 52 },
  )
}

/** A square for each piece, in the colour of its quality. */
function treasures({ trs, trTotal }: DiscView): Block {
  // `trs` is indexed by quality, which also picks the colour. The cap keeps an oversized count
  // from pushing squares out of the row.
  const pieces = trs.map((count, qd) => ink('■'.repeat(Math.min(count, TR_MAX)), genColor(qd)))
  return row(ink(`宝物 ${trTotal}/${TR_MAX} 件`, INK.text, trTotal >= TR_MAX), pieces, { size: SIZE.note })
}

function askDelRec(id: string): void {
  ask({
    title: '删除记录',
    content: '删除该弟子的记录？删除后不可恢复（不返还任何资源）。',
    okText: '删除',
    cancelText: '暂不',
    // `say` gives a sentence only if a record was really removed and false otherwise.
    onOk: () => act(save => removeLeft(save, id), { say: ({ ok }) => ok && '已删除该弟子记录', ms: 1800 }),
  })
}

/** That of a living disciple only tells what the tap on its card leads to. */
function cardButton(save: Save, d: DiscView): Blocks {
  // The tests narrow step by step. The departed get nothing, others who are no longer active can
  // only be deleted, a trial hides the raising status, and registered disciples come last because
  // their words depend on `regRaiseOn`.
  const small = { small: true, height: 56 }
  const status = d.raiseLeft > 0 ? '可培养' : '已培养'
  if (d.ti === TI.departed) return null
  if (!isActive(d)) return button('删除记录', () => askDelRec(d.id), { ...small, ...DANGER })
  if (d.trial) return button('六道试炼中 · 暂不可培养', null, { ...small, greyed: true })
  if (!d.reg) return button(status, null, { ...small, ...PURPLE })
  const label = regRaiseOn(save) ? `记名 · ${status}` : '记名弟子 · 仅自然成长'
  return button(label, null, { ...small, ...REGISTERED })
}

/**
 * It asks for just two fields so that `rosterTab` can call it with values taken from the plain
 * record. The card and the row layout then agree on who gets the extra line.
 */
const isSecluded = ({ state, seal }: Pick<DiscView, 'state' | 'seal'>) => state === 'hold' && seal > 0

function discCard(save: Save, d: DiscView): Block {
  const color = genColor(d.gen)
  const standing = { color: STATE_COLOR[d.trial ? 'trial' : d.state], bold: d.state === 'hold' }
  // `onTap` is false for a disciple who is not active, so the card of the dead or departed opens
  // no sheet.
  return card({ stripe: color, gap: 8, onTap: isActive(d) && (() => openRaise(d.id)) }, [
    text([...introduction(d, SIZE.title), d.reg && tag('记名', REGISTERED.fill)]),
    row(text(d.jj, { bold: true }), note(stateText(d), { ...standing, align: 'right' })),
    across([], bar(d.xp, { color, height: 10 }), note(pctRate(d.xp), { size: SIZE.small, leading: 1 })),
    attributes(d),
    treasures(d),
    isSecluded(d) && note(`闭关蓄势 ×${d.seal}（破境后化修为）`, { color: INK.teal, bold: true }),
    cardButton(save, d),
  ])
}

function doAutoAll(unit: string): void {
  // A run can stop halfway when the money ends. `stopped` then names the first disciple left out,
  // and the message adds that line to the account of those already raised.
  attempt(autoRaiseAll, ({ ok, count, acts, spent, stopped }) => {
    const raised = ok ? `已培养 ${count} 人 · ${acts} 项（${unit} −${spent}）` : '暂无可培养的弟子'
    const rest = stopped && `\n${unit}不足，${stopped} 及之后未培养`
    return [raised + rest, ok ? 3000 : 1800]
  })
}

/**
 * A plan with nobody in it still gives a button, greyed and without a handler, so the player sees
 * that the day's work is done.
 */
function batchButton({ n, total }: BatchPlan, unit: string): Block {
  if (n === 0) return button('今日可培养的弟子已培养完', null, { greyed: true })
  // The question quotes the plan as an estimate. `doAutoAll` does not hand the plan to the rule,
  // so what is spent can differ and is reported from the result.
  const askAutoAll = () =>
    ask({
      title: '批量培养',
      content:
        `为 ${n} 名弟子各培养今日可培项（含战力 / 道体 / 意境 / 灵根等，逐项倍率同单次），预估共耗${unit} ${total}。` +
        `逐人执行，${unit}不足时自该弟子起停止，已培养的照常生效。`,
      okText: '全部培养',
      cancelText: '再想想',
      onOk: () => doAutoAll(unit),
    })
  return button(`批量培养 · ${n} 人（约 ${unit} ${total}）`, askAutoAll, TEAL)
}

/**
 * The lists differ in length, so a position kept from the old one could lie past the end of the
 * new.
 */
function showFilter(filter: number): void {
  st.filter = filter
  scrollToTop()
}

export function rosterTab(save: Save, info: Info): Blocks {
  const filter = FILTERS[st.filter]
  const listed = info.list.filter(filter.lists)
  const raises = filter.batch?.(save)
  // The plan is worked out only under a filter that needs it, and then kept in `st.batch` across
  // drawings. While it is set the button shows the stored figures, so whoever changes the raises
  // or the stock must empty it.
  if (raises) st.batch ??= autoRaiseAllPlan(save)
  // A card is a line higher in seclusion, and the departed have no button.
  const kindOf = (d: Disciple) => `${d.ti} ${isSecluded({ state: discState(save, d), seal: sealOf(d) })}`
  return [
    chips(
      FILTERS.map(({ label }, i) => ({ label, chosen: i === st.filter, onTap: () => showFilter(i) })),
      { count: FILTERS.length },
    ),
    raises && st.batch && batchButton(st.batch, unitWord(save)),
    listed.length === 0 && empty(`暂无「${filter.label}」弟子。`),
    evenRows(listed, d => discCard(save, info.cardOf(d)), { gap: GAP.apart, kindOf }),
  ]
}
