// 回收: what the market would buy back, and selling one piece of it.
import { bump } from '../../../core/achieve'
import { daoYunDanGain, QD_SHEN, xianDanTier } from '../../../core/config'
import { gainJiYuan, purseGate } from '../../../core/economy'
import {
  BAG_KEYS,
  type BagEntry,
  countInBag,
  getGoods,
  parseBag,
  parseCode,
  removeFromBag,
  sortGoods,
} from '../../../core/items'
import { addDaoYunRaw } from '../../../core/jinXing'
import { done, type Result, refuse } from '../../../core/result'
import type { ItemCode, Save } from '../../../core/save'
import { isXian, num } from '../../../core/unit'
import { GEM_KEEP_MSG, spareCount } from '../../../core/xianZhen'
import * as yijing from '../../../core/yijing'
import { isLocked, lockList } from './lock'
import { type BonusGiven, huiShouValue, normBonus } from './prices'

/** The category of intents, which no item code has. */
export const YJ_CAT = 'YJ'

/** A divine item of the immortal world fetches the dao-yun of so many 道韵丹 of its realm. */
const DAO_YUN_PILLS = 8

export interface RecycleRow {
  code: ItemCode
  count: number // pieces that may go
  name: string
  color: string
  huiShou: number // fortune for one piece
  daoYun: number // dao-yun for one piece; above 0 it is paid instead of the fortune
  cat: string // '' for a code that does not parse
  tier: number // -1 = none, as for intents
  qd: number // -1 = none, as for divine intents
  locked: boolean
}

type Offer = Omit<RecycleRow, 'locked'>

/** What recycling brought; `value` is the fortune. */
export interface Proceeds {
  value: number
  daoYun: number
}

/** 0 where the item pays fortune. No bonus of any kind raises it. */
export function daoYunValue(save: Save, code: ItemCode): number {
  const item = parseCode(code)
  const divine = item && 'ABCD'.includes(item.cat) && item.qd === QD_SHEN && item.tier >= xianDanTier
  return divine && isXian(save) ? DAO_YUN_PILLS * daoYunDanGain(item.tier) : 0
}

function itemOffer(save: Save, entry: BagEntry, recycleMul: number): Offer {
  const { code } = entry
  const { name, color } = getGoods(code)
  const { cat, tier, qd } = parseCode(code) ?? { cat: '', tier: -1, qd: -1 }
  const [huiShou, daoYun] = [huiShouValue(code, recycleMul), daoYunValue(save, code)]
  return { code, count: spareCount(save, entry), name, color, huiShou, daoYun, cat, tier, qd }
}

/** All four bags, but for the five-primordial pills, which are never bought back. */
function itemOffers(save: Save, recycleMul: number): Offer[] {
  const entries = parseBag(BAG_KEYS.map(key => save[key]).join(';'))
  const offers = entries.map(entry => itemOffer(save, entry, recycleMul))
  return sortGoods(offers.filter(({ cat, count }) => cat !== 'H' && count > 0))
}

/** The most valuable first. A slotted intent stays counted in the stock, so all its copies are left out. */
function _yjList(save: Save): Offer[] {
  const { slots } = yijing.state(save)
  return yijing
    .stock(save)
    .filter(({ code }) => !slots.includes(code))
    .map(({ code, count, fullName: name, color, huiShou, pz }) => {
      return {
        code,
        count,
        name,
        color,
        huiShou,
        daoYun: 0,
        cat: YJ_CAT,
        tier: -1,
        qd: pz < QD_SHEN ? pz : -1,
      }
    })
}

export function bagList(save: Save, bonus?: BonusGiven): RecycleRow[] {
  const locks = new Set(lockList(save))
  const offers = [...itemOffers(save, normBonus(bonus).recycleMul), ..._yjList(save)]
  return offers.map(offer => ({ ...offer, locked: locks.has(offer.code) }))
}

function forFortune(save: Save, value: number, note: string, handOver: () => void): Result<Proceeds> {
  const full = purseGate(save, value)
  if (full) return refuse(full)
  handOver()
  gainJiYuan(save, value, note)
  return done(`回收成功，获得${num(save, value)}机缘`, { value, daoYun: 0 })
}

function recycleIntent(save: Save, code: ItemCode): Result<Proceeds> {
  const offer = _yjList(save).find(offer => offer.code === code)
  if (!offer) return refuse('未找到可以回收的意境（已装配的需先卸下）！')
  return forFortune(save, offer.huiShou, '万宝楼回收意境', () => yijing.removeFromStock(save, code, 1))
}

function recycleItem(save: Save, code: ItemCode, recycleMul: number): Result<Proceeds> {
  const held = countInBag(save, code)
  if (held < 1) return refuse('未找到可以回收的宝物！')
  const { count, huiShou, daoYun } = itemOffer(save, { code, count: held }, recycleMul)
  if (count < 1) return refuse(GEM_KEEP_MSG)
  const handOver = () => removeFromBag(save, code, 1)
  if (daoYun === 0) return forFortune(save, huiShou, '万宝楼回收', handOver)
  handOver()
  addDaoYunRaw(save, daoYun, '万宝仙坊回收 · 神品')
  return done(`回收成功，获得 ${daoYun} 道韵`, { value: 0, daoYun })
}

/** Sells one piece and counts its fortune. Intent codes look like item codes, so `isYj` says which is meant. */
export function huiShou(save: Save, code: ItemCode, isYj: boolean, bonus?: BonusGiven): Result<Proceeds> {
  if (isLocked(save, code)) return refuse('该物品已锁定回收，请先解锁后再回收...')
  const sale = isYj ? recycleIntent(save, code) : recycleItem(save, code, normBonus(bonus).recycleMul)
  if (sale.ok) bump(save, 'sell', sale.value)
  return sale
}
