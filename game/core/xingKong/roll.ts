// The roll of the die: the walk that both worlds share, then the mortal reward or the immortal event.
import { countToday } from '../allowance'
import { djjOf } from '../config'
import { rollInt } from '../draws'
import { gainJiYuan } from '../economy'
import { light } from '../jinXing'
import { CELLS, HOST_NAME, nameOf, QUADRANTS, quadOf } from '../mansions'
import { range } from '../numbers'
import { type Done, done, type Result, refuse } from '../result'
import type { Save } from '../save'
import { starStepAdd } from '../tianShi'
import { isXian, num } from '../unit'
import { gainDaoLin } from '../xiuwei'
import { XIAN_ALT_RATE, XIAN_HOST, xianNameOf, ZHOUS, zhouOf } from './continents'
import { type SkyEvent, settleEvent } from './events'
import { effRateAt, type LandingReward, rollReward } from './landing'
import { canRoll, leaveBonus, rollMaxOf, state } from './record'

export const DICE_MAX = 6

// Dao age and fortune for passing the start, and for landing on it
export const LAP_MIN = 10
/**
 * An exact landing pays the top of this range for certain, and twice the fortune of merely
 * passing: 30 and 10000 instead of 10 to 30 and 5000.
 */
export const LAP_MAX = 30
export const LAP_JIYUAN = 5000
export const HOST_DAO_LIN = 30
export const HOST_JIYUAN = 10000

interface Lap {
  lap: boolean
  lapDaoLin: number
  lapJiYuan: number
}

interface Walk extends Lap {
  /** Steps taken, those of 星移日 included. */
  n: number
  shift: number
  from: number
  /**
   * The cell that the steps led to. A journey to the underworld or heaven changes it only in the
   * final result.
   */
  pos: number
}

/** Where the player stands afterwards, and the bonus that waits. */
interface Arrival extends Walk {
  name: string
  rate: number
  pending: number
}

/**
 * The xian flag tells the two results apart: here reward is set and event is null, in the other it
 * is the reverse.
 */
interface MortalRoll extends Arrival {
  xian: false
  quad: number
  quadName: string
  event: null
  reward: LandingReward
}

interface ImmortalRoll extends Arrival {
  xian: true
  zhou: number
  zhouName: string
  event: SkyEvent
  reward: null
}

const NO_LAP: Lap = { lap: false, lapDaoLin: 0, lapJiYuan: 0 }

/** Pays a finished lap, and frees every shrine for its next level. */
function finishLap(save: Save, onStart: boolean): Lap {
  // Both gains are kept as the called functions return them, and those figures are what the
  // message tells.
  const lapDaoLin = gainDaoLin(save, onStart ? HOST_DAO_LIN : rollInt(LAP_MIN, LAP_MAX))
  const lapJiYuan = gainJiYuan(save, onStart ? HOST_JIYUAN : LAP_JIYUAN, '域外星空·绕星')
  // build refuses a quadrant whose flag is set, so without this each shrine could be raised only
  // once.
  state(save).built.fill(false)
  return { lap: true, lapDaoLin, lapJiYuan }
}

/**
 * Moves the player, replaces the waiting bonus and settles a lap. On the ring of 29 cells, a total
 * of 5 from cell 26 gives 31 % 29 = 2: cells 27, 28, 0, 1 and 2 are lit, and the lap is paid as
 * passed.
 */
function walk(save: Save): Walk {
  const sky = state(save)
  const shift = starStepAdd(save)
  const n = rollInt(1, DICE_MAX) + shift
  const from = sky.pos
  const pos = (from + n) % CELLS
  sky.pos = pos
  leaveBonus(save, effRateAt(save, pos))
  for (const cell of range(n, from + 1)) light(save, cell % CELLS)
  // Reaching the start already finishes the lap: from 28 a total of 1 makes 29, so pos is 0 and
  // the higher pay applies. Setting out from 0 pays nothing, as the sum is then just n.
  return { n, shift, from, pos, ...(from + n >= CELLS ? finishLap(save, pos === 0) : NO_LAP) }
}

