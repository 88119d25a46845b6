// A frame of the main screen against the bare cost of its canvas calls, replayed from a recording.
const SAVE = {
  xiuWei: { acLev: 95, xiuWei: 123456, zhanLi: 987654321 },
  usingEquip: ['A6A4', 'A6B4', 'A6C4', 'A6D4'],
  lingChong: { levels: [45, 45, 45, 45], skills: [45, 45, 45, 45] },
  benMing: '1000,59,59,59,59,59;5000,5000',
}

export async function measure(open) {
  const { page } = await open(SAVE)
  await page.waitForTimeout(1500) // pictures arrive
  const ratio = await page.evaluate(async () => {
    const G = window.__wxRequire('ui/runtime.js').get()
    const scene = window.__wxRequire('ui/router.js').current()
    window.__wxRequire('ui/loop.js').stop()

    // Every call and every assignment becomes one line of a straight function: no cheaper way to repeat them.
    const lines = []
    const values = []
    const value = v => `v[${values.push(v) - 1}]`
    const recorder = new Proxy(G.ctx, {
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
    // Players see thousands of frames: the first ones, still slow, are not counted. Of the others the quickest round of
    // each kind is the one that nothing else disturbed.
    let drawn = Infinity
    let bare = Infinity
    for (let round = 0; round < 500; round++) {
      await frame()
      if (round % 2 === 0)
        drawn = Math.min(
          drawn,
          time(() => scene.render(G.ctx, G)),
        )
      else
        bare = Math.min(
          bare,
          time(() => replay(G.ctx)),
        )
    }
    return drawn / bare
  })
  await page.context().close()
  return [{ what: 'main screen: frame / its bare canvas calls', value: ratio.toFixed(2), goal: 'below 1.2' }]
}
