// The nodes of the current layer, and what sets the layer apart.
import * as xianYu from '../../core/xianYu'
import { type Block, type Cell, card, cells, GROUND, INK, note, SIZE, stack, TITLE, text } from '../../screen'

/**
 * Draws the layer as a row of nodes under a title, with hints on its rules below. route numbers
 * the nodes from 1 and lets stop style each by its place relative to the player's node. The hint
 * on the layer's mechanic comes from MECHANICS.
 */
const PASSED = { fill: GROUND.greyed, color: '#B0ACA4' }
const THREAT = { fill: '#FBEAE7', color: INK.bad }

/**
 * A layer without a mechanic has the empty key and an empty text, which route leaves out of the
 * hints.
 */
const MECHANICS: Record<xianYu.Mechanic, string> = {
  '': '',
  shi: '本层另有去向「仙市」：择一而市（仙德兑道韵 / 碎片换仙材 / 仙德续仙碑）',
  threat: `本层节点 ${xianYu.JIE_THREAT_NODES.join(' / ')} 将强制降临「天劫」（道龄 −${xianYu.JIE_THREAT_COST} → 道韵 +${xianYu.JIE_THREAT_DAOYUN}）`,
  mirror: `本层附加斗法对手为「自身镜像 ×${xianYu.MIRROR_FOE_MUL}」：胜则本次产出 ×${xianYu.MIRROR_WIN_MUL}`,
  trial: `仙印集满后须通过「终局试炼」（战${xianYu.TRIAL_FOE_NAME}）方可通层`,
}

/**
 * A threat's border wins over the gold of the last node. The fill goes by position first: standing
 * on node 3, nodes 1 and 2 look passed even if threatened, and only a threatened node from 4 on
 * gets the red fill.
 */
function stop(page: xianYu.ExplorationInfo, label: string, node: number): Cell {
  const threatened = page.mechanic === 'threat' && page.jieThreatNodes.includes(node)
  const border = threatened ? INK.bad : node === page.nodeCount ? INK.gold : undefined
  const marked = { label, border, dashed: true }
  if (node === page.node) return { ...marked, fill: INK.text, color: INK.white, bold: true }
  if (node < page.node) return { ...marked, ...PASSED }
  return threatened ? { ...marked, ...THREAT } : marked
}

export function route(page: xianYu.ExplorationInfo): Block {
  const { layer, layerName, nodeCount, nodes, cleared, lap, canNext, sealNeed, mechanic } = page
  // Conditions that fail leave false in the list, and the filter drops it before the join would
  // print it as a word.
  const title = [
    `第 ${layer} 层天 · ${layerName}（${nodeCount} 节点）`,
    cleared && ` · 巡游第 ${lap} 圈`,
    canNext && ' · 已可进下一层',
  ]
  const hints = [`「天门」为通层校验点：集满 ${sealNeed} 枚仙印方可开启`, MECHANICS[mechanic]]
  return card({}, [
    text(title.filter(Boolean).join(''), { ...TITLE, fit: true }),
    cells(
      nodes.map((name, i) => stop(page, name, i + 1)),
      { size: SIZE.note, height: 56 },
    ),
    stack(
      hints.map(hint => hint && note(hint)),
      0,
    ),
  ])
}
