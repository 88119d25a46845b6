// 天赋体质: the physique that is held, and the origins (本源) that severed ones have left.
import { type XianTiAxis, xianTiCutRate, xianTiUltRate } from '../../core/config'
import { pctRate } from '../../core/probnote'
import type { Result } from '../../core/result'
import type { Save } from '../../core/save'
import * as xianTi from '../../core/xianTi'
import { bonusText, type Origins, type PhysiqueInfo } from '../../core/xianTi'
import { refreshZhanLi } from '../../core/xiuwei'
import {
  act,
  ask,
  type Block,
  type Blocks,
  bar,
  button,
  buttons,
  card,
  DANGER,
  GOLD,
  GROUND,
  heading,
  INK,
  ink,
  note,
  refused,
  row,
  SIZE,
  tag,
  tell,
  text,
} from '../../screen'

const NAME = { size: SIZE.big, bold: true }
const REFUSAL_MS = 2400

/**
 * The common way for waking, evolving, tempering, cutting and the ultimate body. Battle power is
 * refreshed in onDone, after the rule has changed the physique, so that it is not reckoned from
 * the old one.
 */
function run(rule: (save: Save) => Result): void {
  act(rule, { onDone: (_, save) => refreshZhanLi(save), write: 'always', ms: 2600 })
}

// What the buttons ask

function askWake({ wakeCost, daoYun }: PhysiqueInfo): void {
  ask({
    title: '觉醒天赋体质',
    content: `是否以道韵 ${wakeCost} 觉醒一种天赋体质？（当前道韵 ${daoYun}）`,
    okText: '觉醒',
    onOk: () => run(xianTi.wake),
  })
}

function askEvolve({ evoCost, daoYun, evoLeft, evoMax }: PhysiqueInfo): void {
  ask({
    title: '蜕变',
    content:
      `是否消耗道韵 ${evoCost} 蜕变？将从更高档位中随机换一种体质` +
      `（当前道韵 ${daoYun}）。每日最多蜕变 ${evoMax} 次（今日剩余 ${evoLeft}/${evoMax}）。`,
    okText: '蜕变',
    onOk: () => run(xianTi.evolve),
  })
}

/**
 * Needs the save besides the info because the share that is kept comes from sacRate, which depends
 * on the player's state. The numbers in the text are those of the moment the page was drawn.
 */
function askCut(save: Save, { name, cutLeft, cutMax }: PhysiqueInfo): void {
  ask({
    title: '自斩本源',
    content:
      `是否自斩【${name}】之本源？自斩后体质变回「凡体」，永久保留其 ${pctRate(xianTi.sacRate(save))} 本源加成，` +
      `且此后觉醒 / 蜕变不再出现该体质。每日最多自斩 ${cutMax} 次（今日剩余 ${cutLeft}/${cutMax}）。`,
    okText: '自斩本源',
    onOk: () => run(xianTi.cut),
  })
}

function askUlt(): void {
  ask({
    title: '觉醒元始道体',
    content:
      '已集齐全部天品与仙品本源，是否觉醒「元始道体」？' +
      `此后全部本源加成效果翻倍为 ${pctRate(xianTiUltRate)}，且仍可继续觉醒低阶体质并自斩。`,
    okText: '觉醒',
    onOk: () => run(xianTi.ult),
  })
}

// The cards

const layersOf = ({ lv, lvMax }: PhysiqueInfo) => `（${lv} / ${lvMax} 层${lv >= lvMax ? ' · 满' : ''}）`

/**
 * With no physique left in the pool there is nothing to wake, so the card ends in a note and has
 * no button. Otherwise the button leads to the question, where the price is set beside the 道韵
 * held.
 */
function mortalBody(xt: PhysiqueInfo): Blocks {
  const status = (words: string) => text(`凡体（${words}）`, { ...NAME, size: SIZE.title, color: xt.color })
  if (xt.poolLeft === 0) return [status('体质已尽数自斩'), note('诸般体质已尽数自斩，已无可觉醒之体')]
  return [
    status(xt.ult ? '可再觉醒低阶体质' : '未觉醒'),
    note('以道韵觉醒天赋体质，穷究诸般体质'),
    button(`觉醒（道韵 ${xt.wakeCost}）`, () => askWake(xt), GOLD),
  ]
}

function actions(save: Save, xt: PhysiqueInfo): Block {
  // A tier is an index into TIER_NAMES, so the last name marks the top: with four names that is
  // tier 3. A body of that tier has nothing higher to evolve into.
  const highest = xt.tier === xianTi.TIER_NAMES.length - 1
  // Weighs the tier and the day's count, not the price: a shortage of 道韵 does not grey the button,
  // and the question shows both numbers.
  const evolves = !highest && xt.evoLeft > 0
  const tempers = xt.lv < xt.lvMax
  // A greyed button still takes the tap. It then gives the reason that canEvolve finds, in place
  // of the question.
  const onEvolve = () => (evolves ? askEvolve(xt) : refused([xianTi.canEvolve(save)], REFUSAL_MS))
  const onTemper = () => (tempers ? run(xianTi.refine) : tell('已淬炼至九重...', 2000))
  // refused is truthy once it has told a reason, so the question opens only when canCut has none.
  // The check is made at the tap, while the grey look comes from the flag in the info.
  const onCut = () => refused([xianTi.canCut(save)], REFUSAL_MS) || askCut(save, xt)
  return buttons(
    button('蜕变', onEvolve, {
      sub: highest ? '已至仙品' : `今日 ${xt.evoLeft}/${xt.evoMax}`,
      greyed: !evolves,
    }),
    button('淬炼', onTemper, { sub: tempers ? `道韵 ${xt.refineCost}` : '已满九重', greyed: !tempers }),
    button('自斩本源', onCut, { ...DANGER, sub: `今日 ${xt.cutLeft}/${xt.cutMax}`, greyed: !xt.canCutFlag }),
  )
}