function dieLine({ n, shift, pos }: Walk, verb: string, place: string): string {
  return `掷出 ${n} 点${shift > 0 ? `（星移日 +${shift}）` : ''}，${verb}${pos === 0 ? '' : `「${place}」`}`
}

function lapLines(
  save: Save,
  { lap, lapDaoLin, lapJiYuan, pos }: Walk,
  round: string,
  start: string,
): string[] {
  const exactly = pos === 0 ? `，恰好回到${start}！` : ''
  // An empty list leaves no blank line when the caller spreads it.
  return lap ? [`· ${round}${exactly}：道龄 +${lapDaoLin}，机缘 +${num(save, lapJiYuan)}`] : []
}

function land(save: Save, way: Walk): Done<MortalRoll> {
  const reward = rollReward(save, djjOf(save), way.pos)
  // Read back from the record, where walk left it with the shrine's share included: the first cell
  // of a quadrant with a level 2 shrine gives 50 + 100 = 150.
  const { pending } = state(save)
  const name = nameOf(way.pos)
  const quad = quadOf(way.pos)
  const lines = [
    dieLine(way, '前进至', name),
    `· 落点加成 ${pending}%（打坐时修为与道龄提升）`,
    ...lapLines(save, way, '绕行一圈', HOST_NAME),
    `· ${reward.note}`,
  ]
  // The start belongs to no quadrant: quad is -1 there and the name stays empty.
  const place = { name, quad, quadName: QUADRANTS[quad]?.name ?? '' }
  return done(lines.join('\r\n'), {
    ...way,
    ...place,
    rate: pending,
    pending,
    xian: false,
    event: null,
    reward,
  })
}

/** The underworld and heaven send the player back to the start, whoever won. That is no lap. */
function carryOff(save: Save, { kind }: SkyEvent): string {
  // Goes past finishLap, so no lap is paid and the shrines' flags stay as they are. The 1000
  // percent replaces what walk left for the cell.
  state(save).pos = 0
  leaveBonus(save, XIAN_ALT_RATE)
  return `· 传送${kind === 'tian' ? '入天界' : '入地府'}，位置回到「${XIAN_HOST}」（下次由此起行）`
}

function travel(save: Save, way: Walk): Done<ImmortalRoll> {
  const event = settleEvent(save, djjOf(save))
  // Has to run before the record is read below, or the result would still show the cell landed on
  // and its bonus.
  const returnLines = event.pending1000 ? [carryOff(save, event)] : []
  // After a roll to cell 12 that ends in heaven, these are 0 and 1000, while way.pos is still 12.
  // The die and lap lines use way, so being carried to the start isn't told as an exact landing.
  const { pos, pending } = state(save)
  const zhou = zhouOf(pos)
  const lines = [
    dieLine(way, '游历至', xianNameOf(way.pos)),
    `· 落点打坐加成 ${pending}%（打坐时修为与道龄提升）`,
    ...lapLines(save, way, '绕行一周', XIAN_HOST),
    `· 游历【${event.name}】：`,
    ...event.lines.map(line => `  ${line}`),
    ...returnLines,
  ]
  const place = { pos, name: xianNameOf(pos), zhou, zhouName: ZHOUS[zhou]?.name ?? '' }
  // place must follow way in the spread, because its pos overrides the one of the walk.
  return done(lines.join('\r\n'), {
    ...way,
    ...place,
    rate: pending,
    pending,
    xian: true,
    event,
    reward: null,
  })
}

export function roll(save: Save): Result<MortalRoll | ImmortalRoll> {
  if (!canRoll(save)) return refuse(`今日已掷过 ${rollMaxOf(save)} 次骰子，明天再来环游星空...`)
  // Counted before anything is drawn or paid, so the roll is spent whatever it meets; a refusal
  // above leaves the count alone.
  countToday(state(save), 1, 'rolls')
  const way = walk(save)
  return isXian(save) ? travel(save, way) : land(save, way)
}
