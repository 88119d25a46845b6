/**
 * 讨伐妖魔, in the immortal world 镇压劫余: the hunt. A few attacks a day on the entries of a fixed pool (core/npc).
 * Damage adds up over the week: an entry is killed by one won fight, or when the week has taken all its hit points.
 */
import { afterFight } from './afterFight'
import { type Fighter, type FightResult, fight } from './battle'
import { pick } from './battleText'
import { djjOf, getJingJie, qualityNames, quanDayMulOf } from './config'
import { gainStone } from './daowen'
import { effDay, weekKeyOf } from './day'
import { gainJiYuan } from './economy'
import { fighterOf } from './fighter'
import { addToBag, fmtZl, getGoods } from './items'
import { decorate } from './jinXing'
import { getJson, setJson } from './jsonText'
import {
  BOSS_COUNT,
  type Boss,
  boss,
  bossDrop,
  bossReward,
  DEMON_COUNT,
  type Demon,
  overOpen,
  type Remnant,
  xianBossDailyMax,
  xianLayerCost,
  xianLayerFrag,
  xianLayerQd,
  xianLayerStone,
} from './npc'
import { range } from './numbers'
import { tongMatAdd, tongQdAdd, tongStoneAdd } from './pet'
import { next } from './random'
import { amountOf, paddedList, recordOf, textOf, wholeFrom } from './repair'
import { done, type Result, refuse } from './result'
import type { Hunt, Save } from './save'
import { useKind } from './tianShenQi'
import { isXian, num } from './unit'
import { creditDe, creditFrag, deWord } from './xianYu'
import { jieKangTotal } from './xiuwei'
import { xianBossDr } from './zongMen'

/** A mortal's attacks a day. */
const DAILY_LIMIT = 3
/** The part of the tribulation resistance that wards off a remnant's blows, and the cap of all that does. */
export const JIE_KANG_SHARE = 0.5
export const XIAN_DR_CAP = 0.4
/** The virtue of a miss, were all hit points taken. */
const MISS_VIRTUE = 6
/** What 炼妖壶 makes of stones and fragments. */
const POT_MUL = 2
/** Records of another layout meant other remnants by the same indexes. */
const XIAN_LAYOUT = 2

const WORN_DOWN = '（本周累计伤害已打满）'

/** An entry that the player may attack. */
export interface Target {
  idx: number // in the pool
  djj: number
  name: string
  wx: string
  jj: string // its realm
  zl: string // its power
  kills: number
  hpStr: string
  dmgStr: string // this week's damage
  pct: number // the same in percent of the hit points
  over: boolean // of the realm after the player's
  xian: boolean
  layer: number // 0 for a demon
  cost: number // of the day's quota
}

export interface HuntView {
  xian: boolean
  left: number
  dailyMax: number
  bosses: Target[] // the highest realm first
}

interface Attack {
  killed: boolean
  fired: boolean // a disciple has come
}

/** An attack that is fought and not yet paid. */
interface Blow extends Pick<FightResult, 'win' | 'dmg'> {
  total: number // the week's damage, this blow included
  killed: boolean
  pot: boolean // 炼妖壶 was used
}

export function dayMaxOf(save: Save, xian = isXian(save)): number {
  return xian ? xianBossDailyMax(save) : DAILY_LIMIT * quanDayMulOf(save)
}

/** The highest realm that may be attacked: at 大圆满 the next one. */
function maxDjjOf(save: Save): number {
  const djj = djjOf(save)
  return save.xiuWei.acLev % 10 === 9 && overOpen(djj) ? djj + 1 : djj
}

/**
 * The record for today and this week, stored and answered as a copy. The tries left change with the day only, not
 * with a limit that grows during it.
 */
export function state(save: Save): Hunt {
  const stored = recordOf(getJson(save, 'boss', null))
  const date = effDay(textOf(stored.date))
  const week = weekKeyOf(date) || textOf(stored.week)
  const counted = stored.date === date && typeof stored.left === 'number'
  const trusted = stored.xianLv === XIAN_LAYOUT ? BOSS_COUNT : DEMON_COUNT
  const byEntry = (list: unknown) =>
    paddedList(list, BOSS_COUNT, (n, idx) => (idx < trusted ? amountOf(n) : 0))
  const record = {
    date,
    left: counted ? wholeFrom(0, stored.left) : dayMaxOf(save),
    kills: byEntry(stored.kills),
    dmg: byEntry(stored.week && stored.week !== week ? [] : stored.dmg),
    week,
    xianLv: XIAN_LAYOUT,
  }
  setJson(save, 'boss', record)
  return record
}

const costOf = (foe: Boss) => (foe.xian ? xianLayerCost(foe.layer) : 1)
const percentOf = (damage: number, foe: Boss) => Math.min(100, Math.round((damage / foe.hp) * 100))

function targetOf(save: Save, { kills, dmg }: Hunt, foe: Boss, idx: number): Target {
  return {
    idx,
    djj: foe.djj,
    name: foe.name,
    wx: `${foe.wxName}属性`,
    jj: getJingJie(foe.acLev),
    zl: fmtZl(foe.zhanLi),
    kills: kills[idx],
    hpStr: fmtZl(foe.hp),
    dmgStr: fmtZl(dmg[idx]),
    pct: percentOf(dmg[idx], foe),
    over: foe.djj > djjOf(save),
    xian: !!foe.xian,
    layer: foe.xian ? foe.layer : 0,
    cost: costOf(foe),
  }
}

