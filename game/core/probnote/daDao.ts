// 鸿蒙悟道: what the four methods cost and allow, the favour of the great dao, and the milestones.
import {
  _levelStr,
  daDaoBonus,
  daDaoCanCap,
  daDaoCanHouCost,
  daDaoCanUpRangeText,
  daDaoCanUpTiers,
  daDaoCanXianCost,
  daDaoDingOf,
  daDaoMilestones,
  daDaoOpenAdvancedDjj,
  daDaoOpenDjj,
  daDaoQingLaiBase,
  daDaoQingLaiMax,
  daDaoQingLaiMin,
  daDaoQingLaiStep,
  daDaoWenDaoMax,
  daDaoWenDaoMin,
  daDaoWenXinCost,
  daDaoWuDaoXianRate,
  daDaoZtExtraBase,
  daDaoZtExtraMax,
  getDaDaoQingLaiP,
  zhouTianOutCap,
} from '../config'
import { CUT_MAX } from '../daDao'
import { range, sum } from '../numbers'
import { type Notice, pct, pctRate, type Section, table } from './parts'

/**
 * Builds the notice of the dao methods from configuration alone; no save is read, so every player
 * gets the same text. `realmsFrom` lists realm indexes from an opening realm to the last one,
 * `byRealm` turns them into table rows, and `buildDaDao` puts the notes after the tables. Realm
 * indexes are also the indexes of `_levelStr`, so a realm appended there gains rows by itself, but
 * not new wording in the notes.
 */
const realmsFrom = (djj: number) => range(_levelStr.length - djj, djj)

/**
 * `value` receives the realm index, not the row number, so the getters of the configuration can be
 * asked directly.
 */
function byRealm(name: string, column: string, realms: number[], value: (djj: number) => string): Section {
  return table(
    name,
    ['大境界', column],
    realms.map(djj => [_levelStr[djj], value(djj)]),
  )
}

/**
 * Realms whose `xian` cap is Infinity are dropped from the cap table, so it lists only those with
 * a finite one. Milestone gains are running totals: the third row shows the sum of the first three
 * shares, not the third share alone.
 */
function sections(): Section[] {
  const open = realmsFrom(daDaoOpenDjj)
  const capped = realmsFrom(daDaoOpenAdvancedDjj).filter(djj => daDaoCanCap(djj).xian < Infinity)
  const shares = daDaoBonus.map(({ daoYun }) => daoYun) // the three axes are equal
  return [
    table(
      '四法（每次代价）',
      ['法门', '代价'],
      [
        ['入定悟道', '免费'],
        ['侧耳闻道', '免费'],
        ['叩心问道', `${daDaoWenXinCost} 道韵`],
        ['焚韵参道', '单价随已悟条数递增'],
      ],
    ),
    byRealm('每日入定次数', '次数', open, djj => `${daDaoDingOf(djj)} 次`),
    byRealm(
      '焚韵参道上限',
      '上限',
      capped,
      djj => `${daDaoCanCap(djj).xian} / ${daDaoCanCap(djj).hou} 条/天`,
    ),
    table(
      '焚韵参道递增档',
      ['已悟条数', '先天 / 后天'],
      daDaoCanUpTiers.map(({ mul }, tier) => [
        daDaoCanUpRangeText(tier),
        `${daDaoCanXianCost * mul} / ${daDaoCanHouCost * mul}（×${mul}）`,
      ]),
    ),
    byRealm('大道青睐（触发概率）', '触发概率', open, djj => pct(getDaDaoQingLaiP(djj))),
    table(
      '里程碑（累计）',
      ['领悟', '产出加成'],
      daDaoMilestones.map((at, i) => [`${at} 条`, `+${pctRate(sum(shares.slice(0, i + 1)))}`]),
    ),
  ]
}

/**
 * Two units meet in these notes: values such as `daDaoQingLaiBase` and `CUT_MAX` are already
 * percent points and get a bare % sign, while `zhouTianOutCap` is a rate and must pass through
 * `pctRate`.
 */
export function buildDaDao(): Notice {
  return {
    title: '鸿蒙悟道概率公示',
    sections: sections(),
    notes: [
      '每日入定次数随大境界递增（见上表；入定悟道 / 侧耳闻道 / 叩心问道 共用，焚韵参道不占）',
      `入定悟道：免费，随机悟得 1 条未领悟大道（命中先天 ${daDaoWuDaoXianRate}%）`,
      `侧耳闻道：免费，随机获得 ${daDaoWenDaoMin}~${daDaoWenDaoMax} 条后天大道，并另按教化功德加发条数（与入定悟道同一加成）`,
      `叩心问道：1 入定 + ${daDaoWenXinCost} 道韵 → 1 条先天大道`,
      `大道青睐：每次入定按上表概率触发（金仙境 ${daDaoQingLaiBase}% 起、每境 +${daDaoQingLaiStep}%），自全部未领悟大道随机再悟 ${daDaoQingLaiMin}~${daDaoQingLaiMax} 条；持「东皇钟」时该次入定必定触发`,
      '二周目起，已得道果使大道青睐多悟：每个道果 +1 条、单个道果每升一档再 +1 条（与上式条数相加，未悟不足则取尽）',
      '大罗境起，论道获胜、镇杀劫余、生命禁区获胜亦按上表同概率触发大道青睐（不占入定次数、不受东皇钟影响）',
      '镇压劫余四 / 五层每次耗 2 次额度：来投弟子与大道青睐的触发概率按 2 次折算（即一至三层的两倍）',
      '金仙境仅「入定悟道」；侧耳闻道 / 叩心问道 / 焚韵参道 须太乙境起',
      `成仙弟子带来的「大道助力」随其境界加权（境界越高助力越大），与教化功德合计封顶 −${CUT_MAX}% / +${daDaoZtExtraBase} 条（加条封顶随周目提升，第四世起 +${daDaoZtExtraMax}）`,
      `里程碑产出加成与周天星炼 / 道域共鸣 / 天赋体质同池，道韵 / 仙德 / 仙宝碎片各轴合计封顶 +${pctRate(zhouTianOutCap)}`,
    ],
  }
}
