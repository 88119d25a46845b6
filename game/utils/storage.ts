// The save on the device: the current record, and beside it the one that stood there before. Every change is
// written at once, so the process may end at any moment and the next start finds one of the two.
import type { Save } from '../core/save'
import { pack, unpack } from '../core/saveguard'

export const KEY = 'veyra_save_v1'
/** The last usable record that a write replaced. */
export const PREV_KEY = 'veyra_save_v1_prev'
/** The last record under KEY that could not be loaded. */
export const SUSPECT_KEY = 'veyra_save_v1_suspect'

/** What the last load found: the current record, none at all, the previous one, or none that is usable. */
export let lastLoad: 'ok' | 'new' | 'prev' | 'broken' = 'new'

// Records known to be usable, which spares unpacking them before the next write.
let written = '' // the last one of this process, whether or not the host kept it
let checked = '' // the last one of another process

let unseen = false // load got nothing from under KEY

/** The stored text, '' = none. Asks twice, because a host may fail a read by answering nothing. */
function read(key: string): string {
  for (let attempt = 0; attempt < 2; attempt++) {
    try {
      const text = wx.getStorageSync(key)
      if (text) return text
    } catch {}
  }
  return ''
}

function keep(key: string, text: string): void {
  try {
    wx.setStorageSync(key, text)
  } catch {}
}

/** What a record holds, null when it is unusable. */
function open(text: string): Save | null {
  const { ok, json } = unpack(text)
  try {
    return (ok && JSON.parse(json)) || null
  } catch {
    return null
  }
}

/** Reads once more when the record is unusable: the read may have been cut short, not the record. */
function find(key: string): { text: string; save: Save | null } {
  const text = read(key)
  const save = text ? open(text) : null
  if (save || !text) return { text, save }
  const again = read(key)
  return again && again !== text ? { text: again, save: open(again) } : { text, save }
}

/** The save as it was written, not yet migrated; null when there is none to go on with. */
export function load(): Save | null {
  const main = find(KEY)
  unseen = !main.text
  if (main.save) {
    checked = main.text
    lastLoad = 'ok'
    return main.save
  }
  if (main.text) keep(SUSPECT_KEY, main.text)
  const prev = find(PREV_KEY)
  if (prev.save) lastLoad = 'prev'
  else lastLoad = main.text || prev.text ? 'broken' : 'new'
  return prev.save
}

/** Keeps the record that the next write replaces. An unusable one never drives out a good previous copy. */
function rotate(): void {
  const text = read(KEY)
  if (!text) return
  if (unseen) keep(SUSPECT_KEY, text)
  if (text !== written && text !== checked) {
    if (!open(text)) return
    checked = text
  }
  keep(PREV_KEY, text)
}

/** Writes the whole save; false when that failed. */
export function save(data: object): boolean {
  try {
    const json = JSON.stringify(data)
    if (!data || !json) return false // load would refuse it
    const text = pack(json)
    rotate()
    written = text
    wx.setStorageSync(KEY, text)
    unseen = false
    return true
  } catch {
    return false
  }
}

/** Puts the save back, in place, to what the last `save` was given. */
export function restore(save: object): void {
  const last = open(written)
  if (!last) return
  for (const key of Object.keys(save)) delete (save as Record<string, unknown>)[key]
  Object.assign(save, last)
}
