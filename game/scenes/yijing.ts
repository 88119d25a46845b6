// 元神意境, in the immortal world 道韵炼神: draw intents, put them into the five slots, and feed them with each other.
import { getJiYuan } from '../core/economy'
import { daoYunOf } from '../core/jinXing'
import type { Save } from '../core/save'
import { isXian, num } from '../core/unit'
import {
  autoFeed,
  baoDiLeft,
  type FeedOption,
  feedOptions,
  freeStock,
  GANWU_COST,
  GANWU_TEN,
  ganWu,
  ganWuTen,
  isOpen,
  previewAutoFeed,
  type StockedIntent,
  stock,
  XIAN_PZ,
  YJ_PZS,
} from '../core/yijing'
import {
  ask,
  type Block,
  type Blocks,
  balance,
  button,
  buttons,
  card,
  chips,
  empty,
  GOLD,
  heading,
  INK,
  ink,
  itemRow,
  list,
  note,
  PURPLE,
  refused,
  Screen,
  SIZE,
  TOAST,
  text,
} from '../screen'
import { domainCard, slotCards } from './yijing/slots'
import { log, run, st } from './yijing/state'

const FEED_COLOR = '#9B59B6'
const TEN_COST = GANWU_COST * GANWU_TEN

function drawOne(): void {
  run(ganWu, 2500, ({ boBao, info }) => log(boBao, info.color))
}

/**
 * The whole price is checked before the draw begins. The outcome is read from the returned result,
 * not in an `onDone`, and an answer without a `list` logs nothing. As `log` puts the newest first,
 * the last intent drawn ends up on top.
 */
function drawTen(save: Save): void {
  if (refused([getJiYuan(save) < TEN_COST && '机缘不足，无法十连感悟！'], 2000)) return
  const result = run(ganWuTen, 3000)
  // An interrupted ten-draw has brought some too.
  if ('list' in result) for (const { fullName, color } of result.list) log(`${fullName}（十连）`, color)
}

/**
 * Nothing is fed until the player agrees. The preview works from the same save and grades that
 * `autoFeed` is given later, and supplies the numbers for the question.
 */
function askAutoFeed(save: Save): void {
  if (refused([st.feedQds.length === 0 && '请先勾选要喂入的意境品质'])) return
  const preview = previewAutoFeed(save, st.feedQds)
  // The preview may itself be a refusal, which is then shown in place of the question. Its groups
  // can be read only after this line.
  if (refused([preview], 2600)) return
  const grades = st.feedQds.map(pz => YJ_PZS[pz]).join('/')
  const groups = preview.groups.map(({ wxName, fed }) => `${wxName} ${fed} 条`).join('、')
  const rises = preview.levelUps > 0 ? `；预计晋级 ${preview.levelUps} 次` : ''
  const feed = () => autoFeed(save, st.feedQds)
  ask({
    title: '一键培养',
    content: `将消耗 ${preview.fed} 条${grades}感悟（${groups}），喂给已装配的同五行意境${rises}。`,
    okText: '培养',
    onOk: () => run(feed, 3000, ({ msg }) => log(msg, FEED_COLOR)),
  })
}

function drawCard(save: Save): Block {
  // The order is fixed, highest grade first, whereas the sentence below names them from the lowest
  // up. Swapping two names here would promise the wrong grade.
  const [xian, tian, di] = baoDiLeft(save)
  const [one, ten] = [num(save, GANWU_COST), num(save, TEN_COST)]
  const pity = `再抽取${di}次必出地阶意境，再抽取${tian}次必出天阶意境，再抽取${xian}次必出仙阶意境！`
  return card({}, [
    text(`每次意境感悟消耗${one}机缘，${pity}`, { size: SIZE.note }),
    buttons(
      button('意境感悟', drawOne),
      button('意境十连', () => drawTen(save), GOLD),
    ),
    note(`单次 ${one}机缘 · 十连 ${ten}机缘（末条品阶再升一档，${YJ_PZS[XIAN_PZ]}阶封顶）`, {
      align: 'center',
      fit: true,
    }),
  ])
}

