// What holds for every save that a player can come by, and for every screen that shows one.
import assert from 'node:assert/strict'
import { getJiYuan } from '../../game/core/economy'
import type { Save } from '../../game/core/save'
import * as saveCheck from '../../game/core/saveCheck'
import { totalZhanLi } from '../../game/core/xiuwei'
import type { Game } from '../host'

/** Fields whose null means "none at present". */
const MAY_BE_NULL = /\.(task|pool|sel|orphan|trial|reward|last|round|list)$/
/** Fields that may fall below 0: the sum of all bookings, a ledger's line, and -1 for "none". */
const MAY_BE_NEGATIVE = /(\.usedPoint|Liu(Shui)?\.\w+(\.\d+)?\.n|\.(bestQd|id|sp|idx|icon|bodyId|petId))$/
const BAG = /^(\w+,[1-9]\d*(;\w+,[1-9]\d*)*)?$/

/** Looks into JSON text too. A number that went wrong reaches storage as null. */
function checkValue(value: unknown, path: string, what: string): void {
  if (value === null) assert.match(path, MAY_BE_NULL, `${what}: ${path} is null`)
  else if (typeof value === 'object') {
    for (const [key, inner] of Object.entries(value)) checkValue(inner, `${path}.${key}`, what)
  } else if (typeof value === 'number') {
    const sound = Number.isFinite(value) && (value >= 0 || MAY_BE_NEGATIVE.test(path))
    if (!sound) assert.fail(`${what}: ${path} is ${value}`)
  } else if (typeof value === 'string') {
    if (/^[[{]/.test(value)) checkValue(JSON.parse(value), path, what)
    else if (/NaN|undefined/.test(value)) assert.fail(`${what}: ${path} reads ${value}`)
  }
}

export function checkSound(save: Save, what: string): void {
  checkValue(save, '', what)
  assert.ok(getJiYuan(save) >= 0, `${what}: a negative balance`)
  for (const bag of [save.equipBag, save.danYaoBag, save.qiCaiBag, save.danCaiBag, save.yiJing]) {
    assert.match(bag, BAG, what)
  }
}

/** The save as storage gives it back. */
export const stored = (save: Save): Save => JSON.parse(JSON.stringify(save))

export function checkPower(save: Save, what: string): void {
  assert.equal(save.xiuWei.zhanLi, totalZhanLi(save), `${what}: the cached combat power`)
}

export function checkNoCheat(save: Save, what: string): void {
  assert.equal(saveCheck.warningOf(saveCheck.check(stored(save))), '', `${what}: taken for a cheat`)
}

/** What 0.1 + 0.2 looks like. The canvas itself tells of NaN and undefined. */
const BINARY_FRACTION = /\d\.\d{7,}|\de[+-]\d/

/** The texts in sight that hold an unrounded number or run over the screen's side. */
export function flawsInSight(game: Game): string[] {
  const { width } = game.phone.display
  return game.run.screen.texts
    .filter(({ text, left, right }) => left < -1 || right > width + 1 || BINARY_FRACTION.test(text))
    .map(({ text }) => `${game.scene}: ${text}`)
}
