// The three buttons of every day: break through, meditate, seek insight. Gold is what can be had now.
import { seekInsight, WUDAO_DAILY, wuDaoLeft } from '../../core/economy'
import type { Save } from '../../core/save'
import { isXian } from '../../core/unit'
import {
  CULTIVATE_DAILY,
  cultivate,
  cultLeft,
  FIRST_TRIBULATION,
  isDaoZu,
  isTribulation,
  needOf,
} from '../../core/xiuwei'
import { act, type Block, button, columns, GOLD, tell } from '../../screen'
import { onBreak } from './breakthrough'
import { BUTTON_GAP, BUTTON_H, OUTLINED } from './cards'
import { isLocked, onNav } from './doors'

/** The very first tribulation comes unannounced. */
function breakLabel(save: Save): string {
  const { acLev } = save.xiuWei
  if (!isTribulation(acLev) || acLev === FIRST_TRIBULATION) return '突破'
  return isXian(save) ? '仙劫' : '渡劫'
}

/** Once the starry sky is open, the player meditates there. */
function meditate(save: Save): void {
  if (isLocked(save, 'xingkong')) {
    act(cultivate, { write: 'always' })
    return
  }
  tell(`请前往${isXian(save) ? '三界四洲' : '星空'}感悟道韵`)
  onNav(save, 'xingkong', '域外星空')
}

export function actions(save: Save): Block {
  const action = (label: string, ready: boolean, onTap: () => void) =>
    button(label, onTap, { ...(ready ? GOLD : OUTLINED), height: BUTTON_H })
  const full = !isDaoZu(save) && save.xiuWei.xiuWei >= needOf(save)
  const [sittings, insights] = [cultLeft(save), wuDaoLeft(save)]
  return columns(
    [
      action(breakLabel(save), full, () => onBreak(save)),
      action(`打坐修炼 ${sittings}/${CULTIVATE_DAILY}`, sittings > 0, () => meditate(save)),
      action(`每日悟道 ${insights}/${WUDAO_DAILY}`, insights > 0, () =>
        act(seekInsight, { write: 'always' }),
      ),
    ],
    { gap: BUTTON_GAP },
  )
}
