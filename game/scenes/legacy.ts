// 上古传承: the legacy trials. Choose a realm, beat its next ancient, take one reward.
import { challenge, type Reward, type Trial, takeReward, trials, type Victory } from '../core/legacy'
import { LEGACY_JIBIE } from '../core/npc'
import type { Save } from '../core/save'
import {
  act,
  type Block,
  bar,
  bringIntoView,
  button,
  card,
  closeSheet,
  empty,
  focused,
  GOLD,
  INK,
  ink,
  itemRow,
  list,
  note,
  openSheet,
  PLAIN,
  row,
  Screen,
  SHEET,
  TOAST,
  tell,
} from '../screen'
import { THEME } from '../ui/colors'

const INTRO =
  '按境界逐个挑战，每境界有 10 级神念（修士→天帝）；需压制境界后战力达标；胜后择一领取才算通关，放弃则本次不计入'

/**
 * The list is rebuilt by refresh, while sel holds just the idx of a trial. The panel therefore
 * finds its trial anew at each drawing and shows current figures.
 */
const st = {
  list: [] as Trial[],
  /** The chosen realm, -1 = none. */
  sel: -1,
}

function onSelect(djj: number): void {
  st.sel = djj
  bringIntoView() // the panel follows the last card
}

function onGiveUpReward(): void {
  closeSheet()
  tell('已放弃本次挑战，不消耗挑战机会，可重新挑战', 2600)
}

/** The sheet alone holds the victory: however it closes without a reward, nothing was won. */
function openReward(title: string, victory: Victory): void {
  // The sheet is closed first, then the reward is taken within act. The victory comes from the
  // enclosing call, so the reward belongs to the fight that opened this sheet.
  const onPickReward = ({ code }: Reward) => {
    closeSheet()
    act(save => takeReward(save, victory, code), { ms: 2500 })
  }
  // With a string as its pattern, replace changes the first comma only, so the title gets at most
  // one line break here.
  openSheet(() => ({
    title: title.replace('，', '，\n'), // on one line it would get too small
    body: victory.rewards.map(reward => itemRow({ ...reward, onTap: () => onPickReward(reward) })),
    buttons: button('放弃本次挑战', onGiveUpReward, PLAIN),
  }))
}

/** No `act`: a fight changes nothing, won or lost. */
function onFight(save: Save): void {
  // A result with a victory opens the choice of rewards. Anything else ends as a message, which
  // stays a little longer when the fight took place or when power was the reason for refusal.
  const result = challenge(save, st.sel)
  if (result.ok && result.victory) openReward(result.msg, result.victory)
  else tell(result.msg, result.ok || result.reason === 'power' ? 2500 : 2200)
}

const rivalOf = ({ cleared, levelStr }: Trial) =>
  cleared ? ink(levelStr, INK.weak) : ink(`对手身份 · ${levelStr}`, INK.purple)

const powers = ({ myZl, dsZl }: Trial) => row(`我的压制战力 ${myZl}`, `对手战力 ${dsZl}`, { size: 24 })

/**
 * Cleared is tested before enough, so a realm already passed says so even if the power would not
 * suffice. challengePanel keeps the same order for its button.
 */
function verdictOf({ cleared, enough }: Trial) {
  if (cleared) return ink('已通关', INK.weak)
  return enough ? ink('战力达标，可挑战', INK.good, true) : ink('战力不足', INK.bad)
}

function trialCard(trial: Trial): Block {
  const { idx, name, level, cleared } = trial
  // The number of ranks serves as the divisor and as the count of segments, which keeps one
  // segment equal to one rank. With 10 ranks, level 3 gives a share of 0.3, that is three
  // segments.
  const ranks = LEGACY_JIBIE.length
  const look = { color: cleared ? INK.weak : INK.gold, chosen: idx === st.sel, gap: 8 }
  return card({ title: name, right: rivalOf(trial), onTap: () => onSelect(idx), ...look }, [
    powers(trial),
    bar(level / ranks, {
      left: verdictOf(trial),
      segments: ranks,
      color: cleared ? THEME.goldLight : THEME.gold,
      height: 8,
    }),
  ])
}

function challengePanel(save: Save, trial: Trial): Block {
  // Either the reason why no fight is possible, or false. A reason replaces the label of the
  // button and greys it; false lets the label for the challenge through.
  const barred = trial.cleared ? '已通关' : !trial.enough && '战力不足'
  return card({ title: trial.name, color: INK.gold, right: rivalOf(trial), border: THEME.gold }, [
    powers(trial),
    button(barred || '挑战（胜后可自选奖励）', () => onFight(save), { ...GOLD, greyed: !!barred }),
  ])
}

export default Screen({
  name: 'legacy',
  state: st,
  title: '上古传承',
  notice: () => ({ key: 'legacy', label: '压制战力说明' }),
  layers: [SHEET],
  bareUnder: [TOAST],
  keepsScroll: true,
  // No trial is found for -1, so the page opens without a panel.
  enter: () => (st.sel = -1),
  refresh: save => (st.list = trials(save)),
  blocks(save) {
    // If the chosen realm is no longer in the list, find gives undefined and the panel is left
    // out.
    const chosen = st.list.find(({ idx }) => idx === st.sel)
    return [
      note(INTRO),
      st.list.length > 0 ? list(st.list.map(trialCard)) : empty('达到炼气期后开启...'),
      chosen && focused(challengePanel(save, chosen)),
    ]
  },
})
