// What the awakened powers (神通) give. Other features ask these outlets, which bear the names of their constants and
// look at the power's tier alone: a beast that loses levels keeps what it has awakened.
import * as config from '../config'
import { listOf, wholeIn } from '../repair'
import type { Save } from '../save'

export const TONG_NAME = ['布雨', '兵主', '司丹', '守藏']

/** The tier of a beast's power, 0 = not awakened. */
export function tongLevel(save: Save, type: number): number {
  return wholeIn(0, config.tongMax, listOf(save.lingChong?.st)[type])
}

function tongReached(tier: number, nodes: readonly number[] | 'every' = []): number {
  return nodes === 'every' ? tier : nodes.filter(node => node <= tier).length
}

/** How often an effect counts, by the tier of the beast that has it. */
function shares(save: Save, effect: config.TongNode): number {
  const type = config.tongNodes.findIndex(effects => effect in effects)
  return tongReached(tongLevel(save, type), config.tongNodes[type][effect])
}

// 青龙: the sell prices of the weekly trades
export const tongLqPct = (save: Save) => shares(save, 'lq') * config.tongLqPer
export const tongLqMul = (save: Save) => 1 + tongLqPct(save) / 100

// 白虎: what hunts, suppressions and immortal caves drop
export const tongMatAdd = (save: Save) => shares(save, 'mat') * config.tongMatAdd
export const tongMatQdAdd = (save: Save) => shares(save, 'matQd') * config.tongMatQdAdd
export const tongStoneAdd = (save: Save) => shares(save, 'stone') * config.tongStoneAdd
export const tongQdAdd = (save: Save) => shares(save, 'qd') * config.tongQdAdd

// 朱雀: the cave farm. Its chance comes as a fraction.
export const tongRateAdd = (save: Save) => (shares(save, 'rate') * config.tongRateAdd) / 100
export const tongPieceAdd = (save: Save) => shares(save, 'piece') * config.tongPieceAdd
export const tongWaterSub = (save: Save) => shares(save, 'water') * config.tongWaterSub

// 玄武: the disciples
export const tongGenUp = (save: Save) => Math.min(shares(save, 'gen') * config.tongGenUp, config.tongGenUpMax)
export const tongSpUp = (save: Save) => shares(save, 'spUp') * config.tongSpUp
export const tongRollsAdd = (save: Save) => shares(save, 'rolls') * config.tongRollsAdd
export const tongTrialDaySub = (save: Save) => shares(save, 'trialDay') * config.tongTrialDaySub
