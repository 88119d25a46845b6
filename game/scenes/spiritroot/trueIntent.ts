// 真意感悟: the second tab. The player picks a fuel; which of the nine axes it raises is shown, not chosen.
import { zhenYiTotalPerRealm } from '../../core/config'
import { countInBag, getGoods } from '../../core/items'
import type { Save } from '../../core/save'
import { type AxisView, type GroupKey, type GroupView, info, type ZhenYiInfo, zhen } from '../../core/zhenYi'
import {
  across,
  act,
  type Block,
  type Blocks,
  bar,
  button,
  card,
  GOLD,
  heading,
  INK,
  ink,
  note,
  notes,
  pickFrom,
  row,
  type Span,
  stack,
  tag,
  tell,
  text,
} from '../../screen'
import { THEME, WU_XING_COLORS, YI_LING_COLOR } from '../../ui/colors'
import { st } from './state'

const CLOSED = '#A8A29A'
/**
 * Spread into a card's look: the first marks an axis that the next act will raise, the second one
 * that is still locked.
 */
const NEXT_ROW = { chosen: true, fill: '#FFFDF6' }
const CLOSED_ROW = { fill: THEME.rowAlt, border: '#D8D2C6' }

/**
 * Shown beside an open group as the rule by which its axes take turns. The Record type makes the
 * compiler ask for a line here when a GroupKey is added.
 */
const ORDER_OF: Record<GroupKey, string> = {
  wu: '轮转铺层：优先给层数最少的轴（同层取灵根值高者）',
  san: '按异灵根值参与轮转 · 五行铺满后顺延至此',
  yin: '真仙起参与轮转 · 三项加成合并（真仙各半 / 金仙全计）',
}

function pickFuel({ fuels, needTierName, fuelPhrase }: ZhenYiInfo): void {
  pickFrom({
    title: `选择薪材（${needTierName}及以上）`,
    items: fuels,
    row: ({ code, fuel, count }) => ({ name: getGoods(code).name, note: `${fuel} · 神品 · 持有 ${count}` }),
    onPick({ code }) {
      // Picking only remembers the code. The item is not spent until doZhenYi hands the code to
      // zhen, which is why the message points to the button.
      st.zyFuel = code
      tell('已选薪材，点「感悟」确认', 2000)
    },
    empty: `背包中没有${needTierName}及以上的${fuelPhrase}...`,
    ms: 2600,
  })
}

function doZhenYi(): void {
  act(save => zhen(save, st.zyFuel), {
    onDone(_, save) {
      // While at least one is left the fuel stays chosen, so the act can be repeated with a single
      // tap. Once the last is used up the choice is emptied, and hindrance then asks for a new
      // one.
      if (countInBag(save, st.zyFuel) < 1) st.zyFuel = ''
    },
    ms: 2500,
  })
}

// How far this life has come

function stageOf(zy: ZhenYiInfo): string {
  // The order of the tests matters. The boost and max phases answer for themselves; after them a
  // block message goes before the spreading and the late stage, so a blocked player reads the
  // obstacle and not a promise of the next axis.
  if (zy.phase === 'boost') {
    if (zy.boostLv === 0) return '练气感悟：解锁概率增强（不涨层数）'
    return `${zy.boostName} ${zy.boostLv} / ${zy.boostMax} 阶 · ${zy.boostRolls} 次取大`
  }
  if (zy.phase === 'max')
    return zy.maxed ? '本世灵根已圆满' : `${zy.maxName}：五行五条达到本周目上限（不涨层数）`
  if (zy.blockMsg) return `${zy.blockMsg}（九轴齐备后方可群体感悟）`
  if (zy.spread) return `铺层阶段：按五行 > 三才 > 阴阳依次点亮（本次 ${zy.nextLabel}）`
  if (zy.late) return '群体感悟：每次所有已悟轴各 +1 层（只耗 1 件薪材）'
  return zy.nextLabel
    ? `下次自动悟得 ${zy.nextLabel}真意（按层数 + 灵根值）`
    : '暂无可悟真意（灵根未凝或境界未至）'
}

