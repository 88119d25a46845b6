/*
 * Checks how daos are learned, counted and paid for: by meditation, listening, inquiry, the favour
 * after a victory, a pill, and studies bought with daoYun. The save holds the owned daos as a
 * bitmap, with dated daily counters beside it. seeker builds a save of a given rank, and onDraws
 * runs an action on a fixed list of random numbers, so their order mirrors the order in which the
 * action draws. The day is set anew before each test because the counters depend on it.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { afterFight } from '../../game/core/afterFight'
import * as daDao from '../../game/core/daDao'
import { readLedger } from '../../game/core/ledger'
import { range } from '../../game/core/numbers'
import type { Result } from '../../game/core/result'
import type { Save } from '../../game/core/save'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { times } from '../fixtures'
import { type Part, saveWith } from '../host'

const TODAY = '20260304'
beforeEach(() => setDay(TODAY))

/**
 * Rank 12 means acLev 120. The daos are learned after the save is built, so they join whatever dao
 * record the extra fields bring.
 */
function seeker(djj: number, owned: number[] = [], more: Part<Save> = {}): Save {
  const save = saveWith({ xiuWei: { acLev: djj * 10 }, ...more })
  daDao.learn(save, owned)
  return save
}

/**
 * range takes a length and a start: the innate daos are 0 to 48, the acquired ones 49 to 2999.
 */
const INNATE = range(49)
const ACQUIRED = range(2951, 49)
/**
 * Placed last in a list, this draw is too high for the favour's chance.
 */
const NO_FAVOUR = 0.99
/**
 * A draw of 0 picks the first dao still open, which lets results be written as plain ranges.
 */
const firsts = (n: number) => times(n, 0)
/** 60 points of merit are a percent. */
const merit = (pct: number) => ({ zhuTian: { meritBonus: pct * 60 } })
/**
 * The date matters: counts from an earlier day no longer hold.
 */
const studied = (xian: number, hou: number) => ({ daDao: { can: { date: TODAY, xian, hou } } })

test('three thousand names, and a bitmap that is mended', () => {
  assert.equal(new Set(daDao.NAMES).size, 3000)
  const names = ['天道', '剑道', '青木之道', '青印之道', '赤木之道', '妖印之道', '']
  assert.deepEqual([0, 49, 100, 157, 158, 2999, 3000].map(daDao.nameOf), names)
  // Each hex digit holds four daos, lowest bit first. Dao 4 is the lowest bit of the second digit,
  // giving 1; dao 2999 is the highest bit of the 750th, giving 8.
  assert.equal(seeker(11, [4, 2999]).daDao.owned, `01${'0'.repeat(747)}8`)
  // The hyphen is dropped and the letters are lowered, so 'ff' covers daos 0 to 7. Counts are
  // pulled into range: 9 to 3, 7 to 5 and -1 to 0.
  const damaged = saveWith({ daDao: { owned: 'F-F', day: { count: 9 }, can: { xian: 7, hou: -1 } } })
  assert.deepEqual(daDao.state(damaged), {
    day: { date: '', count: 3 },
    can: { date: '', xian: 5, hou: 0 },
    owned: 'ff'.padEnd(750, '0'),
  })
  assert.deepEqual([daDao.owned(damaged, 7), daDao.owned(damaged, 8)], [true, false])
  // Digits past the 750th are ignored: 750 × 4 = 3000.
  assert.equal(daDao.count(saveWith({ daDao: { owned: 'f'.repeat(800) } })), 3000)
  assert.equal(daDao.count({} as Save), 0)
})

test('milestones count daos of any kind', () => {
  assert.deepEqual([0, 1, 48, 49, 999, 3000].map(daDao.milestoneOf), [0, 1, 1, 2, 3, 5])
  // These 49 are acquired daos, yet they reach the milestone named after the innate ones, since
  // the total is what counts.
  const { xian, hou, milestoneName, bonus, need } = daDao.info(seeker(12, range(49, 49)))
  assert.deepEqual([xian, hou, milestoneName, need], [0, 49, '先天齐备', 49])
  assert.deepEqual(bonus, { daoYun: 0.05, xianDe: 0.05, frag: 0.05 })
  const last = daDao.info(seeker(14))
  // Rank 14 has no daily cap on studies, which the two remainders show as -1.
  assert.deepEqual([last.canNoCap, last.canXianLeft, last.canHouLeft, last.need], [true, -1, -1, null])
})

