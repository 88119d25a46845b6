// 宗门: founding the sect, sending its disciples on tasks, claiming what it yields. In the immortal world, the mansion.
import { _levelStr } from '../core/config'
import { getJiYuan } from '../core/economy'
import type { Save } from '../core/save'
import { num } from '../core/unit'
import { daoYunPreview, deGain, deWord } from '../core/xianYu'
import * as zongMen from '../core/zongMen'
import {
  across,
  act,
  askName,
  type Block,
  balance,
  bar,
  button,
  buttons,
  card,
  GOLD,
  GROUND,
  INK,
  link,
  note,
  refused,
  row,
  Screen,
  SIZE,
  scrollToTop,
  store,
  tag,
  text,
} from '../screen'
import { opened } from '../ui/loop'
import { eventCard } from './shared/discipleCard'
import { buildingsCard } from './zongmen/buildings'
import { rulesText } from './zongmen/rules'

type Sect = zongMen.SectInfo

const st: {
  /** Reading it settles the days, so it is read on entry and after actions only; a task's clock stands still between. */
  info?: Sect
} = {}

/**
 * The bounds come from the rule's own constants, so the founding card and both name dialogs state
 * the same limits.
 */
const NAME_LENGTH = `${zongMen.NAME_MIN}~${zongMen.NAME_MAX} 字`
const RED = { fill: GROUND.card, color: INK.bad, border: INK.bad }
/**
 * Spread into both dialogs, so founding and renaming share one way of refreshing and one message
 * time.
 */
const NAMED = { refresh: 'done', ms: 2400 } as const

const termOf = (save: Save) => zongMen.wordsOf(save).term

/**
 * The founding button keeps its tap while it is greyed, so the rule is asked again here. A refusal
 * ends the matter before the player has typed a name.
 */
function onFound(save: Save): void {
  if (refused([zongMen.canFound(save)])) return
  const { term, founding } = zongMen.wordsOf(save)
  askName({
    ...NAMED,
    dialog: { title: founding, placeholderText: `请输入${term}名（${NAME_LENGTH}）`, content: '' },
    rule: zongMen.found,
  })
}

/**
 * Unlike founding, the dialog opens with the present name in it, so the player edits that name
 * instead of starting from nothing.
 */
function onRename(save: Save): void {
  const term = termOf(save)
  const { name } = zongMen.info(save)
  askName({
    ...NAMED,
    dialog: { title: `${term}改名`, placeholderText: `请输入新${term}名（${NAME_LENGTH}）`, content: name },
    rule: zongMen.rename,
  })
}

/**
 * The claim button passes its tap on even before the task is done; the rule then answers with a
 * refusal, and the save is written all the same.
 */
function claimTask(): void {
  act(zongMen.claimTask, {
    write: 'always',
    // Runs after a success only, before the write and the refresh. The event card is the first
    // block of the screen, so going to the top is what brings it into view.
    onDone({ fired }) {
      if (!fired) return
      scrollToTop()
      opened() // the youth's card may have come under the finger
    },
    // `ok` is tested first, so a refusal gets 2600 without its `fired` being read. Both are least
    // times: `tell` allows 50 ms a character, so a message of 60 characters stays for 3000 ms
    // instead of 2600.
    ms: claim => (claim.ok && claim.fired ? 3200 : 2600),
  })
}

function foundingCard(save: Save, { xian, canFound, djj, hours }: Sect): Block {
  const { term, founding } = zongMen.wordsOf(save)
  const [deed, output] = xian ? ['开府', '道韵 · 仙德'] : ['立宗', '机缘']
  // A realm index without an entry falls back to the first realm's name.
  const realm = `${_levelStr[djj] ?? _levelStr[0]}${canFound ? ' ✓' : ''}`
  return card({ title: founding, color: INK.gold }, [
    text(`${deed}条件：${_levelStr[zongMen.OPEN_DJJ]}及以上（当前：${realm}）`, {
      color: canFound ? INK.good : INK.weak,
    }),
    text(`${term}名（${NAME_LENGTH}，不可用「天道」）`),
    card({ fill: GROUND.quiet }, note(`点击下方按钮输入${term}名`, { align: 'center' })),
    button(founding, () => onFound(save), { ...GOLD, greyed: !canFound }),
    note(
      `${deed}免费；${deed}后可派遣弟子办理 ${hours.join('/')} 小时的${term}事务，提升${term}等级并产出${output}。`,
    ),
  ])
}

/** What the claim of one day would credit. */
function dayText(save: Save, { xian, output, xianOut }: Sect): string {
  // The information card and the output card both take their words from here, so they promise the
  // same yield. Only the immortal world has two yields, each worded by its own helper.
  if (!xian) return `+${num(save, output)} 机缘`
  return `道韵 +${daoYunPreview(save, xianOut.daoYun)} · ${deWord(save)} +${deGain(save, xianOut.xianDe)}`
}

