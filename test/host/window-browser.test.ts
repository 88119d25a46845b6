// The page in windows of every shape, under finger, mouse and wheel.
import assert from 'node:assert/strict'
import { after, test } from 'node:test'
import { type BrowserGame, closeBrowser, DESK, type GameWindow, openGame, skip } from '../browser'
import { nameOf } from '../fixtures'

// Runs once all tests are done. The first test closes each of its pages itself, while the others
// leave theirs open until here.
after(closeBrowser)

/** Where the canvas stands in the window, its own pixels, and the width that the game is laid out for. */
const canvasOf = ({ page }: BrowserGame) =>
  page.evaluate(() => {
    const canvas = document.querySelector('canvas')!
    const { left, top, width, height } = canvas.getBoundingClientRect()
    const { screenW } = (window as unknown as GameWindow).__wxRequire('ui/runtime').get()!
    return { left, top, width, height, pixels: [canvas.width, canvas.height], screenW }
  })

/**
 * Rounding hides the fractions that scaling brings: a canvas 364.12 wide still counts as 364. That
 * the edges fall on whole device pixels is for assertSharp to check.
 */
async function placeOf(game: BrowserGame): Promise<number[]> {
  const { left, top, width, height } = await canvasOf(game)
  return [left, top, width, height].map(Math.round)
}

async function assertSharp(game: BrowserGame, ratio: number): Promise<void> {
  const { left, top, width, height, pixels } = await canvasOf(game)
  assert.deepEqual(pixels, [Math.round(width * ratio), Math.round(height * ratio)])
  // The canvas must also begin on a whole device pixel, or the browser would blur it however many
  // pixels it has. At ratio 2 a left edge of 12.5 gives 25 and passes, and 12.75 gives 25.5 and
  // fails. The 0.1 leaves room for rounding in the browser's own numbers.
  for (const edge of [left * ratio, top * ratio]) assert.ok(Math.abs(edge - Math.round(edge)) < 0.1)
}

/** Where a text is seen, in the window's pixels. */
async function pointOf(game: BrowserGame, text: string): Promise<[number, number]> {
  const { x, y } = await game.find(text)
  const { left, top, width, screenW } = await canvasOf(game)
  // The game's units become window pixels by one scale for both axes. In a canvas 195 wide at left
  // 98, laid out for 390, an x of 100 lands on 98 + 100 * 195 / 390 = 148.
  return [left + (x * width) / screenW, top + (y * width) / screenW]
}

async function click(game: BrowserGame, text: string): Promise<void> {
  await game.page.mouse.click(...(await pointOf(game, text)))
  await game.frame()
}

async function resize(game: BrowserGame, width: number, height: number): Promise<void> {
  await game.page.setViewportSize({ width, height })
  await game.frame()
}

async function turn(game: BrowserGame, distance: number): Promise<void> {
  await game.page.mouse.wheel(0, distance)
  await game.frame()
}

const save = { xiuWei: { acLev: 35 }, jiaoYiJin: 9000, danCaiBag: 'D2A0,2' }

test('a wide window shows a sharp upright column, in which all can be reached', { skip }, async () => {
  // The places are left, top, width and height. In these low windows the height decides: 800 gives
  // a width of 400, and (1280 - 400) / 2 = 440. For 844 by 390 the exact middle would be 324.5,
  // which is 973.5 device pixels at ratio 3, so a sharp canvas has to stand slightly beside it.
  for (const [display, place] of [
    [DESK, [710, 0, 500, 1000]],
    [{ ...DESK, width: 1280, height: 800, ratio: 2 }, [440, 0, 400, 800]],
    [{ width: 844, height: 390, ratio: 3 }, [325, 0, 195, 390]],
  ] as const) {
    const game = await openGame({ save, display })
    assert.deepEqual(await placeOf(game), place)
    await assertSharp(game, display.ratio)
    await game.open('craft')
    await click(game, nameOf('D2A0'))
    await click(game, '炼制')
    await game.find('炼丹获得 ')
    await game.open('treasure')
    await game.page.evaluate(() => (window as unknown as GameWindow).__wxRequire('overlay/toast').hide())
    await click(game, '十连寻宝（')
    // The save begins without this record, so a count of 10 shows that the click reached the right
    // button and that the result was stored.
    assert.equal((await game.saved()).xunBaoDay?.n, 10)
    assert.deepEqual(game.errors, [])
    await game.page.close()
  }
})

test('a changed window keeps the whole game in sight, sharp and under the finger', { skip }, async () => {
  const game = await openGame({ save, display: { ratio: 2 } })
  await game.open('craft')
  // After these the game no longer asks for its window by itself.
  for (let frames = 0; frames < 120; frames += 2) await game.frame()
  // One page goes through all sizes in turn and keeps the shape of 390 by 844. At 780 by 1888 the
  // height becomes 780 * 844 / 390 = 1688, and the spare 200 is split into 100 above and below.
  // Neighbouring rows name different tabs, so a tap that misses leaves the former tab's note and
  // the search fails.
  for (const [width, height, place, tab, note] of [
    [390, 788, [13, 0, 364, 788], '重铸', '转灵'],
    [844, 390, [332, 0, 180, 390], '炼器', '消耗器材'],
    [390, 422, [98, 0, 195, 422], '炼丹', '消耗丹材'],
    [780, 1888, [0, 100, 780, 1688], '炼器', '消耗器材'],
    [390, 844, [0, 0, 390, 844], '炼丹', '消耗丹材'],
  ] as const) {
    await resize(game, width, height)
    assert.deepEqual(await placeOf(game), place)
    await assertSharp(game, 2)
    await game.page.touchscreen.tap(...(await pointOf(game, tab)))
    await game.find(note)
  }

  const desk = await openGame({ save, display: { ...DESK, width: 400, height: 800 } })
  // The 40 new pixels are shared out, 20 above and 20 below. The phone in the next test also grows
  // taller, but has to stay at the top.
  await resize(desk, 400, 840)
  assert.deepEqual(await placeOf(desk), [0, 20, 400, 800], 'a desk has no bars that go by themselves')
})

