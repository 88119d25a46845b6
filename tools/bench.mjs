// The figures that the game promises, measured in a real Chromium on a cheap phone's display, with the processor
// slowed six times. Times move from machine to machine; the goals are ratios within one run wherever that is possible.
// `npm run bench -- frame` measures what tools/bench/frame.mjs does.
import { readdir } from 'node:fs/promises'
import { buildAll } from './build.mjs'
import { CHEAP_PHONE, startPhone } from './phone.mjs'

const OUT = 'dist/bench'
const SLOWDOWN = 6

await buildAll({ out: OUT })
const phone = await startPhone(OUT, CHEAP_PHONE)
const open = (part, before) => phone.open({ part, before, slowdown: SLOWDOWN })

const wanted = process.argv.slice(2)
const names = (await readdir('tools/bench')).filter(name => name.endsWith('.mjs')).sort()
const rows = []
try {
  for (const name of names) {
    if (wanted.length > 0 && !wanted.some(word => name.includes(word))) continue
    const { measure } = await import(`./bench/${name}`)
    rows.push(...(await measure(open)))
  }
} finally {
  await phone.close()
}

const width = Math.max(...rows.map(row => row.what.length))
for (const { what, value, goal = '' } of rows) {
  console.log(`${what.padEnd(width)}  ${String(value).padStart(12)}  ${goal}`)
}
