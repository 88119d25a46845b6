// The records of the end game: what outlives a life, and what only later lives have.
import type { DateKey, ItemCode } from './plain'

/** 超脱: what outlives a rebirth. */
export interface Transcend {
  cycle: number // 周目, from 1
  tp: number // 天地因果, karma
  fruits: string[] // keys of dao fruits, in the order of buying
  cards: PastLife[]
  quan: number[] // inherited authorities, derived from the fruits
  qTier: number[] // their tiers at index id - 1, 0 = never raised
  bodyId: number // the physique to inherit, -1 = none
  petId: number // the beast to inherit, -1 = none
  xbPick: number[] // the treasure slots to inherit
  refundCycle: number // in which all fruits were last refunded, 0 = never
  bonus: number // karma paid for teaching merit in this cycle
  tipCycle: number // in which the essentials were last told, 0 = never
  round: KarmaRound
  lingGenBoost?: number // root-blessing level
}

/** The karma duels of one cycle. */
export interface KarmaRound {
  cycle: number
  bestDmg: number
  bestTp: number // karma of the best tier: what has been paid for tiers
  day: { date: DateKey; list: { dmg: number; tp: number }[] }
}

/** 前尘: a finished life, as it stood when it was left. */
export interface PastLife {
  no: number // its cycle
  name: string
  realm: string
  zhanLi: number
  equip: ItemCode[]
  lingGen: { cur: number[]; max: number[] } & Record<'yi' | 'xian', { idx: number; val: number }>
  yiN: number // slotted intents
  shenN: number // divine ones among them
  daoWen: { n: number; zhanLi: number; atk: number; hp: number; lg: number; jk: number }
  xianZhi: { lv: number; quan: number[] }
  disciple: { inMen: number; immortal: number }
  tp: number // karma earned
  tier: number // of its best duel
  ts: number // Unix time in milliseconds
}

/** 真意感悟: the levels of the nine axes in this life. */
export interface ZhenYi {
  wu: number[] // 金木水火土
  san: number[] // 风雷冰
  yin: number[] // 阴阳
  acts: number
  ax?: { s: number; key: string } // the axis that the first act of realm `s` chose
}
