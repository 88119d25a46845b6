// Who lives in the zones. Opponents keep their own realm, however far the player has come.
import { djjOf } from '../config'
import { diWangOpponent, type Foe, guZuOpponent, huangTianDiOpponent } from '../npc'
import type { Save } from '../save'

export interface Area {
  name: string
  /** Its danger, in stars. */
  star: number
  /** Power of the clan and of the lord, against the strongest opponent of their realm. */
  gu: number
  di: number
  diName: string
  yaoName: string
}

/** By the strength of their lords. The index `q` names a zone everywhere. */
export const AREAS: Area[] = [
  { name: '轮回海', star: 3, gu: 0.32, di: 0.5, diName: '轮回幽尊', yaoName: '轮回不死药' },
  { name: '仙陵', star: 4, gu: 0.34, di: 0.6, diName: '长青天尊', yaoName: '万岁不死药' },
  { name: '不死山', star: 5, gu: 0.38, di: 0.7, diName: '不灭石皇', yaoName: '玄武不死药' },
  { name: '神墟', star: 4, gu: 0.36, di: 0.8, diName: '神墟虚皇', yaoName: '蟠桃不死药' },
  { name: '上蒼·葬天岛', star: 2, gu: 0.28, di: 0.9, diName: '鲲鹏古皇', yaoName: '神凰不死药' },
  { name: '太初古矿', star: 3, gu: 0.3, di: 1, diName: '麒麟圣皇', yaoName: '麒麟不死药' },
  { name: '荒古禁地', star: 5, gu: 0.4, di: 1.1, diName: '荒古圣体', yaoName: '九幽不死药' },
]

// The major realm of each kind of opponent, from which the player may also fight it
export const OPEN_DJJ = 6
export const DI_DJJ = 7
export const NV_DI_DJJ = 8
export const HD_DJJ = 10

export const NV_DI_NAME = '红尘成仙·无名女帝'
export const NV_DI_FACTOR = 1.2

/** The heavenly emperor's power, immortal root and intent points are never shown. */
export const HD_NAME = '独断万古·荒天帝'
const HD_ZHAN_LI = 3e13
const HD_XIAN_LG = 200
const HD_YJ = 180

export const canOpen = (save: Save) => djjOf(save) >= OPEN_DJJ
export const diOpen = (save: Save) => djjOf(save) >= DI_DJJ
export const nvDiOpen = (save: Save) => djjOf(save) >= NV_DI_DJJ
export const hdOpen = (save: Save) => djjOf(save) >= HD_DJJ

export function guOpponent(q: number): Foe {
  return guZuOpponent(OPEN_DJJ, AREAS[q].gu)
}

export function diOpponent(q: number): Foe {
  return diWangOpponent(DI_DJJ, AREAS[q].di, AREAS[q].diName)
}

export function nvDiOpponent(): Foe {
  return diWangOpponent(NV_DI_DJJ, NV_DI_FACTOR, NV_DI_NAME)
}

export function huangDiOpponent(): Foe {
  return huangTianDiOpponent(HD_DJJ, HD_ZHAN_LI, HD_XIAN_LG, HD_YJ, HD_NAME)
}
