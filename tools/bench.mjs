// The figures that the game promises, measured in a real Chromium on a cheap phone's display, with the processor
// slowed six times, on the save from the end of a life. Times move from machine to machine and with what else it does;
// the goals are ratios within one run wherever that is possible.
// `npm run bench -- frame` measures what tools/bench/frame.mjs does.
import { readdir } from 'node:fs/promises'
import { loadavg } from 'node:os'
import { DIST } from './build.mjs'
import { compileForBrowser } from './compiled.mjs'

const CHEAP_PHONE = { width: 360, height: 800, ratio: 2 }
const SLOWDOWN = 6

const load = await compileForBrowser(`${DIST}/bench`)
const { openGame, closeBrowser } = load('test/browser')
const { lifeSave } = load('test/life/saves')

/**
 * `changes` replace fields of the save, or are a function that makes them from it; `fortune` is added to its balance, the
 * rest is for `openGame`.
 */
async function open({ changes, fortune = 0, ...rest } = {}) {
  const save = lifeSave('圆满')
  Object.assign(save, typeof changes === 'function' ? changes(save) : changes)
  save.usedPoint -= fortune
  const game = await openGame({ save, ...rest, display: CHEAP_PHONE, slowdown: SLOWDOWN })
  // No question while it starts: each would cost a slowed page time.
  await game.page.waitForTimeout(400 * SLOWDOWN)
  return game
}

const wanted = process.argv.slice(2)
const names = (await readdir('tools/bench')).filter(name => name.endsWith('.mjs')).sort()
try {
  for (const name of names) {
    if (wanted.length > 0 && !wanted.some(word => name.includes(word))) continue
    const { measure } = await import(`./bench/${name}`)
    for (const { what, value, goal = '' } of await measure(open)) {
      console.log(`${what.padEnd(56)}${String(value).padStart(16)}  ${goal}`)
    }
  }
} finally {
  await closeBrowser()
}
console.log(`The machine's load was ${loadavg()[0].toFixed(1)}.`)
