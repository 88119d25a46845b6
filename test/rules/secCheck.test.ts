/*
 * Puts names through the gate that judges what players call themselves and their belongings. The
 * local lists decide first; on a build with a cloud environment the host is then asked about a
 * name they let pass, and an answer that fails or comes late counts as a pass. Refusals are
 * counted by day in the save's secPen, and the third closes naming until a later day. Names
 * already stored go through cleanNames and audit instead, which replace them without a strike.
 * Verdicts arrive by callback, at once or when the host replies.
 */
import assert from 'node:assert/strict'
import { mock, test } from 'node:test'
import { defaultSave } from '../../game/core/data'
import type { Save } from '../../game/core/save'
import * as gate from '../../game/core/secCheck'
import { LATIN, POL_GIVEN, POL_LATIN, POL_NAMES, POL_TITLES, WORDS } from '../../game/core/secWords'
import { freshWith, saveOf } from '../fixtures'

type Gate = typeof gate
type Verdict = [ok: boolean, msg: string]

const PASSED: Verdict = [true, '']

const LOCKED = '今日提交不合规名称已达 3 次，命名功能今日已停用'

/** Submits a name and collects what the player is told. */
function submit(save: Save, name: string, by: Gate = gate): Verdict[] {
  // The array is returned while a host may still owe its answer, so a later verdict shows up in
  // the same array.
  const verdicts: Verdict[] = []
  by.check(save, name, (ok, msg) => verdicts.push([ok, msg]))
  return verdicts
}

test('names that stories of cultivation use pass', () => {
  // Some hold a title across word borders, such as 总统 in 禁军总统领 or 主席 in 剑主席地而坐, so a bare
  // substring search for titles would refuse them.
  const names = [
    '李白、天帝、魔尊、血煞老祖、剑主席地而坐、禁军总统领、太平道人、岚道友、无名宗、无名弟子、无名仙宝',
    '纯阴道体、太阴道君、回春药师、寒冰毒龙、水乳交融、聊以自慰、天下注定、畜生道主、地煞笔、屠龙刀、杀生剑',
    '合欢宗主、双修道侣、炉鼎、灭世魔刀、嗜血狂魔、黄泉鬼帝、兼职神仙、三代练气、历代打铁、卑微信徒、淘宝客',
    '刁丽萍、靳萍、葫芦啦啦、狂暴恐龙、破军火凤、剑谱鲸吞',
    '马小龙、李天明、金正阳、白马化龙、上官惊鸿、南宫望舒、云 舟、剑·无名、ShiTian、MoDi、CunTian、Peacock、007',
  ]
  for (const name of ['', ...names.join('、').split('、')])
    assert.deepEqual(submit(defaultSave(), name), [PASSED], name)
})

test('every listed word refuses', () => {
  // Of the titles just the strong ones belong here, as a weaker one such as 主席 passes when it
  // stands alone.
  const words = [...Object.values(WORDS).flat(), ...LATIN, ...POL_NAMES, ...POL_LATIN, ...POL_TITLES.strong]
  for (const word of [...words, ...POL_GIVEN]) assert.equal(gate.localHit(word).ok, false, word)
})

test('spaces, symbols and full-width letters do not hide a word, other characters do', () => {
  // null stands for a pass. Blanks, dots and the plus sign drop out before the search, while the
  // digit in 赌1博 stays and keeps the two halves apart.
  const cases: [string, string | null][] = [
    ['大赌博王', 'gamble'],
    ['赌 · 博', 'gamble'],
    ['赌　博', 'gamble'],
    ['加ＶＸ', 'ad'],
    ['加+QQ', 'ad'],
    ['F.u.c.k', 'abuse'],
    ['赌1博', null],
    ['赌大博', null],
  ]
  for (const [name, cat] of cases) {
    const result = gate.localHit(name)
    assert.equal(result.ok ? null : result.cat, cat, name)
  }
})

