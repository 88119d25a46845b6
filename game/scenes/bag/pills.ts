// The questions before a pill is taken, alone or with all of its realm and quality. None is asked in vain.
import { shengXianDanNameOf } from '../../core/config'
import { countInBag, getGoods } from '../../core/items'
import type { ItemCode, Save } from '../../core/save'
import { num } from '../../core/unit'
import {
  danYaoBatchCount,
  isCapped,
  type Pill,
  pillAllowance,
  pillOf,
  pillRefusal,
  pillYield,
  useDanYao,
  useDanYaoBatch,
} from '../../core/xiuwei'
import { act, ask, tell } from '../../screen'

/** Null, and the reason told, where the pill cannot be taken now. */
function offered(save: Save, code: ItemCode): Pill | null {
  // Refusals over the realm stay up 2400 ms; the other reasons pass undefined, which leaves the
  // time to tell. The pill is looked up once nothing stands against it, so a caller that gets null
  // just returns: the player has had the answer.
  const refusal = pillRefusal(save, code)
  if (refusal) tell(refusal.msg, refusal.reason === 'realm' ? 2400 : undefined)
  return refusal ? null : pillOf(code)
}

/**
 * Empty for a kind without a daily cap, so the question closes with no bracket. For daoXing the
 * last line is reached once left is used up: the pill was still offered, so the doses named are
 * those of leftAll.
 */
function leftForOne(save: Save, { kind }: Pill): string {
  if (!isCapped(kind)) return ''
  const { max, left, leftAll } = pillAllowance(save, kind)
  if (kind !== 'daoXing') return `（今日剩余 ${left} 次）`
  if (left > 0) return `（今日剩余 ${left}/${max} 次）`
  return `（今日上限 ${max} 次已用尽 · 持先天神器「八卦炉」可再服 ${leftAll} 次）`
}

/**
 * leftAll above left means the 八卦炉 adds doses, and then the joint number is shown in place of
 * left/max. With left 2, max 5, leftAll 4 and count 3 it reads 今日共可服 4 颗, then 本次最多服用 3 颗.
 */
function leftForBatch(save: Save, { kind }: Pill, count: number): string {
  if (!isCapped(kind)) return ''
  const { max, left, leftAll } = pillAllowance(save, kind)
  const today = leftAll > left ? `八卦炉在手 · 今日共可服 ${leftAll} 颗` : `今日剩余 ${left}/${max} 次`
  return `（${today}，本次最多服用 ${count} 颗）`
}

/** What one pill brings, and what `count` of them do. */
function preview(save: Save, pill: Pill, count: number): string[] {
  const { of, amount } = pillYield(save, pill)
  // The pair is the gain of one pill, then of the batch: amount 50 and count 3 give 50 and 150.
  // Each case must return its two strings in this order, since the caller takes them apart as each
  // and all.
  const amounts = [amount, amount * count]
  switch (of) {
    case 'find':
      return ['随机一道', `${count} 道`].map(many => many + shengXianDanNameOf(pill.tier))
    case 'body':
      return ['道体五阶按序各进一级', `${count} 颗按序推进`]
    case 'frag':
      return amounts.map(n => `仙宝碎片+${n}`)
    case 'daoYun':
      return amounts.map(n => `道韵+${n}`)
    case 'xiuWei':
      return amounts.map(n => `修为+${num(save, n)}`)
  }
}

export function askUseDanYao(save: Save, code: ItemCode): void {
  const pill = offered(save, code)
  if (!pill) return
  const { name, note } = getGoods(code, save)
  ask({
    title: `是否服用${name}`,
    content: `${note}（持有 ×${countInBag(save, code)}）${leftForOne(save, pill)}`,
    okText: '服用',
    onOk: () => act(() => useDanYao(save, code), { write: 'always' }),
  })
}

export function askUseDanYaoBatch(save: Save, code: ItemCode): void {
  const pill = offered(save, code)
  if (!pill) return
  const { name } = getGoods(code, save)
  // Serves the wording only. The rule run on 批量服用 gets the save and the code, not this number.
  const count = danYaoBatchCount(save, code)
  const [each, all] = preview(save, pill, count)
  ask({
    title: `批量服用${name}`,
    content: `将一并服用同境界同品质的 ${name} ×${count}（每颗${each}，合计${all}）${leftForBatch(save, pill, count)}`,
    okText: '批量服用',
    onOk: () => act(() => useDanYaoBatch(save, code), { write: 'always' }),
  })
}
