// The five slots with all that can be done to an intent in them, and the domain that divine ones make together.
import { lianShenDaoYun, xiLianDaoYun } from '../../core/config'
import { daoYunOf } from '../../core/jinXing'
import type { Result } from '../../core/result'
import type { Save } from '../../core/save'
import { isXian } from '../../core/unit'
import {
  type Changed,
  canLianShen,
  DOMAIN_ROWS,
  type DomainRow,
  domainOf,
  equip,
  type IntentInfo,
  jinJi,
  lianShen,
  slotInfos,
  TOP_LEVEL,
  unequip,
  xiLian,
  yunYang,
  yunYangInfo,
} from '../../core/yijing'
import {
  across,
  ask,
  type Block,
  type Blocks,
  bar,
  button,
  buttons,
  card,
  columns,
  divider,
  GOLD,
  INK,
  ink,
  note,
  PLAIN,
  refused,
  row,
  SIZE,
  TITLE,
  text,
} from '../../screen'
import { rootColor, withEmblem } from '../shared/emblem'
import { log, run, st } from './state'

const DARK = { small: true }
const QUIET = { ...PLAIN, small: true }
const INVITING = { ...GOLD, small: true }

/**
 * True means that the player has been told and the caller must stop. Both actions that use the
 * chosen material ask this first.
 */
const noMaterial = () => refused([!st.selMat && '请先在下方选择一条感悟...'])

function onEquip(dex: number): void {
  if (!noMaterial()) run(save => equip(save, dex, st.selMat), 2500)
}

/**
 * Unlike equipping, advancing clears the choice once it is done, so the next advance needs a fresh
 * pick. If the rule refuses at the check above, nothing is touched.
 */
function onJinJi(dex: number): void {
  if (noMaterial()) return
  run(
    save => jinJi(save, dex, st.selMat),
    2500,
    ({ msg, info }) => {
      st.selMat = ''
      log(msg, info.color)
    },
  )
}

/** What is paid in dao-yun is asked first. */
function askDivine(title: string, content: string, rule: (save: Save) => Result<Changed>, ms = 2600): void {
  // The rule runs only when the player confirms; until then the save is untouched. The log line
  // takes the colour of the intent as the rule returns it, not as it was before.
  const onOk = () => run(rule, ms, ({ msg, info }) => log(msg, info.color))
  ask({ title, content, okText: `确认${title}`, onOk })
}

function onLianShen({ code, fullName }: IntentInfo, dex: number): void {
  const question = `将「${fullName}」炼为神意（属性随机）；消耗道韵 ${lianShenDaoYun}。`
  askDivine('炼神', question, save => lianShen(save, code, dex))
}

function onXiLian({ code, name }: IntentInfo, dex: number): void {
  const question = `随机改写「${name}」的属性（不与当前重复）；消耗道韵 ${xiLianDaoYun}。`
  askDivine('洗炼', question, save => xiLian(save, code, dex))
}

/**
 * Both refusals come before the question, so nobody is asked to confirm what can't be done. Being
 * fully grown is tested first and so never shows a price. With 50 dao-yun and a cost of 80, the
 * second one answers that 80 are needed.
 */
function onYunYang(save: Save, { code, name, pz, jy }: IntentInfo, dex: number): void {
  const { max, cost, times, nextName } = yunYangInfo(pz, jy)
  if (refused([max && '该神意已臻超脱，无需再蕴养...'])) return
  if (refused([daoYunOf(save) < cost && `道韵不足（需 ${cost}）...`], 2400)) return
  // `times` is taken from the same answer as the cost and the next name, so the question and the
  // rule speak of the same step.
  askDivine(
    '蕴养',
    `「${name}」升至 ${nextName}，消耗道韵 ${cost}。`,
    () => yunYang(save, code, times, dex),
    2800,
  )
}

/**
 * An intent that isn't yet divine can be replaced, advanced or, in the immortal world and if it
 * qualifies, made divine. A divine one has neither the equip nor the advance button: it is
 * rewritten, nourished or taken off.
 */
