// 讨伐妖魔, in the immortal world 镇压劫余: the hunt. A tap on an entry is one attack; the week's damage adds up.
import { attack, type HuntView, info, type Target } from '../core/boss'
import { djjOf } from '../core/config'
import { overOpen } from '../core/npc'
import type { Save } from '../core/save'
import { isXian } from '../core/unit'
import { deWord } from '../core/xianYu'
import {
  act,
  type Block,
  bar,
  card,
  empty,
  GAP,
  INK,
  ink,
  list,
  note,
  row,
  Screen,
  SIZE,
  scrollToTop,
  stack,
  store,
  TITLE,
  TOAST,
  text,
} from '../screen'
import { opened } from '../ui/loop'
import { eventCard } from './shared/discipleCard'
import { withEmblem } from './shared/emblem'

/**
 * Empty values until refresh copies the result of info over them. The object itself stays the
 * same, because the screen holds it as its state.
 */
const st: HuntView = { xian: false, left: 0, dailyMax: 0, bosses: [] }

/**
 * idx is the target's own number, which attack expects, not its position in the list.
 */
function onAttack(idx: number): void {
  act(save => attack(save, idx), {
    onDone: ({ fired }) => fired && opened(), // the youth's card comes under the finger
    refresh: 'done',
    // A win that also fires the youth's event stays up 3200 ms, an ordinary one 3000. A refusal
    // over the realm gets 2500 and any other 2200.
    ms(result) {
      if (result.ok) return result.fired ? 3200 : 3000
      return result.reason === 'realm' ? 2500 : 2200
    },
  })
}

function tip(save: Save): Block {
  const allowance = `今日剩余${st.xian ? '镇压' : '讨伐'} ${st.left} / ${st.dailyMax} 次`
  // Used in the mortal wording alone; the immortal rules speak of layers and have no place for it.
  const ahead = overOpen(djjOf(save)) ? '；自身大圆满后可提前讨伐下一境界' : ''
  const rules = st.xian
    ? '（额度由仙职与天时决定）；劫域共五层，层越深血量越厚、奖励越好，四 / 五层每次耗 2 次额度；' +
      `镇杀得道纹玉·仙宝碎片，未镇压按伤害占比得${deWord(save)}；劫抗可转为此处战斗减伤`
    : `（列出自身境界及以下的妖魔${ahead}，均为该境界大圆满巅峰战力）；` +
      '未击杀按伤害占比给奖，击杀额外给奖'
  const color = st.left > 0 ? INK.gold : INK.weak
  return card({}, note([{ text: allowance, ...TITLE, color }, rules]))
}

/**
 * Remarks that do not apply are false and are filtered out, so no stray dot is left. An immortal
 * target of layer 4 with cost 2 gives （劫域·4层·耗2次）; a mortal one with cost 1 and no over gives an
 * empty string.
 */
function hpNote({ xian, layer, cost, over }: Target): string {
  const remarks = [xian && `劫域·${layer}层`, cost > 1 && `耗${cost}次`, over && '越境'].filter(Boolean)
  return remarks.length > 0 ? `（${remarks.join('·')}）` : ''
}

/**
 * The whole card is the attack button, with no question before the blow. pct is in hundredths
 * while the bar wants a part of one, so 37 becomes 0.37. The emblem is chosen by the first
 * character of wx.
 */
function entryCard(foe: Target): Block {
  const tally = `${foe.xian ? '已镇杀' : '已击杀'} ${foe.kills} 次`
  const facts = [
    row(text(foe.name, { ...TITLE, color: INK.bad, fit: true }), note(`${foe.wx} · ${foe.jj}`)),
    row(`战力 ${foe.zl}`, ink(tally, foe.kills > 0 ? INK.gold : INK.weak), { size: SIZE.note }),
  ]
  const wounds = row(
    note(`血量 ${foe.hpStr}${hpNote(foe)}`, { color: foe.over ? INK.bad : INK.weak, fit: true }),
    note(`本周累计伤害 ${foe.dmgStr}（${foe.pct}%）`, { color: INK.bad }),
  )
  return card({ onTap: () => onAttack(foe.idx) }, [
    withEmblem(foe.wx[0], facts),
    stack([wounds, bar(foe.pct / 100, { color: INK.bad, height: 10 })], GAP.tight),
  ])
}

export default Screen({
  name: 'boss',
  state: st,
  title: save => (isXian(save) ? '镇压劫余' : '讨伐妖魔'),
  bareUnder: [TOAST],
  refresh(save) {
    // Must be taken before info runs, since info may put a new record in its place. The comparison
    // is by identity: a record altered in place would count as unchanged and not be stored.
    const recorded = save.boss
    Object.assign(st, info(save))
    if (save.boss !== recorded) store() // a new day or week has begun
    scrollToTop()
  },
  blocks: save => [
    eventCard(save, 'boss'),
    tip(save),
    st.bosses.length > 0
      ? list(st.bosses.map(entryCard))
      : empty(st.xian ? '暂无可镇压的劫余（需先提升境界）' : '暂无可讨伐的妖魔（需先提升境界）'),
  ],
})
