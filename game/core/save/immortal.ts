// The records of the features that open in the immortal world.
import type { DateKey, DayCount, DayN, ItemCode } from './plain'

/** 参悟金性 */
export interface JinXing {
  day: DayCount
  owned: number[] // nature indexes 0..27
  lit: number[] // lit mansion cells 1..28
}

/** 周天星炼 */
export interface ZhouTian {
  day: DayCount
  owned: number[] // star indexes 0..364
}

/** 鸿蒙悟道 */
export interface DaDao {
  day: DayCount // meditations
  can: { date: DateKey; xian: number; hou: number } // burns of innate and acquired daos
  owned: string // 3000 flags as 750 hex digits, '' until first used
}

/** 仙域探索 */
export interface XianYu {
  layer: number // 1..5
  node: number // 1..7
  seal: number // seals of this layer
  lap: number // openings of its gate
  cleared: boolean // there has been one
  clearedLayer: number // 0..5
  lapTotal: number
  daoYunBuff: number // stele stacks
  date: DateKey
  used: number // journeys on that date
  jie: DayCount // visits of 劫余
  mai?: DayCount // visits of 仙脉
}

export type TimingKey = 'lingchao' | 'tianlei' | 'xingyi' | 'xianmen' | 'jieyun'

/** 天时: the immortal world's timing of the day. */
export interface TianShi {
  date: DateKey // the day last judged
  key: TimingKey | ''
}

/** The timing chosen on one day for the next. */
export interface TianShiPick {
  day: DateKey
  forDay: DateKey
  key: TimingKey | ''
}

/** 仙职 */
export interface XianZhi {
  lv: number // 0..13
  cond: { canying: number } // remnant victories
  dai: DayCount
  quan: number[] // authorities 1..4 taken in this life
  qrs: number // 1 = the free re-pick is used
}

/** 道基, a treasure's foundation: attack, hit points, combat power, dao-yun, virtue or fragments. */
export type BaseKey = 'atk' | 'hp' | 'zl' | 'dy' | 'de' | 'fr'

export interface XianBaoSlot {
  lv: number // 0..9, 0 = no treasure yet
  name: string // '' = the name of its level
  base: BaseKey[] // one for each level from 2 on
  renameDay: DateKey
  refine?: number // tempering layers
  icon?: number // 1..6, -1 = that of its level
  rcCost?: number // fragments spent on recasts since it was last reforged
}

/** 仙宝: the immortal treasures. The default holds an older form, which their module brings up to date. */
export interface XianBao {
  slots: XianBaoSlot[]
  recastDay: DateKey | DayCount
  rollDay?: DateKey // day of the last reforging
  rb?: number // fragments paid back, once, when the prices fell
}

/** 万宝仙坊 */
export interface XianZhen {
  box: DayN // gems from 天机宝匣
  boxSalt: number // openings so far; each salt seeds the next action of its kind
  daoBox: DayN // gems from 天机道匣
  daoBoxSalt: number
  refine: DayN // brews of five-primordial pills
  refineSalt: number
  takeSalt: number
  pend: ItemCode // the pill in the furnace, '' = none
  breakCut?: number // 1 = the breakthrough pact is held
  gems: Record<ItemCode, number> // the store
  gem: Record<ItemCode, ItemCode[]> // the gems in each code of equipment
}

/** 天赋体质 */
export interface XianTi {
  id: number // 0..22, -1 = none
  lv: number // layer 0..9
  sac: number[] // severed ids, in the order of severing
  evoN: number // evolutions since the last awakening
  ult: boolean // 元始道体 is awakened
  cutDay: DayN
  evoDay: DayN
}

/** 三十三天 */
export interface XiaoShiJie {
  on: boolean
  lv: number
  exp: number // prosperity towards the next level
  posts: { i: number; id: string }[] // who holds post i, in the order of appointment
  lastClaim: DateKey
  accrue: number // days of output that wait
  day: DayCount // count 1 = that day is settled
}

/** 灵宠化形 */
export interface PetXing {
  on: boolean[]
  names: string[]
  day: DayN[]
}
