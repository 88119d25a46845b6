// The map of everything that a player owns: one record, written whole after every change. Types only.
// The fields stand in the order of the default save, whose text is a file format (see data/defaults.ts). Keys that
// "nothing reads" are kept for that reason alone. Optional keys are made by their feature on first use.
import type { Transcend, ZhenYi } from './save/cycles'
import type { HiddenEv, ZhuTian } from './save/disciples'
import type {
  DaDao,
  JinXing,
  PetXing,
  TianShi,
  TianShiPick,
  XianBao,
  XianTi,
  XianYu,
  XianZhen,
  XianZhi,
  XiaoShiJie,
  ZhouTian,
} from './save/immortal'
import type {
  DaoWen,
  LingChong,
  RootVals,
  ShengMing,
  Stats,
  TianShenQi,
  WeekTrade,
  XingKong,
  XiuWei,
  ZongMen,
} from './save/mortal'
import type { BagText, DateKey, DayN, ItemCode, JsonText } from './save/plain'

export type * from './save/cycles'
export type * from './save/disciples'
export type * from './save/immortal'
export type * from './save/mortal'
export type * from './save/plain'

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
