/*
 * Covers the workshop where gems are drawn, brewed pills wait, and gems are set into equipment,
 * stripped, fused, converted or traded for fragments. Outcomes depend on salts kept in the save
 * rather than on free random draws, so a test picks a salt with a known stream and can then state
 * the exact result. Set gems are recorded under the code of a piece, not for a single copy, and
 * several tests build on that. Prices and quotas follow the realm, and spending runs through
 * several currencies whose balances are checked to the unit.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import * as body from '../../game/core/body'
import { dayAdd } from '../../game/core/day'
import * as destiny from '../../game/core/destiny'
import { salted } from '../../game/core/draws'
import { getJiYuan, getLedger } from '../../game/core/economy'
import { addToBag, countInBag, qdOf } from '../../game/core/items'
import { range } from '../../game/core/numbers'
import * as overflow from '../../game/core/overflowExchange'
import * as pet from '../../game/core/pet'
import { next } from '../../game/core/random'
import type { Result } from '../../game/core/result'
import type { Save } from '../../game/core/save'
import * as shenLian from '../../game/core/shenLian'
import * as zhen from '../../game/core/xianZhen'
import { totalZhanLi } from '../../game/core/xiuwei'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { type Part, saveWith } from '../host'

/**
 * On a Saturday the boxes raise qualities by themselves, so tests start on the Friday and switch
 * only where that matters.
 */
const [FRIDAY, SATURDAY] = ['20260313', '20260314']
const RICH = 100_000_000

beforeEach(() => setDay(FRIDAY))

const immortal = (djj: number, more: Part<Save> = {}) =>
  saveWith({ xiuWei: { acLev: djj * 10 }, jiaoYiJin: RICH, ...more })

/** The first salt whose stream begins with numbers that pass a test. */
function saltWhere(fits: (...draws: number[]) => boolean): number {
  const save = saveWith()
  // Tries salts in order and looks at the first four numbers of each stream. The salt is found on
  // a default save and then used on others, so it relies on these not differing in anything that
  // salted reads.
  return range(100_000).find(salt => fits(...salted(save, salt, () => range(4).map(next))))!
}

test('a gem that no longer fits goes back into the store; only nonsense is dropped', () => {
  // A10A1 has room for two gems of different series. Y0A2 repeats a series and Y0C0 finds no room,
  // so both move to the store, while 7 is no gem and disappears. A bare string becomes a list of
  // one.
  const gem = { A10A1: ['Y0A4', 'Y0A2', 7, 'Y0B1', 'Y0C0'], A10B0: 'Y0C3', A10C0: [], B10A0: ['Y0A0'] }
  const gems = { Y0A2: 1.5, Y0F0: 1, Y0B0: '2', Y0E5: 3 }
  const save = Object.assign(immortal(10), {
    xianZhen: { gem, gems, pend: 'H9X4', breakCut: 2, box: 1, boxSalt: -1 },
  })
  const mended = structuredClone(zhen.state(save))
  assert.deepEqual(mended.gem, { A10A1: ['Y0A4', 'Y0B1'], A10B0: ['Y0C3'] })
  // The store's own 1.5 is dropped as no valid count; the one Y0A2 here is the gem that came back
  // from A10A1.
  assert.deepEqual(mended.gems, { Y0E5: 3, Y0A2: 1, Y0C0: 1 })
  assert.deepEqual(
    [mended.pend, 'breakCut' in mended, mended.box, mended.boxSalt],
    ['', false, { date: '', n: 0 }, 0],
  )
  // A second pass must change nothing, or gems would return to the store again on each look.
  assert.deepEqual(zhen.state(save), mended)
})

test('looking gives a save no workshop', () => {
  const save = immortal(10, { usingEquip: ['A10A4', 'xxxx', 'xxxx', 'xxxx'] })
  assert.deepEqual([zhen.pendOf(save), zhen.resonanceInfo(save), zhen.wenOf(save).fx], [null, null, null])
  assert.deepEqual([zhen.takeGem(save, 'Y0A0', 1), zhen.imbuedGain(save, 'A10A4')], [false, 0])
  assert.equal(zhen.openDaoBox(save, 'A').msg, '天机道匣金仙境起方可开启...')
  assert.deepEqual(overflow.info(save).gemRows, [])
  zhen.clearBreakCut(save)
  // Queries, refusals and a clearing with nothing to clear must leave the save without the record.
  assert.equal('xianZhen' in save, false)
})

