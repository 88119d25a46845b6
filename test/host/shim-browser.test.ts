// What only a real browser shows of the page and its host interface.
import assert from 'node:assert/strict'
import { after, test } from 'node:test'
import { KEY } from '../../game/utils/storage'
import { closeBrowser, openGame, RATIO, skip } from '../browser'

after(closeBrowser)

test('the page starts, fills the phone sharply and keeps the save over a reload', { skip }, async () => {
  const { page, errors } = await openGame()
  // Position and size are in CSS pixels, while the canvas's own width and height count device
  // pixels. A sharp picture needs the second to be RATIO times the first.
  const picture = () =>
    page.evaluate(() => {
      const canvas = document.querySelector('canvas') as HTMLCanvasElement
      const { width, height, left, top } = canvas.getBoundingClientRect()
      const scrolls = document.documentElement.scrollHeight > innerHeight
      return { shown: [left, top, width, height], pixels: [canvas.width, canvas.height], scrolls }
    })
  const expected = { shown: [0, 0, 390, 844], pixels: [390 * RATIO, 844 * RATIO], scrolls: false }
  assert.deepEqual(await picture(), expected)

  const stored = () => page.evaluate(key => localStorage.getItem(key), KEY)
  const before = await stored()
  assert.match(String(before), /^QV1-/)
  await page.reload()
  assert.deepEqual(await picture(), expected)
  // A record under the key with this suffix would mean that the reload had not simply accepted
  // what the first start stored.
  assert.equal(await page.evaluate(key => localStorage.getItem(`${key}_suspect`), KEY), null)
  assert.deepEqual(errors, [])
})

test('touch and mouse reach the game in logical pixels', { skip }, async () => {
  const { page } = await openGame({ save: {} })
  await page.evaluate(() => {
    const seen: string[] = []
    const note = (name: string) => (event: HostTouchEvent) => {
      const [{ clientX, clientY }] = event.changedTouches
      seen.push(`${name} ${clientX},${clientY}`)
    }
    wx.onTouchStart?.(note('start'))
    wx.onTouchEnd?.(note('end'))
    // The list is hung on the window because later evaluate calls share no variables with this
    // one. Reading it with splice(0) also empties it, so each check sees its own events alone.
    Object.assign(window, { seen })
  })
  const seen = () => page.evaluate(() => (window as unknown as { seen: string[] }).seen.splice(0))
  await page.touchscreen.tap(120, 300)
  assert.deepEqual(await seen(), ['start 120,300', 'end 120,300'], 'a touch gives no mouse events on top')
  await page.mouse.click(40, 500)
  assert.deepEqual(await seen(), ['start 40,500', 'end 40,500'])
})

test('a preview shows the picture within the window and a long press saves it', { skip }, async () => {
  const { page } = await openGame({ save: {} })
  const saved = await page.evaluate(async () => {
    const images: string[] = []
    // The bridge is added after the page has started, so this passes only if the page looks for it
    // at the moment of saving.
    Object.assign(window, { AndroidBridge: { saveImage: (path: string) => images.push(path) } })
    wx.previewImage({ current: '/images/head0.png' })
    const picture = document.querySelector('img') as HTMLImageElement
    // A picture that has not loaded cannot be saved, so the press waits for the decoding.
    await picture.decode()
    const layer = picture.parentElement as HTMLElement
    layer.dispatchEvent(new Event('touchstart'))
    // A press counts as long from 600 ms on; 700 leaves some room for the browser's timers.
    await new Promise(done => setTimeout(done, 700))
    layer.dispatchEvent(new Event('touchend'))
    const { left, right, top, bottom } = picture.getBoundingClientRect()
    // Left and right add up to the window's width exactly when both margins are equal: at 390, a
    // picture from 20 to 370 is centred.
    const inside = left + right === innerWidth && top > 0 && bottom < innerHeight
    // The first 22 characters are just the prefix of a PNG data URL, which leaves the picture's
    // own bytes out of the comparison.
    return { inside, png: images.map(image => image.slice(0, 22)), tip: layer.textContent }
  })
  assert.deepEqual([saved.inside, saved.png], [true, ['data:image/png;base64,']])
  assert.match(String(saved.tip), /已保存到相册/)
  await page.touchscreen.tap(10, 10)
  assert.equal(await page.locator('img').count(), 0)
})
