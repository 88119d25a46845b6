// The drawing kit, the overlays and the router by themselves: what depends on exact places and calls.
import assert from 'node:assert/strict'
import { afterEach, beforeEach, test } from 'node:test'
import * as probnote from '../../game/components/probnote'
import { defaultSave } from '../../game/core/data'
import { isXian, num, swap } from '../../game/core/unit'
import * as confirm from '../../game/overlay/confirm'
import * as toast from '../../game/overlay/toast'
import * as assets from '../../game/ui/assets'
import { clampOffset, inList, inRect, pick } from '../../game/ui/hit'
import * as kit from '../../game/ui/kit'
import * as router from '../../game/ui/router'
import type { Runtime } from '../../game/ui/runtime'
import { type Params, Scene } from '../../game/ui/scene'
import * as text from '../../game/ui/text'
import { TestCanvas } from '../host/canvas'

/** A screen without insets; what is written on it is in `canvas.texts`. */
function screen(screenW: number, screenH: number, safeBottom = 0) {
  // Any complaint the canvas passes to this callback fails the running test at once.
  const canvas = new TestCanvas(screenW, screenH, what => assert.fail(what), screenW)
  const ctx = canvas.getContext('2d')
  // Only these five fields exist behind the cast, so drawing code that reads another field of the
  // runtime gets undefined here.
  return { canvas, ctx, G: { ctx, screenW, screenH, safeTop: 0, safeBottom } as Runtime }
}

/** What `draw` fills: colour, left, top, width, height. */
function fills(draw: (ctx: CanvasRenderingContext2D) => void): (string | number)[][] {
  // One entry is added per fill, in drawing order, which is why callers can pick a shape by its
  // index.
  const seen: (string | number)[][] = []
  let [xs, ys]: number[][] = [[], []]
  // Takes a flat run of x, y, x, y and sorts it by position: even places are x, odd ones y.
  const reach = (...points: number[]) => {
    xs.push(...points.filter((_, i) => i % 2 === 0))
    ys.push(...points.filter((_, i) => i % 2 === 1))
  }
  // A stand-alone pen with just the calls listed here. A widget that starts to use another canvas
  // method throws in these tests until the method is added.
  const pen = {
    fillStyle: '',
    // Starting the lists anew keeps each fill measured by its own path. Without it, a second shape
    // would be reported as large as both together.
    beginPath: () => {
      xs = []
      ys = []
    },
    moveTo: reach,
    // Both control points count and the radius is dropped. For a rounded rectangle these points
    // are its square corners, so the box comes out at full size, as if it were not rounded.
    arcTo: (x1: number, y1: number, x2: number, y2: number) => reach(x1, y1, x2, y2),
    closePath() {},
    stroke() {},
    fillText() {},
    // The width is 30 for any text, which makes sizes that depend on a label predictable: the
    // capsule below is 30 + 16 = 46 wide.
    measureText: () => ({ width: 30 }),
    // The colour is read from `pen` at the moment of filling, so it must be set before the call.
    // The box runs from the smallest to the largest coordinate of the path.
    fill() {
      const [left, top] = [Math.min(...xs), Math.min(...ys)]
      seen.push([pen.fillStyle, left, top, Math.max(...xs) - left, Math.max(...ys) - top])
    },
  }
  draw(pen as unknown as CanvasRenderingContext2D)
  return seen
}

/**
 * Two decimals, so that thirds and float noise can be compared exactly: 81.333… becomes 81.33.
 */
const round = (n: number) => Math.round(n * 100) / 100

// The two rectangles share the strip from x = 30 to 40, and the point (35, 30) lies in it.
test('a point hits what lies on top of it, edges included', () => {
  const below = { x: 10, y: 20, w: 30, h: 40 }
  const above = { x: 30, y: 20, w: 30, h: 40 }
  for (const [x, y] of [
    [10, 20],
    [40, 60],
    [10, 60],
    [40, 20],
  ]) {
    // These are the four corners of `below`, at x 10 and 40 and y 20 and 60: the far edges belong
    // to the rectangle too.
    assert.ok(inRect(x, y, below))
  }
  // Each point misses on one side only, by one pixel: left, right, top, bottom.
  for (const [x, y] of [
    [9, 20],
    [41, 60],
    [10, 19],
    [40, 61],
  ]) {
    assert.ok(!inRect(x, y, below))
  }
  assert.equal(inRect(0, 0, undefined), false)
  // Both rectangles hold this point and the later one wins, so a list must be given in drawing
  // order, topmost last.
  assert.equal(pick([below, above], 35, 30), above)
  assert.equal(pick([below, above], 15, 30), below)
  assert.equal(pick([], 35, 30), undefined)
})

