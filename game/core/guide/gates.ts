// 突破条件: what every step asks for besides cultivation.
import { TIER, TIZHIS } from '../body'
import * as cfg from '../config'
import { MAX_CHONG } from '../destiny'
import { fmtZl } from '../items'
import { range } from '../numbers'
import { BAND_LEVELS } from '../pet'
import type { Save } from '../save'
import { DI_DJJ } from '../shengMing'
import { num, XIAN_DJJ } from '../unit'
import { maxLvOf } from '../xianZhi'
import * as xiuwei from '../xiuwei'
import { fortune, head, inTurn, layers, newcomer, realm } from './wording'

/**
 * The last layer within a realm, counting from 0. A level is ten times the realm plus the layer,
 * so realm 3 at this layer is 39, and 40 begins realm 4.
 */
const PERFECTION = 9
const DA_CHENG = 8
/**
 * A realm, equal to `PERFECTION` in number only; the two must not stand in for each other.
 */
const DU_JIE = 9
const [ZHEN_XIAN, JIN_XIAN, TAI_YI, DA_LUO] = [10, 11, 12, 13]

/**
 * Dropping falsy entries lets a caller write a condition as `test && text`; an ask that does not
 * apply leaves no stray comma.
 */
const step = (djj: number, asks: unknown[]) =>
  `${realm(djj)} → ${realm(djj + 1)}：${asks.filter(Boolean).join('，')}。`

/**
 * The age is read at the realm being entered, the root at the one being left: for realm 3 these
 * are `_daoLinMin[4]` and `rootNeedOf(3)`.
 */
const ageAndRoot = (djj: number) => `道龄 ${cfg._daoLinMin[djj + 1]} 年，灵根 ${xiuwei.rootNeedOf(djj)}%`

/**
 * Serves realms 1 to 7; the two after them have asks of their own and call `step` directly.
 */
function mortalStep(save: Save, djj: number): string {
  // A realm without an entry here asks for no body, and its clause falls away.
  const tier = xiuwei.BODY_TIER[djj]
  const level = 10 * djj + PERFECTION
  return step(djj, [
    ageAndRoot(djj),
    tier && `${TIZHIS[TIER[tier]]}体 ${djj} 重`,
    djj === DI_DJJ && '凝成天心印记',
    xiuwei.drawsLightning(level) && `战力 ${fmtZl(xiuwei.tribulationNeed(level))}`,
    `耗 ${fortune(save, cfg.getCardCost(djj, PERFECTION))}`,
  ])
}

function immortalStep(djj: number, ...asks: string[]): string {
  // Posts count from 1 but their names from 0, hence the minus one. The post named is the highest
  // open to someone who has just reached the realm.
  const post = cfg.xianZhiName[maxLvOf(newcomer(djj)) - 1]
  return step(djj, [`四宠皆 ${djj * BAND_LEVELS} 级`, `仙职至「${post}」`, ...asks])
}

export function gates(save: Save): string[] {
  const { XIAN_BODY_MAX } = xiuwei
  const { daDaoNeed, jinXingNeed } = cfg
  // The last layer is left out because crossing it is the step between realms, told in the lines
  // above.
  const lesser = xiuwei.GATE_LAYERS.filter(layer => layer < PERFECTION)
  // Indexed by the realm being left, whereas `daDaoNeed` is read at the realm being entered. A
  // realm without a row gives undefined instead of throwing.
  const stars = (djj: number, layer: number) => cfg.zhouTianNeed[djj]?.[layer]
  const lesserStars = (djj: number) => `${realm(djj)}需星辰 ${inTurn(lesser.map(at => stars(djj, at)))} 颗`
  return [
    head('通用规则'),
    `修为先满：每一步都要先攒满修为；${realm(0)}只此一条。以下所列，是在大圆满晋入下一境时另需的条件。`,
    '灵根与道龄：灵根看五行与异灵根中最高的一条，须已稳固。所列道龄尚未计入突破丹、厚积薄发与「天刑」的折减。',
    '只验不扣：除了修为、机缘与服下的突破丹，其余条件都只查验，不消耗。',
    head('凡界'),
    ...range(DA_CHENG - 1, 1).map(djj => mortalStep(save, djj)),
    step(DA_CHENG, [
      ageAndRoot(DA_CHENG),
      `圣体 ${xiuwei.FIRST_THUNDER_BODY} 重`,
      `并渡过${cfg.duJieName(1)}`,
    ]),
    head('渡劫期'),
    `层层雷劫：每升一层都要战胜雷劫化身，由${cfg.duJieTierName.join('、')}逐级加重；仙体须比当前层数高一重，至 ${XIAN_BODY_MAX} 重为止。`,
    step(DU_JIE, [
      ageAndRoot(DU_JIE),
      `五行灵根皆至 ${xiuwei.ASCENSION_ROOTS}%`,
      `仙体 ${XIAN_BODY_MAX} 重`,
      `并渡过 ${cfg.xianJieNames.length} 轮成仙劫（已渡的轮次不必重来）`,
    ]),
    head('仙界（不校验道龄与灵根）'),
    `每境皆需：仙体 ${XIAN_BODY_MAX} 重，本境界的本命法宝五行皆 ${MAX_CHONG} 重，并渡过仙劫。`,
    immortalStep(ZHEN_XIAN, `金性 ${jinXingNeed[PERFECTION]} 道`),
    immortalStep(
      JIN_XIAN,
      `星辰 ${stars(JIN_XIAN, PERFECTION)} 颗`,
      `大道 ${daDaoNeed[TAI_YI]} 条`,
      '自斩过一次体质',
    ),
    immortalStep(
      TAI_YI,
      `星辰 ${stars(TAI_YI, PERFECTION)} 颗`,
      `先天大道 ${daDaoNeed[DA_LUO]} 条`,
      '门下有成仙的弟子',
    ),
    immortalStep(DA_LUO, `大道 ${daDaoNeed[cfg.transcendDjj]} 条`, '觉醒元始道体'),
    head('小境界'),
    `凡界：${realm(1)}至${realm(DA_CHENG)}，从${layers(lesser)}往上突破要花机缘，${realm(1)}为 ${inTurn(lesser.map(at => num(save, cfg.getCardCost(1, at))))}，逐境增加；其余各层只需修为。`,
    `仙界：从${layers(lesser)}往上突破要渡仙劫。${realm(XIAN_DJJ)}另需金性 ${inTurn(lesser.map(at => jinXingNeed[at]))} 道，${lesserStars(JIN_XIAN)}，${lesserStars(TAI_YI)}。`,
  ]
}
