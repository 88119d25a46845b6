// 道纹铭刻: what a stone inscribes, and where stones come from.
import { JIE_KANG_SHARE } from '../boss'
import {
  daoWenJieKangCap,
  daoWenShenFuseN,
  daoWenStoneWeight,
  daoWenTypeWeight,
  daoWenTypeWeightShen,
  daoWenVal,
  jieKangCapTotal,
  jieKangDongTianBonus,
  jieKangPalaceBonus,
  QD_SHEN,
  quanDayMul,
  xianYuOpenDjj,
} from '../config'
import { TYPE_ATK, TYPE_HP, TYPE_JK, TYPE_LG, TYPE_NAME, TYPE_ZL } from '../daowen'
import { XIAN_BOSS_LAYERS, XIAN_LAYER_COST, XIAN_LAYER_QD, XIAN_LAYER_STONE } from '../npc'
import { sum } from '../numbers'
import { HD_STONES, hdMaxAt, NV_DI_STONES } from '../shengMing'
import { defaultState } from '../yijing'
import { cell, cells, type Notice, pct, pctRate, QD_NAME, qc, row, type Section, table } from './parts'

/**
 * Builds the notice of stone inscriptions: which types and values an inscription can roll, and
 * which fights yield stones. `tables` makes the sections through `byType` and `byQuality`,
 * `sourcesNote` assembles one long note, and `buildDaowen` joins both with the remaining rules.
 * Ordinary and divine qualities are kept in separate tables, because their types and weights
 * differ. The realm names here are matched by position to the realm indexes counted from
 * `xianYuOpenDjj`, so their order matters.
 */
const IMMORTAL_REALMS = ['真仙', '金仙', '太乙', '大罗', '道祖']

/**
 * The caller picks the types and their order; each one is an index into `TYPE_NAME`.
 */
function byType(name: string, column: string, types: number[], value: (type: number) => string): Section {
  return table(
    name,
    ['类型', column],
    types.map(type => [TYPE_NAME[type], value(type)]),
  )
}

/**
 * `values` must return one text for each entry of `columns`, or the cells no longer stand under
 * their heads. The divine grade gets no row, since `QD_NAME` ends before it.
 */
function byQuality(name: string, columns: string[], values: (qd: number) => string[]): Section {
  return {
    name,
    head: cells('品质', ...columns),
    rows: QD_NAME.map((quality, qd) => row([cell(quality, qc(qd)), ...cells(...values(qd))])),
  }
}

/**
 * Ordinary weights are printed as percent points, but divine weights are relative and are divided
 * by their sum: weights 2, 1, 1 would show 50%, 25%, 25%. The `|| 1` keeps an all-zero list at 0%
 * instead of NaN. In the value tables `TYPE_LG` is a flat amount and so goes without a % sign.
 */
function tables(): Section[] {
  const ordinary = [TYPE_JK, TYPE_ZL, TYPE_LG, TYPE_HP]
  const divine = [TYPE_ZL, TYPE_ATK, TYPE_HP]
  const divineShare = (type: number) => (100 * daoWenTypeWeightShen[type]) / (sum(daoWenTypeWeightShen) || 1)
  const gain = (qd: number, type: number) => `+${daoWenVal[qd][type]}${type === TYPE_LG ? '' : '%'}`
  return [
    byType('词条类型权重（黄~仙）', '概率', ordinary, type => pct(daoWenTypeWeight[type])),
    byType('神品词条类型', '概率', divine, type => pct(divineShare(type))),
    byQuality(
      '各品质词条数值（黄~仙）',
      ordinary.map(type => TYPE_NAME[type]),
      qd => ordinary.map(type => gain(qd, type)),
    ),
    byType('神品词条数值', '数值', divine, type => gain(QD_SHEN, type)),
    byQuality('道纹玉掉落品质（禁区之主）', ['概率'], qd => [pct(daoWenStoneWeight[qd])]),
  ]
}

/**
 * The three layer lists are joined in layer order, so each needs as many entries as
 * `XIAN_BOSS_LAYERS` announces.
 */
function sourcesNote(): string {
  const remnants =
    `镇压劫余（镇杀按劫域层：1~${XIAN_BOSS_LAYERS} 层得 ${XIAN_LAYER_STONE.join(' / ')} 块、` +
    `品质 +1 档概率 ${XIAN_LAYER_QD.map(pctRate).join(' / ')}、每次耗镇压额度 ${XIAN_LAYER_COST.join(' / ')} 次；` +
    '「气运」之外仙品封顶，持「气运」可再高一档）'
  const sources = [
    '禁区之主（首胜得天心碎片，之后每胜 1 块）',
    `无名女帝（每胜 ${NV_DI_STONES} 块，各按上表掷出品质后再 +1 档，仙品封顶）`,
    remnants,
    `荒天帝（真仙境起，每胜必得 ${HD_STONES} 块神品）`,
  ]
  return `道纹玉来源：${sources.join('；')}`
}

/**
 * The slot limit in the notes comes from a fresh default state, not from the player's save, so it
 * is the general maximum.
 */
export function buildDaowen(): Notice {
  const emperorFights = IMMORTAL_REALMS.map((realm, i) => `${realm} ${hdMaxAt(xianYuOpenDjj + i)}`)
  return {
    title: '道纹铭刻概率公示',
    sections: tables(),
    notes: [
      '铭刻 / 淬炼每次消耗 1 块所选品质的道纹玉 → 随机产出 1 条词条，词条品质 = 所耗道纹玉的品质',
      `「劫抗」作用于渡劫雷劫 / 成仙劫，对阵劫余时其 ${pctRate(JIE_KANG_SHARE)} 也算作减伤：道纹自身封顶 ${daoWenJieKangCap}%，另加洞天五座全满 +${jieKangDongTianBonus}% / 星空道场四座全满 +${jieKangPalaceBonus}%（独立加算），总封顶 ${jieKangCapTotal}%`,
      sourcesNote(),
      `神品道纹玉不会随机掉落（「气运」由仙品再升一档除外），主要来源有三：战胜荒天帝（${HD_STONES} 块）、三界四洲的天界事件获胜（1 块）、${daoWenShenFuseN} 块仙品合成 1 块（真仙境起，见铭刻页）`,
      `荒天帝每日次数按境界：${emperorFights.join(' / ')}（真仙境起；持仙职权柄「天刑」按档再 ×${quanDayMul.join(' / ×')}）`,
      `词条满额后，点选已获词条再点按钮即可「重刻·替换」；上限：本命 合体 3 / 大乘 9，法体 圣体满级 3 / 仙体满级 9，意境 0~${defaultState().slots.length}（已装配的仙品及以上「超脱」意境数）`,
      '重刻时若新词条与原词条「类型 + 数值」完全相同，则自动重掷',
    ],
  }
}
