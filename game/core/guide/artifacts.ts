// 天降神器: the slot, the choice, and what each artifact does.
import { range } from '../numbers'
import * as shenQi from '../tianShenQi'
import { head, inTurn, percent, realm } from './wording'

/**
 * Numbers, names and effects are read from the rules at each call, so they follow a change there;
 * the prose around them is fixed and must be reworded by hand.
 */
export function artifacts(): string[] {
  const { SLOT_FULL, XIAN_DJJ, XIAN_SLOT_STEP } = shenQi
  const first = shenQi.TUO_FAN_DJJ + 1
  const byRealm = range(XIAN_DJJ - first, first).map(shenQi.slotPerMissOf)
  return [
    head('神器槽'),
    `凡界：${realm(first)}起，每天首次进入游戏时神器槽增长。有 ${percent(shenQi.RATE)} 的机会直接 +${SLOT_FULL}%，否则随境界由低到高 +${inTurn([...new Set(byRealm)])}%。`,
    `仙界：不再看运气，${realm(XIAN_DJJ)}每日 +${XIAN_SLOT_STEP}%，此后每晋一境再多 ${XIAN_SLOT_STEP}%。太始丹与三界四洲的际遇也能充盈神器槽。`,
    head('自选神器'),
    `自选：槽满 ${SLOT_FULL}% 即可任选一件神器，并扣去 ${SLOT_FULL}%。神器槽没有上限，不急用可以一直攒着。`,
    '持有：同时只能持有一件，再选会顶替手中的那件。凡界与仙界各有一套神器，只能选所在一界的。',
    head('神器效果（一次性，用掉即消失）'),
    `凡界神器：${shenQi.SHEN_QI.map(({ name, effect }) => `${name}，${effect}`).join('；')}。`,
    ...shenQi.XIAN_SHEN_QI.map(({ name, op, effect }) => `${name}：用于「${op}」。${effect}。`),
    head('注意'),
    '自动生效：神器在下一次对应的操作中自行发动；十连或批量时，提升品质的神器只作用于第一件。先备好最值得的那一次，再选神器。',
    '当日用掉：选出而未用的神器，会在次日首次进入游戏时消散；槽中攒下的进度不受影响。',
  ]
}