test('lists find their rows and stop at their ends', () => {
  const view = { x: 0, y: 100, w: 300, h: 200 }
  // The row is the whole part of (y − 100 + offset) / 50. At y 110 with offset 95 that is 105 /
  // 50, row 2. At y 300 it is row 4, which a list of four rows does not have. At y 99 the sum
  // would give row 0, but the point is above the view, hence -1.
  const rows: [y: number, offset: number, count: number, row: number][] = [
    [100, 0, 9, 0],
    [149, 0, 9, 0],
    [150, 0, 9, 1],
    [110, 95, 9, 2],
    [300, 0, 4, -1],
    [99, 50, 9, -1],
  ]
  for (const [y, offset, count, row] of rows) {
    assert.equal(inList(view, 5, y, offset, 50, count), row, `${y} ${offset}`)
  }
  // The largest offset is content minus view, 1000 − 600 = 400. Content shorter than its view
  // cannot be scrolled, so 10 becomes 0.
  const offsets: [offset: number, content: number, view: number, clamped: number][] = [
    [-5, 1000, 600, 0],
    [450, 1000, 600, 400],
    [10, 300, 600, 0],
    [399, 1000, 600, 399],
  ]
  for (const [offset, content, height, clamped] of offsets) {
    assert.equal(clampOffset(offset, content, height), clamped)
  }
})

test('the immortal world counts in thousands and has its own words', () => {
  // The save is complete except for the level under test; `at()` leaves that undefined.
  const at = (acLev?: number) => Object.assign(defaultSave(), { xiuWei: { acLev } }) as never
  // A missing save, a save without the field and level 99 all count as mortal. The amounts further
  // down use 100, the first level on the other side.
  for (const mortal of [undefined, null, {} as never, at(undefined), at(0), at(99)]) {
    assert.equal(isXian(mortal), false)
    assert.equal(num(mortal, 12345), '12345')
    assert.equal(num(mortal, 0.5), '0.5')
    assert.equal(num(mortal, 'x'), '0')
    assert.equal(swap(mortal, '感悟机缘修为'), '感悟机缘修为')
  }
  // Amounts are rounded to a whole number first and then divided by 1000. Halves go away from
  // zero, so 0.5 gives 1 and '0.001', and -2.5 gives -3 and '-0.003', where Math.round alone would
  // give -2. A rounded -0.4 must not show as '-0'.
  const amounts: [unknown, string][] = [
    [12345, '12.345'],
    [1500, '1.5'],
    [1000, '1'],
    [100000, '100'],
    [10, '0.01'],
    [1, '0.001'],
    [0, '0'],
    [-1234, '-1.234'],
    [0.4, '0'],
    [-0.4, '0'],
    [0.5, '0.001'],
    [-2.5, '-0.003'],
    ['2500', '2.5'],
    ['', '0'],
    ['x', '0'],
    [undefined, '0'],
  ]
  for (const [amount, shown] of amounts) assert.equal(num(at(100), amount), shown, String(amount))
  // Both occurrences of 机缘 are replaced, not just the first, while 感悟 stays as it is.
  assert.equal(swap(at(100), '感悟机缘修为，机缘流水'), '感悟仙缘道行，仙缘流水')
  // Values that are not strings are accepted: undefined turns into an empty text and 7 into '7'.
  assert.equal(swap(at(100), undefined), '')
  assert.equal(swap(at(100), 7), '7')
})

