// What a disciple is born with: an aptitude (资质), a race and a name.

import { QD_XIAN } from '../config'
import { pickOne } from '../draws'
import { rollWeighted } from '../random'
import type { Recruit } from '../save'

export const GEN_NAMES = ['黄阶', '玄阶', '地阶', '天阶', '仙阶']
export const HEAVEN_GEN = 3
/** 仙: the top of aptitude, and of the qualities of treasure, body and mood. */
export const QD_MAX = QD_XIAN

/** The row of a table by aptitude; that of 黄 for what is no aptitude. */
export function byGen<Row>(table: readonly Row[], gen: unknown): Row {
  return table[typeof gen === 'number' ? Math.floor(gen) : 0] ?? table[0]
}

export function genName(gen: number): string {
  return byGen(GEN_NAMES, gen)
}

export interface Race {
  n: string
  w: number // percent of all candidates
  rare: boolean // is born one aptitude higher
  k?: number // factor on daily growth
  zl?: number // on power
  over?: number // on the chance of a step beyond the stable zone
  death?: number // on the daily chance to die
  merit?: number // on teaching merit
  lg?: number // points added to every raise of the root
  yj?: number // with any value: one more mood stage
  tr?: number // with any value: gifts of treasure come in pairs
}

/** Saves hold the indexes. */
export const RACES: readonly Race[] = [
  { n: '人族（普通人）', w: 28, rare: false, k: 1.1 },
  { n: '天人血统', w: 3, rare: true, k: 1.2 },
  { n: '狐族', w: 13, rare: false, yj: 1.3 },
  { n: '虎族', w: 12, rare: false, zl: 1.08 },
  { n: '狼族', w: 11, rare: false, over: 1.1 },
  { n: '龟族', w: 10, rare: false, death: 0.5 },
  { n: '龙族', w: 3, rare: true, lg: 15 },
  { n: '凤族', w: 2, rare: true, over: 1.3, yj: 1.2 },
  { n: '草木成精', w: 9, rare: false, merit: 1.1 },
  { n: '器物成精', w: 7, rare: false, tr: 1 },
  { n: '天地精灵', w: 2, rare: true, yj: 1.5, merit: 1.15 },
]

/** What the probability notice says of each race. */
export const RACE_DESC = [
  '修炼加速',
  '修炼更快',
  '意境上限',
  '战力加成',
  '越限概率',
  '夭折减免',
  '起始灵根',
  '越限/意境',
  '功德加成',
  '赠宝加成',
  '意境/功德',
]

export function raceOf({ race }: Pick<Recruit, 'race'>): Race {
  return RACES[race] ?? RACES[0]
}

export function rollRace(): number {
  return rollWeighted(RACES.map(race => race.w))
}

const XING = '苏 玄 陆 萧 林 慕 云 沈 夜 白 江 洛 顾 叶 宁 燕 秦 楚 上官 司徒 东方 南宫'.split(' ')
const MING = [
  ...'九霄 清越 青玄 无畏 长歌 惊鸿 听雪 流云 问天 无涯 子墨'.split(' '),
  ...'初尘 含章 望舒 岁寒 归尘 孤鸿 白霜 千帆 若尘 云舟 星阑'.split(' '),
]

export function randName(): string {
  return pickOne(XING) + pickOne(MING)
}

/** A number that follows from a text alone, for what must never change and may draw nothing. */
export function hashOf(seed: unknown, start: number, factor: number, modulus: number): number {
  const units = String(seed ?? '').split('')
  return units.reduce((hash, unit) => (hash * factor + unit.charCodeAt(0)) % modulus, start)
}

/** The name that a disciple gets back when all chosen names are reset; the seed is its id. */
export function defaultNameAt(seed?: unknown): string {
  const hash = hashOf(seed, 5381, 33, 1_000_003)
  return XING[hash % XING.length] + MING[(hash * 7 + 3) % MING.length]
}
