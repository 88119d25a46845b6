// Fights, of which one tap may run dozens, against the random numbers that they draw.
export async function measure(open) {
  const { page } = await open()
  const rows = await page.evaluate(() => {
    const { fight } = window.__wxRequire('core/battle.js')
    const { next } = window.__wxRequire('core/random.js')
    const me = {
      zhanLi: 8.4e12,
      lingGen: [40, 55, 55, 10, 0],
      yiLingGen: { idx: 0, val: 120 },
      yjAdd: 50,
      capMul: 1.5,
      atkMul: 0.3,
      hpMul: 0.4,
      dr: 0.15,
      ke: { gain: 0.1, half: true },
    }
    const foe = { zhanLi: 9e12, lingGen: [20, 20, 20, 20, 20], yiLingGen: { idx: 1, val: 130 } }
    // Returns the mean milliseconds of one call, the loop's own cost included.
    const time = (count, run) => {
      const start = performance.now()
      for (let i = 0; i < count; i++) run()
      return (performance.now() - start) / count
    }
    const kinds = { 'a fight of equals': foe, 'a fight over 20 rounds': { ...foe, zhanLi: 1e11, hp: 1e16 } }
    return Object.entries(kinds).map(([kind, foe]) => {
      const rounds = Array.from({ length: 15 }, () => {
        let draws = 0
        const took = time(10000, () => {
          const { log } = fight(me, foe)
          // Each log entry counts as two draws, summed over the whole batch.
          draws += log.length * 2
        })
        // With 20 log entries a fight, draws reaches 400,000, so 40 draws a fight times the cost
        // of one. Timing both in the same round lets a slow spell weigh on both sides of the
        // ratio.
        const drawing = time(200000, next) * (draws / 10000)
        return { took, ratio: took / drawing }
      })
      // Each figure is sorted by itself, so the two medians may come from different rounds.
      const median = name => rounds.map(round => round[name]).sort((a, b) => a - b)[rounds.length >> 1]
      // Times are in milliseconds: 0.02 ms a fight gives 50,000 per second.
      return { kind, perSecond: 1000 / median('took'), ratio: median('ratio') }
    })
  })
  await page.context().close()
  return rows.flatMap(({ kind, perSecond, ratio }) => [
    { what: kind, value: `${Math.round(perSecond).toLocaleString('en')} /s` },
    { what: `${kind} / its random draws`, value: ratio.toFixed(1) },
  ])
}
