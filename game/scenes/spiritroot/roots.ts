// The first tab: ten roots in three groups, each with the value that waits to be stabilised.
import {
  djjOf,
  lingGenOverBonus,
  lingGenOverDaoYunDjj,
  lingGenOverDjj,
  XianLingGen,
  xianLingDjj,
  YiLingGen,
} from '../../core/config'
import { getJiYuan } from '../../core/economy'
import { pct } from '../../core/probnote'
import type { Save } from '../../core/save'
import { num } from '../../core/unit'
import {
  CHONGSU_COST,
  GROUPS,
  type Group,
  mainRoot,
  pendingVals,
  type RootPill,
  type RootRow,
  rowsOf,
  sldInfo,
} from '../../pkgPlay/core/spirit'
import {
  type Block,
  type Blocks,
  button,
  card,
  columns,
  GAP,
  GOLD,
  GROUND,
  INK,
  inset,
  note,
  PLAIN,
  RADIUS,
  stack,
  TITLE,
  text,
} from '../../screen'
import { WU_XING_COLORS, YI_LING_COLOR } from '../../ui/colors'
import { onChongSu, onSld, onWenGu, showRates } from './flows'
import { st } from './state'

/**
 * Plain text with its numbers written in, so a changed rule has to be changed here by hand as
 * well. The last line's formula by example: roots at 120% and 130%, the rest at 100% or less, give
 * (20 + 30) ÷ 5 = 10, so the gains are multiplied by 1.10.
 */
const HELP = [
  '· 斗法按最强灵根百分比差值加成 / 减免；重塑需稳固后才对突破与斗法生效。',
  '· 异灵根（风 / 雷 / 冰）与仙灵根（寰宇 / 宙光）逐条独立储存、可同时持有；斗法主灵根取「仙 > 异 > 五行最强」，同类内取最高值。',
  '· 突破的灵根门槛取五行与异灵根的较高值；真仙境起服仙灵丹有 1/2 概率凝聚仙灵根（对五行 ×2、对异灵根 ×1.5）。',
  '· 转灵丹：把同类两条灵根的已生效数值互换（含尚未获得的那条）；不产生待稳固，也不清空已重塑尚未稳固的结果。',
  '· 炼化虚空灵气（炼虚期起）：各条灵根超过 100% 的部分求和 ÷ 5 = 加成%；打坐的修为与道龄、每日悟道的机缘、仙界道行丹所得修为各 ×(1 + 加成/100)，不封顶；真仙境起亦增道韵获取量。',
]

function voidQi(save: Save): Block {
  const djj = djjOf(save)
  const bonus = lingGenOverBonus(save)
  // The realm is tested before the bonus, so a player below it reads that the effect is not open,
  // whatever the roots add up to.
  if (djj < lingGenOverDjj) return note('炼化虚空灵气 未开启（炼虚期起）')
  if (bonus <= 0) return note('炼化虚空灵气 +0%（灵根未超 100%）')
  // The third gain is named only from its own, separately configured realm on; between the two
  // thresholds the line lists two gains.
  const raises = djj >= lingGenOverDaoYunDjj ? '打坐 / 悟道 / 道韵加成' : '打坐 / 悟道加成'
  return note(`炼化虚空灵气 +${pct(bonus)}（${raises}）`, { bold: true, color: INK.gold })
}

function status(save: Save): Block {
  const { label, val } = mainRoot(save)
  const line = `最强灵根 ${label}：${val}%\u3000当前机缘 ${num(save, getJiYuan(save))}`
  return card({ gap: GAP.tight }, [text(line, { ...TITLE, color: INK.gold, fit: true }), voidQi(save)])
}

