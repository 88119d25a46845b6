// 丹器房: the crafting room. Choose a row, then make pills (炼丹) or equipment (炼器) of it, or recast it (重铸).
import { clamp } from '../core/numbers'
import {
  across,
  aligned,
  type Block,
  CONFIRM,
  card,
  GAP,
  GOLD,
  GROUND,
  note,
  noticeButton,
  Screen,
  scrollToTop,
  TOAST,
  tabs,
  text,
  windowOf,
} from '../screen'
import { HEAD_H } from '../ui/header'
import { melting } from './craft/melting'
import { recasting } from './craft/recasting'
import { st } from './craft/state'
import { furnace } from './shared/furnace'

const MODES = [
  melting(0, '炼丹', '消耗丹材炼制丹药（修为丹 / 其他丹药各半）'),
  melting(1, '炼器', '消耗器材炼制法宝'),
  recasting,
]

/** Where the furnace's feet stand, as a part of the backdrop's height. */
const DAIS = 0.32

function showTab(mode: number): void {
  Object.assign(st, { mode, selCode: '', pillCode: '', tarCode: '', lastResult: '' })
  scrollToTop()
}

/** From the header down to the dais of the backdrop, which is stretched over the display. */
function furnaceHeight(): number {
  const { h, top } = windowOf()
  return clamp(h * DAIS - top - HEAD_H - GAP.page, 180, 390)
}

function tip(words: string): Block {
  return aligned(card({ fill: GROUND.paper, pad: GAP.near }, note(words, { align: 'center' })))
}

export default Screen({
  name: 'craft',
  state: st,
  title: '丹器房',
  backdrop: 'pkgPlay/images/ld_bg.jpg',
  panel: GROUND.paper,
  scrollsUnder: [CONFIRM, TOAST],
  enter: () => showTab(0),
  top: () => furnace(furnaceHeight()),
  blocks: save => MODES[st.mode].rows(save),
  bottom(save) {
    const mode = MODES[st.mode]
    return [
      aligned(noticeButton('craft'), 'right'),
      tip(mode.tip),
      card({ pad: GAP.apart }, [
        st.lastResult && text(st.lastResult, { size: 24, bold: true, color: st.resultColor, fit: true }),
        across([], text(mode.selLabel(), { size: 24 }), mode.actions(save)),
      ]),
      tabs(MODES, st.mode, showTab, GOLD),
    ]
  },
})
