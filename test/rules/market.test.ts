/*
 * Runs the two stalls, the recycling of goods and the locks of the market on small saves, and
 * compares codes, prices, messages and what is left in bags and purse. The day is shared state: a
 * hook sets it to Monday before every test, and tests that move the clock rely on that reset.
 * Several later tests sell from one common hoard, so their sums can be checked against each other.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { JY_MAX } from '../../game/core/config'
import { getJiYuan, getLedger } from '../../game/core/economy'
import { countInBag } from '../../game/core/items'
import { getDyLedger } from '../../game/core/jinXing'
import { range } from '../../game/core/numbers'
import { daySeed, mulberry32 } from '../../game/core/random'
import type { Result } from '../../game/core/result'
import type { ItemCode, Save } from '../../game/core/save'
import * as yijing from '../../game/core/yijing'
import * as market from '../../game/pkgPlay/core/market'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { counted } from '../fixtures'
import { type Part, saveWith } from '../host'

const MONDAY = '20250106'
const SATURDAY = '20250104'

beforeEach(() => setDay(MONDAY))

/**
 * The realm is given in tens of levels, so 3 means level 30. What is passed in more is spread last
 * and replaces a whole top-level field, the purse of 100,000 included.
 */
const player = (djj: number, more: Part<Save> = {}) =>
  saveWith({ xiuWei: { acLev: djj * 10 }, jiaoYiJin: 100_000, ...more })

const offer = (rows: { code: string; price: number }[]) =>
  rows.map(row => `${row.code}@${row.price}`).join(' ')

test('prices go half to even, and a hair beside the half is no tie', () => {
  const prices = { A1A0: 2, A1A1: 4, B2A0: 14, C3B0: 45, D3A3: 360, A0A3: 0, F9A9: 1, xxxx: 0, B10A4: 36000 }
  for (const [code, price] of Object.entries(prices)) assert.equal(market.huiShouValue(code), price, code)
  assert.equal(market.huiShouValue('A7A0', 1.07), 867)
  // On paper 2025 × 0.82 is 1660.5, and half to even would give 1660. The expected 1661 fits a
  // floating-point product that lies just above the half and so is not treated as a tie.
  assert.equal(market.withDiscount(2025, 0.18), 1661)
  assert.deepEqual(market.normBonus({ buyDiscount: 3, qdUpRate: Number.NaN, recycleMul: -1 }), {
    buyDiscount: 1,
    qdUpRate: 0,
    recycleMul: 1,
  })
})

test('the local stall sells finer goods the lower their realm, and no pills of the own one', () => {
  assert.deepEqual([market.shop1List(player(0)), market.shop2List(player(0))], [[], []])
  assert.equal(offer(market.shop1List(player(1))), 'A1A0@4 A1B0@4 A1C0@4 A1D0@4')
  const codes = market.shop1Raw(player(5)).map(ware => ware.code)
  assert.equal(codes.filter(code => code[0] === 'A').length, 56)
  // In each code the tier and the quality add up to 4, one less than the realm: tier 4 comes at
  // quality 0, tier 1 at quality 3. No code of tier 5 appears.
  assert.equal(codes.filter(code => code[0] === 'B').join(' '), 'B4A0 B4B0 B3A1 B3B1 B2A2 B2B2 B1A3 B1B3')
})