test('a meditation aims at a kind, and takes the other where that runs out', () => {
  const insight = (save: Save, draws: number[]) =>
    onDraws([...draws, NO_FAVOUR], () => daDao.ruDingWuDao(save)).msg
  const save = seeker(11)
  // The first draw chooses the kind, innate below 0.12, and the second the dao within it.
  assert.equal(insight(save, [0.119, 0]), '入定悟道，悟得【天道】')
  assert.equal(insight(save, [0.12, 0]), '入定悟道，悟得【剑道】')
  assert.equal(insight(save, [0, 0]), '入定悟道，悟得【虚无】')
  assert.equal(daDao.dingLeft(save), 0)
  save.xiuWei.acLev = 120
  // Rank 11 allows three a day and rank 12 five, so a rise during the day opens two more.
  assert.equal(daDao.dingLeft(save), 2)
  // Merit of 10% adds two daos to the usual one. Dao 48 is the last innate one, so the other two
  // are 49 and 50.
  assert.equal(insight(seeker(11, range(48), merit(10)), firsts(4)), '入定悟道，悟得【无常、剑道、刀道】')
})

test('merit adds daos to listening and cuts the price of the inquiry', () => {
  const save = seeker(12, [], { ...merit(25), daoYun: 15 })
  // The draw of 0.5 gives two daos and 25% merit adds five, so seven picks follow.
  const heard = onDraws([0.5, ...firsts(2 + 5), NO_FAVOUR], () => daDao.ceErWenDao(save))
  assert.deepEqual(heard.ok && heard.idxs, range(7, 49))
  assert.equal(onDraws([0.999, NO_FAVOUR], () => daDao.kouXinWenDao(save)).msg, '叩心问道，悟得【无常】')
  // Listening and inquiry share the meditation's daily count: 5 - 2 = 3.
  assert.deepEqual([save.daoYun, daDao.dingLeft(save)], [0, 3])
  assert.equal(daDao.kouXinWenDao(save).msg, '道韵不足（需 15）...')
})

test('the bell pays for the meditation and forces the favour, whether or not any is left', () => {
  for (const count of [0, 3]) {
    const save = seeker(11, [], { tianShenQi: { code: 'E011' }, daDao: { day: { date: TODAY, count } } })
    // Two draws serve the meditation. The favour is forced, so its chance is not drawn: one draw
    // sets its size and five pick the daos.
    assert.equal(
      onDraws(firsts(2 + 1 + 5), () => daDao.ruDingWuDao(save)).msg,
      '入定悟道，悟得【天道】（东皇钟·未耗入定次数）；大道青睐！随机又悟【虚无、鸿蒙、混沌、时空、命运】',
    )
    assert.deepEqual([save.tianShenQi.code, save.daDao.day.count], ['', count])
  }
})

test('victories bring the favour from 大罗境 on, and fruits enlarge it', () => {
  const favour = (save: Save, draws: number[], attempts?: number) =>
    onDraws(draws, () => daDao.actQingLai(save, attempts))?.idxs
  assert.equal(favour(seeker(12), []), undefined)
  assert.equal(favour(seeker(13), [0.4]), undefined)
  // Two tries make 80%, so 0.79 passes, and 0.999 sets the size to ten.
  assert.deepEqual(favour(seeker(13), [0.79, 0.999, ...firsts(10)], 2), range(10))
  // The smallest favour is five daos, but two are left, so two picks end it.
  assert.deepEqual(favour(seeker(13, range(2998)), [0, 0, 0.9, 0]), [2999, 2998])
  const reborn = seeker(13, [], { transcend: { cycle: 2, fruits: ['youJiao2'] } })
  // After chance and size come seven picks: the fruit raises the smallest favour from five to
  // seven.
  assert.deepEqual(favour(reborn, firsts(2 + 7)), range(7))

  // 40% for each try that a fight has cost. The draws for a golden nature and a star come first.
  const won = (draws: number[], attempts: number) =>
    onDraws([0.99, 0.99, ...draws], () => afterFight(seeker(13), 'boss', '', true, attempts)).msg
  assert.doesNotMatch(won([0.79], 1), /大道青睐/)
  assert.match(won([0.79, ...firsts(1 + 5)], 2), /大道青睐/)
})

test('a pill grants the last dao, and then none', () => {
  const save = seeker(0, range(2999))
  const grant = (draws: number[]) => onDraws(draws, () => daDao.grantOne(save))
  assert.deepEqual([grant([0]), grant([])], [{ ok: true, idx: 2999, name: '妖印之道' }, { ok: false }])
})

