// What a fault in the game leaves behind: nothing half-done, a short message, and a player who plays on.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Save } from '../../game/core/save'
import type * as Confirm from '../../game/overlay/confirm'
import type * as ScreenModule from '../../game/screen'
import type * as Guard from '../../game/ui/guard'
import type * as Router from '../../game/ui/router'
import type * as Runtime from '../../game/ui/runtime'
import { type Game, type Part, startGame } from './index'

const MESSAGE = '方才出了差错，进度安然无恙'

/** Errors that the console was told, without the canvas's own complaints about the frame that broke off. */
const told = (game: Game) => game.faults.filter(fault => fault.startsWith('Error'))

/** A running game in the shell, whose module system hands out the game's own modules. */
function open(save: Part<Save> = {}) {
  // `save` is spread last, so a test may override even the name that `assertSound` later looks
  // for. `faulty` keeps the steps from failing on the faults these tests provoke.
  const game = startGame({ save: { userName: '云栖子', ...save }, host: 'shell', faulty: true })
  const load = <T>(key: string) => game.run.realm.__wxRequire(key) as T
  const { Screen, button, refresh, store } = load<typeof ScreenModule>('screen.js')
  store() // with the records that the main screen's readers have made
  const G = load<typeof Runtime>('ui/runtime.js').get() ?? assert.fail('no runtime')
  const { push } = load<typeof Router>('ui/router.js')
  const { guard } = load<typeof Guard>('ui/guard.js')
  return {
    game,
    G,
    push,
    guard,
    Screen,
    button,
    refresh,
    store,
    confirm: load<typeof Confirm>('overlay/confirm.js'),
  }
}

/** Half of an action. */
function breakOff(save: Save): never {
  // All three changes are easy to recognise if they survive: an absurd number, an emptied name and
  // a missing record. The throw follows them, so whoever catches it holds a save that is already
  // spoilt.
  save.usedPoint = -1e9
  save.userName = ''
  delete (save as Partial<Save>).xingKong
  throw new Error('half-way')
}

/**
 * `save` must be the object taken before the fault, since it is compared by identity. The message
 * is looked for first, because the wait further down lets it run out.
 */
function assertSound({ game, G }: ReturnType<typeof open>, save: Save): void {
  game.sees(MESSAGE, '云栖子')
  assert.equal(G.save, save, 'everybody still holds the same save')
  // The round trip through JSON turns the live save into plain data, as the stored one is; strict
  // `deepEqual` also compares prototypes and tells an undefined field from a missing one.
  assert.deepEqual(JSON.parse(JSON.stringify(G.save)), game.saved())
  assert.equal(game.saved().userName, '云栖子')
  assert.equal(told(game).length, 1)
  game.wait(3000)
  game.enter('机缘流水')
  game.sees('暂无流水记录')
}

test('a picture that cannot be drawn costs its frames, not the game', () => {
  let broken = true
  const createImage = () => ({
    width: 10,
    height: 10,
    onload: null as (() => void) | null,
    onerror: null,
    // A getter, so that flipping the variable mends pictures that were created long before.
    get broken() {
      return broken
    },
    // Loading is reported at once, within the assignment; `onload` has to be set before `src` to
    // be called.
    set src(_path: string) {
      this.onload?.()
    },
  })
  const game = startGame({ save: {}, wx: { createImage }, faulty: true })
  game.frames(30)
  assert.equal(told(game).length, 1, 'told once, not in every frame')
  game.seesNot('岚道友')

  broken = false
  game.frames()
  // Emptied only after a good frame, in place, because the host writes to this same array. From
  // here on a single entry fails the test.
  game.faults.length = 0
  game.enter('机缘流水')
  game.sees('暂无流水记录')
  assert.deepEqual(game.faults, [])
})

test('a hunt that fails after the payment costs nothing, and the next one goes through', () => {
  const { game, G } = open({ xiuWei: { acLev: 35 }, jiaoYiJin: 1e6 })
  game.enter('觅仙缘')
  const before = game.saved()
  // The counters come last in a hunt: the payment and the find are in the save by then.
  Object.freeze(G.save.stats)
  game.tap(/^寻宝（/)
  game.sees(MESSAGE, '机缘 1000000')
  assert.deepEqual(game.saved(), before)

  // Nothing here thaws `stats`, and a frozen object stays frozen. The second hunt can be counted
  // only if the save holds another object there by now.
  game.wait(3000)
  game.tap(/^寻宝（/)
  const { stats, usedPoint, jiYuanLiuShui } = game.saved()
  assert.ok(usedPoint > 0)
  // The flow record is a JSON text inside the save, hence the second parse. A remnant of the first
  // hunt would make one of the numbers 2.
  assert.deepEqual([stats.xunbao, JSON.parse(jiYuanLiuShui).length], [1, 1])
  game.sees(`机缘 ${1e6 - usedPoint}`)
})

