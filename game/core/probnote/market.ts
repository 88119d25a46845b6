// 万宝商会 and, in the immortal world, 万宝仙坊: the merchant's goods, the gem boxes and the five-primordial pills.
import { FIXED_MULT, SHOP1_DAILY } from '../../pkgPlay/core/market'
import {
  _levelStr,
  daoBoxOpenDjj,
  QD_SHEN,
  QD_XIAN,
  qualityColors,
  qualityNames,
  wuTaiCutRate,
  wuTaiDaoYunMul,
  wuTaiDayMax,
  wuTaiNames,
  wuTaiNMax,
  wuTaiNMin,
  wuTaiWeights,
  xianYuOpenDjj,
  xianZhenDayQuota,
  xianZhenQdWeight,
  xianZhenSeries,
} from '../config'
import { range } from '../numbers'
import { BOX_TEN, deRangeOf, FUSE_N, RESONANCE_TEXT, SERIES, slotRangeOf } from '../xianZhen'
import { cell, cells, type Notice, pct, pctRate, QD_NAME, qc, row, type Section, table } from './parts'

/** What the market screen knows. */
export interface MarketExtra {
  /**
   * Chooses between the two notices, and also the wording of the building's table and note.
   */
  xian: boolean
  order: readonly number[] // the qualities of the merchant's roll
  /**
   * Matched to `order` by position, in percent points.
   */
  weight: readonly number[]
  count: number // his goods of a day
  buildName: string // the building that raises qualities
  /**
   * A rate between 0 and 1, unlike `weight`; at 0 the whole building part is left out.
   */
  qdUpPer: number // its chance for each level
  /**
   * The player's current level, quoted in the note only; the table lists every level up to
   * `buildMax`.
   */
  qdUpLv: number
  /**
   * At 0 the table is left out, though the notes still appear if `qdUpPer` is above 0.
   */
  buildMax: number
}

/**
 * Stands in for whatever the screen does not pass. It selects the mortal notice with an empty
 * quality table and no building part.
 */
const UNKNOWN: MarketExtra = {
  xian: false,
  order: [],
  weight: [],
  count: 0,
  buildName: '巡天阁',
  qdUpPer: 0,
  qdUpLv: 0,
  buildMax: 0,
}

const byGap = (name: string, rows: string[][]) => table(name, ['境界差', '可购品质'], rows)

/**
 * Only the merchant's table is computed. The two tables by realm gap are written out by hand and
 * have to be edited when the shop's rules change.
 */
function mortalMarket({ order, weight, count }: MarketExtra): Notice {
  return {
    title: '万宝商会概率公示',
    sections: [
      {
        name: '云游商人货品品质概率',
        head: cells('品质', '概率'),
        rows: order.map((qd, i) => row([cell(QD_NAME[qd], qc(qd)), cell(pct(weight[i]), qc(qd))])),
      },
      byGap('本地坊市·装备可购品质（按境界差）', [
        ['同境界', '仅 黄 品'],
        ['低 1 个境界', '黄 ~ 玄'],
        ['低 2 个境界', '黄 ~ 地'],
        ['低 3 个境界及以上', '黄 ~ 天（封顶天品）'],
      ]),
      byGap('本地坊市·丹药可购品质（按境界差）', [
        ['同境界', '不售'],
        ['低 1 个境界', '仅 黄 品（绿）'],
        ['低 2 个境界', '仅 玄 品（蓝）'],
        ['低 3 个境界', '仅 地 品（紫）'],
        ['低 4 个境界及以上', '仅 天 品（橙，封顶）'],
      ]),
    ],
    notes: [
      `云游商人固定 ${count} 样同境界货品：随机装备 / 装备材料 / 修为丹 / 其他丹药 / 炼丹材料，各 1 件`,
      `本地坊市上架装备与丹药（修为丹 / 其他丹药），定价 = 回收价 × ${FIXED_MULT}，装备与丹药共用每日限购 ${SHOP1_DAILY} 次；回收按回收价直售`,
      '周六、周日云游商人全部货品品质 +1（黄→玄→地→天→仙，仙品封顶；上表为平日基础概率）',
      '云游商人每日固定一批；突破大境界后货品会立即刷新一批（当日货品按当前境界刷新）',
    ],
  }
}

