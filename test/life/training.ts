// What the goods in the bags are good for: beasts, body, natal treasure, roots, equipment and pills.

import * as body from '../../game/core/body'
import { djjOf, wuXingVals } from '../../game/core/config'
import * as destiny from '../../game/core/destiny'
import { EQUIP_LETTERS, getGoods, parseBag, parseCode, qdOf, slotOf } from '../../game/core/items'
import { range, sum } from '../../game/core/numbers'
import * as pet from '../../game/core/pet'
import type { ItemCode, Save } from '../../game/core/save'
import { canUseDanYao, equip, isCapped, pillOf, refreshZhanLi, useDanYao } from '../../game/core/xiuwei'
import * as craft from '../../game/pkgPlay/core/craft'
import * as spirit from '../../game/pkgPlay/core/spirit'
import { best, repeat } from './habits'

const BEASTS = range(pet.LC_NAMES.length)

/** 青龙 is served first: its luck makes the treasure hunt pay. */
export function feedBeasts(save: Save): void {
  for (const beast of BEASTS) {
    repeat(() => pet.upgrade(save, beast, pet.candidates(save, pet.levelOf(save, beast)).at(-1)?.code))
  }
}

/** What the body's tiers still ask for, up to the player's realm. */
export function bodyMaterials(save: Save): ItemCode[] {
  return body
    .levelsOf(save)
    .flatMap((level, dex) => range(djjOf(save) - level, level + 1).flatMap(next => body.materials(dex, next)))
}

/** A transfer pill makes a missing piece from a spare one of the same realm and quality. */
function recastInto(save: Save, target: ItemCode, wanted: ItemCode[]): void {
  const spare = craft
    .zhuanLingCandidates(save, 'zhuanling')
    .filter(({ code, count }) => count > Number(wanted.includes(code)))
    .find(({ code }) => craft.zhuanLingOptions(code).some(option => option.code === target))
  const [pill] = craft.zhuanLingPills(save, parseCode(target)!.tier)
  if (spare && pill) craft.zhuanLing(save, spare.code, pill.code, target)
}

export function refineBody(save: Save): void {
  for (const { dex, mats, limitMsg } of body.info(save)) {
    const wanted = mats.map(mat => mat.code)
    for (const { code, have } of mats) if (!have && !limitMsg) recastInto(save, code, wanted)
    repeat(() => body.upgrade(save, dex))
  }
}

/** With the plainest goods only: all the finer ones are needed elsewhere. */
export function refineNatal(save: Save): void {
  for (const { code } of destiny.materialsFor(save, djjOf(save)).reverse()) {
    if (qdOf(code) === 0) repeat(() => destiny.refine(save, code))
  }
  for (const { code } of destiny.zhuanLingDans(save, 1)) repeat(() => destiny.zhuanLing(save, code))
  refreshZhanLi(save)
}

/** An element above 100 is never lowered again, and the ascension asks for five of them. */
const worthOfElements = (values: number[]) =>
  sum(values.filter(value => value > 100)) * 100 + Math.max(...values)

function isImprovement(save: Save): boolean {
  const rare = [spirit.yiLingInfo(save), spirit.xianLingInfo(save)].find(group => group.pend.has)
  if (rare) return rare.pend.val > rare.list[rare.pend.idx].val
  const now = wuXingVals(save)
  const then = save.lingGen.max.map((drawn, dex) => (now[dex] > 100 ? Math.max(drawn, now[dex]) : drawn))
  return worthOfElements(then) > worthOfElements(now)
}

/** One try with each kind of pill of the player's realm. */
export function reshapeRoots(save: Save, spare: (code: ItemCode) => boolean): void {
  for (const { code, tier } of spirit.sldList(save)) {
    if (tier < djjOf(save) || !spare(code)) continue
    if (spirit.chongSu(save, code).ok && isImprovement(save)) spirit.wenGu(save)
  }
}

export function dress(save: Save): void {
  const power = (code: ItemCode) => getGoods(code).zhanli
  const wardrobe = parseBag(save.equipBag).map(entry => entry.code)
  save.usingEquip.forEach((worn, slot) => {
    const fitting = wardrobe.filter(code => slotOf(code) === EQUIP_LETTERS[slot])
    const finest = best(fitting, power)
    if (finest && power(finest) > power(worn)) equip(save, finest)
  })
}

/** The pills that can be taken, the strongest first. */
function pillsOf(save: Save) {
  return parseBag(save.danYaoBag)
    .filter(({ code }) => canUseDanYao(code))
    .map(({ code }) => ({ ...pillOf(code)!, code }))
    .sort((a, b) => b.tier - a.tier || b.qd - a.qd)
}

/** A mortal's pills have no limit, but they sell well: no more are taken than `need` asks for. */
export function takeMortalPills(save: Save, need: number, spare: (code: ItemCode) => boolean): void {
  for (const { code, kind, tier } of pillsOf(save)) {
    if (kind !== 'xiuWei' || tier < djjOf(save)) continue
    repeat(() => save.xiuWei.xiuWei < need && spare(code) && useDanYao(save, code))
  }
}

export function takeDailyPills(save: Save, spare: (code: ItemCode) => boolean): void {
  for (const { code, kind } of pillsOf(save)) {
    if (isCapped(kind) || kind === 'xiFa') repeat(() => spare(code) && useDanYao(save, code))
  }
}
