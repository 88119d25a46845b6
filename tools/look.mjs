// Pictures of the game in a real browser, side by side:
//   npm run look                  all thirty screens, early and late in a life, in dist/look-early-1.png and so on
//   npm run look -- --strip       the README's picture
//   npm run look -- market 太乙境  one screen, in dist/look.png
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
const GAP = 16
const LATE = '圆满'
const PER_SHEET = 10

/** How pictures are laid out; `ratio` is their pixels to one of the display's. */
const STEPS = { ratio: 1.5, perRow: 4, ground: '#555555' }
const SURVEY = { ratio: 1, perRow: 5, ground: '#555555' }
const STRIP = { ratio: 1, perRow: 5, ground: '#d9dde1' }

const STRIP_FILE = 'docs/screens.png'
const STRIP_SCREENS = [
  ['index', '大乘期'],
  ['craft', '大乘期'],
  ['pet', '大乘期'],
  ['xingkong', '大乘期'],
  ['xianbao', '太乙境'],
]

const { values, positionals } = parseArgs({
  options: { size: { type: 'string', default: '390x844' }, strip: { type: 'boolean' } },
  allowPositionals: true,
})
const [width, height] = values.size.split('x').map(Number)

const load = await compileForBrowser(OUT)
const { openGame, closeBrowser } = load('test/browser')
const { ENTRIES, SCREENS } = load('test/entries')
const { startGame } = load('test/host/index')
const { lifeSave, saveCodeFile, SAVE_NAMES } = load('test/life/saves')

async function take(game, step) {
  if (step === '.') await game.page.evaluate(() => window.__wxRequire('overlay/toast').hide())
  else if (/^\d+$/.test(step)) await game.scroll(Number(step))
  else await game.tap(step)
}

async function shoot(game) {
  await game.page.waitForTimeout(250) // pictures arrive
  for (const error of game.errors.splice(0)) console.error(error)
  return game.page.screenshot()
}

async function start(save, { ratio }) {
  const game = await openGame({ save, display: { width, height, ratio } })
  await game.frame()
  return game
}

/** One game for each named save: a start takes longer than many pictures. */
const games = new Map()

/** A screen as it stands once its first message is gone. The main screen must be the first of its save. */
async function portrait([scene, saveName], layout) {
  if (!games.has(saveName)) games.set(saveName, await start(lifeSave(saveName), layout))
  const game = games.get(saveName)
  if (scene !== 'index') await game.open(scene)
  await take(game, '.')
  return shoot(game)
}

function sheetOf(shots, { ratio, perRow, ground }) {
  const [w, h] = [Math.round(width * ratio) + GAP, Math.round(height * ratio) + GAP]
  const size = { width: Math.min(shots.length, perRow) * w, height: Math.ceil(shots.length / perRow) * h }
  const placed = shots.map((input, i) => ({
    input,
    left: (i % perRow) * w + GAP / 2,
    top: Math.floor(i / perRow) * h + GAP / 2,
  }))
  return sharp({ create: { ...size, channels: 3, background: ground } }).composite(placed)
}

async function gallery(views, layout) {
  const shots = []
  for (const view of views) shots.push(await portrait(view, layout))
  return sheetOf(shots, layout)
}

/** Whether a tap on the main screen leads there. */
function isOpen(scene, saveName) {
  if (scene === 'index') return true
  const game = startGame({ save: lifeSave(saveName), display: { height: 2000 } })
  if (game.texts().some(text => ENTRIES[scene].test(text))) game.tap(ENTRIES[scene])
  return game.scene === scene
}

/** Early is the first save on which a screen opens. */
async function survey() {
  const times = { early: scene => SAVE_NAMES.find(name => isOpen(scene, name)), late: () => LATE }
  for (const [time, saveFor] of Object.entries(times)) {
    for (let first = 0; first < SCREENS.length; first += PER_SHEET) {
      const views = SCREENS.slice(first, first + PER_SHEET).map(scene => [scene, saveFor(scene)])
      const path = `${OUT}-${time}-${first / PER_SHEET + 1}.png`
      await (await gallery(views, SURVEY)).toFile(path)
      console.log(`${path} shows ${views.map(view => view.join(' ')).join(', ')}`)
    }
  }
}

async function strip() {
  await (await gallery(STRIP_SCREENS, STRIP)).png({ palette: true }).toFile(STRIP_FILE)
  console.log(`${STRIP_FILE} shows ${STRIP_SCREENS.map(([scene]) => scene).join(', ')}`)
}

/** A step that fails still leaves the pictures up to it. */
async function walk(scene, save = '{}', ...steps) {
  const isNamed = !save.startsWith('{')
  const game = await start(isNamed ? lifeSave(save) : JSON.parse(save), STEPS)
  if (scene !== 'index') await game.open(scene)
  const shots = [await shoot(game)]
  try {
    for (const [i, step] of steps.entries()) {
      await take(game, step)
      if (step !== '.' || i === steps.length - 1) shots.push(await shoot(game))
    }
  } finally {
    await sheetOf(shots, STEPS).toFile(`${OUT}.png`)
  }
  console.log(`${OUT}.png shows ${scene}`)
  if (isNamed) console.log(`${saveCodeFile(save)} holds the save's code`)
}

try {
  if (values.strip) await strip()
  else if (positionals.length === 0) await survey()
  else await walk(...positionals)
} finally {
  await closeBrowser()
}
