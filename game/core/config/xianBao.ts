// 仙宝: the three immortal treasures, raised with fragments. Each level after the first adds a foundation (道基).

export const xianBaoSlots = 3

/** The name of a treasure that the player hasn't named, by level - 1. */
export const xianBaoNames = [
  '太乙玄戈',
  '紫微星璇',
  '混元天罡',
  '太虚神镜',
  '太清道印',
  '鸿蒙道轮',
  '混沌神鼎',
  '昊天玉册',
  '无极仙印',
]

/** Fragments for the next level, by the present one. The first level is free. */
export const xianBaoUpFrag = [0, 8, 16, 32, 64, 128, 256, 256, 512]

// The highest level: below 太乙境, there, and from 大罗境 on
export const xianBaoCapBase = 5
export const xianBaoCapTaiYi = 7
export const xianBaoMax = 9

/** Recasting one foundation: its fragments, and how often a day for all treasures together. */
export const xianBaoRecastFrag = 8
export const xianBaoRecastDayMax = 9

/** `n` foundations of one kind, over all treasures, multiply that kind. The highest step reached counts. */
export const xianBaoResonance = [
  { n: 4, mul: 1.2, name: '一品共鸣' },
  { n: 8, mul: 1.4, name: '二品共鸣' },
  { n: 12, mul: 1.6, name: '三品共鸣' },
]

// Refining: the fragments of the first layer, their growth from layer to layer, and the percentage points that
// a layer adds to every foundation of its treasure
export const xianBaoRefineBase = 50
export const xianBaoRefineMul = 1.5
export const xianBaoRefinePer = 0.4

// Its layers: below 太乙境, there, and from 大罗境 on. Each tier of 仙宝伴生 adds as many again.
export const xianBaoRefineCapBase = 4
export const xianBaoRefineCapTaiYi = 6
export const xianBaoRefineMax = 8
export const xianBaoRefineTierMax = 3 // the highest of those tiers

// What one treasure adds at most in the first cycle, as a fraction: to each kind of income, to combat power
export const xianBaoOutCap = 0.3
export const xianBaoZlCap = 0.6

/** Chosen pictures run from 1 to this. */
export const xianBaoIconMax = 6

// A chosen name, without its spaces
export const xianBaoNameMin = 2
export const xianBaoNameMax = 6
export const xianBaoForbidName = '天道'