test('prices double with each realm', () => {
  const prices = (save: Save) => [zhen.boxPrice(save), zhen.refinePrice(save), zhen.daoBoxPrice(save)]
  assert.deepEqual(prices(immortal(10)), [72_000, 360_000, 0])
  // Four realms up is a factor of 16: 72,000 becomes 1,152,000. The dao box has no price before it
  // becomes available.
  assert.deepEqual(prices(immortal(14)), [1_152_000, 5_760_000, 4800])
  assert.equal(zhen.boxPrice(immortal(10), 0.1), 64_800)
})

test("the boxes count gems against the realm's quota, each for itself", () => {
  // Ten dao boxes in realm 12 cost 12,000 dao-yun, which leaves 1199, too little for one more when
  // the next realm doubles the price to 2400.
  const save = immortal(12, { daoYun: 13_199 })
  assert.ok(onDraws([], () => zhen.openBox(save)).ok)
  // A ten-pull needs its whole number free: after one single pull nine are left, so it is refused
  // rather than shortened.
  assert.equal(zhen.openBoxTen(save).msg, '天机宝匣今日额度不足十连（每日 10 抽，需剩余 10 抽）...')
  assert.equal(zhen.openDaoBox(save, '').msg, '请先选择先天灵宝的系列...')
  assert.match(
    zhen.openDaoBoxTen(save, 'B').msg,
    /^十连开启天机道匣，获得 10 枚『赤霄焚天』先天灵宝，最优一枚升至/,
  )
  assert.equal(zhen.openDaoBox(save, 'B').msg, '天机道匣今日额度已尽（每日 10 抽），请明日再试...')
  // The next realm raises both quotas to 20. The dao box is now refused for lack of dao-yun, where
  // the quota stopped it a moment ago.
  save.xiuWei.acLev = 130
  assert.equal(zhen.openDaoBox(save, 'B').msg, '道韵不足，无法开启天机道匣！')
  assert.ok(zhen.openBoxTen(save).ok)
  setDay('20260312')
  const { boxSalt, daoBoxSalt } = zhen.state(save)
  // With the calendar set back, the used pulls still count. The salt moves once per opening and
  // not per gem: one single and one ten-pull make 2.
  assert.deepEqual([zhen.boxLeft(save), zhen.daoBoxLeft(save), boxSalt, daoBoxSalt], [9, 10, 2, 1])
  assert.deepEqual(
    [getJiYuan(save), save.daoYun, overflow.info(save).gemTotal],
    [RICH - 288_000 - 5_760_000, 1199, 21],
  )
  assert.equal(save.stats.buy, 288_000 + 5_760_000, 'the dao box is no purchase')
  assert.equal(zhen.openBox(immortal(10, { jiaoYiJin: 71_999 })).msg, '机缘不足，无法开启天机宝匣！')
})

