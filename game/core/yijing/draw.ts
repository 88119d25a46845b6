// 意境感悟: the draw of an ordinary intent, paid in fortune.
import { markYjPz } from '../achieve'
import { XUAN_WU } from '../config'
import { rollInt } from '../draws'
import { getJiYuan, spendJiYuan } from '../economy'
import { haoYun, SKILL_NAME } from '../pet'
import { rollWeighted, type Weights } from '../random'
import { done, type Refusal, type Result, refuse } from '../result'
import type { Save } from '../save'
import { upQuality } from '../tianShenQi'
import { num } from '../unit'
import { qdUp } from '../xianZhi'
import { type IntentCode, type IntentInfo, infoOf, makeCode, parseCode, XIAN_PZ } from './codes'
import { YJ_PZS } from './names'
import { isOpen, saveState, state } from './slots'
import { addToStock } from './stock'

export const GANWU_COST = 100
export const GANWU_TEN = 10
/** Percent, by grade. */
export const GANWU_RATE: Weights = [70, 22, 4.8, 2.4, 0.8]
/** 保底: the draw that brings a pity counter this far is of its grade, 仙, 天 or 地, even if the roll was better. */
export const BAO_DI = [200, 80, 20]

const TIAN_PZ = 3

const CLOSED = '达到金丹期后开启元神意境...'
/** The player's 悟性 in the log, by grade. */
const PRAISE = ['惊人', '惊人', '惊人', '逆天', '惊天动地']

interface Drawn {
  info: IntentInfo
  boBao: string // the line for the log
}

interface DrawnTen {
  list: IntentInfo[] // in draw order
  cost: number
}

/** One grade up; 仙 is as far as it goes. */
function upgradePz(code: IntentCode): IntentCode {
  const intent = parseCode(code)
  return intent && intent.pz < XIAN_PZ ? makeCode(intent.wx, intent.pz + 1, intent.idx, intent.jy) : code
}

/** The draws until each pity counter fires, in the order of `BAO_DI`. */
export function baoDiLeft(save: Save): number[] {
  return state(save).baoDi.map((count, at) => Math.max(1, BAO_DI[at] - count))
}

/** The roll is always drawn; of the counters that are due, the best grade's overrules it. */
function rollGrade(baoDi: readonly number[]): number {
  const rolled = rollWeighted(GANWU_RATE)
  const due = baoDi.findIndex((count, at) => count >= BAO_DI[at])
  return due < 0 ? rolled : XIAN_PZ - due
}

/** A counter starts anew at the base grade and at every grade that a raise reached, but a raise to 地 is no 地. */
function settlePity(baoDi: readonly number[], base: number, final: number): number[] {
  const met = (pz: number) => pz === base || (pz >= TIAN_PZ && pz > base && pz <= final)
  return baoDi.map((count, at) => (met(XIAN_PZ - at) ? 0 : count))
}

/** The raises in their order: luck, the artifact, the end of a ten-draw, Providence. The first two leave an omen. */
function raise(save: Save, rolled: IntentCode, tail: boolean): { pz: number; omens: string } {
  const lucky = haoYun(save, rolled, XUAN_WU, upgradePz)
  const blessed = upQuality(save, lucky, 'yijing', upgradePz)
  const { pz } = parseCode(tail ? upgradePz(blessed) : blessed)!
  const luck = lucky === rolled ? '' : `${SKILL_NAME[XUAN_WU]}显灵，`
  const artifact = blessed === lucky ? '' : '伏羲琴显灵，'
  return { pz: qdUp(save, pz), omens: luck + artifact }
}

export function ganWu(save: Save, { tail = false } = {}): Result<Drawn> {
  if (!isOpen(save)) return refuse(CLOSED)
  if (!spendJiYuan(save, GANWU_COST, '意境感悟')) {
    return refuse(`机缘不足${num(save, GANWU_COST)}，无法感悟天地...`)
  }
  const record = state(save)
  const baoDi = record.baoDi.map(count => count + 1)
  const base = rollGrade(baoDi)
  const wx = rollInt(0, 4)
  const idx = rollInt(0, 4)
  const { pz, omens } = raise(save, makeCode(wx, base, idx, 0), tail)
  const info = infoOf({ wx, pz, idx, jy: 0 })
  addToStock(save, info.code, 1)
  markYjPz(save, pz)
  saveState(save, { ...record, baoDi: settlePity(baoDi, base, pz) })
  return done(`${omens}你感悟天地大道，领悟了——${info.fullName}！`, {
    info,
    boBao: `${omens}${save.userName}道友感悟天地大道，悟性${PRAISE[pz]}，领悟了——${info.fullName}!`,
  })
}

/** 仙阶 1 · 地阶 2 · 黄阶 7 */
function tally(list: readonly IntentInfo[]): string {
  return YJ_PZS.map((grade, pz) => ({ grade, count: list.filter(intent => intent.pz === pz).length }))
    .filter(({ count }) => count > 0)
    .map(({ grade, count }) => `${grade}阶 ${count}`)
    .reverse()
    .join(' · ')
}

/** Ten single draws, the last one a grade higher. */
export function ganWuTen(save: Save): Result<DrawnTen> | (Refusal & Pick<DrawnTen, 'list'>) {
  const cost = GANWU_COST * GANWU_TEN
  if (!isOpen(save)) return refuse(CLOSED)
  if (getJiYuan(save) < cost) return refuse(`机缘不足${num(save, cost)}，无法十连感悟天地...`)
  const list: IntentInfo[] = []
  while (list.length < GANWU_TEN) {
    const drawn = ganWu(save, { tail: list.length === GANWU_TEN - 1 })
    if (!drawn.ok) return { ...refuse(`十连中断：已领悟 ${list.length} 条，${drawn.msg}`), list }
    list.push(drawn.info)
  }
  return done(`十连感悟：${tally(list)}（末条已再升一档）`, { list, cost })
}
