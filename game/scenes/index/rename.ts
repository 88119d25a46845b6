// A new dao name, asked for by a tap on the old one.
import * as player from '../../core/player'
import type { Save } from '../../core/save'
import { askName } from '../../screen'

export function rename(save: Save): void {
  const { RENAME_DAILY, MAX_LEN } = player
  const left = player.left(save)
  askName({
    unless: [left < 1 && `今日改名已达 ${RENAME_DAILY} 次上限，请明日再试`],
    dialog: {
      title: `修改道号（今日剩余 ${left}/${RENAME_DAILY} 次）`,
      placeholderText: `请输入新道号（最多 ${MAX_LEN} 字）`,
      content: save.userName,
    },
    rule: player.rename,
  })
}