test('a chosen dao is priced by the daos owned', () => {
  // The arguments are the daos owned, the index of the wanted one and the merit in percent. Half
  // of 25 is 12.5 and costs 13; an acquired dao at 3 costs 2 for 1.5 and 1 for 1.2.
  const prices = [daDao.canCostAt(999, 0, 0), daDao.canCostAt(1000, 0, 0), daDao.canCostAt(0, 0, 50)]
  assert.deepEqual([...prices, daDao.canCostAt(0, 49, 50), daDao.canCostAt(0, 49, 60)], [25, 100, 13, 2, 1])
  // Yesterday's counters are full, but the new day starts them at zero, so the study goes through.
  const save = seeker(12, [], { daoYun: 30, daDao: { can: { date: '20260303', xian: 5, hou: 50 } } })
  assert.equal(onDraws([], () => daDao.fenYunCanDao(save, 5)).msg, '焚韵参道，领悟【命运】（消耗 25 道韵）')
  assert.deepEqual([save.daoYun, save.daDao.can], [5, { date: TODAY, xian: 1, hou: 0 }])
})

test('a batch buys what its plan shows, at prices that rise on the way', () => {
  const save = seeker(12, range(998, 49), { daoYun: 149 })
  const plan = daDao.canBatchPlan(save)
  assert.ok(plan.ok)
  // The innate daos are bought at 998 and 999 owned, for 25 each. From 1000 on an acquired one
  // costs 12 instead of 3, so the total is 50 + 96 = 146, and the 3 left buy no more.
  assert.deepEqual([plan.xian, plan.hou, plan.costHou], [[0, 1], range(8, 1047), 3])
  assert.deepEqual(plan.prices, { xian: [25, 25], hou: Array(8).fill(12) })
  assert.equal(
    onDraws([], () => daDao.fenYunCanDaoBatch(save)).msg,
    '焚韵参道 10 条（先天 2 · 后天 8），耗 146 道韵',
  )
  assert.deepEqual([save.daoYun, daDao.count(save), readLedger(save.daoYunLiu).count], [3, 1008, 10])
  // With money no longer the limit, the caps of rank 12 decide: 5 - 2 = 3 innate and 50 - 8 = 42
  // acquired.
  save.daoYun = 9999
  assert.match(daDao.fenYunCanDaoBatch(save).msg, /先天 3 · 后天 42/)
})

test('a refusal tells its reason and draws nothing', () => {
  const study = (i: number) => (save: Save) => daDao.fenYunCanDao(save, i)
  const batch = daDao.fenYunCanDaoBatch
  const all = range(3000)
  // A record dated 20260305, after the test's day, still holds its full count. The rows at a daily
  // cap have no daoYun either, so the cap is reported before the price.
  const cases: [(save: Save) => Result, Save, string][] = [
    [daDao.ruDingWuDao, seeker(10), '需入金仙境后方可于鸿蒙悟道...'],
    [daDao.ruDingWuDao, seeker(11, all), '三千大道已尽悟...'],
    [
      daDao.ruDingWuDao,
      seeker(11, [], { daDao: { day: { date: '20260305', count: 3 } } }),
      '今日入定已毕，请明日再来...',
    ],
    [daDao.ceErWenDao, seeker(11), '需入太乙境后方可侧耳闻道...'],
    [daDao.ceErWenDao, seeker(12, ACQUIRED), '后天大道已尽悟...'],
    [daDao.kouXinWenDao, seeker(11), '需入太乙境后方可叩心问道...'],
    [daDao.kouXinWenDao, seeker(12, INNATE), '先天大道已尽悟...'],
    [study(0), seeker(11), '需入太乙境后方可焚韵参道...'],
    [study(3000), seeker(12), '无此大道...'],
    [study(0), seeker(12, [0]), '此道已经领悟了...'],
    [study(49), seeker(12, [], studied(0, 50)), '今日后天参道已达上限（50 条）...'],
    [study(49), seeker(12), '道韵不足（需 3）...'],
    [batch, seeker(13, [], studied(9, 99)), '今日参道已达上限（先天 9 / 后天 99 条）...'],
    [batch, seeker(14, all), '三千大道已尽数领悟...'],
    [batch, seeker(12, INNATE, studied(0, 50)), '今日参道名额已用尽（尚余 后天 2951 条 未悟，明日再来）...'],
    [batch, seeker(12), '道韵不足（先天 25 / 后天 3 道韵 / 条）...'],
  ]
  for (const [action, save, msg] of cases) {
    const before = JSON.stringify(save.daDao)
    assert.equal(onDraws([], () => action(save)).msg, msg)
    assert.equal(JSON.stringify(save.daDao), before)
  }
})
