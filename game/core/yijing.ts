/**
 * 意境: intents, insights of an element that are drawn for fortune, put into five slots and fed with each other. In
 * the immortal world the best of them become divine (神意). Slotted intents strengthen the main root in a fight.
 * The ladder of the duel arena (排位), where intents meet slot against slot, is kept here too.
 */
export {
  huiShou,
  type IntentInfo,
  info,
  isShen,
  jyForLevel,
  levelOf,
  makeCode,
  parseCode,
  SHEN_PZ,
  TOP_LEVEL,
  XIAN_PZ,
} from './yijing/codes'
export * from './yijing/combat'
export * from './yijing/divine'
export * from './yijing/draw'
export * from './yijing/feed'
export * from './yijing/ladder'
export * from './yijing/names'
export * from './yijing/slots'
export {
  addToStock,
  freeStock,
  removeAllFromStock,
  removeFromStock,
  renameInStock,
  type StockedIntent,
  stock,
  upgradeXianJie,
} from './yijing/stock'
