// What the buttons on a disciple's sheet do: the reason against it, the question, the rule, the answer in words.

import { getJiYuan } from '../../core/economy'
import { pctRate } from '../../core/probnote'
import type { RaiseAct, Save, Ticket } from '../../core/save'
import { DENOM } from '../../core/unit'
import {
  autoRaise,
  awakeSp,
  costUnit,
  type DiscView,
  dismiss,
  dismissBack,
  genName,
  MING_P_PRAY,
  pray,
  RAISE_NAME,
  RNAME_FORBID,
  RNAME_MAX,
  RNAME_MIN,
  raise,
  regRaiseOn,
  rename,
  switchReg,
  TI,
  type TicketBar,
  useTkt,
} from '../../core/zhutian'
import { type Answer, ask, askName, refused } from '../../screen'
import { attempt, because, type Told, unitWord } from './view'

/**
 * The sheet shows this same wording on its greyed buttons, so the button and the refusal after a
 * tap read alike.
 */
export const FROZEN = '在途冻结'
const PRAYED = '今日已祈愿，明日再来'
const NO_DAOYUN = '道韵不足'

/**
 * The rule's refusals use these two as they are. `askSreg` adds `trial` for the check before the
 * question; after the question that reason falls back to the general sentence.
 */
const SWITCH_WHY = { day: '今日已变换身份，明日再来', full: '目标身份名额已满' }

/**
 * These are the short forms, for the second line of a button and for the refusal before the
 * question. `TKT_REFUSED` words the same bars in full for when the rule itself says no after the
 * player has agreed.
 */
export const TKT_WHY: Record<TicketBar, string> = {
  none: '无灵物',
  max: '已臻至极',
  day: '今日已用',
  trial: FROZEN,
  ti: '不可服用',
}

const TKT_REFUSED: Record<TicketBar, string> = {
  none: '灵物不足',
  max: '已臻至极，服之无用（未消耗）',
  day: '该弟子今日已服此类灵物',
  trial: '试炼在途，暂不可服用',
  ti: '该弟子状态不符',
}

/**
 * This is appended to the question in `askTkt`, so the player reads the effect and its hard limit
 * before the item is used up.
 */
const TKT_DESC: Record<Ticket, string> = {
  guan: '效果：灌输一层修为并解开一层境界锁（境界锁仅解一层，每名弟子每日一次）。',
  xi: '效果：资质 +1 档（仙阶为硬顶）。',
  cui: '效果：无体质则觉醒，已有则晋一档（体质表顶为硬顶）。',
}

/** `price` is as shown. */
export const canPay = (save: Save, price: number) => getJiYuan(save) >= price * costUnit(save).per
/**
 * 道韵 is compared directly with its price. `canPay` differs: there the shown price is first
 * multiplied by the size of the unit.
 */
export const hasDaoYun = (save: Save, price: number) => save.daoYun >= price

/**
 * `R` ties the two functions together: `word` receives exactly what `rule` returned, so a flow can
 * tell its refusals apart by type.
 */
interface Proposal<R> {
  title: string
  content: string
  okText: string
  cancelText?: string
  rule(save: Save): R
  word(result: R): Told
}

/**
 * The question is spread after the default, so a flow's own `cancelText` wins. Nothing is changed
 * until the player agrees; only then does `attempt` run the rule and put its result into words.
 */
function propose<R extends Answer>({ rule, word, ...question }: Proposal<R>): void {
  ask({ cancelText: '暂不', ...question, onOk: () => attempt(rule, word) })
}

/**
 * A single raise asks no question first. Taps on rows already done, full or too dear arrive here
 * as well, and the rule's `reason` picks the sentence for each.
 */
export function doRaise(save: Save, d: DiscView, act: RaiseAct): void {
  const unit = unitWord(save)
  const sentences = { day: '该弟子今日已培养此项\n请明日再试', cap: '该项已达上限', jiyuan: `${unit}不足` }
  attempt(
    () => raise(save, d.id, act),
    result =>
      result.ok
        ? [`培养成功\n${result.effect}\n${unit} −${result.cost}`, 2000]
        : [because(result, sentences, '培养失败'), 1800],
  )
}

export function askAuto(save: Save, d: DiscView): void {
  const unit = unitWord(save)
  // The sentence serves twice: before the question with the price on the sheet, and afterwards
  // with the `need` the rule reports, which may differ.
  const poor = (need: number) => `${unit}不足（需 ${need}），本次未消耗`
  // `refused` takes a list of reasons, in which a false entry means no objection, and its truthy
  // answer ends the flow.
  if (refused([!canPay(save, d.autoCost) && poor(d.autoCost)])) return
  const names = d.autoActs.map(act => RAISE_NAME[act]).join(' / ')
  propose({
    title: '一键培养',
    content: `一次培养 ${d.autoActs.length} 项：${names}。共耗${unit} ${d.autoCost}（逐项倍率与单次培养相同）。`,
    okText: '全部培养',
    cancelText: '再想想',
    rule: () => autoRaise(save, d.id),
    word(result) {
      // Only a lack of money carries a `need`; other refusals share one sentence.
      if (!result.ok) return [result.reason === 'jiyuan' ? poor(result.need) : '暂无可培养项目', 2200]
      const effects = result.list.map(({ name, effect }) => `\n${name}：${effect}`)
      return [`已培养 ${result.done} 项（${unit} −${result.spent}）${effects.join('')}`, 3200]
    },
  })
}