function infoCard(save: Save, sect: Sect): Block {
  const { xian, name, djj, lv, lvMax, exp, expNeed } = sect
  const term = termOf(save)
  // `>=` also covers a level above the maximum. At the cap the bar is simply full and `expNeed` is
  // neither divided by nor shown; below it, 30 of 120 fills a quarter.
  const capped = lv >= lvMax
  const day = xian ? `${dayText(save, sect)} /天` : `今日产出 ${dayText(save, sect)}/天`
  return card({}, [
    across(
      [text(name, { size: SIZE.big, bold: true }), link('改名 ›', () => onRename(save))],
      note(`${_levelStr[djj]} · 上限 ${lvMax} 级`, { align: 'right', fit: true }),
    ),
    text(`${term}等级\u3000Lv ${lv} / ${lvMax}`),
    bar(capped ? 1 : exp / expNeed),
    row(
      note(capped ? `已至上限（经验转${xian ? '道韵' : '机缘'}）` : `经验 ${exp} / ${expNeed}`, {
        fit: true,
      }),
      note(day, { color: INK.gold, align: 'right' }),
    ),
  ])
}

function idleCard(save: Save, { hours, rate }: Sect): Block {
  const term = termOf(save)
  // The same `h` names the button and goes to the rule, so the label cannot part from the task
  // that starts. The refresh after the action is what puts the running task's card in this one's
  // place.
  const task = (h: number) =>
    button(zongMen.taskName(h, save), () => act(() => zongMen.startTask(save, h), { write: 'always' }), {
      sub: `${h} 小时`,
      size: 24,
      height: 96,
    })
  return card({ title: `${term}事务 · 派遣弟子`, right: `每小时经验 +${rate}` }, [
    buttons(hours.map(task)),
    note(`离线也会推进，完成即得${term}经验；同时只能派遣 1 项事务。`),
  ])
}

/**
 * The bar is the share of time gone by: one hour of a task of four fills a quarter. Giving up,
 * unlike claiming, writes the save only when the rule accepts it.
 */
function busyCard(
  save: Save,
  { done, hours, gain, elapsedMs, totalMs, remainMs }: zongMen.RunningTask,
): Block {
  const right = tag(`${zongMen.taskName(hours, save)} · ${hours} 小时`, done ? INK.gold : INK.good)
  return card({ title: done ? '事务已完成' : '事务进行中', right, chosen: done }, [
    text(done ? `弟子办妥归来，${termOf(save)}经验 +${gain}` : `剩余\u3000${zongMen.remainText(remainMs)}`),
    bar(elapsedMs / totalMs, { color: INK.good }),
    buttons(
      button(done ? '领取' : '领取（未完成）', claimTask, { ...GOLD, greyed: !done }),
      button('放弃任务', () => act(zongMen.abandonTask), RED),
    ),
  ])
}

function outputCard(save: Save, sect: Sect): Block {
  const { xian, accrue, accrueDays } = sect
  const ready = accrue > 0
  // `accrue` has a different unit in each world. In the immortal world it counts days and is held
  // to the limit, so 5 with a limit of 3 shows as 3; otherwise it is an amount of 机缘, which must
  // not be compared with a number of days.
  const stored = xian ? `积存 ${Math.min(accrue, accrueDays)} 天` : `已积存 ${num(save, accrue)}`
  const right = ready ? tag('可领取') : tag('今日已领', GROUND.quiet, INK.weak)
  return card({ title: '每日产出', right, chosen: ready }, [
    row(
      text(dayText(save, sect), { size: SIZE.big, bold: true, color: INK.gold, fit: true }),
      note(`${stored} · 上限 ${accrueDays} 天`, { align: 'right' }),
    ),
    button(`领取${termOf(save)}产出`, () => act(zongMen.claimDaily, { write: 'always', ms: 2400 }), {
      ...GOLD,
      greyed: !ready,
    }),
  ])
}

export default Screen({
  name: 'zongmen',
  state: st,
  title: save => zongMen.wordsOf(save).founding,
  scrollsUnder: [],
  // The only place that sets `st.info`. `act` comes back here after its write, so the cards drawn
  // next show what the rule left behind.
  refresh: save => (st.info = zongMen.info(save)),
  entered: store,
  // Empty until the first reading. After that `founded` chooses between the founding card and the
  // sect's cards, and `task.active` between the running task and the choice of a new one.
  blocks(save) {
    const sect = st.info
    if (!sect) return []
    return [
      eventCard(save, 'task'),
      balance(`机缘：${num(save, getJiYuan(save))}`),
      sect.founded
        ? [
            infoCard(save, sect),
            sect.task.active ? busyCard(save, sect.task) : idleCard(save, sect),
            outputCard(save, sect),
            buildingsCard(sect, termOf(save)),
          ]
        : foundingCard(save, sect),
      rulesText(sect),
    ]
  },
})