test('a button of a confirm dialog that fails changes nothing and leaves no dialog behind', () => {
  const opened = open()
  const { game, G, confirm } = opened
  const { save } = G
  // The second dialog opens before the failure, so closing just the one that was tapped would
  // leave it standing.
  const onOk = () => {
    confirm.show(G, { title: '二问' })
    breakOff(save)
  }
  confirm.show(G, { title: '一问', onOk })
  // `tap` looks among the texts already drawn, so the dialog needs a frame first.
  game.frames()
  game.tap('确定')
  game.seesNot('一问', '二问')
  assertSound(opened, save)
})

test('an answer of the host’s dialog that fails changes nothing', () => {
  const opened = open()
  const { game, G, guard } = opened
  const { save } = G
  game.run.realm.wx.showModal({ title: '道号', editable: true, success: guard(() => breakOff(save)) })
  game.answer('青云')
  assertSound(opened, save)
})

test('nobody is left on a screen that cannot be entered', () => {
  const opened = open()
  const { game, G, push, confirm, Screen } = opened
  const { save } = G
  Screen({ name: 'broken', refresh: () => breakOff(save), blocks: () => [] })
  confirm.show(G, { onOk: () => push('broken') })
  game.frames()
  game.tap('确定')
  assert.equal(G.scene, 'index')
  assertSound(opened, save)
})

test('the way back from such a screen writes nothing that it has half done', () => {
  const opened = open()
  const { game, G, push, guard, Screen, store } = opened
  // Entering this screen writes the save. If the way back ran `entered` before the save was
  // restored, the emptied name would land in storage, which is why the stored name is checked as
  // well.
  Screen({ name: 'writing', entered: store, blocks: () => [] })
  Screen({ name: 'broken', refresh: breakOff, blocks: () => [] })
  push('writing')
  guard(push)('broken')
  assert.deepEqual([G.scene, G.save.userName, game.saved().userName], ['writing', '云栖子', '云栖子'])
})

test('a page that cannot be laid out says so, leaves no old button behind, and keeps its way back', () => {
  const { game, push, Screen, button, refresh } = open()
  let broken = false
  // `broken` is read at each layout: the page first stands with its button, then fails on the next
  // `refresh`.
  Screen({ name: 'new', title: '新屏', blocks: save => (broken ? breakOff(save) : button('旧钮', null)) })
  push('new')
  game.frames()
  broken = true
  refresh()
  game.frames(5)
  game.sees(MESSAGE)
  game.seesNot('旧钮')
  assert.equal(told(game).length, 2, 'tried twice, not in every frame')
  game.wait(3000)
  game.tap('‹ 返回')
  game.sees('云栖子')
})

test('the back key leads home even when the main screen fails on the way', () => {
  const { game, G } = open()
  game.enter('协议与声明')
  const { xiuWei } = G.save
  Object.assign(G.save, { xiuWei: null })
  // Without a back key the optional call would give undefined, so comparing with true also proves
  // that the host has one.
  assert.equal(game.run.backKey?.(), true, 'the shell stays in the game')
  game.frames()
  assert.equal(G.scene, 'index')
  game.sees(MESSAGE, '协议与声明')
  assert.deepEqual(JSON.parse(JSON.stringify(G.save.xiuWei)), JSON.parse(JSON.stringify(xiuWei)))
})

test('a record that the main screen cannot read costs only the part that shows it', () => {
  const { game, G, refresh } = open()
  // Neither member can be called, so turning this object into a string or a number throws a
  // TypeError, while merely holding it does no harm.
  Object.assign(G.save.xiuWei, { xiuWei: { toString: 0, valueOf: 0 } })
  refresh()
  game.frames()
  // `told` would pass over an entry that begins with "TypeError", so all the faults are searched.
  assert.match(game.faults.join(), /TypeError/)
  game.sees('云栖子')
  game.seesNot('修为: ')
  game.wait(3000)
  game.enter('机缘流水')
  game.sees('暂无流水记录')
})

test('an overlay that cannot be drawn does not lock its screen', () => {
  const { game, push, Screen } = open()
  let showing = true
  const layer = {
    isShowing: () => showing,
    handleTouch: () => true,
    render(ctx: CanvasRenderingContext2D) {
      if (!showing) return
      // The shift is left in place by the throw. Unless the drawing state is restored, what is
      // drawn next lands 1000 to the right, out of sight.
      ctx.translate(1000, 0)
      throw new Error('no picture')
    },
    // While it shows, the layer takes every touch. The tap on the way back gets through only once
    // the layer has been hidden.
    hide() {
      showing = false
    },
  }
  const title = () => '新屏'
  Screen({ name: 'new', title, layers: [layer], blocks: () => [] })
  push('new')
  game.frames(2)
  game.sees('新屏')
  game.tap('‹ 返回')
  game.sees('云栖子')
  assert.equal(told(game).length, 1)
})
