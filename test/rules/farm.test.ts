/*
 * Tends the spirit field day by day and checks sowing, growing, harvesting and the cave buildings
 * behind them. A farmer starts with chosen crops, the farm functions change the stored field text
 * and the bags, and the tests read both back. The draws are listed in the order in which the rules
 * ask for them, so a rule moved to another place takes a wrong number. Since limits go by date,
 * several tests step the day forward or back.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { range } from '../../game/core/numbers'
import type { Save } from '../../game/core/save'
import * as farm from '../../game/pkgWorld/core/farm'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { artifact } from '../fixtures'
import { type Part, saveWith } from '../host'

const FULL = [10, 10, 10, 10, 10]
const ZAO_HUA = { xianZhi: { lv: 10, quan: [2] } }
/**
 * High enough to fail a chance, so a list shows at once which draw is meant to come to nothing.
 */
const MISS = 0.99

beforeEach(() => setDay('20250310'))

function farmer(acLev: number, crops: Partial<farm.Slot>[] = [], more: Part<Save> = {}): Save {
  // A crop names only what differs from an empty slot; {} is a plain planted crop of the first
  // realm.
  const slots = crops.map(crop => ({ ...farm.emptySlot(), planted: true, ...crop }))
  return saveWith({
    xiuWei: { acLev },
    peiYu: crops.length ? JSON.stringify({ lastSow: '', slots }) : '',
    ...more,
  })
}

/**
 * Reads the stored text and not the view of farm.info, so it shows what was really saved.
 */
const slotsOf = (save: Save): farm.Slot[] => JSON.parse(save.peiYu).slots
const holding = (kind: string) => ({ tianShenQi: { code: artifact(kind) } })
const grow = (save: Save, draws: number[], idx = 0) => onDraws(draws, () => farm.growOne(save, idx).msg)

test('slots and the grows to a harvest go by realm', () => {
  const byRealm = (rule: (realm: number) => number) => range(12, 3).map(rule).join(' ')
  // The range holds twelve realms from 3 to 14, so realm 3 has one slot and realm 11 is the first
  // with nine.
  assert.equal(byRealm(farm.slotsFor), '1 2 3 4 5 6 7 8 9 9 9 9')
  assert.equal(byRealm(farm.waterNeedFor), '1 2 3 4 5 6 7 1 3 5 7 9')
  // The reduction of 3 stops at a need of three and leaves smaller needs alone: 9 becomes 6, 5
  // becomes 3, and 1 stays 1.
  assert.equal(
    byRealm(tier => farm.waterNeedEff(tier, 3)),
    '1 2 3 3 3 3 4 1 3 3 4 6',
  )
})

test('buildings rise by realm and for fortune, and the lowest of the first four sets the stage', () => {
  const raise = (acLev: number, lv: number[], idx: number, jiaoYiJin = 1000) =>
    farm.upgrade(farmer(acLev, [], { dongTian: { lv }, jiaoYiJin }), idx).msg
  assert.equal(raise(40, [], 5), '建筑不存在...')
  assert.equal(raise(39, [], 4), '需晋升元婴期方可建设洞天...')
  assert.equal(raise(40, [5, 5, 5, 5, 0], 4), '前四座建筑满级后解锁...')
  assert.equal(raise(40, [5, 5, 5, 5, 0], 0), '元婴期最高 Lv5，需化神期...')
  assert.equal(raise(50, FULL, 1), '鸿蒙淬灵阁已满级...')
  assert.equal(raise(50, [10, 10, 10, 10, 0], 4), '机缘不足 10000...')
  // From the immortal realms on the price is told in a larger unit, so 999 fortune does not cover
  // a price of 1.
  assert.equal(raise(100, [], 0, 999), '机缘不足 1...')
  assert.equal(raise(40, [5, 5, 4, 5, 0], 2), '两仪化生池 升至 Lv5（四栋均已 Lv5）')

  // One building at 9 holds the whole cave back and keeps the fifth locked. Raising it costs 1000
  // of the 1500 and completes the stage.
  const save = farmer(50, [], { dongTian: { lv: [10, 10, 10, 9, 0] }, jiaoYiJin: 1500 })
  assert.deepEqual(
    farm.info(save).buildings.map(row => row.state),
    ['full', 'full', 'full', 'open', 'locked'],
  )
  assert.equal(farm.wuDaoMul(farm.buildLv(save)), 2)
  farm.upgrade(save, 3)
  const { stage, jiYuan, sowMax, growMax } = farm.info(save)
  assert.deepEqual({ stage, jiYuan, sowMax, growMax }, { stage: 2, jiYuan: 500, sowMax: 3, growMax: 1 })
  // Levels are held between 0 and 10, unreadable ones become 0, and missing ones are filled up to
  // five.
  assert.deepEqual(farm.normLv([12, -1, 'x']), [10, 0, 0, 0, 0])
})

