/*
 * Checks the envelope around a record, and how the storage module loads, saves and restores when
 * the phone misbehaves. A plain object plays the phone's memory: every call of `start` puts a new
 * fake host over it, loads a fresh copy of the module and calls load before handing the module
 * out. Module state therefore begins anew with each start, while the records carry over. Troubles
 * are chosen by the number or the kind of the storage call, and most tests end by comparing the
 * whole object, so a stray key fails them too.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getSeed, mulberry32, next, refreshDaily, renewDaily } from '../../game/core/random'
import { pack, sign, unpack, verify } from '../../game/core/saveguard'
import { fresh } from '../fixtures'

/**
 * The keys are written out instead of imported: if the module changed one, the records already on
 * phones would no longer be found, and these tests would notice.
 */
const KEY = 'veyra_save_v1'
const PREV = 'veyra_save_v1_prev'
const SUSPECT = 'veyra_save_v1_suspect'
const PROBE = 'veyra_probe'

/**
 * 'keeps nothing' is not the same as 'does nothing': on a write it replaces the old text with an
 * empty one, while 'does nothing' leaves the old text in place.
 */
const CUTS = {
  'keeps half': (text: string) => text.slice(0, text.length / 2),
  'keeps a head': (text: string) => text.slice(0, 16),
  'keeps nothing': () => '',
}

type Trouble = 'throws' | 'does nothing' | keyof typeof CUTS
type Kept = Record<string, string>

/**
 * A start of the game on what a phone keeps. `trouble` says what the host does wrong at its first, second ...
 * storage call; `whole` takes every record that arrives in full under the main key.
 */
function start(
  kept: Kept,
  trouble: (call: number, kind: 'read' | 'write') => Trouble | false = () => false,
  whole: string[] = [],
) {
  // The count rises before `trouble` is asked, so the first call is number 1 and 0 never matches.
  let calls = 0
  const meet = (kind: 'read' | 'write') => {
    const met = trouble(++calls, kind)
    if (met === 'throws') throw new Error('the storage fails')
    return met
  }
  const host = {
    getStorageSync(key: string) {
      const met = meet('read')
      // A key that is not there reads as an empty text, so a read that 'does nothing' looks just
      // like a missing record.
      const text = kept[key] ?? ''
      return met === 'does nothing' ? '' : met ? CUTS[met](text) : text
    },
    setStorageSync(key: string, text: string) {
      const met = meet('write')
      if (met === 'does nothing') return
      // A cut write still overwrites: the record that stood under the key is gone, and only the
      // piece remains.
      kept[key] = met ? CUTS[met](text) : text
      if (!met && key === KEY) whole.push(text)
    },
    // Removing is neither counted nor ever in trouble.
    removeStorageSync: (key: string) => delete kept[key],
  }
  Object.assign(globalThis, { wx: host })
  const storage = fresh<typeof import('../../game/utils/storage')>('game/utils/storage')
  const save = storage.load() as { n: number } | null
  return { storage, save, found: storage.lastLoad, calls: () => calls }
}

const record = (n: number) => pack(JSON.stringify({ n, userName: '云栖子' }))
/**
 * Twenty characters take away the signature of 8, its dash and the last 11 characters of the body.
 */
const cut = (text: string) => text.slice(0, -20)

test('a record of the first build opens in every later one', () => {
  const json = '{"v":25,"userName":"é云😀"}'
  // The envelope is written out in full because pack and unpack could change together and still
  // agree with each other, while records on phones would stop opening. The name holds characters
  // of two, three and four UTF-8 bytes.
  const envelope = 'QV1-RK45uA-DJO72JhY76OnjDantSYeyAHvFqUOeB-bHqQ-A016AE98'
  assert.equal(pack(json), envelope)
  assert.deepEqual(unpack(envelope), { ok: true, legacy: false, json, reason: '' })
  assert.equal(sign(undefined), sign(''))
  assert.equal(verify('', ''), false)
})

