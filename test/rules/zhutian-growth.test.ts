/*
 * Checks what a passing day does to disciples: growth, crossings between realms, sudden death,
 * ascension, and the merit and aid that follow from them. Most tests go through overnight, which
 * dates the record one day back and calls settle with a fixed list of draws. The order of the
 * draws matters: a step beyond the stable zone comes first, then a change of fate, then the daily
 * risk. settle changes disciples in place, so expectations are read from the same save afterwards.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import type { Disciple, Save } from '../../game/core/save'
import * as zt from '../../game/core/zhutian'
import { setDay } from '../calendar'
import { disciple, master } from '../disciples'
import { onDraws } from '../draws'
import { has, times } from '../fixtures'

beforeEach(() => setDay('20260301'))

/** A draw at which nothing happens: no step, no change of fate, no death. */
const CALM = 0.999
/** Enough for every crossing. */
const STRONG = { lg: 200 }

function overnight(save: Save, draws: number[]) {
  // February 2026 ends on the 28th, so the record is exactly one day behind the date set above.
  // The disciple is read after settling, because settle works on the save itself.
  save.zhuTian.date = '20260228'
  return { ...onDraws(draws, () => zt.settle(save)), d: zt.list(save)[0] }
}

test('the first look grows nobody, five days away grow one day, and a clock turned back none', () => {
  const save = master(3, [{ acLev: 10 }])
  const look = (day: string, draws: number[]) => {
    setDay(day)
    // Marks the day's roll as used and the pool as drawn, so that a renewal shows as 0 and null.
    Object.assign(save.zhuTian, { rolls: 1, pool: [], sel: {} })
    return [
      onDraws(draws, () => zt.settle(save)).grew,
      save.zhuTian.date,
      save.zhuTian.rolls,
      save.zhuTian.pool,
    ]
  }
  // The first look renews the roll and the pool although nobody grows, while a second look on the
  // same day leaves both alone.
  assert.deepEqual(look('20260301', []), [false, '20260301', 0, null])
  assert.deepEqual(look('20260301', []), [false, '20260301', 1, []])
  assert.deepEqual(look('20260306', [CALM]), [true, '20260306', 0, null])
  // An earlier date renews nothing and does not replace the stored one. Otherwise turning the
  // clock back and forth would yield extra days.
  assert.deepEqual(look('20260305', []), [false, '20260306', 1, []])
  // Two realms behind: a sixth of 30 × 59 instead of 4 × 59. Three layers of 59 and one of 118.
  has(zt.list(save)[0], { acLev: 14, xw: 0 })
})

test('race, physique and fruit speed the day, but not the catching up', () => {
  // Growth of the day and catching up are not added together. The larger of the two counts, here
  // 977.04 and not 1567.04.
  const quick = { gen: 4, race: 1, sp: 12 }
  // (8 + 1.2) × 1.2 × 1.5 × 59 = 977.04, more than the 590 of catching up; seven layers take 708
  const { d } = overnight(master(3, [quick], ['youJiao3']), [CALM])
  assert.deepEqual([d.acLev, d.xw.toFixed(2)], [18, '92.04'])
  // Four realms behind: all of 30 × 59, of which the ten layers take 1768
  has(overnight(master(5, [quick], ['youJiao3']), [CALM]).d, { acLev: 20, xw: 2 })
})

test('a disciple waits at the first layer below its master, and gets half of each day back', () => {
  // A million of xw would pay for far more than one layer, but the climb stops at 20, the first
  // layer of the realm below the master's.
  const save = master(3, [{ acLev: 19, gen: 4, xw: 1e6 }])
  has(overnight(save, [CALM]).d, { acLev: 20 })
  // Days spent waiting are counted in seal, up to 60. No draws are supplied, since a waiting
  // disciple takes no risk.
  Object.assign(zt.list(save)[0], { xw: 0, seal: 59 })
  has(overnight(save, []).d, { acLev: 20, seal: 60 })
  has(overnight(save, []).d, { seal: 60 })
  // With the master one realm higher the wait is over: 9000 given back and 3000 for the day make
  // 12000. The realm takes 9000, so 3000 are left and seal starts again at 0.
  save.xiuWei.acLev = 40
  // 300 × 0.5 × 60 and a day of 3000, less the realm's 9000
  has(overnight(save, [CALM]).d, { acLev: 30, seal: 0, xw: 3000 })
})

