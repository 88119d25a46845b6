// Pictures of any screen on any save, side by side in dist/look.png:
//   npm run look -- market 太乙境
//   npm run look -- treasure '{"xiuWei":{"acLev":35},"usedPoint":-9000}' 十连寻宝 . 概率公示 300
// The save is one that the scripted player has left (test/life/saves.ts), or names what differs from a new one.
// Each further word is a step, and is followed by a picture: a text is scrolled to and tapped, a number scrolls by so
// many pixels, '.' takes a message away (and gets a picture only as the last step). `--size=320x568` chooses the
// display; a very high one shows a whole page.
import { parseArgs } from 'node:util'
import sharp from 'sharp'
import { DIST } from './build.mjs'
import { compileForBrowser } from './compiled.mjs'

const OUT = `${DIST}/look`
const RATIO = 1.5
const PER_ROW = 4
const GAP = 16

const { values, positionals } = parseArgs({
  options: { size: { type: 'string', default: '390x844' } },
  allowPositionals: true,
})
const [scene = 'index', save = '{}', ...steps] = positionals
const [width, height] = values.size.split('x').map(Number)

async function take(game, step) {
  if (step === '.') await game.page.evaluate(() => window.__wxRequire('overlay/toast').hide())
  else if (/^\d+$/.test(step)) await game.scroll(Number(step))
  else await game.tap(step)
}

async function shoot(game) {
  await game.page.waitForTimeout(250) // pictures arrive
  return game.page.screenshot()
}

function writeSheet(shots, path) {
  const [w, h] = [Math.round(width * RATIO) + GAP, Math.round(height * RATIO) + GAP]
  const size = { width: Math.min(shots.length, PER_ROW) * w, height: Math.ceil(shots.length / PER_ROW) * h }
  const placed = shots.map((input, i) => ({
    input,
    left: (i % PER_ROW) * w + GAP / 2,
    top: Math.floor(i / PER_ROW) * h + GAP / 2,
  }))
  return sharp({ create: { ...size, channels: 3, background: '#555555' } })
    .composite(placed)
    .toFile(path)
}

const load = await compileForBrowser(OUT)
const { openGame, closeBrowser } = load('test/browser')
const { lifeSave, saveCodeFile } = load('test/life/saves')
const isNamed = !save.startsWith('{')
const start = isNamed ? lifeSave(save) : JSON.parse(save)
const shots = []
try {
  const game = await openGame({ save: start, display: { width, height, ratio: RATIO } })
  await game.frame()
  if (scene !== 'index') await game.open(scene)
  shots.push(await shoot(game))
  for (const [i, step] of steps.entries()) {
    await take(game, step)
    if (step !== '.' || i === steps.length - 1) shots.push(await shoot(game))
  }
  for (const error of game.errors) console.error(error)
} finally {
  await closeBrowser()
  if (shots.length > 0) await writeSheet(shots, `${OUT}.png`)
}
console.log(`${OUT}.png shows ${scene}`)
if (isNamed) console.log(`${saveCodeFile(save)} holds the save's code`)
