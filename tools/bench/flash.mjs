// The treasure hunt's flash: its worst frame beside a quiet one of the same screen, each drawn and painted.

export async function measure(open) {
  const game = await open({ fortune: 2e7 })
  const { page } = game
  await game.open('treasure')
  const button = await game.find('十连寻宝')
  const { quiet, finds, worst } = await page.evaluate(async button => {
    const G = window.__wxRequire('ui/runtime.js').get()
    const scene = window.__wxRequire('ui/router.js').current()
    /** What each frame costs until its last pixel stands: reading one back waits for that. */
    const frames = async ms => {
      const times = []
      for (const end = performance.now() + ms; performance.now() < end; ) {
        await new Promise(requestAnimationFrame)
        const start = performance.now()
        scene.render(G.ctx, G)
        G.ctx.getImageData(0, 0, 1, 1)
        times.push(performance.now() - start)
      }
      return times
    }
    await frames(1000) // pictures arrive
    window.__wxRequire('ui/loop.js').stop()
    await frames(1000)
    const calm = await frames(1500)
    scene.onTouch('end', button.x, button.y, G)
    const [finds, ...lit] = await frames(1800)
    return { quiet: calm.sort((a, b) => a - b)[calm.length >> 1], finds, worst: Math.max(...lit) }
  }, button)
  await page.context().close()
  const ms = time => `${time.toFixed(1)} ms`
  return [
    { what: 'treasure hunt: a quiet frame', value: ms(quiet) },
    { what: 'treasure hunt: the frame that first shows eleven finds', value: ms(finds) },
    { what: "treasure hunt: the flash's worst frame after it", value: ms(worst) },
  ]
}
