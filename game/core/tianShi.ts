/**
 * 天时: the heavenly timing. Every day in the immortal world has one of five, which favours one feature. Only the
 * start of the game judges a day, so from midnight until the next start there is none.
 */
import { isToday } from './allowance'
import { dayAdd, effDay } from './day'
import { rollWeighted } from './random'
import { recordOf, textOf } from './repair'
import { done, type Result, refuse } from './result'
import type { DateKey, Save, TianShi, TianShiPick, TimingKey } from './save'
import { isXian } from './unit'
import { lvOf, tianShiAmp } from './xianZhi'

interface Timing {
  key: TimingKey
  name: string
  w: number // weight
  desc: string // the effect before a high post doubles it
}

export const TIAN_SHI: readonly Timing[] = [
  { key: 'lingchao', name: '灵潮日', w: 25, desc: '道韵 ×1.5' },
  { key: 'tianlei', name: '天雷日', w: 20, desc: '仙劫门槛 −10%' },
  { key: 'xingyi', name: '星移日', w: 20, desc: '星空步数 +2' },
  { key: 'xianmen', name: '仙门开日', w: 20, desc: '游历次数 +1' },
  { key: 'jieyun', name: '劫云日', w: 15, desc: '劫余权重 ×2' },
]
const WEIGHTS = TIAN_SHI.map(timing => timing.w)

const DAO_YUN_MUL = 1.5
const DU_JIE_MUL = 0.9
const STAR_STEP_ADD = 2
const YOULI_ADD = 1
const JIE_WEIGHT_MUL = 2

/** The post level from which the player may choose tomorrow's timing. */
export const PICK_LV = 5

const timingOf = (key: unknown) => TIAN_SHI.find(timing => timing.key === key)
const knownKey = (key: unknown): TimingKey | '' => timingOf(key)?.key ?? ''
const nameOf = (key: string) => timingOf(key)?.name ?? ''
const descOf = (key: string) => timingOf(key)?.desc ?? ''

export function state(save: Save): TianShi {
  const stored = recordOf(save.tianShi)
  const mended: TianShi = { date: textOf(stored.date), key: knownKey(stored.key) }
  save.tianShi = Object.assign(stored, mended)
  return save.tianShi
}

export function statePick(save: Save): TianShiPick {
  const stored = recordOf(save.tianShiPick)
  const mended: TianShiPick = {
    day: textOf(stored.day),
    forDay: textOf(stored.forDay),
    key: knownKey(stored.key),
  }
  save.tianShiPick = Object.assign(stored, mended)
  return save.tianShiPick
}

/** Today's timing, '' = none. */
export function keyOf(save?: Save | null): TimingKey | '' {
  if (!save || !isXian(save)) return ''
  const { date, key } = state(save)
  return isToday(date) ? key : ''
}

/** At start-up: judges the day, once. A timing chosen for this day spares the draw. */
export function roll(save: Save): TimingKey | '' {
  const judged = state(save)
  if (!isXian(save)) return ''
  if (isToday(judged.date)) return judged.key
  judged.date = effDay(judged.date)
  const { key, forDay } = statePick(save)
  judged.key = key && forDay === judged.date ? key : TIAN_SHI[rollWeighted(WEIGHTS)].key
  return judged.key
}

/** How many times a timing's effect counts today: 0 on other days, 2 for a high post. */
function strength(save: Save, key: TimingKey): number {
  return keyOf(save) === key ? tianShiAmp(save) : 0
}

export const daoYunMul = (save: Save) => 1 + (DAO_YUN_MUL - 1) * strength(save, 'lingchao')
export const duJieMul = (save: Save) => 1 + (DU_JIE_MUL - 1) * strength(save, 'tianlei')
export const starStepAdd = (save: Save) => STAR_STEP_ADD * strength(save, 'xingyi')
export const youliAdd = (save: Save) => YOULI_ADD * strength(save, 'xianmen')
export const jieWeightMul = (save: Save) => 1 + (JIE_WEIGHT_MUL - 1) * strength(save, 'jieyun')

const pickUsed = (save: Save) => isToday(statePick(save).day)

/** Chooses tomorrow's timing, once a day. It lapses when the game is not started tomorrow. */
export function pick(
  save: Save | null,
  key: string,
): Result<{ forDay: DateKey; key: TimingKey; name: string }> {
  if (!save) return refuse('尚无法自选天时...')
  if (!isXian(save)) return refuse('需飞升仙界后方可自选天时...')
  if (lvOf(save) < PICK_LV) return refuse(`需仙职 ${PICK_LV} 级方可自选天时...`)
  const timing = timingOf(key)
  if (!timing) return refuse('无此天时...')
  if (pickUsed(save)) return refuse('今日已自选天时，请明日再试...')
  const choice = statePick(save)
  choice.day = effDay(choice.day)
  choice.forDay = dayAdd(choice.day, 1)
  choice.key = timing.key
  return done(`已定明日天时「${timing.name}」`, { forDay: choice.forDay, key: timing.key, name: timing.name })
}

export interface TimingInfo {
  key: TimingKey | ''
  name: string
  desc: string
  valid: boolean // today has been judged
  pickOk: boolean // the post allows choosing
  pickLv: number
  pickUsed: boolean
  pickLeft: number
  picked: TimingKey | '' // the last choice, whatever its day
  pickedName: string
  pickedForDay: DateKey
}

export function info(save: Save): TimingInfo {
  const key = keyOf(save)
  const choice = statePick(save)
  const used = pickUsed(save)
  return {
    key,
    name: nameOf(key),
    desc: descOf(key),
    valid: key !== '',
    pickOk: lvOf(save) >= PICK_LV,
    pickLv: PICK_LV,
    pickUsed: used,
    pickLeft: used ? 0 : 1,
    picked: choice.key,
    pickedName: nameOf(choice.key),
    pickedForDay: choice.forDay,
  }
}