function boxSections(): Section[] {
  // The first weight list belongs to `xianYuOpenDjj`, the next to the realm above it, and so on.
  // The suffix 境 is cut because table texts never wrap.
  const realms = xianZhenQdWeight.map((weights, i) => ({
    realm: cell(_levelStr[xianYuOpenDjj + i].replace('境', '')),
    weights,
  }))
  // The series are equally likely, so four of them would show 25% each. `SERIES` and
  // `xianZhenSeries` must keep the same order, as the resonance rows match keys to names by index.
  // For the second box the leading realms are sliced off, so its rows begin at `daoBoxOpenDjj`.
  return [
    {
      name: '天机宝匣 · 系列概率',
      head: cells('系列', '概率'),
      rows: xianZhenSeries.map(name => row(cells(name, pct(100 / SERIES.length)))),
    },
    {
      name: '先天灵宝 · 基础品质权重（随境界）',
      head: cells('境界', ...QD_NAME),
      rows: realms.map(({ realm, weights }) => row([realm, ...weights.map((w, qd) => cell(pct(w), qc(qd)))])),
    },
    {
      // This box gives one quality more, so what is rolled as 仙 comes out as 神.
      name: '天机道匣 · 神品概率（基础）',
      head: cells('境界', '神品'),
      rows: realms
        .slice(daoBoxOpenDjj - xianYuOpenDjj)
        .map(({ realm, weights }) =>
          row([realm, cell(pct(weights[QD_XIAN]), qualityColors[qualityNames[QD_SHEN]])]),
        ),
    },
    {
      name: '灵宝共鸣（按已穿戴件数）',
      head: cells('系列', '2 件初鸣', '4 件大成'),
      rows: SERIES.map((series, si) => row(cells(xianZhenSeries[si], ...RESONANCE_TEXT[series]))),
    },
  ]
}

function pillSection(): Section {
  // One entry for each pill, in the order of `wuTaiNames` and `wuTaiWeights`; reordering one list
  // alone would promise the wrong gain. `wuTaiCutRate` is the share of the cost that remains, so
  // 0.8 would read −20%. The slot and 仙德 figures are the minimum at the first immortal realm,
  // hence the 起 after them.
  const gains = [
    `破境之契 −${pctRate(1 - wuTaiCutRate)}`,
    `道行 ×${wuTaiNMin}~${wuTaiNMax}`,
    `神器槽 +${slotRangeOf(xianYuOpenDjj).min} 起`,
    `仙德 +${deRangeOf(xianYuOpenDjj).min} 起`,
    `道韵 ×${wuTaiNMin * wuTaiDaoYunMul}~${wuTaiNMax * wuTaiDaoYunMul}`,
  ]
  return {
    name: '五太炼丹 · 类型与所得',
    head: cells('丹名', '概率', '所得'),
    rows: wuTaiNames.map((name, i) => row(cells(name, pct(wuTaiWeights[i]), gains[i]))),
  }
}