test('texts of every kind survive the envelope, with and without a decoder of the host', () => {
  // The short texts run through every remainder of a length divided by three. Then come halves of
  // surrogate pairs, which an ordinary UTF-8 encoder would replace, a byte order mark, and the
  // borders between two and three bytes. The line breaks make the last text invalid JSON, which
  // does not matter, as the envelope only carries text.
  const texts = [
    '',
    'a',
    'ab',
    'abc',
    '\ud83d',
    '\ude00\ud83d',
    '\ufffd',
    '\ufeff{}',
    '\u07ff\u0800\uffff',
    '😀é云\n'.repeat(5000),
  ]
  const { TextDecoder } = globalThis
  // The decoder is missing just while this copy of the module loads, and is put back at once for
  // everything else.
  Object.assign(globalThis, { TextDecoder: undefined })
  const plain = fresh<typeof import('../../game/core/saveguard')>('game/core/saveguard')
  Object.assign(globalThis, { TextDecoder })
  for (const text of texts) {
    const json = `{"text":"${text}"}`
    assert.equal(plain.pack(json), pack(json))
    assert.equal(unpack(pack(json)).json, json)
    assert.equal(plain.unpack(pack(json)).json, json)
  }
})

test('a refused record says why', () => {
  const good = record(1)
  const sig = good.slice(-8)
  // An envelope is 'QV1-', the body, a dash and 8 characters of signature, so the body lies
  // between the first 4 and the last 9.
  const body = good.slice(4, -9)
  const changed = (body[5] === 'A' ? 'B' : 'A') + body.slice(1)
  // The reasons follow how far a text gets: nothing there, an unknown beginning, a wrong shape,
  // and last a signature that does not match. A ninth character of signature, a line break at the
  // end, an empty body and '=' padding all count as shape.
  const cases: [unknown, string][] = [
    [undefined, '记录为空'],
    ['', '记录为空'],
    [' {}', '记录格式无法识别'],
    ['QV2' + good.slice(3), '记录格式无法识别'],
    [good.slice(0, -1), '记录封套损坏'],
    [`${good}0`, '记录封套损坏'],
    [`${good}\n`, '记录封套损坏'],
    [`QV1--${sig}`, '记录封套损坏'],
    [`QV1-${body}=-${sig}`, '记录封套损坏'],
    [`QV1-${changed}-${sig}`, '记录校验未通过（可能已被修改）'],
    [`QV1-${body}-00000000`, '记录校验未通过（可能已被修改）'],
  ]
  for (const [raw, reason] of cases)
    assert.deepEqual(unpack(raw), { ok: false, legacy: false, json: '', reason })
  // A signature in small letters is accepted as well.
  assert.ok(unpack(good.slice(0, -8) + sig.toLowerCase()).ok)
})

test('no damaged record fails the load or loads as something else', () => {
  // The seed is fixed, so every run damages the records in the same way and a failure can be
  // repeated.
  const random = mulberry32(20260305)
  const below = (n: number) => Math.floor(random() * n)
  const good = record(1)
  const old = JSON.stringify({ n: 1, userName: '云栖子' })
  const alphabet = 'ABab09-_{}"\n 云'
  const kept: Kept = {}
  const { storage } = start(kept)
  for (let i = 0; i < 6000; i++) {
    const text = i % 4 === 0 ? old : good
    const from = below(text.length)
    // The piece from `from` to `to` holds at least one character and ends within the text at the
    // latest.
    const to = from + below(text.length - from) + 1
    const letter = alphabet[below(alphabet.length)]
    // Seven kinds of damage, of which one is drawn. The single letter is pushed into a plain
    // record but takes the place of a character in an envelope, where it may happen to be the same
    // one and leave the record whole.
    const damaged = [
      text.slice(0, from),
      text.slice(to),
      text.slice(0, from) + text.slice(to),
      text.slice(0, from) + text.slice(from, to).repeat(2) + text.slice(to),
      text.slice(0, from) + letter + text.slice(from + (text === old ? 0 : 1)),
      letter + text,
      text + text,
    ][below(7)]
    kept[KEY] = damaged
    const save = storage.load()
    // Plain JSON carries no signature: what still parses counts as a record.
    if (save && damaged[0] !== '{') assert.deepEqual(save, JSON.parse(old), damaged)
    // No previous copy exists here, so 'prev' cannot come up. An empty text, as a cut at 0 leaves,
    // counts as a new phone and not as a broken record.
    assert.equal(storage.lastLoad, save ? 'ok' : damaged ? 'broken' : 'new', damaged)
  }
})

