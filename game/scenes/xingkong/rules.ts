// What both boards say: the bonus that waits, and the rules as they stand at the foot of the page.
import { DAO_LIN_DAILY } from '../../core/event'
import type { Save } from '../../core/save'
import { num } from '../../core/unit'
import { type ImmortalSky, LAP_JIYUAN, LAP_MAX, LAP_MIN, RATE_STEPS, type SkyInfo } from '../../core/xingKong'
import { INK, ink, type Span } from '../../screen'

/** From the lowest bonus of a continent to its highest. */
export function rateSpan({ rateSteps }: ImmortalSky): string {
  return `${rateSteps[0]}~${rateSteps[rateSteps.length - 1]}%`
}

export function waitingBonus({ pendingOn, pending }: SkyInfo): Span {
  return pendingOn
    ? ink(`待用加成 ${pending}%（下次打坐结算）`, INK.good)
    : ink('尚无待用加成（掷骰后获得）', INK.weak)
}

export function mortalRules(save: Save): string[] {
  return [
    '· 每日可掷骰子（次数随大境界提升：化神~炼虚 1 次 / 合体 2 次 / 渡劫及以上 3 次；每次 1~6 点），沿环前进；落点决定当日打坐加成' +
      `（每象第 1~7 宿依次 ${RATE_STEPS.join(' / ')}%，蓝星同为 ${RATE_STEPS[0]}%）。`,
    `· 加成在「打坐」时结算：修为与道龄按加成提升，结算后消失；当日的每日道龄（+${DAO_LIN_DAILY}）也会按加成结算一次。`,
    `· 绕环一圈经过蓝星时，额外获得道龄 ${LAP_MIN}~${LAP_MAX} 与机缘 ${num(save, LAP_JIYUAN)}。`,
  ]
}

export function immortalRules(sky: ImmortalSky): string[] {
  return [
    `· 真仙境起，「域外星空」升为「三界四洲」：人间四洲游历，落点决定打坐加成（洲内第 1~7 地 ${rateSpan(sky)}）；地府 / 天界为 ${sky.altRate}%。`,
    '· 每次掷骰触发一个游历事件：仙人洞府（三选一）· 三界妖魔 / 地府 / 天界（战斗，按伤害占比发材料）· 地脉节点（神器槽 +N）。',
    '· 每日掷骰次数与凡界一致（按大境界）；绕行一周的绕星奖励与凡界相同。',
    '· 凡界（化神~渡劫）仍为原「域外星空」星空道场盘面，二者独立。',
  ]
}
