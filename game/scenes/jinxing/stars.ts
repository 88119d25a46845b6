// 道脉 and 周天: the lesser circuit star by star, and the great one by mansions.
import { zhouTianNeedText, zhouTianOpenDjj, zhouTianOutCap } from '../../core/config'
import { daoYunOf } from '../../core/jinXing'
import { range, wholePercent } from '../../core/numbers'
import type { Save } from '../../core/save'
import { PER_QUAD, QUADRANTS } from '../../core/xingKong'
import * as zhouTian from '../../core/zhouTian'
import {
  ask,
  type Block,
  type Blocks,
  bar,
  button,
  type Cell,
  card,
  cells,
  divider,
  GAP,
  GOLD,
  INK,
  ink,
  note,
  row,
  SIZE,
  stack,
  TITLE,
  text,
} from '../../screen'
import { noOffer, offerCard, purchase, VIOLET } from './offer'
import { st, starsOfTab } from './state'

const { GANG, XIAO, TOTAL } = zhouTian

/**
 * Texts with the gates joined by " / ". milestones() splits the lesser one at that separator, so
 * the two must agree.
 */
const LESSER_NEEDS = zhouTianNeedText(zhouTianOpenDjj)
const GREAT_NEEDS = zhouTianNeedText(zhouTianOpenDjj + 1)

const LESSER_HELP =
  '炼周天星辰入体：星辰可于仙界日常修行中「感星」而得（必得未入体的一颗），亦可以道韵「引星」入体' +
  '（同一分区内须按序递进；页面已自动选中下一个可引星者，直接点上方按钮即可）。星辰入体累计不消耗；' +
  `金仙境各阶出口需 ${LESSER_NEEDS} 颗，集齐一百零八（小周天）即可破境太乙。`

const GREAT_HELP =
  '大周天 = 二十八宿分区之三百六十五星辰（天罡地煞一百零八亦在其中）。页面已自动选中下一个可引星的星辰' +
  '（也可点选某宿 → 指向该宿下一颗未入体者），直接点上方按钮即可引星入体；' +
  `太乙境各阶出口需 ${GREAT_NEEDS} 颗，集齐三百六十五（大周天）即可破境大罗。`

function status({ count, daoYun, gangCount, xiaoCount, tierName }: zhouTian.StarsInfo): Block {
  const reached = tierName ? ink(`已成「${tierName}」`, INK.good, true) : '尚未圆满'
  return card({ gap: GAP.tight }, [
    row(`星辰入体 ${count}/${TOTAL}`, ink(`道韵 ${daoYun}`, INK.gold), TITLE),
    row(`三十六天罡 ${gangCount}/${GANG}`, `小周天 ${xiaoCount}/${XIAO}`, { size: 24 }),
    bar(count / TOTAL, { color: VIOLET, left: `大周天 ${count}/${TOTAL}`, right: reached }),
  ])
}

/**
 * total is what the zone still lacks; list is what this purchase would take, in order. With 10
 * missing and 6 in the list, the dialog offers 6 and adds that the balance falls short. The list
 * must not be empty, since its first star is named; the caller offers this only from two stars up.
 */
function askInscribeZone(save: Save, star: number, { label, total, list, cost }: zhouTian.ZonePlan): void {
  const n = list.length
  const short = n < total ? '余额不足引满整区，引到不够下一颗为止。' : ''
  ask({
    title: `引入整区 · ${label}`,
    content: `${label}尚余 ${total} 颗未入体，本次自${zhouTian.nameOf(list[0])} 起按序连引 ${n} 颗，共耗 ${cost} 道韵（现有 ${daoYunOf(save)}）。${short}`,
    okText: `引入 ${n} 颗`,
    // The rule gets the star, not the plan, so it works out the purchase itself when the player
    // confirms. The result stays up longer, 2500 ms, than that of a single star.
    onOk: () => purchase(() => zhouTian.inscribeZone(save, star), 2500),
  })
}

