// What each tab says about itself. What counts today stands out from the rules around it.
import { xianZhenDayQuota } from '../../core/config'
import { wholePercent } from '../../core/numbers'
import { BOX_TEN, FUSE_N } from '../../core/xianZhen'
import { SHOP1_DAILY, SHOP2_COUNT } from '../../pkgPlay/core/market'
import { INK, ink, type Nothing, type Span, type Text } from '../../screen'
import { st } from './state'

/** The buildings' effects in whole percent. */
function effects(): { disc: number; up: number; rec: number } {
  const { buyDiscount, qdUpRate, recycleMul } = st.bonus
  // recycleMul is a factor where the other two are shares, so 1 comes off first: 1.2 counts as a
  // gain of 0.2. The default bonus of 0, 0 and 1 gives three zeros, which the tips below treat as
  // no boon.
  const [disc, up, rec] = [buyDiscount, qdUpRate, recycleMul - 1].map(wholePercent)
  return { disc, up, rec }
}

/** The rules, then those of the boons that hold. A full stop stays with its sentence, so that it begins no line. */
function withBoons(rules: Span, ...boons: (string | Nothing)[]): Span[] {
  // A boon that does not hold arrives as 0, false or an empty string and is dropped here, so a
  // caller can write disc && text without a test of its own.
  const held = boons.filter(Boolean).join('。')
  // The spread keeps the look of the rules while the full stop goes onto a copy. With no boon held
  // the rules go back unchanged, without a closing stop.
  return held ? [{ ...rules, text: `${rules.text}。` }, ink(held, INK.good)] : [rules]
}

export function localStall(): Text {
  const { disc } = effects()
  const left = ink(`今日可购 ${st.shop1Left}/${SHOP1_DAILY} 次`, INK.gold, true)
  return [
    '本地坊市：上架自身境界及以下的全部装备（品质随境界差放宽：同境仅绿 / 低1绿~蓝 / ' +
      '低2绿~紫 / 低3及以上绿~橙，橙为封顶），以及低于自身境界的丹药（修为丹 / 其他丹药，' +
      '品质一对一档：低1绿 / 低2蓝 / 低3紫 / 低≥4橙）。',
    ...withBoons(left, disc && `【惠泽堂】购买价 −${disc}%`),
  ]
}

export function merchant(): Text {
  const { disc, up } = effects()
  // Both effects share one bracketed heading. With up at 5 and disc at 0 the list holds one text
  // and a 0, and the filter below leaves that text without a stray semicolon.
  const built = [up && `每件货品有 ${up}% 概率品质 +1 档（仙品封顶）`, disc && `购买价 −${disc}%`]
  const rules = `云游商人：每日固定 ${SHOP2_COUNT} 样同境界货品（随机装备 / 装备材料 / 修为丹 / 其他丹药 / 炼丹材料，各 1 件；品质随机，上限天品）；售罄次日恢复`
  return withBoons(
    { text: st.weekend ? rules : `${rules}；周六、周日全部货品品质 +1（仙品封顶）` },
    st.weekend && '【周末加成中】今日全部货品品质 +1（仙品封顶）',
    (up || disc) && `【宗门建筑】${built.filter(Boolean).join('；')}`,
  )
}

export function recycling(): Text {
  const { rec } = effects()
  const text =
    '按回收价直接卖给万宝楼，得机缘（无管理费）；意境亦可回收，回收价 = 45 × 意境值' +
    '（已装配的意境需先卸下）；下方可勾选「类别 / 境界 / 品质」批量回收' +
    '（品质须勾选，想全部回收请勾选全部品质）；锁定仅防回收（物品仍可装备 / 使用），需先解锁'
  return withBoons({ text }, rec && `【聚宝楼】回收价 +${rec}%`)
}

export function wares(): Text {
  const { up } = effects()
  // Read by position: the first two quotas are skipped, and the third is printed for 太乙 and the
  // realms below it. Reordering the config would put wrong figures into the text.
  const [, , taiYi, daLuo, daoZu] = xianZhenDayQuota
  return [
    '仙坊珍品：天机宝匣随机得 1 枚先天灵宝（品质黄/玄/地/天，周末升档',
    up && `，仙坊阁 ${up}% 概率再 +1 档`,
    `），亦可十连开启（一次得 ${BOX_TEN} 枚，其中最高品质一枚额外 +1 档）。`,
    `每日额度随境界：太乙及以下 ${taiYi} 抽（一个十连）、大罗 ${daLuo} 抽、道祖 ${daoZu} 抽；单开扣 1 抽、十连扣 ${BOX_TEN} 抽。`,
    st.daoOpen &&
      '天机道匣：耗道韵、系列自选，品质保底玄品、可出神品，十连最高品质一枚再 +1 档，额度与宝匣同档、各自独立。',
    '五太炼丹每日 1 次，丹成随机一太、即炼即服。',
    '页底「回收」：神品道纹玉与先天灵宝可折为仙宝碎片（先天灵宝按品质勾选、整档折算）。',
  ]
    .filter(Boolean)
    .join('')
}

export function gems(): Text {
  return (
    '灵宝库藏：先天灵宝可炼入 A 类装备（槽位随装备品质提高，同系列每件限 1 枚；穿戴中的装备亦可直接炼入），同类集满 2 / 4 件激活「灵宝共鸣」' +
    '（克制增强 / 伤害更稳 / 战中回血 / 开战灵根提升 / 免死等，详见概率公示）；' +
    `点卡片「合成」/「转换」：${FUSE_N} 枚同名同品质可合成为 1 枚同名高一品质；` +
    '「转换」可将 1 枚 1:1 换为同品质的其它系列；两者均另耗资源（黄 / 玄耗仙缘，地 / 天耗道韵，仙 / 神耗神品道纹玉）；' +
    '已炼入者可「剥离」取回灵宝，代价为底材损毁。'
  )
}

export function xianRecycling(): Text {
  const { rec } = effects()
  const text =
    '仙坊回收：按回收价直售给仙坊，得仙缘（无管理费）；回收不限境界 —— 凡界遗留宝物亦可回收变现；' +
    '仙界神品（装备 / 丹药 / 器材 / 丹材）改得道韵（同境道韵丹折算）；' +
    '意境亦可回收（回收价 = 0.045 × 意境值，已装配的需先卸下）；下方可勾选「类别 / 境界 / 品质」批量回收（品质须勾选）；' +
    '锁定仅防回收（物品仍可装备 / 使用），锁定的不参与单件与批量回收，需先解锁'
  return withBoons({ text }, rec && `【仙坊阁】回收价 +${rec}%`)
}
