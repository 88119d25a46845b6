// 域外星空: the daily roll and the meditation that spends its bonus. The board is the star ring, and in the immortal
// world the four continents, 三界四洲.
import { getJiYuan } from '../core/economy'
import type { Save, XingKong } from '../core/save'
import { num } from '../core/unit'
import {
  build,
  HOST_COLOR,
  HOST_NAME,
  type ImmortalSky,
  info,
  isXian,
  type MortalSky,
  QUADRANTS,
  roll,
  type SkyFight,
  type SkyInfo,
  state,
  XIAN_HOST,
  ZHOUS,
} from '../core/xingKong'
import { CULTIVATE_DAILY, cultivate, cultLeft } from '../core/xiuwei'
import {
  act,
  type Block,
  type Blocks,
  balance,
  bringIntoView,
  button,
  buttons,
  card,
  columns,
  focused,
  GAP,
  GOLD,
  INK,
  ink,
  note,
  notes,
  resultPanel,
  Screen,
  SIZE,
  stack,
  store,
  TITLE,
  text,
} from '../screen'
import { battleCard, continents } from './xingkong/continents'
import { ring } from './xingkong/ring'
import { immortalRules, mortalRules } from './xingkong/rules'

const NOTHING = { result: '', battle: null as SkyFight | null }

/** Both stay on display from visit to visit, until a later roll takes their place. */
const st = { ...NOTHING, xian: false, sky: undefined as XingKong | undefined }

/** In another world, or on another save, whose record is another object, the last result means nothing. */
function readSky(save: Save): void {
  const [xian, sky] = [isXian(save), state(save)]
  if (xian !== st.xian || sky !== st.sky) Object.assign(st, NOTHING, { xian, sky })
}

const ON_PANEL = { write: 'always', panel: (message: string) => (st.result = message) } as const

const fortune = (save: Save) => `机缘：${num(save, getJiYuan(save))}`

function legend(start: string, quarters: readonly { short: string; color: string }[]): Block {
  const entry = ({ short, color }: (typeof quarters)[number]) =>
    note([ink('● ', color), short], { align: 'center' })
  return columns([{ short: start, color: HOST_COLOR }, ...quarters].map(entry))
}

/**
 * The continents push a roll's result below the fold of a small phone. The ring stays put, for its centre tells; but a
 * quick second tap must not roll away a bonus unread there either.
 */
function onRoll(): void {
  const rolled = act(roll, { ...ON_PANEL, onDone: ({ event }) => (st.battle = event?.battle ?? null) })
  if (rolled.ok) bringIntoView()
}

function rollButton({ xian, canRoll, rollLeft, rollMax }: SkyInfo): Block {
  const label = canRoll
    ? `${xian ? '掷骰游历' : '掷骰环游'}（今日剩余 ${rollLeft}/${rollMax}）`
    : '今日已掷骰 · 明日再来'
  return button(label, onRoll, { ...GOLD, greyed: !canRoll })
}

function meditateButton(save: Save, { xian, pendingOn, pending }: SkyInfo): Block {
  const left = cultLeft(save)
  const label = `打坐 ${left}/${CULTIVATE_DAILY}${xian && pendingOn ? `（结算 ${pending}% 加成）` : ''}`
  return button(label, () => act(cultivate, { write: 'always', ms: 2600 }), { greyed: left < 1 })
}

/** Why no shrine can be built from this cell; a lack of fortune is for the tap to tell. */
function shrineBar({ quad, quadName, palaceLv, palaceMax, builtAt }: MortalSky): string {
  if (quad < 0) return '蓝星不可建道场'
  if (palaceLv >= palaceMax) return `${quadName}道场 已满级`
  return builtAt ? '本轮已经打造过' : ''
}

function shrineButton(save: Save, sky: MortalSky): Block {
  const barred = shrineBar(sky)
  const label = barred || `打造${sky.quadName}道场 ${num(save, sky.palaceCost)}`
  return button(label, () => act(build, ON_PANEL), { fill: INK.teal, greyed: barred !== '' })
}

function shrineLevels({ palaces }: MortalSky): Block {
  const style = { size: SIZE.note, align: 'right', fit: true } as const
  const levels = QUADRANTS.map(({ short, color }, quad) =>
    palaces[quad] > 0
      ? text(`${short} Lv${palaces[quad]}`, { ...style, color, bold: true })
      : note(`${short} 未建`, style),
  )
  return columns([note('道场等级'), levels])
}

function mortalFace(save: Save, sky: MortalSky): Blocks {
  return [
    card({ gap: GAP.tight }, [text(fortune(save), { ...TITLE, color: INK.gold }), shrineLevels(sky)]),
    ring(sky),
    legend(HOST_NAME, QUADRANTS),
    rollButton(sky),
    buttons(meditateButton(save, sky), shrineButton(save, sky)),
    resultPanel(st.result),
    notes(mortalRules(save)),
  ]
}

function immortalFace(save: Save, sky: ImmortalSky): Blocks {
  return [
    balance(fortune(save)),
    continents(sky),
    legend(XIAN_HOST, ZHOUS),
    meditateButton(save, sky), // below the roll, the scroll to its result would bring it under the finger
    rollButton(sky),
    st.result && focused(stack([st.battle && battleCard(st.battle), resultPanel(st.result)], GAP.apart)),
    notes(immortalRules(sky)),
  ]
}

export default Screen({
  name: 'xingkong',
  state: st,
  title: save => (isXian(save) ? '三界四洲' : '域外星空'),
  notice: () => 'xingkong',
  refresh: readSky,
  entered: store,
  blocks(save) {
    const sky = info(save)
    return sky.xian ? immortalFace(save, sky) : mortalFace(save, sky)
  },
})
