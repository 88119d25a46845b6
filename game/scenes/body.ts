// 道体修炼: the five tiers of the body; on the second tab its divine refinement and the talent physique.
import { mainName, OPEN_DJJ, zhanLiOf } from '../core/body'
import { djjOf } from '../core/config'
import { fmtZl } from '../core/items'
import type { Save } from '../core/save'
import { isOpen as physiqueOpen } from '../core/xianTi'
import * as shenqi from '../overlay/shenqi'
import { type Blocks, balance, empty, Screen, scrollToTop, tabs } from '../screen'
import { inheritedPhysique, physique } from './body/physique'
import { tiers } from './body/tiers'
import { refinement } from './shared/refinement'

const TAB_NAMES = ['炼体', '玄功九转']
const TIERS = 0
const REFINEMENT = 1

/**
 * Handed whole to the refinement tab, which shares pick with this scene. showTab empties pick, so
 * no choice is carried from one tab or visit to the next.
 */
const st = { tab: TIERS, pick: '' }

function showTab(tab: number): void {
  Object.assign(st, { tab, pick: '' })
  scrollToTop()
}

function page(save: Save): Blocks {
  // Too low a realm gets no tab bar at all, whatever st.tab holds; an inherited physique is still
  // shown if there is one.
  if (djjOf(save) < OPEN_DJJ) return [empty('达到炼气期后开启...'), inheritedPhysique(save)]
  // A tap on the tab already open does nothing, which keeps its pick and its scroll position.
  const bar = tabs(TAB_NAMES, st.tab, tab => tab !== st.tab && showTab(tab))
  if (st.tab === TIERS) return [bar, tiers(save)]
  return [bar, refinement(save, 'body', st), physiqueOpen(save) ? physique(save) : inheritedPhysique(save)]
}

export default Screen({
  name: 'body',
  state: st,
  title: save => (physiqueOpen(save) ? '道体觉醒' : '道体修炼'),
  layers: [shenqi],
  notice: save => st.tab === REFINEMENT && physiqueOpen(save) && 'xianTi',
  // Each entry sets the tab anew: the second once the physique is open, otherwise the first.
  enter: (_, save) => showTab(physiqueOpen(save) ? REFINEMENT : TIERS),
  blocks: save => [
    balance(`当前体质：${mainName(save)}\u3000战力加成：${fmtZl(zhanLiOf(save))}`),
    page(save),
  ],
})
