// What the mini-game host counts: every file of its folder but the source maps, which stay at home.
import { readdir, stat } from 'node:fs/promises'
import { join } from 'node:path'
import { DIST } from '../build.mjs'

const FOLDER = `${DIST}/bench/minigame`

export async function measure() {
  const names = await readdir(FOLDER, { recursive: true })
  const sizes = await Promise.all(
    names
      .filter(name => !name.endsWith('.map'))
      .map(async name => {
        const file = await stat(join(FOLDER, name))
        return file.isFile() ? file.size : 0
      }),
  )
  const total = sizes.reduce((a, b) => a + b, 0) / 1024 / 1024
  return [{ what: 'mini-game package', value: `${total.toFixed(2)} MB`, goal: 'below 4 MB' }]
}