/**
 * The bar has one segment for each layer: level 3 of 9 fills a third of it, which is three whole
 * segments.
 */
function heldBody(save: Save, xt: PhysiqueInfo): Blocks {
  return [
    text([xt.name, tag(xt.tierName, xt.color)], { ...NAME, color: xt.color }),
    text(`${xt.curText}\u3000${layersOf(xt)}`),
    bar(xt.lv / xt.lvMax, { color: xt.color, segments: xt.lvMax }),
    actions(save, xt),
  ]
}

/**
 * An id below 0 means that no physique is held. The ultimate body is a separate flag and stands
 * above either case, so a player may have it and be mortal, or have it and hold another physique
 * below.
 */
function physiqueCard(save: Save, xt: PhysiqueInfo): Block {
  const more = xt.poolLeft > 0 ? '· 尚可继续觉醒低阶体质并自斩' : ''
  return card({ title: '天赋体质', right: ink(`道韵 ${xt.daoYun}`, INK.gold, true) }, [
    xt.ult && text(['元始道体', tag('元始', INK.bad)], { ...NAME, color: INK.bad }),
    xt.ult && note(`本源 ×2（${pctRate(xianTiUltRate)}）${more}`),
    xt.id < 0 ? mortalBody(xt) : heldBody(save, xt),
  ])
}

/**
 * The keys of AXIS_NAMES decide which axes appear and in what order, and total must have a value
 * for each of them. The cast is needed because Object.keys gives plain strings.
 */
function sums({ total }: Origins): Block {
  const axes = Object.keys(xianTi.AXIS_NAMES) as XianTiAxis[]
  const line = axes.map(axis => bonusText(axis, total[axis])).join('\u3000')
  return card({ fill: GROUND.warm, pad: 14 }, note(line, { color: INK.onGold, align: 'center', fit: true }))
}

/**
 * Until the ultimate body is woken the card counts towards needAll and lists the origins one by
 * one. Afterwards it names the number severed and leaves out the rows, so only the sums remain.
 * The button to wake it shows between these two states: when it is ready and not yet taken.
 */
function originCard(xt: PhysiqueInfo, src: Origins): Block {
  const count = xt.ult ? `已自斩 ${src.count} 种` : `已集 ${xt.sacCount} / ${xt.needAll} 种（天品 + 仙品）`
  const origins = src.list.map(({ name, tier, axis, value }) =>
    row(ink(name, xianTi.tierColor(tier), true), bonusText(axis, value)),
  )
  return card({ title: '本源加成', right: count }, [
    !xt.ult && (origins.length > 0 ? origins : note('尚未自斩任何体质')),
    sums(src),
    xt.ultReady && !xt.ult && button('觉醒元始道体', askUlt, DANGER),
  ])
}

/**
 * The finished case must come first, as it also has ult set and would otherwise be told to go on
 * waking bodies. The other two quote different shares: xianTiUltRate with the ultimate body,
 * xianTiCutRate without it.
 */
function footnote({ ult, poolLeft, cutMax }: PhysiqueInfo): string {
  if (ult && poolLeft === 0) return '诸般体质已尽数自斩，天赋体质本源已至圆满。'
  return ult
    ? `以道韵觉醒低阶体质、淬至九重后自斩本源（每日 ${cutMax} 次）；本源系数 ${pctRate(xianTiUltRate)}，仅按汇总显示。`
    : `以道韵觉醒天赋体质；天品及以上淬至九重可自斩本源（每日 ${cutMax} 次），永久保留其 ${pctRate(xianTiCutRate)} 加成并另寻新体。`
}

/** From 真仙境 on. */
export function physique(save: Save): Blocks {
  // One reading of the physique serves all the cards of a drawing, so their numbers agree. The
  // questions opened from the buttons use the same reading.
  const xt = xianTi.info(save)
  return [
    heading('天赋体质（仙界 · 真仙境起）'),
    physiqueCard(save, xt),
    originCard(xt, xianTi.sourceList(save)),
    note(footnote(xt)),
  ]
}

/** Before 真仙境: what a dao fruit has brought into this life works already, and cannot be changed yet. */
export function inheritedPhysique(save: Save): Blocks {
  const xt = xianTi.info(save)
  // Nothing is drawn for a life that inherited neither a physique nor the ultimate body. Either
  // one alone is enough for the card.
  if (xt.id < 0 && !xt.ult) return null
  const src = xianTi.sourceList(save)
  const primordial = `元始道体 · 本源 ${src.count} 种（${pctRate(src.rate)} 生效）`
  // There is room for one tag, and the ultimate body takes it. When a physique is held as well,
  // its name and level still get a line of their own below.
  const rank = xt.ult ? tag('元始', INK.bad) : tag(xt.tierName, xt.color)
  return card({ title: '天赋体质（继承）', right: rank }, [
    xt.ult && [text(primordial, { bold: true, color: INK.bad }), sums(src)],
    xt.id >= 0 && text(`${xt.name} · ${xt.curText}${layersOf(xt)}`, { bold: true, color: xt.color }),
    note('超脱道果继承 · 真仙境起可觉醒 / 蜕变 / 淬炼 / 自斩本源'),
  ])
}
