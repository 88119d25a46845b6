/*
 * Checks how beasts take human form, which grade and realm the form then shows, and how it is
 * named. `owner` builds a save, the rule functions act on it, and the tests compare both the
 * message returned and the state left behind. Within a test the calls share one save, so their
 * order matters.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan, getLedger } from '../../game/core/economy'
import { canXing, entity, info, rename, xing } from '../../game/core/petXing'
import { setDay } from '../calendar'
import { saveWith } from '../host'

/**
 * The default of 500,000 pays for exactly one transformation: 499,999 is refused as less than 500
 * 仙缘.
 */
const owner = (acLev: number, levels: number[], jiaoYiJin = 500_000) =>
  saveWith({ xiuWei: { acLev }, lingChong: { levels }, jiaoYiJin })

test('a beast of the immortal world takes human form once, for 500 仙缘', () => {
  assert.deepEqual(canXing(owner(99, [46, 0, 0, 0]), 0), { ok: false, msg: '需晋升真仙境方可化形...' })
  assert.equal(xing(owner(100, [46, 0, 0, 0], 499_999), 0).msg, '仙缘不足（需 500）...')
  const save = owner(100, [46, 45, 0, 0])
  assert.deepEqual(
    [2, 1, 0, 0].map(type => xing(save, type).msg),
    [
      '朱雀尚未缔结，无法化形...',
      '白虎需达真仙境方可化形...',
      '青龙化形为人（黄阶 · 真仙境大圆满），可于三十三天任职',
      '青龙已化形...',
    ],
  )
  // A balance of 0 shows that the refused calls cost nothing.
  assert.equal(getJiYuan(save), 0)
  assert.match(JSON.stringify(getLedger(save)), /四象化形·青龙/)
  assert.deepEqual(entity(save, 0), { id: 'pet0', name: '青龙', gen: 0, acLev: 109, isPet: true })
  assert.deepEqual([entity(save, 1), entity(save, 4)], [null, null])
})

test("aptitude and realm follow the level, but never pass the owner's realm", () => {
  const forms = (acLev: number, levels: number[]) =>
    info(owner(acLev, levels)).rows.map(row => row.genName + row.jj)
  // Five levels make a realm: 47 is second of 46–50, hence 玄阶, while 51 stays at 仙阶真仙境 until the
  // owner's own realm is higher.
  assert.deepEqual(forms(100, [47, 49, 50, 51]), [
    '玄阶真仙境大圆满',
    '天阶真仙境大圆满',
    '仙阶真仙境大圆满',
    '仙阶真仙境大圆满',
  ])
  assert.deepEqual(forms(140, [51, 58, 65, 70]), [
    '黄阶金仙境大圆满',
    '地阶太乙境大圆满',
    '仙阶大罗境大圆满',
    '仙阶道祖境',
  ])
})

test('a human form is renamed once a day, also when the clock goes back', () => {
  setDay('20250310')
  const save = owner(100, [46, 46, 0, 0])
  xing(save, 0)
  assert.equal(rename(save, 1, '小白').msg, '白虎尚未化形...')
  // Refused names leave the day's change unused, so the fourth still succeeds.
  assert.deepEqual(
    ['青 ', '一二三四五六七', '小天道', '　小 青 ', '阿青'].map(name => rename(save, 0, name).msg),
    [
      '名字须 2~6 字...',
      '名字须 2~6 字...',
      '名字不可用「天道」...',
      '已化名「小 青」',
      '青龙今日已改名，明日再试...',
    ],
  )
  assert.equal(entity(save, 0)?.name, '小 青')
  setDay('20250309')
  assert.equal(rename(save, 0, '阿青').ok, false)
  setDay('20250311')
  assert.equal(rename(save, 0, '阿青').ok, true)
})

test('a run of white space in a name is one space, also in a name that is already stored', () => {
  const save = owner(100, [46, 0, 0, 0])
  const long = `小${' \n\u3000\t'.repeat(175)}青`
  xing(save, 0)
  assert.equal(rename(save, 0, long).msg, '已化名「小 青」')
  assert.equal(save.petXing.names[0], '小 青')
  // Writing the field directly bypasses `rename`, so `entity` has to shorten the blanks when it
  // reads.
  save.petXing.names[0] = long
  assert.equal(entity(save, 0)?.name, '小 青')
})
