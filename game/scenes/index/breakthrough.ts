// The way to a breakthrough: up to three questions, always in this order, of which only the last can stop it.
import { thickXiuweiMul } from '../../core/config'
import { fmtZl } from '../../core/items'
import type { Save } from '../../core/save'
import { num } from '../../core/unit'
import {
  type BreakResult,
  breakPillOffer,
  doBreak,
  FIRST_TRIBULATION,
  jieKangTotal,
  pactCutPct,
  thickInfo,
  tribulationAhead,
} from '../../core/xiuwei'
import { act, ask, type Question } from '../../screen'

/**
 * Null means there is nothing to offer, and `offer` then goes on as if the answer were no. From
 * the first tribulation on the wording changes, because the pill is then used up only by success.
 */
function pillQuestion(save: Save): Question | null {
  const offer = breakPillOffer(save)
  if (!offer) return null
  const halved = `道龄门槛由 ${offer.base} 年减半为 ${offer.half} 年`
  return {
    title: `是否使用${offer.name}`,
    content:
      save.xiuWei.acLev >= FIRST_TRIBULATION
        ? `使用后可令本次渡劫的${halved}（渡劫成功后才消耗丹药）。`
        : `使用后本次突破不消耗机缘，且${halved}。`,
    okText: '使用丹药',
    cancelText: '不用丹药',
  }
}

/**
 * Hangs on `has` alone; the amounts are thickInfo's and are only formatted here, so the text
 * follows the rule's own numbers.
 */
function thickQuestion(save: Save): Question | null {
  const { has, need, cur, cost, extra, daoLinBase, daoLinCut } = thickInfo(save)
  if (!has) return null
  return {
    title: '是否厚积薄发',
    content:
      `本次突破所需修为 ${num(save, need)}，当前已积 ${num(save, cur)}（达 ${thickXiuweiMul} 倍）。\n` +
      `厚积薄发：改扣 ${num(save, cost)} 修为（多扣 ${num(save, extra)}），` +
      `本次道龄门槛由 ${daoLinBase} 年降为 ${daoLinCut} 年（−20%，与天刑折减 / 突破丹减半乘算）。`,
    okText: '厚积薄发',
    cancelText: '按常规突破',
  }
}

/**
 * The ordinary tribulation returns early. This also narrows `ahead` to the immortal kind, which is
 * what makes `round` and `total` available below.
 */
function tribulationQuestion(save: Save): Question | null {
  const ahead = tribulationAhead(save)
  if (!ahead) return null
  const strength = `当前战力 ${fmtZl(save.xiuWei.zhanLi)}，当前劫抗 ${jieKangTotal(save)}%。`
  if (!ahead.xian) {
    return {
      title: `引动${ahead.name}`,
      content: `引动后将与雷劫化身一战：胜则境界精进，败则道伤加身、今日渡劫机会用尽。\n${strength}\n是否引动雷劫？`,
      okText: '引动雷劫',
    }
  }
  const { round, total, name } = ahead
  const cut = pactCutPct(save)
  // Without a cut the fourth item is `false`, and filter(Boolean) drops it so that no blank line
  // appears.
  const lines = [
    `成仙劫共 ${total} 轮（三九 / 六九 / 九九），须逐轮引动、三劫圆满方可白日飞升。`,
    `本轮为「${name}」。`,
    strength,
    cut > 0 && `本次所需修为已折减 −${cut}%（破境之契 / 天刑）。`,
    `是否引动第 ${round} 轮？`,
  ]
  return {
    title: `引动成仙劫 · 第 ${round}/${total} 轮`,
    content: lines.filter(Boolean).join('\n'),
    okText: `引动第${round}轮`,
  }
}

/** The rule's message, and how the fight went where there was one. */
function breakToast(result: BreakResult): string {
  // Not every result has a fight, and one with no rounds has nothing to tell; both show the bare
  // message.
  if (!('fight' in result) || result.fight.rounds < 1) return result.msg
  const { rounds, pDmg, nDmg, foeHp } = result.fight
  const end = result.win ? '雷劫化身已然溃散' : `你力竭道伤（化身尚余 ${fmtZl(foeHp)}）`
  return `${result.msg}\n交锋 ${rounds} 回合：你造成 ${fmtZl(pDmg)} 伤害、承受 ${fmtZl(nDmg)}；${end}`
}

/**
 * Also true for a tribulation result without a fight, so its message too gets 4000 ms instead of
 * 2600.
 */
const drewLightning = (result: BreakResult) =>
  'fight' in result || ('tribulation' in result && result.tribulation)

function breakThrough(usePill: boolean, useThick: boolean): void {
  act(save => doBreak(save, usePill, useThick), {
    write: 'always', // a lost tribulation has spent the day's attempt
    say: breakToast,
    ms: result => (drewLightning(result) ? 4000 : 2600),
  })
}

/** Either answer goes on, and a question that does not arise counts as a no. */
function offer(question: Question | null, goOn: (yes: boolean) => void): void {
  // Cancel is an answer here, not a way out: it passes `false` on to the next step.
  if (question) ask({ ...question, onOk: () => goOn(true), onCancel: () => goOn(false) })
  else goOn(false)
}

/**
 * The questions are nested so that the last step still holds both answers. With the pill accepted
 * and no second question, it ends in breakThrough(true, false).
 */
export function onBreak(save: Save): void {
  offer(pillQuestion(save), usePill =>
    offer(thickQuestion(save), useThick => {
      // This question has no `onCancel` that goes on, so putting it off ends the chain before
      // doBreak runs and neither answer takes effect.
      const onOk = () => breakThrough(usePill, useThick)
      const question = tribulationQuestion(save)
      if (question) ask({ ...question, cancelText: '暂缓', onOk })
      else onOk()
    }),
  )
}
