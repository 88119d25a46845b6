// What the parts of the immortal court share.
import type { PostInfo } from '../../core/xianZhi'

export const st = {
  /** As entering or the last action found it. */
  info: undefined as PostInfo | undefined,
  /** What the last action of this visit brought. */
  result: '',
}
