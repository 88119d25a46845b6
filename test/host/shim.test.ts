// The host interface that the page brings for the Android shell and for browsers.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Bridge } from '../../game/host/bridge'
import { Clock } from './clock'
import { startGame } from './index'
import { type CanvasElement, Page, type PageElement, type PageOptions } from './page'
import { Phone } from './phone'

const WIDTH = 390
const HEIGHT = 844

/**
 * Each page gets a new phone, so no storage or clipboard carries over between tests. The clock
 * starts at a fixed 1,000,000, which later turns up in time stamps and in the name of a downloaded
 * picture.
 */
function openPage(options: PageOptions = {}): Page {
  return new Page(new Phone({ width: WIDTH, height: HEIGHT }), new Clock(1_000_000), [], options)
}

/** Results come from the page's own world; a copy compares by its fields alone. */
const copy = <T>(value: T): T => structuredClone(value)

/** Collects the callbacks of an operation in the order in which they run. */
function callbacks() {
  // The three callbacks write into one list, so a comparison covers their order and number as well
  // as their results. Each result is copied when it arrives, and later changes to it leave the
  // list alone.
  const calls: [string, unknown][] = []
  const note = (name: string) => (result: unknown) => calls.push([name, copy(result)])
  return { calls, success: note('success'), fail: note('fail'), complete: note('complete') }
}

/** What must have been called for an operation that ended with this record. */
const ended = (how: 'success' | 'fail', result: object) => [
  [how, result],
  ['complete', result],
]

/**
 * The returned function has the type never, so it can stand in for a callback or bridge method of
 * any return type.
 */
const raise = (message: string) => (): never => {
  throw new Error(message)
}

test('the first canvas is the page’s, later ones are off the page', () => {
  const page = openPage()
  const { wx } = page.window
  const main = wx.createCanvas() as unknown as CanvasElement
  assert.equal(main, page.canvas)
  // The page's canvas element starts at 300 by 150, so these numbers show that createCanvas has
  // given it the window's size.
  assert.deepEqual([main.width, main.height], [WIDTH, HEIGHT])
  assert.deepEqual({ ...main.style }, { width: '390px', height: '844px', left: '0px', top: '0px' })

  const other = wx.createCanvas() as unknown as CanvasElement
  assert.notEqual(other, page.canvas)
  assert.equal(other.parent, undefined)
  assert.deepEqual([other.width, other.height], [WIDTH, HEIGHT])
})

test('a page without its canvas says so, and may bring it later', () => {
  const page = openPage({ withoutCanvas: true })
  const { wx } = page.window
  const taps: number[] = []
  // The page has no canvas at this moment, so the listener can only be remembered. Neither its
  // return nor createCanvas binds it; the onTouchEnd below does, and exactly once, as the single
  // tap at the end shows.
  wx.onTouchStart(event => taps.push(event.timeStamp))
  assert.throws(() => wx.createCanvas(), /wx-shim: 未找到主屏画布.*<canvas id="game">/)
  page.onPage = true
  assert.equal(wx.createCanvas(), page.canvas)
  page.canvas.fire('touchstart', { touches: [], changedTouches: [] })
  assert.equal(taps.length, 0, 'a listener of before the canvas is bound with the next one')
  wx.onTouchEnd(() => {})
  page.canvas.fire('touchstart', { touches: [], changedTouches: [] })
  assert.equal(taps.length, 1)
})