test('a new player sows once a day, and the clock gives nothing back', () => {
  const save = farmer(0)
  // Settling must not write a field for a player who has none.
  assert.deepEqual([farm.settle(save).changed, save.peiYu], [false, ''])
  assert.equal(
    onDraws([], () => farm.sowKind(save, 5).msg),
    '材料类型无效...',
  )
  assert.equal(
    onDraws([0.75], () => farm.sowKind(save, 1).msg),
    '播下灵材种子，培育成熟可收获',
  )
  const [{ name, qualityText, waterText }] = farm.info(save).slots
  assert.deepEqual([name, qualityText, waterText], ['炼气期衣材', '玄', '0 / 1'])
  setDay('20250309')
  assert.equal(
    onDraws([], () => farm.sowKind(save, 0).msg),
    '今日播种已满1次，明日再来...',
  )
  setDay('20250311')
  onDraws([0], () => farm.sowKind(save, 4))
  assert.equal(slotsOf(save).length, 2, 'a full field grows by a slot')
  // The draw of 0.19 lifts the quality from 玄 to 地 at the last grow, so the improved material is
  // the one harvested.
  assert.equal(grow(save, [0.19]), '灵材成熟，收获炼气期衣材(地)（品质提升！）')
  assert.equal(save.qiCaiBag, 'C1B2,1')
  assert.equal(grow(save, []), '该槽尚未培育...')
})

test('a seed passes the altar, 造化 and 气运 in this order', () => {
  const save = farmer(90, [], { dongTian: { lv: FULL }, transcend: { cycle: 2, quan: [2, 4] } })
  // The draw 0 gives 黄, 0.19 lets the altar lift it to 玄, 造化 makes it 地 without a draw, and MISS
  // fails 气运, which yields C10A2. In the next sowing 天 becomes 仙 through 造化, and the last 0 takes
  // it one step higher.
  onDraws([0, 0.19, MISS], () => farm.sowKind(save, 0))
  onDraws([0.99, 0, 0], () => farm.sowKind(save, 0)) // the altar draws, but cannot lift 天
  onDraws([0.99, 0], () => farm.sowKind(save, 4)) // alchemy material turns divine only a cycle later
  assert.deepEqual(slotsOf(save).slice(0, 3).map(farm.harvestCode), ['C10A2', 'C10A5', 'D10A4'])
  assert.equal(farm.info(save).sowLeft, 0)
})

test('a harvest asks the fifth building, then the pool, then the array that keeps the seed', () => {
  const save = farmer(140, [{ tier: 10 }, { tier: 14, water: 8, quality: 3 }], {
    dongTian: { lv: FULL },
    transcend: { quan: [2], qTier: [0, 2] },
    xiaoShiJie: { on: true },
  })
  // The last draw decides whether the seed stays: 0.2 empties this slot, while the 0 in the next
  // harvest keeps the plant. That harvest is 仙, but the kept seed goes back to its own quality 3
  // and to no water.
  assert.equal(grow(save, [0.41, 0.19, 0.19, 0.2]), '灵材成熟，收获金仙境丹材(黄) ×4（繁荣度 +6）')
  assert.equal(grow(save, [MISS, 0, MISS, 0], 1), '灵材成熟，收获道祖境丹材(仙) ×3（繁荣度 +10）')
  assert.equal(save.danCaiBag, 'D11A0,4;D14A4,3')
  assert.deepEqual(
    slotsOf(save).map(slot => [slot.planted, slot.water, slot.quality]),
    [
      [false, 0, 0],
      [true, 0, 3],
    ],
  )
  // One grow was enough to use up the day here, since it ended in a harvest; a kept seed must wait
  // for the next day.
  assert.equal(grow(save, [], 1), '今日该株已培育 3 / 3 次，明日再来...')
  setDay('20250311')
  assert.equal(grow(save, [0.39], 1), '培育成功（1/9）（品质提升！）')
})