test('a weekend and the mansion stop at 仙; only the dao box and Providence reach 神', () => {
  const opened = (result: zhen.Opened) => result.ok && result.code
  // Series A, base quality 天; the third number fails Providence, the fourth passes it.
  const boxSalt = saltWhere(
    (series, qd, a, b) => series < 0.2 && qd >= 0.93 && qd < 0.97 && a > 0.33 && b < 0.33,
  )
  const plain = () => immortal(14, { xianZhen: { boxSalt } })
  const lucky = () => Object.assign(plain(), { transcend: { quan: [4] } })
  assert.equal(zhen.openBox(plain()).msg, '开启天机宝匣，获得『先天灵宝·北斗璇玑（天）』')
  // The third argument is the mansion's chance of a raise; 1 makes it certain and lifts 天 to 仙.
  assert.equal(opened(zhen.openBox(plain(), 0, 1)), 'Y0A4')
  setDay(SATURDAY)
  assert.equal(opened(zhen.openBox(plain(), 0, 1)), 'Y0A4')
  // The weekend raise itself takes no number, so Providence meets the third number of the stream,
  // which fails.
  assert.equal(opened(zhen.openBox(lucky())), 'Y0A4')
  // With a chance of 0.02 the mansion takes the third number and leaves the fourth, which passes,
  // to Providence. Skipping that draw when no raise is possible would shift the stream and change
  // the result.
  assert.equal(opened(zhen.openBox(lucky(), 0, 0.02)), 'Y0A5', 'the mansion draws even where it cannot raise')

  const dao = (daoBoxSalt: number) => immortal(14, { daoYun: 4800, xianZhen: { daoBoxSalt } })
  // The series is chosen by the player here, so the first number already decides the quality. At
  // 0.97 or more it is 仙, and a certain raise makes it 神.
  assert.equal(opened(zhen.openDaoBox(dao(saltWhere(qd => qd >= 0.97)), 'E', 1)), 'Y0E5')
  assert.equal(opened(zhen.openDaoBox(dao(saltWhere(qd => qd < 0.58)), 'E')), 'Y0E2')
})

test('a ten-pull raises the first of its best gems below 仙', () => {
  setDay(SATURDAY)
  for (const boxSalt of range(30)) {
    const ten = zhen.openBoxTen(immortal(14, { xianZhen: { boxSalt } }))
    assert.ok(ten.ok)
    // Takes the extra step off the raised gem to recover the qualities as drawn. With 1, 3, 4, 3
    // the gem at index 1 must be the one: 4 is 仙 already and excluded, and of equal ones the first
    // counts.
    const drawn = ten.codes.map((code, at) => qdOf(code) - Number(at === ten.boosted))
    assert.equal(ten.boosted, drawn.indexOf(Math.max(...drawn.filter(qd => qd < 4))))
  }
})

test('a pill waits in the furnace until it is taken, and blocks the next brew', () => {
  // A first number below 0.1 makes the brew a 太易丹.
  const save = immortal(11, { xianZhen: { refineSalt: saltWhere(kind => kind < 0.1) } })
  assert.equal(zhen.take(save).msg, '炉中没有待服之丹...')
  const note = '此炉无得 · 下次突破所需减两成'
  assert.deepEqual(zhen.refine(save), {
    ok: true,
    code: 'H11X4',
    idx: 0,
    name: '太易丹',
    note,
    price: 720_000,
  })
  // The default argument is evaluated on each call, so every refusal() tries to brew again. The
  // one that returns false has really brewed a pill and used up Saturday.
  const refusal = (brew = zhen.refine(save)) => !brew.ok && brew.msg
  setDay(SATURDAY)
  assert.equal(refusal(), '炉中尚有待服之丹，请先服用...')
  assert.equal(zhen.take(save).msg, '服用太易丹，结破境之契（下次突破所需减两成）')
  assert.equal(refusal(), false)
  // Saturday's pill may be of any kind, so it is replaced to test a second contract on top of the
  // first. The contract does not stack, but the pill is used up.
  zhen.state(save).pend = 'H11X4'
  assert.equal(zhen.take(save).msg, '服用太易丹，破境之契已在身（此炉不叠加）')
  assert.equal(refusal(), '五太炼丹每日限炼 1 次，请明日再试...')
  zhen.clearBreakCut(save)
  assert.equal(zhen.hasBreakCut(save), false)
})

test('brewed and taken day after day, a pill of either kind comes in every size', () => {
  const save = immortal(10, { jiaoYiJin: 10 * RICH })
  const sizes: Record<string, Set<unknown>> = { 太初丹: new Set(), 太极丹: new Set() }
  for (const day of range(200)) {
    // The seed day moves along with the calendar, so the draws differ from day to day. The kind is
    // settled at brewing and the size at taking; if the two draws moved together, a kind would
    // show just some of its sizes.
    save.seedDay = dayAdd(FRIDAY, day)
    setDay(save.seedDay)
    zhen.refine(save)
    const pill = zhen.take(save)
    assert.ok(pill.ok)
    sizes[pill.name]?.add(pill.n)
  }
  // Both kinds must have shown the nine multiples from 2 to 10.
  for (const name in sizes) assert.deepEqual(sizes[name], new Set(range(9, 2)), name)
})

