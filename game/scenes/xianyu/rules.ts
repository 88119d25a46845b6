// The small print under the exploration.
import { xianYuPickCount, xianYuYouliBase, xianYuYouliMax } from '../../core/config'
import { BEI_KEEP, type ExplorationInfo } from '../../core/xianYu'
import { type Block, notes } from '../../screen'

/**
 * Fills four paragraphs of rules with the current layer's figures and the configured limits. Other
 * numbers, such as the post levels and the range of seals per layer, are plain text and must be
 * changed by hand when the rules change. The closing remark on layer 3 names layer 4, and appears
 * only if canNext holds.
 */
export function rules({
  youliMax,
  sealNeed,
  layer,
  layerMul,
  beiPct,
  beiMax,
  canNext,
}: ExplorationInfo): Block {
  return notes([
    `· 每日游历 ${youliMax} 次（基础 ${xianYuYouliBase} ·「仙门开日」+1〔仙职 ≥7 级天时翻倍〕· 仙职 8 级 +1 · 封顶 ${xianYuYouliMax}）；每次从本节点去向中按权重抽 ${xianYuPickCount} 个，点选即结算并前进（8 级起追加「仙脉」→ 四选一）。`,
    `· 仙印四途：「遇仙·斗法胜」「劫余·残影胜」各 +1；升仙道台「越境 / 超境论道」胜 +1；真仙境战胜生命禁区「荒天帝」+1（金仙境起不再给）。于「天门」集满 ${sealNeed} 枚（逐层 3 ~ 7）即通层，回起点进入巡游。`,
    `· 正产出随层数放大（本层 ×${layerMul}，道龄代价不乘）；仙碑加成作用于各道韵产出渠道（不止仙域：仙府产出与溢出 · 升仙道台 · 三界四洲皆享），本层 +${beiPct}%/次 · 上限 ${beiMax} 次 · 换层保留 ${BEI_KEEP} 次；巡游中亦保留，且巡游时劫余道龄代价翻倍。`,
    `· 通层且境界达标（层 2 起需对应大境界）方可上一层；线性推进、机制各异，已通下层不回访${canNext ? `（当前可进第 ${layer + 1} 层）` : ''}。`,
  ])
}
