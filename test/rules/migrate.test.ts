/*
 * Feeds saves in older shapes through migrate and compares the result with the present form. The
 * helper upgraded lays a version and some fields over a test save and leaves the upgrade no random
 * number to draw. The version decides which steps run, and the tables pair an old or damaged value
 * with what must come out.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { defaultSave, migrate, SCHEMA_VERSION } from '../../game/core/data'
import { starOf } from '../../game/core/jinXing'
import type { Save } from '../../game/core/save'
import { onDraws } from '../draws'
import { saveOf } from '../fixtures'

/** A save of an older schema, upgraded without a random number. */
function upgraded(v: unknown, fields: object = {}): Save {
  return onDraws([], () => migrate(saveOf({ v, ...fields })))
}

/** What the first release knew of a player. */
const firstSave = () =>
  JSON.parse(
    '{"seed":7,"xiuWei":{"acLev":105,"xiuWei":9,"zhanLi":1},"usedTime":{"daoLin":40},"equipBag":"A1A0,2"}',
  )

test('a new save changes in nothing but the mark of the intent repair', () => {
  assert.equal(JSON.stringify(upgraded(SCHEMA_VERSION)), JSON.stringify({ ...defaultSave(), yjXianUp: true }))
})

test('a save of the first release gets every record, and a second upgrade changes nothing', () => {
  const save = onDraws([], () => migrate(firstSave()))
  const { v, seedDay, seedStamp, noticeVer, tianShenQi, lingQi, dongTian, stats, realtime, usingEquip } =
    defaultSave()
  const fresh = {
    v,
    seedDay,
    seedStamp,
    noticeVer,
    tianShenQi,
    lingQi,
    dongTian,
    stats,
    realtime,
    usingEquip,
  }
  // Spreading the result into its own expectation makes the unlisted fields equal by construction;
  // what is really compared are the ones named here.
  assert.deepEqual(save, {
    ...save,
    ...fresh,
    equipBag: 'A1A3,2',
    yiLingGen: { vals: [0, 0, 0] },
    achieves: {},
  })
  const records = `xingKong zongMen shengMing daoWen duJie jinXing xianYu tianShi xianZhi xianBao tianShiPick zhouTian
    daDao zhuTian xianTi xiaoShiJie daoYunJian lingQiXian petXing blessings`
  for (const key of records.split(/\s+/)) assert.equal(typeof Reflect.get(save, key), 'object', key)
  assert.ok(!('seed' in save))
  // The text is taken before the second call, so the comparison holds even if migrate changes the
  // object it is given.
  const once = JSON.stringify(save)
  assert.equal(JSON.stringify(migrate(save)), once)
})

test('the version says which steps are still to come', () => {
  // The renumbering runs for versions below 5. A missing, negative, textual or fractional version
  // counts as old: the string '25' does not pass for 25.
  const cases: [v: unknown, renumbered: boolean][] = [
    [undefined, true],
    [-1, true],
    ['25', true],
    [4.5, true],
    [5, false],
    [30, false],
  ]
  for (const [v, renumbered] of cases) {
    const save = upgraded(v, { equipBag: 'A1A0,2' })
    assert.deepEqual([save.v, save.equipBag], [SCHEMA_VERSION, renumbered ? 'A1A3,2' : 'A1A0,2'], String(v))
  }
})

test('qualities and grades are renumbered wherever a code stands', () => {
  // On these codes quality 0 becomes 3, 3 becomes 0, 1 becomes 2 and 2 becomes 1. The F and E
  // codes and A10B5 stay as they are, and B3A3 without a count comes out as one piece.
  const save = upgraded(4, {
    equipBag: 'A1A0,2;B3A3;E006,1;A10B5,1;',
    danCaiBag: 'D2A1,1;F2A1,1',
    usingEquip: ['A3A2', 'xxxx', 7],
    yiJing: 'A3B12,1;C5A0,2',
    yiJingEquip: '{"baoDi":[1,2,3],"slots":["A3B12","xxxx"]}',
    jiaoYi: '{"date":"1","list":[{"code":"C2B3","n":1},null]}',
    peiYu: '{"planted":1,"water":3,"tier":2,"quality":1}',
    stats: { bestQd: 0 },
    yjXianUp: true,
  })
  assert.deepEqual([save.equipBag, save.danCaiBag], ['A1A3,2;B3A0,1;E006,1;A10B5,1', 'D2A2,1;F2A1,1'])
  assert.deepEqual(save.usingEquip, ['A3A1', 'xxxx', 'xxxx', 'xxxx'])
  // For intents it is the grade after the first letter that moves down, 3 to 2 and 5 to 4. With
  // yjXianUp already set, C4A0 is not raised to C4A992 as in the table of the next test.
  assert.equal(save.yiJing, 'A2B12,1;C4A0,2')
  assert.equal(save.yiJingEquip, '{"baoDi":[1,2,3],"slots":["A2B12","xxxx"]}')
  assert.equal(save.jiaoYi, '{"date":"1","list":[{"code":"C2B0","n":1},null]}')
  const empty = '{"planted":false,"water":0,"tier":1,"quality":0,"kind":"E","lastGrow":""}'
  const plant = '{"planted":true,"water":3,"tier":2,"quality":2,"kind":"E","lastGrow":""}'
  // The single plant moves into the first of three slots with its water and tier, its quality
  // renumbered from 1 to 2.
  assert.equal(save.peiYu, `{"slots":[${plant},${empty},${empty}],"lastSow":""}`)
  assert.deepEqual([save.stats.bestQd, upgraded(4, { stats: { bestQd: 9 } }).stats.bestQd], [3, -1])
})

