/*
 * Follows disciples from the list of candidates to the roster and out of it again: drawing,
 * choosing, recruiting, rejecting, renaming, dismissing and thinning. It also checks how damaged
 * or older records are read, and how power, physiques and places are worked out. stored, cand and
 * listing put a chosen record or list into a save in place of a random one. Recruiting and
 * rejecting clear the pool and use up the roll, so the order of calls within a test decides which
 * refusal comes next.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { dayAdd } from '../../game/core/day'
import { getJiYuan } from '../../game/core/economy'
import { range } from '../../game/core/numbers'
import type { Candidate, Save } from '../../game/core/save'
import * as xiaoShiJie from '../../game/core/xiaoShiJie'
import * as zt from '../../game/core/zhutian'
import { setDay } from '../calendar'
import { cardsOf, disciple, master } from '../disciples'
import { onDraws } from '../draws'
import { has, times } from '../fixtures'

beforeEach(() => setDay('20260301'))

/**
 * Puts the value in as it is, so that the module meets damaged data just as a loaded save would
 * hold it.
 */
const stored = (zhuTian: unknown): Save => Object.assign(master(10), { zhuTian })
const cand = (gen: number, more: Partial<Candidate> = {}) => ({
  name: '苏九霄',
  gen,
  race: 0,
  sp: -1,
  ...more,
})

function listing(listed: Candidate[], save = master(10)): Save {
  // Keeping the list as the day's pool makes later calls work on these candidates and not draw new
  // ones.
  zt.poolKeep(save, listed, {})
  return save
}

test('a save without disciples gets an empty record, but not from a badge', () => {
  const save = stored(undefined)
  // The peeks run first and save.zhuTian is read last, so creating a record while peeking would
  // show here.
  assert.deepEqual([zt.orphanPeek(save), zt.trialPeek(save), save.zhuTian], [null, 0, undefined])
  // Comparing text also fixes the order of the fields and tells a null from a missing field.
  assert.equal(
    JSON.stringify(zt.state(save)),
    '{"date":"","rolls":0,"pity":0,"meritBonus":0,"mingN":0,"rejN":0,"list":[],"trial":{"rows":{}},' +
      '"tkt":{"guan":0,"xi":0,"cui":0},"pool":null,"sel":null,"orphan":null}',
  )
})

test('a damaged record is mended in place', () => {
  const old = { id: 'd1', reg: 'yes', rn: 5, tktDay: { n: { xi: 1.7 } }, trial: { dao: 9 } }
  // Negative numbers and text fall back to 0, 2.9 tickets become 2, and entries of the list that
  // are not objects are dropped. Unknown fields such as marks are removed.
  const save = stored({ rolls: 1.5, pity: -1, mingN: '3', marks: 1, list: [null, old, 7], tkt: { xi: 2.9 } })
  const s = zt.state(save)
  has(s, { rolls: 1.5, pity: 0, mingN: 0, list: [old], tkt: { xi: 2, guan: 0, cui: 0 } })
  // The disciple is checked through the original reference, which shows that it was mended and not
  // replaced.
  has(old, { reg: 1, rn: '', ceilUp: 0, trial: null, tktDay: { date: '', n: { guan: 0, xi: 1, cui: 0 } } })
  assert.ok(!('marks' in s))
  assert.equal(s.list, zt.list(save))
  assert.equal(zt.meritMul(save), 1)

  // One candidate without a name spoils the whole pool, and the selection goes with it. An empty
  // pool is valid, however, and keeps its selection.
  has(zt.state(stored({ pool: [cand(0), { gen: 0, race: 0, sp: -1 }], sel: {} })), { pool: null, sel: null })
  has(zt.state(stored({ pool: [], sel: { 0: true } })), { pool: [], sel: { 0: true } })
  // Each is one past a limit: aptitudes end at 4, races at 10 and physiques at 22.
  for (const orphan of [cand(5), cand(4, { race: 11 }), cand(4, { sp: 23 })]) {
    assert.equal(zt.orphanOf(stored({ orphan })), null)
  }
  assert.equal(zt.orphanOf(stored({ orphan: cand(4) }))?.src, 'reject')
})