// Both functions get size 10 here, which gives the character widths noted below.
test('a text wraps where it reads well, and is cut where it ends', () => {
  const { ctx, canvas } = screen(300, 300)
  // Characters are 10 wide, latin ones 5.5.
  const wrapped: [string, number, string[]][] = [
    ['', 20, ['']],
    ['一二三四五六', 20, ['一二', '三四', '五六']],
    ['一二三四五', 50, ['一二三四五']],
    ['一二', 5, ['一', '二']],
    ['a\n\nb', 20, ['a', '', 'b']],
    ['ab\n', 20, ['ab']],
    ['a\r\nb', 20, ['a', 'b']],
    ['abcd', 12, ['ab', 'cd']],
    ['仙缘 339.425', 50, ['仙缘 ', '339.425']],
    ['碎片共 9/11', 50, ['碎片共 ', '9/11']],
    ['伤害 12.5万', 50, ['伤害 ', '12.5万']],
    ['一二三，四', 30, ['一二', '三，四']],
    ['一二（三）', 30, ['一二', '（三）']],
    ['一二 三', 20, ['一二', '三']],
    ['是否继续？', 40, ['是否', '继续？']],
    ['还余 2 次', 40, ['还余 ', '2 次']],
    ['花费2160机缘', 45, ['花费', '2160机缘']],
    ['已派遣（2 小时）', 60, ['已派遣', '（2 小时）']],
    ['每日可开 3 枚灵宝', 60, ['每日可开 ', '3 枚灵宝']],
    ['一二三四(地)', 40, ['一二三四', '(地)']],
    ['一二三[四五]', 36, ['一二三', '[四五]']],
    ['礼仪[感悟](火)！', 47, ['礼仪[感', '悟](火)！']],
    ['一二 —— 三四', 50, ['一二 ——', '三四']],
  ]
  // Several cases break earlier than the width demands. In '一二三，四' three characters fill 30, but
  // the comma may not open a line, so 三 goes down with it. In '花费2160机缘' the number would still
  // fit, at 20 + 4 × 5.5 = 42 of 45, yet it moves down to stay with its unit. In '一二三[四五]' the
  // bracket would fit at 35.5 of 36, but may not end a line. A width of 5 still takes one
  // character per line, so wrapping ends.
  for (const [str, width, lines] of wrapped) {
    assert.deepEqual(text.wrap(ctx, str, width, 10), lines, JSON.stringify(str))
  }
  // At 29 the three characters no longer fit, and the ellipsis needs room of its own, so only one
  // remains. At 9 the ellipsis is returned although it is too wide itself.
  const cut: [string, number, string][] = [
    ['一二三', 30, '一二三'],
    ['一二三', 29, '一…'],
    ['一二三', 9, '…'],
    ['', 0, ''],
  ]
  for (const [str, width, left] of cut) assert.equal(text.ellipsis(ctx, str, width, 10), left)

  // The result is the number of lines drawn. Without `maxWidth` the line break is not acted on and
  // the string goes out whole, and a size of 0 falls back to 14.
  assert.equal(text.draw(ctx, '一\n二', 10, 50, { size: 0 }), 1)
  assert.equal(text.draw(ctx, '一\n二', 10, 50, { maxWidth: 100 }), 2)
  assert.equal(text.draw(ctx, '一\n二', 10, 50, { maxWidth: 100, size: 15 }), 2)
  // Five texts from three calls: one from the first, then two from each of the others.
  const [single, first, second, larger, largest] = canvas.texts
  assert.deepEqual([single.text, single.size, single.color], ['一\n二', 14, '#2C3E50'])
  // The distance between lines follows the font size: 19 at the default size, 20 at 15.
  assert.equal(round(second.top - first.top), 19)
  assert.equal(round(largest.top - larger.top), 20)
})

