// 游历事件: what every roll of the immortal world meets. Two kinds are peaceful; three are fights, which pay
// materials by the share of the foe's hit points that the player took.
import { fight } from '../battle'
import { QD_SHEN, xianYuOpenDjj } from '../config'
import { addStone } from '../daowen'
import * as daoYunJian from '../daoYunJian'
import { pickOne, rollInt } from '../draws'
import { gainJiYuan } from '../economy'
import { readyFighter } from '../fighter'
import { addAllToBag, getGoods } from '../items'
import * as lingqi from '../lingqi'
import * as lingqiXian from '../lingqiXian'
import {
  diYuOpponent,
  type RealmFoe,
  type RealmKind,
  tianJieOpponent,
  xingKongMat,
  yaoMoOpponent,
} from '../npc'
import { range, wholePercent } from '../numbers'
import { next, rollWeighted } from '../random'
import type { ItemCode, Save } from '../save'
import { addSlot } from '../tianShenQi'
import { num } from '../unit'
import { creditDe, creditFrag, deWord, grantDaoYun } from '../xianYu'
import { totalZhanLi } from '../xiuwei'

export const EV_KIND = ['dong', 'yao', 'mai', 'diyu', 'tian'] as const
export const EV_WEIGHT = [35, 35, 20, 5, 5]

type EventKind = (typeof EV_KIND)[number]

export const EV_NAME: Record<EventKind, string> = {
  dong: '仙人洞府',
  yao: '三界妖魔',
  mai: '地脉节点',
  diyu: '地府',
  tian: '天界',
}

/** The share of the foe's hit points from which a damage tier counts; the first is a kill. */
const HURT_FROM = [1, 0.7, 0.4, 0]

/** The materials of a fight, by damage tier. */
// biome-ignore format: one kind a line
export const HURT_DROP: Record<RealmKind, [qd: number, count: number][]> = {
  yao: [[4, 1], [3, 1], [2, 1], [1, 1]],
  diyu: [[4, 2], [4, 1], [3, 1], [2, 1]],
  tian: [[4, 3], [4, 2], [4, 1], [3, 1]],
}

// The most pieces that an immortal's cave holds at 真仙境
const DONG_YIHAI = 10
const DONG_JIAN = 50
const DONG_LINGQI = 200

/** Percent of the artifact slot that an earth vein gives for every immortal realm reached. */
const MAI_SLOT = 20

export interface SkyFight {
  /** Only a kill is a win. */
  win: boolean
  foe: RealmFoe
  /** Of the foe's hit points taken, at most 1. */
  ratio: number
  mats: ItemCode[]
  matText: string
  /** What a win paid besides. */
  res: string[]
}

export interface SkyEvent {
  kind: EventKind
  name: string
  lines: string[]
  /** The player was carried off, and is back at the start with the highest bonus. */
  pending1000: boolean
  battle: SkyFight | null
}

/** Payouts double with every immortal realm. */
const scaleOf = (djj: number) => 2 ** (djj - xianYuOpenDjj)

/** Credits `min` to `max` thousands of fortune at the realm's scale, and tells it. */
function payFortune(save: Save, djj: number, min: number, max: number, note: string): string {
  const amount = Math.round((min + next() * (max - min)) * 1000 * scaleOf(djj))
  return `仙缘 +${num(save, gainJiYuan(save, amount, note))}`
}

function payFragments(save: Save, amount: number): string {
  return `仙宝碎片 +${creditFrag(save, amount)}`
}

function eventDong(save: Save, djj: number): string[] {
  const { trade, most, name, measure } = pickOne([
    { trade: lingqiXian, most: DONG_YIHAI, name: '仙宝遗骸', measure: '' },
    { trade: daoYunJian, most: DONG_JIAN, name: '道韵玉简', measure: ' 片' },
    { trade: lingqi, most: DONG_LINGQI, name: '仙缘灵契', measure: ' 张' },
  ])
  const n = rollInt(1, most) * scaleOf(djj)
  trade.grant(save, n)
  return [`${name} ×${n}${measure}`, payFortune(save, djj, 2, 5, '三界四洲·洞府')]
}

export function maiSlotAt(djj: number): number {
  return MAI_SLOT * (djj - xianYuOpenDjj + 1)
}

function eventMai(save: Save, djj: number): string[] {
  const n = maiSlotAt(djj)
  addSlot(save, n)
  return [`神器槽 +${n}%`]
}

function underworldSpoils(save: Save, djj: number): string[] {
  const scale = scaleOf(djj)
  const fortune = payFortune(save, djj, 10, 20, '三界四洲·地府')
  const daoYun = `道韵 +${grantDaoYun(save, 40 * scale, '三界四洲 · 地府')}`
  const virtue = `${deWord(save)} +${creditDe(save, 20 * scale)}`
  return [fortune, `${daoYun} · ${virtue} · ${payFragments(save, 5 * scale)}`]
}

function heavenSpoils(save: Save, djj: number): string[] {
  const fortune = payFortune(save, djj, 20, 40, '三界四洲·天界')
  const fragments = payFragments(save, 10 * scaleOf(djj))
  addStone(save, QD_SHEN, 1)
  return ['神品道纹玉 ×1', `${fortune} · ${fragments}`]
}

function eventResource(save: Save, djj: number, kind: RealmKind): string[] {
  if (kind === 'yao') return []
  return kind === 'diyu' ? underworldSpoils(save, djj) : heavenSpoils(save, djj)
}

function matText(codes: ItemCode[]): string {
  const names = codes.map(code => getGoods(code).name)
  return [...new Set(names)]
    .map(name => `${name} ×${names.filter(other => other === name).length}`)
    .join('、')
}

function settleFight(save: Save, djj: number, kind: RealmKind): SkyFight {
  const opponent = { yao: yaoMoOpponent, diyu: diYuOpponent, tian: tianJieOpponent }[kind]
  const foe = opponent(djj, totalZhanLi(save), save)
  const { dmg } = fight(readyFighter(save), foe)
  const ratio = foe.hp > 0 ? Math.min(1, dmg / foe.hp) : 0
  const [qd, count] = HURT_DROP[kind][HURT_FROM.findIndex(from => ratio >= from)]
  const mats = range(count).map(() => xingKongMat(djj, qd))
  addAllToBag(
    save,
    mats.map(code => ({ code, count: 1 })),
  )
  const win = ratio >= 1
  return { win, foe, ratio, mats, matText: matText(mats), res: win ? eventResource(save, djj, kind) : [] }
}

function fightLines({ win, foe, ratio, matText, res }: SkyFight): string[] {
  const outcome = win ? `战胜【${foe.name}】` : `【${foe.name}】未能克敌（伤害 ${wholePercent(ratio)}%）`
  return [outcome, ...res, `获得 ${matText}`]
}

/** Draws an event and pays it. */
export function settleEvent(save: Save, djj: number): SkyEvent {
  const kind = EV_KIND[rollWeighted(EV_WEIGHT)]
  const event = { kind, name: EV_NAME[kind], pending1000: kind === 'diyu' || kind === 'tian' }
  if (kind === 'dong') return { ...event, lines: eventDong(save, djj), battle: null }
  if (kind === 'mai') return { ...event, lines: eventMai(save, djj), battle: null }
  const battle = settleFight(save, djj, kind)
  return { ...event, lines: fightLines(battle), battle }
}
