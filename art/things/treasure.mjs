/** The natal treasure in its growth: an empty place, a plain jade, and on to a blazing ring. Box 300. */
import { at, both, dark, ellipse, form, GOLD, GOLD_LINE, glow, ringD, stroke, strokes } from '../lib/ink.mjs'
import { cloud, flame, spark } from '../lib/motifs.mjs'

/** A flat ring with its hole, washed and lined on both edges. */
function disc(cx, cy, outer, inner, fill, ink, w = 4) {
  const a = ellipse(cx, cy, outer, outer, 100)
  const b = ellipse(cx, cy, inner, inner, 80)
  const name = `ring${Math.round(outer)}-${Math.round(inner)}`
  const hole = `<mask id="${name}"><rect width="300" height="300" fill="#fff"/><path d="${ringD(b, ellipse(cx, cy, 0.1, 0.1, 8))}" fill="#000"/></mask>`
  const light = `<path d="${ringD(ellipse(cx - 2, cy - 3, outer * 0.93, outer * 0.93, 90), ellipse(cx, cy, outer * 0.86, outer * 0.86, 90))}" fill="#fff" opacity=".55"/>`
  return (
    `${hole}<g mask="url(#${name})">${form(a, { fill, w: 0, depth: 12 })}${light}</g>` +
    form(a, { fill: 'none', w, ink }) +
    form(b, { fill: 'none', w: w * 0.8, ink })
  )
}

/** Small curls cut into the jade, `n` around the ring at radius r. */
const carving = (n, r, size, ink, w = 3.4) =>
  Array.from({ length: n }, (_, i) => {
    const a = (i / n) * 360
    return at(
      150,
      150,
      at(0, -r, stroke('-10,4 -4,-6 6,-6 9,2 3,6 -1,1', w, ink, { head: 0.3, tail: 0.3 }), size),
      1,
      a,
    )
  }).join('')

const cord = (color, ink) =>
  stroke('150,92 146,60 150,32 156,60 150,92', 5, color, { head: 0, tail: 0 }) +
  form('150,26! 160,38 150,52 140,38', { fill: color, w: 2.6, ink }) +
  strokes(['150,208 148,232', '150,208 153,234'], 5, color, { head: 0, tail: 0 }) +
  form('138,234! 162,234! 166,276 158,282 150,278 142,283 134,277', {
    fill: [color, dark(color, 0.25)],
    w: 3,
    ink,
  }) +
  strokes(['144,240 142,274', '150,240 150,274', '157,240 159,273'], 2, ink, { opacity: 0.6 })

const rays = (n, r, long, fill, ink) =>
  Array.from({ length: n }, (_, i) =>
    at(
      150,
      150,
      form(`-7,${-r}! 0,${-r - long * (i % 2 ? 0.62 : 1)}! 7,${-r}!`, { fill, w: 2.4, ink }),
      1,
      (i / n) * 360,
    ),
  ).join('')

const fires = (n, r, size) =>
  Array.from({ length: n }, (_, i) =>
    at(150, 150, at(0, -r, flame(['#ffe08a', '#f4934a', '#d9452f'], '#8e2a20', 2.2), size), 1, (i / n) * 360),
  ).join('')

