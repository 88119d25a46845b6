// 祭炼: the treasure's rows, a realm each, and the two ways to raise them.
import { _levelStr, djjOf, WuXing } from '../../core/config'
import * as destiny from '../../core/destiny'
import { type BagEntry, countInBag, EMPTY, fmtZl, getGoods, isEmpty, parseCode } from '../../core/items'
import type { ItemCode, Save } from '../../core/save'
import { apply } from '../../core/shenLian'
import { benMingPicture } from '../../core/visual'
import {
  across,
  act,
  type Block,
  type Blocks,
  button,
  card,
  cells,
  GAP,
  GOLD,
  GREYED,
  GROUND,
  INK,
  link,
  list,
  note,
  pickFrom,
  picture,
  SIZE,
  stack,
  TITLE,
  text,
} from '../../screen'
import { WU_XING_COLORS } from '../../ui/colors'

/**
 * The caller passes its own long-lived state, and the handlers below write into it. Change the
 * fields, not the reference: a replaced object would lose the choice on the next draw.
 */
interface Choices {
  matCode: ItemCode
  /** The transfer pill. */
  zlCode: ItemCode
}

/**
 * Joined without a separator, so each rule must end with its own full stop.
 */
const RULES = [
  '祭炼按境界依次推进，只增与材料同境界的五行；每境界每行 9 重封顶，超出随机溢出到其它五行。',
  '该境界五行齐聚（各 ≥1 重）后才计入战力；祭炼仅在「总体层数」（五行最低重数）提高时才随机提升战力比例，单属性提高不提升（战力以「祭炼总层数」为纲，须均衡祭炼、让每行都提高才有效）。',
  '转灵丹只能提升其对应且五行齐聚的境界比例。',
]

/**
 * `as const` keeps 'always' a literal type; spread as a plain string it would no longer fit a
 * narrower option type.
 */
const ATTEMPT = { write: 'always', ms: 2500 } as const

/**
 * A code that does not parse falls back to tier 0 instead of failing the draw.
 */
const realmOf = (code: ItemCode) => _levelStr[parseCode(code)?.tier ?? 0]

/**
 * Shared by both panels. The row put in front carries EMPTY, which is how a player takes a choice
 * back.
 */
function pick(save: Save, title: string, held: BagEntry[], onPick: (code: ItemCode) => void): void {
  pickFrom({
    title,
    items: [{ code: EMPTY, count: 0 }, ...held],
    // The EMPTY row is answered first, so getGoods is asked for real goods only, and no count of 0
    // is shown.
    row({ code, count }) {
      if (isEmpty(code)) return { name: '无', color: INK.weak, note: '不选择材料' }
      const goods = getGoods(code, save)
      return { name: goods.name, color: goods.color, note: `${goods.note}\u3000持有 ${count}` }
    },
    onPick: ({ code }) => onPick(code),
  })
}

function refine(choices: Choices): void {
  act(save => destiny.refine(save, choices.matCode), {
    ...ATTEMPT,
    // The material stays chosen while any is left, for refining several times in a row. If an
    // attempt uses one of two, the choice stays; after the second the count is 0 and it is
    // cleared, so that no used-up code remains.
    onDone(_, save) {
      if (countInBag(save, choices.matCode) < 1) choices.matCode = EMPTY
    },
  })
}

/**
 * Unlike the material, the pill is cleared without counting what is left, so each transfer starts
 * from a new choice.
 */
function transfer(choices: Choices): void {
  act(save => destiny.zhuanLing(save, choices.zlCode), { ...ATTEMPT, onDone: () => (choices.zlCode = EMPTY) })
}

/**
 * The left figure comes from the save, the right one from the summary's total after `apply`.
 * Without a picture path the figure stands alone.
 */
function powerCard(save: Save, { zhanLiTotal }: destiny.NatalSummary): Block {
  const power = `战力 ${fmtZl(destiny.zhanLiOf(save))} / ${fmtZl(apply(save, 'destiny', zhanLiTotal))}`
  const path = benMingPicture(save)
  const figure = text(power, { size: SIZE.big, bold: true, color: INK.gold, fit: true })
  return card({}, across(path && picture(path, 120), figure, [], GAP.apart))
}