function slotButtons(save: Save, intent: IntentInfo, dex: number): Block {
  const takeOff = button('卸下', () => run(() => unequip(save, dex), 2200), QUIET)
  if (!intent.shen) {
    return buttons(
      button('装配', () => onEquip(dex), QUIET),
      button('感悟晋级', () => onJinJi(dex), DARK),
      isXian(save) && canLianShen(intent) && button('炼神', () => onLianShen(intent, dex), INVITING),
      takeOff,
    )
  }
  // Asks with the same two values as `onYunYang`, so the price on the button is the one that is
  // checked on the tap.
  const { max, cost } = yunYangInfo(intent.pz, intent.jy)
  const nourish = `蕴养（${max ? '已满级' : `${cost}道韵`}）`
  // The middle button carries the price and needs more room: of 360, gaps aside, it gets 160 and
  // its neighbours 100 each.
  return columns(
    [
      button('洗炼', () => onXiLian(intent, dex), DARK),
      button(nourish, () => onYunYang(save, intent, dex), { ...INVITING, greyed: max }),
      takeOff,
    ],
    { shares: [1, 1.6, 1] },
  )
}

const slotTitle = (dex: number, name: string, color: string) =>
  row(text(`${dex + 1}号位`, TITLE), text(name, { ...TITLE, color, fit: true }))

/**
 * The button turns gold as soon as a material is chosen. Without one it can still lead to
 * `onEquip`, which then says what is missing.
 */
function emptySlot(dex: number): Block {
  return card({}, [
    slotTitle(dex, '无', INK.weak),
    button('装配', () => onEquip(dex), st.selMat ? INVITING : QUIET),
  ])
}

function filledSlot(save: Save, intent: IntentInfo, dex: number): Block {
  const { color, jy, nextJy } = intent
  const element = rootColor(intent.wxName) // the gold of `wxColor` can't be read on paper
  // At the top level the experience no longer counts: the words change and the bar is simply full,
  // without dividing by `nextJy`. Below it, 30 of 120 fills a quarter.
  const top = intent.level === TOP_LEVEL
  const facts = [
    slotTitle(dex, intent.fullName, color),
    note([
      ink(intent.pzName, color),
      ink(`\u3000${intent.lingGen}%灵根增幅`, element),
      `\u3000意境值${intent.zhi}`,
    ]),
  ]
  const grown = top ? ink('已臻超脱', INK.gold) : ink(`经验 ${jy}/${nextJy}`, INK.weak)
  return card({}, [
    withEmblem(intent.wxName, facts),
    across(note(grown), bar(top ? 1 : jy / nextJy, { height: 10 })),
    slotButtons(save, intent, dex),
  ])
}

export function slotCards(save: Save): Blocks {
  // The index in this list is the slot's number in every later action, counted from 0 and shown
  // from 1. Empty slots must therefore keep their place in it and not be filtered out.
  return slotInfos(save).map((intent, dex) => (intent ? filledSlot(save, intent, dex) : emptySlot(dex)))
}

export function domainCard(save: Save): Block {
  // `hits` tells which domains are reached, `eff` which one of them counts.
  const { hits, eff, addLg, addOut } = domainOf(save)
  // A row has three states: not reached, reached but outdone, and the one in effect. The bonuses
  // of several reached domains don't add up; the line at the foot shows the totals that hold.
  const resonance = ({ k, name, lg, out }: DomainRow) => {
    if (!hits[k]) return row(`○ ${name}`, '未达成', { color: INK.weak })
    const counts = k === eff
    const style = counts ? { color: INK.gold, bold: true } : {}
    return row(`${counts ? '★' : '●'} ${name}`, `+${lg} 点 / +${out}%`, style)
  }
  return card({}, [
    DOMAIN_ROWS.map(resonance),
    divider,
    text(`生效（取最高）\u3000战斗 +${addLg} 点 · 产出 +${addOut}%`, {
      size: SIZE.note,
      color: eff ? INK.gold : INK.weak,
      bold: true,
    }),
  ])
}
