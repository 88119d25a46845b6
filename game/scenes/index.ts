// 栖梧问道录's main screen: the cultivator, and the way to everything else. It lies below all other screens.
import { Screen, space, tell } from '../screen'
import { get } from '../ui/runtime'
import { fortune, slots, xiuWeiBar } from './index/cards'
import { navs } from './index/entries'
import { doll, hero } from './index/figure'
import { refresh, st } from './index/view'

/** What the player must know about the save that the game started with. */
const LOAD_TIPS: Record<string, string> = {
  prev: '检测到记录异常，已回退到上一份完好的进度',
  broken: '记录已损坏，已重新开始',
}

/** Frames until a message of the start shows: it appears over a finished picture. */
const SETTLED = 2
let frames = 0

export default Screen({
  name: 'index',
  state: st,
  margin: 30,
  gap: 0,
  keepsScroll: true,
  refresh,
  blocks: () => [
    hero(),
    doll(),
    space(10),
    slots(),
    space(40),
    xiuWeiBar(),
    space(14),
    fortune(),
    space(20),
    navs(),
  ],
  over() {
    const tip = frames < SETTLED && ++frames === SETTLED && LOAD_TIPS[get()!.saveLoad]
    if (tip) tell(tip, 1500)
  },
})
