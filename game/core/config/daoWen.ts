// 道纹: dao patterns. A stone of one of six qualities inscribes a random entry of its own quality into the
// natal treasure, the body or the intents. Some entries are resistance to tribulations (劫抗); what else gives
// resistance stands here too.

export const daoWenStoneTiers = 6

/** Weights of a dropped stone's quality, 黄 to 仙. */
export const daoWenStoneWeight = [60, 23, 10, 5, 2]

/** 仙 stones that fuse into one 神 stone, and the major realm from which they do. */
export const daoWenShenFuseN = 3
export const daoWenShenDjj = 10

/** Weights of a new entry's type, a column of `daoWenVal`: for stones of 黄 to 仙, and of 神. */
export const daoWenTypeWeight = [25, 25, 25, 25]
export const daoWenTypeWeightShen = [0, 1, 0, 1, 1]

/** What an entry adds by its type: points to the main root, percent to the others. */
export type DaoWenVals = [jieKang: number, zhanLi: number, lingGen: number, hp: number, atk: number]

/**
 * The value of an entry, by [quality][type]. Only 神 stones draw attack entries, but gems take their values
 * from the first five rows, attack included.
 */
export const daoWenVal: DaoWenVals[] = [
  [2, 2, 4, 4, 4],
  [4, 4, 8, 8, 8],
  [6, 6, 12, 12, 12],
  [8, 8, 20, 16, 16],
  [10, 10, 30, 20, 20],
  [0, 15, 0, 30, 30],
]

// Resistance in percent: the cap of the dao patterns' sum, what full cave buildings and full shrines add,
// and the cap of everything together
export const daoWenJieKangCap = 40
export const jieKangDongTianBonus = 5
export const jieKangPalaceBonus = 5
export const jieKangCapTotal = 60

/** How many dao patterns the natal treasure (本命法宝) can hold: more from 大乘期 on. */
export function daoWenMax(djj: number): number {
  return djj >= 8 ? 9 : 3
}
