// The treasure hunt in a real browser: real fonts, real pictures, a real reload.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Save } from '../../game/core/save'
import { unpack } from '../../game/core/saveguard'
import type { Runtime } from '../../game/ui/runtime'
import type { Scene } from '../../game/ui/scene'
import { KEY } from '../../game/utils/storage'
import { type BrowserGame, openGame, skip } from '../browser'

interface GamePage {
  __wxRequire(path: 'ui/assets'): { state(path: string): string }
  __wxRequire(path: 'ui/router'): { current(): Scene }
  __wxRequire(path: 'ui/runtime'): { get(): Runtime }
}

interface Seen {
  text: string
  /** The text's middle, in logical pixels. */
  x: number
  y: number
  width: number
}

/** Draws a frame and tells its texts. */
function seen({ page }: BrowserGame): Promise<Seen[]> {
  return page.evaluate(() => {
    const game = window as unknown as GamePage
    const G = game.__wxRequire('ui/runtime').get()
    const { ctx } = G
    const texts: Seen[] = []
    ctx.fillText = (text, x, y) => {
      const { width } = ctx.measureText(text)
      const aside = ctx.textAlign === 'left' ? width / 2 : ctx.textAlign === 'right' ? -width / 2 : 0
      texts.push({ text, x: x + aside, y, width })
    }
    game.__wxRequire('ui/router').current().render(ctx, G)
    Reflect.deleteProperty(ctx, 'fillText')
    return texts
  })
}

async function find(game: BrowserGame, text: string): Promise<Seen> {
  const texts = await seen(game)
  const found = texts.reverse().find(each => each.text.startsWith(text))
  assert.ok(found, `${text} is not in sight: ${texts.map(each => each.text).join(' | ')}`)
  return found
}

async function tap(game: BrowserGame, text: string): Promise<void> {
  const { x, y } = await find(game, text)
  await game.tap(x, y - 4)
}

async function drag({ page }: BrowserGame, distance: number): Promise<void> {
  await page.mouse.move(160, 400)
  await page.mouse.down()
  await page.mouse.move(160, 400 - distance, { steps: 5 })
  await page.mouse.up()
}

async function saved({ page }: BrowserGame): Promise<Save> {
  const record = unpack((await page.evaluate(key => localStorage.getItem(key), KEY)) ?? '')
  assert.ok(record.ok)
  return JSON.parse(record.json)
}

test('ten pulls, the odds, the way back and a restart', { skip }, async () => {
  const game = await openGame({ save: { xiuWei: { acLev: 10 }, jiaoYiJin: 60 } })
  await tap(game, '觅仙缘')
  await tap(game, '十连寻宝（')
  await find(game, '机缘 10')
  assert.equal((await seen(game)).filter(({ text }) => text.includes('寻到了一')).length, 11)
  await game.page.waitForFunction(() => {
    const { state } = (window as unknown as GamePage).__wxRequire('ui/assets')
    return ['jy_bg.jpg', 'jy_scroll.png'].every(name => state(`pkgPlay/images/${name}`) === 'ready')
  })

  await tap(game, '十连寻宝得') // a tap on the message takes it away
  await tap(game, '概率公示')
  const { y } = await find(game, '物品类别')
  await drag(game, 100)
  assert.ok((await find(game, '物品类别')).y < y)
  await tap(game, '关闭')
  await tap(game, '‹ 返回')
  await find(game, '机缘: 10')

  const before = await saved(game)
  assert.deepEqual([before.stats.xunbao, before.xunBaoDay?.n], [11, 10])
  await game.page.reload()
  await find(game, '机缘: 10')
  const { lastLogin } = (await saved(game)).realtime
  assert.deepEqual(await saved(game), { ...before, realtime: { ...before.realtime, lastLogin } })
  await tap(game, '觅仙缘')
  await find(game, '尚无寻宝记录...')
  assert.deepEqual(game.errors, [])
})

test('on the narrowest phone every text keeps its place', { skip }, async () => {
  const game = await openGame({ save: { xiuWei: { acLev: 140 }, jiaoYiJin: 9e15 } })
  await game.page.setViewportSize({ width: 320, height: 568 })
  await game.page.reload()
  const fits = (texts: Seen[], width: number) => {
    for (const each of texts) assert.ok(each.width <= width, `${each.text} is ${each.width} wide`)
  }
  await drag(game, 300)
  fits(await seen(game), 296)
  await tap(game, '觅仙缘')
  await tap(game, '十连寻宝（')
  fits(await seen(game), 296)
  await tap(game, '十连寻宝得')
  await tap(game, '概率公示')
  // The panel is 248 wide inside: one table has five equal columns, two have two.
  const texts = await seen(game)
  const panel = texts.slice(texts.findIndex(({ text }) => text === '寻宝概率公示'))
  fits(panel, 248)
  const names = ['品质概率（固定，与境界无关）', '物品类别', '槽位']
  const [first, second, third] = names.map(name => panel.findIndex(({ text }) => text === name) + 1)
  fits(panel.slice(first, first + 9), 248 / 5)
  fits([...panel.slice(second, second + 10), ...panel.slice(third, third + 10)], 248 / 2)
})
