// 道纹铭刻: stones are fused, and inscribed as entries on the natal treasure, the body and the intents.
import { JIE_KANG_SHARE } from '../core/boss'
import {
  daoWenJieKangCap,
  daoWenShenFuseN,
  jieKangCapTotal,
  jieKangDongTianBonus,
  QD_SHEN,
  QD_XIAN,
  qualityNames,
} from '../core/config'
import * as daowen from '../core/daowen'
import { range, roundTo, wholePercent } from '../core/numbers'
import type { Save } from '../core/save'
import { dailyByRealm, FIGHTS_PER_REALM, HD_DJJ, hdMaxAt, nvDiByRealm } from '../core/shengMing'
import { jieKangParts } from '../core/xiuwei'
import {
  act,
  type Block,
  button,
  type Cell,
  card,
  cells,
  columns,
  divider,
  GAP,
  GOLD,
  GREYED,
  GROUND,
  INK,
  ink,
  note,
  row,
  Screen,
  SIZE,
  scrollToTop,
  stack,
  TITLE,
  TOAST,
  tabs,
  text,
} from '../screen'
import { isLight, qualityColor, THEME } from '../ui/colors'

/**
 * The order must match BEARERS, since `st.tab` indexes both: the name tapped here decides which
 * kind is inscribed.
 */
const TAB_NAMES = ['铭刻本命', '铭刻法体', '铭刻意境']

/**
 * What differs from tab to tab; the other cards are shared. `prerequisite` words the condition
 * from the same TabInfo whose `ready` greys the button, so text and button agree.
 */
interface Bearer {
  kind: daowen.Kind
  action: string
  prerequisite(tab: daowen.TabInfo): string
}

const BEARERS: readonly Bearer[] = [
  {
    kind: 'benming',
    action: '铭刻本命',
    prerequisite: ({ ready }) =>
      ready ? '前置：该境界本命五行齐聚九重 ✓' : '前置：该境界本命五行齐聚九重（未达成）',
  },
  {
    kind: 'fati',
    action: '淬炼法体',
    prerequisite: ({ ready, max }) =>
      ready ? `前置：圣体满级 ✓（上限 ${max} 条）` : '前置：圣体满级（未达成）',
  },
  {
    kind: 'yijing',
    action: '铭刻意境',
    // `list.length` counts the entries already inscribed, so two of three slots used reads 铭刻 2 /
    // 3.
    prerequisite: ({ ready, list, max }) =>
      ready
        ? `前置：已装配「仙品或神意」超脱意境 ✓（铭刻 ${list.length} / ${max}）`
        : '前置：需装配「仙品或神意」意境（等级=超脱）',
  },
]

/**
 * Shared by the status card and the rules, so that both quote the same share.
 */
const REMNANTS = `对阵劫余时其 ${wholePercent(JIE_KANG_SHARE)}% 也算作减伤`

/**
 * Built once when the module loads, so it can hold constants and rule tables but nothing that
 * depends on the save.
 */
const RULES =
  `道纹玉来源：生命禁区·禁区之主（首胜得天心碎片、之后得道纹玉；与古族共用每日挑战次数，按大境界：${dailyByRealm()}）` +
  `、「红尘成仙·无名女帝」（独立计数、按大境界：${nvDiByRealm()} 封顶，每次 3 块更高品质道纹玉）` +
  `与「荒天帝」（真仙境起，独立计数、每日 ${hdMaxAt(HD_DJJ)} 次起且每提升一个大境界 +${FIGHTS_PER_REALM}，每次必得 1 块神品道纹玉）。` +
  `神品道纹玉亦可由 ${daoWenShenFuseN} 块仙品合成（需真仙境及以上）；神品词条只出 战力 / 攻击 / 血量 三类。` +
  '铭刻 / 淬炼耗 1 块所选品质道纹玉、产出同品质词条；达上限后点选已获词条再点按钮即可重刻替换；「铭刻意境」容量 = 已装配「仙品或神意 · 超脱」意境数。' +
  `三族（本命 / 法体 / 意境）词条一并计入劫抗 / 战力 / 灵根 / 血量 / 攻击；其中劫抗作用于渡劫期雷劫与成仙劫（道纹自身封顶 ${daoWenJieKangCap}%，另有洞天五座全满、星空道场四座全满各 +${jieKangDongTianBonus}%、雷真意按其加成%计 → 总封顶 ${jieKangCapTotal}%），${REMNANTS}；战力 % 并入总战力（与生命禁区同一加算池），攻击 % 与血量 % 并入战斗增益池。`

