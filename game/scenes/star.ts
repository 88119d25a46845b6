// 洞天: the cave with its field and buildings; once the thirty-three heavens are founded, they are its second tab.
import type { Save } from '../core/save'
import * as xiaoShiJie from '../core/xiaoShiJie'
import * as shenqi from '../overlay/shenqi'
import { buildLv, probExtra, settle, stageOf } from '../pkgWorld/core/farm'
import { refresh, Screen, scrollToTop, store, TOAST, tabs, tell } from '../screen'
import { dongTianStage, STAGE_XSJ } from '../ui/colors'
import { farmTab } from './star/farm'
import { founding, HEAVENLY, heavensTab } from './star/heavens'

const TABS = ['造化洞天', '三十三天']
const FARM = 0
const HEAVENS = 1

const st = { tab: FARM }

const founded = (save: Save) => xiaoShiJie.state(save).on
/**
 * Once the heavens are founded their stage replaces the one that follows from the building levels,
 * in the title and the header alike.
 */
const stage = (save: Save) => dongTianStage(founded(save) ? STAGE_XSJ : stageOf(buildLv(save)))

/**
 * Does not redraw by itself: onTab calls refresh after it, and the founding hands it on as the
 * callback of an action that refreshes when done.
 */
function turnTo(tab: number): void {
  st.tab = tab
  scrollToTop()
}

function onTab(tab: number): void {
  if (tab === st.tab) return
  turnTo(tab)
  refresh()
}

export default Screen({
  name: 'star',
  state: st,
  title: save => stage(save).name,
  header: stage,
  keepsScroll: true,
  layers: [shenqi],
  bareUnder: [TOAST],
  notice: save => ({ key: st.tab === HEAVENS ? 'xiaoshijie' : 'star', extra: probExtra(save) }),
  enter: () => (st.tab = FARM),
  refresh(save) {
    const { changed, msg } = settle(save)
    // Settling runs at every refresh, so the save is written only when something did change.
    if (changed) store()
    if (msg) tell(msg, 2600)
    // Without the heavens there is no second tab to show, so the choice falls back to the field.
    if (!founded(save)) st.tab = FARM
  },
  blocks(save) {
    // Before the founding there is no tab bar, and the offer to found is passed into the cave's
    // own page.
    if (!founded(save))
      return farmTab(
        save,
        stage(save),
        founding(save, () => turnTo(HEAVENS)),
      )
    return [
      tabs(TABS, st.tab, onTab, HEAVENLY),
      st.tab === HEAVENS ? heavensTab(save) : farmTab(save, stage(save)),
    ]
  },
})