test('the local stall serves ten times a day, whichever way the clock is turned', () => {
  const save = player(4)
  assert.deepEqual(market.buyShop1(save, 'B3A0', { buyDiscount: 0.1 }), {
    ok: true,
    msg: '购买凝华丹(金丹)成功，花费81机缘',
    price: 81,
  })
  assert.equal(getLedger(save).list[0].note, '万宝楼购凝华丹(金丹)')
  assert.equal(market.buyShop1(save, 'B4A0').msg, '未找到可以购买的宝物！')
  assert.equal(market.buyShop1(player(4, { jiaoYiJin: 89 }), 'B3A0').msg, '机缘不足，无法购买！')
  for (const _ of range(9)) market.buyShop1(save, 'B3A0')
  assert.deepEqual([countInBag(save, 'B3A0'), getJiYuan(save)], [10, 100_000 - 81 - 9 * 90])
  // Saturday the 4th lies before the Monday already stored. The save keeps its Monday, so the
  // count is not reset and weekendOf stays false; the merchant still sells, as the limit of ten is
  // the local stall's own.
  setDay(SATURDAY)
  assert.equal(market.buyShop1(save, 'B3A0').msg, '今日本地坊市购买已达 10 次上限，请明日再试...')
  assert.equal(market.weekendOf(save), false)
  assert.ok(market.buyShop2(save, market.shop2List(save)[0].code).ok)
  setDay('20250107')
  assert.equal(market.shop1Left(save), 10)
})

test("the merchant's goods follow from the day and its seed alone", () => {
  const cases: [day: string, stamp: number, seed: number, qdUpRate: number, goods: string][] = [
    [SATURDAY, 74474602112, 1725698435, 0, 'A3D2@432 C3A1@144 B3A1@270 B3B1@225 D3A2@486'],
    [MONDAY, 1736100000, 553335941, 0.1, 'A3C0@72 C3B0@103 B3A2@360 B3B0@99 D3A0@112'],
  ]
  for (const [day, seedStamp, seed, qdUpRate, goods] of cases) {
    setDay(day)
    assert.equal(daySeed(day, seedStamp), seed)
    const save = player(3, { seedDay: day, seedStamp })
    assert.equal(offer(onDraws([], () => market.shop2List(save, { qdUpRate }))), goods)
    assert.equal(offer(market.shop2List(save, { qdUpRate: 1 })), goods, 'kept for the day')
  }
})

test('a weekend and the sect stop at 仙; Providence draws from the shared stream', () => {
  assert.deepEqual(
    market._rollShop2Codes(() => 0.99, 3, true, 1),
    ['A3D4', 'C3D4', 'B3A4', 'B3B4', 'D3A4'],
  )
  const rng = mulberry32(1)
  market._rollShop2Codes(rng, 3, false, 0)
  // mulberry32(1) starts the same sequence afresh, and index 7 is its eighth number. If the roll
  // took more or fewer than seven, the next number of rng would differ.
  assert.equal(rng(), range(8).map(mulberry32(1))[7], 'seven draws without the building')

  const plain = market.shop2List(player(3))
  // Five draws, one for each good: the 0 raises the first by one quality, the four of 0.9 leave
  // the rest as in the plain list.
  const lucky = onDraws([0, 0.9, 0.9, 0.9, 0.9], () =>
    market.shop2List(player(3, { transcend: { quan: [4] } })),
  )
  assert.equal(Number(lucky[0].code[3]), Number(plain[0].code[3]) + 1)
  assert.deepEqual(lucky.slice(1), plain.slice(1))
})

test('a good of the merchant is sold once, and a breakthrough brings new ones', () => {
  const save = player(3)
  const [{ code, price }] = market.shop2List(save)
  market.buyShop1(save, 'A1A0')
  assert.ok(market.buyShop2(save, code).ok)
  assert.equal(market.buyShop2(save, code).msg, '该宝物已被买走...')
  assert.deepEqual([countInBag(save, code), getJiYuan(save)], [1, 100_000 - 4 - price])
  save.xiuWei.acLev = 40
  market.refreshShop2(save)
  assert.ok(market.shop2List(save).every(row => row.code[1] === '4' && !row.sold))
  assert.equal(market.buyShop2(save, code).msg, '未找到可以购买的宝物！')
  assert.equal(market.shop1Left(save), 9)
})

