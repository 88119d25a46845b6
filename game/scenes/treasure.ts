// 觅仙缘: the treasure hunt. Choose a realm, pay, and see what turns up.
import * as probnote from '../components/probnote'
import { _levelStr, djjOf, getXunBaoCost, xunBao10CostMul, xunBaoMaxTier } from '../core/config'
import { getJiYuan } from '../core/economy'
import { num } from '../core/unit'
import { type LogLine, pull } from '../core/xunBao'
import { cover } from '../ui/assets'
import { isLight, THEME } from '../ui/colors'
import { button, capsule, cornerEntry, panel } from '../ui/kit'
import type { Runtime } from '../ui/runtime'
import { act, column, type Page, refresh, Screen } from '../ui/screen'
import * as text from '../ui/text'
import * as flash from './treasure/flash'

// Lengths in design units
const PAD = 24
const INSET = 20
const CHIP = { size: 26, pad: 18, h: 40, gap: 12 }
const BUTTON_H = 84
const LOG = { size: 26, line: 44, gap: 8, minH: 240 }
const ENTRY = { w: 148, h: 48 }

const LOG_KEEP = 30

const PAPER = { fill: 'rgba(255,255,255,0.86)' }
const NIGHT = { fill: '#2A3138', border: false } as const
const ON_GOLD = '#6B4E00'

interface Tier {
  /** The major realm that the finds belong to. */
  tier: number
  name: string
  /** Fortune for one pull. */
  cost: number
}

const st = {
  ...column(),
  jiYuan: '',
  /** The player's own realm first. */
  list: [] as Tier[],
  jjIdx: 0,
  hunt: '',
  hunt10: '',
  /** Newest first. Kept until the game ends, never stored. */
  log: [] as LogLine[],
}

function read({ save }: Runtime): void {
  const before = st.list.length
  st.list = []
  for (let tier = xunBaoMaxTier(djjOf(save)); tier > 0; tier--) {
    st.list.push({ tier, name: _levelStr[tier], cost: getXunBaoCost(tier) })
  }
  if (st.list.length !== before) st.jjIdx = 0
  const cost = st.list[st.jjIdx]?.cost ?? 0
  st.jiYuan = `机缘 ${num(save, getJiYuan(save))}`
  st.hunt = `寻宝（耗 ${num(save, cost)} 机缘）`
  st.hunt10 = `十连寻宝（耗 ${num(save, cost * xunBao10CostMul)} 机缘）`
}

function hunt(ten: boolean): void {
  const tier = st.list[st.jjIdx]?.tier ?? 0
  const result = act(
    save => pull(save, tier, ten),
    // At its usual height the message would lie on the flash.
    ({ ok }) => ({ duration: ok && ten ? 2500 : 2000, y: 0.65 }),
  )
  if (!result.ok) return
  st.log = [...result.lines, ...st.log].slice(0, LOG_KEEP)
  flash.start(result.color)
}

/** Where the chips of the realms stand: in rows, wrapped like words. */
function placeChips({ ctx, U }: Page, width: number): { x: number; y: number }[] {
  let x = 0
  let y = 0
  return st.list.map(({ name }) => {
    const w = text.measure(ctx, name, CHIP.size * U) + 2 * CHIP.pad * U
    if (x > 0 && x + w > width) {
      x = 0
      y += (CHIP.h + CHIP.gap) * U
    }
    const place = { x, y }
    x += w + CHIP.gap * U
    return place
  })
}

function drawChip(page: Page, index: number, x: number, y: number): void {
  const { ctx, U } = page
  const chosen = index === st.jjIdx
  const { w, h } = capsule(ctx, x, y, st.list[index].name, {
    size: CHIP.size * U,
    padX: CHIP.pad * U,
    h: CHIP.h * U,
    bold: chosen,
    bg: chosen ? THEME.goldLight : THEME.divider,
    color: chosen ? ON_GOLD : THEME.text,
  })
  // A chip is lower than a fingertip: it also takes the taps around it, up to the middle of the gaps.
  const gap = CHIP.gap * U
  page.hit('chip', { x: x - gap / 2, y: y - gap / 2, w: w + gap, h: h + gap }, index)
}

