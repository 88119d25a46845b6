// What the treasure gives to the rest of the game.
import { djjOf, xianYuOpenDjj } from '../config'
import { sum } from '../numbers'
import type { Save } from '../save'
import * as shenLian from '../shenLian'
import { _minChong, fromStr, layersAt, MAX_CHONG, MAX_JING_JIE, rows } from './record'

/** 合体期, the first realm whose full row can bear dao patterns. */
export const DAO_WEN_DJJ = 7

/** Combat power before divine refinement; a suppressed player leaves out the rows above `maxJj`. */
export function zhanLiOfRaw(save: Save, maxJj = MAX_JING_JIE): number {
  return sum(rows(fromStr(save.benMing)).map(row => (row.jj <= maxJj ? row.zl : 0)))
}

export function zhanLiOf(save: Save, maxJj?: number): number {
  return shenLian.apply(save, 'destiny', zhanLiOfRaw(save, maxJj))
}

/** Whether all five elements of a realm have nine layers, whatever the realms below it hold. */
export function jingJieFull(save: Save, djj: number): boolean {
  return _minChong(layersAt(fromStr(save.benMing), djj)) === MAX_CHONG
}

/** Whether dao patterns can be inscribed: a mortal needs the row of the own realm full. */
export function daoWenReady(save: Save): boolean {
  const djj = djjOf(save)
  if (djj < DAO_WEN_DJJ || djj > MAX_JING_JIE) return false
  return djj >= xianYuOpenDjj || jingJieFull(save, djj)
}