test('a damaged market day is mended', () => {
  // Of the three entries, null and the one without a price are dropped. The count is a string, not
  // a number, and is read as 0, which leaves ten purchases.
  const damaged = `{"date":"${MONDAY}","buys1":"9","list":[null,{"code":"A3A0"},{"code":"A3B0","price":70}]}`
  assert.equal(offer(market.shop2List(player(3, { jiaoYi: damaged }))), 'A3B0@70')
  for (const jiaoYi of [damaged, '{', '7', '{"date":5}'])
    assert.equal(market.shop1Left(player(3, { jiaoYi })), 10)
})

/** The intents A0A0 and B0A0 are 黄; the first is also in a slot. An item of the second's code lies in the bag. */
const hoarder = (djj = 3) =>
  player(djj, {
    jiaoYiJin: 0,
    equipBag: 'A3A0,3;A12A5,2',
    danYaoBag: 'H10X4,1;B0A0,1',
    danCaiBag: 'F2A9,4',
    yiJing: 'A0A0,2;B0A0,3',
    yiJingEquip: JSON.stringify({ slots: ['A0A0', 'xxxx', 'xxxx', 'xxxx', 'xxxx'] }),
    xianZhen: { gem: { A3A0: ['Y0A0'] } },
  })

test('recycling spares the piece that carries gems, slotted intents and 五太丹', () => {
  const save = hoarder()
  assert.equal(counted(market.bagList(save)), 'A12A5×2 A3A0×2 F2A9×4 B0A0×1 B0A0×3')
  // The last argument chooses between intents and bag items. It is needed since B0A0 exists as
  // both, and the bag's B0A0 must survive the sale of the intent.
  assert.equal(market.huiShou(save, 'A0A0', true).msg, '未找到可以回收的意境（已装配的需先卸下）！')
  assert.equal(market.huiShou(save, 'A0A0', false).msg, '未找到可以回收的宝物！')
  assert.equal(market.huiShou(save, 'B0A0', true, { recycleMul: 2 }).msg, '回收成功，获得45机缘')
  assert.deepEqual([save.yiJing, countInBag(save, 'B0A0')], ['A0A0,2;B0A0,2', 1])
  assert.equal(market.huiShou(save, 'A3A0', false, { recycleMul: 2 }).msg, '回收成功，获得90机缘')
  market.huiShou(save, 'A3A0', false)
  assert.match(market.huiShou(save, 'A3A0', false).msg, /需留 1 件底材/)
  // The gem is tied to the code A3A0, so one piece of that code has to remain. A worn piece meets
  // this, and the last one in the bag becomes free to sell.
  save.usingEquip[0] = 'A3A0'
  assert.ok(market.huiShou(save, 'A3A0', false).ok)
  assert.equal(getJiYuan(save), 45 + 90 + 45 + 45)
})

test('a divine item pays dao-yun in the immortal world only, and no bonus raises it', () => {
  assert.equal(market.daoYunValue(hoarder(9), 'A12A5'), 0)
  const save = hoarder(10)
  assert.equal(market.daoYunValue(save, 'A9A5'), 0)
  assert.deepEqual(market.huiShou(save, 'A12A5', false, { recycleMul: 1.1 }), {
    ok: true,
    msg: '回收成功，获得 480 道韵',
    value: 0,
    daoYun: 480,
  })
  assert.deepEqual([save.daoYun, getJiYuan(save)], [480, 0])
})

