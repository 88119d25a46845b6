// 超脱道果: what karma buys, and the one refund of a cycle.
import { gongChiPer } from '../../core/config'
import type { Save } from '../../core/save'
import { type FruitRow, refundAll, select, type TranscendInfo } from '../../core/transcend'
import { inMortalUnits } from '../../core/unit'
import {
  ask,
  type Block,
  type Blocks,
  button,
  card,
  GROUND,
  INK,
  itemRow,
  note,
  PLAIN,
  refused,
} from '../../screen'
import { actAndCheck } from './common'

function askFruit({ id, kind, name, tier, mode, cost, note: effect }: FruitRow, tp: number): void {
  const verb = mode === 'up' ? '升档' : kind === 'quan' ? '承继' : '兑换'
  const price = cost > 0 ? `需 ${cost} 因果（现有 ${tp}）` : `不耗因果（现有 ${tp}）`
  const deal =
    mode === 'up' ? `升到第 ${tier + 1} 档${price}，升后跨周目保留` : `${price}，得第 1 档、跨周目保留`
  ask({
    title: `${verb} · ${name}`,
    content: `${effect}。${deal}。是否${verb}？`,
    okText: verb,
    cancelText: '再想想',
    onOk: () => actAndCheck(save => select(save, id), 2400),
  })
}

function statusOf({ mode, cap, cost, can }: FruitRow): string {
  if (mode === 'full') return cap > 1 ? '已满档' : '已得'
  if (mode === 'pick' && cost <= 0) return '可兑 · 免费'
  if (!can) return `因果不足 · ${cost}`
  return mode === 'pick' ? `可兑 · ${cost}` : `升档 · ${cost}`
}

function fruitRow(fruit: FruitRow, tp: number): Block {
  const { name, tier, cap, owned, can } = fruit
  const color = owned ? INK.good : can ? INK.purple : INK.weak
  return itemRow({
    name: cap > 1 && tier > 0 ? `${name} 第 ${tier} / ${cap} 档` : name,
    color,
    right: statusOf(fruit),
    rightColor: color,
    note: fruit.note,
    fill: can ? GROUND.warm : undefined,
    onTap: can && (() => askFruit(fruit, tp)),
  })
}

/** The fortune of a new life is a mortal's. */
function withUnit(save: Save, fruit: FruitRow): FruitRow {
  return fruit.group === 'tianYuan' ? { ...fruit, note: inMortalUnits(save, fruit.note) } : fruit
}

function askRefund({ open, refundBack }: TranscendInfo): void {
  if (refused([!open && '需晋升道祖境，方可退换全部道果...'], 2400)) return
  ask({
    title: '退换全部道果',
    content: `清空已得道果与权柄档位、返还全部已花因果 ${refundBack}，体质 / 灵宠 / 仙宝自选一并作废。本周目限 1 次，是否退换？`,
    okText: '退换',
    cancelText: '再想想',
    onOk: () => actAndCheck(refundAll, 2600),
  })
}

function refund(info: TranscendInfo): Blocks {
  const { open, refundable, refundUsed, refundBack } = info
  const aside = (words: string) => note(words, { align: 'center' })
  if (!refundable) return refundUsed && aside('本周目已退换过一次（新一世晋至道祖境可再退换）')
  const label = open ? `退换全部道果 · 返还 ${refundBack} 因果` : '退换全部道果 · 需晋道祖境'
  return [
    button(label, () => askRefund(info), { ...PLAIN, greyed: !open }),
    aside('本周目限 1 次；弟子资质加成不回收'),
  ]
}

export function fruitTable(save: Save, info: TranscendInfo): Block {
  const { fruits, fruitTotal, options, tp, quanTotal } = info
  return card({ title: `超脱道果（已得 ${fruits} / ${fruitTotal}）` }, [
    note('以因果兑取下列道果，得者跨周目保留，新世开局便见其效。多档道果逐档取得，升满不可再选。'),
    options.map(fruit => fruitRow(withUnit(save, fruit), tp)),
    note(
      '权柄四柄先承继（得第 1 档）再逐档升；能至几档，只看因果厚薄。本世仙职同名再受只加当周目效果、不改本表档位。',
    ),
    note(
      `承自道果的每一柄另启「天人共敕」：仙德与宗门／仙府事务经验各 +${gongChiPer}%，四柄齐备 +${gongChiPer * quanTotal}%。`,
    ),
    refund(info),
  ])
}
