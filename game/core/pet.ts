/**
 * 灵宠: the four spirit beasts 青龙, 白虎, 朱雀 and 玄武, numbered 0 to 3 in every list. A beast is bonded (缔结) at
 * level 1. Five levels make a band (阶), which lends it its name and picture, and each level adds a percent to its
 * luck skill (好运): the chance that a find or product of its feature comes out one quality higher.
 */
import { _levelStr, xianYuOpenDjj } from './config'
import { parseCode } from './items'
import { next } from './random'
import { listOf, wholeFrom } from './repair'
import type { ItemCode, Save } from './save'

export const LC_NAMES = ['青龙', '白虎', '朱雀', '玄武']
export const SKILL_NAME = LC_NAMES.map(name => `${name}·好运`)

const BAND_LEVELS = 5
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

function levelOf(save: Save, type: number): number {
  return wholeFrom(0, listOf(save.lingChong?.levels)[type])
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
  const shared = LC_NAMES[type] === '白虎' && band === 6 // looks as in the band before
  return `/images/lc_${'abcd'[type]}${shared ? band - 1 : band}.png`
}

/** The favourite beast (青睐), -1 = none. */
export function showOf(save: Save): number {
  const type = Math.floor(Number(save.petShow ?? -1))
  return type >= 0 && type < LC_NAMES.length ? type : -1
}

export interface ShownPet {
  type: number
  level: number
  name: string
  fullName: string // with its band
  img: string
}

/** The beast on the main screen: the favourite, else the strongest; null while none is bonded. */
export function bestPet(save: Save): ShownPet | null {
  const levels = LC_NAMES.map((_, type) => levelOf(save, type))
  const favourite = showOf(save)
  const type = levels[favourite] > 0 ? favourite : levels.indexOf(Math.max(...levels))
  const level = levels[type]
  if (level === 0) return null
  return { type, level, name: LC_NAMES[type], fullName: petName(type, level), img: imgPath(type, level) }
}

/** The luck chance of a beast in percent. */
export function skillOf(save: Save, type: number): number {
  return levelOf(save, type)
}

/** One quality up for the categories A to D. 仙 is as far as it goes. */
export function upgradeQuality(code: ItemCode): ItemCode {
  const item = parseCode(code)
  if (!item || !'ABCD'.includes(item.cat) || item.qd >= 4) return code
  return `${item.cat}${item.tier}${item.slot}${item.qd + 1}`
}

/** The luck skill at work on a code; `upFn` raises codes that are no items. Without a bond nothing is drawn. */
export function haoYun(
  save: Save,
  code: ItemCode,
  skillDex: number,
  upFn: (code: ItemCode) => ItemCode = upgradeQuality,
): ItemCode {
  const chance = skillOf(save, skillDex)
  return chance > 0 && next() * 100 < chance ? upFn(code) : code
}
