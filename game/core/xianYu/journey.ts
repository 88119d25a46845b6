// One journey: what is offered at a node, whether the player may go, and the way on to the next node.
import { senseStar } from '../afterAction'
import { countToday, leftToday } from '../allowance'
import { xianYuPickCount, xianYuYouliBase, xianYuYouliMax } from '../config'
import { effDay } from '../day'
import { hashStr, mulberry32, rollWeighted } from '../random'
import { done, type Refusal, type Result, refuse } from '../result'
import type { Save } from '../save'
import { jieWeightMul, keyOf, youliAdd } from '../tianShi'
import { isXian } from '../unit'
import { lvOf } from '../xianZhi'
import { type Destination, OUT_ALL, OUT_NAME } from './board'
import { fairObjection, type Outing, SETTLE, settleJieThreat } from './destinations'
import { type Gate, gateLines, openTianMen } from './gate'
import { stelePct } from './income'
import { BEI_KEEP, BEI_MAX, JIE_DAILY_MAX, JIE_THREAT_NODES, MAI_DAILY_MAX, MAI_LV } from './numbers'
import { currentLayer, state } from './record'

interface Journey {
  out: Destination
  outName: string
  node: number // where it was made
  ev: Outing
  tianmen: Gate | null
}

export function maiOpen(save: Save): boolean {
  return lvOf(save) >= MAI_LV
}

export function youliMax(save: Save): number {
  return Math.min(xianYuYouliBase + youliAdd(save) + (maiOpen(save) ? 1 : 0), xianYuYouliMax)
}

export function youliLeft(save: Save): number {
  return leftToday(state(save), youliMax(save), 'used')
}

export const jieLeft = (save: Save) => leftToday(state(save).jie, JIE_DAILY_MAX)
export const maiLeft = (save: Save) => leftToday(state(save).mai, MAI_DAILY_MAX)
export const beiFull = (save: Save) => state(save).daoYunBuff >= BEI_MAX

/** The offer of the current node. It has a generator of its own, so it stays the same all day. */
export function choicesOf(save: Save): Destination[] {
  const { date, layer, node } = state(save)
  const { w } = currentLayer(save).nodes[node - 1]
  const weightOf = (out: Destination) => (w[out] ?? 0) * (out === 'jie' ? jieWeightMul(save) : 1)
  const rng = mulberry32(hashStr([effDay(date), layer, node, keyOf(save)].join(':')))
  const pool = OUT_ALL.filter(out => weightOf(out) > 0)
  const offer: Destination[] = []
  while (offer.length < xianYuPickCount && pool.length > 0) {
    offer.push(...pool.splice(rollWeighted(pool.map(weightOf), rng), 1))
  }
  return maiOpen(save) ? [...offer, 'mai'] : offer
}

/** Why a destination cannot be visited any more, today or in this layer. */
export function exhausted(save: Save, out: Destination): Refusal | null {
  if (out === 'jie' && jieLeft(save) === 0) {
    return refuse(`今日劫余已满（每日 ${JIE_DAILY_MAX} 次），换一个去向...`, 'jie')
  }
  if (out === 'mai' && maiLeft(save) === 0) {
    return refuse(`今日仙脉已探满（每日 ${MAI_DAILY_MAX} 次），换一个去向...`, 'mai')
  }
  if (out === 'bei' && beiFull(save)) {
    const pct = stelePct(save, BEI_MAX)
    return refuse(`本层仙碑已参悟至上限（+${pct}% · 换层保留 ${BEI_KEEP} 次），换一个去向...`, 'bei')
  }
  return null
}

function refusalOf(save: Save, out: Destination, pick?: string): Refusal | null {
  if (!isXian(save)) return refuse('需晋升真仙境方可游历仙域...', 'locked')
  if (youliLeft(save) === 0) return refuse('今日游历次数已用尽，明日再来...', 'used')
  if (!choicesOf(save).includes(out)) return refuse('当前节点没有该去向...', 'choice')
  if (out !== 'shi') return exhausted(save, out)
  if (!pick) return refuse('仙市：择一而市（仙德兑道韵 / 碎片换仙材 / 仙德续仙碑）...', 'pick')
  const objection = fairObjection(save, pick)
  return objection ? refuse(objection, 'shi') : null
}

/** The journey alone. The fair is refused with the reason 'pick' until `pick` says what to buy there. */
export function explore(save: Save | null, out: Destination, pick?: string): Result<Journey> {
  if (!save) return refuse('尚无法游历仙域...', 'locked')
  const refusal = refusalOf(save, out, pick)
  if (refusal) return refusal
  const record = state(save)
  const { node } = record
  const { nodes, mechanic } = currentLayer(save)
  countToday(record, 1, 'used')

  const ev = SETTLE[out](save, pick)
  if (mechanic === 'threat' && JIE_THREAT_NODES.includes(node)) ev.lines.push(settleJieThreat(save))
  const tianmen = node === nodes.length ? openTianMen(save, record) : null
  record.node = tianmen ? 1 : node + 1

  const outName = OUT_NAME[out]
  const lines = [
    `【${nodes[node - 1].name}·${outName}】`,
    ...ev.lines,
    ...(tianmen ? gateLines(save, tianmen) : []),
  ]
  return done(lines.join('\n'), { out, outName, node, ev, tianmen })
}

/** What a tap on a destination does: the journey, and after it the chance of a star. */
export function travel(save: Save, out: Destination, pick?: string): Result<Journey> {
  const journey = explore(save, out, pick)
  if (!journey.ok) return journey
  return { ...journey, msg: [journey.msg, ...senseStar(save, 'xianyu').lines].join('\n') }
}
