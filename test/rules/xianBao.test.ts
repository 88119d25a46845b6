/*
 * Exercises the treasure record of a save, from mending and obtaining it through raising,
 * recasting, layering and reforging to passing it on. Actions such as upgrade and recast change
 * the save they are given, so the steps inside a test depend on their order: fragments, daily
 * counters and the calendar carry over from one assertion to the next. Helpers build saves with
 * filled slots, which lets a test start right at the state it needs.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import type { BaseKey, Save } from '../../game/core/save'
import * as bao from '../../game/core/xianBao'
import { setDay } from '../calendar'
import { saveOf } from '../fixtures'
import { type Part, saveWith } from '../host'

const TODAY = '20260304'
beforeEach(() => setDay(TODAY))

const stored = (xianBao: unknown): Save => saveOf({ xianBao })

/** At 真仙境 with all slots open. */
function owner(slots: object[], more: Part<Save> = {}): Save {
  const save = saveWith({ xiuWei: { acLev: 100 }, xianZhi: { lv: 9 }, ...more })
  // An rb of 0 marks the refund for old prices as settled. Without it bao.info would credit extra
  // fragments, as it does for the record stored without rb below, and the balances checked here
  // would shift.
  return Object.assign(save, { xianBao: { slots, rb: 0 } })
}

/**
 * Level 1 has no foundation and each further level adds one, hence lv - 1 entries: level 9 holds
 * eight.
 */
const full = (key: BaseKey, lv = 9, refine = 0) => ({ lv, base: Array(lv - 1).fill(key), refine })
const thrice = (key: BaseKey, refine = 0) => [1, 2, 3].map(() => full(key, 9, refine))

test('a missing, older or damaged record is mended', () => {
  const empty = { lv: 0, name: '', base: [], refine: 0, icon: -1, renameDay: '', rcCost: 0 }
  const fresh = { slots: [empty, empty, empty], recastDay: { date: '', count: 0 }, rollDay: '', rb: 0 }
  assert.deepEqual(bao.state(stored(undefined)), fresh)
  assert.deepEqual(bao.state(saveWith()), fresh)
  // Level 4 needs three foundations, so after the unknown 'x' is dropped the gap is filled with
  // 'atk'. Level 2.9 becomes 2 and keeps one of its three. Icons lose their fraction, and 7 or 0
  // falls back to -1. A negative level empties the slot.
  const slots: [object, object][] = [
    [
      { lv: '4', base: ['zl', 'x', 'dy'], icon: 3.6, roll: 1, rollDay: TODAY },
      { lv: 4, base: ['zl', 'dy', 'atk'], icon: 3 },
    ],
    [
      { lv: 2.9, base: ['hp', 'hp', 'hp'], refine: 40, icon: 7 },
      { lv: 2, base: ['hp'], refine: 32 },
    ],
    [{ lv: -3, base: ['atk'], icon: 0, name: 5, rcCost: -8 }, {}],
  ]
  for (const [slot, mended] of slots) assert.deepEqual(bao.normSlot(slot), { ...empty, ...mended })
  // An older record held a bare date, which counts as one recast on that day: today's leaves 8 of
  // 9. A count of 12 leaves 0, not a negative number.
  const days = ['20260303', TODAY, { date: '20260303', count: 9 }, { date: TODAY, count: 12 }]
  assert.deepEqual(
    days.map(recastDay => bao.recastLeft(stored({ recastDay }))),
    [9, 8, 9, 0],
  )
})

test('what the old prices took too much comes back once', () => {
  const save = stored({ slots: [full('atk', 9, 3), full('hp', 8)] })
  assert.equal(bao.state(save).rb, 768 + 462 + 256)
  // bao.state has already run on this save, yet the balance equals the reported 1486, so the
  // refund was credited a single time.
  assert.deepEqual([bao.info(save).refund, save.xianBaoFrag], [1486, 1486])
  assert.equal(bao.info(owner([full('atk', 9, 3)])).frag, 0)
})

test('the post or the fruit opens the slots, and the realm caps levels and layers', () => {
  // Post and fruit do not add up: post 5 with xbBorn1 opens one slot, not two. A fruit works even
  // at post 0 and also lifts the layer cap, 32 at acLev 130 against 8 at 140 without one.
  const cases: [acLev: number, post: number, fruits: string[], open: number, lv: number, layers: number][] = [
    [10, 0, ['xbBorn2'], 2, 5, 12],
    [110, 5, ['xbBorn1'], 1, 5, 8],
    [120, 6, [], 2, 7, 6],
    [130, 0, ['xbBorn3'], 3, 9, 32],
    [140, 9, [], 3, 9, 8],
  ]
  for (const [acLev, lv, fruits, ...expected] of cases) {
    const { slots } = bao.info(saveWith({ xiuWei: { acLev }, xianZhi: { lv }, transcend: { fruits } }))
    const open = slots.filter(slot => slot.unlocked).length
    assert.deepEqual([open, slots[0].lvMax, slots[0].refineCap], expected)
    assert.equal(slots[2].name, open === 3 ? '未获得' : '未开启')
  }
})