test('widgets fill and report the places that screens count on', () => {
  // The first fill is cut off, and what remains is the filled part, or nothing.
  const bar = (ratio: number) => fills(ctx => kit.progress(ctx, 0, 0, 200, 12, ratio)).slice(1)
  // One percent of 200 would be 2 pixels. The bar never gets narrower than its height of 12, while
  // a ratio above 1 stops at the full 200.
  assert.deepEqual(bar(0.01), [['#B8860B', 0, 0, 12, 12]])
  assert.deepEqual(bar(0.5), [['#B8860B', 0, 0, 100, 12]])
  assert.deepEqual(bar(1.5), [['#B8860B', 0, 0, 200, 12]])
  // NaN, as from 0 / 0, must draw no bar at all, just like zero and negative ratios.
  for (const none of [0, -1, Number.NaN]) assert.deepEqual(bar(none), [])

  const { ctx, G } = screen(375, 812, 34)
  // Each of the three columns is 300 / 3 = 100 wide, and a tab leaves 2 free on either side: left
  // edge 2, width 96.
  const tabs = kit.tabs(ctx, 0, 5, 300, 40, ['甲', '乙', '丙'], 1)
  assert.deepEqual(
    tabs.map(({ x, w, index, label }) => [x, w, index, label]),
    [
      [2, 96, 0, '甲'],
      [102, 96, 1, '乙'],
      [202, 96, 2, '丙'],
    ],
  )
  // An empty list of labels still yields one tab.
  assert.equal(kit.tabs(ctx, 0, 0, 300, 40, [], 0).length, 1)
  assert.deepEqual(
    fills(pen => kit.capsule(pen, 0, 0, '三十宽')),
    [['#E8C170', 0, 0, 46, 22]],
  )
  // The entry keeps 12 from the right edge and from the safe area: 375 − 60 − 12 = 303 and 812 −
  // 34 − 30 − 12 = 736. The strip is 34 + 12 + 30 + 12 = 88 high.
  assert.deepEqual(kit.cornerEntry(G, 60, 30), { x: 303, y: 736, stripH: 88 })

  const off = { bg: '#123456', color: '#654321', disabled: true }
  // Being disabled outranks the caller's colours: the first fill is grey, not the given `bg`.
  assert.equal(fills(pen => kit.button(pen, 0, 0, 50, 20, '关', off))[0][0], '#C9C6BF')
  assert.deepEqual(kit.button(ctx, 1, 2, 50, 20, '关', off), {
    x: 1,
    y: 2,
    w: 50,
    h: 20,
    disabled: true,
    label: '关',
  })
})

test('a picture loads once, at its first drawing, and shows when it is there', () => {
  // Images are kept in order of creation, so a test can count them and fire their callbacks by
  // hand.
  const made: HostImage[] = []
  const createImage = () => {
    made.push({ src: '', width: 0, height: 0, onload: null, onerror: null })
    return made[made.length - 1]
  }
  // This replaces the host object after the modules were imported, so the images counted here can
  // only come from a `wx` that is looked up at the time of drawing.
  Object.assign(globalThis, { wx: { createImage } })
  const { ctx, canvas } = screen(100, 100)
  const draw = (path: string) => assets.draw(ctx, path, 0, 0, 10, 10)

  // Asking for the state must not start a load.
  assert.equal(assets.state('/images/a.png'), 'none')
  assert.equal(made.length, 0)
  assert.equal(draw('/images/a.png'), false)
  // With and without the leading slash it is the same picture, so the second drawing creates no
  // second image.
  assert.equal(draw('images/a.png'), false)
  assert.deepEqual(
    made.map(({ src }) => src),
    ['images/a.png'],
  )
  assert.equal(assets.state('images/a.png'), 'loading')
  // Nothing loads by itself here; calling the handler stands for the arrival of the picture.
  made[0].onload?.()
  assert.equal(draw('/images/a.png'), true)
  assert.equal(canvas.pictures.length, 1)

  draw('images/b.png')
  made[1].onerror?.()
  // The entries are evaluated from left to right, so the state and the count are read after
  // another attempt to draw. A failed picture stays failed and is not requested again: still two
  // images.
  assert.deepEqual([draw('images/b.png'), assets.state('images/b.png'), made.length], [false, 'failed', 2])
  // Clearing forgets failures as well, which puts the path back to 'none'.
  assets.clear()
  assert.equal(assets.state('images/b.png'), 'none')
  // An empty path creates no image and leaves no state behind.
  assert.deepEqual([draw(''), assets.state(''), made.length], [false, 'none', 2])
  // Only one leading slash is removed.
  assert.equal(assets.normalize('//images/a.png'), '/images/a.png')
})

