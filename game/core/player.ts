/** The player's own person: the dao name (道号), and which of the two bodies (阴阳之身) the figure has. */
import { countToday, isToday, leftToday } from './allowance'
import { today } from './day'
import { getJson, setJson } from './jsonText'
import { squeeze } from './names'
import { recordOf, textOf, wholeFrom } from './repair'
import { done, type Result, refuse } from './result'
import type { DateKey, Save } from './save'
import { localHit } from './secCheck'

export const RENAME_DAILY = 3
/** In UTF-16 units; a longer name is cut. */
export const MAX_LEN = 8
const XING_BIE_PER_DAY = 1
export const XING_BIE_NAME = ['元阳', '云英']

interface DayUses {
  date: DateKey
  today: number
}

type Field = 'rename' | 'xingBieDay'

/** A new day is stored by whoever asks first. */
function usesOf(save: Save, field: Field): DayUses {
  const stored = recordOf(getJson(save, field, null))
  const date = textOf(stored.date)
  if (isToday(date)) return { date, today: wholeFrom(0, stored.today) }
  const fresh = { date: today(), today: 0 }
  setJson(save, field, fresh)
  return fresh
}

function countUse(save: Save, field: Field): void {
  const uses = usesOf(save, field)
  countToday(uses, 1, 'today')
  setJson(save, field, uses)
}

// ---- The dao name

function state(save: Save): DayUses {
  return usesOf(save, 'rename')
}

export function left(save: Save): number {
  return leftToday(state(save), RENAME_DAILY, 'today')
}

/** A character of two units goes whole rather than by half. */
const cut = (name: string) => name.slice(0, MAX_LEN).replace(/[\ud800-\udbff]$/, '')

/** For a text that the naming gate has let pass. */
export function rename(save: Save, input?: string): Result<{ name: string; left: number }> {
  if (left(save) < 1) return refuse(`今日改名已达 ${RENAME_DAILY} 次上限，请明日再试...`)
  const name = cut(squeeze(input))
  if (!name) return refuse('道号不能为空...')
  if (name === save.userName) return refuse('与当前道号相同，无需修改...')
  // The cut can leave a word standing alone that the gate saw only as part of a longer one.
  if (!localHit(name).ok) return refuse('名称含不当内容，请更换后再试...')
  save.userName = name
  countUse(save, 'rename')
  return done(`改名成功，道号已改为「${name}」`, { name, left: left(save) })
}

// ---- 天人化生: the other body

export function xingBieOf(save: Save): 0 | 1 {
  return save.xingBie === 1 ? 1 : 0
}

function switchState(save: Save): DayUses {
  return usesOf(save, 'xingBieDay')
}

export function switchLeft(save: Save): number {
  return leftToday(switchState(save), XING_BIE_PER_DAY, 'today')
}

export function switchXingBie(save: Save): Result<{ name: string; left: number }> & { xingBie: number } {
  if (switchLeft(save) < 1)
    return { ...refuse('今日已化生，受肉身所限，请明日再试...'), xingBie: xingBieOf(save) }
  const xingBie = 1 - xingBieOf(save)
  const name = XING_BIE_NAME[xingBie]
  save.xingBie = xingBie
  countUse(save, 'xingBieDay')
  return done(`天人化生，已转为「${name}」之身`, { xingBie, name, left: switchLeft(save) })
}
