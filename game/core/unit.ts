// How the immortal world shows amounts and words. Stored amounts never change, only what is shown.
import { djjOf, xianYuOpenDjj } from './config'
import type { Save } from './save'

/** The first major realm of the immortal world, 真仙境. */
export const XIAN_DJJ = xianYuOpenDjj
/** There, one shown unit of fortune or cultivation stands for this many stored ones. */
export const DENOM = 1000

export function isXian(save?: Save | null): boolean {
  return djjOf(save) >= XIAN_DJJ
}

/** An amount of fortune or cultivation as the player reads it: in thousands, with up to three decimals. */
export function num(save: Save | null | undefined, n: unknown): string {
  const v = Number(n) || 0
  if (!isXian(save)) return String(v)
  // One stored unit is the third decimal, so rounding the amount rounds the text, halves away from zero.
  const units = Math.round(Math.abs(v))
  const whole = Math.floor(units / DENOM)
  const rest = String(units % DENOM)
    .padStart(3, '0')
    .replace(/0+$/, '')
  const text = rest ? `${whole}.${rest}` : String(whole)
  return v < 0 && units > 0 ? `-${text}` : text
}

/** For a text that names fortune as it is stored: an immortal reads its 机缘 as 仙缘, a thousand times as much. */
export function inMortalUnits(save: Save, text: string): string {
  return isXian(save) ? `${text}（按凡界单位计）` : text
}

/** 机缘 reads 仙缘 and 修为 reads 道行. The words keep their length, so a text keeps its width. */
export function swap(save: Save | null | undefined, s: unknown): string {
  const text = s === undefined || s === null ? '' : String(s)
  if (!isXian(save) || !(text.includes('机缘') || text.includes('修为'))) return text
  return text.replace(/机缘/g, '仙缘').replace(/修为/g, '道行')
}
