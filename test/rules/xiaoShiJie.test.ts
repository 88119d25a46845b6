/*
 * Follows a private world from its founding through daily settling, staffing, claims and the
 * mending of its record. Settling stores a day of output and adds experience, claiming pays out
 * the stored days, and the holders of posts raise the factors on what is paid. Most random results
 * come from a fixed list of draws, so the order in which the code draws matters to these tests.
 * Dates are moved by hand to show what one day allows.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import { range, roundTo } from '../../game/core/numbers'
import type { Save, XiaoShiJie } from '../../game/core/save'
import * as world from '../../game/core/xiaoShiJie'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveOf } from '../fixtures'
import { type Part, saveWith } from '../host'

const FULL = { lv: [10, 10, 10, 10, 10] }
/**
 * A draw this high fails the chances it is used against.
 */
const MISS = 0.99

beforeEach(() => setDay('20250310'))

/**
 * Fields in more replace the ones set here, so a test can move the founder to another realm by
 * passing its own xiuWei.
 */
function founder(record: Partial<XiaoShiJie>, more: Part<Save> = {}): Save {
  return saveWith({ xiuWei: { acLev: 100 }, xiaoShiJie: { on: true, ...record }, ...more })
}

/** Immortals d0, d1 ... of the best aptitude, in 大罗境. */
function withImmortals(save: Save, count: number): Save {
  const list = range(count).map(i => ({ id: `d${i}`, name: `弟子${i}`, gen: 4, acLev: 130, ti: 2 }))
  Object.assign(save.zhuTian, { list })
  return save
}

test('the world is founded once, from a full cave, and yields on its first day', () => {
  const player = (acLev: number, lv: number[], jiaoYiJin: number) =>
    saveWith({ xiuWei: { acLev }, dongTian: { lv }, jiaoYiJin })
  // Each refusal is reached by curing the one before it: realm, then five full buildings, then
  // fortune. 999,999 is one short, as 1000 仙缘 are 1,000,000 of the stored unit.
  assert.equal(world.start(player(99, [], 0)).msg, '需晋升真仙境方可化界...')
  assert.equal(world.start(player(100, [10, 10, 10, 10, 9], 0)).msg, '需造化洞天（五座满级）方可化界...')
  assert.equal(world.start(player(100, FULL.lv, 999_999)).msg, '仙缘不足 1000...')

  const save = player(100, FULL.lv, 1_000_000)
  assert.deepEqual([world.claim(save).msg, world.sowBonus(save)], ['尚未开辟三十三天...', 0])
  assert.equal(world.start(save).msg, '三十三天已开辟，自此自成一方天地')
  assert.deepEqual(
    [world.start(save).msg, getJiYuan(save), world.sowBonus(save)],
    ['三十三天已开辟...', 0, 1],
  )
  assert.equal(world.settle(save).grew, false)
  // The empty list states that this claim needs no random draw.
  assert.equal(
    onDraws([], () => world.claim(save).msg),
    '领取 1 天产出：道韵 +2 · 仙德 +1',
  )
  assert.deepEqual([save.daoYun, save.xianDe], [2, 1])
  // Going back a day does not allow a second claim.
  setDay('20250309')
  assert.equal(world.claim(save).msg, '今日已领取，明日再来...')
  setDay('20250311')
  // Without a settle on the new day nothing has been stored, so the claim finds no output.
  assert.equal(world.claim(save).msg, '暂无可领取的产出，明日再来...')
})

test('a visit settles one day, however long the player was away', () => {
  // Levels 0 and 10 need 0, which marks that there is no next level to grow into.
  assert.deepEqual(range(11).map(world.expNeed), [0, 30, 44, 63, 91, 133, 192, 279, 404, 586, 0])
  const save = withImmortals(founder({ lv: 2, exp: 30, accrue: 1, day: { date: '20250301', count: 1 } }), 1)
  world.post(save, 0, 'd0')
  const stand = () => [save.xiaoShiJie.lv, save.xiaoShiJie.exp, save.xiaoShiJie.accrue]
  assert.deepEqual([world.settle(save).grew, world.settle(save).grew], [true, false])
  // Nine days have passed but one is settled: 30 + 16 = 46 experience, less the 44 that level 2
  // needs, leaves 2. The stored days stay at 1 because the room of the old level still applies.
  assert.deepEqual(stand(), [3, 2, 1], 'the new level keeps a second day only from tomorrow')
  setDay('20250311')
  save.transcend = { quan: [2] }
  world.settle(save)
  // The second day adds 32 to the 2 left over, short of the 63 that level 3 needs, and now two
  // days are kept.
  assert.deepEqual(stand(), [3, 34, 2])
})

test('harvests add prosperity up to the last level', () => {
  assert.deepEqual([9, 10, 11, 12, 13, 14].map(world.harvestExp), [2, 3, 3, 4, 4, 5])
  // One point short of both remaining levels, 404 + 586. The harvest of 5 crosses them, the 4
  // points left over are dropped at level 10, and the next harvest earns 0.
  const save = founder({ lv: 8, exp: 404 + 585 })
  assert.deepEqual([world.gainHarvest(save, 14), world.gainHarvest(save, 14)], [5, 0])
  assert.deepEqual([save.xiaoShiJie.lv, save.xiaoShiJie.exp], [10, 0])
})

