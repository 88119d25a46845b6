/*
 * Exercises the trial rules of the zhutian module on saves built by `master`, with the calendar
 * set by `setDay` and chance pinned by `aim` or `onDraws`. A trip runs through a fixed order:
 * `trialDispatch` opens a row for a dao, `trialCheck` plays encounters on the days before the due
 * date, `zt.settle` on the due day turns the row into a reward, and `trialClaim` pays it. The
 * rules change the save in place, so later assertions in a test depend on the calls before them.
 * Refusals come back as a reason and are compared as data.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import type { Disciple, Save } from '../../game/core/save'
import { gemCountOf } from '../../game/core/xianZhen'
import * as zt from '../../game/core/zhutian'
import { setDay } from '../calendar'
import { aim, cardsOf, master } from '../disciples'
import { onDraws } from '../draws'
import { has, times } from '../fixtures'

beforeEach(() => setDay('20260301'))

const idsOf = (save: Save) => zt.list(save).map(d => d.id)
/**
 * Subtracts what a rank 0 save holds from the start, so the result is the gain of the test itself.
 */
const earned = (save: Save) => getJiYuan(save) - getJiYuan(master(0))

/**
 * Sends the whole roster to one dao and insists that it was accepted. Without that assertion, a
 * refused dispatch would surface later as a confusing `idle` or `none`.
 */
function sent(dao: number, disciples: Partial<Disciple>[], djj = 12): Save {
  const save = master(djj, disciples)
  assert.ok(zt.trialDispatch(save, idsOf(save), dao).ok)
  return save
}

test('the odds of an encounter follow the power ratio', () => {
  // The chance moves in steps and keeps a floor: a ratio of 0 still passes with 0.05, and 0.97,
  // further down, gets the 0.2 that belongs to 0.8.
  assert.deepEqual([0, 0.8, 1, 1.2, 1.5, 2].map(zt.trialPassP), [0.05, 0.2, 0.4, 0.6, 0.75, 0.85])
  assert.deepEqual(
    [0.99, 1, 1.5, 2, Number.NaN].map(ratio => zt.trialDaoP({ daoMul: 0.75 }, ratio)),
    [0.26, 0.232, 0.1875, 0, 0],
  )
  // One survivor counts 1 and each further one adds 0.6, up to eight. A fraction is cut off first:
  // 2.7 becomes 2 and gives 1 + 0.6 = 1.6, while 9 gives the same 5.2 as 8.
  assert.deepEqual([0, 1, 2.7, 8, 9].map(zt.trialCoef), [0, 1, 1.6, 5.2, 5.2])
})

test('a refused dispatch names what stood in its way', () => {
  // d0 stands above the band, d1 has `ti` 1, d2 gets a post on the next line, and d3 to d12 are
  // eligible.
  const save = master(10, [{ acLev: 30 }, { ti: 1 }, { ti: 2 }, ...times(10, {})])
  save.xiaoShiJie = { ...save.xiaoShiJie, on: true, lv: 30, posts: [{ i: 0, id: 'd2' }] }
  const ten = idsOf(save).slice(3)
  // Some cases break two rules at once and so fix the order of the checks. An empty list on dao 7
  // is told about the dao, not about the empty list, and d0 with d1 is told about d0's band before
  // d1's state.
  const refusals: [string[], number, object][] = [
    [[], 7, { reason: 'dao' }],
    [[], 5, { reason: 'unlock', need: 11 }],
    [['d3', 'nobody'], 1, { reason: 'disc' }],
    [['d0', 'd1'], 1, { reason: 'band', name: '弟子0', lo: 0, hi: 2 }],
    [['d1'], 1, { reason: 'ti', name: '弟子1' }],
    [['d2'], 1, { reason: 'post', name: '弟子2' }],
    [[], 1, { reason: 'none' }],
    [ten, 1, { reason: 'perDao', n: 10, max: 9 }],
  ]
  for (const [ids, dao, why] of refusals)
    assert.deepEqual(zt.trialDispatch(save, ids, dao), { ok: false, ...why })
  // None of the refusals above may have left a half-made trip behind, since the same save is
  // dispatched below.
  assert.equal(zt.trialUsed(save), 0)
  // The picks leave out d0, d1 and d2 but are not cut to the limit of nine, so a caller may be
  // handed more names than one dispatch accepts.
  assert.deepEqual(
    zt.trialPicks(save, zt.list(save), zt.TRIAL_DAO[0]).map(({ id }) => id),
    ten,
  )
  // Ten entries go in, but d4 is named twice. Duplicates must be dropped before the limit is
  // applied, or this batch would be refused as `perDao`.
  has(zt.trialDispatch(save, [...ten.slice(1), 'd4'], 1), { ok: true, n: 9 })
  has(zt.trialDispatch(save, ['d3'], 1), { reason: 'busy', due: '20260302' })
  has(zt.trialDispatch(master(9), [], 1), { reason: 'open' })
})