test('an upright tablet, a phone whose address bar goes and the shell stay as they are', {
  skip,
}, async () => {
  const tablet = await openGame({ save, display: { width: 820, height: 1180, ratio: 1 } })
  assert.deepEqual(await placeOf(tablet), [0, 0, 820, 1180])
  assert.equal((await canvasOf(tablet)).screenW, 820)

  const phone = await openGame({ save, display: { ratio: 1 } })
  // Centring would put the canvas at (900 - 844) / 2 = 28 for the first height. It must stay at 0,
  // so that nothing jumps while the bar goes and returns.
  for (const height of [900, 844]) {
    await resize(phone, 390, height)
    assert.deepEqual(await placeOf(phone), [0, 0, 390, 844])
  }

  const before = () => Object.assign(window, { AndroidBridge: {} })
  const shell = await openGame({ save, display: { width: 700, height: 760, ratio: 1 }, before })
  // In a plain page a lower window makes the canvas smaller, as the test above shows. With the
  // bridge present it must keep its full size.
  await resize(shell, 700, 400) // the keyboard
  assert.deepEqual(await placeOf(shell), [0, 0, 700, 760])
})

/** A shell whose window has no size while the page loads. */
function unsizedShell(): void {
  // Assigning to innerWidth and innerHeight replaces the browser's live values, so they stay 0
  // even after loading. The client sizes below do recover.
  Object.assign(window, { AndroidBridge: {}, innerWidth: 0, innerHeight: 0 })
  for (const name of ['clientWidth', 'clientHeight']) {
    // The native getter is fetched before it is replaced, and it needs the element as its `this`.
    // That is why the new getter is a method and not an arrow function.
    const { get } = Object.getOwnPropertyDescriptor(Element.prototype, name)!
    Object.defineProperty(Element.prototype, name, {
      get() {
        return document.readyState === 'complete' ? get!.call(this) : 0
      },
    })
  }
}

test('a shell’s window is filled, though its size comes late and a bar returns; its keyboard moves nothing', {
  skip,
}, async () => {
  const game = await openGame({ save, display: { width: 412, height: 800 }, before: unsizedShell })
  await game.open('craft')
  for (const [height, place, tab, note] of [
    [867, [6, 0, 400, 867], '重铸', '转灵'],
    [915, [0, 11, 412, 892], '炼器', '消耗器材'],
    [867, [6, 0, 400, 867], '炼丹', '消耗丹材'], // a bar has come back
    [915, [0, 11, 412, 892], '重铸', '转灵'],
  ] as const) {
    // The 400 in the middle is the keyboard: the place must hold both while it is up and after it
    // has gone. The smaller step from 915 to 867 between rows, however, must be followed.
    for (const shown of [height, 400, height]) {
      await resize(game, 412, shown)
      assert.deepEqual(await placeOf(game), place)
    }
    await assertSharp(game, 3)
    await game.page.touchscreen.tap(...(await pointOf(game, tab)))
    await game.find(note)
  }
})

test('the wheel scrolls as far as a drag does, and never taps', { skip }, async () => {
  const game = await openGame({ save, display: DESK })
  const { mouse, keyboard } = game.page
  await game.open('settings')
  const button = await pointOf(game, '查看指引')
  // How far the page has scrolled down since the start: the button's first height less its present
  // one, so a button that went up counts as positive.
  const moved = async () => Math.round(button[1] - (await pointOf(game, '查看指引'))[1])
  await mouse.move(...button)
  // Steps of a single pixel must not get lost or be taken for a tap: 1 + 2 - 1 = 2.
  for (const step of [1, 2, -1]) await turn(game, step)
  assert.equal(await moved(), 2)
  await turn(game, 98)
  assert.equal(await moved(), 100)
  // One line back takes the page from 100 to 68, so a line counts as 32 pixels.
  await game.page.dispatchEvent('canvas', 'wheel', { deltaY: -1, deltaMode: 1 })
  assert.equal(await moved(), 68, 'a wheel that counts in lines')
  await keyboard.down('Control')
  await turn(game, 50)
  await keyboard.up('Control')
  assert.equal(await moved(), 68, 'the browser’s zoom')

  await mouse.down()
  await mouse.move(button[0], button[1] + 20)
  // The wheel turns in the middle of a drag and must be ignored. Only the 40 pixels of the drag
  // count, 68 - 40 = 28, and the next step begins from there.
  await turn(game, 50)
  await mouse.move(button[0], button[1] + 40)
  await mouse.up()
  assert.equal(await moved(), 28, 'a drag goes on undisturbed')

  await mouse.move(...(await pointOf(game, '分页显示：')))
  await mouse.down()
  // Were the page to scroll under the pressed button, the release would fall on something else and
  // the setting would stay as it was.
  await turn(game, 100)
  await mouse.up()
  assert.equal((await game.saved()).navTabsOn, true, 'a click ends on the button that it began on')
  assert.equal(await moved(), 28)

  // This press exists only as an event in the page, and no release follows. The real mouse then
  // moves with no button down, which must end the drag: the 200 pixels don't scroll, and the wheel
  // works again, 28 + 10 = 38.
  await game.page.dispatchEvent('canvas', 'mousedown', { clientX: button[0], clientY: button[1] })
  await mouse.move(button[0], button[1] - 200)
  await turn(game, 10)
  assert.equal(await moved(), 38, 'a button that was let go in another tab holds nothing')
  assert.deepEqual(game.errors, [])
})
