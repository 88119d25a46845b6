// All that the beast screen and its probability notice show of a beast.
import { _levelStr, djjOf } from '../config'
import { getGoods } from '../items'
import type { Save } from '../save'
import { type TongInfo, tongInfo } from './awakening'
import { imgPath, LC_NAMES, levelOf, petName } from './beasts'
import { fodderHeld, fodderName, materialReq } from './feeding'
import { SKILL_NAME, skillOf } from './luck'

/**
 * Indexed by beast number, so the order must match LC_NAMES and SKILL_NAME.
 */
const SKILL_DESC = [
  '寻宝时获得极品宝物概率提升',
  '炼器时炼出极品法宝概率提升',
  '炼丹时炼出极品丹药概率提升',
  '意境感悟时领悟极品意境概率提升',
]

const GREY = '#999999'
const GOLD = '#FFD700'

interface NextMeal {
  maxed: boolean
  matName: string
  /** Of the quality while such an item is held. */
  matColor: string
  /**
   * Mirrors the stock and realm checks of `upgrade`, which still needs the code of a chosen item.
   */
  canUp: boolean
  /** '' unless the owner's realm is too low. */
  limitMsg: string
}

export interface PetCard extends NextMeal {
  type: number
  typeName: string
  level: number
  name: string
  img: string
  /**
   * A list, though `info` puts just one skill in it; `value` equals the beast's level, so level 37
   * shows 37%.
   */
  skills: { dex: number; name: string; desc: string; value: number; unit: string }[]
  tong: TongInfo
}

/**
 * At level 70 `materialReq` gives null, and `matName` then carries the notice 已满级 in place of a
 * material.
 */
function nextMeal(save: Save, level: number): NextMeal {
  const fodder = materialReq(level)
  if (!fodder) return { maxed: true, matName: '已满级', matColor: GOLD, canUp: false, limitMsg: '' }
  const held = fodderHeld(save, fodder)
  // The meal's realm is the band being left: level 5 eats realm 1 and becomes level 6, whose next
  // meal needs an owner of realm 2.
  const allowed = fodder.tier <= djjOf(save)
  return {
    maxed: false,
    matName: fodderName(fodder),
    matColor: held.length > 0 ? getGoods(held[0].code).color : GREY,
    canUp: held.length > 0 && allowed,
    limitMsg: allowed ? '' : `需主人达到${_levelStr[fodder.tier]}`,
  }
}

/**
 * Beasts without a bond get a card too: at level 0 the name and picture are those of band 0, and
 * the meal is that of level 1.
 */
export function info(save: Save): PetCard[] {
  return LC_NAMES.map((typeName, type) => {
    const level = levelOf(save, type)
    return {
      type,
      typeName,
      level,
      name: petName(type, level),
      img: imgPath(type, level),
      ...nextMeal(save, level),
      skills: [
        { dex: type, name: SKILL_NAME[type], desc: SKILL_DESC[type], value: skillOf(save, type), unit: '%' },
      ],
      tong: tongInfo(save, type),
    }
  })
}