test('tortoise and fruit each save a day, but a trip lasts one at least', () => {
  const save = master(13, [], ['youJiao2'])
  // A function rather than a value, because the same save is measured again after its second
  // helper is added.
  const days = () => zt.trialInfo(save).rows.map(row => row.days)
  assert.deepEqual(days(), [1, 1, 1, 1, 2, 2])
  // The last two rows drop from 2 to 1. The first rows already stand at 1 and must not reach 0, as
  // a trip would then be due on the day it starts.
  save.lingChong.st = [0, 0, 0, 14]
  assert.deepEqual(days(), [1, 1, 1, 1, 1, 1])
})

test('a traveller is frozen, and grows again on the day it comes home', () => {
  setDay('20261231')
  const save = sent(3, [{ acLev: 60 }])
  // Books the day of departure first, so that what the later calls to `settle` report belongs to
  // the days that follow.
  zt.settle(save)
  // With a ticket in stock, the refusal of `useTkt` comes from the trip and not from an empty
  // balance.
  zt.state(save).tkt.xi = 1
  const tries = [zt.raise(save, 'd0', '道体'), zt.pray(save, 'd0'), zt.switchReg(save, 'd0')]
  for (const refusal of [...tries, zt.useTkt(save, 'd0', 'xi')]) has(refusal, { reason: 'trial' })
  const [card] = cardsOf(save)
  has(card, { state: 'trial', regWhy: 'trial', raiseLeft: 0, rnameCan: 0 })
  // The end is two days after 31 December, so the day arithmetic has to cross the year.
  has(card.trial, { end: '20270102', remain: 2, r: 0.97, p: 0.2, checkLeft: 3, spName: '未觉醒' })
  setDay('20270101')
  has(
    onDraws([], () => zt.settle(save)),
    { grew: true, trial: false },
  )
  setDay('20270102')
  // From the due day on there are no more encounters, even before `settle` has closed the row.
  has(zt.trialCheck(save, 'd0'), { reason: 'due' })
  assert.ok(onDraws([0.9], () => zt.settle(save)).trial)
  assert.ok(zt.list(save)[0].acLev > 60)
  // An unclaimed reward keeps its dao occupied. The empty list shows that this is checked before
  // the choice of disciples.
  has(zt.trialDispatch(save, [], 3), { reason: 'claim' })
})

test('the rows decide who is travelling', () => {
  const save = sent(1, [{}, {}])
  const { rows } = zt.state(save).trial
  const [stray, loyal] = zt.list(save)
  // The disciple's own mark now contradicts row 1. Neither side is believed: d0 leaves the batch
  // and loses its mark.
  stray.trial!.dao = 3
  // Row 2 names an unknown disciple but has a reward, so it survives with an empty batch. Row 4
  // claims d1, who already travels in row 1, and has no reward to keep it. Row 5 has a date of
  // nine digits, and 7 is no dao; both are dropped.
  Object.assign(rows, {
    2: { batch: ['gone'], due: '20260301', reward: { n: 0 } },
    4: { batch: ['d1'], due: '20260301' },
    5: { batch: [], due: '202603011', reward: { n: 0 } },
    7: rows[1],
  })
  rows[1]!.batch.push('d1')
  const kept = zt.state(save).trial.rows
  assert.deepEqual(Object.keys(kept), ['1', '2'])
  has(kept[1], { batch: ['d1'], due: '20260302', reward: null })
  has(kept[2], { batch: [], due: '20260301' })
  assert.deepEqual([stray.trial, loyal.trial?.dao, zt.trialPeek(save)], [null, 1, 2])
  // `rows` was read before the repair and is still the live object, so the repair has to work in
  // place. With the row gone, d1's own mark does not make it a traveller.
  delete rows[1]
  has(zt.trialCheck(save, 'd1'), { reason: 'idle' })
})

