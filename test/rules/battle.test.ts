/*
 * Checks the rules of combat against figures worked out by hand. The first three tests call
 * getWuXingZl directly, to see how the main roots of both sides turn a combat power into an
 * attack. The tests of fight then use fighters whose roots are 0, so that the blows follow from
 * power, bonuses and draws alone; onDraws supplies the random numbers in the order in which the
 * fight asks for them. The last test covers the phrases that pick takes from POOL.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { type Fighter, fight, getWuXingZl, type MainRoot, type Opponent } from '../../game/core/battle'
import { POOL, pick } from '../../game/core/battleText'
import { onDraws } from '../draws'
import { times } from '../fixtures'

const JIN = 0
const MU = 1
const HUO = 3
const TU = 4
/**
 * Puts val in slot idx and 0 in the other four, so the main element of a fixture is beyond doubt:
 * element(HUO, 40) is [0, 0, 0, 40, 0].
 */
const element = (idx: number, val: number) => [0, 1, 2, 3, 4].map(i => (i === idx ? val : 0))
/**
 * Fills in the elements of a side whose case names just a variant or immortal root; at 10 it lies
 * far below those roots.
 */
const weak = element(JIN, 10)

interface Roots {
  lg?: number[]
  yi?: MainRoot
  xian?: MainRoot
  yj?: number
}
const yi = (val: number): Roots => ({ yi: { idx: 1, val } })
/**
 * The variant root of 999 has to be ignored beside an immortal root: rank goes before size.
 */
const xian = (val: number): Roots => ({ xian: { idx: 0, val }, yi: { idx: 2, val: 999 } })

test('the main roots decide how much of the combat power strikes', () => {
  const jin = { lg: element(JIN, 60) }
  const huo = { lg: element(HUO, 40) }
  // In the rows below a lead in points counts as a percentage: 60 against 40 of the same element
  // gives 1200. A deficit divides instead, so 120 against 150 among variants gives 1000 / 1.3 =
  // 769. Where kz is 0, 1, 3 or 7 the last two figures agree, because restraint does not touch
  // those pairings.
  const plain = { lg: element(JIN, 100) }
  // Attack out of a combat power of 1000: bare, then with the restraint of the moon group (10%).
  const cases: [string, Roots, Roots, kz: number, bare: number, ke: number][] = [
    ['same element', jin, { lg: element(JIN, 40) }, 0, 1200, 1200],
    ['brought forth by the foe', jin, { lg: element(TU, 40) }, 1, 1500, 1500],
    ['overcome by the foe', jin, huo, 2, 909, 1050],
    ['bringing forth the foe', { lg: element(TU, 40) }, jin, 3, 667, 667],
    ['overcoming the foe', huo, jin, 4, 1100, 1140],
    ['variant against element', yi(120), plain, 5, 1800, 1980],
    ['element against variant', plain, yi(120), 6, 556, 667],
    ['variant against variant', yi(120), yi(150), 0, 769, 769],
    ['immortal against immortal', xian(100), xian(150), 7, 667, 667],
    ['immortal against variant', xian(100), yi(100), 8, 1500, 1650],
    ['immortal against element', xian(100), plain, 9, 2000, 2200],
    ['variant against immortal', yi(100), xian(100), 10, 667, 800],
    ['element against immortal', plain, xian(100), 11, 500, 667],
    ['even elements count as 金', { lg: [20, 20, 20, 20, 20] }, { lg: element(HUO, 20) }, 2, 909, 952],
    ['no root at all', { lg: element(JIN, 0) }, { lg: element(JIN, 0) }, 0, 1000, 1000],
    [
      'a root of 0 is none',
      { lg: element(MU, 50), yi: { idx: 0, val: 0 } },
      { lg: element(MU, 50) },
      0,
      1000,
      1000,
    ],
    ['intents of a variant root', { ...yi(100), yj: 50 }, { ...yi(100), yj: -9 }, 0, 1500, 1500],
    ['intents of an element', { ...plain, yj: 50 }, plain, 0, 1000, 1000],
  ]
  for (const [what, a, b, kz, bare, ke] of cases) {
    // Inside attack, ke is the restraint option and hides the expected figure of the same name
    // from the loop.
    const attack = (ke?: { gain: number }) =>
      getWuXingZl(1000, a.lg ?? weak, b.lg ?? weak, a.yi, b.yi, a.yj, b.yj, false, ke, a.xian, b.xian)
    assert.deepEqual(attack(), { zl: bare, kz }, what)
    // Restraint may change the power but must leave kz as it was.
    assert.deepEqual(attack({ gain: 0.1 }), { zl: ke, kz }, `${what}, with restraint`)
  }
})

