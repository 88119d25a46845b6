// The four kinds of opponent side by side: their gate, their allowance, and what a win over them brings and says.
import { type DailyAct, qualityNames } from '../config'
import type { Foe } from '../npc'
import type { Save } from '../save'
import { TIANXIN_N } from './crafting'
import * as record from './record'
import { winDiWang, winGuZu, winHuangDi, winNvDi } from './spoils'
import * as zones from './zones'

/** An ancient clan, a zone's lord, the empress, the heavenly emperor. */
export type RivalKind = 'gu' | 'di' | 'nvdi' | 'huangdi'

export interface Spoils {
  msg: string
  /** A heart-of-heaven fragment came. */
  tianXin?: boolean
  /** The quality of each dao-pattern stone. */
  stones?: number[]
  seals?: number
}

/** The zone `q` means nothing to the empress and the emperor. */
export interface Rival {
  /** The name that a fight has for golden natures and stars. */
  act: DailyAct
  /** The achievements look at its spoils. */
  achieves: boolean
  open: (save: Save) => boolean
  closed: string
  max: (save: Save) => number
  left: (save: Save) => number
  consume: (save: Save) => boolean
  /** Its name where the day's fights are used up; '' for those who share them. */
  own: string
  opponent: (q: number) => Foe
  win: (save: Save, q: number) => Spoils
}

function beatClan(save: Save, q: number): Spoils {
  const { added, pian } = winGuZu(save, q)
  return { msg: `击败古族「${zones.AREAS[q].name}」！得碎片 +${added}（现有 ${pian} 片）` }
}

function beatLord(save: Save, q: number): Spoils {
  const { diName } = zones.AREAS[q]
  const won = winDiWang(save, q)
  if (!won.first)
    return { msg: `再斩${diName}！得「${qualityNames[won.stoneQd]}」品道纹玉 ×1`, stones: [won.stoneQd] }
  const complete = won.count >= TIANXIN_N ? '，已可合成天心印记！' : ''
  return { msg: `斩杀${diName}！得天心碎片（${won.count}/${TIANXIN_N}）${complete}`, tianXin: true }
}

function beatEmpress(save: Save): Spoils {
  const { stones } = winNvDi(save)
  const names = stones.map(qd => qualityNames[qd]).join('/')
  return { msg: `击败${zones.NV_DI_NAME}！得道纹玉 ×${stones.length}（${names}）`, stones }
}

function beatEmperor(save: Save): Spoils {
  const { qd, n, seal } = winHuangDi(save)
  const msg = `独断万古，斩荒天帝！得「${qualityNames[qd]}」品道纹玉 ×${n}${seal > 0 ? ` · 仙印 +${seal}` : ''}`
  return { msg, stones: Array(n).fill(qd), seals: seal }
}

const IN_A_ZONE = {
  act: 'shengming',
  achieves: true,
  max: record.dailyMaxOf,
  left: record.left,
  consume: record.consume,
  own: '',
} as const

export const RIVALS: Record<RivalKind, Rival> = {
  gu: {
    ...IN_A_ZONE,
    open: zones.canOpen,
    closed: '需要晋升炼虚期方可探索禁地...',
    opponent: zones.guOpponent,
    win: beatClan,
  },
  di: {
    ...IN_A_ZONE,
    open: zones.diOpen,
    closed: '需晋升合体期方可挑战禁区之主...',
    opponent: zones.diOpponent,
    win: beatLord,
  },
  nvdi: {
    act: 'nvdi',
    achieves: false,
    open: zones.nvDiOpen,
    closed: `需晋升大乘期方可挑战${zones.NV_DI_NAME}...`,
    max: record.nvDiMaxOf,
    left: record.nvDiLeft,
    consume: record.consumeNvDi,
    own: zones.NV_DI_NAME,
    opponent: zones.nvDiOpponent,
    win: beatEmpress,
  },
  huangdi: {
    act: 'shengming',
    achieves: false,
    open: zones.hdOpen,
    closed: '需晋升真仙境方可挑战荒天帝...',
    max: record.hdMaxOf,
    left: record.hdLeft,
    consume: record.consumeHd,
    own: '荒天帝',
    opponent: zones.huangDiOpponent,
    win: beatEmperor,
  },
}