function progress(zy: ZhenYiInfo): Block {
  // The bar shows acts taken, not levels gained: 6 acts out of 24 fill a quarter of it. The levels
  // stand in the note below, as one act can raise several axes.
  return card(
    { title: `本世感悟 ${zy.acts} / ${zy.totalCap} 次`, right: zy.full ? '已满额' : `剩余 ${zy.left} 次` },
    [
      bar(zy.acts / zy.totalCap),
      note(`已悟 ${zy.levelSum} 层 · 每境 ${zy.perRealm} 次（第 ${zy.cycle} 世）· 每层 +${zy.perPct}%`),
      note(stageOf(zy), { color: INK.teal }),
    ],
  )
}

/** A name in gold with its state, and a line below. */
function section(name: string, state: string | Span, below: string | Span): Block {
  return stack([heading(name, state), note(below)], 0)
}

function blessing({ boostName, boostLv, boostMax, boostDesc }: ZhenYiInfo): Block {
  return section(
    boostName,
    boostLv > 0 ? ink(`已悟 ${boostLv} / ${boostMax} 阶`, INK.teal) : '未感悟',
    boostDesc,
  )
}

function perfection({ maxName, maxed, maxStage, maxDesc }: ZhenYiInfo): Block {
  // maxed is tested before maxStage, so a perfection already reached reads as done. Only without
  // it does the stage decide between not yet taken and not open.
  return section(maxName, maxed ? ink('已感悟', INK.teal) : maxStage ? '未感悟' : '未开启', maxDesc)
}

// The nine axes

function axisName({ label, unlocked }: AxisView, group: GroupKey, index: number): Span {
  // The lock comes before the group, so a locked axis is grey even where it would otherwise have
  // the rainbow.
  if (!unlocked) return ink(label, CLOSED)
  if (group === 'yin') return { text: label, rainbow: true }
  // The index is the axis's place in its group and serves as the colour's index, so the
  // five-element axes must come in the order of WU_XING_COLORS.
  return ink(label, group === 'wu' ? WU_XING_COLORS[index] : YI_LING_COLOR)
}

function axisRow(axis: AxisView, group: GroupKey, index: number): Block {
  const { unlocked, next, level } = axis
  const name = text([axisName(axis, group, index), next && tag('将悟', THEME.goldLight, INK.onGold)], {
    bold: true,
  })
  const state = unlocked
    ? note(`${axis.lingTxt} · ${level} 层`, { fit: true })
    : note(axis.lockMsg, { color: CLOSED })
  // An unlocked axis at level 0 still shows its bonus and target, but in the weak colour; gold
  // begins at level 1.
  const bonus = unlocked
    ? note([ink(`+${axis.pct}% `, level > 0 ? INK.gold : INK.weak, true), axis.target])
    : note('未解锁', { color: CLOSED })
  // next wins over the lock, so an axis about to be raised is marked even while locked. An
  // unlocked axis that is not next spreads false, which adds nothing to the look.
  return card({ pad: 14, ...(next ? NEXT_ROW : !unlocked && CLOSED_ROW) }, across(name, state, bonus))
}

function axisGroup({ key, name, unlocked, total, groupLock, axes }: GroupView): Block {
  // The san group has its own wording; the others borrow the lock message of their first axis. It
  // is read before groupLock is looked at, so their axes must not be empty, even when the group is
  // open.
  const lock = key === 'san' ? '需先凝出异灵根，方可感悟三才真意' : axes[0].lockMsg
  const title = section(name, `${unlocked} / ${total} 轴`, groupLock ? ink(lock, INK.bad) : ORDER_OF[key])
  return stack([title, axes.map((axis, index) => axisRow(axis, key, index))], 8)
}

// The act

function fuelRow(save: Save, zy: ZhenYiInfo): Block {
  // The count comes from the bag at each drawing, so it follows what is spent. The whole card
  // opens the list, whether or not a fuel is chosen yet.
  const fuel = st.zyFuel
    ? text(`薪材\u3000${getGoods(st.zyFuel).name}\u3000持有 ${countInBag(save, st.zyFuel)}`, { fit: true })
    : text(`薪材\u3000未选择（需 ${zy.needTierName}及以上的${zy.fuelPhrase}）`, {
        color: INK.weak,
        fit: true,
      })
  return card({ fill: THEME.rowAlt, onTap: () => pickFuel(zy) }, row(fuel, ink('选择 ›', INK.teal, true)))
}

