// The map of everything that a player owns: one record, written whole after every change. Types only.
// The fields stand in the order of the default save, whose text is a file format (see data.ts). Keys that
// "nothing reads" are kept for that reason alone. Optional keys are made by their feature on first use.

/** A local calendar day as `YYYYMMDD`; '' = not yet. Text order is time order. */
export type DateKey = string
/** Compact JSON text, '' = nothing stored; read with getJson, written with setJson. */
export type JsonText = string
/** `code,count;code,count`, changed through core/items only. */
export type BagText = string
/** An item code such as `A3A3`; 'xxxx' = an empty slot. */
export type ItemCode = string

/** A daily allowance: the count belongs to `date` and starts anew on another effective day. */
export interface DayCount {
  date: DateKey
  count: number
}
/** The same in the features' other spelling. */
export interface DayN {
  date: DateKey
  n: number
}

/** 天降神器: at most one heavenly artifact is held. */
export interface TianShenQi {
  date: DateKey // day of the last slot roll
  code: string // held artifact, '' = none
  slot: number // percent towards the next choice, 100 = choose now
}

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
  node: number
  seal: number
  lap: number
  cleared: boolean
  clearedLayer: number // 0..5
  lapTotal: number
  daoYunBuff: number
  date: DateKey
  used: number
  jie: DayCount
  mai?: DayCount
}

/** 天时: the immortal world's timing of the day. */
export interface TianShi {
  date: DateKey
  key: string
}

/** 仙职 */
export interface XianZhi {
  lv: number // 0..13
  cond: { canying: number } // remnant victories
  dai: DayCount
  quan: number[] // authorities 1..4 taken in this life
  qrs: number // 1 = the free re-pick is used
}

export interface XianBaoSlot {
  lv: number // 0..9
  name: string
  base: string[] // foundation keys
  renameDay: DateKey
  refine?: number
  icon?: number
  rcCost?: number
}

/** 仙宝: the immortal treasures. The default holds an older form, which their module brings up to date. */
export interface XianBao {
  slots: XianBaoSlot[]
  recastDay: DateKey | DayCount
  rollDay?: DateKey
  rb?: number
}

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
  st?: unknown // awakened powers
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

