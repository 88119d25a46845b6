// 诸天仙缘: seek the day's candidates, take some in or reject them all; and the youth who waits at the gate.

import { card as waitingCard } from '../../core/hiddenEv'
import { pctRate } from '../../core/probnote'
import type { Candidate, Save } from '../../core/save'
import {
  type Boost,
  flipPick,
  type Info,
  orphanDrop,
  REJECT_DAOYUN,
  type Recruited,
  type Rejected,
  recruit,
  recruitOrphan,
  regRaiseOn,
  rejectAll,
  seek,
  state,
} from '../../core/zhutian'
import {
  ask,
  type Block,
  type Blocks,
  button,
  card,
  GROUND,
  heading,
  INK,
  list,
  note,
  PURPLE,
  refused,
  resultPanel,
  row,
  stack,
  store,
  tell,
  text,
} from '../../screen'
import { THEME } from '../../ui/colors'
import { discipleCard, introduction } from '../shared/discipleCard'
import { attempt, because, st } from './view'

/**
 * `chosen` marks the picked look as a selection; the frame of a boosted candidate is only a
 * colour.
 */
const PICKED = { fill: '#F3EFFB', border: INK.purple, chosen: true }
const BOOSTED = { fill: GROUND.warm, border: THEME.gold }
const REJECT = { fill: '#FBEAE8', color: INK.bad }

/**
 * Candidates are known by their position in the pool. With four of them and marks on 0 and 2, this
 * gives [0, 2]; without a pool it gives an empty list. `recruit` receives these positions, so the
 * pool must not be reordered between picking and confirming.
 */
const picks = () => (st.pool ?? []).map((_, at) => at).filter(at => st.sel[at])
/**
 * It never goes below zero: with a cap of 10 and 12 places taken, 0 are left and not −2.
 */
const regLeft = ({ regCap, regSlots }: Info) => Math.max(0, regCap - regSlots)

/**
 * A boost that took effect names its kind. If it was held back because the whole batch was already
 * at the top, the text says that it is kept, and otherwise the panel stays empty.
 */
function boostText({ boost, holdXian }: Boost): string {
  if (boost) return `昊天塔已生效：${boost} 资质 +1 级（清单中金底金框标出），请挑选。`
  return holdXian ? '昊天塔：本批候选均已仙品，效果未生效、神器保留。' : ''
}

/**
 * The rule is called directly here. A refusal leaves the pool and the picks untouched, while a
 * success has to store and report for itself.
 */
function doSeek(save: Save): void {
  const found = seek(save)
  if (!found.ok) {
    refused([because(found, { used: '今日招收次数已用尽', full: '记名名额已满，请先提拔或送别' }, '')], 1800)
    return
  }
  // The marks are emptied together with the change of pool. They are positions, so old ones would
  // select strangers in the new batch.
  Object.assign(st, { pool: found.pool, sel: {}, result: boostText(found) })
  store()
  tell(`寻得 ${found.pool.length} 位有缘人（收录为记名弟子），请挑选`)
}

function flip(save: Save, at: number): void {
  flipPick(save, at)
  // The mark is changed in the save by `flipPick` and then read back, so the screen shows what the
  // save holds and does not keep a second count.
  st.sel = state(save).sel ?? {}
  store()
}

/**
 * The reminder is left out when registered disciples can be raised as they are.
 */
const beforeRaising = (save: Save) => (regRaiseOn(save) ? '' : '培养前请在弟子页转为亲传。')

function recruitedText(save: Save, result: Recruited): string {
  if (result.ok) return `已收录 ${result.picked} 名记名弟子。${beforeRaising(save)}`
  // This refusal stands apart because its sentence needs the number of places left, which the
  // fixed sentences below cannot carry.
  if (result.reason === 'over') {
    return `超出记名弟子上限：当前仅余 ${result.regLeft} 个名额，请减少点选后重新确认（本次未消耗次数）。`
  }
  const sentences = {
    full: '记名弟子上限已满：请先提拔为亲传或送别弟子后再招收（本次未消耗次数）。',
    used: '今日招收次数已用尽，明日再来。',
  }
  return because(result, sentences, '暂无可收录的弟子，请重新点选。')
}

function doRecruit(save: Save): void {
  // The picks are read once, before the rule runs, so the check for none and the recruiting work
  // on the same list.
  const chosen = picks()
  if (refused([chosen.length === 0 && '请先点选弟子'], 1600)) return
  const result = attempt(
    () => recruit(save, chosen),
    result => [recruitedText(save, result), 2200],
  )
  // The same sentence goes to the brief message and to the result panel, where it remains to be
  // read. It is written on a refusal as well.
  st.result = recruitedText(save, result)
  // Only a success clears the batch. After a refusal for too many, the marks are still there and
  // the player can take some off and confirm again.
  if (result.ok) Object.assign(st, { pool: null, sel: {} })
}

/**
 * A rejection that brings the event gets its own sentence with the refund; the ordinary one also
 * counts those turned away.
 */
function rejectedText(result: Rejected): string {
  if (!result.ok) {
    const sentences = { pending: '请先处置「莫欺少年穷」中的少年。', used: '今日招收次数已用尽。' }
    return because(result, sentences, '暂无可拒绝的候选。')
  }
  if (result.event) return `「莫欺少年穷」 · 返还 ${result.daoYun} 道韵`
  return `已拒绝本批 ${result.rejected} 位有缘人，今日招收次数已消耗，返还 ${result.daoYun} 道韵。`
}

