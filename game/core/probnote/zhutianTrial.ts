// 六道试炼: the other half of the disciples' notice, and the players on whom both halves ask the rules.
import { _levelStr, tongTrialDayMin, tongTrialDaySub } from '../config'
import { defaultSave } from '../data'
import { range, sum } from '../numbers'
import type { Save, Ticket } from '../save'
import { DENOM, inMortalUnits } from '../unit'
import * as zt from '../zhutian'
import { pct, pctRate, type Section, table } from './parts'

/**
 * The Record type demands a text for each Ticket, while the order of the rows comes from
 * TRIAL_TKT.
 */
const TKT_EF: Record<Ticket, string> = { guan: '修为+1层·解一锁', xi: '资质升一档', cui: '觉醒或晋一体质' }

/** A band of power ratios ends just below the next. */
const JUST_BELOW = 0.0001

/** A player who has a realm and nothing else: no fruit, beast or building changes what the rules answer. */
function probeAt(name: string, djj: number): { name: string; probe: Save } {
  // The probe is written to on the next line, so it must be a save of its own and never the
  // player's.
  const probe = defaultSave()
  // Ten levels make a major realm, so this is the first level of realm `djj`: 3 becomes 30.
  probe.xiuWei.acLev = djj * 10
  return { name, probe }
}

/**
 * Each span is represented by its first realm, so a rule shown for it has to give one answer
 * throughout the span.
 */
export function mortalSpans() {
  // The start of a span is the sum of the lengths before it: lengths 3, 2 and 4 give starts 0, 3
  // and 5.
  const spans = zt.CAP_FAN_SEG.map(({ span }) => span)
  return zt.CAP_FAN_SEG.map(({ n }, i) => probeAt(n, sum(spans.slice(0, i))))
}

/**
 * Both ends are included, hence the + 1: realms 10 to 14 make five probes. The realm number also
 * picks the label from _levelStr.
 */
export function immortalRealms() {
  return range(zt.TRIAL_MAX_DJJ - zt.OPEN_DJJ + 1, zt.OPEN_DJJ).map(djj => probeAt(_levelStr[djj], djj))
}

/** The chance to fall within a band of the chance to pass, from the mildest realm to the harshest. */
function fallRange(band: number): string {
  // TRIAL_P_R holds the borders between bands. Band 0 has no border below it, so the lookup at −1
  // yields undefined and the band starts at 0.
  const from = zt.TRIAL_P_R[band - 1] ?? 0
  // Samples both ends of a band, or its lower edge alone for the last one, which is open above.
  // With borders 0.5 and 1, band 1 is asked at 0.5 and 0.9999. Two samples give the true extremes
  // as long as trialDaoP runs in one direction within a band.
  const ratios = band < zt.TRIAL_P_R.length ? [from, zt.TRIAL_P_R[band] - JUST_BELOW] : [from]
  const chances: number[] = []
  // Pools the answers of all the realms, so the range covers their differences as well as those
  // within the band.
  for (const realm of zt.TRIAL_DAO) chances.push(...ratios.map(ratio => zt.trialDaoP(realm, ratio)))
  const [lo, hi] = [Math.min(...chances), Math.max(...chances)]
  // If even the highest chance is 0, no fall can happen in this band, and the cell says so in
  // words.
  if (hi <= 0) return '不掷'
  // One figure is enough where the samples agree; otherwise the fractions become a range of
  // percentages.
  return lo === hi ? pct(lo * 100) : `${pct(lo * 100)}~${pct(hi * 100)}`
}

/**
 * Depends on no save. Each pass chance in TRIAL_P_V shares its index with the band given to
 * fallRange, so it needs one entry more than there are borders in TRIAL_P_R. The survival table
 * ends at TRIAL_COEF_MAX_N, whose row carries ≥ because it stands for larger groups too.
 */
