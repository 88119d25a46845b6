// 金性: the golden natures, 28 collectibles that lead out of 真仙境. A complete group of four grants a bonus.

/**
 * The daily actions that pay dao-yun and may bring a golden nature: meditation, the daily insight, a duel,
 * an attack of the hunt, a fight in the forbidden zones, and one against the empress there.
 */
export type DailyAct = 'cult' | 'wudao' | 'duel' | 'boss' | 'shengming' | 'nvdi'

/** Percent chance of a golden nature. */
export const jinXingRate: Record<DailyAct, number> = {
  cult: 6,
  wudao: 6,
  duel: 2,
  boss: 4,
  shengming: 3,
  nvdi: 3,
}

/** Dao-yun paid, before all multipliers. */
export const daoYunGain: Record<DailyAct, number> = {
  cult: 1,
  wudao: 1,
  duel: 0,
  boss: 1,
  shengming: 1,
  nvdi: 2,
}

/** How many a day can come by chance. No screen tells. */
export const jinXingDayCap = 5

// A chosen nature costs dao-yun: the base, a step for each quadrant after the first, and less by this share
// for each level of the quadrant's shrine
export const jinXingInsBase = 10
export const jinXingInsStep = 6
export const jinXingPalaceDiscount = 0.1

/** Natures needed to leave a layer of 真仙境; the other layers ask for none. */
export const jinXingNeed: Partial<Record<number, number>> = { 2: 4, 5: 10, 8: 18, 9: 28 }

interface JinXingGroup {
  key: 'jin' | 'mu' | 'shui' | 'huo' | 'tu' | 'ri' | 'yue'
  name: string
  attr: string
  list: string[]
}

/**
 * Natures are numbered 0 to 27 in this order. A name begins with the nature's mansion; the four of a group lie
 * in the quadrants 青龙, 玄武, 白虎, 朱雀.
 */
export const jinXingGroups: JinXingGroup[] = [
  { key: 'jin', name: '金', attr: '金', list: ['亢金', '牛金', '娄金', '鬼金'] },
  { key: 'mu', name: '木', attr: '木', list: ['角木', '斗木', '奎木', '井木'] },
  { key: 'shui', name: '水', attr: '水', list: ['箕水', '壁水', '参水', '轸水'] },
  { key: 'huo', name: '火', attr: '火', list: ['尾火', '室火', '觜火', '翼火'] },
  { key: 'tu', name: '土', attr: '土', list: ['氐土', '女土', '胃土', '柳土'] },
  { key: 'ri', name: '日', attr: '阳', list: ['房日', '虚日', '昴日', '星日'] },
  { key: 'yue', name: '月', attr: '阴', list: ['心月', '危月', '毕月', '张月'] },
]

/** What the complete groups grant, in their order; 月 grants the last two. */
export const jinXingBonus = {
  atkMul: 0.15, // attack
  lingGen: 20, // points on the main root
  hpMul: 0.2, // hit points
  yjAdd: 5, // intent points in intent duels, for each intent worn
  drMul: 0.15, // damage reduction
  zlMul: 0.1, // total combat power
  keGain: 0.1, // main root when it overcomes the opponent's
  keHalf: true, // being overcome weighs half
}