test('a pill pays by the realm of its brewing, and at 道祖境 cultivation becomes dao-yun', () => {
  // The multiple has nine equal chances from 2 to 10, so a number below 1/9 gives the smallest, 2.
  const takeSalt = saltWhere((n, size) => n < 1 / 9 && size > 0.98) // twofold, and the top of a range
  // The number in the pill's code is the realm it was brewed in. H13Y4 taken in realm 14 pays 640,
  // four times the 160 of realm 11, because dao-yun doubles per realm. Cultivation is shown in
  // thousands: 921.6 stands for 921,600.
  const cases: [pend: string, djj: number, msg: string, credited: (save: Save) => number, gain: number][] = [
    ['H10Y4', 12, '服用太初丹，道行+921.6', save => save.xiuWei.xiuWei, 921_600],
    ['H10Z4', 14, '服用太始丹，神器槽+40', save => save.tianShenQi.slot, 40],
    ['H14U4', 14, '服用太素丹，仙德+50', save => save.xianDe, 50],
    ['H11V4', 11, '服用太极丹，道韵+160', save => save.daoYun, 160],
    ['H13Y4', 14, '服用太初丹，道韵+640', save => save.daoYun, 640],
    ['H13X4', 14, '服用太易丹，此契化为道韵+320', save => save.daoYun, 320],
  ]
  for (const [pend, djj, msg, credited, gain] of cases) {
    const save = immortal(djj, { xianZhen: { pend, takeSalt } })
    assert.equal(onDraws([], () => zhen.take(save)).msg, msg)
    // Taking moves the salt by one, so the next pill meets a different stream.
    assert.deepEqual([credited(save), zhen.pendOf(save), save.xianZhen?.takeSalt], [gain, null, takeSalt + 1])
  }
  const promise = (pend: string) => zhen.pendOf(immortal(14, { xianZhen: { pend } }))?.note
  assert.deepEqual(
    [promise('H13Y4'), promise('H13X4')],
    ['道祖境改为道韵 +2~10 倍仙品道行丹', '道祖境改为道韵 320'],
  )
})

/**
 * One A10A1 is worn and another lies in the bag, so the tests can tell which copy an action uses.
 */
const jeweller = () =>
  immortal(10, {
    usingEquip: ['A10A1', 'xxxx', 'xxxx', 'xxxx'],
    equipBag: 'A10B0,2;A10A1,1',
    xianZhen: { gems: { Y0A4: 2, Y0B0: 1, Y0C0: 1 } },
  })