test('the window is measured once, and a page that reports nothing counts as a common phone', () => {
  const size = { clientWidth: 0, clientHeight: 0, innerWidth: 0, innerHeight: 0 }
  // The rows go down the order of preference: the document's size wins over a window of 1 by 1,
  // zeros there give way to the window's 360 by 640, and zeros everywhere end at 375 by 812.
  for (const [reported, w, h] of [
    [{ clientWidth: 412, clientHeight: 915, innerWidth: 1, innerHeight: 1 }, 412, 915],
    [{ ...size, innerWidth: 360, innerHeight: 640 }, 360, 640],
    [size, 375, 812],
  ] as const) {
    const page = openPage({ size: { ...reported } })
    const { wx } = page.window
    const info = {
      windowWidth: w,
      windowHeight: h,
      screenWidth: w,
      screenHeight: h,
      statusBarHeight: 0,
      pixelRatio: 3,
      platform: 'android',
      system: 'Android',
      deviceOrientation: 'portrait',
      safeArea: { left: 0, top: 0, right: w, bottom: h, width: w, height: h },
    }
    assert.deepEqual(copy(wx.getWindowInfo()), info)
    // Both values change after the first reading. The second call must still give the old record,
    // so the size that the game lays itself out for stays the same while it runs.
    page.realm.document.documentElement.clientWidth = 999
    page.realm.devicePixelRatio = 1
    assert.deepEqual(copy(wx.getSystemInfoSync()), info)
  }
})

test('touches reach the game in canvas pixels, also through a failing listener', () => {
  const page = openPage()
  const { wx } = page.window
  const seen: [string, HostTouchEvent][] = []
  // The throwing listener and the undefined one are registered first, so the recording one behind
  // them hears an event only if neither stops the round.
  wx.onTouchStart(raise('a broken listener'))
  wx.onTouchStart(undefined as never)
  wx.onTouchStart(event => seen.push(['start', copy(event)]))
  wx.onTouchMove(event => seen.push(['move', copy(event)]))
  wx.onTouchEnd(event => seen.push(['end', copy(event)]))
  wx.createCanvas()
  // The canvas now lies 20 below the window's top, so a finger at clientY 120 must arrive as y
  // 100. The left edge is 0 and x stays 30.
  page.canvas.top = 20

  const finger = { identifier: 7, clientX: 30, clientY: 120 }
  const point = { identifier: 7, x: 30, clientX: 30, pageX: 30, y: 100, clientY: 100, pageY: 100 }
  const down = { touches: [point], changedTouches: [point], timeStamp: 1_000_000 }
  // A cancelled touch reaches the game as an ordinary end, so no finger stays down for it. It is
  // also the one type whose default handling is left to the page.
  for (const [type, touches, kind, event, stopped] of [
    ['touchstart', [finger], 'start', down, true],
    ['touchmove', [finger], 'move', down, true],
    ['touchend', [], 'end', { ...down, touches: [] }, true],
    ['touchcancel', [], 'end', { ...down, touches: [] }, false],
  ] as const) {
    const { prevented } = page.canvas.fire(type, { touches, changedTouches: [finger] })
    // Taking the events out with splice starts each row with an empty list, so an event delivered
    // twice would fail here.
    assert.deepEqual(seen.splice(0), [[kind, event]], type)
    assert.equal(prevented, stopped, type)
  }
  // This event is sent to the window, not to the canvas: the menu of a long press is suppressed
  // for the whole page.
  assert.ok(page.fire('contextmenu').prevented)
})

test('a mouse is one finger, down only while its main button is', () => {
  const page = openPage()
  const { wx } = page.window
  const seen: string[] = []
  for (const kind of ['Start', 'Move', 'End'] as const) {
    wx[`onTouch${kind}`](({ changedTouches: [{ clientX, clientY }], touches }) =>
      seen.push(`${kind} ${clientX},${clientY} ${touches.length}`),
    )
  }
  // Button 0 is the main one and 2 the right one. The y is 5 throughout, so the x alone tells
  // which event came through.
  const at = (clientX: number, button = 0) => ({ clientX, clientY: 5, button })
  // A move before any press and a whole click of the right button must leave no trace. After the
  // main press, move and release are sent to the window, so that a drag which leaves the canvas
  // still ends. The last number in each record counts the fingers still down: 1 during the press,
  // 0 at its end.
  page.fire('mousemove', at(1))
  page.canvas.fire('mousedown', at(2, 2))
  page.fire('mouseup', at(2, 2))
  page.canvas.fire('mousedown', at(3))
  page.fire('mousemove', at(4))
  page.fire('mouseup', at(5))
  page.fire('mousemove', at(6))
  assert.deepEqual(seen, ['Start 3,5 1', 'Move 4,5 1', 'End 5,5 0'])
})

