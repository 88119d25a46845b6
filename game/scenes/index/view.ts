// What the main screen shows, read from the save on entry and after every action.
import {
  djjOf,
  getJingJie,
  getJingJieColor,
  getNeedXiuwei,
  hasQuanbing,
  WuXing,
  XianLingGen,
  xianLingOf,
  YiLingGen,
  yiLingOf,
} from '../../core/config'
import { fromStr, summary } from '../../core/destiny'
import { getJiYuan } from '../../core/economy'
import { fmtZl } from '../../core/items'
import { daoYunOf } from '../../core/jinXing'
import { bestPet } from '../../core/pet'
import { imgPath, state as petXingState } from '../../core/petXing'
import type { Save } from '../../core/save'
import { isXian, num } from '../../core/unit'
import { paperDoll, type SlotCard, slotVisual } from '../../core/visual'
import { displayName } from '../../core/xianZhi'
import { isDaoZu, needOf } from '../../core/xiuwei'
import { strongest } from '../../pkgPlay/core/spirit'
import { RAINBOW, THEME, WU_XING_COLORS, YI_LING_COLOR } from '../../ui/colors'

export interface RootLine {
  text: string
  color: string
  rainbow: boolean
}

/**
 * One object for the whole module. refresh() overwrites its fields in place, so whoever holds it
 * sees the new values. Until the first refresh the texts are blank and lockFront is true, so the
 * entries start out locked.
 */
export const st = {
  userName: '',
  jingJie: '',
  jingjieColor: '',
  zhanLi: '',
  root: { text: '', color: '', rainbow: false } as RootLine,
  daoLin: '',
  doll: { head: '', putuan: '', jian: '', yi: '', guan: '' },
  petImg: '',
  benMingIcon: '',
  slots: [] as SlotCard[],
  xiuWeiText: '',
  xiuWeiRatio: 0,
  xiuWeiHint: '',
  jiYuan: '',
  daoYun: '',
  /** 蜕凡期: every feature entry waits for the first breakthrough. */
  lockFront: true,
}

/** The player's leading root: immortal before variant before the strongest element. */
export function lingGenDisplay(save: Save): RootLine {
  const xian = xianLingOf(save)
  // The value must be positive and the index must have a name in the table. If either fails, the
  // next kind of root is tried, so no line reads "undefined". The colour is still filled in beside
  // the rainbow flag, because RootLine requires one.
  if (xian.val > 0 && XianLingGen[xian.idx]) {
    return { text: `${XianLingGen[xian.idx]}灵根 ${xian.val}%`, color: RAINBOW[0], rainbow: true }
  }
  const yi = yiLingOf(save)
  if (yi.val > 0 && YiLingGen[yi.idx]) {
    return { text: `${YiLingGen[yi.idx]}灵根 ${yi.val}%`, color: YI_LING_COLOR, rainbow: false }
  }
  const { v, dex } = strongest(save, false)
  return { text: `${WuXing[dex]}灵根 ${v}%`, color: WU_XING_COLORS[dex] ?? THEME.text, rainbow: false }
}

/** Percent that the breakthrough pact alone takes off the need; an authority's cut is not marked. */
function cutPct(save: Save, need: number, raw: number): number {
  // A need of 80 against a raw 100 gives 20. A raw need of 0 gives 0, which also avoids dividing
  // by it. While hasQuanbing(save, 1) holds the result is 0, however far the need has fallen.
  return raw > 0 && need < raw && !hasQuanbing(save, 1) ? Math.round((1 - need / raw) * 100) : 0
}

function readXiuWei(save: Save): void {
  const { acLev, xiuWei } = save.xiuWei
  const need = needOf(save)
  const cut = cutPct(save, need, getNeedXiuwei(acLev))
  // Held at 1 when more is stored than needed: 150 of 100 fills the bar and no more. A need of 0
  // counts as full instead of dividing by zero.
  st.xiuWeiRatio = need > 0 ? Math.min(1, xiuWei / need) : 1
  if (isDaoZu(save)) {
    st.xiuWeiText = '道行: 已至极境'
    st.xiuWeiHint = '服用道行丹 ›'
  } else {
    // The cut shows only when it rounds to at least one percent, so a saving of 0.4% leaves no
    // mark.
    st.xiuWeiText = `修为: ${num(save, xiuWei)}/${num(save, need)}${cut > 0 ? `（−${cut}%）` : ''}`
    st.xiuWeiHint = '服用修为丹 ›'
  }
}

function petPicture(save: Save): string {
  const pet = bestPet(save)
  // An empty path stands for no pet.
  if (!pet) return ''
  return petXingState(save).on[pet.type] ? imgPath(pet.type) : pet.img
}

/** The natal treasure's picture grows with the highest realm that all five elements have reached. */
function benMingPicture(save: Save): string {
  // The pictures are numbered 1 to 6: a realm of 8 still shows qkBMFB6.png, and a realm of 0 gives
  // an empty path, meaning no picture.
  const { jj } = summary(fromStr(save.benMing))
  return jj > 0 ? `/images/qkBMFB${Math.min(jj, 6)}.png` : ''
}

/**
 * Reads the save and writes only to st. The fields are copies, so a change to the save stays
 * unseen here until this runs again.
 */
export function refresh(save: Save): void {
  const { acLev, zhanLi } = save.xiuWei
  const djj = djjOf(save)
  st.userName = displayName(save)
  st.jingJie = getJingJie(acLev)
  st.jingjieColor = getJingJieColor(djj)
  st.zhanLi = `战力: ${fmtZl(zhanLi)}`
  st.root = lingGenDisplay(save)
  st.daoLin = `道龄: ${save.usedTime.daoLin}岁`
  st.doll = paperDoll(save)
  st.petImg = petPicture(save)
  st.benMingIcon = benMingPicture(save)
  st.slots = [0, 1, 2, 3].map(slot => slotVisual(save, slot))
  readXiuWei(save)
  st.jiYuan = `机缘: ${num(save, getJiYuan(save))}`
  st.daoYun = isXian(save) ? `道韵: ${daoYunOf(save)}` : ''
  st.lockFront = djj === 0
}
