// From opening the page to the first frame of the main screen.
export async function measure(open) {
  const times = []
  for (let i = 0; i < 5; i++) {
    const { page } = await open({}, () => {
      const draw = CanvasRenderingContext2D.prototype.fillText
      CanvasRenderingContext2D.prototype.fillText = function (...args) {
        if (!window.firstFrame) requestAnimationFrame(() => (window.firstFrame ??= performance.now()))
        draw.apply(this, args)
      }
    })
    await page.waitForFunction(() => window.firstFrame)
    times.push(await page.evaluate(() => window.firstFrame))
    await page.context().close()
  }
  const median = times.sort((a, b) => a - b)[times.length >> 1]
  return [
    {
      what: 'start: first frame after opening the page',
      value: `${median.toFixed(0)} ms`,
      goal: 'below 1000 ms',
    },
  ]
}
