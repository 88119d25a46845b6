/**
 * 化形: in the immortal world a spirit beast can take human form. It then has a portrait and a name of its own, and
 * can serve in the thirty-three heavens like a disciple, whose aptitude and realm follow its level.
 */
import { countToday, leftToday } from './allowance'
import { _levelStr, djjOf, getJingJie, xianYuOpenDjj } from './config'
import { getJiYuan, spendJiYuan } from './economy'
import { fitsLength, HEAVEN, squeeze } from './names'
import { BAND_LEVELS, jinJi, LC_NAMES, levelOf } from './pet'
import { dayNOf, recordOf, textOf, wholeList } from './repair'
import { done, type Refusal, type Result, refuse } from './result'
import type { PetXing, Save } from './save'
import { DENOM } from './unit'
import type { Staff } from './xiaoShiJie'
import { GEN_NAMES } from './zhutian'

const OPEN_DJJ = xianYuOpenDjj
/** In 仙缘. */
export const COST_XIAN = 500
/** The first level of the band of 真仙境. */
export const MIN_LV = 46

const NAME_MIN = 2
const NAME_MAX = 6
const RENAME_PER_DAY = 1

const GEN_XIAN = 4

/** White space inside a name stays, a run of it as one space. */
const tidied = (name: unknown) => textOf(name).trim().replace(/\s+/g, ' ')

export function state(save: Save): PetXing {
  const stored = recordOf(save.petXing)
  save.petXing = Object.assign(stored, {
    on: wholeList(stored.on, LC_NAMES.length, Boolean),
    names: wholeList(stored.names, LC_NAMES.length, tidied),
    day: wholeList(stored.day, LC_NAMES.length, dayNOf),
  })
  return save.petXing
}

function isOpen(save: Save): boolean {
  return djjOf(save) >= OPEN_DJJ
}

/** The portrait of the beast's human form. */
export function imgPath(type: number): string {
  return `/images/lcx_${'abcd'[type]}.png`
}

export function nameOf(save: Save, type: number): string {
  return state(save).names[type] || LC_NAMES[type]
}

/** The five levels of a band run through the five aptitudes. Past its owner's realm a beast stays at the best. */
function genOf(save: Save, level: number): number {
  const { dex, ys } = jinJi(level)
  return dex > djjOf(save) ? GEN_XIAN : (ys || BAND_LEVELS) - 1
}

/** 大圆满 of its band's realm, at most of its owner's. */
function acLevOf(save: Save, level: number): number {
  return Math.min(jinJi(level).dex, djjOf(save)) * 10 + 9
}

/** What a beast is, or would be, in human form. */
interface Preview {
  name: string
  gen: number
  genName: string
  /** The realm's title. */
  jj: string
}

function previewOf(save: Save, type: number, level: number): Preview {
  const gen = genOf(save, level)
  return { name: LC_NAMES[type], gen, genName: GEN_NAMES[gen], jj: getJingJie(acLevOf(save, level)) }
}

/** The beast as a member of staff; null without a human form. */
export function entity(save: Save, type: number): Staff | null {
  if (!state(save).on[type]) return null
  const level = levelOf(save, type)
  const name = nameOf(save, type)
  return { id: `pet${type}`, name, gen: genOf(save, level), acLev: acLevOf(save, level), isPet: true }
}

export function canXing(save: Save, type: number): Refusal | { ok: true; cost: number; preview: Preview } {
  const { on } = state(save)
  const beast = LC_NAMES[type]
  const level = levelOf(save, type)
  if (!isOpen(save)) return refuse(`需晋升${_levelStr[OPEN_DJJ]}方可化形...`)
  if (on[type]) return refuse(`${beast}已化形...`)
  if (level === 0) return refuse(`${beast}尚未缔结，无法化形...`)
  if (level < MIN_LV) return refuse(`${beast}需达${_levelStr[OPEN_DJJ]}方可化形...`)
  if (getJiYuan(save) < COST_XIAN * DENOM) return refuse(`仙缘不足（需 ${COST_XIAN}）...`)
  return { ok: true, cost: COST_XIAN, preview: previewOf(save, type, level) }
}

export function xing(save: Save, type: number): Result<{ preview: Preview }> {
  const check = canXing(save, type)
  if (!check.ok) return check
  const { preview } = check
  spendJiYuan(save, COST_XIAN * DENOM, `四象化形·${preview.name}`)
  state(save).on[type] = true
  return done(`${preview.name}化形为人（${preview.genName} · ${preview.jj}），可于三十三天任职`, { preview })
}

export function renameLeft(save: Save, type: number): number {
  return leftToday(state(save).day[type], RENAME_PER_DAY)
}

/** For a name that has passed the naming gate. Its spaces do not count as length. */
export function rename(save: Save, type: number, typed?: string): Result {
  const name = tidied(typed)
  if (!state(save).on[type]) return refuse(`${LC_NAMES[type]}尚未化形...`)
  if (!fitsLength(squeeze(name), NAME_MIN, NAME_MAX)) return refuse(`名字须 ${NAME_MIN}~${NAME_MAX} 字...`)
  if (name.includes(HEAVEN)) return refuse(`名字不可用「${HEAVEN}」...`)
  if (renameLeft(save, type) < 1) return refuse(`${LC_NAMES[type]}今日已改名，明日再试...`)
  const { day, names } = state(save)
  countToday(day[type])
  names[type] = name
  return done(`已化名「${name}」`)
}

export interface XingRow extends Preview {
  type: number
  typeName: string
  level: number
  xing: boolean
  /** '' without a human form. */
  name: string
  renameLeft: number
  canXing: boolean
}

interface XingInfo {
  open: boolean
  /** The fortune balance, in stored units. */
  xian: number
  rows: XingRow[]
}

export function info(save: Save): XingInfo {
  const rows = state(save).on.map((on, type): XingRow => {
    const level = levelOf(save, type)
    return {
      ...previewOf(save, type, level),
      type,
      typeName: LC_NAMES[type],
      level,
      xing: on,
      name: on ? nameOf(save, type) : '',
      renameLeft: on ? renameLeft(save, type) : 0,
      canXing: !on && level >= MIN_LV,
    }
  })
  return { open: isOpen(save), xian: getJiYuan(save), rows }
}
