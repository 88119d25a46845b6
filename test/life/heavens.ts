// The immortal world: its journeys and its court, and what dao-yun and fragments are spent on.
import { djjOf, QUAN, zhouTianOpenDjj } from '../../game/core/config'
import * as daDao from '../../game/core/daDao'
import * as jinXing from '../../game/core/jinXing'
import { range } from '../../game/core/numbers'
import * as overflow from '../../game/core/overflowExchange'
import * as petXing from '../../game/core/petXing'
import type { BaseKey, Save } from '../../game/core/save'
import * as tianShi from '../../game/core/tianShi'
import * as xianBao from '../../game/core/xianBao'
import * as xianTi from '../../game/core/xianTi'
import * as xianYu from '../../game/core/xianYu'
import * as xianZhen from '../../game/core/xianZhen'
import * as xianZhi from '../../game/core/xianZhi'
import * as xiaoShiJie from '../../game/core/xiaoShiJie'
import { refreshZhanLi } from '../../game/core/xiuwei'
import * as zhouTian from '../../game/core/zhouTian'
import { marketBonus } from '../../game/core/zongMen'
import { isWellOff, repeat } from './habits'

/** Duels, which win the seals, come about at the first two. */
const DESTINATIONS: xianYu.Destination[] = ['yu', 'jie', 'mai', 'dong', 'bei', 'shi']
const FOUNDATIONS: BaseKey[] = ['zl', 'dy', 'atk', 'hp']
const AUTHORITIES = [QUAN.qiYun, QUAN.jiuZhuan, QUAN.tianXing, QUAN.zaoHua]
/** Only a physique of this tier or above can be severed. */
const TIAN_PHYSIQUE = 2
/** Gems below this quality are fused. */
const DI_GEM = 2
/** Dao-yun beyond this is free for the dao box. */
const RICH_IN_DAO_YUN = 100_000

export function explore(save: Save): void {
  repeat(() => ({ ok: DESTINATIONS.some(out => xianYu.travel(save, out, 'daoyun').ok) }))
}

export function attendCourt(save: Save): void {
  xianZhi.delegate(save)
  xianZhi.upgrade(save)
  for (const authority of AUTHORITIES) xianZhi.pickQuan(save, authority)
  tianShi.pick(save, 'lingchao')
}

export function raiseTreasures(save: Save): void {
  overflow.exchangeStone(save, overflow.BATCH_N)
  for (const slot of range(xianBao.SLOTS)) {
    repeat(() => xianBao.upgrade(save, slot, FOUNDATIONS[xianBao.slotLv(save, slot) % FOUNDATIONS.length]))
  }
  for (const slot of range(xianBao.SLOTS)) xianBao.refine(save, slot)
}

export function collectNaturesAndStars(save: Save): void {
  repeat(() => jinXing.inscribe(save, jinXing.idxAt(jinXing.nextInscribable(save))))
  if (djjOf(save) >= zhouTianOpenDjj)
    repeat(() => zhouTian.inscribeZone(save, zhouTian.nextInscribable(save)))
}

/** Awakens, evolves, tempers and severs one physique after the other, on the way to the primordial body. */
export function temperPhysique(save: Save): void {
  repeat(() => {
    xianTi.ult(save)
    xianTi.wake(save)
    repeat(() => xianTi.info(save).tier < TIAN_PHYSIQUE && xianTi.evolve(save))
    repeat(() => xianTi.refine(save))
    return xianTi.cut(save)
  })
  refreshZhanLi(save)
}

export function studyDaos(save: Save): void {
  daDao.kouXinWenDao(save)
  daDao.ceErWenDao(save)
  repeat(() => daDao.ruDingWuDao(save))
  daDao.fenYunCanDaoBatch(save)
}

export function ruleSmallWorld(save: Save): void {
  xiaoShiJie.start(save)
  for (const beast of petXing.info(save).rows) petXing.xing(save, beast.type)
  for (const { id, post, isPet } of xiaoShiJie.candidateRows(save)) {
    if (post < 0 && isPet) range(xiaoShiJie.POST_TOTAL).some(seat => xiaoShiJie.post(save, seat, id).ok)
  }
  xiaoShiJie.claim(save)
}

/** The workshop: the day's gems, fused and set into what the player wears, and the furnace's pills. */
export function visitWorkshop(save: Save): void {
  const { buyDiscount, qdUpRate } = marketBonus(save)
  repeat(() => isWellOff(save) && xianZhen.openBoxTen(save, buyDiscount, qdUpRate))
  if (jinXing.daoYunOf(save) > RICH_IN_DAO_YUN) xianZhen.openDaoBox(save, 'A', qdUpRate)
  for (const { code, qd } of xianZhen.gemList(save).reverse()) if (qd < DI_GEM) xianZhen.fuseBatch(save, code)
  for (const { code } of xianZhen.gemList(save))
    save.usingEquip.some(worn => xianZhen.imbue(save, code, worn).ok)
  repeat(() => isWellOff(save) && xianZhen.refine(save, buyDiscount).ok && xianZhen.take(save))
}