test('a batch takes what is chosen and books each currency once', () => {
  const save = hoarder(10)
  const options = market.batchOptions(save)
  const shown = (list: { name: string; count: number }[]) =>
    list.map(({ name, count }) => name + count).join(' ')
  // Intents carry no tier: categories and qualities both add up to 12 pieces, tiers to 9, short by
  // the three B0A0 intents.
  assert.deepEqual([options.cats, options.tiers, options.qds].map(shown), [
    '装备4 丹药1 灵材4 意境3',
    '蜕凡期1 筑基期4 金丹期2 太乙境2',
    '黄6 神2 灵4',
  ])
  assert.equal(counted(market.batchCandidates(save, [], [0], ['YJ'])), 'B0A0×3')
  // An empty list of tiers or categories means no restriction, but qualities must be chosen. The
  // next line finds nothing since a tier filter leaves out intents, even those whose code has a 0
  // after the letter.
  assert.equal(market.huiShouBatch(save, [3], [], ['A']).msg, '请先勾选要回收的品质（可多选）！')
  assert.equal(market.huiShouBatch(save, [0], [0], ['YJ']).msg, '没有符合条件的宝物可回收！')

  assert.equal(market.batchPreview(save, [], [0, 5], []).gain, '0.225机缘 + 960道韵')
  assert.equal(
    market.huiShouBatch(save, [], [0, 5], []).msg,
    '批量回收成功：4 种共 8 件，获得 0.225机缘 + 960道韵',
  )
  assert.deepEqual([save.equipBag, save.danYaoBag, save.yiJing], ['A3A0,1', 'H10X4,1', 'A0A0,2'])
  // Two A3A0 and three intents at 45 make 225, the B0A0 pill adding nothing; two A12A5 at 480 make
  // 960.
  assert.deepEqual([getLedger(save).count, getJiYuan(save)], [1, 225])
  assert.deepEqual([getDyLedger(save).count, save.daoYun], [1, 960])
})

test('a batch pays nothing for a piece that it cannot take', () => {
  const save = player(3, { jiaoYiJin: 0, equipBag: 'A3A0,1', danCaiBag: 'A3B0,5' })
  assert.equal(market.huiShouBatch(save, [], [0]).msg, '批量回收成功：1 种共 1 件，获得 45机缘')
})

test('fortune paid and earned counts for the achievements; dao-yun and refusals do not', () => {
  const buyer = player(4)
  const [ware] = market.shop2List(buyer)
  for (const _ of range(12)) market.buyShop1(buyer, 'B3A0')
  for (const _ of range(2)) market.buyShop2(buyer, ware.code)
  // Two of the twelve purchases exceed the daily ten, and the second try for the ware finds it
  // sold, so neither adds to the sum.
  assert.deepEqual([buyer.stats.buy, 'buy1000' in buyer.achieves], [10 * 90 + ware.price, true])

  const seller = hoarder(10)
  market.huiShou(seller, 'A12A5', false)
  market.huiShou(seller, 'B0A0', true)
  assert.equal(seller.stats.sell, 45)
  market.huiShouBatch(seller, [], [0, 5])
  assert.equal(seller.stats.sell, 225)
})

test('a sale whose fortune the purse cannot take whole takes nothing', () => {
  const sales: [sell: (save: Save) => Result, worth: number][] = [
    [save => market.huiShou(save, 'A3A0', false), 45],
    [save => market.huiShou(save, 'A3A0', false, { recycleMul: 2 }), 90],
    [save => market.huiShou(save, 'B0A0', true), 45],
    [save => market.huiShouBatch(save, [], [0, 5]), 225], // and two divine swords, for dao-yun
    [save => market.huiShou(save, 'A12A5', false), 0],
  ]
  const goods = ({ equipBag, danYaoBag, yiJing, daoYun, usedPoint, stats }: Save) =>
    JSON.stringify([equipBag, danYaoBag, yiJing, daoYun, usedPoint, stats])
  for (const [sell, worth] of sales) {
    const save = hoarder(10)
    if (worth > 0) {
      const before = goods(save)
      // The purse holds one more than fits: a sale worth 45 would lead from 9,999,956 to
      // 10,000,001. The snapshot covers dao-yun too, so a refused batch must not have taken the
      // swords either.
      save.jiaoYiJin = JY_MAX - worth + 1
      assert.deepEqual(sell(save), { ok: false, msg: '所得将使机缘超出上限（10000000），请先花用一些...' })
      assert.equal(goods(save), before)
    }
    save.jiaoYiJin = JY_MAX - worth
    assert.deepEqual([sell(save).ok, getJiYuan(save)], [true, JY_MAX])
  }
})