test('tribulations multiply the main root by its intents', () => {
  const attack = (yj1: number, yj2: number) =>
    getWuXingZl(1000, weak, weak, { idx: 0, val: 180 }, { idx: 0, val: 150 }, yj1, yj2, true).zl
  assert.equal(attack(0, 120), 1000) // 180 against 150 × 120%
  // Here intents are a percentage of the main root, and 0 leaves the root whole. 180 × 150% = 270
  // against 150 × 120% = 180 is a lead of 90 points, hence 1900.
  assert.equal(attack(150, 120), 1900)
  // In a tribulation elements profit from intents too: 75 against 50 gives 1250. Outside one, the
  // case with intents of an element stays at 1000.
  assert.equal(getWuXingZl(1000, element(JIN, 50), element(JIN, 50), null, null, 150, 100, true).zl, 1250)
})

test('resonance sharpens the advantage', () => {
  const jin = element(JIN, 60)
  const attack = (foe: number[], eq: object, ke?: { gain: number }) =>
    getWuXingZl(1000, jin, foe, null, null, 0, 0, false, ke, null, null, eq).zl
  assert.equal(attack(element(HUO, 40), { halfKe: true }), 1050)
  // halfKe already lifts the 909 of this losing pairing to 1050, and restraint adds nothing on
  // top.
  assert.equal(attack(element(HUO, 40), { halfKe: true }, { gain: 0.1 }), 1050)
  // lgMul makes 60 × 1.5 = 90, a lead of 50 over 40, and coef values each point at 0.02: 1000 × (1
  // + 1) = 2000.
  assert.equal(attack(element(JIN, 40), { coef: 0.02, lgMul: 0.5 }), 2000)
  // The result has a lower bound of 1, so even a fighter without power does some damage.
  assert.equal(getWuXingZl(0, jin, jin).zl, 1)
})

const roots = { lingGen: element(JIN, 0) }
const EVEN = 0.5 // a blow of exactly the attack
/**
 * A fighter given nothing more takes both attack and hit points from zhanLi.
 */
const me = (more: Partial<Fighter> = {}): Fighter => ({ ...roots, zhanLi: 1000, ...more })
const foe = (more: Partial<Opponent> = {}): Opponent => ({ ...roots, zhanLi: 1000, ...more })
const even = (draws: number) => times(draws, EVEN)

test('a fight ends with the first to fall, and counts the last blow in full', () => {
  // A draw of 0 gives the weakest blow, 90% of the attack. The foe falls before it can answer, so
  // nDmg is 0, while dmg keeps the full 900 although 100 hit points were left.
  assert.deepEqual(
    onDraws([0], () => fight(me(), foe({ hp: 100 }))),
    { win: true, log: [{ r: 1, pDmg: 900, nDmg: 0, pHp: 1000, nHp: 0 }], pHp: 1000, nHp: 0, dmg: 900 },
  )
  // Hit points of 0 count as not given: the foe starts with its zhanLi of 1000 and survives with
  // 100.
  assert.deepEqual(
    onDraws([0, EVEN], () => fight(me(), foe({ hp: 0 }))),
    { win: false, log: [{ r: 1, pDmg: 900, nDmg: 1000, pHp: 0, nHp: 100 }], pHp: 0, nHp: 100, dmg: 900 },
  )
  const { win, log } = onDraws(even(2), () => fight(me({ zhanLi: 0 }), foe()))
  assert.deepEqual([win, log], [false, [{ r: 1, pDmg: 1, nDmg: 1000, pHp: 0, nHp: 999 }]])
})

test('after 20 rounds the hit points decide, and a draw when they are equal', () => {
  // The player deals 1000 a round and takes 10: 800 are left.
  const last = (hp: number, ...tie: number[]) =>
    onDraws([...even(40), ...tie], () => fight(me(), foe({ zhanLi: 10, hp })))
  // The foe loses 20 × 1000, so 20799 leaves it 799 against the player's 800, and 20801 leaves it
  // 801.
  assert.equal(last(20799).win, true)
  assert.equal(last(20801).win, false)
  // Both sides have 800 left, and one further draw decides: below 0.5 the player wins.
  assert.equal(last(20800, 0.49).win, true)
  assert.equal(last(20800, 0.5).win, false)

  const { win, log, pHp } = onDraws(even(39), () => fight(me(), foe({ zhanLi: 10, hp: 20000 })))
  // The foe falls to the first blow of round 20, so that round needs one draw instead of two and
  // the player has been hit 19 times: 1000 - 190 = 810.
  assert.deepEqual([win, log.length, log[19].nDmg, pHp], [true, 20, 0, 810])
})

