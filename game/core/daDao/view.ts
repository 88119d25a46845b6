// Everything that the screen 鸿蒙悟道 shows.
import {
  daDaoCanCap,
  daDaoDingOf,
  daDaoMilestoneName,
  daDaoNeed,
  daDaoQingLaiMax,
  daDaoQingLaiMin,
  daDaoWenDaoMax,
  daDaoWenDaoMin,
  daDaoWenXinCost,
  daDaoWuDaoXianRate,
  djjOf,
  getDaDaoCanMul,
  getDaDaoQingLaiP,
} from '../config'
import { daoYunOf } from '../jinXing'
import type { Save } from '../save'
import {
  bonusOf,
  count,
  HOU,
  houCount,
  isAdvanced,
  isOpen,
  milestoneOf,
  TOTAL,
  XIAN,
  xianCount,
} from './collection'
import { dingLeft, holdsBell } from './meditation'
import { canCost, canLeft } from './study'

/**
 * Spends and draws nothing, but the helpers go through `state`, which writes a repaired `daDao`
 * record back to the save.
 */
export function info(save: Save) {
  const djj = djjOf(save)
  const owned = count(save)
  const milestone = milestoneOf(owned)
  const cap = daDaoCanCap(djj)
  // The innate cap alone decides this for both kinds.
  const canNoCap = cap.xian === Infinity
  // -1 stands for "no limit" in the two `left` fields, while the cap fields keep Infinity; check
  // `canNoCap` before showing either.
  const left = canNoCap ? { xian: -1, hou: -1 } : canLeft(save)
  // Ranges are the configured ones: ztExtra can lift 侧耳闻道 above `wenDaoMax`, and qingLaiExtra a
  // favour above `qingLaiMax`. `dingLeft` may be 0 while `dingFree` still allows a meditation.
  // Indices 0 and XIAN merely stand for their kinds in the price quotes.
  return {
    open: isOpen(save),
    advanced: isAdvanced(save),
    djj,
    count: owned,
    total: TOTAL,
    xian: xianCount(save),
    xianTotal: XIAN,
    hou: houCount(save),
    houTotal: HOU,
    milestone,
    milestoneName: daDaoMilestoneName[milestone],
    bonus: bonusOf(save),
    daoYun: daoYunOf(save),
    dingLeft: dingLeft(save),
    dingMax: daDaoDingOf(djj),
    dingFree: holdsBell(save),
    canXianCap: cap.xian,
    canHouCap: cap.hou,
    canNoCap,
    canXianLeft: left.xian,
    canHouLeft: left.hou,
    canXianCost: canCost(save, 0),
    canHouCost: canCost(save, XIAN),
    canMul: getDaDaoCanMul(owned),
    /** Before the disciples' cut. */
    wenXinCost: daDaoWenXinCost,
    wenDaoMin: daDaoWenDaoMin,
    wenDaoMax: daDaoWenDaoMax,
    wuDaoXianRate: daDaoWuDaoXianRate,
    qingLaiP: getDaDaoQingLaiP(djj),
    qingLaiMin: daDaoQingLaiMin,
    qingLaiMax: daDaoQingLaiMax,
    /** For the next major realm. */
    need: daDaoNeed[djj + 1] ?? null,
  }
}

export type DaDaoInfo = ReturnType<typeof info>