test('at the peak, and waiting beyond the stable zone, nothing happens at all', () => {
  for (const save of [master(14, [{ acLev: 100, ti: 2 }]), master(10, [{ acLev: 90 }])]) {
    // A copy is needed because settle would change the object it is compared with. At level 90
    // even seal does not move, unlike in the stable zone.
    const before = structuredClone(zt.list(save)[0])
    assert.deepEqual(overnight(save, []).d, before)
  }
})

test('crossing into 真仙境 kills the weak, and may change the fate of the strong', () => {
  const brink = { acLev: 99, gen: 2 }
  // Too little power means certain death, with no draw taken. The level is already 100 when it
  // happens.
  has(overnight(master(11, [brink]), []).d, { acLev: 100, ti: 1, death: 'jie', d: '20260301' })
  const save = master(11, [{ ...brink, ...STRONG }])
  // The draw of 0.029 decides on the change of fate, and CALM then gets the disciple through the
  // day's own risk.
  const { d, ming } = overnight(save, [0.029, CALM])
  assert.deepEqual(ming, ['弟子0渡过死劫、气运加身，资质晋为天阶'])
  has(d, { acLev: 100, ti: 2, gen: 3 })
  has(save.zhuTian, { mingN: 1, meritBonus: 30 })
  has(
    overnight(master(11, [{ ...brink, gen: 4, sp: 14 }]), []).d,
    { ti: 2 },
    '先天圣体道胎 of 仙阶 draws nothing',
  )
})

test('a ward burns only when power falls short, and then even in vain', () => {
  // A ward makes up a limited shortfall: lg 150 survives with it, lg 110 dies and loses it too.
  // With lg 180 or sp 14 it is not needed and stays. At 111 no realm is being entered, so there is
  // nothing to survive.
  const cases: [Partial<Disciple>, boolean, number][] = [
    [{ lg: 150 }, true, 0],
    [{ lg: 150, fu: 1 }, false, 0],
    [{ lg: 110, fu: 1 }, true, 0],
    [{ lg: 180, fu: 1 }, false, 1],
    [{ lg: 146, sp: 9 }, false, 0],
    [{ sp: 14, fu: 1 }, false, 1],
    [{ acLev: 111, fu: 1 }, false, 1],
  ]
  for (const [own, dies, fu] of cases) {
    const d = disciple({ acLev: 110, ...own })
    // The order inside the array matters, because crossDeath may use up fu before it is read.
    assert.deepEqual([zt.crossDeath(master(14), d), d.fu], [dies, fu], JSON.stringify(own))
  }
})

test('any day may be the last, unless a ward takes the blow', () => {
  // The two draws enclose the daily risk, which lies between 0.0074 and 0.0076. Race 5 lowers it
  // to 0.005.
  has(overnight(master(5, [{}]), [0.0074]).d, { ti: 1, death: 'shou' })
  has(overnight(master(5, [{}]), [0.0076]).d, { ti: 0 })
  has(overnight(master(5, [{ fu: 1 }]), [0]).d, { ti: 0, fu: 0 })
  assert.equal(zt.deathP(master(5), disciple({ race: 5 })), 0.005)
})