test('imbuing gives the combat power that its preview promised', () => {
  const save = jeweller()
  // Fills in the record before the snapshot; otherwise mending it during the preview would look
  // like a change.
  zhen.state(save)
  const bare = totalZhanLi(save)
  const before = JSON.stringify(save.xianZhen)
  const next = Math.round(bare * 1.05)
  assert.deepEqual(zhen.imbuePreview(save, 'Y0A4', 'A10A1'), {
    zone: 0.05,
    worn: true,
    total: bare,
    next,
    gain: next - bare,
  })
  // A piece that is not worn adds nothing to combat power, so its preview keeps the share of 5%
  // but shows no totals.
  assert.deepEqual(zhen.imbuePreview(save, 'Y0A4', 'A10B0'), {
    zone: 0.05,
    worn: false,
    total: 0,
    next: 0,
    gain: 0,
  })
  assert.equal(JSON.stringify(save.xianZhen), before)

  assert.equal(
    zhen.imbue(save, 'Y0A4', 'A10A1').msg,
    '已将『先天灵宝·北斗璇玑（仙）』炼入『青冥仙剑(真仙)』（1/2 槽）',
  )
  assert.deepEqual([save.xiuWei.zhanLi, zhen.imbuedGain(save, 'A10A1')], [next, next - bare])
  // The series is now present in this piece, so a second gem of it could not be set and the
  // preview promises nothing.
  assert.equal(zhen.imbuePreview(save, 'Y0A4', 'A10A1').gain, 0)
  assert.equal(zhen.imbue(save, 'Y0A4', 'A10A1').msg, '同一件装备同一系列仅可炼入 1 枚先天灵宝...')
  assert.ok(zhen.imbue(save, 'Y0B0', 'A10A1').ok)
  assert.equal(zhen.imbue(save, 'Y0C0', 'A10A1').msg, '该装备已炼入 2/2 枚先天灵宝，无空余槽位...')
  // The store held a single Y0B0 and it was just used. Y0C0 is still there, since the refusal
  // before this did not consume it.
  assert.equal(zhen.imbue(save, 'Y0B0', 'A10B0').msg, '灵宝库藏中没有该先天灵宝...')
  assert.equal(zhen.imbue(save, 'Y0C0', 'A10C0').msg, '背包与身上均无该装备...')
  const rows = zhen.equipListForImbue(save, 'Y0A0').map(row => [row.code, row.worn, row.full, row.dup])
  assert.deepEqual(rows, [
    ['A10A1', false, true, true],
    ['A10B0', false, false, false],
  ])
})

test('stripping returns every gem and destroys one piece, the worn one first', () => {
  const save = jeweller()
  zhen.imbue(save, 'Y0A4', 'A10A1')
  zhen.imbue(save, 'Y0B0', 'A10A1')
  zhen.imbue(save, 'Y0C0', 'A10B0')
  assert.equal(
    zhen.strip(save, 'A10A1').msg,
    '已剥离 2 枚先天灵宝（先天灵宝·北斗璇玑（仙） 等），底材损毁（穿戴中的装备已自动卸下并销毁）',
  )
  assert.equal(zhen.strip(save, 'A10B0').msg, '已剥离 1 枚先天灵宝（先天灵宝·玄冥归藏（黄）），底材损毁')
  assert.equal(zhen.strip(save, 'A10B0').msg, '该装备未炼入先天灵宝...')
  // The worn copy is gone while the one in the bag remains, and of the two A10B0 one is left. The
  // second A10B0 cannot be stripped because the gems belonged to the code, whose entry is now
  // empty.
  assert.deepEqual([save.usingEquip[0], save.equipBag], ['xxxx', 'A10B0,1;A10A1,1'])
  assert.deepEqual([save.xianZhen?.gems, save.xiuWei.zhanLi], [jeweller().xianZhen?.gems, totalZhanLi(save)])
})

test('a piece that carries gems is used up like any other, and the next one of its kind carries them again', () => {
  // Upgrading the body takes four pieces, one for each slot, so its row brings the other three
  // along with the code under test.
  const SET = ';A1B0,1;A1C0,1;A1D0,1'
  const uses: [code: string, use: (save: Save) => Result, offered: (save: Save) => boolean, set?: string][] =
    [
      ['A1A0', save => body.upgrade(save, 0), save => body.info(save)[0].mats[0].have, SET],
      ['A1A0', save => pet.upgrade(save, 0, 'A1A0'), save => pet.info(save)[0].canUp],
      ['A1A4', save => pet.tongAwake(save, 1, 'A1A4'), save => pet.tongCanAwake(save, 1).ok],
      ['A1A0', save => destiny.refine(save, 'A1A0'), save => destiny.materialsFor(save, 1).length > 0],
      ['A1A5', save => shenLian.refine(save, 'body', 'A1A5'), save => shenLian.info(save, 'body').hasFuel],
    ]
  for (const [code, use, offered, set = ''] of uses) {
    const save = immortal(10, {
      transcend: { cycle: 2, quan: [4] },
      lingChong: { levels: [0, 1, 0, 0] },
      equipBag: `${code},1${set}`,
      danYaoBag: set && 'B1A0,1',
      xianZhen: { gem: { [code]: ['Y0A0'] } },
    })
    // The last piece is consumed although gems are recorded under its code. Putting a new piece
    // with that code into the bag makes them reachable again, which the strip below proves.
    assert.deepEqual([offered(save), use(save).ok, countInBag(save, code)], [true, true, 0])
    addToBag(save, code, 1)
    assert.equal(zhen.strip(save, code).ok, true)
  }
})

