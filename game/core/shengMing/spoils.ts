// What a won fight pays. These ask for no realm and count no fight.
import { djjOf, QD_SHEN } from '../config'
import { addStone, gainStone } from '../daowen'
import { rollInt } from '../draws'
import { range } from '../numbers'
import type { Save } from '../save'
import * as xianYu from '../xianYu'
import { firstWinOpen, state, tianXinCount } from './record'
import { AREAS, HD_DJJ, NV_DI_FACTOR } from './zones'

const FRAG_MIN = 1
const FRAG_MAX = 3
export const NV_DI_STONES = 3
export const HD_STONES = 1
export const HD_SEAL = 1

const DI_MIN = Math.min(...AREAS.map(area => area.di))

function rollFrag(): number {
  return rollInt(FRAG_MIN, FRAG_MAX)
}

/** `pian` is the plain sum, which the next look at the record may cut. */
export function winGuZu(save: Save, q: number): { pian: number; added: number } {
  const { pian } = state(save)
  const added = rollFrag()
  pian[q] += added
  return { pian: pian[q], added }
}

/** The chance that a lord's stone rises one quality: none for the weakest, and certain at the empress's strength. */
function stoneAreaP(q: number): number {
  return (AREAS[q].di - DI_MIN) / (NV_DI_FACTOR - DI_MIN)
}

/** The first win gives the zone's fragment (`count` are held then), every later one a stone. */
export function winDiWang(
  save: Save,
  q: number,
): { first: true; count: number } | { first: false; stoneQd: number } {
  if (!firstWinOpen(save, q)) return { first: false, stoneQd: gainStone(save, stoneAreaP(q)) }
  state(save).tianXin[q] = 1
  return { first: true, count: tianXinCount(save) }
}

export function winNvDi(save: Save): { stones: number[] } {
  return { stones: range(NV_DI_STONES).map(() => gainStone(save, true)) }
}

/** The heavenly emperor gives an immortal seal (仙印) only in his own realm, and while the layer's gate asks for one. */
export function hdSealOn(save: Save): boolean {
  return djjOf(save) === HD_DJJ && xianYu.sealOf(save) < xianYu.sealNeedOf(save)
}

export function winHuangDi(save: Save): { qd: number; n: number; seal: number } {
  const qd = addStone(save, QD_SHEN, HD_STONES)
  const sealed = hdSealOn(save) && xianYu.sealUp(save)
  return { qd, n: HD_STONES, seal: sealed ? HD_SEAL : 0 }
}
