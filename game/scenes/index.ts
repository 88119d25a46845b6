// 栖梧问道录's main screen: the cultivator, and the way to everything else. It lies below all other screens.
import { refreshZhanLi } from '../core/xiuwei'
import * as zongMen from '../core/zongMen'
import { GAP, Screen, space, store } from '../screen'
import { actions } from './index/actions'
import { fortune, slots, xianBaoRow, xiuWeiBar } from './index/cards'
import { entries, st } from './index/entries'
import { PAD, portrait } from './index/figure'
import * as popups from './index/popups'

export default Screen({
  name: 'index',
  state: st,
  margin: PAD,
  gap: 0,
  keepsScroll: true,
  layers: popups.LAYERS,
  enter(_, save) {
    popups.checkSave(save)
    if (zongMen.settle(save) > 0) store()
  },
  refresh: refreshZhanLi,
  entered: popups.lineUp,
  beforeFrame: popups.openNext,
  blocks: save => [
    portrait(save),
    xianBaoRow(save),
    slots(save),
    space(GAP.page),
    xiuWeiBar(save),
    space(GAP.apart),
    fortune(save),
    space(GAP.apart),
    actions(save),
    space(PAD),
    entries(save),
  ],
})
