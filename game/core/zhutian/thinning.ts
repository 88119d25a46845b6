// Nobody leaves the roster by himself, and in a year of daily recruits the record would outgrow what a host keeps under
// one key. So every new day takes out those who have no part in anything any more.
import type { Disciple, Save } from '../save'
import * as xiaoShiJie from '../xiaoShiJie'
import { zlOf } from './attributes'
import { djjOfDisc, isActive, TI } from './disciple'
import { state } from './state'

/** The dead, the sent away and the departed who are remembered. */
export const GONE_MAX = 50
/** Merit and aid reach their caps with far fewer. */
export const IMMORTALS_MAX = 200

function byLeaving(gone: Disciple[]): Disciple[] {
  return gone.sort((a, b) => Number(a.d) - Number(b.d))
}

/**
 * Those whom the player has named stand first, and the others by their place among the strongest of their realm. So the
 * last is always the weakest of the realm that holds most.
 */
function byWorth(save: Save, immortals: Disciple[]): Disciple[] {
  const inRealm = new Map<number, number>()
  const placeOf = (d: Disciple) => {
    const place = inRealm.get(djjOfDisc(d)) ?? 0
    inRealm.set(djjOfDisc(d), place + 1)
    return place
  }
  return immortals
    .map(d => ({ d, named: Number(d.rn !== ''), power: zlOf(save, d) }))
    .sort((a, b) => b.named - a.named || b.power - a.power)
    .map(each => ({ ...each, place: placeOf(each.d) }))
    .sort((a, b) => b.named - a.named || a.place - b.place || b.power - a.power)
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
