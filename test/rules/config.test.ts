/*
 * Checks the tables and formulas of config that depend on level, cycle, roots, pills, authorities
 * and fruits. The tests build bare saves with just the records that a function reads, often
 * damaged, since these functions must answer for any stored state instead of throwing. The results
 * build on each other: excess roots and authorities raise the gains from pills, and the fruits of
 * former lives decide the tier of an authority. Expected values are written out, mostly at the
 * first and last entry of a table and just beyond.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import {
  cycleCapMul,
  cycleOf,
  daoWenMax,
  daoXingDaoYunGain,
  daoXingDayMax,
  daoYunDanGain,
  duJieName,
  getCardCost,
  getCultMul,
  getDanYaoXiuWei,
  getDanYaoXiuWeiEff,
  getJingJie,
  getJingJieColor,
  getNeedXiuwei,
  getXiuWeiZhanLi,
  getXunBaoCost,
  getYiLingRange,
  gongChiMul,
  gongChiPct,
  hasFruit,
  hasQuanbing,
  lingGenOverBonus,
  lingGenOverDaoYunMul,
  meritPtsCapOfCycle,
  QUAN,
  quanDayMulOf,
  quanEffect,
  quanEquipMul,
  quanFruitTier,
  quanQdCap,
  quanTier,
  shengXianDanCapOf,
  shengXianDanNameOf,
  shengXianDaoYunGain,
  sldCapOf,
  transcendGroupTier,
  transcendItemCount,
  transcendItemTotal,
  transcendMeritCapOf,
  transcendSuitesOf,
  xianBaoBornTier,
  xianJieRealmMulOf,
  xianLingOf,
  xianLingVals,
  xunBaoDayCapOf,
  xunBaoMaxTier,
  yiLingOf,
  yiLingVals,
} from '../../game/core/config'
import type { Save } from '../../game/core/save'

/** A save that holds just these records, in whatever state. */
const bareSave = (records: object) => records as Save
const inCycle = (cycle: unknown) => bareSave({ transcend: { cycle } })

// A level is ten times the realm plus the layer, so 18 is the ninth layer of realm 1 and 19 its
// completion. From 140 on the title has no layer and the need is 0, but the power still grows up
// to 149; beyond that it falls back to the value of 140.
test('every level has its title, its need and its power', () => {
  const levels: [acLev: number, title: string, need: number, power: number][] = [
    [0, '蜕凡期', 1, 5],
    [10, '炼气期一层', 59, 305],
    [12, '炼气期三层', 59, 405],
    [15, '炼气期六层', 118, 655],
    [18, '炼气期九层', 177, 1055],
    [19, '炼气期大圆满', 706, 1205],
    [20, '筑基期一层', 300, 3305],
    [59, '化神期大圆满', 100800, 12333305],
    [89, '大乘期大圆满', 2880000, 12333333305],
    [99, '渡劫期大圆满', 10080000, 123333333305],
    [100, '真仙境一层', 2400000, 333333333305],
    [139, '大罗境大圆满', 1008000000, 1233333333333305],
    [140, '道祖境', 0, 3333333333333305],
    // Past 2^53 the sum is a rounded double, and its last digits tell the order of the additions.
    [147, '道祖境', 0, 9333333333333304],
    [148, '道祖境', 0, 10833333333333304],
    [149, '道祖境', 0, 12333333333333304],
    [150, '道祖境', 0, 3333333333333305],
    [163, '道祖境', 0, 3333333333333305],
  ]
  const told = levels.map(([lev]) => [lev, getJingJie(lev), getNeedXiuwei(lev), getXiuWeiZhanLi(lev)])
  assert.deepEqual(told, levels)
})

test('the layers of a major realm add up to the whole realm', () => {
  // Realm 1 shows the split: the needs 59, 118 and 177, three layers each, and 706 for the last
  // make 177 + 354 + 531 + 706 = 1768. Rounding within a layer must not change the sum of a realm.
  const whole = [
    1768, 9000, 25200, 72000, 252000, 720000, 2520000, 7200000, 25200000, 72000000, 252000000, 720000000,
    2520000000,
  ]
  const layers = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9]
  const sums = whole.map((_, i) => layers.reduce((sum, xjj) => sum + getNeedXiuwei(10 * (i + 1) + xjj), 0))
  assert.deepEqual(sums, whole)
})

