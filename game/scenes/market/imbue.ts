// 灵宝库藏, its upper half: what the worn gems do together, setting a gem into equipment, and taking gems out again.
import { fmtZl } from '../../core/items'
import { roundTo } from '../../core/numbers'
import type { Save } from '../../core/save'
import {
  equipListForImbue,
  gemShortName,
  holdsSeriesOf,
  type ImbuePreview,
  type ImbueRow,
  imbue,
  imbuePreview,
  resonanceInfo,
  type StoredGem,
  strip,
} from '../../core/xianZhen'
import * as shenqi from '../../overlay/shenqi'
import {
  ask,
  type Block,
  type Blocks,
  button,
  buttons,
  card,
  DANGER,
  flow,
  GAP,
  GOLD,
  GROUND,
  heading,
  INK,
  itemRow,
  list,
  note,
  PLAIN,
  refresh,
  refused,
  scrollToTop,
  text,
} from '../../screen'
import { THEME } from '../../ui/colors'
import { get } from '../../ui/runtime'
import { gemValue } from './gemStore'
import { BRIEF_MS, deal, st } from './state'

/**
 * The state holds codes, not objects, so after a refresh these give the current row with its new
 * count of used slots, or undefined if the piece has gone.
 */
const chosenEquip = () => st.equipImbue.find(({ code }) => code === st.imbueEquip)
const chosenGem = () => st.gems.find(({ code }) => code === st.imbueGem)

export function clearImbue(): void {
  st.imbueEquip = ''
  st.imbueGem = ''
}

/** A choice goes with its equipment or its gem. */
export function refreshImbue(save: Save): void {
  // The list is renewed first, since chosenEquip searches it. Losing the equipment clears the gem
  // as well, because the gem was picked to suit that piece; losing the gem leaves the equipment
  // chosen.
  st.equipImbue = equipListForImbue(save)
  if (!chosenEquip()) clearImbue()
  else if (!chosenGem()) st.imbueGem = ''
}

const slotsOf = ({ used, slots, worn }: ImbueRow) => `${used}/${slots}${worn ? ' · 穿戴中' : ''}`
const gemNames = ({ gems }: ImbueRow) => gems.map(gemShortName).join('、') || '无'
/**
 * The zone is a fraction, so 0.07 becomes +7%. The rounding also removes the tail of the
 * multiplication, which in floating point yields 7.000000000000001.
 */
const zonePercent = ({ zone }: ImbuePreview) => `+${roundTo(zone * 100, 1)}%`
const powerGain = ({ gain, total, next }: ImbuePreview) =>
  `炼入后战力 +${fmtZl(gain)}（${fmtZl(total)} → ${fmtZl(next)}）`

/**
 * Pieces without a free slot are left out before the list opens. If none remains, the player gets
 * a message instead of an empty list.
 */
function askPickImbueEquip(): void {
  const options = st.equipImbue
    .filter(({ full }) => !full)
    .map(equip => ({ ...equip, effect: `槽位 ${slotsOf(equip)} · 已炼入：${gemNames(equip)}` }))
  if (refused([options.length === 0 && '没有尚有空余槽位的 A 类装备...'])) return
  shenqi.openPick(get()!, {
    title: '选择要镶嵌的装备',
    subtitle: '品质越高，可镶嵌的灵宝越多',
    lines: ['先选装备，再选要镶嵌的灵宝。'],
    options,
    onPick(code) {
      st.imbueEquip = code
      // The gem chosen before may be of a series that the new piece already holds, so it has to be
      // picked again from a list filtered for this piece.
      st.imbueGem = ''
      scrollToTop()
      refresh()
    },
  })
}

function askPickImbueGem(save: Save): void {
  const equip = chosenEquip()
  if (refused([!equip && '请先选择装备...'], BRIEF_MS)) return
  // The line above has already returned without equipment, but the compiler cannot learn that from
  // refused, hence the optional access.
  if (refused([equip?.full && '该装备槽位已满，无法再镶嵌...'])) return
  // Gems whose series the piece already holds are not offered. The best quality comes first, and
  // within one quality the order of the series. The filter makes a new array, so sorting does not
  // disturb st.gems.
  const options = st.gems
    .filter(({ code }) => !holdsSeriesOf(save, st.imbueEquip, code))
    .sort((a, b) => b.qd - a.qd || a.si - b.si)
    .map(gem => ({
      code: gem.code,
      name: `${gem.name} ×${gem.count}`,
      effect: `每枚 ${gemValue(gem, ' 点')}`,
    }))
  if (refused([options.length === 0 && '库藏中没有可用于该装备的灵宝（同系列限 1 枚）...'], 2400)) return
  shenqi.openPick(get()!, {
    title: '选择要镶嵌的灵宝',
    subtitle: '同一装备同一系列限 1 枚',
    lines: ['炼入后可通过「剥离」取回（代价为底材损毁）。'],
    options,
    onPick: code => (st.imbueGem = code),
  })
}

/** What the gem would do for the combat power: on the page, in the question, and after the deed. */
interface Forecast {
  line: string
  color: string
  before: string
  after: string
}

/**
 * Three cases, tested in this order. A gem with a zone of 0 adds no power, whether the piece is
 * worn or not. On a worn piece the gain can be given in points, from the present total to the
 * next. On an unworn one just a percentage is promised, to take effect once the piece is put on.
 */
