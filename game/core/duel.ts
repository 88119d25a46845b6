/**
 * 论剑斗法, in the immortal world 升仙道台: the duel arena. The player picks one of three candidates and fights for
 * stars on the ladder of core/yijing. A mortal is paid in fortune; an immortal in dao-yun and virtue, by the dao
 * topic chosen. Candidates are never saved.
 */
import { afterFight } from './afterFight'
import { fight } from './battle'
import { pick } from './battleText'
import { tierName } from './body'
import { djjOf, getJingJie, WuXing } from './config'
import { gainJiYuan } from './economy'
import { fighterOf } from './fighter'
import { fmtZl } from './items'
import { decorate } from './jinXing'
import {
  type DuelFoe,
  duelOpponents,
  duelOver2Opponent,
  duelOverOpponent,
  duelSubBoost,
  overOpen,
} from './npc'
import { roundTo } from './numbers'
import { done, type Result, refuse } from './result'
import type { PaiWei, Save } from './save'
import { useKind } from './tianShenQi'
import { isXian, num } from './unit'
import { creditDe, creditFrag, deWord, grantDaoYun, sealUp } from './xianYu'
import {
  DADAO_1STAR,
  type DuTi,
  dailyMax,
  duanWei,
  duelReward,
  duelRewardXian,
  loseStar,
  OVER2_FRAG,
  paiWei,
  pvpLingGen,
  savePaiWei,
  winStar,
  XIAN_DU_TI,
} from './yijing'

const CAND_N = 3
/** What 轩辕剑 makes of a win's dao-yun. */
const SWORD_MUL = 2

/** The special foes of the top band, by their flag: what they make of the reward. */
const SPECIAL_FOES = [
  { flag: 'over2', mul: 3, note: '（超境·论道，奖励×3）' },
  { flag: 'sub', mul: 2, note: '（强敌·论道，奖励×2）' },
  { flag: 'over', mul: 2, note: '（越境·奖励×2）' },
] as const

/** Where the player stands in the arena. */
export interface Standing {
  xian: boolean
  star: number
  duanText: string
  wins: number
  losses: number
  left: number // of today's duels
  dailyMax: number
  over2On: boolean // the strong foes of the ascension platform are among the candidates
}

/** What the player learns of a foe by fighting it. */
interface FoeDetail {
  name: string
  jj: string // its realm
  zl: string // its power
  lingGen: { wx: string; val: number }[]
  lianTi: { idx: number; name: string; active: boolean }[]
  yiJing: { no: number; name: string; lg: string; color: string }[]
}

export interface Duel {
  win: boolean
  fired: boolean // a disciple has come
  foe: FoeDetail // with the power that the topic gave it
}

/** A duel that is fought and not yet paid. */
interface Bout {
  foe: DuelFoe
  win: boolean
  star: number // after it
  change: number // in stars
  mul: number // on the reward
}

export function standing(save: Save): Standing {
  const { star, w, l, today } = paiWei(save)
  const xian = isXian(save)
  const max = dailyMax(save)
  return {
    xian,
    star,
    duanText: duanWei(star, xian).text,
    wins: w,
    losses: l,
    left: Math.max(0, max - today),
    dailyMax: max,
    over2On: xian && star >= DADAO_1STAR,
  }
}

/** Three candidates, free of charge. A third one that is replaced has spent its draws all the same. */
export function roll(save: Save, { star }: PaiWei = paiWei(save)): DuelFoe[] {
  const djj = djjOf(save)
  const xian = isXian(save)
  const foes = duelOpponents(djj, star, CAND_N, xian)
  if (star < DADAO_1STAR) return foes
  const [first, second] = foes
  if (xian) return [first, duelSubBoost(second, djj, star), duelOver2Opponent(djj, xian, star)]
  return overOpen(djj) ? [first, second, duelOverOpponent(djj, xian)] : foes
}

function foeDetail(foe: DuelFoe): FoeDetail {
  return {
    name: foe.name,
    jj: getJingJie(foe.acLev),
    zl: fmtZl(foe.zhanLi),
    lingGen: WuXing.map((wx, at) => ({ wx, val: foe.lingGen[at] })),
    lianTi: foe.lianTi.tiZhi.map((level, idx) => ({ idx, name: tierName(idx, level), active: level > 0 })),
    yiJing: foe.yiJing.map((intent, at) => ({
      no: at + 1,
      name: intent?.fullName ?? '无',
      lg: intent ? `${intent.lingGen}%` : '—',
      color: intent?.color ?? '#999999',
    })),
  }
}