test('encounters are counted by the day, and a clock turned back brings none back', () => {
  const save = sent(3, [{ acLev: 60, lg: 300 }])
  for (const checkLeft of [2, 1, 0]) has(zt.trialCheck(save, 'd0'), { checkLeft })
  assert.deepEqual([save.stats.ztTrial, zt.trialPeek(save)], [3, 0])
  // An earlier date must not refill the three encounters that were used on 1 March. The next later
  // day does, and the trip to dao 3 is still under way then.
  setDay('20260228')
  assert.deepEqual(zt.trialCheck(save, 'd0'), { ok: false, reason: 'day', left: 0 })
  setDay('20260302')
  has(zt.trialCheck(save, 'd0'), { checkLeft: 2 })
})

test('a failed encounter may kill, unless a ward takes the blow', () => {
  const save = sent(1, [{ fu: 1 }])
  // The first range makes the encounter fail, as the chance is 0.6. The second places the roll for
  // death on either side of 0.232. The three calls below use up the day's three encounters.
  const failing = (danger: [number, number]) => {
    aim(save, 'ztTrial', [0.6, 1], danger)
    return onDraws([], () => zt.trialCheck(save, 'd0'))
  }
  has(failing([0.232, 0.3]), {
    pass: false,
    kind: -1,
    r: 1.31,
    p: 0.6,
    text: '此遇未成（力有未逮，安稳退去）',
  })
  has(failing([0.2, 0.232]), { fu: true, text: '险遭陨落，护道符抵命' })
  has(failing([0, 0.232]), { dead: true, text: '试炼陨落' })
  // Death shows as `ti` 1 with a cause, and the ward used up in the encounter before is gone.
  has(zt.list(save)[0], { ti: 1, death: 'dao', fu: 0 })
  has(zt.trialCheck(save, 'd0'), { reason: 'dead' })
})

test('a passed encounter brings one gift, or a resource where the disciple can take no more', () => {
  // 修罗道: layer below 0.35, aptitude below 0.45, physique below 0.5, ticket below 0.75
  const cases: [Partial<Disciple>, number, string[], object][] = [
    [{}, 0.3, ['境界提升至大乘期二层', '境界提升至大乘期三层', '机缘 12'], { lv: 2, res: 0 }],
    [{ acLev: 99 }, 0.3, ['境界提升 · 破境身陨'], { lv: 1 }],
    [{ acLev: 99, lg: 200 }, 0.3, ['境界提升至真仙境一层'], { lv: 1 }],
    [{}, 0.4, ['资质晋为玄阶', '机缘 12'], { gen: 1, res: 0 }],
    [{ gen: 4 }, 0.4, ['机缘 12'], { gen: 0, res: 0 }],
    [{}, 0.45, ['体质觉醒【梵天战体】', '机缘 12'], { sp: 1 }],
    [{ sp: 2 }, 0.45, ['体质觉醒【羽化王体】'], { sp: 1 }],
    [{ sp: 13 }, 0.45, ['机缘 12'], { sp: 0 }],
    [{}, 0.7, ['得【悟道茶】×1', '得【悟道茶】×1', '机缘 12'], { tkt: 2 }],
    [{}, 0.9, ['机缘 12'], { res: 1 }],
  ]
  for (const [own, kind, texts, got] of cases) {
    const save = sent(4, [{ acLev: 80, ...own }])
    for (const text of texts) {
      // The width of 0.04 keeps the roll inside its band, for example 0.45 to 0.49 for physique,
      // which ends at 0.5.
      aim(save, 'ztTrial', [0, 0.2], [kind, kind + 0.04], [0, 0.07])
      has(zt.trialCheck(save, 'd0'), { pass: true, text })
    }
    has(zt.list(save)[0].trial?.got, got, texts[0])
    // The text counts in thousands: 机缘 12 adds 12000.
    assert.equal(earned(save), texts.includes('机缘 12') ? 12000 : 0)
  }
  const locked = sent(5, [{ acLev: 109, ti: 2 }])
  // A roll below 0.05 passes at any ratio, because that is the floor of `trialPassP`.
  aim(locked, 'ztTrial', [0, 0.05], [0, 0.25])
  has(zt.trialCheck(locked, 'd0'), { kind: 0, text: '仙缘 1 · 道韵 2' })
})

