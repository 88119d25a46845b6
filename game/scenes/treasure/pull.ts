// The rules of a pull. Every number that it draws comes from a stream of its own, salted with the count of all
// treasures ever pulled: a restart neither repeats a pull nor gives a second try.
import { bump, markQd } from '../../core/achieve'
import {
  getXunBaoCost,
  qualityColors,
  xunBao10CostMul,
  xunBao10Times,
  xunBaoDayCapOf,
} from '../../core/config'
import { effDay, spendJiYuan } from '../../core/economy'
import { addAllToBag, getGoods, qdOf, qdRank } from '../../core/items'
import { haoYun } from '../../core/pet'
import { actionSeed, rollTreasureMulti, withSeed } from '../../core/random'
import { done, type Result, refuse } from '../../core/result'
import type { DayN, ItemCode, Save } from '../../core/save'
import { upQuality } from '../../core/tianShenQi'
import { codeUp } from '../../core/xianZhi'

/** Quality words by quality digit. */
const QD_NAMES = ['黄', '玄', '地', '天', '仙', '神']
/** 青龙, whose luck serves the hunt. */
const QING_LONG = 0

const MEASURE: Record<string, string> = { A: '件', B: '颗', C: '块' }

export interface LogLine {
  text: string
  color: string
}

export interface Pull {
  /** In pull order. */
  lines: LogLine[]
  /** Colour of the best find's quality. */
  color: string
}

/** The day's count of pulls; a ten-pull counts ten. */
export function dayState(save: Save): DayN {
  let day = save.xunBaoDay
  if (!day || typeof day !== 'object') day = { date: '', n: 0 }
  const date = effDay(day.date)
  if (day.date !== date) day = { date, n: 0 }
  save.xunBaoDay = day
  return day
}

export function dayLeft(save: Save): number {
  return Math.max(0, xunBaoDayCapOf(save) - (dayState(save).n || 0))
}

export function dayAdd(save: Save, n: number): void {
  const day = dayState(save)
  day.n = (day.n || 0) + n
}

interface Find {
  code: ItemCode
  line: LogLine
}

/** One treasure's way from the base roll to its final quality: luck, then the artifact, Providence last. */
function refine(save: Save, rolled: ItemCode): Find {
  const lucky = haoYun(save, rolled, QING_LONG)
  const raised = upQuality(save, lucky, 'xunbao')
  const code = codeUp(save, raised)
  const luck = lucky === rolled ? '' : '青龙·好运显灵,'
  const artifact = raised === lucky ? '' : '神器显灵,'
  const { name, color } = getGoods(code)
  const text = `${luck + artifact || '你的气运不错,'}寻到了一${MEASURE[code[0]] ?? '株'}${name}!`
  return { code, line: { text, color } }
}

/** Searches a realm once, or ten times at one price. */
export function pull(save: Save, tier: number, ten: boolean): Result<Pull> {
  const count = ten ? xunBao10CostMul : 1
  if (dayLeft(save) < count) return refuse('抽卡虽好 可不要贪杯哦')
  if (!spendJiYuan(save, getXunBaoCost(tier) * count, ten ? '寻宝十连' : '寻宝')) {
    return refuse('机缘不足，寻宝失败...')
  }
  const finds = withSeed(actionSeed(save, save.stats?.xunbao || 0), () =>
    rollTreasureMulti(tier, ten ? xunBao10Times : 1).map(code => refine(save, code)),
  )
  const best = finds.reduce((a, b) => (qdRank(qdOf(b.code)) > qdRank(qdOf(a.code)) ? b : a)).code
  addAllToBag(
    save,
    finds.map(({ code }) => ({ code, count: 1 })),
  )
  bump(save, 'xunbao', finds.length)
  markQd(save, qdOf(best))
  dayAdd(save, count)
  const { name } = getGoods(best)
  return done(ten ? `十连寻宝得 ${finds.length} 件，最佳 ${name}` : `寻到 ${name}`, {
    lines: finds.map(({ line }) => line),
    color: (qualityColors as Record<string, string>)[QD_NAMES[qdOf(best)]] ?? '#808080',
  })
}
