// The way that every action of the cave and of its heavens takes.
import type { Result } from '../../core/result'
import type { Save } from '../../core/save'
import { act } from '../../screen'

/** An action in the cave. A refusal is only told. */
export function work(
  rule: (save: Save) => Result,
  doneMs: number,
  refusedMs = doneMs,
  onDone?: () => void,
): void {
  act(rule, { onDone, refresh: 'done', ms: ({ ok }) => (ok ? doneMs : refusedMs) })
}
