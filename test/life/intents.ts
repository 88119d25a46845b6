// 元神意境: one intent of each element, fed with all the others, and made divine in the immortal world.
import { getJiYuan } from '../../game/core/economy'
import { daoYunOf } from '../../game/core/jinXing'
import { range } from '../../game/core/numbers'
import type { Save } from '../../game/core/save'
import * as yijing from '../../game/core/yijing'
import * as market from '../../game/pkgPlay/core/market'
import { best } from './habits'

const TEN_DRAWS_A_DAY = 12
/** Draws are for a player who has this much left. */
const WELL_OFF = 30_000
/** Divine intents are for one who has this much dao-yun left. */
const RICH_IN_DAO_YUN = 3000
const NOURISHINGS_A_DAY = 10
const SLOTS = range(yijing.SLOT_COUNT)
const ORDINARY_GRADES = range(yijing.SHEN_PZ)

const isGrown = (intent: yijing.IntentInfo | null) => !!intent && (intent.shen || yijing.canLianShen(intent))

/** Slot n holds the finest intent of element n. */
function slotTheFinest(save: Save): void {
  for (const slot of SLOTS) {
    const ofElement = yijing.freeStock(save).filter(({ wx, shen }) => wx === slot && !shen)
    const finest = best(ofElement, ({ pz }) => pz)
    if (finest && finest.pz > (yijing.slotInfos(save)[slot]?.pz ?? -1)) yijing.equip(save, slot, finest.code)
  }
}

/** Until all five are grown. Even a poor player draws while a slot is empty. */
export function drawIntents(save: Save): void {
  if (yijing.slotInfos(save).every(isGrown)) return
  const least = yijing.slotInfos(save).includes(null) ? 1 : 0
  for (let draws = 0; draws < TEN_DRAWS_A_DAY; draws++) {
    if (draws < least || getJiYuan(save) > WELL_OFF) yijing.ganWuTen(save)
  }
  slotTheFinest(save)
  yijing.autoFeed(save, ORDINARY_GRADES)
  market.huiShouBatch(save, [], [0], [market.YJ_CAT])
}

export function divinise(save: Save): void {
  for (const slot of SLOTS) {
    const code = () => yijing.state(save).slots[slot]
    if (daoYunOf(save) < RICH_IN_DAO_YUN) return
    if (yijing.lianShen(save, code(), slot).ok && slot === 0) yijing.xiLian(save, code(), slot)
    yijing.yunYang(save, code(), NOURISHINGS_A_DAY, slot)
  }
}
