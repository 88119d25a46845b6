// The player's choices among the intents, the log, and the way that every action of this screen takes.
import type { Save } from '../../core/save'
import { AUTO_FEED_PZ } from '../../core/yijing'
import { type ActOptions, type Answer, act } from '../../screen'

const LOG_KEEP = 20

export const st = {
  /** The code of the intent chosen as material, '' = none. */
  selMat: '',
  /** The grades for 一键培养, in the order ticked. This and the log last until the game ends, and are never stored. */
  feedQds: AUTO_FEED_PZ,
  /** Newest first. */
  logs: [] as { text: string; color: string }[],
}

export function log(text: string, color: string): void {
  st.logs = [{ text, color }, ...st.logs].slice(0, LOG_KEEP)
}

/** The save is written after a refusal too. */
export function run<R extends Answer>(
  rule: (save: Save) => R,
  ms: number,
  onDone?: ActOptions<R>['onDone'],
): R {
  return act(rule, { write: 'always', ms, onDone })
}
