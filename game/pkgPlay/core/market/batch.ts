// 批量回收: selling everything of the chosen realms, qualities and categories at once. A quality must be chosen;
// no realm or no category means any.
import { bump } from '../../../core/achieve'
import { _levelStr, qualityColors, qualityNames } from '../../../core/config'
import { gainJiYuan, purseGate } from '../../../core/economy'
import { takeFromBags } from '../../../core/items'
import { addDaoYunRaw } from '../../../core/jinXing'
import { sum } from '../../../core/numbers'
import { done, type Result, refuse } from '../../../core/result'
import type { Save } from '../../../core/save'
import { num } from '../../../core/unit'
import { removeAllFromStock } from '../../../core/yijing'
import type { BonusGiven } from './prices'
import { bagList, type Proceeds, type RecycleRow, YJ_CAT } from './recycle'

const CATS = [
  { cat: 'A', name: '装备' },
  { cat: 'B', name: '丹药' },
  { cat: 'C', name: '器材' },
  { cat: 'D', name: '丹材' },
  { cat: 'F', name: '灵材' },
  { cat: YJ_CAT, name: '意境' },
]
const TIERS = _levelStr.map((name, tier) => ({ tier, name }))
/** After the six qualities comes 灵, the mark of plants that still grow. */
const QDS = [...qualityNames.map((name, qd) => ({ qd, name })), { qd: 9, name: '灵' }].map(option => ({
  ...option,
  color: qualityColors[option.name],
}))

/** The choices that would find something, each with the number of pieces behind it. */
export interface BatchOptions {
  cats: { cat: string; name: string; count: number }[]
  tiers: { tier: number; name: string; count: number }[]
  qds: { qd: number; name: string; color: string; count: number }[]
}

interface BatchCandidate extends RecycleRow {
  total: number // huiShou of all its pieces
  totalDy: number // daoYun of all its pieces
}

interface BatchSum extends Proceeds {
  kinds: number
  count: number
  gain: string // both proceeds in words, '' = none
}

export interface BatchPreview extends BatchSum {
  needQd: boolean // no quality is chosen
  lockedKinds: number // all locked rows, whatever is chosen
}

type Choice = [
  tiers?: readonly number[] | null,
  qds?: readonly number[] | null,
  cats?: readonly string[] | null,
  bonus?: BonusGiven,
]

const piecesOf = (rows: readonly RecycleRow[]) => sum(rows.map(row => row.count))

export function batchOptions(save: Save): BatchOptions {
  const rows = bagList(save).filter(row => !row.locked)
  const offered = <T>(options: T[], covers: (option: T, row: RecycleRow) => boolean) =>
    options
      .map(option => ({ ...option, count: piecesOf(rows.filter(row => covers(option, row))) }))
      .filter(option => option.count > 0)
  return {
    cats: offered(CATS, ({ cat }, row) => row.cat === cat),
    tiers: offered(TIERS, ({ tier }, row) => row.tier === tier),
    qds: offered(QDS, ({ qd }, row) => row.qd === qd),
  }
}

/** Intents have no realm, so that a choice of any realm shuts them all out. */
function chosen(rows: RecycleRow[], ...[tiers, qds, cats]: Choice): RecycleRow[] {
  return rows.filter(
    ({ locked, tier, qd, cat }) =>
      !locked &&
      qds?.includes(qd) &&
      (!tiers?.length || (tier >= 0 && tiers.includes(tier))) &&
      (!cats?.length || cats.includes(cat)),
  )
}

export function batchCandidates(save: Save, ...[tiers, qds, cats, bonus]: Choice): BatchCandidate[] {
  return chosen(bagList(save, bonus), tiers, qds, cats).map(row => ({
    ...row,
    total: row.huiShou * row.count,
    totalDy: row.daoYun * row.count,
  }))
}

function worthOf(rows: readonly RecycleRow[]): Proceeds {
  return {
    value: sum(rows.map(row => (row.daoYun > 0 ? 0 : row.huiShou * row.count))),
    daoYun: sum(rows.map(row => row.daoYun * row.count)),
  }
}

function sumUp(save: Save, rows: readonly RecycleRow[]): BatchSum {
  const { value, daoYun } = worthOf(rows)
  const gains = [value > 0 && `${num(save, value)}机缘`, daoYun > 0 && `${daoYun}道韵`]
  return { kinds: rows.length, count: piecesOf(rows), value, daoYun, gain: gains.filter(Boolean).join(' + ') }
}

function pay(save: Save, { value, daoYun }: Proceeds): void {
  if (value > 0) gainJiYuan(save, value, '万宝楼批量回收')
  addDaoYunRaw(save, daoYun, '万宝仙坊批量回收 · 神品')
}

/** What `huiShouBatch` would take and pay. */
export function batchPreview(save: Save, ...[tiers, qds, cats, bonus]: Choice): BatchPreview {
  const rows = bagList(save, bonus)
  return {
    ...sumUp(save, chosen(rows, tiers, qds, cats)),
    needQd: !qds?.length,
    lockedKinds: rows.filter(row => row.locked).length,
  }
}

export function huiShouBatch(save: Save, ...[tiers, qds, cats, bonus]: Choice): Result<BatchSum> {
  if (!qds?.length) return refuse('请先勾选要回收的品质（可多选）！')
  const rows = batchCandidates(save, tiers, qds, cats, bonus)
  const full = purseGate(save, worthOf(rows).value)
  if (full) return refuse(full)
  const items = rows.filter(row => row.cat !== YJ_CAT)
  const intents = rows.filter(row => row.cat === YJ_CAT)
  const taken = [...takeFromBags(save, items), ...intents]
  if (taken.length === 0) return refuse('没有符合条件的宝物可回收！')
  removeAllFromStock(save, intents)
  const sold = sumUp(save, taken)
  pay(save, sold)
  bump(save, 'sell', sold.value)
  return done(`批量回收成功：${sold.kinds} 种共 ${sold.count} 件，获得 ${sold.gain}`, sold)
}
