// The week's prices as bars, from Tuesday to Sunday. A day that has no price yet has a low grey one.
import { dayAdd } from '../../core/day'
import type { TradeInfo } from '../../core/weekTrade'
import { type Block, type Blocks, columns, drawn, GAP, INK, note, RADIUS, SIZE, stack } from '../../screen'

export const BAR = '#8E44AD'
const STUB = '#ECF0F1'

const DAYS = ['周二', '周三', '周四', '周五', '周六', '周日']

/** The height of the highest usual price, and the part of it that the lowest has. */
const HEIGHT = 200
const LEAST = 0.15
const BAR_W = 56
/** Room for a price above its bar. */
const LABEL_H = 36

export function priceChart(info: TradeInfo, amount: (n: number) => string): Blocks {
  const { week, weekday, min, max } = info
  const prices = DAYS.map((_, i) => info.prices.find(({ d }) => d === dayAdd(week, i + 1))?.p ?? 0)
  const known = prices.filter(price => price > 0)
  const heightOf = (price: number) =>
    HEIGHT * (LEAST + (1 - LEAST) * Math.max(0, (price - min) / (max - min)))
  // 青龙 lifts prices beyond the usual range.
  const room = LABEL_H + heightOf(Math.max(max, ...known))

  function column(price: number, i: number): Block {
    const isToday = i + 1 === (weekday + 6) % 7
    const color = isToday ? INK.amber : BAR
    const tall = heightOf(price)
    const ground = { fill: price ? color : STUB, radius: RADIUS.tag }
    const label = { size: SIZE.note, bold: isToday, color, align: 'center' } as const
    const figure = price ? amount(price) : ''
    const bar = drawn(room, (pen, x, y, w) => {
      pen.box(x + (w - BAR_W) / 2, y + room - tall, BAR_W, tall, ground)
      if (figure) pen.text(figure, x + w / 2, y + room - tall - GAP.near, label)
    })
    return stack([bar, note(DAYS[i], isToday ? label : { align: 'center' })], GAP.tight)
  }

  return [
    known.length > 0 &&
      note(`最高 ${amount(Math.max(...known))} · 最低 ${amount(Math.min(...known))}`, { align: 'right' }),
    columns(prices.map(column)),
  ]
}
