// 成就一览: every achievement with its progress, and the rewards to claim.
import { CATS, check, claim, claimAll, claimable, type GoalRow, rows } from '../core/achieve'
import type { Save } from '../core/save'
import { num } from '../core/unit'
import {
  act,
  type Block,
  bar,
  button,
  card,
  dressed,
  empty,
  GROUND,
  INK,
  ink,
  list,
  note,
  refresh,
  row,
  Screen,
  SIZE,
  scrollToTop,
  store,
  tabs,
  text,
} from '../screen'
import { THEME } from '../ui/colors'

const TABS = ['全部', ...CATS]
const REACHED = '#27AE60'
const CATEGORY = '#8E44AD'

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
  return dressed(block, undefined, (pen, x, y, _w, h) =>
    pen.box(x + 2, y + 14, 6, h - 28, { fill: REACHED, radius: 3 }),
  )
}

function goalCard(save: Save, goal: GoalRow): Block {
  const { id, name, desc, cat, progress, target, done, got } = goal
  const due = done && !got
  const reward = text(`奖励 ${num(save, goal.reward)} 机缘`, {
    size: SIZE.note,
    color: got ? INK.weak : INK.bad,
  })
  const state = got ? ink('已领取', REACHED, true) : !done && '未达成'
  const look = due && { fill: GROUND.warm, border: THEME.goldLight }
  const block = card({ title: name, right: ink(cat, CATEGORY), gap: 8, ...look }, [
    row(note(desc), state && note(state)),
    row(text(`${progress} / ${target}`, { size: SIZE.note }), reward),
    !done && bar(progress / target, { height: 8 }),
    due && button('领取奖励', () => act(save => claim(save, id)), { small: true, fill: INK.amber }),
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
      button('一键领取', () => act(claimAll), { fill: REACHED, greyed: due === 0, height: 68 }),
      tabs(TABS, st.catIdx, show, { fill: CATEGORY, size: 22 }),
    ]
  },
  blocks(save) {
    const goals = st.rows.filter(({ cat }) => st.catIdx === 0 || cat === TABS[st.catIdx])
    return goals.length > 0 ? list(goals.map(goal => goalCard(save, goal))) : empty('该分类暂无成就')
  },
})
