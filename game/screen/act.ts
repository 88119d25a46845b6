// The way of every action: run the rule, write the save, refresh, tell the player.
import type { Save } from '../core/save'
import * as toast from '../overlay/toast'
import { get } from '../ui/runtime'
import { save as write } from '../utils/storage'
import type { Nothing } from './layout'
import { stage } from './stage'

const MESSAGE_MS = 2200
/** A long message stays until it is read. */
const READING_MS = 50 // a character
const LONGEST_MS = 5000
const UNSAVED = '进度未能保存，请检查存储空间'

let unsaved = false
let told = { message: '', ms: 0 }

/** Reads the save again for the screen on top, and lays it out anew. */
export function refresh(): void {
  stage.visit?.refresh()
}

/** Lays the screen out anew without its `refresh`. Every tap does that by itself; a host's late answer may need it. */
export function redraw(): void {
  stage.visit?.redraw()
}

export function scrollToTop(): void {
  stage.visit?.scrollToTop()
}

/** Scrolls to the `focused` block, once the screen is laid out. */
export function bringIntoView(): void {
  stage.visit?.bringIntoView()
}

/**
 * Shows a message for `ms`, or longer where it takes longer to read, `y` being its top as a part of the screen's height.
 * For as long as the last write has failed, every message says so.
 */
export function tell(message: string, ms = MESSAGE_MS, y?: number): void {
  const G = get()
  told = { message, ms }
  const title = [message, unsaved && UNSAVED].filter(Boolean).join('\n')
  const duration = Math.max(ms, Math.min(title.length * READING_MS, LONGEST_MS))
  if (G) toast.show(G, { title, duration, y })
}

/** Where the last write has failed, says so: under the message that shows, or by itself. */
export function warnIfUnsaved(): void {
  if (unsaved) tell(toast.isShowing() ? told.message : '')
}

/** Writes the save. Nothing writes it in another way, so no failure goes untold. */
export function store(): boolean {
  unsaved = !write(get()!.save)
  warnIfUnsaved()
  return !unsaved
}

/** After a fault: no overlay stays half open, the player is told, and the screen shows the save as it is. */
export function recover(message: string): void {
  stage.visit?.closeLayers()
  tell(message)
  refresh()
}

export interface Answer {
  ok: boolean
  msg?: string
}

/** The answers that went through, where the type tells them apart. */
type Accepted<R> = R extends { ok: false } ? never : R

export interface ActOptions<R> {
  /** After a success, before the write: statistics, the combat power, the screen's own choices. */
  onDone?(result: Accepted<R>, save: Save): void
  /** The save is written after a success; with 'always' also after a refusal, which may have spent a try. */
  write?: 'always'
  /** The screen is refreshed after both; with 'done' only after a success, with 'never' after neither. */
  refresh?: 'done' | 'never'
  /** A text in place of the rule's, or none. */
  say?(result: R): string | Nothing
  /** Takes the text of a success for the screen's result panel; then only a refusal shows as a message. */
  panel?(message: string): void
  /** The least time that the message stays. */
  ms?: number | ((result: R) => number)
  /** Top of the message, as a part of the screen's height. */
  y?: number
}

export function act<R extends Answer>(rule: (save: Save) => R, options: ActOptions<R> = {}): R {
  const { save } = get()!
  const result = rule(save)
  if (result.ok) options.onDone?.(result as Accepted<R>, save)
  if (result.ok || options.write) store()
  const message = (options.say ? options.say(result) : result.msg) || ''
  const panel = result.ok ? options.panel : undefined
  panel?.(message)
  const before = told
  if (!options.refresh || (result.ok && options.refresh === 'done')) refresh()
  if (!message || panel) return result
  const { ms = MESSAGE_MS, y } = options
  const time = typeof ms === 'function' ? ms(result) : ms
  // The refresh may have had something to tell, whose place this message takes.
  if (told === before || !told.message) tell(message, time, y)
  else tell(`${message}\n${told.message}`, time + told.ms, y)
  return result
}