test('bonuses are pooled under a cap; those of the equipment stand outside it', () => {
  const cases: [Partial<Fighter>, blow: number, full: number, taken: number][] = [
    [{}, 1000, 1000, 500],
    [{ atkMul: 1.3, hpMul: 1.3, capMul: 1 }, 2000, 2000, 500],
    [{ atkMul: 1.3, hpMul: 1.6, capMul: 1.5 }, 2300, 2500, 500],
    [{ atkMul: 3, eqAtk: 0.25, hpMul: 3, eqHp: 0.1 }, 2500, 2200, 500],
    [{ atkMul: -1, hpMul: -1, eqAtk: -1, eqHp: -1, dr: -1, capMul: 0 }, 1000, 1000, 500],
    [{ dr: 0.15 }, 1000, 1000, 425],
    [{ dr: 0.15, eqDr: 0.1 }, 1000, 1000, 383], // 425, then 382.5
    [{ dr: 2 }, 1000, 1000, 0],
  ]
  // The foe has one hit point more than the expected blow, so it lives to answer once and falls in
  // round 2, which makes three draws. The player's full hit points are what is left after round 1
  // plus the damage taken. Without capMul the pooled bonus stops at 1: atkMul 3 with eqAtk 0.25
  // gives 1000 × 2 × 1.25 = 2500.
  for (const [bonus, blow, full, taken] of cases) {
    const [first] = onDraws(even(3), () => fight(me(bonus), foe({ zhanLi: 500, hp: blow + 1 }))).log
    assert.deepEqual(
      [first.pDmg, first.pHp + first.nDmg, first.nDmg],
      [blow, full, taken],
      JSON.stringify(bonus),
    )
  }
})

test('resonance: surer and double blows, healing, a second life, more rounds', () => {
  // With one hit point the foe falls at once, and dmg shows that single blow in full.
  const strike = (eqFx: Fighter['eqFx'], ...draws: number[]) =>
    onDraws(draws, () => fight(me({ eqFx }), foe({ hp: 1 }))).dmg
  assert.equal(strike({ dmgFloor: 0.05 }, 0), 950)
  assert.equal(strike({ dmgFloor: 0.05 }, 1), 1100)
  // crit costs a second draw, which must lie below the chance: 0.19 doubles the blow, 0.2 does
  // not.
  assert.equal(strike({ crit: 0.2 }, EVEN, 0.19), 2000)
  assert.equal(strike({ crit: 0.2 }, EVEN, 0.2), 1000)

  // Lists the player's hit points after each round; a foe with a million of them outlasts the
  // fight.
  const hits = (eqFx: Fighter['eqFx'], rounds: number, foeAttack: number) =>
    onDraws(even(rounds * 2), () => fight(me({ eqFx }), foe({ zhanLi: foeAttack, hp: 1e6 }))).log.map(
      row => row.pHp,
    )
  const heal = { regenEvery: 3, regenPct: 0.15, roundMax: 7 }
  // Round 3 heals 150: 800 + 150 - 100 = 850.
  assert.deepEqual(hits(heal, 7, 100), [900, 800, 850, 750, 650, 700, 600])
  // Healing comes before the foe's blow of the same round: 800 + 500 is cut to 1000, and the blow
  // leaves 900.
  assert.deepEqual(hits({ ...heal, regenPct: 0.5 }, 7, 100).slice(2, 4), [900, 800]) // never above the full 1000
  assert.equal(hits({ roundMax: 25 }, 25, 1).length, 25)
  // The second life works once: the blow of round 1 leaves 1 hit point, or 30% with reviveHeal,
  // and that of round 2 is final.
  assert.deepEqual(hits({ revive: true }, 2, 1000), [1, 0])
  assert.deepEqual(hits({ revive: true, reviveHeal: 0.3 }, 2, 1000), [300, 0])
})

test('a phrase costs one draw and leads into the next sentence', () => {
  const pools = Object.values(POOL)
  assert.equal(pools.length, 8)
  for (const phrases of pools) {
    assert.equal(new Set(phrases).size, 6)
    // The closing comma lets the next sentence follow directly, and no clause between two commas
    // may be empty.
    for (const phrase of phrases) assert.match(phrase, /^[^，]+(，[^，]+)*，$/)
  }
  // With six phrases, 0.16 lies just below 1/6 and 0.84 just above 5/6, so the two draws probe
  // both ends of the pool.
  assert.equal(
    onDraws([0.16], () => pick('duelWin')),
    '剑光如练，你觑得破绽，',
  )
  assert.equal(
    onDraws([0.84], () => pick('duelWin')),
    '对手攻势虽猛，你却后发先至，',
  )
  assert.equal(
    onDraws([], () => pick('none')),
    '',
  )
})