test('a treasure is obtained for free and raised with a foundation', () => {
  // Obtaining takes nothing. The step to level 2 costs 8 of the 23 fragments, and the 15 left are
  // one short of the 16 for level 3. The refusals in between cost nothing.
  const save = owner([], { xianBaoFrag: 23, xianZhi: { lv: 1 } })
  const steps: [number, string?][] = [[3], [1], [0], [0], [0, 'zl'], [0, 'zl']]
  assert.deepEqual(
    steps.map(([i, key]) => bao.upgrade(save, i, key).msg),
    [
      '无此仙宝槽...',
      '该仙宝槽需仙职 6 级解锁...',
      '太乙玄戈 已获得（1 阶）',
      '请先选择一种道基...',
      '升阶至 2 阶（神威）',
      '仙宝碎片不足（需 16，现有 15）...',
    ],
  )
  const { name, bases, iconIdx } = bao.slotInfo(save, 0)
  assert.deepEqual([name, bases, iconIdx], ['紫微星璇', ['zl'], 2])
  assert.ok(save.xiuWei.zhanLi > 5, 'the cached power follows')
  // These treasures stand at level 9, above the caps of 5 and 7, and the cap message comes first;
  // at acLev 130 the absolute maximum is reported instead.
  assert.deepEqual(
    [100, 120, 130].map(acLev => bao.upgrade(owner([full('atk')], { xiuWei: { acLev } }), 0, 'hp').msg),
    [
      '该仙宝已至本境界上限（5 阶），需晋太乙境方可续升...',
      '该仙宝已至本境界上限（7 阶），需晋大罗境方可续升...',
      '该仙宝已至满阶（9 阶）...',
    ],
  )
})

test('nine recasts a day serve all treasures', () => {
  const save = owner([full('atk', 2), full('atk', 9), { lv: 1 }], { xianBaoFrag: 100 })
  assert.equal(bao.recast(save, 2, 0, 'hp').msg, '该仙宝尚无可重铸的道基...')
  assert.equal(bao.recast(save, 0, 1, 'hp').msg, '该阶道基不存在...')
  assert.equal(bao.recast(save, 0, 0, 'atk').msg, '道基未改变...')
  assert.equal(bao.recast(save, 0, 0, 'hp').msg, '已重铸为「御守」（今日剩余 8 次）')
  for (let idx = 0; idx < 8; idx++) assert.ok(bao.recast(save, 1, idx, 'dy').ok)
  // Turning the calendar back must not free the counter. Nine recasts at 8 fragments took 72 of
  // 100, and the eight on the second treasure add 64 to what its reforging would return; the three
  // refusals used up no recast.
  setDay('20260303')
  assert.equal(bao.recast(save, 0, 0, 'zl').msg, '今日已重铸 9 次，请明日再试...')
  assert.deepEqual([save.xianBaoFrag, bao.totals(save).hp, bao.rollRefundOf(save, 1)], [28, 2, 1272 + 64])
  setDay('20260305')
  assert.equal(bao.recastLeft(save), 9)
})

test('layers follow the last level, and reforging returns every fragment', () => {
  const save = owner([{ ...full('fr', 5), name: '小鼎', icon: 4, rcCost: 16 }, full('atk', 4), { lv: 1 }], {
    xianBaoFrag: 407,
  })
  assert.equal(bao.refine(save, 1).msg, '升至本境界上限后方可淬炼...')
  // Each layer costs half as much again as the last, rounded: 50, 75, 112.5 to 113, 168.75 to 169.
  // Together they use exactly the 407 fragments in stock, so the balance after reforging is the
  // refund alone: 120 for the levels, 407 and 16.
  for (const cost of [50, 75, 113, 169]) {
    assert.equal(bao.refineCost(save, 0), cost)
    assert.match(bao.refine(save, 0).msg, /^淬炼至 \d 层（道基每条 \+0\.4）$/)
  }
  assert.equal(bao.refine(save, 0).msg, '淬炼已至上限（4 层）...')
  assert.equal(bao.rollback(save, 2).msg, '1 阶仙宝尚无碎片消耗可返还...')
  assert.ok(bao.rollback(save, 0).ok)
  assert.equal(save.xianBaoFrag, 120 + 407 + 16, 'its own bonus on fragments does not count')
  assert.equal(bao.rollRefundOf(save, 0), 0, 'the recasts are returned once')
  const { lv, name, bases, refine, iconIdx } = bao.slotInfo(save, 0)
  assert.deepEqual([lv, name, bases, refine, iconIdx], [1, '小鼎', [], 0, 4])
  // The same treasure was refused above for having nothing to return; now the shared daily limit
  // answers first. That earlier refusal did not use up the day.
  assert.equal(bao.rollback(save, 2).msg, '今日已回炉重造（三件共用每日 1 次），请明日再试...')
})

