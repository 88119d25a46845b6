// The disciples' change of day, at start-up and whenever their screen looks. Nothing runs while the game is closed:
// however long that was, they grow by one day.
import { effDay } from '../day'
import { gainJiYuan } from '../economy'
import type { Disciple, Save } from '../save'
import { djjOfDisc, IMMORTAL_DJJ, moveTo, TI } from './disciple'
import { dailyGrow } from './growth'
import { ascensionMerit } from './merit'
import { regRaiseOn } from './roster'
import { type State, state } from './state'
import { thinRoster } from './thinning'
import { trialSettle } from './trialPay'

const ASCENSION_JY = 10_000

function ascend(save: Save, d: Disciple, s: State): void {
  moveTo(d, TI.immortal)
  s.meritBonus += ascensionMerit(d)
  gainJiYuan(save, ASCENSION_JY, '弟子成仙')
}

/** Whoever has reached 真仙境 joins the immortal roll, travellers too. One who is only registered goes his own way. */
function checkStates(save: Save, s: State): void {
  for (const d of s.list) {
    if (d.ti !== TI.inSect || djjOfDisc(d) < IMMORTAL_DJJ) continue
    if (d.reg && !regRaiseOn(save)) moveTo(d, TI.departed)
    else ascend(save, d, s)
  }
}

interface Settlement {
  ok: true
  grew: boolean
  /** A line for each aptitude that rose by itself. */
  ming: string[]
  /** Whether a batch has come home. */
  trial: boolean
}

/** Trials end first, so that those who come home grow on the same day. Nobody leaves the roster but with a new day. */
export function settle(save: Save): Settlement
export function settle(save?: Save | null): Settlement | { ok: false }
export function settle(save?: Save | null): Settlement | { ok: false } {
  if (!save) return { ok: false }
  const s = state(save)
  const date = effDay(s.date)
  const grew = s.date !== '' && s.date !== date
  const trial = trialSettle(save, s)
  const ming = grew ? dailyGrow(save, s) : []
  const turned = s.date !== date
  if (turned) Object.assign(s, { date, rolls: 0, pool: null, sel: null })
  checkStates(save, s)
  if (turned) thinRoster(save)
  return { ok: true, grew, ming, trial }
}
