/**
 * 神炼: divine refinement. From the second life on a holder of 气运 burns divine items, a few for each major realm,
 * and every one adds a share to the base combat power of the body or of the natal treasure.
 */
import * as body from './body'
import {
  _levelStr,
  djjOf,
  hasQuanbing,
  shenLianGateCycle,
  shenLianGateQuan,
  shenLianPer,
  shenLianPerRealm,
} from './config'
import * as destiny from './destiny'
import { allowed, barred, burn, type Fuel, type FuelBag, fuelsIn, phraseOf, type Verdict } from './fuel'
import { fmtZl, getGoods, parseCode, sortGoods } from './items'
import { clamp, roundTo } from './numbers'
import { recordOf, wholeFrom, wholeIn } from './repair'
import { done, type Result, refuse } from './result'
import type { ItemCode, Save } from './save'
import { refreshZhanLi } from './xiuwei'

export type Target = 'body' | 'destiny'

interface Words {
  name: string
  unit: string // of one level
  axis: string // whose combat power rises
}

const TBL: Record<Target, Words> = {
  body: { name: '玄功九转', unit: '转', axis: '道体' },
  destiny: { name: '神兵百炼', unit: '炼', axis: '本命' },
}

/** In the order in which the fuel phrase names them. */
const FUEL_BAGS: (FuelBag & { targets: Target[] })[] = [
  { bag: 'equipBag', cat: 'A', name: '装备', targets: ['body', 'destiny'] },
  { bag: 'qiCaiBag', cat: 'C', name: '器材', targets: ['body', 'destiny'] },
  { bag: 'danYaoBag', cat: 'B', name: '丹药', targets: ['destiny'] },
  { bag: 'danCaiBag', cat: 'D', name: '丹材', targets: ['destiny'] },
]

export interface ShenLianInfo extends Words {
  open: boolean
  reason: string
  msg: string // why it is closed
  cycle: number
  perRealm: number
  perPct: number
  level: number
  cap: number
  addPct: number
  mulTxt: string
  rawZl: number
  zl: number
  addZl: number
  needTier: number
  needTierName: string
  fuelPhrase: string
  full: boolean
  hasFuel: boolean
  fuels: Fuel[]
}

interface Refined {
  level: number
  cap: number
  add: number // combat power gained
  fuelZl: number // combat power of what was burnt
}

/** Unlike `cycleOf` of the configuration it counts a number kept as text. */
function cycleOf(save: Save): number {
  return wholeFrom(1, save.transcend?.cycle)
}

function perRealmOf(save: Save): number {
  return shenLianPerRealm[clamp(cycleOf(save) - shenLianGateCycle, 0, shenLianPerRealm.length - 1)]
}

/** The levels that each target can have by now. */
function cap(save: Save): number {
  return djjOf(save) * perRealmOf(save)
}

function level(save: Save, target: Target): number {
  return wholeIn(0, cap(save), save.shenLian?.[target])
}

/** The realm that opened the next level: one that was skipped costs no more later. */
function needTier(save: Save, target: Target): number {
  return Math.min(Math.ceil((level(save, target) + 1) / perRealmOf(save)), djjOf(save))
}

function gate(save: Save): Verdict {
  const cycle = cycleOf(save)
  if (cycle < shenLianGateCycle) return barred('cycle', `需历第二世方可修炼（当前第 ${cycle} 世）...`)
  if (hasQuanbing(save, shenLianGateQuan)) return allowed()
  return barred('quan', '需掌「气运」权柄（仙职所受或道果承继皆可），方可以此修炼...')
}

export function canRefine(save: Save, target: Target): Verdict {
  const entry = gate(save)
  if (!entry.ok || level(save, target) < cap(save)) return entry
  const allowance = `第 ${cycleOf(save)} 世每境 ${perRealmOf(save)} 次`
  return barred('cap', `已达本世上限（${allowance}，晋下一大境界后可再炼）...`)
}

function fuelSrcOf(target: Target): FuelBag[] {
  return FUEL_BAGS.filter(({ targets }) => targets.includes(target))
}

function fuelPhrase(target: Target): string {
  return phraseOf(fuelSrcOf(target))
}

/** The category of a fuel in a word, '' for what is none. */
export function fuelNameOf(code: ItemCode): string {
  return FUEL_BAGS.find(({ cat }) => cat === parseCode(code)?.cat)?.name ?? ''
}

/** What the next level would burn. */
export function candidates(save: Save, target: Target): Fuel[] {
  return sortGoods(fuelsIn(save, fuelSrcOf(target), needTier(save, target)))
}

function rawOf(save: Save, target: Target): number {
  return target === 'body' ? body.zhanLiOfRaw(save) : destiny.zhanLiOfRaw(save)
}

/** Rounded apart from the base: past 2^53 the difference of two totals would be off by some points. */
const bonusOn = (raw: number, levels: number) => Math.round(raw * shenLianPer * levels)

/** A base power with its refinement. Levels keep their worth when the authority is given up. */
export function apply(save: Save, target: Target, raw: number): number {
  return raw > 0 ? raw + bonusOn(raw, level(save, target)) : raw
}

function addPctOf(save: Save, target: Target): number {
  return Math.round(shenLianPer * 100 * level(save, target))
}

/** The combat power that the next level adds. */
export function gainOf(save: Save, target: Target): number {
  const raw = rawOf(save, target)
  const reached = level(save, target)
  return bonusOn(raw, reached + 1) - bonusOn(raw, reached)
}

export function info(save: Save, target: Target): ShenLianInfo {
  const { ok, reason, msg } = gate(save)
  const reached = level(save, target)
  const rawZl = rawOf(save, target)
  const zl = apply(save, target, rawZl)
  const tier = needTier(save, target)
  const fuels = candidates(save, target)
  return {
    ...TBL[target],
    open: ok,
    reason,
    msg,
    cycle: cycleOf(save),
    perRealm: perRealmOf(save),
    perPct: Math.round(shenLianPer * 100),
    level: reached,
    cap: cap(save),
    addPct: addPctOf(save, target),
    mulTxt: String(roundTo(1 + shenLianPer * reached, 2)),
    rawZl,
    zl,
    addZl: zl - rawZl,
    needTier: tier,
    needTierName: _levelStr[tier] ?? '',
    fuelPhrase: fuelPhrase(target),
    full: reached >= cap(save),
    hasFuel: fuels.length > 0,
    fuels,
  }
}

/** One level for one piece of `code`. */
export function refine(save: Save, target: Target, code: ItemCode): Result<Refined> {
  if (target !== 'body' && target !== 'destiny') return refuse('修炼目标异常...')
  const may = canRefine(save, target)
  if (!may.ok) return refuse(may.msg, may.reason)
  const unfit = burn(save, code, fuelSrcOf(target), needTier(save, target), '该转')
  if (unfit) return unfit

  const add = gainOf(save, target)
  const reached = level(save, target) + 1
  save.shenLian = { body: 0, destiny: 0, ...recordOf(save.shenLian), [target]: reached }
  refreshZhanLi(save)
  const { name, unit, axis } = TBL[target]
  return done(`${name}第 ${reached} ${unit}功成，${axis}战力+${fmtZl(add)}`, {
    level: reached,
    cap: cap(save),
    add,
    fuelZl: getGoods(code).zhanli,
  })
}