test('realm lookups hold at the ends of their tables', () => {
  const colors: [djj: number, color: string][] = [
    [-1, '#2C3E50'],
    [0, '#008000'],
    [3, '#0070DD'],
    [9, '#FF0000'],
    [10, '#0E7490'],
    [14, '#B03060'],
    [15, '#2C3E50'],
  ]
  // Realms below 0 and above 14 share one fallback colour.
  for (const [djj, color] of colors) assert.equal(getJingJieColor(djj), color, `colour of realm ${djj}`)
  assert.deepEqual([0, 1, 2, 3, 4, 14].map(getCultMul), [1, 50, 20, 3, 1, 1])
  // Cards are asked for at layers 2, 5, 8 and 9 alone; the other layers cost 0.
  const gates = (djj: number) => [0, 1, 2, 3, 4, 5, 6, 7, 8, 9].map(xjj => getCardCost(djj, xjj))
  assert.deepEqual(gates(1), [0, 0, 2, 0, 0, 5, 0, 0, 10, 50])
  assert.deepEqual(gates(8), [0, 0, 1200, 0, 0, 2400, 0, 0, 4800, 24000])
  assert.deepEqual([0, 1, 9, 10, 11, 14].map(getXunBaoCost), [0, 5, 3000, 5000, 10000, 80000])
  assert.deepEqual([0, 9, 20].map(xunBaoMaxTier), [0, 9, 14])
  // Realms 9 and 15 lie on either side of the immortal realms and get the neutral factor 1.
  assert.deepEqual([9, 10, 13, 15].map(xianJieRealmMulOf), [1, 4.5, 6, 1])
  assert.deepEqual([0, 7, 8, 14].map(daoWenMax), [3, 3, 9, 9])
  assert.deepEqual([0, 3, 4, 6, 7, 9, 10, 11].map(duJieName), [
    '三九雷劫',
    '三九雷劫',
    '六九雷劫',
    '六九雷劫',
    '九九雷劫',
    '九九雷劫',
    '紫霄重劫',
    '紫霄重劫',
  ])
})

test('the cycle is read from any record, and what grows with it starts at the first life', () => {
  // Zero, negative, fractional, absent and non-numeric cycles all count as the first life, as does
  // having no save.
  for (const none of [undefined, null, bareSave({}), ...[0, -3, 1.9, NaN, undefined, 'x'].map(inCycle)]) {
    assert.deepEqual([cycleOf(none), cycleCapMul(none)], [1, 1])
  }
  assert.deepEqual([2.9, 7].map(inCycle).map(cycleOf), [2, 7])
  // A number kept as text raises the caps alone.
  assert.deepEqual([cycleOf(inCycle('3')), cycleCapMul(inCycle('3'))], [1, 2])

  const cycles = [1, 2, 3, 4, 5, 9].map(inCycle)
  // The factor is (cycle + 1) / 2, so cycle 9 gives 5.
  assert.deepEqual(cycles.map(cycleCapMul), [1, 1.5, 2, 2.5, 3, 5])
  assert.deepEqual(cycles.map(xunBaoDayCapOf), [3000, 6000, 9000, 12000, 15000, 27000])
  // These two limits stop growing, at 4 suites and 300 merit, whereas the daily cap above still
  // rises by 3000 a cycle at cycle 9.
  assert.deepEqual(cycles.map(transcendSuitesOf), [1, 1, 2, 3, 4, 4])
  assert.deepEqual(cycles.map(transcendMeritCapOf), [150, 200, 250, 300, 300, 300])
  // The cap starts at 1500 and gains 500 with each full cycle up to 3000; 2.9 counts as 2.
  assert.deepEqual([0, -2, NaN, 2.9, 10].map(meritPtsCapOfCycle), [1500, 1500, 1500, 2000, 3000])
})

