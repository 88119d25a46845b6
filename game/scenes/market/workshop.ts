// 仙坊珍品: the two boxes of gems, and the furnace of the five-primordial pills.
import { wuTaiDayMax, xianZhenSeries, xianZhenSeriesAxis } from '../../core/config'
import { daoYunOf } from '../../core/jinXing'
import type { Save } from '../../core/save'
import { num } from '../../core/unit'
import * as xianZhen from '../../core/xianZhen'
import {
  type Answer,
  across,
  ask,
  type Block,
  type Blocks,
  button,
  buttons,
  card,
  chips,
  GAP,
  GOLD,
  GROUND,
  INK,
  note,
  refused,
  stack,
  TITLE,
  text,
} from '../../screen'
import { furnace } from '../shared/furnace'
import { BRIEF_MS, deal, st } from './state'

/**
 * Copies what the cards show into st, which the drawing code below reads instead of asking the
 * rules. st.bonus has to be current beforehand, since the gem box and furnace prices come from its
 * discount; the dao box price takes none.
 */
export function refreshZhen(save: Save): void {
  const { buyDiscount } = st.bonus
  st.boxPrice = xianZhen.boxPrice(save, buyDiscount)
  st.boxLeft = xianZhen.boxLeft(save)
  st.boxMax = xianZhen.boxMax(save)
  st.gems = xianZhen.gemList(save)
  st.wuPrice = xianZhen.refinePrice(save, buyDiscount)
  st.wuLeft = xianZhen.refineLeft(save)
  st.wuPend = xianZhen.pendOf(save)
  st.wuCut = xianZhen.hasBreakCut(save)
  st.daoOpen = xianZhen.daoBoxOpen(save)
  st.daoPrice = xianZhen.daoBoxPrice(save)
  st.daoLeft = xianZhen.daoBoxLeft(save)
  st.daoMax = xianZhen.daoBoxMax(save)
  st.daoYun = daoYunOf(save)
}

const { BOX_TEN, SERIES } = xianZhen
const PRICE = { color: INK.amber, bold: true }

/** One way to open a box: a gem, or ten. */
interface Pull {
  label: string
  /**
   * Counts against the day's allowance and multiplies the price. pullButton also recognises a
   * ten-pull by this being BOX_TEN.
   */
  count: number
  poor: string
  title: string
  /** How the question tells what comes out. */
  brings: string
  open(): Answer
  ms: number
}

interface GemBox {
  name: string
  about: string
  /** What is chosen before opening, and the reason while it is not. */
  choice?: Block
  /**
   * Empty or absent means that no choice stands in the way.
   */
  unchosen?: string
  /** The name with what was chosen. */
  fullName: string
  coin: string
  /**
   * Writes a sum in the box's own coin: 机缘 goes through num, which needs the save, while 道韵 is
   * written as a plain number.
   */
  amount(n: number): string
  held: number
  price: number
  left: number
  max: number
  pulls: Pull[]
}

/**
 * The half of a ten-pull that both boxes word alike; the caller adds open and ms.
 */
const tenPull = (coin: string, gems: string) => ({
  label: '十连',
  count: BOX_TEN,
  poor: `${coin}不足，无法十连开启！`,
  title: '十连确认',
  brings: `一次得 ${BOX_TEN} 枚${gems}`,
})

function secretBox(save: Save): GemBox {
  const { buyDiscount, qdUpRate } = st.bonus
  return {
    name: '天机宝匣',
    about: '开启随机得 1 枚先天灵宝',
    fullName: '天机宝匣',
    coin: '机缘',
    amount: n => num(save, n),
    held: st.jiYuan,
    price: st.boxPrice,
    left: st.boxLeft,
    max: st.boxMax,
    pulls: [
      {
        label: '开启',
        count: 1,
        poor: '机缘不足，无法开启！',
        title: '开启确认',
        brings: '随机获得 1 枚先天灵宝',
        // The rule is given the discount again, because st.boxPrice serves the display and the
        // check of the balance and is not passed on.
        open: () => xianZhen.openBox(save, buyDiscount, qdUpRate),
        ms: 2600,
      },
      {
        ...tenPull('机缘', '先天灵宝'),
        open: () => xianZhen.openBoxTen(save, buyDiscount, qdUpRate),
        ms: 3000,
      },
    ],
  }
}

function daoBox(save: Save): GemBox {
  const { daoSeries } = st
  const { qdUpRate } = st.bonus
  // The three lists are matched by index, so SERIES and the two lists of names must keep the same
  // order and length.
  const offered = SERIES.map((series, si) => ({
    label: `${xianZhenSeries[si]}·${xianZhenSeriesAxis[si]}`,
    chosen: series === daoSeries,
    // Tapping the chosen series again clears it, which brings the unchosen reason back to both
    // buttons.
    onTap: () => (st.daoSeries = series === daoSeries ? '' : series),
  }))
  return {
    name: '天机道匣',
    about: '消耗道韵开启，系列自选，保底玄品（可出神品）',
    choice: chips(offered, GOLD),
    unchosen: daoSeries ? '' : '请先选择要开启的先天灵宝系列...',
    fullName: `天机道匣 · ${offered.find(({ chosen }) => chosen)?.label ?? ''}`,
    coin: '道韵',
    amount: String,
    held: st.daoYun,
    price: st.daoPrice,
    left: st.daoLeft,
    max: st.daoMax,
    pulls: [
      {
        label: '开匣',
        count: 1,
        poor: '道韵不足，无法开启天机道匣！',
        title: '开匣确认',
        brings: '获得 1 枚该系列先天灵宝',
        open: () => xianZhen.openDaoBox(save, daoSeries, qdUpRate),
        ms: 2800,
      },
      {
        ...tenPull('道韵', '该系列先天灵宝'),
        open: () => xianZhen.openDaoBoxTen(save, daoSeries, qdUpRate),
        ms: 3200,
      },
    ],
  }
}

