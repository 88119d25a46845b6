// The treasure hunt's flash: its worst frame beside a quiet one of the same screen.
const SAVE = { xiuWei: { acLev: 95, xiuWei: 0, zhanLi: 1e9 }, usedPoint: -1e9 }

export async function measure(open) {
  const page = await open(SAVE)
  const { quiet, worst } = await page.evaluate(async () => {
    const G = window.__wxRequire('ui/runtime.js').get()
    window.__wxRequire('ui/router.js').push('treasure')
    const scene = window.__wxRequire('ui/router.js').current()
    const frames = async ms => {
      const gaps = []
      const end = performance.now() + ms
      let last = await new Promise(requestAnimationFrame)
      while (performance.now() < end) {
        const now = await new Promise(requestAnimationFrame)
        gaps.push(now - last)
        last = now
      }
      return gaps.sort((a, b) => a - b)
    }
    await frames(1500)
    const calm = await frames(1500)
    const button = scene.state().hits.find(hit => hit.kind === 'hunt10')
    scene.onTouch('end', button.x + 5, button.y + 5, G)
    await frames(100) // the pull itself
    const lit = await frames(1700)
    return { quiet: calm, worst: lit }
  })
  await page.context().close()
  return [
    { what: 'treasure hunt: a quiet frame', value: `${quiet.toFixed(1)} ms` },
    {
      what: "treasure hunt: the flash's worst frame",
      value: `${worst.toFixed(1)} ms`,
      goal: 'as the quiet one',
    },
  ]
}