test('a disciple whose figures are damaged still has a card and a power', () => {
  const save = master(10, [{}])
  // Numbers written as text are still read as numbers, and what cannot be read counts as 0. The
  // power of 458 therefore equals that of an undamaged disciple.
  Object.assign(save.zhuTian.list[0], { acLev: '10', xw: 'x', lg: '50', bt: undefined, yj: {} })
  has(cardsOf(save)[0], { acLev: 10, xp: 0, lg: 50, bt: 0, yj: 0, zl: 458 })
  // The id has no number in it to choose a name by, yet the card still needs a name to show.
  Object.assign(save.zhuTian, { list: [{ ...disciple({ id: 'abc' }), name: null }] })
  has(cardsOf(save)[0], { name: '东方初尘' })
})

test('older records lose neither treasures nor roots', () => {
  const old = disciple({ id: 'd1', trs: undefined, tr: 7, lgIdx: undefined })
  // The 7 treasures of the old field become 4 of the lowest grade, the most a disciple can hold,
  // and the old field is deleted. Both are read after trsOf has run.
  assert.deepEqual([zt.trsOf(old), 'tr' in old], [[4, 0, 0, 0, 0], false])
  assert.deepEqual([zt.lgLabelOf(old), old.lgIdx], ['土灵根', 4])
  assert.deepEqual(zt.trsOf(Object.assign(disciple(), { trs: [1, -2, 'x', 0, 0] })), [1, 0, 0, 0, 0])
  for (const lgIdx of [null, 5, -1]) {
    const bad = Object.assign(disciple(), { lgIdx })
    // A missing lgIdx is filled in and written back, as above. A wrong one is read as 0 and left
    // as it stands.
    assert.deepEqual([zt.lgIdxOf(bad), bad.lgIdx], [0, lgIdx])
  }
  // The range is checked before the fraction is cut: 4.5 is above 4 and gives 0, whereas cutting
  // first would have given 4.
  assert.deepEqual([zt.qdOf(4.5), zt.qdOf(3.7)], [0, 3])
  assert.deepEqual([zt.defaultNameAt('abc'), zt.defaultNameAt()], ['东方初尘', '叶听雪'])
})

test('power grows with everything that a disciple is and has', () => {
  const power = (own: Parameters<typeof disciple>[0]) => zt.zlOf(master(10), disciple(own))
  // A plain disciple has 305 × 1.5 = 457.5, which is rounded up.
  assert.equal(power({}), 458)
  assert.equal(power({ race: 3, trs: [0, 0, 0, 0, 1] }), 558)
  // 305 × (1 + 1 + 2 × 0.13) × 1.3 × (1 + 9 × 0.05) × 1.36 × 1.2 = 2120.5
  assert.equal(power({ lg: 100, yj: 2, yjQ: 2, gen: 4, bt: 9, btQ: 4, sp: 13, lgKind: 2 }), 2121)
})

test('a physique rises along its axis where it can, and draws nothing where it cannot rise', () => {
  const save = master(10)
  const cases = [
    // physique, tiers, draws, result
    [2, 1, [0.9], 6],
    [12, 1, [0], 14],
    [1, 1, [0.99], 22],
    [11, 1, [0.4], 13],
    [3, 2, [0], 11],
    [-1, 2, [0], 8],
    [-1, 5, [0.5], 14],
    [13, 1, [], 13],
    [-1, 0, [], -1],
  ] as const
  // An entry without a physique can still gain one when there are tiers to add: two lead to 8 and
  // five stop at 14. Nothing is drawn for 13 or for zero tiers.
  for (const [sp, steps, draws, raised] of cases) {
    assert.equal(
      onDraws([...draws], () => zt.spTongRaise(save, sp, steps)),
      raised,
    )
  }
  // Unlike spTongRaise, this needs a physique to start from.
  assert.equal(zt.spUpOne(save, -1), -1)
  // The first physique has 7 % for 黄阶 and for what is no aptitude, 2.6 % for 仙阶.
  assert.deepEqual(
    [0, 7, 4].map(gen => onDraws([0.03], () => zt.rollSp(save, gen))),
    [0, 0, 1],
  )
  assert.deepEqual(zt.SP_FX[11], { name: '太阴体', tier: 2, axis: 'lg', lgCap: 1.27, yj: 1.3, yjCap: 1 })
})

