// 栖梧问道录's main screen: the cultivator, and the way to everything else. It lies below all other screens.
import type { Save } from '../core/save'
import { refreshZhanLi } from '../core/xiuwei'
import * as zongMen from '../core/zongMen'
import { type Blocks, GAP, Screen, space, store } from '../screen'
import { actions } from './index/actions'
import { fortune, slots, xianBaoRow, xiuWeiBar } from './index/cards'
import { features, services, st } from './index/entries'
import { PAD, portrait } from './index/figure'
import * as popups from './index/popups'

type Part = (save: Save) => Blocks

/** From top to bottom, each with the space below it. */
const PARTS: [Part, number][] = [
  [portrait, 0],
  [xianBaoRow, 0],
  [slots, GAP.page],
  [xiuWeiBar, GAP.apart],
  [fortune, GAP.apart],
  [actions, PAD],
  [features, GAP.page],
  [services, PAD],
]

/** A record that cannot be read costs the part that shows it, never the way to the settings and their save code. */
function orNothing(read: Part, save: Save): Blocks {
  try {
    return read(save)
  } catch (error) {
    console.error(error)
    return null
  }
}

export default Screen({
  name: 'index',
  state: st,
  margin: PAD,
  gap: 0,
  keepsScroll: true,
  layers: popups.LAYERS,
  enter(_, save) {
    popups.checkSave(save)
    popups.lineUp(save)
  },
  refresh: refreshZhanLi,
  entered(save) {
    if (zongMen.settle(save) > 0) store()
  },
  beforeFrame: popups.openNext,
  blocks: save => PARTS.map(([read, gap]) => [orNothing(read, save), space(gap)]),
})
