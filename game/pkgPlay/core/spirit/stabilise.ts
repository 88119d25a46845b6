// 稳固: putting in force what a reshape drew, and the questions that keep a player from losing the better root.
import { done, type Result, refuse } from '../../../core/result'
import type { Save } from '../../../core/save'
import {
  dropPend,
  ensure,
  mainRoot,
  normVals,
  pendOf,
  RARE_GROUPS,
  type RootRow,
  rowOf,
  rowsOf,
  type Strongest,
  setElements,
  strongest,
  valsOf,
} from './roots'

/** An element above this is never lowered again. */
const KEPT_ABOVE = 100

/** What waits, in the order of the groups; five elements stand as their strongest. Only old saves hold several. */
function waiting(save: Save): RootRow[] {
  const { dex, v } = strongest(save, true)
  const rare = RARE_GROUPS.map(group => {
    const { idx, val } = pendOf(save, group)
    return rowOf(group, idx, val)
  })
  return [rowOf('wu', dex, v), ...rare].filter(root => root.val > 0)
}

const rootText = ({ label, val }: RootRow) => `${label}${val}%`
const drawnText = (root: RootRow) => (root.group === 'wu' ? '已重塑出' : '已凝聚出') + rootText(root)

function keepOverCap(drawn: number[], cur: number[]): number[] {
  return drawn.map((val, dex) => (cur[dex] > KEPT_ABOVE ? Math.max(val, cur[dex]) : val))
}

/** Answers with the root to tell of: of the elements, the one that is now the strongest. */
function putInForce(save: Save, root: RootRow): RootRow {
  if (root.group !== 'wu') {
    ensure(save, root.group).vals[root.dex] = root.val
    dropPend(save, root.group)
    return root
  }
  setElements(save, 'cur', keepOverCap(normVals(save.lingGen.max, 'wu'), valsOf(save, 'wu')))
  setElements(save, 'max', [])
  const { dex, v } = strongest(save)
  return rowOf('wu', dex, v)
}

export function wenGu(save: Save): Result<{ best: Strongest }> {
  const roots = waiting(save).map(root => putInForce(save, root))
  if (roots.length === 0) return refuse('请先重塑灵根...')
  const best = roots[0].group === 'wu' ? strongest(save) : { v: 0, dex: 0 }
  return done(roots.map(root => `稳固成功！${rootText(root)} 已生效`).join('；'), { best })
}

/** The question before stabilising, which compares with the main root across the groups; '' when nothing waits. */
export function wenGuText(save: Save): string {
  const main = mainRoot(save)
  const parts = waiting(save).map(root => {
    if (root.val >= main.val) return drawnText(root)
    return `${root.group === 'wu' ? '重塑' : '凝聚'}${root.name}灵根${root.val}%比当前${rootText(main)}更加驳杂`
  })
  return parts.length > 0 ? `${parts.join('，')}，是否稳固灵根？` : ''
}

/** The first of the weakest roots that are owned. */
function minOf(roots: RootRow[]): RootRow | undefined {
  const owned = roots.filter(root => root.val > 0)
  return owned.find(root => owned.every(other => other.val >= root.val))
}

/** The question before a reshape that would throw away something better than its group's weakest; else ''. */
export function confirmText(save: Save): string {
  const root = waiting(save).pop()
  if (!root) return ''
  const weakest = minOf(rowsOf(save, root.group))
  if (weakest && root.val <= weakest.val) return ''
  return `${drawnText(root)}${weakest ? `（当前最低${rootText(weakest)}）` : ''}，是否要继续重塑灵根？`
}

export function needConfirm(save: Save): boolean {
  return confirmText(save) !== ''
}
