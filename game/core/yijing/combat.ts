// What the slotted intents bring to a fight: points on the main root. Nothing here writes or draws.
import { BK, BS, strongest } from '../battle'
import { WuXing } from '../config'
import { yjDuelBonus } from '../jinXing'
import { range, roundTo, sum } from '../numbers'
import { amountOf, paddedList } from '../repair'
import type { Save } from '../save'
import { yjBonusOf } from '../zhenYi'
import { type IntentInfo, SHEN_PZ } from './codes'
import { SHEN_ATTR, SHEN_RARE } from './names'
import { SLOT_COUNT, slotInfos } from './slots'

/** In slot order. What is null or missing is an empty slot. */
type SlotList = readonly (IntentInfo | null | undefined)[]

type DomainKey = 'sancai' | 'shikong' | 'sansheng' | 'guiyi' | 'daoyan'

export interface DomainRow {
  k: DomainKey
  name: string
  cond: string
  lg: number // points on the main root
  out: number // percent on dao-yun, virtue and fragments
}

/** 道域共鸣: what the attributes of the slotted divine intents bring together. Only the best row that holds counts. */
export const DOMAIN_ROWS: readonly DomainRow[] = [
  { k: 'sancai', name: '三才齐聚', cond: '风·雷·冰 齐备', lg: 8, out: 1 },
  { k: 'shikong', name: '时空共鸣', cond: '时·空 齐备', lg: 10, out: 1 },
  { k: 'sansheng', name: '三生万物', cond: '某属性 ≥3 条', lg: 10, out: 1.5 },
  { k: 'guiyi', name: '大道归一', cond: '5 条全同', lg: 15, out: 2 },
  { k: 'daoyan', name: '道衍万物', cond: '五属性全有', lg: 20, out: 3 },
]

interface Domain {
  n: number // slotted divine intents
  cnt: number[] // the same by attribute
  hits: Record<DomainKey, boolean>
  eff: DomainKey | '' // the row that counts
  addLg: number
  addOut: number
}

/** As the player sees it. */
type Outcome = '胜' | '负' | '平'

interface SlotRound {
  dex: number
  myName: string
  foeName: string
  myVal: number
  foeVal: number
  result: Outcome
}

interface SlotDuel {
  rounds: SlotRound[]
  win: number
  lose: number
  draw: number
  overall: Outcome
  bonus: number // the plain root bonuses of the slots won
}

/** Both fields of a fighter record that carry the intents; the fight uses the one that fits the main root. */
interface IntentRoots {
  lingGen: number[]
  yjAdd: number
  duel: SlotDuel
}

export function domainOf(save: Save): Domain {
  const slots = slotInfos(save)
  const cnt = SHEN_ATTR.map((_, attr) => slots.filter(intent => intent?.shen && intent.wx === attr).length)
  const [wind, thunder, ice, time, space] = cnt.map(count => count > 0)
  const most = Math.max(...cnt)
  const hits = {
    sancai: wind && thunder && ice,
    shikong: time && space,
    sansheng: most >= 3,
    guiyi: most === SLOT_COUNT,
    daoyan: !cnt.includes(0),
  }
  const best: DomainRow | undefined = DOMAIN_ROWS.filter(row => hits[row.k]).sort(
    (a, b) => b.lg - a.lg || b.out - a.out,
  )[0]
  return { n: sum(cnt), cnt, hits, eff: best?.k ?? '', addLg: best?.lg ?? 0, addOut: best?.out ?? 0 }
}

/** 克制: the factor on one side's root bonus. The other side has a factor of its own. */
function keMul(myPz: number, myWx: number, foePz: number, foeWx: number): number {
  if (myPz === SHEN_PZ && foePz === SHEN_PZ) return SHEN_RARE[myWx] && !SHEN_RARE[foeWx] ? 1.5 : 1
  if (myPz === SHEN_PZ) return SHEN_RARE[myWx] ? 2 : 1.5
  if (foePz === SHEN_PZ) return 1
  if (foeWx === BS[myWx]) return 1.5
  return foeWx === BK[myWx] ? 0.5 : 1
}

function strength(own: SlotList[number], other: SlotList[number]): number {
  if (!own) return 0
  return roundTo(own.lingGen * (other ? keMul(own.pz, own.wx, other.pz, other.wx) : 1), 2)
}

function outcome(mine: number, theirs: number): Outcome {
  if (mine === theirs) return '平'
  return mine > theirs ? '胜' : '负'
}

function totalLingGen(infos: SlotList): number {
  return sum(infos.map(intent => intent?.lingGen ?? 0))
}

/** Slot against slot. Without foe intents every filled slot wins. */
export function slotDuel(myInfos: SlotList, foeInfos: SlotList = []): SlotDuel {
  const rounds = range(SLOT_COUNT).map(dex => {
    const [mine, theirs] = [myInfos[dex], foeInfos[dex]]
    const [myVal, foeVal] = [strength(mine, theirs), strength(theirs, mine)]
    const [myName, foeName] = [mine?.fullName ?? '无', theirs?.fullName ?? '无']
    return { dex, myName, foeName, myVal, foeVal, result: outcome(myVal, foeVal) }
  })
  const [won, lost, drawn] = ['胜', '负', '平'].map(result => rounds.filter(round => round.result === result))
  return {
    rounds,
    win: won.length,
    lose: lost.length,
    draw: drawn.length,
    overall: outcome(won.length, lost.length),
    bonus: totalLingGen(won.map(round => myInfos[round.dex])),
  }
}

/** The points that no single slot has to win: the golden natures of fire, true intent and the domain. */
export function sideAdd(save: Save): number {
  const filled = slotInfos(save).filter(Boolean).length
  return yjDuelBonus(save, filled) + yjBonusOf(save, filled) + domainOf(save).addLg
}

/** The player's roots against a foe's intents: a copy, with all points on the strongest element. */
export function pvpLingGen(save: Save, foeInfos: SlotList = []): IntentRoots {
  const duel = slotDuel(slotInfos(save), foeInfos)
  const yjAdd = duel.bonus + sideAdd(save)
  const lingGen = paddedList(save.lingGen?.cur, WuXing.length, amountOf)
  lingGen[strongest(lingGen)] += yjAdd
  return { lingGen, duel, yjAdd }
}