test('awakening and 圣血露 cannot come to nothing: every aptitude draws a physique, and all below 仙 can rise', () => {
  const save = master(10)
  // The two ends of the range show gaps in the weights. If the shares fell short of 1, the highest
  // draw would find no entry.
  for (const draw of [0, 0.999999]) {
    for (const gen of zt.GEN_NAMES.keys()) assert.ok(zt.SP_FX[onDraws([draw], () => zt.rollSp(save, gen))])
    for (const [sp, { name, tier }] of zt.SP_FX.entries()) {
      // A physique of tier 3 is given no draws, since there is nowhere left to rise.
      const raised = onDraws(tier < 3 ? [draw] : [], () => zt.spUpOne(save, sp))
      assert.equal(zt.spTierOf(raised), Math.min(tier + 1, 3), name)
    }
  }
})

test('places and candidates grow with realm, fruit and mansion', () => {
  const caps = (fruits: string[]) => [0, 2, 3, 6, 10, 11, 14].map(djj => zt.capOf(master(djj, [], fruits)))
  assert.deepEqual(caps([]), [2, 2, 4, 6, 6, 9, 18])
  assert.deepEqual(caps(['youJiao2']), [4, 4, 8, 12, 12, 18, 36])
  // Any one of three things opens or closes the door here: realm 9 is too low, realm 10 is enough,
  // and the fruit opens it even at realm 0.
  assert.deepEqual([master(9), master(0, [], ['youJiao']), master(10)].map(zt.isOpen), [false, true, true])
  for (const [djj, size, chance] of [
    [9, 10, 0],
    [13, 60, 0.5],
    [14, 70, 0.6],
  ]) {
    const save = master(djj)
    Object.assign(save.zongMen, { name: '青云府', lv: 50 })
    assert.deepEqual([zt.poolN(save), zt.upP(save)], [size, chance])
  }
  // The save has a level and nothing else, so these functions have to work without the other parts
  // of a save.
  const probe = { xiuWei: { acLev: 120 } } as Save
  assert.deepEqual([zt.capOf(probe), zt.poolN(probe), zt.trialChecksPerDay(probe)], [12, 30, 3])
})

test('the same faces come back all day until a roll is used, and one of them is 地阶 at least', () => {
  const save = master(10)
  const first = onDraws([], () => zt.pool(save))
  assert.deepEqual(zt.pool(save), first)
  // Replacing the record removes the stored pool, so each pass draws again, and the roll number
  // makes the lists differ.
  const pools = times(200, 0).map((_, rolls) => zt.pool(Object.assign(save, { zhuTian: { rolls } })))
  assert.notDeepEqual(pools[1], first)
  for (const found of pools) {
    assert.ok(found.some(({ gen }) => gen >= 2))
    assert.ok(
      found.every(({ gen, sp, race, raw }) => (gen < 4 || sp >= 0) && (!zt.RACES[race].rare || raw! > 0)),
    )
  }
  // Where nobody reaches 地阶 by birth, it is the first candidate that is lifted to it. This makes
  // sure that the case occurs among the 200 lists.
  assert.ok(pools.some(([{ gen, raw }]) => gen === 2 && raw! < 2))
})

test('fruit and tortoise add to the aptitude of birth, the tortoise only up to 天阶', () => {
  const save = master(14, [], ['youJiao2'])
  save.lingChong.st = [0, 0, 0, 14]
  for (const { gen, raw, sp } of zt.pool(save)) {
    // The tortoise stops at 3, so reaching 4 takes a raw of at least 3 and the fruit on top.
    assert.equal(gen, raw! >= 3 ? 4 : 3)
    assert.ok(zt.spTierOf(sp) >= 2)
  }
  assert.equal(zt.rollsMaxDay(save), 2)
  assert.equal(zt.giftCand(save, 7).gen, 4)
  const gifts = times(2000, 0).map((_, salt) => zt.giftCand(master(10), salt).gen)
  assert.ok(gifts.every(gen => gen >= 3))
  // With 2000 gifts at 0.145 the standard deviation is about 0.008, so the tolerance of 0.03 is
  // nearly four of them.
  assert.ok(Math.abs(gifts.filter(gen => gen === 4).length / 2000 - 0.145) < 0.03)
})

