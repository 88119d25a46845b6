// 万宝商会: two stalls and the recycling. In the immortal world it is the workshop 万宝仙坊, which deals in gems.
import { getJiYuan } from '../core/economy'
import type { MarketExtra } from '../core/probnote'
import type { Save } from '../core/save'
import { isXian, num } from '../core/unit'
import {
  BUILD_MAX,
  BUILD_PER,
  BUILDINGS,
  buildLv,
  marketBonus,
  XIAN_FANG,
  XIAN_FANG_QD_PER,
} from '../core/zongMen'
import * as shenqi from '../overlay/shenqi'
import { QD_ORDER, QD_WEIGHT, SHOP2_COUNT, weekendOf } from '../pkgPlay/core/market'
import { type Blocks, balance, GOLD, note, Screen, scrollToTop, type Text, tabs } from '../screen'
import { gemStore } from './market/gemStore'
import { clearImbue, imbuing, refreshImbue } from './market/imbue'
import { overflow, refreshOverflow } from './market/overflow'
import { clearSelection, recycling, refreshRecycling } from './market/recycle'
import { localStall, merchant, refreshStalls } from './market/stalls'
import { st } from './market/state'
import * as tips from './market/tips'
import { refreshZhen, wares } from './market/workshop'

/**
 * One tab of the market. The tip is a function, so its text is made at each drawing and can follow
 * the state.
 */
interface Page {
  label: string
  tip(): Text
  blocks(save: Save): Blocks
}

const TABS: Page[] = [
  { label: '本地坊市', tip: tips.localStall, blocks: localStall },
  { label: '云游商人', tip: tips.merchant, blocks: merchant },
  { label: '回收', tip: tips.recycling, blocks: recycling },
]

/**
 * Recycling has to stay at the same index here as in TABS, because RECYCLE_TAB is used for both
 * lists.
 */
const TABS_XIAN: Page[] = [
  { label: '仙坊珍品', tip: tips.wares, blocks: save => [wares(save), overflow(save)] },
  { label: '灵宝库藏', tip: tips.gems, blocks: save => [imbuing(save), gemStore(save)] },
  { label: '仙坊回收', tip: tips.xianRecycling, blocks: recycling },
]

const RECYCLE_TAB = 2

/**
 * The recycling lists are not kept up to date while another tab is open, so they are loaded on
 * arrival. Without this the tab would show the bag as it was when last loaded. Ticked chips do not
 * survive a change of tab.
 */
function showTab(save: Save, tab: number): void {
  st.tab = tab
  if (tab === RECYCLE_TAB) refreshRecycling(save)
  clearSelection()
  scrollToTop()
}

function probExtra(save: Save): MarketExtra {
  // The name is also the key for the bonus per level in BUILD_PER. The immortal workshop has a
  // constant of its own for that bonus.
  const buildName = st.xian ? XIAN_FANG : BUILDINGS[1]
  return {
    xian: st.xian,
    order: QD_ORDER,
    weight: QD_WEIGHT,
    count: SHOP2_COUNT,
    buildName,
    qdUpPer: st.xian ? XIAN_FANG_QD_PER : BUILD_PER[buildName],
    qdUpLv: buildLv(save),
    buildMax: BUILD_MAX,
  }
}

export default Screen({
  name: 'market',
  state: st,
  title: () => (st.xian ? '万宝仙坊' : '万宝商会'),
  layers: [shenqi],
  notice: save => ({ key: 'market', extra: probExtra(save) }),
  enter() {
    st.tab = 0
    // The chosen equipment and gem live in state shared by the market's modules, so they would
    // otherwise still be there at the next visit.
    clearImbue()
  },
  // The order counts. The bonus must be known before refreshRecycling, which prices the bag with
  // it, and st.xian before the choice between workshop and stalls. refreshImbue checks the chosen
  // gem against st.gems, so that list must be current by the time it runs.
  refresh(save) {
    st.jiYuan = getJiYuan(save)
    st.xian = isXian(save)
    st.bonus = marketBonus(save)
    st.weekend = weekendOf(save)
    if (st.tab === RECYCLE_TAB) refreshRecycling(save)
    // No gem has an empty code, so this folds up the conversion panel that was open in the gem
    // store.
    st.convGem = ''
    clearSelection()
    if (st.xian) {
      refreshZhen(save)
      refreshOverflow(save)
      refreshImbue(save)
    } else {
      refreshStalls(save)
    }
  },
  blocks(save) {
    const pages = st.xian ? TABS_XIAN : TABS
    // The balance comes from the last refresh and not from the save, so a deal must be followed by
    // a refresh for the figure to change.
    return [
      balance(`机缘：${num(save, st.jiYuan)}`, st.xian && `道韵：${st.daoYun}`),
      tabs(pages, st.tab, tab => showTab(save, tab), GOLD),
      note(pages[st.tab].tip()),
      pages[st.tab].blocks(save),
    ]
  },
})
