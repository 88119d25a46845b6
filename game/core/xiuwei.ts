/** 修为: the player's cultivation, which breakthroughs turn into realm levels. */
import { djjOf, getNeedXiuwei, QUAN, quanBreakMul, quanEffect, transcendDjj, wuTaiCutRate } from './config'
import type { Save } from './save'
import { hasBreakCut } from './xianZhen'

/** Whether the player has reached 道祖境, the last realm. */
export function isDaoZu(save?: Save | null): boolean {
  return djjOf(save) >= transcendDjj
}

/** A need stays at least 1, and the last realm's 0 stays 0. */
function cut(need: number, rate: number): number {
  return Math.min(need, Math.max(1, Math.floor(need * rate)))
}

/** Cultivation that the next level needs: less with the authority 天刑, and less again with a breakthrough pact. */
export function needOf(save: Save): number {
  const need = cut(getNeedXiuwei(save.xiuWei.acLev), quanEffect(save, QUAN.tianXing, quanBreakMul, 1))
  return hasBreakCut(save) ? cut(need, wuTaiCutRate) : need
}
