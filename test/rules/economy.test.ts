/*
 * Checks how fortune is gained, spent and booked, and how rewards and the daily insight respect
 * the most that a player can own. The balance comes from several fields of the save, among them
 * usedPoint, which lowers it, and jiaoYiJin, which raises it; the tests set either one to reach a
 * wanted balance. Gains and spendings leave entries in a ledger, which is compared along with the
 * balance. Days are set by hand because the insight is limited by date.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import * as achieve from '../../game/core/achieve'
import { JY_MAX } from '../../game/core/config'
import {
  gainJiYuan,
  getJiYuan,
  getLedger,
  seekInsight,
  spendJiYuan,
  wuDao,
  wuDaoLeft,
} from '../../game/core/economy'
import { claimBlessing } from '../../game/core/gift'
import { getDyLedger } from '../../game/core/jinXing'
import { book } from '../../game/core/ledger'
import type { Save } from '../../game/core/save'
import { state, trialClaim } from '../../game/core/zhutian'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveWith } from '../host'

// Some tests move the day, so each begins again from the same one.
beforeEach(() => setDay('20260304'))

test('an amount that is no number is never booked', () => {
  // Used points are subtracted, so −500 of them are 500 fortune in hand.
  const save = saveWith({ usedPoint: -500 })
  // The cast lets undefined through the type check. NaN needs its own case because each comparison
  // with it is false, so a plain test for too little fortune would not stop it.
  for (const amount of [Number.NaN, undefined, Infinity, -Infinity] as number[]) {
    assert.equal(spendJiYuan(save, amount, '寻宝'), false)
    assert.equal(gainJiYuan(save, amount, '回收'), 0)
  }
  assert.deepEqual([getJiYuan(save), getLedger(save).count], [500, 0])
})

test('a batch that turns the ledger over several times books as single entries would', () => {
  // The ledger keeps 200 entries. It starts with 30 too many, so the first booking must already
  // trim it, and 450 bookings then replace its content twice over.
  const entries = Array.from({ length: 230 }, (_, n) => ({ t: '20260101', n, note: '旧账' }))
  let text = JSON.stringify(entries)
  for (let n = 0; n < 450; n++) {
    // Quotes and commas inside a note look like the borders between entries once the ledger is
    // text, so a cut at the wrong place would show.
    const note = '"培养",'.repeat(n % 4)
    entries.push({ t: '20260304', n, note })
    text = book(text, n, note)
    assert.equal(text, JSON.stringify(entries.slice(-200)))
  }
})

test('an honest gain never passes the most that a player can own', () => {
  // The player holds 100 less than the limit, so the first gain of 250 is cut to 100 and the next
  // to 0. The income counts what arrived, not what was offered.
  const save = saveWith({ usedPoint: 100 - JY_MAX })
  assert.equal(gainJiYuan(save, 250, '讨伐'), 100)
  assert.equal(gainJiYuan(save, 250, '讨伐'), 0)
  assert.deepEqual([getJiYuan(save), getLedger(save).income], [JY_MAX, 100])

  const forged = saveWith({ usedPoint: -2 * JY_MAX })
  // A balance already above the limit is neither raised nor pulled down to it by a gain. A
  // negative amount still goes through in full, which is how the removal below empties the purse.
  gainJiYuan(forged, 5, '讨伐')
  assert.equal(getJiYuan(forged), 2 * JY_MAX, 'left for the check of the save to find')
  gainJiYuan(forged, -2 * JY_MAX, '天道抹除')
  assert.equal(getJiYuan(forged), 0)
})

test('a reward that the purse cannot take whole waits until there is room', () => {
  const fromTrial = { n: 1, total: 1, coef: 1, stone: 2, daolin: 2, dy: 60, frag: 2, gem: '', wiped: false }
  const trip = (dao: number, jy: number, xy: number) => {
    const due = '20260304'
    return { batch: ['d0'], due, reward: { ...fromTrial, dao, jy, xy, due } }
  }
  // The second value is the most that a claim can pay. For the fifth trial it is 30000, because
  // its 30 xy count a thousandfold.
  const claims: [claim: (save: Save) => { ok: boolean; msg?: string }, most: number, draws: number[]][] = [
    [save => achieve.claim(save, 'realm3'), 200, []],
    [achieve.claimAll, 350, []],
    [save => claimBlessing(save, 'bless1'), 1000, []],
    [save => claimBlessing(save, 'bless2'), 9999, [0.999]],
    [save => trialClaim(save, 1), 6000, []],
    [save => trialClaim(save, 5), 30000, []],
  ]
  for (const [claim, most, draws] of claims) {
    const save = saveWith({
      xiuWei: { acLev: 30 },
      zhuTian: { trial: { rows: { 1: trip(1, 6000, 0), 5: trip(5, 0, 30) } } },
    })
    // Both calls come before the snapshot, so that whatever they write into the save is not taken
    // for a trace of the refused claim.
    achieve.check(save)
    state(save)
    // The room is one short of the largest reward. The claim must be refused without a draw, so a
    // random blessing is measured by its highest possible sum and not by the sum drawn.
    save.jiaoYiJin = JY_MAX - most + 1
    const before = JSON.stringify(save)
    const { ok, msg } = onDraws([], () => claim(save))
    assert.deepEqual([ok, msg], [false, '所得将使机缘超出上限（10000000000），请先花用一些...'])
    assert.equal(JSON.stringify(save), before)

    // With exactly enough room the claim goes through, and the balance lands on the limit, which
    // also proves the amount in the table.
    save.jiaoYiJin = JY_MAX - most
    assert.ok(onDraws(draws, () => claim(save)).ok)
    assert.equal(getJiYuan(save), JY_MAX)
    assert.equal(claim(save).ok, false, 'paid once')
  }
})

test('the daily insight pays once a day, also with the clock turned back', () => {
  const save = saveWith({ xiuWei: { acLev: 35 } })
  assert.deepEqual(
    onDraws([0.5, 0.99], () => wuDao(save, Number.NaN)),
    {
      ok: true,
      msg: '你体验红尘，悟道天地，触发意境\r\n飘飘乎如遗世独立，羽化而登仙\r\n最终获得160机缘！',
      gain: 160,
      lingGenBonus: 0,
      yiJingDex: 3,
      jinXing: null,
      zhouTian: null,
    },
  )
  assert.deepEqual(getLedger(save).list, [{ t: '20260304', n: 160, note: '悟道', income: true }])
  // The day before the last insight must be refused as well, or a clock turned back would pay
  // twice. Only a later day opens it again.
  setDay('20260303')
  assert.deepEqual(
    onDraws([], () => wuDao(save)),
    { ok: false, msg: '今日已悟道，请明日再试...' },
  )
  setDay('20260305')
  assert.equal(wuDaoLeft(save), 1)
})

test('cave, void qi and 女娲石 raise the insight in this order, with a rounding after the first two', () => {
  // The numbers are chosen so that the order matters: 2164.5 is rounded to 2165 before it is
  // doubled to 4330, while doubling first would give 4329.
  const save = saveWith({
    xiuWei: { acLev: 60 },
    lingGen: { cur: [162.5, 0, 0, 0, 0] },
    tianShenQi: { code: 'E010' },
    dongTian: { lv: [10, 10, 10, 10, 0] },
  })
  // 640 × 1.002 × 3 = 1923.84 → 1924; × 1.125 = 2164.5 → 2165; × 2
  assert.equal(
    onDraws([0.001, 0], () => seekInsight(save)).msg,
    '洞天福地加成，悟道机缘 ×3！\r\n炼化虚空灵气 +12.5%，天降神器·女娲石显灵，机缘大增！\r\n' +
      '你体验红尘，悟道天地，触发意境\r\n哀吾生之须臾，羡长江之无穷\r\n最终获得4330机缘！',
  )
  assert.equal(save.tianShenQi.code, '')
})

test("an immortal's insight pays dao-yun, then draws for a golden nature, then for a star", () => {
  const save = saveWith({ xiuWei: { acLev: 110 } })
  // The draws are handed out in order, so if the star were drawn before the golden nature, each
  // would get the other's numbers and the message would change.
  const { msg } = onDraws([0, 0, 0.05, 0, 0.39, 0.999], () => wuDao(save))
  assert.ok(msg.endsWith('最终获得20.48机缘！\r\n悟得【亢金】金性\r\n感得【轸十七】入体'), msg)
  // Dao-yun has a ledger of its own, apart from the one for fortune.
  assert.deepEqual(getDyLedger(save).list, [{ t: '20260304', n: 1, note: '每日悟道', income: true }])
})
