// All that the cave screen shows of the small world, also before it is founded.
import { getJingJie } from '../config'
import { daoYunOf } from '../jinXing'
import type { Save } from '../save'
import { deOf, fragOf } from '../xianYu'
import { GEN_NAMES } from '../zhutian'
import { accrueCap, expMul, expNeed, sowBonus } from './growth'
import { baseOf, claimLeft, OUT_CAP, type Outputs, outMul, yieldOf } from './output'
import { matBoostMul, matCount } from './pillHall'
import { capOfLv, POSTS, type Post, postEffectText } from './posts'
import { COST_XIAN, canStart, isOpen, LV_MAX, state } from './record'
import {
  effOf,
  entityById,
  postOf,
  type Staff,
  staffCount,
  staffList,
  staffOf,
  sumE,
  totalCap,
  unlocked,
} from './staff'

export interface StaffRow extends Staff {
  genName: string
  /** The realm's title. */
  jj: string
  eff: number
  /** The post held, -1 = none. */
  post: number
}

/**
 * Joins a member with what the tables and the record say of him. The row is a new object and its
 * values are taken at the call, so a later appointment doesn't show in it.
 */
function staffRow(save: Save, member: Staff): StaffRow {
  return {
    ...member,
    genName: GEN_NAMES[member.gen],
    jj: getJingJie(member.acLev),
    eff: effOf(member),
    post: postOf(save, member.id),
  }
}

/** All who may be appointed, the most efficient first. */
export function candidateRows(save: Save): StaffRow[] {
  const rows = staffList(save).map(member => staffRow(save, member))
  // The copy matters: the comparator looks up positions in rows, and sorting that array in place
  // would shift them during the sort. Equal efficiencies thus keep the order of staffList,
  // disciples before beasts.
  return [...rows].sort((a, b) => b.eff - a.eff || rows.indexOf(a) - rows.indexOf(b)) // older web views sort unstably
}

type Holder = Pick<StaffRow, 'id' | 'name' | 'eff'>

/** Also one who has gone: the seat stays taken until the player recalls him. */
function holderOf(save: Save, id: string): Holder {
  // Null once the holder can no longer be found. The row then keeps the stored id, so that he can
  // still be recalled, under a stock name, and effOf(null) gives 0.
  const member = entityById(save, id)
  return { id, name: member?.name ?? '该执事', eff: effOf(member) }
}

export interface PostRow extends Post {
  /**
   * Index in POSTS, the same number that the record stores with each holder.
   */
  i: number
  unlocked: boolean
  /**
   * Asked for the present level without regard to unlocked, whereas totalCap counts a locked post
   * as 0.
   */
  cap: number
  staff: Holder[]
  effect: string
}

function postRows(save: Save): PostRow[] {
  return POSTS.map((post, i) => ({
    ...post,
    i,
    unlocked: unlocked(save, i),
    cap: capOfLv(state(save).lv, i),
    staff: staffOf(save, i).map(id => holderOf(save, id)),
    effect: postEffectText(i),
  }))
}

/** What the posts add, the outputs as fractions. */
interface BonusSum extends Outputs {
  daoFull: boolean
  deFull: boolean
  fragFull: boolean
  sow: number
  mat: number
  matMul: number
}

function bonusSum(save: Save): BonusSum {
  const { dao, de, frag } = outMul(save)
  // Compares with a small tolerance, since a factor built from fractions can end a hair below the
  // cap through rounding and would then not count as full.
  const full = (factor: number) => factor >= 1 + OUT_CAP - 1e-9
  // A factor of 1.25 becomes a bonus of 0.25; the full flags below test the factor itself.
  return {
    dao: dao - 1,
    de: de - 1,
    frag: frag - 1,
    daoFull: full(dao),
    deFull: full(de),
    fragFull: full(frag),
    sow: sowBonus(save),
    mat: matCount(save),
    matMul: matBoostMul(save),
  }
}

export interface WorldInfo {
  open: boolean
  on: boolean
  /**
   * Can be true while the player is short of 仙缘, because only start tries to take the price. False
   * once the world is founded.
   */
  canStart: boolean
  costXian: number
  lv: number
  lvMax: number
  /**
   * Held at 0 at the highest level, where state drops whatever is stored.
   */
  exp: number
  expNeed: number
  expMul: number
  accrue: number
  accrueCap: number
  claimLeft: number
  days: number
  base: Outputs
  mul: Outputs
  preview: Outputs & { deWord: string; mat: number }
  /** Seats taken, and those of the unlocked posts. */
  staff: number
  cap: number
  sumE: number
  bonus: BonusSum
  posts: PostRow[]
  sowBonus: number
  /** What the player owns. */
  daoYun: number
  de: number
  frag: number
}

export function info(save: Save): WorldInfo {
  // Not a pure read: state repairs the record and writes it back to the save, with defaults if
  // there was none, so this also works before the founding.
  const { on, lv, exp, accrue } = state(save)
  // Splits the days off, so that the spread into preview carries the gains without them.
  const { days, ...gains } = yieldOf(save)
  return {
    open: isOpen(save),
    on,
    canStart: canStart(save).ok,
    costXian: COST_XIAN,
    lv,
    lvMax: LV_MAX,
    exp,
    expNeed: expNeed(lv),
    expMul: expMul(save),
    accrue,
    accrueCap: accrueCap(save),
    claimLeft: claimLeft(save),
    days,
    base: baseOf(save),
    mul: outMul(save),
    preview: { ...gains, mat: matCount(save) },
    staff: staffCount(save),
    cap: totalCap(save),
    sumE: sumE(save),
    bonus: bonusSum(save),
    posts: postRows(save),
    sowBonus: sowBonus(save),
    daoYun: daoYunOf(save),
    de: deOf(save),
    frag: fragOf(save),
  }
}
