// 本命法宝: the natal treasure. Any item is refined into it; on the second tab divine ones raise it as a whole.
import { _levelStr } from '../core/config'
import { fromStr, summary } from '../core/destiny'
import { EMPTY } from '../core/items'
import type { Save } from '../core/save'
import * as shenqi from '../overlay/shenqi'
import { Screen, scrollToTop, tabs } from '../screen'
import { refining } from './destiny/refining'
import { refinement } from './shared/refinement'

const TAB_NAMES = ['祭炼', '神兵百炼']

/** The material and the transfer pill stay chosen from visit to visit. */
const st = { tab: 0, pick: '', matCode: EMPTY, zlCode: EMPTY }

function showTab(tab: number): void {
  if (tab === st.tab) return
  Object.assign(st, { tab, pick: '' })
  scrollToTop()
}

function title(save: Save): string {
  const { jj, xjj } = summary(fromStr(save.benMing))
  return jj > 0 ? `本命法宝(${_levelStr[jj]}+${xjj})` : '本命法宝(未祭炼)'
}

export default Screen({
  name: 'destiny',
  state: st,
  title,
  layers: [shenqi],
  keepsScroll: true,
  enter: () => Object.assign(st, { tab: 0, pick: '' }),
  blocks: save => [
    tabs(TAB_NAMES, st.tab, showTab),
    st.tab === 0 ? refining(save, st) : refinement(save, 'destiny', st),
  ],
})