function gradeChip({ pz, name, color }: FeedOption) {
  const chosen = st.feedQds.includes(pz)
  // A tap builds a new list instead of changing the old one, because `feedQds` starts out as the
  // very array `AUTO_FEED_PZ` of the core. With 1 and 2 ticked, a tap on 1 leaves 2, and a tap on
  // 3 appends it.
  const onTap = () => (st.feedQds = chosen ? st.feedQds.filter(other => other !== pz) : [...st.feedQds, pz])
  return { label: name, color, chosen, onTap }
}

function feedCard(save: Save): Block {
  const grades = feedOptions(save)
  // The button is greyed on the same condition under which `askAutoFeed` refuses, so the two
  // should be changed together.
  return card({}, [
    grades.length > 0
      ? [note('喂入品质（可多选）'), chips(grades.map(gradeChip), { count: YJ_PZS.length })]
      : note('库存暂无可用作材料的感悟'),
    button('一键培养', () => askAutoFeed(save), { ...PURPLE, greyed: st.feedQds.length === 0 }),
  ])
}

function stockRow({ code, fullName, color, pzName, lingGen, zhi, count }: StockedIntent): Block {
  return itemRow({
    name: fullName,
    color,
    note: [pzName, `${lingGen}%灵根增幅`, `意境值${zhi}`, `持有${count}`].join('\u3000'),
    chosen: code === st.selMat,
    onTap: () => (st.selMat = code),
  })
}

function materials(save: Save): Blocks {
  const free = freeStock(save)
  // The choice is looked up among the free intents, so a code that is no longer free reads as
  // nothing chosen.
  const chosen = free.find(({ code }) => code === st.selMat)
  const choice = chosen ? ink(`${chosen.fullName}（意境值${chosen.zhi}）`, chosen.color, true) : '未选择感悟'
  // Two cases end in an empty list: intents are owned but all of them sit in slots, or none has
  // been drawn yet. It is a function so that `stock` is asked only when the list is in fact empty.
  const none = () =>
    empty(
      stock(save).length > 0 ? '感悟都已装配，卸下后即可在此选择材料' : '尚未领悟任何意境，先进行意境感悟吧',
    )
  return list([
    heading('我的感悟（点选作为材料）'),
    note(['当前选择：', choice]),
    free.length > 0 ? free.map(stockRow) : none(),
  ])
}

function secrets(): Block {
  const entries = st.logs.map(entry => text(entry.text, { size: 24, color: entry.color }))
  return list([heading('意境秘闻'), card({}, entries.length > 0 ? entries : note('暂无秘闻'))])
}

/**
 * What belongs to the immortal world is `false` for everyone else: the line of dao-yun, and the
 * domain with its heading.
 */
function page(save: Save): Blocks {
  const xian = isXian(save)
  return [
    balance([`机缘 ${num(save, getJiYuan(save))}`, xian && ink(`\n道韵 ${daoYunOf(save)}`, INK.purple)]),
    drawCard(save),
    feedCard(save),
    list([heading('意境装配（1~5 号位）'), slotCards(save)]),
    xian && list([heading('道域共鸣（神意属性组合 · 取最高）'), domainCard(save)]),
    materials(save),
    secrets(),
  ]
}

export default Screen({
  name: 'yijing',
  state: st,
  title: save => (isXian(save) ? '道韵炼神' : '元神意境'),
  notice: () => 'yijing',
  bareUnder: [TOAST],
  // Only the chosen material is forgotten on entering; the ticked grades and the log stay as they
  // were.
  enter: () => (st.selMat = ''),
  refresh(save) {
    // Feeding or equipping can use up the last free copy of the chosen intent. The choice is then
    // dropped, or the slot actions would go on sending a code that is no longer to be had.
    if (!freeStock(save).some(({ code }) => code === st.selMat)) st.selMat = ''
  },
  // Before the feature opens, `page` isn't called at all, so its parts needn't provide for a
  // locked state.
  blocks: save => (isOpen(save) ? page(save) : empty('达到金丹期后开启元神意境...')),
})
