// 诸天传道: the disciples, or with `trial` the six realms. Tables hold base values, whatever the player owns.
import { meritPtsCapOfCycle, meritPtsMax, spTierWByGen } from '../config'
import { range, roundTo, sum } from '../numbers'
import { recordOf } from '../repair'
import type { Save } from '../save'
import { countOfTier, tierColor } from '../xianTi'
import * as zt from '../zhutian'
import { YIN_XIAN_TAI_COUNT_PER, YIN_XIAN_TAI_UP_PER } from '../zongMen'
import {
  cell,
  cells,
  type Notice,
  pct,
  pctRate,
  QD_NAME,
  qc,
  row,
  type Section,
  table,
  tierOrder,
} from './parts'
import { immortalRealms, mortalSpans, trialNotes, trialSections } from './zhutianTrial'

/**
 * Tiers 0 to SP_TIER_MAX, both included.
 */
const SP_TIERS = range(zt.SP_TIER_MAX + 1)
/**
 * Physique tiers start one quality higher than QD_NAME does: tier 0 is called by QD_NAME[1]. Using
 * the tier as the index directly would name each one too low.
 */
const tierWord = (tier: number) => QD_NAME[tier + 1]

/**
 * The pool sizes are asked of probe players, not of the reader's save, so they leave out whatever
 * the reader has built. BASE and the MING chances are fractions and are multiplied by 100 for pct.
 * An entry of MING_COST is the price of the step from its own index to the next quality.
 */
function recruiting(): Section[] {
  return [
    table(
      `招收（每日 ${zt.ROLLS_PER_DAY} 次 · 有缘人）`,
      ['玩家境界', '池规模'],
      [
        ...immortalRealms().map(({ name, probe }) => [name, `${zt.poolN(probe)} 人`]),
        ['引仙台（仙府）', `每级 +${YIN_XIAN_TAI_COUNT_PER} 人`],
      ],
    ),
    table(
      '资质基础分布（单名候选）',
      ['资质', '概率'],
      zt.GEN_NAMES.map((name, gen) => [name, pct(zt.BASE[gen] * 100)]),
    ),
    table(
      '资质升档',
      ['来源', '升档'],
      [
        ['玩家大境界', `每境 +${pctRate(zt.UP_STEP)}`],
        ['引仙台（仙府）', `每级 +${pctRate(YIN_XIAN_TAI_UP_PER)}`],
        ['封顶', pctRate(zt.UP_CAP)],
      ],
    ),
    table(
      '逆天改命 · 触发与祈愿',
      ['触发 / 档位', '概率 / 消耗'],
      [
        ['度过死劫', pct(zt.MING_P_NAT * 100)],
        ['越限突破成功', pct(zt.MING_P_NAT * 100)],
        ['道韵祈愿', pct(zt.MING_P_PRAY * 100)],
        ...zt.MING_COST.map((cost, gen) => [`祈愿·${QD_NAME[gen]}→${QD_NAME[gen + 1]}`, `${cost} 道韵`]),
      ],
    ),
  ]
}

/**
 * TR_QD_NAMES gives the rows of two tables, so TR_QD_W, TR_COEF, BT_COEF and YJ_COEF all need an
 * entry for each of its qualities. The physique bonuses are percentage points and are printed
 * directly, unlike the fractions passed to pctRate. YJ_UP_SP is keyed by physique id, and
 * Object.entries turns ids into strings, hence Number(id).
 */
function qualities(): Section[] {
  // Asks the rule itself with a bare disciple of just an aptitude and a root kind. Kind 0 gives
  // the chance of the first upgrade and kind 1 that of the second; where the second is 0, the
  // table shows a dash.
  const rootUp = (gen: number, lgKind: number) => zt.lgUpP({ gen, lgKind })
  return [
    table(
      '宝物品质（赠送 · 单件战力）',
      ['品质', '赠送概率', '战力 / 件'],
      zt.TR_QD_NAMES.map((name, qd) => [`${name}品`, pct(zt.TR_QD_W[qd]), `+${zt.TR_COEF[qd]}% / 件`]),
    ),
    {
      name: '道体 · 意境品质与战力',
      head: cells('品质', '道体', '意境'),
      rows: zt.TR_QD_NAMES.map((name, qd) =>
        row([cell(`${name}品`, qc(qd)), ...cells(`+${zt.BT_COEF[qd]}% / 重`, `+${zt.YJ_COEF[qd]}% / 阶`)]),
      ),
    },
    table(
      '品质提升概率（含体质加成）',
      ['情形', '道体', '意境'],
      [
        ['培养 · 未满', pctRate(zt.BT_UP_P), pctRate(zt.YJ_UP_P)],
        ['培养 · 已满', pctRate(zt.BT_FULL_UP_P), pctRate(zt.YJ_FULL_UP_P)],
        ...SP_TIERS.map(tier => [`体质 ${tierWord(tier)}品`, `+${zt.SP_TIER_BT_UP[tier]}%`, '—']),
        ...Object.entries(zt.YJ_UP_SP).map(([id, points]) => [zt.spName(Number(id)), '—', `+${points}%`]),
      ],
    ),
    table(
      '灵根属性升格概率（按资质）',
      ['资质', '→异灵根', '→仙灵根'],
      zt.GEN_NAMES.map((name, gen) => [
        name,
        pctRate(rootUp(gen, 0)),
        rootUp(gen, 1) > 0 ? pctRate(rootUp(gen, 1)) : '—',
      ]),
    ),
  ]
}

