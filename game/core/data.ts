// The save as a whole: as a new player gets it, as an older game left it, and as a rebirth leaves it.
import { defaultSave } from './data/defaults'
import { today } from './day'
import { renewDaily } from './random'
import { isRecord } from './repair'
import type { Save } from './save'

export { defaultSave, SCHEMA_VERSION } from './data/defaults'
export { migrate } from './data/migrate'
export { getJson, setJson } from './jsonText'

/** Throws for a record without the cultivator's realm and age: nothing can stand in for those. */
export function assertPlayable(save: Save): void {
  for (const key of ['xiuWei', 'usedTime'] as const) {
    if (!isRecord(save[key])) throw new Error(`The save has no ${key}`)
  }
}

/** Puts another save's content into this one, so that everybody who holds the object keeps a valid reference. */
export function overwrite(save: object, content: object): void {
  for (const key of Object.keys(save)) Reflect.deleteProperty(save, key)
  // Parsed text can hold this key as its own; assigning it would exchange the save's prototype.
  for (const [key, value] of Object.entries(content)) if (key !== '__proto__') Reflect.set(save, key, value)
}

/** 转世: a new life in place. Only what outlives a life stays. The caller writes the save. */
export function reset(save: Save): Save {
  const { transcend, nameReset } = save
  overwrite(save, defaultSave())
  if (isRecord(transcend)) save.transcend = transcend
  if (nameReset) save.nameReset = nameReset
  // Today counts as settled; an empty day would make tomorrow's login a first one, which pays nothing.
  save.realtime.lastDaily = today()
  renewDaily(save)
  return save
}
