// 道果: what karma buys, as a table of rows. A group's row takes a fruit for each tier; an authority's row takes
// one fruit, which further karma raises.
import {
  type Fruit,
  type FruitGroup,
  hasFruit,
  quanbing,
  quanFruitTier,
  quanTierMax,
  quanUpCost,
  transcendFruits,
  transcendGroups,
  transcendGroupTier,
} from '../config'
import { sum } from '../numbers'
import { done, type Refusal, type Result, refuse } from '../result'
import type { Save, Transcend } from '../save'
import { tpSpentOf } from '../saveCheck'
import { refreshZhanLi } from '../xiuwei'
import { boostYouJiao2 } from '../zhutian'
import { atLastRealm, fruitOf, state } from './record'

interface RowHead {
  id: string
  kind: 'group' | 'quan'
  name: string
  group: FruitGroup | ''
  quan: number // 0 for a group
  cap: number // its number of tiers
}

/** `costs` and `notes` go by tier - 1. */
export interface FruitItem extends RowHead {
  keys: string[]
  costs: number[]
  notes: string[]
}

export interface FruitRow extends RowHead {
  tier: number
  mode: 'pick' | 'up' | 'full'
  /** Of the tier that comes next; a full row shows its last one, at no cost. */
  cost: number
  note: string
  owned: boolean
  reason: 'max' | 'tp' | ''
  can: boolean
}

interface Purchase {
  name: string
  cost: number
}

function groupItem(group: FruitGroup): FruitItem {
  const tiers = transcendFruits.filter(fruit => fruit.group === group).sort((a, b) => (a.t ?? 0) - (b.t ?? 0))
  return {
    id: `g.${group}`,
    kind: 'group',
    name: transcendGroups[group],
    group,
    quan: 0,
    cap: tiers.length,
    keys: tiers.map(fruit => fruit.k),
    costs: tiers.map(fruit => fruit.cost),
    notes: tiers.map(fruit => fruit.note),
  }
}

function quanItem({ k, cost, quan = 0 }: Fruit): FruitItem {
  const { name, tn } = quanbing[quan - 1]
  return {
    id: `q.${quan}`,
    kind: 'quan',
    name,
    group: '',
    quan,
    cap: quanTierMax[quan - 1],
    keys: [k],
    costs: [cost, ...quanUpCost[quan - 1]],
    notes: tn,
  }
}

const GROUPS = [...new Set(transcendFruits.map(fruit => fruit.group))].filter(group => group !== undefined)

export const ITEMS: readonly FruitItem[] = [
  ...GROUPS.map(groupItem),
  ...transcendFruits.filter(fruit => fruit.quan).map(quanItem),
]

/** A bare number stands for an authority. */
function itemOf(id: string | number): FruitItem | undefined {
  return ITEMS.find(item => item.id === id || item.id === `q.${id}`)
}

/** The tier that this life's post adds to an authority does not count. */
function itemTier(save: Save, { group, quan }: FruitItem): number {
  return group ? transcendGroupTier(save, group) : quanFruitTier(save, quan)
}

export function rows(save: Save): FruitRow[] {
  const { tp } = state(save)
  return ITEMS.map(item => {
    const { id, kind, name, group, quan, cap, costs, notes } = item
    const tier = itemTier(save, item)
    const row = { id, kind, name, group, quan, tier, cap, owned: tier > 0 }
    if (tier >= cap) return { ...row, mode: 'full', cost: 0, note: notes[cap - 1], reason: 'max', can: false }
    const can = tp >= costs[tier]
    const mode = tier > 0 ? 'up' : 'pick'
    return { ...row, mode, cost: costs[tier], note: notes[tier], reason: can ? '' : 'tp', can }
  })
}

export function quanNames(save: Save): string[] {
  return state(save).quan.map(id => quanbing[id - 1].name)
}

/** From the second cycle on every owned tier adds a dao to each 大道青睐. */
export function qingLaiExtra(save: Save): number {
  return state(save).cycle < 2 ? 0 : sum(ITEMS.map(item => itemTier(save, item)))
}