test('short latin words refuse only as words of their own', () => {
  // In "sbs sb" the first find lies inside a longer word, so the search has to go on to the
  // second. The longer word in xbitchx counts even with letters around it.
  for (const name of ['sb', 'SB', '剑sb', 'a sb!', 'sbs sb', 'xbitchx']) {
    assert.equal(gate.latinHit(name).ok, false, name)
  }
  // A digit continues a word, so sb1 passes, whereas the Chinese character in 剑sb ends one. "s b"
  // passes this check but is refused by check, which judges the joined form.
  for (const name of ['sbs', 'asb', 'sb1', '2sb', 's b']) assert.equal(gate.latinHit(name).ok, true, name)
})

test('nobody poses as the holder of a high office', () => {
  // The word names the rule that caught the name. Latin letters and digits are skipped here, so
  // 普a1·京 is caught although 赌1博 passes the word lists. For titles the surname matters: 李总理 is
  // refused and 王总理 is not, and a harmless first 主席 must not end the search.
  const cases: [string, string | null][] = [
    ['習近平', '#name'],
    ['普a1·京', '#name'],
    ['大镨京', '#name'],
    ['特郎普', '#near'],
    ['伊朗普', null],
    ['埃尔多俺', '#near'],
    ['莫道', null],
    ['王近泙', '#given'],
    ['D. Trump 7', '#latin'],
    ['Xi Jin-Ping', '#latin'],
    ['美國總統', '#title'],
    ['李总理', '#title'],
    ['主席，李主席', '#title'],
    ['主席', null],
    ['王总理', null],
  ]
  for (const [name, word] of cases) {
    const expected = word ? { ok: false, cat: 'pol', word } : { ok: true }
    assert.deepEqual(gate.polHit(name), expected, name)
  }
})

test('the edit distance counts single changes', () => {
  // From abcd to bcda takes one removal and one insertion, hence 2, where comparing place by place
  // would give 4.
  const cases: [string, string, number][] = [
    ['', '', 0],
    ['a', '', 1],
    ['abc', 'abd', 1],
    ['abc', 'bc', 1],
    ['abcd', 'bcda', 2],
    ['kitten', 'sitting', 3],
    ['abcdef', 'abcd', 2],
  ]
  for (const [a, b, distance] of cases) assert.equal(gate.editDist(a, b), distance, `${a} ${b}`)
})

test('a word split by blanks is judged as it will be stored, and costs one strike', () => {
  for (const name of ['f u c k', 's b', 'b i t\u3000c h', ' 赌 博 ', 's\u00a0b']) {
    const save = defaultSave()
    assert.equal(submit(save, name)[0][0], false, name)
    assert.equal(gate.penUsed(save), 1, name)
  }
})

test('the third refused name of a day closes naming until the next day', t => {
  t.mock.timers.enable({ apis: ['Date'], now: new Date(2026, 2, 10, 12) })
  const save = defaultSave()
  const tip = (n: number) => `名称含不当内容，请更换后再试（今日第 ${n}/3 次）`
  assert.deepEqual(submit(save, '赌博'), [[false, tip(1)]])
  // A name that passes neither adds a strike nor clears the earlier one, so the next refusal is
  // the second.
  assert.deepEqual(submit(save, '李白'), [PASSED])
  assert.deepEqual(submit(save, '赌博'), [[false, tip(2)]])
  assert.deepEqual([gate.penLeft(save), gate.penLocked(save)], [1, false])
  // The third refusal is told with the lock text in place of the counting tip.
  assert.deepEqual(submit(save, '赌博'), [[false, LOCKED]])
  assert.deepEqual(submit(save, '李白'), [[false, LOCKED]])
  // The count stays at 3, as a name submitted while naming is closed is not judged or counted
  // again.
  assert.deepEqual(save.secPen, { day: '20260310', n: 3 })
  assert.equal(gate.PEN_MSG, LOCKED)

  t.mock.timers.setTime(new Date(2026, 2, 9, 12).getTime())
  assert.equal(gate.penLocked(save), true, 'a clock turned back opens nothing')
  t.mock.timers.setTime(new Date(2026, 2, 11, 0, 1).getTime())
  assert.deepEqual([gate.penLocked(save), gate.penLeft(save)], [false, 3])
  assert.deepEqual(submit(save, '李白'), [PASSED])
})

