// The one record that outlives every life.
import {
  djjOf,
  type Fruit,
  quanTierMax,
  transcendDayMax,
  transcendDjj,
  transcendFruits,
  transcendGroupTier,
  transcendMeritCapOf,
  xianBaoBornTier,
  xianBaoSlots,
} from '../config'
import { effDay } from '../day'
import { LC_NAMES } from '../pet'
import {
  distinctIndexes,
  indexOrNone,
  listOf,
  paddedList,
  recordOf,
  textOf,
  wholeFrom,
  wholeIn,
} from '../repair'
import type { KarmaRound, PastLife, Save, Transcend } from '../save'
import { TOTAL } from '../tiZhi'

export function fruitOf(key: unknown): Fruit | undefined {
  return transcendFruits.find(fruit => fruit.k === key)
}

/** The fruits behind a list of keys, each once, in its order. */
function fruitsOf(keys: unknown): Fruit[] {
  return [...new Set(listOf(keys))].map(fruitOf).filter(fruit => fruit !== undefined)
}

function duelsOfDay(value: unknown): KarmaRound['day'] {
  const day = recordOf(value)
  const date = effDay(textOf(day.date))
  const duels = date === day.date ? listOf(day.list).slice(-transcendDayMax).map(recordOf) : []
  return { date, list: duels.map(({ dmg, tp }) => ({ dmg: wholeFrom(0, dmg), tp: wholeFrom(0, tp) })) }
}

/** The duels of another cycle count for nothing. */
function roundOf(value: unknown, cycle: number): KarmaRound {
  const stored = wholeFrom(0, recordOf(value).cycle) === cycle ? recordOf(value) : {}
  return Object.assign(stored, {
    cycle,
    bestDmg: wholeFrom(0, stored.bestDmg),
    bestTp: wholeFrom(0, stored.bestTp),
    day: duelsOfDay(stored.day),
  })
}

export function state(save: Save): Transcend {
  const stored = recordOf(save.transcend)
  const fruits = fruitsOf(stored.fruits)
  const owned = Object.assign(stored, {
    cycle: wholeFrom(1, stored.cycle),
    tp: wholeFrom(0, stored.tp),
    fruits: fruits.map(fruit => fruit.k),
    cards: listOf(stored.cards) as PastLife[], // sealed: no rule reads into them
    quan: fruits.map(fruit => fruit.quan).filter(id => id !== undefined),
    qTier: paddedList(stored.qTier, quanTierMax.length, (tier, at) => wholeIn(0, quanTierMax[at], tier)),
  })
  // The rest depends on cycle and fruits, which the readers of core/config take from the save.
  save.transcend = owned
  const xbPick = distinctIndexes(listOf(stored.xbPick).filter(Number.isInteger), 0, xianBaoSlots - 1)
  return Object.assign(owned, {
    bodyId: transcendGroupTier(save, 'daoBody') > 1 ? -1 : indexOrNone(stored.bodyId, 0, TOTAL - 1),
    petId: indexOrNone(stored.petId, 0, LC_NAMES.length - 1),
    xbPick: xbPick.slice(0, xianBaoBornTier(save)),
    refundCycle: wholeFrom(0, stored.refundCycle),
    bonus: wholeIn(0, transcendMeritCapOf(save), stored.bonus),
    tipCycle: wholeFrom(0, stored.tipCycle),
    round: roundOf(stored.round, owned.cycle),
  })
}

/** The duel, the refund and transcending wait for the last realm; fruits can be bought at any. */
export function atLastRealm(save: Save): boolean {
  return djjOf(save) >= transcendDjj
}

/** The main screen's entry: in the first life it stands among the immortal world's, later it is always open. */
export function entryOf(save: Save): { first: boolean; xianOnly: boolean; open: boolean } {
  const first = state(save).cycle < 2
  return { first, xianOnly: first, open: !first || atLastRealm(save) }
}

/** The essentials (超脱之要) are told once in every cycle. */
export function needTip(save: Save): boolean {
  const { tipCycle, cycle } = state(save)
  return tipCycle !== cycle
}

export function markTip(save: Save): void {
  const record = state(save)
  record.tipCycle = record.cycle
}