test('the strongest root is found among whatever is stored', () => {
  const yi = (vals: unknown) => bareSave({ yiLingGen: { vals } })
  // There are three variant roots: a negative value or null becomes 0, a number kept as text is
  // read, and a fourth entry is dropped.
  assert.deepEqual(yiLingVals(yi([-5, '80', null, 300])), [0, 80, 0])
  // A list that is too short is filled up with 0.
  assert.deepEqual(xianLingVals(bareSave({ xianLingGen: { vals: [120] } })), [120, 0])
  // On a tie the lower index wins.
  assert.deepEqual(yiLingOf(yi([0, 150, 150])), { idx: 1, val: 150 })
  assert.deepEqual(xianLingOf(bareSave({ xianLingGen: { vals: [120, 130] } })), { idx: 1, val: 130 })
  // A record with idx and val but no vals counts as no root at all, just like three zeros; the
  // index is then -1.
  for (const none of [undefined, bareSave({}), bareSave({ yiLingGen: { idx: 1, val: 60 } }), yi([0, 0, 0])]) {
    assert.deepEqual(yiLingVals(none), [0, 0, 0])
    assert.deepEqual(yiLingOf(none), { idx: -1, val: 0 })
  }
})

test('root pills reach further with their tier and the cycle', () => {
  // The arrow passes tier and save by name. Handing getYiLingRange straight to map would put the
  // array index where the save belongs.
  const lows = (save?: Save) => [0, 1, 2, 9, 14].map(tier => getYiLingRange(tier, save).lo)
  // From tier 1 on the lower bound is 30 + 20 × tier, so tier 14 gives 310; tier 0 takes the value
  // of tier 1.
  assert.deepEqual(lows(), [50, 50, 70, 210, 310])
  // The second cycle adds 50 at each tier.
  assert.deepEqual(lows(inCycle(2)), [100, 100, 120, 260, 360])
  assert.deepEqual(getYiLingRange(10), { lo: 230, hi: 240 })

  // The cap is 60 + 20 × tier but at least 100, so it starts to rise at tier 3 with 120. Two
  // cycles after the first add 100.
  const caps = (save?: Save) => [undefined, 0, 2, 3, 9, 14].map(tier => sldCapOf(tier, save))
  assert.deepEqual(caps(), [100, 100, 100, 120, 240, 340])
  assert.deepEqual(caps(inCycle(3)), [200, 200, 200, 220, 340, 440])
})

test('what the roots have above 100 raises gains from 炼虚期, dao-yun from 真仙境', () => {
  const rooted = (acLev: number | undefined, cur: unknown[], yi: number[] = [], xian: number[] = []) =>
    bareSave({ xiuWei: { acLev }, lingGen: { cur }, yiLingGen: { vals: yi }, xianLingGen: { vals: xian } })
  // Each point above 100 is worth 0.2%, and roots below 100 do not offset it. In the first case 30
  // + 20 + 10 = 60 points give 12%; the immortal root of 130 in the second adds 30 points, which
  // makes 18%. The same percentage reaches dao-yun from level 100 on.
  const cases: [save: Save | undefined, bonus: number, daoYunMul: number][] = [
    [rooted(60, [130, 120, 100, 40, 0], [110]), 12, 1],
    [rooted(100, [130, 120, 100, 40, 0], [110], [130]), 18, 1.18],
    [rooted(60, [101]), 0.2, 1],
    [rooted(70, [100, 100, 90], [100]), 0, 1],
    [rooted(59, [200, 200]), 0, 1],
    [rooted(undefined, [200, 200]), 0, 1],
    [rooted(60, ['130', 'x', null]), 6, 1],
    [rooted(89, [250]), 30, 1],
    [rooted(100, [250]), 30, 1.3],
    [undefined, 0, 1],
    [bareSave({}), 0, 1],
  ]
  for (const [save, bonus, mul] of cases) {
    assert.deepEqual([lingGenOverBonus(save), lingGenOverDaoYunMul(save)], [bonus, mul], JSON.stringify(save))
  }
})