test('昊天塔 raises the first of the best who can still rise', () => {
  const save = master(10)
  const listed = [cand(3, { name: '甲' }), cand(4), cand(3)]
  assert.deepEqual(zt.boostPool(save, listed), {})
  save.tianShenQi.code = 'E015'
  // A list of nothing but 仙阶 leaves the treasure unused, which is why the next call can still
  // spend it.
  assert.deepEqual(zt.boostPool(save, [cand(4)]), { holdXian: true })
  assert.deepEqual(zt.boostPool(save, listed), { boost: '甲' })
  // Both candidates at 3 are equal, so the first is taken. The list is changed in place, and the
  // code is cleared because the treasure is used up.
  assert.deepEqual([listed[0], save.tianShenQi.code], [cand(4, { name: '甲', hb: 1 }), ''])
})

test('seeking, picking and recruiting: everybody joins registered, and the roll is used', () => {
  // Six registered places exist at this realm, so four taken leave two for the picks below.
  const save = master(10, times(4, { reg: 1 }))
  assert.ok(zt.seek(save).ok)
  has(zt.seek(save), { reason: 'listed' })
  // The third flip undoes the first, leaving 1 chosen and 3 not.
  for (const at of [3, 1, 3]) zt.flipPick(save, at)
  // Kept in a variable because recruiting sets the stored pool to null, while the names are still
  // needed for comparison.
  const listed = zt.state(save).pool!
  assert.deepEqual(zt.info(save).sel, { 1: true, 3: false })
  assert.deepEqual(zt.recruit(save, [0, 1, 2]), { ok: false, reason: 'over', picked: 0, regLeft: 2 })
  // Indexes below 0, past the end or between two places are ignored, so nothing remains to
  // recruit.
  has(zt.recruit(save, [-1, 10, 0.5]), { reason: 'none' })
  // The repeated 5 counts once, and the disciples join in the order given, 5 before 1.
  assert.deepEqual(zt.recruit(save, [5, 1, 5]), { ok: true, picked: 2 })
  const [a, b] = zt.list(save).slice(4)
  has(a, { name: listed[5].name, gen: listed[5].gen, reg: 1, ti: 0, acLev: 10, lg: 50 })
  assert.match(a.id, /^d[0-9a-z]+_\d+$/)
  assert.notEqual(a.id, b.id)
  has(save.zhuTian, { rolls: 1, pool: null, sel: null })
  // All places are taken by now as well, but the used roll is reported first. Resetting rolls
  // brings out the refusal for want of a place.
  has(zt.recruit(save, [0]), { reason: 'used' })
  save.zhuTian.rolls = 0
  has(zt.recruit(save, [0]), { reason: 'full', regLeft: 0 })
  has(zt.recruit(master(9), [0]), { reason: 'realm' })
  has(zt.recruit(master(10), [0]), { ok: true }, 'the pool is drawn again where none is stored')
})

test('莫欺少年穷: the weakest of a rejected pool of weaklings comes back as 仙阶', () => {
  // Candidates are judged by raw where it is present and by gen otherwise, so the one at 3 still
  // passes for a weakling. 甲 and the last one are both at 0, and the earlier of them is chosen.
  const save = listing([cand(3, { raw: 2 }), cand(1), cand(2, { raw: 0, name: '甲', sp: 2 }), cand(0)])
  const orphan = { src: 'reject', name: '甲', gen: 4, race: 0, sp: 6 }
  assert.deepEqual(zt.rejectAll(save), { ok: true, event: true, rejected: 4, daoYun: 100, cand: orphan })
  has(save.zhuTian, { rolls: 1, rejN: 1, pool: null, orphan })
  assert.deepEqual([save.daoYun, save.stats.ztReject], [100, 1])
  has(zt.rejectAll(save), { reason: 'pending' })
  assert.deepEqual(zt.recruitOrphan(save), { ok: true, name: '甲' })
  has(zt.list(save)[0], { gen: 4, sp: 6, reg: 1 })
  has(zt.rejectAll(save), { reason: 'used' })

  // A candidate of 3 without a raw counts as gifted, so the event does not occur. The 100 daoYun
  // come all the same, and the counter ztReject is not moved.
  const gifted = listing([cand(0), cand(3)])
  assert.deepEqual(zt.rejectAll(gifted), { ok: true, event: false, rejected: 2, daoYun: 100 })
  assert.equal(gifted.stats.ztReject, undefined)
  has(zt.rejectAll(master(10)), { reason: 'none' })
})

