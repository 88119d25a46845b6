// The way from the main screen to every other one.
import { type Block, button, columns, divider, stack, tell } from '../../screen'
import { push } from '../../ui/router'
import type { Params } from '../../ui/scene'
import { st } from './view'

const GAP = 16
const COLUMNS = 3

interface Entry {
  /** Name on the button. */
  k: string
  /** Scene that it opens. */
  s: string
}

/** Feature entries in the order of the grid. */
const NAVS: Entry[] = [{ k: '觅仙缘', s: 'treasure' }]

/** The game's own service entries, below the features. */
const SYS_NAVS: Entry[][] = [
  [
    { k: '机缘流水', s: 'ledger' },
    { k: '协议与声明', s: 'about' },
  ],
]

/** Names of screens that the figure and the cards lead to, for the message that one is missing. */
const NAMES: Partial<Record<string, string>> = { pet: '灵宠培养', destiny: '本命法宝', bag: '储物戒' }

/** Entries that open with the first breakthrough. */
const FRONT = new Set(['treasure', 'pet', 'destiny'])

const isLocked = (s: string) => st.lockFront && FRONT.has(s)

const navButton = ({ k, s }: Entry) => button(k, () => onNav(s), { height: 76, greyed: isLocked(s) })

export function navs(): Block {
  const services = SYS_NAVS.map(row => columns(row.map(navButton), { gap: GAP }))
  return stack([columns(NAVS.map(navButton), { count: COLUMNS, gap: GAP }), divider, services], 30)
}

/** Opens a screen, whatever the player's realm. */
export function open(s: string, params?: Params): void {
  if (!push(s, params)) tell(`${NAMES[s]}（场景待实现）`, 1600)
}

/** A tap on an entry, or on the figure's beast or natal treasure. */
export function onNav(s: string): void {
  if (isLocked(s)) tell('需要晋升炼气期...')
  else open(s)
}
