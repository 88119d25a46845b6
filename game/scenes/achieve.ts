// 成就一览: every achievement with its progress, and the rewards to claim.
import { CATS, check, claim, claimAll, claimable, type GoalRow, rows } from '../core/achieve'
import type { Save } from '../core/save'
import { num } from '../core/unit'
import {
  across,
  act,
  type Block,
  bar,
  button,
  card,
  dressed,
  empty,
  GOLD,
  GROUND,
  INK,
  ink,
  list,
  note,
  refresh,
  Screen,
  scrollToTop,
  stack,
  store,
  TITLE,
  tabs,
  tag,
  text,
} from '../screen'
import { THEME } from '../ui/colors'

const TABS = ['全部', ...CATS]

const st = {
  catIdx: 0,
  /** The whole catalogue, whichever tab is shown. */
  rows: [] as GoalRow[],
}

function show(catIdx: number): void {
  st.catIdx = catIdx
  refresh()
}

function withEdge(block: Block): Block {
  const edge = { fill: INK.good, radius: 3 }
  return dressed(block, undefined, (pen, x, y, _w, h) => pen.box(x + 2, y + 16, 6, h - 32, edge))
}

function standing({ id, done, got }: GoalRow): Block {
  if (done && !got)
    return button('领取奖励', () => act(save => claim(save, id)), { ...GOLD, small: true, width: 140 })
  return done ? note('已领取', { color: INK.good, bold: true }) : note('未达成')
}

function goalCard(save: Save, goal: GoalRow): Block {
  const { name, desc, cat, progress, target, done, got } = goal
  const about = [text([name, tag(cat, GROUND.quiet, INK.purple)], TITLE), note(desc)]
  const reward = ink(`奖励 ${num(save, goal.reward)} 机缘`, got ? INK.weak : INK.amber)
  const color = got ? THEME.btnDisabledBg : INK.gold
  const block = card(done && !got ? { fill: GROUND.warm, border: THEME.goldLight } : {}, [
    across([], stack(about, 2), standing(goal)),
    bar(progress / target, { left: `${progress} / ${target}`, right: reward, color, height: 8 }),
  ])
  return done ? withEdge(block) : block
}

export default Screen({
  name: 'achieve',
  state: st,
  title: '成就一览',
  enter: () => (st.catIdx = 0),
  refresh(save) {
    check(save)
    store()
    st.rows = rows(save)
    scrollToTop()
  },
  top(save) {
    const due = claimable(save)
    const done = st.rows.filter(goal => goal.done).length
    return [
      text(`已达成 ${done} / ${st.rows.length}\u3000可领取 ${due} 项`, { bold: true, color: INK.amber }),
      button('一键领取', () => act(claimAll), { fill: INK.good, greyed: due === 0, height: 68 }),
      tabs(TABS, st.catIdx, show, { fill: INK.purple, size: 22 }),
    ]
  },
  blocks(save) {
    const goals = st.rows.filter(({ cat }) => st.catIdx === 0 || cat === TABS[st.catIdx])
    return goals.length > 0 ? list(goals.map(goal => goalCard(save, goal))) : empty('该分类暂无成就')
  },
})
