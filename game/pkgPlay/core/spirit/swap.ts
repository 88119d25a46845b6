// 转灵: two roots of a group trade their values. What waits to be stabilised is left alone, so an old value can be
// moved out of a new one's way.
import { _levelStr, djjOf } from '../../../core/config'
import { gainJiYuan, spendJiYuan } from '../../../core/economy'
import { removeFromBag } from '../../../core/items'
import { done, type Refusal, type Result, refuse } from '../../../core/result'
import type { ItemCode, Save } from '../../../core/save'
import { sldInfo } from './pills'
import { CHONGSU_COST } from './reshape'
import { ensure, GROUP_NAME, GROUPS, type Group, type RootRow, rowsOf, setElements, valsOf } from './roots'

type RootPlace = Pick<RootRow, 'group' | 'dex'>

interface Swapped {
  group: Group
  from: RootRow // with their new values
  to: RootRow
}

/**
 * Besides a missing place this turns away an unknown group name, which `rowsOf` could not look up.
 */
const hasGroup = (place?: RootPlace | null): place is RootPlace => !!place && GROUPS.includes(place.group)

/**
 * A fraction is rounded down, and a place outside the group gives undefined, which both callers
 * check.
 */
function rootAt(save: Save, { group, dex }: RootPlace): RootRow | undefined {
  return rowsOf(save, group)[Math.floor(dex)]
}

/** The roots of its group that have another value. */
export function zhuanLingTos(save: Save, from?: RootPlace | null): RootRow[] {
  const start = hasGroup(from) && rootAt(save, from)
  return start ? rowsOf(save, start.group).filter(root => root.val !== start.val) : []
}

/**
 * A root is offered if it has a partner of another value, so 0 counts too: with 210, 0 and 0 all
 * three appear, with three equal values none.
 */
export function zhuanLingFroms(save: Save): RootRow[] {
  const roots = [...rowsOf(save, 'wu'), ...rowsOf(save, 'yi'), ...rowsOf(save, 'xian')]
  return roots.filter(root => zhuanLingTos(save, root).length > 0)
}

/**
 * Gives back what `zhuanLing` has just taken, so it may only follow a successful `spendJiYuan`.
 */
function refund(save: Save, msg: string): Refusal {
  gainJiYuan(save, CHONGSU_COST, '转灵退回')
  return refuse(msg)
}

/**
 * Both rows were read before the swap and keep their old values, so neither write disturbs the
 * other. `vals` is a copy and counts only once written back.
 */
function exchange(save: Save, a: RootRow, b: RootRow): void {
  const vals = valsOf(save, a.group)
  vals[a.dex] = b.val
  vals[b.dex] = a.val
  if (a.group === 'wu') setElements(save, 'cur', vals)
  else ensure(save, a.group).vals = vals
}

/**
 * Refusals that cost nothing come first. Once the fortune is spent, each failure must go through
 * `refund`; the pill is taken last, so it never has to be returned.
 */
export function zhuanLing(
  save: Save,
  sldCode: ItemCode,
  from?: RootPlace | null,
  to?: RootPlace | null,
): Result<Swapped> {
  const pill = sldInfo(sldCode, save)
  const djj = djjOf(save)
  if (pill.mode !== 'zhuanling') return refuse('请先选择一颗转灵丹...')
  if (!hasGroup(from) || !hasGroup(to)) return refuse('请选择需要互换的两条灵根...')
  if (from.group !== to.group)
    return refuse(`只能互换同一类灵根（${Object.values(GROUP_NAME).join(' / ')}）...`)
  const a = rootAt(save, from)
  const b = rootAt(save, to)
  if (!a || !b || a.dex === b.dex) return refuse('请选择同类中两条不同的灵根...')
  if (a.val === b.val) return refuse(`两条灵根数值相同（${a.val}%），无需转灵...`)
  if (!spendJiYuan(save, CHONGSU_COST, '转灵')) return refuse('机缘不足，转灵失败...')
  if (pill.tier !== djj) return refund(save, `需消耗${_levelStr[djj]}转灵丹，转灵失败...`)
  if (!removeFromBag(save, sldCode, 1)) return refund(save, '转灵丹不足，转灵失败...')

  exchange(save, a, b)
  // `a` and `b` still hold the old values, hence the crossing: 210 and 0 are reported as 0 and
  // 210.
  return done(`转灵成功：${a.label} ${b.val}%、${b.label} ${a.val}%`, {
    group: a.group,
    from: { ...a, val: b.val },
    to: { ...b, val: a.val },
  })
}