test('fusing and converting pay in three currencies', () => {
  const gems = { Y0A0: 7, Y0B2: 3, Y0C4: 3, Y0D1: 400 }
  const save = immortal(10, { daoYun: 399, daoWen: { stones: [0, 0, 0, 0, 0, 16] }, xianZhen: { gems } })
  // Seven gems make two triples. Y0B2 has its triple, but 399 dao-yun is one short of 400, and
  // Y0C4 is paid with 8 of the 16 stones.
  assert.deepEqual(
    ['Y0A0', 'Y0B2', 'Y0C4'].map(code => zhen.fuseMaxTimes(save, code)),
    [2, 0, 1],
  )
  assert.equal(
    zhen.fuseBatch(save, 'Y0A0').msg,
    '已批量合成 2 次：『先天灵宝·北斗璇玑（黄）』→『先天灵宝·北斗璇玑（玄）』×2（每次耗 100 仙缘）',
  )
  // A batch writes one ledger entry per fusion, 100,000 each, shown in the message as 100.
  assert.deepEqual([getJiYuan(save), getLedger(save).count], [RICH - 200_000, 2])
  assert.equal(zhen.fuse(save, 'Y0A0').msg, '同名同品质 3 枚方可合成...')
  assert.equal(zhen.fuseBatch(save, 'Y0B2').msg, '合成需 400 道韵，当前不足...')
  assert.match(zhen.fuse(save, 'Y0C4').msg, /（神）』（耗 8 块神品道纹玉）$/)
  assert.equal(zhen.fuse(save, 'Y0C5').msg, '神品先天灵宝已至极境，不可再合...')
  assert.equal(zhen.convert(save, 'Y0C5', 'C').msg, '目标系列须不同于当前系列...')
  // Converting the top quality takes the last 8 stones, and converting Y0B2 takes 200 dao-yun,
  // which leaves 199.
  assert.ok(zhen.convert(save, 'Y0C5', 'E').ok && zhen.convert(save, 'Y0B2', 'A').ok)
  assert.equal(zhen.convert(save, 'Y0E5', 'A').msg, '转换需 8 块神品道纹玉，当前不足...')
  zhen.fuseBatch(save, 'Y0D1')
  const store = zhen.gemList(save).map(({ code, count }) => `${code}×${count}`)
  // The batch on Y0D1 fused 99 times: 297 of the 400 are gone, 103 remain, and 99 of the next
  // quality appear. The list goes by series, with the higher quality first.
  assert.equal(store.join(' '), 'Y0A2×1 Y0A1×2 Y0A0×1 Y0B2×2 Y0D2×99 Y0D1×103 Y0E5×1')
  assert.deepEqual([save.daoYun, save.daoWen.stones[5]], [199, 0])
})

