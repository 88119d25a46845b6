// 感悟晋级: a slotted intent grows by the value of another one of its element, which is used up. No chance, no price.
import { moveLocks } from '../../pkgPlay/core/market'
import { qualityColors, WuXing } from '../config'
import { type BagEntry, bagToStr, isEmpty, parseBag } from '../items'
import { sum } from '../numbers'
import { done, type Result, refuse } from '../result'
import type { Save } from '../save'
import {
  type IntentCode,
  type IntentInfo,
  info,
  infoOf,
  isOrdinary,
  jyCap,
  parseCode,
  TOP_LEVEL,
  yiJingZhi,
} from './codes'
import { YJ_PZS } from './names'
import { saveState, state } from './slots'
import { countOf, freeCopies, freeStock, rename, take } from './stock'

/** The grades that 一键培养 feeds unless the player ticks others: 黄 and 玄. */
export const AUTO_FEED_PZ: readonly number[] = [0, 1]
/** For each element, in one run. */
const AUTO_FEED_MAX = 500

interface Fed {
  info: IntentInfo
  levelUp: boolean
}

interface FedGroup {
  wx: number
  wxName: string
  targetName: string // of the intent fed last
  fed: number
}

interface AutoFed {
  fed: number
  levelUps: number
  groups: FedGroup[]
}

export interface FeedOption {
  pz: number
  name: string
  color: string
  count: number // free copies of the grade
}

/** Stock and slots, read out of the save. Nothing that happens to them counts until they are written back. */
interface Holdings {
  entries: BagEntry[]
  slots: IntentCode[]
}

function holdingsOf(save: Save): Holdings {
  return { entries: parseBag(save.yiJing), slots: state(save).slots }
}

function writeBack(save: Save, { entries, slots }: Holdings): void {
  const before = state(save)
  save.yiJing = bagToStr(entries)
  saveState(save, { ...before, slots })
  moveLocks(
    save,
    slots.map((code, dex) => [before.slots[dex], code]),
  )
}

/** Why the stock can't spare the material; '' when it can. */
function shortage({ entries, slots }: Holdings, target: IntentCode, code: IntentCode): string {
  if (entries.length === 0) return '库存中没有可用的感悟...'
  const count = countOf(entries, code)
  if (code === target && count === 1) return '不能消耗自身：库存仅剩这条正在晋级的意境...'
  return freeCopies({ code, count }, slots) > 0 ? '' : '库存中没有该感悟...'
}

function fedText(before: IntentInfo, after: IntentInfo, value: number): string {
  const added = after.jy - before.jy
  const lost = added < value ? `（已达该阶上限，材料意境值 ${value} 中 ${value - added} 点无法吸收）` : ''
  const risen = after.level > before.level ? `，晋升至${after.levelName}！灵根增幅${after.lingGen}%` : ''
  return `感悟成功，${after.name} 经验+${added}${lost}${risen}`
}

function feed(holdings: Holdings, dex: number, matCode?: IntentCode): Result<Fed> {
  const { entries, slots } = holdings
  if (isEmpty(slots[dex])) return refuse('请先在该号位装配意境...')
  if (isEmpty(matCode)) return refuse('请先选择用于消耗的感悟！')
  const [target, material] = [info(slots[dex]), info(matCode)]
  if (!target || !material) return refuse('意境编码无效...')
  if (!isOrdinary(target) || !isOrdinary(material) || target.wx !== material.wx) {
    return refuse('只能消耗相同五行属性的感悟...')
  }
  const short = shortage(holdings, target.code, material.code)
  if (short) return refuse(short)
  if (target.level === TOP_LEVEL) return refuse('该意境已达超脱，无法继续感悟...')
  const grown = infoOf({ ...target, jy: Math.min(target.jy + material.zhi, jyCap(target.pz)) })
  const twin = slots.indexOf(grown.code)
  if (twin >= 0) return refuse(`晋级后与${twin + 1}号位意境相同，无法晋级...`)

  take(entries, material.code, 1)
  rename(entries, target.code, grown.code)
  slots[dex] = grown.code
  return done(fedText(target, grown, material.zhi), { info: grown, levelUp: grown.level > target.level })
}

