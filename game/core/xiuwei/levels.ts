// The steps of the ladder and what each one takes of the player's cultivation.
import {
  djjOf,
  getNeedXiuwei,
  hasQuanbing,
  QUAN,
  quanBreakMul,
  quanEffect,
  transcendDjj,
  wuTaiCutRate,
  xianYuOpenDjj,
} from '../config'
import { removeFromBag } from '../items'
import { clamp, wholePercent } from '../numbers'
import type { ItemCode, Save } from '../save'
import { clearBreakCut, hasBreakCut } from '../xianZhen'
import { refreshZhanLi } from './power'

/** A major breakthrough carries over at most this many times the raw need. */
export const KEEP_MUL = 10

/** 大乘期大圆满: from here to the ascension every step is a tribulation. */
export const FIRST_TRIBULATION = 89
/** 渡劫期大圆满, the last level of the mortal world. */
export const ASCENSION = 99

/** The layers that an immortal leaves by a tribulation. */
export const GATE_LAYERS = [2, 5, 8, 9]

/** What the player adds to a major breakthrough of the mortal world. Only a step that is taken uses it up. */
export interface Stake {
  pill?: ItemCode | null
  thickExtra?: number // cultivation beyond the need
}

/** Whether the player has reached 道祖境, the last realm. */
export function isDaoZu(save?: Save | null): boolean {
  return djjOf(save) >= transcendDjj
}

/** 大圆满: the step from here is a major breakthrough. */
export function atPerfection(acLev: number): boolean {
  return acLev % 10 === 9
}

export function isImmortalLevel(acLev: number): boolean {
  return acLev >= xianYuOpenDjj * 10
}

/** Whether the step from a level is fought. */
export function isTribulation(acLev: number): boolean {
  return isImmortalLevel(acLev) ? GATE_LAYERS.includes(acLev % 10) : acLev >= FIRST_TRIBULATION
}

/** A need stays at least 1, and the last realm's 0 stays 0. */
function cut(need: number, rate: number): number {
  return clamp(Math.floor(need * rate), 1, need)
}

/** Cultivation that the next level needs: less with the authority 天刑, and less again with a breakthrough pact. */
export function needOf(save: Save): number {
  const need = cut(getNeedXiuwei(save.xiuWei.acLev), quanEffect(save, QUAN.tianXing, quanBreakMul, 1))
  return hasBreakCut(save) ? cut(need, wuTaiCutRate) : need
}

/** The percent that the pact takes off the need; 0 while 天刑 cuts it too. */
export function pactCutPct(save: Save): number {
  const raw = getNeedXiuwei(save.xiuWei.acLev)
  return raw > 0 && !hasQuanbing(save, QUAN.tianXing) ? Math.round((1 - needOf(save) / raw) * 100) : 0
}

/** The cap goes by the raw need, whatever was paid. */
function _clampKeep(save: Save, oldNeed: number): void {
  save.xiuWei.xiuWei = Math.min(save.xiuWei.xiuWei, oldNeed * KEEP_MUL)
}

/** Uses the pact up, and tells so in the words that end a message. */
function spendBreakCut(save: Save): string {
  if (!hasBreakCut(save)) return ''
  clearBreakCut(save)
  return `（破境之契 −${wholePercent(1 - wuTaiCutRate)}%）`
}

/** Pays for the step and takes it. Answers with what is to be said of the pact. */
export function advance(save: Save, { pill, thickExtra = 0 }: Stake): string {
  const { acLev } = save.xiuWei
  save.xiuWei.xiuWei -= needOf(save)
  save.xiuWei.xiuWei -= thickExtra
  if (atPerfection(acLev)) _clampKeep(save, getNeedXiuwei(acLev))
  if (pill) removeFromBag(save, pill, 1)
  save.xiuWei.acLev = djjOf(save) === 0 ? 10 : acLev + 1 // 蜕凡期 has no layers
  refreshZhanLi(save)
  return spendBreakCut(save)
}