function underTopic(foe: DuelFoe, { foeZl, foeHp }: DuTi): DuelFoe {
  const zhanLi = foeZl ? Math.round(foe.zhanLi * foeZl) : foe.zhanLi
  return { ...foe, zhanLi, hp: foeHp ? Math.round((foe.hp || zhanLi) * foeHp) : foe.hp }
}

/** The intents meet first; what they win goes into the fight and into the note. */
function fightOut(save: Save, foe: DuelFoe, topic: DuTi | null): { win: boolean; intentNote: string } {
  const { lingGen, yjAdd, duel } = pvpLingGen(save, foe.yiJing)
  const { win } = fight(decorate(save, { ...fighterOf(save), lingGen, yjAdd, atkMul: topic?.meAtk }), foe)
  return { win, intentNote: yjAdd > 0 ? `（意境制胜${duel.win}位，灵根+${roundTo(yjAdd, 2)}%）` : '' }
}

function climb(save: Save, record: PaiWei, win: boolean): Pick<Bout, 'star' | 'change'> {
  const change = win ? winStar(record.star) : loseStar(record.star)
  record.today++
  record[win ? 'w' : 'l']++
  record.star = Math.max(0, record.star + change)
  savePaiWei(save, record)
  return { star: record.star, change }
}

/** `rank` is the world's word for a place on the ladder. */
function verdict({ foe, win, change }: Bout, rank: string): string {
  if (win) return `战胜 ${foe.name}！${rank}+${change}星`
  return `不敌 ${foe.name}，${rank}${change === 0 ? '不掉' : change}星`
}

function payMortal(save: Save, bout: Bout): string {
  const { win, star, mul } = bout
  const fortune = gainJiYuan(save, duelReward(star, win, djjOf(save)) * mul, win ? '论剑斗法' : '论剑斗法·败')
  return `${pick(win ? 'duelWin' : 'duelLose')}${verdict(bout, '段位')}，得${num(save, fortune)}机缘`
}

/** Only the strong foe leaves a seal and fragments. */
function payVictor(save: Save, virtue: number, strong: boolean): string {
  const credited = `、${deWord(save)}+${creditDe(save, virtue)}`
  if (!strong) return credited
  const seal = sealUp(save) ? '，仙印+1' : ''
  return `${credited}${seal}，仙宝碎片+${creditFrag(save, OVER2_FRAG)}`
}

function payImmortal(save: Save, bout: Bout, topic: DuTi, swordMul: number): string {
  const { foe, win, mul } = bout
  const reward = duelRewardXian(win, topic.mul * mul * swordMul)
  const daoYun = grantDaoYun(save, reward.daoYun, '升仙道台')
  const more = win ? payVictor(save, reward.xianDe, !!foe.over2) : ''
  const story = pick(win ? 'xianDuelWin' : 'xianDuelLose')
  return `${story}${verdict(bout, '道境')}，得道韵+${daoYun}${more}（道题·${topic.name}）`
}

/** One duel against a candidate of `roll`. `duTi`, the index of a dao topic, counts in the immortal world only. */
export function challenge(save: Save, candidate: DuelFoe, duTi = 0): Result<Duel> {
  const record = paiWei(save)
  const cap = dailyMax(save)
  const topic = isXian(save) ? (XIAN_DU_TI[duTi] ?? XIAN_DU_TI[0]) : null
  if (record.today >= cap) return refuse(`今日${topic ? '论道' : '论剑'}已达 ${cap} 次上限...`, 'day')

  const foe = topic ? underTopic(candidate, topic) : candidate
  const fought = fightOut(save, foe, topic)
  const sword = !!topic && !!useKind(save, 'xianDuel')
  const win = fought.win || sword
  const special = SPECIAL_FOES.find(({ flag }) => foe[flag])
  const bout = { foe, win, ...climb(save, record, win), mul: special?.mul ?? 1 }
  const paid = topic ? payImmortal(save, bout, topic, sword ? SWORD_MUL : 1) : payMortal(save, bout)
  const notes = fought.intentNote + (special?.note ?? '') + (sword ? '（轩辕剑·必胜，奖励翻倍）' : '')
  const { msg, fired } = afterFight(save, 'duel', paid + notes, win)
  return done(msg, { win, fired, foe: foeDetail(foe) })
}