test('a lock keeps a code out of every sale, for up to 200 codes', () => {
  const save = hoarder()
  assert.equal(market.toggleLock(save, 'B0A0').locked, true)
  assert.equal(counted(market.bagList(save).filter(row => row.locked)), 'B0A0×1 B0A0×3')
  assert.equal(market.huiShou(save, 'B0A0', true).msg, '该物品已锁定回收，请先解锁后再回收...')
  assert.equal(counted(market.batchCandidates(save, [], [0])), 'A3A0×2')
  assert.equal(market.batchPreview(save, [], [5]).lockedKinds, 2)

  // The empty string and the second A0A0 are dropped and the rest is cut to 200 codes, A0A0 to
  // A199A0. A full list still allows unlocking, which makes room for the next lock.
  save.marketLock = ['', 'A0A0', ...range(250).map(tier => `A${tier}A0`)]
  assert.equal(market.toggleLock(save, 'B0A0').msg, '锁定数量已达上限（200 种）...')
  assert.equal(save.marketLock[199], 'A199A0')
  assert.equal(market.toggleLock(save, 'A0A0').locked, false)
  assert.ok(market.toggleLock(save, 'B0A0').ok)
})

test('an intent keeps its lock however it grows, and so does whatever else has its old code or may yet have it', () => {
  type Case = [way: string, stock: string, locked: ItemCode, grow: (save: Save) => unknown, after: string]
  // The old code stays locked beside the new one while another copy still has it, as in D5A50 × 2,
  // or when it is the code of a fresh intent, such as A0A0. In the row fed past a lock, growing
  // beyond A0A1 neither moves nor removes that lock.
  const cases: Case[] = [
    ['fed by hand', 'A0A40,1;A2A0,1', 'A0A40', save => yijing.jinJi(save, 0, 'A2A0'), 'A0A44'],
    ['fed when new', 'A0A0,1;A2A0,1', 'A0A0', save => yijing.jinJi(save, 0, 'A2A0'), 'A0A4 A0A0'],
    ['fed past a lock', 'A0A0,1;A0B0,1;A2A0,1', 'A0A1', save => yijing.autoFeed(save, [0, 2]), 'A0A1'],
    ['only previewed', 'A0A0,1;A2A0,1', 'A0A0', save => yijing.previewAutoFeed(save, [2]), 'A0A0'],
    ['one of two', 'D5A50,2', 'D5A50', save => yijing.yunYang(save, 'D5A50', 1, 0), 'D5A100 D5A50'],
    [
      'tempered',
      'D4C992,1',
      'D4C992',
      save => onDraws([0], () => yijing.lianShen(save, 'D4C992', 0)),
      'A5A0 D4C992',
    ],
    ['raised by an update', 'E4A0,1', 'E4A0', yijing.upgradeXianJie, 'E4A992 E4A0'],
  ]
  for (const [way, yiJing, locked, grow, after] of cases) {
    const save = player(10, { daoYun: 1000, yiJing, marketLock: [locked] })
    yijing.equip(save, 0, yiJing.split(',')[0])
    grow(save)
    assert.equal(market.lockList(save).join(' '), after, way)
  }
})

test('a full list of locks goes on with the intent that has grown', () => {
  const save = player(10, { daoYun: 1000, yiJing: 'D5A0,2' })
  // These 200 distinct codes fill the list. One D5A0 grows to D5A50 while the other stays, so an
  // older lock has to give way to the new one.
  save.marketLock = ['D5A0', ...range(199).map(tier => `A${tier}A0`)]
  yijing.yunYang(save, 'D5A0', 1)
  assert.deepEqual([market.lockList(save).length, market.isLocked(save, 'D5A50')], [200, true])
})