test('worn gems add up and resonate; 九转 raises their values only', () => {
  const values = zhen.SERIES.map(series => range(6).map(qd => zhen.unitValOf(series, qd)))
  assert.equal(values.join(' '), '1,2,3,4,5,10 2,4,6,8,10,20 2,4,6,8,10,20 2,4,6,10,15,30 1,2,3,4,5,10')
  const gem = {
    A10A4: ['Y0A4', 'Y0C0', 'Y0D3', 'Y0E5'],
    A10B4: ['Y0A4', 'Y0C0', 'Y0D4'],
    A10C4: ['Y0A4', 'Y0C0'],
    A10D4: ['Y0A4'],
    A9D4: ['Y0B5'],
  }
  const save = immortal(10, { usingEquip: ['A10A4', 'A10B4', 'A10C4', 'A10D4'], xianZhen: { gem } })
  const { cnt, fx, ...shares } = zhen.wenOf(save)
  // Four gems of 5% make the zl of 0.2 and three of 2% the hp of 0.06. Y0B5 sits in a piece that
  // is not worn, so atk stays 0.
  assert.deepEqual(shares, { zl: 0.2, atk: 0, hp: 0.06, dr: 0.1, lg: 25 })
  assert.deepEqual(
    [fx?.coef, fx?.roundMax, fx?.regenEvery, fx?.lgMul, fx?.revive],
    [0.015, 25, 6, 0.1, false],
  )
  // Resonance has steps at 2 and 4. Three gems of 玄冥归藏 still count as the step of 2, and the
  // single gem of its series in Y0E5 gives no line.
  assert.deepEqual(zhen.resonanceInfo(save)?.lines, [
    '北斗璇玑 ×4 · 大成 → 可多打 5 回合',
    '玄冥归藏 ×2 · 初鸣 → 战中回血',
    '青华灵犀 ×2 · 初鸣 → 开战灵根提升',
  ])
  const full = zhen.fxOf({ ...cnt, C: 4, D: 4 })
  assert.deepEqual([full?.coef, full?.halfKe, full?.regenEvery, full?.regenPct], [0.0175, true, 3, 0.08])

  save.transcend = { quan: [3] }
  // The shares grow by a fifth, 0.2 to 0.24 and 25 to 30, while the resonance effects must stay
  // the same.
  assert.deepEqual([zhen.wenOf(save).zl, zhen.wenOf(save).lg, zhen.wenOf(save).fx], [0.24, 30, fx])
  save.usingEquip = ['A10A4', 'xxxx', 'xxxx', 'xxxx']
  // One piece holds at most one gem per series, so alone it can never reach the two that a
  // resonance needs.
  assert.equal(zhen.resonanceInfo(save)?.on, false)
})

test('the overflow exchange pays the fragments that it showed, whatever raises other gains', () => {
  const save = immortal(10, {
    xianBaoFrag: 10,
    zongMen: { name: '青云门', lv: 60 },
    daoWen: { stones: [0, 0, 0, 0, 0, 7] },
    xianZhen: { gems: { Y0A0: 1, Y0C0: 3, Y0B4: 1, Y0B5: 1 } },
  })
  assert.equal(overflow.exchangeStone(save, 0.9).msg, '回收数量须为正整数...')
  assert.equal(overflow.exchangeStone(save, 2.7).msg, '已回收神品道纹玉 ×2，仙宝碎片 +10（现有 20）')
  // Ten are asked for but five are left, so the preview is limited to the stock: 5 × 5 = 25
  // fragments.
  assert.deepEqual(overflow.previewStone(save, 10), { ok: true, used: 5, frag: 25 })
  assert.ok(overflow.exchangeStone(save, 'all').ok)
  assert.equal(overflow.exchangeStone(save, 'all').msg, '没有可回收的神品道纹玉...')

  // Numeric strings and fractions are read as whole qualities and repeats merged, so '3' and 3.9
  // give one 3. Values outside the range are dropped, and true is not taken for 1.
  assert.deepEqual(overflow.normQds(['3', 3.9, 7, -1, '', true, 0]), [0, 3])
  assert.equal(overflow.exchangeGems(save, []).msg, '请先勾选要回收的先天灵宝品质...')
  assert.equal(overflow.exchangeGems(save, [1]).msg, '所选品质库藏中已无先天灵宝...')
  // A gem is worth three times one of the quality below, matching the three that fuse into one:
  // four at 1 and one at 81 make 85. The 神 gem was not selected and remains, worth 243.
  assert.equal(
    overflow.exchangeGems(save, [4, 1, 0]).msg,
    '已回收先天灵宝 ×5（黄×4、仙×1），仙宝碎片 +85（现有 130）',
  )
  assert.deepEqual(
    [save.xianZhen?.gems, overflow.info(save).gemFrag, save.xianBaoFrag],
    [{ Y0B5: 1 }, 243, 130],
  )
})
