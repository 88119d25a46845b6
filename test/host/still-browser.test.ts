// The page paints only the frames that differ from the one before. The player must not be able to tell.
import assert from 'node:assert/strict'
import { after, test } from 'node:test'
import { type BrowserGame, closeBrowser, type GameWindow, openGame, skip } from '../browser'
import { lifeSave } from '../life/saves'

after(closeBrowser)

type Counting = Window & { painted: number }

/** Runs ahead of the game: counts the rectangles that really reach the page's canvas. Every frame has some. */
function countPainting(): void {
  // Object.assign returns window itself, so the count is a global that later evaluate calls can
  // read and set to zero.
  const page = Object.assign(window, { painted: 0 })
  const { fillRect } = CanvasRenderingContext2D.prototype
  CanvasRenderingContext2D.prototype.fillRect = function (...place) {
    // A canvas outside the document is not counted, so off-screen copies and the comparison canvas
    // of showsItsFrame do not look like a painted frame.
    if (this.canvas.isConnected) page.painted++
    fillRect.apply(this, place)
  }
}

/** Runs in the page, right after the game's own frame: whether the canvas shows what painting that frame gives. */
async function showsItsFrame(): Promise<boolean> {
  // evaluate sends only the function's source to the page, so nothing from this module's scope can
  // be used in here, types aside.
  const game = window as unknown as GameWindow
  const G = game.__wxRequire('ui/runtime').get()!
  const { now } = Date
  // The clock stands still across the game's frame and the repainting below. Otherwise anything
  // drawn from the time could differ between the two pictures.
  const moment = now()
  Date.now = () => moment
  await new Promise(requestAnimationFrame)
  const { width, height } = G.ctx.canvas
  const plain = Object.assign(document.createElement('canvas'), { width, height, lang: 'zh-CN' })
  const ctx = plain.getContext('2d')!
  // A new canvas starts without any scale, while render draws in CSS pixels, so the device ratio
  // has to be set by hand to match the game's canvas.
  ctx.scale(devicePixelRatio, devicePixelRatio)
  game.__wxRequire('ui/router').current()!.render(ctx, G)
  // The clock must run again before the function returns, or the game would stay at this moment
  // for the steps that follow.
  Date.now = now
  return plain.toDataURL() === G.ctx.canvas.toDataURL()
}

/** Pictures arrive and messages run out; then three frames in a row must go unpainted. */
const comesToRest = ({ page }: BrowserGame) =>
  page.evaluate(async () => {
    const counting = window as unknown as Counting
    const end = performance.now() + 20_000
    let calm = 0
    // One painted frame sets the count back to zero, so a run of 1, 2, 0, 1, 2, 3 ends the loop.
    // After 20 seconds without three calm frames the answer is false.
    while (calm < 3 && performance.now() < end) {
      counting.painted = 0
      await new Promise(requestAnimationFrame)
      calm = counting.painted > 0 ? 0 : calm + 1
    }
    return calm === 3
  })

test('screens rest unpainted, and always show what painting every frame would', { skip }, async () => {
  const game = await openGame({ save: lifeSave('圆满'), display: { ratio: 1 }, before: countPainting })
  const back = () =>
    game.page.evaluate(() => (window as unknown as GameWindow).__wxRequire('ui/router').back())
  // The order matters: each step starts from the screen that the one before has left, as the
  // notice needs the treasure screen under it.
  const steps: Record<string, () => Promise<unknown>> = {
    'the main screen': () => game.frame(),
    scrolled: () => game.scroll(300),
    'a screen with a backdrop': () => game.open('treasure'),
    'a notice over it': () => game.tap('概率公示'),
    'the notice closed': () => game.tap('关闭'),
    gradients: () => game.open('xingkong'),
    pictures: () => game.open('pet'),
    'back again': back,
  }
  for (const [name, step] of Object.entries(steps)) {
    await step()
    // The picture is checked twice, since a frame wrongly left out may show at once, or only after
    // the last late change has come and the painting has stopped.
    assert.ok(await game.page.evaluate(showsItsFrame), `${name}, at once`)
    assert.ok(await comesToRest(game), `${name} comes to rest`)
    assert.ok(await game.page.evaluate(showsItsFrame), `${name}, at rest`)
  }
  assert.deepEqual(game.errors, [])
})

test('a backdrop is there again after its off-screen copy was lost', { skip }, async () => {
  const game = await openGame({ save: lifeSave('圆满'), display: { ratio: 1 }, before: countPainting })
  const picture = async () => {
    assert.ok(await comesToRest(game))
    return game.page.screenshot()
  }
  // The wrapper has to be in place before the screen opens, to catch the canvases it makes. push
  // returns the new length, so length - 1 is the place of the canvas just added. The handle keeps
  // the list in the page.
  const copies = await game.page.evaluateHandle(() => {
    const made: HostCanvas[] = []
    const { createCanvas } = wx
    wx.createCanvas = () => made[made.push(createCanvas()) - 1]
    return made as unknown as HTMLCanvasElement[]
  })
  await game.open('treasure')
  await game.page.waitForFunction(made => made.length > 0, copies)
  await game.page.waitForLoadState('networkidle')
  const before = await picture()
  // reset empties the canvas as a lost context would, and the event is the only sign of it. Only
  // the first canvas made is treated so.
  await copies.evaluate(([copy]) => {
    copy.getContext('2d')!.reset()
    copy.dispatchEvent(new Event('contextrestored'))
  })
  assert.ok(before.equals(await picture()))
})

