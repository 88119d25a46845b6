/**
 * Lays the rendered pictures out to be looked at, on the screen's own ground:
 *
 *   dist/pictures.png   every picture large, as shown (1 px a unit), and 40 px small
 *   dist/figure.png     the figure dressed in every tier, with beasts and treasures beside it
 */
import { mkdir } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import sharp from 'sharp'
import { pictures } from '../art/list.mjs'

const root = join(dirname(fileURLToPath(import.meta.url)), '..')
const GROUND = '#f8f9fa'
const from = file => join(root, 'game', file)

async function sheet(name, width, height, layers) {
  await mkdir(join(root, 'dist'), { recursive: true })
  const base = sharp({ create: { width, height, channels: 4, background: GROUND } })
  await base
    .composite(layers)
    .png()
    .toFile(join(root, 'dist', name))
  console.log(`dist/${name} ${width} × ${height}`)
}

const label = (text, width) =>
  Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="22">` +
      `<text x="8" y="16" font-family="sans-serif" font-size="14" fill="#7a8087">${text}</text></svg>`,
  )

/** All pictures, a row for each family, so that neighbours can be compared. */
async function overview() {
  const [wide, high, columns] = [320, 500, 12]
  const rows = []
  let family = ''
  for (const picture of pictures) {
    const name = picture.file.split('/').pop()
    // two short families share a row: the six icons and the six worn pieces
    const own =
      /^lcx?_(.)/.exec(name)?.[1] ??
      (/^(jian|yi|guan|xie)_/.test(name) ? name.replace(/\d.*/, '') : /^qk/.test(name) ? 'qk' : 'rest')
    if (own !== family && !(rows.at(-1)?.length <= 6 && own.length > 2 && own !== 'rest')) rows.push([])
    family = own
    rows.at(-1).push(picture)
  }
  const cells = rows.flatMap((row, r) =>
    row.map(async ({ file, units }, i) => {
      const [left, top] = [i * wide, r * high]
      const fit = (w, h) =>
        sharp(from(file)).resize(Math.round(w), Math.round(h), { fit: 'inside' }).toBuffer()
      const shown = Math.min(1, 156 / Math.max(...units))
      return [
        { input: label(file.split('/').pop(), wide), left, top },
        { input: await fit(300, 300), left: left + 10, top: top + 26 },
        { input: await fit(units[0] * shown, units[1] * shown), left: left + 10, top: top + 334 },
        { input: await fit(40, 40), left: left + 220, top: top + 334 },
      ]
    }),
  )
  await sheet('pictures.png', columns * wide, rows.length * high, (await Promise.all(cells)).flat())
}

/** The figure's layers as the main screen lays them: file, left edge from the centre line, top, width, height. */
function layers({ head, robe, sword, crown, beast, treasure }) {
  return [
    ['putuan', -120, 327, 240, 144],
    sword && [`jian_b${sword}`, -216, 63, 312, 312],
    [`head${head}`, -60, 78, 120, 120],
    [`yi_b${robe}`, -150, 147, 300, 300],
    crown && [`guan_b${crown}`, -42, 25, 84, 84],
    beast && [beast, 185, 210, 156, 156],
    treasure && [`qkBMFB${treasure}`, 188, 50, 150, 150],
  ].filter(Boolean)
}

async function figures() {
  const all = [1, 2, 3, 4, 5, 6]
  const combinations = [
    { head: 0, robe: 1 },
    { head: 1, robe: 1, beast: 'lc_a0' },
    ...all.map(t => ({
      head: t % 2,
      robe: t,
      sword: t,
      crown: t,
      beast: `lc_${'abcdab'[t - 1]}${[0, 2, 4, 7, 8, 9][t - 1]}`,
      treasure: t,
    })),
    ...all.map(t => ({
      head: (t + 1) % 2,
      robe: t,
      sword: 7 - t,
      crown: (t % 6) + 1,
      beast: `lcx_${'abcd'[t % 4]}`,
    })),
    { head: 0, robe: 6, sword: 6, crown: 6, beast: 'lc_c9', treasure: 6 },
    { head: 1, robe: 6, sword: 6, crown: 6, beast: 'lc_d9', treasure: 6 },
  ]
  const [wide, high, columns] = [620, 500, 4]
  const cells = combinations.map((c, i) =>
    Promise.all(
      layers(c).map(async ([file, x, y, w, h]) => ({
        input: await sharp(from(`images/${file}.png`))
          .resize(w, h, { fit: 'fill' })
          .toBuffer(),
        left: (i % columns) * wide + 240 + x,
        top: Math.floor(i / columns) * high + y,
      })),
    ),
  )
  await sheet(
    'figure.png',
    columns * wide,
    Math.ceil(combinations.length / columns) * high,
    (await Promise.all(cells)).flat(),
  )
}

await overview()
await figures()
