// Founding and naming, both free, and the sect's way into the immortal world. Only the form of a name is judged here.
import { djjOf } from '../config'
import { fitsLength, HEAVEN, squeeze } from '../names'
import { done, type Refusal, type Result, refuse } from '../result'
import type { Save } from '../save'
import { isXian } from '../unit'
import { mirrorBuildings } from './buildings'
import { BUILDINGS, isFounded, state, wordsOf } from './record'

/** 金丹期 */
export const OPEN_DJJ = 3

export const NAME_MIN = 2
export const NAME_MAX = 5

export function canFound(save: Save): { ok: true } | Refusal {
  if (djjOf(save) < OPEN_DJJ) return refuse('需要晋升金丹期...')
  return isFounded(save) ? refuse(`已${wordsOf(save).founding}`) : { ok: true }
}

function checkName(typed: unknown): { ok: true; name: string } | Refusal {
  const name = squeeze(typed)
  if (!fitsLength(name, NAME_MIN, NAME_MAX)) return refuse(`宗门名需 ${NAME_MIN}~${NAME_MAX} 字`)
  return name === HEAVEN ? refuse('此名不可用') : { ok: true, name }
}

export function found(save: Save, typed: string): Result {
  const allowed = canFound(save)
  if (!allowed.ok) return allowed
  const checked = checkName(typed)
  if (!checked.ok) return checked
  const { name } = checked
  const build = { lv: BUILDINGS.map(() => 0) }
  Object.assign(state(save), { name, lv: 1, exp: 0, task: null, lastClaim: '', accrue: 0, build })
  return done(`${wordsOf(save).founding}成功，「${name}」已立！`)
}

export function rename(save: Save, typed: string): Result {
  const { term, founding } = wordsOf(save)
  if (!isFounded(save)) return refuse(`尚未${founding}`)
  const checked = checkName(typed)
  if (!checked.ok) return checked
  state(save).name = checked.name
  return done(`${term}已更名为「${checked.name}」`)
}

/**
 * Makes the sect a mansion, once. Name, task and as much of the level as the mansion allows stay; the stored
 * fortune is dropped, because from now on the store counts days.
 */
export function enterXian(save: Save): void {
  if (!isXian(save)) return
  const sect = state(save)
  if (sect.xianInit) return
  sect.xianInit = true
  if (!isFounded(save)) return
  sect.exp = 0
  sect.accrue = 0
  mirrorBuildings(save)
}