test('the record before the last write stays beside it', () => {
  const kept: Kept = {}
  const first = start(kept)
  assert.deepEqual([first.save, first.found, kept], [null, 'new', {}])
  for (const n of [1, 2, 3]) assert.equal(first.storage.save({ n }), true)
  // The third write moves record 2 aside and drops record 1, so exactly one step back is kept.
  assert.deepEqual(kept, { [KEY]: pack('{"n":3}'), [PREV]: pack('{"n":2}') })
  assert.deepEqual(start(kept).save, { n: 3 })

  const old: Kept = { [KEY]: '{"n":7}' }
  const upgraded = start(old)
  assert.deepEqual([upgraded.save, upgraded.found], [{ n: 7 }, 'ok'])
  upgraded.storage.save({ n: 8 })
  // The plain record moves over as the text it was, without being packed.
  assert.deepEqual(old, { [KEY]: pack('{"n":8}'), [PREV]: '{"n":7}' })
})

test('an unusable record is set aside and never drives out the good copy', () => {
  // In turn: a cut envelope, a cut plain record, two sound envelopes whose content is no usable
  // save, and a foreign text.
  for (const bad of [cut(record(5)), '{"n":5,"userN', pack('null'), pack('{'), 'hello']) {
    const kept: Kept = { [KEY]: bad, [PREV]: record(4) }
    const { save, found, storage } = start(kept)
    assert.deepEqual([save?.n, found], [4, 'prev'], bad)
    assert.deepEqual(kept, { [KEY]: bad, [PREV]: record(4), [SUSPECT]: bad })
    storage.save({ n: 5 })
    // Moving the main record aside as usual would have put the bad text over record 4. The copy
    // therefore stays, and only the main key changes.
    assert.deepEqual(kept, { [KEY]: pack('{"n":5}'), [PREV]: record(4), [SUSPECT]: bad })

    const lost = start({ [KEY]: bad, [PREV]: bad })
    assert.deepEqual([lost.save, lost.found], [null, 'broken'])
  }
})

test('a save that load would refuse is not written', () => {
  const kept: Kept = { [KEY]: record(5) }
  const { storage } = start(kept)
  const circle: { self?: object } = {}
  circle.self = circle
  // The circle cannot be turned into JSON, and null would give the very record that the test above
  // shows being refused. The answer is false, not an exception.
  for (const data of [circle, null, undefined]) assert.equal(storage.save(data as object), false)
  assert.deepEqual(kept, { [KEY]: record(5) })
})

test('a record that the start could not read is set aside by the first write', () => {
  const kept: Kept = { [KEY]: record(5), [PREV]: record(4) }
  // The first two calls fail and a later one reaches the previous copy, so the game goes on from 4
  // although record 5 is sound.
  const older = start(kept, call => call <= 2 && 'throws')
  assert.deepEqual([older.save?.n, older.found], [4, 'prev'])
  // The extra field tells this 5 from the unread one. After two writes neither ordinary key has
  // room for the unread record, so it lasts only because the first write set it aside.
  older.storage.save({ n: 5, other: true })
  older.storage.save({ n: 6 })
  assert.deepEqual(kept, {
    [KEY]: pack('{"n":6}'),
    [PREV]: pack('{"n":5,"other":true}'),
    [SUSPECT]: record(5),
  })
})

test('a new game never takes the place of a save that the start could not read', () => {
  const phones: Kept[] = [
    { [KEY]: record(5) },
    { [KEY]: record(5), [PREV]: record(4) },
    { [PREV]: record(5) },
  ]
  for (const phone of phones) {
    for (const trouble of ['throws', 'does nothing'] as const) {
      const kept = { ...phone }
      let blind = true
      const { save, storage } = start(kept, (_, kind) => blind && kind === 'read' && trouble)
      assert.deepEqual([save, storage.save({ n: 0 })], [null, false])
      blind = false
      // The same module goes on refusing after reading works again: its game began without the
      // record, so writing now would bury what is on the phone.
      assert.deepEqual([storage.save({ n: 1 }), storage.save({ n: 2 }), kept], [false, false, phone])
    }
  }
})

