// The built game with its modules and the tests' beside it, for Node: what `npm test`, `look` and `bench` run on.
import { mkdir, rm, writeFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { dirname, resolve } from 'node:path'
import { buildAll } from './build.mjs'
import { findChromium } from './chromium.mjs'
import { compile, moduleOf, sources } from './modules.mjs'

// Where the players are, wherever this machine is; the browser is told the same.
process.env.TZ = 'Asia/Shanghai'

/** `load('test/browser')` gives a compiled module. */
export async function compileTree(out) {
  await rm(out, { recursive: true, force: true })
  await buildAll({ out })
  const files = [...(await sources('game')), ...(await sources('test'))].filter(
    file => moduleOf(file) === file,
  )
  for (const file of await compile(files, { outbase: '.', outdir: out, pack: true, sourcemap: 'inline' })) {
    await mkdir(dirname(file.path), { recursive: true })
    await writeFile(file.path, file.text)
  }
  return { files, load: key => createRequire(import.meta.url)(resolve(out, `${key}.js`)) }
}

export async function compileForBrowser(out) {
  process.env.CHROMIUM = findChromium() ?? ''
  if (!process.env.CHROMIUM) {
    console.error('This needs a Chromium on PATH, or its path in CHROMIUM.')
    process.exit(1)
  }
  return (await compileTree(out)).load
}
