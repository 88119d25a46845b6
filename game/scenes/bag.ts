// 储物戒: the storage ring. Four bags; a tap wears equipment, takes a pill, or tells what a thing is for.
import {
  BAG_KEYS,
  type BagEntry,
  EQUIP_LETTERS,
  filterEquipBySlot,
  type Goods,
  getGoods,
  isUsablePill,
  parseBag,
  sortGoods,
} from '../core/items'
import { isIndex } from '../core/numbers'
import type { Save } from '../core/save'
import { canUseDanYao } from '../core/xiuwei'
import {
  type Block,
  type Blocks,
  button,
  card,
  empty,
  GOLD,
  GROUND,
  INK,
  itemRow,
  link,
  list,
  note,
  PLAIN,
  refresh,
  row,
  Screen,
  scrollToTop,
  TOAST,
  tabs,
  tell,
  text,
} from '../screen'
import { equipmentRow, resonance, type Worn, wornCard, wornIn } from './bag/equipment'
import { askUseDanYao, askUseDanYaoBatch } from './bag/pills'

/**
 * `st.tab` indexes both this list and `BAG_KEYS`, so the two must keep the same order, and
 * `EQUIPMENT` and `PILLS` must follow it.
 */
const TABS = ['装备', '丹药', '器材', '丹材']
const SLOT_NAMES = ['剑', '衣', '冠', '履']
const EQUIPMENT = 0
const PILLS = 1

type Row = BagEntry & Goods

const st = {
  tab: EQUIPMENT,
  /** The one slot whose equipment is shown, or -1. */
  slotFilter: -1,
  /** With 'xiuwei' only pills that can be taken are shown. It alone outlasts a change of tab. */
  pillFilter: '',
  batch: false,
  list: [] as Row[],
  /** In the filtered slot. */
  worn: null as Worn | null,
}

/**
 * Slot 0 is a real slot, 剑, so the test is against -1 and not for truth. A slot is filtered only
 * on the equipment tab: `enter` sets it only there, and a change of tab clears it.
 */
const bySlot = () => st.slotFilter >= 0
/**
 * The pill filter survives a change of tab, so the tab is tested too. Otherwise it would also thin
 * out the other bags.
 */
const usableOnly = () => st.tab === PILLS && st.pillFilter !== ''

/**
 * Callers name just the choices that change; the rest of `st` stays. Every choice that alters
 * which rows are listed goes through here, because the list is built in `refresh` and not while
 * drawing.
 */
function show(choices: Partial<typeof st>): void {
  Object.assign(st, choices)
  refresh()
}

function rowsOf(save: Save): Row[] {
  const held = filterEquipBySlot(parseBag(save[BAG_KEYS[st.tab]]), st.slotFilter)
  const shown = usableOnly() ? held.filter(({ code }) => isUsablePill(code)) : held
  // Sorting works on the bare bag entries; the goods' details are joined on afterwards. Where both
  // have a field of the same name, the one from `getGoods` wins.
  return sortGoods(shown).map(entry => ({ ...entry, ...getGoods(entry.code, save) }))
}

function filterBar(what: string, cleared: Partial<typeof st>): Block {
  const showAll = link('显示全部', () => show(cleared))
  return card({ fill: GROUND.warm, pad: 16 }, row(text(what, { size: 24, color: INK.onGold }), showAll))
}

function batchSwitch(): Blocks {
  // Sets the flag without `show`: batch mode decides what a tap on a pill does, not which rows are
  // listed.
  const toggle = () => (st.batch = !st.batch)
  if (!st.batch) return button('批量服用（可服用丹药）', toggle, GOLD)
  return [
    button('取消批量服用', toggle, PLAIN),
    note('点选一颗（修为 / 道韵 / 升仙丹）→ 一并服下同境界同品质的全部', { color: INK.amber, fit: true }),
  ]
}

function goodsRow(save: Save, goods: Row): Block {
  if (goods.fenlei === '装备') return equipmentRow(save, goods)
  const { code, name, color, count } = goods
  const item = { name, color, right: `×${count}`, note: goods.note }
  // What cannot be taken as a pill still answers a tap, by telling its note.
  if (!canUseDanYao(code)) return itemRow({ ...item, onTap: () => tell(goods.note) })
  const take = st.batch ? askUseDanYaoBatch : askUseDanYao
  return itemRow({ ...item, rightColor: INK.gold, onTap: () => take(save, code) })
}

function emptyText(): string {
  if (usableOnly()) return '暂无可用的修为丹，先去丹器房炼制吧...'
  return bySlot() ? '该类装备暂无，先去寻宝吧...' : '背包空空如也...'
}

export default Screen({
  name: 'bag',
  state: st,
  title: '储物戒',
  bareUnder: [TOAST],
  enter(params) {
    const pills = params.pill === 'xiuwei'
    // A missing `slot` becomes the text 'undefined' and parses to NaN, which is no index, so no
    // filter is set. '2' parses to 2, the place of 冠 in `SLOT_NAMES`.
    const slot = parseInt(String(params.slot), 10)
    st.tab = pills ? PILLS : EQUIPMENT
    st.slotFilter = !pills && isIndex(slot, EQUIP_LETTERS.length) ? slot : -1
    st.pillFilter = pills ? 'xiuwei' : ''
    st.batch = false
  },
  refresh(save) {
    st.list = rowsOf(save)
    // Kept in `st` because its `gemGain` is costly to find; `top` then only reads it.
    st.worn = bySlot() ? wornIn(save, st.slotFilter) : null
    scrollToTop()
  },
  top: save => [
    tabs(TABS, st.tab, tab => show({ tab, slotFilter: -1, batch: false })),
    bySlot() && filterBar(`仅显示「${SLOT_NAMES[st.slotFilter]}」类装备`, { slotFilter: -1 }),
    usableOnly() && filterBar('仅显示「可服用」', { pillFilter: '' }),
    st.tab === EQUIPMENT && resonance(save),
    st.tab === PILLS && batchSwitch(),
    bySlot() && wornCard(save, st.worn),
  ],
  blocks: save =>
    st.list.length > 0 ? list(st.list.map(goods => goodsRow(save, goods))) : empty(emptyText()),
})
