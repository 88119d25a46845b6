// 栖梧问道录's main screen: the cultivator, and the way to everything else. It lies below all other screens.
import { Screen, tell } from '../ui/screen'
import { drawBar, drawJiYuan, drawSlots, PAD } from './index/cards'
import { drawNavs, onNav, open } from './index/entries'
import { drawDoll, drawHero } from './index/figure'
import { refresh, st } from './index/view'

/** What the player must know about the save that the game started with. */
const LOAD_TIPS: Record<string, string> = {
  prev: '检测到记录异常，已回退到上一份完好的进度',
  broken: '记录已损坏，已重新开始',
}

/** Frames until a message of the start shows: it appears over a finished picture. */
const SETTLED = 2
let frames = 0

const scene = Screen({
  name: 'index',
  state: st,
  refresh,

  column(page) {
    const { G, U } = page
    page.y += PAD * U + (G.safeTop || 0)
    page.y += drawHero(page)
    page.y += drawDoll(page) + 10 * U
    page.y += drawSlots(page) + 30 * U
    page.y += drawBar(page)
    page.y += drawJiYuan(page) + 20 * U
    drawNavs(page)
    page.y += 60 * U + (G.safeBottom || 0)
  },

  over({ G }) {
    if (frames < SETTLED && ++frames === SETTLED && LOAD_TIPS[G.saveLoad])
      tell(LOAD_TIPS[G.saveLoad], { duration: 1500 })
  },

  taps: {
    slot: ({ index }) => open('bag', { slot: index }),
    xiuwei: () => open('bag', { pill: 'xiuwei' }),
    nav: ({ id }) => onNav(id),
  },
})

export default scene