test('a damaged record of strikes starts anew', t => {
  t.mock.timers.enable({ apis: ['Date'], now: new Date(2026, 2, 10, 12) })
  // Reading mends the record: penUsed writes back today's date with 0. A count that is text or
  // negative is dropped even when its date is today's.
  for (const secPen of [
    null,
    'x',
    [],
    7,
    { n: 3 },
    { day: '20260310', n: '3' },
    { day: '20260310', n: -1 },
  ]) {
    const save = saveOf({ secPen })
    assert.equal(gate.penUsed(save), 0, JSON.stringify(secPen))
    assert.deepEqual(save.secPen, { day: '20260310', n: 0 })
  }
})

test('without a save names are judged, and nothing is counted', () => {
  const verdicts: boolean[] = []
  const cb = (ok: boolean) => verdicts.push(ok)
  // The save may be left out altogether, leaving the name as first argument. Five refusals go past
  // the limit of three without closing anything.
  for (let i = 0; i < 5; i++) gate.check('赌博', cb)
  gate.check(undefined, '赌博', cb)
  gate.check('李白', cb)
  assert.deepEqual(verdicts, [false, false, false, false, false, false, true])
  assert.equal(gate.penLocked(undefined), false)
})

test('stored names that no longer pass are replaced, the others and missing records left alone', () => {
  const save = saveOf({
    userName: '赌博',
    zhuTian: { list: [{ name: '苏九霄' }, { name: '赌博', ti: 3 }, null, {}] },
    petXing: { names: ['', '赌博', '小青', 's b'] },
    xianBao: { slots: [{ name: '赌博' }, { name: '' }] },
    zongMen: { name: '赌博宗' },
  })
  // The number is the place in the stored list, with empty entries counted, so "s b" in the fourth
  // place is pet:3.
  const tags = ['userName', 'disciple:1', 'pet:1', 'pet:3', 'xianBao:0', 'zongMen']
  assert.deepEqual(gate.cleanNames(save), tags)
  assert.equal(save.userName, defaultSave().userName)
  assert.deepEqual(save.zhuTian.list, [{ name: '苏九霄' }, { name: '无名弟子', ti: 3 }, null, {}])
  assert.deepEqual(save.petXing.names, ['', '', '小青', ''])
  assert.deepEqual(save.xianBao.slots, [{ name: '无名仙宝' }, { name: '' }])
  assert.equal(save.zongMen.name, '无名宗')
  assert.deepEqual(gate.cleanNames(save), [], 'what stands in passes itself')
  assert.equal(save.secPen, undefined)

  // Missing records must not be created on the way.
  const bare = {} as Save
  assert.deepEqual(gate.cleanNames(bare), [])
  assert.deepEqual(bare, {})
})

test('the start-up learns at once what was replaced when no host can be asked', () => {
  const audits: unknown[] = []
  // The callback gets whether something was replaced and the tags of it, here before audit
  // returns.
  const cb = (...told: unknown[]) => audits.push(told)
  assert.equal(gate.audit(undefined, cb), false)
  assert.equal(gate.audit(defaultSave(), cb), false)
  assert.equal(gate.audit(saveOf({ zongMen: { name: '赌博' } }), cb), true)
  assert.deepEqual(audits, [
    [false, []],
    [false, []],
    [true, ['zongMen']],
  ])
})

type Call = Parameters<HostCloud['callFunction']>[0]

/** The gate of a build that names a cloud environment, on a host that answers as told. */
function onCloud(answer: (call: Call) => void, init: () => void = () => {}) {
  // The gate is loaded anew for each host, so it does not remember that an earlier host was
  // already initialised.
  const cloudGate: Gate = freshWith('game/core/config', { secCloudEnv: 'names-1' }, 'game/core/secCheck')
  const calls: Call[] = []
  const cloud = {
    init: mock.fn(init),
    callFunction(call: Call) {
      calls.push(call)
      answer(call)
    },
  }
  // wx is set after the gate is loaded, so the gate has to look it up when it asks. It stays until
  // the next call here replaces it, so use one host before making another.
  Object.assign(globalThis, { wx: { cloud } })
  return { gate: cloudGate, calls, init: cloud.init }
}

