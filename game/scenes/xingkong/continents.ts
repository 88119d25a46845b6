// 三界四洲: the board of the immortal world, and the card of the last fight on it.
import { range, wholePercent } from '../../core/numbers'
import {
  CELLS,
  EV_NAME,
  type ImmortalSky,
  PER_QUAD,
  type SkyFight,
  xianColorOf,
  xianNameOf,
  ZHOUS,
} from '../../core/xingKong'
import {
  atLeast,
  type Block,
  type Box,
  bar,
  card,
  columns,
  divider,
  dressed,
  GAP,
  GROUND,
  INK,
  ink,
  inset,
  note,
  onGround,
  row,
  SIZE,
  space,
  stack,
  TITLE,
  text,
} from '../../screen'
import { THEME } from '../../ui/colors'
import { rateSpan, waitingBonus } from './rules'

/**
 * With 29 cells this gives 15 rows. Row 0 pairs the start with an empty place, since there is no
 * cell 29, and the last row pairs cell 14 with cell 15.
 */
const ROWS = Math.ceil(CELLS / 2)
const CAPSULE = { h: 38, radius: 19 }
const BETWEEN = { rows: 7, columns: 40 }
/** The opacity of a continent's colour on its capsules, as the last digits of that colour. */
const TINT = '1A'

/**
 * The start belongs to no continent, so it gets words of its own. The count within a continent
 * begins at cell 1, hence the step back before the remainder: with seven cells each, cell 7 is the
 * 7th place and cell 8 the 1st of the next.
 */
function head(sky: ImmortalSky): Block {
  const atStart = sky.pos === 0
  const where = atStart ? '起点' : `洲内第 ${((sky.pos - 1) % PER_QUAD) + 1} 地`
  const lines = [
    text(atStart ? '当前位于 · 渡口' : `当前所在 · ${sky.zhouName}`, {
      ...TITLE,
      color: sky.zhouColor,
      align: 'center',
    }),
    text(`打坐加成 ${sky.rate}%（${where} · ${rateSpan(sky)}）`, {
      size: 24,
      color: INK.gold,
      align: 'center',
    }),
    note(waitingBonus(sky), { align: 'center' }),
  ]
  return stack(lines, 0)
}

function capsule(pos: number, current: boolean): Block {
  const color = xianColorOf(pos)
  const start = pos === 0
  const words = [
    text(String(pos), { size: SIZE.small, color: start ? INK.white : color }),
    text(xianNameOf(pos), { size: 24, bold: current, color: start ? INK.white : INK.text, align: 'center' }),
  ]
  const face = atLeast(inset(columns(words, { shares: [1, 4, 1] }), GAP.apart, 0), CAPSULE.h)
  const outline = current ? { border: THEME.gold, thick: 2.5 } : { border: `${color}80` }
  const tinted = onGround(face, { ...CAPSULE, ...outline, fill: start ? color : color + TINT })
  // The tint lets nearly all of what lies below shine through, so an opaque ground of the same
  // shape goes beneath it. Without that the road would be seen running through the capsules.
  return onGround(tinted, { ...CAPSULE, fill: GROUND.card })
}

/** Under the capsules: down the left column, up the right one, and through the empty place back to the start. */
const road: Box['draw'] = (pen, x, y, w, h) => {
  // Half a column's width, so the upright sides of the box run through the middles of the two
  // columns. At a width of 640 each column is 300 wide and the line stands 150 in from the edge.
  // The gap must be the one that the rows are laid out with.
  const aside = (w - BETWEEN.columns) / 4
  const style = { border: THEME.goldLight, thick: 2, radius: CAPSULE.radius }
  pen.box(x + aside, y + CAPSULE.h / 2, w - 2 * aside, h - CAPSULE.h, style)
}

export function continents(sky: ImmortalSky): Block {
  const place = (pos: number) => (pos < CELLS ? capsule(pos, pos === sky.pos) : space(0))
  // The second cell counts back from the end, which makes the right column read upwards: 1 faces
  // 28, 2 faces 27.
  const rows = range(ROWS).map(pos => columns([place(pos), place(CELLS - pos)], { gap: BETWEEN.columns }))
  return card({}, [
    head(sky),
    columns(
      ZHOUS.map(({ color }) => bar(1, { color, height: 5 })),
      { gap: GAP.tight },
    ),
    dressed(stack(rows, BETWEEN.rows), road),
  ])
}

export function battleCard({ win, foe, ratio, matText }: SkyFight): Block {
  const color = win ? INK.good : INK.bad
  const outcome = ink(win ? '战胜' : `未克敌（伤害 ${wholePercent(ratio)}%）`, color, true)
  // Life is shown as a multiple of `zhanLi`: 900 against 300 reads ×3. A `zhanLi` of 0 gives ×0
  // instead of a division by zero.
  const traits = [
    ['灵根', `${foe.lgLabel} ${foe.lgBase}`],
    ['意境', String(foe.yjAdd)],
    ['血量', `×${foe.zhanLi > 0 ? Math.round(foe.hp / foe.zhanLi) : 0}`],
    ['战力', `×${foe.lgMul}`],
  ]
  return card({ title: `${EV_NAME[foe.kind]} · ${foe.name}`, right: outcome, border: color }, [
    stack(
      traits.map(([label, value]) => row(note(label), value, { size: 24 })),
      2,
    ),
    divider,
    text(`获得 ${matText}`, { size: 24, color: INK.gold }),
  ])
}
