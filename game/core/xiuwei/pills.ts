// Taking pills, one or all of a realm and quality. What a pill yields goes by its own realm, not the player's.
import * as body from '../body'
import { getDanYaoXiuWeiEff, shengXianDan, shengXianDanCapOf, shengXianDanNameOf } from '../config'
import * as daDao from '../daDao'
import {
  type BagEntry,
  countInBag,
  getGoods,
  parseBag,
  parseCode,
  removeAllFromBag,
  removeFromBag,
} from '../items'
import * as jinXing from '../jinXing'
import { sum } from '../numbers'
import { type Done, done, type Refusal, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { num } from '../unit'
import { creditFrag, lianBaoFrag } from '../xianYu'
import * as zhouTian from '../zhouTian'
import { isDaoZu } from './levels'
import {
  baguaFired,
  type CappedKind,
  capFactor,
  countPill,
  daoYunBaseOf,
  fireBagua,
  isCapped,
  type Pill,
  type PillYield,
  pillAllowance,
  pillOf,
  pillYield,
} from './pillKinds'

/** What one pill brought. */
interface PillUse {
  gain: number // whichever of the next three it brought
  xiuWei?: number
  daoYun?: number
  frag?: number
  name?: string // of what a 升仙丹 found
  tiAdv?: number // body tiers raised
  left?: number // of the kind's daily cap
}

interface PillBatch {
  used: number
  gain: number // the total of what the message reports
  daoYun: number
  sxNames: string[] // found by 升仙丹
}

const NONE_HELD = '背包中没有该丹药...'
const NO_USE_AT_DAO_ZU = '凡界修为丹在道祖境已无产出，可往万宝商会回收...'
const CAP_TEXT: Record<CappedKind, string> = {
  daoXing: '道行丹每日限服',
  daoYun: '道韵丹每日限服',
  shengXian: '升仙丹每日限服',
  lianBao: '炼宝丹每日限服',
}

const listed = (names: string[]) => `【${names.join('】【')}】`
const baguaNote = (save: Save) => `（八卦炉·今日上限 ×${capFactor(save, true)}）`

function capRefusal(save: Save, kind: CappedKind): Refusal {
  return refuse(`${CAP_TEXT[kind]} ${pillAllowance(save, kind).max} 次，请明日再试...`)
}

/** What would come of offering the pill now, so that none is offered in vain. A held 八卦炉 counts as fired. */
export function pillRefusal(save: Save, code: ItemCode): Refusal | null {
  const kind = pillOf(code)?.kind
  if (countInBag(save, code) < 1) return refuse(NONE_HELD)
  if (kind === 'xiuWei' && isDaoZu(save)) return refuse(NO_USE_AT_DAO_ZU, 'realm')
  if (kind === 'xiFa' && !body.bodyCanAdvance(save)) {
    return refuse('道体五阶已至当前境界极限，服用不会消耗此丹...', 'realm')
  }
  return kind && isCapped(kind) && pillAllowance(save, kind).leftAll < 1 ? capRefusal(save, kind) : null
}

function gainXiuWei(save: Save, { tier, qd }: Pill): Done<PillUse> {
  const gain = getDanYaoXiuWeiEff(save, tier, qd)
  save.xiuWei.xiuWei += gain
  return done(`修为+${num(save, gain)}`, { xiuWei: gain, gain })
}

function gainDaoYun(save: Save, pill: Pill, note: string): Done<PillUse> {
  const daoYun = jinXing.creditDaoYun(save, daoYunBaseOf(save, pill), note)
  return done(`道韵+${daoYun}`, { daoYun, gain: daoYun })
}

function gainFrag(save: Save, { tier }: Pill): Done<PillUse> {
  const frag = creditFrag(save, lianBaoFrag(tier))
  return done(`仙宝碎片+${frag}`, { frag, gain: frag })
}

function grantFind(save: Save, tier: number): { ok: true; name: string } | { ok: false } {
  if (shengXianDan[tier] === 'jinXing') return jinXing.grant(save)
  if (shengXianDan[tier] === 'daDao') return daDao.grantOne(save)
  return zhouTian.grant(save, shengXianDanCapOf(tier))
}

function gainFind(save: Save, pill: Pill): Done<PillUse> {
  const what = shengXianDanNameOf(pill.tier)
  const find = isDaoZu(save) ? null : grantFind(save, pill.tier)
  if (find?.ok) return done(`随机获得一道${what}【${find.name}】`, { name: find.name, gain: 0 })
  const instead = gainDaoYun(save, pill, '升仙丹')
  return { ...instead, name: '道韵', msg: find ? `${what}已集齐，化为${instead.msg}` : instead.msg }
}

/** In the order of the tiers, so that each one that rises makes room for the next. */
function cleanseBody(save: Save): Result<PillUse> {
  const tries = body.TIZHIS.map((_, dex) => body.upgrade(save, dex, true))
  const names = body
    .levelsOf(save)
    .map((level, dex) => body.tierName(dex, level))
    .filter((_, dex) => tries[dex].ok)
  if (names.length === 0) return refuse(tries[0].msg)
  return done(`道体进 ${names.length} 阶${listed(names)}`, { tiAdv: names.length, gain: 0 })
}

function effectOf(save: Save, pill: Pill): Result<PillUse> {
  switch (pill.kind) {
    case 'xiuWei':
      return isDaoZu(save) ? refuse(NO_USE_AT_DAO_ZU) : gainXiuWei(save, pill)
    case 'daoXing':
      return isDaoZu(save) ? gainDaoYun(save, pill, '道行丹') : gainXiuWei(save, pill)
    case 'daoYun':
      return gainDaoYun(save, pill, '道韵丹')
    case 'shengXian':
      return gainFind(save, pill)
    case 'lianBao':
      return gainFrag(save, pill)
    case 'xiFa':
      return cleanseBody(save)
  }
}

/** One pill within its cap, told by its effect alone. The bag is left to the caller: a batch writes it once. */
function swallow(save: Save, pill: Pill): Result<PillUse> {
  const { kind } = pill
  if (!isCapped(kind)) return effectOf(save, pill)
  const fired = kind === 'daoXing' && fireBagua(save)
  const { left } = pillAllowance(save, kind)
  if (left < 1) return capRefusal(save, kind)
  const use = effectOf(save, pill)
  if (!use.ok) return use
  countPill(save, kind)
  return { ...use, left: left - 1, msg: use.msg + (fired ? baguaNote(save) : '') }
}

export function useDanYao(save: Save, code: ItemCode): Result<PillUse> {
  const item = parseCode(code)
  const pill = pillOf(code)
  if (item?.cat !== 'B' || countInBag(save, code) < 1) return refuse(NONE_HELD)
  if (!pill) return refuse(item.slot === 'B' ? '该丹药不可服用提升修为...' : '该丹药不可服用...')
  const use = swallow(save, pill)
  if (!use.ok) return use
  removeFromBag(save, code, 1)
  return { ...use, msg: `服用${getGoods(code).name}，${use.msg}` }
}

/** Both slots of the code's realm and quality, in the order of the bag. */
function batchOf(save: Save, code: ItemCode): (BagEntry & { pill: Pill })[] {
  const tapped = parseCode(code)
  const batch = []
  for (const entry of parseBag(save.danYaoBag)) {
    const pill = pillOf(entry.code)
    if (pill && pill.tier === tapped?.tier && pill.qd === tapped.qd) batch.push({ ...entry, pill })
  }
  return batch
}

export function danYaoBatchCodes(save: Save, code: ItemCode): ItemCode[] {
  return batchOf(save, code).map(entry => entry.code)
}

/** The pieces that a batch is announced with: all of its codes, but within the cap of the tapped kind only. */
export function danYaoBatchCount(save: Save, code: ItemCode): number {
  const kind = pillOf(code)?.kind
  const held = sum(batchOf(save, code).map(entry => entry.count))
  return kind && isCapped(kind) ? Math.min(held, pillAllowance(save, kind).leftAll) : held
}

type Taken = PillUse & { kind: Pill['kind'] }

/** Takes each code until it is gone or refused. */
function swallowAll(save: Save, code: ItemCode): { taken: Taken[]; lastRefusal: string } {
  const taken: Taken[] = []
  let lastRefusal = NONE_HELD
  const spent = batchOf(save, code).map(({ code, count, pill }) => {
    let used = 0
    for (; used < count; used++) {
      const use = swallow(save, pill)
      if (!use.ok) {
        lastRefusal = use.msg
        break
      }
      taken.push({ ...use, kind: pill.kind })
    }
    return { code, count: used }
  })
  const gone = spent.filter(({ count }) => count > 0)
  if (gone.length > 0) removeAllFromBag(save, gone)
  return { taken, lastRefusal }
}

const total = (uses: Taken[], key: 'xiuWei' | 'daoYun' | 'frag' | 'tiAdv') =>
  sum(uses.map(use => use[key] ?? 0))

type Report = Partial<PillBatch> & { tail: string }

function findReport(tier: number, sxNames: string[], daoYun: number): Report {
  const what = shengXianDanNameOf(tier)
  if (sxNames.length === 0) return { daoYun, tail: `${what}已集齐，化为道韵+${daoYun}` }
  const rest = daoYun > 0 ? `，余下化为道韵+${daoYun}` : ''
  const tail = `随机获得 ${sxNames.length} 道${what}${listed(sxNames)}${rest}`
  return { gain: sxNames.length, daoYun, sxNames, tail }
}

/**
 * Tells of what the tapped pill was expected to yield; the other slot's pills add only what they yield of the same.
 * A find is told in any case: 108 stars count as complete while one of the first 108 can still be missing.
 */
function report(save: Save, tier: number, expected: PillYield['of'], taken: Taken[]): Report {
  const ascension = taken.filter(use => use.kind === 'shengXian')
  const found = ascension.filter(use => use.daoYun === undefined).map(use => use.name ?? '')
  if (expected === 'find' || (expected === 'daoYun' && found.length > 0)) {
    return findReport(tier, found, total(ascension, 'daoYun'))
  }
  if (expected === 'body') return { tail: `道体进 ${total(taken, 'tiAdv')} 阶` }
  const gain = total(taken, expected)
  if (expected === 'daoYun') return { gain, daoYun: gain, tail: `道韵+${gain}` }
  return { gain, tail: expected === 'frag' ? `仙宝碎片+${gain}` : `修为+${num(save, gain)}` }
}

/** Every pill of the code's realm and quality that can be taken, each up to the cap of its own kind. */
export function useDanYaoBatch(save: Save, code: ItemCode): { ok: boolean; msg: string } & PillBatch {
  const nothing = { used: 0, gain: 0, daoYun: 0, sxNames: [] }
  const tapped = pillOf(code)
  if (!tapped) return { ...nothing, ...refuse('该丹药不可批量服用...') }
  const expected = pillYield(save, tapped).of
  const mayFire = tapped.kind === 'daoXing' && !baguaFired(save)
  const { taken, lastRefusal } = swallowAll(save, code)
  if (taken.length === 0) return { ...nothing, ...refuse(lastRefusal) }

  const { tail, ...totals } = report(save, tapped.tier, expected, taken)
  const bagua = mayFire && baguaFired(save) ? baguaNote(save) : ''
  const msg = `批量服用${getGoods(code).name} ×${taken.length}，${tail}${bagua}`
  return done(msg, { ...nothing, ...totals, used: taken.length })
}
