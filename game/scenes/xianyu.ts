// 仙域探索: the way through a layer of heaven, the destinations of the node that the player stands on, and the day's timing.
import { getJiYuan } from '../core/economy'
import type { Save } from '../core/save'
import { num } from '../core/unit'
import { type ExplorationInfo, info } from '../core/xianYu'
import * as shenqi from '../overlay/shenqi'
import {
  type Block,
  card,
  divider,
  figures,
  focused,
  INK,
  resultPanel,
  Screen,
  stack,
  store,
} from '../screen'
import { destinations } from './xianyu/destinations'
import { route } from './xianyu/route'
import { rules } from './xianyu/rules'
import { st } from './xianyu/state'
import { timing } from './xianyu/timing'

/**
 * Puts the exploration page together from its sections. Each refresh takes one snapshot of the
 * save into st.info, and the sections read that snapshot, so they agree with one another. A
 * journey's message reaches the page through st.result, which the destinations write.
 */
function holdings(save: Save, { daoYun, xianDe, xianBaoFrag, seal, sealNeed }: ExplorationInfo): Block {
  return card({ title: `机缘：${num(save, getJiYuan(save))}`, color: INK.gold }, [
    divider,
    figures([
      { label: '道韵', value: `${daoYun}` },
      { label: '仙德', value: `${xianDe}` },
      { label: '仙宝碎片', value: `${xianBaoFrag}` },
      { label: '仙印', value: `${seal}/${sealNeed}`, color: seal >= sealNeed ? INK.good : undefined },
    ]),
  ])
}

export default Screen({
  name: 'xianyu',
  state: st,
  title: '仙域探索',
  notice: () => 'xianyu',
  layers: [shenqi],
  // st belongs to the module and outlives the page, so the message of an earlier visit has to be
  // cleared here.
  enter: () => (st.result = ''),
  refresh: save => (st.info = info(save)),
  entered: store,
  // Before the first refresh st.info is undefined and no section is drawn. An empty result
  // likewise drops its block.
  blocks: save =>
    st.info && [
      holdings(save, st.info),
      route(st.info),
      destinations(save, st.info),
      timing(st.info.tianShi),
      st.result && focused(stack(resultPanel(st.result))),
      rules(st.info),
    ],
})
