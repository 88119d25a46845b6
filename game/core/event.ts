// The daily login: the dao age grows once for every day on which the game is started.
import { effDay } from './day'
import type { Save } from './save'
import { takeDailyBonus } from './xingKong'
import { gainDaoLin } from './xiuwei'

/** Years of 道龄 for one settled day. */
export const DAO_LIN_DAILY = 16

export function settleAll(save: Save): void {
  save.realtime.lastLogin = Date.now()
  const last = save.realtime.lastDaily
  const day = effDay(last)
  if (last === day) return
  save.realtime.lastDaily = day
  // The very first start pays nothing.
  if (!last) return
  const { on, rate } = takeDailyBonus(save)
  gainDaoLin(save, on ? Math.round(DAO_LIN_DAILY * (1 + rate / 100)) : DAO_LIN_DAILY)
}