/**
 * Lies below every list index, so no cell matches it in entryCell; onAct hands it to the rule
 * unchanged when nothing is to be replaced.
 */
const NONE = -1

/** `qd` is the quality of the stone to spend, `target` the entry that it will replace. */
const st = { tab: 0, qd: 0, target: NONE }

/**
 * The target is an index into the current tab's list and means nothing once the tab changes or an
 * inscription is done. The stone quality is kept, so the player can go on with the same stones.
 */
function startOver(): void {
  st.target = NONE
  scrollToTop()
}

function showTab(tab: number): void {
  st.tab = tab
  startOver()
}

/**
 * Kind, quality and target are read from `st` inside the callback, so the rule gets the choices as
 * they stand when it runs.
 */
function onAct(): void {
  act(save => daowen.engrave(save, BEARERS[st.tab].kind, st.qd, st.target), {
    onDone: startOver,
    // Success stays 2400 ms, a refusal with the reason 'ready' 2600, any other refusal 2200.
    ms: result => (result.ok ? 2400 : result.reason === 'ready' ? 2600 : 2200),
  })
}

/** A share that adds nothing yet stays pale. */
function share(label: string, value: number, sign = '+', unit = '%'): Block {
  // Colour and weight go by the unrounded value: 0.04 prints as 0 but still in the strong ink,
  // while an exact 0 is pale.
  const amount = ink(`${sign}${roundTo(value, 1)}${unit}`, value > 0 ? INK.text : INK.weak, value > 0)
  return row(note(label), amount, { size: SIZE.note })
}

/**
 * Totals stand above their breakdown: resistance on the left, combat shares on the right. The
 * parts come from jieKangParts, so the left column and its total belong to one calculation.
 */
function statusCard(save: Save): Block {
  const parts = jieKangParts(save)
  // Both rows of columns take the same gap, which keeps each total aligned with the list below it.
  const halves = { gap: 2 * GAP.page }
  const totals = [
    text(`劫抗合计 +${roundTo(parts.total, 1)}%`, { ...TITLE, color: INK.blue, fit: true }),
    text(`道纹战力 +${daowen.sumZhanLi(save)}%`, { ...TITLE, color: INK.gold, fit: true }),
  ]
  const resistance = [
    share('劫抗构成·道纹', parts.daowen, ''),
    share('洞天五座全满', parts.dongTian),
    share('星空道场四座全满', parts.palace),
    share('真意·雷灵根', parts.zhenYi),
  ]
  const combat = [
    share('道纹攻击', daowen.sumAtk(save)),
    share('道纹血量', daowen.sumHp(save)),
    share('道纹灵根', daowen.sumLingGen(save), '+', ' 点'),
  ]
  return card({}, [
    columns(totals, halves),
    columns([stack(resistance, 2), stack(combat, 2)], halves),
    divider,
    note(
      `作用于渡劫雷劫 / 成仙劫，${REMNANTS}；洞天 / 道场需全满另 +${jieKangDongTianBonus}%，雷真意按其加成%计，总封顶 ${jieKangCapTotal}%`,
      { size: SIZE.small },
    ),
  ])
}

function prerequisiteCard(words: string, ready: boolean): Block {
  const look = ready ? { border: INK.good } : { greyed: true }
  return card(look, text(words, { size: 24, color: ready ? INK.good : INK.weak, fit: true }))
}

/**
 * A stone can be chosen with none held; the count is then left out of its cell and the inscribe
 * button is greyed by its own check on stoneCount.
 */
function stone(save: Save, qd: number): Cell {
  const held = daowen.stoneCount(save, qd)
  const chosen = qd === st.qd
  // A light quality colour gets no warm fill when chosen, so there the bold type and the `chosen`
  // flag mark the choice.
  const color = qualityColor(qualityNames[qd])
  return {
    label: qualityNames[qd],
    sub: held > 0 ? `×${held}` : undefined,
    color,
    fill: chosen && !isLight(color) ? GROUND.warm : undefined,
    bold: chosen,
    chosen,
    onTap: () => (st.qd = qd),
  }
}

