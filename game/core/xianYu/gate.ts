// 天门: the gate at the end of a layer. It opens on every lap on which the seals are complete.
import { djjOf } from '../config'
import { gainJiYuan } from '../economy'
import type { Save, XianYu } from '../save'
import { num } from '../unit'
import { passesTrial } from './duels'
import { creditDe, deWord, grantDaoYun } from './income'
import {
  BEI_KEEP,
  LAP_DE,
  LAP_JIYUAN_MUL,
  TRIAL_DAOYUN,
  TRIAL_DE,
  TRIAL_FOE_NAME,
  TRIAL_JIYUAN_MUL,
} from './numbers'
import { canEnterLayer, currentLayer, layerMul, sealNeedOf, state } from './record'

/** A visit of the gate, told of the layer that it ends. */
export interface Gate {
  opened: boolean
  layer: number
  layerName: string
  /**
   * Seals held when the gate was reached. Entering the next layer sets the record to 0 but leaves
   * this number as it was.
   */
  seal: number
  need: number
  /**
   * Counts this opening too; a gate that stayed shut reports the laps made before.
   */
  lap: number
  first: boolean // the layer was cleared by this opening
  jiYuan: number
  de: number
  /**
   * Absent where the layer has no trial, and also when too few seals kept the trial from being
   * fought.
   */
  trial?: 'win' | 'lose'
  daoYun?: number // of a won trial
  // Where the player moved on:
  enteredLayer?: number
  enteredLayerName?: string
  enteredSealNeed?: number
}

/**
 * With a `djjOf` of 3 and a layer multiplier of 2 this is 20 × 8 × 2 = 320, before whatever
 * `gainJiYuan` makes of it.
 */
const lapFortune = (save: Save) => LAP_JIYUAN_MUL * 2 ** djjOf(save) * layerMul(save)

/**
 * Credits at once and answers the amounts credited, so it must run once per opening, and before
 * the next layer raises the multiplier.
 */
function payLap(save: Save): Partial<Gate> {
  return {
    jiYuan: gainJiYuan(save, lapFortune(save), '仙域·巡天'),
    de: creditDe(save, LAP_DE * layerMul(save)),
  }
}

/**
 * Takes the place of the lap reward and is not added to it: three times the fortune, 40 virtue
 * instead of 5, and dao-yun besides.
 */
function payTrial(save: Save): Partial<Gate> {
  return {
    trial: 'win',
    jiYuan: gainJiYuan(save, lapFortune(save) * TRIAL_JIYUAN_MUL, '仙域·终局试炼'),
    daoYun: grantDaoYun(save, TRIAL_DAOYUN * layerMul(save), '仙域探索 · 试炼'),
    de: creditDe(save, TRIAL_DE * layerMul(save)),
  }
}

function clearLayer(record: XianYu): Partial<Gate> {
  // Must be read before the flag is set, or no opening would count as the first.
  const first = !record.cleared
  record.cleared = true
  // The maximum keeps the highest layer ever cleared, even if the current one is lower.
  record.clearedLayer = Math.max(record.clearedLayer, record.layer)
  record.lap++
  record.lapTotal++
  record.node = 1
  return { opened: true, first, lap: record.lap }
}

function enterNextLayer(save: Save, record: XianYu): Partial<Gate> {
  const layer = record.layer + 1
  // Cuts the stele stacks to what may be carried over: 3 become 1, while 0 stays 0.
  const daoYunBuff = Math.min(record.daoYunBuff, BEI_KEEP)
  Object.assign(record, { layer, seal: 0, lap: 0, cleared: false, daoYunBuff })
  // Name and seal count are looked up after the record has changed, so they describe the new
  // layer.
  return { enteredLayer: layer, enteredLayerName: currentLayer(save).name, enteredSealNeed: sealNeedOf(save) }
}

export function openTianMen(save: Save, record: XianYu = state(save)): Gate {
  // Copied out before anything changes, because the result tells of the layer being left.
  const { layer, seal, lap } = record
  const { name: layerName, mechanic } = currentLayer(save)
  const need = sealNeedOf(save)
  const shut: Gate = { opened: false, layer, layerName, seal, need, lap, first: false, jiYuan: 0, de: 0 }
  if (seal < need) return shut
  // A lost trial returns before the record is touched, so the seals stay and the next lap may try
  // again. `explore` sends the player back to node 1.
  if (mechanic === 'trial' && !passesTrial(save)) return { ...shut, trial: 'lose' }
  // Later spreads replace the zeros of `shut`. They are evaluated from left to right, so the layer
  // is marked as cleared before the reward is paid.
  const opened = { ...shut, ...clearLayer(record), ...(mechanic === 'trial' ? payTrial(save) : payLap(save)) }
  // Asked only after the layer is cleared and paid. If the answer is no, the player stays and can
  // open this gate again with the same seals.
  return canEnterLayer(save, layer + 1) ? { ...opened, ...enterNextLayer(save, record) } : opened
}

export function gateLines(save: Save, gate: Gate): string[] {
  // Has to come before the check of `opened`, which is false here too; otherwise a lost trial
  // would be told as a lack of seals.
  if (gate.trial === 'lose')
    return [`终局试炼失败：不敌${TRIAL_FOE_NAME}，天门未开，回到起点重走本层（仙印保留）...`]
  if (!gate.opened) return [`天门未开（仙印不足 ${gate.seal}/${gate.need}），回到起点重走本层...`]
  const cleared = `第 ${gate.layer} 层天「${gate.layerName}」已通`
  const fortune = `机缘 +${num(save, gate.jiYuan)}`
  const virtue = `${deWord(save)} +${gate.de}`
  if (gate.trial === 'win') {
    const reward = `（试炼奖励：${fortune} · 道韵 +${gate.daoYun} · ${virtue}）`
    return [`终局试炼通过！战胜${TRIAL_FOE_NAME}，${cleared}${reward}`]
  }
  // The first opening announces the cleared layer, later ones the lap number, so the second
  // opening in a layer reads as lap 2.
  const opening = `天门开启！${gate.first ? cleared : `巡游第 ${gate.lap} 圈`}（巡天奖励：${fortune} · ${virtue}）`
  if (!gate.enteredLayer) return [opening]
  return [
    opening,
    `已踏入第 ${gate.enteredLayer} 层天「${gate.enteredLayerName}」（需 ${gate.enteredSealNeed} 枚仙印通层）`,
  ]
}
