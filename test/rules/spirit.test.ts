/*
 * Checks how spiritual roots are drawn, settled and swapped, on saves of a level 30 player with
 * 100 机缘. A reshape leaves its outcome waiting, in `max` for the five elements and in `pend` for
 * the other kinds, until wenGu makes it count. Draws are handed in as fixed lists, so each row
 * reads in the order in which the rules use them. Steps inside one test share a save, and later
 * figures depend on earlier calls.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import { sum } from '../../game/core/numbers'
import { setSeed } from '../../game/core/random'
import type { RootVals, Save } from '../../game/core/save'
import {
  chongSu,
  confirmText,
  mainRoot,
  rateInfo,
  sldInfo,
  sldList,
  wenGu,
  wenGuText,
  yiLingInfo,
  zhuanLing,
  zhuanLingFroms,
} from '../../game/pkgPlay/core/spirit'
import { onDraws } from '../draws'
import { type Part, saveWith } from '../host'

const player = (part: Part<Save> = {}) => saveWith({ xiuWei: { acLev: 30 }, jiaoYiJin: 100, ...part })
const TOP = 0.999999
/** The main element, and four splits that each take the least they can. */
const WOOD = [0.2, 0, 0, 0, 0]

test('the main root is an immortal before a variant one before the first of the strongest elements', () => {
  // Two elements tie at 50 and the first wins. The last two cases show that kind outranks size: a
  // variant 120 beats an element of 196, and an immortal 40 beats a variant 300.
  const cases: [Part<Save>, string][] = [
    [{}, '金灵根0'],
    [{ lingGen: { cur: [30, 50, 50, 10, 10] } }, '木灵根50'],
    [{ lingGen: { cur: [196, 0, 0, 0, 0] }, yiLingGen: { vals: [0, 120, 120] } }, '雷灵根120'],
    [{ yiLingGen: { vals: [0, 300, 0] }, xianLingGen: { vals: [40, 0] } }, '寰宇仙灵根40'],
  ]
  for (const [part, shown] of cases) {
    const { label, val } = mainRoot(player(part))
    assert.equal(label + val, shown)
  }
  const view = yiLingInfo(player({ yiLingGen: { vals: [0, 120, 120], pend: { idx: 2, val: 60 } } }))
  assert.deepEqual(
    view.list.map(row => [row.has, row.isMain, row.pend.name]),
    [
      [false, false, ''],
      [true, true, ''],
      [true, false, '冰'],
    ],
  )
  // There are three variants, so the 70 in fourth place and a waiting idx of 3 belong to none. NaN
  // and -5 count as not held, which leaves no main root and an idx of -1.
  const damaged = yiLingInfo(player({ yiLingGen: { vals: [0, NaN, -5, 70], pend: { idx: 3, val: 60 } } }))
  assert.deepEqual([damaged.has, damaged.idx, damaged.pend.has], [false, -1, false])
})

test('the pills on offer, and their chances', () => {
  // 'xxxx' stands for using no pill and comes first; the pills follow from B9 down to B2, whatever
  // their order in the bag.
  const save = player({ danYaoBag: 'B3B0,1;B4B0,1;B2B1,2;B9B4,1;B3A1,1;B3B2,1' })
  assert.deepEqual(
    sldList(save).map(pill => pill.code),
    ['xxxx', 'B9B4', 'B3B0', 'B2B1'],
  )
  assert.equal(sldInfo('B9B1', save).note, '50+%~90+%档概率×2560，上限240%')
  // The ×2560 of the note applies to the five upper bands: their 1.9 % becomes 4864, beside an
  // unchanged 98.1 for the lower three. The 87 % band therefore shrinks to 87 / 4962.1 = 1.753 %.
  // The first line for B9B1 is cut off, since the eight after it already make 100 %.
  const percents = (code: string) => rateInfo(code, save).lines.map(line => line.split('概率')[1])
  assert.equal(percents('xxxx').join(' '), '87% 8.55% 2.55% 1.11% 0.465% 0.265% 0.05% 0.01%')
  assert.equal(
    percents('B9B1').slice(1).join(' '),
    '1.753% 0.172% 0.051% 57.266% 23.99% 13.672% 2.58% 0.516%',
  )
  assert.equal(rateInfo('B10B4', save).lines[3], '真仙境 丹 = 230%~240%')
})

