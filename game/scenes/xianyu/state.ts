// What the parts of the exploration share.
import type { ExplorationInfo } from '../../core/xianYu'

export const st = {
  /** As entering or the last action found it: the cards do not change under the finger at midnight. */
  info: undefined as ExplorationInfo | undefined,
  /** What the last journey of this visit brought. */
  result: '',
}
