// 元神意境: drawing and feeding intents, and the attributes of divine ones.
import { XUAN_WU } from '../config'
import { range } from '../numbers'
import { LC_NAMES } from '../pet'
import type { Save } from '../save'
import { num } from '../unit'
import {
  AUTO_FEED_PZ,
  BAO_DI,
  DOMAIN_ROWS,
  GANWU_COST,
  GANWU_RATE,
  GANWU_TEN,
  jyForLevel,
  SHEN_ATTR,
  SHEN_COLOR,
  SHEN_NAME,
  SHEN_ROLL_W,
  TOP_LEVEL,
  XIAN_PZ,
  xiLianWeights,
} from '../yijing'
import { cell, cells, type Notice, pct, QD_NAME, qc, row, type Section, table } from './parts'

/** A grade's name and its figures, all in its colour. */
const gradeRow = (pz: number, texts: string[]) => row([QD_NAME[pz], ...texts].map(text => cell(text, qc(pz))))

/**
 * Grades are indexes into QD_NAME here. BAO_DI runs downwards instead: its entry 0 belongs to
 * XIAN_PZ, entry 1 to the grade just below, and so on, hence XIAN_PZ - at. Moving an entry changes
 * the grade it guarantees.
 */
function ordinarySections(): Section[] {
  // A count and a start: levels 1 to TOP_LEVEL, with no column for level 0, which costs nothing.
  const levels = range(TOP_LEVEL, 1)
  // The column heading promises cumulative figures, not the cost of one step. By the formula in
  // the notes, grade 0 pays 2, 4, 8, 16 and 32 for its five steps, which adds up to 2, 6, 14, 30
  // and 62.
  const experience = (pz: number) => levels.map(level => String(jyForLevel(pz, level)))
  return [
    {
      name: '感悟品质概率',
      head: cells('品质', '概率'),
      rows: GANWU_RATE.map((weight, pz) => gradeRow(pz, [pct(weight)])),
    },
    {
      name: '保底（计数达阈值必出，命中归零）',
      head: cells('保底档', '累计次数'),
      rows: BAO_DI.map((count, at) =>
        row([cell(QD_NAME[XIAN_PZ - at], qc(XIAN_PZ - at)), cell(`${count} 次`)]),
      ),
    },
    {
      name: '升级所需经验（升到该级 · 累计）',
      head: cells('品质', ...levels.map(level => `${level} 级`)),
      rows: QD_NAME.map((_, pz) => gradeRow(pz, experience(pz))),
    },
    table(
      '一键培养（所选品质 → 同五行意境）',
      ['项目', '规则'],
      [
        ['喂养目标', '未超脱且阶位最高'],
        ['已超脱', '不喂，顺延次高'],
        ['材料', '同五行 · 所选品质'],
        ['品质', '界面可多选'],
        ['保护', '装配那条不喂空'],
      ],
    ),
  ]
}

/**
 * SHEN_ATTR, SHEN_NAME, SHEN_COLOR and SHEN_ROLL_W are read side by side by index, so an attribute
 * has to hold the same place in each.
 */
function divineSections(): Section[] {
  // These cells serve twice, as the column heads and as the row labels of the reroll table, which
  // keeps both in one order.
  const attributes = SHEN_ATTR.map((attr, i) => cell(attr, SHEN_COLOR[i]))
  // A reroll cannot return the attribute it replaces, so the diagonal gets a dash. The list from
  // xiLianWeights has to keep a place for that attribute, or the columns after it would shift.
  const rerolls = (from: number) => xiLianWeights(from).map((weight, to) => (to === from ? '—' : pct(weight)))
  return [
    {
      name: '神意·炼神属性概率',
      head: cells('属性', '概率'),
      rows: SHEN_ATTR.map((attr, i) =>
        row([cell(`${attr}·${SHEN_NAME[i]}`, SHEN_COLOR[i]), cell(pct(SHEN_ROLL_W[i]))]),
      ),
    },
    {
      name: '神意·洗炼概率（排除当前属性）',
      head: [cell('当前'), ...attributes],
      rows: attributes.map((attribute, i) => row([attribute, ...cells(...rerolls(i))])),
    },
    table(
      '道域共鸣（1~5 号位神意属性组合）',
      ['档位', '触发条件'],
      DOMAIN_ROWS.map(({ name, cond }) => [name, cond]),
    ),
  ]
}

/**
 * The save is needed for formatting amounts; the chances do not depend on it. Ten draws cost
 * exactly ten single ones, GANWU_COST × GANWU_TEN, with no discount. For feeding, the notes count
 * what is held minus what is equipped: 5 held with 1 equipped leaves 4.
 */
export function buildYijing(save: Save): Notice {
  // Built from the constant, so the sentence about the default choice follows a change to it.
  const usualFeed = AUTO_FEED_PZ.map(pz => QD_NAME[pz]).join('、')
  return {
    title: '意境感悟概率公示',
    sections: [...ordinarySections(), ...divineSections()],
    notes: [
      `单次消耗 ${num(save, GANWU_COST)} 机缘`,
      `十连感悟：一次领悟 ${GANWU_TEN} 条（消耗 ${num(save, GANWU_COST * GANWU_TEN)} 机缘），末条品阶必定再升一档（仙阶封顶）；余额不足以跑完十连则整批拒绝、一分不扣`,
      `灵宠「${LC_NAMES[XUAN_WU]}·好运」触发时品质 +1 档`,
      '升级经验：单级所需 = 2^(阶 + 1 + 当前等级)，逐级翻倍（如黄阶 2 → 4 → 8 → 16 → 32）；上表为升到该级所需累计，末列（5 级）= 该阶经验上限',
      '达 5 级即「超脱」、无法继续晋级（上限只由阶决定，晋级不抬高上限；要抬高只能靠感悟抽到更高阶）',
      `一键培养的目标：五个号位里，该五行中尚未超脱（不足 ${TOP_LEVEL} 级）且阶位最高的意境；该五行都已超脱则不喂`,
      `一键培养的材料：库存中同五行、界面所选品质的感悟（可多选，默认${usualFeed}）；可用数量 = 持有 − 已装配，装配中的不会被喂掉，目标自身多出的几条也会喂入`,
      '一键培养前先列出将消耗的条数，确认后才开始；每一条都照单次晋级的规矩来（同五行、超脱即止、超出上限的经验不计、不与别的号位重复）',
      '神意（道韵炼神，真仙境起）：炼神 / 洗炼 / 蕴养均耗道韵；洗炼随机改为「非当前」属性',
      '道域共鸣由 1~5 号位的神意属性组合派生（仅神意计入）；多档命中时只取最高一档生效',
    ],
  }
}
