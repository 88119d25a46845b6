// 道基: the six foundations of a treasure.
import type { BaseKey } from '../save'

interface Foundation {
  key: BaseKey
  name: string
  eff: string
  per: number // percentage points
}

/**
 * The text in `eff` repeats the number in `per`, so the two have to be changed together.
 */
export const BASE: readonly Foundation[] = [
  { key: 'atk', name: '攻伐', eff: '战斗攻击 +2%', per: 2 },
  { key: 'hp', name: '御守', eff: '战斗血量 +2%', per: 2 },
  { key: 'zl', name: '神威', eff: '总战力 +1.5%', per: 1.5 },
  { key: 'dy', name: '道韵', eff: '道韵产出 +3%', per: 3 },
  { key: 'de', name: '仙德', eff: '仙德产出 +3%', per: 3 },
  { key: 'fr', name: '采灵', eff: '仙宝碎片 +3%', per: 3 },
]

const BASE_KEYS = BASE.map(({ key }) => key)

export function validBase(key: unknown): key is BaseKey {
  return BASE_KEYS.some(known => known === key)
}

/**
 * A key that validBase has narrowed takes this signature, so upgrade and recast can read the name
 * without a null check; an unchecked key may answer null.
 */
export function baseOf(key: BaseKey): Foundation
export function baseOf(key: unknown): Foundation | null
export function baseOf(key: unknown): Foundation | null {
  return BASE.find(base => base.key === key) ?? null
}
