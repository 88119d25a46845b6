// The four beasts: their levels, what they are called and look like at each, and the one on the main screen.
import { _levelStr, BAI_HU, xianYuOpenDjj } from '../config'
import { listOf, wholeFrom } from '../repair'
import { done, type Result, refuse } from '../result'
import type { Save } from '../save'

export const LC_NAMES = ['青龙', '白虎', '朱雀', '玄武']

export const BAND_LEVELS = 5
export const MAX_LEVEL = 70

/** By band, then by beast. In the immortal world a beast bears its true name and the band's realm. */
const LC_STRS = [
  ['凡蛇', '凡猫', '凡雀', '凡龟'],
  ['碧鳞妖蛇', '影爪妖猫', '灵喙妖雀', '灵甲妖龟'],
  ['青虺', '啸风猞猁', '彩翎灵鸟', '玄水灵龟'],
  ['走蛟', '金睛彪', '赤炎火雀', '长寿玳龟'],
  ['江吟蛟王', '白额虎王', '焚心雀王', '蛰龙龟王'],
  ['腾云龙尊', '戎煞虎尊', '离火雀尊', '冥涛龟尊'],
  ['苍雷龙使', '庚金虎使', '煌羽雀使', '玄冥龟使'],
  ['孟章龙将', '监兵虎将', '朱明雀将', '北岳龟将'],
  ['苍龙宿', '白虎宿', '朱雀宿', '腾蛇宿'],
  ['东方青龙', '庚金白虎', '南明朱雀', '镇北玄武'],
  ..._levelStr.slice(xianYuOpenDjj).map(realm => LC_NAMES.map(name => `${name}（${realm}）`)),
]

/** The last band with pictures of its own. */
const LAST_PICTURE = 9

/** 0 = not bonded. */
export function levelOf(save: Save, type: number): number {
  return wholeFrom(0, listOf(save.lingChong?.levels)[type])
}

export function levelsOf(save: Save): number[] {
  return LC_NAMES.map((_, type) => levelOf(save, type))
}

/** For the gate of the immortal realms: whether all four beasts have reached a level. */
export function allAtLeast(save: Save, lv: number): boolean {
  return listOf(save.lingChong?.levels).length >= LC_NAMES.length && !levelsOf(save).some(level => level < lv)
}

/** After every change of a level: the save mirrors the levels in `skills`, which no rule reads. */
export function refreshSkills(save: Save): number[] {
  save.lingChong = { ...save.lingChong, skills: levelsOf(save) }
  return save.lingChong.skills
}

/** The band (`dex`, 0 = not bonded) and the step within it, where 0 stands for the fifth and last. */
export function jinJi(level: number): { dex: number; ys: number } {
  return level > 0 ? { dex: Math.ceil(level / BAND_LEVELS), ys: level % BAND_LEVELS } : { dex: 0, ys: 0 }
}

export function petName(type: number, level: number): string {
  const { dex, ys } = jinJi(level)
  const name = LC_STRS[Math.min(dex, LC_STRS.length - 1)][type]
  return dex === 0 || dex >= xianYuOpenDjj ? name : `${name} ${ys || BAND_LEVELS}阶`
}

export function imgPath(type: number, level: number): string {
  const band = Math.min(jinJi(level).dex, LAST_PICTURE)
  const shared = type === BAI_HU && band === 6 // looks as in the band before
  return `/images/lc_${'abcd'[type]}${shared ? band - 1 : band}.png`
}

/** The favourite beast (青睐), -1 = none. */
export function showOf(save: Save): number {
  const type = Math.floor(Number(save.petShow ?? -1))
  return type >= 0 && type < LC_NAMES.length ? type : -1
}

export function setShow(save: Save, beast: number): Result {
  const type = Math.floor(beast)
  const name = LC_NAMES[type]
  if (!name) return refuse('灵宠不存在...')
  if (levelOf(save, type) === 0) return refuse(`${name}尚未缔结，无法青睐...`)
  save.petShow = type
  return done(`${name}已获青睐，主界面将展示其形象`)
}

interface ShownPet {
  type: number
  level: number
  name: string
  fullName: string // with its band
  img: string
}

/** The beast on the main screen: the favourite, else the strongest; null while none is bonded. */
export function bestPet(save: Save): ShownPet | null {
  const levels = levelsOf(save)
  const favourite = showOf(save)
  const type = levels[favourite] > 0 ? favourite : levels.indexOf(Math.max(...levels))
  const level = levels[type]
  if (level === 0) return null
  return { type, level, name: LC_NAMES[type], fullName: petName(type, level), img: imgPath(type, level) }
}
