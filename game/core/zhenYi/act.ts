// One act: what stands in its way, its fuel, and what it changes.
import {
  _levelStr,
  cycleOf,
  djjOf,
  getYiLingRange,
  hasQuanbing,
  lingGenBoostLv,
  sldCapOf,
  WuXing,
  wuXingVals,
  XianLingGen,
  xianLingVals,
  YiLingGen,
  yiLingVals,
  zhenYiDaoZuDjj,
  zhenYiGateCycle,
  zhenYiGateQuan,
  zhenYiOpenDjj,
} from '../config'
import { allowed, barred, burn, type Fuel, type FuelBag, fuelsIn, phraseOf, type Verdict } from '../fuel'
import { parseCode } from '../items'
import { roundTo } from '../numbers'
import { done, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { refreshZhanLi } from '../xiuwei'
import type { Axis } from './axes'
import { blockMsgOf, lateMode, type Phase, phaseOf, targetsOf } from './course'
import { pctOf } from './outlets'
import { actsOf, levelSumOf, perRealmOf, slotOf, state, totalCapOf } from './record'

/**
 * The fuel phrase, the candidates and the burning all use this one list, so what is offered and
 * what an act accepts stay the same.
 */
const FUEL_BAGS: FuelBag[] = [
  { bag: 'danYaoBag', cat: 'B', name: '丹药' },
  { bag: 'danCaiBag', cat: 'D', name: '丹材' },
]

/**
 * `phase` and `targets` are read before the act, while `levelSum` and `acts` already include it.
 */
interface Insight {
  phase: Phase
  late: boolean
  targets: string[] // keys of the axes raised
  levelSum: number
  acts: number
  cap: number
  addPct: number // what a single axis gained
}

export function fuelPhrase(): string {
  return phraseOf(FUEL_BAGS)
}

/**
 * The first condition that fails is the one reported: life, then authority, then realm.
 */
export function gate(save: Save): Verdict {
  const cycle = cycleOf(save)
  const djj = djjOf(save)
  if (cycle < zhenYiGateCycle) return barred('cycle', `需历第三世方可感悟真意（当前第 ${cycle} 世）...`)
  if (!hasQuanbing(save, zhenYiGateQuan)) {
    return barred('quan', '需掌「气运」权柄（仙职所受或道果承继皆可），方可感悟真意...')
  }
  return djj < zhenYiOpenDjj
    ? barred('realm', `需练气期后方可感悟真意（当前 ${_levelStr[djj]}）...`)
    : allowed()
}

/** The cheapest first: by realm, then by code, which puts 丹药 before 丹材. */
export function candidates(save: Save): Fuel[] {
  if (!gate(save).ok) return []
  // A code that does not parse counts as tier 0 and so sorts to the front.
  const tierOf = ({ code }: Fuel) => parseCode(code)?.tier ?? 0
  return fuelsIn(save, FUEL_BAGS, slotOf(save)).sort(
    (a, b) => tierOf(a) - tierOf(b) || (a.code < b.code ? -1 : 1),
  )
}

// What the perfection makes of every element, and of every variant and immortal root: this life's ceilings
export const maxWuOf = (save: Save): number => sldCapOf(zhenYiDaoZuDjj, save)
export const maxHiOf = (save: Save): number => getYiLingRange(zhenYiDaoZuDjj, save).hi

/**
 * The comparison is exact: a root above its ceiling counts as not maxed, just like one below.
 */
export function maxedOf(save: Save): boolean {
  return (
    wuXingVals(save).every(val => val === maxWuOf(save)) &&
    [...yiLingVals(save), ...xianLingVals(save)].every(val => val === maxHiOf(save))
  )
}

/** 灵根极意. Whatever waited to be stabilised is gone. */
function maxLingGen(save: Save): void {
  // `max` gets its own copy below, or a later change to an element of `cur` would change `max`
  // too.
  const elements = WuXing.map(() => maxWuOf(save))
  save.lingGen = { cur: elements, max: [...elements] }
  save.yiLingGen = { vals: YiLingGen.map(() => maxHiOf(save)) }
  save.xianLingGen = { vals: XianLingGen.map(() => maxHiOf(save)) }
}

/** 灵根天眷: a level for each act so far and for this one, as far as the first realm has acts. */
function bless(save: Save): void {
  // Runs before the act is counted, hence the + 1. With 3 acts a realm, none done and no blessing,
  // it gives max(0, min(1, 3)) = 1. The outer max keeps a higher blessing from being lowered.
  const lingGenBoost = Math.max(lingGenBoostLv(save), Math.min(actsOf(save) + 1, perRealmOf(save)))
  save.transcend = Object.assign(save.transcend ?? {}, { lingGenBoost })
}

function canZhen(save: Save): Verdict {
  const entry = gate(save)
  if (!entry.ok) return entry
  const cap = totalCapOf(save)
  if (actsOf(save) >= cap) {
    return barred('cap', `本世真意已悟满 ${cap} 次（每境 ${perRealmOf(save)} 次，转世后可重悟）...`)
  }
  const phase = phaseOf(save)
  if (phase === 'max' && maxedOf(save)) return barred('maxed', '本世灵根已圆满（已达本周目上限）...')
  if (phase === 'block') return barred('block', `${blockMsgOf(save)}（九轴齐备后方可群体感悟）...`)
  // Only this phase needs a target of its own. The blessing and the perfection have none either,
  // and must still pass.
  if (phase === 'spread' && targetsOf(save).length === 0) {
    return barred('axis', '暂无可悟的真意（灵根未凝或境界未至）...')
  }
  return allowed()
}

function messageOf(targets: Axis[], addPct: number): string {
  if (targets.length === 0) return '已感悟'
  if (targets.length > 1) return `群体感悟：${targets.length} 条已悟真意各 +1 层（只耗 1 件薪材）`
  return `悟得${targets[0].label}真意 1 层，${targets[0].target}+${addPct}%`
}

/** One act for one piece of `code`. */
export function zhen(save: Save, code: ItemCode): Result<Insight> {
  const may = canZhen(save)
  if (!may.ok) return refuse(may.msg, may.reason)
  // Taken before the act is counted, because the count may move the slot on: at 3 acts a realm, 2
  // done give ceil(3 / 3) = 1, but 3 done give ceil(4 / 3) = 2, if that realm is reached.
  const slot = slotOf(save)
  const unfit = burn(save, code, FUEL_BAGS, slot, '该次')
  if (unfit) return unfit

  const phase = phaseOf(save)
  const targets = targetsOf(save)
  // `canZhen` has refused a spread without targets, so the first one exists. The empty key makes
  // `pctOf` answer 0.
  const single = phase === 'spread' ? targets[0].key : ''
  const pctBefore = pctOf(save, single)
  // A single raise locks its axis for this slot; other acts carry the former lock along unchanged.
  const ax = single ? { s: slot, key: single } : save.zhenYi?.ax
  // A copy taken before the blessing rises: `actsOf` has that level as its floor, so a later
  // reading could already count this act, and the increment below would count it twice.
  const record = state(save)
  if (phase === 'boost') bless(save)
  if (phase === 'max') maxLingGen(save)
  for (const { group, idx } of targets) record[group][idx]++
  record.acts++
  save.zhenYi = ax ? { ...record, ax } : record
  refreshZhanLi(save)

  // The difference is rounded once, at the end, so that no rounding of the two readings adds up.
  const addPct = roundTo(pctOf(save, single) - pctBefore, 1)
  return done(messageOf(targets, addPct), {
    phase,
    late: lateMode(save),
    targets: targets.map(axis => axis.key),
    levelSum: levelSumOf(save),
    acts: record.acts,
    cap: totalCapOf(save),
    addPct,
  })
}