test('storage keeps texts and survives a page that refuses it', () => {
  const page = openPage()
  const { wx } = page.window
  // A key that was never written reads as an empty text, where the browser's own storage gives
  // null.
  assert.equal(wx.getStorageSync('never'), '')
  wx.setStorageSync('n', 12 as never)
  assert.equal(wx.getStorageSync('n'), '12')
  // A refused write passes without an exception and leaves the old '12' in place.
  page.phone.storage.spoil('write', 'refuse')
  wx.setStorageSync('n', 'lost')
  assert.equal(wx.getStorageSync('n'), '12')
  wx.removeStorageSync('n')
  assert.equal(wx.getStorageSync('n'), '')
  wx.setStorageSync('n', '1')
  // With reading refused, the stored '1' looks to the game just like a missing key.
  page.phone.storage.spoil('read', 'refuse')
  assert.equal(wx.getStorageSync('n'), '')
})

test('a canvas exports as a PNG; a picture that the page does not give is a failure', () => {
  const page = openPage()
  const canvas = page.window.wx.createCanvas() as unknown as CanvasElement
  // The list is returned straight after the call, so the comparisons also require the callbacks to
  // run before toTempFilePath returns.
  const exported = () => {
    const { calls, ...options } = callbacks()
    canvas.toTempFilePath(options)
    return calls
  }
  assert.deepEqual(
    exported(),
    ended('success', { tempFilePath: 'data:image/png;base64,1', errMsg: 'canvasToTempFilePath:ok' }),
  )
  // The test canvas throws when it is tainted, and the text of that error must end up in errMsg.
  canvas.tainted = true
  assert.deepEqual(exported(), ended('fail', { errMsg: 'canvasToTempFilePath:fail tainted canvas' }))
  canvas.tainted = false
  // An empty canvas does not throw: it gives the bare 'data:,', which the layer has to recognise
  // as a failure by itself.
  canvas.width = 0
  assert.deepEqual(exported(), ended('fail', { errMsg: 'canvasToTempFilePath:fail empty picture' }))
})

test('a module is one instance, whatever path leads to it', () => {
  const page = openPage()
  const { window } = page
  const runs: string[] = []
  const define = (path: string, ...requests: string[]) =>
    window.__wxDefineModule(
      path,
      (
        module: { exports: object },
        _exports: object,
        require: (path: string) => unknown,
        file: string,
        dir: string,
      ) => {
        // Each module notes its run before it asks for others, so the list shows the order in
        // which modules start.
        runs.push(`${file} in ${dir}`)
        // The module replaces its exports object instead of filling it, so require must hand out
        // what module.exports holds after the run. Through map, require also receives an index and
        // the array, which it has to ignore.
        module.exports = { key: file, got: requests.map(require) }
      },
    )
  assert.equal(define('./core\\data.js'), 'core/data.js')
  define('/x.js')
  // The first, second and fourth requests all lead to core/data.js. The third climbs one step more
  // than there are folders, stops at the root and finds x.js. The last names a module that is
  // defined only afterwards, which works because requests are resolved when the module runs.
  define('scenes/a.js', '../core/data', './../core/./data.js', '..\\..\\x', '/core/data', './b')
  define('scenes/b.js')

  const { got } = window.require('./scenes/a') as { got: unknown[] }
  const data = window.__wxRequire('core/data')
  assert.deepEqual([got[0] === data, got[1] === data, got[3] === data], [true, true, true])
  assert.equal(got[2], window.require('./x'))
  // Defining runs nothing, and each module appears once, although core/data is asked for four
  // times and x twice.
  assert.deepEqual(runs, [
    'scenes/a.js in scenes',
    'core/data.js in core',
    'x.js in ',
    'scenes/b.js in scenes',
  ])
  assert.equal(window.module.exports, window.exports)
  assert.throws(
    () => window.require('./v1.2/data'),
    /模块读取失败 v1\.2\/data（/,
    'a dot in a folder counts as an ending',
  )
})

