// 做减求空: the end game. Earn karma, buy dao fruits with it, and give up this life for the next.
import { check } from '../core/achieve'
import type { Save } from '../core/save'
import { info, markTip, needTip, reborn, type TranscendInfo } from '../core/transcend'
import {
  act,
  ask,
  askInTurn,
  type Block,
  button,
  CONFIRM,
  card,
  DANGER,
  divider,
  figures,
  INK,
  note,
  notes,
  PLAIN,
  refused,
  row,
  Screen,
  SIZE,
  scrollToTop,
  text,
} from '../screen'
import { flush, st } from './transcend/common'
import { duelPanel, tierTable } from './transcend/duel'
import { fruitTable } from './transcend/fruits'
import { showOverview } from './transcend/overview'
import { pastLives } from './transcend/pastLives'
import { pickers } from './transcend/pickers'

const ESSENTIALS = [
  '众生皆在因果之中，',
  '纵为道祖，亦不能外。',
  '此世所聚，终须放下；',
  '做减求空，方见本来。',
  '再修一世，再结一果，',
  '道果圆满，始得超脱。',
]

const RULES = [
  '· 超脱之劫只测输出：每日三引取最高，此世定档后计入因果。',
  '· 做减求空化尽此世一切，只余道果随身，无法恢复。',
  '· 随身择一与自选（体质 / 灵根 / 灵宠 / 仙宝）须晋至道祖境后方可选。',
]

/** Treasures are picked anew in every life, and one that is forgotten is lost. */
function forgotten({ xbTier, xbSlots }: TranscendInfo): string {
  const free = Math.min(xbTier, xbSlots.length) - xbSlots.filter(({ picked }) => picked).length
  return free > 0 ? `\n「仙宝伴生」尚可带走 ${free} 件仙宝，未勾选的将随此世化尽！` : ''
}

const farewells = (now: TranscendInfo) => [
  {
    title: '正式超脱（1/3）',
    content:
      '做减求空将化尽此世一切（境界 / 装备 / 物品 / 机缘等），只余天地因果、已得道果与历世前尘，且一去不回。是否继续？',
    okText: '继续',
  },
  {
    title: '正式超脱（2/3）',
    content: '再次确认：当世种种尽数化去、封入前尘，再不可寻。确定继续吗？',
    okText: '继续',
  },
  {
    title: '正式超脱（3/3）',
    content: `最后确认：就此做减求空，斩断此世、携道果启新的一世？${forgotten(now)}`,
    okText: '确认超脱',
  },
]

/** On the second frame, over a finished picture. They count as told when they open. */
function tellEssentials(save: Save): void {
  if (st.tipFrames === 0 || CONFIRM.isShowing() || --st.tipFrames > 0) return
  markTip(save)
  flush(save)
  ask({ title: '超脱之要', content: ESSENTIALS.join('\n'), single: true })
}

function status({ cycle, tp, fruits, fruitTotal, quan, quanTotal }: TranscendInfo): Block {
  return card({ title: '此世因果' }, [
    figures([
      { label: '周目', value: `第 ${cycle} 周目` },
      { label: '天地因果', value: `${tp}`, color: INK.gold },
      { label: '已得道果', value: `${fruits} / ${fruitTotal}` },
    ]),
    quan.length > 0 && [
      divider,
      row(note('承继权柄'), `${quan.join(' / ')}（${quan.length} / ${quanTotal}）`, { size: 24, fit: true }),
    ],
  ])
}

/** What is missing: as the button reads, and as it answers. */
function gateOf({ open, bodyTier, bodyId, petTier, petId }: TranscendInfo): string[] {
  if (!open) return ['需晋道祖境', '需晋升道祖境，方可正式超脱...']
  if (bodyTier === 1 && bodyId < 0)
    return ['未择继承体质 · 先择下拉', '请先在「道体天成」卡片择一继承体质...']
  if (petTier > 0 && petId < 0) return ['未择继承灵宠 · 先择卡片', '请先在「灵宠伴生」卡片择一继承灵宠...']
  return []
}

function transcend(): void {
  act(save => reborn(save), {
    onDone(_, save) {
      check(save)
      scrollToTop()
    },
    ms: ({ ok }) => (ok ? 2600 : 2400),
  })
}

function farewell(now: TranscendInfo): Block {
  const [label = '正式超脱', barred] = gateOf(now)
  const askReborn = () => refused([barred], 2400) || askInTurn(farewells(now), transcend)
  return card({ title: '正式超脱 · 做减求空', color: INK.bad, fill: '#FDF1EF', border: '#EFCFC9' }, [
    text('斩去此世种种，当世一切尽归前尘，只携已得道果启新的一世。', { size: SIZE.note }),
    button(label, askReborn, { ...DANGER, greyed: !!barred }),
  ])
}

const page = (save: Save, now: TranscendInfo) => [
  status(now),
  duelPanel(save, now),
  button('战斗加成总览 ›', () => showOverview(save), PLAIN),
  tierTable(now),
  fruitTable(save, now),
  pastLives(now),
  now.open && pickers(save, now),
  farewell(now),
  notes(RULES),
]

export default Screen({
  name: 'transcend',
  state: st,
  title: '做减求空',
  enter(_, save) {
    st.bodyDrop = false
    st.tipFrames = needTip(save) ? 2 : 0
  },
  refresh: save => (st.info = info(save)),
  entered: flush,
  blocks: save => st.info && page(save, st.info),
  beforeFrame: tellEssentials,
})
