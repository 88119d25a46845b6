// `npm start`, `npm test` and the others come through here, so that each works on a fresh clone:
// what package-lock.json names is installed first when it is missing or older than the lock file.
import { spawnSync } from 'node:child_process'
import { existsSync, lstatSync, statSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

const root = join(dirname(fileURLToPath(import.meta.url)), '..')
process.chdir(root)

const installed = 'node_modules/.package-lock.json'
const isFresh = existsSync(installed) && statSync(installed).mtimeMs >= statSync('package-lock.json').mtimeMs
/** Linked packages are another checkout's, and an install would empty that one. */
const isLinked = lstatSync('node_modules', { throwIfNoEntry: false })?.isSymbolicLink()
if (!isFresh && !isLinked) {
  console.log('Installing packages ...')
  const npm = process.platform === 'win32' ? 'npm.cmd' : 'npm'
  const done = spawnSync(npm, ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (done.status !== 0) process.exit(done.status ?? 1)
}

const [command, ...rest] = process.argv.slice(2)
process.argv = [process.argv[0], join(root, 'tools', `${command}.mjs`), ...rest]
await import(`./${command}.mjs`)
