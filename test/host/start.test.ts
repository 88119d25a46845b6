// What the start-up makes of the record that it finds.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { SCHEMA_VERSION } from '../../game/core/data'
import { IMMORTALS_MAX } from '../../game/core/zhutian'
import { KEY, PREV_KEY, SUSPECT_KEY } from '../../game/utils/storage'
import { climbed } from '../climbed'
import { master } from '../disciples'
import { times } from '../fixtures'
import { saveWith, startGame } from './index'

// The save's last day lies three days before the start's own day, 20260304, yet daoLin is expected
// to rise by a single step of 16, the same step that a gap of one day gives further down, where 50
// becomes 66.
test('an old save is upgraded, settled and stored before the first frame', () => {
  const game = startGame({
    save: {
      v: 4,
      userName: '云栖子',
      nameReset: undefined,
      equipBag: 'A1A0,2',
      realtime: { lastDaily: '20260301' },
      tianShenQi: { date: '20260301' },
      xiuWei: { acLev: 35 },
    },
  })
  // Nothing is asked of the game between the start and this read, so the upgrade has to be in the
  // record already.
  const { v, equipBag, usedTime, tianShenQi, userName, nameReset } = game.saved()
  assert.deepEqual(
    [v, equipBag, usedTime.daoLin, tianShenQi.date],
    [SCHEMA_VERSION, 'A1A3,2', 16, '20260304'],
  )
  // The save passes nameReset as undefined, and its name comes back replaced, with the mark set to
  // 1. The later saves leave nameReset out and keep 云栖子.
  assert.deepEqual([userName, nameReset], ['岚道友', 1])
})

test('an immortal’s day is settled by its first start only', () => {
  // More disciples ascend than the roll keeps.
  const { zhuTian } = master(10, times(IMMORTALS_MAX + 1, { acLev: 100 }))
  const game = startGame({
    save: { xiuWei: { acLev: 100 }, zongMen: { name: '青云宗' }, tianShenQi: { date: '' }, zhuTian },
  })
  const first = game.saved()
  assert.deepEqual([first.tianShi.date, first.zongMen.xianInit], ['20260304', true])
  assert.equal(first.zhuTian.list.length, IMMORTALS_MAX)
  const second = game.restart().saved()
  // The second start falls on the same day, so settling twice would show as a difference. Only
  // realtime is excused, by taking it from the second save itself.
  assert.deepEqual(second, { ...first, realtime: second.realtime })
})

test('a save that cannot be started is set aside, and the player goes on with the copy before it', () => {
  const unstartable = JSON.stringify(saveWith({ usedTime: undefined }))
  const before = startGame({ save: { userName: '云栖子' } }).restart()
  const { storage } = before.phone
  const copy = storage.get(PREV_KEY)
  // The damage goes under the main key alone, after two sound starts, so the copy under PREV_KEY
  // is there for the next start to fall back on.
  storage.set(KEY, unstartable)
  const game = before.restart({ days: 1, faulty: true })
  game.sees('云栖子', '检测到记录异常，已回退到上一份完好的进度')
  assert.deepEqual([storage.get(SUSPECT_KEY), game.saved().usedTime.daoLin], [unstartable, 16])
  // Whether the fallback has been saved again or not, PREV_KEY may hold only the old copy or the
  // text now under the main key, never the unstartable one.
  assert.ok([copy, storage.get(KEY)].includes(storage.get(PREV_KEY)), 'the good copy stays')

  // Without a copy to fall back on the game begins anew, but the unreadable text is still kept,
  // character for character.
  const alone = startGame({ save: unstartable, faulty: true })
  alone.sees('记录已损坏，已重新开始')
  assert.equal(alone.phone.storage.get(SUSPECT_KEY), unstartable)
  alone.restart({ faulty: false }).sees('岚道友')
})

test('the life that heaven’s warning ends is set aside, and a mere repair sets nothing aside', () => {
  const lives: [acLev: number, damage: object, warning: string][] = [
    [140, { jinXing: { owned: undefined } }, '金性未足（0/28）'],
    [150, {}, '你行邪修之法，触犯天道'], // above the highest realm
  ]
  for (const [acLev, damage, warning] of lives) {
    const game = startGame({ save: { ...climbed(), xiuWei: { acLev }, ...damage } })
    game.sees(warning)
    game.tap('我知道了')
    game.frames(2)
    game.passGreetings()
    const later = game.restart({ days: 1 })
    // Both ordinary keys must already hold the new life at level 0. The ended one, 140 or 150,
    // survives under SUSPECT_KEY only.
    const levels = [KEY, PREV_KEY, SUSPECT_KEY].map(key => later.saved(key).xiuWei.acLev)
    assert.deepEqual(levels, [0, 0, acLev])
  }

  const repaired = startGame({ save: { lingChong: { levels: [9999, 0, 0, 0] } } })
  repaired.sees('灵宠越级')
  assert.equal(repaired.phone.storage.has(SUSPECT_KEY), false)
})

test('a damaged login record or dao age costs no save', () => {
  // Without a readable last day nothing is added. With it, the text '50' has to count as a number:
  // 50 + 16 = 66, where joining texts would give 5016.
  const cases: [damage: object, daoLin: number][] = [
    [{ realtime: 7, stats: 'x' }, 0],
    [{ realtime: { lastDaily: '20260303' }, usedTime: { daoLin: '50' } }, 66],
  ]
  for (const [damage, daoLin] of cases) {
    const { userName, realtime, usedTime } = startGame({ save: { userName: '云栖子', ...damage } }).saved()
    assert.deepEqual([userName, realtime.lastDaily, usedTime.daoLin], ['云栖子', '20260304', daoLin])
  }
})

test('equipment that cannot be read is not worn', () => {
  for (const usingEquip of [undefined, [7, null, {}]]) {
    const game = startGame({ save: { userName: '云栖子', usingEquip: usingEquip as never } })
    game.sees('云栖子')
    assert.deepEqual(game.saved().usingEquip, ['xxxx', 'xxxx', 'xxxx', 'xxxx'])
  }
})

test('a start on which the storage cannot be read leaves the save to the next one', () => {
  for (const host of ['mini', 'shell'] as const) {
    const played = startGame({ save: { userName: '云栖子' }, host })
    const { storage } = played.phone
    // The entries are copied while reading still works. Two blind starts in a row must then leave
    // them as they are, order included.
    const kept = [...storage]
    storage.read = () => assert.fail('the storage refuses to read')
    played.restart().restart()
    assert.deepEqual([...storage], kept, host)
    // The failing read was an own property laid over the storage's method, so deleting it brings
    // the method back.
    Reflect.deleteProperty(storage, 'read')
    played.restart().sees('云栖子')
  }
})

test('only a browser has other pages: elsewhere the running game is the save', () => {
  for (const host of ['mini', 'shell'] as const) {
    const game = startGame({ save: { userName: '云栖子', xiuWei: { acLev: 1 } }, host })
    // Another player's save is slipped under the running game. If the game read it back on the
    // tap, the name would turn into 远客.
    game.phone.storage.set(KEY, JSON.stringify(saveWith({ userName: '远客' })))
    game.tap('每日悟道')
    assert.equal(game.saved().userName, '云栖子', host)
  }
})
