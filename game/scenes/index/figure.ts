// The upper half of the main screen: who the player is, and the figure that grows with what is worn.
import {
  djjOf,
  getJingJie,
  getJingJieColor,
  WuXing,
  XianLingGen,
  xianLingOf,
  YiLingGen,
  yiLingOf,
} from '../../core/config'
import { fmtZl } from '../../core/items'
import { bestPet } from '../../core/pet'
import * as petXing from '../../core/petXing'
import type { Save } from '../../core/save'
import { cur } from '../../core/tianShenQi'
import { benMingPicture, paperDoll } from '../../core/visual'
import { displayName } from '../../core/xianZhi'
import { strongest } from '../../pkgPlay/core/spirit'
import {
  type Block,
  button,
  DESIGN_W,
  dressed,
  GOLD,
  GREYED,
  INK,
  picture,
  placed,
  type Span,
  type Spot,
  stack,
  tappable,
  text,
} from '../../screen'
import * as assets from '../../ui/assets'
import { THEME, WU_XING_COLORS, YI_LING_COLOR } from '../../ui/colors'
import { showShenQiState } from './artifact'
import { onBreak } from './breakthrough'
import { onNav, openBag } from './doors'
import { rename } from './rename'

/** At the page's sides and top. */
export const PAD = 30

const HERO_H = 398
const DOLL_H = 544
const DOLL_BODY_TOP = 147
const DOLL_BODY_H = 300
const ARTIFACT = 56
/** From edge to edge; it ends where the figure's block does. */
const LANDSCAPE = { path: '/images/shanshui.jpg', h: 720 }

/** The player's leading root: immortal before variant before the strongest element. */
function lingGenDisplay(save: Save): Span {
  const root = (name: string, percent: number) => `${name}灵根 ${percent}%`
  const xian = xianLingOf(save)
  if (xian.val > 0 && XianLingGen[xian.idx])
    return { text: root(XianLingGen[xian.idx], xian.val), rainbow: true }
  const yi = yiLingOf(save)
  if (yi.val > 0 && YiLingGen[yi.idx]) return { text: root(YiLingGen[yi.idx], yi.val), color: YI_LING_COLOR }
  const { v, dex } = strongest(save, false)
  return { text: root(WuXing[dex], v), color: WU_XING_COLORS[dex] }
}

function hero(save: Save): Block {
  const { acLev, zhanLi } = save.xiuWei
  const at = (y: number, size: number, words: Span): Spot => ({
    y,
    block: text(words, { size, align: 'center', fit: true, leading: 1 }),
  })
  const lines = [
    at(45, 34, { text: displayName(save), bold: true }),
    at(105, 48, { text: getJingJie(acLev), bold: true, color: getJingJieColor(djjOf(save)) }),
    at(191, 36, { text: `战力: ${fmtZl(zhanLi)}` }),
    at(266, 28, lingGenDisplay(save)),
    at(334, 28, { text: `道龄: ${save.usedTime.daoLin}岁`, color: INK.weak }),
  ]
  return tappable(placed(HERO_H, lines), () => rename(save))
}

function petPicture(save: Save): string {
  const pet = bestPet(save)
  if (!pet) return ''
  return petXing.state(save).on[pet.type] ? petXing.imgPath(pet.type) : pet.img
}

/** From back to front; where they overlap, the one in front takes the tap. */
function dollLayers(save: Save): (Spot | '')[] {
  const { putuan, jian, head, yi, guan } = paperDoll(save)
  const layer = (path: string, x: number, y: number, w: number, h: number, onTap: () => void) => {
    assets.get(path) // the share image shows it, also when the column has not
    return path && { x, y, block: tappable(picture(path, w, h), onTap) }
  }
  return [
    layer(putuan, 0, 327, 240, 144, () => onBreak(save)),
    { y: 384, block: text('突破', { size: 30, bold: true, leading: 1 }) },
    layer(jian, -60, 63, 312, 312, () => openBag({ slot: 0 })),
    layer(head, 0, 78, 120, 120, () => {}),
    layer(yi, 0, DOLL_BODY_TOP, DOLL_BODY_H, DOLL_BODY_H, () => openBag({ slot: 1 })),
    layer(guan, 0, 25, 84, 84, () => openBag({ slot: 2 })),
    layer(petPicture(save), 263, 210, 156, 156, () => onNav(save, 'pet', '灵宠培养')),
    layer(benMingPicture(save), 263, 50, 150, 150, () => onNav(save, 'destiny', '本命法宝')),
  ]
}

/** Lit while an artifact is held. */
function artifactIcon(save: Save): Spot {
  const look = cur(save) ? { ...GOLD, border: THEME.goldLight } : { ...GREYED, border: THEME.btnDisabledBg }
  return {
    x: PAD + (ARTIFACT - DESIGN_W) / 2,
    y: DOLL_BODY_TOP + (DOLL_BODY_H - ARTIFACT) / 2,
    block: button('神', () => showShenQiState(save), { ...look, width: ARTIFACT, height: ARTIFACT }),
  }
}

/** Name, realm and figure before the mountains. The share image has it without the artifact's icon. */
export function portrait(save: Save, { shared = false } = {}): Block {
  const doll = placed(DOLL_H, [!shared && artifactIcon(save), ...dollLayers(save)])
  assets.get(LANDSCAPE.path)
  return dressed(stack([hero(save), doll], 0), (pen, _x, y, _w, h) => {
    pen.picture(LANDSCAPE.path, 0, y + h - LANDSCAPE.h, DESIGN_W, LANDSCAPE.h)
  })
}
