// 大道青睐: the favour of the great dao, a handful of daos of any kind at once.
import { daDaoQingLaiActDjj, daDaoQingLaiMax, daDaoQingLaiMin, djjOf, getDaDaoQingLaiP } from '../config'
import { rollInt, rollPercent } from '../draws'
import { wholeIn } from '../repair'
import type { Save } from '../save'
import { qingLaiExtra } from '../transcend'
import { learnSome, nameOf, poolOfAll } from './collection'

const ATTEMPTS_MAX = 10

export interface Favour {
  idxs: number[]
  names: string[]
}

export function favourText({ names }: Favour): string {
  return `大道青睐！随机又悟【${names.join('、')}】`
}

/** `attempts` multiplies the chance of the one draw; a forced favour draws no chance at all. */
export function qingLai(save: Save, force = false, attempts = 1): Favour | null {
  const chance = getDaDaoQingLaiP(djjOf(save)) * wholeIn(1, ATTEMPTS_MAX, attempts)
  if (!force && !rollPercent(chance)) return null
  const candidates = poolOfAll(save)
  if (candidates.length === 0) return null
  const idxs = learnSome(save, candidates, rollInt(daDaoQingLaiMin, daDaoQingLaiMax) + qingLaiExtra(save))
  return { idxs, names: idxs.map(nameOf) }
}

/** After a victory, from 大罗境 on. */
export function actQingLai(save: Save, attempts = 1): Favour | null {
  return djjOf(save) < daDaoQingLaiActDjj ? null : qingLai(save, false, attempts)
}
