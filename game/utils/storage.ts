// The save on the device: the current record, and beside it the one that stood there before. Every change is
// written at once, so the process may end at any moment and the next start finds one of the two.
import { overwrite } from '../core/data'
import { resumeDaily } from '../core/random'
import type { Save } from '../core/save'
import { pack, unpack } from '../core/saveguard'

export const KEY = 'veyra_save_v1'
/** The last usable record that a write replaced. */
export const PREV_KEY = 'veyra_save_v1_prev'
/** The last record that could not be loaded, or that the save check threw away. */
export const SUSPECT_KEY = 'veyra_save_v1_suspect'
/** Stands for a moment only, to see whether the storage answers. */
const PROBE_KEY = 'veyra_probe'

/** What the last load found: the current record, none at all, the previous one, or none that is usable. */
export let lastLoad: 'ok' | 'new' | 'prev' | 'broken' = 'new'

// Records known to be usable, which spares unpacking them before the next write.
let written = '' // the last one of this process, whether or not the host kept it
let standing = '' // the last one that this process has found or left under KEY

/** Whole records that the game could not start on. */
const unstartable = new Set<string>()

let unseen = false // load got nothing from under KEY
let unsure = false // load found no save, which may be the storage's fault
let cutting = false // a copy or a probe has come back cut, and none whole since
let overtaken = false // another page has played on, and this one writes no more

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

function dropProbe(): void {
  try {
    wx.removeStorageSync(PROBE_KEY)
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

const isUsable = (text: string) => !unstartable.has(text) && open(text) !== null

/** Reads once more when the record is unusable: the read may have been cut short, not the record. */
function find(key: string): { text: string; save: Save | null } {
  const text = read(key)
  const save = text ? open(text) : null
  if (save || !text) return { text, save }
  const again = read(key)
  return again && again !== text ? { text: again, save: open(again) } : { text, save }
}

/**
 * The save to go on with, null when there is none. `start` makes it ready for play; a record on which that throws
 * is as unusable as a damaged one.
 */
export function load(start: (save: Save) => void = () => {}): Save | null {
  const tryOut = (key: string) => {
    const { text, save } = find(key)
    try {
      if (save) start(save)
      return { text, save }
    } catch (error) {
      console.error(error)
      unstartable.add(text)
      return { text, save: null }
    }
  }
  dropProbe() // the last process may have ended while one stood
  const main = tryOut(KEY)
  unseen = !main.text
  unsure = false
  if (main.save) {
    standing = main.text
    lastLoad = 'ok'
    return main.save
  }
  if (main.text) keep(SUSPECT_KEY, main.text)
  const prev = tryOut(PREV_KEY)
  if (unseen && unstartable.has(prev.text)) keep(SUSPECT_KEY, prev.text)
  unsure = !prev.save
  if (prev.save) lastLoad = 'prev'
  else lastLoad = main.text || prev.text ? 'broken' : 'new'
  return prev.save
}

/** Asks twice, as `find` does. */
function holds(key: string, text: string): boolean {
  return read(key) === text || read(key) === text
}

/**
 * Tries a record out where it can do no harm. A storage that cannot be read looks like an empty one, and one that
 * cuts to nothing like a full one. Only a text that comes back whole tells them apart: the record, or the one that
 * stays when the record is refused.
 */
function answers(text: string): boolean {
  keep(PROBE_KEY, PROBE_KEY)
  keep(PROBE_KEY, text)
  const answered = holds(PROBE_KEY, text) || holds(PROBE_KEY, PROBE_KEY)
  dropProbe()
  return answered
}

/** A new game never takes the place of a save that load could not see: the next start is to find that one. */
function mayBeginAnew(text: string): boolean {
  return answers(text) && ![KEY, PREV_KEY].some(key => isUsable(find(key).text))
}

/** Makes the previous copy, and learns from it whether the storage cuts. Of a refused copy only a probe can tell. */
function copy(text: string): void {
  const before = read(PREV_KEY)
  keep(PREV_KEY, text)
  if (holds(PREV_KEY, text)) {
    cutting = false
    return
  }
  const left = read(PREV_KEY)
  if ((left || before) && text.startsWith(left)) {
    cutting = true
  } else if (!left || cutting) {
    // Where nothing stood, a copy cut to nothing leaves no trace. Where there is no room, none will come back whole.
    cutting = !answers(text)
  }
}

/**
 * Keeps the record that `next` is to replace. An unusable one never drives out a good previous copy.
 * False while the storage cuts: then the record is the only whole one, however it reads.
 */
function rotate(next: string): boolean {
  const text = read(KEY)
  if (text && unseen) keep(SUSPECT_KEY, text)
  if (text && (text === written || text === standing || isUsable(text))) {
    standing = text
    copy(text)
  } else if (cutting || standing) {
    // What stood there whole may only be read short.
    cutting = !answers(next)
  }
  return !cutting
}

/** All that a record holds but the time of the last start: a second start on one day changes no more. */
const progressIn = (text: string) => unpack(text).json.replace(/"lastLogin":\d+/, '')

/** Gives way when another page has played on: its record is the save now, and this page's lies behind. */
export function mindOtherPages(): void {
  if (overtaken || !wx.otherPages) return
  const text = read(KEY)
  if (text === standing || text === written) return
  overtaken = isUsable(text) && progressIn(text) !== progressIn(standing)
  if (overtaken) wx.otherPages.giveWay()
}

/** Writes the whole save; true only when the record reads back as it was written. */
export function save(data: object): boolean {
  try {
    const json = JSON.stringify(data)
    if (!data || !json) return false // load would refuse it
    const text = pack(json)
    mindOtherPages()
    unsure &&= !mayBeginAnew(text)
    const free = !overtaken && !unsure && rotate(text)
    written = text
    if (!free) return false
    wx.setStorageSync(KEY, text)
    if (!holds(KEY, text)) return false
    standing = text
    unseen = false
    return true
  } catch {
    return false
  }
}

/** Keeps what the last `save` was given, before the game throws it away: the fault may be the game's own. */
export function setAside(): void {
  keep(SUSPECT_KEY, written)
}

/** Puts the save back, in place, to what the last `save` was given, and the random stream with it. */
export function restore(save: object): void {
  const last = open(written)
  if (!last) return
  overwrite(save, last)
  resumeDaily(last)
}