/** Feeds one copy. Every other copy of the fed intent grows with it. */
export function jinJi(save: Save, slotDex: number, matCode?: IntentCode): Result<Fed> {
  const holdings = holdingsOf(save)
  const result = feed(holdings, slotDex, matCode)
  if (result.ok) writeBack(save, holdings)
  return result
}

/** The slot of the element's best grade that can still grow, the first of equals; -1 = none. */
function _feedTarget({ slots }: Holdings, wx: number): number {
  const grades = slots.map(code => {
    const intent = info(code)
    return intent?.wx === wx && isOrdinary(intent) && intent.level < TOP_LEVEL ? intent.pz : -1
  })
  const best = Math.max(...grades)
  return best < 0 ? -1 : grades.indexOf(best)
}

/** The element's cheapest free intent of the grades, the first of equals; '' = none. */
function _feedMaterial({ entries, slots }: Holdings, wx: number, qds: readonly number[]): IntentCode {
  let cheapest = { code: '', zhi: Infinity }
  for (const entry of entries) {
    const intent = parseCode(entry.code)
    if (intent?.wx !== wx || !isOrdinary(intent) || !qds.includes(intent.pz)) continue
    const zhi = yiJingZhi(intent.pz, intent.jy)
    if (zhi < cheapest.zhi && freeCopies(entry, slots) > 0) cheapest = { code: entry.code, zhi }
  }
  return cheapest.code
}

/** Feeds until a target or a material is missing, or a feed is refused for another reason. */
function feedElement(holdings: Holdings, wx: number, qds: readonly number[]): Fed[] {
  const feeds: Fed[] = []
  while (feeds.length < AUTO_FEED_MAX) {
    const result = feed(holdings, _feedTarget(holdings, wx), _feedMaterial(holdings, wx, qds))
    if (!result.ok) break
    feeds.push(result)
  }
  return feeds
}

function feedAll(holdings: Holdings, qds: readonly number[]): Result & AutoFed {
  const nothing: AutoFed = { fed: 0, levelUps: 0, groups: [] }
  if (qds.length === 0) return { ...refuse('请先勾选要喂入的意境品质...'), ...nothing }
  const runs = WuXing.map((wxName, wx) => ({ wx, wxName, feeds: feedElement(holdings, wx, qds) })).filter(
    run => run.feeds.length > 0,
  )
  if (runs.length === 0) {
    return { ...refuse('暂无可培养：需先装配未超脱的意境，且库存有同五行所选品质的感悟...'), ...nothing }
  }
  const groups = runs.map(({ wx, wxName, feeds }) => ({
    wx,
    wxName,
    targetName: feeds[feeds.length - 1].info.fullName,
    fed: feeds.length,
  }))
  const fed = sum(groups.map(group => group.fed))
  const levelUps = sum(runs.map(run => run.feeds.filter(one => one.levelUp).length))
  const grades = qds.map(pz => YJ_PZS[pz]).join('/')
  const risen = levelUps > 0 ? `，晋级 ${levelUps} 次` : ''
  const msg = `一键培养：喂入 ${fed} 条${grades}感悟${risen}，涉及 ${groups.length} 种五行`
  return done(msg, { fed, levelUps, groups })
}

/** 一键培养: feeds the slots of every element with what is free of the grades `qds`. */
export function autoFeed(save: Save, qds = AUTO_FEED_PZ): Result & AutoFed {
  const holdings = holdingsOf(save)
  const result = feedAll(holdings, qds)
  if (result.ok) writeBack(save, holdings)
  return result
}

/** What `autoFeed` would answer. Writes nothing. */
export function previewAutoFeed(save: Save, qds = AUTO_FEED_PZ): Result & AutoFed {
  return feedAll(holdingsOf(save), qds)
}

/** The grades of which there is something to feed, the lowest first. */
export function feedOptions(save: Save): FeedOption[] {
  const free = freeStock(save)
  return YJ_PZS.map((name, pz) => ({
    pz,
    name,
    color: qualityColors[name],
    count: sum(free.filter(intent => intent.pz === pz).map(intent => intent.count)),
  })).filter(option => option.count > 0)
}
