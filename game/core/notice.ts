/**
 * 更新公告: the update notice, shown once for each version, and the welfare that comes with it. The welfare is given
 * when the notice opens; the notice counts as seen only when the player has closed it.
 */
import { QD_SHEN, version } from './config'
import { addStone } from './daowen'
import { gainJiYuan } from './economy'
import { NEWS } from './notice/texts'
import { textOf } from './repair'
import type { Save } from './save'
import { isXian, num } from './unit'
import { gainDaoLin } from './xiuwei'

export { HISTORY } from './notice/texts'

export const VERSION = version

/** Fortune below the immortal world and in it. */
const REWARD = 1000
const REWARD_XIAN = 20000
/** Years of dao age. */
export const REWARD_DAOLIN = 0
/** The one version whose welfare holds dao-pattern stones of divine quality, and how many. */
const REWARD_STONE_VER: string = '1.0.21'
const REWARD_STONE = 10

/** The welfare line is known by its opening. */
export const WELFARE_PREFIX = '本次更新公告随附 '

export function rewardStone(): number {
  return VERSION === REWARD_STONE_VER ? REWARD_STONE : 0
}

function lineNaming(fortune: string): string {
  const stones = rewardStone() > 0 ? `，另赠 ${rewardStone()} 块神品道纹玉` : ''
  return `${WELFARE_PREFIX}${fortune} 机缘（首次打开自动发放）${stones}。`
}

/** This version's lines; the last one names a mortal's welfare. */
export const ITEMS: readonly string[] = [...NEWS, lineNaming(String(REWARD))]

function rewardOf(save?: Save | null): number {
  return isXian(save) ? REWARD_XIAN : REWARD
}

/** In the amounts of the player's world. */
export function welfareLine(save?: Save | null): string {
  return lineNaming(num(save, rewardOf(save)))
}

function shownVersion(save?: Save | null): string {
  return textOf(save?.noticeVer)
}

export function shouldShow(save?: Save | null): boolean {
  return shownVersion(save) !== VERSION
}

export function markShown(save?: Save | null): string {
  if (save) save.noticeVer = VERSION
  return shownVersion(save)
}

function rewardVersion(save?: Save | null): string {
  return textOf(save?.noticeReward)
}

function shouldGrant(save?: Save | null): boolean {
  return rewardVersion(save) !== VERSION
}

/** The fortune given; 0 when the save has had this version's welfare. */
export function grant(save?: Save | null): number {
  if (!save || !shouldGrant(save)) return 0
  const fortune = rewardOf(save)
  save.noticeReward = VERSION
  gainJiYuan(save, fortune, '更新公告福利')
  gainDaoLin(save, REWARD_DAOLIN)
  if (rewardStone() > 0) addStone(save, QD_SHEN, rewardStone())
  return fortune
}
