// 觅仙缘: the treasure hunt. Choose a realm, pay, and see what turns up.
import * as probnote from '../components/probnote'
import { _levelStr, getXunBaoCost, xunBao10CostMul, xunBaoMaxTier } from '../core/config'
import { getJiYuan } from '../core/economy'
import { num } from '../core/unit'
import { draw as picture } from '../ui/assets'
import { THEME } from '../ui/colors'
import { button, cornerEntry, panel, roundRect } from '../ui/kit'
import type { Runtime } from '../ui/runtime'
import { act, column, type Page, refresh as reread, Screen } from '../ui/screen'
import * as text from '../ui/text'
import * as flash from './treasure/flash'
import { type LogLine, pull } from './treasure/pull'

const PAD = 24
const BUTTON_H = 84
const CHIP = { size: 26, pad: 18, h: 40, gap: 12 }
const LOG_SIZE = 26
const LOG_LH = 44
const LOG_MIN_H = 240
const LOG_KEEP = 30
const ENTRY = { w: 148, h: 48 }

const PAPER = { fill: 'rgba(255,255,255,0.86)' }

interface Tier {
  tier: number
  name: string
  cost: number
}

const st = {
  ...column(),
  jiYuan: '',
  list: [] as Tier[],
  jjIdx: 0,
  buttons: [] as string[],
  /** Newest first. Kept until the game ends, never stored. */
  log: [] as LogLine[],
}

function refresh({ save }: Runtime): void {
  const top = xunBaoMaxTier(Math.floor(save.xiuWei.acLev / 10))
  const before = st.list.length
  st.list = []
  for (let tier = top; tier > 0; tier--) {
    st.list.push({ tier, name: _levelStr[tier], cost: getXunBaoCost(tier) })
  }
  if (st.list.length !== before || !st.list[st.jjIdx]) st.jjIdx = 0
  const cost = st.list[st.jjIdx]?.cost ?? 0
  st.jiYuan = `机缘 ${num(save, getJiYuan(save))}`
  st.buttons = [
    `寻宝（耗 ${num(save, cost)} 机缘）`,
    `十连寻宝（耗 ${num(save, cost * xunBao10CostMul)} 机缘）`,
  ]
}

function hunt(ten: boolean): void {
  const chosen = st.list[st.jjIdx]
  if (!chosen) return
  const result = act(save => pull(save, chosen.tier, ten), ten ? 2500 : 2000)
  if (!result.ok) return
  st.log = [...result.lines, ...st.log].slice(0, LOG_KEEP)
  flash.start(result.color)
}

/** The realms as chips, wrapped like words; returns the height they take. */
function drawChips(page: Page, left: number, right: number, top: number): number {
  const { ctx, U } = page
  let x = left
  let y = top
  st.list.forEach(({ name }, i) => {
    const chosen = i === st.jjIdx
    const w = text.measure(ctx, name, CHIP.size * U, true) + 2 * CHIP.pad * U
    if (x > left && x + w > right) {
      x = left
      y += (CHIP.h + CHIP.gap) * U
    }
    const rect = { x, y, w, h: CHIP.h * U }
    roundRect(ctx, x, y, w, rect.h, rect.h / 2)
    ctx.fillStyle = chosen ? THEME.goldLight : THEME.divider
    ctx.fill()
    text.draw(ctx, name, x + w / 2, y + 29 * U, {
      size: CHIP.size * U,
      bold: chosen,
      color: chosen ? '#6B4E00' : THEME.text,
      align: 'center',
    })
    page.hit('chip', rect, i)
    x += w + CHIP.gap * U
  })
  return y + CHIP.h * U - top
}

/** Rows that the chips need, before the panel under them is drawn. */
function chipsHeight({ ctx, U }: Page, width: number): number {
  let rows = 1
  let x = 0
  for (const { name } of st.list) {
    const w = text.measure(ctx, name, CHIP.size * U, true) + 2 * CHIP.pad * U
    if (x > 0 && x + w > width) {
      rows++
      x = 0
    }
    x += w + CHIP.gap * U
  }
  return (rows * (CHIP.h + CHIP.gap) - CHIP.gap) * U
}

