/**
 * 天降神器: heavenly artifacts. The player holds at most one, until the next operation of its kind uses it up for a
 * single boon.
 */
import { upgradeQuality } from './pet'
import type { ItemCode, Save } from './save'
import { LEGACY_SHEN_QI, SHEN_QI, type ShenQi, type ShenQiKind, XIAN_SHEN_QI } from './tianShenQi/artifacts'

export * from './tianShenQi/artifacts'

const ALL = [...SHEN_QI, ...XIAN_SHEN_QI, ...LEGACY_SHEN_QI]

export function byCode(code?: string): ShenQi | null {
  return ALL.find(artifact => artifact.code === code) ?? null
}

/** The held artifact. */
export function cur(save: Save): ShenQi | null {
  return byCode(save.tianShenQi?.code)
}

export function hasKind(save: Save, kind: ShenQiKind): boolean {
  return cur(save)?.kind === kind
}

/** Uses the held artifact up. */
export function consume(save: Save): void {
  if (save.tianShenQi) save.tianShenQi.code = ''
}

/**
 * Raises a code by one quality when an artifact of the kind is held. That uses it up, even where the code can't rise.
 * `upFn` raises codes that are no items.
 */
export function upQuality(
  save: Save,
  code: ItemCode,
  kind: ShenQiKind,
  upFn: (code: ItemCode) => ItemCode = upgradeQuality,
): ItemCode {
  if (!hasKind(save, kind)) return code
  consume(save)
  return upFn(code)
}
