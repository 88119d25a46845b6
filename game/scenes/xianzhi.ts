// 洪荒仙庭: the immortal court, where the player answers the roll-call, rises in post and takes authorities.
import type { Save } from '../core/save'
import { settleDeCap } from '../core/xianYu'
import { info, type PostInfo } from '../core/xianZhi'
import { type Blocks, card, empty, notes, resultPanel, Screen, store, tell } from '../screen'
import { authorities } from './xianzhi/authorities'
import { grade, holdings, promotion, rollCall, unlocks } from './xianzhi/post'
import { st } from './xianzhi/state'

/**
 * Builds the court's page from the sections for post and authorities. refresh settles surplus
 * virtue and then takes the snapshot that the sections read. Their actions report through
 * st.result, shown under them.
 */
const RULES = [
  '· 仙职以「累计仙德」擢升（门槛不消耗）；每级另设一条可达条件，逐级解锁、并非等时钟。',
  '· 境界上限：真仙境至「四品仙」，晋金仙境后方可续升；各级解锁见上方一览。',
  '· 仙德来源：仙域斗法 / 劫余 / 巡天，及本页「每日点卯」（另随道龄发放日俸）。',
  '· 仙职圆满（鸿蒙仙尊）后仙德已无出口：此后一切仙德产出、以及超出本级门槛的存量，一律折为道韵入账。',
]

/**
 * settleDeCap must run before info, or the page would show virtue that has just been folded away.
 * The save is stored at once only when something was folded.
 */
function refresh(save: Save): void {
  const folded = settleDeCap(save)
  if (folded > 0) {
    store()
    tell(`仙职圆满：超出品级门槛的仙德已折为道韵 +${folded}`, 2600)
  }
  st.info = info(save)
}

function sections(save: Save, post: PostInfo): Blocks {
  if (!post.open) return card({}, empty('需飞升仙界后方可入职仙职'))
  return [
    holdings(post),
    grade(post),
    promotion(save, post),
    rollCall(post),
    unlocks(post),
    authorities(save, post.quan),
  ]
}

export default Screen({
  name: 'xianzhi',
  state: st,
  title: '洪荒仙庭',
  // The message belongs to one visit, but st lives as long as the module.
  enter: () => (st.result = ''),
  refresh,
  entered: store,
  // Result and rules stand outside sections, so the rules can be read even before the court is
  // open.
  blocks: save => [st.info && sections(save, st.info), resultPanel(st.result), notes(RULES)],
})
