// What a day gives to whoever comes for it: gifts, the insight, the sky, meditation, the sect, the cave, the trades.
import * as achieve from '../../game/core/achieve'
import { djjOf } from '../../game/core/config'
import * as daoYunJian from '../../game/core/daoYunJian'
import { getJiYuan, seekInsight } from '../../game/core/economy'
import * as gift from '../../game/core/gift'
import * as guide from '../../game/core/guide'
import * as lingqi from '../../game/core/lingqi'
import * as lingqiXian from '../../game/core/lingqiXian'
import * as notice from '../../game/core/notice'
import * as player from '../../game/core/player'
import type { Save } from '../../game/core/save'
import * as tianShenQi from '../../game/core/tianShenQi'
import { isXian } from '../../game/core/unit'
import type { TradeInfo } from '../../game/core/weekTrade'
import * as xingKong from '../../game/core/xingKong'
import { cultivate } from '../../game/core/xiuwei'
import * as zongMen from '../../game/core/zongMen'
import * as farm from '../../game/pkgWorld/core/farm'
import { repeat } from './habits'

const NAME = '云中客'
const SECT = '栖梧宗'
/** 化神期: the main screen keeps the sky locked until then. */
const SKY_DJJ = 5
const TASK_HOURS = 16
/** The player builds and trades with a part of the fortune only: the treasure hunt needs the rest. */
const SPARE_SHARE = 1 / 5

export function takeGifts(save: Save): void {
  notice.grant(save)
  notice.markShown(save)
  guide.markShown(save)
  for (const { id } of gift.blessList(save)) gift.claimBlessing(save, id)
  player.rename(save, NAME)
}

export function claimAchievements(save: Save): void {
  achieve.check(save)
  achieve.claimAll(save)
}

/** Each in its turn, as the days go by. */
export function chooseArtifact(save: Save): void {
  const offered = tianShenQi.poolOf(save)
  if (!tianShenQi.cur(save)) tianShenQi.choose(save, offered[new Date().getDate() % offered.length].code)
}

/** The sky comes first: the cell that the walk ends on raises the meditation. */
export function meditate(save: Save): void {
  if (djjOf(save) >= SKY_DJJ) {
    repeat(() => xingKong.roll(save))
    if (!isXian(save)) xingKong.build(save)
  }
  cultivate(save)
  seekInsight(save)
}

export function runSect(save: Save): void {
  zongMen.found(save, SECT)
  zongMen.claimDaily(save)
  zongMen.claimTask(save)
  zongMen.startTask(save, TASK_HOURS)
}

export function tendCave(save: Save): void {
  farm.settle(save)
  farm.BUILD_NAMES.forEach((_, building) => {
    repeat(() => farm.upgradeCost(building) < getJiYuan(save) * SPARE_SHARE && farm.upgrade(save, building))
  })
  repeat(() => farm.sowKind(save, farm.info(save).slots.length % farm.KINDS.length))
  repeat(() => farm.growAll(save))
}

interface Trade {
  info(save: Save): TradeInfo & { bal?: number }
  buy(save: Save, n: number): unknown
  sell(save: Save, n: number): unknown
}

/** Buys on Monday, and sells at the first good price or on Sunday. */
export function trade(save: Save): void {
  const trades: Trade[] = isXian(save) ? [lingqi, daoYunJian, lingqiXian] : [lingqi]
  for (const { info, buy, sell } of trades) {
    const { bal = getJiYuan(save), buyPrice, bought, price, weekday, count } = info(save)
    if (bought === 0) buy(save, (bal * SPARE_SHARE) / buyPrice)
    if (price > buyPrice || weekday === 0) sell(save, count)
  }
}
