// 域外星空 and 三界四洲: the die, and what a landing brings in either world.
import { transcendDjj, xianYuOpenDjj } from '../config'
import type { Save } from '../save'
import { num } from '../unit'
import * as sky from '../xingKong'
import { type Notice, pct, QD_NAME, type Section, table } from './parts'

/**
 * Pairs by index with sky.REWARD_WEIGHT.
 */
const REWARDS = ['机缘', '同境界装备', '同境界丹药']
/** In the order of `EV_KIND`. */
const EVENT_YIELDS = ['三选一', '仙品材料', '神器槽', '资源+材料', '道纹玉+材料']
/**
 * From the largest share of damage to the smallest. The index picks the drop from each list in
 * HURT_DROP, so those lists need an entry for each tier in this same order.
 */
const DAMAGE_TIERS = ['≥100%', '70~99%', '40~69%', '<40%']

/**
 * The faces are equally likely, so one row speaks for all: with 20 faces, each has 100 / 20 = 5%.
 */
function dice(): Section {
  const faces = sky.DICE_MAX
  return table(
    `每日掷骰（1~${faces} 点等概率）`,
    ['点数', '概率'],
    [[`1 ~ ${faces} 点`, `各 ${pct(100 / faces)}`]],
  )
}

/** The bonus by a cell's place in its `quarter` of the ring. */
function bonuses(quarter: string, place: string, steps: readonly number[]): Section {
  // The steps are already percentage points and get their sign directly, without pct.
  return table(
    `落点加成（按${quarter}内次序）`,
    [`${quarter}内次序`, '加成'],
    steps.map((rate, i) => [`第 ${i + 1} ${place}`, `${rate}%`]),
  )
}

/**
 * Used by both boards, so the reward for a lap reads the same in either world. The amount is
 * formatted for the save, which is why the builders need one.
 */
const lapReward = (save: Save) => `道龄 +${sky.LAP_MIN}~${sky.LAP_MAX}，机缘 +${num(save, sky.LAP_JIYUAN)}`

/**
 * PALACE_PRICES begins with the price of level 1, while PALACE_ADD is indexed by the level itself.
 * Price 0 therefore stands beside PALACE_ADD[1], and dropping the + 1 would show each level with
 * the bonus of the one before.
 */
function mortalBoard(save: Save): Notice {
  return {
    title: '域外星空概率公示',
    sections: [
      dice(),
      table(
        '落点奖励（每次掷骰 1 份）',
        ['奖励', '概率'],
        REWARDS.map((reward, i) => [reward, pct(sky.REWARD_WEIGHT[i])]),
      ),
      bonuses('象', '宿', sky.RATE_STEPS),
      table(
        '打造道场（加算，按象共享）',
        ['等级', '加算加成', '机缘'],
        sky.PALACE_PRICES.map((price, i) => [`Lv${i + 1}`, `+${sky.PALACE_ADD[i + 1]}%`, num(save, price)]),
      ),
    ],
    notes: [
      `四象各七宿：${sky.QUADRANTS.map(({ name }) => name).join(' / ')}，同象七宿加成相同；蓝星（起点）同为 ${sky.RATE_STEPS[0]}%`,
      `绕行一圈经过蓝星：${lapReward(save)}；刚好落在蓝星：道龄 +${sky.HOST_DAO_LIN}，机缘 +${num(save, sky.HOST_JIYUAN)}`,
      '落点加成在打坐时结算：修为与道龄按 (1 + 加成%) 提升，结算后消费；每日道龄也按加成结算一次',
      `打造道场按「象」共享（共 ${sky.PALACE_COUNT} 座）：在该象任一星宿格升级，该象七宿加成同时提高对应数值；蓝星不可建设`,
    ],
  }
}

/**
 * EV_KIND sets the order of the events: EV_WEIGHT and EVENT_YIELDS follow it by index, while
 * EV_NAME is looked up by kind. Reordering the kinds alone would pair events with the wrong chance
 * and yield.
 */
function immortalBoard(save: Save): Notice {
  const { yao, diyu, tian } = sky.HURT_DROP
  // A drop is a pair of quality and count: [2, 3] becomes the name of quality 2 followed by ×3.
  const drop = ([qd, count]: [number, number]) => `${QD_NAME[qd]}×${count}`
  // The same steps feed the table and the notes, where the first one also serves as the bonus of
  // the starting cell.
  const steps = sky.XIAN_RATE_STEPS
  return {
    title: '三界四洲概率公示',
    sections: [
      dice(),
      bonuses('洲', '地', steps),
      table(
        '游历事件（每次掷骰 1 个）',
        ['事件', '概率', '产出'],
        sky.EV_KIND.map((kind, i) => [sky.EV_NAME[kind], pct(sky.EV_WEIGHT[i]), EVENT_YIELDS[i]]),
      ),
      table(
        '战斗·按伤害占比发材料',
        ['伤害', '妖魔', '地府', '天界'],
        DAMAGE_TIERS.map((damage, tier) => [damage, ...[yao, diyu, tian].map(drops => drop(drops[tier]))]),
      ),
    ],
    notes: [
      `三界四洲仅真仙境（第 11 大境界）起开放；渡口（起点）同为 ${steps[0]}%，洲内第 1~7 地依次 ${steps.join(' / ')}%`,
      `地府 / 天界事件：本次待用加成固定为 ${sky.XIAN_ALT_RATE}%（覆盖落点加成），且位置回到「渡口」（下次由此起行）`,
      `绕行一周经过渡口与凡界相同：${lapReward(save)}；仙界不设道场`,
      `仙人洞府（三选一）与地脉节点（神器槽 +${sky.maiSlotAt(xianYuOpenDjj)} 真仙 ~ +${sky.maiSlotAt(transcendDjj)} 道祖）为无战斗事件；材料品质：黄 / 玄 / 地 / 天 / 仙`,
    ],
  }
}

/**
 * Shows the board for the world the save is in at the moment of the call, never both, so a notice
 * kept across a change of world would be out of date.
 */
export function buildXingKong(save: Save): Notice {
  return sky.isXian(save) ? immortalBoard(save) : mortalBoard(save)
}
