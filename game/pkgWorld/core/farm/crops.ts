// A crop: what it is, how long it takes, what it yields.
import { MAX_ITEM_TIER, qualityNames, tongWaterMin, xianYuOpenDjj } from '../../../core/config'
import { dayNOf, recordOf, textOf, wholeFrom, wholeIn } from '../../../core/repair'
import type { DateKey, DayN, ItemCode } from '../../../core/save'

export const MAX_TIER = MAX_ITEM_TIER

/** Forging materials by their slot letter, then alchemy material. */
export const KINDS = ['A', 'B', 'C', 'D', 'E']
export const KIND_NAMES = ['剑材', '衣材', '冠材', '履材', '丹材']
const DEFAULT_KIND = 'E'

export interface Slot {
  planted: boolean
  /** Grows since the sowing. */
  water: number
  /** The realm of the harvest, which also decides how many grows it takes. */
  tier: number
  quality: number
  kind: string
  lastGrow: DateKey
  /** Grows of one day. Older saves know only `lastGrow`. */
  growDay?: DayN
}

export function emptySlot(): Slot {
  return {
    planted: false,
    water: 0,
    tier: 1,
    quality: 0,
    kind: DEFAULT_KIND,
    lastGrow: '',
    growDay: { date: '', n: 0 },
  }
}

export function kindOf(value: unknown): string {
  return KINDS.find(kind => kind === value) ?? DEFAULT_KIND
}

export function mendSlot(value: unknown): Slot {
  const stored = recordOf(value)
  return {
    planted: !!stored.planted,
    water: wholeFrom(0, stored.water),
    tier: wholeIn(1, MAX_TIER, stored.tier),
    quality: wholeIn(0, qualityNames.length - 1, stored.quality),
    kind: kindOf(stored.kind),
    lastGrow: textOf(stored.lastGrow),
    growDay: stored.growDay ? dayNOf(stored.growDay) : undefined,
  }
}

/** Grows until a crop is ripe. The immortal world begins anew at one. */
export function waterNeedFor(tier: number): number {
  return tier >= xianYuOpenDjj ? 2 * (tier - xianYuOpenDjj) + 1 : Math.max(1, tier - 2)
}

/** The same after 朱雀 has taken `sub` grows off, which leaves short needs alone. */
export function waterNeedEff(tier: number, sub: number): number {
  const need = waterNeedFor(tier)
  return Math.max(need - sub, Math.min(need, tongWaterMin))
}

export function grownCount(slot: Slot, day: DateKey): number {
  const { date, n } = slot.growDay ?? { date: slot.lastGrow, n: 1 }
  return date === day ? n : 0
}

export function categoryOf(kind: string): string {
  return kind === DEFAULT_KIND ? 'D' : 'C'
}

export function harvestCode({ kind, tier, quality }: Pick<Slot, 'kind' | 'tier' | 'quality'>): ItemCode {
  return `${categoryOf(kind)}${tier}${kind === DEFAULT_KIND ? 'A' : kind}${quality}`
}