/**
 * Fuses quality `qd` into `qd + 1`. The step from QD_XIAN has a rule and a check of its own,
 * because its cost differs from FUSE_N and it needs a higher realm. stonesCard stops before
 * QD_SHEN, so divine stones get no button.
 */
function fuseButton(save: Save, qd: number): Block {
  const toDivine = qd === QD_XIAN
  const can = toDivine ? daowen.canFuseShen(save) : daowen.canFuse(save, qd)
  const rule = () => (toDivine ? daowen.fuseShen(save) : daowen.fuse(save, qd))
  // For ordinary stones a refusal shows 200 ms less than a success; the divine step takes 2400 ms
  // either way.
  const fuse = () => act(rule, { ms: ({ ok }) => (ok || toDivine ? 2400 : 2200) })
  return button(`${qualityNames[qd]}→${qualityNames[qd + 1]}`, fuse, { small: true, greyed: !can })
}

function stonesCard(save: Save): Block {
  // `autoFuse` is handed over as the rule itself, since it takes the save as its argument.
  const fuseAll = () => act(daowen.autoFuse, { ms: ({ ok }) => (ok ? 2800 : 2400) })
  return card({ title: '选择道纹玉品质' }, [
    cells(
      qualityNames.map((_, qd) => stone(save, qd)),
      { size: SIZE.title, height: 84 },
    ),
    note(
      `合成：${daowen.FUSE_N} 块低品道纹玉 → 1 块高一品；仙品 → 神品需 ${daoWenShenFuseN} 块（真仙境起）`,
      {
        size: SIZE.small,
      },
    ),
    columns(
      range(QD_SHEN).map(qd => fuseButton(save, qd)),
      { gap: 8 },
    ),
    button('一键合成（逐级合到无可合）', fuseAll, { small: true, greyed: !daowen.canFuseAny(save) }),
  ])
}

/**
 * Slots run up to `tab.max` while the list may be shorter. An index past its end gives an empty
 * cell without `onTap`, so `st.target` can only be set to an entry that exists.
 */
function entryCell({ list }: daowen.TabInfo, i: number): Cell {
  if (!list[i]) return { label: '空', color: GREYED.color, fill: THEME.rowAlt, border: THEME.divider }
  const color = qualityColor(qualityNames[list[i].q])
  const chosen = i === st.target
  return {
    label: daowen.entryText(list[i]),
    color,
    border: color,
    fill: isLight(color) ? GROUND.night : chosen ? GROUND.warm : GROUND.card,
    bold: true,
    chosen,
    badge: chosen && '✓',
    // A second tap on the chosen entry takes the choice back, and the button returns from
    // replacing to plain inscribing.
    onTap: () => (st.target = chosen ? NONE : i),
  }
}

/**
 * Draws exactly `max` slots: with a maximum of 5 and two entries, three cells read 空. At zero a
 * note stands in for the grid.
 */
function entriesCard(tab: daowen.TabInfo): Block {
  const slots = range(tab.max).map(i => entryCell(tab, i))
  return card(
    { title: '已获词条（点选可重刻该条）' },
    tab.max > 0 ? cells(slots, { count: 3, gap: GAP.near }) : note('前置未达成，暂无可获词条格。'),
  )
}

export default Screen({
  name: 'daowen',
  state: st,
  title: '道纹铭刻',
  notice: () => 'daowen',
  bareUnder: [TOAST],
  // Resets the fields in place, because the handlers above and the screen's `state` all hold this
  // one object; a new object would leave them reading the old one.
  enter: () => Object.assign(st, { tab: 0, qd: 0, target: NONE }),
  blocks(save) {
    // Looked up afresh on each draw, so a tab change swaps the wording, the limits and the entries
    // together.
    const { kind, action, prerequisite } = BEARERS[st.tab]
    const tab = daowen.tabInfo(save, kind)
    // The target counts from 0 and the player from 1, so index 0 reads 第 1 条.
    const label = st.target === NONE ? action : `重刻·替换第 ${st.target + 1} 条`
    return [
      statusCard(save),
      tabs(TAB_NAMES, st.tab, showTab, { fill: THEME.goldLight, color: INK.onGold }),
      prerequisiteCard(prerequisite(tab), tab.ready),
      stonesCard(save),
      button(label, onAct, { ...GOLD, greyed: !tab.ready || daowen.stoneCount(save, st.qd) < 1 }),
      entriesCard(tab),
      note(RULES),
    ]
  },
})