test('each field comes out in its present form, and one that has it stays', () => {
  const padded = Array(5).fill('00000000000059').join(',')
  const pend = { idx: 2, val: 30 }
  // Numbers are cut and clamped: in dongTian 3.7 becomes 3, 12 becomes 10 and -1 becomes 0. Text
  // is not treated alike: '40' counts as a number in xiuWei and the root values, while '4' in
  // dongTian gives 0.
  const cases: [v: number, key: keyof Save, old: unknown, now: unknown][] = [
    [3, 'lingQi', { count: '3', bought: 2, days: 1 }, { week: '', count: 0, bought: 2, days: [] }],
    [6, 'tianShenQi', { date: 'd', code: 'E001', slot: 140.5 }, { date: 'd', code: 'E001', slot: 100 }],
    [4, 'peiYu', '{"planted', '{"planted'],
    [7, 'peiYu', '{"slots":[],"planted":true}', '{"slots":[],"planted":true}'],
    [7, 'peiYu', '{"water":1}', '{"water":1}'],
    [9, 'dongTian', { lv: [3.7, 12, -1, '4'] }, { lv: [3, 10, 0, 0, 0] }],
    [12, 'duJie', { date: 5, used: -1, xian: 2 }, { date: '', used: 0, xian: 2 }],
    [13, 'benMing', '1000,59,59,59,59,59;5000,5000', `1000,${padded};5000,5000`],
    [13, 'benMing', '1000,59', '1000,59'],
    [14, 'daoYun', -4, 0],
    [23, 'xianZhen', { gem: { a: 'Y0A4', b: ['Y0B4'] } }, { gem: { a: ['Y0A4'], b: ['Y0B4'] } }],
    [2, 'yiLingGen', { idx: 1, val: 35, pend }, { vals: [0, 35, 0], pend }],
    [24, 'yiLingGen', { idx: 5, val: 35 }, { vals: [0, 0, 0] }],
    [24, 'xianLingGen', { vals: [-2, '40', 9], idx: 0, val: 7, pend }, { vals: [0, 40] }],
    [25, 'xiuWei', { acLev: '乱', xiuWei: '40', zhanLi: null }, { acLev: 0, xiuWei: 40, zhanLi: 0 }],
    [25, 'usedTime', { daoLin: -7.5, ganWu: 0 }, { daoLin: 0, ganWu: 0 }],
    [25, 'lingGen', { cur: [40, null, '6'] }, { cur: [40, 0, 6, 0, 0], max: [0, 0, 0, 0, 0] }],
    [25, 'userName', {}, '岚道友'],
    [25, 'achieves', { a: '乱', b: { at: 1, got: true } }, { b: { at: 1, got: true } }],
    [25, 'yiJing', 'C4A0,2', 'C4A992,2'],
    [25, 'usingEquip', undefined, ['xxxx', 'xxxx', 'xxxx', 'xxxx']],
  ]
  for (const [v, key, old, now] of cases)
    assert.deepEqual(upgraded(v, { [key]: old })[key], now, `${v} ${key}`)
})

test('only a save from before the immortal world goes back to its gate', () => {
  const xiuWei = () => ({ acLev: 105, xiuWei: 9, zhanLi: 1 })
  const old = upgraded(13, { xiuWei: xiuWei() }).xiuWei
  // Level 105 falls back to 90 with no progress, and the power is worked out again instead of
  // staying at 1.
  assert.deepEqual([old.acLev, old.xiuWei, old.zhanLi > 1], [90, 0, true])
  assert.deepEqual(upgraded(14, { xiuWei: xiuWei() }).xiuWei, xiuWei())
})

test('golden natures light their mansions, and posts bring their authorities', () => {
  const lit = (jinXing: object) => upgraded(14, { jinXing }).jinXing.lit
  assert.deepEqual(
    lit({ owned: [9, 2] }),
    [starOf(9), starOf(2)].sort((a, b) => a - b),
  )
  assert.deepEqual(lit({ owned: [9, 2], lit: [28] }), [28])
  // Posts 11 and 13 bring two and four authorities. They are filled in when the list is missing or
  // empty, and a list that has entries, such as [3], stays.
  const cases: [post: object, quan: number[], qrs: number][] = [
    [{ lv: 9 }, [], 0],
    [{ lv: 11 }, [1, 2], 0],
    [{ lv: 13, quan: [], qrs: 5 }, [1, 2, 3, 4], 1],
    [{ lv: 13, quan: [3] }, [3], 0],
  ]
  for (const [xianZhi, quan, qrs] of cases)
    assert.deepEqual(upgraded(22, { xianZhi }).xianZhi, { ...xianZhi, quan, qrs })
})

test('disciples keep their treasures and physiques, from the first schema that knew them', () => {
  // The old tr goes to the first place of trs, cut to a whole number and held at 4: 6 gives 4, 2.7
  // gives 2. Where trs exists it wins over tr.
  const cases: [old: object, trs: number[], sp: number][] = [
    [{ tr: 6, sp: 4 }, [4, 0, 0, 0, 0], 15],
    [{ tr: 2.7, sp: 2.9 }, [2, 0, 0, 0, 0], 11],
    [{ tr: 1, trs: [0, 1, 0, 0, 0], sp: 9 }, [0, 1, 0, 0, 0], -1],
    [{}, [0, 0, 0, 0, 0], -1],
  ]
  for (const v of [17, 20]) {
    for (const [old, trs, sp] of cases) {
      const [disciple] = upgraded(v, { zhuTian: { list: [{ id: 'd1', ...old }] } }).zhuTian.list
      // The id hashes to 100 × 31 + 49 = 3149.
      assert.deepEqual(disciple, { ...disciple, trs, sp, btQ: 0, yjQ: 0, lgKind: 0, lgIdx: 4 }, `${v}`)
      assert.ok(!('tr' in disciple))
    }
  }
})