test('a write counts only when it reads back, and a storage that cuts every write keeps one whole record', () => {
  for (const trouble of ['throws', 'does nothing', 'keeps half'] as const) {
    const kept: Kept = { [KEY]: record(5), [PREV]: record(4) }
    let full = true
    const { storage } = start(kept, (_, kind) => full && kind === 'write' && trouble)
    // During the trouble only the main key is looked at. What became of the copy beside it shows
    // after the recovery, where it must be record 5, with no trace of 6 or 7.
    assert.deepEqual(
      [storage.save({ n: 6 }), storage.save({ n: 7 }), kept[KEY]],
      [false, false, record(5)],
      trouble,
    )
    full = false
    assert.equal(storage.save({ n: 8 }), true)
    assert.deepEqual(kept, { [KEY]: pack('{"n":8}'), [PREV]: record(5) })
  }
})

test('a storage that has begun to cut leaves the record alone, through restarts, until it is well again', () => {
  const phones: Kept[] = [{ [KEY]: record(5), [PREV]: record(4) }, { [KEY]: record(5) }]
  // Each pair names the calls that are ill at the first save and from the second one on.
  // `includes` looks for the kind within the text, so 'write and read' matches both. With two
  // phones and three kinds of cut this makes 18 runs.
  const courses = [
    ['write', 'write'],
    ['write', 'write and read'],
    ['write and read', 'write and read'],
  ]
  for (const phone of phones) {
    for (const trouble of ['keeps half', 'keeps a head', 'keeps nothing'] as const) {
      for (const [first, later] of courses) {
        const kept = { ...phone }
        let ill = ''
        const restart = () => start(kept, (_, kind) => ill.includes(kind) && trouble).storage
        const storage = restart()
        ill = first
        const answers = [storage.save({ n: 6 })]
        ill = later
        // The second answer comes from the running game, the third from a process started in the
        // middle of the trouble, whose new game must not be written either.
        answers.push(storage.save({ n: 7 }), restart().save({ n: 0 }))
        assert.deepEqual(
          [answers, kept[KEY]],
          [[false, false, false], record(5)],
          `${first}, ${later}: ${trouble}`,
        )
        ill = ''
        // The first process is still alive and saves again. Record 5 becomes the previous copy,
        // since neither 6 nor 7 ever counted as written.
        assert.equal(storage.save({ n: 8 }), true)
        assert.deepEqual([kept[KEY], kept[PREV]], [pack('{"n":8}'), record(5)])
      }
    }
  }
})

test('a storage that is well again takes the save, though it has lost the record meanwhile', () => {
  const kept: Kept = { [KEY]: record(5), [PREV]: record(4) }
  let ill = true
  const { storage } = start(kept, (_, kind) => ill && kind === 'write' && 'keeps half')
  storage.save({ n: 6 })
  // The record vanishes behind the module's back, so a save that insisted on finding the old one
  // first would refuse forever.
  delete kept[KEY]
  ill = false
  assert.deepEqual([storage.save({ n: 7 }), kept[KEY]], [true, pack('{"n":7}')])
})

test('a storage with room for one record only goes on saving, also after a moment of trouble', () => {
  const phones: Record<string, Kept> = {
    'no previous copy': { [KEY]: record(5) },
    'an older, shorter copy': { [KEY]: record(5), [PREV]: '{"n":4}' },
  }
  for (const [name, phone] of Object.entries(phones)) {
    for (const trouble of ['full', 'blind']) {
      const kept = { ...phone }
      let now = ''
      const { storage } = start(kept, (_, kind) => now === 'blind' && kind === 'read' && 'throws')
      // This replaces the host's write after the start. Texts over 16 characters fit under the
      // main key only: the envelope of {"n":6} has 4 + 10 + 9 = 23, so no second copy can be made
      // of it.
      wx.setStorageSync = (key, text) => {
        if (now === 'full' || (key !== KEY && text.length > 16)) throw new Error('no room')
        kept[key] = text
      }
      // Five saves, numbered 6 to 10, with the trouble at the third. Number 8 is refused and 9
      // goes through again, so one failure must not end the saving.
      const answers = ['', '', trouble, '', ''].map((moment, tap) => {
        now = moment
        return storage.save({ n: 6 + tap })
      })
      assert.deepEqual(answers, [true, true, false, true, true], `${name}, ${trouble}`)
      assert.deepEqual(kept, { ...phone, [KEY]: pack('{"n":10}') })
    }
  }
})

