// 诸天传道: the disciples. Four tabs under one account of what teaching has earned.
import { pctRate } from '../core/probnote'
import type { Save } from '../core/save'
import { FALL_DESC, IMMORTALS_MAX, type Info, info, NEWCOMER_DAYS, regRaiseOn, settle } from '../core/zhutian'
import { YIN_XIAN_TAI_COUNT_PER, YIN_XIAN_TAI_UP_PER } from '../core/zongMen'
import {
  type Block,
  type Blocks,
  card,
  INK,
  note,
  Screen,
  SIZE,
  scrollToTop,
  stack,
  store,
  TOAST,
  tabs,
  tell,
  text,
  WARM,
} from '../screen'
import { altarTab } from './zhutian/altar'
import { recruitTab } from './zhutian/recruit'
import { rosterTab } from './zhutian/roster'
import { trialTab } from './zhutian/trial'
import { st } from './zhutian/view'

export { fmtZl } from './zhutian/roster'

/**
 * The place in this list is the tab's number. `TRIAL_TAB` and the order of `BODIES` depend on it,
 * so a tab that is moved or added must be changed in all three.
 */
const TAB_NAMES = ['诸天仙缘', '弟子仙录', '六道试炼', '传道法台']
const TRIAL_TAB = 2

/**
 * The clauses on registered disciples depend on the save, so the text is built anew for each page
 * and can't be a constant.
 */
function rulesOf(save: Save): string[] {
  // What registered disciples are denied, and how they become personal ones.
  const [limits, change] = regRaiseOn(save)
    ? ['可培养、不可祈愿、在门时功德减半', '可免费转为亲传']
    : ['不可培养与祈愿、仅自然成长且功德减半', '培养前可免费转为亲传']
  return [
    '弟子自炼气期招收养成、每日按资质成长，越近资质上限突破愈难；弟子境界比玩家低一，卡住者「停驻」、破境后自动续进。',
    '玩家领先 2 / 3 个大境界时约 3 / 2 天推进一境；领先 4 境及以上一律按约 1 天追赶（资质越高越快，低资质仍慢）。',
    '培养耗机缘（灌输修为 / 赠送宝物 / 提升灵根 · 道体 · 意境 / 护道符），每项每名弟子每日一次。',
    `弟子分「亲传 / 记名」：收录一律为记名（上限与亲传相同、${limits}），${change}；每名弟子每日可在两身份间变换一次。`,
    '在门与成仙名单弟子生「教化功德」（独立成路、上限随周目提升，三向）与成仙助力；名单弟子不占名额、可任职三十三天并继续培养。' +
      `名单留 ${IMMORTALS_MAX} 人（任职与试炼者另计），满后人数最多的境界中最弱者先离去，成仙未满 ${NEWCOMER_DAYS} 日的在后，改过名的留到最后。`,
    '停驻弟子会闭关蓄势，玩家破境后一次性化为修为；成仙名单弟子无体质者可耗道韵觉醒一枚体质（一次性、不可替换）。',
  ]
}

const rules = (save: Save) => note([...rulesOf(save), ...FALL_DESC].join(''))

/**
 * Only the first two tabs carry the rules at their foot; the other two are given as they are and
 * take the same two arguments.
 */
const BODIES: ((save: Save, info: Info) => Blocks)[] = [
  (save, info) => [recruitTab(save, info), rules(save)],
  (save, info) => [rosterTab(save, info), rules(save)],
  trialTab,
  altarTab,
]

function status(info: Info): Block {
  const { yinLv } = info
  const merit = [
    { text: `教化功德 +${info.meritPct.toFixed(1)}%`, size: SIZE.big, bold: true, color: INK.gold },
    { text: `（独立 · 上限 ${info.meritCap}% · 三向同时）`, size: SIZE.small, color: INK.weak },
  ]
  const counts = [
    `功德点 ${info.merit} · 名单 ${info.immortal}`,
    `亲传 ${info.qinSlots}/${info.cap} · 记名 ${info.regSlots}/${info.regCap}`,
  ]
  // The line on the altar is there only for immortals and is otherwise `false`, which the mapping
  // below passes on. Both of its figures grow in step with the level: at level 3 they are three
  // times the amount per level.
  const sources = [
    `招收 ${info.rollsLeft}/${info.rollsMax} 次 · 有缘人 ${info.poolN} 人 · 升档 ${pctRate(info.upP)}`,
    info.isXian &&
      `引仙台 Lv ${yinLv}（招 +${YIN_XIAN_TAI_COUNT_PER * yinLv} 人 · 升档 +${pctRate(YIN_XIAN_TAI_UP_PER * yinLv)}）`,
    '三向：产出（道韵 / 仙德 / 仙宝碎片）· 总战力 · 大道',
  ]
  return card(WARM, [
    text(merit, { fit: true, leading: 1.2 }),
    stack(
      [
        counts.map(count => note(count, { color: INK.onGold, bold: true })),
        sources.map(source => source && note(source)),
      ],
      0,
    ),
  ])
}

function showTab(tab: number): void {
  // The tab is set before the page goes back to its top, since the new tab may be far shorter than
  // the one left.
  st.tab = tab
  scrollToTop()
}

export default Screen({
  name: 'zhutian',
  state: st,
  title: '诸天传道',
  // A function, so that the tab is read at the time of asking: `trial` is true just while the
  // trials are open.
  notice: () => ({ key: 'zhutian', extra: { trial: st.tab === TRIAL_TAB } }),
  bareUnder: [TOAST],
  // Every visit begins at the first tab with the filter reset, whatever was open last time.
  enter: () => Object.assign(st, { tab: 0, filter: 0, tdao: 1 }),
  refresh(save) {
    // Settling comes first, so that the account read next already contains what it brought.
    // Anything it reports is told in one message, and with nothing to report there is none.
    const { ming } = settle(save)
    st.info = info(save)
    st.batch = null
    if (ming.length > 0) tell(ming.join('；'), 2800)
  },
  entered() {
    // Needs the `info` that `refresh` puts into the state, and passes over the copy if there is
    // none. The pool and the selection are taken over here, on entering; `refresh` itself leaves
    // both alone.
    Object.assign(st, { result: '', tsel: {} })
    if (st.info) Object.assign(st, { pool: st.info.pool, sel: st.info.sel })
    store()
  },
  // Until there is an account, nothing is shown. After that the status card and the tabs stay the
  // same, and only the body changes with the number of the tab.
  blocks: save =>
    st.info && [status(st.info), tabs(TAB_NAMES, st.tab, showTab), BODIES[st.tab](save, st.info)],
})
