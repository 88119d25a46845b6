// 五太炼丹: one five-primordial pill a day. Brewing decides its kind; it waits in the furnace, and taking it decides
// its size. Both steps draw from streams of their own.
import { countToday, leftToday } from '../allowance'
import {
  daoXingDaoYunGain,
  daoYunDanGain,
  djjOf,
  getDanYaoXiuWeiEff,
  QD_XIAN,
  wuTaiDaoYunMul,
  wuTaiDayMax,
  wuTaiDeMin,
  wuTaiDeStep,
  wuTaiNMax,
  wuTaiNMin,
  wuTaiSlotMin,
  wuTaiSlotRound,
  wuTaiSlotStep,
  wuTaiSlots,
  wuTaiWeights,
} from '../config'
import { rollInt, salted } from '../draws'
import { spendJiYuan } from '../economy'
import { getGoods, parseCode, slotOf } from '../items'
import { creditDaoYun, overflowDaoYun } from '../jinXing'
import { rollWeighted } from '../random'
import { textOf } from '../repair'
import { done, type Refusal, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { addSlot } from '../tianShenQi'
import { num } from '../unit'
import { creditDe, deCapped, deWord, grantDaoYun } from '../xianYu'
import { isDaoZu } from '../xiuwei'
import { refinePrice } from './prices'
import { isWuTaiCode, state } from './record'

export interface WuTaiPill {
  code: ItemCode
  idx: number // its kind
  name: string
  note: string
}

/** What a pill has given. */
interface Effect {
  kind: 'cut' | 'xiuwei' | 'slot' | 'xianDe' | 'daoYun'
  gain: number // as credited
  n?: number // the ordinary pills that it was worth
}

interface Span {
  min: number
  max: number
}

function pillOf(save: Save, code: ItemCode): WuTaiPill {
  const { name, note } = getGoods(code, save)
  return { code, idx: wuTaiSlots.indexOf(slotOf(code)), name, note }
}

/** The pill that waits in the furnace. */
export function pendOf(save: Save): WuTaiPill | null {
  const code = textOf(save.xianZhen?.pend)
  return isWuTaiCode(code) ? pillOf(save, code) : null
}

/** Whether 太易丹 has left a breakthrough pact (破境之契), which makes the next breakthrough cheaper. */
export function hasBreakCut(save: Save): boolean {
  return save.xianZhen?.breakCut === 1
}

export function clearBreakCut(save: Save): void {
  delete save.xianZhen?.breakCut
}

/** Points of the artifact slot that a 太始丹 of a realm can give. */
export function slotRangeOf(tier: number): Span {
  return { min: wuTaiSlotMin, max: Math.max(wuTaiSlotMin, wuTaiSlotStep * (tier - 8)) }
}

/** Virtue that a 太素丹 of a realm can give. */
export function deRangeOf(tier: number): Span {
  return { min: wuTaiDeMin, max: Math.max(wuTaiDeMin, wuTaiDeStep * (tier - 9)) }
}

export function refineLeft(save: Save): number {
  return leftToday(state(save).refine, wuTaiDayMax)
}

export function refine(save: Save, discount = 0): (WuTaiPill & { ok: true; price: number }) | Refusal {
  const record = state(save)
  if (record.pend) return refuse('炉中尚有待服之丹，请先服用...')
  if (refineLeft(save) < 1) return refuse(`五太炼丹每日限炼 ${wuTaiDayMax} 次，请明日再试...`)
  const price = refinePrice(save, discount)
  if (!spendJiYuan(save, price, '万宝仙坊·五太炼丹')) return refuse('机缘不足，无法炼丹！')
  // One salt is one stream: the draw that chooses the kind would choose the size too.
  if (record.takeSalt === record.refineSalt) record.takeSalt++
  const kind = salted(save, record.refineSalt++, () => rollWeighted(wuTaiWeights))
  record.pend = `H${djjOf(save)}${wuTaiSlots[kind]}${QD_XIAN}`
  countToday(record.refine)
  return { ok: true, price, ...pillOf(save, record.pend) }
}

/** Pays a pill of the realm `tier` that is worth `n` ordinary ones, and says so. */
type Payout = (save: Save, tier: number, n: number) => Effect & { says: string }

/** 道祖境 has no breakthrough left and no use for cultivation: there, cultivation pills become dao-yun. */
function pillsAsDaoYun(save: Save, tier: number, pills: number, note: string): number {
  const base = overflowDaoYun(save, daoXingDaoYunGain(tier, QD_XIAN, save) * pills)
  return creditDaoYun(save, base, note)
}

const taiYi: Payout = (save, tier, n) => {
  if (isDaoZu(save)) {
    const gain = pillsAsDaoYun(save, tier, 1, '五太炼丹 · 太易')
    return { kind: 'daoYun', gain, n, says: `此契化为道韵+${gain}` }
  }
  const says = hasBreakCut(save) ? '破境之契已在身（此炉不叠加）' : '结破境之契（下次突破所需减两成）'
  state(save).breakCut = 1
  return { kind: 'cut', gain: 0, says }
}

const taiChu: Payout = (save, tier, n) => {
  if (isDaoZu(save)) {
    const gain = pillsAsDaoYun(save, tier, n, '五太炼丹 · 太初')
    return { kind: 'daoYun', gain, n, says: `道韵+${gain}` }
  }
  const gain = getDanYaoXiuWeiEff(save, tier, QD_XIAN) * n
  save.xiuWei.xiuWei += gain
  return { kind: 'xiuwei', gain, n, says: `道行+${num(save, gain)}` }
}

const taiShi: Payout = (save, tier) => {
  const { min, max } = slotRangeOf(tier)
  const gain = min + rollInt(0, Math.floor((max - min) / wuTaiSlotRound)) * wuTaiSlotRound
  addSlot(save, gain)
  return { kind: 'slot', gain, says: `神器槽+${gain}` }
}

const taiSu: Payout = (save, tier) => {
  const { min, max } = deRangeOf(tier)
  const gain = creditDe(save, rollInt(min, max))
  return { kind: deCapped(save) ? 'daoYun' : 'xianDe', gain, says: `${deWord(save)}+${gain}` }
}

const taiJi: Payout = (save, tier, n) => {
  const gain = grantDaoYun(
    save,
    Math.round(daoYunDanGain(tier, save) * wuTaiDaoYunMul * n),
    '五太炼丹 · 太极',
  )
  return { kind: 'daoYun', gain, n, says: `道韵+${gain}` }
}

/** By kind. */
const PAYOUTS = [taiYi, taiChu, taiShi, taiSu, taiJi]

/** 服用: the pill pays by the realm of its brewing. Its size is drawn first, also for the kinds that don't use it. */
export function take(save: Save): Result<Effect & { name: string }> {
  const record = state(save)
  const item = parseCode(record.pend)
  if (!item) return refuse('炉中没有待服之丹...')
  const { idx, name } = pillOf(save, record.pend)
  record.pend = ''
  const { says, ...effect } = salted(save, record.takeSalt++, () =>
    PAYOUTS[idx](save, item.tier, rollInt(wuTaiNMin, wuTaiNMax)),
  )
  return done(`服用${name}，${says}`, { name, ...effect })
}
