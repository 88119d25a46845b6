// 三十三天: how the small world grows, what its staff are worth, and the pill hall's materials, its only luck.
import { BUILD_NAMES, BUILD_PER_LV, QUAL_UP_RATE } from '../../pkgWorld/core/farm'
import { _levelStr, MAX_ITEM_TIER, quanMatAdd, xianYuOpenDjj } from '../config'
import { QUALITY_LADDER } from '../random'
import * as world from '../xiaoShiJie'
import { GEN_NAMES } from '../zhutian'
import { type Notice, pct, pctRate, QD_NAME, table } from './parts'

/**
 * Joins tables whose rows are matched by index alone. E_DJJ starts at the realm xianYuOpenDjj, so
 * its labels are shifted: were that 10, the factor at index 2 would be named by _levelStr[12].
 * QUALITY_LADDER has four entries, so the base quality table ends below 仙. In the staff formula of
 * the notes, an efficiency of 1 leaves KAPPA_BASE alone, and 1 + E_SPAN gives KAPPA_BASE +
 * KAPPA_SPAN.
 */
export function buildXiaoShiJie(): Notice {
  // The first building's rate speaks for all of them in the heading and the notes, so the text
  // needs them to share one rate per level.
  const perLv = pctRate(BUILD_PER_LV[0])
  // The base chance of the second building, to which the notes add the rate per level.
  const cui = pctRate(QUAL_UP_RATE)
  // In the order of BUILD_NAMES; a building added or moved there needs the same change here.
  const effects = ['品质 +1', `品质 +1 · ${cui}`, '双倍产出', '不适用', '境界 +1']
  return {
    title: '三十三天概率公示',
    sections: [
      table(
        '世界等级 · 繁荣度来源',
        ['来源', '繁荣度'],
        [
          ['每日固定', `+${world.DAILY_EXP}`],
          ['每名执事', `+${world.EXP_PER_E} × 效率`],
          ['洞天收获', `+${world.HARVEST_EXP}~+${world.harvestExp(MAX_ITEM_TIER)} / 次`],
          ['持「造化」柄', `以上所得 ×${world.ZAOHUA_EXP_MUL}`],
        ],
      ),
      table(
        '执事效果 × 资质',
        ['资质', '系数'],
        world.GEN_EFF.map((factor, gen) => [GEN_NAMES[gen], factor.toFixed(1)]),
      ),
      table(
        '执事效果 × 境界',
        ['境界', '系数'],
        world.E_DJJ.map((factor, i) => [_levelStr[xianYuOpenDjj + i], String(factor)]),
      ),
      table(
        `洞天建筑 · 丹堂材料（每级 ${perLv}）`,
        ['建筑', '作用'],
        BUILD_NAMES.map((name, i) => [name, effects[i]]),
      ),
      table(
        '丹堂执事 · 材料品质（基础）',
        ['品质', '概率'],
        QUALITY_LADDER.map((weight, qd) => [QD_NAME[qd], pct(weight)]),
      ),
    ],
    notes: [
      `繁荣度累计达 ${world.EXP_BASE} × ${world.EXP_RATIO}^(Lv−1) 时世界等级 +1，最高 Lv${world.LV_MAX}；任命执事本身不给繁荣度，只提高每日所得`,
      '洞天收获的繁荣度随作物境界提高 —— 凡界作物为基础值，仙界作物更高',
      `数值岗位解锁后，无人值守亦有基础值 ×${pctRate(world.BASE_ALWAYS)}；每名执事另加 基础值 × (${world.KAPPA_BASE} + ${world.KAPPA_SPAN} × (效率 − 1) ÷ ${world.E_SPAN})；` +
        '效率 = 资质系数 × 境界系数（上两表相乘）；化形灵宠的品质与境界随灵宠等级，系数相同',
      '功能岗位：「灵田司农」无人值守播种 +1 次，每名执事再 +1 次；「丹堂执事」无人值守出 1 件丹材，每名执事再 +1 件，' +
        `并令「太初玄圃台」的升境概率 ×${world.DAN_XUANPU_MUL}（有人任职 ×${world.DAN_XUANPU_MUL_STAFF}）`,
      `丹堂材料另受五座洞天建筑加成：息壤坛概率令品质 +1 档；淬灵阁以 ${cui} + 每级 ${perLv} 的概率令品质再 +1 档；两仪池概率双倍；玄圃台概率令材料境界 +1；生生不息阵（留种）不适用`,
      `材料品质基础表止于天品、不出仙品，所列概率未计建筑；持仙职「造化」时材料初始境界 +${quanMatAdd[0]}（二档 +${quanMatAdd[1]}，封顶道祖境），` +
        '道祖境已是最高境界，改为初始品质 +1 档，可达仙品；持「气运」时按品类上限再判定一档，丹材自三周目起可达神品',
      `世界产出加成合计封顶 +${pctRate(world.OUT_CAP)}，超出部分不生效；未解锁岗位不提供任何加成`,
      '三十三天的仙德加成计入「仙职圆满 · 化德为韵」（仙德折算只取仙德一侧的加成）；道韵加成计入道祖境「余行化韵 / 道行丹与五太道行改授道韵」所得的道韵',
    ],
  }
}
