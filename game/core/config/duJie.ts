// 渡劫: what stands between the player and the next realm. A thunder or immortal tribulation is classed by its
// layer count L: 1 to 10 on the way through 渡劫期, and layer + 1 at the gate layers of the immortal realms.

/** Combat power that a mortal major breakthrough asks for, as a share of the next level's; by major realm. */
export const tribulationRatio = [0.5, 0.5, 0.5, 0.55, 0.6, 0.7, 0.8, 1, 1.2]

// By tribulation tier, 0 to 3
export const duJieTierName = ['三九雷劫', '六九雷劫', '九九雷劫', '紫霄重劫']
export const duJieRatio = [2, 5, 8, 11] // threshold, as a multiple of the next level's power

/** What the immortal realms make of that threshold. */
const xianJieRealmMul: Partial<Record<number, number>> = {
  10: 4.5,
  11: 5,
  12: 5.5,
  13: 6,
  14: 6.5,
}

// 成仙劫: the ascension from 渡劫期 to 真仙境, won in three rounds
export const xianJieNames = ['三九雷劫', '六九雷劫', '九九雷劫']
export const xianJieMul = [1, 1.15, 1.3] // on the threshold of 紫霄重劫
export const xianJieRewardJiYuan = 100000
export const xianJieRewardDaoLin = 100

/** Dao-yun of every tribulation won in the immortal realms. */
export const xianJieDaoYun = 40

/** The immortal realms that can be entered, by the realm that a breakthrough leads to. */
export const jieSuoOpen: Partial<Record<number, boolean>> = {
  10: true,
  11: true,
  12: true,
  13: true,
  14: true,
}

/** Tribulation tier of a layer count. */
export function getDuJieTier(L: number): number {
  if (L <= 3) return 0
  if (L <= 6) return 1
  return L <= 9 ? 2 : 3
}

export function duJieName(L: number): string {
  return duJieTierName[getDuJieTier(L)]
}

export function xianJieRealmMulOf(djj: number): number {
  return xianJieRealmMul[djj] ?? 1
}
