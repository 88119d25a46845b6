/**
 * Renders the drawings of art/ to the pictures that the game loads.
 *
 *   npm run pictures                 all of them
 *   npm run pictures -- yi_b lc_a9   only those whose path contains one of the words
 */
import { mkdir, stat } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import sharp from 'sharp'
import { pictures } from '../art/list.mjs'

const root = join(dirname(fileURLToPath(import.meta.url)), '..')
const LIMIT = 2.5 * 1024 * 1024
const words = process.argv.slice(2)

/** Draws at twice the size and scales down: librsvg's own edges are a little hard. */
async function render({ file, width, height, svg }) {
  const text = svg()
  const viewWidth = Number(/viewBox="0 0 ([\d.]+)/.exec(text)[1])
  const out = join(root, 'game', file)
  await mkdir(dirname(out), { recursive: true })
  const big = sharp(Buffer.from(text), { density: (72 * 2 * width) / viewWidth })
  const image = big.resize(width, height, { fit: 'fill', kernel: 'lanczos3' })
  if (file.endsWith('.jpg'))
    await image.flatten({ background: '#f8f9fa' }).jpeg({ quality: 80, mozjpeg: true }).toFile(out)
  else await image.png({ palette: true, colours: 256, quality: 92, dither: 0.6, effort: 9 }).toFile(out)
  return (await stat(out)).size
}

const wanted = pictures.filter(p => !words.length || words.some(word => p.file.includes(word)))
const queue = [...wanted]
const failed = []
let total = 0
await Promise.all(
  Array.from({ length: 8 }, async () => {
    for (let p = queue.shift(); p; p = queue.shift()) {
      try {
        const size = await render(p)
        total += size
      } catch (error) {
        failed.push(`${p.file}: ${error.message}`)
      }
    }
  }),
)

console.log(`${wanted.length - failed.length} pictures, ${(total / 1024).toFixed(0)} KB`)
for (const line of failed) console.error(`not drawn: ${line}`)
if (!words.length && total > LIMIT) {
  failed.push('size')
  console.error(`together they are over ${LIMIT / 1024} KB`)
}
if (failed.length || !wanted.length) process.exitCode = 1