test('immortals and transformed beasts are appointed, moved and recalled', () => {
  // Only the third beast has its transformation on, so pet2 may serve and pet1 may not.
  const beast = { lingChong: { levels: [0, 0, 48, 0] }, petXing: { on: [false, false, true, false] } }
  const save = withImmortals(founder({ lv: 2 }, beast), 2)
  // This disciple loses the mark of an immortal and serves as the refused candidate.
  Object.assign(save.zhuTian.list[1], { ti: 0 })
  const steps: [post: number, id: string, msg: string][] = [
    [6, 'd0', '岗位不存在...'],
    [2, 'd0', '需三十三天 Lv3 解锁该岗位...'],
    [0, 'd1', '仅成仙弟子与化形灵宠可任职...'],
    [0, 'pet1', '仅成仙弟子与化形灵宠可任职...'],
    [0, 'd0', '弟子0 已任 灵田司农'],
    [0, 'd0', '弟子0已在此岗位...'],
    [0, 'pet2', '灵田司农已满员...'],
    [1, 'd0', '弟子0 已任 灵脉监工'],
    [0, 'pet2', '朱雀 已任 灵田司农'],
  ]
  // The steps share one save and rely on their order: moving d0 to post 1 is what frees the single
  // seat that pet2 then takes.
  for (const [post, id, msg] of steps) assert.equal(world.post(save, post, id).msg, msg)
  assert.deepEqual(
    world.candidateRows(save).map(row => [row.id, row.eff, row.post]),
    [
      ['d0', 3.2, 1],
      ['pet2', 1.4, 0],
    ],
  )
  assert.equal(world.sowBonus(save), 2)
  assert.deepEqual(
    [world.unpost(save, 'pet2').msg, world.unpost(save, 'pet2').msg],
    ['已撤回任职', '该弟子未任职...'],
  )

  // With the disciples gone, the post still counts as staffed but adds no efficiency, and a
  // general word replaces the name.
  save.zhuTian.list = []
  const { staff, sumE, posts, mul } = world.info(save)
  assert.deepEqual(
    [staff, sumE, posts[1].staff[0].name, roundTo(mul.dao, 6)],
    [1, 0, '该执事', 1.088],
    'a holder who has gone',
  )
})

test('posts raise the outputs, by half their rate when empty, and by no more than a half', () => {
  const factors = (lv: number, staffed: boolean) => {
    const save = withImmortals(founder({ lv }), staffed ? 18 : 0)
    // Three candidates try for each of the six posts. Refusals are ignored, so a lower level
    // simply seats fewer: 9 of 18 at level 6, all 18 at level 10.
    for (const i of range(18)) world.post(save, i % 6, `d${i}`)
    return [world.totalCap(save), ...Object.values(world.outMul(save)).map(mul => roundTo(mul, 6))]
  }
  assert.deepEqual(factors(1, false), [1, 1, 1, 1])
  assert.deepEqual(factors(4, false), [4, 1.0712, 1.04, 1.04])
  assert.deepEqual(factors(6, true), [9, 1.322176, 1.322176, 1.322176])
  assert.deepEqual(factors(8, true), [12, 1.429632, 1.429632, 1.429632])
  assert.deepEqual(factors(10, true), [18, 1.5, 1.5, 1.5])
})

test('a claim pays what its preview has shown, and one batch of materials', () => {
  // The record claims nine stored days, but level 9 pays four. The preview must be read before the
  // claim, which empties the store.
  const save = founder({ lv: 9, accrue: 9 }, { dongTian: FULL })
  const { preview } = world.info(save)
  // 黄, raised twice, of the next realm, and doubled
  const msg = onDraws([0, 0.19, 0.39, 0.39, 0.19], () => world.claim(save).msg)
  assert.equal(msg, '领取 4 天产出：道韵 +43 · 仙德 +21 · 碎片 +9 · 金仙境丹材(地) ×2')
  assert.deepEqual([save.daoYun, save.xianDe, save.xianBaoFrag], [preview.dao, preview.de, preview.frag])
  // 黄 is quality 0, so two raises give 2, and realm 10 moves on to 11: D11A2, two pieces.
  assert.deepEqual([save.danCaiBag, save.xiaoShiJie.accrue], ['D11A2,2', 0])

  // At post level 13 the preview gives the virtue share as dao-yun: 20 × 10 = 200 before the
  // world's factor.
  const complete = founder({ lv: 9, accrue: 4 }, { xianZhi: { lv: 13 } })
  const { de, deWord } = world.info(complete).preview
  assert.deepEqual(
    [de, deWord],
    [215, '道韵'],
    "20 virtue, ten dao-yun each, and the world's factor only once",
  )
})

test('in the last realm 造化 and the fifth building raise the quality of the materials instead', () => {
  const more = { xiuWei: { acLev: 140 }, dongTian: FULL, transcend: { quan: [2] } }
  const save = withImmortals(founder({ lv: 3 }, more), 1)
  world.post(save, 2, 'd0')
  // Two materials of five draws each, both ending in a miss. The realm stays 14, and the second
  // stops at quality 4 in spite of its high first draw and the three zeros after it.
  const draws = [0, MISS, MISS, 0.79, MISS, ...[0.99, 0, 0, 0, MISS]]
  assert.deepEqual(
    onDraws(draws, () => world.matList(save)),
    ['D14A2', 'D14A4'],
  )
})

test('a damaged record keeps each holder once, and no more than a post seats', () => {
  // At level 1 a post seats one, so b is refused behind a. The second entry of a is a repeat, post
  // 6 does not exist, and the text '1' is read as post 1.
  const posts = [
    null,
    { i: 0, id: 'a' },
    { i: 0, id: 'b' },
    { i: 1, id: 'a' },
    { i: 6, id: 'c' },
    { i: '1', id: 'd' },
  ]
  const save = saveOf({ xiaoShiJie: { on: 1, lv: 'x', exp: -1, posts, accrue: 99, day: 5 } })
  assert.deepEqual(world.state(save), {
    on: true,
    lv: 1,
    exp: 0,
    posts: [
      { i: 0, id: 'a' },
      { i: 1, id: 'd' },
    ],
    lastClaim: '',
    accrue: 10,
    day: { date: '', count: 0 },
  })
})
