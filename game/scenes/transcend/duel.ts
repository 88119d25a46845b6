// 超脱之劫: the day's three duels, and the ten tiers that their damage is measured by.
import { fmtZl } from '../../core/items'
import type { Save } from '../../core/save'
import { duel, karmaOfTier, type TranscendInfo, tierOf } from '../../core/transcend'
import {
  type Block,
  button,
  card,
  GAP,
  GROUND,
  INK,
  inset,
  note,
  onGround,
  PURPLE,
  RADIUS,
  refused,
  row,
  stack,
  text,
} from '../../screen'
import { actAndCheck } from './common'

const LINE = { size: 24 }
const REACHED = { ...LINE, bold: true, color: INK.good }

function labelOf({ open, dayLeft, bestTp }: TranscendInfo): string {
  if (!open) return '需晋道祖境'
  if (dayLeft <= 0) return '今日三引已毕'
  return bestTp > 0 ? `重新挑战（剩 ${dayLeft}）` : '引动超脱之劫'
}

export function duelPanel(save: Save, info: TranscendInfo): Block {
  const { open, dayLeft, list, bestTp, bestTier, bestPct } = info
  const barred = open ? dayLeft <= 0 && '今日三引已毕，请明日再来...' : '需晋升道祖境，方可引动超脱之劫...'
  const fight = () => refused([barred]) || actAndCheck(duel, 2600)
  return card({ title: '超脱之劫' }, [
    button(labelOf(info), fight, { ...PURPLE, greyed: !!barred }),
    list.map(({ dmg, tp }, i) =>
      row(`第 ${i + 1} 引`, `输出 ${fmtZl(dmg)} · 第 ${tierOf(dmg, save).tier} 档 ${tp}`, LINE),
    ),
    bestTp > 0 &&
      text(`此世定论 · 三引取最高 —— 第 ${bestTier} 档 ${bestTp} 因果（占标尺 ${bestPct}%）`, {
        ...REACHED,
        fit: true,
      }),
  ])
}

export function tierTable({ tiers, bestTp, bestTier }: TranscendInfo): Block {
  const tierRow = (from: number, i: number) => {
    const tier = i + 1
    const style = bestTp > 0 && tier === bestTier ? REACHED : LINE
    const words = row(`第 ${tier} 档 · 占标尺 ≥ ${from}%`, `${karmaOfTier(tier)} 因果`, style)
    const fill = i % 2 === 0 ? GROUND.quiet : undefined
    const border = style === REACHED ? INK.good : undefined
    return onGround(inset(words, GAP.near, GAP.tight), { fill, border, radius: RADIUS.tag })
  }
  return card({ title: '十档 · 天地因果' }, [
    note(
      '档位取决于输出占「当世标尺」的比例 —— 标尺取该世满配一世的期望输出，世数越高、九转承继档位越高，标尺越厚。',
    ),
    stack(tiers.map(tierRow), 2),
  ])
}
