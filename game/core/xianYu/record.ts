// Where the player stands. Only `state` and `sealUp` write; the readers bear a missing record as well.
import { djjOf, xianYuOpenDjj, xianYuSealNeed } from '../config'
import { dayCountOf, recordOf, textOf, wholeFrom, wholeIn } from '../repair'
import type { Save, XianYu } from '../save'
import { LAYERS, type Layer } from './board'
import { BEI_MAX, JIE_DAILY_MAX, LAYER_MUL_STEP, MAI_DAILY_MAX, SEAL_STEP } from './numbers'

/** A place on a way of `length` places; one beyond its ends is the first. */
function placeOf(value: unknown, length: number): number {
  const place = wholeFrom(1, value)
  return place <= length ? place : 1
}

function layerOf(save: Save): number {
  return placeOf(save.xianYu?.layer, LAYERS.length)
}

export function currentLayer(save: Save): Layer {
  return LAYERS[layerOf(save) - 1]
}

/** The factor on all gains. */
export function layerMul(save: Save): number {
  return LAYER_MUL_STEP ** (layerOf(save) - 1)
}

/** The major realm that a layer belongs to. */
export function layerDjjOf(layer: number): number {
  return xianYuOpenDjj + layer - 1
}

export function sealNeedOf(save: Save): number {
  return xianYuSealNeed + (layerOf(save) - 1) * SEAL_STEP
}

export function sealOf(save: Save): number {
  return wholeFrom(0, save.xianYu?.seal)
}

/** The highest layer ever cleared. Records from the time of a single layer only know `cleared`. */
export function clearedLayer(save: Save): number {
  return wholeIn(0, LAYERS.length, save.xianYu?.clearedLayer) || (save.xianYu?.cleared ? 1 : 0)
}

/** Openings of any gate. Those records only know `lap`. */
export function lapTotal(save: Save): number {
  return wholeFrom(0, save.xianYu?.lapTotal) || wholeFrom(0, save.xianYu?.lap)
}

/** A layer asks for its realm, and that the one before it is cleared. */
export function canEnterLayer(save: Save, layer: number): boolean {
  const exists = layer >= 1 && layer <= LAYERS.length
  return exists && clearedLayer(save) >= layer - 1 && djjOf(save) >= layerDjjOf(layer)
}

export function state(save: Save): Required<XianYu> {
  const stored = recordOf(save.xianYu)
  const record = Object.assign(stored, {
    layer: layerOf(save),
    node: placeOf(stored.node, currentLayer(save).nodes.length),
    seal: Math.min(sealOf(save), sealNeedOf(save)),
    lap: wholeFrom(0, stored.lap),
    cleared: Boolean(stored.cleared),
    clearedLayer: clearedLayer(save),
    lapTotal: lapTotal(save),
    daoYunBuff: wholeIn(0, BEI_MAX, stored.daoYunBuff),
    date: textOf(stored.date),
    used: wholeFrom(0, stored.used),
    jie: dayCountOf(stored.jie, JIE_DAILY_MAX),
    mai: dayCountOf(stored.mai, MAI_DAILY_MAX),
  })
  save.xianYu = record
  return record
}

/** One seal more; false when the layer's gate has all that it asks for. */
export function sealUp(save: Save, record: XianYu = state(save)): boolean {
  if (record.seal >= sealNeedOf(save)) return false
  record.seal++
  return true
}