const STEPS = [
  // a place kept free: a faint ring of brush and a stand of cloud
  () => {
    const dash = Array.from({ length: 16 }, (_, i) => {
      const p = d =>
        `${(150 + Math.cos(((i + d) / 16) * 6.283) * 88).toFixed(1)},${(138 + Math.sin(((i + d) / 16) * 6.283) * 88).toFixed(1)}`
      return stroke(`${p(0)} ${p(0.3)} ${p(0.62)}`, 7, '#a7a9ad', { head: 0.2, tail: 0.3 })
    }).join('')
    return (
      glow(150, 138, 92, '#d7d9db', 0.7) +
      dash +
      strokes(['150,108 150,168', '120,138 180,138'], 8, '#b4b6ba', { head: 0.2, tail: 0.2 }) +
      at(150, 262, cloud(['#fbfbfa', '#d5d8da'], '#9b9ea3', 3), 1.25)
    )
  },
  // a plain jade
  () =>
    glow(150, 150, 110, '#bfe0cc', 0.4) +
    cord('#b8695a', '#5d2a24') +
    disc(150, 150, 78, 24, ['#e6f2e0', '#a9cbb0', '#739a80'], '#31503f', 5),
  // the jade is carved
  () =>
    glow(150, 150, 125, '#a9e0c6', 0.5) +
    cord('#c2503e', '#5d1f1a') +
    disc(150, 150, 88, 28, ['#e3f8ea', '#86cbae', '#479079'], '#1f4f42', 5) +
    carving(8, 58, 1.25, '#2f6f5c'),
  // set in silver, blue with moonlight
  () =>
    glow(150, 150, 145, '#a6d8f2', 0.7) +
    disc(150, 150, 112, 88, ['#ffffff', '#c9d6de', '#8299a8'], '#2f4656', 5) +
    disc(150, 150, 82, 28, ['#dff4fd', '#7fbfe0', '#3f82ac'], '#1f4a66', 4.6) +
    carving(8, 55, 1.2, '#2a648a') +
    [0, 90, 180, 270]
      .map(a =>
        at(
          150,
          150,
          at(0, -100, form(ellipse(0, 0, 9), { fill: ['#fff', '#5fb0dc'], w: 2.6, ink: '#1f4a66' })),
          1,
          a,
        ),
      )
      .join('') +
    spark(232, 66, 14, '#ffffff'),
  // violet in gold, the first that gives light
  () =>
    glow(150, 150, 150, '#c59af0', 0.85) +
    rays(16, 112, 26, GOLD, GOLD_LINE) +
    disc(150, 150, 116, 90, GOLD, GOLD_LINE, 5) +
    carving(12, 103, 0.9, GOLD_LINE, 3.6) +
    disc(150, 150, 84, 30, ['#f3dcff', '#a86fd6', '#61359a'], '#32184f', 4.6) +
    carving(8, 57, 1.2, '#f6dc8c') +
    form(ellipse(150, 150, 15), { fill: ['#ffffff', '#e6b4ff'], w: 3, ink: '#32184f' }) +
    spark(226, 70, 16, '#fff'),
  // red jade in a wreath of golden clouds
  () => {
    const ruyi = Array.from({ length: 8 }, (_, i) =>
      at(
        150,
        150,
        at(
          0,
          -104,
          form('-14,14! -30,6 -32,-12 -18,-18 -8,-30 8,-30 18,-18 32,-12 30,6 14,14!', {
            fill: GOLD,
            w: 3.6,
            ink: GOLD_LINE,
            depth: 4,
          }) +
            both(stroke('-8,4 -20,2 -22,-8 -14,-10 -11,-4', 3.2, GOLD_LINE)) +
            stroke('-6,-14 0,-20 6,-14', 3.2, GOLD_LINE),
        ),
        1,
        i * 45,
      ),
    ).join('')
    return (
      glow(150, 150, 150, '#ffb08f', 0.9) +
      ruyi +
      disc(150, 150, 98, 80, ['#fff6d6', '#f0c65c', '#a9701d'], GOLD_LINE, 5) +
      disc(150, 150, 78, 26, ['#ffd9c0', '#e9694a', '#a52b22'], '#5a1511', 4.6) +
      carving(6, 52, 1.25, '#ffe7a0') +
      form(ellipse(150, 150, 15), { fill: ['#ffffff', '#ffd27a'], w: 3, ink: '#5a1511' })
    )
  },
  // the blazing ring
  () =>
    glow(150, 150, 150, '#ffc44a', 1) +
    fires(12, 100, 0.8) +
    disc(150, 150, 108, 74, ['#fff6cd', '#f5be45', '#b9741a'], '#6b3d10', 5.4) +
    carving(12, 91, 1, '#8a4c14', 4) +
    glow(150, 150, 76, '#ffffff', 1) +
    rays(12, 22, 34, ['#ffffff', '#ffd873'], '#b9741a') +
    form(ellipse(150, 150, 25), { fill: ['#ffffff', '#fff0b0', '#ffb84a'], w: 4, ink: '#a3540f' }) +
    [0, 60, 120, 180, 240, 300]
      .map(a =>
        at(
          150,
          150,
          at(0, -91, form(ellipse(0, 0, 8), { fill: ['#ffd9c4', '#d83f2b'], w: 2.6, ink: '#5e1711' })),
          1,
          a + 15,
        ),
      )
      .join('') +
    spark(150, 150, 30, '#fff'),
]
export const treasure = step => STEPS[step]()

/** What hangs in the air when a hunt succeeds: a scroll, half opened, light pouring out of it. Box 340. */
export function scroll() {
  const roller = x =>
    form(`${x - 15},70 ${x + 15},70 ${x + 16},170 ${x + 15},270 ${x - 15},270 ${x - 16},170`, {
      fill: ['#fffaf0', '#e9cf9d', '#b48a4c'],
      w: 4,
      ink: '#5b3d1c',
      dir: [1, 0],
    }) +
    strokes([`${x - 6},78 ${x - 6},262`], 3, '#b48a4c', { opacity: 0.6 }) +
    [64, 276]
      .map(y =>
        form(
          [
            [x - 10, y - 9],
            [x + 10, y - 9],
            [x + 12, y],
            [x + 10, y + 9],
            [x - 10, y + 9],
            [x - 12, y],
          ],
          { fill: ['#e58a6c', '#a93527'], w: 3.4, ink: '#4e1712' },
        ),
      )
      .join('') +
    [50, 290].map(y => form(ellipse(x, y, 8, 7), { fill: GOLD, w: 3, ink: GOLD_LINE })).join('')
  const sheet = form('96,84! 170,90 244,84! 244,256! 170,250 96,256!', {
    fill: ['#fffef8', '#fff3cf', '#f6d892'],
    w: 3.6,
    ink: '#5b3d1c',
    inside:
      `<path d="M90 96H250M90 244H250" stroke="#c2503e" stroke-width="9" opacity=".75"/>` +
      // far hills and a sun, nothing that could be read
      form('100,214 124,176 140,186 166,142 190,178 206,166 244,216 244,234 100,234', {
        fill: ['#8fb0a8', '#dfe8da'],
        w: 0,
        opacity: 0.85,
        dir: [0, 1],
      }) +
      stroke('102,212 124,176 140,186 166,142 190,178 206,166 242,214', 3.4, '#3f5f5a', {
        head: 0.2,
        tail: 0.3,
      }) +
      form(ellipse(208, 126, 13), { fill: ['#f7a27c', '#d9452f'], w: 0 }),
  })
  const beams = Array.from({ length: 14 }, (_, i) =>
    at(
      170,
      170,
      form('-7,-118! 0,-164! 7,-118!', { fill: ['#fff3bd', '#f0b840'], w: 0 }),
      1,
      i * (360 / 14) + 13,
    ),
  ).join('')
  return (
    glow(170, 170, 168, '#ffd45e', 1, 168, 0.25) +
    `<g opacity=".85">${beams}</g>` +
    at(-25, -25, sheet + glow(170, 170, 90, '#fff7d2', 0.7) + roller(92) + roller(248), 1.15) +
    spark(34, 66, 13, '#f0b840') +
    spark(306, 92, 11, '#f0b840') +
    spark(40, 276, 10, '#f0b840')
  )
}
