// What the parts of the screen 做减求空 share.
import { check } from '../../core/achieve'
import type { Save } from '../../core/save'
import type { TranscendInfo } from '../../core/transcend'
import { type Answer, act, type Blocks, button, closeSheet, openSheet, PLAIN, store } from '../../screen'

export const st = {
  /** Read on entry and after an action only: it builds the whole fighter. */
  info: undefined as TranscendInfo | undefined,
  /** The list of physiques is unfolded. */
  bodyDrop: false,
  /** Frames until the cycle's essentials are told; 0 when they are not due. */
  tipFrames: 0,
}

export function flush(save: Save): void {
  check(save)
  store()
}

/** An action that may earn an achievement. */
export function actAndCheck(rule: (save: Save) => Answer, ms: number): void {
  act(rule, { onDone: (_, save) => check(save), write: 'always', ms })
}

/** A sheet that is only read. */
export function show(title: string, body: Blocks): void {
  openSheet(() => ({ title, body, buttons: button('关闭', closeSheet, PLAIN) }))
}