export function askMing(save: Save, d: DiscView): void {
  // The spent prayer stands before the price, so someone who is also poor is told to return
  // tomorrow and not to gather 道韵 for nothing today.
  if (refused([d.mingLeft <= 0 && PRAYED, !hasDaoYun(save, d.mingCost) && NO_DAOYUN], 1800)) return
  propose({
    title: '逆天改命',
    content:
      `消耗 ${d.mingCost} 道韵，尝试将 ${d.name} 的资质由「${d.genName}」晋为「${genName(d.gen + 1)}」` +
      `（成功率 ${pctRate(MING_P_PRAY)}，失败不返还）。`,
    okText: '祈愿',
    rule: () => pray(save, d.id),
    word(result) {
      if (!result.ok) return [because(result, { day: PRAYED, daoyun: NO_DAOYUN }, '暂不可改命'), 2000]
      // A failed prayer is still an `ok` result, since the rule ran and the 道韵 is gone; `up` tells
      // whether the quality rose. `ok` is false only when the rule refused to run.
      return result.up ? ['气运加身！资质晋阶成功', 2400] : ['逆天改命失败，天机未至（道韵已耗）', 2200]
    },
  })
}

/** What speaks against an awakening, its price aside. */
export function awakeWhy(d: DiscView): string | false {
  // A constitution already held is the lasting reason, so it is named before the frozen state.
  return d.spName ? '该弟子已具体质，不可再觉醒' : !d.awakeOk && FROZEN
}

export function askAwake(save: Save, d: DiscView): void {
  // The two checks are separate calls because their messages stay up for different times. `||`
  // keeps the second from answering once the first has.
  if (refused([awakeWhy(d)], 2000) || refused([!hasDaoYun(save, d.awakeCost) && NO_DAOYUN], 1800)) return
  propose({
    title: '觉醒体质',
    content: `消耗 ${d.awakeCost} 道韵，为 ${d.name} 随机觉醒一枚体质（档位权重同玩家觉醒；一次性、不可替换）。`,
    okText: '觉醒',
    rule: () => awakeSp(save, d.id),
    word: result =>
      result.ok
        ? [result.msg, 2400]
        : [because(result, { daoyun: NO_DAOYUN, sp: '该弟子已具体质' }, '暂不可觉醒'), 2000],
  })
}

export function askSreg(save: Save, d: DiscView): void {
  // The reason is looked up only if `regWhy` is set. The spread adds the frozen case to the two
  // that `SWITCH_WHY` holds.
  if (refused([d.regWhy && { ...SWITCH_WHY, trial: FROZEN }[d.regWhy]], 2000)) return
  const registered = regRaiseOn(save)
    ? '转为记名后仍可培养、不可祈愿，在门时教化功德减半'
    : '转为记名后不可培养与祈愿、仅自然成长，教化功德减半'
  // The question names the consequence in either direction. Becoming registered reads differently
  // with and without `regRaiseOn`, because that decides whether raising goes on.
  const change = d.reg ? '转回亲传弟子？转回后今日即可培养' : `转为记名弟子？${registered}`
  propose({
    title: d.reg ? '转为亲传弟子' : '转为记名弟子',
    content: `将 ${d.name} ${change}（免费，每名弟子每日可变换一次）。`,
    okText: '变换',
    rule: () => switchReg(save, d.id),
    word: result => (result.ok ? [result.msg, 2400] : [because(result, SWITCH_WHY, '暂不可变换'), 2000]),
  })
}

/**
 * The present name is filled in as the starting text. Where the platform has no `wx.showModal`
 * there is no way to type, so `unless` stops the flow with a sentence.
 */
export function askRename(d: DiscView): void {
  askName({
    dialog: {
      title: '弟子改名（每名弟子每日一次）',
      placeholderText: `请输入新名字（${RNAME_MIN}~${RNAME_MAX} 字，禁「${RNAME_FORBID}」）`,
      content: d.name,
    },
    unless: [typeof wx.showModal !== 'function' && '当前环境不支持输入'],
    unlessMs: 1800,
    rule: (save, name) => rename(save, d.id, name),
    write: 'always',
  })
}

export function askTkt(d: DiscView, kind: Ticket): void {
  const { name, n, why } = d.tkt[kind]
  if (refused([why && TKT_WHY[why]], 1600)) return
  propose({
    title: name,
    content: `为 ${d.name} 服下【${name}】，必定成功，消耗 1 张（持有 ${n}）。${TKT_DESC[kind]}`,
    okText: '服下',
    // The flow was given no save of its own, so the rule takes the one that `attempt` hands it.
    rule: save => useTkt(save, d.id, kind),
    word: result =>
      result.ok ? [`${name}：${result.text}`, 2200] : [because(result, TKT_REFUSED, '服用失败'), 1800],
  })
}

export function askDismiss(d: DiscView): void {
  if (refused([d.ti !== TI.inSect && '成仙名单弟子留档供奉，不可送别'], 2000)) return
  // The amount is kept at `DENOM` times the shown figure and rounded to the nearest whole: two and
  // a half times `DENOM` reads as 3.
  const refund = (fortune: number) => `返还仙缘 ${Math.round(fortune / DENOM)}`
  // The promise is worked out before the question, while the closing message uses the `back` that
  // the rule really paid. In both places a refund of zero is left unsaid.
  const promised = dismissBack(d)
  propose({
    title: '送别弟子',
    content: `送别 ${d.name}？弟子将离门留档（腾出在门名额），${promised > 0 ? `${refund(promised)}，` : ''}已投入的培养花费不返还。`,
    okText: '送别',
    rule: save => dismiss(save, d.id),
    word: ({ ok, back }) => [ok ? `已送别该弟子${back > 0 ? `（${refund(back)}）` : ''}` : '无法送别', 2000],
  })
}