test('five elements: band, digit, main element, and the split of the rest', () => {
  const blessed = { transcend: { lingGenBoost: 2 } }
  // Draws of 0.9 and 0.6 skip the 87 % band and give 30 + 6 = 36. With the boost, two splits of
  // the remaining 64 may take 0, the third must take 64 - 36 = 28, and the last gets 36, no more
  // than the main element. Without it, no element goes below 1.
  const cases: [code: string, part: Part<Save>, draws: number[], values: number[]][] = [
    ['xxxx', {}, [0, 0], [20, 20, 20, 20, 20]],
    ['A1A0', {}, [TOP, TOP], [1, 96, 1, 1, 1]],
    ['xxxx', {}, [0.9, 0.6], [1, 36, 1, 27, 35]],
    ['xxxx', blessed, [0.9, 0.6], [0, 36, 0, 28, 36]],
    ['xxxx', { transcend: { cycle: 2 } }, [0, 0], [29, 31, 30, 30, 30]],
    ['B3B1', {}, [0, 0], [23, 25, 24, 24, 24]],
    ['B3B1', {}, [0.52, 0.6], [1, 44, 1, 31, 43]],
    ['B3B1', blessed, [0, 0, 0, 0], [24, 24, 24, 24, 24]],
    ['B3B1', blessed, [0, TOP, 0, TOP], [0, 116, 0, 0, 4]],
  ]
  for (const [code, part, draws, values] of cases) {
    const save = player({ ...part, danYaoBag: 'B3B1,1', yiLingGen: { pend: { idx: 0, val: 60 } } })
    onDraws([...draws, ...WOOD], () => chongSu(save, code))
    assert.deepEqual(save.lingGen, { cur: [0, 0, 0, 0, 0], max: values })
    // A reshape costs 20 and discards the variant root that was still waiting from before.
    assert.deepEqual([getJiYuan(save), save.yiLingGen.pend], [80, undefined])
    assert.equal(save.danYaoBag, code === 'B3B1' ? '' : 'B3B1,1')
  }
})

test('whatever is drawn, the five add up to the cap and none is missing', () => {
  setSeed(11)
  // The 500 pills match the 500 odd rounds, and 1000 reshapes cost 20000, so neither runs out
  // midway.
  const save = player({ jiaoYiJin: 1e6, danYaoBag: 'B4B1,500' })
  for (let i = 0; i < 1000; i++) {
    chongSu(save, i % 2 ? 'B4B1' : '')
    assert.equal(sum(save.lingGen.max), i % 2 ? 140 : 100)
    assert.ok(Math.min(...save.lingGen.max) >= 1)
  }
})

test('a root pill draws a variant root first, and from 真仙境 on may replace it by an immortal one', () => {
  const save = player({ danYaoBag: 'B1B4,1;B10B4,2', transcend: { lingGenBoost: 1 } })
  save.lingGen.max.fill(20)
  save.yiLingGen = { idx: 2, val: 150 } as object as RootVals // as older saves hold it
  const reshape = (code: string, draws: number[]) => onDraws(draws, () => chongSu(save, code)).msg
  assert.equal(reshape('B1B4', [0.5, TOP, 0]), '异灵根已凝聚：雷灵根 60%（稳固后生效）')
  assert.deepEqual(save.yiLingGen, { vals: [0, 0, 150], pend: { idx: 1, val: 60 } })
  // The fourth draw decides on the immortal root: 0.5 keeps the variant one, 0.49 replaces it and
  // takes three more draws.
  assert.equal(reshape('B10B4', [0, 0, 0, 0.5]), '异灵根已凝聚：风灵根 230%（稳固后生效）')
  assert.equal(reshape('B10B4', [0, 0, 0, 0.49, 0.5, 0, 0.5]), '仙灵根已凝聚：宙光仙灵根 235%（稳固后生效）')
  assert.deepEqual([save.yiLingGen, sum(save.lingGen.max)], [{ vals: [0, 0, 150] }, 0])

  assert.equal(reshape('B10B4', []), '异灵丹不足，重塑灵根失败...')
  assert.equal(reshape('B3B1', []), '塑灵丹不足，重塑灵根失败...')
  assert.equal(reshape('B3B0', []), '转灵丹请走「转灵」，选两条同类灵根互换...')
  // Three reshapes at 20 leave 40, as refusals are free. Using up 21 more leaves 19, one short of
  // the price.
  assert.equal(getJiYuan(save), 40)
  save.usedPoint += 21
  assert.equal(reshape('', []), '机缘不足，重塑灵根失败...')
})

