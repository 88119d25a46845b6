// The records of the features that open in the mortal world.
import type { DateKey, DayCount } from './plain'

/** 修为 */
export interface XiuWei {
  acLev: number // realm level: 10 × major realm + layer
  xiuWei: number // cultivation gathered towards the next level
  zhanLi: number // cached combat power
}

/** Variant or immortal roots, one percentage for each (0 = not owned). */
export interface RootVals {
  vals: number[]
  pend?: { idx: number; val: number } // a reshaped root that waits for its decision
}

/** 灵宠 */
export interface LingChong {
  levels: number[] // 0..70 for 青龙, 白虎, 朱雀, 玄武
  skills: number[]
  st?: number[] // tiers 0..14 of the awakened powers
}

export interface Stats {
  xunbao: number // treasures pulled; also salts each pull's random stream
  craft: number
  buy: number // fortune paid in the shops
  sell: number // fortune earned by recycling
  dujie: number
  wudao: number
  bestQd: number // best quality digit ever made, -1 = none
  yjPz: number[] // intent grades met, 0 or 1 by grade
  qdSet: number[] // qualities made, 0 or 1 by quality digit
  [counter: string]: number | number[] // further counters that features add by name
}

/** 天降神器: at most one heavenly artifact is held. */
export interface TianShenQi {
  date: DateKey // day of the last slot roll
  code: string // held artifact, '' = none
  slot: number // percent towards the next choice, 100 = choose now
}

/** What one piece fetches on a day. */
export interface DayPrice {
  d: DateKey
  p: number
}

/** 灵契 and the other weekly trades */
export interface WeekTrade {
  week: DateKey // the week's Monday
  count: number
  bought: number
  days: DayPrice[] // from the week's Tuesday on
  voided?: number // pieces that a new week has taken, until the player is told
}

/** 域外星空 */
export interface XingKong {
  pos: number // 0..28
  date: DateKey
  rolls: number
  pending: number // dice bonus in percent that waits for the next meditation
  usedDaily: boolean // that bonus has paid a daily login
  palace: number[] // shrine levels 0..3
  built: boolean[]
}

export interface SectTask {
  startTs: number // wall clock, ms
  hours: number
}

/** 宗门, later 仙府 */
export interface ZongMen {
  name: string // '' = not founded
  lv: number
  exp: number
  task: SectTask | null
  lastClaim: DateKey // day of the last settlement
  accrue: number // unclaimed output: a sect's fortune, a mansion's days
  build: { lv: number[] } // only mirrors the level that follows from lv
  xianInit: boolean // the sect has become a mansion
}

/** 生命禁区 */
export interface ShengMing {
  pian: number[] // elixir fragments 0..99, by zone
  buSiYao: number[] // 1 = the zone's elixir is made
  tianXin: number[] // 1 = its heart-of-heaven fragment is held; all 0 again once they are joined
  yinJi: boolean // they are joined to the seal
  daily: DayCount // fights against clans and zone lords
  nvDi: DayCount
  huangDi?: DayCount
}

/** One inscribed dao pattern. */
export interface DaoWenEntry {
  t: number // 0 劫抗, 1 战力, 2 灵根, 3 血量, 4 攻击
  v: number // percent; points for 灵根
  q: number // quality of the stone that was spent
}

/** 道纹 */
export interface DaoWen {
  stones: number[] // by quality
  benming: DaoWenEntry[] // on the natal treasure
  fati: DaoWenEntry[] // on the body
  yiJing: DaoWenEntry[] // on the intents
}

/** 意境: the slots of the intents, and the luck of their draws. */
export interface YiJingEquip {
  baoDi: number[] // draws since the last 仙, 天 and 地
  slots: string[] // five intent codes, 'xxxx' = empty
}

/** 排位: the ladder of the duel arena. */
export interface PaiWei {
  star: number
  date: DateKey
  today: number // duels of that day
  w: number // wins
  l: number // losses
  d: number // nothing reads it
  last: null // nothing reads it
  djj?: number // the highest major realm that the stars are settled for
}

/** 讨伐妖魔, later 镇压劫余. The lists go by the index of the hunt's pool. */
export interface Hunt {
  date: DateKey
  left: number // of that day's tries
  kills: number[]
  dmg: number[] // dealt in that week
  week: DateKey // its Monday
  xianLv: number // the layout of the lists' immortal part
}