test('pills give by tier, quality and what the player holds', () => {
  const byQuality = (tier: number) => [0, 1, 2, 3, 4, 5].map(qd => getDanYaoXiuWei(tier, qd))
  assert.deepEqual(byQuality(0), [0, 0, 0, 0, 0, 0])
  // The qualities multiply the base by 1, 2, 4, 8, 16 and 24.
  assert.deepEqual(byQuality(1), [36, 72, 144, 288, 576, 864])
  assert.deepEqual(byQuality(9), [21600, 43200, 86400, 172800, 345600, 518400])
  assert.deepEqual(byQuality(10), [28800, 57600, 115200, 230400, 460800, 691200])
  assert.deepEqual(byQuality(14), [460800, 921600, 1843200, 3686400, 7372800, 11059200])
  // A quality beyond the table counts as the best, a fraction is cut off, and a negative or
  // invalid one counts as the lowest.
  assert.deepEqual(
    [9, 2.5, -1, NaN].map(qd => getDanYaoXiuWei(1, qd)),
    [864, 144, 36, 36],
  )

  // The roots exceed 100 by 30 + 20 + 10 = 60 points, which is the 12% used below.
  const rich = { xiuWei: { acLev: 100 }, lingGen: { cur: [130, 120] }, yiLingGen: { vals: [110] } }
  const plain = bareSave(rich)
  const jiuZhuan = bareSave({ ...rich, transcend: { fruits: ['quan3'], qTier: [0, 0, 2, 0] } })
  assert.equal(getDanYaoXiuWeiEff(null, 10, 0), 28800)
  // The excess of the roots reaches pills from tier 10 on, so tier 9 gives its plain value even to
  // an immortal.
  assert.equal(getDanYaoXiuWeiEff(plain, 9, 0), 21600)
  assert.equal(getDanYaoXiuWeiEff(plain, 10, 0), 32256) // +12%
  assert.equal(getDanYaoXiuWeiEff(jiuZhuan, 10, 0), 45158) // and ×1.4
  // The authority works at low tiers as well, without the bonus of the roots: 36 × 1.4 = 50.4,
  // rounded to 50.
  assert.equal(getDanYaoXiuWeiEff(jiuZhuan, 1, 0), 50)

  const tiers = [9, 10, 11, 12, 13, 14]
  assert.deepEqual(
    tiers.map(tier => daoYunDanGain(tier)),
    [0, 20, 40, 60, 80, 100],
  )
  assert.deepEqual(
    tiers.map(tier => shengXianDaoYunGain(tier, jiuZhuan)),
    [0, 56, 112, 168, 224, 280],
  )
  assert.deepEqual(
    [0, 1, 2, 3, 4, 5, 9].map(qd => daoXingDaoYunGain(14, qd)),
    [25, 50, 100, 200, 400, 600, 600],
  )
  assert.deepEqual(tiers.map(shengXianDanNameOf), ['', '金性', '小周天星辰', '大周天星辰', '大道', '大道'])
  assert.deepEqual(tiers.map(shengXianDanCapOf), [undefined, undefined, 108, 365, undefined, undefined])
  // An invalid realm gets the lowest daily limit.
  assert.deepEqual([NaN, 0, ...tiers].map(daoXingDayMax), [3, 3, 3, 3, 5, 7, 9, 9])
})

test('an authority acts at its inherited tier, one higher when this life holds it too', () => {
  const holder = (taken: number[], transcend: object) => bareSave({ xianZhi: { quan: taken }, transcend })
  // qTier holds the tier of authority id at index id - 1. An inherited authority has tier 1 at
  // least, even if the stored tier is 0 or damaged. Holding it in this life too adds 1, and the
  // cap applies after that: 2 for authority 1, 3 for authority 3.
  const cases: [why: string, save: Save | undefined, id: number, fruitTier: number, tier: number][] = [
    ['no save', undefined, 1, 0, 0],
    ['no records', bareSave({}), 1, 0, 0],
    ['taken only', holder([3], {}), 3, 0, 1],
    ['inherited, never raised', holder([], { quan: [1], qTier: [0, 0, 0, 0] }), 1, 1, 1],
    ['inherited and taken', holder([1], { quan: [1], qTier: [0, 0, 0, 0] }), 1, 1, 2],
    ['the list lags behind the fruits', holder([], { quan: [], fruits: ['quan3'] }), 3, 1, 1],
    ['the cap takes in the extra tier', holder([3], { quan: [3], qTier: [0, 0, 3, 0] }), 3, 3, 3],
    ['a stored tier beyond the cap', holder([], { quan: [1], qTier: [5, 0, 0, 0] }), 1, 2, 2],
    ['a raised tier that is no longer inherited', holder([], { quan: [], qTier: [0, 0, 3, 0] }), 3, 0, 0],
    ['damaged tiers', holder([], { quan: [4], qTier: ['x', 0, 0, 'x'] }), 4, 1, 1],
  ]
  for (const [why, save, id, fruitTier, tier] of cases) {
    assert.deepEqual([quanFruitTier(save, id), quanTier(save, id)], [fruitTier, tier], why)
    // An authority taken in this life alone counts as held, although its inherited tier is 0.
    assert.equal(hasQuanbing(save, id), tier > 0, why)
  }
  // The daily factor is 1 plus the tier of authority 1: without it 1, taken 2, taken and inherited
  // 3.
  const dayMuls = [holder([], {}), holder([1], {}), holder([1], { quan: [1] })].map(quanDayMulOf)
  assert.deepEqual(dayMuls, [1, 2, 3])
  const equip = (save: Save) => quanEffect(save, QUAN.jiuZhuan, quanEquipMul, 1)
  // Holding another authority leaves the neutral value 1, which is the last argument of
  // quanEffect.
  assert.deepEqual([equip(holder([1], {})), equip(holder([3], {}))], [1, 1.2])
})

