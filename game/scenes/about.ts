// 协议与声明: three tabs of fixed texts.
import { panel, tabs } from '../ui/kit'
import { column, Screen } from '../ui/screen'
import * as text from '../ui/text'
import { FOOTER, parasOf, TABS } from './aboutTexts'

const PAD = 24
const TAB_H = 64
const CARD_R = 12
const CARD_PAD = 24
const SIZE = 26
const LINE = 1.8
const GAP = 18

const st = { ...column(), tab: 0, paras: parasOf(0) }

function select(index: number): void {
  st.tab = index
  st.paras = parasOf(index)
  st.scroll = 0
}

const scene = Screen({
  name: 'about',
  state: st,
  title: () => '协议与声明',
  enter: () => select(0),
  refresh: () => {},

  top(page) {
    const { ctx, G, U } = page
    const row = tabs(ctx, PAD * U, page.y + PAD * U, G.screenW - 2 * PAD * U, TAB_H * U, TABS, st.tab, {
      size: 24 * U,
    })
    for (const tab of row) page.hit('tab', tab, tab.index)
    page.y += (PAD + TAB_H + 16) * U
  },

  column(page) {
    const { ctx, G, U } = page
    const w = G.screenW - 2 * PAD * U
    const size = SIZE * U
    const step = Math.round(size * LINE)
    const paras = st.paras.map(para => text.wrap(ctx, para, w - 2 * CARD_PAD * U, size))
    const lines = paras.reduce((sum, para) => sum + para.length, 0)
    const h = 2 * CARD_PAD * U + lines * step + (paras.length - 1) * GAP * U
    panel(ctx, PAD * U, page.y, w, h, { r: CARD_R * U })
    let y = page.y + CARD_PAD * U + size
    for (const para of paras) {
      for (const line of para) {
        text.draw(ctx, line, (PAD + CARD_PAD) * U, y, { size, color: '#333333' })
        y += step
      }
      y += GAP * U
    }
    page.y += h + (24 + 22) * U
    text.draw(ctx, FOOTER, G.screenW / 2, page.y, { size: 22 * U, color: '#999999', align: 'center' })
    page.y += 24 * U
  },

  taps: {
    tab: ({ index }) => select(index),
  },
})

export default scene
