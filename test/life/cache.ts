// Files that take long to make and follow from the rules and the player alone. They lie in tmp/saves, in a folder
// named after that code, and all runs share them, whatever their DIST. With SAVES=last the newest folder will do.
import { createHash } from 'node:crypto'
import * as fs from 'node:fs'
import { join, resolve, sep } from 'node:path'
import { inspect } from 'node:util'
import { BUILT } from '../host/realm'

export const CACHE = resolve('tmp/saves')
/** The compiled modules that decide how a life goes. The texts of the probability notices don't. */
const DECISIVE = /^(game\/(game\.js|(pkg\w+\/)?core\/(?!probnote)|utils\/)|test\/life\/(?!.*\.test\.js))/
/** Source maps, and the start-up's list of screens. */
const NOISE = /^.*(sourceMappingURL|require\("\.\/scenes\/).*\n/gm
/** Folders of other code are thrown away once there are more than these. */
const KEPT = 12
const POLL_MS = 100
/** Why there are no files: the first to fail at them answers for all who run the same build. */
const FAILURE = join(BUILT, 'no-saves.txt')

function fingerprint(): string {
  const hash = createHash('sha256')
  for (const top of ['game', 'test']) {
    for (const name of fs.readdirSync(join(BUILT, top), { recursive: true, encoding: 'utf8' }).sort()) {
      const path = join(top, name).split(sep).join('/')
      if (!path.endsWith('.js') || !DECISIVE.test(path)) continue
      hash.update(path + fs.readFileSync(join(BUILT, path), 'utf8').replace(NOISE, ''))
    }
  }
  return hash.digest('hex').slice(0, 12)
}

/** Whether the process that holds a lock is still at work. */
function isHeld(lock: string): boolean {
  try {
    return process.kill(Number(fs.readFileSync(lock, 'utf8')) || process.pid, 0)
  } catch {
    return false
  }
}

/** The newest first. */
function folders(): string[] {
  const made = (name: string) => fs.statSync(join(CACHE, name), { throwIfNoEntry: false })?.mtimeMs ?? 0
  const names = fs.existsSync(CACHE) ? fs.readdirSync(CACHE) : []
  return names.filter(name => /^[\da-f]+$/.test(name)).sort((a, b) => made(b) - made(a))
}

/** A folder appears whole or not at all. The lock only spares work: two who make it at once make the same. */
function fill(folder: string, make: () => Map<string, string>): void {
  const [lock, draft] = [`${folder}.lock`, `${folder}.${process.pid}`]
  while (isHeld(lock)) Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, POLL_MS)
  if (fs.existsSync(folder)) return
  if (fs.existsSync(FAILURE)) throw new Error(fs.readFileSync(FAILURE, 'utf8'))
  fs.mkdirSync(draft, { recursive: true })
  fs.writeFileSync(lock, String(process.pid))
  try {
    for (const [name, text] of make()) fs.writeFileSync(join(draft, name), text)
    if (!fs.existsSync(folder)) fs.renameSync(draft, folder)
  } catch (error) {
    if (!fs.existsSync(folder)) {
      fs.writeFileSync(FAILURE, inspect(error))
      throw error
    }
  } finally {
    for (const path of [lock, draft]) fs.rmSync(path, { recursive: true, force: true })
  }
  for (const name of folders().slice(KEPT)) fs.rmSync(join(CACHE, name), { recursive: true, force: true })
}

let folder: string | undefined

/** The path of a file, which `make` makes together with all the others when it is not there. */
export function cached(name: string, make: () => Map<string, string>): string {
  folder ??= join(CACHE, (process.env.SAVES === 'last' && folders()[0]) || fingerprint())
  if (!fs.existsSync(folder)) fill(folder, make)
  return join(folder, name)
}