function drawTiers(page: Page, x: number, w: number): void {
  const { ctx, U } = page
  const inner = 20 * U
  const head = 52 * U
  const h = head + chipsHeight(page, w - 2 * inner) + inner
  panel(ctx, x, page.y, w, h, PAPER)
  text.draw(ctx, '寻宝境界', x + inner, page.y + 36 * U, { size: 26 * U, bold: true, color: THEME.gold })
  if (st.list.length > 0) {
    drawChips(page, x + inner, x + w - inner, page.y + head)
  } else {
    const style = { size: 26 * U, color: THEME.textWeak }
    text.draw(ctx, '达到炼气期后开启寻宝...', x + inner, page.y + head + 28 * U, style)
  }
  page.y += h + PAD * U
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
    flash.stop()
  },
  refresh,

  backdrop({ ctx, G }) {
    picture(ctx, 'pkgPlay/images/jy_bg.jpg', 0, 0, G.screenW, G.screenH)
  },

  top(page) {
    const { ctx, G, U } = page
    const x = PAD * U
    const w = G.screenW - 2 * x
    page.y += PAD * U
    panel(ctx, x, page.y, w, 60 * U, PAPER)
    text.draw(ctx, st.jiYuan, x + 20 * U, page.y + 40 * U, { size: 28 * U, bold: true, color: THEME.text })
    page.y += (60 + PAD) * U
    drawTiers(page, x, w)
    if (st.list.length === 0) return
    st.buttons.forEach((label, i) => {
      const style = { size: 30 * U, r: 12 * U, bg: i === 0 ? THEME.btnBg : '#8A5A1B' }
      page.hit(i === 0 ? 'hunt' : 'hunt10', button(ctx, x, page.y, w, BUTTON_H * U, label, style))
      page.y += (BUTTON_H + (i === 0 ? 12 : PAD)) * U
    })
  },

  view({ ctx, G, U, y }) {
    const { stripH } = cornerEntry(G, ENTRY.w * U, ENTRY.h * U)
    const x = PAD * U
    const w = G.screenW - 2 * x
    const h = Math.max(LOG_MIN_H * U, G.screenH - stripH - y)
    panel(ctx, x, y, w, h, PAPER)
    return { x: x + 20 * U, y: y + 12 * U, w: w - 40 * U, h: h - 24 * U }
  },

  column(page) {
    const { ctx, U } = page
    const { x, w } = st.view
    if (st.log.length === 0) {
      const style = { size: LOG_SIZE * U, color: THEME.textWeak, align: 'center' } as const
      text.draw(ctx, '尚无寻宝记录...', x + w / 2, page.y + 60 * U, style)
    }
    for (const line of st.log) {
      const lines = text.wrap(ctx, line.text, w, LOG_SIZE * U)
      const h = lines.length * LOG_LH * U
      if (page.shows(h)) {
        lines.forEach((part, i) => {
          const base = page.y + (i * LOG_LH + 32) * U
          text.draw(ctx, part, x, base, { size: LOG_SIZE * U, color: line.color })
        })
      }
      page.y += h + 8 * U
    }
    page.y += 20 * U
  },

  over(page) {
    const { ctx, G, U } = page
    flash.render(page)
    const { x, y } = cornerEntry(G, ENTRY.w * U, ENTRY.h * U)
    const style = { size: 24 * U, r: 24 * U, bg: THEME.goldLight, color: '#6B4E00' }
    page.hit('prob', button(ctx, x, y, ENTRY.w * U, ENTRY.h * U, '概率公示', style))
  },

  taps: {
    chip({ index }) {
      st.jjIdx = index
      reread()
    },
    hunt: () => hunt(false),
    hunt10: () => hunt(true),
    prob: (_, G) => probnote.open(G, 'treasure', G.save),
  },
})

export default scene
