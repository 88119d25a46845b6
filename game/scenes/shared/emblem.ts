// The round mark before an opponent or an intent: its element, told at a glance.
import { WuXing } from '../../core/config'
import { SHEN_ATTR, SHEN_COLOR } from '../../core/yijing'
import { across, atLeast, type Block, type Blocks, GAP, INK, onGround, stack, text } from '../../screen'
import { WU_XING_COLORS } from '../../ui/colors'

const DISC = 68

/** Of one of the five elements, or of an attribute beyond them: 风雷冰时空. */
export function rootColor(wxName: string): string {
  return WU_XING_COLORS[WuXing.indexOf(wxName)] ?? SHEN_COLOR[SHEN_ATTR.indexOf(wxName)]
}

export function emblem(glyph: string, fill = rootColor(glyph), color = INK.white): Block {
  const mark = text(glyph, { size: 32, bold: true, color, align: 'center', leading: 1 })
  return onGround(atLeast(mark, DISC, DISC), { fill, radius: DISC / 2 })
}

/** The head of a card: the mark of an element, and a few lines beside it. */
export function withEmblem(wxName: string, lines: Blocks): Block {
  return across(emblem(wxName), stack(lines, 2), [], GAP.apart)
}
