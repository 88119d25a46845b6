// Brings a save of any older schema to the present one, in place. Draws nothing. A step that only makes a feature's
// record asks the feature for it, so that migration and play follow one rule.
import { dongTianCount, dongTianFullLv, quanbing, WuXing, XianLingGen, YiLingGen } from '../config'
import * as daDao from '../daDao'
import * as daowen from '../daowen'
import * as daoYunJian from '../daoYunJian'
import { MAX_JING_JIE } from '../destiny'
import { wornOf } from '../items'
import * as jinXing from '../jinXing'
import { getJson, setJson } from '../jsonText'
import * as lingqi from '../lingqi'
import * as lingqiXian from '../lingqiXian'
import { ascending, clamp, range } from '../numbers'
import * as petXing from '../petXing'
import {
  amountOf,
  isRecord,
  listOf,
  paddedList,
  recordOf,
  strictAmount,
  textOf,
  wholeFrom,
  wholeIn,
} from '../repair'
import type { RootVals, Save } from '../save'
import * as shengMing from '../shengMing'
import * as tianShi from '../tianShi'
import * as xianBao from '../xianBao'
import * as xianTi from '../xianTi'
import * as xianYu from '../xianYu'
import * as xianZhi from '../xianZhi'
import * as xiaoShiJie from '../xiaoShiJie'
import * as xingKong from '../xingKong'
import { refreshZhanLi } from '../xiuwei'
import { upgradeXianJie } from '../yijing'
import * as zhouTian from '../zhouTian'
import * as zhutian from '../zhutian'
import * as zongMen from '../zongMen'
import { defaultSave, SCHEMA_VERSION } from './defaults'
import { migrateQualityCodes } from './qualities'

type Change = (save: Save) => unknown

/** From the nine physiques that disciples once had for themselves to the table shared with the player. */
const PHYSIQUE_OLD2NEW = [8, 10, 11, 7, 15, 3, 13, 21, 14]
/** The highest post without an authority; each one above brings one. */
const PLAIN_POSTS = 9
/** No step makes these, and losing one must not cost the save. */
const CORE_RECORDS = ['stats', 'achieves', 'blessings', 'realtime'] as const

// Here a number counts only as a number, never as its text.
const numberOr = (value: unknown, instead: number) => (typeof value === 'number' ? value : instead)

/** Sets fields of one of the save's records, which is made when it is missing; its other fields stay. */
function mend(key: keyof Save, fields: (old: Record<string, unknown>) => object): Change {
  return save => {
    const record = recordOf(save[key])
    Object.assign(save, { [key]: Object.assign(record, fields(record)) })
  }
}

function eachDisciple(change: (disciple: Record<string, unknown>) => void): Change {
  return save => listOf(save.zhuTian?.list).filter(isRecord).forEach(change)
}

function seedByDay(save: Save): void {
  Reflect.deleteProperty(save, 'seed')
  save.seedDay = textOf(save.seedDay)
  save.seedStamp = numberOr(save.seedStamp, 0)
  save.noticeVer = textOf(save.noticeVer)
  save.noticeReward = textOf(save.noticeReward)
}

const oneVariantRoot = mend('yiLingGen', old => ({ idx: numberOr(old.idx, -1), val: numberOr(old.val, 0) }))

const artifact = mend('tianShenQi', old => ({ date: textOf(old.date), code: textOf(old.code) }))

const artifactSlot = mend('tianShenQi', ({ date = '', code = '', slot }) => ({
  date,
  code,
  slot: wholeIn(0, 100, strictAmount(slot)),
}))

/** The farm's single plant becomes the first of three. */
function migratePeiYu(save: Save): void {
  const farm = recordOf(getJson(save, 'peiYu', null))
  if (Array.isArray(farm.slots) || !('planted' in farm)) return
  const slots = [farm, {}, {}].map(({ planted, water, tier, quality, lastGrow }: typeof farm) => ({
    planted: !!planted,
    water: numberOr(water, 0),
    tier: numberOr(tier, 1),
    quality: numberOr(quality, 0),
    kind: 'E',
    lastGrow: textOf(lastGrow),
  }))
  setJson(save, 'peiYu', { slots, lastSow: '' })
}

const migrateDongTian = mend('dongTian', old => ({
  lv: paddedList(old.lv, dongTianCount, lv => wholeIn(0, dongTianFullLv, strictAmount(lv))),
}))

const tribulationQuota = mend('duJie', old => ({ date: textOf(old.date), used: strictAmount(old.used) }))

/** Element strings are read from the right, so the immortal realms join on the left. */
function migrateBenMing(save: Save): void {
  const [head, ...shares] = textOf(save.benMing).split(';')
  const parts = head.split(',')
  if (parts.length < 6) return
  const padded = parts.map((part, at) => (at >= 1 && at <= 5 ? part.padStart(MAX_JING_JIE, '0') : part))
  save.benMing = [padded.join(','), ...shares].join(';')
}

/** Before there was an immortal world nobody had passed its gate: back to the start of 渡劫期. */
function backToTheGate(save: Save): void {
  if (!(save.xiuWei?.acLev >= 100)) return
  Object.assign(save.xiuWei, { acLev: 90, xiuWei: 0 })
  refreshZhanLi(save)
}

function lightMansions(save: Save): void {
  const natures = jinXing.state(save)
  if (natures.lit.length > 0) return
  const cells = new Set(natures.owned.map(nature => jinXing.starOf(nature)))
  natures.lit = [...cells].filter(cell => cell > 0).sort(ascending)
}

