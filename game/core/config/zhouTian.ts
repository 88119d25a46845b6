// 周天星炼: the 365 circuit stars, which lead out of 金仙境 and 太乙境. The 36 天罡 and the 72 地煞 make up the
// lesser circuit (小周天); the stars after them are named after their mansion.

import type { DailyAct } from './jinXing'
import { words } from './words'

/** The major realm from which daily actions can bring a star. */
export const zhouTianOpenDjj = 11

// Stars of the whole circuit, of 天罡, and of the lesser circuit: the counts of the three milestones
export const zhouTianTotal = 365
export const zhouTianGangN = 36
export const zhouTianXiaoN = 108

/** Percent chance of a star; a step of the exploration (`xianyu`) can bring one too. */
export const zhouTianRate: Record<DailyAct | 'xianyu', number> = {
  cult: 40,
  wudao: 40,
  duel: 20,
  boss: 45,
  xianyu: 40,
  shengming: 30,
  nvdi: 60,
}

/** How many a day can come by chance. No screen tells. */
export const zhouTianDayCap = 8

// A chosen star costs dao-yun: the base for the first one of its zone, then more by steps
export const zhouTianInsBase = 10
export const zhouTianInsStep = 4

/** Stars needed to leave a layer, by [major realm][layer]; the other layers ask for none. */
export const zhouTianNeed: Partial<Record<number, Partial<Record<number, number>>>> = {
  11: { 2: 36, 5: 72, 8: 108, 9: 108 },
  12: { 2: 180, 5: 240, 8: 300, 9: 365 },
}

/** A realm's needs layer by layer, as help texts list them. */
export function zhouTianNeedText(djj: number): string {
  return Object.values(zhouTianNeed[djj] ?? {}).join(' / ')
}

/** A bonus on the immortal world's income, as fractions: dao-yun, virtue, treasure fragments. */
export interface OutBonus {
  daoYun: number
  xianDe: number
  frag: number
}

/** By the number of milestones reached. */
export const zhouTianTierName = ['', '罡星圆满', '小周天贯通', '大周天圆满']

/** What each milestone adds to those before it. */
export const zhouTianBonus: OutBonus[] = [
  { daoYun: 0.05, xianDe: 0.05, frag: 0.05 },
  { daoYun: 0.05, xianDe: 0.05, frag: 0.05 },
  { daoYun: 0.1, xianDe: 0.1, frag: 0.1 },
]

/** The cap of each income bonus, the other features' shares included. */
export const zhouTianOutCap = 0.3

export const zhouTianGang = words(`
  天魁 天罡 天机 天闲 天勇 天雄 天猛 天威 天英 天贵 天富 天满
  天孤 天伤 天立 天捷 天暗 天佑 天空 天速 天异 天杀 天微 天究
  天退 天寿 天剑 天平 天罪 天损 天败 天牢 天慧 天暴 天哭 天巧
`)

export const zhouTianSha = words(`
  地魁 地煞 地勇 地杰 地雄 地威 地英 地奇 地猛 地文 地正 地阔
  地阖 地强 地暗 地轴 地会 地佐 地佑 地灵 地兽 地微 地慧 地暴
  地然 地猖 地狂 地飞 地走 地巧 地明 地进 地退 地满 地遂 地周
  地隐 地异 地理 地俊 地乐 地捷 地速 地镇 地稽 地魔 地妖 地幽
  地伏 地僻 地空 地孤 地全 地短 地角 地囚 地藏 地平 地损 地奴
  地察 地恶 地丑 地数 地阴 地刑 地壮 地劣 地健 地耗 地贼 地狗
`)

/** A mansion (宿) of the sky: its quadrant 0 青龙, 1 玄武, 2 白虎, 3 朱雀, and how many stars it holds. */
interface Mansion {
  q: number
  name: string
  du: number
}

/** The mansions share out all stars, one after another from star 0 on. */
export const zhouTianMansions: Mansion[] = [
  { q: 0, name: '角', du: 12 },
  { q: 0, name: '亢', du: 9 },
  { q: 0, name: '氐', du: 15 },
  { q: 0, name: '房', du: 5 },
  { q: 0, name: '心', du: 5 },
  { q: 0, name: '尾', du: 18 },
  { q: 0, name: '箕', du: 11 },
  { q: 1, name: '斗', du: 26 },
  { q: 1, name: '牛', du: 8 },
  { q: 1, name: '女', du: 12 },
  { q: 1, name: '虚', du: 10 },
  { q: 1, name: '危', du: 17 },
  { q: 1, name: '室', du: 16 },
  { q: 1, name: '壁', du: 9 },
  { q: 2, name: '奎', du: 16 },
  { q: 2, name: '娄', du: 12 },
  { q: 2, name: '胃', du: 14 },
  { q: 2, name: '昴', du: 11 },
  { q: 2, name: '毕', du: 16 },
  { q: 2, name: '觜', du: 2 },
  { q: 2, name: '参', du: 9 },
  { q: 3, name: '井', du: 33 },
  { q: 3, name: '鬼', du: 4 },
  { q: 3, name: '柳', du: 15 },
  { q: 3, name: '星', du: 7 },
  { q: 3, name: '张', du: 18 },
  { q: 3, name: '翼', du: 18 },
  { q: 3, name: '轸', du: 17 },
]
