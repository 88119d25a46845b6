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

/** 真意感悟: the levels of the nine axes in this life. */
export interface ZhenYi {
  wu: number[] // 金木水火土
  san: number[] // 风雷冰
  yin: number[] // 阴阳
  acts: number
  ax?: { s: number; key: string } // the axis that the first act of realm `s` chose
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

/** The karma duels of one cycle. */
export interface KarmaRound {
  cycle: number
  bestDmg: number
  bestTp: number // karma of the best tier: what has been paid for tiers
  day: { date: DateKey; list: { dmg: number; tp: number }[] }
}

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

/** What can bring a disciple to the door: a won duel, a kill in the hunt, a finished task. */
export type HiddenSrc = 'duel' | 'boss' | 'task'

export interface HiddenEv {
  day: Partial<Record<HiddenSrc, DateKey>> // when each last did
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
  tianShiPick: TianShiPick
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
  boss: JsonText // a Hunt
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
  chuanCheng: JsonText // 上古传承: a list of the ranks cleared, by major realm from 1
  faHongBao: string // nothing reads it
  qiangHongBao: string // nothing reads it
  hongBaoDiYi: string // nothing reads it
  yiJing: BagText // stock of intents
  yiJingEquip: JsonText // a YiJingEquip
  yiJingPaiWei: JsonText // a PaiWei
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
  xianZhen?: Partial<XianZhen>
  shenLian?: { body: number; destiny: number } // 神炼: levels of this life
  hiddenEv?: HiddenEv
  zhenYi?: ZhenYi
  transcend?: Partial<Transcend> // whole once its module has read it
  rename?: JsonText
  xingBieDay?: JsonText
  saveKeyDay?: JsonText
  guideShown?: number
  navTabsOn?: boolean // the main screen's entries stand in tabs
  secPen?: { day: DateKey; n: number } // refused names of the day
  nameReset?: number
}
