/**
 * 天降神器: heavenly artifacts. A slot fills a little every day; for 100 of it the player chooses an artifact and
 * holds it until the next operation of its kind uses it up for a single boon, or until the next day's first start.
 */
import { isToday } from './allowance'
import { daoXingBaguaMul, djjOf, xianYuOpenDjj } from './config'
import { effDay } from './day'
import { upgradeQuality } from './pet'
import { next } from './random'
import { recordOf, textOf, wholeFrom, wholeIn } from './repair'
import { type Refusal, refuse } from './result'
import type { ItemCode, Save, TianShenQi } from './save'
import { LEGACY_SHEN_QI, SHEN_QI, type ShenQi, type ShenQiKind, XIAN_SHEN_QI } from './tianShenQi/artifacts'

export * from './tianShenQi/artifacts'

/** What a choice costs. The slot itself has no limit. */
export const SLOT_FULL = 100

/** 蜕凡期, where the slot doesn't move yet. */
export const TUO_FAN_DJJ = 0
/** A mortal's daily chance of a whole choice at once. */
export const RATE = 0.1
/** What the other days bring, by major realm. */
const SLOT_PER_MISS = [20, 20, 20, 20, 40, 60, 80, 100, 100, 100]

export const XIAN_DJJ = xianYuOpenDjj
/** What every day brings for each immortal realm reached. */
export const XIAN_SLOT_STEP = 20

const ALL = [...SHEN_QI, ...XIAN_SHEN_QI, ...LEGACY_SHEN_QI]

/** What the main screen shows; the texts are empty while nothing is held. */
interface ShenQiView {
  on: boolean
  code: string
  name: string
  effect: string
  slot: number
  pendingPick: boolean
}

function ensure(save: Save): TianShenQi {
  const stored = recordOf(save.tianShenQi)
  save.tianShenQi = Object.assign(stored, {
    date: textOf(stored.date),
    code: textOf(stored.code),
    slot: slotOf(save),
  })
  return save.tianShenQi
}

function byCode(code?: string): ShenQi | null {
  return ALL.find(artifact => artifact.code === code) ?? null
}

/** What the player's world has to choose from. */
export function poolOf(save: Save): readonly ShenQi[] {
  return djjOf(save) < XIAN_DJJ ? SHEN_QI : XIAN_SHEN_QI
}

export function slotOf(save: Save): number {
  return wholeFrom(0, save.tianShenQi?.slot)
}

export function pendingPick(save: Save): boolean {
  return slotOf(save) >= SLOT_FULL
}

/** The held artifact. */
export function cur(save: Save): ShenQi | null {
  return byCode(save.tianShenQi?.code)
}

export function hasKind(save: Save, kind: ShenQiKind): boolean {
  return cur(save)?.kind === kind
}

export function state(save: Save): ShenQiView {
  const held = cur(save)
  const { code, name, effect } = held ?? { code: '', name: '', effect: '' }
  return { on: !!held, code, name, effect, slot: slotOf(save), pendingPick: pendingPick(save) }
}

export function slotPerMissOf(djj: number): number {
  return SLOT_PER_MISS[wholeIn(0, SLOT_PER_MISS.length - 1, djj)]
}

/** Only a mortal draws. */
function dayGain(djj: number): number {
  if (djj >= XIAN_DJJ) return XIAN_SLOT_STEP * (djj - XIAN_DJJ + 1)
  return next() < RATE ? SLOT_FULL : slotPerMissOf(djj)
}

/** At every start. The first one of a day voids the held artifact and fills the slot. */
export function roll(save: Save): void {
  const djj = djjOf(save)
  if (djj <= TUO_FAN_DJJ) return
  const record = ensure(save)
  if (isToday(record.date)) return
  record.date = effDay(record.date)
  record.code = ''
  record.slot += dayGain(djj)
}

/** Answers with the slot. */
export function addSlot(save: Save, n: number): number {
  const gain = wholeFrom(0, n)
  if (gain > 0) ensure(save).slot += gain
  return slotOf(save)
}

function baguaBurns({ daoXingDay }: Save): boolean {
  return daoXingDay?.mul === daoXingBaguaMul && isToday(daoXingDay.date)
}

export function canChoose(save: Save, code: string): { ok: true } | Refusal {
  if (!pendingPick(save)) return refuse('神器槽未满 100%，暂不可自选...', 'slot')
  const artifact = byCode(code)
  if (!artifact) return refuse('该神器编码不合法...', 'code')
  if (!poolOf(save).includes(artifact)) return refuse('该神器不属当前境界可选范围...', 'pool')
  if (cur(save) === artifact) return refuse(`已持有「${artifact.name}」，用掉后再选...`, 'held')
  if (artifact.kind === 'bagua' && baguaBurns(save))
    return refuse('八卦炉今日加成已生效，明日再来...', 'baguaDay')
  return { ok: true }
}

/** The chosen artifact, which replaces a held one; null where `canChoose` refuses. */
export function choose(save: Save, code: string): ShenQi | null {
  if (!canChoose(save, code).ok) return null
  const record = ensure(save)
  record.slot -= SLOT_FULL
  record.code = code
  return cur(save)
}

/** Uses the held artifact up. */
export function consume(save: Save): void {
  if (save.tianShenQi?.code) save.tianShenQi.code = ''
}

/** Uses an artifact of the kind up and answers with it; null when none is held. */
export function useKind(save: Save, kind: ShenQiKind): ShenQi | null {
  const held = cur(save)
  if (held?.kind !== kind) return null
  consume(save)
  return held
}

export function applyMul(save: Save, kind: ShenQiKind, value: number): number {
  return value * (useKind(save, kind)?.mul ?? 1)
}

/** Whether 东皇钟 pays for a meditation, which uses it up. */
export function dingFree(save: Save): boolean {
  return useKind(save, 'dading') !== null
}

/**
 * Raises a code by one quality when an artifact of the kind is held. That uses it up, even where the code can't rise.
 * `upFn` raises codes that are no items.
 */
export function upQuality(
  save: Save,
  code: ItemCode,
  kind: ShenQiKind,
  upFn: (code: ItemCode) => ItemCode = upgradeQuality,
): ItemCode {
  return useKind(save, kind) ? upFn(code) : code
}