function drawTiers(page: Page, x: number, w: number): void {
  const { ctx, U } = page
  const left = x + INSET * U
  const top = page.y + 52 * U
  const places = placeChips(page, w - 2 * INSET * U)
  const lastRow = places.length > 0 ? places[places.length - 1].y : 0
  const h = (52 + CHIP.h + INSET) * U + lastRow
  panel(ctx, x, page.y, w, h, PAPER)
  text.draw(ctx, '寻宝境界', left, page.y + 36 * U, { size: 26 * U, bold: true, color: THEME.gold })
  if (places.length === 0) {
    text.draw(ctx, '达到炼气期后开启寻宝...', left, top + 28 * U, { size: 26 * U, color: THEME.textWeak })
  }
  places.forEach((place, i) => {
    drawChip(page, i, left + place.x, top + place.y)
  })
  page.y += h + PAD * U
}

function drawButton(page: Page, kind: 'hunt' | 'hunt10', x: number, w: number, bg: string): void {
  const { ctx, U } = page
  page.hit(kind, button(ctx, x, page.y, w, BUTTON_H * U, st[kind], { size: 30 * U, r: 12 * U, bg }))
  page.y += BUTTON_H * U
}

const scene = Screen({
  name: 'treasure',
  state: st,
  title: () => '觅仙缘',
  layers: [probnote],
  enter() {
    st.scroll = 0
    st.list = []
    st.jjIdx = 0
    flash.prepare()
  },
  refresh: read,

  backdrop({ ctx, G }) {
    cover(ctx, 'pkgPlay/images/jy_bg.jpg', G.screenW, G.screenH)
  },

  top(page) {
    const { ctx, G, U } = page
    const x = PAD * U
    const w = G.screenW - 2 * x
    page.y += PAD * U
    panel(ctx, x, page.y, w, 60 * U, PAPER)
    text.draw(ctx, st.jiYuan, x + INSET * U, page.y + 40 * U, { size: 28 * U, bold: true, color: THEME.text })
    page.y += (60 + PAD) * U
    drawTiers(page, x, w)
    if (st.list.length === 0) return
    drawButton(page, 'hunt', x, w, THEME.btnBg)
    page.y += 12 * U
    drawButton(page, 'hunt10', x, w, '#8A5A1B')
    page.y += PAD * U
  },

  /** The log lies on a panel that ends above the corner button. */
  view({ ctx, G, U, y }) {
    const { stripH } = cornerEntry(G, ENTRY.w * U, ENTRY.h * U)
    const x = PAD * U
    const w = G.screenW - 2 * x
    const h = Math.max(LOG.minH * U, G.screenH - stripH - y)
    panel(ctx, x, y, w, h, PAPER)
    return { x, y: y + 12 * U, w, h: h - 24 * U }
  },

  column(page) {
    const { ctx, G, U } = page
    const x = (PAD + INSET) * U
    const w = G.screenW - 2 * x
    const size = LOG.size * U
    if (st.log.length === 0) {
      const style = { size, color: THEME.textWeak, align: 'center' } as const
      text.draw(ctx, '尚无寻宝记录...', G.screenW / 2, page.y + 60 * U, style)
    }
    for (const { text: found, color } of st.log) {
      const lineHeight = LOG.line * U
      const h = text.wrap(ctx, found, w, size).length * lineHeight
      if (page.shows(h)) {
        if (isLight(color)) panel(ctx, x - 10 * U, page.y, w + 20 * U, h, NIGHT)
        text.draw(ctx, found, x, page.y + 32 * U, { size, color, maxWidth: w, lineHeight })
      }
      page.y += h + LOG.gap * U
    }
    page.y += 20 * U
  },

  over(page) {
    const { ctx, G, U } = page
    flash.render(page)
    const w = ENTRY.w * U
    const h = ENTRY.h * U
    const { x, y } = cornerEntry(G, w, h)
    const style = { size: 24 * U, r: 24 * U, bg: THEME.goldLight, color: ON_GOLD }
    page.hit('prob', button(ctx, x, y, w, h, '概率公示', style))
  },

  taps: {
    chip({ index }) {
      st.jjIdx = index
      refresh()
    },
    hunt: () => hunt(false),
    hunt10: () => hunt(true),
    prob: (_, G) => probnote.open(G, 'treasure', G.save),
  },
})

export default scene
