// From a tap on an opponent to the fight: the question that names both sides, then one fight or all that are left.
import { fmtZl } from '../../core/items'
import type { Save } from '../../core/save'
import {
  AREAS,
  type Challenge,
  challenge,
  fightAll,
  fightOnce,
  HD_SEAL,
  HD_STONES,
  hdSealOn,
  NV_DI_STONES,
  type RivalKind,
} from '../../core/shengMing'
import { act, ask, type Question, tell } from '../../screen'

/**
 * Carries a tap on an opponent through to the fight. `confront` asks the rules for a challenge,
 * puts it to the player as a question, and on a yes passes that same challenge to `once` or `all`.
 * The opponent and powers named in the question therefore belong to the challenge that is fought.
 */
const REFUSAL_MS = 2200

function once(challenged: Challenge): void {
  act(save => fightOnce(save, challenged), {
    refresh: 'done',
    ms(result) {
      if (!result.ok) return REFUSAL_MS
      if (!result.win) return 2500
      // A clan win stays 2800, any other win 3000, and a favour adds 400: a clan win with a favour
      // stays 3200.
      return (challenged.kind === 'gu' ? 2800 : 3000) + (result.favour ? 400 : 0)
    },
  })
}

function all(challenged: Challenge): void {
  act(save => fightAll(save, challenged), { refresh: 'done', ms: ({ ok }) => (ok ? 3200 : REFUSAL_MS) })
}

const strengthOf = ({ foe }: Challenge) => `${foe.wxName}属性，战力 ${fmtZl(foe.zhanLi)}`

/**
 * Clans never come here, as their question names no prize. A lord gives his fragment on the first
 * win and a stone afterwards; what is left after both tests is `huangdi`.
 */
function prizeOf(save: Save, { kind, first }: Challenge): string {
  if (kind === 'di') return first ? '得此禁区天心碎片。' : '得 1 块随机品质道纹玉。'
  if (kind === 'nvdi') return `得 ${NV_DI_STONES} 块道纹玉（品质更优）。`
  return `得 ${HD_STONES} 块「神品」道纹玉${hdSealOn(save) ? `，另得仙印 ${HD_SEAL} 枚` : ''}。`
}

function clanQuestion(challenged: Challenge): Question {
  const { q, foe, zhanLi } = challenged
  return {
    title: `探索禁地·${AREAS[q].name}`,
    content: `遭遇古族强者「${foe.name}」（${strengthOf(challenged)}）\n我方战力 ${fmtZl(zhanLi)}，是否迎战？`,
    okText: '迎战',
  }
}

/**
 * Used for lords and both sovereigns. Only a lord has a zone, so `q` is looked up for 'di' alone
 * and the others are titled by name.
 */
function emperorQuestion(save: Save, challenged: Challenge): Question {
  const { kind, q, foe, zhanLi, left } = challenged
  const lines = [
    `迎战「${foe.name}」（${kind === 'huangdi' ? '固定真仙境' : strengthOf(challenged)}）`,
    `我方战力 ${fmtZl(zhanLi)}，胜则${prizeOf(save, challenged)}`,
    `连战全部：消耗今日剩余 ${left} 次连续挑战`,
  ]
  return {
    title: `挑战·${kind === 'di' ? AREAS[q].name : foe.name}`,
    content: lines.join('\n'),
    midText: '连战全部',
    // The middle button exists only in this question, so a clan can be fought just once for each
    // tap.
    onMid: () => all(challenged),
    okText: '挑战一次',
  }
}

/** `q` is the zone of a clan or a lord. To draw back costs no fight. */
export function confront(save: Save, kind: RivalKind, q?: number): void {
  // May refuse, and then the player gets the reason at once and no question.
  const challenged = challenge(save, kind, q)
  if (challenged.ok) {
    const question = kind === 'gu' ? clanQuestion(challenged) : emperorQuestion(save, challenged)
    ask({ ...question, cancelText: '退避', onOk: () => once(challenged) })
  } else {
    tell(challenged.msg, REFUSAL_MS)
  }
}
