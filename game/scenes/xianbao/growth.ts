// What fragments buy: a treasure's levels, its layers at the cap, other foundations, and the way back to level 1.
import { xianBaoMax, xianBaoRefinePer } from '../../core/config'
import type { Result } from '../../core/result'
import type { Save } from '../../core/save'
import type { TreasureCard, TreasureInfo } from '../../core/xianBao'
import * as xianBao from '../../core/xianBao'
import {
  across,
  act,
  ask,
  type Block,
  type Blocks,
  button,
  buttons,
  card,
  cells,
  empty,
  GROUND,
  heading,
  INK,
  note,
  PURPLE,
  refused,
  SIZE,
  stack,
  tell,
  text,
  WARM,
} from '../../screen'
import { THEME } from '../../ui/colors'
import { NO_ROW, st } from './state'

/**
 * Turns a treasure's card and the shared fragment figures into the blocks where fragments are
 * spent. upgradeArea chooses one face from lock, level and cap, and recastArea adds the
 * foundations already held. Taps on the lists only write st.pendingBase and st.recastIdx. The
 * confirmed actions read those two when they run and hand them to the core rules, whose messages
 * mostly end in st.result.
 */
const CHOSEN = { fill: '#EFEBFA', border: INK.purple, color: INK.purple }
/** Red, but not the loudest button of the page. */
const UNDOING = { fill: '#FCEEEC', border: INK.bad, color: INK.bad }

/**
 * Runs a rule through act and sends its message to st.result, so the page keeps it. Obtaining a
 * treasure calls act directly and leaves st.result alone.
 */
function grow(rule: (save: Save) => Result): void {
  act(rule, { write: 'always', panel: message => (st.result = message) })
}

// Levels and layers

function foundations(title: string, { baseList }: TreasureInfo): Block {
  // The mark follows st.pendingBase by key. Levelling and recasting share this list, so a
  // foundation picked for one is still picked for the other.
  const choices = baseList.map(({ key, name, eff }) => ({
    label: name,
    sub: eff,
    bold: true,
    ...(key === st.pendingBase ? CHOSEN : { fill: GROUND.card, border: THEME.border }),
    onTap: () => (st.pendingBase = key),
  }))
  return stack([heading(title), cells(choices, { count: 3, size: SIZE.title, height: 92 })])
}

/**
 * This is the step from level 0 to 1. No foundation is passed to upgrade, since the first one
 * comes with level 2.
 */
function obtaining({ index }: TreasureCard): Block {
  const obtain = () => act(save => xianBao.upgrade(save, index), { write: 'always' })
  return card(WARM, [
    text('仙宝尚未获得（免费获得，1 阶）', { color: INK.onGold, align: 'center' }),
    button('获得仙宝', obtain, PURPLE),
  ])
}

/**
 * Holding exactly the cost is enough: with 30 fragments and a cost of 30, frag < upCost is false
 * and the button levels up. One fragment less and the greyed button only tells where fragments are
 * gathered.
 */
function levelCost({ index, upCost }: TreasureCard, { frag }: TreasureInfo): Block {
  const poor = frag < upCost
  const cost = text(`升阶消耗：碎片 ${upCost}（现有 ${frag}）`, { color: poor ? INK.bad : INK.text })
  const up = poor
    ? button('碎片不足', () => tell('仙宝碎片不足，先于仙域「洞府」采集碎片...'), { greyed: true })
    : button('升阶', () => grow(save => xianBao.upgrade(save, index, st.pendingBase)), { fill: INK.good })
  return card({ greyed: poor }, across([], cost, up))
}

/**
 * At the cap, fragments buy layers instead of levels. The button names the layer to come, not the
 * one held: with refine 2 and refineCap 5 it reads 3/5, while the note below reads 2/5.
 */
function atCap(treasure: TreasureCard, { frag }: TreasureInfo): Block {
  const { index, name, lvMax, refine, refineCap, refineCost, refineReady } = treasure
  // Two causes grey the button, and refineReady tells them apart for the label: true leaves only
  // the lack of fragments.
  const greyed = !refineReady || frag < refineCost
  const label = greyed ? (refineReady ? '碎片不足' : '淬炼已满') : `淬炼 ${refine + 1}/${refineCap}`
  const askRefine = () =>
    ask({
      unless: [greyed && '淬炼不可用（碎片不足 / 已满层 / 未达本境界上限）...'],
      title: '淬炼仙宝',
      content:
        `淬炼「${name}」至 ${refine + 1} 层？消耗仙宝碎片 ${refineCost}（现有 ${frag}）` +
        `· 该槽每条道基再 +${xianBaoRefinePer}（乘共鸣后生效）`,
      onOk: () => grow(save => xianBao.refine(save, index)),
    })
  // lvMax is this treasure's present cap and xianBaoMax the highest of all, so a lower lvMax is
  // worded as the realm's limit.
  const reached = text(`仙宝已至${lvMax >= xianBaoMax ? '满阶' : '本境界上限'}（${lvMax} 阶）`, {
    bold: true,
  })
  const next = refineReady ? refineCost : '—'
  return card({}, [
    across([], reached, button(label, askRefine, { fill: INK.teal, greyed })),
    note(`淬炼 ${refine}/${refineCap} 层 · 每层道基每条 +${xianBaoRefinePer} · 下一层碎片 ${next}`),
  ])
}

