// 天道赐福: packs of fortune, each to be claimed once.
import { type BlessingCard, blessLeft, blessList, claimBlessing } from '../../core/gift'
import type { Save } from '../../core/save'
import { isXian, num } from '../../core/unit'
import { act, type Block, button, GROUND, INK, itemRow, note, PURPLE, stack, tag, text } from '../../screen'
import { section } from './section'

/**
 * Lists the packs in one settings card and lets the player claim them. Each entry of `blessList`
 * becomes a row whose look, amount and button depend on its `claimed` flag. A tap goes through
 * `act`, which hands `claimBlessing` the save together with the pack's id.
 */
function amountOf(save: Save, blessing: BlessingCard): string {
  const { jiYuan, jiYuanXian, jiYuanPool: pool, claimed, given } = blessing
  if (claimed) return `机缘 +${num(save, given)}`
  // The first and last entries stand for the ends of the range, so the pool has to run from lowest
  // to highest.
  if (pool) return `机缘 +${num(save, pool[0])}~+${num(save, pool[pool.length - 1])}（随机）`
  // A missing or zero `jiYuanXian` falls back to `jiYuan`, even where `isXian` holds.
  return `机缘 +${num(save, (isXian(save) && jiYuanXian) || jiYuan)}`
}

function pack(save: Save, blessing: BlessingCard): Block {
  const { id, name, desc, claimed } = blessing
  const claim = () => act(held => claimBlessing(held, id))
  const amount = text(amountOf(save, blessing), {
    size: 24,
    bold: !claimed,
    color: claimed ? INK.weak : INK.bad,
  })
  return itemRow({
    name: [name, !claimed && tag('可领取')],
    note: stack([note(desc), amount], 2),
    greyed: claimed,
    fill: claimed ? undefined : GROUND.warm,
    buttons: button(claimed ? '已领取' : '领取', !claimed && claim, {
      small: true,
      ...PURPLE,
      greyed: claimed,
    }),
  })
}

export function blessings(save: Save): Block {
  return section(
    { title: '天道赐福', about: `可领取 ${blessLeft(save)} 个礼包，每个礼包每账户仅可领取一次` },
    blessList(save).map(blessing => pack(save, blessing)),
  )
}
