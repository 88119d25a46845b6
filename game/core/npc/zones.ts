// The opponents of the forbidden life zones (生命禁区): the ancient clans and the emperors.
import { pickOne } from '../draws'
import { GU_GIVEN, GU_ZU } from './names'
import {
  beasts,
  type Cultivator,
  type Foe,
  makeYiJing,
  perfection,
  type Roots,
  rollElements,
  rollImmortalRoot,
  rollLevel,
  rollPower,
  rollVariantRoot,
  yardstick,
} from './parts'

/**
 * Clansmen get a random level, element roots and intents; emperors stand at the realm's perfection
 * with a variant or immortal root and triple hit points. Clansmen and zone lords scale the realm's
 * yardstick by a factor, while huangTianDiOpponent is handed its power outright.
 */
const EMPEROR_HP_MUL = 3
const DI_WANG_ROOT = 100
const DI_WANG_YJ = 90

type ZoneFoe = Foe & { hp: number }

/** 古族 */
export function guZuOpponent(djj: number, factor: number): ZoneFoe & Cultivator {
  // Level, roots, power and name draw in this order; moving a line changes what the same random
  // stream yields.
  const acLev = rollLevel(djj)
  const roots = rollElements()
  const zhanLi = rollPower(yardstick(djj) * factor)
  const name = `${pickOne(GU_ZU)}·${pickOne(GU_GIVEN)}`
  return {
    name,
    acLev,
    zhanLi,
    hp: zhanLi,
    ...roots,
    lingChong: beasts(),
    yiJing: makeYiJing(acLev, roots.wx),
  }
}

function emperor(name: string, djj: number, power: number, roots: Roots, yjAdd: number): ZoneFoe {
  const zhanLi = Math.round(power)
  return {
    name,
    acLev: perfection(djj),
    zhanLi,
    hp: EMPEROR_HP_MUL * zhanLi,
    ...roots,
    yjAdd,
    lingChong: beasts(),
  }
}

/** 帝王: the lord of a zone, or the empress. */
export function diWangOpponent(djj: number, factor: number, name?: string): ZoneFoe {
  // An empty name also falls back. Realm 2 at factor 0.5 gives 84000 * 0.5 = 42000 power and
  // 126000 hit points.
  return emperor(name || '禁区之主', djj, yardstick(djj) * factor, rollVariantRoot(DI_WANG_ROOT), DI_WANG_YJ)
}

export function huangTianDiOpponent(
  djj: number,
  zhanLi: number,
  xianLg: number,
  yjAdd: number,
  name?: string,
): ZoneFoe {
  return emperor(name || '荒天帝', djj, zhanLi, rollImmortalRoot(xianLg), yjAdd)
}