test('the Joint Decree counts inherited authorities alone, whatever their tier', () => {
  // Each inherited authority gives 25%, so four give 100% and the factor 2. The higher tiers in
  // qTier add nothing.
  const four = bareSave({ transcend: { fruits: ['quan1', 'quan2', 'quan3', 'quan4'], qTier: [2, 2, 3, 3] } })
  // Authorities 1 and 2 are taken in this life and youJiao is no authority, so quan2 alone counts.
  const one = bareSave({ xianZhi: { quan: [1, 2] }, transcend: { fruits: ['quan2', 'youJiao'] } })
  const taken = bareSave({ xianZhi: { quan: [1, 2, 3, 4] } })
  assert.deepEqual([four, one, taken, undefined].map(gongChiPct), [100, 25, 0, 0])
  assert.deepEqual([four, one, taken, undefined].map(gongChiMul), [2, 1.25, 1, 1])
})

test('气运 reaches 神 by category and cycle', () => {
  // Reads the highest quality in cycles 1, 2 and 3, where 5 stands for 神. A and C reach it from
  // the second cycle, B and D from the third, Y and W at once, and unknown categories not in these
  // three.
  const caps = (cat?: string) => [1, 2, 3].map(cycle => quanQdCap(inCycle(cycle), cat))
  for (const cat of ['A', 'C']) assert.deepEqual(caps(cat), [4, 5, 5], cat)
  for (const cat of ['Y', 'W']) assert.deepEqual(caps(cat), [5, 5, 5], cat)
  for (const cat of ['B', 'D']) assert.deepEqual(caps(cat), [4, 4, 5], cat)
  for (const cat of ['E', '', undefined]) assert.deepEqual(caps(cat), [4, 4, 4], cat)
  // Without a save the caps are those of the first life.
  assert.deepEqual(
    ['A', 'Y'].map(cat => quanQdCap(undefined, cat)),
    [4, 5],
  )
})

test('fruits count by their highest tier, and a group or an authority as one item', () => {
  const owning = (...fruits: string[]) => bareSave({ transcend: { fruits } })
  assert.equal(transcendItemTotal(), 11)
  // youJiao and youJiao2 are tiers of one item, and a name that the tables do not know is skipped.
  // The four authorities count one by one. A text in place of the list counts as no fruits, even
  // if it spells a valid name.
  const counts: [save: Save | undefined, items: number][] = [
    [owning('tianYuan3'), 1],
    [owning('quan1', 'youJiao', 'youJiao2', 'gone'), 2],
    [owning('quan1', 'quan2'), 2],
    [owning(), 0],
    [bareSave({ transcend: { fruits: 'quan1' } }), 0],
    [undefined, 0],
  ]
  for (const [save, items] of counts) assert.equal(transcendItemCount(save), items, JSON.stringify(save))
  // The highest tier counts, whatever the order of the list, and fruits of other groups have no
  // say.
  assert.equal(transcendGroupTier(owning('tianYuan3', 'tianYuan1', 'daoBody2'), 'tianYuan'), 3)
  assert.equal(transcendGroupTier(owning('tianYuan3'), 'tianRen'), 0)
  assert.deepEqual([owning('xbBorn2'), owning(), undefined].map(xianBaoBornTier), [2, 0, 0])
  assert.deepEqual(
    [owning('quan1'), owning(), bareSave({})].map(save => hasFruit(save, 'quan1')),
    [true, false, false],
  )
})
