// Awakening a power, tier by tier: tier n burns one 仙 item of realm n, and asks for the beast's band n.
import { _levelStr, cycleOf, djjOf, tongGateCycle, tongMax, tongQd } from '../config'
import { type BagEntry, removeFromBag } from '../items'
import { wholeIn } from '../repair'
import { done, type Refusal, type Result, refuse } from '../result'
import type { ItemCode, Save } from '../save'
import { jinJi, LC_NAMES, levelOf } from './beasts'
import { type Fodder, fodderHeld, fodderLack, fodderName } from './feeding'
import { TONG_NAME, tongLevel } from './powers'
import { tongText } from './powerTexts'

/** The highest tier that the beast's level allows. */
function tongCap(save: Save, type: number): number {
  return Math.min(jinJi(levelOf(save, type)).dex, tongMax)
}

function tongGate(save: Save): Refusal | { ok: true } {
  return cycleOf(save) < tongGateCycle ? refuse('正式超脱后再入此道，方可觉醒神通', 'cycle') : { ok: true }
}

/** The realm of the item that awakens a tier. */
function tongNeedTier(target: number): number {
  return wholeIn(1, tongMax, target)
}

const fuelFor = (target: number): Fodder => ({ tier: tongNeedTier(target), qd: tongQd })

export function tongMatName(target: number): string {
  return fodderName(fuelFor(target))
}

function tongCandidates(save: Save, target: number): BagEntry[] {
  return fodderHeld(save, fuelFor(target))
}

interface Awakening {
  level: number
  cap: number
  target: number
}

/** Behind both the button and its tap. `list` is the fuel to choose from. */
export function tongCanAwake(
  save: Save,
  type: number,
): Refusal | ({ ok: true; list: BagEntry[] } & Awakening) {
  const gate = tongGate(save)
  if (!gate.ok) return gate
  const beast = LC_NAMES[type]
  const level = tongLevel(save, type)
  const cap = tongCap(save, type)
  if (cap === 0) return refuse(`${beast}尚未缔结，无法觉醒神通...`, 'pet')
  if (level >= cap) return refuse(`${beast} 神通已达上限（${cap} 阶），无需再觉醒`, 'max')
  const target = level + 1
  const tier = tongNeedTier(target)
  if (tier > djjOf(save)) return refuse(`需主人达到${_levelStr[tier]}，方可觉醒第 ${target} 阶`, 'realm')
  const list = tongCandidates(save, target)
  if (list.length === 0) return refuse(fodderLack(fuelFor(target)), 'mat')
  return { ok: true, level, cap, target, list }
}

export function tongAwake(
  save: Save,
  type: number,
  code: ItemCode,
): Result<Awakening & { code: ItemCode; cost: number }> {
  const check = tongCanAwake(save, type)
  if (!check.ok) return check
  const { level, cap, target, list } = check
  const offered = list.some(item => item.code === code)
  if (!offered || !removeFromBag(save, code, 1)) return refuse('请选择要觉醒的物品...', 'pick')
  save.lingChong.st = LC_NAMES.map((_, beast) => (beast === type ? target : tongLevel(save, beast)))
  return done(`${LC_NAMES[type]} 神通 ${level} → ${target} 阶`, { level: target, cap, target, code, cost: 1 })
}

/** A beast's power as its card shows it. */
export interface TongInfo {
  type: number
  name: string
  level: number
  cap: number
  text: string
  can: boolean
  /** 'ok' also where only the fuel is missing. */
  state: 'ok' | 'lock' | 'max' | 'none' | 'realm'
  btn: string
  /** Why it cannot, else ''. */
  msg: string
}

function buttonFor(reason: string | undefined, target: number): Pick<TongInfo, 'state' | 'btn'> {
  if (reason === 'cycle') return { state: 'lock', btn: '需二周目' }
  if (reason === 'pet') return { state: 'none', btn: '未缔结' }
  if (reason === 'max') return { state: 'max', btn: '已达上限' }
  if (reason === 'realm') return { state: 'realm', btn: `需${_levelStr[tongNeedTier(target)]}` }
  return { state: 'ok', btn: '觉醒' }
}

export function tongInfo(save: Save, type: number): TongInfo {
  const check = tongCanAwake(save, type)
  const refusal = check.ok ? undefined : check
  const level = tongLevel(save, type)
  return {
    type,
    name: TONG_NAME[type],
    level,
    cap: tongCap(save, type),
    text: tongText(save, type),
    can: check.ok,
    ...buttonFor(refusal?.reason, level + 1),
    msg: refusal?.msg ?? '',
  }
}
