/*
 * Checks the rules of the sect and of the mansion that it becomes at rank 10. Output is stored by
 * `settle` according to the calendar date and paid by `claimDaily`, while tasks run by the
 * millisecond clock from `startTask` to `claimTask`. Both clocks are mocked: `setDay` moves the
 * date and `mock.timers.tick` lets hours pass. The functions change the save they are given and
 * answer with a message, so the tests compare texts together with the fields behind them.
 */
import assert from 'node:assert/strict'
import { beforeEach, mock, test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import { cardFrom } from '../../game/core/hiddenEv'
import { range } from '../../game/core/numbers'
import type { Save, ZongMen } from '../../game/core/save'
import * as zongMen from '../../game/core/zongMen'
import { setDay } from '../calendar'
import { saveWith } from '../host'

const HOUR = 3_600_000
const TODAY = '20260310'

beforeEach(() => setDay(TODAY))

/**
 * `xianInit` is set from rank 10 on, so that such a save counts as a mansion already and is not
 * converted when first used. Tests of an unfounded sect pass an empty name.
 */
const master = (djj: number, sect: Partial<ZongMen> = {}) =>
  saveWith({ xiuWei: { acLev: djj * 10 }, zongMen: { name: '青云门', xianInit: djj >= 10, ...sect } })

/**
 * The hours really pass on the mocked clock, so repeated runs also move the date forward.
 */
function runTask(save: Save, hours: number) {
  zongMen.startTask(save, hours)
  mock.timers.tick(hours * HOUR)
  return zongMen.claimTask(save)
}

test('the curves of experience, output and buildings', () => {
  // Each block of ten levels starts at twice the base of the one before and rises to three times
  // its own base. The curve therefore falls at a block's edge: level 10 costs 48, level 11 only
  // 32. Level 60 costs 48 × 2^5 = 1536.
  assert.deepEqual(
    [1, 2, 5, 10, 11, 21, 60, 100].map(zongMen.levelExp),
    [16, 20, 30, 48, 32, 64, 1536, 24576],
  )
  // The same shape with a rise to five times the base: 250 to 1250, then 500 at level 11. Level 30
  // yields 1250 × 2^2 = 5000.
  assert.deepEqual([1, 2, 10, 11, 30, 90].map(zongMen.dailyOutput), [250, 361, 1250, 500, 5000, 320000])
  assert.deepEqual([9, 10, 49, 50, 100].map(zongMen.accrueDays), [2, 4, 10, 11, 11])
  // Ten levels per rank for a sect, but at least 1. At rank 10 the scale starts anew at 60, so the
  // limit drops from 90.
  assert.deepEqual(
    [0, 3, 9, 10, 14].map(djj => zongMen.lvMax(master(djj))),
    [1, 30, 90, 60, 100],
  )
  // Each pair is one day's 道韵 and 仙德. The first begins at level 10, the second at 15.
  const outputs = [9, 10, 15, 30, 45, 60, 100].map(lv =>
    Object.values(zongMen.xianDailyOut(master(14, { lv }))),
  )
  assert.equal(outputs.join(' '), '0,0 11,0 11,11 34,23 47,35 72,48 120,72')
})

test('a sect is founded from 金丹期 on, under a name of two to five characters', () => {
  assert.equal(zongMen.found(master(2, { name: '' }), '青云').msg, '需要晋升金丹期...')
  assert.equal(zongMen.found(master(10), '青云').msg, '已开辟仙府')
  const save = master(3, { name: '' })
  assert.equal(zongMen.rename(save, '青云').msg, '尚未开宗立派')
  assert.equal(zongMen.startTask(save, 1).msg, '尚未开宗立派')
  assert.deepEqual([zongMen.settle(save), zongMen.badge(save), zongMen.buildLv(save)], [0, 0, 0])
  // The last character lies outside the basic plane and takes two UTF-16 units, so this name has a
  // length of 6 and is refused.
  assert.equal(zongMen.found(save, '一二三四𠀀').msg, '宗门名需 2~5 字')
  assert.equal(zongMen.found(save, '天 道').msg, '此名不可用')
  // Blanks are removed inside the name as well as around it, the ideographic space included.
  assert.equal(zongMen.found(save, ' 青\u3000云 ').msg, '开宗立派成功，「青云」已立！')
  assert.equal(zongMen.rename(save, '天道宗').msg, '宗门已更名为「天道宗」')
  // Founding stores the first day's output of level 1 at once. `settle` on the same date must not
  // add a second one.
  assert.deepEqual([zongMen.info(save).accrue, zongMen.settle(save), zongMen.badge(save)], [250, 0, 1])
})

test('each absence is capped, the store is not, and a clock turned back stores nothing', () => {
  const save = master(3, { lastClaim: '20260305' })
  // Five days have passed, but a level 1 sect stores two per absence: 2 × 250 = 500.
  assert.equal(zongMen.settle(save), 500)
  setDay('20260311')
  // The next day adds 250 to the 500 in store. The limit applies to what one absence adds, not to
  // the total.
  assert.equal(zongMen.claimDaily(save).msg, '宗门产出 +750 机缘')
  setDay('20260301')
  assert.equal(zongMen.claimDaily(save).msg, '暂无可领取的宗门产出')
  // `lastClaim` stays at the later date. If it moved back with the clock, the days up to the 11th
  // could be collected twice.
  assert.deepEqual([save.zongMen.lastClaim, getJiYuan(save)], ['20260311', 750])
})

test('a task runs by the wall clock, one at a time', () => {
  const save = master(3)
  assert.equal(zongMen.claimTask(save).msg, '当前没有宗门事务')
  assert.equal(zongMen.startTask(save, 3).msg, '事务时长不可用')
  assert.equal(zongMen.startTask(save, 8).msg, '已派遣弟子办理「开辟洞府」（8 小时）')
  assert.equal(zongMen.startTask(save, 1).msg, '已有弟子在外办事')
  // The clock now stands a day before the start. The time left is held at the full 8 hours instead
  // of growing to 32.
  setDay('20260309')
  const early = zongMen.taskInfo(save)
  assert.equal(early.active && zongMen.remainText(early.remainMs), '08 : 00 : 00')
  setDay(TODAY)
  // One millisecond short, to show that the task is done exactly at its end and not before.
  mock.timers.tick(8 * HOUR - 1)
  assert.deepEqual([zongMen.claimTask(save).msg, zongMen.badge(save)], ['事务尚未完成', 0])
  mock.timers.tick(1)
  assert.equal(zongMen.badge(save), 1)
  assert.equal(zongMen.claimTask(save).msg, '弟子归来，宗门经验 +64，宗门升至 4 级！')
  // One claim can raise several levels. Levels 1, 2 and 3 cost 16, 20 and 23, so 5 of the 64
  // remain.
  assert.equal(save.zongMen.exp, 64 - 16 - 20 - 23)
  zongMen.startTask(save, 1)
  zongMen.abandonTask(save)
  assert.equal(zongMen.taskInfo(save).active, false)
  assert.equal(zongMen.remainText(3_725_000), '01 : 02 : 05')
})

test("experience past the highest level is a sect's fortune and a mansion's dao-yun", () => {
  const sect = master(3, { lv: 29 })
  assert.equal(
    runTask(sect, 8).msg,
    '弟子归来，宗门经验 +256，宗门升至 30 级！，宗门已满级，溢出经验按 1:1 转化为 78 机缘',
  )
  // Level 29 takes 178 of the 256, and the other 78 are paid out instead of being kept as
  // experience.
  assert.deepEqual([sect.zongMen.exp, getJiYuan(sect)], [0, 78])

  const mansion = Object.assign(master(10, { lv: 60, exp: 100 }), { transcend: { quan: [1, 2] } })
  // A second line may announce a youth, which depends on chance, so the first line alone is
  // compared.
  assert.equal(
    runTask(mansion, 16).msg.split('\r\n')[0],
    '弟子归来，宗门经验 +6144，仙府已满级，溢出经验折算为事务小时，转化为道韵 +24',
  )
  // The 100 in store before the task stays untouched; only the new experience is converted.
  assert.deepEqual([mansion.zongMen.exp, mansion.daoYun, getJiYuan(mansion)], [100, 24, 0])
})

test('a finished task can bring a youth to the gate, once the player takes disciples', () => {
  const youthsOf = (save: Save) =>
    range(20)
      .map(() => runTask(save, 16))
      .filter(claim => claim.ok && claim.fired)
  assert.deepEqual(youthsOf(master(9)), [])
  const save = master(10)
  const lastLines = youthsOf(save).map(claim => claim.msg.split('\r\n')[1])
  // Exactly one of the twenty runs announces a youth, so the ones after it stay silent while the
  // card waits.
  assert.deepEqual(lastLines, ['有少年在府门外候着 —— 弟子信息见页面顶部'])
  assert.equal(cardFrom(save, 'task')?.title, '府门献册')
})

test('the ascension makes a mansion of the sect, once', () => {
  const task = { startTs: 1, hours: 2 }
  const save = master(9, { lv: 90, exp: 5, accrue: 320_000, lastClaim: TODAY, task })
  zongMen.enterXian(save)
  // At rank 9 the call must change nothing, although the sect is already at its highest level.
  assert.equal(save.zongMen.accrue, 320_000)
  save.xiuWei.acLev = 100
  zongMen.enterXian(save)
  const build = { lv: [10, 10, 10] }
  // The level is cut to the mansion's limit of 60 and the store is emptied, because `accrue`
  // counts 机缘 in a sect but days in a mansion. The running task is carried over.
  assert.deepEqual(save.zongMen, {
    name: '青云门',
    lv: 60,
    exp: 0,
    task,
    lastClaim: TODAY,
    accrue: 0,
    build,
    xianInit: true,
  })
  setDay('20260312')
  zongMen.settle(save)
  zongMen.enterXian(save)
  // The 2 are the days since the 10th. A second conversion would have set them back to 0.
  assert.equal(save.zongMen.accrue, 2)
})

test('a mansion pays no more days than its treasury holds', () => {
  // Seven days are in store, and level 25 pays six: 6 × 22 = 132 and 6 × 11 = 66. The seventh is
  // not left for the next claim.
  const save = master(10, { lv: 25, accrue: 7, lastClaim: TODAY })
  assert.equal(zongMen.claimDaily(save).msg, '仙府产出：道韵 +132 · 仙德 +66（6 天）')
  assert.deepEqual([save.daoYun, save.xianDe], [132, 66])
  assert.equal(zongMen.claimDaily(save).msg, '暂无可领取的仙府产出')
})

test('the buildings serve other features, each world in its way', () => {
  // Relies on the order of keys in `marketBonus`. Without any effect the list reads 0, 0, 1, 0, 1,
  // since the third and the last are factors.
  const outlets = (save: Save) => [
    ...Object.values(zongMen.marketBonus(save)),
    zongMen.xianBossDr(save),
    zongMen.xianFragMul(save),
  ]
  assert.deepEqual(outlets(master(10, { name: '', lv: 50 })), [0, 0, 1, 0, 1])
  // The market bonuses work in a sect, while the two xian effects need a mansion, which in turn
  // loses the first market bonus.
  assert.deepEqual(outlets(master(9, { lv: 50 })), [0.2, 0.2, 1.1, 0, 1])
  assert.deepEqual(outlets(master(10, { lv: 50 })), [0, 0.2, 1.1, 0.2, 1.2])
  const { xianFang, yinXianTai, build } = zongMen.info(master(10, { lv: 30 }))
  assert.deepEqual(xianFang, { name: '仙坊阁', lv: 7, qd: 14, recycle: 7 })
  assert.deepEqual(yinXianTai, { name: '引仙台', lv: 7, count: 14, upP: 14 })
  assert.deepEqual(build.names, ['藏经殿', '引雷台', '聚仙阁'])
})

test('a damaged record is mended', () => {
  const blank = saveWith().zongMen
  const damaged = { name: 5, lv: '9', exp: -1, task: { startTs: 1, hours: 3 }, accrue: Number.NaN, build: [] }
  // Covers a missing record, one of the wrong type, bad values in each field, and a task whose
  // start is a string. Three hours is also no valid length, as in `startTask`.
  for (const stored of [undefined, [], damaged, { task: { startTs: '1', hours: 1 }, xianInit: 1 }]) {
    assert.deepEqual(zongMen.state(Object.assign(master(3), { zongMen: stored })), blank)
  }
  assert.deepEqual(
    [-3, 2.7, 99].map(lv => zongMen.state(master(3, { lv })).lv),
    [1, 2, 30],
  )
})
