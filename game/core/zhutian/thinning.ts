// Nobody leaves the roster by himself, and in a year of daily recruits the record would outgrow what a host keeps under
// one key. So every new day takes out those who have no part in anything any more.
import { dayAdd, today } from '../day'
import type { Disciple, Save } from '../save'
import * as xiaoShiJie from '../xiaoShiJie'
import { zlOf } from './attributes'
import { djjOfDisc, isActive, TI } from './disciple'
import { state } from './state'

/** The dead, the sent away and the departed who are remembered. */
export const GONE_MAX = 50
/** Merit and aid reach their caps with far fewer. */
export const IMMORTALS_MAX = 200
/** Whoever has only just ascended is the weakest of his realm; so long he may be raised further, or be named. */
export const NEWCOMER_DAYS = 30

function byLeaving(gone: Disciple[]): Disciple[] {
  return gone.sort((a, b) => Number(a.d) - Number(b.d))
}

/**
 * Those whom the player has named stand first, then the newcomers; among equals whoever has the fewest stronger ones in
 * his realm. So the last is the weakest of the realm that holds most.
 */
function byWorth(save: Save, immortals: Disciple[]): Disciple[] {
  const newSince = dayAdd(today(), -NEWCOMER_DAYS)
  const inRealm = new Map<number, number>()
  const placeOf = (d: Disciple) => {
    const place = inRealm.get(djjOfDisc(d)) ?? 0
    inRealm.set(djjOfDisc(d), place + 1)
    return place
  }
  return immortals
    .map(d => ({ d, claim: d.rn ? 2 : Number(d.d > newSince), power: zlOf(save, d) }))
    .sort((a, b) => b.claim - a.claim || b.power - a.power)
    .map(each => ({ ...each, place: placeOf(each.d) }))
    .sort((a, b) => b.claim - a.claim || a.place - b.place || b.power - a.power)
    .map(({ d }) => d)
}

/** Whoever holds a post or belongs to a batch of the trial stays, and is not counted. */
export function thinRoster(save: Save): void {
  const s = state(save)
  if (s.list.length <= GONE_MAX) return
  const posts = xiaoShiJie.state(save).posts.map(({ id }) => id)
  const needed = new Set(posts.concat(...Object.values(s.trial.rows).map(row => row?.batch ?? [])))
  const free = s.list.filter(({ id }) => !needed.has(id))
  const gone = byLeaving(free.filter(d => !isActive(d)))
  const immortals = free.filter(({ ti }) => ti === TI.immortal)
  const surplus = immortals.length > IMMORTALS_MAX ? byWorth(save, immortals).slice(IMMORTALS_MAX) : []
  const leaving = new Set([...gone.slice(0, -GONE_MAX), ...surplus])
  if (leaving.size > 0) s.list = s.list.filter(d => !leaving.has(d))
}
