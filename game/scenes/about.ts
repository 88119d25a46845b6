// 协议与声明: three tabs of fixed texts.
import { card, drawn, Screen, scrollToTop, tabs, text } from '../screen'
import { FOOTER, parasOf, TABS } from './aboutTexts'

const st = { tab: 0 }

/**
 * Both `enter` and a tap on a tab come through here, so a newly chosen text starts at its top.
 */
function showTab(tab: number): void {
  st.tab = tab
  scrollToTop()
}

export default Screen({
  name: 'about',
  state: st,
  title: '协议与声明',
  // `st` belongs to the module, not to one visit, so the tab is set back here.
  enter: () => showTab(0),
  top: () => tabs(TABS, st.tab, showTab, { size: 24 }),
  blocks: () => [
    card(
      { pad: 24, gap: 18 },
      parasOf(st.tab).map(para => text(para, { color: '#333333', leading: 1.8 })),
    ),
    drawn(28, (pen, x, y, w, h) =>
      pen.text(FOOTER, x + w / 2, y + h, { size: 22, color: '#999999', align: 'center' }),
    ),
  ],
})
