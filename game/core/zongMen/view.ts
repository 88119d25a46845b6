// The sect as the player sees it.
import { djjOf } from '../config'
import type { Save } from '../save'
import { isXian } from '../unit'
import {
  BUILD_CAP_DIV,
  BUILD_PER,
  BUILD_PER_XIAN,
  BUILD_STEP,
  buildLv,
  NING_BAO,
  PAVILION,
  PAVILION_XIAN,
  pavilionLv,
  XIAN_FANG,
  XIAN_FANG_QD_PER,
  XIAN_FANG_RECYCLE_PER,
  XIAN_FRAG_PER,
  YIN_XIAN_TAI,
  YIN_XIAN_TAI_COUNT_PER,
  YIN_XIAN_TAI_UP_PER,
} from './buildings'
import { canFound } from './founding'
import { accrueDays, dailyOutput, settle, type XianOutput, xianDailyOut } from './output'
import { BUILD_MAX, isFounded, levelExp, lvMax, state, TASK_HOURS } from './record'
import { type TaskInfo, type TaskNames, taskExp, taskInfo, taskNamesOf } from './tasks'

interface Building {
  name: string
  lv: number
}

/** What only a mansion has, with its effects in percent; `count` is in candidates. */
interface Annexes {
  xianFang: (Building & { qd: number; recycle: number }) | null
  yinXianTai: (Building & { count: number; upP: number }) | null
  xianNingBao: (Building & { pct: number }) | null
}

export interface SectInfo extends Annexes {
  xian: boolean
  founded: boolean
  canFound: boolean
  name: string
  djj: number // the player's
  lv: number
  lvMax: number
  exp: number
  expNeed: number // 0 at the highest level
  rate: number // experience for an hour's task
  hours: number[]
  taskNames: TaskNames
  task: TaskInfo
  output: number // a day's fortune
  xianOut: XianOutput
  accrue: number
  accrueDays: number
  treasure: number // the treasury's level
  treasureName: string
  /** `add` levels for each `step` levels of the sect; `per` is the effect of one. */
  build: { names: string[]; per: Record<string, number>; lv: number; max: number; step: number; add: number }
}

function annexesOf(save: Save): Annexes {
  if (!isXian(save)) return { xianFang: null, yinXianTai: null, xianNingBao: null }
  const lv = buildLv(save)
  const percent = (per: number) => Math.round(per * lv * 100)
  return {
    xianFang: { name: XIAN_FANG, lv, qd: percent(XIAN_FANG_QD_PER), recycle: percent(XIAN_FANG_RECYCLE_PER) },
    yinXianTai: {
      name: YIN_XIAN_TAI,
      lv,
      count: YIN_XIAN_TAI_COUNT_PER * lv,
      upP: percent(YIN_XIAN_TAI_UP_PER),
    },
    xianNingBao: { name: NING_BAO, lv, pct: percent(XIAN_FRAG_PER) },
  }
}

/** Settles first. */
export function info(save: Save): SectInfo {
  settle(save)
  const { name, lv, exp, accrue } = state(save)
  const xian = isXian(save)
  const per = xian ? BUILD_PER_XIAN : BUILD_PER
  return {
    xian,
    founded: isFounded(save),
    canFound: canFound(save).ok,
    name,
    djj: djjOf(save),
    lv,
    lvMax: lvMax(save),
    exp,
    expNeed: lv < lvMax(save) ? levelExp(lv) : 0,
    rate: taskExp(save, 1),
    hours: [...TASK_HOURS],
    taskNames: taskNamesOf(save),
    task: taskInfo(save),
    output: dailyOutput(lv),
    xianOut: xianDailyOut(save),
    accrue,
    accrueDays: accrueDays(lv),
    treasure: pavilionLv(lv),
    treasureName: xian ? PAVILION_XIAN : PAVILION,
    build: {
      names: Object.keys(per),
      per,
      lv: buildLv(save),
      max: BUILD_MAX,
      step: BUILD_CAP_DIV,
      add: BUILD_STEP,
    },
    ...annexesOf(save),
  }
}

/** 1 while output or a finished task waits. */
export function badge(save: Save): number {
  return Number(isFounded(save) && (state(save).accrue > 0 || taskInfo(save).done))
}