function detail(save: Save): Block {
  const { star } = st
  const zone = zhouTian.zoneOf(star)
  // No zone means that no star is selected (-1). If the tab has no star left to sell, all are
  // taken; otherwise the player tapped a mansion that is already full, and is asked to choose
  // another.
  if (!zone) {
    const complete = zhouTian.nextInscribable(save, starsOfTab()) < 0
    return noOffer(complete ? '暂无可引星的星辰（上方网格已尽数入体）' : '此宿星辰已尽数入体，请另选一宿')
  }
  const owned = zhouTian.owned(save, star)
  const cost = zhouTian.inscribeCost(save, star)
  const plan = zhouTian.zonePlan(save, star)
  const n = plan.list.length
  return offerCard(save, {
    name: zhouTian.nameOf(star),
    color: VIOLET,
    status: owned ? ink('已入体', INK.good) : ink('未入体', INK.weak),
    place: `${zone.label} · 第 ${zone.k}/${zone.N} 颗`,
    price: `引星耗 ${cost} 道韵`,
    allowed: zhouTian.canInscribe(save, star).ok,
    label: owned ? '已入体' : `引星入体 · 耗 ${cost} 道韵`,
    // The second button appears only when at least two stars can be taken, as the first already
    // buys one.
    buy: () => zhouTian.inscribe(save, star),
    beside: n >= 2 && button(`引入整区 · ${n} 颗`, () => askInscribeZone(save, star, plan), GOLD),
  })
}

/** A row is a zone. */
function starGrid(save: Save, stars: number[]): Block {
  // Read once as a set, so that each cell's lookup does not search the owned list again.
  const taken = new Set(zhouTian.state(save).owned)
  const cell = (star: number): Cell => ({
    label: zhouTian.nameOf(star),
    ...(taken.has(star) ? { fill: VIOLET, color: INK.white } : { color: INK.weak }),
    chosen: star === st.star,
    // Choosing a star by hand drops the mansion, so the two selections cannot contradict each
    // other.
    onTap: () => Object.assign(st, { star, msel: -1 }),
  })
  return cells(stars.map(cell), { count: zhouTian.PER, size: SIZE.note, height: 56 })
}

/**
 * Stars are numbered from 0 and the first GANG of them form the upper card. With 36 and 108, the
 * cards hold 0 to 35 and 36 to 107.
 */
export function lesserCircuitTab(save: Save): Blocks {
  return [
    status(zhouTian.info(save)),
    card({ title: '三十六天罡', color: INK.gold, pad: 14 }, starGrid(save, range(GANG))),
    card({ title: '七十二地煞', color: VIOLET, pad: 14 }, starGrid(save, range(XIAO - GANG, GANG))),
    detail(save),
    note(LESSER_HELP),
  ]
}

function mansionCell(save: Save, s: number, color: string): Cell {
  const { name, du } = zhouTian.MANSIONS[s]
  const n = zhouTian.mansionCount(save, s)
  return {
    label: name,
    sub: `${n}/${du}`,
    bold: true,
    ...(n >= du ? { fill: color, color: INK.white } : { color, subColor: INK.weak }),
    chosen: s === st.msel,
    // A mansion is only a way to a star: the tap selects its next untaken one, which the card
    // below then offers. In a full mansion there is none, and detail() says so.
    onTap: () => Object.assign(st, { msel: s, star: zhouTian.nextInMansion(save, s) }),
  }
}

function quadrant(save: Save, q: number): Block {
  // Mansions count from 0, unlike the places of the natures: with 7 to a quadrant, q = 1 covers 7
  // to 13.
  const { short, color } = QUADRANTS[q]
  const mansions = range(PER_QUAD, q * PER_QUAD).map(s => mansionCell(save, s, color))
  return stack([text(short, { size: SIZE.note, bold: true, color }), cells(mansions)], GAP.tight)
}

function milestones({ nextNeed, milestone }: zhouTian.StarsInfo): Block {
  const next =
    nextNeed > 0 ? ink(`下一槛 ${nextNeed} 颗`, INK.gold, true) : ink('本境周天已圆满', INK.good, true)
  const [gain, cap] = [milestone.daoYun, zhouTianOutCap].map(wholePercent)
  // Neighbouring steps can share a gate, so repeats are dropped with the order kept: "30 / 30 /
  // 60" would become "30 / 60".
  const steps = [...new Set(LESSER_NEEDS.split(' / '))].join(' / ')
  return card({ title: '三档里程碑（产出加成）', right: next, gap: GAP.tight }, [
    text(`道韵 / 仙德 / 仙宝碎片 各 +${gain}%（累计 · 封顶 ${cap}%）`, { size: 24 }),
    divider,
    note('周天门槛（星辰入体）'),
    text(`金仙 ${steps} · 太乙 ${GREAT_NEEDS}`, { size: 24 }),
  ])
}

/**
 * The star summary is worked out once and shared by the status and milestone cards, so both show
 * the same count.
 */
export function greatCircuitTab(save: Save): Blocks {
  const stars = zhouTian.info(save)
  return [
    status(stars),
    card(
      { title: '大周天 · 二十八宿分区', color: INK.blue },
      QUADRANTS.map((_, q) => quadrant(save, q)),
    ),
    detail(save),
    milestones(stars),
    note(GREAT_HELP),
  ]
}