function pullButton(box: GemBox, pull: Pull): Block {
  const { coin, amount, unchosen } = box
  const ten = pull.count === BOX_TEN
  const cost = pull.count * box.price
  // At a price of 300 a ten-pull costs 3000. With 4 draws left the single pull passes here, giving
  // false, while the ten-pull gets the quota text.
  const spent = box.left < pull.count && xianZhen.overQuotaText(box.name, box.max, pull.count)
  // The order decides which reason is told when several hold: no series chosen, then the quota,
  // then the balance.
  const reason = unchosen || spent || (box.held < cost && pull.poor)

  function askOpen(): void {
    // The button keeps its handler while greyed, so that a tap can tell the reason. The quota text
    // on a ten-pull stays a little longer than the other reasons, 2200 ms against 2000.
    if (refused([reason], ten && reason === spent ? 2200 : BRIEF_MS)) return
    const [verb, boost] = ten ? ['十连开启', '其中最高品质一枚额外 +1 档；'] : ['开启', '']
    ask({
      title: pull.title,
      content: `将花费 ${amount(cost)} ${coin}${verb}「${box.fullName}」，${pull.brings}（${boost}当前${coin} ${amount(box.held)}）。是否继续？`,
      okText: ten ? '确认十连' : '确认开启',
      onOk: () => deal(pull.open, { ms: pull.ms }),
    })
  }

  return button(pull.label, askOpen, { ...(ten && GOLD), greyed: Boolean(reason) })
}

function boxCard(box: GemBox): Block {
  const { coin, amount, price, left, max } = box
  const prices = `单开 ${amount(price)} ${coin} · 十连 ${amount(BOX_TEN * price)} ${coin}`
  return card({ title: box.name }, [
    text(box.about, { size: 24 }),
    box.choice,
    note(`十连：得 ${BOX_TEN} 枚，最高品质一枚额外 +1 档 · 每日可十连 ${Math.floor(max / BOX_TEN)} 次`, {
      fit: true,
    }),
    note(`${prices} · 今日额度 ${left}/${max}`, { ...PRICE, fit: true }),
    buttons(box.pulls.map(pull => pullButton(box, pull))),
  ])
}

/** A dialog with one button: the pill cannot be put aside. */
function askTakeWuTai(): void {
  // brew comes here straight after its deal, so the dialog opens only if st.wuPend has been filled
  // by then.
  if (!st.wuPend) return
  const { name, note: effect } = st.wuPend
  ask({
    title: `丹成 · ${name}`,
    content: effect,
    single: true,
    okText: '服用',
    onOk: () => deal(xianZhen.take),
  })
}

function brew(): void {
  const brewed = deal(save => xianZhen.refine(save, st.bonus.buyDiscount), { ms: 2200 })
  // A refused brew ends with its message; a finished one leads on to the dialog for taking the
  // pill.
  if (brewed.ok) askTakeWuTai()
}

function brewButton(save: Save): Block {
  // False while brewing is possible. With the day's brews used up and too little 机缘 as well, the
  // limit is told, not the price.
  const reason =
    (st.wuLeft <= 0 && `五太炼丹每日限炼 ${wuTaiDayMax} 次，请明日再试...`) ||
    (st.jiYuan < st.wuPrice && '机缘不足，无法炼丹！')

  function askRefineWuTai(): void {
    if (refused([reason], BRIEF_MS)) return
    ask({
      title: '炼丹确认',
      content: `将花费 ${num(save, st.wuPrice)} 机缘开启「五太炼丹」（当前 ${num(save, st.jiYuan)}）。是否继续？`,
      okText: '开始炼制',
      onOk: brew,
    })
  }

  return button('炼丹', askRefineWuTai, { greyed: Boolean(reason) })
}

/**
 * A waiting pill takes the place of the brew button, so no further brew can be started from here
 * until it is taken. As refreshZhen reads the pill from the save, one left from an earlier visit
 * is offered too.
 */
function furnaceCard(save: Save): Block {
  const pill = st.wuPend
  const pact = st.wuCut ? ' · 破境之契生效中' : ''
  const words = stack([
    text('五太炼丹', TITLE),
    text(pill ? `炉中有丹 · ${pill.name}` : '每日炼一炉，丹成随机一太', { size: 24 }),
    note(`售价 ${num(save, st.wuPrice)} 机缘 · 今日可炼 ${st.wuLeft}/${wuTaiDayMax}${pact}`, PRICE),
  ])
  return card({ fill: pill ? GROUND.warm : undefined }, [
    across([], words, furnace(130), GAP.apart),
    pill ? button(`服用 · ${pill.name}`, askTakeWuTai, GOLD) : brewButton(save),
  ])
}

export function wares(save: Save): Blocks {
  return [boxCard(secretBox(save)), st.daoOpen && boxCard(daoBox(save)), furnaceCard(save)]
}
