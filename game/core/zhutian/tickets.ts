// 灵物, the tickets that trials yield. They never fail, cost nothing, and serve registered disciples too; a disciple
// takes one of each kind a day.
import { isToday } from '../allowance'
import { effDay } from '../day'
import { saltNext, saltOf, tally } from '../draws'
import type { Disciple, Save, Ticket } from '../save'
import { num } from '../unit'
import { type Denied, deny } from './answer'
import { genName, QD_MAX } from './birth'
import { isActive, pour } from './disciple'
import { changeFate } from './fate'
import { isSated } from './growth'
import { rollSp, SP_TIER_MAX, spName, spOf, spTierOf, spUpOne } from './physique'
import { TRIAL_TKT, TRIAL_TKT_NAME } from './sixRealms'
import { findDisc, state } from './state'

type Tickets = Record<Ticket, number>

/** Keeps the stream of 圣血露 apart from the others. */
const TRIAL_TKT_SALT = 900

interface Use {
  /**
   * When true, the use is refused as 'max' before anything is spent.
   */
  isMaxed(d: Disciple): boolean
  /** Tells what it did. */
  apply(save: Save, d: Disciple): string
}

const USES: Record<Ticket, Use> = {
  guan: {
    // Still usable while either effect is left: a sated disciple without ceilUp can take one, and
    // so can one with ceilUp who is not yet sated.
    isMaxed: d => !!d.ceilUp && isSated(d),
    apply(save, d) {
      // Read before the flag is set on the next line; afterwards the message could never mention
      // the unlock.
      const unlocked = d.ceilUp ? '' : '，境界锁解一层（成长上限 +1 大境界）'
      d.ceilUp = 1
      return `修为 +${num(save, pour(d, 1).gain)}${unlocked}`
    },
  },
  xi: {
    isMaxed: d => d.gen >= QD_MAX,
    apply(save, d) {
      changeFate(d, state(save))
      return `资质晋为${genName(d.gen)}`
    },
  },
  cui: {
    isMaxed: d => spTierOf(d.sp) >= SP_TIER_MAX,
    apply(save, d) {
      const salt = TRIAL_TKT_SALT + saltOf(save, 'ztTkt')
      // Taken before d.sp is overwritten, because it decides both between a step up and a first
      // roll, and which text is returned.
      const had = spOf(d)
      d.sp = had ? spUpOne(save, d.sp, salt) : rollSp(save, d.gen, salt)
      return had ? `体质晋为【${spName(d.sp)}】` : `体质觉醒【${spName(d.sp)}】`
    },
  },
}

/**
 * A fresh object, so changing it leaves the stored balance alone.
 */
export function tktBal(save: Save): Tickets {
  const { guan, xi, cui } = state(save).tkt
  return { guan, xi, cui }
}

/**
 * Marks from another day count as zero here without being erased; the next use replaces them.
 */
function takenToday({ tktDay }: Disciple): Tickets {
  return tktDay && isToday(tktDay.date) ? tktDay.n : { guan: 0, xi: 0, cui: 0 }
}

export type TicketBar = 'ti' | 'trial' | 'none' | 'day' | 'max'

/** '' when the disciple may take it. */
function tktWhy(held: Tickets, d: Disciple, kind: Ticket): TicketBar | '' {
  // The first bar that applies is the one reported: a traveller with no tickets left gets 'trial',
  // not 'none'.
  if (!isActive(d)) return 'ti'
  if (d.trial) return 'trial'
  if (held[kind] < 1) return 'none'
  if (takenToday(d)[kind] > 0) return 'day'
  return USES[kind].isMaxed(d) ? 'max' : ''
}

interface TicketView {
  n: number
  why: TicketBar | ''
  name: string
}

/** Whoever asks for a whole roster brings the balance along. */
export function tktStateOf(save: Save, d: Disciple, held = tktBal(save)): Record<Ticket, TicketView> {
  const viewOf = (kind: Ticket) => ({ n: held[kind], why: tktWhy(held, d, kind), name: TRIAL_TKT_NAME[kind] })
  return { guan: viewOf('guan'), xi: viewOf('xi'), cui: viewOf('cui') }
}

/** `bal` is what is left of that kind. */
type TicketUsed =
  { ok: true; kind: Ticket; name: string; text: string; bal: number } | Denied<'kind' | TicketBar>

export function useTkt(save: Save, id: string, kind: Ticket): TicketUsed {
  if (!TRIAL_TKT.includes(kind)) return deny('kind')
  const d = findDisc(save, id)
  if (!d) return deny('ti')
  // The stored counts themselves, not a copy as from tktBal, so the decrement below reaches the
  // save.
  const held = state(save).tkt
  const why = tktWhy(held, d, kind)
  if (why) return deny(why)
  held[kind]--
  // Today's marks for the other kinds are carried over: after guan, taking xi gives guan 1, xi 1,
  // cui 0. On a new day the spread starts from zeros.
  d.tktDay = { date: effDay(d.tktDay?.date), n: { ...takenToday(d), [kind]: 1 } }
  const text = USES[kind].apply(save, d)
  // Moves on only after apply has read the salt, and for each kind used; a refused use leaves it
  // where it was.
  saltNext(save, 'ztTkt')
  tally(save, 'trialTkt')
  return { ok: true, kind, name: TRIAL_TKT_NAME[kind], text, bal: held[kind] }
}
