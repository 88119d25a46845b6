/**
 * The overflow exchange of the immortal workshop: divine dao-pattern stones (神品道纹玉) and gems (先天灵宝) become
 * treasure fragments. One way only, and no bonus raises the fragments: the player gets what the preview showed.
 */
import { QD_SHEN, qualityColors, qualityNames } from './config'
import { addStone, stoneCount } from './daowen'
import { ascending, sum } from './numbers'
import { distinctIndexes, listOf, wholeFrom, wholeIn } from './repair'
import { done, type Refusal, type Result, refuse } from './result'
import type { Save } from './save'
import { fragOf } from './xianYu'
import { gemList, type StoredGem, takeGem } from './xianZhen'

/** Fragments for one stone, and for one gem by its quality. */
const STONE_FRAG = 5
const GEM_FRAG = [1, 3, 9, 27, 81, 243]
/** Stones in the step between one and all. */
export const BATCH_N = 10

/** The gems of one quality, of all series together. */
export interface GemRow {
  qd: number
  qdName: string
  color: string
  count: number
  rate: number
  frag: number
}

export interface OverflowInfo {
  stone: number
  stoneRate: number
  batchN: number
  gemRows: GemRow[]
  gemTotal: number
  gemFrag: number
  gemRateMin: number
  gemRateMax: number
  frag: number // held
}

/** So many stones or gems for so many fragments. */
interface Deal {
  ok: true
  used: number
  frag: number
}

interface GemDeal extends Deal {
  qds: number[]
  rows: GemRow[]
  detail: string
}

/** `total` is the fragments held afterwards. */
type Exchanged = Result<{ used: number; frag: number; total: number }>

function gemRate(qd: number): number {
  return GEM_FRAG[wholeIn(0, GEM_FRAG.length - 1, qd)]
}

/** Looking gives no workshop record to a save that has none. */
const storedGems = (save: Save): StoredGem[] => (save.xianZhen ? gemList(save) : [])

function gemRows(save: Save): GemRow[] {
  const gems = storedGems(save)
  const rows = qualityNames.map((qdName, qd) => {
    const count = sum(gems.map(gem => (gem.qd === qd ? gem.count : 0)))
    return { qd, qdName, color: qualityColors[qdName], count, rate: gemRate(qd), frag: count * gemRate(qd) }
  })
  return rows.filter(row => row.count > 0)
}

export function info(save: Save): OverflowInfo {
  const rows = gemRows(save)
  return {
    stone: stoneCount(save, QD_SHEN),
    stoneRate: STONE_FRAG,
    batchN: BATCH_N,
    gemRows: rows,
    gemTotal: sum(rows.map(row => row.count)),
    gemFrag: sum(rows.map(row => row.frag)),
    gemRateMin: gemRate(0),
    gemRateMax: gemRate(QD_SHEN),
    frag: fragOf(save),
  }
}

function credit(save: Save, { used, frag }: Deal, what: string): Exchanged {
  const total = fragOf(save) + frag
  save.xianBaoFrag = total
  return done(`已回收${what}，仙宝碎片 +${frag}（现有 ${total}）`, { used, frag, total })
}

/** Asking for more stones than there are takes them all. */
export function previewStone(save: Save, n: number | 'all'): Deal | Refusal {
  const wanted = n === 'all' ? Infinity : wholeFrom(0, n)
  if (wanted < 1) return refuse('回收数量须为正整数...')
  const used = Math.min(wanted, stoneCount(save, QD_SHEN))
  return used > 0 ? { ok: true, used, frag: used * STONE_FRAG } : refuse('没有可回收的神品道纹玉...')
}

export function exchangeStone(save: Save, n: number | 'all'): Exchanged {
  const deal = previewStone(save, n)
  if (!deal.ok) return deal
  addStone(save, QD_SHEN, -deal.used)
  return credit(save, deal, `神品道纹玉 ×${deal.used}`)
}

/** The qualities that exist among those given, each once, ascending. */
export function normQds(qds: unknown): number[] {
  const given = listOf(qds).filter(qd => typeof qd === 'number' || (typeof qd === 'string' && qd !== ''))
  return distinctIndexes(given, 0, QD_SHEN).sort(ascending)
}

/** A quality always goes whole. */
export function previewGems(save: Save, chosen: readonly number[]): GemDeal | Refusal {
  const qds = normQds(chosen)
  if (qds.length === 0) return refuse('请先勾选要回收的先天灵宝品质...')
  const rows = gemRows(save).filter(row => qds.includes(row.qd))
  if (rows.length === 0) return refuse('所选品质库藏中已无先天灵宝...')
  return {
    ok: true,
    qds,
    rows,
    used: sum(rows.map(row => row.count)),
    frag: sum(rows.map(row => row.frag)),
    detail: rows.map(row => `${row.qdName}×${row.count}`).join('、'),
  }
}

export function exchangeGems(save: Save, chosen: readonly number[]): Exchanged {
  const deal = previewGems(save, chosen)
  if (!deal.ok) return deal
  for (const { code, qd, count } of storedGems(save)) if (deal.qds.includes(qd)) takeGem(save, code, count)
  return credit(save, deal, `先天灵宝 ×${deal.used}（${deal.detail}）`)
}