test('stabilising keeps elements above 100, but overwrites a variant root', () => {
  // The limit is strict: 120 and 101 stay, while 100 gives way to 1. The message names the 120
  // that was kept, not the 1 that was drawn.
  const save = player({
    lingGen: { cur: [120, 30, 100, 101, 15], max: [1, 96, 1, 1, 1] },
    yiLingGen: { vals: [300, 0, 0], pend: { idx: 0, val: 60 } },
  })
  assert.deepEqual(wenGu(save), {
    ok: true,
    msg: '稳固成功！金灵根120% 已生效；稳固成功！风灵根60% 已生效',
    best: { v: 120, dex: 0 },
  })
  assert.deepEqual([save.lingGen.cur, save.yiLingGen], [[120, 96, 1, 101, 1], { vals: [60, 0, 0] }])
  assert.deepEqual([wenGu(save).msg, wenGuText(save), confirmText(save)], ['请先重塑灵根...', '', ''])
})

test('the questions before stabilising and before another reshape', () => {
  const cur = [150, 123, 130, 140, 135]
  // Settling is weighed against the main root, another reshape against the lowest element. A new
  // 123 is thus worse than 150 and brings a warning, yet merely equals the lowest, so it may be
  // thrown away without a question.
  const cases: [Part<Save>, stabilise: string, reshape: string][] = [
    [{ lingGen: { cur, max: [170] } }, '已重塑出金灵根170%', '已重塑出金灵根170%（当前最低木灵根123%）'],
    [{ lingGen: { cur, max: [123] } }, '重塑金灵根123%比当前金灵根150%更加驳杂', ''],
    [{ yiLingGen: { pend: { idx: 0, val: 150 } } }, '已凝聚出风灵根150%', '已凝聚出风灵根150%'],
    [
      { xianLingGen: { pend: { idx: 0, val: 40 } } },
      '凝聚寰宇灵根40%比当前金灵根150%更加驳杂',
      '已凝聚出寰宇仙灵根40%',
    ],
  ]
  for (const [part, stabilise, reshape] of cases) {
    const save = player({ lingGen: { cur }, ...part })
    assert.equal(wenGuText(save), `${stabilise}，是否稳固灵根？`)
    assert.equal(confirmText(save), reshape && `${reshape}，是否要继续重塑灵根？`)
  }
})

test('a swap moves a value out of the way of what waits; a refused one costs nothing', () => {
  const save = player({ danYaoBag: 'B2B0,1', yiLingGen: { vals: [210, 0, 0], pend: { idx: 0, val: 60 } } })
  const [wind, thunder, ice, ...others] = zhuanLingFroms(save)
  assert.deepEqual(others, [])
  // B2B0 is in the bag and still refused, because this player needs the pill of 金丹期. The last row
  // has the right pill and fails on stock.
  const cases = [
    ['B3B1', wind, thunder, '请先选择一颗转灵丹...'],
    ['B3B0', wind, null, '请选择需要互换的两条灵根...'],
    ['B3B0', wind, { group: 'wu', dex: 0 }, '只能互换同一类灵根（五行灵根 / 异灵根 / 仙灵根）...'],
    ['B3B0', wind, { group: 'yi', dex: 3 }, '请选择同类中两条不同的灵根...'],
    ['B3B0', ice, thunder, '两条灵根数值相同（0%），无需转灵...'],
    ['B2B0', wind, thunder, '需消耗金丹期转灵丹，转灵失败...'],
    ['B3B0', wind, thunder, '转灵丹不足，转灵失败...'],
  ] as const
  for (const [code, from, to, msg] of cases) assert.equal(zhuanLing(save, code, from, to).msg, msg)
  assert.deepEqual([getJiYuan(save), save.danYaoBag], [100, 'B2B0,1'])

  save.danYaoBag = 'B3B0,2'
  assert.equal(zhuanLing(save, 'B3B0', wind, thunder).msg, '转灵成功：风灵根 0%、雷灵根 210%')
  // The swap has moved 210 to 雷, so the waiting 60 now fills an empty 风 instead of overwriting it.
  wenGu(save)
  save.lingGen.cur[4] = 9
  zhuanLing(save, 'B3B0', { group: 'wu', dex: 0 }, { group: 'wu', dex: 4 })
  assert.deepEqual(
    [save.yiLingGen.vals, save.lingGen.cur],
    [
      [60, 210, 0],
      [9, 0, 0, 0, 0],
    ],
  )
  assert.deepEqual([getJiYuan(save), save.danYaoBag], [60, ''])
})