test('with no place free the one at the gate keeps waiting', () => {
  const save = master(10, times(6, { reg: 1 }))
  zt.orphanSet(save, cand(4))
  has(zt.recruitOrphan(save), { reason: 'full' })
  // The first drop succeeds, which proves that the refused recruitment left the candidate waiting.
  assert.deepEqual([zt.orphanDrop(save).ok, zt.orphanDrop(save).ok], [true, false])
})

test('有教无类·盛 raises everybody known, the dead too', () => {
  const save = listing([cand(1, { raw: 1 })], master(10, [{ ti: 1 }, { gen: 4 }], ['youJiao2']))
  zt.orphanSet(save, cand(3))
  // Three rise: the candidate in the pool, the dead disciple and the one at the gate. The disciple
  // at 4 cannot rise and is not counted, and raw keeps the aptitude of birth.
  assert.equal(zt.boostYouJiao2(save), 3)
  has(zt.state(save).pool![0], { gen: 2, raw: 1 })
  assert.deepEqual([...zt.list(save).map(d => d.gen), zt.orphanOf(save)?.gen], [1, 4, 4])
})

test('identity and name change once a day, also when the clock is turned back', () => {
  const save = master(10, [{ reg: 1 }, ...times(5, {}), { reg: 1 }])
  // This takes the sixth and last place for direct disciples, so d6 is refused next.
  assert.deepEqual(zt.switchReg(save, 'd0'), { ok: true, msg: '已转为亲传弟子（今日即可培养）', reg: 0 })
  has(zt.switchReg(save, 'd6'), { reason: 'full' })
  has(zt.rename(save, 'd0', '一二三四五六七'), { msg: '名字需 2~6 个字...' })
  // Spaces are removed before the check, otherwise a blank between the two characters would hide
  // the forbidden word. The wide space in the next name goes the same way.
  has(zt.rename(save, 'd0', '替天 道人'), { msg: '名字不可含「天道」...' })
  has(zt.rename(save, 'd0', ' 青\u3000衣 '), { ok: true, name: '青衣', msg: '弟子已更名为「青衣」' })
  // The stored date is now later than today and still counts as used.
  setDay('20260228')
  has(zt.switchReg(save, 'd0'), { reason: 'day' })
  has(zt.rename(save, 'd0', '白衣'), { msg: '该弟子今日已改名，请明日再试...' })
  setDay('20260302')
  has(zt.switchReg(save, 'd0'), { msg: '已转为记名弟子（仅自然成长）' })
  assert.ok(zt.rename(save, 'd0', '白衣').ok)
})

test('a disciple is sent away from the sect only, and immortals are never struck from the roster', () => {
  const save = master(12, [{ acLev: 99 }, { acLev: 100 }, { ti: 2 }, { ti: 4 }, { ti: 1 }])
  assert.deepEqual(
    ['d0', 'd1', 'd2'].map(id => zt.dismiss(save, id)),
    [
      { ok: true, back: 0 },
      { ok: true, back: 10000 },
      { ok: false, back: 0 },
    ],
  )
  has(zt.list(save)[0], { ti: 3, d: '20260301' })
  assert.equal(getJiYuan(save) - getJiYuan(master(12)), 10000)
  // Loops over a copy, because removeLeft takes entries out of the list while the loop is running.
  for (const { id } of [...zt.list(save)]) zt.removeLeft(save, id)
  assert.deepEqual(
    zt.list(save).map(d => d.id),
    ['d2', 'd3'],
  )
})