function doRejectAll(): void {
  const result = attempt(rejectAll, result => [rejectedText(result), result.ok ? 2400 : 2200])
  // When the event occurs the panel is emptied and the news is left to the brief message; any
  // other outcome is written there too.
  st.result = result.ok && result.event ? '' : rejectedText(result)
  if (result.ok) Object.assign(st, { pool: null, sel: {} })
}

/**
 * The dialog counts the pool it was drawn with, but the rule works on the save once the player
 * agrees.
 */
function askRejectAll(pool: Candidate[]): void {
  ask({
    title: '全部拒绝',
    content: `确定拒绝本批 ${pool.length} 位有缘人？今日招收次数将被消耗，并返还 ${REJECT_DAOYUN} 道韵。`,
    okText: '全部拒绝',
    cancelText: '再看看',
    onOk: doRejectAll,
  })
}

function orphanYes(save: Save): void {
  const full = '记名弟子上限已满：请先提拔为亲传或送别弟子后再收录（少年仍在原地等你）。'
  // One function words the refusal for both the message and the panel, so the two cannot drift
  // apart.
  const why = (refusal: { reason: string }) => because(refusal, { full }, '暂无可收录的弟子。')
  const result = attempt(recruitOrphan, result =>
    result.ok ? [`「莫欺少年穷」：${result.name} 入山门`, 2600] : [why(result), 2400],
  )
  st.result = result.ok ? `少年拜入门下，已录为记名弟子。${beforeRaising(save)}` : why(result)
}

function orphanNo(): void {
  // The text must be set before `attempt`, because the message below reads it back from
  // `st.result`.
  st.result = '少年拱手一礼，转身没入人海。'
  attempt(orphanDrop, () => [st.result, 2000])
}

/**
 * Each part appears only when its bonus is above zero. With `gen` 1, `spUp` 0 and `rolls` 2 the
 * line names quality +1 and two more tries; with none it is empty and `summary` leaves the note
 * out.
 */
function tortoiseLine({ gen, spUp, rolls }: Info['tong']): string {
  const parts = [
    gen > 0 && `新候选资质 +${gen} 档`,
    spUp > 0 && `弟子体质 +${spUp} 档`,
    rolls > 0 && `招收 +${rolls} 次/日`,
  ].filter(Boolean)
  return parts.length > 0 ? `玄武神通：${parts.join(' · ')}（灵宠「守藏」）` : ''
}

/**
 * An open batch is tested first, so it has to be settled before another search. Those two states
 * have no handler at all, whereas a button greyed for want of tries still calls `doSeek`, which
 * gives the reason.
 */
function seekButton(save: Save, info: Info): Block {
  if (st.pool) return button('有缘人已列出，请在下方点选后确认收录', null, { greyed: true })
  if (regLeft(info) === 0) return button('记名弟子已满：请先提拔为亲传或送别', null, { greyed: true })
  return button('寻觅有缘人', () => doSeek(save), { ...PURPLE, greyed: info.rollsLeft <= 0 })
}

function summary(save: Save, info: Info): Block {
  const tortoise = tortoiseLine(info.tong)
  const terms = [
    note(`有缘人 ${info.poolN} 人 · 资质升档 ${pctRate(info.upP)}（玩家境界 + 引仙台）`, { color: INK.gold }),
    note('每池保底 ≥1 名「地阶」及以上 · 稀有族 10% 且资质 +1 档'),
    tortoise && note(tortoise, { color: INK.teal, bold: true }),
    note(`收录一律为记名弟子（${regRaiseOn(save) ? '亦可培养' : '培养前在「弟子仙录」转亲传'}）`, {
      color: INK.text,
    }),
  ]
  return card({ title: `今日可招收 ${info.rollsLeft}/${info.rollsMax} 次` }, stack(terms, 2))
}

function candidate(save: Save, cand: Candidate, at: number): Block {
  const picked = st.sel[at]
  // Being picked outranks being boosted, so a boosted candidate loses its gold frame while chosen
  // and regains it when the mark is taken off.
  const look = picked ? PICKED : cand.hb ? BOOSTED : {}
  const mark = picked ? note('已选', { color: INK.purple, bold: true }) : note('点选')
  return card({ ...look, pad: 16, onTap: () => flip(save, at) }, row(text(introduction(cand)), mark))
}

function candidates(save: Save, info: Info, pool: Candidate[]): Blocks {
  // The count comes from the same `picks` that `doRecruit` uses, so the number on the button is
  // the number sent to the rule.
  const n = picks().length
  return [
    heading(`点选有缘人（已选 ${n} · 记名余 ${regLeft(info)}）`),
    list(pool.map((cand, at) => candidate(save, cand, at))),
    list([
      button(`确认收录为记名（已选 ${n} 名）`, () => doRecruit(save), { ...PURPLE, greyed: n === 0 }),
      info.orphan
        ? button('先处置上方少年，方可拒绝下一批', null, { greyed: true, small: true })
        : button(`全部拒绝（返还 ${REJECT_DAOYUN} 道韵）`, () => askRejectAll(pool), {
            ...REJECT,
            small: true,
          }),
    ]),
  ]
}

/**
 * The youth's card comes from the save and not from the pool, so it can stand here with no batch
 * open. The list of candidates exists only while `st.pool` does.
 */
export function recruitTab(save: Save, info: Info): Blocks {
  return [
    summary(save, info),
    seekButton(save, info),
    resultPanel(st.result),
    discipleCard(waitingCard(save), () => orphanYes(save), orphanNo),
    st.pool && candidates(save, info, st.pool),
  ]
}