/**
 * `wxs` and `chongStr` share the element order of WuXing and WU_XING_COLORS; one index `wx` reads
 * all four. An element with no layers is greyed with a dash. The title gains its suffix once `min`
 * is above 0, so a `min` of 3 ends in +3.
 */
function realmCard({ name, min, wxs, chongStr, perStr, zl, acZl }: destiny.NatalRow): Block {
  const elements = wxs.map((layers, wx) =>
    layers > 0
      ? { label: `${WuXing[wx]} ${chongStr[wx]}`, fill: GROUND.warm, color: WU_XING_COLORS[wx], bold: true }
      : { label: `${WuXing[wx]} —`, ...GREYED },
  )
  return card({ title: min > 0 ? `${name}+${min}` : name, right: `战力比例 ${perStr}`, gap: 8 }, [
    cells(elements, { height: 52, size: SIZE.note }),
    note(`战力 ${fmtZl(zl)} / ${fmtZl(acZl)}`, { color: INK.text }),
  ])
}

/** What is chosen, or the word for nothing; and what it would do. */
function chosen(code: ItemCode, none: string, effect: string): Block {
  // Nothing chosen takes the caller's word and pale ink without asking getGoods. An empty `effect`
  // adds no second line.
  const { name, color } = isEmpty(code) ? { name: none, color: INK.weak } : getGoods(code)
  return card(
    { fill: GROUND.quiet, pad: 14 },
    stack([text(name, { bold: true, color }), effect && note(effect)], 2),
  )
}

/**
 * `highest` sets both the title and the list of materials, so the picker keeps to the limit the
 * title names. At 0 the title asks for a higher realm instead.
 */
function refinePanel(save: Save, natal: destiny.Natal, choices: Choices): Block {
  const code = choices.matCode
  const highest = destiny.maxRefineTier(natal, djjOf(save))
  const title =
    highest > 0 ? `祭炼（材料境界即增长境界，最高${_levelStr[highest]}）` : '祭炼（需先提升自身境界）'
  const effect = isEmpty(code) ? '' : `可随机增加${realmOf(code)}${destiny.chongShuOf(code)}重五行属性`
  const choose = () =>
    pick(save, '选择祭炼材料', destiny.materialsFor(save, highest), next => (choices.matCode = next))
  return card({}, [
    across([], text(title, { ...TITLE, fit: true }), link('选择材料', choose)),
    chosen(code, '祭炼材料(无)', effect),
    button('祭炼', () => refine(choices), GOLD),
  ])
}

function transferPanel(save: Save, natal: destiny.Natal, choices: Choices): Block {
  const code = choices.zlCode
  const effect = isEmpty(code)
    ? '只列出可提升的境界对应转灵丹（需连续已祭炼且五行齐聚）；丹药品阶即目标境界'
    : `提升${realmOf(code)}部分战力比例（该境界需五行齐聚）`
  // Kept as a function so the bag is searched when the picker opens, not on each draw.
  const pills = () => destiny.zhuanLingDans(save, 0, destiny.eligibleJJ(natal))
  const choose = () => pick(save, '选择转灵丹', pills(), next => (choices.zlCode = next))
  return card({ title: '转灵', right: link('选择转灵丹', choose) }, [
    chosen(code, '转灵丹(无)', effect),
    button('转灵', () => transfer(choices)),
  ])
}

/**
 * The record is parsed once per draw and shared by the summary and both panels, so they show the
 * same state.
 */
export function refining(save: Save, choices: Choices): Blocks {
  const natal = destiny.fromStr(save.benMing)
  const all = destiny.summary(natal)
  const none = card({ greyed: true }, note('尚未祭炼，选择材料后即可祭炼对应境界', { align: 'center' }))
  return [
    powerCard(save, all),
    note(RULES.join('')),
    all.count > 0 ? list(all.rows.map(realmCard)) : none,
    refinePanel(save, natal, choices),
    transferPanel(save, natal, choices),
  ]
}