test('a frame is painted whenever its picture may differ, whatever its calls', { skip }, async () => {
  const { page } = await openGame({ save: {}, display: { ratio: 2 }, before: countPainting })
  const seen = await page.evaluate(async () => {
    const game = window as unknown as GameWindow & Counting
    const { ctx } = game.__wxRequire('ui/runtime').get()!
    const { canvas } = ctx
    let draw = () => {}
    const router = game.__wxRequire('ui/router')
    // The current screen's render is replaced by a white ground and whatever `draw` holds, so each
    // step below changes one thing only.
    router.current()!.render = () => {
      fill('#fff')
      draw()
    }
    const fill = (style: string | CanvasGradient, on = ctx) => {
      on.fillStyle = style
      on.fillRect(0, 0, 100, 100)
    }
    const frames = async () => {
      for (let i = 0; i < 3; i++) await new Promise(requestAnimationFrame)
    }
    const seen: Record<string, string> = {}
    /** Notes the colour of a pixel that only the standing scale reaches, read without asking the game's context. */
    const after = async (what: string, change: () => unknown) => {
      await change()
      await frames()
      // Three frames are given for the change to show, then the count starts over. Any painting in
      // the next three adds ' restless' and fails the comparison at the end.
      game.painted = 0
      await frames()
      const copy = document.createElement('canvas').getContext('2d')!
      // Pixel 150, 150 of the canvas lands on 0, 0. A square of 100 reaches it only at ratio 2,
      // where it covers 200 pixels; with the scale lost it would end at 100.
      copy.drawImage(canvas, -150, -150)
      const [r, g, b] = copy.getImageData(0, 0, 1, 1).data
      seen[what] = `${r},${g},${b}${game.painted > 0 ? ' restless' : ''}`
    }
    const fade = (color: string) => {
      // The gradient is one unit wide, so the pixel looked at lies far beyond its end and takes
      // the colour of the last stop. That is why a stop added at 1 turns red into green.
      const gradient = ctx.createLinearGradient(0, 0, 1, 0)
      gradient.addColorStop(0, color)
      return gradient
    }

    await after('a call more', () => (draw = () => fill('#f00')))
    await after('a call less', () => (draw = () => {}))
    // Every frame brings a new gradient object with the same content. The canvas must still come
    // to rest, so comparing objects by identity would not do.
    await after('a gradient made in every frame', () => (draw = () => fill(fade('#0f0'))))
    await after('with another colour', () => (draw = () => fill(fade('#00f'))))
    const kept = fade('#f00')
    await after('a kept gradient', () => (draw = () => fill(kept)))
    await after('with a further stop', () => kept.addColorStop(1, '#0f0'))

    const sheet = wx.createCanvas()
    const onSheet = sheet.getContext('2d')
    const show = (source: unknown) => (draw = () => ctx.drawImage(source as CanvasImageSource, 0, 0))
    await after('an empty canvas', () => show(sheet))
    await after('drawn on', () => fill('#00f', onSheet))
    const blue = (sheet as unknown as HTMLCanvasElement).toDataURL()
    // Assigning a canvas its width empties it, even when the value stays the same.
    await after('emptied', () => (sheet.width += 0))

    const picture = wx.createImage()
    await after('a picture to come', () => show(picture))
    // onload is assigned before src, so the arrival cannot be missed, and the promise holds the
    // step until the picture is there.
    await after('arrived', () => new Promise(onload => Object.assign(picture, { onload, src: blue })))

    // A dash of 200 with no gap is a solid line, and its upper edge at y = 75 crosses the pixel
    // looked at.
    const dash = [200, 0]
    await after('a line', () => {
      draw = () => {
        ctx.setLineDash(dash)
        ctx.lineWidth = 10
        ctx.strokeRect(0, 75, 200, 50)
      }
    })
    // The array stays the same object. One unit drawn and 500 left out exceed the outline's length
    // of 500, so only the corner at 0, 75 keeps a dot and the pixel turns white.
    await after('its dashes changed in place', () => dash.splice(0, 2, 1, 500))

    await after('red again', () => (draw = () => fill('#f00')))
    await after('resized', () => game.__wxRequire('ui/runtime').resetCanvas())
    await after('lost and restored', () => {
      // The prototype's getContext reaches the browser's own context, whatever the canvas object
      // itself may answer. Its reset drops both the picture and the scale, and red at the pixel
      // shows that both are back.
      const real = HTMLCanvasElement.prototype.getContext.call(canvas, '2d') as CanvasRenderingContext2D
      real.reset()
      canvas.dispatchEvent(new Event('contextrestored'))
    })
    return seen
  })
  const [WHITE, BLACK, RED, GREEN, BLUE] = ['255,255,255', '0,0,0', '255,0,0', '0,255,0', '0,0,255']
  assert.deepEqual(seen, {
    'a call more': RED,
    'a call less': WHITE,
    'a gradient made in every frame': GREEN,
    'with another colour': BLUE,
    'a kept gradient': RED,
    'with a further stop': GREEN,
    'an empty canvas': WHITE,
    'drawn on': BLUE,
    emptied: WHITE,
    'a picture to come': WHITE,
    arrived: BLUE,
    'a line': BLACK,
    'its dashes changed in place': WHITE,
    'red again': RED,
    resized: RED,
    'lost and restored': RED,
  })
})
