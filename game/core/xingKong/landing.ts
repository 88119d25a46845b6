// What a cell gives to whoever lands on it: its meditation bonus and, in the mortal world, a reward.
import { MAX_ITEM_TIER } from '../config'
import { gainJiYuan } from '../economy'
import { addToBag, bPillImplemented, getGoods } from '../items'
import { quadOf } from '../mansions'
import { clamp } from '../numbers'
import { EQUIP_SLOT, next, PILL_SLOT, QUALITY_LADDER, rollWeighted } from '../random'
import type { ItemCode, Save } from '../save'
import { isXian, num } from '../unit'
import { codeUp } from '../xianZhi'
import { atPlace, xianRateOf } from './continents'
import { PALACE_ADD, PALACE_MAX, palaceLevel } from './shrines'

/** The meditation bonus in percent, by a mansion's place in its quadrant. */
export const RATE_STEPS = [50, 75, 100, 125, 150, 175, 200]

const REWARD_KIND = ['jiYuan', 'equip', 'pill'] as const
export const REWARD_WEIGHT = [50, 25, 25]

/** The least fortune is this, doubled for every major realm. */
const REWARD_JIYUAN_MUL = 20

/** 天, as far as a full shrine lifts a find. */
const SHRINE_QD_MAX = 3

export interface LandingReward {
  kind: (typeof REWARD_KIND)[number]
  amount: number
  code: ItemCode // '' for fortune
  name: string
  note: string
}

/** Of a mortal cell, without its shrine. */
export function rateOf(pos: number): number {
  return atPlace(RATE_STEPS, pos) ?? 0
}

/** The bonus that a landing on this cell leaves, in either world. */
export function effRateAt(save: Save, pos: number): number {
  return isXian(save) ? xianRateOf(pos) : rateOf(pos) + PALACE_ADD[palaceLevel(save, quadOf(pos))]
}

function findFortune(save: Save, djj: number, fullShrine: boolean): LandingReward {
  const rolled = Math.round(REWARD_JIYUAN_MUL * 2 ** djj * (1 + next() * 2)) * (fullShrine ? 2 : 1)
  const amount = gainJiYuan(save, rolled, '域外星空·落点')
  const name = `${num(save, amount)} 机缘`
  return {
    kind: 'jiYuan',
    amount,
    code: '',
    name,
    note: `获得 ${name}${fullShrine ? '（道场满级翻倍）' : ''}`,
  }
}

function rollItem(kind: 'equip' | 'pill', djj: number, fullShrine: boolean): ItemCode {
  const tier = clamp(djj, 1, MAX_ITEM_TIER)
  const qd = Math.min(rollWeighted(QUALITY_LADDER) + (fullShrine ? 1 : 0), SHRINE_QD_MAX)
  if (kind === 'equip') return `A${tier}${'ABCD'[rollWeighted(EQUIP_SLOT)]}${qd}`
  return `B${tier}${rollWeighted(PILL_SLOT) === 1 && bPillImplemented(qd) ? 'B' : 'A'}${qd}`
}

/** Draws the reward of a mortal cell and credits it. */
export function rollReward(save: Save, djj: number, pos = 0): LandingReward {
  const kind = REWARD_KIND[rollWeighted(REWARD_WEIGHT)]
  const fullShrine = palaceLevel(save, quadOf(pos)) >= PALACE_MAX
  if (kind === 'jiYuan') return findFortune(save, djj, fullShrine)
  const code = codeUp(save, rollItem(kind, djj, fullShrine))
  addToBag(save, code, 1)
  const { name } = getGoods(code)
  return { kind, amount: 1, code, name, note: `获得 ${name} ×1${fullShrine ? '（道场满级提升品质）' : ''}` }
}
