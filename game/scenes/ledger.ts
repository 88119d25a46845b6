// 机缘流水: the last two hundred gains and expenses; from the immortal world on also those of dao-yun.
import { getLedger } from '../core/economy'
import { getDyLedger } from '../core/jinXing'
import type { LedgerEntry } from '../core/ledger'
import type { Save } from '../core/save'
import { isXian, num } from '../core/unit'
import {
  AMBER,
  across,
  atLeast,
  type Block,
  card,
  empty,
  evenRows,
  INK,
  line,
  note,
  Screen,
  scrollToTop,
  stack,
  tabs,
  text,
} from '../screen'

const TOP_TABS = ['机缘流水', '道韵流水']
const FILTERS = ['全部', '收入', '支出']
/**
 * Index into TOP_TABS. Both ledgerOf and amount compare st.tab with it.
 */
const DAO_YUN = 1
/**
 * Index into FILTERS. Index 0 keeps the whole list and 2 stands for expenses.
 */
const INCOME = 1

const st = { tab: 0, filterIdx: 0 }

/**
 * Called with a tab alone, this sets the filter back to 0, so a newly opened ledger starts
 * unfiltered. The filter bar hands over the current tab as well, and so changes just the filter.
 */
function showTab(tab: number, filterIdx = 0): void {
  Object.assign(st, { tab, filterIdx })
  scrollToTop()
}

const ledgerOf = (save: Save) => (st.tab === DAO_YUN ? getDyLedger(save) : getLedger(save))
const amount = (save: Save, n: number) => (st.tab === DAO_YUN ? String(n) : num(save, n))

function entryRow(save: Save, { t, n, note: why, income }: LedgerEntry): Block {
  const color = income ? '#27AE60' : INK.bad
  // The plus sign is put on here for gains above zero; for the rest the text stays as amount
  // returns it.
  const sum = text((n > 0 ? '+' : '') + amount(save, n), { bold: true, color, align: 'right', fit: true })
  return card(
    { pad: 18, radius: 10 },
    across(
      atLeast(note(t, { size: 22, color: '#999999' }), 40, 138),
      line(why, { size: 24 }),
      atLeast(sum, 0, 108),
    ),
  )
}

export default Screen({
  name: 'ledger',
  state: st,
  title: () => TOP_TABS[st.tab],
  // The tab bar is hidden outside the immortal world, so a tab left over from an earlier visit
  // could not be changed there. Starting at 0 avoids that.
  enter: () => showTab(0),
  top(save) {
    // These totals come from the ledger as a whole, whatever filter is chosen below them.
    const { income, expense, balance, count } = ledgerOf(save)
    const totals = `收入 ${amount(save, income)}\u3000支出 ${amount(save, expense)}\u3000净额 ${amount(save, balance)}`
    return [
      isXian(save) && tabs(TOP_TABS, st.tab, showTab, AMBER),
      stack(
        [
          text(totals, { color: INK.amber, fit: true }),
          note(`共 ${count} 条记录（最多保留最近 200 条）`, { size: 22, color: '#888888' }),
        ],
        4,
      ),
      tabs(FILTERS, st.filterIdx, filterIdx => showTab(st.tab, filterIdx), AMBER),
    ]
  },
  blocks(save) {
    // Filter 0 lets everything through. With 1 the comparison is income === true, with 2 it is
    // income === false, so the flag in an entry must be a real boolean: an undefined one would
    // show under neither.
    const entries = ledgerOf(save).list.filter(
      ({ income }) => !st.filterIdx || income === (st.filterIdx === INCOME),
    )
    return entries.length > 0
      ? evenRows(entries, entry => entryRow(save, entry), { gap: 8 })
      : empty('暂无流水记录')
  },
})
