// The notes of pills, and the names of those that are no cultivation pills: what one of them does follows from its
// quality, and from 真仙境 on most do something else. With a save a note tells the amount that would be credited.
import {
  daoXingDaoYunGain,
  daoYunDanGain,
  getDanYaoXiuWeiEff,
  getYiLingRange,
  lingCapBonus,
  SLD_CAP_TIER_MIN,
  shengXianDan,
  shengXianDanNameOf,
  shengXianDaoYunGain,
  sldCapOf,
  xianDanTier,
  xianLingDjj,
  xianLingRate,
} from '../config'
import { daoYunGain, overflowDaoYun } from '../jinXing'
import type { Save } from '../save'
import { num } from '../unit'
import { fragGain, lianBaoFrag } from '../xianYu'
import { isDaoZu, shengXianOverflow } from '../xiuwei'
import { realmOf, shortRealmOf } from './names'

interface Named {
  name: string
  note: string
}

/** What a cultivation pill of the immortal world credits at the last realm. */
export function daoZuDaoYun(tier: number, qd: number, save: Save): number {
  return daoYunGain(save, overflowDaoYun(save, daoXingDaoYunGain(tier, qd, save)))
}

export function cultivationNote(tier: number, qd: number, save?: Save | null): string {
  if (!save || !isDaoZu(save)) return `服用可提升${num(save, getDanYaoXiuWeiEff(save, tier, qd))}点修为`
  return tier < xianDanTier
    ? '道祖境服用无产出，可回收'
    : `道祖境服用改为获得道韵 ${daoZuDaoYun(tier, qd, save)}`
}

function daoYunNote(tier: number, save?: Save | null): string {
  const base = daoYunDanGain(tier, save)
  return `服用可得道韵 ${save ? daoYunGain(save, base) : base}`
}

function ascensionNote(tier: number, save?: Save | null): string {
  if (!save || !(isDaoZu(save) || shengXianOverflow(save, tier))) {
    return `服用后随机获得一道${shengXianDanNameOf(tier)}（已集齐则化为道韵）`
  }
  const daoYun = daoYunGain(save, shengXianDaoYunGain(tier, save))
  return isDaoZu(save) ? `道祖境服用改为获得道韵 ${daoYun}` : `对应之物已集齐，服用可得道韵 ${daoYun}`
}

function fragmentNote(tier: number, save?: Save | null): string {
  const base = lianBaoFrag(tier)
  return `服用可得仙宝碎片 ${save ? fragGain(save, base) : base}`
}

function reshapeNote(tier: number, save?: Save | null): string {
  const bonus = lingCapBonus(save)
  const raised = bonus > 0 && tier >= SLD_CAP_TIER_MIN
  return '重塑极品灵根' + (raised ? `（上限${sldCapOf(tier, save)}%·本世+${bonus}）` : '')
}

/** The root values that a pill can bring, with what this life adds to them. */
function rootRange(tier: number, save?: Save | null): string {
  const { lo, hi } = getYiLingRange(tier, save)
  const bonus = lingCapBonus(save)
  return `${lo}%~${hi}%` + (bonus > 0 ? `·本世+${bonus}` : '')
}

export function otherPill(tier: number, qd: number, save?: Save | null): Named {
  const of = `(${shortRealmOf(tier)})`
  const immortal = tier >= xianDanTier
  switch (qd) {
    case 0:
      return { name: `转灵丹${of}`, note: '重置类型不改变品质' }
    case 1:
      return { name: `塑灵丹${of}`, note: reshapeNote(tier, save) }
    case 2:
      if (immortal) return { name: `道韵丹${of}`, note: daoYunNote(tier, save) }
      return {
        name: `${shortRealmOf(tier + 1)}丹`,
        note: `突破至${realmOf(tier + 1)}时，不消耗机缘且道龄门槛减半`,
      }
    case 3:
      if (!shengXianDan[tier]) return { name: `升灵丹${of}`, note: `将低阶装备/丹药提升至${realmOf(tier)}` }
      return { name: `升仙丹${of}`, note: ascensionNote(tier, save) }
    case 4: {
      const range = rootRange(tier, save)
      if (tier < xianLingDjj) return { name: `异灵丹${of}`, note: `服用后转为随机异灵根（${range}）` }
      const chance = Math.round(xianLingRate * 100)
      return { name: `仙灵丹${of}`, note: `${chance}% 概率凝聚仙灵根，否则转异灵根（${range}）` }
    }
    case 5:
      if (immortal) return { name: `太一炼宝丹${of}`, note: fragmentNote(tier, save) }
      return { name: `太一洗伐丹${of}`, note: '道体五阶按序各进一级' }
    default:
      return { name: `${realmOf(tier)}丹药(未实装)`, note: '暂未实装' }
  }
}