test('modules in a circle see what has been exported so far; a failed module runs again', () => {
  // In the files, a text is what the server delivers and a number is the status with which it
  // refuses.
  const files: Record<string, string | number> = {
    'a.js': 'exports.early = 1; exports.b = require("./b"); exports.late = 2',
    'b.js': 'exports.seen = Object.keys(require("./a"))',
    'shaky.js': 'exports.runs = (exports.runs || 0) + 1; if (exports.runs < 2) throw new Error("not yet")',
    'gone.js': 404,
    'empty.js': '',
  }
  const page = openPage({ files })
  const { require } = page.window
  // The module a exports early and then asks for b, which asks for a again. It gets the unfinished
  // exports instead of an endless circle, so b sees the key early but not yet b or late.
  assert.deepEqual(copy(require('./a')), { early: 1, b: { seen: ['early'] }, late: 2 })
  assert.throws(() => require('./shaky'), /^Error: wx-shim: 模块执行失败 shaky\.js —— not yet$/)
  // The first run sets runs to 1 and throws. The second starts with the same exports object, finds
  // 1 there and makes it 2, so what a failed run has exported is kept.
  assert.deepEqual(copy(require('./shaky')), { runs: 2 })
  assert.deepEqual(page.reads, ['a.js', 'b.js', 'shaky.js'], 'each text is read once')
  assert.throws(() => require('./gone'), /模块读取失败 gone\.js（HTTP 404）/)
  assert.throws(() => require('./none'), /模块读取失败 none\.js（network error）/)
  // The server answers this one with status 200, so only the empty text shows that something is
  // wrong.
  assert.throws(() => require('./empty'), /模块内容为空 empty\.js/)
})

test('the shell’s input dialogs may be answered in any order, each once', () => {
  const shown: string[] = []
  const page = openPage({ bridge: { showInput: json => shown.push(json) } })
  const { wx, __wxModalResult: result } = page.window
  const [first, second, third] = [callbacks(), callbacks(), callbacks()]
  wx.showModal({ editable: true, title: '改名', content: '旧名', placeholderText: '新名', ...first })
  wx.showModal({ editable: true, ...second })
  wx.showModal({ editable: true, ...third })
  // The shell receives one JSON text, compared literally here: ids are texts counted from 1, and
  // fields that the caller left out arrive as empty texts.
  assert.deepEqual(shown.slice(0, 2), [
    '{"id":"1","title":"改名","content":"旧名","hint":"新名"}',
    '{"id":"2","title":"","content":"","hint":""}',
  ])
  const answer = (confirm: boolean, content: string) =>
    ended('success', { confirm, cancel: !confirm, content, errMsg: 'showModal:ok' })
  // The id comes back as a number although it went out as a text, and the content is left out.
  // Both must do: the second dialog gets its answer with an empty text, while the first goes on
  // waiting.
  result(2, true)
  assert.deepEqual([first.calls, second.calls], [[], answer(true, '')])
  result('1', true, '青云')
  // An answer uses up its dialog, so a second one for id 1 changes nothing, and neither does one
  // for an id that was never given out.
  result('1', false, '晚了')
  result('9', true, '没问过')
  // A cancelled dialog also ends in success; the caller tells the two apart by confirm and cancel.
  result('3', false, '不改')
  assert.deepEqual(
    [first.calls, second.calls, third.calls],
    [answer(true, '青云'), answer(true, ''), answer(false, '不改')],
  )
})

test('an input dialog that the shell cannot open is cancelled, once', () => {
  const page = openPage({ bridge: { showInput: raise('no window') } })
  const { calls, ...options } = callbacks()
  page.window.wx.showModal({ editable: true, content: '旧名', ...options })
  const cancelled = ended('success', {
    confirm: false,
    cancel: true,
    content: '旧名',
    errMsg: 'showModal:ok',
  })
  assert.deepEqual(calls, cancelled)
  // The failed dialog must no longer be waiting: a late answer to its id would otherwise call the
  // same callbacks a second time.
  page.window.__wxModalResult('1', true, '青云')
  assert.deepEqual(calls, cancelled)
})

