// The way from the main screen to every other one.
import { THEME } from '../../ui/colors'
import { button } from '../../ui/kit'
import { push } from '../../ui/router'
import type { Params } from '../../ui/scene'
import { type Page, tell } from '../../ui/screen'
import { PAD } from './cards'
import { st } from './view'

const NAV_H = 76
const ROW_GAP = 30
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

function drawNavItem(page: Page, x: number, w: number, { k, s }: Entry): void {
  const { ctx, U, y } = page
  const rect = button(ctx, x, y, w, NAV_H * U, k, { size: 28 * U, r: 12 * U, disabled: isLocked(s) })
  page.hit('nav', rect, 0, s)
}

export function drawNavs(page: Page): void {
  const { ctx, G, U } = page
  const width = G.screenW - 2 * PAD * U
  const columnW = (width - (COLUMNS - 1) * GAP * U) / COLUMNS
  NAVS.forEach((entry, i) => {
    const place = i % COLUMNS
    if (i > 0 && place === 0) page.y += (NAV_H + ROW_GAP) * U
    drawNavItem(page, PAD * U + place * (columnW + GAP * U), columnW, entry)
  })
  page.y += (NAV_H + ROW_GAP) * U

  ctx.fillStyle = THEME.border
  ctx.fillRect(PAD * U, page.y + 14 * U, width, 1)
  page.y += 48 * U
  for (const row of SYS_NAVS) {
    const w = (width - GAP * U * (row.length - 1)) / row.length
    row.forEach((entry, i) => {
      drawNavItem(page, PAD * U + i * (w + GAP * U), w, entry)
    })
    page.y += (NAV_H + ROW_GAP) * U
  }
}

/** Opens a screen, whatever the player's realm. */
export function open(s: string, params?: Params): void {
  if (!push(s, params)) tell(`${NAMES[s]}（场景待实现）`, { duration: 1600 })
}

/** A tap on an entry, or on the figure's beast or natal treasure. */
export function onNav(s: string): void {
  if (isLocked(s)) tell('需要晋升炼气期...')
  else open(s)
}