/**
 * The order of the tests matters: a locked slot shows only its requirement, and level 0 is dealt
 * with before the cap. The cap is tested with >=, because a treasure may stand above it. There the
 * foundation list stays, now only as the choice for a recast.
 */
export function upgradeArea(treasure: TreasureCard, info: TreasureInfo): Blocks {
  const { unlocked, needLv, lv, lvMax } = treasure
  if (!unlocked) return card({ greyed: true }, empty(`该仙宝槽需仙职 ${needLv} 级解锁`))
  if (lv === 0) return obtaining(treasure)
  if (lv >= lvMax) return [atCap(treasure, info), foundations('选择要重铸成的道基', info)]
  return [foundations(`升 ${lv + 1} 阶 · 请选择道基`, info), levelCost(treasure, info)]
}

// Second thoughts

/** The level that brought a treasure's foundation: the first came with level 2. */
const levelOf = (idx: number) => idx + 2

/**
 * Needs a real row in st.recastIdx, because NO_ROW would find no name in baseNames; recastButton
 * sees to that. Row 1 is shown as level 3 through levelOf, but the rule receives the row itself.
 */
function askRecast({ index, baseNames }: TreasureCard, { frag, recastCost, recastLeft }: TreasureInfo): void {
  const [held, wanted] = [baseNames[st.recastIdx], xianBao.baseOf(st.pendingBase).name]
  // Old and new foundation are compared by name, and an equal pair ends here before any fragments
  // are asked for.
  if (refused([held === wanted && '道基未改变...'], 1600)) return
  ask({
    title: '重铸道基',
    content:
      `将「${levelOf(st.recastIdx)} 阶 · ${held}」重铸为「${wanted}」？` +
      `消耗仙宝碎片 ${recastCost}（现有 ${frag}）· 今日剩余 ${recastLeft} 次`,
    onOk: () => grow(save => xianBao.recast(save, index, st.recastIdx, st.pendingBase)),
  })
}

/**
 * The missing row is named before the spent tries or fragments. When neither applies, reason is
 * false and the button opens the confirmation.
 */
function recastButton(treasure: TreasureCard, info: TreasureInfo): Block {
  const spent = info.recastLeft < 1 || info.frag < info.recastCost
  const reason =
    st.recastIdx === NO_ROW ? '请先点选要重铸的阶...' : spent && '今日重铸次数已用尽或碎片不足...'
  return reason
    ? button('重铸（不可用）', () => tell(reason), { greyed: true })
    : button('重铸', () => askRecast(treasure, info), PURPLE)
}

/**
 * A rollback empties the foundations, so the chosen row would point at nothing. It is reset
 * together with the new result.
 */
function reforge(index: number): void {
  act(save => xianBao.rollback(save, index), {
    onDone: ({ msg }) => Object.assign(st, { result: msg, recastIdx: NO_ROW }),
    write: 'always',
    ms: 2600,
  })
}

/**
 * Level and refund are quoted before the confirmation, because the foundations are lost and must
 * be chosen again. The label follows rollUsed, while the grey look and the refusal follow
 * rollReady.
 */
function rollbackButton({ index, name, lv, rollUsed, rollReady, rollRefund }: TreasureCard): Block {
  const askRollback = () =>
    ask({
      unless: [!rollReady && '今日已回炉重造，请明日再试...'],
      title: '回炉重造',
      content:
        `将「${name}」（${lv} 阶）退回 1 阶？返还仙宝碎片 ${rollRefund}（升阶 · 淬炼 · 重铸的全部投入）。` +
        '道基清空、须重新选择；名称与图标保留。3 件仙宝共用每天 1 次。',
      okText: '确认回炉',
      onOk: () => reforge(index),
    })
  return button(rollUsed ? '今日已回炉' : '回炉重造', askRollback, { ...UNDOING, greyed: !rollReady })
}

/** Nothing before the first foundation. */
export function recastArea(treasure: TreasureCard, info: TreasureInfo): Blocks {
  if (treasure.lv < 2) return null
  const { recastCost, recastMax, recastLeft } = info
  // Rows keep the order of baseNames, so the position alone gives the level: the first name reads
  // level 2, the second level 3.
  const held = treasure.baseNames.map((name, idx) => ({
    label: `${levelOf(idx)} 阶：${name}`,
    ...(idx === st.recastIdx && { ...CHOSEN, bold: true }),
    onTap: () => (st.recastIdx = idx),
  }))
  return card({}, [
    note(
      `重铸已选道基（点选一阶 → 用上方所选道基替换；碎片 ${recastCost} / 每日 ${recastMax} 次 · 今日剩余 ${recastLeft}）`,
    ),
    cells(held, { count: 1, size: SIZE.body }),
    buttons(rollbackButton(treasure), recastButton(treasure, info)),
  ])
}