test('a start removes the probe that an ended process has left', () => {
  const kept: Kept = { [KEY]: record(5), [PROBE]: record(6) }
  // Loading 5 and not 6 shows that the probe is never taken for a save, even when it holds a whole
  // record.
  assert.deepEqual([start(kept).save?.n, kept], [5, { [KEY]: record(5) }])
})

test('whichever storage call fails and wherever the process ends, the next start finds the newest record', () => {
  const phones: Record<string, Kept> = {
    'a new phone': {},
    'one save': { [KEY]: record(1) },
    'many saves': { [KEY]: record(5), [PREV]: record(4) },
    'an old plain record': { [KEY]: '{"n":5}' },
    'a damaged record': { [KEY]: cut(record(5)), [PREV]: record(4) },
    'a lost record': { [PREV]: record(4) },
  }
  // A missing or unreadable text counts as 0, so for the damaged record the best one is number 4
  // in the previous copy.
  const number = (text = '') => JSON.parse(unpack(text).json || '{"n":0}').n

  for (const [name, phone] of Object.entries(phones)) {
    const best = number(phone[KEY]) ? phone[KEY] : phone[PREV]
    /** Loads and writes three times; from call `end` on nothing arrives any more. */
    const play = (kept: Kept, at: number, trouble: Trouble, end: number) => {
      // The list starts with the best record found on the phone, so when no write arrives whole,
      // that one is still the newest.
      const whole = [best]
      const meet = (call: number) => (call >= end ? 'does nothing' : call === at && trouble)
      const { save, calls, storage } = start(kept, meet, whole)
      // Fewer calls than `end` mean that the load finished while the process was alive, so one
      // failing call must not have cost it the record.
      if (calls() < end) assert.equal(save?.n ?? 0, number(best), `${name}: loading, call ${at} ${trouble}`)
      const playing = save ?? { n: 0 }
      for (let tap = 0; tap < 3; tap++) {
        playing.n++
        storage.save(playing)
      }
      return { newest: number(whole.pop()), total: calls() }
    }

    // A run without any trouble, as no call has the number 0, tells how many calls there are to go
    // through.
    const { total } = play({ ...phone }, 0, 'throws', Infinity)
    for (const trouble of ['throws', 'does nothing', 'keeps half'] as const) {
      for (let at = 1; at <= total; at++) {
        // Every failing call is paired with every later end. With `end` at total + 1, all the
        // calls of an undisturbed run still get through.
        for (let end = at + 1; end <= total + 1; end++) {
          const kept = { ...phone }
          const { newest } = play(kept, at, trouble, end)
          const { save, found } = start(kept)
          const what = `${name}: call ${at} ${trouble}, the end before call ${end}`
          assert.equal(save?.n ?? 0, newest, what)
          // 'prev' is right only where the main key holds nothing readable at that moment.
          if (save) assert.equal(found, number(kept[KEY]) ? 'ok' : 'prev', what)
        }
      }
    }
  }
})

test('a fault in the game puts the save back to its last write, in place', () => {
  const { storage } = start({})
  const save: Record<string, unknown> = { n: 1, list: [1] }
  // Before the first load or write of a record there is nothing to go back to, and the save is
  // left as it is.
  storage.restore(save)
  assert.deepEqual(save, { n: 1, list: [1] })
  storage.save(save)
  Object.assign(save, { n: 2, list: null, half: 'done' })
  storage.restore(save)
  // The test holds on to the same object throughout: changed fields return to their written
  // values, and `half`, which was added later, has to disappear.
  assert.deepEqual(save, { n: 1, list: [1] })
})

test('the random stream goes back with the save, and never starts over for a fault', () => {
  const { storage } = start({})
  const save = { seedDay: '', seedStamp: 0 }
  const seed = refreshDaily(save)
  storage.save(save)
  const first = next()
  storage.restore(save)
  // Going back must not repeat the draw just made, or the same number would come out again after
  // every restore.
  assert.notEqual(next(), first)
  renewDaily(save)
  storage.restore(save)
  // The renewal came after the last write, so restoring undoes it and the seed is again the one
  // that was saved.
  assert.equal(getSeed(), seed)
})
