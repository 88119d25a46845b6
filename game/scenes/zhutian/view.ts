// What the four tabs and the sheet of one disciple share.
import type { Candidate, Save, Ticket } from '../../core/save'
import { type BatchPlan, costUnit, type Info, TRIAL_TKT, TRIAL_TKT_NAME } from '../../core/zhutian'
import { type Answer, act, INK } from '../../screen'

export const st = {
  tab: 0,
  filter: 0,
  // Both walk the whole roster, so they are read once after an entry or an action; the plan by the tab that shows it.
  info: null as Info | null,
  batch: null as BatchPlan | null,
  /** The candidates on the page, and the picks among them. */
  pool: null as Candidate[] | null,
  sel: {} as Info['sel'],
  /** What the last recruitment or dispatch of the day came to. */
  result: '',
  /** The chosen realm of the trial, and the disciples picked for it by id. */
  tdao: 1,
  tsel: {} as Record<string, boolean>,
}

/** The colour of teaching, on the button that a tab is for. */
export const TEAL = { fill: INK.teal }
/** The colour of registered disciples. */
export const REGISTERED = { fill: '#607D8B' }

export const unitWord = (save: Save) => (costUnit(save).xian ? '仙缘' : '机缘')

export const ticketCounts = (held: (kind: Ticket) => number) =>
  TRIAL_TKT.map(kind => `${TRIAL_TKT_NAME[kind]} ${held(kind)}`).join(' · ')

/** A message, and the milliseconds for which it stays. */
export type Told = readonly [message: string, ms: number]

/** The disciples' rules answer in codes, which `word` turns into a message. The save is written after a refusal too. */
export function attempt<R extends Answer>(rule: (save: Save) => R, word: (result: R) => Told): R {
  return act(rule, { write: 'always', say: result => word(result)[0], ms: result => word(result)[1] })
}

/** The sentence for a refusal's code, or `otherwise`. */
export function because(
  { reason = '' }: { reason?: string },
  sentences: Record<string, string>,
  otherwise: string,
): string {
  return sentences[reason] ?? otherwise
}