/** A mortal sees demons only, an immortal remnants only. */
export function info(save: Save): HuntView {
  const record = state(save)
  const xian = isXian(save)
  const reach = maxDjjOf(save)
  const bosses = boss()
    .map((foe, idx) => targetOf(save, record, foe, idx))
    .filter(target => target.xian === xian && target.djj <= reach)
    .sort((a, b) => b.djj - a.djj || a.idx - b.idx)
  return { xian, left: record.left, dailyMax: dayMaxOf(save), bosses }
}

/** Without intents. Against a remnant, tribulation resistance and the mansion's 引雷台 ward off blows too. */
function hunterOf(save: Save, foe: Boss): Fighter {
  const me = decorate(save, fighterOf(save))
  if (!foe.xian) return me
  const dr = amountOf(me.dr) + (jieKangTotal(save) * JIE_KANG_SHARE) / 100 + xianBossDr(save)
  return { ...me, dr: Math.min(dr, XIAN_DR_CAP) }
}

function progress({ dmg, total }: Blow, foe: Boss): string {
  return `本次伤害${fmtZl(dmg)}，本周累计${fmtZl(total)}/${fmtZl(foe.hp)}（${percentOf(total, foe)}%）`
}

function settleDemon(save: Save, foe: Demon, blow: Blow): string {
  const reward = bossReward(foe.tier, foe.hp, blow.total, blow.killed)
  const gain = gainJiYuan(save, reward.gain, blow.killed ? '讨伐妖魔' : '妖魔伤害奖励')
  if (!blow.killed) {
    return `${pick('bossMiss')}${foe.name}战力滔天未能击杀...${progress(blow, foe)}，获得${num(save, gain)}机缘`
  }
  const drop = bossDrop(foe.djj, save)
  const count = 1 + tongMatAdd(save)
  addToBag(save, drop, count)
  const base = Math.min(reward.base, gain)
  const fortune = `击杀奖励${num(save, base)}机缘，额外奖励${num(save, gain - base)}机缘`
  const goods = getGoods(drop).name + (count > 1 ? ` ×${count}` : '')
  return `${pick('bossKill')}击杀${foe.name}！${fortune}，得${goods}${blow.win ? '' : WORN_DOWN}`
}

function missRemnant(save: Save, foe: Remnant, blow: Blow): string {
  const virtue = Math.round((blow.total / foe.hp) * MISS_VIRTUE)
  const credited = `${deWord(save)}+${creditDe(save, virtue)}`
  return `${pick('xianBossMiss')}${foe.name}劫气滔天未能镇压...${progress(blow, foe)}，得${credited}`
}

/** Every stone draws for the layer's extra quality, also where the layer has no such chance. */
function killRemnant(save: Save, { name, layer }: Remnant, { win, pot }: Blow): string {
  const mul = pot ? POT_MUL : 1
  const stones = range(xianLayerStone(layer) * mul + tongStoneAdd(save)).map(
    () => qualityNames[gainStone(save, next() < xianLayerQd(layer), tongQdAdd(save))],
  )
  const fragments = xianLayerFrag(layer) * mul
  const goods = `道纹玉（${stones.join('、')}）×${stones.length}、仙宝碎片+${creditFrag(save, fragments)}`
  const how = pot ? '（炼妖壶·必胜，奖励翻倍）' : win ? '' : WORN_DOWN
  return `${pick('xianBossKill')}镇杀${name}！得${goods}${how}`
}

function xianSettle(save: Save, foe: Remnant, blow: Blow): string {
  return blow.killed ? killRemnant(save, foe, blow) : missRemnant(save, foe, blow)
}

/** One attack on an entry of the pool. An index without an entry is refused without a word. */
export function attack(save: Save, idx: number): Result<Attack> {
  const record = state(save)
  const foe: Boss | undefined = boss()[idx]
  if (!foe) return refuse('', 'none')
  const [hunt, prey] = isXian(save) ? ['镇压', '劫余'] : ['讨伐', '妖魔']
  const cost = costOf(foe)
  if (foe.djj > maxDjjOf(save)) return refuse(`尚未大圆满，只能${hunt}自身境界及以下的${prey}...`, 'realm')
  if (record.left === 0) return refuse(`今日${hunt}次数已用完...`, 'day')
  if (record.left < cost) return refuse(`今日剩余镇压次数不足（此层需 ${cost} 次）...`, 'day')

  record.left -= cost
  const { win, dmg } = fight(hunterOf(save, foe), foe)
  const total = Math.min(record.dmg[idx] + dmg, foe.hp)
  const pot = !!foe.xian && !!useKind(save, 'xianBoss')
  const killed = win || total >= foe.hp || pot
  record.dmg[idx] = killed ? 0 : total
  if (killed) record.kills[idx]++
  setJson(save, 'boss', record)
  const blow = { win, dmg, total, killed, pot }
  const paid = foe.xian ? xianSettle(save, foe, blow) : settleDemon(save, foe, blow)
  const { msg, fired } = afterFight(save, 'boss', paid, killed, cost)
  return done(msg, { killed, fired })
}
