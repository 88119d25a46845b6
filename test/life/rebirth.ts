// The end of a life, and what only the later ones know: the beasts' powers, divine refinement, true intent.
import assert from 'node:assert/strict'
import * as achieve from '../../game/core/achieve'
import { range } from '../../game/core/numbers'
import * as pet from '../../game/core/pet'
import type { Save } from '../../game/core/save'
import * as shenLian from '../../game/core/shenLian'
import * as transcend from '../../game/core/transcend'
import * as zhenYi from '../../game/core/zhenYi'
import { repeat } from './habits'

/** 气运 first, which the later features ask for; then what is free; then 青龙's company. */
const FRUITS = [
  'quan4',
  'youJiao',
  'tianYuan1',
  'tianRen1',
  'petBorn',
  'tianYuan2',
  'lingTian',
  'daoBody',
  'petBorn2',
  'xbBorn1',
  'quan1',
]
const QING_LONG = 0

export function earnKarma(save: Save): void {
  if (repeat(() => transcend.duel(save)) > 0) achieve.check(save)
}

/** Spends the karma, and picks what is to come along. */
export function prepareRebirth(save: Save): void {
  transcend.markTip(save)
  for (const fruit of FRUITS) transcend.buy(save, fruit)
  transcend.pickPet(save, QING_LONG)
  transcend.pickBody(save, transcend.bodyOptions(save)[0].id)
  if (transcend.state(save).xbPick.length === 0) transcend.pickXianBao(save, 0)
  achieve.check(save)
}

export function beReborn(save: Save): void {
  const reborn = transcend.reborn(save)
  assert.ok(reborn.ok, reborn.msg)
  achieve.check(save)
}

export function awakenPowers(save: Save): void {
  for (const beast of range(pet.LC_NAMES.length)) {
    repeat(() => {
      const may = pet.tongCanAwake(save, beast)
      return may.ok && pet.tongAwake(save, beast, may.list[0].code)
    })
  }
}

export function burnDivineGoods(save: Save): void {
  repeat(() => zhenYi.zhen(save, zhenYi.candidates(save)[0]?.code))
  for (const target of ['body', 'destiny'] as const) {
    repeat(() => shenLian.refine(save, target, shenLian.candidates(save, target).at(-1)?.code ?? ''))
  }
}