/** Low enough for all ten to be in view together with the buttons, on the smallest phone too. */
function rootRow({ group, dex, name, val }: RootRow, pending: number): Block {
  // A root of the five elements counts as owned even at 0 and then shows 0%. A variant or immortal
  // root at 0 reads 未得 in the weak colour.
  const owned = group === 'wu' || val > 0
  const rainbow = owned && group === 'xian'
  // dex picks the colour within the five elements, so it has to match the order of WU_XING_COLORS.
  // The other two groups share one colour.
  const nameColor = !owned ? INK.weak : group === 'wu' ? WU_XING_COLORS[dex] : YI_LING_COLOR
  // Gold starts above 100: a root at exactly 100% keeps the normal text colour, one at 101% turns
  // gold.
  const valueColor = !owned ? INK.weak : val > 100 ? INK.gold : INK.text
  const parts = [
    text({ text: name, rainbow }, { ...TITLE, color: nameColor }),
    text({ text: owned ? `${val}%` : '未得', rainbow }, { bold: owned, color: valueColor }),
    pending > 0 && text(`→ ${pending}%`, { bold: true, color: INK.good, align: 'right' }),
  ]
  // The same test that adds the arrow warms the card. A pending value of 0 therefore means that
  // nothing waits, and the row looks plain.
  const look = { pad: GAP.tight, radius: RADIUS.control, fill: pending > 0 ? GROUND.warm : GROUND.card }
  return card(look, inset(columns(parts, { shares: [1, 3, 2] }), GAP.near, 0))
}

function rootGroup(save: Save, group: Group): Block {
  const pending = pendingVals(save, group)
  // Pending values are looked up by the root's dex, not by its place in the list, so they stay
  // with the right root even if rowsOf changes its order.
  const rows = rowsOf(save, group).map(root => rootRow(root, pending[root.dex]))
  return stack(rows, GAP.tight)
}

function deedOf({ mode, tier }: RootPill): string {
  // The tier is compared with the same threshold as in the question that follows the tap, so the
  // button and the question name the same kind of root.
  if (mode === 'yiling') return tier >= xianLingDjj ? '凝练仙灵根' : '凝练异灵根'
  return mode === 'zhuanling' ? '转灵' : '重塑灵根'
}

function actions(save: Save, pill: RootPill): Block {
  const all = [
    button(`${deedOf(pill)}（${num(save, CHONGSU_COST)}机缘）`, () => onChongSu(save, pill), GOLD),
    button(`辅助灵丹：${pill.name}`, () => onSld(save), PLAIN),
    button('稳固灵根', () => onWenGu(save)),
    button('概率', showRates, PLAIN),
  ]
  // Two to a line: the deed beside its pill, then stabilising beside the chances. Reordering the
  // array changes these pairs.
  return columns(all, { count: 2 })
}

function capNote({ mode, cap }: RootPill): Block {
  // A condensing pill leaves before its cap is looked at. For the other modes a cap of 100 gives
  // the plain note and anything higher the gold one.
  if (mode === 'yiling') {
    return note(
      '异灵丹 / 仙灵丹的结果先入待稳固，稳固后只覆盖那一条根（同类其余各条不动）；凝聚异 / 仙灵根后五行数值保留但斗法不再生效',
    )
  }
  if (cap <= 100) return note('本次灵根上限 100%（首世不用金丹及以上塑灵丹时）')
  return note(
    `本次灵根上限 ${cap}%：重塑可超出 100%；稳固后已生效的 >100% 项逐项保留（不被更低新值覆盖），可多次塑灵让五行灵根都超 100%`,
    { color: INK.gold },
  )
}

function swapNote(): Block {
  const groups = `五行、${YiLingGen.join(' / ')}、${XianLingGen.join(' / ')}`
  return note(
    `转灵：把同一类的两条灵根互换已生效数值（${groups}各自成组，跨类不可换）；不产生待稳固，也不影响已重塑尚未稳固的结果`,
    { color: INK.gold },
  )
}

export function roots(save: Save): Blocks {
  // Looked up afresh at each drawing and then shared, so the deed's label, the pill's name and the
  // notes below all describe one and the same pill.
  const pill = sldInfo(st.sldCode, save)
  return [
    status(save),
    note(HELP.join('\n')), // set close, so that all four buttons are in view on a usual phone
    GROUPS.map(group => rootGroup(save, group)),
    actions(save, pill),
    card({ gap: GAP.tight }, [note(pill.note), capNote(pill), pill.mode === 'zhuanling' && swapNote()]),
  ]
}
