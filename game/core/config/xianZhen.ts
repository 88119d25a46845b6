// 先天灵宝: the gems of the immortal workshop, in five series A to E. The treasure box (天机宝匣) gives them for
// fortune, the dao box (天机道匣) for dao-yun.

interface Series {
  name: string
  axis: string // what its gems raise
}

const SERIES: Series[] = [
  { name: '北斗璇玑', axis: '战力' },
  { name: '赤霄焚天', axis: '攻击' },
  { name: '玄冥归藏', axis: '血量' },
  { name: '青华灵犀', axis: '主灵根' },
  { name: '琉璃不动', axis: '减伤' },
]

export const xianZhenSeries = SERIES.map(series => series.name)
export const xianZhenSeriesAxis = SERIES.map(series => series.axis)

/** Weights of a gem's quality, 黄 to 仙, by major realm from 真仙境 on. Both boxes roll on them. */
export const xianZhenQdWeight = [
  [70, 20, 8, 2, 0],
  [68, 21, 9, 2, 0],
  [65, 22, 9, 3, 1],
  [62, 23, 10, 3, 2],
  [58, 24, 11, 4, 3],
]

/** Gems a day from each of the boxes, by major realm from 真仙境 on. */
export const xianZhenDayQuota = [10, 10, 10, 20, 30]

/** The major realm that opens the dao box, and the dao-yun of one gem by major realm from there on. */
export const daoBoxOpenDjj = 11
export const daoBoxPrice = [600, 1200, 2400, 4800]

/** The worth of a 神 gem against a 仙 gem of its series. */
export const shenGemMul = 2