test('each treasure takes one name a day, and any icon', () => {
  const save = owner([{ lv: 8 }, { lv: 1 }])
  // Spaces, the wide one included, are removed before the checks, so a forbidden word cannot be
  // split to pass. The used-up day belongs to one treasure, and the other may still take the same
  // name.
  const names: [number, string][] = [
    [2, '青锋'],
    [0, '剑'],
    [0, ' 天\u3000道 剑'],
    [0, '青 锋'],
    [0, '白虹'],
    [1, '白虹'],
  ]
  assert.deepEqual(
    names.map(([i, name]) => bao.rename(save, i, name).msg),
    [
      '该仙宝尚未获得...',
      '名称需 2~6 个字...',
      '名称不可含「天道」...',
      '仙宝已更名为「青锋」',
      '今日已改名，请明日再试...',
      '仙宝已更名为「白虹」',
    ],
  )
  assert.deepEqual(
    [-1, 0, 3, 3, -1].map(icon => bao.setIcon(save, 0, icon).msg),
    ['图标已设为随阶位', '图标无效...', '图标已设为第 3 式', '图标未改变', '图标已设为「随阶位」'],
  )
  // With the icon back at -1 it follows the level, but stops at 6 although this treasure is at
  // level 8.
  assert.equal(bao.iconIdxOf(save, 0), 6)
})

test('layers add, resonance multiplies, and each treasure is capped on its own', () => {
  // Two level-5 treasures hold 8 foundations of 2, and eight alike multiply by 1.4: 16 becomes
  // 22.4. A layer adds 0.4 to each foundation before that factor. Three of 'dy' reach 38.4 apiece
  // but count 30 in the first cycle, giving 90; in the second they count in full, 115.2.
  const cases: [slots: object[], cycle: number, totals: Partial<bao.ByBase>][] = [
    [[full('atk', 4)], 1, { atk: 6 }],
    [[full('atk', 5), full('atk', 5)], 1, { atk: 22.4 }],
    [[{ lv: 5, base: ['atk', 'atk', 'hp', 'zl'], refine: 4 }], 1, { atk: 7.2, hp: 3.6, zl: 3.1 }],
    [[full('fr', 2), full('fr', 2), full('fr', 3)], 1, { fr: 14.4 }],
    [[full('zl', 9, 8)], 1, { zl: 52.64 }],
    [thrice('dy'), 1, { dy: 90 }],
    [thrice('dy'), 2, { dy: 115.2 }],
    [thrice('zl', 32), 3, { zl: 360 }],
    [thrice('hp', 32), 1, { hp: 568.32 }],
  ]
  for (const [slots, cycle, totals] of cases) {
    const none = { atk: 0, hp: 0, zl: 0, dy: 0, de: 0, fr: 0 }
    assert.deepEqual(bao.totals(owner(slots, { transcend: { cycle } })), { ...none, ...totals })
  }
  const capped = owner(thrice('dy'))
  // The multiplier uses the capped sum of 90, whereas slotInfo reports the 38.4 of a single
  // treasure before its cap.
  assert.deepEqual(
    [bao.daoYunMul(capped), bao.xianDeMul(capped), bao.slotInfo(capped, 0).totals.dy],
    [1.9, 1, 38.4],
  )
  const resonance = { key: 'dy', name: '道韵', n: 24, tier: 3, tierName: '三品共鸣', mul: 1.6 }
  assert.deepEqual(bao.resonanceOf(capped)[3], resonance)
  const me = bao.decorate(owner([full('atk', 4), full('hp', 2)]), {
    zhanLi: 1,
    lingGen: [],
    atkMul: 0.5,
    hpMul: -1,
  })
  assert.deepEqual([me.atkMul, me.hpMul], [0.56, 0.02])
})

test('heirlooms land in the order of picking and bring no refund', () => {
  const old = owner([{ ...full('zl', 9, 32), renameDay: TODAY, rcCost: 24 }, {}, full('hp', 3)])
  bao.state(old).rollDay = TODAY
  const next = saveWith({ transcend: { fruits: ['xbBorn2'] } })
  // The pick list sets the new order: slot 2 lands first, the empty slot 1, the nonexistent 5 and
  // the repeated 2 are skipped, and slot 0 follows, so two arrive. The used-up reforging and the
  // recast cost travel along, the renaming day does not.
  assert.equal(bao.writeInherit(next, bao.inheritOf(old, [2, 1, 5, 0, 2])), 2)
  const { slots, frag, refund } = bao.info(next)
  assert.deepEqual([slots[0].bases, slots[1].lv, slots[1].refine, frag, refund], [['hp', 'hp'], 9, 32, 0, 0])
  assert.deepEqual([slots[1].renameUsed, slots[1].rollUsed, next.xianBao.slots[1].rcCost], [false, true, 24])
})