function fruitAt(group: FruitGroup | undefined, tier: number): Fruit | undefined {
  return transcendFruits.find(fruit => fruit.group === group && fruit.t === tier)
}

/** What the highest owned tier of a group gives to a new life. Tiers do not add up. */
export function groupVal(
  save: Save,
  group: FruitGroup,
  field: 'body' | 'ling' | 'pet' | 'jy' | 'dao',
  without = 0,
): number {
  return fruitAt(group, transcendGroupTier(save, group))?.[field] ?? without
}

function tooPoor({ tp }: Transcend, cost: number): Refusal {
  return refuse(`天地因果不足（需 ${cost}，现有 ${tp}）`, 'tp')
}

const raisedText = (name: string, tier: number) => `「${name}」升至第 ${tier} 档`

export function buy(save: Save, key: string): Result<Purchase> {
  const record = state(save)
  const fruit = fruitOf(key)
  if (!fruit) return refuse('无此道果', 'key')
  const { name, cost, group, t = 1 } = fruit
  if (hasFruit(save, key)) return refuse(`已得「${name}」道果`, 'owned')
  const before = fruitAt(group, t - 1)
  if (before && !hasFruit(save, before.k)) return refuse(`须先得「${before.name}」方可续取`, 'order')
  if (record.tp < cost) return tooPoor(record, cost)
  record.tp -= cost
  record.fruits.push(key)
  state(save) // derives the authorities anew, and voids a pick that the fruit replaces
  if (key === 'youJiao2') boostYouJiao2(save)
  refreshZhanLi(save)
  return done(`已得「${name}」`, { name, cost })
}

/** Raises an inherited authority. */
export function upTier(save: Save, quan: number): Result<Purchase & { tier: number }> {
  const record = state(save)
  const item = itemOf(Math.floor(quan))
  if (!item) return refuse('无此权柄', 'own')
  const { name, cap, costs } = item
  const tier = itemTier(save, item)
  if (tier === 0) return refuse(`尚未承继「${name}」权柄，无从升档...`, 'own')
  if (tier >= cap) return refuse(`「${name}」已至第 ${cap} 档（已到上限）`, 'max')
  const cost = costs[tier]
  if (record.tp < cost) return tooPoor(record, cost)
  record.tp -= cost
  record.qTier[item.quan - 1] = tier + 1
  refreshZhanLi(save)
  return done(raisedText(name, tier + 1), { name, cost, tier: tier + 1 })
}

/** The one action of a row: takes its next tier. */
export function select(save: Save, id: string | number): Result<Purchase & { tier: number }> {
  const item = itemOf(id)
  if (!item) return refuse('无此道果', 'id')
  state(save)
  const { name, quan, cap, keys } = item
  const tier = itemTier(save, item)
  if (quan && tier > 0) return upTier(save, quan)
  if (tier >= cap) return refuse(`「${name}」已满档`, 'max')
  const bought = buy(save, keys[tier])
  if (!bought.ok) return bought
  const firstText = quan ? `已承继「${name}」（第 1 档）` : `已得「${name}」`
  return done(tier === 0 ? firstText : raisedText(name, tier + 1), {
    name,
    cost: bought.cost,
    tier: tier + 1,
  })
}

/** Once in a cycle. What the fruits have already given stays. */
export function refundAll(save: Save): Result<{ back: number; tp: number }> {
  const record = state(save)
  if (!atLastRealm(save)) return refuse('需晋升道祖境，方可退换全部道果...', 'realm')
  if (record.refundCycle === record.cycle) return refuse('本周目已退换过一次，晋至道祖境后方可再退换', 'used')
  if (record.fruits.length === 0) return refuse('尚未兑取任何道果，无需退换', 'none')
  const back = tpSpentOf(record)
  record.tp += back
  record.qTier.fill(0)
  Object.assign(record, {
    fruits: [],
    quan: [],
    bodyId: -1,
    petId: -1,
    xbPick: [],
    refundCycle: record.cycle,
  })
  refreshZhanLi(save)
  return done(`已退换全部道果，返还天地因果 ${back}`, { back, tp: record.tp })
}
