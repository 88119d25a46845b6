// 神意: divine intents, made and raised with dao-yun in the immortal world. Each action changes exactly one copy and
// the slot `dex` that it was chosen from.
import { moveLocks } from '../../pkgPlay/core/market'
import { lianShenDaoYun, xiLianDaoYun, yunYangDaoYun, yunYangJy } from '../config'
import { parseBag } from '../items'
import { daoYunOf, spendDaoYun } from '../jinXing'
import { rollWeighted, type Weights } from '../random'
import { wholeFrom } from '../repair'
import { done, type Refusal, type Result, refuse } from '../result'
import type { Save } from '../save'
import { isXian } from '../unit'
import {
  type IntentCode,
  type IntentInfo,
  info,
  infoOf,
  jyCap,
  jyForLevel,
  levelOf,
  SHEN_PZ,
  TOP_LEVEL,
  XIAN_PZ,
} from './codes'
import { SHEN_RARE, YJ_LEVS } from './names'
import { _rewriteSlot } from './slots'
import { addToStock, countOf, removeFromStock } from './stock'

/** Percent, by attribute. */
export const SHEN_ROLL_W: Weights = [30, 30, 30, 5, 5]
/** The percent of a re-roll that go to rare attributes: from a common one, from a rare one. */
const SHEN_XI_RARE_W = 10
const SHEN_XI_RARE_W_RARE = 70

export interface Changed {
  code: IntentCode
  info: IntentInfo
}

/** What it takes to nourish an intent to its next level. */
interface YunYangQuote {
  max: boolean // there is nothing to nourish
  needJy: number
  times: number
  cost: number
  level: number
  nextLevel: number // -1 with `max`
  nextName: string
}

/** Takes the dao-yun, or tells why not. Without a copy in the stock the action would make one from nothing. */
function pay(save: Save, code: IntentCode, cost: number, action: string): Refusal | null {
  if (daoYunOf(save) < cost) return refuse(`道韵不足（需 ${cost}）...`)
  if (countOf(parseBag(save.yiJing), code) === 0) return refuse('尚未领悟该意境...')
  spendDaoYun(save, cost, `道韵炼神 · ${action}`)
  return null
}

function become(save: Save, old: IntentCode, dex: number, attr: number, jy: number): Changed {
  const info = infoOf({ wx: attr, pz: SHEN_PZ, idx: 0, jy })
  removeFromStock(save, old, 1)
  addToStock(save, info.code, 1)
  _rewriteSlot(save, dex, old, info.code)
  moveLocks(save, [[old, info.code]])
  return { code: info.code, info }
}

/** Whether the intent is of the kind that 炼神 takes: 仙 at the top level. */
export function canLianShen({ pz, level }: IntentInfo): boolean {
  return pz === XIAN_PZ && level === TOP_LEVEL
}

/** 炼神: tempers an intent into a new divine one of a random attribute. */
export function lianShen(
  save: Save,
  code: IntentCode,
  dex = -1,
): Result<Changed & { attr: number; name: string }> {
  const intent = info(code)
  if (!intent) return refuse('意境编码无效...')
  if (!canLianShen(intent)) return refuse('仅「仙阶·超脱」意境可炼神...')
  if (!isXian(save)) return refuse('飞升真仙境后方可炼神...')
  const unpaid = pay(save, code, lianShenDaoYun, '炼神')
  if (unpaid) return unpaid
  const attr = rollWeighted(SHEN_ROLL_W)
  const divine = become(save, code, dex, attr, 0)
  const { name, wxName } = divine.info
  return done(`炼神成功，得神意「${name}」（${wxName}）`, { ...divine, attr, name })
}

/** The odds of a re-roll in percent: never the same attribute, and the others of one rarity all alike. */
export function xiLianWeights(wx: number): number[] {
  const rareTotal = SHEN_RARE[wx] ? SHEN_XI_RARE_W_RARE : SHEN_XI_RARE_W
  const others = SHEN_RARE.filter((_, attr) => attr !== wx)
  const share = (rare: boolean) =>
    (rare ? rareTotal : 100 - rareTotal) / others.filter(other => other === rare).length
  return SHEN_RARE.map((rare, attr) => (attr === wx ? 0 : share(rare)))
}

/** 洗炼: another attribute at the same experience. */
export function xiLian(save: Save, code: IntentCode, dex = -1): Result<Changed & { attr: number }> {
  const intent = info(code)
  if (!intent?.shen) return refuse('仅神意可洗炼...')
  if (!isXian(save)) return refuse('飞升真仙境后方可洗炼...')
  const unpaid = pay(save, code, xiLianDaoYun, '洗炼')
  if (unpaid) return unpaid
  const attr = rollWeighted(xiLianWeights(intent.wx))
  const divine = become(save, code, dex, attr, intent.jy)
  return done(`洗炼成功，属性转为「${divine.info.wxName}」（${divine.info.name}）`, { ...divine, attr })
}

export function yunYangInfo(pz: number, jy: number): YunYangQuote {
  const { level } = levelOf(pz, jy)
  if (pz !== SHEN_PZ || level === TOP_LEVEL) {
    return { max: true, needJy: 0, times: 0, cost: 0, level, nextLevel: -1, nextName: '' }
  }
  const nextLevel = level + 1
  const needJy = jyForLevel(pz, nextLevel) - jy
  const times = Math.ceil(needJy / yunYangJy)
  const cost = times * yunYangDaoYun
  return { max: false, needJy, times, cost, level, nextLevel, nextName: YJ_LEVS[nextLevel] }
}

/** 蕴养: up to `wanted` steps of experience, as far as they are affordable and of use. */
export function yunYang(
  save: Save,
  code: IntentCode,
  wanted: number,
  dex = -1,
): Result<Changed & { times: number; cost: number; levelUp: boolean }> {
  const intent = info(code)
  if (!intent?.shen) return refuse('仅神意可蕴养...')
  if (!isXian(save)) return refuse('飞升真仙境后方可蕴养...')
  if (intent.level === TOP_LEVEL) return refuse('该神意已臻超脱，无需再蕴养...')
  const affordable = Math.floor(daoYunOf(save) / yunYangDaoYun)
  if (affordable === 0) return refuse(`道韵不足（每次需 ${yunYangDaoYun}）...`)
  const room = jyCap(SHEN_PZ) - intent.jy
  const times = Math.min(wholeFrom(1, wanted), affordable, Math.ceil(room / yunYangJy))
  const cost = times * yunYangDaoYun
  const unpaid = pay(save, code, cost, '蕴养')
  if (unpaid) return unpaid
  const added = Math.min(times * yunYangJy, room)
  const grown = become(save, code, dex, intent.wx, intent.jy + added)
  const levelUp = grown.info.level > intent.level
  const risen = levelUp ? `，晋升至${grown.info.levelName}！` : ''
  return done(`蕴养 ${times} 次，${intent.name} 经验+${added}${risen}`, { ...grown, times, cost, levelUp })
}