/** Why the act would be refused, '' when it would not. A missing root does not stand in the blessing's way. */
function hindrance(zy: ZhenYiInfo): string {
  // The first reason found is the one shown. Those that no fuel could cure stand first, so the
  // player is not sent to pick a fuel for an act that is closed anyway.
  if (zy.full) return `本世已悟满 ${zy.totalCap} / ${zy.totalCap} 次`
  if (zy.phase === 'max' && zy.maxed) return '本世灵根已圆满'
  if (zy.phase === 'block') return zy.blockMsg
  // Only the spreading phase insists on a next axis.
  if (zy.phase === 'spread' && !zy.nextKey) return '暂无可悟真意'
  if (!st.zyFuel) return '请先选择薪材'
  // hasFuel comes from info, which is given only the save, so it speaks for the bag and not for
  // the fuel chosen on this tab.
  return zy.hasFuel ? '' : `背包内无合格${zy.fuelPhrase}`
}

function deedOf({ phase, boostLv, boostName, maxName }: ZhenYiInfo): string {
  // At level 0 this phase falls through to the plain 感悟; strengthening is spoken of from level 1
  // on.
  if (phase === 'boost' && boostLv > 0) return `强化${boostName}`
  if (phase === 'max') return maxName
  return phase === 'group' ? '群体感悟' : '感悟'
}

function actButton(zy: ZhenYiInfo): Block {
  const why = hindrance(zy)
  // One string does two jobs: a reason replaces the label and greys the button, while '' lets the
  // deed and its cost through.
  return button(why || `${deedOf(zy)}（耗 1 件${zy.fuelPhrase}）`, doZhenYi, { ...GOLD, greyed: why !== '' })
}

function rules(zy: ZhenYiInfo): string[] {
  // The bonus formula by example, with invented figures: 3 levels at 2% each on a root of 50 with
  // an anchor of 100 give 3 × 2 × 50 ÷ 100 = 3%. At a root of 150 the same levels give 9%, as the
  // anchor is no ceiling.
  const { perPct, fuelPhrase, boostName, anchors } = zy
  return [
    `· 三周目起、掌气运柄、练气期后开放；只选薪材、不选真意，每次耗 1 件${fuelPhrase}（按境界从低到高），无随机。`,
    `· 满锚点时每层 +${perPct}%；本世次数 = 大境界 × 每境次数（${zhenYiTotalPerRealm.join(' / ')}），三组共用。`,
    `· 炼气期只悟${boostName}（耗 1 件${fuelPhrase}，练气期以上境界皆可为薪）：逐阶强化概率增强（1 阶两次取大 → 2 阶三次 → 3 阶四次，塑灵丹档位与异 / 仙灵丹数值同享），并令五行其余灵根可为 0（上限不变）；五行真意筑基期起，${boostName} 不跨周目保留（新一世从 0 阶重悟）。`,
    `· 筑基~金仙逐境铺层：同一境界的各次感悟都加该境首悟选定的那条轴，不提前跨境；太乙 / 大罗九轴齐备后每次各 +1（缺异 / 仙灵根置灰）；道祖仅 1 次${zy.maxName} —— 不涨层数，五行五条与异 / 仙灵根值全达本周目上限（每条 ${zy.maxWu} / ${zy.maxHi}）。`,
    `· 加成% = 层数 × ${perPct}% × 本轴灵根值 ÷ 锚点（五行/三才/阴阳 = ${anchors.wu}/${anchors.san}/${anchors.yin}，随周目提高），超锚点继续涨；阴阳灵根 × ${zy.yinCoef}，三项合并；雷轴 加成% 即劫抗百分点。`,
  ]
}

export function trueIntent(save: Save): Blocks {
  // Read once per drawing and handed to every card, so that they agree. While the tab is closed,
  // only its message is used.
  const zy = info(save)
  if (!zy.open) return card({ title: '真意感悟 · 未开启' }, note(zy.msg))
  return [
    progress(zy),
    blessing(zy),
    zy.groups.map(axisGroup),
    perfection(zy),
    fuelRow(save, zy),
    actButton(zy),
    notes(rules(zy)),
  ]
}