test('without the shell the page’s own dialogs ask, and answer a moment later', () => {
  // An empty text is an answer and counts as confirmed, while null means cancelled and gives back
  // the old content. Without editable the page has just one text to show, so title and content are
  // joined by a line break, and the content returned is the one passed in.
  for (const [options, answer, asked, confirm, content] of [
    [{ editable: true, title: '改名', content: '旧名' }, '青云', ['改名', '旧名'], true, '青云'],
    [{ editable: true, title: '改名', content: '旧名' }, '', ['改名', '旧名'], true, ''],
    [{ editable: true, title: '改名', content: '旧名' }, null, ['改名', '旧名'], false, '旧名'],
    [{ title: '提示', content: '可否' }, 'ok', ['提示\n可否'], true, '可否'],
    [{ title: '提示' }, null, ['提示'], false, ''],
  ] as const) {
    const page = openPage()
    page.answers = [answer]
    const { calls, ...listeners } = callbacks()
    page.window.wx.showModal({ ...options, ...listeners })
    // The page's dialog has been shown and answered by now, yet no callback has run. They come
    // only when the clock moves on, so the caller's code after showModal runs first, as it does
    // with the shell.
    assert.deepEqual([page.asked, calls], [[asked], []])
    page.clock.pass(100)
    assert.deepEqual(
      calls,
      ended('success', { confirm, cancel: !confirm, content, errMsg: 'showModal:ok' }),
      JSON.stringify(options),
    )
  }
})

test('each service of the phone reports how it ended', () => {
  type Case = [
    operation:
      | 'setClipboardData'
      | 'getClipboardData'
      | 'saveImageToPhotosAlbum'
      | 'exportSaveFile'
      | 'setStatusBarVisible',
    options: object,
    bridge: Partial<Bridge> | null,
    how: 'success' | 'fail',
    result: { status?: string; data?: string; because?: string },
  ]
  // One list collects the arguments from all rows, in the order of the rows. Only bridge methods
  // made by take write to it.
  const passed: unknown[][] = []
  const take =
    <T>(answer?: T) =>
    (...args: unknown[]) => {
      passed.push(args)
      return answer as T
    }
  // An empty bridge is a shell that lacks the method, which makes most operations fail with
  // 'bridge missing'; null is a browser, where an export turns into a download. Reading the
  // clipboard ends in success with an empty text whatever goes wrong. For an export,
  // 'need-permission' is a success too, and the caller has to look at status.
  const cases: Case[] = [
    ['setClipboardData', { data: 'QK' }, { setClipboard: take() }, 'success', {}],
    ['setClipboardData', {}, { setClipboard: take() }, 'success', {}],
    ['setClipboardData', {}, {}, 'fail', { because: 'bridge missing' }],
    ['setClipboardData', {}, { setClipboard: raise('denied') }, 'fail', { because: 'denied' }],
    ['getClipboardData', {}, { getClipboard: () => 'QK' }, 'success', { data: 'QK' }],
    ['getClipboardData', {}, { getClipboard: () => null }, 'success', { data: '' }],
    ['getClipboardData', {}, { getClipboard: raise('denied') }, 'success', { data: '' }],
    ['getClipboardData', {}, null, 'success', { data: '' }],
    ['saveImageToPhotosAlbum', { filePath: 'data:x' }, { saveImage: take() }, 'success', {}],
    ['saveImageToPhotosAlbum', {}, { saveImage: raise('full') }, 'fail', { because: 'full' }],
    ['exportSaveFile', { text: 'QK' }, { exportSaveFile: take('ok') }, 'success', { status: 'ok' }],
    [
      'exportSaveFile',
      { fileName: 'a.txt' },
      { exportSaveFile: take('need-permission') },
      'success',
      { status: 'need-permission' },
    ],
    ['exportSaveFile', {}, { exportSaveFile: () => 'fail' }, 'fail', { status: 'fail', because: 'fail' }],
    ['exportSaveFile', {}, { exportSaveFile: raise('full') }, 'fail', { status: 'fail', because: 'full' }],
    ['exportSaveFile', {}, {}, 'fail', { status: 'fail', because: 'bridge missing' }],
    ['exportSaveFile', {}, null, 'success', { status: 'downloaded' }],
    [
      'setStatusBarVisible',
      { visible: true },
      { setStatusBarVisible: take('ok') },
      'success',
      { status: 'ok' },
    ],
    [
      'setStatusBarVisible',
      {},
      { setStatusBarVisible: () => 'no' },
      'fail',
      { status: 'fail', because: 'no' },
    ],
    ['setStatusBarVisible', {}, {}, 'fail', { status: 'fail', because: 'bridge missing' }],
  ]
  // The reason is taken out of the expected record, because it appears only within errMsg: because
  // 'full' gives 'exportSaveFile:fail full'.
  for (const [operation, options, bridge, how, { because, ...fields }] of cases) {
    const { calls, ...listeners } = callbacks()
    // The operation is called apart from wx, so it must not rely on `this`.
    const run = openPage({ bridge }).window.wx[operation] as (options: object) => void
    run({ ...options, ...listeners })
    const errMsg = because ? `${operation}:fail ${because}` : `${operation}:ok`
    assert.deepEqual(calls, ended(how, { ...fields, errMsg }), `${operation} ${JSON.stringify(options)}`)
  }
  // These are the arguments as the bridge got them, with the defaults filled in: no data or text
  // becomes an empty text, and an export without a name is called veyra_save.txt.
  assert.deepEqual(passed, [['QK'], [''], ['data:x'], ['veyra_save.txt', 'QK'], ['a.txt', ''], [true]])
})

