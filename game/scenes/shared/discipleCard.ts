// The youth who waits at the gate, as a card among a screen's blocks. The arena, the hunt and the sect show the one
// whom their own deed has brought: `eventCard(save, 'duel')`. The disciples' screen shows whoever waits.
import { accept, cardFrom, decline, type OrphanCard } from '../../core/hiddenEv'
import type { HiddenSrc, Recruit, Save } from '../../core/save'
import { tierColor } from '../../core/xianTi'
import { genName, raceOf, SP_TIER_MAX, spOf, TR_QD_NAMES } from '../../core/zhutian'
import {
  act,
  type Blocks,
  button,
  buttons,
  card,
  GOLD,
  GROUND,
  INK,
  PLAIN,
  SIZE,
  type Span,
  tag,
  text,
} from '../../screen'
import { qualityColor, THEME } from '../../ui/colors'
import { opened } from '../../ui/loop'

const RACE_GROUND = '#E8F0FE'

export function genColor(gen: number): string {
  return qualityColor(TR_QD_NAMES[gen])
}

function spColor(tier: number): string {
  return tier >= 0 && tier <= SP_TIER_MAX ? tierColor(tier) : INK.purple
}

/** Aptitude, name, race and physique, as they stand wherever somebody is introduced. */
export function introduction(who: Recruit, size = SIZE.body): Span[] {
  const physique = spOf(who)
  return [
    tag(genName(who.gen), genColor(who.gen)),
    { text: ` ${who.name}`, size, bold: true },
    tag(raceOf(who).n, RACE_GROUND, INK.blue),
    ...(physique ? [tag(physique.name, spColor(physique.tier))] : []),
  ]
}

/** Nothing while nobody waits. */
export function discipleCard(waiting: OrphanCard | null, onYes: () => void, onNo: () => void): Blocks {
  return (
    waiting &&
    card({ title: waiting.title, color: INK.onGold, chosen: true }, [
      text(waiting.note, { size: SIZE.note, color: INK.onGold }),
      card({ fill: GROUND.card, border: THEME.goldLight, pad: 14 }, text(introduction(waiting.cand))),
      buttons(button(waiting.okText, onYes, GOLD), button(waiting.noText, onNo, PLAIN)),
    ])
  )
}

function welcome(): void {
  act(accept, {
    refresh: 'done',
    say(result) {
      if (result.ok) return `已收【${result.name}】为记名弟子`
      return result.reason === 'full' ? '记名弟子已满，先腾出一处' : '此时不便收录弟子'
    },
    ms: result => (!result.ok && result.reason === 'full' ? 2200 : 2000),
  })
}

function sendAway(): void {
  act(decline)
  opened() // no message takes the next tap, and another button has come under the finger
}

/** The card of a deed's own screen. A yes that went through, and a no, write the save and refresh that screen. */
export function eventCard(save: Save, src: HiddenSrc): Blocks {
  return discipleCard(cardFrom(save, src), welcome, sendAway)
}
