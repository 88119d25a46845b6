// Everything that the screen 做减求空 shows.
import { ROUNDS } from '../battle'
import { quanbing, transcendDjj, transcendGroupTier, transcendTiers, xianBaoBornTier } from '../config'
import type { Save } from '../save'
import { tpSpentOf } from '../saveCheck'
import { baseOf, dayLeft, foeOf, meOf, meritBonusOf, tierOf } from './duel'
import { groupVal, quanNames, rows } from './fruits'
import { readCard } from './pastLife'
import { bodyOptions, petOptions, xianBaoOptions } from './picks'
import { atLastRealm, state } from './record'

/** Of a fight that the gems' resonance lengthens. */
const LONG_ROUNDS = 25

/**
 * state counts the duels of another cycle for nothing, so bestDmg and bestTp read 0 again once a
 * new cycle begins. The player's side is worked out first because foeOf needs its combat power.
 */
function duelInfo(save: Save) {
  const { bonus, round } = state(save)
  const best = tierOf(round.bestDmg, save)
  const me = meOf(save)
  const foe = foeOf(save, me.zhanLi)
  return {
    /** The karma for merit: paid in this cycle, and due at the moment. */
    bonus,
    bonusNow: meritBonusOf(save),
    dayLeft: dayLeft(save),
    list: round.day.list,
    bestDmg: round.bestDmg,
    bestTp: round.bestTp,
    bestTier: best.tier,
    bestPct: best.pct,
    tiers: transcendTiers,
    base: baseOf(save),
    foeHp: foe.hp,
    foeZl: foe.zhanLi,
    rounds: (me.eqFx?.roundMax ?? 0) > ROUNDS ? LONG_ROUNDS : ROUNDS,
  }
}

function fruitInfo(save: Save) {
  const record = state(save)
  const options = rows(save)
  // refundCycle is mended to 0 or more and cycle to 1 or more, so a record without a refund never
  // matches; a refund marked with cycle 2 no longer matches in cycle 3.
  const refundUsed = record.refundCycle === record.cycle
  return {
    options,
    fruits: options.filter(row => row.owned).length,
    fruitTotal: options.length,
    quan: quanNames(save),
    quanTotal: quanbing.length,
    refundBack: tpSpentOf(record),
    refundUsed,
    /** Whether the refund is offered; it can be taken when `open`. */
    refundable: record.fruits.length > 0 && !refundUsed,
  }
}

/**
 * petRate is read without the FIRST_PET_SHARE that petOptions passes along, so before the beast
 * fruit is owned it need not match the levels shown in pets. xbPick is copied because pickXianBao
 * can push into the stored list.
 */
function pickInfo(save: Save) {
  const { bodyId, petId, xbPick } = state(save)
  return {
    bodies: bodyOptions(save),
    bodyId,
    bodyTier: transcendGroupTier(save, 'daoBody'),
    lingTier: transcendGroupTier(save, 'lingTian'),
    lingRate: groupVal(save, 'lingTian', 'ling'),
    pets: petOptions(save),
    petId,
    petTier: transcendGroupTier(save, 'petBorn'),
    petRate: groupVal(save, 'petBorn', 'pet'),
    xbTier: xianBaoBornTier(save),
    xbPick: [...xbPick],
    xbSlots: xianBaoOptions(save),
  }
}

/**
 * The parts are spread into one flat object, so their keys must stay distinct: a key in a later
 * part would replace the same key of an earlier one.
 */
export function info(save: Save) {
  const { cycle, tp, cards } = state(save)
  return {
    open: atLastRealm(save),
    needDjj: transcendDjj,
    cycle,
    tp,
    cards: cards.map(readCard),
    ...duelInfo(save),
    ...fruitInfo(save),
    ...pickInfo(save),
  }
}

export type TranscendInfo = ReturnType<typeof info>
