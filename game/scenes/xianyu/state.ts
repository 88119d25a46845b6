// What the parts of the exploration share.
import type { ExplorationInfo } from '../../core/xianYu'

export const st = {
  /** As the last refresh found it. */
  info: undefined as ExplorationInfo | undefined,
  /** What the last journey of this visit brought. */
  result: '',
}