test('a confirm dialog is laid out by its buttons', () => {
  const { G } = screen(375, 667)
  // Lists left edge and width in the order of the keys in `rects()`. With a single button the
  // first entry is present but undefined, and a middle button that is not shown has no entry at
  // all.
  const columns = () =>
    Object.values(confirm.rects() ?? {}).map(rect => rect && [round(rect.x), round(rect.w)])

  // Two buttons share 260 pixels with a gap of 12: 2 × 124 + 12.
  confirm.show(G, { title: '转世', content: '确定？' })
  assert.deepEqual(confirm.rects()?.ok, { x: 193.5, y: 358, w: 124, h: 40 })
  assert.deepEqual(columns(), [
    [57.5, 124],
    [193.5, 124],
  ])
  // Three buttons use a gap of 8: (260 − 16) / 3 = 81.33.
  confirm.show(G, { content: '确定？', midText: '全部' })
  assert.deepEqual(columns(), [
    [57.5, 81.33],
    [146.83, 81.33],
    [236.17, 81.33],
  ])
  // `single` outranks the other texts: neither the middle nor the cancel button gets a place.
  confirm.show(G, { single: true, midText: '全部', cancelText: '算了' })
  assert.deepEqual(columns(), [undefined, [57.5, 260]])
  confirm.show(screen(320, 568).G, { single: true })
  assert.deepEqual(columns(), [undefined, [50, 220]])

  // A title of two lines and a message of three: 22 + 2 × 21 higher, still in the middle.
  confirm.show(G, { title: '题'.repeat(16), content: '一\n\n三' })
  // The empty line of the message counts as a line. The panel grows by 64 and stays centred, so
  // its lower part, buttons included, moves down by half of that: 358 + 32 = 390.
  assert.equal(confirm.rects()?.ok.y, 358 + (22 + 42) / 2)
  confirm.hide()
  assert.equal(confirm.rects(), undefined)
})

test('a confirm dialog shows its texts and waits for one of its buttons', () => {
  const { G, ctx, canvas } = screen(375, 667)
  const chosen: string[] = []
  // Touches the upper left corner of the button, which counts as inside, and fails by name if the
  // button is not on the dialog.
  const tap = (button: 'ok' | 'mid' | 'cancel') => {
    const { x, y } = confirm.rects()?.[button] ?? assert.fail(`no button ${button}`)
    return confirm.handleTouch(x, y)
  }
  const ask = (single = false) =>
    confirm.show(G, {
      single,
      midText: '全部',
      onOk: () => chosen.push('ok'),
      onMid: () => chosen.push('mid'),
      onCancel: () => chosen.push('cancel'),
    })
  // With no dialog open the touch is not taken and is left to whatever lies below.
  assert.equal(confirm.handleTouch(200, 300), false)

  ask()
  confirm.render(ctx, G)
  assert.deepEqual(
    canvas.texts.map(seen => seen.text),
    ['提示', '取消', '全部', '确定'],
  )
  // On the mask, on the panel, and one pixel beside a button.
  for (const [x, y] of [
    [5, 5],
    [187, 300],
    [57, 360],
  ]) {
    // The touch is swallowed although it chooses nothing; otherwise it would reach the screen
    // under the dialog.
    assert.equal(confirm.handleTouch(x, y), true)
    assert.ok(confirm.isShowing())
  }
  for (const button of ['ok', 'mid', 'cancel'] as const) {
    ask()
    assert.equal(tap(button), true)
    assert.ok(!confirm.isShowing())
  }
  // `splice(0)` returns the answers and empties the list, so the check further down starts from
  // nothing.
  assert.deepEqual(chosen.splice(0), ['ok', 'mid', 'cancel'])

  ask()
  // Replaces the open dialog without calling any of its handlers.
  ask(true)
  canvas.clear()
  confirm.render(ctx, G)
  assert.deepEqual(
    canvas.texts.map(seen => seen.text),
    ['提示', '我知道了'],
  )
  tap('ok')
  assert.deepEqual(chosen, ['ok'], 'a dialog that was replaced never answers')

  // The first dialog has to be closed before its handler runs. Closing it afterwards would take
  // away the one the handler has just opened.
  confirm.show(G, { title: '一问', onOk: () => confirm.show(G, { title: '二问' }) })
  tap('ok')
  canvas.clear()
  confirm.render(ctx, G)
  assert.ok(canvas.texts.some(seen => seen.text === '二问'))
  // There is no `onCancel` here; the button closes the dialog all the same.
  tap('cancel')
  assert.ok(!confirm.isShowing())
})

