// Everything that the screen of the starry sky shows, in one of its two faces.
import { djjOf } from '../config'
import { CELLS, nameOf, QUADRANTS, quadOf } from '../mansions'
import type { Save } from '../save'
import { isXian } from '../unit'
import { XIAN_ALT_RATE, XIAN_RATE_STEPS, xianColorOf, xianNameOf, ZHOUS, zhouOf } from './continents'
import { effRateAt, rateOf } from './landing'
import { canRoll, rollLeft, rollMaxOf, state } from './record'
import { PALACE_MAX, palaceLevel, upgradeCost } from './shrines'

/**
 * Each face spreads these fields in first, so a field of the same name in a face would replace the
 * one from here.
 */
function bothFaces(save: Save) {
  const { pos, pending } = state(save)
  return {
    pos,
    /** Of the cell; the bonus that waits can be another. */
    rate: effRateAt(save, pos),
    palaceMax: PALACE_MAX,
    cellCount: CELLS,
    canRoll: canRoll(save),
    rollLeft: rollLeft(save),
    rollMax: rollMaxOf(save),
    pending,
    pendingOn: pending > 0,
    djj: djjOf(save),
  }
}

/**
 * A `quad` below 0 belongs to no quadrant: the name falls back to '', the cost to 0 and `builtAt`
 * to false. The lists are copied, so changing the answer leaves those that `state` gave untouched.
 */
function mortalFace(save: Save) {
  const { pos, palace, built } = state(save)
  const quad = quadOf(pos)
  return {
    ...bothFaces(save),
    xian: false as const,
    name: nameOf(pos),
    quad,
    quadName: QUADRANTS[quad]?.name ?? '',
    baseRate: rateOf(pos),
    palaceLv: palaceLevel(save, quad),
    palaceCost: quad < 0 ? 0 : upgradeCost(save, quad),
    palaces: [...palace],
    builtAt: built[quad] ?? false,
    built: [...built],
  }
}

/** The immortal ring has no shrines, whatever the save holds. */
function immortalFace(save: Save) {
  // Shrine fields are still filled in, with 0 and false for each continent, so that a reader of
  // either face finds them. `baseRate` repeats the effective rate, so the two never differ here.
  const shared = bothFaces(save)
  const zhou = zhouOf(shared.pos)
  return {
    ...shared,
    xian: true as const,
    name: xianNameOf(shared.pos),
    zhou,
    zhouName: ZHOUS[zhou]?.name ?? '',
    zhouShort: ZHOUS[zhou]?.short ?? '',
    zhouColor: xianColorOf(shared.pos),
    baseRate: shared.rate,
    palaceLv: 0,
    palaceCost: 0,
    palaces: ZHOUS.map(() => 0),
    builtAt: false,
    built: ZHOUS.map(() => false),
    rateSteps: XIAN_RATE_STEPS,
    altRate: XIAN_ALT_RATE,
    zhouCells: ZHOUS,
  }
}

export type MortalSky = ReturnType<typeof mortalFace>
export type ImmortalSky = ReturnType<typeof immortalFace>
/**
 * Testing `xian` tells the faces apart. Its `as const` values keep the types literal; as plain
 * booleans they would no longer narrow the union.
 */
export type SkyInfo = MortalSky | ImmortalSky

export function info(save: Save): SkyInfo {
  return isXian(save) ? immortalFace(save) : mortalFace(save)
}
