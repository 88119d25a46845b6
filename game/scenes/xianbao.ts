// 仙宝: the three immortal treasures, one on each tab, under what their foundations give together (共鸣).
import {
  cycleCapMul,
  xianBaoCapBase,
  xianBaoCapTaiYi,
  xianBaoMax,
  xianBaoNameMax,
  xianBaoNameMin,
  xianBaoOutCap,
  xianBaoRefinePer,
  xianBaoResonance,
  xianBaoZlCap,
} from '../core/config'
import { isIndex, wholePercent } from '../core/numbers'
import type { Save } from '../core/save'
import * as xianBao from '../core/xianBao'
import { needLvOf, SLOTS, type TreasureInfo } from '../core/xianBao'
import { DONG_LV, MAI_LV } from '../core/xianYu'
import * as xianZhi from '../core/xianZhi'
import {
  type Block,
  card,
  cells,
  figures,
  GROUND,
  INK,
  notes,
  resultPanel,
  Screen,
  SHEET,
  SIZE,
  store,
  TOAST,
  tabs,
  tell,
} from '../screen'
import { recastArea, upgradeArea } from './xianbao/growth'
import { atEntry, NO_ROW, st } from './xianbao/state'
import { statusCard } from './xianbao/status'

const SLOT_NAMES = ['槽①', '槽②', '槽③']
const COUNTS = xianBaoResonance.map(({ n }) => n).join('/')
const MULTIPLIERS = xianBaoResonance.map(({ mul }) => `×${mul}`).join('/')

/** The save keeps the refund's amount for good; it is told once a run. */
let refundToastShown = false

function tellRefund(save: Save): void {
  const { refund } = xianBao.info(save)
  if (refund <= 0 || refundToastShown) return
  refundToastShown = true
  tell(`仙宝碎片返还 +${refund}（旧档培养差额，一次性）`, 3000)
}

function resources(save: Save, { frag }: TreasureInfo): Block {
  const post = `${xianZhi.nameOf(save)}（${xianZhi.lvOf(save)} 级）`
  return card(
    {},
    figures([
      { label: '仙宝碎片', value: `${frag}`, color: INK.gold },
      { label: '仙职', value: post },
    ]),
  )
}

function resonance(info: TreasureInfo): Block {
  const lit = { fill: GROUND.warm, border: INK.amber, color: INK.amber, bold: true }
  const kinds = info.resonance.map(({ name, n, tier, tierName }) =>
    tier > 0
      ? { label: name, sub: `${tierName} · ${n}条`, ...lit }
      : { label: name, sub: `${n} / ${xianBaoResonance[0].n} 条` },
  )
  return card(
    { title: '仙宝共鸣', right: `${COUNTS}条→${MULTIPLIERS}` },
    cells(kinds, { count: 3, size: SIZE.body }),
  )
}

function slotTabs({ slots }: TreasureInfo): Block {
  const labels = slots.map(({ index, unlocked }) => ({
    label: `${SLOT_NAMES[index]}${unlocked ? '' : '·未开启'}`,
    locked: !unlocked,
  }))
  return tabs(labels, st.slot, slot => Object.assign(st, { slot, recastIdx: NO_ROW }))
}

function rules(save: Save): Block {
  const capped = (rate: number) => {
    const cap = wholePercent(rate * cycleCapMul(save))
    return `按「单件仙宝」封顶，每槽上限 ${cap}%、3 槽最高合计 ${cap * SLOTS}%；`
  }
  return notes([
    `· 仙界专属装备槽（独立 3 槽、不占寻常装备；槽② 需仙职 ${needLvOf(1)} 级、槽③ 需仙职 ${needLvOf(2)} 级）。`,
    `· 阶位上限随仙境界提升：真仙 / 金仙 ${xianBaoCapBase} 阶、太乙 ${xianBaoCapTaiYi} 阶、大罗及以上 ${xianBaoMax} 阶。`,
    '· 升阶耗「仙宝碎片」；每升 1 阶从 6 种道基中选 1 种，可重复选 → 叠加出自己的路数。',
    '· 回炉重造：3 件仙宝共用每天 1 次，退回 1 阶并返还升阶 / 淬炼 / 重铸的全部碎片（道基须重选，名称与图标保留）。',
    `· 共鸣：同一类道基累计 ${COUNTS} 条，该类每条效果 ${MULTIPLIERS}；` +
      `满阶后可耗碎片「淬炼」，每层道基每条再 +${xianBaoRefinePer}（层数上限随境界，并按「仙宝伴生」道果档位倍增）。`,
    `· 碎片来源：仙域「洞府」采集、「仙脉」探秘（仙职 ${MAI_LV} 级起）；仙职 ${DONG_LV} 级后再探洞府可多得碎片，「采灵」道基亦提升碎片产出。`,
    `· 攻伐 / 御守并入战斗增益合计（与金性 / 道纹同池）；神威${capped(xianBaoZlCap)}` +
      `道韵 / 仙德 / 采灵为独立产出加成，同样${capped(xianBaoOutCap)}四类封顶均随周目数递增；` +
      `名称可自定义（${xianBaoNameMin}~${xianBaoNameMax} 字，禁「天道」，每日 1 次），图标可在「更换图标」中自选（本命法宝样式，免费更换）。`,
  ])
}

export default Screen({
  name: 'xianbao',
  state: st,
  title: '仙宝',
  layers: [SHEET],
  scrollsUnder: [SHEET, TOAST],
  enter({ slot }) {
    Object.assign(st, atEntry(), typeof slot === 'number' && isIndex(slot, SLOTS) && { slot })
  },
  entered(save) {
    tellRefund(save)
    store()
  },
  blocks(save) {
    const info = xianBao.info(save)
    const treasure = info.slots[st.slot]
    return [
      resources(save, info),
      resonance(info),
      slotTabs(info),
      statusCard(treasure),
      upgradeArea(treasure, info),
      recastArea(treasure, info),
      resultPanel(st.result),
      rules(save),
    ]
  },
})
