// 斗法说明: how a fight runs, and what counts in it.
import { ADVANTAGE, ROUNDS } from '../battle'
import { JIE_KANG_SHARE, XIAN_DR_CAP } from '../boss'
import * as cfg from '../config'
import { DOMAIN_ROWS, SHEN_ATTR, SLOT_COUNT } from '../yijing'
import { head, percent } from './wording'

/** The factor on the own main root under an advantage code. */
const times = (code: number) => `×${ADVANTAGE[code][0]}`

/**
 * Takes no save, so every player reads the same text, and the caps on attack and blood are those
 * of the first cycle. Two units meet here: the 劫抗 values from the config are already percentages
 * and get a bare % sign, while caps and shares such as `XIAN_DR_CAP` are fractions and need
 * `percent`. Swapping the two would be wrong by a factor of 100.
 */
export function fights(): string[] {
  // Gathered for the lowest and highest bonus, whatever the order of the rows.
  const domain = DOMAIN_ROWS.map(({ lg }) => lg)
  // The codes given to `times` are row numbers of `ADVANTAGE`, written out by hand. Renumbering
  // that table would put wrong factors here without any type error.
  return [
    head('战斗流程'),
    '回合：斗法自动进行。每回合你先出手，对方若未倒下，再还你一击。',
    '攻击与血量：两者都以战力为底。攻击再随双方主灵根的高低增减，每一击另有上下一成的浮动。',
    `胜负：先打空对方血量者胜；打满 ${ROUNDS} 回合仍未分晓，则剩余血量多者胜。`,
    '各处有别：渡劫只算战力、灵根与意境；讨伐不算意境；上古传承压制境界，意境与各项加成都不算。',
    head('灵根与克制'),
    '主灵根：有仙灵根便用最强的仙灵根，其次是异灵根，都没有才用五行中最高的一条。',
    '灵根之差：主灵根每比对方高 1 点，攻击便多 1%；比对方低，攻击则相应打折。',
    `相生：金生水，水生木，木生火，火生土，土生金。对方的属性生你时，你的主灵根 ${times(1)}。`,
    `相克：金克木，木克土，土克水，水克火，火克金。被克的一方主灵根 ${times(2)}，挑对手时先看属性。`,
    `位阶压制：异灵根对五行 ${times(5)}，仙灵根对异灵根 ${times(8)}、对五行 ${times(9)}；异灵根之间、仙灵根之间互不克制。`,
    head('意境与神意'),
    `号位对决：论剑时，双方 ${SLOT_COUNT} 个号位的意境逐一比拼，你胜出的号位才把加值添到主灵根上；对方没有意境，则装配的全都算数。`,
    '意境生克：比拼时同样讲五行，得对方相生则强，被对方所克则弱。',
    `神意：分${SHEN_ATTR.join('、')}五种，不受五行克制，且压过寻常意境；其中时、空最为稀有，又压过其余三种。`,
    `道域共鸣：装配的神意凑成特定组合，主灵根再加 ${Math.min(...domain)}~${Math.max(...domain)} 点，只取最高的一种。`,
    head('道纹与减免'),
    '道纹词条：有劫抗、战力、灵根、血量四种，攻击词条只出自神品道纹玉；同类词条相加。',
    `劫抗：每 1% 使雷劫化身弱 1%。道纹至多提供 ${cfg.daoWenJieKangCap}%，洞天满级 +${cfg.jieKangDongTianBonus}%，星空道场满级 +${cfg.jieKangPalaceBonus}%，连同真意合计不超过 ${cfg.jieKangCapTotal}%。`,
    `减伤：金性「土」组使所受伤害减少 ${percent(cfg.jinXingBonus.drMul)}；先天灵宝与真意的减伤在此之后另算一道。`,
    `对阵劫余：劫抗的 ${percent(JIE_KANG_SHARE)} 也算作减伤，与金性、仙府的减伤合计不超过 ${percent(XIAN_DR_CAP)}。`,
    head('战力构成'),
    '根基：境界、装备、道体与本命法宝四项相加，是战力的底子。',
    '战力加成：生命禁区、道纹、金性「日」组、仙宝、教化功德与天赋体质的加成先相加，再乘在根基上。',
    '独立乘区：先天灵宝与真意的战力加成，在此之后各自再乘一次。',
    '越境装备：高于自身境界的装备发挥不出全力，只按本境界同品装备的两倍计。',
    head('攻击与血量加成'),
    '加成池：金性、道纹、天赋体质与仙宝的攻击加成同入一池，血量加成另入一池。',
    `封顶：一周目攻击至多 +${percent(cfg.combatAtkCap)}，血量至多 +${percent(cfg.combatHpCap)}，超出不生效；上限随周目提高。`,
    '池外加成：先天灵宝与真意的攻击、血量另算，不占封顶。同系灵宝穿戴两枚、四枚，还会引发共鸣。',
  ]
}
