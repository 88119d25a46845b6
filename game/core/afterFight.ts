// What follows a duel or an attack of the hunt, once its reward is paid. Whatever happens adds a line to the result.
import { afterAction } from './afterAction'
import { actQingLai, favourText } from './daDao'
import { arm } from './hiddenEv'
import type { Save } from './save'

/** Each points to where its screen shows the card of the waiting disciple. */
const WAITING = {
  duel: '有少年在阶下候你 —— 弟子信息见下方',
  boss: '有遗孤在阶下候你 —— 弟子信息见页面顶部',
}

/**
 * Golden nature and star sense, won or lost; after a win the favour of the great dao, then the hidden event. Answers
 * with the whole message, `told` being its first line, and whether a disciple has come.
 */
export function afterFight(
  save: Save,
  src: keyof typeof WAITING,
  told: string,
  won: boolean,
  attempts = 1,
): { msg: string; fired: boolean } {
  const lines = [told, ...afterAction(save, src).lines]
  const favour = won && actQingLai(save, attempts)
  if (favour) lines.push(favourText(favour))
  const fired = won && arm(save, src, { attempts }).fired
  if (fired) lines.push(WAITING[src])
  return { msg: lines.join('\r\n'), fired }
}