test('a failure in the caller’s own callback is the caller’s', () => {
  const { wx } = openPage({ bridge: { setClipboard() {} } }).window
  // If the layer took the exception from success for a failure of its own, this would throw an
  // error with other words, and the match on 'mine' would fail.
  const fail = () => assert.fail('the operation itself went well')
  assert.throws(() => wx.setClipboardData({ success: raise('mine'), fail }), /mine/)
})

test('a browser downloads the picture that it cannot put into an album', () => {
  const page = openPage()
  const { calls, ...listeners } = callbacks()
  page.window.wx.saveImageToPhotosAlbum({ filePath: 'data:image/png;base64,1', ...listeners })
  // The test page notes a download only when the link is in the document as it is clicked, so the
  // link must be attached first. The empty body checked below shows that it is removed again. The
  // number in the name is the clock's time.
  assert.deepEqual(page.downloads, [{ name: 'veyra_1000000.png', url: 'data:image/png;base64,1' }])
  assert.deepEqual(calls, ended('success', { status: 'downloaded', errMsg: 'saveImageToPhotosAlbum:ok' }))
  assert.deepEqual(page.body.children, [])
})

test('a preview saves on a long press and closes on a tap', () => {
  const saved: string[] = []
  let full = false
  const bridge = {
    saveImage(path: string) {
      if (full) throw new Error('full')
      saved.push(path)
    },
  }
  const page = openPage({ bridge })
  const { wx } = page.window
  // The layer is looked up anew each time, since a preview may have been replaced or closed in
  // between.
  const layer = () => page.body.children[0] as PageElement | undefined
  const press = (ms: number, end = 'touchend') => {
    layer()?.fire('touchstart')
    page.clock.pass(ms)
    layer()?.fire(end)
    page.clock.pass(0)
  }

  wx.previewImage({ urls: [] })
  assert.equal(layer(), undefined)
  wx.previewImage({ urls: ['//images/a.png', 'images/b.png'] })
  // The current picture wins over the list, and its leading slash is dropped, so that the path is
  // read from beside the page.
  wx.previewImage({ current: '/images/c.png', urls: ['images/a.png'] })
  assert.equal(page.body.children.length, 1, 'a second preview replaces the first')
  const [picture] = layer()!.children
  assert.equal(picture.src, 'images/c.png')
  assert.deepEqual(layer()!.texts, ['长按图片保存到相册 · 点击关闭'])

  // One millisecond less than 600 is still a short press.
  press(599)
  // The movement after 300 ms must stop the timer for good, so another 600 ms pass before the
  // check that nothing was saved.
  press(300, 'touchmove')
  page.clock.pass(600)
  assert.deepEqual(saved, [], 'neither a short press nor a moving one saves')

  press(600)
  assert.deepEqual(
    layer()!.texts,
    ['保存失败', '长按图片保存到相册 · 点击关闭'],
    'the picture has not loaded yet',
  )
  // A browser may send a click after the finger lifts. Following a long press it must be
  // swallowed, or the preview would vanish together with its tip.
  layer()!.click()
  assert.ok(layer(), 'the tap that ends a long press does not close')
  // The test's element never loads anything, so the sizes of a loaded picture are set by hand.
  Object.assign(picture, { naturalWidth: 300, naturalHeight: 200 })
  press(600)
  // One entry after two long presses: the earlier one failed before it reached the shell.
  assert.equal(saved.length, 1)
  assert.equal(layer()!.texts[0], '已保存到相册')
  page.clock.pass(1500)
  assert.equal(layer()!.texts.length, 1, 'the tip goes')
  // From here on the shell itself throws, and the player must see the same tip as for a picture
  // that has not loaded.
  full = true
  press(600)
  assert.equal(layer()!.texts[0], '保存失败')

  // The last press was a long one. This short one has to clear its mark, or the click that follows
  // would be swallowed too.
  press(100)
  layer()!.click()
  assert.equal(layer(), undefined)
})

