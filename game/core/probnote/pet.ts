// 灵宠: the beasts' luck skills, their gathering and their powers.
import { range } from '../numbers'
import { BAND_LEVELS, info, JU_LING_PCT_PER_TIER, juLingTier, MAX_LEVEL, tongNotes } from '../pet'
import type { Save } from '../save'
import { type Notice, QD_NAME, table } from './parts'

/**
 * Builds the pet notice from the level rules of core/pet, and adds the player's own skills when a
 * save is given. The first table shows these sample levels followed by `MAX_LEVEL`, so the samples
 * should stay below it. The second has one row per gathering tier, found by asking `juLingTier`
 * about every level.
 */
const SAMPLE_LEVELS = [1, 5, 10, 20, 30]

const bonusOf = (tier: number) => `+${tier * JU_LING_PCT_PER_TIER}%`

/**
 * Works backwards from `juLingTier`, so changed tier bounds show up here unaided. It prints only
 * the first and last matching level, which is right while a tier's levels are contiguous; a tier
 * of one level shows that number alone.
 */
function gatheringRow(tier: number): string[] {
  const levels = range(MAX_LEVEL, 1).filter(level => juLingTier(level) === tier)
  const span = levels.length > 1 ? `${levels[0]}~${levels[levels.length - 1]}` : levels[0]
  return [`${tier} 档`, `${span} 级`, bonusOf(tier)]
}

/** Without a save it tells the rules alone. */
export function buildPet(save?: Save): Notice {
  const top = juLingTier(MAX_LEVEL)
  return {
    title: '灵宠概率公示',
    sections: [
      table(
        '技能触发概率（= 灵宠等级 × 1%）',
        ['等级', '触发概率'],
        [...SAMPLE_LEVELS, MAX_LEVEL].map(level => [`${level} 级`, `${level}%`]),
      ),
      table(
        `四象聚灵（每档 ${bonusOf(1)} 打坐修为）`,
        ['档位', '聚灵等级', '打坐修为'],
        range(top, 1).map(gatheringRow),
      ),
    ],
    notes: [
      `每只灵宠只有 1 个「好运」技能，等级上限 ${MAX_LEVEL}（最高 ${MAX_LEVEL}%）`,
      '晋级消耗「该境界 + 该品质」的材料，类型与槽位不限',
      '四象聚灵：聚灵等级 = 四只灵宠的平均等级（四宠等级之和 ÷ 4，向上取整；未缔结的灵宠按 0 级计入）',
      `四象聚灵每档 ${bonusOf(1)} 每日打坐修为（1 档 ${bonusOf(1)} … ${top} 档 ${bonusOf(top)}）；四宠皆 0 级 → 0 档无加成；只作用于炼气及以上打坐，蜕凡期固定 +100 不参与`,
      `四象化形：真仙境起，灵宠可消耗仙缘化形为人，于三十三天任职；品质随灵宠在本境界内的等级（每境界 ${BAND_LEVELS} 级对应 ${QD_NAME.join(' / ')}），加成与同资质弟子相同`,
      ...(save ? info(save).map(({ skills: [skill] }) => `灵宠「${skill.name}」：${skill.desc}`) : []),
      ...(save ? tongNotes() : []),
    ],
  }
}
