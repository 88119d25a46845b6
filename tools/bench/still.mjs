// How busy the main thread is while a screen stands still.
const SCREENS = ['index', 'treasure', 'xingkong', 'achieve', 'dadao']
const WATCH_MS = 4000

/**
 * Reads the browser's running totals twice and compares their growth, so work done before the
 * first reading does not count.
 */
async function busyShare(page) {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Performance.enable')
  const read = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics')
    return Object.fromEntries(metrics.map(({ name, value }) => [name, value]))
  }
  await page.waitForTimeout(WATCH_MS) // pictures arrive, messages run out
  const before = await read()
  await page.waitForTimeout(WATCH_MS)
  const after = await read()
  // Both differences are in seconds: 0.2 s of tasks within 4 s gives 5.0 %.
  const share = (after.TaskDuration - before.TaskDuration) / (after.Timestamp - before.Timestamp)
  return `${(100 * share).toFixed(1)} %`
}

export async function measure(open) {
  const game = await open()
  const { page } = game
  const rows = []
  for (const name of SCREENS) {
    if (name !== 'index') await game.open(name)
    rows.push({ what: `standing still: ${name}`, value: await busyShare(page), goal: 'below 10 %' })
  }
  // Replaces the drawing of the last screen opened, leaving the loop's own cost as a baseline.
  // This must follow the other measurements, since that screen no longer draws.
  await page.evaluate(() => (window.__wxRequire('ui/router.js').current().render = () => {}))
  rows.push({ what: 'standing still: a loop that draws nothing', value: await busyShare(page) })
  await page.context().close()
  return rows
}
