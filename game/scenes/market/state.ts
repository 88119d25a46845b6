// What the tabs share. Counts and prices are as the last refresh found them.
import type { OverflowInfo } from '../../core/overflowExchange'
import type { Save } from '../../core/save'
import type { ImbueRow, StoredGem, WuTaiPill } from '../../core/xianZhen'
import type { BatchOptions, MarketBonus, RecycleRow, ShopRow } from '../../pkgPlay/core/market'
import { type ActOptions, type Answer, act, scrollToTop } from '../../screen'

export const st = {
  tab: 0,
  xian: false,
  jiYuan: 0,
  bonus: { buyDiscount: 0, qdUpRate: 0, recycleMul: 1 } as MarketBonus,

  // The stalls
  weekend: false,
  shop1: [] as ShopRow[],
  shop2: [] as ShopRow[],
  shop1Left: 0,

  // Recycling
  bag: [] as RecycleRow[],
  opts: { cats: [], tiers: [], qds: [] } as BatchOptions,
  selCats: [] as string[],
  selTiers: [] as number[],
  selQds: [] as number[],

  // The workshop's boxes and furnace
  daoYun: 0,
  boxPrice: 0,
  boxLeft: 0,
  boxMax: 0,
  daoOpen: false,
  daoPrice: 0,
  daoLeft: 0,
  daoMax: 0,
  /** Outlives the visit. */
  daoSeries: '',
  wuPrice: 0,
  wuLeft: 0,
  wuPend: null as WuTaiPill | null,
  wuCut: false,

  // The overflow exchange
  rec: null as OverflowInfo | null,
  /** The ticked qualities. Outlives the visit. */
  recSel: [] as number[],

  // Gems
  gems: [] as StoredGem[],
  equipImbue: [] as ImbueRow[],
  imbueEquip: '',
  imbueGem: '',
  /** The gem whose card is opened for converting, and the series that it is to become. */
  convGem: '',
  convSeries: '',
}

/** How long a reason not to ask stays, and how long an outcome. */
export const BRIEF_MS = 2000
const OUTCOME_MS = 2600

/** A confirmed action that leaves the page where it is. The save is written after a refusal too. */
export function dealInPlace<R extends Answer>(rule: (save: Save) => R, options?: ActOptions<R>): R {
  return act(rule, { write: 'always', ms: OUTCOME_MS, ...options })
}

/** A confirmed action after which the page starts again at its top, where the balance stands. */
export function deal<R extends Answer>(rule: (save: Save) => R, options?: ActOptions<R>): R {
  scrollToTop()
  return dealInPlace(rule, options)
}

export function toggleSel<T>(list: T[], value: T): void {
  if (list.includes(value)) list.splice(list.indexOf(value), 1)
  else list.push(value)
}
