// 神炼: divine refinement. Divine items are burnt to raise the base combat power of the body (玄功九转)
// and of the natal treasure (神兵百炼).

import { QUAN } from './quan'

// What opens it: a cycle and an authority
export const shenLianGateCycle = 2
export const shenLianGateQuan = QUAN.qiYun

/** Refinements for each major realm, by cycle - `shenLianGateCycle`; the last entry holds for later ones. */
export const shenLianPerRealm = [1, 2, 3]

/** The share of the base combat power that each refinement adds. */
export const shenLianPer = 0.05
