// Save fields that hold JSON text. Handed on by core/data.
import type { Save } from './save'

/** A private copy of what the field holds, or `def` when it is empty, unreadable or null. */
export function getJson<T>(save: Save, key: keyof Save, def: T): T {
  const text = save[key]
  if (!text) return def
  try {
    return JSON.parse(String(text)) ?? def
  } catch {
    return def
  }
}

export function setJson(save: Save, key: keyof Save, val: unknown): void {
  Object.assign(save, { [key]: JSON.stringify(val) })
}