test('beyond the stable zone a day is one chance of a whole realm, with 有教无类·广 several', () => {
  // The chance here is one in six, so 0.166 succeeds and 0.167 fails. Success skips the rest of
  // the realm, from 93 straight to 100, and clears xw.
  const beyond = { acLev: 93, xw: 5, ...STRONG }
  has(overnight(master(11, [beyond]), [0.167, CALM]).d, { acLev: 93, xw: 5 })
  // In order, the draws are for the step, the change of fate and the daily risk.
  const { d, ming } = overnight(master(11, [beyond]), [0.166, 0, CALM])
  has(d, { acLev: 100, xw: 0, ti: 2 })
  assert.deepEqual(ming, ['弟子0突破境界上限、气运加身，资质晋为玄阶'])

  const heavenly = { acLev: 110, gen: 3, ti: 2, ...STRONG }
  has(overnight(master(14, [heavenly]), [0.43, CALM, CALM]).d, { acLev: 120 })
  // 7 ÷ 16 × 1.5 for both steps: the days of catching up are those of the morning
  has(overnight(master(14, [heavenly], ['youJiao3']), [0.65, CALM, 0.65, CALM, CALM]).d, { acLev: 130 })
  // The chance stops at 1, a certain step, and goes down to 0.004 for a plain disciple.
  assert.equal(zt.overP(disciple({ gen: 4, race: 7 }), 12), 1)
  assert.equal(zt.overP(disciple(), 11), 0.004)
})

test('an ascension is rewarded once, on the same day, and a registered disciple only with 有教无类·广', () => {
  const ripe = [
    { acLev: 100, gen: 4, race: 10 },
    { acLev: 100, reg: 1 },
  ]
  for (const [fruits, ti, meritBonus, fortune] of [
    [[], 4, 57, 10000],
    [['youJiao3'], 2, 62, 20000],
  ] as const) {
    const save = master(11, ripe, [...fruits])
    // Settling twice shows that the second call adds no further reward.
    zt.settle(save)
    zt.settle(save)
    has(zt.list(save)[1], { ti, reg: 1, d: '20260301' })
    // The fortune of a fresh master is taken off, leaving just what the ascensions brought. With
    // the fruit the second disciple adds 5 merit and 10000 fortune.
    assert.deepEqual(
      [save.zhuTian.meritBonus, getJiYuan(save) - getJiYuan(master(11))],
      [meritBonus, fortune],
    )
  }
})

test('merit counts the living, registered ones by half, up to the cap of the cycle', () => {
  const great = { gen: 4, acLev: 130 }
  // The first disciple brings 160 and the registered one 80. The three with ti 1, 3 and 4 add
  // nothing, so the total is 240.
  const save = master(14, [great, { ...great, reg: 1 }, ...[1, 3, 4].map(ti => ({ ...great, ti }))])
  // Between two tiers the percentage rises in a straight line. 240 points lie three quarters of
  // the way from 60 to 300, so 1 % grows towards 5 % and reaches 4 %.
  assert.deepEqual([zt.meritPts(save), zt.meritPct(save), zt.meritTierOf(save)], [240, 4, 0])
  save.zhuTian.meritBonus = 1360
  // The total of 1600 is past the last tier of this cycle at 1500, so the multiplier stays at
  // 1.25.
  assert.deepEqual([zt.meritMul(save), zt.meritTierOf(save)], [1.25, 5])
  assert.deepEqual([zt.meritMul(master(14)), zt.meritTierOf(master(14))], [1, -1])
  const tiers = (cycle: number) =>
    zt.meritTiers(Object.assign(save, { transcend: { cycle } })).map(({ pct, pts }) => `${pct}/${pts}`)
  assert.deepEqual(tiers(1), ['1/60', '5/300', '10/600', '15/900', '20/1200', '25/1500'])
  assert.deepEqual(tiers(2).slice(5), ['25/1500', '30/1800', '33.3/2000'])
  assert.deepEqual(tiers(7).slice(-2), ['45/2700', '50/3000'])
})

test('immortals aid the great daos by realm and physique', () => {
  const aid = (count: number, own: Partial<Disciple>) => zt.aidOf(master(14, times(count, { ti: 2, ...own })))
  assert.deepEqual(aid(1, { acLev: 100 }), { cut: 5, extra: 0, extraCap: 8, immortal: 1, weight: 1 })
  has(aid(2, { acLev: 120, sp: 21 }), { cut: 30, extra: 3 })
  // Eleven times 2.5 gives the weight of 27.5, but the cut goes no higher than 50. Even at the 5
  // of the weakest case above, eleven would have come to 55.
  has(aid(11, { acLev: 130 }), { cut: 50, extra: 5, weight: 27.5 })
  has(aid(1, { acLev: 130, ti: 1 }), { cut: 0, immortal: 0 })
})
