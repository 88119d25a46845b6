// 炼体: a card for each of the five tiers, with what its next level costs.
import { type BodyRow, info, upgrade } from '../../core/body'
import { fmtZl } from '../../core/items'
import type { Save } from '../../core/save'
import {
  act,
  type Block,
  type Blocks,
  button,
  card,
  divider,
  flow,
  GAP,
  GOLD,
  GREYED,
  INK,
  note,
  row,
  text,
} from '../../screen'

/**
 * dex is the row's own key from info and tells upgrade which tier is meant; the place of the card
 * on the page plays no part.
 */
function levelUp(dex: number): void {
  act(save => upgrade(save, dex), { write: 'always', ms: 2500 })
}

/**
 * A material in the bag is bold and in its own colour, a missing one grey. canUp changes only the
 * look of the button: the tap still goes to upgrade, which decides.
 */
function tierCard({ dex, name, level, cap, zhanLi, targetName, mats, canUp, limitMsg }: BodyRow): Block {
  const materials = mats.map(mat =>
    note(mat.name, { color: mat.have ? mat.color : GREYED.color, bold: mat.have }),
  )
  return card({ title: name, right: `等级 ${level} / 上限 ${cap}` }, [
    row(text(`战力 ${fmtZl(zhanLi)}`, { color: INK.gold }), note(`下一阶：${targetName}`)),
    mats.length > 0 && [divider, flow(materials, GAP.near)],
    limitMsg && note(limitMsg, { color: INK.bad }),
    button('开始炼体', () => levelUp(dex), { ...GOLD, greyed: !canUp, height: 64 }),
  ])
}

export function tiers(save: Save): Blocks {
  return [
    note('五阶体魄逐级递进：灵体不超过自身境界，王/道/圣/仙 不高于前一阶；以法宝丹药淬炼体质'),
    info(save).map(tierCard),
  ]
}