/** The chance that a candidate has one given physique of a tier, from the least to the most favoured aptitude. */
function spRange(tier: number): string {
  // One weight per aptitude, all for the same tier.
  const weights = spTierWByGen.map(ofGen => ofGen[tier])
  // SP_RATE is a fraction and the weight a percentage, so the product is a percentage again,
  // shared equally among the physiques of the tier. A rate of 0.1, a weight of 40 and 4 physiques
  // give 0.1 × 40 / 4 = 1%. The tier must hold at least one physique, since their count is the
  // divisor.
  const spPct = (weight: number) => `${roundTo((zt.SP_RATE * weight) / countOfTier(tier), 1)}%`
  // Takes the extremes over the aptitudes, so the weights need not rise or fall in the order of
  // the rows.
  return `${spPct(Math.min(...weights))}~${spPct(Math.max(...weights))}`
}

/**
 * Cuts the name at its first full-width bracket; a name without one stays whole.
 */
const raceName = ({ n }: zt.Race) => n.split('（')[0]

/**
 * The first table goes by position, so RACE_DESC must follow the order of RACES. The last one
 * prints a row of spTierWByGen per aptitude as percentages, so each row there has to add up to 100
 * and to have as many tiers as SP_TIERS.
 */
function births(): Section[] {
  return [
    table(
      '种族 · 出现概率与效果',
      ['种族', '概率', '效果'],
      zt.RACES.map((race, i) => [raceName(race), pct(race.w), zt.RACE_DESC[i]]),
    ),
    {
      name: '特殊体质 · 出现概率与效果',
      head: cells('体质', '概率', '效果'),
      rows: tierOrder(zt.SP_FX, SP_TIERS.length).map(id => {
        // The id is the index in SP_FX and also in SP_DESC. tierOrder changes the order of the
        // rows, so the row number must not be used to find the description.
        const { name, tier } = zt.SP_FX[id]
        return row([cell(name, tierColor(tier)), cell(spRange(tier), tierColor(tier)), cell(zt.SP_DESC[id])])
      }),
    },
    {
      name: '觉醒体质 · 档位概率（按资质）',
      head: cells('资质', ...SP_TIERS.map(tierWord)),
      rows: zt.GEN_NAMES.map((name, gen) =>
        row([
          cell(name, qc(gen)),
          ...spTierWByGen[gen].map((weight, tier) => cell(pct(weight), tierColor(tier))),
        ]),
      ),
    },
  ]
}

/**
 * GAIN_W holds, for each aptitude, the weights of ×1, ×2 and ×3 as percentages. map also hands its
 * index to pct, so a second parameter added to pct would receive it here. The limits list the
 * mortal spans before the immortal realms, and each row asks both rules of the same probe.
 */
function keeping(): Section[] {
  return [
    table(
      '培养效果倍率（每次随机）',
      ['资质', '×1 / ×2 / ×3'],
      zt.GEN_NAMES.map((name, gen) => [name, zt.GAIN_W[gen].map(pct).join(' / ')]),
    ),
    table(
      '弟子数量上限（收录一律记名）',
      ['玩家境界', '亲传上限', '记名上限'],
      [...mortalSpans(), ...immortalRealms()].map(({ name, probe }) => [
        name,
        `${zt.capOf(probe)} 名`,
        `${zt.capOfReg(probe)} 名`,
      ]),
    ),
  ]
}

/**
 * Takes no save: the limits come from probes and the rest from constants, so a change of rule
 * reaches the text through them. The talisman's note shows what is taken off, 1 − FU_MUL: a factor
 * of 0.8 would read as 20%.
 */
