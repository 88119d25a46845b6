// What the player has chosen, and what the screen chooses for them.
import * as jinXing from '../../core/jinXing'
import type { Save } from '../../core/save'
import * as zhouTian from '../../core/zhouTian'

export const TAB = { natures: 0, lesser: 1, great: 2 }

export const st = {
  tab: TAB.natures,
  /** The cell of a golden nature, 0 = none. */
  sel: 0,
  /** A star, and a mansion; -1 = none. */
  star: -1,
  msel: -1,
}

/** How many stars the tab deals in. */
export const starsOfTab = () => (st.tab === TAB.lesser ? zhouTian.XIAO : zhouTian.TOTAL)

/** Selects what the tab sells next. On entry, on a change of tab and after a purchase; else the player's choice stays. */
export function autoPick(save: Save): void {
  if (st.tab === TAB.natures) {
    st.sel = jinXing.nextInscribable(save)
  } else {
    st.star = zhouTian.nextInscribable(save, starsOfTab())
    st.msel = zhouTian.mansionOf(st.star)
  }
}
