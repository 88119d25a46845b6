// 机缘流水: the last two hundred gains and expenses; from the immortal world on also those of dao-yun.
import { getLedger } from '../core/economy'
import { getDyLedger } from '../core/jinXing'
import { isXian, num } from '../core/unit'
import { THEME } from '../ui/colors'
import { panel, tabs } from '../ui/kit'
import type { Runtime } from '../ui/runtime'
import { column, type Page, refresh, Screen } from '../ui/screen'
import * as text from '../ui/text'

const PAD = 24
const TAB_H = 64
const ROW_H = 76
const ROW_STEP = 84

const TOP_TABS = ['机缘流水', '道韵流水']
const FILTERS = ['全部', '收入', '支出']
const DAO_YUN = 1
const INCOME = 1

const ACCENT = '#B7791F'

interface Row {
  t: string
  note: string
  income: boolean
  text: string
}

const st = {
  ...column(),
  filterIdx: 0,
  tab: 0,
  xian: false,
  list: [] as Row[],
  summary: '',
  count: '',
}

function read(G: Runtime): void {
  const { save } = G
  st.xian = isXian(save)
  const daoYun = st.xian && st.tab === DAO_YUN
  const ledger = daoYun ? getDyLedger(save) : getLedger(save)
  const amount = (n: number) => (daoYun ? String(n) : num(save, n))
  st.list = ledger.list
    .filter(({ income }) => st.filterIdx === 0 || income === (st.filterIdx === INCOME))
    .map(({ t, n, note, income }) => ({ t, note, income, text: (n > 0 ? '+' : '') + amount(n) }))
  st.summary = [
    `收入 ${amount(ledger.income)}`,
    `支出 ${amount(ledger.expense)}`,
    `净额 ${amount(ledger.balance)}`,
  ].join('\u3000')
  st.count = `共 ${ledger.count} 条记录（最多保留最近 200 条）`
  st.scroll = 0
}

function tabRow(page: Page, kind: string, labels: string[], active: number): void {
  const { ctx, G, U } = page
  const w = G.screenW - 2 * PAD * U
  const style = { size: 26 * U, activeBg: ACCENT }
  for (const tab of tabs(ctx, PAD * U, page.y, w, TAB_H * U, labels, active, style)) {
    page.hit(kind, tab, tab.index)
  }
  page.y += TAB_H * U
}

function drawRow({ ctx, G, U, y }: Page, row: Row): void {
  const w = G.screenW - 2 * PAD * U
  const right = PAD * U + w - 18 * U
  const base = y + 46 * U
  panel(ctx, PAD * U, y, w, ROW_H * U, { r: 10 * U })
  text.draw(ctx, row.t, 42 * U, base, { size: 22 * U, color: '#999999' })
  // A long amount takes room from the note.
  const taken = Math.max(120 * U, text.measure(ctx, row.text, 26 * U, true) + 16 * U)
  const note = text.ellipsis(ctx, row.note, right - taken - 192 * U, 24 * U)
  text.draw(ctx, note, 192 * U, base, { size: 24 * U, color: THEME.text })
  text.draw(ctx, row.text, right, base, {
    size: 26 * U,
    bold: true,
    color: row.income ? '#27AE60' : THEME.danger,
    align: 'right',
  })
}

const scene = Screen({
  name: 'ledger',
  state: st,
  title: () => TOP_TABS[st.xian ? st.tab : 0],
  enter() {
    st.filterIdx = 0
    st.tab = 0
  },
  refresh: read,

  top(page) {
    const { ctx, U } = page
    page.y += PAD * U
    if (st.xian) {
      tabRow(page, 'dtab', TOP_TABS, st.tab)
      page.y += 16 * U
    }
    text.draw(ctx, st.summary, PAD * U, page.y + 26 * U, { size: 26 * U, color: ACCENT })
    page.y += 42 * U
    text.draw(ctx, st.count, PAD * U, page.y + 22 * U, { size: 22 * U, color: '#888888' })
    page.y += 42 * U
    tabRow(page, 'filter', FILTERS, st.filterIdx)
    page.y += 20 * U
  },

  column(page) {
    const { ctx, G, U } = page
    if (st.list.length === 0) {
      const style = { size: 28 * U, color: '#999999', align: 'center' } as const
      text.draw(ctx, '暂无流水记录', G.screenW / 2, page.y + 80 * U, style)
    }
    for (const row of st.list) {
      if (page.shows(ROW_H * U)) drawRow(page, row)
      page.y += ROW_STEP * U
    }
    page.y += 40 * U
  },

  taps: {
    dtab({ index }) {
      st.tab = index
      st.filterIdx = 0
      refresh()
    },
    filter({ index }) {
      st.filterIdx = index
      refresh()
    },
  },
})

export default scene
