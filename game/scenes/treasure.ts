// 觅仙缘: the treasure hunt. Choose a realm, pay, and see what turns up.
import { _levelStr, djjOf, getXunBaoCost, xunBao10CostMul, xunBaoMaxTier } from '../core/config'
import { getJiYuan } from '../core/economy'
import { range } from '../core/numbers'
import type { Save } from '../core/save'
import { num } from '../core/unit'
import { type LogLine, pull } from '../core/xunBao'
import {
  act,
  type Blocks,
  balance,
  button,
  card,
  chips,
  empty,
  GOLD,
  GROUND,
  INK,
  Screen,
  stack,
  text,
} from '../screen'
import * as flash from './treasure/flash'

const LOG_KEEP = 30
const LOG_LINE = { size: 26, leading: 44 / 26 }
const PAPER = { fill: GROUND.paper }

const st = {
  /** The major realm that the finds belong to. */
  tier: 0,
  /** Newest first. Kept until the game ends, never stored. */
  log: [] as LogLine[],
}

const highestTier = (save: Save) => xunBaoMaxTier(djjOf(save))

function hunt(ten: boolean): void {
  act(save => pull(save, st.tier, ten), {
    onDone({ lines, color }) {
      st.log = [...lines, ...st.log].slice(0, LOG_KEEP)
      flash.start(color)
    },
    ms: ({ ok }) => (ok && ten ? 2500 : 2000),
    y: 0.65, // at its usual height the message would lie on the flash
  })
}

function realms(save: Save): Blocks {
  const tiers = range(highestTier(save), 1).reverse()
  if (tiers.length === 0) return text('达到炼气期后开启寻宝...', { color: INK.weak })
  return chips(
    tiers.map(tier => ({ label: _levelStr[tier], chosen: tier === st.tier, onTap: () => (st.tier = tier) })),
    { size: 26 },
  )
}

function hunts(save: Save): Blocks {
  const cost = getXunBaoCost(st.tier)
  const look = { height: 84, size: 30 }
  return stack([
    button(`寻宝（耗 ${num(save, cost)} 机缘）`, () => hunt(false), look),
    button(`十连寻宝（耗 ${num(save, cost * xunBao10CostMul)} 机缘）`, () => hunt(true), {
      ...look,
      ...GOLD,
    }),
  ])
}

export default Screen({
  name: 'treasure',
  state: st,
  title: '觅仙缘',
  backdrop: 'pkgPlay/images/jy_bg.jpg',
  panel: GROUND.paper,
  notice: () => 'treasure',
  enter(_, save) {
    st.tier = highestTier(save)
    flash.prepare()
  },
  top: save => [
    balance(`机缘 ${num(save, getJiYuan(save))}`, '', PAPER),
    card({ title: '寻宝境界', color: INK.gold, ...PAPER }, realms(save)),
    st.tier > 0 && hunts(save),
  ],
  blocks: () => [
    st.log.length === 0 && empty('尚无寻宝记录...'),
    stack(
      st.log.map(({ text: found, color }) => text(found, { color, ...LOG_LINE })),
      8,
    ),
  ],
  over: flash.render,
})