function workshop(): Notice {
  // The quotas are listed by immortal realm. The first two are skipped because the note quotes one
  // figure for 太乙 and everything below, which holds as long as the first three entries are equal.
  const [, , taiYi, daLuo, daoZu] = xianZhenDayQuota
  return {
    title: '万宝仙坊概率公示',
    sections: [...boxSections(), pillSection()],
    notes: [
      '仙坊回收不限境界：凡界遗留宝物亦可回收变现；回收价公式与单件 / 批量口径不变',
      '先天灵宝的品质权重随大境界提高（见上表）；天机宝匣直接按表抽取，除「气运」可再升一档（最高神品）外，至仙品封顶。十连时最高品质一枚额外 +1 档；它若已是仙品，则顺延给仍可升档的次优一枚，全为仙品则无加成',
      `天机道匣自${_levelStr[daoBoxOpenDjj]}起开启：消耗道韵、系列自选，品质比基础权重高一档（保底玄品，仙品即成神品），十连加成同宝匣。神品灵宝出自道匣、「气运」或库藏合成，数值为同系列仙品的两倍`,
      `两匣每日额度按大境界给（单位 = 抽）：太乙及以下 ${taiYi} 抽（一个十连）、大罗 ${daLuo} 抽、道祖 ${daoZu} 抽；单开扣 1 抽、十连扣 ${BOX_TEN} 抽，宝匣与道匣各自独立计`,
      '先天灵宝可炼入装备（槽位随装备品质增加，每件同系列限 1 枚，穿戴中亦可直接炼入）；共鸣只看穿戴中的同系列件数（2 / 4 件），与品质无关。剥离可取回灵宝，代价为底材损毁（穿戴中的会卸下并销毁）；已炼入的装备须在背包或身上留 1 件同名底材',
      `灵宝库藏中的合成与转换均必定成功：${FUSE_N} 枚同名同品质合成 1 枚同名高一品质（神品不可再合），同品质可 1:1 转换为其它系列；两者均另耗资源（黄 / 玄耗仙缘，地 / 天耗道韵，仙 / 神耗神品道纹玉）。装备品质越高，可炼入的灵宝越多（每系列 1 枚）`,
      `五太炼丹每日 ${wuTaiDayMax} 次：丹成后留在炉中，服用时才定倍数并入账（不占其它丹药的每日限额，丹的境界在炼成时已定）；倍数与区间见上表，所得随境界提高。太易丹不给收益，而是结下破境之契：下次突破所需道行减少，跨天保留、仅用一次，大小境界皆可，突破失败不消耗。道祖境已无下一次突破，太易丹改得道韵，太初丹的道行亦折为道韵`,
    ],
  }
}

/**
 * Changes the given notice in place, so the building's table and notes come after those already
 * there.
 */
function addBuilding(notice: Notice, { xian, buildName, qdUpPer, qdUpLv, buildMax }: MarketExtra): void {
  // The rate is multiplied by 100 because `pct` expects percent points: 0.02 a level would show 2%
  // at Lv 1 and 10% at Lv 5.
  if (buildMax > 0) {
    notice.sections.push({
      name: `${buildName}·${xian ? '' : '云游'}品质升档（每级 +${pct(qdUpPer * 100)}）`,
      head: cells(`${buildName}等级`, '升档概率'),
      rows: range(buildMax, 1).map(lv => row(cells(`Lv ${lv}`, pct(qdUpPer * lv * 100)))),
    })
  }
  // The wording differs in what is raised and in when the roll is made, at the opening of a box or
  // at the creation of goods.
  const [raised, when] = xian
    ? ['天机宝匣珍品', '宝匣开启时判定（当日已开启的不再变化，次日生效）']
    : ['云游商人每件货品品质', '货品生成时判定（当日已生成的货品不再变化，次日生效）']
  notice.notes.push(
    `「${buildName}」按上表概率令${raised}再 +1 档（叠加在周末加成之后，仙品封顶）；当前 Lv ${qdUpLv}`,
    `${buildName}加成在${when}`,
  )
}

export function buildMarket(extra?: unknown): Notice {
  // Spreading an undefined `extra` adds nothing, so the defaults remain. A field passed explicitly
  // as undefined would replace its default, so callers should omit such a field instead. The cast
  // checks nothing at run time.
  const market = { ...UNKNOWN, ...(extra as Partial<MarketExtra>) }
  const notice = market.xian ? workshop() : mortalMarket(market)
  if (market.qdUpPer > 0) addBuilding(notice, market)
  return notice
}