/** 灵契 and the other weekly trades */
export interface WeekTrade {
  week: DateKey // the week's Monday
  count: number
  bought: number
  days: unknown[]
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

/** 宗门, later 仙府 */
export interface ZongMen {
  name: string // '' = not founded
  lv: number
  exp: number
  task: { startTs: number; hours: number } | null
  lastClaim: DateKey
  accrue: number
  build: { lv: number[] }
  xianInit: boolean
}

/** 生命禁区 */
export interface ShengMing {
  pian: number[]
  buSiYao: number[]
  tianXin: number[]
  yinJi: boolean
  daily: DayCount
  nvDi: DayCount
  huangDi?: DayCount
}

/** 道纹 */
export interface DaoWen {
  stones: number[] // by quality
  benming: unknown[]
  fati: unknown[]
  yiJing: unknown[]
}

/** 诸天传道: disciples */
export interface ZhuTian {
  date: DateKey
  rolls: number
  pity: number // nothing reads it
  meritBonus: number
  list: Disciple[]
}

export interface Disciple {
  id: string
  name: string
  [field: string]: unknown
}

/** 天赋体质 */
export interface XianTi {
  id: number // 0..22, -1 = none
  lv: number
  sac: number[]
  evoN: number
  ult: boolean
  cutDay: DayN
  evoDay: DayN
}

/** 三十三天 */
export interface XiaoShiJie {
  on: boolean
  lv: number
  exp: number
  posts: { i: number; id: string }[]
  lastClaim: DateKey
  accrue: number
  day: DayCount
}

/** 灵宠化形 */
export interface PetXing {
  on: boolean[]
  names: string[]
  day: DayN[]
}

/** 超脱: what outlives a rebirth. */
export interface Transcend {
  cycle?: number // 周目, from 1
  fruits?: string[] // keys of dao fruits
  quan?: number[] // inherited authorities
  qTier?: number[] // their stored tiers, at index id - 1
  lingGenBoost?: number // root-blessing level
  [field: string]: unknown
}

/** 万宝仙坊 */
export interface XianZhen {
  breakCut?: number // 1 = the breakthrough pact is held
  gem?: Record<string, string[]>
  [field: string]: unknown
}

export interface Save {
  v: number // schema version
  seedDay: DateKey // day of the day seed
  seedStamp: number // Unix second of the first start on seedDay, 0 = not yet
  noticeVer: string
  noticeReward: string
  tianShenQi: TianShenQi
  jinXing: JinXing
  daoYun: number // 道韵, the immortal world's currency
  zhouTian: ZhouTian
  daDao: DaDao
  xianYu: XianYu
  tianShi: TianShi
  xianDe: number // 仙德, virtue
  xianBaoFrag: number // fragments of immortal treasures
  xianZhi: XianZhi
  xianBao: XianBao
  tianShiPick: { day: DateKey; forDay: DateKey; key: string }
  xiuWei: XiuWei
  usedTime: { daoLin: number; ganWu: number } // 道龄 in years; nothing reads ganWu
  usedPoint: number // fortune spent minus fortune gained
  usingEquip: ItemCode[] // sword, robe, crown, boots
  equipBag: BagText
  danYaoBag: BagText // pills
  qiCaiBag: BagText // forging materials
  danCaiBag: BagText // alchemy materials and all other items
  menPai: string // nothing reads it
  pvp: JsonText // the old duel record
  jiaoYi: JsonText // the market's day
  jiaoYiJin: number // a base term of the fortune balance
  qianDao: DateKey // day of the last daily insight
  shenFen: string // nothing reads it
  boss: JsonText // 讨伐妖魔
  bossJieShao: string // nothing reads it
  yuLu: string // nothing reads it
  nianTou: string // nothing reads it
  pvpSaiJi: string // nothing reads it
  xianSheng: string // nothing reads it
  saiJiDiYi: string // nothing reads it
  lingGen: { cur: number[]; max: number[] } // 金木水火土 in percent: in force, waiting after a reshape
  yiLingGen: RootVals // 风雷冰
  xianLingGen: RootVals // 宇宙
  lianTi: { tiZhi: number[]; zhanLi: number[] } // levels of 灵王道圣仙体; nothing reads zhanLi
  daLuanDou: string // nothing reads it
  daLuanDouDiYi: string // nothing reads it
  luanDouZhuiSui: string // nothing reads it
  zhanShu: string // nothing reads it
  xingBie: number // body: 0 元阳, 1 云英
  lingChong: LingChong
  buChang: string // nothing reads it
  userName: string // 道号
  xiuZhenXing: string // nothing reads it
  benMing: string // 本命法宝, in a text form of its own
  xingZhan: string // nothing reads it
  yiBao: string // nothing reads it
  peiYu: JsonText // 瓶中灵田
  chouRen: string // nothing reads it
  chuanSong: string // nothing reads it
  jiaoYiXianZhi: string // nothing reads it
  jiaoYiJiLu: string // nothing reads it
  weiYiDengLu: string // nothing reads it
  yiBaoUse: string // nothing reads it
  qrJiFen: number // old base points of the fortune balance
  jingJieYaZhi: string // nothing reads it
  jinDi: string // nothing reads it
  chuanCheng: JsonText // 上古传承
  faHongBao: string // nothing reads it
  qiangHongBao: string // nothing reads it
  hongBaoDiYi: string // nothing reads it
  yiJing: BagText // stock of intents
  yiJingEquip: JsonText
  yiJingPaiWei: JsonText // 论剑
  yjXianUp: boolean // a one-time repair of the intents has run
  shiZhuang: string // nothing reads it
  huoDongPaiMing: string // nothing reads it
  chouHen: string // nothing reads it
  xiaoXiTime: string // nothing reads it
  jiYuanLiuShui: JsonText // 机缘流水, read by core/economy
  huoDongQueRen: string // nothing reads it
  zongMenHuoDong: string // nothing reads it
  guFen: string // nothing reads it
  tianShuShouJi: string // nothing reads it
  guFenJiLu: string // nothing reads it
  npc: object // nothing reads it
  realtime: {
    lastLogin: number
    lastSeason: number
    lastDaily: DateKey
    cultDate?: DateKey
    cultCount?: number
  }
  stats: Stats
  achieves: Record<string, { at: number; got: boolean }>
  blessings: Record<string, { at: number; jiYuan: number }>
  lingQi: WeekTrade
  daoYunJian: WeekTrade
  lingQiXian: WeekTrade
  xingKong: XingKong
  dongTian: { lv: number[] } // cave buildings, 0..10
  zongMen: ZongMen
  shengMing: ShengMing
  daoWen: DaoWen
  duJie: { date: DateKey; used: number; xian?: number }
  zhuTian: ZhuTian
  xianTi: XianTi
  xiaoShiJie: XiaoShiJie
  petXing: PetXing

  daoXingDay?: DayN & { mul?: number }
  daoYunDay?: DayN
  shengXianDay?: DayN
  lianBaoDay?: DayN
  xunBaoDay?: DayN // treasure pulls of the day
  marketLock?: ItemCode[]
  petShow?: number // the favourite beast 0..3
  daoYunLiu?: JsonText // 道韵流水
  xianZhen?: XianZhen
  shenLian?: unknown
  hiddenEv?: unknown
  zhenYi?: unknown
  transcend?: Transcend
  rename?: JsonText
  xingBieDay?: JsonText
  saveKeyDay?: JsonText
  guideShown?: number
  navTabsOn?: boolean // the main screen's entries stand in tabs
  secPen?: { day: DateKey; n: number } // refused names of the day
  nameReset?: number
}
