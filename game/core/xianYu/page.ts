// All that the screen of the exploration shows.
import { djjOf } from '../config'
import { daoYunOf } from '../jinXing'
import { wholePercent } from '../numbers'
import type { Save } from '../save'
import * as tianShi from '../tianShi'
import { isXian } from '../unit'
import { lvOf } from '../xianZhi'
import { type Destination, LAYER_NAME, type Mechanic, OUT_NAME } from './board'
import { dongFrag, jieCost } from './destinations'
import { daoYunPreview, deCapped, deGain, deOf, deWord, fragGain, fragOf, stelePct } from './income'
import { beiFull, choicesOf, exhausted, jieLeft, maiLeft, maiOpen, youliLeft, youliMax } from './journey'
import * as N from './numbers'
import { canEnterLayer, currentLayer, layerDjjOf, layerMul, sealNeedOf, state } from './record'

/** What a destination would pay now, in one line. */
export function summaryOf(save: Save, out: Destination): string {
  const mul = layerMul(save)
  // The multiplier goes in separately, but the product is rounded once, as in `grantDaoYun`; the
  // preview thus matches what a visit credits without a won duel.
  const daoYun = (n: number) => `道韵 +${daoYunPreview(save, n, mul)}`
  const frag = (n: number) => `仙宝碎片 +${fragGain(save, n * mul)}`
  // Without a default branch, a destination added to OUT_NAME but not handled here fails the type
  // check under strict null checks.
  switch (out) {
    case 'yu': {
      const virtue = `${deWord(save)} +${deGain(save, N.YU_DE * mul)}`
      // The amounts are those of the visit alone. Spoils of a duel are left out and only its
      // chance is told, 0.7 as 70%.
      return `${daoYun(N.YU_DAOYUN)} · ${virtue}（${wholePercent(N.YU_DUEL_CHANCE)}% 附加斗法）`
    }
    case 'dong':
      // Fortune is named without a number because `settleDong` rolls it, between one and three
      // times its base.
      return `机缘 · ${frag(dongFrag(save))} · 高阶材料`
    case 'jie':
      // Shows the full price, 10 years or 20 once the layer is cleared, even to a player who has
      // fewer and would pay only those. The cost does not grow with the layer.
      return `${daoYun(N.JIE_DAOYUN)} · 道龄 −${jieCost(save)}（每日 ≤${N.JIE_DAILY_MAX} 次）`
    case 'shi':
      return '择一而市：仙德 / 碎片 → 道韵 · 仙材 · 仙碑'
    case 'mai':
      return `${daoYun(N.MAI_DAOYUN)} · ${frag(N.MAI_FRAG)}（每日 ≤${N.MAI_DAILY_MAX} 次）`
    case 'bei':
      return `道韵产出 +${stelePct(save, 1)}%（各渠道 · 可叠 ${N.BEI_MAX} 次 · 换层留 ${N.BEI_KEEP} 次）`
  }
}

export interface Choice {
  key: Destination
  name: string
  summary: string
  /**
   * A full destination still appears among the choices, and `explore` refuses it. For the fair
   * this stays false even at full stele stacks, since its other two wares can still be bought.
   */
  full: boolean // its own limit is reached
}

/**
 * Everything is worked out anew from the save on each call of `info`, so a copy kept across a
 * journey is out of date.
 */
export interface ExplorationInfo {
  open: boolean
  djj: number
  layer: number
  layerName: string
  layerCount: number
  layerNames: string[]
  layerMul: number
  layerDjj: number
  mechanic: Mechanic
  jieThreatNodes: number[]
  /**
   * Counted from 1, as are `layer` and the entries of `jieThreatNodes`; only the arrays `nodes`
   * and `layerNames` start at 0.
   */
  node: number
  nodeName: string
  nodeCount: number
  nodes: string[]
  choices: Choice[]
  seal: number
  sealNeed: number
  cleared: boolean
  clearedLayer: number
  lap: number
  lapTotal: number
  canNext: boolean // the next opening of the gate leads on
  nextNeed: number // seals of the next layer, 0 = there is none
  daoYunBuff: number // stele stacks
  /**
   * For all stacks held: 3 stacks at a layer multiplier of 2 give 0.05 × 2 × 3 × 100 = 30.
   */
  daoYunBuffPct: number
  beiPct: number // of one stack
  beiFull: boolean
  beiMax: number
  youliMax: number
  youliLeft: number
  jieLeft: number
  jieMax: number
  maiOpen: boolean
  maiLeft: number
  maiMax: number
  dongFrag: number
  daoYun: number
  /**
   * Virtue actually held. At the highest post new income becomes dao-yun, so this no longer grows
   * through `creditDe`, and `deWord` names the other currency.
   */
  xianDe: number
  deCapped: boolean
  deWord: string
  xianBaoFrag: number
  xianZhiLv: number
  tianShi: tianShi.TimingInfo
}

/**
 * Uses the same `exhausted` that refuses a journey, so the mark on the screen and the refusal
 * cannot disagree.
 */
function choiceOf(save: Save, key: Destination): Choice {
  return { key, name: OUT_NAME[key], summary: summaryOf(save, key), full: exhausted(save, key) !== null }
}

/**
 * The choices come from a generator seeded with day, layer, node and timing key. Opening the
 * screen again therefore shows the same offer, and it is the one `explore` checks a tap against.
 */
export function info(save: Save): ExplorationInfo {
  const { layer, node, seal, cleared, clearedLayer, lap, lapTotal, daoYunBuff } = state(save)
  const { name, mechanic, nodes } = currentLayer(save)
  return {
    open: isXian(save),
    djj: djjOf(save),
    layer,
    layerName: name,
    layerCount: LAYER_NAME.length,
    layerNames: LAYER_NAME,
    layerMul: layerMul(save),
    layerDjj: layerDjjOf(layer),
    mechanic,
    jieThreatNodes: N.JIE_THREAT_NODES,
    node,
    nodeName: nodes[node - 1].name,
    nodeCount: nodes.length,
    nodes: nodes.map(stop => stop.name),
    choices: choicesOf(save).map(key => choiceOf(save, key)),
    seal,
    sealNeed: sealNeedOf(save),
    cleared,
    clearedLayer,
    lap,
    lapTotal,
    canNext: canEnterLayer(save, layer + 1),
    nextNeed: layer < LAYER_NAME.length ? sealNeedOf(save) + N.SEAL_STEP : 0,
    daoYunBuff,
    daoYunBuffPct: stelePct(save, daoYunBuff),
    beiPct: stelePct(save, 1),
    beiFull: beiFull(save),
    beiMax: N.BEI_MAX,
    youliMax: youliMax(save),
    youliLeft: youliLeft(save),
    jieLeft: jieLeft(save),
    jieMax: N.JIE_DAILY_MAX,
    maiOpen: maiOpen(save),
    maiLeft: maiLeft(save),
    maiMax: N.MAI_DAILY_MAX,
    dongFrag: dongFrag(save),
    daoYun: daoYunOf(save),
    xianDe: deOf(save),
    deCapped: deCapped(save),
    deWord: deWord(save),
    xianBaoFrag: fragOf(save),
    xianZhiLv: lvOf(save),
    tianShi: tianShi.info(save),
  }
}
