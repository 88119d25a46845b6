// 传道法台: what the disciples give back. Nothing here takes a tap.
import { meritPtsMax } from '../../core/config'
import { CUT_MAX } from '../../core/daDao'
import type { Save } from '../../core/save'
import {
  GEN_NAMES,
  type Info,
  MERIT_DIV,
  type MeritTier,
  meritDjj,
  meritTierOf,
  meritTiers,
  meritW,
} from '../../core/zhutian'
import {
  type Block,
  type Blocks,
  card,
  divider,
  GAP,
  INK,
  ink,
  NOTE,
  note,
  row,
  stack,
  text,
} from '../../screen'

/**
 * Both lines show figures already worked out in `aid`; the card computes nothing itself. The caps
 * stand beside them because each bonus shares its limit with the one from merit.
 */
function aidCard({ immortal, aid }: Info): Block {
  const aids = [
    `A 焚韵参道降耗\u3000−${aid.cut}%（与功德合计封顶 −${CUT_MAX}%）`,
    `B 入定悟道额外\u3000+${aid.extra} 条（与功德合计封顶 +${aid.extraCap}）`,
  ]
  return card({ title: '弟子成仙 · 大道助力', right: ink(`成仙名单 ${immortal} 名`, INK.purple, true) }, [
    aids.map(each => text(each, { color: INK.good, fit: true })),
    note(
      '助力随「成仙名单」人数与其境界增长（境界越高助力越大），与教化功德并列叠加；名单弟子不占名额、仍可培养提升战力，只加速获取、不降突破门槛。',
    ),
  ])
}

/**
 * The current tier passes its points as a plain string, so the gold bold look covers the whole
 * row. The others hand in a weak-coloured span for the points alone.
 */
function tierRow({ pct, pts }: MeritTier, current: boolean): Block {
  if (current) return row(`+${pct}%（当前）`, String(pts), { color: INK.gold, bold: true })
  return row(`+${pct}%`, ink(String(pts), INK.weak))
}

/**
 * `current` is a position in the list that `meritTiers` returns for the same save, so
 * `meritTierOf` and `meritTiers` must keep the same order or the wrong row turns gold.
 */
function meritCard(save: Save, { merit, meritPct, meritCap }: Info): Block {
  const current = meritTierOf(save)
  // Each tier brings the divider above it, and the one after `tiers` in the stack closes the
  // table.
  const tiers = meritTiers(save).map((tier, i) => [divider, tierRow(tier, i === current)])
  // `GEN_NAMES` and `meritW` are read at the same index, so the two must stay in step.
  const weights = GEN_NAMES.map((name, gen) => `${name} ${meritW[gen]}`).join(' / ')
  const right = ink(`当前 +${meritPct.toFixed(1)}%（${merit} 点）`, INK.gold, true)
  return card({ title: '教化功德档位', right }, [
    stack([row('加成', '所需功德点', NOTE), tiers, divider], GAP.tight),
    note('功德点 = 在门 / 成仙名单弟子的「资质权重 × 境界系数 × 种族修正」之和，入名单时另赠一次。'),
    note(
      `资质权重\u3000${weights}；境界系数\u3000炼气 ${meritDjj[0]} → 渡劫 ${meritDjj[9]} → 道祖 ${meritDjj[14]}（稀有族另有修正）。`,
    ),
    note(
      `每 ${MERIT_DIV} 功德点 = +1%（本世上限 +${meritCap}%，上限随周目提升、${meritPtsMax} 点封顶）；` +
        '产出（道韵 / 仙德 / 仙宝碎片）/ 总战力 / 大道 三向共用同一 X%。',
    ),
  ])
}

export function altarTab(save: Save, info: Info): Blocks {
  return [aidCard(info), meritCard(save, info)]
}