test('an artifact is used up by the first grow that it helps', () => {
  const willow = farmer(50, [{ tier: 5, quality: 3 }], holding('yangliu'))
  // The quality rises although the draw fails, and the branch is spent for it.
  assert.equal(grow(willow, [MISS]), '培育成功（1/3）（杨柳枝·品质必定提升）')
  assert.deepEqual([slotsOf(willow)[0].quality, willow.tianShenQi.code], [4, ''])
  assert.equal(grow(willow, []), '今日已培育过，明日再来...')

  // The first grow does not ripen the crop, so the vase is not needed and stays until the harvest
  // a day later. Quality 4 is not raised even by a draw of 0.
  const vase = farmer(40, [{ tier: 4, quality: 4 }], holding('jingping'))
  assert.equal(grow(vase, [0]), '培育成功（1/2）')
  setDay('20250311')
  assert.equal(grow(vase, [0]), '灵材成熟，收获元婴期丹材(仙)（玉净瓶·必定留种）')
  assert.deepEqual([slotsOf(vase)[0].planted, vase.tianShenQi.code], [true, ''])
})

test("growing all hands the artifact and the day's first harvest to the first crop", () => {
  const save = farmer(
    50,
    [{ lastGrow: '20250310', growDay: undefined }, { kind: 'A' }, { kind: 'B' }, { tier: 5 }],
    {
      lingChong: { st: [0, 0, 8, 0] },
      ...holding('yangliu'),
    },
  )
  assert.equal(
    onDraws([MISS, 0.29, MISS], () => farm.growAll(save).msg),
    '一键培育 3 株，成熟 2 株',
  )
  // The first crop grown gets the branch, which lifts it in spite of MISS, and the extra piece of
  // the first harvest. The second needs its own 0.29 to rise and yields one piece.
  assert.equal(save.qiCaiBag, 'C1A1,2;C1B1,1')
  assert.equal(
    onDraws([], () => farm.growAll(save).msg),
    '今日灵田已无可培育的株...',
  )
})

test('a clock turned back gives no second first harvest', () => {
  const save = farmer(10, [{}, {}], { lingChong: { st: [0, 0, 8, 0] } })
  assert.equal(grow(save, [MISS]), '灵材成熟，收获炼气期丹材(黄) ×2（司丹·当日首收 +1 件）')
  // The bonus was taken on the 10th, so the 9th must not count as a fresh day.
  setDay('20250309')
  assert.equal(grow(save, [MISS], 1), '灵材成熟，收获炼气期丹材(黄)')
})

test('entering the cave adds the slots of the realm, and 造化 takes the crops along', () => {
  const save = farmer(
    100,
    [
      { tier: 9, water: 5 },
      { tier: 11, water: 9 },
    ],
    ZAO_HUA,
  )
  // The crop of tier 9 rises to 10. Water beyond the need is cut to one below it, so 5 becomes 0
  // of 1 and 9 becomes 2 of 3, and a last grow is still required.
  assert.deepEqual(farm.settle(save), {
    changed: true,
    msg: '造化权柄：1 株灵材境界随你提升，成熟需更多培育',
  })
  assert.deepEqual(
    farm
      .info(save)
      .slots.map(row => row.waterText)
      .slice(0, 3),
    ['0 / 1', '2 / 3', '0 / 3'],
  )
  // A second settling finds nothing to do, so it can run at each visit without raising the crops
  // again.
  assert.deepEqual([slotsOf(save).length, farm.settle(save)], [8, { changed: false, msg: '' }])

  assert.equal(farm.removeCrop(save, 2).msg, '该槽没有种植物...')
  assert.equal(farm.removeCrop(save, 0).msg, '已移除该株种植物，剩余灵田自动上移')
  // The array is evaluated from left to right: the tier is read after the remaining crop has moved
  // up, then settling adds the slot that the removal took, and only then are the slots counted.
  assert.deepEqual([slotsOf(save)[0].tier, farm.settle(save).changed, slotsOf(save).length], [11, true, 8])
})

test('a damaged field is mended', () => {
  const names = (peiYu: string) => farm.info(farmer(40, [], { peiYu })).slots.map(row => row.name)
  for (const text of ['{', '7', '{"slots":3}']) assert.deepEqual(names(text), ['空槽位', '空槽位'])
  // A null entry becomes an empty slot. In the other, tier 99 is held to the last realm and the
  // unknown kind is read as alchemy material, so the crop is not lost.
  assert.deepEqual(names('{"slots":[null,{"planted":1,"tier":99,"kind":"?"}]}'), ['空槽位', '道祖境丹材'])
})
