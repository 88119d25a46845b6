// 寻宝: the treasure hunt. Every number that a pull draws comes from a stream of its own, salted with the count of
// all treasures ever pulled: a restart neither repeats a pull nor gives a second try.
import { bump, markQd } from './achieve'
import { countToday, leftToday, renewDay } from './allowance'
import { getXunBaoCost, QING_LONG, xunBao10CostMul, xunBao10Times, xunBaoDayCapOf } from './config'
import { spendJiYuan } from './economy'
import { addAllToBag, getGoods, qdOf } from './items'
import { haoYun } from './pet'
import { actionSeed, rollTreasureMulti, withSeed } from './random'
import { dayNOf } from './repair'
import { done, type Result, refuse } from './result'
import type { DayN, ItemCode, Save } from './save'
import { upQuality } from './tianShenQi'
import { codeUp } from './xianZhi'

/** Measure words by category letter. */
const MEASURE: Partial<Record<string, string>> = { A: '件', B: '颗', C: '块', D: '株' }

export interface LogLine {
  text: string
  /** Of the find's quality. */
  color: string
}

export interface Pull {
  /** In pull order. */
  lines: LogLine[]
  /** Of the best find's quality. */
  color: string
}

/** The day's count of pulls; a ten-pull counts ten. */
function dayState(save: Save): DayN {
  save.xunBaoDay = dayNOf(save.xunBaoDay)
  renewDay(save.xunBaoDay)
  return save.xunBaoDay
}

function dayLeft(save: Save): number {
  return leftToday(dayState(save), xunBaoDayCapOf(save))
}

function dayAdd(save: Save, n: number): void {
  countToday(dayState(save), n)
}

interface Find extends LogLine {
  code: ItemCode
  name: string
}

/** One treasure's way from the base roll to its final quality: luck, then the artifact, Providence last. */
function refine(save: Save, rolled: ItemCode): Find {
  const lucky = haoYun(save, rolled, QING_LONG)
  const raised = upQuality(save, lucky, 'xunbao')
  const code = codeUp(save, raised)
  const luck = lucky === rolled ? '' : '青龙·好运显灵,'
  const artifact = raised === lucky ? '' : '神器显灵,'
  const { name, color } = getGoods(code)
  const text = `${luck + artifact || '你的气运不错,'}寻到了一${MEASURE[code[0]]}${name}!`
  return { code, name, text, color }
}

/** Searches a realm once, or ten times at one price. Tier 0 stands for a player who has no realm to search yet. */
export function pull(save: Save, tier: number, ten: boolean): Result<Pull> {
  const count = ten ? xunBao10CostMul : 1
  if (tier === 0) return refuse('达到炼气期后开启...')
  if (dayLeft(save) < count) return refuse('抽卡虽好 可不要贪杯哦')
  if (!spendJiYuan(save, getXunBaoCost(tier) * count, ten ? '寻宝十连' : '寻宝')) {
    return refuse('机缘不足，寻宝失败...')
  }
  const finds = withSeed(actionSeed(save, save.stats?.xunbao || 0), () =>
    rollTreasureMulti(tier, ten ? xunBao10Times : 1).map(code => refine(save, code)),
  )
  const best = finds.reduce((a, b) => (qdOf(b.code) > qdOf(a.code) ? b : a))
  addAllToBag(
    save,
    finds.map(({ code }) => ({ code, count: 1 })),
  )
  bump(save, 'xunbao', finds.length)
  markQd(save, qdOf(best.code))
  dayAdd(save, count)
  const msg = ten ? `十连寻宝得 ${finds.length} 件，最佳 ${best.name}` : `寻到 ${best.name}`
  return done(msg, { lines: finds, color: best.color })
}
