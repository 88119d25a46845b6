// A challenge, and the one fight or the whole day's fights that follow it. A lost fight counts too.
import * as achieve from '../achieve'
import { afterAction } from '../afterAction'
import { fight } from '../battle'
import { actQingLai, favourText } from '../daDao'
import { tally } from '../daowen'
import { readyFighter } from '../fighter'
import type { Foe } from '../npc'
import { sum } from '../numbers'
import { done, type Refusal, type Result, refuse } from '../result'
import type { Save } from '../save'
import { totalZhanLi } from '../xiuwei'
import { TIANXIN_N } from './crafting'
import { firstWinOpen, tianXinCount } from './record'
import { RIVALS, type Rival, type RivalKind, type Spoils } from './rivals'
import { AREAS } from './zones'

export type { RivalKind }

/** What the player is asked to confirm. */
export interface Challenge {
  kind: RivalKind
  q: number
  foe: Foe
  /** The player's own. */
  zhanLi: number
  /** Fights of this kind that the day has left. */
  left: number
  /** A win brings the zone's heart-of-heaven fragment. */
  first: boolean
}

function usedUp(save: Save, { own, max }: Rival): Refusal {
  return refuse(`今日挑战${own}已达 ${max(save)} 次，请明日再试...`, 'day')
}

/** Makes the opponent, which draws, but counts no fight yet. `q` is the zone of a clan or a lord. */
export function challenge(save: Save, kind: RivalKind, q = 0): Refusal | ({ ok: true } & Challenge) {
  const rival = RIVALS[kind]
  if (!rival.open(save)) return refuse(rival.closed, 'realm')
  if (!AREAS[q]) return refuse('无效的禁区...')
  const left = rival.left(save)
  if (left < 1) return usedUp(save, rival)
  const first = kind === 'di' && firstWinOpen(save, q)
  return { ok: true, kind, q, foe: rival.opponent(q), zhanLi: totalZhanLi(save), left, first }
}

/** Golden nature and star come before the blows, so what they bring already fights along. */
function bout(save: Save, rival: Rival, foe: Foe) {
  const gifts = afterAction(save, rival.act)
  return { ...gifts, win: fight(readyFighter(save), foe).win }
}

/** `favour` = the great dao has shown its favour. */
export function fightOnce(
  save: Save,
  { kind, q, foe }: Challenge,
): Result<{ win: boolean; favour: boolean }> {
  const rival = RIVALS[kind]
  if (!rival.consume(save)) return usedUp(save, rival)
  const { win, lines } = bout(save, rival, foe)
  const outcome = win
    ? rival.win(save, q).msg
    : `不敌${kind === 'gu' ? '古族' : foe.name}，败退而回...（本次消耗 1 次机会）`
  const favour = win ? actQingLai(save) : null
  if (favour) lines.push(favourText(favour))
  if (rival.achieves) achieve.check(save)
  return done([outcome, ...lines].join('\n'), { win, favour: !!favour })
}

/** What a run of fights has brought. */
interface Run {
  fights: number
  wins: Spoils[]
  natures: number
  stars: number
  favours: number
}

function runText(
  save: Save,
  { kind, q, foe }: Challenge,
  { fights, wins, natures, stars, favours }: Run,
): string {
  const name = kind === 'di' ? AREAS[q].name : foe.name
  const stones = wins.reduce<number[]>((all, won) => all.concat(won.stones ?? []), [])
  const byQuality = tally(stones).map(quality => `${quality.name}×${quality.n}`)
  const stonesText =
    kind === 'huangdi'
      ? `得「神品」道纹玉 ×${stones.length}`
      : `得道纹玉 ${stones.length} 块（${byQuality.join(' / ')}）`
  const seals = sum(wins.map(won => won.seals ?? 0))
  const parts = [
    `连战${name} ×${fights}：胜 ${wins.length} / 负 ${fights - wins.length}`,
    wins.some(won => won.tianXin) && `得天心碎片（${tianXinCount(save)}/${TIANXIN_N}）`,
    stones.length > 0 && stonesText,
    seals > 0 && `仙印 +${seals}`,
    natures > 0 && `悟得金性 ×${natures}`,
    stars > 0 && `感星 ×${stars}`,
    favours > 0 && `大道青睐 ×${favours}`,
  ]
  return parts.filter(Boolean).join('，')
}

/** 连战全部, for all but the clans. A zone's lord is made anew for it, and the favour is drawn before the spoils. */
export function fightAll(save: Save, challenged: Challenge): Result {
  const { kind, q } = challenged
  const rival = RIVALS[kind]
  if (rival.left(save) < 1) return usedUp(save, rival)
  const foe = kind === 'di' ? rival.opponent(q) : challenged.foe
  const run: Run = { fights: 0, wins: [], natures: 0, stars: 0, favours: 0 }
  while (rival.consume(save)) {
    const { win, jinXing, zhouTian } = bout(save, rival, foe)
    run.fights++
    if (jinXing) run.natures++
    if (zhouTian) run.stars++
    if (!win) continue
    if (actQingLai(save)) run.favours++
    run.wins.push(rival.win(save, q))
  }
  if (rival.achieves) achieve.check(save)
  return done(runText(save, challenged, run))
}
