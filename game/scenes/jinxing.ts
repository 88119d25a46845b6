// 参悟金性, from 金仙境 on 周天星炼: the golden natures and the circuit stars, both bought for dao-yun.
import { djjOf, xianYuOpenDjj, zhouTianOpenDjj } from '../core/config'
import type { Save } from '../core/save'
import { refused, Screen, scrollToTop, TOAST, tabs } from '../screen'
import { naturesTab } from './jinxing/natures'
import { VIOLET } from './jinxing/offer'
import { greatCircuitTab, lesserCircuitTab } from './jinxing/stars'
import { autoPick, st, TAB } from './jinxing/state'

/**
 * st.tab indexes this list, so the order must match TAB in jinxing/state: natures 0, lesser 1,
 * great 2.
 */
const TABS = [
  { label: '金性', minDjj: xianYuOpenDjj, lockMsg: '尚未开启...', page: naturesTab },
  { label: '道脉', minDjj: zhouTianOpenDjj, lockMsg: '需晋金仙境，方可开辟道脉...', page: lesserCircuitTab },
  {
    label: '周天',
    minDjj: zhouTianOpenDjj + 1,
    lockMsg: '需晋太乙境，方可周行大周天...',
    page: greatCircuitTab,
  },
]

const locked = (save: Save, tab: number) => djjOf(save) < TABS[tab].minDjj

/**
 * The lock is tested before the tab is compared, so a tap on a locked tab gives its message.
 * st.tab must be set before autoPick, which reads it to decide between a nature and a star.
 */
function showTab(save: Save, tab: number): void {
  if (refused([locked(save, tab) && TABS[tab].lockMsg]) || tab === st.tab) return
  st.tab = tab
  scrollToTop()
  autoPick(save)
}

export default Screen({
  name: 'jinxing',
  state: st,
  title: save => (djjOf(save) < zhouTianOpenDjj ? '参悟金性' : '周天星炼'),
  notice: () => (st.tab === TAB.natures ? 'jinxing' : 'zhouTian'),
  bareUnder: [TOAST],
  // st outlives a visit, so each entry goes back to the natures and replaces the old selection.
  enter(_, save) {
    st.tab = TAB.natures
    autoPick(save)
  },
  blocks: save => [
    tabs(
      TABS.map(({ label }, tab) => ({ label, locked: locked(save, tab) })),
      st.tab,
      tab => showTab(save, tab),
      { fill: VIOLET },
    ),
    TABS[st.tab].page(save),
  ],
})
