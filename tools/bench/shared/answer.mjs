/**
 * Runs in the page: from a tap at a place, or the entry of a screen, until the frame that shows it has been painted.
 * A message that is sent in a frame arrives after its painting.
 */
async function timeToFrame({ x, y, screen }) {
  const router = window.__wxRequire('ui/router.js')
  const painted = () =>
    new Promise(done =>
      requestAnimationFrame(() => {
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = done
        port2.postMessage(0)
      }),
    )
  await painted()
  const start = performance.now()
  if (screen) router.push(screen)
  else router.current().onTouch('end', x, y)
  await painted()
  return performance.now() - start
}

export const timeEntry = (game, screen) => game.page.evaluate(timeToFrame, { screen })

export const timeTap = async (game, text) => game.page.evaluate(timeToFrame, await game.find(text))
