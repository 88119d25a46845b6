// `npm start`, `npm test` and the others come through here, so that each works on a fresh clone:
// what package-lock.json names is installed first when it is missing or older than the lock file.
// Without the name of a tool that is all.
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, lstatSync, mkdirSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'

const root = join(dirname(fileURLToPath(import.meta.url)), '..')
process.chdir(root)

/** The run that installs writes this every second. The others wait: an install empties the folder before it fills it. */
const SIGN = 'tmp/installing'
/** An older sign (ms) is that of a run that was broken off. */
const STALE_MS = 5000

const modifiedAt = path => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0

function sign(flag) {
  mkdirSync(dirname(SIGN), { recursive: true })
  writeFileSync(SIGN, 'npm ci', { flag })
}

function isMissing() {
  // Linked packages are another checkout's, and an install would empty that one.
  const isLinked = lstatSync('node_modules', { throwIfNoEntry: false })?.isSymbolicLink()
  if (isLinked && existsSync('node_modules')) return false
  return modifiedAt('node_modules/.package-lock.json') < modifiedAt('package-lock.json')
}

/** Whether this run is the one to install. */
function claim() {
  const signed = modifiedAt(SIGN)
  if (Math.abs(Date.now() - signed) < STALE_MS) return false
  if (signed) rmSync(SIGN, { force: true })
  try {
    sign('wx')
    return true
  } catch (error) {
    if (error.code !== 'EEXIST') throw error
    return false // another run was quicker
  }
}

async function install() {
  console.log('Installing packages ...')
  if (!existsSync('node_modules')) rmSync('node_modules', { force: true }) // a link that leads nowhere
  const npm = process.platform === 'win32' ? 'npm.cmd' : 'npm'
  const flags = ['--include=dev', '--no-audit', '--no-fund', '--loglevel=error']
  const signing = setInterval(sign, 1000, 'w')
  const run = spawn(npm, ['ci', ...flags], { stdio: 'inherit', shell: process.platform === 'win32' })
  const [status] = await once(run, 'close')
  clearInterval(signing)
  rmSync(SIGN, { force: true })
  if (status !== 0) process.exit(status ?? 1)
}

for (let waits = false; isMissing(); waits = true) {
  if (claim()) {
    await install()
    break
  }
  if (!waits) console.log('Waiting for another command to install the packages ...')
  await sleep(200)
}

const [command, ...rest] = process.argv.slice(2)
if (command) {
  process.argv = [process.argv[0], join(root, 'tools', `${command}.mjs`), ...rest]
  await import(`./${command}.mjs`)
}
