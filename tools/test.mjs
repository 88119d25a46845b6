// Runs all tests: the game and the tests are compiled module by module into dist/test, then Node's own
// runner takes over. `npm test -- name` runs the test files whose name contains `name`.
import { spawnSync } from 'node:child_process'
import { resolve } from 'node:path'
import { DIST } from './build.mjs'
import { findChromium } from './chromium.mjs'
import { compileTree } from './compiled.mjs'

const out = `${DIST}/test`
const { files } = await compileTree(out)

const wanted = process.argv.slice(2)
const tests = files
  .filter(file => file.endsWith('.test.ts'))
  .filter(file => wanted.length === 0 || wanted.some(name => file.includes(name)))
  .map(file => `${out}/${file.replace(/\.ts$/, '.js')}`)
if (tests.length === 0) {
  console.error(`No test file matches ${wanted.join(', ')}`)
  process.exit(1)
}

const chromium = findChromium()
if (!chromium) {
  if (process.env.BROWSER_TESTS === 'required') {
    console.error('Browser tests are required, but no Chromium was found on PATH or in CHROMIUM.')
    process.exit(1)
  }
  console.log('Browser tests are left out: no Chromium on PATH (or set CHROMIUM to its path).')
}
const setup = resolve(out, 'test/setup.js')
const run = spawnSync(process.execPath, ['--enable-source-maps', '--require', setup, '--test', ...tests], {
  stdio: 'inherit',
  env: { ...process.env, CHROMIUM: chromium ?? '' },
})
process.exit(run.status ?? 1)
