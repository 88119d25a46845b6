// The powers in words, on a beast's card and in the probability notice. Every number comes from the outlets or from
// their constants, so what is told is what is applied.
import * as config from '../config'
import type { Save } from '../save'
import { BAND_LEVELS, LC_NAMES } from './beasts'
import * as power from './powers'

type Outlet = (save: Save) => number

/** By beast: each effect's value in force, and the words around it. */
const CARD_WORDS: [before: string, value: Outlet, after: string][][] = [
  [['三类太虚灵契回收价 +', power.tongLqPct, '%']],
  [
    ['掉落+', power.tongMatAdd, '件'],
    ['材料品质+', power.tongMatQdAdd, '档'],
    ['道纹玉+', power.tongStoneAdd, '块'],
    ['玉品质+', power.tongQdAdd, '档'],
  ],
  [
    ['洞天每次培育 作物升1档品质的概率+', save => Math.round(power.tongRateAdd(save) * 100), '%'],
    ['每日首收+', power.tongPieceAdd, '件'],
    ['培育次数−', power.tongWaterSub, ''],
  ],
  [
    ['候选弟子资质+', power.tongGenUp, '档'],
    ['弟子体质+', power.tongSpUp, '档'],
    ['招收+', power.tongRollsAdd, '次/日'],
    ['六道试炼历时−', power.tongTrialDaySub, '日'],
  ],
]

type NoticeWords = [effect: config.TongNode, label: string, sign: string, perNode: number, unit: string]

const NOTICE_WORDS: NoticeWords[] = [
  ['lq', '太虚灵契回收价', '+', config.tongLqPer, '%'],
  ['mat', '掉落', '+', config.tongMatAdd, ' 件/次'],
  ['matQd', '材料品质', '+', config.tongMatQdAdd, ' 档'],
  ['stone', '道纹玉', '+', config.tongStoneAdd, ' 块/次'],
  ['qd', '道纹玉品质', '+', config.tongQdAdd, ' 档'],
  ['rate', '作物每次培育升 1 档品质的概率', '+', config.tongRateAdd, '%'],
  ['piece', '每日首收', '+', config.tongPieceAdd, ' 件'],
  ['water', '培育次数', '−', config.tongWaterSub, ' 次'],
  ['gen', '新候选弟子资质', '+', config.tongGenUp, ' 档'],
  ['spUp', '弟子体质', '+', config.tongSpUp, ' 档（无体质按 0 档起算）'],
  ['rolls', '招收次数', '+', config.tongRollsAdd, ' 次/日'],
  ['trialDay', '六道试炼历时', '−', config.tongTrialDaySub, ' 日'],
]

/** What a beast's power gives now. It reads 未觉醒 until the first node is reached. */
export function tongText(save: Save, type: number): string {
  const inForce = CARD_WORDS[type].filter(([, value]) => value(save) > 0)
  return inForce.map(([before, value, after]) => before + value(save) + after).join(' · ') || '未觉醒'
}

/** '' for an effect of another beast. */
function effectNote(type: number, [effect, label, sign, perNode, unit]: NoticeWords): string {
  const nodes = config.tongNodes[type][effect]
  const after = (shares: number) => `${sign}${shares * perNode}`
  if (!nodes) return ''
  if (nodes === 'every') return `每阶 ${label} ${after(1)}${unit}（满 ${after(config.tongMax)}${unit}）`
  return `${label} 第 ${nodes.join(' / ')} 阶 ${nodes.map((_, i) => after(i + 1)).join(' / ')}${unit}`
}

/** The rule, then a line for each beast. */
export function tongNotes(): string[] {
  const rule =
    `灵宠「神通」：第 ${config.tongGateCycle} 周目起，` +
    `第 n 阶烧 1 件「第 n 境界 · ${config.qualityNames[config.tongQd]}品」物品（装备 / 丹药 / 器材 / 丹材均可，已穿戴不可）；` +
    `上限 = 灵宠等级 ÷ ${BAND_LEVELS} 向上取整，最高 ${config.tongMax} 阶；顶阶超主人境界时按钮标「需某境界」`
  const beasts = LC_NAMES.map((name, type) => {
    const effects = NOTICE_WORDS.map(words => effectNote(type, words)).filter(Boolean)
    return `灵宠「${name}·${power.TONG_NAME[type]}」：${effects.join('；')}`
  })
  return [rule, ...beasts]
}
