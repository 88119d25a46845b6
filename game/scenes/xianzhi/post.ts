// The post itself: its grade, the next promotion, the roll-call, and what each level opens.
import { xianZhiDe, xianZhiName } from '../../core/config'
import type { Save } from '../../core/save'
import { type Condition, canUp, delegate, type PostInfo, UNLOCKS, upgrade } from '../../core/xianZhi'
import {
  act,
  type Block,
  bar,
  button,
  card,
  columns,
  divider,
  figures,
  GAP,
  INK,
  note,
  PURPLE,
  refused,
  row,
  SIZE,
  stack,
  text,
  WARM,
} from '../../screen'
import { st } from './state'

/**
 * Shows the post's standing and handles promotion and the daily roll-call. The sections draw from
 * the PostInfo they are given, while the two actions go to the core through act and leave their
 * outcome in st.result. Greyed buttons keep their handlers, so a tap can tell the reason.
 */
const STRONG = { bold: true, fit: true }

/**
 * Counts calls answered, not calls left: with 1 left of 3 it reads 2 / 3.
 */
const rollCalls = ({ daiLeft, daiMax }: PostInfo) => `${daiMax - daiLeft} / ${daiMax}`

export function holdings(post: PostInfo): Block {
  return card({}, [
    figures([
      { label: post.deCapped ? '仙德（圆满）' : '仙德（累计）', value: `${post.de}`, color: INK.gold },
      { label: '今日点卯', value: rollCalls(post) },
    ]),
  ])
}

/**
 * Being capped has two meanings: at lvMax there is nothing higher, below it only the realm holds
 * the player back. promotion makes the same distinction.
 */
function standing({ capped, lv, lvMax, name, capName, capRealm, de, deNeed, nextName }: PostInfo): string {
  if (!capped) return `累计仙德 ${de} / ${deNeed}（下一级：${nextName}）`
  return lv === lvMax
    ? `仙职已至「${name}」（已满级）`
    : `${capName} —— 本境界已达上限（需晋${capRealm}续升）`
}

export function grade(post: PostInfo): Block {
  const { name, lv, lvMax, seal, clearedLayer } = post
  return card(WARM, [
    row(text(name, { size: SIZE.big, bold: true, color: INK.onGold }), `${lv} / ${lvMax} 级`, {
      bold: true,
      color: INK.gold,
    }),
    bar(lv / lvMax, { segments: lvMax }),
    stack(
      [text(standing(post), { color: INK.onGold }), note(`仙域仙印 ${seal} 枚（已通 ${clearedLayer} 层）`)],
      2,
    ),
  ])
}

/**
 * An empty text means that the level asks nothing extra, and ok is then ignored.
 */
function condition({ ok, text: asked }: Condition): Block {
  if (!asked) return text('本级无需附加条件')
  return text(`附加条件${ok ? '已达成' : '未达成'}：${asked}`, { color: ok ? INK.good : INK.bad })
}

/**
 * Asks canUp about the save at the moment of the tap instead of relying on the flag in the
 * snapshot. Any reason it returns is told and ends the attempt.
 */
function promote(save: Save): void {
  if (refused([canUp(save)])) return
  act(upgrade, { onDone: ({ msg }) => (st.result = msg), ms: 2400 })
}

export function promotion(save: Save, post: PostInfo): Block {
  const { lv, lvMax, name, capName, capRealm, nextName, deNeed, de } = post
  // A capped post returns here, so the lines below can count on a next level with a name and a
  // threshold.
  if (post.capped) {
    const end =
      lv === lvMax
        ? `仙职已至「${name}」 —— 无更上级可擢升`
        : `仙职已至本境界上限「${capName}」—— 需晋${capRealm}方可续升`
    return card({}, text(end, { color: INK.weak, align: 'center', fit: true }))
  }
  const lines = [
    text(`擢升目标：${nextName} · 累计仙德门槛 ${deNeed}（现有 ${de}）`, STRONG),
    condition(post.cond),
    note('擢升需同时满足「累计仙德」与「附加条件」（门槛不消耗仙德）', { fit: true }),
  ]
  return card({}, [
    stack(lines, GAP.tight),
    button(post.canUp ? '擢升品级' : '暂不可擢升', () => promote(save), {
      fill: INK.good,
      greyed: !post.canUp,
    }),
  ])
}

/**
 * The day's count is checked before the rule runs. The message uses the word that delegate returns
 * for what was gained, not a fixed one.
 */
function answerRollCall({ daiLeft }: PostInfo): void {
  if (refused([daiLeft === 0 && '今日点卯已毕，请明日再来...'])) return
  act(delegate, { write: 'always', onDone: ({ word, de }) => (st.result = `每日点卯已毕，${word} +${de}`) })
}

/**
 * The stipend is part of the gain, not an addition: daiGain 50 with feng 10 reads +50, of which 10
 * are stipend. At zero the bracket is left out.
 */
export function rollCall(post: PostInfo): Block {
  const { daiLeft, daiGain, deWord, feng } = post
  const lines = [
    text(
      `每日点卯 ${rollCalls(post)} · +${daiGain} ${deWord}${feng > 0 ? `（含日俸 ${feng}）` : ''}`,
      STRONG,
    ),
    note('道龄日俸随点卯一同发放（真仙境起：道龄 ÷ 200）；受仙宝「仙德」产出加成'),
  ]
  return card({}, [
    stack(lines, GAP.tight),
    button(daiLeft > 0 ? '每日点卯' : '今日点卯已毕', () => answerRollCall(post), {
      ...PURPLE,
      greyed: daiLeft === 0,
    }),
  ])
}

/**
 * Position i stands for level i + 1, so at level 3 the rows 0 to 2 are reached. UNLOCKS,
 * xianZhiName and xianZhiDe are read by the same position and must keep the same order and length.
 */
export function unlocks({ lv }: PostInfo): Block {
  const levels = UNLOCKS.map((unlock, i) => {
    const reached = i < lv
    const look = { size: SIZE.note, color: reached ? INK.good : INK.weak, fit: true }
    const level = text(`${i + 1}  ${xianZhiName[i]}（累计 ${xianZhiDe[i]}）`, { ...look, bold: reached })
    return columns([level, text(unlock, { ...look, align: 'right' })], { shares: [48, 52], gap: 0 })
  })
  return card({ title: '品级解锁一览' }, [divider, levels])
}
