// The cave's first tab: five buildings, and the field in which materials grow.
import { _levelStr } from '../../core/config'
import { wholePercent } from '../../core/numbers'
import type { Save } from '../../core/save'
import { isXian, num } from '../../core/unit'
import * as farm from '../../pkgWorld/core/farm'
import {
  across,
  ask,
  type Block,
  type Blocks,
  balance,
  bar,
  button,
  card,
  chips,
  columns,
  GAP,
  GREYED,
  GROUND,
  heading,
  INK,
  ink,
  list,
  note,
  notes,
  PLAIN,
  SIZE,
  stack,
  text,
} from '../../screen'
import { type CaveStage, DONG_TIAN_BUILD_COLORS, qualityColor } from '../../ui/colors'
import { work } from './work'

const GREEN = { fill: INK.good }

/**
 * One duration serves a success and a refusal alike; the actions below pass a second, shorter one
 * for the refusal.
 */
const onUpgrade = (idx: number) => work(save => farm.upgrade(save, idx), 2400)
const onSow = (dex: number) => work(save => farm.sowKind(save, dex), 2500, 2200)
const onGrow = (idx: number) => work(save => farm.growOne(save, idx), 2500, 2200)
const onGrowAll = () => work(farm.growAll, 2500, 2200)

function onRemove({ idx, name }: farm.SlotRow): void {
  ask({
    title: '移除种植物',
    content: `确定移除「${name}」？已投入的种子与培育不再返还，其余灵田将自动上移。`,
    okText: '移除',
    // idx is a place in the field and not a lasting name for the crop: as the question itself
    // says, the other plots move up after a removal.
    onOk: () => work(save => farm.removeCrop(save, idx), 2200),
  })
}

function jyCost(save: Save, cost: number): string {
  // Below the immortal realm the exact number is shown, with a comma before each group of three
  // digits counted from the right: 1234567 becomes 1,234,567. The \B keeps 123456 from starting
  // with a comma.
  return isXian(save) ? num(save, cost) : String(cost).replace(/\B(?=(\d{3})+$)/g, ',')
}

function buildingCard(save: Save, building: farm.BuildingRow, djj: number, stage: CaveStage): Block {
  const { idx, name, lv, cost, state } = building
  const fifth = idx === farm.XUANPU_INDEX
  const open = state === 'open'
  // One text for each state, picked by the state at the end. All five are built each time, so each
  // must be computable in every state.
  const label = {
    full: '已满级',
    cap: `${_levelStr[djj]}上限`,
    locked: '未解锁',
    realm: `需${_levelStr[farm.BUILD_OPEN_DJJ]}`,
    open: `升级 ${jyCost(save, cost)}`,
  }[state]
  // Only a locked building greys its card, while the button below is grey in every state but open.
  // A building at its cap or at full level so keeps its colours.
  const greyed = state === 'locked'
  // The fifth building takes the colour of the cave's stage; the colour list is indexed only for
  // the others.
  const color = greyed ? GREYED.color : fifth ? stage.color : DONG_TIAN_BUILD_COLORS[idx]
  return card(
    { title: name, color: fifth ? INK.text : stage.ink, right: `Lv${lv}/${farm.BUILD_MAX_LV}`, greyed },
    [
      bar(lv / farm.BUILD_MAX_LV, { segments: farm.BUILD_MAX_LV, color, height: 10 }),
      button(label, open && (() => onUpgrade(idx)), { small: true, greyed: !open }),
    ],
  )
}

/** The whole card grows the crop, also where its button is grey. */
function cropCard(crop: farm.SlotRow, growMax: number): Block {
  const { idx, name, waterText, growText, qualityText, ripeness, canGrow } = crop
  // A crop that cannot be grown says so first. The count in growText is added only when more than
  // one growth a day is allowed, since with one it would tell nothing new.
  const label = !canGrow ? '今日已培育' : growMax > 1 ? `培育 ${growText}` : '培育'
  const words = stack(
    [
      text(name, { bold: true }),
      note([`进度 ${waterText} · `, ink(`${qualityText}品`, qualityColor(qualityText), true)]),
      bar(ripeness, { color: INK.good, height: 8 }),
    ],
    GAP.tight,
  )
  // The grow button has null for a handler because the card's onTap does the growing. The remove
  // button needs its own, as it leads to a question instead.
  return card(
    { onTap: () => onGrow(idx) },
    across([], words, [
      button('移除', () => onRemove(crop), { ...PLAIN, small: true, width: 96 }),
      button(label, null, { ...GREEN, small: true, width: 168, greyed: !canGrow }),
    ]),
  )
}