test('the back key closes a preview, else goes back one scene, else leaves the app', () => {
  const page = openPage({ bridge: { saveImage: () => assert.fail('the press was cut short') } })
  const { wx, __wxOnBack: back, __wxDefineModule: define } = page.window
  // False tells the shell that the page had no use for the key. Before the router module is
  // defined, the call must give this answer and not throw.
  assert.equal(back(), false, 'no router yet')
  let depth = 2
  define('ui/router.js', (_module: object, exports: { back?: () => boolean }) => {
    // The old depth decides and is then lowered: at 2 the call returns true and leaves 1, at 1 it
    // returns false and changes nothing.
    exports.back = () => depth > 1 && !!depth--
  })
  wx.previewImage({ current: 'images/a.png' })
  page.body.children[0].fire('touchstart')
  assert.equal(back(), true)
  // The depth is still 2, so one key press closes the preview without also leaving the scene
  // beneath it.
  assert.deepEqual([page.body.children.length, depth], [0, 2])
  // The finger was still down when the preview closed. Letting the 600 ms run out shows that the
  // pending long press went with it.
  page.clock.pass(600)
  // The array is filled from left to right, so each depth is read just after the call before it.
  assert.deepEqual([back(), depth, back(), depth], [true, 1, false, 1])
})

test('the shell tells every listener that the app comes and goes', () => {
  const { wx, __wxEmitShow, __wxEmitHide } = openPage().window
  const seen: unknown[] = []
  // As with touches, a missing listener and a throwing one stand in front, and the later ones must
  // still hear both events.
  wx.onShow(undefined as never)
  wx.onShow(raise('a broken listener'))
  wx.onShow(options => seen.push(['show', copy(options)]))
  wx.onHide(options => seen.push(['hide', copy(options)]))
  __wxEmitShow()
  __wxEmitHide()
  assert.deepEqual(seen, [
    ['show', {}],
    ['hide', {}],
  ])
})

test('both hosts show the same game and read each other’s save', () => {
  const display = { height: 1400 } // the whole main screen, with a notch or without
  const game = startGame({ save: { xiuWei: { acLev: 35 }, userName: '青云' }, host: 'shell', display })
  game.sees('青云', '金丹期六层')
  // The restart goes on with what the first game stored, now under the other host, so equal texts
  // mean that the save was understood in full.
  const again = game.restart({ host: 'mini' })
  assert.deepEqual(again.texts(), game.texts())
  // The realtime part holds times of the particular start, such as the last login, so it is
  // levelled on both sides before the comparison.
  assert.deepEqual({ ...again.saved(), realtime: 0 }, { ...game.saved(), realtime: 0 })

  again.enter('机缘流水')
  again.sees('‹ 返回')
  again.back()
  // Returning from a scene must bring back the very same main screen, so a visit leaves nothing
  // behind in what is shown.
  assert.deepEqual(again.texts(), game.texts())
})
