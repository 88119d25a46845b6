/*
 * Checks the player's own choices, a name three times a day and a body once a day, and the single
 * reset of chosen names in a save. Each test sets the day where it matters, calls the rule on one
 * save and compares the result with the fields left behind. The daily counts live in the save, so
 * later calls see what earlier ones used up.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { defaultSave, reset } from '../../game/core/data'
import { resetAll } from '../../game/core/nameReset'
import { left, rename, switchLeft, switchXingBie } from '../../game/core/player'
import type { Save } from '../../game/core/save'
import { defaultNameAt } from '../../game/core/zhutian'
import { setDay } from '../calendar'
import { onDraws } from '../draws'

test('three names a day, stored without blanks and cut to eight', () => {
  setDay('20260305')
  const save = defaultSave()
  // Blanks go first, including those inside the name and the zero-width one, then the cut to
  // eight. An emoji takes two units of a string, so the cut would split the last one; the half is
  // dropped and seven characters remain.
  const names = [
    [' 云\u3000栖\n子\ufeff', '云栖子'],
    ['一二三四五六七八九', '一二三四五六七八'],
    ['一二三四五六七😀', '一二三四五六七'],
  ]
  names.forEach(([typed, name], i) => {
    assert.deepEqual(rename(save, typed), {
      ok: true,
      name,
      left: 2 - i,
      msg: `改名成功，道号已改为「${name}」`,
    })
    assert.equal(save.userName, name)
  })
  setDay('20260304')
  assert.equal(rename(save, '李白').msg, '今日改名已达 3 次上限，请明日再试...')
  setDay('20260306')
  // `left` must run before `save.rename` is read: it is this call that starts the record of the
  // new day at 0.
  assert.deepEqual([left(save), save.rename], [3, '{"date":"20260306","today":0}'])
})

test('a name that is refused is not counted', () => {
  // A record that cannot be parsed counts as no change made today, hence 3 left at the end.
  const save = { ...defaultSave(), rename: '[' }
  const cases = [
    [' \t', '道号不能为空...'],
    ['岚 道友', '与当前道号相同，无需修改...'],
    ['一二三四五六sbs', '名称含不当内容，请更换后再试...'],
  ]
  for (const [typed, msg] of cases) assert.deepEqual(rename(save, typed), { ok: false, msg })
  assert.deepEqual([save.userName, left(save)], ['岚道友', 3])
})

test('the body changes once a day', () => {
  setDay('20260305')
  const save = { ...defaultSave(), xingBie: 2 }
  assert.deepEqual(switchXingBie(save), {
    ok: true,
    xingBie: 1,
    name: '云英',
    left: 0,
    msg: '天人化生，已转为「云英」之身',
  })
  assert.deepEqual(switchXingBie(save), {
    ok: false,
    xingBie: 1,
    msg: '今日已化生，受肉身所限，请明日再试...',
  })
  setDay('20260306')
  // The array is evaluated left to right, so `switchLeft` sees the allowance before the switch
  // spends it.
  assert.deepEqual([switchLeft(save), switchXingBie(save).xingBie, save.xingBie], [1, 0, 0])
})

test('chosen names are reset once in the life of a save', () => {
  const save = {
    userName: '云栖子',
    zhuTian: { list: [{ id: 'd7', name: '甲' }, null, { name: '乙' }] },
    petXing: { names: ['', '小青'] },
    xianBao: { slots: [{ name: '' }, { name: '丙' }] },
    zongMen: { name: '丁' },
  } as Save
  const tags = onDraws([], () => resetAll(save))
  // A disciple without an id is tagged by its place in the list. Empty entries and empty names
  // give no tag, but still keep their places.
  assert.deepEqual(tags, ['userName', 'disciple:d7', 'disciple:2', 'pet:1', 'xianBao:1', 'zongMen'])
  assert.deepEqual(save, {
    userName: '岚道友',
    zhuTian: { list: [{ id: 'd7', name: defaultNameAt('d7') }, null, { name: defaultNameAt('#2') }] },
    petXing: { names: ['', ''] },
    xianBao: { slots: [{ name: '' }, { name: '' }] },
    zongMen: { name: '无名宗' },
    nameReset: 1,
  })
  // The mark `nameReset` survives `reset`, so a name chosen in the next life is left alone.
  reset(save).userName = '云栖子'
  assert.deepEqual(resetAll(save), [], 'not again after a rebirth')

  for (const untouched of [defaultSave(), {} as Save]) {
    // The copy is taken first because `resetAll` changes its argument. A save with nothing to
    // reset gains just the mark, and missing sections are not created.
    const expected = { ...structuredClone(untouched), nameReset: 1 }
    assert.deepEqual([resetAll(untouched), untouched], [[], expected])
  }
})