function discipleNotes(): string[] {
  // The combined chance and the list of names both come from this filter, so marking another race
  // as rare updates the two together.
  const rare = zt.RACES.filter(race => race.rare)
  // The place in GAIN_TIER is the multiplier less one, matching the ×1 / ×2 / ×3 columns of the
  // training table.
  const gains = zt.GAIN_TIER.map((name, i) => `×${i + 1} ${name}`).join(' / ')
  // LG_ATTR_MUL is matched to LG_KIND by index.
  const lines = zt.LG_KIND.map((name, i) => `${name} ×${zt.LG_ATTR_MUL[i]}`).join(' / ')
  // Names a limit for each mortal span, from the same probes as the table of limits.
  const mortalCaps = mortalSpans().map(({ name, probe }) => `${name} ${zt.capOf(probe)} 名`)
  // Turns points into percentage points: with a divisor of 10, 500 points would read as 50%.
  const merit = (pts: number) => `+${pct(pts / zt.MERIT_DIV)}`
  return [
    `每日 ${zt.ROLLS_PER_DAY} 次；寻觅有缘人后自由挑选，每池保底 ≥1 名「地阶」及以上；未收录前退出不清空清单`,
    `稀有种族 ${pct(sum(rare.map(race => race.w)))}（${rare.map(raceName).join(' / ')}），其弟子资质 +1 档（与升档可叠加）`,
    `特殊体质取自玩家的 ${zt.SP_FX.length} 种天赋体质：每名候选有 ${pctRate(zt.SP_RATE)} 概率身具其一，同档之内等概率；档位按弟子资质加权，资质越高越易出高档（见上表），天生觉醒与成仙弟子的「觉醒体质」同用此表；玩家自身的「道体觉醒」与资质无关`,
    `每次培养随机 ${gains}，资质越高越易出高倍；护道符效果固定、不随机：下次跨界死劫门槛 −${pctRate(1 - zt.FU_MUL)}，日常夭折时可抵命一次`,
    `宝物至多 ${zt.TR_MAX} 件：未满时按上表随机赠送（器物成精所得件数加倍）；满件后每日培养令品质最低的一件 +1 档，至仙品封顶`,
    '道体与意境各有一个整体品质，培养时按上表概率 +1 档，仙品不可再升；升品失败亦消耗当日次数与仙缘；道体的体质加成按体质档位计，凡有体质皆可得（无体质则无），意境的体质加成仅限太阳体与太阴体',
    `弟子灵根分三档属性线，战力按线取乘法项：${lines}；升格单向永久，新属性在该线内等概率随机`,
    '弟子境界 ≤ 玩家 − 1；因玩家境界不足而卡住者停驻、非成仙，破境后自动续进',
    `持道果「有教无类·广」：弟子成长与越限概率 ×${zt.YJ3_GROW_MUL}（概率封顶 100%），越限区一日可连破数个大境界（逐境判定，至境界上限为止）；记名弟子亦可培养（祈愿仍限亲传），成仙后不离门、同入成仙名单且功德不减`,
    `凭「有教无类」道果在凡界提前开启时，弟子上限按境界分段：${mortalCaps.join(' / ')}；真仙境起随境界递增（见上表）；「有教无类·盛」令各段上限翻倍，表中为基础值`,
    '亲传 / 记名双身份（2026-10-15）：收录一律为记名（上限与亲传相同，不可培养与祈愿、仅自然成长，在门时功德减半）；培养前可免费转为亲传，每名弟子每日可变换一次；记名弟子成仙默认不入名单、离门留档，持「有教无类·广」则例外（可培养，祈愿仍限亲传；成仙不离门、同入名单，功德不再减半）',
    `成仙：达真仙境即入册（离门留档、不占名额，2026-10-11 改制）；教化功德独立成路，首世上限 ${merit(meritPtsCapOfCycle(1))}，随周目提升，至 ${meritPtsMax} 点 = ${merit(meritPtsMax)} 封顶，同时作用于产出、总战力与大道`,
    `逆天改命每名弟子每日 ${zt.MING_PER_DAY} 次、失败不返还；仙阶不可再升；改命后成长 / 成仙点随之升档，封顶者解封`,
  ]
}

/**
 * `extra` may be anything, so it goes through recordOf before `trial` is read; a truthy value
 * picks the six realms. The save matters in that half alone, where the notes format an amount for
 * it.
 */
export function buildZhutian(save: Save, extra?: unknown): Notice {
  const title = '诸天传道概率公示'
  if (recordOf(extra).trial) return { title, sections: trialSections(), notes: trialNotes(save) }
  return {
    title,
    sections: [...recruiting(), ...qualities(), ...births(), ...keeping()],
    notes: discipleNotes(),
  }
}
