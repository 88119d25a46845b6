// 太虚灵契: buy on Monday, sell on whichever later day of the week pays best. The immortal world has three such trades.
import * as daoYunJian from '../core/daoYunJian'
import * as lingqiXian from '../core/lingqiXian'
import { tongLqPct } from '../core/pet'
import type { Save } from '../core/save'
import { isXian } from '../core/unit'
import {
  type Answer,
  act,
  type Block,
  balance,
  button,
  buttons,
  card,
  INK,
  ink,
  note,
  notes,
  refresh,
  row,
  Screen,
  scrollToTop,
  store,
  tabs,
  tell,
  text,
} from '../screen'
import { BAR, priceChart } from './lingqi/chart'
import { contractDesk, type Desk, xianDesk } from './lingqi/desks'

const BUY_DAY = '#27AE60'
const UNUSABLE = '#B0BEC5'
const CARD_TITLE = { size: 24, bold: true, fit: true }

/**
 * The tab is an index into desks, which refresh builds anew, so the two have to fit together: see
 * the reset in refresh.
 */
const st = {
  /** Outlives the visit. */
  tab: 0,
  desks: [] as Desk[],
}

function showTab(tab: number): void {
  st.tab = tab
  scrollToTop()
  refresh()
}

function status({ info, name, unit, coin, amount }: Desk): Block {
  // On the buying day there is no selling, so the line announces the purchase instead of a price.
  const today = info.isBuyDay
    ? ink('开契日 · 可买入', BUY_DAY, true)
    : ink(`今日回收价 ${amount(info.price)} ${coin}/${unit}`, INK.amber, true)
  return card({}, [
    row(`今日：${info.weekdayName}`, today),
    row(`持有${name}：${info.count} ${unit}`, note(`本周已买入 ${info.bought}/${info.buyMax}`)),
  ])
}

function chart(save: Save, { info, unit, coin, amount }: Desk): Block {
  // The range in the title is the usual one, without the bonus. The bonus is named beside it
  // because a day's price can then lie above the upper figure. At 0 percent the remark is dropped.
  const pct = tongLqPct(save)
  const title = `本周回收价 ${amount(info.min)}~${amount(info.max)} ${coin}/${unit}`
  return card({}, [text(pct ? `${title}（含青龙 +${pct}%）` : title, CARD_TITLE), priceChart(info, amount)])
}

/**
 * What the trading card needs to know about today, whether it buys or sells. It lets actions build
 * its buttons without asking which day it is.
 */
interface Offer {
  title: string
  verb: string
  /** The label of the last button, and the pieces that it stands for. */
  all: string
  /**
   * How many pieces can still be traded: the rest of the week's allowance when buying, the stock
   * when selling.
   */
  most: number
  rule(save: Save, n: number): Answer
}

/**
 * The day alone decides the direction: buying on the buying day, selling on the others. The rule
 * is taken from the desk as a bare function, so a desk's buy and sell must not depend on `this`.
 */
function offerOf(desk: Desk): Offer {
  const { info, name, unit, coin, amount } = desk
  const each = (price: number) => `${amount(price)} ${coin}/${unit}`
  if (info.isBuyDay) {
    // A negative remainder is shown as 0 here, while most keeps the raw figure. A remainder of -20
    // thus reads as 0 and still greys the buttons, which test for more than 0.
    const title = `买入${name}（${each(info.buyPrice)} · 本周还可买 ${Math.max(0, info.buyLeft)} ${unit}）`
    return { title, verb: '买', all: '买满', most: info.buyLeft, rule: desk.buy }
  }
  const title = `${desk.selling}${name}（今日 ${each(info.price)} · 持有 ${info.count} ${unit}）`
  return { title, verb: desk.sellVerb, all: '全卖', most: info.count, rule: desk.sell }
}

function actions(desk: Desk): Block {
  const { title, verb, all, most, rule } = offerOf(desk)
  // The colour depends on whether anything can be traded, not on n. With 7 pieces left the button
  // for 10 keeps its colour, and the desk's rule gives the answer to the request.
  const trade = (label: string, n: number) =>
    button(label, () => act(save => rule(save, n), { write: 'always', ms: 2500 }), {
      fill: most > 0 ? BAR : UNUSABLE,
      size: 24,
    })
  return card({}, [
    text(title, CARD_TITLE),
    buttons(
      desk.steps.map(n => trade(`${verb} ${n} ${desk.unit}`, n)),
      trade(all, most),
    ),
  ])
}

export default Screen({
  name: 'lingqi',
  state: st,
  title: '太虚灵契',
  refresh(save) {
    // Reading a trade settles its week, so this order is that of the draws.
    st.desks = [contractDesk(save)]
    // The tab outlives the visit, so it may still point at the second or third desk when the save
    // has just one. Without the reset, blocks would find no desk at that index and fail on reading
    // its coin.
    if (isXian(save)) st.desks.push(xianDesk(save, daoYunJian), xianDesk(save, lingqiXian))
    else st.tab = 0
  },
  entered() {
    store() // the prices that were just drawn must outlast a restart
    // One phrase for each trade that lost pieces at the change of week. Five unsold contracts give
    // 未卖出的灵契 5 张. The phrases are joined into one message, since several trades can lapse
    // together.
    const voided = st.desks
      .filter(({ info }) => info.cleared > 0)
      .map(({ info, selling, name, unit }) => `未${selling}的${name} ${info.cleared} ${unit}`)
    if (voided.length > 0) tell(`上一周${voided.join('、')} 已作废`, 2600)
  },
  blocks(save) {
    const desk = st.desks[st.tab]
    return [
      st.desks.length > 1 && tabs(st.desks, st.tab, showTab, { fill: BAR }),
      balance(`${desk.coin}：${desk.amount(desk.held)}`),
      status(desk),
      chart(save, desk),
      actions(desk),
      notes(desk.rules.map(rule => `· ${rule}`)),
    ]
  },
})
