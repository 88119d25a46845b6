// What every start does to the save that it finds.
import { assertPlayable, migrate } from './data'
import { settleAll } from './event'
import { resetAll } from './nameReset'
import { refreshDaily } from './random'
import type { Save } from './save'
import * as tianShenQi from './tianShenQi'
import * as tianShi from './tianShi'
import * as zhutian from './zhutian'
import * as zongMen from './zongMen'

/** Brings a save to the present schema and to today, in memory. The order is that of the day's first draws. */
export function wake(save: Save): Save {
  assertPlayable(save)
  migrate(save)
  settleAll(save)
  refreshDaily(save)
  tianShenQi.roll(save)
  tianShi.roll(save)
  zongMen.enterXian(save)
  zhutian.settle(save)
  resetAll(save)
  return save
}
