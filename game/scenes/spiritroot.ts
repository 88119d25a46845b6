// 灵根感悟: the spirit roots; on the second tab the true intent that grows from them.
import { lingGenBoostLv } from '../core/config'
import type { SpiritExtra } from '../core/probnote'
import type { Save } from '../core/save'
import { CHONGSU_COST, RATE, sldCapTable } from '../pkgPlay/core/spirit'
import { CONFIRM, Screen, scrollToTop, TOAST, tabs } from '../screen'
import { THEME } from '../ui/colors'
import { roots } from './spiritroot/roots'
import { st } from './spiritroot/state'
import { trueIntent } from './spiritroot/trueIntent'

const TAB_NAMES = ['灵根感悟', '真意感悟']
const ROOTS = 0

/**
 * Clearing zyFuel together with the tab means that a fuel picked for the true intent is gone after
 * a switch or a new entry. sldCode is not touched here, so the chosen pill stays.
 */
function showTab(tab: number): void {
  Object.assign(st, { tab, zyFuel: '' })
  scrollToTop()
}

function chances(save: Save): SpiritExtra {
  return { rate: RATE, cost: CHONGSU_COST, sldCaps: sldCapTable(save), boost: lingGenBoostLv(save) }
}

export default Screen({
  name: 'spiritroot',
  state: st,
  title: '灵根感悟',
  scrollsUnder: [CONFIRM, TOAST],
  // Only the roots' notice needs figures worked out from the save; the second tab passes its bare
  // key.
  notice: save => (st.tab === ROOTS ? { key: 'spirit', extra: chances(save) } : 'zhenyi'),
  enter: () => showTab(ROOTS),
  // Tapping the tab that is already shown does nothing, so it neither drops the chosen fuel nor
  // scrolls.
  top: () =>
    tabs(TAB_NAMES, st.tab, tab => tab !== st.tab && showTab(tab), {
      fill: THEME.goldLight,
      color: '#2A1A04',
    }),
  blocks: save => (st.tab === ROOTS ? roots(save) : trueIntent(save)),
})
