// The foes of the three realms (三界) on the immortal starry board. They are measured by the player's own power.
import { MAX_ITEM_TIER, WuXing, xianLingCapOf } from '../config'
import { pickOne, rollInt } from '../draws'
import { wholeIn } from '../repair'
import type { ItemCode, Save } from '../save'
import { DIYU_NAMES, TIAN_JIE_NAMES, YAO_MO_NAMES } from './names'
import {
  beasts,
  elementRoot,
  type Foe,
  perfection,
  type Roots,
  rollImmortalRoot,
  rollMaterial,
  rollVariantRoot,
} from './parts'

// Intent points
const YAO_YJ = 100
const DIYU_YJ = 180
const TIAN_YJ = 220

export type RealmKind = 'yao' | 'diyu' | 'tian'

export interface RealmFoe extends Foe {
  kind: RealmKind
  hp: number
  yjAdd: number
  lgLabel: string // the kind of its main root
  lgBase: number // that root without the intent points
  lgMul: number // its power against the player's
}

interface Kind extends Pick<RealmFoe, 'yjAdd' | 'lgLabel' | 'lgMul'> {
  names: readonly string[]
  hpMul: number
  rootAdd: number // above the cap of the realm's roots
  rollRoots(val: number): Roots
}

/** The fight adds no intent points to an element, so they are part of it from the start. */
const rollDemonRoot = (val: number) => elementRoot(rollInt(0, WuXing.length - 1), val + YAO_YJ)

const KINDS: Record<RealmKind, Kind> = {
  yao: {
    names: YAO_MO_NAMES,
    lgMul: 0.9,
    hpMul: 3,
    yjAdd: YAO_YJ,
    lgLabel: '五行',
    rootAdd: 0,
    rollRoots: rollDemonRoot,
  },
  diyu: {
    names: DIYU_NAMES,
    lgMul: 1.1,
    hpMul: 1,
    yjAdd: DIYU_YJ,
    lgLabel: '异灵根',
    rootAdd: 20,
    rollRoots: rollVariantRoot,
  },
  tian: {
    names: TIAN_JIE_NAMES,
    lgMul: 1.3,
    hpMul: 2,
    yjAdd: TIAN_YJ,
    lgLabel: '仙灵根',
    rootAdd: 40,
    rollRoots: rollImmortalRoot,
  },
}

function realmFoe(kind: RealmKind, djj: number, power: number, save?: Save): RealmFoe {
  const { names, hpMul, rootAdd, rollRoots, ...shown } = KINDS[kind]
  const lgBase = xianLingCapOf(djj, save) + rootAdd
  const roots = rollRoots(lgBase)
  const name = pickOne(names)
  const zhanLi = Math.round(shown.lgMul * power)
  return {
    kind,
    name,
    acLev: perfection(djj),
    zhanLi,
    hp: hpMul * zhanLi,
    ...roots,
    ...shown,
    lgBase,
    lingChong: beasts(),
  }
}

export function yaoMoOpponent(djj: number, power: number, save?: Save): RealmFoe {
  return realmFoe('yao', djj, power, save)
}

export function diYuOpponent(djj: number, power: number, save?: Save): RealmFoe {
  return realmFoe('diyu', djj, power, save)
}

export function tianJieOpponent(djj: number, power: number, save?: Save): RealmFoe {
  return realmFoe('tian', djj, power, save)
}

/** One material of a demon's hoard. */
export function xingKongMat(djj: number, qd: number): ItemCode {
  return rollMaterial(wholeIn(1, MAX_ITEM_TIER, djj), qd)
}