function immortalWorld(save: Save): void {
  save.daoYun = strictAmount(save.daoYun)
  xianYu.state(save)
  tianShi.state(save)
  save.xianDe = strictAmount(save.xianDe)
  save.xianBaoFrag = strictAmount(save.xianBaoFrag)
  xianZhi.state(save)
  xianBao.state(save)
  tianShi.statePick(save)
  daowen.ensure(save)
}

function oneImmortalRoot(save: Save): void {
  if (!isRecord(save.xianLingGen)) Object.assign(save, { xianLingGen: { idx: -1, val: 0 } })
}

/** The pieces that a disciple had all count as 黄. */
const treasuresByQuality = eachDisciple(disciple => {
  const pieces = wholeIn(0, zhutian.TR_MAX, strictAmount(disciple.tr))
  if (!Array.isArray(disciple.trs)) disciple.trs = [pieces, 0, 0, 0, 0]
  delete disciple.tr
})

const discipleGifts = eachDisciple(disciple => {
  for (const key of ['btQ', 'yjQ', 'lgKind']) disciple[key] = numberOr(disciple[key], 0)
  const element = zhutian.lgIdxFromId(String(disciple.id ?? ''), zhutian.LG_POOL[0].length)
  disciple.lgIdx = numberOr(disciple.lgIdx, element)
  disciple.sp = PHYSIQUE_OLD2NEW[Math.floor(numberOr(disciple.sp, -1))] ?? -1
})

/** Authorities used to come with the post, in their order. The free re-pick stays open. */
function chosenAuthorities({ xianZhi: post }: Save): void {
  if (!isRecord(post)) return
  const earned = clamp(wholeFrom(0, post.lv) - PLAIN_POSTS, 0, quanbing.length)
  if (listOf(post.quan).length === 0) post.quan = range(earned, 1)
  post.qrs = wholeIn(0, 1, post.qrs)
}

function gemLists(save: Save): void {
  const sockets = recordOf(save.xianZhen?.gem)
  for (const [code, gem] of Object.entries(sockets)) if (typeof gem === 'string') sockets[code] = [gem]
}

function rootOf(stored: unknown, kinds: number): RootVals['pend'] {
  const old = recordOf(stored)
  const root = { idx: Math.floor(Number(old.idx)), val: amountOf(old.val) }
  return root.idx >= 0 && root.idx < kinds && root.val > 0 ? root : undefined
}

function rootsOf(stored: unknown, kinds: number): RootVals {
  const old = recordOf(stored)
  const single = Array.isArray(old.vals) ? undefined : rootOf(old, kinds)
  const vals = paddedList(old.vals, kinds, (val, idx) => (idx === single?.idx ? single.val : amountOf(val)))
  const pend = rootOf(old.pend, kinds)
  return pend ? { vals, pend } : { vals }
}

function rootsOfEveryKind(save: Save): void {
  save.yiLingGen = rootsOf(save.yiLingGen, YiLingGen.length)
  save.xianLingGen = rootsOf(save.xianLingGen, XianLingGen.length)
}

/** The cultivator's name and numbers belong to no feature that would mend them, and every rule reads them as they stand. */
const CULTIVATOR: Change[] = [
  save => (save.userName = textOf(save.userName) || defaultSave().userName),
  mend('xiuWei', old => ({
    acLev: wholeFrom(0, old.acLev),
    xiuWei: amountOf(old.xiuWei),
    zhanLi: amountOf(old.zhanLi),
  })),
  mend('usedTime', old => ({ daoLin: amountOf(old.daoLin) })),
  mend('lingGen', old => ({
    cur: paddedList(old.cur, WuXing.length, amountOf),
    max: paddedList(old.max, WuXing.length, amountOf),
  })),
]

/** An achievement whose entry cannot be read is reached anew. */
function dropDamagedAchievements({ achieves }: Save): void {
  for (const [id, entry] of Object.entries(achieves)) if (!isRecord(entry)) delete achieves[id]
}

/**
 * What each schema changed; 1 changed nothing that still matters. Steps 5, 14 and 22 would ruin a save that has their
 * form already. A function, because the features may not have loaded yet when this module does.
 */
const steps = (): [version: number, ...changes: Change[]][] => [
  [2, seedByDay],
  [3, oneVariantRoot],
  [4, lingqi.stateOf],
  [5, migrateQualityCodes],
  [6, artifact],
  [7, artifactSlot],
  [8, migratePeiYu],
  [9, xingKong.state],
  [10, migrateDongTian],
  [11, zongMen.state],
  [12, zongMen.state, shengMing.state],
  [13, daowen.state, shengMing.state, tribulationQuota],
  [14, migrateBenMing, jinXing.state, backToTheGate],
  [15, lightMansions, immortalWorld],
  [16, zhouTian.state, daDao.state, oneImmortalRoot],
  [17, zhutian.state],
  [18, xianTi.state],
  [19, xiaoShiJie.state, daoYunJian.state, lingqiXian.state],
  [20, petXing.state],
  [21, treasuresByQuality],
  [22, discipleGifts],
  [23, chosenAuthorities],
  [24, gemLists],
  [25, rootsOfEveryKind],
]

export function migrate(save: Save): Save {
  const from = numberOr(save.v, 0) || 0
  save.usingEquip = wornOf(save)
  for (const change of CULTIVATOR) change(save)
  for (const [version, ...changes] of steps()) {
    if (from < version) for (const change of changes) change(save)
  }
  save.v = SCHEMA_VERSION
  if (!save.yjXianUp) {
    upgradeXianJie(save)
    save.yjXianUp = true
  }
  const fresh = defaultSave()
  for (const key of CORE_RECORDS) if (!isRecord(save[key])) Object.assign(save, { [key]: fresh[key] })
  dropDamagedAchievements(save)
  return save
}