test("the host's text check decides about what the word lists let pass", t => {
  t.mock.timers.enable({ apis: ['setTimeout'] })
  const refused: Verdict = [false, '名称未通过内容安全检测，请更换后再试（今日第 1/3 次）']
  // The suggestion may stand at the top or inside result, and a risky one inside outweighs a pass
  // outside. An answer without a suggestion passes.
  const cases: [unknown, Verdict][] = [
    [{ suggest: 'pass' }, PASSED],
    [{ suggest: 'risky', label: 100 }, refused],
    [{ result: { suggest: 'review' } }, refused],
    [{ suggest: 'pass', result: { suggest: 'risky' } }, refused],
    [{ errcode: -1 }, PASSED],
    [undefined, PASSED],
  ]
  for (const [result, verdict] of cases) {
    const host = onCloud(call => call.success?.({ result }))
    const save = defaultSave()
    assert.deepEqual(submit(save, '李白', host.gate), [verdict], JSON.stringify(result))
    assert.equal(host.gate.penUsed(save), verdict[0] ? 0 : 1)
    assert.deepEqual([host.calls[0].name, host.calls[0].data], ['secCheck', { content: '李白', scene: 1 }])
    // A second name on the same gate shows that init is called once and not per name.
    submit(save, '杜甫', host.gate)
    assert.deepEqual(
      host.init.mock.calls.map(call => call.arguments),
      [[{ env: 'names-1', traceUser: false }]],
    )
    submit(save, '赌博', host.gate)
    assert.equal(host.calls.length, 2, 'a name refused here is not sent')
  }
})

test('a host that fails or is slow never holds a name up', t => {
  t.mock.timers.enable({ apis: ['setTimeout'] })
  const broken = () => {
    throw new Error('no service')
  }
  const failing = onCloud(call => call.fail?.({}), broken)
  assert.deepEqual(submit(defaultSave(), '李白', failing.gate), [PASSED])
  assert.deepEqual(submit(defaultSave(), '李白', failing.gate), [PASSED])
  assert.equal(failing.init.mock.callCount(), 2, 'a failed start is tried again')
  // Here callFunction itself throws instead of reporting through fail.
  assert.deepEqual(submit(defaultSave(), '李白', onCloud(broken).gate), [PASSED])

  const slow = onCloud(() => {})
  const save = defaultSave()
  const verdicts = submit(save, '李白', slow.gate)
  // The wait ends at 1400 ms: nothing is told one millisecond earlier, then the name passes.
  t.mock.timers.tick(1399)
  assert.deepEqual(verdicts, [])
  t.mock.timers.tick(1)
  assert.deepEqual(verdicts, [PASSED])
  // The verdict is already out, so a late refusal must neither call back a second time nor cost a
  // strike.
  slow.calls[0].success?.({ result: { suggest: 'risky' } })
  assert.deepEqual(verdicts, [PASSED])
  assert.equal(slow.gate.penUsed(save), 0)
})

test('the start-up asks the host about the dao name, without counting a strike', t => {
  t.mock.timers.enable({ apis: ['setTimeout'] })
  const host = onCloud(() => {})
  const audits: unknown[] = []
  const cb = (...told: unknown[]) => audits.push(told)

  const save = saveOf({ userName: '李白', zongMen: { name: '赌博' } })
  // The result is false although the sect's name is already replaced, because the report waits for
  // the host and then carries local and cloud replacements together.
  assert.equal(host.gate.audit(save, cb), false)
  assert.deepEqual([audits, save.zongMen.name], [[], '无名宗'])
  host.calls[0].success?.({ result: { suggest: 'risky' } })
  assert.deepEqual(audits.pop(), [true, ['zongMen', 'userName:cloud']])
  assert.deepEqual([save.userName, save.secPen], ['岚道友', undefined])

  host.gate.audit(save, cb)
  host.calls[1].success?.({ result: { suggest: 'pass' } })
  assert.deepEqual(audits.pop(), [false, []])

  assert.equal(host.gate.audit(saveOf({ userName: '赌博' }), cb), true)
  assert.deepEqual(audits.pop(), [true, ['userName']])
  assert.equal(host.calls.length, 2, 'a dao name that was replaced is not sent')
})
