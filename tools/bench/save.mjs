// Writing the save, which every tap pays for, against the least that it could cost: making the JSON text and
// handing as much text to the storage once.

/** A late-game record of some 60 KB: full ledgers, many disciples. */
function lateSave() {
  const ledger = notes =>
    JSON.stringify(
      Array.from({ length: 200 }, (_, i) => ({
        t: 1767225600000 + i * 777777,
        n: i * 37 - 300,
        note: notes[i % 3],
      })),
    )
  const disciple = (_, i) => ({
    id: `d${1767225600 + i}`,
    name: '云栖子',
    qd: i % 6,
    lv: i * 3,
    lg: [20 + i, 30, 10, 5, 0],
    talent: { wu: 71.25, gu: 55.5, xin: 90 },
    born: '20260101',
    deeds: Array.from({ length: 40 }, (_, k) => k * i),
  })
  return {
    v: 25,
    xiuWei: { acLev: 139, xiuWei: 123456789, zhanLi: 9.87e19 },
    jiYuanLiuShui: ledger(['每日悟道', '寻宝', '回收装备']),
    daoYunLiu: ledger(['仙域探索', '天时', '悟道']),
    daDao: { owned: 'f0'.repeat(375) },
    zhuTian: { list: Array.from({ length: 122 }, disciple) },
  }
}

export async function measure(open) {
  const { page } = await open()
  const { size, took, ratio } = await page.evaluate(async record => {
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
        record.v = round * 20 + i // the browser skips the writing of an unchanged text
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
  }, lateSave())
  await page.context().close()
  const what = `writing a save of ${Math.round(size / 1000)} KB`
  return [
    { what, value: `${took.toFixed(1)} ms` },
    { what: `${what} / its JSON text and one write`, value: ratio.toFixed(2), goal: 'below 4' },
  ]
}
