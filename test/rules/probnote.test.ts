/*
 * Checks the texts that tell players their chances: how percentages are printed, how a notice is
 * looked up by key, and what each notice must contain. `build` takes a key and a save and returns
 * a title with notes, or null. The last test seeds the shared random stream before building and
 * looks at it afterwards, so nothing in between may draw.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { defaultSave } from '../../game/core/data'
import { build, pct, pctRate } from '../../game/core/probnote'
import { mulberry32, next, setSeed } from '../../game/core/random'

test('chances read short and round halves up', () => {
  const points: [number, string][] = [
    [4.8, '4.8%'],
    [25, '25%'],
    [0.465, '0.47%'],
    [0.265, '0.27%'],
    [3 * 0.02 * 100, '6%'],
  ]
  for (const [value, text] of points) assert.equal(pct(value), text)
  // `pct` takes a percentage, `pctRate` a fraction that it rounds to whole percent: 0.125 is 12.5,
  // printed as 13%.
  assert.deepEqual([0.2, 0.8, 0.125].map(pctRate), ['20%', '80%', '13%'])
})

test('a notice is made anew each time, and only under its own key', () => {
  const save = defaultSave()
  const notice = build('treasure', save)
  // If notices were shared objects, this push would turn up in the next `build` as a sixth note.
  notice?.notes.push('mine')
  assert.equal(build('treasure', save)?.notes.length, 5)
  // `constructor` is inherited by ordinary objects, so a plain lookup would find something there
  // instead of null.
  for (const key of ['Treasure', 'constructor', '']) assert.equal(build(key, save), null)
  assert.equal(build('pet', undefined!)?.notes.length, 5, 'without a save')
})

test('each of the eighteen keys has its notice, draws no number, and ends in the Providence note where due', () => {
  const [divine, immortal] = [
    /^持仙职「气运」时.*33 \/ 50 \/ 65%.*可升至神品/,
    /^持仙职「气运」时.*至仙品封顶/,
  ]
  const notices: [key: string, title: string, providence?: RegExp][] = [
    ['treasure', '寻宝概率公示', divine],
    ['craft', '炼制概率公示', divine],
    ['market', '万宝商会概率公示', divine],
    ['spirit', '灵根感悟概率公示'],
    ['zhenyi', '真意感悟公示'],
    ['yijing', '意境感悟概率公示', immortal],
    ['pet', '灵宠概率公示'],
    ['star', '洞天概率公示', divine],
    ['legacy', '上古传承·压制战力说明'],
    ['xingkong', '域外星空概率公示', divine],
    ['daowen', '道纹铭刻概率公示', divine],
    ['jinxing', '金性概率公示'],
    ['zhouTian', '周天星炼概率公示'],
    ['xianyu', '仙域探索概率公示', divine],
    ['daDao', '鸿蒙悟道概率公示'],
    ['zhutian', '诸天传道概率公示', immortal],
    ['xianTi', '天赋体质概率公示'],
    ['xiaoshijie', '三十三天概率公示', divine],
  ]
  setSeed(1)
  for (const [key, title, providence] of notices) {
    const notice = build(key, defaultSave(), null) ?? assert.fail(key)
    assert.equal(notice.title, title)
    // A number that is NaN becomes null in JSON, which is why null is searched for as well.
    assert.doesNotMatch(JSON.stringify(notice), /undefined|NaN|null/, key)
    const told = notice.notes.filter(note => note.startsWith('持仙职「气运」时，随机排定'))
    // Where the note is due it must stand once and last; elsewhere it must be absent.
    assert.deepEqual(told, providence ? notice.notes.slice(-1) : [], key)
    if (providence) assert.match(told[0], providence, key)
  }
  assert.equal(next(), mulberry32(1)())
})
