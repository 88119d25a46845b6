// The ways from the main screen to the other ones, and the realms that open them.
import { _levelStr, daDaoOpenDjj, djjOf, transcendDjj } from '../../core/config'
import { DAO_WEN_DJJ } from '../../core/destiny'
import type { Save } from '../../core/save'
import { OPEN_DJJ as SHENGMING_DJJ } from '../../core/shengMing'
import { entryOf } from '../../core/transcend'
import { OPEN_DJJ as XINGKONG_DJJ } from '../../core/xingKong'
import { OPEN_DJJ as YIJING_DJJ } from '../../core/yijing'
import { OPEN_DJJ as ZONGMEN_DJJ } from '../../core/zongMen'
import { tell } from '../../screen'
import { push } from '../../ui/router'
import type { Params } from '../../ui/scene'

/** Most features wait only for the first breakthrough. */
const FRONT_DJJ = 1

/** The major realm that opens a screen. One that is not named is open wherever its entry is shown. */
const OPENS_AT: Partial<Record<string, number>> = {
  bag: FRONT_DJJ,
  treasure: FRONT_DJJ,
  craft: FRONT_DJJ,
  market: FRONT_DJJ,
  spiritroot: FRONT_DJJ,
  body: FRONT_DJJ,
  pet: FRONT_DJJ,
  destiny: FRONT_DJJ,
  pvp: FRONT_DJJ,
  boss: FRONT_DJJ,
  legacy: FRONT_DJJ,
  lingqi: FRONT_DJJ,
  star: FRONT_DJJ,
  yijing: YIJING_DJJ,
  zongmen: ZONGMEN_DJJ,
  xingkong: XINGKONG_DJJ,
  shengming: SHENGMING_DJJ,
  daowen: DAO_WEN_DJJ,
  dadao: daDaoOpenDjj,
  transcend: transcendDjj,
}

const djjFor = (scene: string) => OPENS_AT[scene] ?? 0

export function isLocked(save: Save, scene: string): boolean {
  return scene === 'transcend' ? !entryOf(save).open : djjOf(save) < djjFor(scene)
}

/** Opens a screen, whatever the player's realm. */
export function open(scene: string, label: string, params?: Params): void {
  if (!push(scene, params)) tell(`${label}（场景待实现）`, 1600)
}

export function openBag(params: Params): void {
  open('bag', '储物戒', params)
}

/** A tap on an entry, or on the figure's beast or natal treasure. */
export function onNav(save: Save, scene: string, label: string): void {
  if (isLocked(save, scene)) tell(`需要晋升${_levelStr[djjFor(scene)]}...`)
  else open(scene, label)
}
