import { range } from '../game/core/numbers'

/**
 * All that the gates up to 道祖境 ask for. The main screen's check resets a save at level 103 or above that lacks it:
 * `startGame({ save: { ...climbed(), xiuWei: { acLev: 120 } } })`.
 */
export const climbed = (): object => ({
  jinXing: { owned: range(28) },
  zhouTian: { owned: range(365) },
  daDao: { owned: 'f'.repeat(750) },
  xianTi: { id: -1, sac: [13], ult: true },
  zhuTian: { meritBonus: 0, list: [{ id: 'd1', ti: 2 }] },
})
