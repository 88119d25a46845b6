// From the tap on an entry to the screen's first frame. Each screen is the first of its run, and so pays for all the
// modules that it needs.
import { readFile } from 'node:fs/promises'
import { timeEntry } from './shared/answer.mjs'
import { median, ms } from './shared/figures.mjs'

const GOAL = 'below 100 ms'

export async function measure(open) {
  const list = await readFile('game/scenes/all.ts', 'utf8')
  const screens = [...list.matchAll(/(\w+): \(\) =>/g)].map(([, name]) => name)
  const rows = []
  for (const screen of screens) {
    const game = await open()
    const first = await timeEntry(game, screen)
    const later = []
    for (let i = 0; i < 3; i++) {
      await game.page.evaluate(() => window.__wxRequire('ui/router.js').back())
      later.push(await timeEntry(game, screen))
    }
    await game.page.context().close()
    rows.push({
      what: `entering ${screen}: first, later`,
      value: `${ms(first)}, ${ms(median(later))}`,
      goal: GOAL,
    })
  }
  return rows
}
