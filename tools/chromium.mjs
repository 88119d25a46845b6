// Finds the browser that the browser tests and the benchmark drive.
import { spawnSync } from 'node:child_process'
import { delimiter, resolve } from 'node:path'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']

/** The path that CHROMIUM names, else the first Chromium on PATH that starts, else null. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  for (const dir of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of NAMES) {
      const path = resolve(dir, name)
      // Some systems ship a script of that name which only tells how to install the browser.
      if (spawnSync(path, ['--version'], { stdio: 'ignore' }).status === 0) return path
    }
  }
  return null
}