test('the roster lets go of whoever has been gone longest, and of the least immortals of the fullest realm, but of nobody who is needed, named or new', () => {
  // The ids follow the positions: d0 stays with the master, d1 to d130 are these, and a higher
  // number means an earlier departure.
  const gone = range(130).map(i => ({ ti: [1, 3, 4][i % 3], d: dayAdd('20260201', -i) }))
  const crowd = range(170).map(i => ({ ti: 2, gen: 4, acLev: 130, lg: 50 + i }))
  const crew = range(40).map(() => ({ ti: 2, gen: 4, acLev: 110 }))
  const weakest = { ti: 2, gen: 4, acLev: 130, lg: 0 }
  // Both have lg 0 and would be first to go if strength alone decided. A chosen name protects one
  // and the recent date the other.
  const [named, newcomer] = [{ rn: '20251001' }, { d: '20260215' }].map(why => ({ ...weakest, ...why }))
  const save = master(14, [{}, ...gone, ...crowd, ...crew, named, newcomer])
  // Two of either kind hold a post or belong to a batch, one of which is yet to be claimed.
  const rowOf = (id: string, reward: object | null) => ({ batch: [id], due: '20260303', reward })
  const posts = ['d130', 'd131'].map(id => ({ i: 0, id }))
  Object.assign(xiaoShiJie.state(save), { on: true, lv: 10, posts })
  Object.assign(save.zhuTian, { trial: { rows: { 5: rowOf('d132', null), 6: rowOf('d129', { n: 0 }) } } })
  Object.assign(save.zhuTian.list[132], { trial: { dao: 5, end: '20260303' } })
  // Collects the figures that rest on the roster. They must be the same before and after, because
  // letting somebody go may not cost the player anything.
  const reckon = () => {
    const { cut, extra } = zt.aidOf(save)
    return [
      zt.meritPct(save),
      cut,
      extra,
      xiaoShiJie.sumE(save),
      zt.trialInfo(save).rows.map(row => row.total),
    ]
  }
  const before = reckon()

  zt.thinRoster(save)
  // Of those gone, the latest fifty stay, along with d129 and d130, who are needed. Of the crowd,
  // d133 to d142 leave as the ten weakest without a post or batch, while the smaller realm of
  // forty loses nobody.
  const staying = [...range(51), 129, 130, 131, 132, ...range(200, 143)]
  assert.deepEqual(
    zt.list(save).map(({ id }) => id),
    staying.map(i => `d${i}`),
  )
  assert.deepEqual(reckon(), before)
})

test('the cards stand by level, equals as recruited, and tell what each can do today', () => {
  // The levels are out of order on purpose, with ties at 95 and 100, so that the sorting and the
  // order of equals both show.
  const save = master(11, [{ acLev: 95 }, { acLev: 100, gen: 2 }, { acLev: 95, gen: 1, reg: 1, xw: 1260000 }])
  zt.list(save).push(disciple({ id: 'd3', acLev: 100, ti: 2 }), disciple({ id: 'd4', ti: 1, death: 'jie' }))
  const { qinSlots, regSlots, immortal } = zt.info(save)
  const list = cardsOf(save)
  assert.deepEqual(
    list.map(card => `${card.id} ${card.state}`),
    ['d1 hold', 'd3 ascend', 'd0 over', 'd2 in', 'd4 dead'],
  )
  assert.deepEqual([qinSlots, regSlots, immortal], [2, 1, 1])
  // At this peak 灌输 and 护道符 are no longer offered, and four acts remain.
  has(list[1], { peak: 1, autoActs: ['宝物', '灵根', '道体', '意境'], autoCost: 120, awakeOk: 1, regCan: 0 })
  has(list[2], { jj: '渡劫期六层', raiseLeft: 6, mingUp: 1, mingCost: 50, regCan: 1, yjCap: 5, btUp: 30 })
  // The card's xw is the amount required, so 1260000 of 1680000 gives an xp of 0.75.
  has(list[3], { xw: 1680000, xp: 0.75, raiseLeft: 0, mingUp: 0, reg: 1, lgUp: 10 })
  has(list[4], { deathTxt: '渡劫身陨', raiseLeft: 0, rnameCan: 0 })
})
