// 成就一览: every achievement with its progress, and the rewards to claim.
import { CATS, check, claim, claimAll, claimable, type GoalRow, rows } from '../core/achieve'
import type { Save } from '../core/save'
import { num } from '../core/unit'
import {
  AMBER,
  act,
  type Block,
  bar,
  button,
  card,
  empty,
  evenRows,
  INK,
  ink,
  note,
  refresh,
  row,
  Screen,
  SIZE,
  scrollToTop,
  store,
  tabs,
  text,
  WARM,
} from '../screen'

/**
 * Index 0 is the added tab for all, so `catIdx` 0 means no filter. The other labels are the
 * categories themselves, which lets `blocks` compare `cat` with the label.
 */
const TABS = ['全部', ...CATS]
const REACHED = '#27AE60'
const CATEGORY = '#8E44AD'

/** So many characters of a description surely stand on one line. */
const ONE_LINE = 26

const st = {
  catIdx: 0,
  /** The whole catalogue, whichever tab is shown. */
  rows: [] as GoalRow[],
}

function showTab(catIdx: number): void {
  st.catIdx = catIdx
  refresh()
}

/**
 * `done` is tested before `got`, so the button appears just for a goal that is reached and not yet
 * claimed. Its handler claims by `id`, on the save that `act` hands over.
 */
function standing({ id, done, got }: GoalRow): Block {
  if (!done) return note('未达成')
  if (got) return note('已领取', { color: REACHED })
  return button('领取奖励', () => act(save => claim(save, id)), {
    ...AMBER,
    height: 52,
    size: SIZE.body,
  })
}

function goalCard(save: Save, goal: GoalRow): Block {
  const { name, desc, cat, progress, target, done, got } = goal
  const reward = ink(`奖励 ${num(save, goal.reward)} 机缘`, INK.bad)
  // Either `WARM` or false. Spreading false into the card's options adds nothing, so a goal with
  // nothing to claim keeps the plain look.
  const due = done && !got && WARM
  return card(
    { title: name, right: ink(cat, CATEGORY), stripe: done ? REACHED : undefined, gap: 8, ...due },
    [
      note(desc),
      row(`${progress} / ${target}`, reward, { size: SIZE.note }),
      !done && bar(progress / target, { height: 8 }),
      standing(goal),
    ],
  )
}

/** Cards of one standing are equally high, unless a description may wrap. */
const kindOf = ({ id, desc, done, got }: GoalRow) => (desc.length > ONE_LINE ? id : `${done} ${got}`)

export default Screen({
  name: 'achieve',
  state: st,
  title: '成就一览',
  enter: () => (st.catIdx = 0),
  refresh(save) {
    // `check` comes before `rows`, so the rows are read from the save as `check` has left it.
    check(save)
    store()
    st.rows = rows(save)
    scrollToTop()
  },
  top(save) {
    const due = claimable(save)
    // Counted over the unfiltered rows, so the line of totals stays the same whichever tab is
    // open.
    const done = st.rows.filter(goal => goal.done).length
    return [
      text(`已达成 ${done} / ${st.rows.length}\u3000可领取 ${due} 项`, { bold: true, color: INK.amber }),
      button('一键领取', () => act(claimAll), { fill: REACHED, greyed: due === 0, height: 68 }),
      tabs(TABS, st.catIdx, showTab, { fill: CATEGORY, size: 22 }),
    ]
  },
  blocks(save) {
    const goals = st.rows.filter(({ cat }) => st.catIdx === 0 || cat === TABS[st.catIdx])
    if (goals.length === 0) return empty('该分类暂无成就')
    // A goal reached but unclaimed has the kind 'true false', shared with the others in that
    // standing. One whose description has 27 characters has its own id as kind.
    return evenRows(goals, goal => goalCard(save, goal), { kindOf })
  },
})
