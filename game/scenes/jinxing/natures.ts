// 金性: the 28 golden natures, on the mansions of the four quadrants.
import { jinXingBonus, jinXingGroups, jinXingNeed } from '../../core/config'
import * as jinXing from '../../core/jinXing'
import { range, wholePercent } from '../../core/numbers'
import type { Save } from '../../core/save'
import { PER_QUAD, palaceLevel, QUADRANTS } from '../../core/xingKong'
import {
  type Block,
  type Blocks,
  bar,
  type Cell,
  card,
  cells,
  GAP,
  GROUND,
  INK,
  ink,
  note,
  row,
  SIZE,
  type Span,
  stack,
  TITLE,
  text,
} from '../../screen'
import { WU_XING_COLORS } from '../../ui/colors'
import { noOffer, offerCard, VIOLET } from './offer'
import { st } from './state'

const { TOTAL } = jinXing

const { atkMul, lingGen, hpMul, yjAdd, drMul, zlMul, keGain } = jinXingBonus
const plus = (share: number) => `+${wholePercent(share)}%`

const HELP =
  `组内集齐 4 道即激活该组战斗增益：金 攻击 ${plus(atkMul)}｜木 主灵根 +${lingGen}｜水 血量 ${plus(hpMul)}｜` +
  `火 五意境各 +${yjAdd}｜土 减伤 ${plus(drMul)}｜日 战力 ${plus(zlMul)}｜月 克制（我克 ×${1 + keGain}、被克减半）。` +
  '参悟耗道韵、组内按象序（青龙 → 朱雀）递进，无需点亮；于「域外星空」掷骰点亮星宿计收集成就' +
  '（页面已自动选中下一个可参悟的星宿，直接点上方按钮即可）。'

/** By group: the five elements, then sun and moon. */
const GROUP_COLORS = [...WU_XING_COLORS, '#D4A017', '#7F8C8D']

/**
 * The bar's text lists the gates while any nature is missing. At the full count it turns to the
 * message that the way to 金仙境 is open, so no next gate is named once there is none left to collect
 * for.
 */
function status(save: Save): Block {
  const count = jinXing.count(save)
  const gates = `阶出口进度 ${Object.values(jinXingNeed).join('/')} · 下一槛 ${jinXing.nextNeed(save)} 道`
  return card({ gap: GAP.tight }, [
    row(ink(`道韵 ${jinXing.daoYunOf(save)}`, INK.gold), `已集齐 ${count}/${TOTAL}`, TITLE),
    row(
      `已激活 ${jinXing.groupCount(save)}/${jinXingGroups.length} 组`,
      `已点亮 ${jinXing.litCount(save)}/${TOTAL} 宿`,
      { size: 24 },
    ),
    bar(count / TOTAL, {
      color: VIOLET,
      left: count < TOTAL ? ink(gates, INK.weak) : ink(`已齐 ${TOTAL} 道，可进阶金仙境`, INK.good),
    }),
  ])
}

/**
 * pos is a cell's place, counted from 1, while idx is the nature standing there; the two orders
 * differ, hence idxAt. Ownership is tested before light, because a nature can be bought unlit and
 * must then still show as owned. A tap on the chosen cell sets 0, which clears the selection.
 */
function natureCell(save: Save, pos: number, color: string): Cell {
  const idx = jinXing.idxAt(pos)
  const chosen = pos === st.sel
  const cell = { label: jinXing.nameOf(idx), chosen, onTap: () => (st.sel = chosen ? 0 : pos) }
  if (jinXing.owned(save, idx)) return { ...cell, fill: color, color: INK.white, bold: true }
  if (jinXing.litAt(save, pos)) return { ...cell, fill: GROUND.card, border: color, color }
  return { ...cell, color: INK.weak }
}

function quadrant(save: Save, q: number): Block {
  const { short, color } = QUADRANTS[q]
  // range takes a count and a start. With 7 places to a quadrant, q = 1 covers 8 to 14. Places
  // begin at 1 because st.sel keeps 0 for no selection.
  const places = range(PER_QUAD, q * PER_QUAD + 1)
  const lit = places.filter(pos => jinXing.litAt(save, pos)).length
  const head = `${short} · 道场 ${palaceLevel(save, q)} 级 · 已点亮 ${lit}/${PER_QUAD}`
  return stack(
    [
      text(head, { size: SIZE.note, bold: true, color }),
      cells(places.map(pos => natureCell(save, pos, color))),
    ],
    GAP.tight,
  )
}

function progressOf(save: Save, idx: number): Span {
  if (jinXing.owned(save, idx)) return ink('已参悟', INK.good)
  // litAt asks for a place, so the nature's index is first turned back into one with starOf.
  return jinXing.litAt(save, jinXing.starOf(idx)) ? ink('已点亮 · 待参悟', INK.gold) : ink('未点亮', INK.weak)
}

function detail(save: Save): Block {
  const idx = jinXing.idxAt(st.sel)
  // Relies on idxAt giving a negative index when st.sel is 0. That happens after the player clears
  // the choice or when autoPick finds nothing to sell, so the count decides which message fits.
  if (idx < 0) {
    return noOffer(
      jinXing.count(save) === TOTAL
        ? `暂无可参悟的金性（${TOTAL} 道已尽数参悟）`
        : '点选上方星宿，查看其金性',
    )
  }
  const group = jinXing.groupOf(idx)
  const { name, attr } = jinXingGroups[group]
  // k counts from 1 and serves twice: as the nature's rank in its group and, less one, as its
  // quadrant. The third of a group therefore stands in QUADRANTS[2].
  const k = jinXing.kOf(idx)
  const cost = jinXing.inscribeCost(save, idx)
  return offerCard(save, {
    name: jinXing.nameOf(idx),
    color: GROUP_COLORS[group],
    status: progressOf(save, idx),
    place: `${name}组（${attr}）· ${QUADRANTS[k - 1].short} 第 ${k} 道`,
    price: `消耗 ${cost} 道韵`,
    allowed: jinXing.canInscribe(save, idx).ok,
    label: jinXing.owned(save, idx) ? '已参悟' : `参悟 · 耗 ${cost} 道韵`,
    // Buys the nature that this card was drawn for, as idx is fixed at drawing. Afterwards
    // purchase() lets autoPick move the selection on.
    buy: () => jinXing.inscribe(save, idx),
  })
}

export function naturesTab(save: Save): Blocks {
  return [
    status(save),
    card(
      {},
      QUADRANTS.map((_, q) => quadrant(save, q)),
    ),
    detail(save),
    note(HELP),
  ]
}
