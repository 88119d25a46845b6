/**
 * 修为: the player's cultivation, the spine of the game. Meditation and pills bring it; breakthroughs turn it into
 * realm levels, through gates that ask for every other feature and, high up, through tribulations. 战力, the combat
 * power in which all features end, is summed here too.
 */
export { duJieNeed, jieKangParts, jieKangTotal, xianJieNeed } from './xiuwei/avatar'
export * from './xiuwei/breakthrough'
export { breakPillOffer, daoLinNeedOf, gainDaoLin, thickInfo } from './xiuwei/daoLin'
export * from './xiuwei/equipment'
export {
  ASCENSION_ROOTS,
  BODY_TIER,
  drawsLightning,
  FIRST_THUNDER_BODY,
  rootNeedOf,
  tribulationNeed,
  XIAN_BODY_MAX,
} from './xiuwei/gates'
export {
  FIRST_TRIBULATION,
  GATE_LAYERS,
  isDaoZu,
  isTribulation,
  KEEP_MUL,
  needOf,
  pactCutPct,
} from './xiuwei/levels'
export * from './xiuwei/meditation'
export {
  canUseDanYao,
  isCapped,
  type Pill,
  pillAllowance,
  pillOf,
  pillYield,
  shengXianOverflow,
} from './xiuwei/pillKinds'
export * from './xiuwei/pills'
export * from './xiuwei/power'
export * from './xiuwei/tribulation'