test('survivors are paid by their own realm and by their number', () => {
  const save = sent(1, [{ acLev: 10 }, { acLev: 20 }, { acLev: 29 }])
  has(zt.trialClaim(save, 1), { reason: 'none' })
  setDay('20260302')
  onDraws([], () => zt.settle(save))
  const [row] = zt.trialInfo(save).rows
  has(row, { st: 'claim', total: 3, remain: 0 })
  // Three survivors have the coefficient 1 + 2 × 0.6 = 2.2, so 52800 is 24000 × 2.2.
  has(row.reward, { n: 3, coef: 2.2, jy: 52800, stone: 7, daolin: 13, xy: 0, gem: '', wiped: false })
  const age = save.usedTime.daoLin
  has(zt.trialClaim(save, 1), { ok: true, name: '畜生道' })
  assert.deepEqual([earned(save), save.daoWen.stones[1], save.usedTime.daoLin - age], [52800, 7, 13])
  has(save.stats, { trialN: 1, trialFull: 1 })
  has(zt.trialClaim(save, 1), { reason: 'none' })
})

test('four immortals bring a gem home, three do not, and a lost batch nothing', () => {
  const homecoming = (dead: number, draws: number[]) => {
    // Each call starts again on 1 March, since the one before has left the calendar on the 4th.
    setDay('20260301')
    const save = sent(5, times(4, { acLev: 110, ti: 2 }))
    // Marked dead after the dispatch, which would have refused them with reason `ti`.
    for (const d of zt.list(save).slice(0, dead)) d.ti = 1
    setDay('20260304')
    onDraws(draws, () => zt.settle(save))
    const claim = zt.trialClaim(save, 5)
    assert.ok(claim.ok)
    return { save, reward: claim.reward }
  }
  const { save, reward } = homecoming(0, [0.5])
  // Four survivors have the coefficient 2.8: 672 is 240 × 2.8 and 1344 is 480 × 2.8. The single
  // draw is used up by the gem.
  has(reward, { xy: 672, dy: 1344, frag: 22, gem: 'Y0C4' })
  assert.deepEqual([earned(save), gemCountOf(save, 'Y0C4')], [672000, 1])
  assert.ok(save.daoYun >= 1344 && save.xianBaoFrag >= 22)
  has(homecoming(1, []).reward, { n: 3, total: 4, gem: '' })
  // A lost batch must still be claimed. That claim frees the dao and counts the trip, but
  // `trialFull` is never set.
  const lost = homecoming(4, [])
  has(lost.reward, { wiped: true, coef: 0, xy: 0 })
  has(lost.save.stats, { trialWipe: 1, trialN: 1 })
  assert.equal(lost.save.stats.trialFull, undefined)
})

test('tickets never fail, and a disciple takes one of each kind a day', () => {
  // `gen` 3 and `sp` 12 are one step below their tops, so the first ticket of each kind works and
  // the second meets the maximum.
  const save = master(10, [{ reg: 1, gen: 3, sp: 12 }])
  has(zt.useTkt(save, 'd0', 'guan'), { reason: 'none' })
  Object.assign(zt.state(save).tkt, { guan: 2, xi: 2, cui: 2 })
  const takeAll = () =>
    zt.TRIAL_TKT.map(kind => zt.useTkt(save, 'd0', kind)).map(r => (r.ok ? r.text : r.reason))
  assert.deepEqual(takeAll(), [
    '修为 +0.059，境界锁解一层（成长上限 +1 大境界）',
    '资质晋为仙阶',
    '体质晋为【先天圣体道胎】',
  ])
  assert.deepEqual(takeAll(), ['day', 'day', 'day'])
  setDay('20260302')
  // A refusal with `max` costs nothing, which is why one `xi` and one `cui` remain. The lock opens
  // once, so the second `guan` brings growth alone.
  assert.deepEqual(takeAll(), ['修为 +0.059', 'max', 'max'])
  assert.deepEqual(zt.tktBal(save), { guan: 0, xi: 1, cui: 1 })
  has(cardsOf(save)[0], { acLev: 12, ceilLock: 14 })
  has({ ...save.stats, ...save.zhuTian }, { ztTkt: 4, trialTkt: 4, mingN: 1 })
})
