// A frame of the main screen against the bare cost of its canvas calls, replayed from a recording. Both go to the
// canvas's own context, as on the mini-game host: the page's layer would paint neither.
export async function measure(open) {
  const { page } = await open()
  await page.waitForTimeout(1500) // pictures arrive
  const ratio = await page.evaluate(async () => {
    const G = window.__wxRequire('ui/runtime.js').get()
    const scene = window.__wxRequire('ui/router.js').current()
    window.__wxRequire('ui/loop.js').stop()
    const ctx = HTMLCanvasElement.prototype.getContext.call(G.ctx.canvas, '2d')

    // Every call and every assignment becomes one line of a straight function: no cheaper way to repeat them.
    const lines = []
    const values = []
    const value = v => `v[${values.push(v) - 1}]`
    const recorder = new Proxy(ctx, {
      get(target, name) {
        if (typeof target[name] !== 'function') return target[name]
        return (...args) => {
          lines.push(`ctx.${name}(${args.map(value).join(',')})`)
          return target[name](...args)
        }
      },
      set(target, name, v) {
        lines.push(`ctx.${name}=${value(v)}`)
        target[name] = v
        return true
      },
    })
    scene.render(recorder, G)
    const replay = new Function('v', `return ctx=>{${lines.join(';')}}`)(values)

    const time = run => {
      const start = performance.now()
      for (let i = 0; i < 20; i++) run()
      return performance.now() - start
    }
    const frame = () => new Promise(resolve => requestAnimationFrame(resolve))
    // Players see thousands of frames: the first ones, still slow, are not counted. Of the others the middle one is, not
    // the quickest: the slowing lapses for single rounds.
    const middle = times => times.slice(50).sort((a, b) => a - b)[(times.length - 50) >> 1]
    const [drawn, bare] = [[], []]
    for (let round = 0; round < 150; round++) {
      await frame()
      drawn.push(time(() => scene.render(ctx, G)))
      await frame()
      bare.push(time(() => replay(ctx)))
    }
    return middle(drawn) / middle(bare)
  })
  await page.context().close()
  return [{ what: 'main screen: frame / its bare canvas calls', value: ratio.toFixed(2), goal: 'below 1.2' }]
}
