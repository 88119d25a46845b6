// 灵宠: the four spirit beasts, and their awakened powers (神通). Tier n of a power burns one item of realm n.

// A beast's place in every list, and the feature that its luck serves
export const QING_LONG = 0 // the treasure hunt
export const BAI_HU = 1 // forging
export const ZHU_QUE = 2 // alchemy
export const XUAN_WU = 3 // the draw of intents

export const tongGateCycle = 2 // first cycle in which powers awaken
export const tongQd = 4 // quality of the burnt items: 仙 only
export const tongMax = 14

/** The effects; the constants below say what each gives. */
export type TongNode =
  'lq' | 'mat' | 'matQd' | 'stone' | 'qd' | 'rate' | 'piece' | 'water' | 'gen' | 'spUp' | 'rolls' | 'trialDay'

/**
 * The tiers at which an effect grows, by beast: 青龙, 白虎, 朱雀, 玄武. It counts once for each of them that the
 * beast has reached.
 */
export const tongNodes: Partial<Record<TongNode, number[] | 'every'>>[] = [
  { lq: 'every' },
  { mat: [2, 6], matQd: [4, 8], stone: [12], qd: [14] },
  { rate: [2, 4], piece: [8], water: [6, 12, 14] },
  { gen: [2, 6], spUp: [4, 8], rolls: [12], trialDay: [14] },
]

// 青龙 布雨
export const tongLqPer = 1 // lq: percent on the recycle prices of the weekly trades
// 白虎 兵主
export const tongMatAdd = 1 // mat: items of a hunt's or an immortal cave's drop
export const tongMatQdAdd = 1 // matQd: their quality, up to 仙
export const tongStoneAdd = 1 // stone: dao-pattern stones of a suppression
export const tongQdAdd = 1 // qd: their quality, up to 仙
// 朱雀 司丹
export const tongRateAdd = 5 // rate: percentage points on the chance that a crop gains quality
export const tongPieceAdd = 1 // piece: items of the day's first harvest
export const tongWaterSub = 1 // water: grows that a crop needs less
// 玄武 守藏
export const tongGenUp = 1 // gen: aptitude of new recruits
export const tongSpUp = 1 // spUp: physique tier of new recruits and awakening disciples
export const tongRollsAdd = 1 // rolls: recruit rolls a day
export const tongTrialDaySub = 1 // trialDay: days that a six-realm trial takes less

/** The most aptitude that 玄武 adds. */
export const tongGenUpMax = 2
/** The grows that a crop keeps in any case, and the days that a trial keeps. */
export const tongWaterMin = 3
export const tongTrialDayMin = 1
