/*
 * Builds the game's opponents from scripted draws and checks names, levels, powers and roots
 * against fixed values. The number and order of draws are part of what is tested: a random call
 * added, dropped or moved in the rules hands the listed numbers to other traits. The later tests
 * cover the pool, pay and limits of the hunt and the legacy trials.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { today } from '../../game/core/day'
import { sortGoods } from '../../game/core/items'
import * as npc from '../../game/core/npc'
import { withSeed } from '../../game/core/random'
import { onDraws } from '../draws'
import { times } from '../fixtures'
import { saveWith } from '../host'

test('a duellist draws level, roots, body, name and spread in this order', () => {
  // The first draw, 0.05, leaves the level at the bottom of realm 1, which is 10, and the last,
  // 0.5, sets the spread.
  const draws = [0.05, 0.7, 0.5, 0, 0.2, 0.4, 0.99, 0.99, 0.99, 0.4, 0.99, 0.99, 0.07, 0.99, 0.5]
  const [foe] = onDraws(draws, () => npc.duelOpponents(1, 0, 1, false))
  assert.deepEqual(
    [foe.name, foe.acLev, foe.zhanLi, foe.wxName, foe.hp],
    ['钱踏歌', 10, 2100, '火', undefined],
  )
  assert.deepEqual(foe.lingGen, [0, 3, 6, 40, 14])
  assert.deepEqual(foe.lianTi.tiZhi, [1, 1, 0, 0, 0])
  assert.equal(foe.yiJing.map(intent => intent?.code).join(' '), 'D0A30 E0B30 A0C30 B0D30 C0E30')

  const last = onDraws([0.99, ...times(15, 0)], () => npc.duelOver2Opponent(14, true))
  assert.deepEqual([last.name, last.acLev, last.yiJing[4]?.code], ['太乙散仙·青冥', 149, 'E4E992'])
})

test('duellists are measured by the yardstick of their realm', () => {
  // Draws of 0.5 put the foe in the middle of its realm, level 10 × realm + 5. A level of 101
  // instead of 35 lifts 525,000 to 840,000, a factor of 1.6; the second foe beyond the realm goes
  // from 0.8 to 1.2 of the first one's 2,100,000.
  const cases: [make: () => npc.DuelFoe, realm: number, power: number][] = [
    [() => npc.duelOpponents(3, 35, 1, false)[0], 3, 525_000],
    [() => npc.duelOpponents(3, 101, 1, false)[0], 3, 840_000],
    [() => npc.duelOverOpponent(3, false), 4, 2_100_000],
    [() => npc.duelOver2Opponent(3, false), 4, 1_680_000],
    [() => npc.duelOver2Opponent(3, false, 104), 4, 1_960_000],
    [() => npc.duelOver2Opponent(3, false, 150), 4, 2_520_000],
  ]
  for (const [make, realm, power] of cases) {
    const foe = onDraws(times(15, 0.5), make)
    assert.deepEqual([foe.acLev, foe.zhanLi], [10 * realm + 5, power])
  }
  const boosted = onDraws(times(16, 0), () =>
    npc.duelSubBoost(npc.duelOpponents(3, 110, 1, false)[0], 3, 110),
  )
  assert.deepEqual([boosted.zhanLi, boosted.sub], [1_197_000, true])
  assert.deepEqual([8, 9, 10, 13, 14].map(npc.overOpen), [true, false, true, true, false])
})

test('the opponents of the forbidden zones', () => {
  const clan = onDraws([...times(7, 0), 0.5, 0, 0.99], () => npc.guZuOpponent(6, 0.5))
  assert.deepEqual([clan.name, clan.zhanLi, clan.hp], ['石族·无极', 4.2e8, 4.2e8])
  const lord = onDraws([0.5], () => npc.diWangOpponent(7, 0.5, ''))
  assert.deepEqual(
    [lord.name, lord.acLev, lord.zhanLi, lord.hp, lord.yjAdd],
    ['禁区之主', 79, 4.2e9, 1.26e10, 90],
  )
  assert.deepEqual([lord.yiLingGen, lord.wxName], [{ idx: 1, val: 100 }, '雷'])
  const emperor = onDraws([0.5], () => npc.huangTianDiOpponent(10, 99.5, 200, 150))
  assert.deepEqual([emperor.name, emperor.hp, emperor.xianLingGen], ['荒天帝', 300, { idx: 1, val: 200 }])
})

test('the foes of the three realms follow the power and the cycle of the player', () => {
  const demon = onDraws([0.2, 0.1], () => npc.yaoMoOpponent(10, 1000))
  assert.deepEqual([demon.name, demon.zhanLi, demon.hp, demon.lgBase], ['牛魔王', 900, 2700, 260])
  assert.deepEqual(demon.lingGen, [10, 360, 10, 10, 10])
  const judge = onDraws([0.9, 0], () => npc.diYuOpponent(10, 1000))
  assert.deepEqual(
    [judge.name, judge.hp, judge.yjAdd, judge.yiLingGen],
    ['秦广王', 1100, 180, { idx: 2, val: 280 }],
  )
  const god = onDraws([0, 0.99], () => npc.tianJieOpponent(10, 1000, saveWith({ transcend: { cycle: 2 } })))
  assert.deepEqual(
    [god.name, god.hp, god.lgLabel, god.xianLingGen],
    ['金甲神', 2600, '仙灵根', { idx: 0, val: 350 }],
  )
  // The realm is held between 1 and 14, so 0 gives D1 and 15 gives C14. A draw below 0.5 ends the
  // choice with D; from 0.5 on, a second draw picks the letter.
  assert.equal(
    onDraws([0.49], () => npc.xingKongMat(0, 2)),
    'D1A2',
  )
  assert.equal(
    onDraws([0.5, 0.8], () => npc.xingKongMat(15, 1)),
    'C14D1',
  )
})

test('the pool of the hunt keeps its order and draws nothing', () => {
  const pool = onDraws([], npc.boss)
  assert.deepEqual([pool.length, npc.BOSS_COUNT, npc.DEMON_COUNT], [120, 120, 45])
  // Indexes 0 to 44 are the demons; from 45 on, the remnants stand in groups of five layers, so 49
  // is the fifth layer of the first and 50 the first layer of the next.
  assert.equal(
    [0, 44, 45, 49, 50, 119].map(idx => `${pool[idx].name}${pool[idx].acLev}${pool[idx].wxName}`).join(' '),
    '青锋金螳19金 不朽土魘99土 雷劫余烬·一层109雷 雷劫余烬·五层109雷 太虚噬兽·一层109风 仙域瘴祖·五层149冰',
  )
  assert.deepEqual(
    [pool[0].zhanLi, pool[0].hp, pool[0].tier, pool[1].lingGen],
    [3615, 7230, 3, [10, 60, 10, 10, 10]],
  )
  assert.deepEqual([pool[44].hp / pool[44].zhanLi, pool[49].hp / pool[45].hp], [10, 121 / 3])
  assert.deepEqual(withSeed(7, npc.boss), withSeed(7, npc.boss))
  assert.deepEqual([0, 4.7, 6, Number.NaN].map(npc.xianLayerCost), [1, 2, 1, 1])
})

test('what the hunt pays and drops, and how often remnants may be fought', () => {
  assert.deepEqual(npc.bossReward(3, 1000, 250, false), {
    kill: false,
    ratio: 0.25,
    base: 300,
    bonus: 0,
    gain: 75,
  })
  // A second argument of 0 still pays 1 and not NaN or infinity. Damage of 5000 against 1000
  // counts as the whole, and the kill doubles the base of 300.
  assert.deepEqual([npc.bossReward(3, 0, 5, false).gain, npc.bossReward(3, 1000, 5000, true).gain], [1, 600])
  assert.equal(
    onDraws([0.99, 0], () => npc.bossDrop(4, saveWith())),
    'D4A3',
  )
  const favoured = saveWith({ transcend: { quan: [4], qTier: [0, 0, 0, 1] } })
  assert.equal(
    onDraws([0, 0.5, 0.3, 0], () => npc.bossDrop(4, favoured)),
    'C4B1',
  )

  const save = saveWith({ xiuWei: { acLev: 100 }, xianZhi: { lv: 2 } })
  assert.equal(npc.xianBossDailyMax(save), 2)
  save.xianZhi.lv = 5
  save.tianShi = { date: today(), key: 'jieyun' }
  assert.equal(npc.xianBossDailyMax(save), 4)
  // qTier is indexed by the authority's number less one: its first place belongs to 1 here, as the
  // fourth place belonged to 4 in the drop above. This lifts the limit from 4 to 12.
  save.transcend = { quan: [1], qTier: [2] }
  assert.equal(npc.xianBossDailyMax(save), 12)
})

test('the ancients of the legacy trials', () => {
  assert.deepEqual(npc.legacyChallenge(2, 12), {
    djj: 2,
    level: 9,
    name: '上古天帝(筑基期)',
    dsZhanLi: 84_000,
  })
  // Two ranks share a quality: half the rank, rounded down and held between 0 and 4. So 7 gives 3,
  // and 20 gives 4 like 8.
  assert.deepEqual([-1, 1, 2, 3, 4, 7, 8, 20].map(npc.legacyRewardQuality), [0, 0, 1, 1, 2, 3, 4, 4])
  const rewards = npc.legacyRewards(5, 8)
  assert.equal(rewards.join(' '), 'A5A4 A5B4 A5C4 A5D4 B5A4 B5B4 C5A4 C5B4 C5C4 C5D4 D5A4')
  assert.deepEqual(sortGoods(rewards), rewards)
})
