// The pills that help with roots, and the chances of a reshape with each of them.
import {
  _levelStr,
  djjOf,
  getYiLingRange,
  MAX_ITEM_TIER,
  sldCapOf,
  XianLingGen,
  xianLingDjj,
  xianLingRate,
  YiLingGen,
} from '../../../core/config'
import { EMPTY, getGoods, isEmpty, parseBag, parseCode, sortGoods } from '../../../core/items'
import { range, roundTo, sum } from '../../../core/numbers'
import type { Weights } from '../../../core/random'
import type { ItemCode, Save } from '../../../core/save'

/** A plain reshape, the swap (转灵丹), better odds (塑灵丹), a variant or immortal root (异灵丹, 仙灵丹). */
type PillMode = 'random' | 'zhuanling' | 'suling' | 'yiling'

export interface RootPill {
  code: ItemCode
  name: string
  note: string
  color: string
  mode: PillMode
  tier: number
  scale: number // factor on the weights of the high bands
  cap: number // what the five elements of this reshape add up to
  count?: number // held, in the list only
}

/** The strongest element comes from one of eight bands of ten, 20+% to 90+%. These are their percentages. */
export const RATE: Weights = [87, 8.55, 2.55, 1.11, 0.465, 0.265, 0.05, 0.01]
/** The first band that a reshaping pill favours. */
const BOOST_FROM = 3
export const BAND_WIDTH = 10

/** By the quality of a pill of slot B. */
const MODES: Partial<Record<number, PillMode>> = { 0: 'zhuanling', 1: 'suling', 4: 'yiling' }

const XIAN_PERCENT = Math.round(xianLingRate * 100)

export const bandFoot = (band: number): number => 20 + BAND_WIDTH * band

export function boostedRATE(scale: number): Weights {
  return RATE.map((weight, band) => (band >= BOOST_FROM ? weight * scale : weight))
}

export function sldCapTable(save?: Save | null): { tier: number; name: string; cap: number }[] {
  return range(MAX_ITEM_TIER + 1).map(tier => ({ tier, name: _levelStr[tier], cap: sldCapOf(tier, save) }))
}

function rangeText(tier: number, save: Save): string {
  const { lo, hi } = getYiLingRange(tier, save)
  return `${lo}%~${hi}%`
}

function rootPillNote(tier: number, save: Save): string {
  if (tier >= xianLingDjj) return `凝聚仙灵根（${XIAN_PERCENT}%）或异灵根，稳固后生效`
  return `转为随机异灵根（${rangeText(tier, save)}，稳固后生效）`
}

/** What a choice does. An item that has nothing to do with roots makes a plain reshape and is kept. */
export function sldInfo(code: ItemCode, save: Save): RootPill {
  const plain = { mode: 'random', tier: 0, scale: 1, cap: sldCapOf(0, save) } as const
  if (isEmpty(code))
    return { ...plain, code: EMPTY, name: '无', note: '领悟极品灵根概率不变', color: '#999999' }
  const item = parseCode(code)
  const mode = item?.cat === 'B' && item.slot === 'B' && MODES[item.qd]
  const { name, color } = getGoods(code)
  if (!mode) return { ...plain, code, name, color, note: '该丹药不可用于重塑灵根' }

  const { tier } = item
  const pill = { ...plain, code, name, color, mode, tier }
  if (mode === 'zhuanling') return { ...pill, scale: 0, note: '同类两条灵根互换数值（须同境界丹）' }
  if (mode === 'yiling') return { ...pill, note: rootPillNote(tier, save) }
  const scale = 10 * 2 ** (tier - 1)
  const cap = sldCapOf(tier, save)
  return { ...pill, scale, cap, note: `50+%~90+%档概率×${scale}，上限${cap}%` }
}

/** The choices, "none" first. A transfer pill is of use in the player's own realm only. */
export function sldList(save: Save): RootPill[] {
  const held = parseBag(save.danYaoBag)
    .map(({ code, count }) => ({ ...sldInfo(code, save), count }))
    .filter(({ mode, tier }) => (mode === 'zhuanling' ? tier === djjOf(save) : mode !== 'random'))
  return [sldInfo(EMPTY, save), ...sortGoods(held)]
}

/** The chances of a single draw; the blessing's best of several is not folded in. */
function bandLines(weights: Weights): string[] {
  const total = sum(weights)
  return weights.map(
    (weight, band) => `${bandFoot(band)}+%灵根 --> 概率${roundTo((weight / total) * 100, 3)}%`,
  )
}

interface RatePanel {
  title: string
  lines: string[]
}

function rootPillRates(tier: number, save: Save): RatePanel {
  const variants = YiLingGen.join(' / ')
  const values = `${_levelStr[tier]} 丹 = ${rangeText(tier, save)}`
  const waits = '结果先入待稳固：稳固后只覆盖那一条根'
  if (tier < xianLingDjj) {
    return {
      title: '异灵丹（随机凝聚异灵根）',
      lines: [
        '不走五行重塑：随机凝聚异灵根（等概率）',
        `属性池：${variants}`,
        values,
        '重复服用即重掷覆盖待稳固槽（仅 1 条）',
        waits,
      ],
    }
  }
  return {
    title: '仙灵丹（随机凝聚仙灵根 / 异灵根）',
    lines: [
      '不走五行重塑：随机凝聚仙灵根或异灵根',
      `仙灵根属性池：${XianLingGen.join(' / ')}（${XIAN_PERCENT}%）`,
      `异灵根属性池：${variants}（${100 - XIAN_PERCENT}%）`,
      values,
      waits,
    ],
  }
}

export function rateInfo(code: ItemCode, save: Save): RatePanel {
  const { mode, name, scale, tier } = sldInfo(code, save)
  switch (mode) {
    case 'random':
      return { title: '重塑概率（不使用辅助灵丹）', lines: bandLines(RATE) }
    case 'suling':
      return {
        title: `重塑概率（${name} ×${scale}）`,
        lines: [`50+%~90+% 档权重 ×${scale}`, ...bandLines(boostedRATE(scale))],
      }
    case 'yiling':
      return rootPillRates(tier, save)
    case 'zhuanling':
      return {
        title: '转灵丹（不随机）',
        lines: [
          '交换同类两条灵根的已生效数值（不随机）',
          '同类：五行 / 异灵根 / 仙灵根各算一类',
          '例：风 210% 与 雷 0% 互换',
          '须为自身同境界丹；待稳固结果不受影响',
        ],
      }
  }
}