function forecast(save: Save, gem: StoredGem, equip: ImbueRow): Forecast {
  const pv = imbuePreview(save, gem.code, equip.code)
  if (pv.zone <= 0) {
    return {
      line: `${gemValue(gem)}（不增战力数值，作用于战斗）`,
      color: INK.weak,
      before: `该灵宝为${gemValue(gem)}，不增战力数值。`,
      after: '',
    }
  }
  if (pv.worn) {
    return {
      line: powerGain(pv),
      color: INK.good,
      before: `${powerGain(pv)}。`,
      after: `，战力 +${fmtZl(pv.gain)}`,
    }
  }
  return {
    line: `装备未穿戴：炼入后穿上，战力再 ${zonePercent(pv)}`,
    color: INK.amber,
    before: `该装备未穿戴，炼入后需穿上，战力再 ${zonePercent(pv)}。`,
    after: `（未穿戴，穿上后战力再 ${zonePercent(pv)}）`,
  }
}

function askImbue(gem: StoredGem, equip: ImbueRow, { before, after }: Forecast): void {
  // The slots named here are those before the deed: 1/3 means that this gem would be the second.
  const into = `「${equip.name}${equip.worn ? '（穿戴中）' : ''}」（槽位 ${equip.used}/${equip.slots}；同一装备同一系列限 1 枚）`
  ask({
    title: '炼入确认',
    content: `将把「${gem.name}」炼入${into}。${before}炼入后可「剥离」取回灵宝，但代价为底材损毁。是否继续？`,
    okText: '确认炼入',
    // The gem is deselected whatever the outcome, so after a failure it must be picked again. The
    // forecast was made before the question and is added to the message on success only; a failure
    // shows its own message alone.
    onOk() {
      st.imbueGem = '' // the equipment stays, for the next gem
      deal(save => imbue(save, gem.code, equip.code), { say: ({ ok, msg }) => (ok ? msg + after : msg) })
    },
  })
}

function imbueCard(save: Save): Block {
  const head = { title: '炼入先天灵宝', color: INK.gold }
  if (st.gems.length === 0) {
    const source = st.daoOpen ? '开启天机宝匣或天机道匣可获得' : '开启天机宝匣可随机获得'
    return card(head, note(`尚无先天灵宝，${source}`))
  }
  const [equip, gem] = [chosenEquip(), chosenGem()]
  // There is a forecast only when gem and equipment are both chosen. Otherwise this is empty, and
  // with it the line about power and the action of the button below.
  const ahead = gem && equip && forecast(save, gem, equip)
  // A full piece can well be the chosen one: setting a gem into its last slot leaves the equipment
  // selected. The choice of a further gem is then greyed.
  const noRoom = !equip || equip.full
  const equipSaid = equip ? `${equip.name}（${slotsOf(equip)}）` : '未选择'
  const gemSaid = gem ? `${gem.name} ×${gem.count}` : '未选择'
  const picks = { fill: GROUND.warm, color: INK.onGold, border: THEME.goldLight, small: true }
  return card(head, [
    buttons(
      button(equip ? '更换装备 ▾' : '选择装备 ▾', askPickImbueEquip, picks),
      button(gem ? '更换灵宝 ▾' : '选择灵宝 ▾', () => askPickImbueGem(save), { ...picks, greyed: noRoom }),
    ),
    flow([text(`装备：${equipSaid}\u3000`, { size: 24 }), text(`灵宝：${gemSaid}`, { size: 24 })], GAP.tight),
    equip && note(`已炼入：${gemNames(equip)}`),
    ahead && note(ahead.line, { color: ahead.color }),
    buttons(
      button('炼入', ahead && (() => askImbue(gem, equip, ahead)), { ...GOLD, greyed: !gem || noRoom }),
      button('取消', clearImbue, PLAIN),
    ),
  ])
}

function askStripGem(equip: ImbueRow): void {
  const { code, name, gems, worn } = equip
  // One or two gems are named in full. From three on the text gives the first and the count, so
  // the question stays short.
  const brief = gems.length <= 2 ? gemNames(equip) : `${gemShortName(gems[0])} 等 ${gems.length} 枚`
  ask({
    title: '剥离确认',
    content:
      `将一次剥离「${name}」上的【${brief}】并全部取回灵宝库藏；代价为底材损毁 —— 销毁该装备 ×1` +
      `（若为最后一件，对应装备槽一并清空${worn ? '；穿戴中的装备将自动卸下并销毁' : ''}）。是否继续？`,
    okText: '确认剥离',
    // One call takes out all gems of the piece, as the question announces; there is no choice of a
    // single gem here.
    onOk: () => deal(save => strip(save, code)),
  })
}

function stripCard(equip: ImbueRow): Block {
  return itemRow({
    name: equip.name,
    color: equip.color,
    note: note(`已炼入 ${slotsOf(equip)}：${gemNames(equip)}`, { color: INK.good }),
    below: button('剥离', () => askStripGem(equip), { ...DANGER, small: true }),
  })
}

function resonance(save: Save): Blocks {
  // Without resonance info, lines is undefined and the card is left out. Lines of a resonance that
  // is not active are still listed, in the weak colour.
  const now = resonanceInfo(save)
  const lines = now?.lines.map(line => note(line, { color: now.on ? INK.good : INK.weak }))
  return lines && card({ title: '当前共鸣', color: INK.gold, gap: GAP.tight }, lines)
}

export function imbuing(save: Save): Blocks {
  // The same list serves the choice of equipment above and the stripping below; here just the
  // pieces that hold gems count, full ones included.
  const imbued = st.equipImbue.filter(equip => equip.imbued)
  return [
    resonance(save),
    imbueCard(save),
    heading('剥离先天灵宝'),
    imbued.length > 0 ? list(imbued.map(stripCard)) : note('尚无可剥离的先天灵宝（炼入装备后在此取回）'),
  ]
}
