// The records of the disciples: who they are, how they come, where they travel.
import type { DateKey, DayCount, DayN, ItemCode } from './plain'

/** 诸天传道: disciples */
export interface ZhuTian {
  date: DateKey // of the last settlement
  rolls: number // recruitments and rejections of that day; also salts the candidates
  pity: number // nothing reads it
  meritBonus: number // merit points of all ascensions
  list: Disciple[] // in the order of recruitment
  mingN?: number // aptitudes raised by fate, prayer or ticket
  rejN?: number // rejected candidates who came back
  trial?: { rows: Partial<Record<string, TrialRow>> } // by the realm's id
  tkt?: Record<Ticket, number>
  pool?: Candidate[] | null // listed today
  sel?: Partial<Record<string, boolean>> | null // the picks, by index in the pool
  orphan?: Orphan | null
}

/** Somebody who may become a disciple. */
export interface Recruit {
  name: string
  gen: number // aptitude, 0 黄 to 4 仙
  race: number
  sp: number // physique id, -1 = none
}

export interface Candidate extends Recruit {
  raw?: number // the aptitude by birth, before fruits and beasts added to it
  hb?: number // 1 = raised by 昊天塔
}

/** The one who waits at the gate until the player decides. */
export interface Orphan extends Recruit {
  src?: string // 'reject', or the hidden event that brought him
}

export type RaiseAct = '灌输' | '宝物' | '灵根' | '道体' | '意境' | '护道符'

/** 悟道茶, 换骨泉, 圣血露 */
export type Ticket = 'guan' | 'xi' | 'cui'

export interface Disciple extends Recruit {
  id: string // starts with 'd', which tells it from a beast's
  reg: number // 0 personal (亲传), 1 registered (记名)
  ti: number // 0 in the sect, 1 dead, 2 on the immortal roll, 3 sent away, 4 left as an immortal
  acLev: number
  xw: number // cultivation towards the next layer
  lg: number // root in percent
  lgKind?: number // root line: 0 五行, 1 异灵根, 2 仙灵根
  lgIdx?: number // attribute within the line
  bt: number // body layers
  btQ?: number // their quality
  yj: number // mood stages
  yjQ?: number // their quality
  trs?: number[] // treasure pieces by quality
  tr?: number // older saves: pieces without a quality
  fu: number // 1 = holds a ward (护道符)
  raiseDay?: { date: DateKey; acts: Partial<Record<RaiseAct | 'ming', number>> } // `ming` counts prayers
  rn: DateKey // day of the last renaming
  t: number // time of recruitment in milliseconds
  d: DateKey // day on which `ti` last changed
  seal?: number // days of seclusion stored
  death?: 'jie' | 'shou' | 'dao' // at a crossing, of age, on a trial
  regDay?: DayCount // switches of identity
  ceilUp?: number // 1 = 悟道茶 has opened one more realm
  trial?: Trip | null
  tktDay?: { date: DateKey; n: Record<Ticket, number> }
}

/** A disciple's journey through one of the six realms (六道试炼). The realm's row decides who is travelling. */
export interface Trip {
  dao: number // the realm's id
  end: DateKey
  day: number // its length
  cnt: DayN // encounters
  got: Record<'lv' | 'gen' | 'sp' | 'tkt' | 'res', number> // their results by kind
}

export interface TrialRow {
  batch: string[] // disciple ids
  due: DateKey
  reward: TrialReward | null // null while the batch travels
}

export interface TrialReward {
  dao: number
  n: number // survivors
  total: number
  coef: number
  jy: number // fortune
  stone: number // 玄品道纹玉
  daolin: number
  xy: number // 仙缘, a thousand fortune each
  dy: number // dao-yun, before the player's bonuses
  frag: number // treasure fragments, likewise
  gem: ItemCode // '' = none
  wiped: boolean
  due: DateKey
}

/** What can bring a disciple to the door: a won duel, a kill in the hunt, a finished task. */
export type HiddenSrc = 'duel' | 'boss' | 'task'

export interface HiddenEv {
  day: Partial<Record<HiddenSrc, DateKey>> // when each last did
}