test('a toast has its place and its time', t => {
  // Only the clock is mocked, and it moves just when a test ticks it.
  t.mock.timers.enable({ apis: ['Date'], now: 1000 })
  const { G, ctx, canvas } = screen(375, 812)
  // Shows the toast and returns the box of its first fill, without the colour.
  const box = (options: toast.ToastOptions) => {
    toast.show(G, options)
    return fills(pen => toast.render(pen, G))[0]
      .slice(1)
      .map(n => round(Number(n)))
  }
  assert.deepEqual(box({ title: '悟得' }), [39.5, 341.04, 296, 55])
  assert.deepEqual(box({ title: '悟得', icon: '✓', y: 0.5 }), [39.5, 406, 296, 81])
  assert.deepEqual(box({ title: '悟'.repeat(18) }), [39.5, 341.04, 296, 76])

  // A frame drawn exactly at `ms` still shows the toast, and one drawn a millisecond later removes
  // it. `isShowing` does not look at the clock itself.
  const lasts = (ms: number) => {
    t.mock.timers.tick(ms)
    toast.render(ctx, G)
    assert.ok(toast.isShowing(), `${ms}`)
    t.mock.timers.tick(1)
    assert.ok(toast.isShowing(), 'only a frame takes it away')
    toast.render(ctx, G)
    assert.ok(!toast.isShowing(), `${ms}`)
  }
  toast.show(G, { title: '悟得', duration: 0 })
  // A duration of 0 means the default of 1500, not an instant end.
  lasts(1500)
  toast.show(G, { title: '一', duration: 9000 })
  toast.show(G, { title: '二', duration: 300 })
  // An empty title is ignored and leaves the toast before it in place.
  toast.show(G, { title: '' })
  canvas.clear()
  toast.render(ctx, G)
  assert.deepEqual(
    canvas.texts.map(seen => seen.text),
    ['二'],
  )
  // The second toast counts by its own 300; the 9000 of the one it replaced has no effect.
  lasts(300)
  // Such a toast outlasts any number of frames until `hide` is called.
  toast.show(G, { title: '等', persist: true })
  t.mock.timers.tick(1e9)
  toast.render(ctx, G)
  assert.ok(toast.isShowing())
  toast.hide()
  assert.ok(!toast.isShowing())
})

test('the probability panel lays its tables out in equal columns', () => {
  const { ctx, canvas } = screen(375, 812)
  const cells = (...texts: string[]) => texts.map(each => ({ text: each, color: '' }))
  const row = (...texts: string[]) => ({ cells: cells(...texts), hl: false })
  // One row is longer than the head and one is shorter. The widest row sets the number of columns,
  // three.
  const section = { name: '品质', head: cells('品', '率'), rows: [row('黄', '70%', '注'), row('玄')] }
  const content = { title: '', sections: [section], notes: [] as string[] }
  // 10 + (24 + 26 × 3 + 10) + 10
  assert.equal(probnote.contentHeight(ctx, content, 300), 132)
  // Two notes of one and two lines: 27 characters of 11 pixels fill 300.
  const noted = { ...content, notes: ['短', '长'.repeat(27)] }
  // The notes add a gap of 10 and three lines of 17, 193 in all.
  assert.equal(probnote.contentHeight(ctx, noted, 300), 132 + 10 + 3 * 17)

  probnote.drawPanel(ctx, { x: 20, y: 100, w: 332, h: 400, scroll: 30 }, noted)
  // Gives the middle and the baseline of a text, worked back from the box that the canvas
  // recorded.
  const place = (str: string) => {
    const seen = canvas.texts.find(each => each.text === str) ?? assert.fail(str)
    return [round((seen.left + seen.right) / 2), round(seen.top + 0.85 * seen.size)]
  }
  // The pen starts at 100 + 8 - 30; columns are 100 wide from 36 on.
  assert.deepEqual(place('率'), [186, 120])
  // Rows are 26 apart, so the baselines go 120, 146, 172, and the column centres lie at 86, 186
  // and 286.
  assert.deepEqual(place('注'), [286, 146])
  assert.deepEqual(place('玄'), [86, 172])
  // The first 78 is where the pen starts, the second one is three lines of 26.
  assert.equal(place('· 短')[1], 78 + 24 + 78 + 10 + 10 + 12)
})