function emptyCard({ name, waterText }: farm.SlotRow): Block {
  return card({ title: name, right: `进度 ${waterText}`, greyed: true })
}

function field({ slots, emptyIdx, growMax }: farm.FarmInfo): Blocks {
  const crops = slots.filter(slot => slot.planted)
  // Counts crops that can still be grown today, not all that are planted: with five planted and
  // two already done, the button below offers +1 for three.
  const waiting = crops.filter(crop => crop.canGrow).length
  // Of the empty slots only the one at emptyIdx gets a card; any other gives false in its place in
  // the list.
  const slotCard = (slot: farm.SlotRow) =>
    slot.planted ? cropCard(slot, growMax) : slot.idx === emptyIdx && emptyCard(slot)
  // Growing all at once is offered only when the daily limit is above one and at least one crop is
  // waiting. With a limit of one, each card has to be tapped.
  return [
    heading('灵田', `在育 ${crops.length} 株 · 每株每日 ${growMax} 次`),
    growMax > 1 && waiting > 0 && button(`一键培育（${waiting} 株各 +1）`, onGrowAll, GREEN),
    list(slots.map(slotCard)),
  ]
}

function sowing({ sowLeft, sowMax }: farm.FarmInfo): Block {
  // With no sowing left the note takes the place of the choices, so no kind can be tapped.
  if (sowLeft === 0) return note(`今日播种已满（${sowMax}/${sowMax} 次），明日再来`, { align: 'center' })
  // A name's place in KIND_NAMES is the number that sowKind receives. Filtering or sorting the
  // names here would sow another kind than the one on the label.
  const kinds = farm.KIND_NAMES.map((label, dex) => ({ label, onTap: () => onSow(dex) }))
  return card({ chosen: true, fill: GROUND.card }, [
    text(`选择材料类型播种（今日 ${sowLeft}/${sowMax} 次）`, { bold: true, color: INK.onGold }),
    chips(kinds, { count: kinds.length, size: SIZE.body, height: 64 }),
  ])
}

function rules(save: Save, { sowMax, growMax }: farm.FarmInfo): Block {
  // The limits, rates and costs that are filled in come from the farm's constants and the current
  // state, but the harvest counts per realm are plain text and have to be kept in step by hand.
  return notes([
    `株数无上限；播种每日 ${sowMax} 次、每株每日培育 ${growMax} 次（多次培育须持仙职「造化」），成熟产出该槽所选类型材料` +
      '（剑材/衣材/冠材/履材/丹材），材料境界与成熟次数均按播种时境界（金丹及以下 1 次、元婴起每大境界 +1；真仙境起 1 次、之后每大境界 +2）；' +
      `每次培育 ${wholePercent(farm.QUAL_UP_RATE)}% 概率提升品质（黄→玄→地→天）`,
    `洞天建筑：元婴起可建前四座（元婴最高 Lv${farm.BUILD_HALF_LV}、化神起升满 ${farm.BUILD_MAX_LV} 级；${jyCost(save, farm.BUILD_LV_COST)} 机缘/级）；` +
      `前四座满级解锁第五座「${farm.BUILD_NAMES[farm.XUANPU_INDEX]}」（${jyCost(save, farm.XUANPU_LV_COST)} 机缘/级，概率提升种植境界）`,
  ])
}

/** `founding` stands below the buildings. */
export function farmTab(save: Save, stage: CaveStage, founding?: Blocks): Blocks {
  // One reading feeds the buildings, the field, the sowing and the rules, so their figures agree
  // within a drawing. After the founding the caller leaves out the founding argument, and its
  // place in the list is undefined.
  const cave = farm.info(save)
  return [
    balance(`机缘：${num(save, cave.jiYuan)}`, cave.stageInfo),
    heading('洞天建筑', '前四座满级解锁第五座'),
    columns(
      cave.buildings.map(building => buildingCard(save, building, cave.djj, stage)),
      { count: 2 },
    ),
    founding,
    field(cave),
    sowing(cave),
    rules(save, cave),
  ]
}
