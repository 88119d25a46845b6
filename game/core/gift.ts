/**
 * Two gifts of heaven. 天道密文: a code that exchanges the save for a ready-made one, in the first cycle only.
 * 天道赐福: blessings of fortune, each of which a save may claim once.
 */
import { _daoLinMin, cycleOf, getNeedXiuwei, giftCode } from './config'
import { defaultSave, overwrite } from './data'
import { today } from './day'
import { pickOne } from './draws'
import { gainJiYuan, purseGate } from './economy'
import { EQUIP_LETTERS } from './items'
import { refreshSkills } from './pet'
import { renewDaily, rollWeighted } from './random'
import { isRecord } from './repair'
import { done, type Result, refuse } from './result'
import type { Save } from './save'
import { isXian, num } from './unit'
import { refreshZhanLi } from './xiuwei'

interface Gift {
  code: string
  name: string
  desc: string
  /** The major realm and the layer that the new save stands at. */
  djj: number
  xjj: number
}

const GIFTS: readonly Gift[] = [
  { code: giftCode, name: '觉醒宿慧', desc: '金丹初期存档（一套金丹天品装备）', djj: 3, xjj: 0 },
]

const LATER_CYCLE_MSG = '觉醒宿慧仅限一周目使用...'
export const WRONG_CODE_MSG = '天道密文无效，请核对后重试...'

interface Blessing {
  id: string
  name: string
  desc: string
  /** A fixed amount, and the one that takes its place in the immortal world. */
  jiYuan?: number
  jiYuanXian?: number
  /** Or ascending amounts to draw from, all alike unless they have weights. */
  jiYuanPool?: readonly number[]
  jiYuanWeight?: readonly number[]
}

const BLESSINGS: readonly Blessing[] = [
  { id: 'bless1', name: '开天辟地', desc: '初入修行，天道垂青，赐下机缘', jiYuan: 1000 },
  {
    id: 'bless2',
    name: '中秋赐福',
    desc: '中秋月满，天道赐福，机缘随机降临',
    jiYuanPool: [1111, 2222, 3333, 4444, 5555, 6666, 7777, 8888, 9999],
    jiYuanWeight: [9, 8, 7, 6, 5, 4, 3, 2, 1],
  },
  {
    id: 'bless3',
    name: '国庆赐福',
    desc: '国庆佳节，天道赐福，机缘随机降临',
    jiYuanPool: [1111, 2222, 3333, 5555, 6666, 7777, 8888, 9999],
  },
  {
    id: 'bless4',
    name: '发布赐福',
    desc: '小程序正式发布，普天同庆，天道赐福',
    jiYuan: 10000,
    jiYuanXian: 500000,
  },
]

// ---- The code

/** Case, blanks and punctuation make no difference. */
function normalize(input?: string | null): string {
  return (input ?? '').replace(/[^A-Za-z0-9]/g, '').toUpperCase()
}

export function find(input?: string | null): Gift | null {
  const typed = normalize(input)
  return GIFTS.find(gift => typed !== '' && normalize(gift.code) === typed) ?? null
}

function buildGiftSave({ djj, xjj }: Gift, userName?: string): Save {
  const save = defaultSave()
  save.xiuWei.acLev = 10 * djj + xjj
  save.xiuWei.xiuWei = getNeedXiuwei(save.xiuWei.acLev)
  save.usedTime.daoLin = _daoLinMin[djj]
  save.realtime.lastDaily = today()
  save.qrJiFen = 2500 // counts as 3000 fortune
  save.usingEquip = Array.from(EQUIP_LETTERS, slot => `A${djj}${slot}3`)
  save.lingGen.cur = [40, 15, 15, 15, 15]
  save.lianTi.tiZhi = [djj, djj, 0, 0, 0]
  save.benMing = '1000,59,59,59,59,59;5000,5000'
  save.lingChong.levels = [5, 5, 5, 5]
  refreshSkills(save)
  if (userName) save.userName = userName
  refreshZhanLi(save)
  return save
}

/** Of the old save only the dao name stays. */
export function redeem(save: Save, input?: string | null): Result<{ gift: string }> {
  if (cycleOf(save) > 1) return refuse(LATER_CYCLE_MSG)
  const gift = find(input)
  if (!gift) return refuse(WRONG_CODE_MSG)
  const given = buildGiftSave(gift, save.userName)
  if (save.nameReset) given.nameReset = save.nameReset
  overwrite(save, given)
  renewDaily(save)
  return done(`兑换成功！已获得礼包「${gift.name}」`, { gift: gift.name })
}

// ---- The blessings

export interface BlessingCard extends Pick<Blessing, 'id' | 'name' | 'desc'> {
  jiYuan: number
  jiYuanXian: number
  jiYuanPool: readonly number[] | null
  claimed: boolean
  given: number // what the claim has paid
}

const isClaimed = (save: Save | null | undefined, id: string) => !!save?.blessings?.[id]

export function blessList(save?: Save | null): BlessingCard[] {
  return BLESSINGS.map(({ id, name, desc, jiYuan = 0, jiYuanXian = 0, jiYuanPool = null }) => ({
    id,
    name,
    desc,
    jiYuan,
    jiYuanXian,
    jiYuanPool,
    claimed: isClaimed(save, id),
    given: save?.blessings?.[id]?.jiYuan ?? 0,
  }))
}

export function blessLeft(save?: Save | null): number {
  return BLESSINGS.filter(({ id }) => !isClaimed(save, id)).length
}

function amountsOf({ jiYuan = 0, jiYuanXian, jiYuanPool }: Blessing, save: Save): readonly number[] {
  if (jiYuanXian && isXian(save)) return [jiYuanXian]
  return jiYuanPool ?? [jiYuan]
}

function rollJiYuan(amounts: readonly number[], weights?: readonly number[]): number {
  if (amounts.length === 1) return amounts[0]
  return weights ? amounts[rollWeighted(weights)] : pickOne(amounts)
}

export function claimBlessing(save: Save, id: string): Result<{ name: string; jiYuan: number }> {
  const blessing = BLESSINGS.find(each => each.id === id)
  if (!blessing) return refuse('未找到该天道赐福礼包...')
  if (isClaimed(save, id)) return refuse('该礼包已领取，每个礼包每账户仅可领取一次')
  const { name, jiYuanWeight } = blessing
  const amounts = amountsOf(blessing, save)
  const full = purseGate(save, Math.max(...amounts))
  if (full) return refuse(full)
  const jiYuan = gainJiYuan(save, rollJiYuan(amounts, jiYuanWeight), `天道赐福·${name}`)
  if (!isRecord(save.blessings)) save.blessings = {}
  save.blessings[id] = { at: Date.now(), jiYuan }
  return done(`已领取「${name}」，获得机缘 ${num(save, jiYuan)}`, { name, jiYuan })
}
