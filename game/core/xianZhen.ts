/** 万宝仙坊: the immortal workshop, which sells gems and brews the five-primordial pills. */
import type { Save } from './save'

/** Whether 太易丹 has left a breakthrough pact (破境之契), which makes the next breakthrough cheaper. */
export function hasBreakCut(save: Save): boolean {
  return save.xianZhen?.breakCut === 1
}
