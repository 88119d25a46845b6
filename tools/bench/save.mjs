// Writing the save, which every tap pays for, against the least that it could cost: making the JSON text and
// handing as much text to the storage once.
export async function measure(open) {
  const { page } = await open()
  const { size, took, ratio } = await page.evaluate(async () => {
    const record = { ...window.__wxRequire('ui/runtime.js').get().save }
    const { save } = window.__wxRequire('utils/storage.js')
    const { pack } = window.__wxRequire('core/saveguard.js')
    // The browser hands writes on behind the scenes, so they come one by one, as taps do.
    const time = async run => {
      await new Promise(resolve => setTimeout(resolve, 10))
      const start = performance.now()
      run()
      return performance.now() - start
    }
    const rounds = []
    for (let round = 0; round < 12; round++) {
      let least = 0
      let took = 0
      for (let i = 0; i < 20; i++) {
        record.bench = round * 20 + i // the browser skips the writing of an unchanged text
        const text = pack(JSON.stringify(record))
        text.charCodeAt(0) // puts its pieces together, which is no part of the least
        least += await time(() => {
          JSON.stringify(record)
          localStorage.setItem('bench', text)
        })
        took += await time(() => save(record))
      }
      rounds.push({ took: took / 20, ratio: took / least })
    }
    localStorage.removeItem('bench')
    const median = name => rounds.map(round => round[name]).sort((a, b) => a - b)[rounds.length >> 1]
    return { size: JSON.stringify(record).length, took: median('took'), ratio: median('ratio') }
  })
  await page.context().close()
  const what = `writing a save of ${Math.round(size / 1000)} KB`
  return [
    { what, value: `${took.toFixed(1)} ms` },
    { what: `${what} / its JSON text and one write`, value: ratio.toFixed(2), goal: 'below 4' },
  ]
}