test('the probability panel takes every tap until it is closed', () => {
  const { G, ctx, canvas } = screen(375, 812)
  assert.equal(probnote.open(G, 'nothing', defaultSave()), false)
  assert.deepEqual(
    [probnote.isShowing(), probnote.currentKey(), probnote.handleTouch(300, 630)],
    [false, '', false],
  )

  assert.equal(probnote.open(G, 'treasure', defaultSave()), true)
  assert.equal(probnote.currentKey(), 'treasure')
  // Draws one frame and returns its texts without the close button, so that two scroll positions
  // can be compared.
  const top = () => {
    canvas.clear()
    probnote.render(ctx, G)
    return canvas.texts.filter(({ text }) => text !== '关闭').map(seen => seen.text)
  }
  const start = top()
  // Scrolling above the start is held at the start.
  probnote.scrollBy(-50)
  assert.deepEqual(top(), start)
  probnote.scrollBy(200)
  assert.notDeepEqual(top(), start)
  // An unknown key must neither close the open panel nor reset how far it was scrolled.
  assert.equal(probnote.open(G, 'nothing', defaultSave()), false)
  assert.notDeepEqual(top(), start, 'the open panel stays as it was')

  // The first touch is just beside the close button, the second one on it. Both are taken, but
  // only the second closes the panel.
  assert.equal(probnote.handleTouch(288, 630), true)
  assert.ok(probnote.isShowing())
  assert.equal(probnote.handleTouch(289, 620), true)
  assert.ok(!probnote.isShowing())
})

/**
 * Shared by the router tests: `+name` with its parameters for entering, `-name` for leaving.
 */
const calls: string[] = []

beforeEach(() => {
  const log = (name: string) =>
    Scene({
      name,
      onEnter: (params: Params) => calls.push(`+${name}${JSON.stringify(params)}`),
      onExit: () => calls.push(`-${name}`),
    })
  for (const name of ['index', 'bag']) router.register(name, log(name))
  router.register('bare', Scene({ name: 'bare' }))
  // The stack is emptied before the log, so that nothing from the setup is left in `calls`.
  router.clear()
  calls.length = 0
})
afterEach(() => router.clear())

test('the router calls scenes as they come and go', () => {
  assert.deepEqual([router.current(), router.depth(), router.back()], [undefined, 0, false])
  assert.equal(router.replace('index', { first: true }), true)
  // An unknown name is refused before anything changes: the log below shows that 'index' was never
  // left.
  assert.equal(router.replace('nowhere'), false)
  assert.equal(router.push('nowhere'), false)
  // The last scene on the stack cannot be left by going back.
  assert.equal(router.back(), false)
  assert.deepEqual(calls.splice(0), ['+index{"first":true}'])

  router.push('bag', { slot: 2 })
  router.push('bag')
  // The scene left is told before the new one enters. The same scene may be stacked twice and is
  // then left and entered like two different ones.
  assert.deepEqual(calls.splice(0), ['-index', '+bag{"slot":2}', '-bag', '+bag{}'])
  assert.deepEqual([router.back(), router.depth(), router.back(), router.back()], [true, 2, true, false])
  // Going back enters the scene with empty parameters; the slot it was first opened with is not
  // passed again.
  assert.deepEqual(calls.splice(0), ['-bag', '+bag{}', '-bag', '+index{}'])

  router.push('bag')
  router.replace('index')
  // `replace` drops the whole stack, not just its top, so the depth is 1 after a push.
  assert.deepEqual([router.depth(), router.current()?.name], [1, 'index'])
  calls.length = 0
  router.clear()
  // Clearing is silent: no scene gets its `onExit`.
  assert.deepEqual([calls, router.current()], [[], undefined])
})

test('a scene without handlers can be visited', () => {
  const { ctx, G } = screen(100, 100)
  router.replace('index')
  router.push('bare')
  // This scene was registered with nothing but a name, so each of these calls falls to a default
  // that must not throw.
  const scene = router.current()
  scene?.render(ctx, G)
  scene?.onTouch('end', 1, 1, G)
  scene?.onScroll(5)
  assert.equal(router.back(), true)
})