export function trialSections(): Section[] {
  return [
    table(
      `每日奇遇次数（每道最多 ${zt.TRIAL_PER_DAO} 人）`,
      ['玩家境界', '每日奇遇'],
      [...mortalSpans(), ...immortalRealms()].map(({ name, probe }) => [
        name,
        `${zt.trialChecksPerDay(probe)} 次`,
      ]),
    ),
    table(
      '六道 · 境界段与历时',
      ['道', '弟子段', '解锁', '历时'],
      zt.TRIAL_DAO.map(({ n, lo, hi, open, days }) => [
        n,
        `${lo}~${hi}`,
        open ? `${open} 境` : '无需',
        `${days} 日`,
      ]),
    ),
    table(
      '奇遇 · 通过率与陨落率',
      ['通过率', '陨落率'],
      zt.TRIAL_P_V.map((chance, band) => [pctRate(chance), fallRange(band)]),
    ),
    table(
      '逐道产出权重（合计 100）',
      ['道', '修为', '资质', '体质', '灵物', '资源'],
      zt.TRIAL_DAO.map(({ n, w }) => [n, ...zt.OUTCOMES.map(outcome => pct(w[outcome]))]),
    ),
    table(
      '结算 · 存活系数',
      ['存活人数', '存活系数'],
      range(zt.TRIAL_COEF_MAX_N, 1).map(n => [
        `${n === zt.TRIAL_COEF_MAX_N ? '≥' : ''}${n} 名`,
        `×${zt.trialCoef(n)}`,
      ]),
    ),
    table(
      '三灵物 · 效果',
      ['灵物', '效果'],
      zt.TRIAL_TKT.map(kind => [zt.TRIAL_TKT_NAME[kind], TKT_EF[kind]]),
    ),
  ]
}

/**
 * The save serves to express the mortal reward in the player's units; the other figures are
 * constants. The jade count is rounded up: at realm 4 with a divisor of 3, (1 + 4) / 3 gives 2.
 */
export function trialNotes(save: Save): string[] {
  // Limits per disciple for each kind of gain; by the notes, a result beyond its limit turns into
  // resources.
  const { lv, gen, sp, tkt } = zt.TRIAL_CAP
  const mortalPay = inMortalUnits(save, `机缘 ${zt.TRIAL_FAN_JY}×（1+境界）`)
  return [
    '六道各绑一段弟子境界，可同时各派一批；途中停止成长与培养，到期逐道结算，某道全员陨落则该道零发放',
    `表中历时为基础值：玄武神通「守藏」达到节点时各道历时 −${tongTrialDaySub} 日，持道果「有教无类·盛」−${zt.TRIAL_YJ_SUB} 日，两者可叠加，最短 ${tongTrialDayMin} 日；已派出的批次仍按派遣时的历时`,
    `每一道最多容纳 ${zt.TRIAL_PER_DAO} 人且一道一批；同一弟子不可同时进两道，被拒整批不占次数`,
    '奇遇通过率按「弟子战力 ÷ 该道战力」所在的档位取值（即上表六档），弟子自身境界不改变档位；未通过亦消耗当日一次机会，仅战力不足者可能陨落',
    `结算每名存活（凡界）：${mortalPay} / 玄品道纹玉 ceil（(1+境界)÷${zt.TRIAL_FAN_STONE}） / 道龄 ${zt.TRIAL_FAN_DAOLIN}；` +
      `仙界：仙缘 ${zt.TRIAL_XIAN_JY}×（1+境界−${zt.OPEN_DJJ}） / 道韵 ${zt.TRIAL_XIAN_DY}×同式 / 仙宝碎片 ${zt.TRIAL_XIAN_FRAG}（1 仙缘按凡界单位计为 ${DENOM}）`,
    `仙界附加：玩家 ≥ ${_levelStr[zt.TRIAL_GEM_DJJ]}且存活 ≥ ${zt.TRIAL_GEM_N} 人 → 仙品先天灵宝 1 件（系列均匀）；` +
      `单弟子逐类封顶 修为 ${lv} / 资质 ${gen} / 体质 ${sp} / 灵物 ${tkt}，超限改判资源`,
    '三灵物（悟道茶 / 换骨泉 / 圣血露）服下必定成功、不掷成败；不受机缘、道韵、当日培养次数、上限与身份的限制，但仍看弟子状态，在途冻结，且每名弟子每类每日一次；记名弟子与成仙名单弟子皆可服用',
    '悟道茶增一层修为并解一层境界锁（一生仅解一层），每名弟子每类每日一次；仙阶资质与最高档体质为硬顶，已至顶者不可服用、亦不消耗',
  ]
}
